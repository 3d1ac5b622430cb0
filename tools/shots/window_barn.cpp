// Among the animals.
#include "window_poses.h"

#include "api/animals.h"
#include "engine/mesh_kit.h"
#include "entities/animals/animals.h"
#include "world/creatures/creature.h"
#include "world/creatures/motion.h"
#include "world/kit_material.h"
#include "world/people/carried.h"
#include "world/people/hand_tools.h"

// Inside they are put where the picture needs them.
static void let_out(Studio<>& one, std::initializer_list<vec2> places) {
	const auto& herd = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>()).herd();
	auto place = places.begin();
	for (const auto& each: herd)
		if (place != places.end()) each->beast.place(*place++), each->beast.stand();
}

static void fill(MeshKit& kit) {
	constexpr Colour MILK = "fffdf4";
	kit.kind = KIND_PLAIN;
	kit.disc({0, -0.105f, 0.12f}, 0.132f, MILK, 18);
	for (int i = 0; i < 9; ++i) {  // froth
		const float turn = 2.4f * float(i), far = 0.035f * std::sqrt(float(i));
		kit.sphere({far * std::cos(turn), -0.1f, 0.12f + far * std::sin(turn)}, {0.045f, 0.03f, 0.045f}, MILK, 9, 6);
	}
	for (const float side: {-1.f, 1.f})
		kit.rod({0.05f * side, 0.07f, 0.1f}, {0.03f * side, -0.1f, 0.12f}, 0.005f, 0.004f, MILK, 6);
}

// Milk to below its rim, still moving from the cat's tongue.
static void saucer(MeshKit& kit) {
	constexpr Colour CLAY = "4f86b8", MILK = "fff8e6";
	kit.kind = KIND_GLAZE;
	kit.cylinder({0, 0, 0}, 0.12f, 0.185f, 0.085f, CLAY, 36, false);
	kit.torus({0, 0.085f, 0}, 0.18f, 0.014f, "f4eede", 36, 10);
	kit.kind = KIND_PLAIN;
	kit.disc({0, 0.06f, 0}, 0.17f, MILK, 36);
	for (const float ring: {0.035f, 0.075f, 0.12f})
		kit.torus(
			{0.03f, 0.059f, -0.03f}, ring, 0.0045f, ring > 0.1f ? MILK.darkened(0.05f) : MILK.darkened(0.12f), 28, 6);
	for (const vec2 drop: {vec2(0.21f, 0.1f), vec2(0.24f, 0.02f), vec2(-0.1f, 0.23f)})
		kit.sphere({drop.x, 0.006f, drop.y}, {0.022f, 0.006f, 0.018f}, MILK, 10, 5);
}

// Three legs never wobble.
static void draw_stool(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 3; ++i) {
		const float turn = 0.5f + 2 * PI * float(i) / 3;
		const vec3 out(std::cos(turn), 0, std::sin(turn));
		kit.rod(0.17f * out, 0.11f * out + vec3(0, 0.94f, 0), 0.026f, 0.03f, "8a5a34", 10);
	}
	kit.cylinder({0, 0.88f, 0}, 0.2f, 0.205f, 0.12f, "b07a46", 28);
}

static void put_stool(Studio<>& one) {
	const vec3 seat = one.game->player.character().joint(Joint::hips).world_position();
	Shape& stool = one.game->entities->add<Shape>(
		"stool", std::make_shared<Model>(Model(draw_stool).data(Detail::full)), KitMaterial::shared());
	stool.position = {seat.x - 0.06f, 0, seat.z}, stool.scale.y = seat.y - 0.13f;
}

// It hangs from the beam and is nearly all the light there is before sunrise.
static void light_lantern(Studio<>& one, vec3 flame) {
	View& view = one.game->view;
	Shape& lantern = hang_into(view.scene, Carried::lantern);
	lantern.position = flame + vec3(0, 0.4f, 0), lantern.scale = vec3(1.35f);
	const auto rope = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_CLOTH, kit.rod({0, 0, 0}, {0, 3, 0}, 0.014f, 0.014f, "c8a878", 6);
	});
	view.scene.add<Shape>("rope", rope, KitMaterial::shared(), false).position = lantern.position;
	add_shine(view.scene, flame + vec3(0, 0, 0.2f), 2.4f, {1, 0.62f, 0.26f, 0.7f});
	view.lamp = {.position = flame + vec3(-1, 0, 1.9f), .colour = "ffb468", .energy = 2.5f, .range = 5.5f};
	view.sun.energy *= 0.3f, view.ambient_energy *= 0.4f;
}

// One sees it in the cold.
static void add_breath(Studio<>& one, const Object& head) {
	for (int i = 0; i < 4; ++i)
		add_shine(one.game->view.scene, head.to_world({0, 0.04f + 0.03f * float(i * i), 0.68f + 0.13f * float(i)}),
			0.24f + 0.09f * float(i), {0.95f, 0.9f, 0.85f, 0.4f - 0.08f * float(i)});
}

Picture Moments::barn(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::winter), {Season::winter, 5, 640, Weather::snow});
	for (Animal& each: one.state().buildings[1].animals) each.ready = true;
	one.enter("building_1", {8, 4}, {1, 0});
	one.play.seconds(2);
	let_out(one, {{8.95f, 4.75f}, {12.1f, 4.3f}, {6.5f, 3.1f}, {11.45f, 2.55f}, {9.95f, 5.5f}, {13.8f, 7.4f},
					 {2.4f, 7.4f}, {12.4f, 8.6f}, {2.4f, 9.2f}});
	Creature& cat = one.game->entities->add<Creature>("cat");  // it has got its share
	cat.position = {7.1f, 0, 5.45f}, cat.rotation.y = 0.8f;
	cat.add<CreatureMotion>(cat).advance(0.1f);
	auto& animals = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>());
	const auto& herd = animals.herd();
	constexpr CreatureLoop DO[] = {
		CreatureLoop::idle, CreatureLoop::idle, CreatureLoop::idle, CreatureLoop::sleep, CreatureLoop::idle};
	for (size_t i = 0; i < herd.size(); ++i)
		herd[i]->thinks = 99, herd[i]->beast.rest(i < std::size(DO) ? DO[i] : CreatureLoop::idle);
	one.aim({8, 3}, 5.2f);
	one.look({wanted.number("x", 9), wanted.number("y", 0.88f), wanted.number("z", 4.7f)}, wanted.number("tiles", 3.3f),
		wanted.number("down", 15), wanted.number("around", -10));
	one.play.seconds(1);
	one.state().inventory[0] = Stack{"milk_pail"};
	one.take("milk_pail"), animals.interact_at({8, 4});
	one.play.seconds(0.3);
	one.game->player.character().wear({.wool = true});
	const Creature& cow = herd[0]->beast.shown();
	one.finish = [&] {
		// As dark as late in the evening.
		one.state().time = int64_t(wanted.number("time", 2030)), one.game->light_sky();
		const float TURNED[] = {
			wanted.number("cow", 1.15f), -1.1f, 1.15f, -0.5f, -1.35f};  // her side toward him, her calf before her
		for (size_t i = 0; i < std::size(TURNED) && i < herd.size(); ++i) herd[i]->beast.shown().rotation.y = TURNED[i];
		place(one, {wanted.number("hx", 7.9f), wanted.number("hz", 4.9f)}, wanted.number("hy", 1.5f), Face::glad);
		HumanMotion& milker = one.game->player.motion();  // once more, as all stand elsewhere now
		milker.udder = cow.avatar.to_world(vec3(-0.035f, 0.26f, -0.18f) * cow.kind.height);
		milker.advance(0.001f);
		one.game->player.character().tool_socket().visible = false;  // it stands on the straw, clear of her leg
		const auto set_down = [&](ModelRef model, vec3 at) {
			Shape& milk = one.game->entities->add<Shape>("milk", std::move(model), KitMaterial::shared());
			milk.position = at, milk.own = {1.3f, 1.27f, 1.18f, 0};
		};
		const vec3 pail(milker.udder->x - 0.01f, 0.3f, milker.udder->z - 0.08f);
		set_down(HandTools::mesh("milk_pail", 0), pail), set_down(std::make_shared<Model>(fill, 3), pail);
		set_down(std::make_shared<Model>(saucer, 3), cat.position + 0.4f * vec3(std::sin(0.8f), 0, std::cos(0.8f)));
		if (Object* const head = cat.joint(Limb::head)) head->rotation.x += 0.7f;
		Object& head = one.game->player.character().joint(Joint::head);
		head.rotation = {wanted.number("nod", 0.3f), wanted.number("turn", -0.6f), 0};
		one.game->player.character().show(Face::glad);
		if (Object* const hers = cow.joint(Limb::head)) hers->rotation.y -= wanted.number("her", 0.6f);
		put_stool(one);
		light_lantern(one, {9.93f, 1.85f, 3.9f});
		for (const size_t who: {0, 4})
			if (const Object* const breathes = herd[who]->beast.shown().joint(Limb::head)) add_breath(one, *breathes);
		one.game->view.finest = Detail::full;
	};
	return one.see(0.3);
}
