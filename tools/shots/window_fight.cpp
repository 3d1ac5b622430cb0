// A fight in the mouth of a cave, where spring looks in.
#include "window_beams.h"
#include "window_cave.h"
#include "window_poses.h"
#include "window_sky.h"

#include "api/mines.h"
#include "engine/mesh_kit.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/creatures/motion.h"
#include "world/effects/flames.h"

#include <cmath>

namespace {
// Seen from within: the mouth stands across z = 0, and the cave comes toward us.
constexpr float AROUND = 0.36f;  // radians
// Where the middle of the mouth lies in the world. The cave, the rock and all places given through
// inside() hang on it.
const vec3 MOUTH(18.2f, 0, 12.6f);

// From the cave's own measure into the world: first the turn, then the shift. Zero gives the mouth
// itself, and a greater z comes nearer to us. clear_ground() does the same backwards, so change
// both together.
vec3 inside(vec3 at) { return MOUTH + yawed(AROUND) * at; }

// Where the blade lands.
void draw_blow(MeshKit& kit) {
	// A fixed seed gives the same splash each time the model is built.
	Rng rng(3);
	kit.kind = KIND_GLOW;
	for (int i = 0; i < 9; ++i) {
		// Nine rays 40 degrees apart, each pushed on by chance. Long and short ones take turns.
		const float way = 2 * PI * (float(i) + 0.3f * float(rng.real())) / 9, far = i % 2 ? 0.2f : 0.34f;
		const vec3 out(std::cos(way), std::sin(way), 0);
		kit.rod(0.03f * out, far * out, 0.03f, 0.002f, "fff4c4", 6);
	}
	kit.sphere({0, 0, 0}, 0.05f, "ffffff", 12, 8);
	for (int i = 0; i < 12; ++i) {  // jelly flies off, most of it away from him
		// From about 4 to 139 degrees, so the drops fly upwards and more of them to the right.
		const float way = PI * (0.02f + 0.75f * float(i) / 11), far = 0.34f + 0.34f * float(rng.real());
		const vec3 out(std::cos(way), 0.75f * std::sin(way), 0.1f);
		const float size = 0.012f + 0.026f * float(rng.real());
		kit.kind = KIND_PLAIN;
		kit.sphere(far * out, size, "ffb638", 12, 8);
		// The tail begins as a point on the side of the blow and widens into the drop. With a size
		// of 0.02 it starts 0.068 before the drop's middle.
		kit.rod((far - 3.4f * size) * out, (far - 0.25f * size) * out, 0, 0.93f * size, "ffc65a", 12);
	}
}

// The light that the blade has left on its way down, from its edge back over his head. Its middle is the shoulder.
void add_sweep(Object& in, vec3 shoulder, vec3 hilt, vec3 tip, vec3 eye) {
	constexpr int STEPS = 28, BANDS = 3;
	// The edges of the bands from the inner rim to the tip, and the light at each: there must be
	// one more than BANDS. Both rims are dark, so the sweep has no hard border.
	constexpr float FAR[] = {0, 0.55f, 0.93f, 1}, LIGHT[] = {0, 0.1f, 0.42f, 0};
	const vec3 ahead = tip - shoulder, toward = eye - shoulder;
	// The part of the direction to the eye that stands square to the blade. Turned about it, the
	// fan holds the blade and is as open to us as it can be. The eye must not lie in line with
	// shoulder and tip, or no axis is left.
	const vec3 axis = glm::normalize(toward - ahead * glm::dot(toward, ahead) / glm::dot(ahead, ahead));
	const float within = glm::length(hilt - shoulder) / glm::length(ahead);
	const auto model = std::make_shared<Model>([=](MeshKit& kit) {
		const auto corner = [&](int i, int band) {
			// 0 is at the blade and 1 at the far end, 1.25 radians back. The inner rim climbs to
			// 0.98 of the length meanwhile, which narrows the fan.
			const float way = float(i) / STEPS,
						low = glm::mix(glm::mix(within, 1.f, 0.45f), 0.98f, way);  // it ends in a point
			// Light starts at a quarter beside the blade, so as not to drown it, is fully let in
			// at 0.15 of the way and fades to nothing at the end.
			return std::pair(turned(1.25f * way, axis) * ahead * glm::mix(low, 1.f, FAR[band]),
				Colour().faded(LIGHT[band] * (1 - way) * (1 - way) * std::min(1.f, 0.25f + 5 * way)));
		};
		for (int i = 0; i < STEPS; ++i)
			for (int band = 0; band < BANDS; ++band)
				BladeLight::piece(
					kit, {corner(i, band), corner(i, band + 1), corner(i + 1, band + 1), corner(i + 1, band)});
	});
	const auto light = std::make_shared<Material>("sprite", Blend::add);
	light->both_sides = true;
	Shape& made = in.add<Shape>("sweep", model, light, false);
	// The corners are counted from the shoulder, so the shape is put there.
	made.position = shoulder;
	made.own = {1.9f, 1.75f, 1.3f, 1};
}

// He brings it down on that place. Returns where the blade begins and ends.
std::pair<vec3, vec3> strike(CharacterRig& he, vec3 at) {
	// The sword must be the first thing in his tool socket, so he has to have taken it before.
	auto* const sword = dynamic_cast<Shape*>(he.tool_socket().children().front().get());
	const vec3 high = sword->model->bounds().high;
	// The blade runs along y or z, whichever way the model is longer.
	const vec3 edge = high.y > high.z ? vec3(0, high.y, 0) : vec3(0, 0, high.z);
	const vec3 from = he.world_position();
	// Level toward the target and then tilted down by 0.62, which is about 32 degrees below the
	// horizon.
	const vec3 way = glm::normalize(glm::normalize(vec3(at.x - from.x, 0, at.z - from.z)) -
									vec3(0, 0.62f, 0));  // across his arm, so that one sees hilt and fist
	const Object& torso = he.joint(Joint::torso);
	const float length = glm::distance(sword->to_world(edge), sword->to_world(vec3(0)));
	// The hand goes one blade's length back from the target, so that the tip can land on it.
	put_hand(he, true, torso.from_world(at - way * length), true);
	vec3 aim = way;
	for (int i = 0; i < 6; ++i) {  // a grown arm bends what its hand holds
		// Each round turns the hand, measures where the blade really points, and adds the
		// difference from where it should point to the aim. A single try would keep the error that
		// the arm brings in.
		point_along(he, glm::normalize(he.from_world(at) - he.from_world(at - aim)), 1);
		const vec3 grip = sword->to_world(vec3(0));
		aim += glm::normalize(at - grip) - glm::normalize(sword->to_world(edge) - grip);
	}
	// The first point lies a quarter up the blade from the grip, and the second is its tip.
	return {sword->to_world(0.25f * edge), sword->to_world(edge)};
}

void draw_torch(MeshKit& kit) {
	kit.kind = KIND_METAL;
	kit.box({0, 0.13f, -0.13f}, {0.2f, 0.34f, 0.05f}, "4a423c");
	for (const float up: {0.01f, 0.25f}) kit.sphere({0, up, -0.1f}, vec3(0.026f), "8a7f72", 8, 5);
	kit.rod({0, 0.1f, -0.3f}, {0, 0.16f, 0}, 0.035f, 0.03f, "3c3632", 8);
	kit.torus({0, 0.18f, 0}, 0.07f, 0.02f, "3c3632", 16, 6);
	kit.kind = KIND_WOOD;
	kit.rod({0, -0.25f, -0.04f}, {0, 0.42f, 0.03f}, 0.04f, 0.06f, "7a5230", 10);
	kit.kind = KIND_CLOTH;
	kit.rod({0, 0.36f, 0.02f}, {0, 0.52f, 0.04f}, 0.085f, 0.075f, "4a3a2c", 12);
}

// Nothing grows in there.
void clear_ground(Object& among) {
	for (const auto& thing: among.children()) {
		clear_ground(*thing);
		auto* const many = dynamic_cast<Copies*>(thing.get());
		if (!many) continue;
		const mat4 here = many->world_transform();
		const float from = many->material == KitMaterial::trees() ? -3 : 0.1f;  // crowns are wide
		std::vector<Copies::Copy> kept;
		for (const Copies::Copy& each: many->copies()) {
			// Back into the cave's measure, where the limits are plain numbers: 12 deep toward us
			// and 8 to either side. At a z of -1 a tree goes, while grass stays.
			const vec3 at = yawed(-AROUND) * (vec3((here * each.at)[3]) - MOUTH);
			if (at.z < from || at.z > 12 || std::abs(at.x) > 8) kept.push_back(each);
		}
		// Copies that have lost nothing are not set again.
		if (kept.size() < many->copies().size()) many->set(std::move(kept));
	}
}
}

// Sets up hero and slimes in the forest and starts a real swing. The cave, the light and the final
// pose come in `finish`, over whatever the game has done by then.
Picture Moments::mine_fight(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::spring), {Season::spring, 9, 1000});
	one.fine = 2;
	one.enter("forest", {18, 14}, {1, 0});
	one.aim({18, 12}, 8);
	pick_all(one);
	Object& scene = *one.game->entities;
	const vec3 hero = inside({-1.05f, 0, 1.65f}), target = inside({0.72f, 0, 2.5f});
	const auto call = [&](vec3 at, float yaw, const char* colour) -> Creature& {
		Creature& made = scene.add<Creature>("slime", ModelParams{.c = colour});
		made.position = inside(at);
		made.rotation.y = AROUND + yaw;
		made.add<CreatureMotion>(made).advance(0.1f);
		return made;
	};
	Creature &slime = call({0.95f, 0.1f, 2.6f}, -0.6f, "ffb638"),
			 &other = call(MineMouth::CART + vec3(0, 0.93f, 0), -0.5f, "6fc8f0");
	one.state().inventory[0] = Stack{"silver_saber"};
	one.take("silver_saber");
	one.play.seconds(0.5);
	// Zero looks along z, hence x before z. In the cave's measure he turns by about 1.12, and with
	// AROUND it is 1.48.
	const float yaw = std::atan2(target.x - hero.x, target.z - hero.z);
	one.game->player.position = hero;
	one.game->player.rotation.y = yaw;
	gaze(one, wanted, inside({0.25f, 1.5f, 7.4f}), inside({0.2f, 1.22f, 0}), 32);
	one.finish = [&] {
		clear_ground(one.game->view.scene);
		put_away(one.game->view.scene, {"picnic"});
		const auto add = [&](const char* name, void (*draw)(MeshKit&), vec3 at, float turn) -> Shape& {
			const auto model = std::make_shared<Model>(Model(draw).data(Detail::full));
			Shape& made = scene.add<Shape>(name, model, KitMaterial::shared());
			made.position = at;
			made.rotation.y = turn;
			return made;
		};
		add("cave", MineMouth::draw, MOUTH, AROUND);
		const auto stone = std::make_shared<Material>("hewn_rock");
		stone->set("ore_left", vec4(-2.86f, 0.92f, 0.9f, 0.36f));
		stone->set("ore_right", vec4(3.2f, 2.2f, 0.9f, 0.52f));
		add("rock", MineMouth::draw_rock, MOUTH, AROUND).material = stone;
		for (const MineMouth::Cluster& each: MineMouth::CRYSTALS)
			add_shine(scene, inside(each.foot + vec3(0, 0.3f * each.size, 0)), 1.3f * each.size,
				{0.5f * Colour(each.colour).r, 0.5f * Colour(each.colour).g, 0.5f * Colour(each.colour).b, 0.5f});
		add_beams(scene, one.eye->position,
			{{inside({-2.5f, 3.3f, -0.9f}), inside({0.1f, 0.1f, 0.9f}), 0.34f},
				{inside({-1.3f, 3.4f, -0.8f}), inside({1.3f, 0.1f, 1}), 0.42f},
				{inside({-0.1f, 3.4f, -0.8f}), inside({2.5f, 0.3f, 0.9f}), 0.26f}},
			{1, 0.93f, 0.74f, 0.2f});
		Rng dust(8);
		for (int i = 0; i < 46; ++i) {
			// Drawn in separate declarations, so their order is fixed. Inside a call the arguments
			// could be worked out in another order, and the dust would lie differently.
			const auto x = float(dust.real(-2.2, 2.3)), y = float(dust.real(0.3, 2.4)), z = float(dust.real(0, 1.9)),
					   size = float(dust.real(0.015, 0.05));
			add_shine(scene, inside({x, y, z}), size, {1, 0.9f, 0.7f, 0.5f});
		}
		// Which trees are in blossom depends on their places.
		for (const vec3 at: {vec3{19.1f, 0.95f, 8.1f}, {14.9f, 0.95f, 9.9f}, {15.9f, 1.1f, 5.3f}, {18.9f, 1.15f, 4.9f},
				 {12.3f, 1, 7.1f}, {21.9f, 1.1f, 7.3f}}) {
			// The middle number is the size and not a height: the first tree stands at 19.1 and
			// 8.1 on the ground, scaled by 0.95.
			Shape& tree = scene.add<Shape>("tree", ModelCache::prop("tree_oak_4"), KitMaterial::trees());
			tree.position = {at.x, 0, at.z};
			tree.rotation.y = 2 * at.x + 2;
			tree.scale = vec3(at.y);
		}
		for (const char* window: {"reveal_at", "reveal_target"}) one.game->view.values.set(window, vec4(0));
		const vec3 torch = inside({-2.28f, 1.35f, 0.95f});
		add("torch", draw_torch, torch, AROUND + 0.6f);
		// The flame sits 0.5 above the torch's origin, where the wrapped cloth of draw_torch()
		// ends.
		static_cast<Copies&>(scene.adopt(flames())).set({flames_at(torch + vec3(0, 0.5f, 0), 0.5f)});
		one.game->view.lamp = {
			.position = torch + vec3(0.4f, 0.6f, 0.4f), .colour = "ffb060", .energy = 1.6f, .range = 7};
		// Shines roughly the way we look, but aside and downward.
		one.game->view.fill.direction = glm::normalize(one.eye->target - one.eye->position - vec3(-2, 1, 0));
		one.game->view.fill.colour = "ffe4c4";
		one.game->view.fill.energy = 0.4f;  // on his face, which is below a hat
		one.game->view.values.set("moss", 0.f);
		place(one, {hero.x, hero.z}, yaw, Face::fierce);
		// After place(), which is given x and z alone.
		one.game->player.position.y = MineMouth::FLOOR - 0.045f;
		CharacterRig& he = one.game->player.character();
		he.show(Face::fierce);
		// All his weight goes after the blade: onto the front foot, and the shoulder with it.
		plant_right(he, {46, 4, 4, 52}, {-68, 52, 4});
		lean(he, 18, -30, 0);
		put_hand(he, false, {0.5f, 0.2f, -0.22f});
		glance(he, target + vec3(0, 0.4f, 0));
		he.joint(Joint::head).rotation.y -= 0.2f;  // so that we see him
		he.joint(Joint::laughs).rotation.z = 0;
		he.joint(Joint::laughs).scale = {1.05f, 0.95f, 1};  // he dares
		// The game's own trail gives way to the one from add_sweep().
		if (Object* const light = scene.find("BladeLight")) light->visible = false;
		const vec3 hit = target + vec3(0, 0.87f, 0);
		// Needs the lean and the planted feet from above, because the arm is worked out from the
		// torso. Sweep and splash then use what it returns.
		const auto [hilt, tip] = strike(he, hit);
		add_sweep(scene, he.joint(Joint::right_arm).world_position(), hilt, tip, one.eye->position);
		// Set a little back from the tip as we see it, so that the blade stays in front of the
		// flash.
		add("blow", draw_blow, tip + vec3(0.03f, 0.05f, 0) - 0.14f * glm::normalize(one.eye->position - tip), AROUND)
			.shadow = false;
		clear_front(one.game->view.scene, -100);
		for (Creature* const each: {&slime, &other}) {  // neither has expected that
			each->visible = true;
			// Each gets a model of its own, so that the rounding changes just these two.
			each->avatar.model = rounder(*each->avatar.model);
			each->joint(Limb::eyes)->scale = vec3(1.2f);
			each->joint(Limb::jaw)->scale = {1, 2, 1};
		}
		shade_below(scene, {slime.position.x, MineMouth::FLOOR, slime.position.z}, {0.6f, 0.4f}, 0.2f);
		shade_feet(scene, he, MineMouth::FLOOR);
		// Acts on the avatar and not on the creature, whose place was used for the shadow above.
		slime.avatar.scale *= vec3(1.3f, 0.7f, 1.12f);  // the blow throws it back
		slime.avatar.rotation.z -= 0.4f;
		slime.raise(0.42f);
		open_country(one, Skies::SPRING);
	};
	one.game->ask<Mines>().swing({"silver_saber"});
	// Set once more after the swing has begun, so that he faces the slime whatever the swing did
	// to his turn.
	one.game->player.rotation.y = yaw;
	return one.see(wanted.number("after", 0.1f));
}
