// Among the animals.
#include "window_poses.h"
#include "window_sky.h"

#include "api/animals.h"
#include "base/rng.h"
#include "engine/mesh_kit.h"
#include "entities/animals/animals.h"
#include "world/creatures/creature.h"
#include "world/creatures/motion.h"
#include "world/kit_material.h"
#include "world/models/sheets.h"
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
	kit.disc({0, -0.295f, 0.13f}, 0.155f, "5c3c1e", 20);  // the shade below it
	kit.disc({0, -0.07f, 0.12f}, 0.13f, MILK, 18);
	for (int i = 0; i < 9; ++i) {  // froth
		const float turn = 2.4f * float(i), far = 0.035f * std::sqrt(float(i));
		kit.sphere({far * std::cos(turn), -0.07f, 0.12f + far * std::sin(turn)}, {0.045f, 0.03f, 0.045f}, MILK, 9, 6);
	}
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

// The door stands open on a clear night. The wall is at z = 0, the middle of the sill at the origin.
static void draw_night(MeshKit& kit) {
	constexpr float HALF = 0.62f, HIGH = 1.6f;
	constexpr struct {
		float at;
		Colour colour;
	} SKY[] = {{0.5f, "6f98e0"}, {0.75f, "4a70c8"}, {1.15f, "2b48a0"}, {HIGH, "1a2c74"}};
	kit.kind = KIND_GLOW;
	const auto field = [&](float low, float high, Colour colour, float off) {
		kit.quad({-HALF, low, off}, {HALF, low, off}, {HALF, high, off}, {-HALF, high, off}, colour);
	};
	field(0, 0.5f, "a8c6f4", 0);
	for (int i = 0; i < 3; ++i)
		for (int part = 0; part < 8; ++part) {
			const float low = glm::mix(SKY[i].at, SKY[i + 1].at, float(part) / 8),
						high = glm::mix(SKY[i].at, SKY[i + 1].at, float(part + 1) / 8);
			field(low, high, SKY[i].colour.mixed(SKY[i + 1].colour, float(part) / 8), 0);
		}
	kit.disc({0.27f, 1.27f, 0.004f}, 0.11f, "fff6d8", 28, pitched(PI / 2));
	Rng rng(8);
	for (int i = 0; i < 7; ++i) {  // firs at the edge of the meadow
		const float x = -0.55f + 0.18f * float(i), high = 0.3f + 0.25f * float(rng.real());
		for (int tier = 0; tier < 3; ++tier) {
			const float low = 0.42f + 0.28f * high * float(tier), wide = 0.1f - 0.022f * float(tier);
			kit.tri({std::max(-HALF, x - wide), low, 0.006f}, {std::min(HALF, x + wide), low, 0.006f},
				{x, low + 0.5f * high, 0.006f}, tier == 2 ? Colour("c4daf8") : Colour("2a4c88"));
		}
	}
	for (int i = 0; i < 42; ++i)
		kit.disc({float(rng.real(-0.6, 0.6)), float(rng.real(0.1, 1.55)), 0.01f}, 0.007f + 0.009f * float(rng.real()),
			"f4f8ff", 8, pitched(PI / 2));
}
static void draw_open_door(MeshKit& kit) {
	constexpr float HALF = 0.62f, HIGH = 1.6f;
	constexpr Colour FRAME = "e8dcc4", RED = "8e3026";
	kit.kind = KIND_WOOD;
	for (const float side: {-1.f, 1.f}) kit.box({side * (HALF + 0.05f), HIGH / 2, 0.04f}, {0.12f, HIGH, 0.12f}, FRAME);
	kit.box({0, HIGH + 0.05f, 0.04f}, {2 * HALF + 0.22f, 0.12f, 0.13f}, FRAME);
	kit.box({0, 0.02f, 0.06f}, {2 * HALF, 0.05f, 0.16f}, "8a5a34");
	kit.push_at({-HALF, 0, 0.08f}, -1.95f);  // its leaf, on hinges at the left
	for (int i = 0; i < 5; ++i)
		kit.box(
			{0.12f + 0.24f * float(i), HIGH / 2, 0}, {0.225f, HIGH - 0.04f, 0.05f}, i % 2 ? RED : RED.darkened(0.08f));
	for (const float y: {0.22f, 1.37f}) kit.box({0.6f, y, 0}, {1.2f, 0.12f, 0.09f}, FRAME);
	kit.pop();
	kit.kind = KIND_PLAIN;
	Rng rng(4);
	for (int i = 0; i < 16; ++i) {  // the wind has brought some in
		const float far = 0.1f + 0.75f * float(rng.real()), x = float(rng.real(-0.6, 0.6)), size = 0.34f - 0.26f * far;
		kit.sphere({x, 0, far}, {1.5f * size, 0.05f + 0.1f * size, size}, "e6eeff", 14, 6);
	}
}

// What moon and snow send in: blue on all that looks toward the door.
static void open_door(Studio<>& one, vec3 sill) {
	View& view = one.game->view;
	for (void (*const draw)(MeshKit&): {draw_night, draw_open_door})
		view.scene
			.add<Shape>("door", std::make_shared<Model>(Model(draw).data(Detail::full)), KitMaterial::shared(), false)
			.position = sill;
	add_shine(view.scene, sill + vec3(0, 1.1f, 0.3f), 2.2f, {0.3f, 0.5f, 1, 0.5f});
	for (int i = 0; i < 4; ++i)
		add_shine(
			view.scene, sill + vec3(0.25f * float(i), 0.1f, 0.6f + 0.6f * float(i)), 1.6f, {0.25f, 0.45f, 1, 0.3f});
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
		const float low = wanted.number("low", 0.5f);  // a broad pail
		const vec3 pail(milker.udder->x, 0.3f * low, milker.udder->z - 0.11f);
		for (const bool right: {false, true}) {  // the nearer hand at the nearer teat: so one sees both
			const vec3 teat = cow.avatar.to_world(right ? vec3(-0.085f, 0.26f, -0.165f) : vec3(-0.085f, 0.25f, -0.33f));
			const vec3 place = chest.from_world(teat);
			lend_shoulder(he, right, place, 1);
			reach_for(he, right, place, {right ? 0.7f : -0.7f, -1, 0}, 1);
			const vec3 into = glm::mix(teat, pail + vec3(0, 0, 0.11f), 0.7f);
			one.game->entities->add<Shape>("milk", std::make_shared<Model>([=](MeshKit& kit) {
				kit.rod(teat - vec3(0, 0.05f, 0), {into.x, pail.y - 0.1f * low, into.z}, 0.008f, 0.006f, "fffdf4", 6);
			}),
				KitMaterial::shared(), false);
		}
		for (ModelRef part: {HandTools::mesh("milk_pail", 0), ModelRef(std::make_shared<Model>(fill, 3))})
			set_down(part, pail), one.game->entities->children().back()->scale = vec3(1.25f, low, 1.25f);
		set_down(std::make_shared<Model>(saucer, 3), cat.position + 0.4f * vec3(std::sin(0.8f), 0, std::cos(0.8f)));
		if (Object* const head = cat.joint(Limb::head)) head->rotation.x += 0.7f;
		Object& head = one.game->player.character().joint(Joint::head);
		head.rotation = {wanted.number("nod", 0.3f), wanted.number("turn", -0.6f), 0};
		one.game->player.character().show(Face::glad);
		if (Object* const hers = cow.joint(Limb::head)) hers->rotation.y -= wanted.number("her", 0.6f);
		put_stool(one);
		light_lantern(one, {9.93f, 1.85f, 3.9f});
		clear_near(one.game->view.scene, "hay_trough", {wanted.number("dx", 6.5f), 1.5f}, 1.45f);
		open_door(one, {wanted.number("dx", 6.5f), 0, wanted.number("dz", 1.06f)});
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
