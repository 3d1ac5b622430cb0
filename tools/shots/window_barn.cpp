// Among the animals.
#include "window_poses.h"
#include "window_sky.h"

#include "api/animals.h"
#include "engine/mesh_kit.h"
#include "entities/animals/animals.h"
#include "world/creatures/creature.h"
#include "world/creatures/motion.h"
#include "world/kit_material.h"
#include "world/models/sheets.h"
#include "world/people/carried.h"
#include "world/people/outfits.h"

// Inside they are put where the picture needs them.
static void let_out(Studio<>& one, std::initializer_list<vec2> places) {
	const auto& herd = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>()).herd();
	auto place = places.begin();
	for (const auto& each: herd)
		if (place != places.end()) each->beast.place(*place++), each->beast.stand();
}

// Tin, with a hoop around it and milk to a hand below its rim.
static void draw_pail(MeshKit& kit) {
	constexpr float FOOT = 0.125f, RIM = 0.17f, HIGH = 0.29f;
	constexpr Colour TIN = "b8c2c8", SHADE = "7d878e";
	constexpr vec2 PROFILE[] = {{FOOT, 0}, {RIM, HIGH}, {RIM - 0.014f, HIGH}, {RIM - 0.03f, HIGH - 0.1f}};
	kit.kind = KIND_METAL;
	sheet(kit, {36, 18}, [&](float u, float v) {
		const float part = std::clamp(3 * (1 - v), 0.f, 2.999f);
		const vec2 at = glm::mix(PROFILE[int(part)], PROFILE[int(part) + 1], part - std::floor(part));
		return SheetPoint{{at.x * std::sin(2 * PI * u), at.y, at.x * std::cos(2 * PI * u)}, part > 1 ? SHADE : TIN};
	});
	kit.torus({0, HIGH, 0}, RIM - 0.006f, 0.011f, "d4dce0", 36, 7);
	kit.torus({0, 0.09f, 0}, FOOT + 0.015f, 0.008f, SHADE, 36, 6);
	kit.kind = KIND_PLAIN;
	kit.disc({0, HIGH - 0.035f, 0}, RIM - 0.016f, "fffaf0", 36);
}

// A glazed bowl, thick as a finger, with milk to below its rim.
static void saucer(MeshKit& kit) {
	constexpr Colour CLAY = "3f78b4", MILK = "fffaf0";
	constexpr vec2 PROFILE[] = {{0.163f, 0.045f}, {0.178f, 0.075f}, {0.188f, 0.086f}, {0.199f, 0.08f}, {0.196f, 0.06f},
		{0.168f, 0.02f}, {0.13f, 0}};
	kit.kind = KIND_GLAZE;
	const auto bowl = [&](float u, float v) {
		const float part = std::clamp(6 * v, 0.f, 5.999f);
		const vec2 at = glm::mix(PROFILE[int(part)], PROFILE[int(part) + 1], part - std::floor(part));
		return SheetPoint{{at.x * std::sin(2 * PI * u), at.y, at.x * std::cos(2 * PI * u)},
			v > 0.2f && v < 0.55f ? Colour("f2ead8") : CLAY};
	};
	sheet(kit, {40, 18}, bowl);
	kit.kind = KIND_PLAIN;
	kit.disc({0, 0.05f, 0}, 0.168f, MILK, 36);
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

// Shut against the snow. The wall is at z = 0, the middle of the sill at the origin.
static void draw_door(MeshKit& kit) {
	constexpr float HALF = 0.62f, HIGH = 1.6f;
	constexpr Colour FRAME = "e8dcc4", RED = "8e3026";
	kit.kind = KIND_WOOD;
	for (const float side: {-1.f, 1.f}) kit.box({side * (HALF + 0.05f), HIGH / 2, 0.04f}, {0.12f, HIGH, 0.12f}, FRAME);
	kit.box({0, HIGH + 0.05f, 0.04f}, {2 * HALF + 0.22f, 0.12f, 0.13f}, FRAME);
	kit.box({0, 0.02f, 0.06f}, {2 * HALF, 0.05f, 0.16f}, "8a5a34");
	for (int i = 0; i < 5; ++i)
		kit.box(
			{0.248f * float(i - 2), HIGH / 2, 0.02f}, {0.235f, HIGH - 0.04f, 0.05f}, i % 2 ? RED : RED.darkened(0.08f));
	constexpr float LOW = 0.2f, TOP = 1.4f;
	for (const float y: {LOW, TOP}) kit.box({0, y, 0.055f}, {2 * HALF - 0.04f, 0.12f, 0.04f}, FRAME);
	const float rise = std::atan2(TOP - LOW - 0.12f, 2 * HALF - 0.2f);
	kit.box({0, (LOW + TOP) / 2, 0.05f}, {1.42f, 0.11f, 0.035f}, FRAME, rolled(rise));
	kit.kind = KIND_METAL;
	kit.rod({0.5f, 0.72f, 0.1f}, {0.5f, 0.92f, 0.1f}, 0.018f, 0.018f, "3c3632", 8);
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
	one.game->player.character().wear({});
	const Creature& cow = herd[0]->beast.shown();
	one.finish = [&] {
		// As dark as late in the evening.
		one.state().time = int64_t(wanted.number("time", 2030)), one.game->light_sky();
		const float TURNED[] = {
			wanted.number("cow", 1.15f), -1.1f, 1.15f, -0.95f, -1.35f};  // her side toward him, her calf before her
		for (size_t i = 0; i < std::size(TURNED) && i < herd.size(); ++i) herd[i]->beast.shown().rotation.y = TURNED[i];
		place(one, {wanted.number("hx", 7.9f), wanted.number("hz", 4.9f)}, wanted.number("hy", 1.5f), Face::glad);
		HumanMotion& milker = one.game->player.motion();  // once more, as all stand elsewhere now
		milker.udder =
			cow.avatar.to_world(vec3(wanted.number("ux", 0), wanted.number("uy", 0.24f), wanted.number("uz", -0.25f)));
		milker.advance(0.001f);
		one.game->player.character().tool_socket().visible = false;  // it stands on the straw, clear of her leg
		const auto set_down = [&](ModelRef model, vec3 at) {
			Shape& milk = one.game->entities->add<Shape>("milk", std::move(model), KitMaterial::shared());
			milk.position = at, milk.own = {1.3f, 1.27f, 1.18f, 0};
		};
		CharacterRig& he = one.game->player.character();
		const Object& chest = he.joint(Joint::torso);
		const vec3 pail(milker.udder->x + wanted.number("px", 0.04f), 0, milker.udder->z + wanted.number("pz", 0.37f));
		for (const bool right: {false, true}) {  // the nearer hand at the nearer teat: so one sees both
			const vec3 teat = cow.avatar.to_world(right ? vec3(-0.085f, 0.26f, -0.165f) : vec3(-0.085f, 0.25f, -0.33f));
			const vec3 place = chest.from_world(teat);
			lend_shoulder(he, right, place, 1);
			reach_for(he, right, place, {right ? 0.7f : -0.7f, -1, 0}, 1);
		}
		set_down(std::make_shared<Model>(draw_pail, 3), pail);
		for (const Joint arm: {Joint::left_forearm, Joint::right_forearm})  // his hands are bare, but it is winter
			he.joint(arm).add<Shape>("Sleeve", std::make_shared<Model>([&he](MeshKit& kit) {
				const Colour cloth(std::string_view(he.look.shirt));
				Outfits::sew_sleeve(kit, cloth, cloth.darkened(0.14f));
			}),
				KitMaterial::shared());
		set_down(std::make_shared<Model>(saucer, 3), cat.position + 0.4f * vec3(std::sin(0.8f), 0, std::cos(0.8f)));
		if (Object* const head = cat.joint(Limb::head)) head->rotation.x += 0.7f;
		Object& head = one.game->player.character().joint(Joint::head);
		head.rotation = {wanted.number("nod", 0.3f), wanted.number("turn", -0.6f), 0};
		one.game->player.character().show(Face::glad);
		if (Object* const hers = cow.joint(Limb::head)) hers->rotation.y -= wanted.number("her", 0.6f);
		put_stool(one);
		light_lantern(one, {9.93f, 1.85f, 3.9f});
		for (const float trough: {5.5f, 6.5f, 7.5f})  // they would bar the door
			shift_prop(one.game->view.scene, {trough, 1.5f}, {trough, -9}, 0);
		for (const auto& thing: one.game->entities->children())  // and what lay in those troughs
			if (thing->name == "hay" && std::abs(thing->position.x - wanted.number("dx", 6.5f)) < 1.45f)
				thing->visible = false;
		one.game->view.scene
			.add<Shape>("door", std::make_shared<Model>(Model(draw_door).data(Detail::full)), KitMaterial::shared())
			.position = {wanted.number("dx", 6.5f), 0, wanted.number("dz", 1.06f)};
		View& view = one.game->view;
		view.sun.direction = glm::normalize(vec3(0.45f, -0.5f, 0.75f)), view.sun.colour = "6f9cff";
		view.fill.direction = glm::normalize(vec3(1, -0.3f, 0.25f)), view.fill.colour = "4f86ff";
		view.fill.energy = wanted.number("fill", 1.7f);
		view.sun.energy = wanted.number("moon", 0.45f),
		view.ambient = view.ambient.mixed("6a88d8", wanted.number("cold", 0.8f));
		one.game->view.finest = Detail::full;
	};
	return one.see(0.3);
}
