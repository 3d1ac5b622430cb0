// On the farm and by the sea.
#include "window_acting.h"
#include "window_lake.h"
#include "window_sky.h"

#include "angler.h"
#include "api/animals.h"
#include "engine/mesh_kit.h"
#include "entities/animals/animals.h"
#include "world/creatures/creature.h"
#include "world/creatures/motion.h"
#include "world/flames.h"
#include "world/kit_material.h"
#include "world/model_cache.h"

// Animals wander off: at the last moment each stands where the picture needs it, those of the coop first.
static void call_back(Studio<>& one, std::initializer_list<std::pair<vec2, float>> places) {
	const auto& herd = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>()).herd();
	auto place = places.begin();
	for (const auto& each: herd) {
		if (place == places.end()) return;
		Creature& body = each->beast.shown();
		body.position = {place->first.x, body.position.y, place->first.y}, body.rotation.y = place->second;
		for (const auto& part: body.children())
			if (auto* const motion = dynamic_cast<CreatureMotion*>(part.get())) {  // or it would hang in its last leap
				motion->set_velocity(vec2(0)), motion->set_loop(CreatureLoop::idle);
				for (int i = 0; i < 12; ++i) motion->advance(0.1f);
			}
		if (Object* const eyes = body.joint(Limb::eyes)) eyes->scale.y = 1;  // nobody blinks
		++place;
	}
}

// Asters on their stalks. Those of the lawn are made to be seen from above.
static void draw_asters(MeshKit& kit) {
	constexpr Colour PETALS[] = {"9a6cc8", "8a5ab8", "b488d8"};
	Rng rng(6);
	for (int i = 0; i < 4; ++i) {
		const float turn = 1.7f * float(i), far = 0.1f + 0.05f * float(i % 2), high = float(rng.real(0.2, 0.36));
		const vec3 foot = 0.4f * far * vec3(std::cos(turn), 0, std::sin(turn)),
				   head = far * vec3(std::cos(turn), 0, std::sin(turn)) + vec3(0, high, 0);
		kit.kind = KIND_PICKED, kit.sway = 0.2f;
		kit.rod(foot, head, 0.008f, 0.006f, "6f8438", 5);
		kit.leaf(glm::mix(foot, head, 0.35f), 0.1f, 0.022f, "7c9040", turn, 0.7f);
		kit.kind = KIND_CLOTH;
		const mat3 facing = yawed(float(rng.real(-0.5, 0.5))) * pitched(float(rng.real(0.5, 1)));
		for (int k = 0; k < 11; ++k) {
			const mat3 petal = facing * yawed(2 * PI * float(k) / 11);
			kit.card(head + petal * vec3(0, 0.004f, 0.03f), 0.016f, 0.046f, 0.002f, PETALS[i % 3],
				PETALS[i % 3].darkened(0.2f), 6, petal);
		}
		kit.sphere(head + facing * vec3(0, 0.008f, 0), vec3(0.014f, 0.01f, 0.014f), "e8b23c", 8, 5, facing);
	}
	kit.sway = 0;
}
static void plant_asters(Object& scene, std::initializer_list<vec3> places) {  // x, z and how large
	const auto drawn = std::make_shared<Model>(Model(draw_asters).data(Detail::full));
	std::vector<Copies::Copy> all;
	for (const vec3 at: places) all.push_back({placed({at.x, 0, at.y}, 7 * at.x, at.z)});
	scene.add<Copies>("asters", drawn, KitMaterial::shared()).set(std::move(all));
}

// Two leaves of corn that hang from a mouth, half eaten.
static void draw_stolen_leaves(MeshKit& kit) {
	constexpr int STEPS = 6;
	kit.kind = KIND_PICKED;
	for (const float side: {-1.f, 1.f}) {
		const auto at = [&](int i, float across) {
			const float t = float(i) / STEPS, far = side > 0 ? 0.42f : 0.3f, wide = 0.036f * std::sqrt(1 - 0.96f * t);
			return vec3(side * far * t, 0.1f * t - 0.34f * t * t + wide * across, 0.05f - 0.05f * t + 0.01f * across);
		};
		for (int i = 0; i < STEPS; ++i)
			for (const float half: {-1.f, 0.f}) {
				const Colour colour = half < 0 ? "7f9a3c" : "93ad4a";
				const vec3 a = at(i, half), b = at(i + 1, half), c = at(i + 1, half + 1), d = at(i, half + 1);
				kit.quad(a, b, c, d, colour), kit.quad(d, c, b, a, colour);
			}
	}
}

// She has helped herself, and wonders what all the joy is about.
static void chew_corn(Creature& cow, vec3 looks_at) {
	cow.hang(std::make_shared<Model>(Model(draw_stolen_leaves).data(Detail::full)), Limb::head, {0, 0.885f, 1.08f});
	Object& head = *cow.joint(Limb::head);
	const vec3 way = cow.from_world(looks_at) - cow.from_world(head.world_position());
	head.rotation = {0.06f, std::clamp(std::atan2(way.x, way.z), -0.5f, 0.5f), 0.1f};
}

// Eyes shut tight, red cheeks, a groan, and sweat that flies.
static void strain(CharacterRig& he) {
	for (const Joint open:
		{Joint::left_eye, Joint::right_eye, Joint::left_iris, Joint::right_iris, Joint::left_lid, Joint::right_lid})
		he.joint(open).visible = false;
	for (const Joint shut: {Joint::left_smile, Joint::right_smile, Joint::blush}) he.joint(shut).visible = true;
	Object &shouts = he.joint(Joint::laughs), &groans = he.joint(Joint::gapes);
	shouts.visible = false, groans.visible = true;
	groans.position = MOUTH_AT, groans.scale = {1.2f, 0.85f, 1};
	const auto drops = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_GLAZE;
		for (const vec3 at: {vec3(-0.36f, 0.27f, 0.12f), vec3(-0.43f, 0.17f, 0.1f), vec3(-0.39f, 0.05f, 0.14f)}) {
			const mat3 flies = rolled(std::atan2(-at.x, at.y - 0.1f));
			kit.sphere(at, {0.019f, 0.024f, 0.019f}, "a6d6f0", 12, 8, flies);
			kit.cone(at - flies * vec3(0, 0.012f, 0), 0.0175f, 0.045f, "a6d6f0", 12, flies * rolled(PI));
		}
	});
	he.joint(Joint::head).add<Shape>("sweat", drops, KitMaterial::shared());
}

// He has turned round, dug his heels in, and pushes with all of his back. `round`: its middle, and how far it is to its skin.
static void push_with_back(Studio<>& one, vec3 round, float thick) {
	constexpr float FROM = -0.78f, BACK = 0.3f;  // where he stands, seen from it
	const auto beside = [&](float turn, float far, float high) {
		return vec3(round.x + far * std::sin(turn), high, round.z + far * std::cos(turn));
	};
	CharacterRig& he = one.game->player.character();
	const vec3 foot = beside(FROM, thick + BACK, 0);
	place(one, {foot.x, foot.z}, FROM);
	step(he, {-43, 0, 7, -8}, {-62, 54, 9}), lean(he, -20, 0, 3);
	const Object& chest = he.joint(Joint::torso);
	for (const bool right: {false, true}) {
		const vec3 on_skin = beside(FROM + (right ? 0.4f : -0.4f), thick + 0.02f, round.y - 0.06f);
		const vec3 hand = chest.from_world(on_skin);
		lend_shoulder(he, right, hand, 1), reach_for(he, right, hand, {right ? 1 : -1, 0.1f, 0.3f}, 1);
		shape_hand(he, right, Fingers::flat), lay_palm(he, right, glm::normalize(chest.from_world(round) - hand));
	}
}

// A crate with what else the day has brought.
static void lay_harvest(Object& scene, vec2 place) {
	const auto add = [&](const ModelRef& model, vec3 at, float wide, vec3 turned) {
		Shape& thing =
			scene.add<Shape>("harvest", std::make_shared<Model>(model->data(Detail::full)), KitMaterial::shared());
		thing.scale = vec3(wide / model->bounds().size().x), thing.rotation = turned;
		thing.position += vec3(place.x, 0, place.y) + at - thing.to_world(model->bounds().centre());
		return at.y + 0.5f * thing.scale.y * model->bounds().size().y;
	};
	const float lid = add(ModelCache::building("crate"), {0, 0.17f, 0}, 0.5f, {0, 0.3f, 0});
	add(ModelCache::item("pumpkin"), {-0.08f, lid + 0.13f, -0.04f}, 0.34f, {});
	add(ModelCache::item("apple"), {0.15f, lid + 0.08f, 0.1f}, 0.18f, {});
	add(ModelCache::item("corn"), {0.42f, 0.07f, 0.1f}, 0.36f, {-0.9f, 0.5f, 0});
	add(ModelCache::item("apple"), {0.62f, 0.08f, -0.1f}, 0.18f, {0.4f, 0, 0.3f});
}

// The pumpkin of a lifetime, in the last sun of a day in fall.
Picture Moments::fall_farm(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	GameState state = lived_on(Season::fall);
	MapState& farm = state.map_state("farm");
	constexpr Tile GIANT{28, 20};
	for (int i = 0; i < 9; ++i) {
		const Tile at = GIANT + Tile{i % 3, i / 3};
		farm.soil[at] = {.wet = true};
		if (i == 0) farm.objects.set(at, GiantCrop{.crop = "pumpkin"});
		else farm.objects.set(at, Part{.of = GIANT});
	}
	for (const Tile thing: {Tile{25, 26}, {28, 26}, {30, 23}}) farm.objects.erase(thing);
	farm.soil[{24, 21}].crop.reset();  // the edge of the picture would cut it
	for (auto& [tile, soil]: farm.soil) {
		if (!soil.crop) continue;
		// What stands before the corn is low, or both would be one plant. The nearest bed would be cut by the edge.
		if (tile.row > 23 && tile.col > 26) soil.crop.reset();
		else if (tile.col > 27 && tile.row > 17) {  // one row of each kind, with earth between them
			const bool near = tile.row > 20;
			if (tile.row == (near ? 21 : 18)) soil.crop.reset();
			else soil.crop = Crop{.id = near ? "beet" : "eggplant", .d = 14, .need = 14};
		}
	}
	begin(one, std::move(state), {Season::fall, 20, 1640});
	graze(one.state(), {{26, 24}, {25, 24}, {24, 24}}, {{33, 20}, {34, 22}});
	one.enter("farm", {27, 23}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture");
	arrange(one, {{"kongi", {30.05f, 21.85f}, 0.1f, {}, Manner::cheer}});
	one.aim({28, 20}, 10.5f);
	gaze(one, wanted, {31.5f, 2.6f, 31.3f}, {28.8f, 1.75f, 14}, 32);
	one.finish = [&one, wanted_top = wanted.number("top", 1.3f),
					 wanted_face = Face(int(wanted.number("face", double(Face::fierce)))), placed = one.finish] {
		placed();
		for (Creature* const cow: all_of(one.game->view.scene, "cow"))  // or the low sun would burn out her white
			cow->avatar.own = {0.7f, 0.67f, 0.64f, 0};
		CharacterRig& he = one.game->player.character();
		push_with_back(one, {29.5f, 0.72f, 21.5f}, 1.17f);
		regard(he, one.eye->position, one.eye->position, 0.12f), he.show(wanted_face), strain(he);
		light_up(one, he, 0.6f);
		if (CharacterRig* const child = one.people().body("kongi")) {
			child->position.y = wanted_top;
			regard(*child, face_of(he), one.eye->position, 0.1f, 0.42f), child->show(Face::laugh);
		}
		call_back(one,
			{{{26.2f, 22.7f}, 0.9f}, {{20, 32}, 0}, {{33.3f, 22.5f}, -0.4f}, {{33.4f, 18.5f}, -0.55f}, {{37, 16}, 0}});
		for (Creature* const cow: all_of(one.game->view.scene, "cow")) chew_corn(*cow, {30.5f, 1.2f, 21.5f});
		put_away(one.game->view.scene, {"signpost", "flowers"});
		lay_harvest(one.game->view.scene, {30.6f, 22.7f});
		plant_asters(one.game->view.scene,
			{{32.6f, 22.1f, 1}, {32.9f, 21.7f, 0.9f}, {33.1f, 22, 1.1f}, {34.2f, 22.6f, 1}, {34.5f, 22.2f, 1.1f},
				{34.8f, 22.5f, 0.9f}, {34.7f, 21.6f, 1}, {35.3f, 21.9f, 1.1f}, {33.9f, 23.4f, 1}, {34.3f, 23.7f, 0.9f},
				{31.9f, 24.1f, 0.9f}, {32.2f, 24.3f, 1}});
		refine_near(one.game->view.scene), open_country(one, Skies::FALL);
	};
	one.play.seconds(2);
	return one.see(0.8);
}

// What runs off a fish that leaps, and the sun in it.
static void shed_water(Object& scene, vec3 fish) {
	const auto drop = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_GLAZE;
		kit.sphere({}, vec3(1, 1.35f, 1), "cfeaf8", 12, 9);
	});
	Rng rng(21);
	std::vector<Copies::Copy> all;
	for (int i = 0; i < 120; ++i) {
		const auto way = float(rng.real()), aside = float(rng.real(-1, 1)), deep = float(rng.real(-0.2, 0.3)),
				   size = float(rng.real(0.003, i % 6 ? 0.009 : 0.017));
		const vec3 at = fish + vec3(0.1f + 0.5f * way + 0.32f * aside * (0.4f + way), 0.45f - 1.25f * way, deep);
		all.push_back({placed(at, 0, size)});
		if (i % 9 == 0) add_shine(scene, at + vec3(0, 0, 0.05f), 4 * size, {1.2f, 1.2f, 1.1f, 0.7f});
	}
	scene.add<Copies>("drops", std::make_shared<Model>(drop->data(Detail::full)), KitMaterial::shared())
		.set(std::move(all));
}

// The rod turns in his hands until it bends to where the pull comes from.
static void bend_toward(CharacterRig& he, vec3 pull) {
	auto* const rod = dynamic_cast<Shape*>(he.tool_socket().children().front().get());
	const vec3 handle = glm::normalize(vec3(0, 1, 1)), over(0, -1, 1), from = rod->world_position();
	const mat3 held = turned_by(rod->rotation);
	float best = -9;
	for (int i = 0; i < 60; ++i) {
		const vec3 before = rod->rotation;
		rod->rotation = rotation_of(held * turned(2 * PI * float(i) / 60, handle));
		const float there = glm::dot(rod->to_world(over) - from, pull - from);
		if (there > best) best = there;
		else rod->rotation = before;
	}
}

// He has a fish on the hook.
Picture Moments::lake(const Wanted& wanted) {
	Studio<Angler> one(Hands::keys, wanted.size, uint64_t(1));
	one.fine = 2;
	one.set({Season::fall, 9, 1000});
	one.enter("mountain", {24, 19}, {1, 0});
	one.take_rod({.bait = 5});
	one.cast(0.6), one.wait_for_bite(), one.hook();
	one.play.seconds(1);
	one.aim({26, 18}, 9);
	pick_all(one);
	gaze(one, wanted, {26.4f, 2, 28}, {26.3f, 1.45f, 16}, 27);
	one.finish = [&one] {
		Object& scene = one.game->view.scene;
		// It leaps, and the line goes with it. He leans back against its weight.
		const vec3 leap(27.2f, 1.05f, 20.3f);
		CharacterRig& he = one.game->player.character();
		one.game->player.rotation.y = 0.75f;
		step(he, {-60, 24, 9, -22}, {-32, 34, 7, -14}), lean(he, -27, 0, 5);
		Object& hat = he.joint(Joint::hat);  // it slips
		hat.rotation += vec3(-0.34f, 0, 0.14f), hat.position += vec3(0, 0.02f, -0.045f);
		for (const char* part: {"bobber", "line"})
			if (Object* const found = scene.find(part)) found->remove();
		Object& leaping = scene.add<Object>("leaping");
		leaping.position = leap, leaping.rotation = {0, 0.25f, -0.95f}, leaping.scale = vec3(1.9f);
		Shape& fish = leaping.add<Shape>(
			"fish", std::make_shared<Model>(ModelCache::item("salmon")->data(Detail::full)), KitMaterial::shared());
		fish.rotation.x = 0.6f;  // items lean back
		vec3 lip(1);
		for (const Vertex& vertex: fish.model->data(Detail::full).vertices)
			if (vertex.position.x < lip.x) lip = vertex.position;
		lip = fish.to_world(lip);
		bend_toward(he, leap);
		static std::optional<FishingLine> line;
		line.emplace(scene), line->show(he, lip - vec3(0, 0.21f, 0), 0, 4, 1);
		shed_water(scene, leap);
		scene.find("bobber")->visible = false;
		regard(he, leap + vec3(0, 0.3f, 0), one.eye->position, -0.06f, 0.6f);
		he.show(Face::amazed), light_up(one, he);
		shade_feet(scene, he, he.world_position().y);
		for (const auto& splash: scene.children())  // two lines have made one
			if (auto* const crown = dynamic_cast<Shape*>(splash.get()); crown && crown->name == "splash") {
				crown->position = {leap.x, crown->position.y, 18.9f}, crown->scale = vec3(1.5f);
				crown->model = std::make_shared<Model>(crown->model->data(Detail::full));  // every drop of it is round
			}
		for (Creature* const goat: all_of(scene, "goat")) goat->visible = false;  // at the edge of the picture
		clear_front(scene, 19.2f);
		for (Creature* const behind: all_of(scene, "rabbit")) behind->visible = false;  // at his nose
		constexpr vec2 PLACES[] = {{28.9f, 17.8f}, {30.2f, 17}};  // each duck by itself, startled by the fish
		size_t swims = 0;
		for (Creature* const duck: all_of(scene, "duck")) {
			duck->visible = swims < std::size(PLACES);
			if (!duck->visible) continue;
			if (Object* const eyes = duck->joint(Limb::eyes)) eyes->scale.y = 1;  // nobody blinks
			const vec2 at = PLACES[swims++];
			duck->position = {at.x, duck->position.y, at.y}, duck->rotation.y = swims == 1 ? -0.7f : 1.2f;
			if (swims == 1)  // it beats its wings, the other one looks around
				for (const Limb wing: {Limb::left_wing, Limb::right_wing})
					duck->joint(wing)->rotation = {-0.3f, 0, wing == Limb::left_wing ? -1.3f : 1.3f};
			else duck->joint(Limb::head)->rotation.y = -1.2f, duck->scale = vec3(0.9f);
		}
		open_country(one, Skies::MOUNTAIN, 0.3f);
		add_peaks(scene, one.eye->position), add_shoulder(scene), add_foot(scene), add_fall(scene);
		clear_near(scene, "reeds", {26.2f, 22.2f}, 1.4f);  // right before the eye
		put_away(scene, {"moored_boat", "leaves"}), moor_boat(scene, {26.45f, 17.2f}, -0.5f, {25.07f, 0.55f, 18.05f});
		one.game->view.sun.direction = glm::normalize(vec3(0.9f, -0.85f, -0.8f));
		mirror_land(one.game->view, Window::size());
	};
	return one.see(0.3);
}

// The only one of its kind on the map goes elsewhere.
static void move_all(Object& among, std::string_view name, vec3 to, float yaw) {
	for (const auto& thing: among.children()) {
		move_all(*thing, name, to, yaw);
		auto* const known = thing->name == name ? dynamic_cast<Copies*>(thing.get()) : nullptr;
		if (known) known->set({{placed(to, yaw, 1.3f)}});
	}
}

// A stick over the fire, and what is left of the catch on it.
static void roast(Object& scene, vec3 hand, vec3 tip) {
	const auto stick = std::make_shared<Model>([=](MeshKit& kit) {
		kit.kind = KIND_WOOD;
		kit.rod(hand - 0.12f * (tip - hand), tip, 0.02f, 0.012f, "8a5a34", 7);
	});
	scene.add<Shape>("Stick", stick, KitMaterial::shared());
	Shape& fish = scene.add<Shape>("Fish", ModelCache::item("sardine"), KitMaterial::shared());
	const vec3 way = glm::normalize(tip - hand);
	fish.rotation = {0, PI, std::atan2(way.y, -way.x)}, fish.scale = vec3(0.75f);
	fish.position += tip - 0.14f * way - fish.to_world(fish.model->bounds().centre());
	fish.own = {1, 0.72f, 0.42f, 0};  // well done
}

// A trunk that the sea has brought. It lies along x, its upper side at 0.
static void draw_log(MeshKit& kit) {
	constexpr float HALF = 0.95f, THICK = 0.17f;
	kit.kind = KIND_WOOD;
	kit.rod({-HALF, -THICK, 0}, {HALF, -0.94f * THICK, 0.02f}, THICK, 0.94f * THICK, "8a6a4a", 20);
	kit.rod({0.35f, -0.1f, 0.05f}, {0.52f, 0, 0.3f}, 0.055f, 0.04f, "7d5e40", 10);  // of a branch
	for (const float end: {-1.f, 1.f})
		for (int ring = 0; ring < 4; ++ring)
			kit.cylinder({end * (HALF + 0.003f * float(ring + 1)), -0.97f * THICK, end > 0 ? 0.02f : 0.f},
				(0.93f - 0.22f * float(ring)) * THICK, (0.93f - 0.22f * float(ring)) * THICK, 0.004f,
				ring % 2 ? "b98d5c" : "dcb682", 20, true, rolled(-end * PI / 2));
}

// White and red, with a fringe, and a little uneven on the sand.
static void draw_blanket(MeshKit& kit) {
	constexpr int WIDE = 15, DEEP = 11;
	constexpr float CHECK = 0.115f;
	constexpr Colour COLOURS[] = {"fbf1e0", "dc8a7c", "b8382f"};
	const auto at = [](int i, int j) {
		const float x = CHECK * (float(i) - 0.5f * WIDE), z = CHECK * (float(j) - 0.5f * DEEP);
		return vec3(x + 0.02f * std::sin(5 * z),
			0.03f + 0.012f * std::sin(4.1f * x + 2 * z) + 0.01f * std::sin(7 * z - 2 * x), z);
	};
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < WIDE; ++i)
		for (int j = 0; j < DEEP; ++j)
			kit.quad(at(i, j + 1), at(i + 1, j + 1), at(i + 1, j), at(i, j), COLOURS[i % 2 + j % 2]);
	for (const int side: {0, WIDE})
		for (int k = 0; k < 3 * DEEP; ++k) {
			const vec3 edge = glm::mix(at(side, k / 3), at(side, k / 3 + 1), float(k % 3) / 3);
			kit.rod(edge, edge + vec3(side ? 0.06f : -0.06f, -0.015f, 0), 0.008f, 0.006f, "fbf1e0", 4);
		}
}

static void draw_firewood(MeshKit& kit) {
	constexpr Colour BARK[] = {"7a5a3c", "8f6c48", "6a4e36"};
	kit.kind = KIND_WOOD;
	constexpr vec2 PILE[] = {{-0.1f, 0.05f}, {0, 0.05f}, {0.1f, 0.05f}, {-0.05f, 0.135f}, {0.05f, 0.135f}, {0, 0.215f}};
	for (int i = 0; i < 6; ++i) {
		const auto [off, high] = std::pair(PILE[i].x, PILE[i].y);
		const float askew = 0.03f * float(i % 3 - 1);
		kit.rod({-0.3f, high, off - askew}, {0.3f, high + 0.01f, off + askew}, 0.05f, 0.046f, BARK[i % 3], 10);
		for (const float end: {-1.f, 1.f})
			kit.cylinder({0.302f * end, high, off + end * askew}, 0.042f, 0.042f, 0.004f, "d8b07c", 10, true,
				rolled(-end * PI / 2));
	}
}

// Long shadows lie on the sand behind whatever stands around a fire.
static void throw_shadow(Object& scene, vec3 fire, vec2 from, float length, float wide, float dark) {
	static const ModelRef square = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}, {});
	});
	static const MaterialRef shade = [] {
		const auto made = std::make_shared<Material>("sprite", Blend::over);
		made->both_sides = made->below_figures = true, made->set("round_fade", 1.f);
		return made;
	}();
	const vec2 away = glm::normalize(from - vec2(fire.x, fire.z)), middle = from + 0.3f * length * away;
	Shape& thrown = scene.add<Shape>("thrown", square, shade, false);
	thrown.position = {middle.x, 0.08f, middle.y}, thrown.rotation = {-PI / 2, std::atan2(-away.y, away.x), 0};
	thrown.scale = {length, wide, 1}, thrown.own = {0.1f, 0.03f, 0.07f, dark};
}

// What rises from it, up into the dark.
static void let_sparks_fly(Object& scene, vec3 fire) {
	Rng rng(12);
	for (int i = 0; i < 46; ++i) {
		const auto up = float(rng.real()), turn = float(rng.real(0, 6.3)), size = float(rng.real(0.03, 0.075));
		const float out = 0.12f + 0.5f * up * float(rng.real());
		const vec3 at = fire + vec3(out * std::cos(turn) - 0.5f * up * up, 0.8f + 2.3f * up, out * std::sin(turn));
		add_shine(scene, at, size, {1.5f, 0.92f, 0.4f, 1 - 0.7f * up});
	}
}

// A fire on the beach, and the last light on the water. We look south: the right is where x is smaller.
Picture Moments::evening_sea(const Wanted& wanted) {
	Studio<Angler> one(Hands::keys, wanted.size, uint64_t(1));
	one.set({Season::summer, 16, 2045});
	set_out(one.state().map_state("beach"), "campfire", {{25, 20}});
	one.enter("beach", {24, 21}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	using enum HumanLoop;
	const vec2 left(27.25f, 20.85f), right(24.05f, 20.95f), blanket(23.85f, 19.15f);  // where logs lie, and the cloth
	arrange(
		one, {{"narae", {left.x + 0.64f, left.y + 0.1f}, -2.55f, sit}, {"jihoo", {right.x + 0.2f, right.y}, 2.75f, sit},
				 {"gichun", {22.82f, 20.9f}, 2.45f, none, Manner::explain}, {"sea", {21, 4}}, {"yurang", {21, 4}}});
	one.aim({25, 21}, 7), pick_all(one);
	Object& catch_of_today = one.game->view.scene.add("Basket");
	catch_of_today.position = {blanket.x - 0.6f, 0.32f, blanket.y - 0.15f}, catch_of_today.scale = vec3(1.2f);
	hang_into(catch_of_today, Carried::basket);
	for (const char* log: {"driftwood_deco", "drift_log"}) clear_near(one.game->view.scene, log, {26.5f, 20.2f}, 4);
	for (const char* before_the_sun: {"net_float", "net_stake"})
		clear_near(one.game->view.scene, before_the_sun, {29.4f, 29}, 9);
	clear_near(one.game->view.scene, "skerry", {36.5f, 34.8f}, 3);
	clear_near(one.game->view.scene, "way_lantern", {21, 30}, 8);  // or it would stand on somebody's head
	move_all(one.game->view.scene, "moored_boat", {27.1f, -0.02f, 62}, 0.3f);
	gaze(one, wanted, {25.5f, 1.8f, 12.7f}, {25.5f, 1.3f, 20.7f}, 28.5f);
	one.play.seconds(2);
	const vec2 his(left.x - 0.5f, left.y - 0.08f);
	place(one, his, -2.75f);
	one.game->player.motion().set_loop(sit);
	// The old man tells how large it was; what is left of it hangs over the fire.
	one.finish = [=, &one, placed = one.finish] {
		placed();
		Object& scene = one.game->view.scene;
		CharacterRig &teller = *one.people().body("gichun"), &he = one.game->player.character();
		CharacterRig &friends = *one.people().body("narae"), &other = *one.people().body("jihoo");
		const auto lay = [&](void (*draw)(MeshKit&), vec2 at, float high, float yaw) {
			Shape& thing = scene.add<Shape>(
				"by the fire", std::make_shared<Model>(Model(draw).data(Detail::full)), KitMaterial::shared());
			thing.position = {at.x, high, at.y}, thing.rotation.y = yaw;
		};
		constexpr float SEAT = 0.25f;
		lay(draw_log, left, SEAT, -0.18f), lay(draw_log, right, SEAT, 0.2f), lay(draw_blanket, blanket, 0, 0.16f);
		for (CharacterRig* const sits: {&he, &friends, &other})  // on it, not before it
			sits->position.y += SEAT - (sits->joint(Joint::hips).world_position().y - wanted.number("seat", 0.1f));
		Acting::tell_of_a_fish({teller, he, friends, other}, one.eye->position);
		teller.joint(Joint::hat).rotation.x += 0.25f;
		const vec3 tip(25.38f, 1, 20.1f);
		const vec3 hand = he.joint(Joint::right_hand).to_world(PALM_AT);
		roast(scene, hand, tip), take_handle(he, true, scene, hand, glm::normalize(tip - hand));
		static_cast<Copies&>(scene.adopt(flames()))  // more tongues: it has been burning for a while
			.set({flames_at({25.67f, 0.04f, 20.42f}, 0.68f), flames_at({25.33f, 0.04f, 20.4f}, 0.55f)});
		Creature& dog = sit_dog(scene, {blanket.x + 0.18f, blanket.y + 0.02f}, 2.1f,
			{blanket.x + 1.6f, 1, blanket.y - 0.75f}, true);  // it would know somebody for that fish
		dog.avatar.own = {1.75f, 1.7f, 1.65f, 0};             // animals are darker at dusk, but not beside a fire
		put_away(scene, {"motes"});
		lay(draw_firewood, {26.75f, 19.55f}, 0, 0.5f);
		const vec3 fire(25.5f, 0, 20.4f);
		for (const CharacterRig* const each: {&he, &friends, &other, &teller})
			throw_shadow(scene, fire, {each->position.x, each->position.z}, 4, 2, 0.75f);
		throw_shadow(scene, fire, {dog.position.x, dog.position.z}, 2.3f, 1.2f, 2);
		throw_shadow(scene, fire, {26.75f, 19.55f}, 2.2f, 1.4f, 1.2f);
		const auto strew = [&](const char* what, vec3 at, float size) {
			Shape& thing = scene.add<Shape>(
				"strewn", std::make_shared<Model>(ModelCache::prop(what)->data(Detail::full)), KitMaterial::shared());
			thing.position = {at.x, 0, at.z}, thing.rotation.y = at.y, thing.scale = vec3(size);
		};
		strew("sandcastle", {27.5f, 2.6f, 18.9f}, 0.75f), strew("shell_deco", {25.9f, 0.6f, 18.1f}, 0.8f),
			strew("shell_deco", {24.9f, 2.4f, 17.6f}, 0.7f);
		throw_shadow(scene, fire, {27.6f, 18.85f}, 2.6f, 1.7f, 0.9f);
		let_sparks_fly(scene, fire);
		open_sea(one, Skies::EVENING, wanted.number("shore", 22.6f), wanted.number("sun", 0.02f), {27.1f, 62, 1.4f, 1},
			{24.3f, 36.6f, 0.42f, 0.95f}, -0.045f);
		View& view = one.game->view;
		view.tone.exposure *= 0.48f;
		view.lamp = {.position = {25.5f, 0.6f, 20.35f}, .colour = "ff6a1e", .energy = 5.4f, .range = 4.2f};
		view.sun.energy *= 0.12f, view.ambient_energy *= 0.18f;
		view.fill = {.direction = glm::normalize(vec3(0.1f, -0.25f, -1)), .colour = "ff7a6a", .energy = 0.5f};
	};
	return one.see(0.6);
}
