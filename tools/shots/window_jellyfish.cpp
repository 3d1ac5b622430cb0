// The night of the jellyfish, from the pier.
#include "window_acting.h"
#include "window_sky.h"

#include "entities/festivals/sea_glow.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/creatures/creature.h"
#include "world/effects/blade_light.h"
#include "world/people/aim.h"
#include "world/people/gowns.h"

namespace {
// One near us: its bell, how large, the way it swims (0 toward us, from above), how steeply, and its colour.
struct Drifting {
	// Where the point (0, 0.5, 0) of the creature comes to lie, which is not its origin.
	vec3 heart;
	// The size sets the creature's scale and the spread of its glow alike; way turns it about y
	// and steep about x, in radians.
	float size, way, steep;
	const char* colour;
};
constexpr const char *BLUE = "9ad0ff", *VIOLET = "c8a8ff", *GREEN = "a8ffd8";
// The y of each is 0.36 to 0.51 lower than WATER, so that they all swim under the surface.
constexpr Drifting NEAR_US[] = {{{23.7f, -0.55f, 29.13f}, 1.8f, 4.3f, 1.15f, BLUE},
	{{23.76f, -0.5f, 30.89f}, 1.35f, 3.6f, 0.8f, VIOLET}, {{25.08f, -0.5f, 30.45f}, 1.3f, 3.1f, 0.75f, GREEN},
	{{23.1f, -0.45f, 33.09f}, 1.1f, 2.2f, 0.9f, GREEN}, {{24.42f, -0.45f, 34.08f}, 1.2f, 4.1f, 0.8f, BLUE},
	{{22.78f, -0.4f, 27.25f}, 0.9f, 4.1f, 0.8f, GREEN}};

void let_swim(Object& scene) {
	for (const Drifting& one: NEAR_US) {
		Creature& jelly = scene.add<Creature>("moon_jelly", ModelParams{.c = one.colour});
		jelly.scale = vec3(one.size);
		jelly.avatar.shadow = false;
		jelly.shade.visible = false;
		jelly.rotation = {one.steep, one.way, 0};
		jelly.position = one.heart;
		// With the origin at the heart, to_world tells where the middle has gone to, and the
		// difference moves it back. For a size of 1.8 that is 0.9 along the tilted axis. Scale and
		// rotation have to be set before this, as to_world reads them.
		jelly.position += one.heart - jelly.to_world({0, 0.5f, 0});
		Shape& light = SeaGlow::around(scene, one.colour);
		light.own.a = 0.55f;
		light.position = {one.heart.x, 0, one.heart.z};
		// The glow grows more slowly than the bell: size 1.8 gives a factor of 1.11, size 0.9
		// still gives 0.68. It multiplies, so the scale that SeaGlow chose stays in it.
		light.scale *= vec3(0.25f + 0.48f * one.size, 1, 0.25f + 0.48f * one.size);
	}
}

// Where boats come alongside, the pier has neither ropes nor posts nor a kerb.
void open_side(Object& among, vec2 middle, float half) {
	// Goes through the whole tree and thins out the copies of whatever is called deck. Copies are
	// compared in the deck's own space, so middle has to be given in that space too, with z as its
	// y.
	for (const auto& thing: among.children()) {
		open_side(*thing, middle, half);
		auto* const deck = thing->name == "deck" ? dynamic_cast<Copies*>(thing.get()) : nullptr;
		if (!deck) continue;
		const Box box = deck->model->bounds();
		// The parts all share the name deck, so the bounds of the model tell them apart: a kerb
		// lies wholly between 0.05 and 0.3.
		const bool kerb = box.low.y > 0.05f && box.high.y < 0.3f;
		// What goes on from here is either a kerb or something that reaches above 0.5 or below
		// -0.5.
		if (!kerb && box.high.y < 0.5f && box.low.y > -0.5f) continue;  // planks and beams
		std::vector<Copies::Copy> all = deck->copies();
		// A copy goes by its centre. With the middle at z 29.6 and half 1.1, those between 28.5
		// and 30.7 go; kerbs get 0.1 more at both ends.
		std::erase_if(all, [&](const Copies::Copy& each) {
			const vec3 at = apply(each.at, box.centre());
			return std::abs(at.x - middle.x) < 0.3f && std::abs(at.z - middle.y) < (kerb ? half + 0.1f : half);
		});
		deck->set(std::move(all));
	}
}

// The tide is out: the pier stands on its posts.
constexpr float LIFT = 0.26f, DECK = 0.1f + LIFT, WATER = -0.04f, SIDE = 22.04f;
// One upright that the water has to ring and mirror. Its foot is x and z, and half serves as a
// radius.
struct Post {
	vec2 foot;
	float half, top;  // its width, its height over the water
};
// Lifts decks and dock posts by LIFT and notes what stands in the water on the way. It adds to the
// heights it finds, so a second run would lift the pier again.
void raise_pier(Object& among, std::vector<Post>& posts) {
	for (const auto& thing: among.children()) {
		const bool deck = thing->name == "deck";
		// Only other things are searched further. What is inside a deck or post moves along with
		// it and must not be lifted twice.
		if (!deck && thing->name != "dock_post") {
			raise_pier(*thing, posts);
			continue;
		}
		thing->position.y += LIFT;
		// Heights count from the water, not from zero: 1.05 + 0.26 + 0.04 makes 1.35.
		if (!deck) posts.push_back({{thing->position.x, thing->position.z}, 0.19f, 1.05f + LIFT - WATER});
		auto* const pieces = deck ? dynamic_cast<Copies*>(thing.get()) : nullptr;
		const Box box = pieces ? pieces->model->bounds() : Box{};
		// Only a model that reaches deeper than -0.5 is a post; planks and beams end higher.
		if (!pieces || box.low.y > -0.5f) continue;
		for (const Copies::Copy& each: pieces->copies()) {
			const vec3 at = apply(each.at, box.centre());
			// Of these, only the row along the open side counts, within 0.2 of SIDE.
			if (std::abs(at.x - SIDE) < 0.2f) posts.push_back({{at.x, at.z}, 0.08f, box.high.y + LIFT - WATER});
		}
	}
}

// It lies in the water before it, as long as the eye's height makes it, and waves fray it.
void mirror_pier(Object& scene, vec3 eye, const std::vector<Post>& posts) {
	// A mirrored point seems to lie as deep under the water as it stands over it, and the line
	// from there to the eye cuts the surface at high / (eye's height + high) of the way. With the
	// eye 2.35 over the water, the top of a post of 1.35 shows at 1.35 / 3.7 = 0.36 of the way
	// from foot to eye. The eye has to be above the water.
	const auto in_water = [eye](vec2 foot, float high) {  // where we see that height over this place
		const vec2 at = foot + high / (eye.y - WATER + high) * (vec2(eye.x, eye.z) - foot);
		return vec3(at.x, WATER + 0.01f, at.y);
	};
	const auto model = std::make_shared<Model>(Model([=](MeshKit& kit) {
		struct Row {
			float high;
			Colour colour;
		};
		const Colour under = "02040c", wood = "241a22";
		// From the water up, each pair of neighbours making one strip. The short step from 0.13 to
		// 0.16 is where the dark below the pier turns into its wood, and the last row has faded to
		// nothing.
		const Row rows[] = {{0, under.faded(0.85f)}, {0.13f, under.faded(0.8f)}, {0.16f, wood.faded(0.75f)},
			{0.28f, wood.faded(0.6f)}, {0.5f, wood.faded(0)}};
		constexpr float STEP = 0.04f;
		// Changes a height by at most 19 parts in 100, so 0.5 stays between 0.4 and 0.6. A height
		// of 0 stays 0, which keeps the lowest edge straight. It depends on z alone, so that
		// neighbouring strips meet without a gap.
		const auto frayed = [](float z, float high) {
			return high * (1 + 0.14f * std::sin(9 * z) * std::sin(4 * z + 1) + 0.05f * std::sin(23 * z));
		};
		const auto below = [&](float x, float z) { return std::pair(vec3(x, WATER + 0.01f, z), under.faded(0.85f)); };
		// The water below the deck itself, in the colour of the lowest row, so that no seam shows
		// where they meet.
		BladeLight::piece(kit, {below(20, 25), below(SIDE - 0.04f, 25), below(SIDE - 0.04f, 34), below(20, 34)});
		for (float z = 25; z < 34; z += STEP)
			for (size_t i = 1; i < std::size(rows); ++i) {
				const auto corner = [&](float at, const Row& row) {
					return std::pair(in_water({SIDE - 0.04f, at}, frayed(at, row.high)), row.colour);
				};
				BladeLight::piece(kit, {corner(z, rows[i - 1]), corner(z + STEP, rows[i - 1]),
										   corner(z + STEP, rows[i]), corner(z, rows[i])});
			}
		for (const Post& post: posts) {
			// Square to the line from the post to the eye, so that the strip turns its full width
			// to us.
			const vec2 way = glm::normalize(vec2(eye.x, eye.z) - post.foot), aside = post.half * vec2(-way.y, way.x);
			constexpr int PARTS = 48;
			const auto corner = [&](int i, float side) {
				// The sway is 0 at the foot, where the image must join its post, and grows up to
				// 0.3 of the half width. The foot's z shifts the wave, so that posts do not all
				// bend alike.
				const float part = float(i) / PARTS, sway = 0.3f * part * std::sin(0.8f * float(i) + 9 * post.foot.y);
				return std::pair(in_water(post.foot + (side + sway) * aside, part * post.top),
					Colour("48322a").faded(0.75f * (1 - part)));
			};
			for (int i = 0; i < PARTS; ++i)
				BladeLight::piece(kit, {corner(i, -1), corner(i, 1), corner(i + 1, 1), corner(i + 1, -1)});
		}
	}).data(Detail::full));
	const auto mirrored = std::make_shared<Material>("sprite", Blend::over, 3);
	mirrored->both_sides = true;
	scene.add<Shape>("mirrored pier", model, mirrored, false).own = vec4(1);
}

// Posts below the open side, and the sea's own light where the water touches them all.
void stand_in_water(Object& scene, std::vector<Post>& posts) {
	// Remembered before the two are added: they alone need wood drawn for them, while the rings go
	// round every post in the list.
	const size_t before = posts.size();
	for (const float z: {29.04f, 30.2f}) posts.push_back({{SIDE, z}, 0.085f, DECK - WATER});
	const auto model = std::make_shared<Model>(Model([&](MeshKit& kit) {
		kit.kind = KIND_WOOD;
		for (size_t i = before; i < posts.size(); ++i)
			kit.cylinder({posts[i].foot.x, -0.5f, posts[i].foot.y}, 0.085f, 0.075f, 0.47f + DECK, "6e5236", 14);
		kit.kind = KIND_GLOW;
		for (const Post& post: posts)
			kit.torus({post.foot.x, WATER + 0.006f, post.foot.y}, post.half + 0.012f, 0.006f, "1c4a62", 20, 5);
	}).data(Detail::full));
	scene.add<Shape>("posts", model, KitMaterial::shared());
}

// Her skirt lies over both knees and ends below them.
void spread_skirt(CharacterRig& who) {
	// The skirt is built in the space of the hips from where the shins are now. The legs must have
	// their pose already; if they move later, the cloth stays behind.
	Object& hips = who.joint(Joint::hips);
	const auto knee = [&](Joint shin) { return hips.from_world(who.joint(shin).world_position()); };
	const vec3 knees[] = {knee(Joint::left_shin), knee(Joint::right_shin)};
	const auto model = std::make_shared<Model>(Model([&](MeshKit& kit) {
		const Colour cloth(std::string_view(who.look.shirt)), fold = cloth.darkened(0.26f);
		const vec3 middle = (knees[0] + knees[1]) / 2.f;
		kit.kind = KIND_CLOTH;
		for (const vec3& each: knees) {
			// The tubes begin at three quarters of the knees' distance from the middle, and balls
			// of the same radii round off both their ends.
			const vec3 hip(0.75f * each.x, -0.015f, 0);
			kit.rod(hip, each, 0.132f, 0.116f, cloth, 20);
			kit.sphere(hip, 0.132f, cloth, 20, 12);
			kit.sphere(each, 0.116f, cloth, 20, 12);
		}
		// Fills the gap between the thighs with the darker cloth.
		kit.sphere({0, middle.y - 0.02f, 0.55f * middle.z}, {0.11f, 0.1f, 0.17f}, fold, 16, 10);
		// Pressed to 0.58 in depth, so that the round hem becomes an oval. It holds until the pop.
		kit.push(placed(middle, mat3(1, 0, 0, 0, 1, 0, 0, 0, 0.58f)));
		kit.sphere({0, 0.02f, 0}, {0.228f, 0.07f, 0.228f}, cloth, 24, 12);  // from one knee to the other
		Gowns::draw_folds(kit, {0.03f, -0.125f, 0.235f, 0.275f, cloth, fold, 9, 0.012f});
		kit.pop();
	}).data(Detail::full));
	who.joint(Joint::lap).visible = false;
	hips.add<Shape>("Skirt over her knees", model, KitMaterial::shared());
}

// Of paper, on a little raft.
void draw_lampion(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.02f, 0}, {0.34f, 0.04f, 0.34f}, "8a5a34");
	kit.kind = KIND_GLOW;
	// The paper stands from 0.04, the top of the raft, up to 0.3.
	kit.box({0, 0.17f, 0}, {0.24f, 0.26f, 0.24f}, "ffb45a");
	kit.kind = KIND_WOOD;
	for (const float x: {-0.125f, 0.125f})
		for (const float z: {-0.125f, 0.125f}) kit.box({x, 0.17f, z}, {0.02f, 0.28f, 0.02f}, "7a4a2c");
	for (const float side: {-0.125f, 0.125f}) {
		kit.box({0, 0.31f, side}, {0.27f, 0.02f, 0.02f}, "7a4a2c");
		kit.box({side, 0.31f, 0}, {0.02f, 0.02f, 0.27f}, "7a4a2c");
	}
}

// Up to the horizon: dark water that mirrors the sky, with the lights of the whole swarm.
void spread_sea(Object& scene, vec3 eye, const SkyColours& sky, std::initializer_list<vec4> lanterns) {
	// Its near edge is at z 0 of its own space, so placing it at SHORE starts the water right
	// there. The same number goes to the material, and the two must agree.
	const auto water = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-380, 0, 380}, {380, 0, 380}, {380, 0, 0}, {-380, 0, 0}, "2f5f86");
	});
	const auto sea = std::make_shared<Material>("night_sea", Blend::over, 2);
	constexpr float SHORE = 25.2f;
	sea->set("low", sky.low);
	sea->set("middle", sky.middle);
	sea->set("shore", SHORE);
	// The material knows three lights by name. A shorter list leaves the rest at zero, and what
	// comes after the third is not used.
	auto next = lanterns.begin();
	for (const char* name: {"lantern", "lampion", "far_one"})
		sea->set(name, next == lanterns.end() ? vec4(0) : *next++);
	scene.add<Shape>("night sea", water, sea, false).position = {eye.x, -0.04f, SHORE};
}
}

// Two with a lantern look out over a sea that shines up to the horizon. We look southwest: the right is north.
Picture Moments::jellyfish(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::summer), {Season::summer, 28, 2200});
	one.set({Season::summer, 28, 2200});
	one.enter("beach", {21, 29}, {1, 0});
	// Both need a name, since a nameless one would be gone at the end of this line. They last
	// until the picture has been taken.
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	using enum HumanLoop;
	constexpr float EDGE = 21.86f;
	const vec2 his(EDGE, 28.5f), hers(EDGE, 29.57f);
	// The last three wait at z 4, behind an eye that stands at z 24.4 and looks toward greater z.
	arrange(one, {{"soi", hers, PI / 2 + 0.35f, sit}, {"kongi", {21.5f, 30.7f}, PI / 2 + 0.5f},
					 {"narae", {20.35f, 33.72f}, -0.15f, sit}, {"jihoo", {21.6f, 33.72f}, 0.2f, sit}, {"mir", {21, 4}},
					 {"sea", {21, 4}}, {"yurang", {21, 4}}});
	one.aim({22, 29}, 8);
	pick_all(one);
	for (const char* before: {"net_float", "net_stake", "skerry", "moored_boat", "buoy"})
		clear_near(one.game->view.scene, before, {24, 32}, 40);
	open_side(one.game->view.scene, {22.05f, 29.6f}, 1.1f);
	// Eye and goal are raised by LIFT as the pier is, so the pier keeps its place in the picture
	// whatever the tide.
	gaze(one, wanted, {27.5f, 2.05f + LIFT, 24.4f}, {22.75f, 0.78f + LIFT, 29.4f}, 36);
	one.play.seconds(2);
	place(one, his, PI / 2 + 0.1f);
	one.game->player.motion().set_loop(sit);
	// The finish that was there before is copied into the new one and run first, so its work is
	// kept.
	one.finish = [&one, &wanted, wonder = vec3(24.2f, 0.1f, 28.2f), stand = one.finish] {
		stand();
		Object& scene = one.game->view.scene;
		std::vector<Post> posts;
		// The order counts: the first fills the list, the second adds the two posts under the open
		// side, and the mirror needs them all.
		raise_pier(scene, posts);
		stand_in_water(scene, posts);
		mirror_pier(scene, one.eye->position, posts);
		CharacterRig &he = one.game->player.character(), &she = *one.people().body("soi"),
					 &child = *one.people().body("kongi");
		CharacterRig &narae = *one.people().body("narae"), &jihoo = *one.people().body("jihoo");
		// Brings the hips to 0.1 over the deck, however long the legs are. Hips at 0.55 would give
		// 0.36 - 0.45, so the body sinks by 0.09.
		for (CharacterRig* const sits: {&he, &she, &narae, &jihoo})
			sits->position.y += DECK - (sits->joint(Joint::hips).world_position().y - 0.1f);
		for (CharacterRig* const out_there: {&narae, &jihoo}) glance(*out_there, {21, 0.9f, 44}, 0.8f);
		child.position.y = DECK;
		const vec3 eye = one.eye->position;
		lean(she, 5, 0, -5);
		lean(he, 3, 0, 2);
		lean(child, 9);
		hang_legs(she, {-79, 71, 4}, {-77, 83, 4});
		spread_skirt(she);
		hang_legs(he, {-76, 48, 6}, {-82, 76, 4});
		regard(she, wonder, eye, -0.2f);
		regard(child, wonder, eye, 0.1f);
		regard(he, face_of(she), eye, 0.1f, 0.6f);  // she is the greater wonder
		for (CharacterRig* const out_there: {&narae, &jihoo}) glance(*out_there, {21, 0.9f, 44}, 0.8f);
		child.position.y = DECK;
		for (CharacterRig* const each: {&he, &she, &child}) glance(*each, wonder, 0.6f);
		narae.rotation.y = 0.3f;
		narae.joint(Joint::head).rotation = {-0.05f, 0.95f, 0.06f};  // he has said something
		narae.show(Face::laugh);
		he.show(Face::glad);
		she.show(Face::amazed);
		child.show(Face::laugh);
		delight(child);
		let_swim(scene);
		const auto lampion = std::make_shared<Model>(Model(draw_lampion).data(Detail::full));
		std::vector<Copies::Copy> rafts;
		// The middle number is no height but the turn of the raft; all of them float at the same
		// level.
		for (const vec3 at: {vec3(24.3f, 0.3f, 35), vec3(20.5f, 1.1f, 39), vec3(27.f, 0.7f, 42), vec3(15, 0.2f, 44),
				 vec3(24.5f, 0.2f, 52)}) {
			rafts.push_back({placed({at.x, -0.05f, at.z}, at.y)});
			add_shine(scene, {at.x, 0.15f, at.z}, 1.1f, {1, 0.5f, 0.16f, 0.4f});
		}
		scene.add<Copies>("lampions", lampion, KitMaterial::shared(), false).set(std::move(rafts));
		Creature& cat = scene.add<Creature>("cat");  // they look like fish to her
		cat.position = {20.6f, DECK, 27.2f};
		cat.rotation.y = PI / 2 + 0.2f;
		cat.avatar.own = {2.4f, 2.2f, 2.3f, 0};
		if (Object* const head = cat.joint(Limb::head)) head->rotation = {0.25f, -0.35f, 0};
		// He holds a lantern out over the water.
		put_hand(he, true, {wanted.number("hx", 0.46f), wanted.number("hy", 0.22f), wanted.number("hz", 0.42f)});
		hold_upright(he, true, {0, 0, 0});
		const Shape& lantern = hang_into(he.joint(Joint::right_hand), Carried::lantern);
		// Taken only now that arm and lantern have their pose, as the sea's reflection and the
		// lamp both start from this point.
		const vec3 flame = lantern.to_world({0, -0.24f, 0});

		const SkyColours sky{"1d3a6c", "0c1a44", "040820", "000000", "33559a"};
		open_country(one, sky, 0);
		Object& around = *scene.find("horizon");
		for (const auto& thing: around.children()) thing->visible = thing->name == "sky";
		put_away(scene, {"motes"});
		if (auto* const above = dynamic_cast<Shape*>(around.find("sky"))) {
			// A copy, so that the stars do not appear on whatever else shares the sky's material.
			const auto clear = std::make_shared<Material>(*above->material);
			clear->set("stars", 1.f);
			clear->set("southward", 1.f);
			above->material = clear;
		}
		// His lantern and the two nearest rafts. Their x and z repeat the first two places in the
		// list of rafts, so they have to be moved together.
		spread_sea(scene, one.eye->position, sky, {vec4(flame, 1), {24.3f, 0.15f, 35, 0.8f}, {20.5f, 0.15f, 39, 0.8f}});
		View& view = one.game->view;
		view.values.set("moonlight", wanted.number("moon", 0.14f));
		view.lamp = {.position = flame + vec3(0.25f, 0.1f, 0.1f),
			.colour = "ff9a4a",
			.energy = wanted.number("lamp", 1.5f),
			.range = 4.6f};
		// What shines in the water lights them from below.
		view.fill = {.direction = glm::normalize(vec3(-0.5f, 0.8f, -0.4f)),
			.colour = "3ab4f0",
			.energy = wanted.number("fill", 0.8f)};
		// These are factors on the light that is already set, so the hour of the day still counts.
		view.tone.exposure *= 0.85f;
		view.sun.energy *= 0.35f;
		view.ambient_energy *= 0.6f;
	};
	return one.see(0.4);
}
