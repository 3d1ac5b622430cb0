// On the farm and by the sea.
#include "window_poses.h"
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

// What falls from the rose of a can in fine threads, each a row of drops that draw apart.
static void pour(Object& in, vec3 from, vec3 to) {
	const auto water = std::make_shared<Model>([from, to](MeshKit& kit) {
		constexpr int THREADS = 13, DROPS = 15;
		constexpr float HIGH = 0.2f;  // above the straight way
		Rng rng(4);
		kit.kind = KIND_GLOW;
		for (int i = 0; i < THREADS; ++i) {
			const float turn = 2.4f * float(i), out = std::sqrt(float(i) / THREADS);
			const vec3 side(std::cos(turn) * out, 0, std::sin(turn) * out);
			const auto at = [&](float way) {
				return glm::mix(from + 0.05f * side, to + 0.3f * side, way) + UP * (4 * HIGH * way * (1 - way));
			};
			for (int j = 0; j < DROPS; ++j) {
				const float way = (float(j) + 0.7f * float(rng.real())) / DROPS,
							size = 0.011f + 0.004f * float(rng.real());
				kit.rod(at(way), at(std::min(1.f, way + 0.085f - 0.03f * way)), size, 0.5f * size,
					j % 3 ? "bfe6ff" : "ffffff", 6);
			}
			for (int j = 0; j < 3; ++j) {  // it leaps up where it lands
				const vec3 up(float(rng.real(-0.09, 0.09)), float(rng.real(0.02, 0.13)), float(rng.real(-0.09, 0.09)));
				kit.sphere(at(1) + up, 0.011f, "e8f7ff", 6, 4);
			}
		}
	});
	in.add<Shape>("water", std::make_shared<Model>(water->data(Detail::full)), KitMaterial::shared(), false);
}

// A summer's day: he waters his field, and behind the farm lies the valley.
Picture Moments::summer_farm(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	GameState state = lived_on(Season::summer);
	MapState& farm = state.map_state("farm");
	for (auto& [tile, soil]: farm.soil)
		if (soil.crop) soil.crop->d = soil.crop->need;
	// Around him all is young and low: only he and what he waters stand out.
	for (int row = 19; row <= 25; ++row)
		for (int col = 21; col <= 32; ++col)
			if (Soil* const found = farm.soil.find({col, row}); found && found->crop && (row > 19 || col < 26))
				found->crop->d = 3 + (col + row) % 2;
	farm.soil[{25, 21}].crop = Crop{.id = "melon", .d = 14, .need = 14};
	for (int row = 15; row <= 16; ++row)  // the tallest stand before the pale wall
		for (int col = 0; col < 5; ++col)
			std::swap(farm.soil[{21 + col, row}].crop->id, farm.soil[{28 + col, row + 3}].crop->id);
	for (const Tile thing: {Tile{25, 26}, {28, 26}, {30, 23}, {30, 17}, {23, 17}}) farm.objects.erase(thing);
	begin(one, std::move(state), {Season::summer, 12, 1000});
	graze(one.state(), {{28.2f, 22.4f}, {28.9f, 23}, {19.4f, 17}}, {{35, 20.3f}, {37.2f, 21.5f}, {33.6f, 21.6f}});
	one.enter("farm", {26, 21}, {-1, 0});
	one.aim({26, 17}, 9);
	one.state().inventory[0] = Stack{"watering_can"};
	one.take("watering_can");
	gaze(one, wanted, {20.9f, 2.5f, 29.6f}, {28.5f, 1.52f, 15}, 25.5f);
	one.finish = [&one, drift = wanted.number("drift", 0), hills = wanted.number("hills", 0.4f)] {
		place(one, {26.55f, 21.1f}, -0.85f);
		CharacterRig& he = one.game->player.character();
		const vec3 plant = middle(Tile{25, 21}, 0.42f) + vec3(0, 0, 0.1f);  // on top of the melon
		step(he, {-12, 12, 4}, {10, 6, 4, 10}), lean(he, 9);
		put_hand(he, true, {0.12f, 0.22f, 0.42f}), put_hand(he, false, {-0.06f, 0.11f, 0.4f});
		hold_upright(he, true, {0.55f, -0.25f, 0});
		glance(he, plant, 0.55f), he.show(Face::glad);
		pour(one.game->view.scene, he.tool_socket().to_world({0, 0.04f, 0.45f}), plant);
		for (Creature* const pet: all_of(one.game->view.scene, "dog")) pet->visible = false;
		sit_dog(one.game->view.scene, {24.5f, 20.5f}, 0.75f, he.joint(Joint::head).world_position());
		call_back(one, {{{28.5f, 21.9f}, -1.1f}, {{40, 33}, -1.2f}, {{19, 33}, 0.5f}, {{34.3f, 19.5f}, -1.6f},
						   {{39, 24}, -0.9f}, {{41, 24}, -0.4f}});
		put_away(one.game->view.scene, {"signpost", "butterfly"}), clear_cut(one, one.game->view.scene);
		light_up(one, he);
		const vec3 rose = he.tool_socket().to_world({0, 0.04f, 0.45f});
		Rng rng(11);
		for (int i = 0; i < 16; ++i) {  // the sun in the drops
			const auto way = float(rng.real(0.25, 1)), aside = float(rng.real(-0.16, 0.16)),
					   size = float(rng.real(0.03, 0.08));
			const vec3 at = glm::mix(rose, plant, way) + vec3(aside, 0.8f * way * (1 - way), 0.2f + aside);
			add_shine(one.game->view.scene, at, size, {1.5f, 1.5f, 1.3f, 1});
		}
		SkyColours sky = Skies::SUMMER;
		sky.drift = drift;
		open_country(one, sky, hills);
	};
	return one.see(wanted.number("after", 0.52f));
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
	farm.soil[{24, 21}].crop.reset();    // the edge of the picture would cut it
	for (auto& [tile, soil]: farm.soil)  // what stands before the corn is low, or both would be one plant
		if (soil.crop && soil.crop->id == "eggplant") soil.crop->id = "yam";
	begin(one, std::move(state), {Season::fall, 20, 1640});
	graze(one.state(), {{26, 24}, {25, 24}, {24, 24}}, {{33, 20}, {34, 22}});
	one.enter("farm", {27, 23}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture");
	arrange(one, {{"kongi", {30.05f, 21.85f}, 0.1f, {}, Manner::cheer}});
	one.aim({28, 20}, 10.5f);
	gaze(one, wanted, {31.5f, 2.6f, 31.3f}, {28.8f, 1.75f, 14}, 32);
	one.finish = [&one, wanted_top = wanted.number("top", 1.3f), placed = one.finish] {
		placed();
		for (Creature* const cow: all_of(one.game->view.scene, "cow"))  // or the low sun would burn out her white
			cow->avatar.own = {0.7f, 0.67f, 0.64f, 0};
		place(one, {28.12f, 22.15f}, 1.35f);
		CharacterRig& he = one.game->player.character();
		// His arms are not long enough for it.
		const Object& chest = he.joint(Joint::torso);
		lean(he, 8, -8);
		reach_for(he, true, chest.from_world({28.45f, 1.1f, 20.95f}), {1, -0.2f, 0}, 1);
		reach_for(he, false, chest.from_world({28.95f, 0.85f, 22.75f}), {-1, -0.4f, 0}, 1);
		he.joint(Joint::head).rotation = {-0.1f, -0.75f, 0.08f};
		he.show(Face::glad);
		light_up(one, he, 0.6f);
		if (CharacterRig* const child = one.people().body("kongi")) child->position.y = wanted_top;
		call_back(one,
			{{{26.2f, 22.7f}, 0.9f}, {{20, 32}, 0}, {{33.3f, 22.5f}, -0.4f}, {{33.4f, 18.5f}, -0.5f}, {{37, 16}, 0}});
		put_away(one.game->view.scene, {"signpost", "flowers"});
		plant_asters(one.game->view.scene,
			{{32.6f, 22.1f, 1}, {32.9f, 21.7f, 0.9f}, {33.1f, 22, 1.1f}, {34.2f, 22.6f, 1}, {34.5f, 22.2f, 1.1f},
				{34.8f, 22.5f, 0.9f}, {34.7f, 21.6f, 1}, {35.3f, 21.9f, 1.1f}, {33.9f, 23.4f, 1}, {34.3f, 23.7f, 0.9f},
				{31.9f, 24.1f, 0.9f}, {32.2f, 24.3f, 1}});
		open_country(one, Skies::FALL);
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
	for (int i = 0; i < 46; ++i) {
		const auto way = float(rng.real()), aside = float(rng.real(-1, 1)), deep = float(rng.real(-0.2, 0.3)),
				   size = float(rng.real(0.006, 0.019));
		const vec3 at = fish + vec3(0.1f + 0.5f * way + 0.32f * aside * (0.4f + way), 0.45f - 1.25f * way, deep);
		all.push_back({placed(at, 0, size)});
		if (i % 5 == 0) add_shine(scene, at + vec3(0, 0, 0.05f), 4 * size, {1.2f, 1.2f, 1.1f, 0.7f});
	}
	scene.add<Copies>("drops", std::make_shared<Model>(drop->data(Detail::full)), KitMaterial::shared())
		.set(std::move(all));
}

// He has a fish on the hook.
Picture Moments::lake(const Wanted& wanted) {
	Studio<Angler> one(Hands::keys, wanted.size, uint64_t(1));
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
		step(he, {-34, 20, 6}, {6, 24, 6}), lean(he, -15, 0, 3);
		put_hand(he, false, {-0.12f, 0.1f, 0.38f});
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
		static std::optional<FishingLine> line;
		line.emplace(scene), line->show(he, lip - vec3(0, 0.21f, 0), 0, 4, 1);
		shed_water(scene, leap);
		scene.find("bobber")->visible = false;
		he.show(Face::amazed), light_up(one, he);
		for (const auto& splash: scene.children())  // two lines have made one
			if (splash->name == "splash")
				splash->position = {leap.x, splash->position.y, 18.9f}, splash->scale = vec3(1.5f);
		for (Creature* const goat: all_of(scene, "goat")) goat->visible = false;  // at the edge of the picture
		clear_front(scene, 19.2f);
		for (Creature* const behind: all_of(scene, "rabbit")) behind->visible = false;  // at his nose
		constexpr vec2 PLACES[] = {{28.9f, 17.8f}, {30.2f, 17}};  // each duck by itself, startled by the fish
		size_t swims = 0;
		for (Creature* const duck: all_of(scene, "duck")) {
			duck->visible = swims < std::size(PLACES);
			if (!duck->visible) continue;
			const vec2 at = PLACES[swims++];
			duck->position = {at.x, duck->position.y, at.y}, duck->rotation.y = swims == 1 ? -0.7f : 1.2f;
			if (swims == 1)  // it beats its wings, the other one looks around
				for (const Limb wing: {Limb::left_wing, Limb::right_wing})
					duck->joint(wing)->rotation = {-0.3f, 0, wing == Limb::left_wing ? -1.3f : 1.3f};
			else duck->joint(Limb::head)->rotation.y = -1.2f, duck->scale = vec3(0.9f);
		}
		open_country(one, Skies::MOUNTAIN);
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

// A fire on the beach, and the last light on the water. We look south: the right is where x is smaller.
Picture Moments::evening_sea(const Wanted& wanted) {
	Studio<Angler> one(Hands::keys, wanted.size, uint64_t(1));
	one.set({Season::summer, 16, 2020});
	set_out(one.state().map_state("beach"), "campfire", {{25, 20}});
	one.enter("beach", {24, 21}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	using enum HumanLoop;
	const vec2 left(27.25f, 20.85f), right(24.05f, 20.95f), blanket(23.85f, 19.15f);  // where logs lie, and the cloth
	arrange(one,
		{{"narae", {left.x + 0.48f, left.y + 0.08f}, -2.55f, sit}, {"jihoo", {right.x + 0.2f, right.y}, 2.75f, sit},
			{"gichun", {22.95f, 20.9f}, 2.45f, none, Manner::explain}, {"sea", {21, 4}}, {"yurang", {21, 4}}});
	one.aim({25, 21}, 7), pick_all(one);
	Object& catch_of_today = one.game->view.scene.add("Basket");
	catch_of_today.position = {blanket.x - 0.42f, 0.32f, blanket.y - 0.1f}, catch_of_today.scale = vec3(1.2f);
	hang_into(catch_of_today, Carried::basket);
	for (const char* log: {"driftwood_deco", "drift_log"}) clear_near(one.game->view.scene, log, {26.5f, 20.2f}, 4);
	for (const char* before_the_sun: {"net_float", "net_stake"})
		clear_near(one.game->view.scene, before_the_sun, {29.4f, 29}, 9);
	clear_near(one.game->view.scene, "skerry", {36.5f, 34.8f}, 3);
	clear_near(one.game->view.scene, "way_lantern", {21, 30}, 8);  // or it would stand on somebody's head
	move_all(one.game->view.scene, "moored_boat", {27.1f, -0.02f, 62}, 0.3f);
	gaze(one, wanted, {25.5f, 1.8f, 12.7f}, {25.5f, 1.3f, 20.7f}, 28.5f);
	one.play.seconds(2);
	const vec2 his(left.x - 0.42f, left.y - 0.08f);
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
		for (const bool right_one: {false, true}) put_hand(teller, right_one, {0.64f, 0.42f, 0.12f});
		teller.joint(Joint::hat).rotation.x += 0.25f;
		const vec3 face = teller.to_world({0, 1.15f, 0}), tip(25.72f, 0.8f, 19.95f);
		put_hand(he, true, {0.27f, 0.1f, 0.27f});
		roast(scene, he.joint(Joint::right_hand).to_world({0, -0.02f, 0.02f}), tip);
		teller.show(Face::glad), he.show(Face::laugh), friends.show(Face::glad), other.show(Face::laugh);
		glance(he, face, 0.4f), glance(teller, he.to_world({0, 0.9f, 0}), 0.8f);
		for (CharacterRig* const listens: {&friends, &other}) glance(*listens, face, 0.6f);
		static_cast<Copies&>(scene.adopt(flames()))  // more tongues: it has been burning for a while
			.set({flames_at({25.67f, 0.04f, 20.42f}, 0.68f), flames_at({25.33f, 0.04f, 20.4f}, 0.55f)});
		sit_dog(scene, {blanket.x + 0.4f, blanket.y + 0.1f}, 1.8f, tip);  // it would know somebody for that fish
		put_away(scene, {"motes"});
		open_sea(one, Skies::EVENING, wanted.number("shore", 22.6f), wanted.number("sun", 0.02f), {27.1f, 62, 1.4f, 1},
			{24.3f, 36.6f, 0.42f, 0.95f});
		View& view = one.game->view;
		view.lamp = {.position = {25.5f, 0.7f, 19.9f}, .colour = "ff8c48", .energy = 1, .range = 4.2f};
		view.sun.energy *= 0.55f, view.ambient_energy *= 0.75f;
	};
	return one.see(0.6);
}
