// Among the animals.
#include "window.h"

#include "api/animals.h"
#include "entities/animals/animals.h"
#include "world/creatures/creature.h"
#include "world/creatures/motion.h"
#include "world/kit_material.h"
#include "world/people/hand_tools.h"

// Inside they are put where the picture needs them.
static void let_out(Studio<>& one, std::initializer_list<vec2> places) {
	const auto& herd = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>()).herd();
	auto place = places.begin();
	for (const auto& each: herd)
		if (place != places.end()) each->beast.place(*place++), each->beast.stand();
}

Picture Moments::barn(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::winter), {Season::winter, 5, 640, Weather::snow});
	for (Animal& each: one.state().buildings[1].animals) each.ready = true;
	one.enter("building_1", {8, 4}, {1, 0});
	one.play.seconds(2);
	let_out(one, {{8.95f, 4.75f}, {11.2f, 3.6f}, {6.1f, 3.1f}, {11.9f, 5.3f}, {10.2f, 5.9f}, {13.8f, 7.4f},
					 {2.4f, 7.4f}, {12.4f, 8.6f}, {2.4f, 9.2f}});
	Creature& cat = one.game->entities->add<Creature>("cat");  // it waits for its share
	cat.position = {6.9f, 0, 6.1f}, cat.rotation.y = 0.35f;
	cat.add<CreatureMotion>(cat).advance(0.1f);
	auto& animals = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>());
	const auto& herd = animals.herd();
	for (const auto& each: herd) each->thinks = 99, each->beast.rest(CreatureLoop::idle);
	one.aim({8, 3}, 5.2f);
	one.look(
		{8.75f, 0.68f, 4.7f}, wanted.number("tiles", 3.9f), wanted.number("down", 17), wanted.number("around", -27));
	one.play.seconds(1);
	one.state().inventory[0] = Stack{"milk_pail"};
	one.take("milk_pail"), animals.interact_at({8, 4});
	one.play.seconds(0.3);
	const Creature& cow = herd[0]->beast.shown();
	one.finish = [&] {
		for (size_t i = 0; i < herd.size(); ++i) herd[i]->beast.shown().rotation.y = i % 2 ? -0.7f : 0.8f;
		herd[0]->beast.shown().rotation.y = 0.1f;  // its side toward him
		herd[4]->beast.shown().rotation.y = -1;
		place(one, {8.06f, 4.5f}, 1.5f, Face::content);
		HumanMotion& milker = one.game->player.motion();  // once more, as all stand elsewhere now
		milker.udder = cow.avatar.to_world(vec3(0, 0.29f, -0.21f) * cow.kind.height);
		milker.advance(0.001f);
		one.game->player.character().tool_socket().visible = false;  // it stands on the straw, clear of her leg
		Shape& pail = one.game->entities->add<Shape>("pail", HandTools::mesh("milk_pail", 0), KitMaterial::shared());
		pail.position = {milker.udder->x - 0.06f, 0.3f, milker.udder->z - 0.08f};
		one.game->player.character().joint(Joint::head).rotation.y -= 1.15f;  // his cheek at her flank
	};
	return one.see(0.3);
}
