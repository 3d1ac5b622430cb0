// Evenings in the village.
#include "base/rng.h"
#include "window_company.h"
#include "window_poses.h"
#include "window_room.h"
#include "window_sky.h"

#include "world/model_cache.h"

// ---- the tavern

// Leaves on a string that sags between its ends, with berries among them and an ear of corn where they are tied.
static void harvest_string(MeshKit& kit) {
	constexpr Colour LEAVES[] = {"d9622b", "e8a13a", "a83c28", "c9802e", "f0c25a", "8f9a3c", "b9522a"};
	constexpr int STEPS = 62;
	constexpr float HALF = 0.95f, SAG = 0.2f;
	Rng rng(9);
	const auto at = [](float way) { return vec3(HALF * way, SAG * (way * way - 1), 0); };
	for (int i = 0; i <= STEPS; ++i) {
		const vec3 here = at(2 * float(i) / STEPS - 1);
		kit.kind = KIND_PICKED;
		for (int k = 0; k < 3; ++k) {  // each of three fingers
			const auto turn = float(rng.real(0, 2 * PI)), size = float(rng.real(0.026, 0.042));
			const vec3 off(0.045f * std::cos(turn), 0.05f * std::sin(turn), 0.02f * float(k));
			const Colour colour = LEAVES[size_t(i + 2 * k) % 7];
			for (const float finger: {-0.75f, 0.f, 0.75f}) {
				const float way = turn + finger, reach = finger == 0 ? 1.f : 0.75f;
				kit.card(here + off + reach * size * vec3(-std::sin(way), std::cos(way), 0), 0.42f * size,
					reach * 1.1f * size, 0.012f, colour, colour.darkened(0.12f), 6,
					rolled(way) * pitched(PI / 2 - 0.3f));
			}
		}
		kit.kind = KIND_PLAIN;
		if (i % 9 == 4)
			for (const float side: {-0.022f, 0.022f})
				kit.sphere(here + vec3(side, -0.03f - 0.4f * side, 0.075f), 0.022f, "b8342a", 9, 6);
	}
	for (const float end: {-1.f, 1.f})
		for (const float lean: {-0.35f, 0.35f}) {
			const vec3 ear = at(end) + vec3(0.06f * lean, -0.14f, 0.05f);
			kit.sphere(ear, {0.04f, 0.11f, 0.04f}, "f2c243", 12, 10, rolled(lean));
		}
}

// The rug lies in the middle now, where one sees how it ends.
static void rug_fringe(MeshKit& kit) {
	constexpr int THREADS = 62;
	Rng rng(4);
	kit.kind = KIND_CLOTH;
	for (const float side: {-1.f, 1.f})
		for (int i = 0; i < THREADS; ++i) {
			const float x = 3.84f * (float(i) / (THREADS - 1) - 0.5f), bent = float(rng.real(-0.02, 0.02));
			kit.rod({x, 0.012f, 0.93f * side}, {x + bent, 0.008f, 1.06f * side}, 0.014f, 0.009f, "f0e2c0", 5);
		}
}

// A clean skin, without the sticks that wait on it while nobody plays.
static void snare_skin(MeshKit& kit) {
	kit.kind = KIND_METAL;
	kit.cylinder({-0.57f, 0.62f, 0.2f}, 0.188f, 0.188f, 0.045f, "c9c9c4", 24);
	kit.kind = KIND_PLAIN;
	kit.disc({-0.57f, 0.667f, 0.2f}, 0.172f, "f2ead6", 24);
}

// From a hand to where its stick lands, both in the world.
static void strike(CharacterRig& who, bool right, vec3 hand, vec3 tip) {
	put_hand(who, right, who.joint(Joint::torso).from_world(hand) * vec3(right ? 1 : -1, 1, 1), true);
	const vec3 way = glm::normalize(who.from_world(tip) - who.from_world(hand));
	hold_upright(who, right, {-std::asin(way.y), std::atan2(way.x, way.z), 0});
	if (!is_empty(who, right)) return;
	static const ModelRef stick = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_WOOD;
		kit.rod({0, 0, -0.05f}, {0, 0, 0.28f}, 0.014f, 0.011f, "e0c48a", 7);
	});
	who.joint(right ? Joint::right_hand : Joint::left_hand).add<Shape>("Stick", stick, KitMaterial::shared()).position =
		{0, -0.014f, 0.025f};
}

// One hand holds the other's between them, the free one flies out; so they lean away from each other, and toward us.
static void swing_out(CharacterRig& who, bool inner, vec2 lead, vec2 other) {
	const vec2 middle = (lead + other) / 2.f;
	const float side = inner ? 1 : -1;
	who.joint(Joint::torso).rotation = {-0.06f, 0, 0.07f * side};
	const vec3 held = who.joint(Joint::torso).from_world({middle.x, 1.02f, middle.y + 0.3f});
	put_hand(who, inner, held * vec3(side, 1, 1)), put_hand(who, !inner, {0.6f, 0.62f, 0.04f}, true);
	open_hand(who, !inner, 1);
	who.joint(Joint::head).rotation = {-0.1f, 0.12f * side, 0.04f * side};  // at each other, as far as we may see it
}

// A Friday in fall: Gyeoul has moved her drums into the middle, and the harvest is home.
Picture Moments::tavern(const Wanted& wanted) {
	using enum HumanLoop;
	using enum Carried;
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::fall), {Season::fall, 5, 2100});
	one.set({Season::fall, 5, 2100});
	one.enter("tavern", {9, 4}, {1, 0});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	constexpr float TURN = 0.55f;  // open to us
	const vec2 lead(10.8f, 4.15f), other(11.8f, 4.15f);
	arrange(
		one, {{"dusik", {8.3f, 2.3f}, 0.5f, none, Manner::clap}, {"soi", other, -TURN, pair},
				 {"kongi", {9.75f, 4.6f}, 0.75f, none, Manner::cheer},
				 {"taeo", {9.1f, 1.75f}, 0.45f, none, Manner::clap}, {"narae", {11.3f, 2.2f}, 0, none, Manner::clap},
				 {"jihoo", {14.8f, 2.3f}, -0.7f, none, Manner::clap}, {"dasom", {8, 11}}});
	for (const char* who: {"gichun", "dubong", "sunrye", "gangsan", "mir", "yurang", "cheolmin", "sea", "manseok"})
		one.stand(who, {8, 11}, {0, 1});
	one.aim({10, 3}, 8);
	one.look({wanted.number("x", 11.52f), wanted.number("y", 0.95f), wanted.number("z", 3.4f)},
		wanted.number("tiles", 3.8f), wanted.number("down", 20), wanted.number("around", 0));
	one.eye->near = 5;  // over a table that stands before us
	one.play.seconds(3);
	place(one, lead, TURN);
	const vec2 stage(13.35f, 2.5f), rug(11.3f, 3.75f);
	constexpr float FACING = -0.3f;
	shift_prop(one.game->view.scene, {16, 1.5f}, stage, FACING);
	shift_prop(one.game->view.scene, {14, 2}, rug, 0);  // for those who dance
	for (const float chair: {10.5f, 12.5f, 13.5f}) shift_prop(one.game->view.scene, {chair, 6.5f}, {chair, 10}, 0);
	const auto harvest = std::make_shared<Model>(harvest_string);
	for (const float x: {9.5f, 12.5f})
		one.game->entities->add<Shape>("Harvest", harvest, KitMaterial::shared()).position = {x, 2.32f, 1.08f};
	const auto whole = [](void (*draw)(MeshKit&)) { return std::make_shared<Model>(Model(draw).data(Detail::full)); };
	one.game->entities->add<Shape>("Fringe", whole(rug_fringe), KitMaterial::shared()).position = {rug.x, 0, rug.y};
	Shape& snare = one.game->entities->add<Shape>("Snare", whole(snare_skin), KitMaterial::shared());
	snare.position = {stage.x, 0, stage.y}, snare.rotation.y = FACING;
	Shape& pumpkin = one.game->entities->add<Shape>("Pumpkin", ModelCache::item("pumpkin"), KitMaterial::shared());
	pumpkin.position = {8.5f, 1.02f, 4.4f}, pumpkin.scale = vec3(1.1f);
	one.finish = [&one, stage, lead, other, wanted_time = wanted.number("time", 1940), lit = wanted.number("lit", 1.6f),
					 placed = one.finish] {
		placed();
		one.state().time = int64_t(wanted_time), one.game->light_sky();  // the last light lies on the trees outside
		CharacterRig &he = one.game->player.character(), &she = *one.people().body("soi");
		CharacterRig& drummer = *one.people().body("gyeoul");
		swing_out(he, true, lead, other), swing_out(she, false, lead, other);
		const vec3 seat = vec3(stage.x, 0, stage.y) + yawed(FACING) * vec3(0, 0, -0.42f);
		drummer.position = {seat.x, drummer.position.y, seat.z}, drummer.rotation.y = FACING;
		drummer.show(Face::laugh);
		const auto on_stage = [&](vec3 at) { return vec3(stage.x, 0, stage.y) + yawed(FACING) * at; };
		strike(drummer, true, on_stage({0.5f, 1.17f, 0.04f}), on_stage({0.6f, 1.42f, 0.02f}));
		strike(drummer, false, on_stage({-0.44f, 0.86f, 0.1f}), on_stage({-0.57f, 0.67f, 0.2f}));
		he.joint(Joint::hat).rotation = {-0.15f, 0, 0};  // it lags behind his leaps
		he.show(Face::laugh), she.show(Face::laugh);
		for (const char* who: {"dusik", "kongi", "taeo", "narae", "jihoo"})
			glance(*one.people().body(who), he.to_world({0.4f, 0.9f, 0}), 0.7f);
		// The lamps are lit: one on the wall, and one that hangs before the dancers.
		add_shine(one.game->view.scene, {11.05f, 1.95f, 1.25f}, 3.2f, {1, 0.62f, 0.26f, 0.5f});
		one.game->view.lamp = {.position = {11.3f, 2.1f, 6.3f}, .colour = "ffc890", .energy = lit, .range = 5};
		one.game->view.finest = Detail::full;
	};
	one.game->player.motion().set_loop(pair);
	return one.see(wanted.number("after", 0.5f));
}

// ---- a street in the snow

static void add_ball(Object& to, vec3 at, float size) {
	static const ModelRef snow = std::make_shared<Model>([](MeshKit& kit) {
		kit.sphere({0, 0, 0}, vec3(1), "f4f8ff", 18, 12, mat3(1), 0.04f);
	});
	Shape& ball = to.add<Shape>("Snowball", snow, KitMaterial::shared());
	ball.position = at, ball.scale = vec3(size);
}

// It has hit: half of it sticks there, the rest flies on.
static void burst_on(Object& scene, vec3 at) {
	Rng rng(8);
	add_ball(scene, at, 0.1f);
	for (int i = 0; i < 7; ++i) {
		const float turn = float(i) * 0.9f;
		add_ball(
			scene, at + vec3(0.09f * std::cos(turn), 0.075f * std::sin(turn), 0.03f), 0.05f + 0.02f * float(i % 2));
	}
	for (int i = 0; i < 16; ++i) {
		const float turn = float(rng.real(-0.4, 1.9)), far = 0.2f + 0.3f * float(rng.real()),
					deep = float(rng.real(0, 0.2));
		add_ball(scene, at + vec3(far * std::cos(turn), far * std::sin(turn), deep), 0.034f - 0.05f * far);
	}
}

static void snowman(MeshKit& kit) {
	const auto swept = [](Colour colour) { return colour.a = 1 - 4 / 255.f, colour; };  // no snow stays on it
	const Colour SNOW = "f4f8ff", COAL = swept("2c2a2e"), WOOL = swept("c8453a"), CARROT = swept("e8812a");
	kit.sphere({0, 0.42f, 0}, {0.58f, 0.52f, 0.56f}, SNOW, 24, 16, mat3(1), 0.03f);
	kit.sphere({0, 1.16f, 0}, {0.41f, 0.39f, 0.4f}, SNOW, 22, 14, mat3(1), 0.03f);
	for (const float side: {-1.f, 1.f}) kit.sphere({0.13f * side, 1.25f, 0.365f}, 0.045f, COAL, 10, 7);
	for (int i = -2; i <= 2; ++i)  // he smiles
		kit.sphere(
			{0.07f * float(i), 1.0f + 0.017f * float(i * i), 0.375f - 0.008f * float(i * i)}, 0.025f, COAL, 8, 6);
	for (const float y: {0.42f, 0.62f}) kit.sphere({0, y, 0.56f - 0.12f * std::abs(y - 0.45f)}, 0.045f, COAL, 10, 7);
	kit.cone({0, 1.15f, 0.36f}, 0.058f, 0.34f, CARROT, 12, pitched(PI / 2 - 0.08f));
	kit.kind = KIND_WOOD;
	for (const float side: {-1.f, 1.f}) {
		const vec3 hand(0.98f * side, 0.98f, 0.16f);
		kit.rod({0.45f * side, 0.62f, 0.05f}, hand, 0.032f, 0.02f, "6b4a32", 7);
		for (const float way: {-0.6f, 0.2f, 1.f})
			kit.rod(hand, hand + vec3(0.13f * side * std::cos(way), 0.13f * std::sin(way), 0.03f), 0.016f, 0.01f,
				"6b4a32", 5);
	}
	kit.kind = KIND_CLOTH;
	kit.torus({0, 0.84f, 0}, 0.33f, 0.085f, WOOL, 26, 9);
	kit.box({0.2f, 0.62f, 0.47f}, {0.16f, 0.4f, 0.05f}, WOOL, rolled(0.12f) * pitched(-0.16f));
	kit.kind = KIND_METAL;  // somebody misses a pail
	kit.cylinder({0, 1.46f, -0.03f}, 0.3f, 0.2f, 0.3f, "7f8a94", 20, true, pitched(-0.12f) * rolled(0.1f));
}

// The door stands open: light falls out onto the snow.
static void open_door(Game& game, vec3 foot, const Camera& eye) {
	static const ModelRef wings = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_WOOD;
		for (const float s: {-1.f, 1.f})
			kit.box({0.9f * s, 0.98f, 0.2f}, {0.07f, 1.95f, 0.62f}, "6a3a28", yawed(1.1f * s));
	});
	game.entities->adopt(taproom(foot, eye));
	game.entities->add<Shape>("OpenDoor", wings, KitMaterial::shared(), false).position = foot;
	game.set_lamp({int(foot.x), int(foot.z) + 1}, 3.2f, 1);
}

// Two come home from the tavern, others build a snowman, and he has found somebody to throw at.
Picture Moments::snowy_street(const Wanted& wanted) {
	using enum HumanLoop;
	using enum Carried;
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::winter), {Season::winter, 12, 2020, Weather::snow});
	one.enter("town", {20, 33}, {-1, 0});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	arrange(one,
		{{"gichun", {15.6f, 31.2f}, 0.5f, none, Manner::laugh}, {"kongi", {15.55f, 33.75f}, -0.5f, none, Manner::cheer},
			{"soi", {13.75f, 33.5f}, 0.35f, none, Manner::clap}, {"narae", {17.05f, 33.45f}, 0.65f, none, Manner::gasp},
			{"jihoo", {19.4f, 31.4f}, -0.3f, none, Manner::laugh, lantern}, {"gyeoul", {40, 46}}});
	one.aim({17, 30}, 8.2f);
	one.look({wanted.number("x", 17.1f), wanted.number("y", 1.72f), wanted.number("z", 32)},
		wanted.number("tiles", 5.45f), wanted.number("down", 9));
	if (auto* const snow =
			dynamic_cast<Particles*>(one.game->view.scene.find("snow")))  // we are nearer than the game is
		snow->way.size = {0.3f, 0.6f}, snow->way.count = 1400;
	one.play.seconds(6);
	const vec2 at(20.3f, 33);
	place(one, at, -0.4f);
	open_door(*one.game, {17.45f, 0, 30.4f}, *one.eye);
	Object& scene = *one.game->entities;
	const auto model = std::make_shared<Model>(Model(snowman).data(Detail::full));
	Shape& figure = scene.add<Shape>("Snowman", model, KitMaterial::shared());
	figure.position = {14.4f, 0, 33}, figure.rotation.y = 0.2f;
	clear_near(one.game->view.scene, "way_lantern", {16.5f, 35}, 2);
	put_away(one.game->view.scene, {"trash_can"});
	one.finish = [&one, at, wanted, placed = one.finish] {
		placed(), place(one, at, -0.4f);
		clear_front(one.game->view.scene, 0);  // no half cats
		// Frozen tufts as near as these would look like torn paper.
		for (const char* tufts: {"lawn", "flowers"})
			if (Object* const found = one.game->view.scene.find(tufts)) found->visible = false;
		CharacterRig& he = one.game->player.character();
		const vec3 back(0.5f, 0.5f, 0.1f), ahead(-0.25f, 0.3f, 0.3f);
		lend_shoulder(he, true, back, 1), reach_for(he, true, back, {1, -0.4f, -0.4f}, 1);
		reach_for(he, false, ahead, {-0.6f, -1, 0}, 1);
		he.joint(Joint::torso).rotation += vec3(-0.1f, 0.25f, 0);
		add_ball(he.tool_socket(), {0, 0.06f, 0.05f}, 0.12f);
		he.joint(Joint::head).rotation.y -= 0.6f;  // at her
		he.show(Face::laugh);
		CharacterRig& hit = *one.people().body("narae");
		glance(hit, he.to_world({0, 1, 0}), 0.6f);
		const vec3 ball = hit.joint(Joint::hat).world_position() + vec3(0.2f, 0.03f, 0.17f);
		burst_on(*one.game->entities, ball);
		for (const char* who: {"gichun", "jihoo", "soi"}) glance(*one.people().body(who), ball, 0.8f);
		glance(*one.people().body("kongi"), {14.4f, 1.1f, 33}, 0.8f);
		open_country(one, Skies::NIGHT, 0.3f);
	};
	return one.see(0.6);
}
