// The pumpkin of a lifetime, and how it gets home.
#include "window_acting.h"
#include "window_sky.h"

#include "api/animals.h"
#include "engine/mesh_kit.h"
#include "entities/animals/animals.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/creatures/creature.h"
#include "world/creatures/motion.h"

// Animals wander off: at the last moment each stands where the picture needs it, those of the coop first.
static void call_back(Studio<>& one, std::initializer_list<std::pair<vec2, float>> places) {
	const auto& herd = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>()).herd();
	auto place = places.begin();
	for (const auto& each: herd) {
		if (place == places.end()) return;
		Creature& body = each->beast.shown();
		body.position = {place->first.x, body.position.y, place->first.y};
		body.rotation.y = place->second;
		for (const auto& part: body.children())
			if (auto* const motion = dynamic_cast<CreatureMotion*>(part.get())) {  // or it would hang in its last leap
				motion->set_velocity(vec2(0));
				motion->set_loop(CreatureLoop::idle);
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
		kit.kind = KIND_PICKED;
		kit.sway = 0.2f;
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
				kit.quad(a, b, c, d, colour);
				kit.quad(d, c, b, a, colour);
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

// Eyes shut tight, red cheeks, a groan, and sweat that flies off the back of the head.
static void strain(CharacterRig& he) {
	he.show(Face::fierce);
	for (const Joint open:
		{Joint::left_eye, Joint::right_eye, Joint::left_iris, Joint::right_iris, Joint::left_lid, Joint::right_lid})
		he.joint(open).visible = false;
	for (const Joint shut: {Joint::left_smile, Joint::right_smile, Joint::blush}) he.joint(shut).visible = true;
	Object &shouts = he.joint(Joint::laughs), &groans = he.joint(Joint::gapes);
	shouts.visible = false;
	groans.visible = true;
	groans.position = MOUTH_AT;
	groans.scale = {1.2f, 0.85f, 1};
	const auto drops = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_GLAZE;
		for (const vec3 flies: {vec3(-2, 0.25f, 0.34f), vec3(-2.25f, 0, 0.36f), vec3(-2.05f, -0.25f, 0.335f)}) {
			const mat3 way = yawed(flies.x) * pitched(PI / 2 - flies.y);  // around, up and how far
			const vec3 at = vec3(0, 0.13f, 0) + way * vec3(0, flies.z, 0);
			kit.sphere(at, {0.021f, 0.026f, 0.021f}, "a6d6f0", 12, 8, way);
			kit.cone(at - way * vec3(0, 0.012f, 0), 0.0195f, 0.05f, "a6d6f0", 12, way * rolled(PI));
		}
	});
	he.joint(Joint::head).add<Shape>("sweat", drops, KitMaterial::shared());
}

// Where he stands, seen from the pumpkin, and where he looks: we see him from the side.
constexpr float FROM = -1.05f, PUSHES = 1.93f;
static vec2 push_from(vec3 round) {
	constexpr float FAR = 1.96f;
	return {round.x + FAR * std::sin(FROM), round.z + FAR * std::cos(FROM)};
}

// From heel to head he is one slant against it: arms straight, palms flat, one leg ahead and one far behind. `round`: its
// middle, and how far it is to its skin.
static void push(CharacterRig& he, vec3 round, float thick, vec3 eye) {
	constexpr float HIPS = 34, LEAN = 50;  // degrees ahead
	const auto beside = [&](float turn, float far, float high) {
		return vec3(round.x + far * std::sin(turn), high, round.z + far * std::cos(turn));
	};
	he.joint(Joint::hips).rotation = {glm::radians(HIPS), 0, 0};
	plant_right(he, {57 - HIPS, 3, 4, 36 - HIPS}, {-50 - HIPS, 60, 5, -HIPS});
	lean(he, LEAN - HIPS);
	const Object& chest = he.joint(Joint::torso);
	const auto seen = [&](vec3 way) { return glm::normalize(chest.from_world(chest.world_position() + way)); };
	for (const bool right: {false, true}) {
		const float turn = FROM + (right ? -0.2f : 0.2f);
		const vec3 hand = chest.from_world(beside(turn, thick, round.y - 0.04f));
		lend_shoulder(he, right, hand, 1);
		reach_for(he, right, hand, {right ? 1 : -1, -0.3f, 0}, 1);
		shape_hand(he, right, Fingers::flat);
		lay_palm(he, right, seen(-beside(turn, 1, 0) + vec3(round.x, 0, round.z)), 1, seen(UP));
	}
	// His face is half turned to us.
	Object& head = he.joint(Joint::head);
	const vec3 way = eye - head.world_position();
	const mat3 body(chest.world_transform());
	const mat3 straight(glm::normalize(body[0]), glm::normalize(body[1]), glm::normalize(body[2]));
	head.rotation = rotation_of(
		glm::transpose(straight) * yawed(std::atan2(way.x, way.z) + 0.62f) * pitched(0.1f) * rolled(-0.06f));
}

// It gives way a little: what is high goes further, and the near side comes up.
static void tilt_pumpkin(Object& among, vec2 away) {
	for (const auto& thing: among.children()) {
		tilt_pumpkin(*thing, away);
		auto* const found = dynamic_cast<Copies*>(thing.get());
		if (!found || found->model != ModelCache::giant_crop("pumpkin")) continue;
		std::vector<Copies::Copy> all = found->copies();
		mat4 tilted(1);
		tilted[1] = {0.13f * away.x, 1, 0.13f * away.y, 0};
		tilted[0].y = -0.04f * away.x;
		tilted[2].y = -0.04f * away.y;
		for (Copies::Copy& each: all) each.at *= tilted;
		found->set(std::move(all));
	}
}

// The game shows the whole root to whoever looks down on it. From the side it would lie on the earth.
static void sink_beets(Object& among) {
	for (const auto& thing: among.children()) {
		sink_beets(*thing);
		auto* const found = dynamic_cast<Copies*>(thing.get());
		if (!found || found->model != ModelCache::crop("beet", 4)) continue;
		std::vector<Copies::Copy> all = found->copies();
		for (Copies::Copy& each: all) each.at[3].y -= 0.14f;
		found->set(std::move(all));
	}
}

// A crate with what else the day has brought.
static void lay_harvest(Object& scene, vec2 place) {
	const auto add = [&](const ModelRef& model, vec3 at, float wide, vec3 turned) {
		Shape& thing =
			scene.add<Shape>("harvest", std::make_shared<Model>(model->data(Detail::full)), KitMaterial::shared());
		thing.scale = vec3(wide / model->bounds().size().x);
		thing.rotation = turned;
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
			else soil.crop = Crop{.id = near ? "beet" : "eggplant", .grown = 14, .need = 14};
		}
	}
	begin(one, std::move(state), {Season::fall, 20, 1640});
	graze(one.state(), {{26, 24}, {25, 24}, {24, 24}}, {{33, 20}, {34, 22}});
	one.enter("farm", {27, 23}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture");
	arrange(one, {{"kongi", {30.05f, 21.85f}, 0.1f, {}, Manner::cheer}});
	one.aim({28, 20}, 10.5f);
	gaze(one, wanted, {31.4f, 2.6f, 31.3f}, {28.65f, 1.75f, 14}, 32);
	one.finish = [&one, placed = one.finish] {
		placed();
		Object& scene = one.game->view.scene;
		for (Creature* const cow: all_of(scene, "cow"))  // or the low sun would burn out her white
			cow->avatar.own = {0.7f, 0.67f, 0.64f, 0};
		constexpr vec3 PUMPKIN(29.5f, 0.72f, 21.5f);
		CharacterRig& he = one.game->player.character();
		const vec2 stands = push_from(PUMPKIN);
		place(one, stands, PUSHES);
		push(he, PUMPKIN, 1.1f, one.eye->position);
		strain(he);
		light_up(one, he, 0.6f);
		shade_feet(scene, he, 0.03f);
		tilt_pumpkin(scene, glm::normalize(vec2(PUMPKIN.x, PUMPKIN.z) - stands));
		sink_beets(scene);
		if (CharacterRig* const child = one.people().body("kongi")) {
			child->position += vec3(0.12f, 0, -0.03f);
			child->position.y = 1.28f;
			regard(*child, face_of(he), one.eye->position, 0.1f, 0.42f);
			child->show(Face::laugh);
		}
		call_back(one,
			{{{26.2f, 22.7f}, 0.9f}, {{20, 32}, 0}, {{33.3f, 22.5f}, -0.4f}, {{33.4f, 18.5f}, -0.55f}, {{37, 16}, 0}});
		for (Creature* const cow: all_of(scene, "cow")) chew_corn(*cow, {30.5f, 1.2f, 21.5f});
		put_away(scene, {"signpost", "flowers"});
		lay_harvest(scene, {30.6f, 22.7f});
		plant_asters(scene, {{32.6f, 22.1f, 1}, {32.9f, 21.7f, 0.9f}, {33.1f, 22, 1.1f}, {34.2f, 22.6f, 1},
								{34.5f, 22.2f, 1.1f}, {34.8f, 22.5f, 0.9f}, {34.7f, 21.6f, 1}, {35.3f, 21.9f, 1.1f},
								{33.9f, 23.4f, 1}, {34.3f, 23.7f, 0.9f}, {31.9f, 24.1f, 0.9f}, {32.2f, 24.3f, 1}});
		refine_near(scene);
		open_country(one, Skies::FALL);
	};
	one.play.seconds(2);
	return one.see(0.8);
}
