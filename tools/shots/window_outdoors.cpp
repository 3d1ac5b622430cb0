// By the lake and by the sea.
#include "window_acting.h"
#include "window_lake.h"
#include "window_sky.h"

#include "engine/mesh_kit.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "players/angler.h"
#include "world/creatures/creature.h"
#include "world/effects/flames.h"

// What runs off a fish that leaps, and the sun in it.
static void shed_water(Object& scene, vec3 fish) {
	// A ball of radius 1, drawn out a little in height. The size of each copy is therefore the
	// radius of its drop in tiles.
	const auto drop = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_GLAZE;
		kit.sphere({}, vec3(1, 1.35f, 1), "cfeaf8", 12, 9);
	});
	// The seed is fixed, so each run sheds the same drops. One more draw from it in the loop would
	// change all that follow.
	Rng rng(21);
	std::vector<Copies::Copy> all;
	for (int i = 0; i < 120; ++i) {
		// Every sixth drop may grow to 0.017, the others to 0.009 at most.
		const auto way = float(rng.real()), aside = float(rng.real(-1, 1)), deep = float(rng.real(-0.2, 0.3)),
				   size = float(rng.real(0.003, i % 6 ? 0.009 : 0.017));
		// The drops form a veil that widens as it falls: at way = 0 they are 0.45 above the fish
		// and up to 0.13 to either side, at way = 1 they are 0.8 below it and up to 0.45 to either
		// side.
		const vec3 at = fish + vec3(0.1f + 0.5f * way + 0.32f * aside * (0.4f + way), 0.45f - 1.25f * way, deep);
		all.push_back({placed(at, 0, size)});
		// Every ninth drop glints, which makes 14 of them. The shine lies 0.05 nearer to the eye,
		// or the drop would cover it.
		if (i % 9 == 0) add_shine(scene, at + vec3(0, 0, 0.05f), 4 * size, {1.2f, 1.2f, 1.1f, 0.7f});
	}
	scene.add<Copies>("drops", std::make_shared<Model>(drop->data(Detail::full)), KitMaterial::shared())
		.set(std::move(all));
}

// The rod turns in his hands until it bends to where the pull comes from.
static void bend_toward(CharacterRig& he, vec3 pull) {
	// Call this only while he holds the rod: the first child of his tool socket is taken for it.
	auto* const rod = dynamic_cast<Shape*>(he.tool_socket().children().front().get());
	// The rod turns about "handle", in its own space. "over" is at a right angle to that (their
	// product is -1 + 1 = 0), so it sweeps a full circle and shows which way the rod bends.
	const vec3 handle = glm::normalize(vec3(0, 1, 1)), over(0, -1, 1), from = rod->world_position();
	// Taken once before the loop, so that each try starts from the same grip and the turns do not
	// add up.
	const mat3 held = turned_by(rod->rotation);
	float best = -9;
	// Sixty tries, 6 degrees apart. A try stays only if it points further along the pull than the
	// best so far, otherwise the rotation before it comes back. So the rod ends in the best one,
	// and of equal ones in the first.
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
	// The order matters: there must be a bite before he can hook it, and the second of play after
	// that lets the fight begin.
	one.cast(0.6);
	one.wait_for_bite();
	one.hook();
	one.play.seconds(1);
	one.aim({26, 18}, 9);
	pick_all(one);
	gaze(one, wanted, {26.4f, 2, 28}, {26.3f, 1.62f, 16}, 27);
	one.finish = [&one] {
		Object& scene = one.game->view.scene;
		// It leaps, and the line goes with it. He leans back against its weight.
		const vec3 leap(27.2f, 1.05f, 20.3f);
		CharacterRig& he = one.game->player.character();
		one.game->player.rotation.y = 0.75f;
		step(he, {-60, 24, 9, -22}, {-32, 34, 7, -14});
		lean(he, -27, 0, 5);
		he.body.position.y -= 0.065f;        // heels are round
		Object& hat = he.joint(Joint::hat);  // it slips
		hat.rotation += vec3(-0.34f, 0, 0.14f);
		hat.position += vec3(0, 0.02f, -0.045f);
		// These belong to the catch that was played. They go before the new line is made, so that
		// the search for "bobber" further down finds the new one.
		for (const char* part: {"bobber", "line"})
			if (Object* const found = scene.find(part)) found->remove();
		// The parent carries place, slant and size of the leap, and the fish in it only makes up
		// for its own tilt.
		Object& leaping = scene.add<Object>("leaping");
		leaping.position = leap;
		// The mouth is at the low end of x, so the turn about z lifts it: (-1, 0, 0) comes to
		// about (-0.58, 0.81, 0) before the slight yaw.
		leaping.rotation = {0, 0.25f, -0.95f};
		leaping.scale = vec3(1.9f);
		Shape& fish = leaping.add<Shape>(
			"fish", std::make_shared<Model>(ModelCache::item("salmon")->data(Detail::full)), KitMaterial::shared());
		fish.rotation.x = 0.6f;  // items lean back
		// The vertex with the smallest x is the tip of the mouth. It is brought into the world
		// only after the leap has its place, turn and scale, since all of them move it.
		vec3 lip(1);
		for (const Vertex& vertex: fish.model->data(Detail::full).vertices)
			if (vertex.position.x < lip.x) lip = vertex.position;
		lip = fish.to_world(lip);
		// The rod has to turn before the line is shown, as the line is laid for the pose he has at
		// that moment.
		bend_toward(he, leap);
		// Static, because the line must outlive this function object. With emplace a later call
		// replaces the one before it.
		static std::optional<FishingLine> line;
		line.emplace(scene);
		line->show(he, lip - vec3(0, 0.21f, 0), 0, 4, 1);
		shed_water(scene, leap);
		scene.find("bobber")->visible = false;
		regard(he, leap + vec3(0, 0.3f, 0), one.eye->position, -0.06f, 0.6f);
		he.show(Face::amazed);
		light_up(one, he);
		shade_feet(scene, he, he.world_position().y + 0.05f, 0.4f);
		for (const auto& splash: scene.children())  // two lines have made one
			if (auto* const crown = dynamic_cast<Shape*>(splash.get()); crown && crown->name == "splash") {
				// Only x and z change: the splash keeps its own height on the water.
				crown->position = {leap.x, crown->position.y, 18.9f};
				crown->scale = vec3(1.5f);
				crown->model = std::make_shared<Model>(crown->model->data(Detail::full));  // every drop of it is round
			}
		for (Creature* const goat: all_of(scene, "goat")) goat->visible = false;  // at the edge of the picture
		clear_front(scene, 19.2f);
		for (Creature* const behind: all_of(scene, "rabbit")) behind->visible = false;  // at his nose
		constexpr vec2 PLACES[] = {{28.9f, 17.8f}, {30.2f, 17}};  // each duck by itself, startled by the fish
		size_t swims = 0;
		for (Creature* const duck: all_of(scene, "duck")) {
			// The first two ducks get a place and any more are hidden, so the index never runs
			// past PLACES.
			duck->visible = swims < std::size(PLACES);
			if (!duck->visible) continue;
			if (Object* const eyes = duck->joint(Limb::eyes)) eyes->scale.y = 1;  // nobody blinks
			const vec2 at = PLACES[swims++];
			duck->position = {at.x, duck->position.y, at.y};
			// The count has already gone up, so 1 means the first duck here.
			duck->rotation.y = swims == 1 ? -0.7f : 1.2f;
			if (swims == 1)  // it beats its wings, the other one looks around
				for (const Limb wing: {Limb::left_wing, Limb::right_wing})
					duck->joint(wing)->rotation = {-0.3f, 0, wing == Limb::left_wing ? -1.3f : 1.3f};
			else {
				duck->joint(Limb::head)->rotation.y = -1.2f;
				duck->scale = vec3(0.9f);
			}
		}
		open_country(one, Skies::MOUNTAIN, 0.3f);
		add_peaks(scene, one.eye->position);
		add_shoulder(scene);
		add_foot(scene);
		add_fall(scene);
		clear_near(scene, "reeds", {26.2f, 22.2f}, 1.4f);  // right before the eye
		// The boat of the map makes room for the one that is moored next. The other way round, a
		// boat of the same name would go as well.
		put_away(scene, {"moored_boat", "leaves"});
		moor_boat(scene, {26.45f, 17.2f}, -0.5f, {25.07f, 0.55f, 18.05f});
		// This is the way the light travels: down, and away from the eye, which looks toward
		// smaller z. So it falls on the side of him and the fish that one sees.
		one.game->view.sun.direction = glm::normalize(vec3(0.9f, -0.85f, -0.8f));
		// Whatever is to show in the water has to be in place by now, the boat and the direction
		// of the sun included.
		mirror_land(one.game->view, Window::size());
	};
	return one.see(0.3);
}

// The only one of its kind on the map goes elsewhere.
static void move_all(Object& among, std::string_view name, vec3 to, float yaw) {
	// Goes through the whole tree below "among". What bears the name but is not a set of copies
	// stays as it is.
	for (const auto& thing: among.children()) {
		move_all(*thing, name, to, yaw);
		auto* const known = thing->name == name ? dynamic_cast<Copies*>(thing.get()) : nullptr;
		// The new list replaces all copies by a single one. If the thing consists of several sets
		// with this name, each gets the same place and they stay together.
		if (known) known->set({{placed(to, yaw, 1.3f)}});
	}
}

// A stick over the fire, and what is left of the catch on it.
static void roast(Object& scene, vec3 hand, vec3 tip) {
	const auto stick = std::make_shared<Model>([=](MeshKit& kit) {
		kit.kind = KIND_WOOD;
		// The stick reaches behind the hand by 0.12 of the distance to the tip, so that the fist
		// does not sit on its very end, and it gets thinner toward the fire.
		kit.rod(hand - 0.12f * (tip - hand), tip, 0.02f, 0.012f, "8a5a34", 7);
	});
	scene.add<Shape>("Stick", stick, KitMaterial::shared());
	Shape& fish = scene.add<Shape>("Fish", ModelCache::item("sardine"), KitMaterial::shared());
	const vec3 way = glm::normalize(tip - hand);
	// Half a turn about y reverses x, which is why the angle is taken from -way.x. The length of
	// the fish then follows the stick in x and y; the part along z is left out.
	fish.rotation = {0, PI, std::atan2(way.y, -way.x)};
	fish.scale = vec3(0.75f);
	// Moves the middle of the fish, wherever the model has it, to 0.14 before the tip. This needs
	// the final rotation and scale, so it comes after both.
	fish.position += tip - 0.14f * way - fish.to_world(fish.model->bounds().centre());
	fish.own = {1, 0.72f, 0.42f, 0};  // well done
}

// A trunk that the sea has brought. It lies along x, its upper side at 0.
static void draw_log(MeshKit& kit) {
	constexpr float HALF = 0.95f, THICK = 0.17f;
	kit.kind = KIND_WOOD;
	// At each end the axis lies as deep as the log is thick there (0.17 and about 0.16), so the
	// upper side is level at 0 although the log tapers.
	kit.rod({-HALF, -THICK, 0}, {HALF, -0.94f * THICK, 0.02f}, THICK, 0.94f * THICK, "8a6a4a", 20);
	kit.rod({0.35f, -0.1f, 0.05f}, {0.52f, 0, 0.3f}, 0.055f, 0.04f, "7d5e40", 10);  // of a branch
	// Rings of the cut: four discs at either end, with 0.93, 0.71, 0.49 and 0.27 of the thickness
	// as radius. Each smaller one sits 0.003 further out, or the larger one would hide it.
	for (const float end: {-1.f, 1.f})
		for (int ring = 0; ring < 4; ++ring)
			kit.cylinder({end * (HALF + 0.003f * float(ring + 1)), -0.97f * THICK, end > 0 ? 0.02f : 0.f},
				(0.93f - 0.22f * float(ring)) * THICK, (0.93f - 0.22f * float(ring)) * THICK, 0.004f,
				ring % 2 ? "b98d5c" : "dcb682", 20, true, rolled(-end * PI / 2));
}

// White and red, with a fringe, and a little uneven on the sand.
static void draw_blanket(MeshKit& kit) {
	// In squares of 0.115, which makes the cloth about 1.73 by 1.27 tiles.
	constexpr int WIDE = 15, DEEP = 11;
	constexpr float CHECK = 0.115f;
	constexpr Colour COLOURS[] = {"fbf1e0", "dc8a7c", "b8382f"};
	// A corner of the grid, with the middle of the cloth at 0. Neighbouring squares ask for the
	// same corner and get the same point, so there are no gaps. The waves add up to 0.022 at most,
	// so the height stays between 0.008 and 0.052, above the sand.
	const auto at = [](int i, int j) {
		const float x = CHECK * (float(i) - 0.5f * WIDE), z = CHECK * (float(j) - 0.5f * DEEP);
		return vec3(x + 0.02f * std::sin(5 * z),
			0.03f + 0.012f * std::sin(4.1f * x + 2 * z) + 0.01f * std::sin(7 * z - 2 * x), z);
	};
	kit.kind = KIND_CLOTH;
	// The sum of both remainders is 0, 1 or 2: white where two pale stripes cross, red where two
	// dark ones do, and the tone between them elsewhere. The corners run so that the upper side
	// faces up.
	for (int i = 0; i < WIDE; ++i)
		for (int j = 0; j < DEEP; ++j)
			kit.quad(at(i, j + 1), at(i + 1, j + 1), at(i + 1, j), at(i, j), COLOURS[i % 2 + j % 2]);
	// Three threads to each square, along the two short sides only.
	for (const int side: {0, WIDE})
		for (int k = 0; k < 3 * DEEP; ++k) {
			// For example, k = 7 lies on the edge from corner 2 to corner 3, a third of the way
			// along. The last one, k = 32, ends at corner 11, which still exists.
			const vec3 edge = glm::mix(at(side, k / 3), at(side, k / 3 + 1), float(k % 3) / 3);
			kit.rod(edge, edge + vec3(side ? 0.06f : -0.06f, -0.015f, 0), 0.008f, 0.006f, "fbf1e0", 4);
		}
}

// Six logs along x in rows of three, two and one, the lowest resting on 0.
static void draw_firewood(MeshKit& kit) {
	constexpr Colour BARK[] = {"7a5a3c", "8f6c48", "6a4e36"};
	kit.kind = KIND_WOOD;
	// Offset across the pile, then height. Logs 0.05 thick touch at a distance of 0.1; the next
	// row sits in the gaps, at 0.135 instead of 0.15.
	constexpr vec2 PILE[] = {{-0.1f, 0.05f}, {0, 0.05f}, {0.1f, 0.05f}, {-0.05f, 0.135f}, {0.05f, 0.135f}, {0, 0.215f}};
	for (int i = 0; i < 6; ++i) {
		const auto [off, high] = std::pair(PILE[i].x, PILE[i].y);
		// -0.03, 0 or 0.03: the two ends shift in opposite directions, so the logs do not lie
		// quite parallel. The pale cut faces below follow the same shift.
		const float askew = 0.03f * float(i % 3 - 1);
		kit.rod({-0.3f, high, off - askew}, {0.3f, high + 0.01f, off + askew}, 0.05f, 0.046f, BARK[i % 3], 10);
		for (const float end: {-1.f, 1.f})
			kit.cylinder({0.302f * end, high, off + end * askew}, 0.042f, 0.042f, 0.004f, "d8b07c", 10, true,
				rolled(-end * PI / 2));
	}
}

// Long shadows lie on the sand behind whatever stands around a fire.
static void throw_shadow(
	Object& scene, vec3 fire, vec2 from, float length, float wide, float dark, float high = 0.045f) {
	// Square and material are made once and shared by all shadows; what differs is set on each
	// shape. The point "from" must not be that of the fire, or there would be no direction away
	// from it.
	static const ModelRef square = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}, {});
	});
	static const MaterialRef shade = [] {
		const auto made = std::make_shared<Material>("sprite", Blend::over);
		made->both_sides = made->below_figures = true;
		made->set("round_fade", 1.f);
		return made;
	}();
	// It begins below them, and the longer it grows the softer it is.
	const vec2 away = glm::normalize(from - vec2(fire.x, fire.z));
	// Each part holds: how far out its middle lies, its length, its width and its darkness. With a
	// length of 3.2 the middles lie 0.13, 0.64 and 1.34 away and the parts are 1.76, 2.72 and 4.16
	// long. They overlap near the figure, which makes it darkest there.
	for (const vec4 part: {vec4(0.04f, 0.55f, 0.9f, 1), vec4(0.2f, 0.85f, 1, 0.6f), vec4(0.42f, 1.3f, 1.2f, 0.35f)}) {
		const vec2 middle = from + part.x * length * away;
		Shape& thrown = scene.add<Shape>("thrown", square, shade, false);
		thrown.position = {middle.x, high, middle.y};
		// The first angle lays the square flat, the second turns its x axis to (away.x, away.y) on
		// the ground. That is why the length goes into scale.x.
		thrown.rotation = {-PI / 2, std::atan2(-away.y, away.x), 0};
		thrown.scale = {part.y * length, part.z * wide, 1};
		thrown.own = {0.1f, 0.03f, 0.07f, part.w * dark};
	}
}

// What rises from it, up into the dark.
static void let_sparks_fly(Object& scene, vec3 fire) {
	Rng rng(12);
	for (int i = 0; i < 46; ++i) {
		const auto up = float(rng.real()), turn = float(rng.real(0, 6.3)), size = float(rng.real(0.03, 0.075));
		// The higher a spark is, the wider it may stray, up to 0.62 from the middle.
		const float out = 0.12f + 0.5f * up * float(rng.real());
		// They rise from 0.8 to 3.1 above the fire, and the square of the height bends their path
		// toward smaller x, as a light wind would. Higher ones are fainter, down to 0.3.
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
	// Both holds have names so that they last until the picture is taken at the end of this
	// function.
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	using enum HumanLoop;
	constexpr vec2 BOAT(26.2f, 64);
	const vec2 left(27.25f, 20.85f), right(24.05f, 20.95f), blanket(23.85f, 19.15f);  // where logs lie, and the cloth
	// The last two are sent to z = 4, behind the eye at z = 12.7, so they are not in the picture.
	arrange(
		one, {{"narae", {left.x + 0.64f, left.y + 0.1f}, -2.55f, sit}, {"jihoo", {right.x + 0.2f, right.y}, 2.75f, sit},
				 {"gichun", {22.82f, 20.9f}, 2.45f, none, Manner::explain}, {"sea", {21, 4}}, {"yurang", {21, 4}}});
	one.aim({25, 21}, 7);
	pick_all(one);
	const vec2 basket = blanket - vec2(0.6f, 0.15f);
	constexpr float BASKET = 1.2f;
	Object& catch_of_today = one.game->view.scene.add("Basket");
	// The lowest point of the basket in its own measure. It is scaled before it is taken off, so
	// the bottom rests at 0.03, the mean height of the cloth: with a foot of -0.1 the basket would
	// stand at 0.15.
	const float foot = hang_into(catch_of_today, Carried::basket).model->bounds().low.y;
	catch_of_today.position = {basket.x, 0.03f - BASKET * foot, basket.y};
	catch_of_today.scale = vec3(BASKET);
	// The logs of the map would be in the way of the two that are drawn below.
	for (const char* log: {"driftwood_deco", "drift_log"}) clear_near(one.game->view.scene, log, {26.5f, 20.2f}, 4);
	for (const char* before_the_sun: {"net_float", "net_stake"})
		clear_near(one.game->view.scene, before_the_sun, {29.4f, 29}, 9);
	clear_near(one.game->view.scene, "skerry", {36.5f, 34.8f}, 3);
	clear_near(one.game->view.scene, "buoy", {24.3f, 36.6f}, 5);
	clear_near(one.game->view.scene, "way_lantern", {21, 30}, 8);  // or it would stand on somebody's head
	move_all(one.game->view.scene, "moored_boat", {BOAT.x, -0.02f, BOAT.y}, 0.3f);
	gaze(one, wanted, {25.5f, 1.8f, 12.7f}, {25.5f, 1.3f, 20.7f}, 28.5f);
	one.play.seconds(2);
	const vec2 his(left.x - 0.5f, left.y - 0.08f);
	place(one, his, -2.75f);
	one.game->player.motion().set_loop(sit);
	// The old man tells how large it was; what is left of it hangs over the fire.
	one.finish = [=, &one, placed = one.finish] {
		// What was to be done at the finish before is kept as a copy and runs first. The copy is
		// made before the new function is assigned, so this does not call itself.
		placed();
		Object& scene = one.game->view.scene;
		CharacterRig &teller = *one.people().body("gichun"), &he = one.game->player.character();
		CharacterRig &friends = *one.people().body("narae"), &other = *one.people().body("jihoo");
		const auto lay = [&](void (*draw)(MeshKit&), vec2 at, float high, float yaw) {
			Shape& thing = scene.add<Shape>(
				"by the fire", std::make_shared<Model>(Model(draw).data(Detail::full)), KitMaterial::shared());
			thing.position = {at.x, high, at.y};
			thing.rotation.y = yaw;
		};
		// The logs have their upper side at 0, so this is the height of the seat. They are 0.34
		// thick and thus sunk 0.09 into the sand.
		constexpr float SEAT = 0.25f;
		lay(draw_log, left, SEAT, -0.18f);
		lay(draw_log, right, SEAT, 0.2f);
		lay(draw_blanket, blanket, 0, 0.16f);
		// Shifts each of them so that the hips come to 0.1 above the seat: hips at 0.5 would go
		// down by 0.15, to 0.35.
		for (CharacterRig* const sits: {&he, &friends, &other})  // on it, not before it
			sits->position.y += SEAT - (sits->joint(Joint::hips).world_position().y - wanted.number("seat", 0.1f));
		Acting::tell_of_a_fish({teller, he, friends, other}, one.eye->position);
		teller.joint(Joint::hat).rotation.x += 0.25f;
		const vec3 tip(25.38f, 1, 20.1f);
		// Read only now, since sitting down and the gestures have both moved the hand. The stick
		// starts from this point, and then the hand closes around it.
		const vec3 hand = he.joint(Joint::right_hand).to_world(PALM_AT);
		roast(scene, hand, tip);
		take_handle(he, true, scene, hand, glm::normalize(tip - hand));
		static_cast<Copies&>(scene.adopt(flames()))  // more tongues: it has been burning for a while
			.set({flames_at({25.67f, 0.04f, 20.42f}, 0.68f), flames_at({25.33f, 0.04f, 20.4f}, 0.55f)});
		Creature& dog = sit_dog(scene, {blanket.x + 0.18f, blanket.y + 0.02f}, 2.1f,
			{blanket.x + 1.6f, 1, blanket.y - 0.75f});  // it would know somebody for that fish
		dog.avatar.own = {1.75f, 1.7f, 1.65f, 0};       // animals are darker at dusk, but not beside a fire
		put_away(scene, {"motes"});
		lay(draw_firewood, {26.75f, 19.55f}, -0.02f, 0.5f);
		const vec3 fire(25.5f, 0, 20.4f);
		for (const CharacterRig* const each: {&he, &friends, &other, &teller})
			throw_shadow(scene, fire, {each->position.x, each->position.z}, 3.2f, 1.9f, 0.7f);
		// The dog and the basket are on the cloth, which rises to 0.052. At the usual 0.045 their
		// shadows would dip into it, so they lie at 0.075.
		throw_shadow(scene, fire, {dog.position.x, dog.position.z}, 1.5f, 1, 2, 0.075f);
		throw_shadow(scene, fire, basket, 1, 0.85f, 2, 0.075f);
		throw_shadow(scene, fire, {26.72f, 19.5f}, 1.7f, 1.15f, 1.1f);
		// In "at" the middle number is the yaw, not a height: all of it stands on the ground.
		const auto strew = [&](const char* what, vec3 at, float size) {
			Shape& thing = scene.add<Shape>(
				"strewn", std::make_shared<Model>(ModelCache::prop(what)->data(Detail::full)), KitMaterial::shared());
			thing.position = {at.x, 0, at.z};
			thing.rotation.y = at.y;
			thing.scale = vec3(size);
		};
		strew("sandcastle", {27.5f, 2.6f, 18.9f}, 0.75f);
		strew("shell_deco", {25.9f, 0.6f, 18.1f}, 0.8f);
		strew("shell_deco", {24.9f, 2.4f, 17.6f}, 0.7f);
		throw_shadow(scene, fire, {27.6f, 18.85f}, 2.2f, 1.9f, 0.45f);
		let_sparks_fly(scene, fire);
		open_sea(one, Skies::EVENING, wanted.number("shore", 22.6f), wanted.number("sun", 0.02f), {BOAT, 1.4f, 1},
			vec4(0), wanted.number("high", 0.006f));
		View& view = one.game->view;
		view.tone.exposure *= 0.48f;
		// The fire as a light. All who sit or stand around it are within 2.8 tiles, well inside
		// its range.
		view.lamp = {.position = {25.5f, 0.6f, 20.35f},
			.colour = "ff6a1e",
			.energy = wanted.number("lamp", 3.6f),
			.range = 4.2f};
		// Sun and sky are turned far down, so that the lamp is what lights the faces and the
		// shadows around the fire look right.
		view.sun.energy *= 0.12f;
		view.ambient = "8a5cc8";
		view.ambient_energy *= 0.2f;
		// Comes from the sea toward the eye and gives the figures a warm rim against the dusk.
		view.fill = {.direction = glm::normalize(vec3(0.1f, -0.25f, -1)), .colour = "ff7448", .energy = 1};
	};
	return one.see(0.6);
}
