// The whole farm on a morning in spring, from a height: what somebody sees who wonders whether to live here.
#include "window_poses.h"
#include "window_sky.h"

#include "engine/mesh_kit.h"
#include "world/horizon.h"
#include "world/kit_material.h"
#include "world/model_cache.h"
#include "world/smoke.h"

namespace {
constexpr float HILLS = 0.56f;

// The land beyond the farm, as high as it is drawn there.
vec3 far_off(vec3 eye, vec2 at) { return {at.x, far_height(at - vec2(eye.x, eye.z), HILLS) - 0.4f, at.y}; }

// The lane that leaves the farm goes on, over meadows and round a hill. It passes all places but the first and the last.
void draw_lane(MeshKit& kit, vec3 eye, std::span<const vec2> by) {
	constexpr int STEPS = 14;
	constexpr float HALF = 1.1f, OVER_GRASS = 0.3f;
	const auto bend = [&](size_t i, float t) {
		const vec2 a = by[i - 1], b = by[i], c = by[i + 1], d = by[i + 2];
		return b + 0.5f * t * (c - a + t * (2.f * a - 5.f * b + 4.f * c - d + t * (3.f * (b - c) + d - a)));
	};
	vec3 last[2] = {};
	kit.kind = KIND_PLAIN;
	for (size_t i = 1; i + 2 < by.size(); ++i)
		for (int k = 0; k < STEPS; ++k) {
			const float t = float(k) / STEPS;
			const vec2 here = bend(i, t), ahead = HALF * glm::normalize(bend(i, t + 0.01f) - here);
			const vec3 left = far_off(eye, here + vec2(ahead.y, -ahead.x)) + UP * OVER_GRASS,
					   right = far_off(eye, here - vec2(ahead.y, -ahead.x)) + UP * OVER_GRASS;
			if (i + size_t(k) > 1) kit.quad(last[0], last[1], right, left, "cbb48c");
			last[0] = left, last[1] = right;
		}
}

// As one sees it from afar: of a fire that has just been lit.
void rise(Object& scene, vec3 mouth, float size) { scene.adopt(chimney_smoke(mouth)).scale = vec3(size); }

struct House {
	const char* id;
	vec2 off;  // to the right and nearer, as we see it
	float yaw;
	ModelParams looks = {};
	bool smokes = false;
};
// Quenmoor, half an hour's walk away.
void add_village(Object& scene, vec3 eye, vec2 middle) {
	const House houses[] = {{"village_hall", {1, -9}, 0.1f}, {"general_store", {-7, -2}, 0.3f, {}, true},
		{"clinic", {7.5f, -3.5f}, -0.2f}, {"tavern", {-15.5f, -4}, 0.35f, {}, true},
		{"house_a", {-3, 3.4f}, 0, {.wall = "e9dcc0", .roof = "4f6f8f"}},
		{"house_b", {9, 4}, -0.3f, {.wall = "d9c3a0", .roof = "8f4f3f"}, true},
		{"mayor_house", {15.5f, -7}, -0.3f, {}, true},
		{"house_a", {-10.5f, 5.5f}, 0.4f, {.wall = "e9dcc0", .roof = "8f4f3f"}},
		{"house_b", {-11, -12}, 0.2f, {.wall = "d9c3a0", .roof = "4f6f8f"}}};
	const vec2 toward = glm::normalize(vec2(eye.x, eye.z) - middle), right(toward.y, -toward.x);
	const float turn = std::atan2(toward.x, toward.y);
	for (const House& each: houses) {
		const vec3 at = far_off(eye, middle + each.off.x * right + each.off.y * toward);
		Shape& house =
			scene.add<Shape>("far house", ModelCache::building(each.id, each.looks), KitMaterial::shared(), false);
		house.position = at, house.rotation.y = turn + each.yaw;
		if (each.smokes) rise(scene, at + vec3(1, 4.6f, 0), 2.6f);
	}
}

// The whole land around: blossom on the farm, smoke over its roof, and the way to the village.
void add_country(Object& scene, vec3 eye) {
	// Which trees are in blossom depends on their places.
	for (const vec3 at:
		{vec3{17.5f, 1, 27.3f}, {40.3f, 1.1f, 28.7f}, {43.7f, 0.95f, 27.5f}, {36.3f, 1, 13.3f}, {20.5f, 1, 12.3f}}) {
		Shape& tree = scene.add<Shape>("tree", ModelCache::prop("tree_oak_4"), KitMaterial::trees());
		tree.position = {at.x, 0, at.z}, tree.rotation.y = 2 * at.x, tree.scale = vec3(at.y);
	}
	rise(scene, {31.9f, 3.6f, 6.6f}, 2);
	constexpr vec2 VILLAGE(80, -25);
	const vec2 way[] = {{50, 20.5f}, {58, 20.5f}, {67, 18}, {72, 8}, {65, -3}, {74, -12}, VILLAGE, {86, -40}, {84, -58},
		{98, -74}, {104, -96}};
	clear_near(scene, "far wood", VILLAGE - vec2(eye.x, eye.z), 21);
	const Model lane([&](MeshKit& kit) { draw_lane(kit, eye, way); });
	scene.add<Shape>("lane", std::make_shared<Model>(lane.data(Detail::full)), KitMaterial::shared(), false);
	add_village(scene, eye, VILLAGE);
}

// Below the beds lies a new field: its far rows have come up, and in the others he is at work.
GameState with_new_field() {
	GameState state = lived_on(Season::spring);
	MapState& farm = state.map_state("farm");
	for (int row = 27; row < 42; ++row)
		for (int col = 12; col < 48; ++col) farm.objects.erase({col, row});
	for (int col = 34; col <= 43; ++col) farm.objects.erase({col, 26});  // half a fence
	for (int row = 27; row < 40; ++row)
		for (const int col: {26, 27}) farm.floor[{col, row}] = "cobblestone_path";
	for (int row = 29; row <= 33; ++row)
		for (int col = 29; col <= 36; ++col) {
			farm.soil[{col, row}] = {.wet = row < 31};
			if (row < 31) farm.soil[{col, row}].crop = Crop{.id = "parsnip", .d = 3 + (col + row) % 3, .need = 14};
		}
	farm.objects.set({37, 28}, FruitTree{.k = "cherry", .age = 200});
	return state;
}
}

Picture Moments::spring_morning(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, with_new_field(), {Season::spring, 9, int64_t(wanted.number("time", 800))});
	graze(one.state(), {{24, 28}, {25, 29}, {23.5f, 28.5f}}, {{36, 21}, {38, 22}, {41, 21.5f}, {39, 24}, {42, 24}});
	one.enter("farm", {31, 31}, {0, 1});
	one.state().inventory[0] = Stack{"hoe"};
	one.take("hoe");
	one.aim({30, 24}, 24);
	gaze(one, wanted, {20, 9, 46}, {33, 2.2f, 16}, 42);
	one.game->player.motion().play_action(HumanAction::hoe, 0, 1);
	one.finish = [&one] {
		place(one, {30.5f, 32.5f}, 0.3f);
		View& view = one.game->view;
		sit_dog(view.scene, {28.1f, 33.4f}, 1.1f, one.game->player.character().to_world({0, 1, 0}));
		view.sun.energy *= 1.3f, view.ambient_energy *= 0.78f, view.tone.contrast *= 1.06f;
		view.values.set("mist", 0.1f);  // from a height one looks through all of it
		SkyColours sky = Skies::SPRING;
		sky.drift = 0;
		open_country(one, sky, HILLS), add_country(view.scene, one.eye->position);
	};
	return one.see(wanted.number("after", 0.4f));
}
