// An evening in the tavern.
#include "base/rng.h"
#include "window_acting.h"
#include "window_sky.h"

#include "models/model_cache.h"
#include "world/creatures/creature.h"
#include "world/creatures/motion.h"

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

// Small diamonds all over its field: a large pale one would lie below the dancers' feet like paper.
static void rug_field(MeshKit& kit) {
	constexpr Colour GROUND = "8a3b3b";
	const Colour threads[] = {GROUND.mixed("e0a050", 0.55f), GROUND.mixed("f0e2c0", 0.3f)};
	kit.kind = KIND_CLOTH;
	kit.box({0, 0.02f, 0}, {3.17f, 0.016f, 1.17f}, GROUND.darkened(0.08f));
	for (int row = -2; row <= 2; ++row)
		for (int i = -5; i <= 5; ++i) {
			const float x = 0.29f * float(i) + (row % 2 ? 0.145f : 0), z = 0.21f * float(row);
			if (std::abs(x) > 1.5f) continue;
			kit.disc({x, 0.0295f, z}, 0.085f, threads[row % 2 ? 1 : 0], 4);
			kit.disc({x, 0.031f, z}, 0.042f, GROUND.darkened(0.15f), 4);
		}
}

// From the top of the large drum two arms rise to those over it, in front, where one sees what carries them.
static void drum_mount(MeshKit& kit) {
	constexpr Colour CHROME = "d4d4ce";
	const mat3 lean = pitched(0.35f);  // as the drums
	const vec3 foot(0, 0.61f, 0.04f);
	kit.push_at({-0.02f, 0, 0.14f});
	kit.kind = KIND_METAL;
	kit.box(foot - vec3(0, 0.008f, 0), {0.13f, 0.026f, 0.07f}, CHROME);
	kit.sphere(foot + vec3(0, 0.015f, 0), 0.032f, CHROME, 14, 8);
	for (const float side: {-1.f, 1.f}) {
		const vec3 drum(0.17f * side, 0.64f, -0.2f), holds = drum + lean * vec3(-0.03f * side, 0.06f, 0.135f);
		kit.rod(foot + vec3(0, 0.015f, 0), holds, 0.018f, 0.018f, CHROME, 10);
		kit.box(holds, {0.055f, 0.08f, 0.03f}, CHROME, lean);
	}
	kit.pop();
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
	grip(who, right);
	if (!is_empty(who, right)) return;
	static const ModelRef stick = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_WOOD;
		kit.rod({0, 0, -0.05f}, {0, 0, 0.28f}, 0.014f, 0.011f, "e0c48a", 7);
	});
	who.joint(right ? Joint::right_hand : Joint::left_hand).add<Shape>("Stick", stick, KitMaterial::shared()).position =
		{0, -0.014f, 0.025f};
}

// We look into the corner where the kitchen is, over the end of the bar.
constexpr float AROUND = 31 * PI / 180;

// Arms fly out and hands are open. Between the two his is low and hers is high, so that each is seen for itself.
static void swing_out(CharacterRig& who, bool inner, vec3 between) {
	const float side = inner ? 1 : -1;
	who.joint(Joint::torso).rotation = {-0.06f, 0, 0.07f * side};
	put_hand(who, inner, between, true);
	put_hand(who, !inner, {0.6f, 0.62f, 0.04f}, true);
	for (const bool right: {false, true}) open_hand(who, right, 1);
	who.joint(Joint::head).rotation = {-0.1f, 0.12f * side, 0.04f * side};  // at each other, as far as we may see it
}

// The cymbal on the left would stand before the fire. It goes behind the drummer's elbow.
static void clear_fire(Object& among, vec2 stage) {
	constexpr vec2 FOOT(-0.8f, -0.11f);
	constexpr vec3 ASIDE(0.28f, -0.06f, -0.4f);
	for (const auto& thing: among.children()) {
		clear_fire(*thing, stage);
		auto* const props = thing->name == "props" ? dynamic_cast<Copies*>(thing.get()) : nullptr;
		if (!props || props->copies().empty()) continue;
		const vec4 at = props->copies().front().at[3];
		if (glm::distance(vec2(at.x, at.z), stage) > 0.1f) continue;
		MeshData drums = props->model->data(Detail::full);
		for (Vertex& each: drums.vertices) {
			const float far = glm::distance(vec2(each.position.x, each.position.z), FOOT);
			if (far < (each.position.y > 0.9f ? 0.25f : 0.03f)) each.position += ASIDE;
		}
		props->model = std::make_shared<Model>(std::move(drums));
	}
}

// What the harvest has brought, on a table and at the end of the counter.
static void lay_table(Object& scene, vec2 table) {
	constexpr float TABLE = 0.72f, COUNTER = 1.02f;
	struct Dish {
		const char* item;
		vec3 at;
		float wide;
	};
	const Dish dishes[] = {{"pumpkin_pie", {table.x - 0.05f, TABLE, table.y + 0.2f}, 0.4f},
		{"cheese", {table.x + 0.24f, TABLE, table.y - 0.08f}, 0.26f},
		{"bread", {table.x - 0.2f, TABLE, table.y - 0.18f}, 0.34f}, {"pumpkin_soup", {8.8f, COUNTER, 4.5f}, 0.32f}};
	for (const Dish& each: dishes) {
		const ModelRef model = std::make_shared<Model>(ModelCache::item(each.item)->data(Detail::full));
		Shape& dish = scene.add<Shape>("Dish", model, KitMaterial::shared());
		dish.position = each.at;
		dish.scale = vec3(each.wide / model->bounds().size().x);
	}
	for (const vec3 mug: {vec3(table.x + 0.3f, TABLE, table.y + 0.2f), vec3(table.x + 0.08f, TABLE, table.y - 0.3f)}) {
		Object& place = scene.add("Mug");
		place.position = mug + vec3(0.08f, 0.08f, 0);
		place.scale = vec3(1.1f);
		hang_into(place, Carried::mug);
	}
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
	const vec2 couple(11.2f, 4.5f), apart = 0.5f * vec2(std::cos(AROUND), -std::sin(AROUND));
	const vec2 lead = couple - apart, other = couple + 1.2f * apart;
	arrange(
		one, {{"dusik", {7.09f, 3.14f}, AROUND + 0.5f, none, Manner::toast, mug}, {"soi", other, AROUND - TURN, pair},
				 {"taeo", {8, 11}}, {"narae", {13.84f, 3.02f}, AROUND - 0.7f}, {"jihoo", {8, 11}}, {"dasom", {8, 11}}});
	for (const char* who:
		{"gichun", "dubong", "sunrye", "gangsan", "mir", "yurang", "cheolmin", "sea", "manseok", "kongi"})
		one.stand(who, {8, 11}, {0, 1});
	one.aim({10, 3}, 8);
	one.look({wanted.number("x", 11.52f), wanted.number("y", 0.77f), wanted.number("z", 3.4f)},
		wanted.number("tiles", 3.8f), wanted.number("down", 16), glm::degrees(AROUND));
	one.play.seconds(3);
	place(one, lead, AROUND + TURN);
	const vec2 stage(12.61f, 2.47f), rug(11.35f, 4.1f);
	constexpr float FACING = 0.1f;
	shift_prop(one.game->view.scene, {16, 1.5f}, stage, FACING);
	clear_fire(one.game->view.scene, stage);
	shift_prop(one.game->view.scene, {14, 2}, rug, 0);  // for those who dance
	for (const float chair: {10.5f, 12.5f, 13.5f}) shift_prop(one.game->view.scene, {chair, 6.5f}, {chair, 10}, 0);
	const vec2 table(14, 4.85f);
	shift_prop(one.game->view.scene, {14.5f, 6.5f}, table, 0.3f);
	lay_table(*one.game->entities, table);
	const auto harvest = std::make_shared<Model>(harvest_string);
	for (const float x: {9.5f, 12.5f})
		one.game->entities->add<Shape>("Harvest", harvest, KitMaterial::shared()).position = {x, 2.32f, 1.08f};
	const auto whole = [](void (*draw)(MeshKit&)) { return std::make_shared<Model>(Model(draw).data(Detail::full)); };
	one.game->entities->add<Shape>("Fringe", whole(rug_fringe), KitMaterial::shared()).position = {rug.x, 0, rug.y};
	one.game->entities->add<Shape>("Field", whole(rug_field), KitMaterial::shared()).position = {rug.x, 0, rug.y};
	Shape& mount = one.game->entities->add<Shape>("Mount", whole(drum_mount), KitMaterial::shared());
	mount.position = {stage.x, 0, stage.y};
	mount.rotation.y = FACING;
	Shape& snare = one.game->entities->add<Shape>("Snare", whole(snare_skin), KitMaterial::shared());
	snare.position = {stage.x, 0, stage.y};
	snare.rotation.y = FACING;
	Creature& dog = one.game->entities->add<Creature>("dog");  // dances too
	dog.position = {12.85f, 0, 4.72f};
	dog.rotation.y = AROUND - 0.9f;
	dog.add<CreatureMotion>(dog).set_loop(CreatureLoop::dance);
	Shape& pumpkin = one.game->entities->add<Shape>("Pumpkin", ModelCache::item("pumpkin"), KitMaterial::shared());
	pumpkin.position = {12.15f, 0, 1.5f};
	pumpkin.scale = vec3(1.2f);
	one.finish = [&one, stage, wanted_time = wanted.number("time", 1940), lit = wanted.number("lit", 1.2f),
					 wanted_dim = wanted.number("dim", 0.62f), wanted_rim = wanted.number("rim", 2.6f), &dog,
					 placed = one.finish] {
		placed();
		one.state().time = int64_t(wanted_time);
		one.game->light_sky();  // the last light lies on the trees outside
		CharacterRig &he = one.game->player.character(), &she = *one.people().body("soi");
		CharacterRig& drummer = *one.people().body("gyeoul");
		swing_out(he, true, {0.42f, 0.1f, 0.3f});
		swing_out(she, false, {0.52f, 0.72f, 0.06f});
		const vec3 seat = vec3(stage.x, 0, stage.y) + yawed(FACING) * vec3(0, 0, -0.42f);
		drummer.position = {seat.x, drummer.position.y, seat.z};
		drummer.rotation.y = FACING;
		const auto on_stage = [&](vec3 at) { return vec3(stage.x, 0, stage.y) + yawed(FACING) * at; };
		strike(drummer, true, on_stage({0.44f, 1.17f, 0.06f}), on_stage({0.42f, 1.47f, 0.04f}));
		strike(drummer, false, on_stage({-0.44f, 0.86f, 0.1f}), on_stage({-0.57f, 0.67f, 0.2f}));
		he.joint(Joint::hat).rotation = {-0.15f, 0, 0};  // it lags behind his leaps
		step(he, {-8, 8, 4}, {20, 44, 3, 34});
		step(she, {16, 36, 3, 30}, {-6, 8, 4});  // in the middle of a leap
		const vec3 eye = one.eye->position;
		regard(he, face_of(she), eye, 0.1f, 0.5f);
		he.show(Face::laugh);
		regard(she, face_of(he), eye, -0.1f, 0.5f);
		she.show(Face::glad);
		regard(drummer, face_of(he), eye, -0.14f);
		drummer.show(Face::smirk);
		for (const auto& part: dog.children())
			if (auto* const motion = dynamic_cast<CreatureMotion*>(part.get())) {
				for (int i = 0; i < 30; ++i) motion->advance(0.05f);
			}
		show_closely(dog, glm::mix(he.to_world({0, 0.9f, 0}), eye, 0.4f));
		CharacterRig &cook = *one.people().body("dusik"), &claps = *one.people().body("narae");
		poise(cook, 1);
		regard(cook, face_of(he), eye, 0.1f);
		cook.show(Face::laugh);
		poise(claps, 1);
		lean(claps, -5, 0, 7);
		for (const bool right: {false, true}) {
			put_hand(claps, right, {0.1f, right ? 0.2f : 0.25f, 0.36f}, true);
			shape_hand(claps, right, Fingers::flat);
			lay_palm(claps, right, {right ? -1 : 1, 0, 0}, 1, {0, 0.9f, 0.5f});
		}
		regard(claps, face_of(drummer), eye, 0.14f, 0.6f);
		claps.show(Face::soft);
		// Shines hang where the game's own table was, before his legs.
		put_away(one.game->view.scene, {"air"});
		add_shine(one.game->view.scene, {11, 0.5f, 1.5f}, 1.5f, {1, 0.5f, 0.16f, 0.4f});
		add_shine(one.game->view.scene, {13.55f, 1.62f, 1.3f}, 1.1f, {1, 0.62f, 0.26f, 0.45f});
		// A lamp hangs before the dancers, and the evening looks in from the left.
		one.game->view.lamp = {.position = {11.3f, 2.1f, 6.3f}, .colour = "ffd4a8", .energy = lit, .range = 5};
		View& view = one.game->view;
		view.ambient_energy *= wanted_dim;
		view.ambient = view.ambient.mixed("6a78ff", 0.5f);
		view.fill.direction = glm::normalize(vec3(0.95f, -0.15f, 0.05f));
		view.fill.colour = "5a80ff";
		view.fill.energy = wanted_rim;
		view.finest = Detail::full;
	};
	one.game->player.motion().set_loop(pair);
	return one.see(wanted.number("after", 0.5f));
}
