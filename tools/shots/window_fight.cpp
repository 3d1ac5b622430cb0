// A fight in the mouth of a cave, where spring looks in.
#include "window_poses.h"
#include "window_sky.h"

#include "api/mines.h"
#include "engine/mesh_kit.h"
#include "world/blade_light.h"
#include "world/creatures/motion.h"
#include "world/flames.h"
#include "world/foot_shade.h"
#include "world/kit_material.h"
#include "world/model_cache.h"
#include "world/models/building_kit.h"
#include "world/models/mine_kit.h"
#include "world/models/rocks.h"

#include <cmath>

namespace {
// Seen from within: the mouth stands across z = 0, and the cave comes toward us.
constexpr float AROUND = 0.36f;  // radians
const vec3 MOUTH(18.2f, 0, 12.6f);

vec3 inside(vec3 at) { return MOUTH + yawed(AROUND) * at; }

constexpr Colour ROCK[] = {"9b9082", "a99d8c", "8c8275"};

// Slabs that fit each other, on dark earth.
void draw_floor(MeshKit& kit, Rng& rng) {
	constexpr float SIZE = 0.56f;
	kit.box({0, -0.02f, 4.4f}, {13, 0.06f, 8.2f}, "463d33");
	for (int row = 0; row < 9; ++row)
		for (int col = -7; col <= 7; ++col) {
			const vec2 middle(
				SIZE * std::sqrt(3.f) * (float(col) + 0.5f * float(row % 2)), 0.5f + 1.5f * SIZE * float(row));
			std::vector<vec2> outline;
			for (int i = 0; i < 6; ++i) {
				const float way = PI / 3 * (float(i) + 0.5f);
				const vec2 corner = middle + SIZE * vec2(std::cos(way), std::sin(way));
				Rng own(uint64_t(std::lround(9 * corner.x) + 500) * 1000 + uint64_t(std::lround(9 * corner.y) + 500));
				const vec2 moved(own.real(-0.17, 0.17), own.real(-0.17, 0.17));  // for all three that meet there
				outline.push_back(0.93f * (corner + moved - middle));
			}
			const float high = 0.05f + 0.035f * float(rng.real());
			kit.prism({middle.x, 0, middle.y}, outline, high,
				ROCK[size_t(rng.whole(0, 2))].darkened(0.1f * float(rng.real())).faded(PropModels::WORN));
		}
}

// Timber that holds the mouth open: a post on each side, and a beam across with a strut in each corner.
void draw_props(MeshKit& kit) {
	constexpr float WIDE = 3.12f, HIGH = 3, AHEAD = 0.85f;
	constexpr Colour WOOD = "7a6652", OLD = "6b5a4a", CUT = "b39a78", IRON = "4a4642";
	const auto log = [&](vec3 from, vec3 to, float thick, Colour colour) {
		kit.kind = KIND_WOOD;
		kit.rod(from, to, thick, 0.94f * thick, colour, 18);
		const vec3 along = glm::normalize(to - from);
		for (const float side: {-1.f, 1.f}) {
			const vec3 end = side > 0 ? to : from;
			kit.rod(end, end + 0.01f * side * along, 0.84f * thick, 0.82f * thick, CUT, 16);
		}
	};
	const auto band = [&](vec3 at, vec3 along, float thick) {
		kit.kind = KIND_METAL;
		kit.rod(at - 0.05f * along, at + 0.05f * along, thick, thick, IRON, 18);
		for (const float side: {-0.5f, 0.5f})
			kit.sphere(at + vec3(side * thick, side * thick * 0.2f, 0.86f * thick), vec3(0.024f), "8d867c", 8, 5);
	};
	for (const float side: {-1.f, 1.f}) {
		const vec3 foot(1.03f * side * WIDE, 0, AHEAD), top(side * WIDE, HIGH - 0.1f, AHEAD);
		log(foot, top, 0.19f, side > 0 ? OLD : WOOD);
		log({side * (WIDE - 0.08f), HIGH - 0.95f, AHEAD + 0.02f}, {side * (WIDE - 0.92f), HIGH - 0.1f, AHEAD + 0.02f},
			0.1f, OLD);
		band(glm::mix(foot, top, 0.9f), UP, 0.2f);
		kit.kind = KIND_STONE;
		kit.box({1.03f * side * WIDE, 0.1f, AHEAD}, {0.6f, 0.2f, 0.56f}, "8a8174");
	}
	log({-WIDE - 0.5f, HIGH, AHEAD}, {WIDE + 0.5f, HIGH + 0.04f, AHEAD}, 0.17f, WOOD);
}

// Up the one post, and a little along the beam on the other side.
constexpr vec3 IVY[] = {{5.2f, 2.3f, 1.88f}, {5.27f, 3.5f, 1.88f}, {5.1f, 4.6f, 1.88f}, {4.1f, 5.05f, 1.85f},
	{3, 5.1f, 1.85f}, {-2.2f, 5.1f, 1.85f}, {-3.3f, 5.1f, 1.85f}, {-4.4f, 5, 1.85f}};

// Worth fighting for.
struct Cluster {
	vec3 foot;
	const char* colour;
	float size;
};
constexpr Cluster CRYSTALS[] = {{{2.5f, 0.05f, 2.15f}, "b07af0", 0.72f}, {{-2.02f, 0.05f, 2.5f}, "7ad8e8", 0.6f}};

void draw_cave(MeshKit& kit) {
	Rng rng(25);
	const auto random = [&](double low, double high) { return float(rng.real(low, high)); };
	kit.kind = KIND_STONE;
	// Rings of rock around the opening, each a little wider and nearer. Their flat tops look inward.
	for (int ring = 0; ring < 5; ++ring) {
		const float wide = 4.1f + 0.55f * float(ring), high = 4.15f + 0.55f * float(ring);
		const int count = 17 + 2 * ring;
		for (int i = 0; i <= count; ++i) {
			const float way = PI * (float(i) + random(-0.25, 0.25)) / float(count);
			const vec3 at(
				wide * std::cos(way), high * std::sin(way) - 0.4f, 0.1f + 0.7f * float(ring) + random(-0.2, 0.2));
			kit.push(placed(at, rolled(way + PI / 2)));
			PropModels::worn_stone(kit, {0, 0, 0}, {random(0.5, 0.8), random(0.6, 0.95), random(0.5, 0.75)},
				ROCK[size_t(i + ring) % 3], rng, random(0, 3), 0.25f);
			kit.pop();
		}
	}
	// Its roof keeps the sun off.
	kit.box({0, 5.4f, 4.6f}, {16, 0.6f, 9}, ROCK[0]);
	for (const float side: {-1.f, 1.f}) kit.box({7.2f * side, 2.2f, 4.6f}, {1, 6, 9}, ROCK[0]);
	draw_floor(kit, rng);
	for (int i = 0; i < 18; ++i) {  // what has come off the walls
		const float side = i % 2 ? 1.f : -1.f, size = random(0.1, 0.3);
		PropModels::worn_stone(kit, {side * random(2.5, 3.3), 0.06f, random(0.2, 3.4)}, vec3(1, 0.8f, 0.9f) * size,
			ROCK[size_t(i) % 3], rng, random(0, 3), 0.1f);
	}
	draw_props(kit);
	kit.push_at({}, 0, 0.6f);  // its leaves are large, for houses seen from afar
	BuildingModels::creepers(kit, IVY);
	kit.pop();
	for (const auto& [foot, colour, size]: CRYSTALS)
		for (int i = 0; i < 6; ++i) {
			const float way = 2.4f * float(i), lean = 0.12f + 0.11f * float(i);
			const vec3 up(lean * std::cos(way), 1, 0.8f * lean * std::sin(way) + 0.12f);
			kit.kind = i % 3 ? KIND_GLASS : KIND_GLOW;
			PropModels::crystal(kit,
				{foot + 0.07f * size * float(i) * vec3(std::cos(way), 0, std::sin(way)), glm::normalize(up),
					size * (0.13f - 0.011f * float(i)), size * (0.75f - 0.09f * float(i))},
				Colour(colour).lightened(i % 3 ? 0 : 0.15f));
		}
	kit.kind = KIND_PICKED;  // petals that the wind has brought in, and those that it still carries
	for (int i = 0; i < 90; ++i) {
		const bool flies = i % 4 == 0;
		const vec3 at(random(-2.6, 2.6), flies ? random(0.5, 2.9) : 0.095f, random(-1.5, flies ? 1.2 : 4.2));
		kit.card(at, 0.04f, 0.06f, 0.012f, i % 3 ? "f7b8cc" : "fde6ee", "f2a4be", 6,
			yawed(random(0, 6)) * pitched(flies ? random(-1.2, 1.2) : 0.1f));
	}
}

// Where the blade lands.
void draw_blow(MeshKit& kit) {
	Rng rng(3);
	kit.kind = KIND_GLOW;
	for (int i = 0; i < 9; ++i) {
		const float way = 2 * PI * (float(i) + 0.3f * float(rng.real())) / 9, far = i % 2 ? 0.2f : 0.34f;
		const vec3 out(std::cos(way), std::sin(way), 0);
		kit.rod(0.03f * out, far * out, 0.03f, 0.002f, "fff4c4", 6);
	}
	kit.sphere({0, 0, 0}, 0.05f, "ffffff", 12, 8);
	for (int i = 0; i < 12; ++i) {  // jelly flies off, most of it away from him
		const float way = PI * (0.02f + 0.75f * float(i) / 11), far = 0.34f + 0.34f * float(rng.real());
		const vec3 out(std::cos(way), 0.75f * std::sin(way), 0.1f);
		const float size = 0.012f + 0.026f * float(rng.real());
		kit.kind = KIND_PLAIN;
		kit.sphere(far * out, size, "ffb638", 12, 8);
		kit.rod((far - 3.4f * size) * out, (far - 0.25f * size) * out, 0, 0.93f * size, "ffc65a", 12);
	}
}

// The light that the blade has left on its way down, from its edge back over his head. Its middle is the shoulder.
void add_sweep(Object& in, vec3 shoulder, vec3 hilt, vec3 tip, vec3 eye) {
	constexpr int STEPS = 28, BANDS = 3;
	constexpr float FAR[] = {0, 0.55f, 0.93f, 1}, LIGHT[] = {0, 0.1f, 0.42f, 0};
	const vec3 ahead = tip - shoulder, toward = eye - shoulder;
	const vec3 axis = glm::normalize(toward - ahead * glm::dot(toward, ahead) / glm::dot(ahead, ahead));
	const float within = glm::length(hilt - shoulder) / glm::length(ahead);
	const auto model = std::make_shared<Model>([=](MeshKit& kit) {
		const auto corner = [&](int i, int band) {
			const float way = float(i) / STEPS,
						low = glm::mix(glm::mix(within, 1.f, 0.45f), 0.98f, way);  // it ends in a point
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
	made.position = shoulder, made.own = {1.9f, 1.75f, 1.3f, 1};
}

// He brings it down on that place. Returns where the blade begins and ends.
std::pair<vec3, vec3> strike(CharacterRig& he, vec3 at) {
	auto* const sword = dynamic_cast<Shape*>(he.tool_socket().children().front().get());
	const vec3 high = sword->model->bounds().high;
	const vec3 edge = high.y > high.z ? vec3(0, high.y, 0) : vec3(0, 0, high.z);
	const vec3 from = he.world_position();
	const vec3 way = glm::normalize(glm::normalize(vec3(at.x - from.x, 0, at.z - from.z)) -
									vec3(0, 0.62f, 0));  // across his arm, so that one sees hilt and fist
	const Object& torso = he.joint(Joint::torso);
	const float length = glm::distance(sword->to_world(edge), sword->to_world(vec3(0)));
	put_hand(he, true, torso.from_world(at - way * length), true);
	vec3 aim = way;
	for (int i = 0; i < 6; ++i) {  // a grown arm bends what its hand holds
		point_along(he, glm::normalize(he.from_world(at) - he.from_world(at - aim)), 1);
		const vec3 grip = sword->to_world(vec3(0));
		aim += glm::normalize(at - grip) - glm::normalize(sword->to_world(edge) - grip);
	}
	return {sword->to_world(0.25f * edge), sword->to_world(edge)};
}

// Without the gloss of jelly, which would lie as a white spot in the middle of its face.
ModelRef matt(const Model& model) {
	MeshData data = model.data(Detail::full);
	for (Vertex& each: data.vertices)
		if (each.kind == KIND_GLASS) each.kind = KIND_PLAIN;
	return std::make_shared<Model>(std::move(data));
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
			const vec3 at = yawed(-AROUND) * (vec3((here * each.at)[3]) - MOUTH);
			if (at.z < from || at.z > 12 || std::abs(at.x) > 8) kept.push_back(each);
		}
		if (kept.size() < many->copies().size()) many->set(std::move(kept));
	}
}
}

Picture Moments::mine_fight(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::spring), {Season::spring, 9, 1000});
	one.enter("forest", {18, 14}, {1, 0});
	one.aim({18, 12}, 8), pick_all(one);
	Object& scene = *one.game->entities;
	const vec3 hero = inside({-1.05f, 0, 1.65f}), target = inside({0.72f, 0, 2.5f});
	const auto call = [&](vec3 at, float yaw, const char* colour) -> Creature& {
		Creature& made = scene.add<Creature>("slime", ModelParams{.c = colour});
		made.position = inside(at), made.rotation.y = AROUND + yaw;
		made.add<CreatureMotion>(made).advance(0.1f);
		return made;
	};
	Creature &slime = call({1.08f, 0.1f, 2.6f}, -0.6f, "ffb638"), &other = call({2.1f, 0.08f, 1.2f}, -0.6f, "6fc8f0");
	one.state().inventory[0] = Stack{"silver_saber"};
	one.take("silver_saber");
	one.play.seconds(0.5);
	const float yaw = std::atan2(target.x - hero.x, target.z - hero.z);
	one.game->player.position = hero, one.game->player.rotation.y = yaw;
	gaze(one, wanted, inside({0.25f, 1.5f, 7.4f}), inside({0.2f, 1.22f, 0}), 32);
	one.finish = [&] {
		clear_ground(one.game->view.scene), put_away(one.game->view.scene, {"picnic"});
		const auto add = [&](const char* name, void (*draw)(MeshKit&), vec3 at, float turn) -> Shape& {
			const auto model = std::make_shared<Model>(Model(draw).data(Detail::full));
			Shape& made = scene.add<Shape>(name, model, KitMaterial::shared());
			made.position = at, made.rotation.y = turn;
			return made;
		};
		add("cave", draw_cave, MOUTH, AROUND);
		for (const Cluster& each: CRYSTALS)
			add_shine(scene, inside(each.foot + vec3(0, 0.3f * each.size, 0)), 1.3f * each.size,
				{0.5f * Colour(each.colour).r, 0.5f * Colour(each.colour).g, 0.5f * Colour(each.colour).b, 0.5f});
		// Which trees are in blossom depends on their places.
		for (const vec3 at: {vec3{19.1f, 0.95f, 8.1f}, {14.9f, 0.95f, 9.9f}, {15.9f, 1.1f, 5.3f}, {18.9f, 1.15f, 4.9f},
				 {12.3f, 1, 7.1f}, {21.9f, 1.1f, 7.3f}}) {
			Shape& tree = scene.add<Shape>("tree", ModelCache::prop("tree_oak_4"), KitMaterial::trees());
			tree.position = {at.x, 0, at.z}, tree.rotation.y = 2 * at.x + 2, tree.scale = vec3(at.y);
		}
		for (const char* window: {"reveal_at", "reveal_target"}) one.game->view.values.set(window, vec4(0));
		const vec3 torch = inside({-2.6f, 1.45f, 1.25f});
		add("torch", draw_torch, torch, AROUND + 0.6f);
		static_cast<Copies&>(scene.adopt(flames())).set({flames_at(torch + vec3(0, 0.5f, 0), 0.5f)});
		one.game->view.lamp = {
			.position = torch + vec3(0.4f, 0.6f, 0.4f), .colour = "ffb060", .energy = 1.6f, .range = 7};
		one.game->view.fill.direction = glm::normalize(one.eye->target - one.eye->position - vec3(-2, 1, 0));
		one.game->view.fill.colour = "ffe4c4", one.game->view.fill.energy = 0.4f;  // on his face, which is below a hat
		one.game->view.values.set("moss", 0.f);
		place(one, {hero.x, hero.z}, yaw, Face::fierce);
		CharacterRig& he = one.game->player.character();
		he.show(Face::fierce);
		// All his weight goes after the blade: onto the front foot, and the shoulder with it.
		step(he, {46, 4, 4, 52}, {-68, 52, 4}), lean(he, 18, -30, 0);
		put_hand(he, false, {0.5f, 0.2f, -0.22f});
		glance(he, target + vec3(0, 0.4f, 0));
		he.joint(Joint::head).rotation.y -= 0.2f;  // so that we see him
		he.joint(Joint::laughs).rotation.z = 0, he.joint(Joint::laughs).scale = {1.05f, 0.95f, 1};  // he dares
		if (Object* const light = scene.find("BladeLight")) light->visible = false;
		const vec3 hit = target + vec3(0, 0.87f, 0);
		const auto [hilt, tip] = strike(he, hit);
		add_sweep(scene, he.joint(Joint::right_arm).world_position(), hilt, tip, one.eye->position);
		add("blow", draw_blow, tip + vec3(0.03f, 0.05f, 0) - 0.14f * glm::normalize(one.eye->position - tip), AROUND)
			.shadow = false;
		clear_front(one.game->view.scene, -100);
		for (Creature* const each: {&slime, &other}) {  // neither has expected that
			each->visible = true;
			each->avatar.model = matt(*each->avatar.model);
			each->joint(Limb::eyes)->scale = vec3(1.2f), each->joint(Limb::jaw)->scale = {1, 2, 1};
		}
		for (const auto& [of, size]: {std::pair(&slime, 0.62f), std::pair(&other, 0.44f)}) {
			Shape& shade = scene.add<Shape>("shade", FootShade::plane(), FootShade::material(), false);
			shade.position = {of->position.x, 0.1f, of->position.z}, shade.scale = {size, 1, 0.8f * size};
			shade.own = {0.05f, 0, 0.45f, 1};
		}
		for (const Joint foot: {Joint::left_foot, Joint::right_foot}) {
			const vec3 sole = he.joint(foot).to_world({0, -0.1f, 0.06f});
			Shape& shade = scene.add<Shape>("shade", FootShade::plane(), FootShade::material(), false);
			shade.position = {sole.x, 0.1f, sole.z}, shade.scale = {0.36f, 1, 0.27f};
			shade.own = {0.05f, 0, 0.5f, 1};
		}
		slime.avatar.scale *= vec3(1.2f, 0.8f, 1.1f);  // the blow throws it back
		slime.avatar.rotation.z -= 0.4f, slime.raise(0.28f);
		open_country(one, Skies::SPRING);
	};
	one.game->ask<Mines>().swing({"silver_saber"});
	one.game->player.rotation.y = yaw;
	return one.see(wanted.number("after", 0.1f));
}
