// Lanterns and lamps: on posts beside the way, on a shepherd's crook, on strings over a green.
#include "models/outdoors/lanterns.h"

#include "models/buildings/facades.h"
#include "models/outdoors/outdoor_kit.h"
#include "models/plants/trees.h"

#include <cmath>

using namespace BuildingModels;
using namespace PropModels;

// A candle behind glass, on a post beside the way that field stones hold. In winter snow has covered those.
static void way_lantern(MeshKit& kit, const ModelParams& params, Rng&) {
	const Colour iron = "2f3436";
	mat(kit, KIND_STONE);
	if (!is_bare(params))
		for (const vec3 at: {vec3(0.11f, 0.03f, 0.07f), vec3(-0.1f, 0.025f, 0.09f), vec3(0.01f, 0.03f, -0.11f)})
			kit.blob(at, {0.11f, 0.075f, 0.1f}, Colour("98938a").darkened(at.x), 0.2f, 6, 3);
	mat(kit, KIND_WOOD);
	kit.cylinder({0, -0.02f, 0}, 0.075f, 0.06f, 0.17f, "7a5c42", 6);
	mat(kit, KIND_METAL);
	kit.box({0, 0.155f, 0}, {0.24f, 0.025f, 0.24f}, iron);
	for (const float x: {-0.095f, 0.095f})
		for (const float z: {-0.095f, 0.095f}) kit.box({x, 0.25f, z}, {0.028f, 0.18f, 0.028f}, iron);
	kit.cone({0, 0.335f, 0}, 0.175f, 0.09f, iron, 4, yawed(PI / 4));
	mat(kit, KIND_GLOW);
	kit.box({0, 0.25f, 0}, {0.19f, 0.17f, 0.19f}, "ffc766");
}

static void lamp_post(MeshKit& kit, const ModelParams&) {
	const Colour iron = "34463f";
	kit.kind = KIND_METAL;
	kit.cylinder({}, 0.17f, 0.13f, 0.3f, iron, 8);
	kit.cylinder({0, 0.3f, 0}, 0.055f, 0.045f, 2.15f, iron, 8);
	kit.torus({0, 1.1f, 0}, 0.07f, 0.025f, iron, 8, 4);
	kit.box({0, 2.44f, 0}, {0.3f, 0.04f, 0.3f}, iron);
	for (const float x: {-0.12f, 0.12f})
		for (const float z: {-0.12f, 0.12f}) kit.box({x, 2.62f, z}, {0.025f, 0.36f, 0.025f}, iron);
	kit.cone({0, 2.8f, 0}, 0.22f, 0.2f, iron, 4, yawed(PI / 4));
	kit.sphere({0, 3.02f, 0}, 0.04f, iron, 5, 3);
	box(kit, KIND_GLOW, {0, 2.62f, 0}, {0.21f, 0.34f, 0.21f}, "ffd98a");
	kit.mark("light", {0, 2.62f, 0});
}

// A crook as shepherds have it, rammed into the ground, with a storm lantern.
static void lantern_crook(MeshKit& kit) {
	const Colour iron = "2f3436";
	mat(kit, KIND_WOOD);
	kit.rod({0, 0, 0}, {0.03f, 1.5f, 0}, 0.048f, 0.036f, "8a6a48", 7);
	vec3 last(0.03f, 1.5f, 0);
	for (int i = 1; i <= 6; ++i) {
		const float turn = PI * float(i) / 6;
		const vec3 next(0.2f - 0.17f * std::cos(turn), 1.5f + 0.17f * std::sin(turn), 0);
		kit.rod(last, next, 0.036f, 0.034f, "8a6a48", 6);
		last = next;
	}
	const vec3 lamp(0.37f, 1.12f, 0);
	mat(kit, KIND_METAL);
	kit.rod(last, lamp + vec3(0, 0.2f, 0), 0.014f, 0.014f, iron, 4);
	kit.cone(lamp + vec3(0, 0.13f, 0), 0.17f, 0.11f, iron, 8);
	kit.cylinder(lamp - vec3(0, 0.17f, 0), 0.14f, 0.12f, 0.05f, iron, 8);
	for (int i = 0; i < 4; ++i) {
		const vec3 out = 0.125f * out_at(PI * (0.25f + 0.5f * float(i)));
		kit.rod(lamp + out - vec3(0, 0.14f, 0), lamp + out + vec3(0, 0.14f, 0), 0.013f, 0.013f, iron, 4);
	}
	mat(kit, KIND_GLOW);
	kit.cylinder(lamp - vec3(0, 0.12f, 0), 0.11f, 0.11f, 0.25f, "ffc766", 8);
}

// So thin that one simply walks round it.
static void lampion_pole(MeshKit& kit) {
	mat(kit, KIND_STONE);
	for (int i = 0; i < 4; ++i)
		kit.blob(out_at(1.6f * float(i)) * 0.12f + vec3(0, 0.04f, 0), {0.11f, 0.09f, 0.1f}, "b3ac9c", 0.2f, 6, 4);
	mat(kit, KIND_WOOD);
	kit.cylinder({0, 0, 0}, 0.055f, 0.042f, 2.8f, "a9835a", 7);
	for (const float y: {0.5f, 2.1f}) kit.cylinder({0, y, 0}, 0.058f, 0.056f, 0.16f, "f0e6d0", 7, false);
	mat(kit, KIND_GLAZE);
	kit.sphere({0, 2.84f, 0}, 0.085f, "f0b93c", 8, 5);
}

// From one pole to the next, CHAIN tiles along x; its lowest lampion is at its place.
static void lampion_chain(MeshKit& kit) {
	constexpr Colour PAPER[] = {"e2564b", "f4a03c", "f5d46d", "5fa8a0"};
	constexpr int PARTS = 12;
	constexpr float HANGS = 0.78f;  // below its ends
	const auto line = [](float part) {
		return vec3(LAMPION_CHAIN * (part - 0.5f), HANGS - 0.36f * std::sin(PI * part), 0);
	};
	for (int i = 0; i < PARTS; ++i) {
		const vec3 from = line(float(i) / PARTS), to = line(float(i + 1) / PARTS);
		mat(kit, KIND_CLOTH);
		kit.rod(from, to, 0.016f, 0.016f, "6b5a48", 3);
		if (i % 4 == 1 || i % 4 == 2) continue;  // there the lampions hang
		const vec3 tip = 0.5f * (from + to) - vec3(0, 0.24f, 0);
		for (const float side: {-1.f, 1.f}) tri_facing(kit, from, to, tip, PAPER[(i * 3 + 1) % 4], {0, 0.3f, side});
	}
	for (int i = 0; i < 3; ++i) {
		const vec3 at = line((4.f * float(i) + 2) / PARTS) - vec3(0, 0.23f, 0);
		mat(kit, KIND_GLOW);
		kit.sphere(at, {0.17f, 0.18f, 0.17f}, PAPER[i], 10, 6);
		mat(kit, KIND_WOOD);
		for (const float end: {-0.17f, 0.15f}) kit.cylinder(at + vec3(0, end, 0), 0.07f, 0.07f, 0.03f, "5a4636", 7);
	}
}

static void lantern_string(MeshKit& kit, const ModelParams& params) {
	constexpr Colour PAPER[] = {"e2665b", "f4a963", "f5d46d", "ef8f95"};
	const int lanterns = std::max(2, params.len.value_or(4)), parts = 2 * lanterns;
	const float half = float(lanterns) / 2 - 0.25f, thick = line_thickness(kit);
	kit.kind = KIND_WOOD;
	for (const float x: {-half, half}) {
		kit.cylinder({x, 0, 0}, 0.07f, 0.06f, 2.6f, TIMBER, 6);
		kit.cone({x, 2.6f, 0}, 0.09f, 0.12f, TIMBER.darkened(0.1f), 6);
	}
	const auto point = [&](int j) {
		const float part = float(j) / float(parts);
		return vec3(-half + 2 * half * part, 2.5f - 0.38f * std::sin(PI * part), 0);
	};
	for (int j = 1; j <= parts; ++j) {
		kit.kind = KIND_CLOTH;
		kit.rod(point(j - 1), point(j), thick, thick, ROPE, 3);
		if (j % 2 == 0 || j == parts) continue;
		const vec3 below = point(j) - vec3(0, 0.2f, 0);
		kit.kind = KIND_GLOW;
		kit.sphere(below, {0.13f, 0.16f, 0.13f}, PAPER[j / 2 % 4], 8, 5);
		kit.kind = KIND_METAL;
		kit.cylinder(point(j) - vec3(0, 0.06f, 0), 0.05f, 0.05f, 0.05f, IRON, 6);
		kit.mark("light", below);
	}
}

static constexpr PropModels::Recipe props[] = {
	{"way_lantern", way_lantern,
		{.height = 0.43f, .foot_shade = true, .bulk = Bulk::small, .snow = {0.075f, 0.3f}, .light = {1.8f, 0.66f}}},
	{"lantern_crook", always_same<lantern_crook>, {.height = 1.71f, .bulk = Bulk::small, .light = {2.4f}}},
	{"lampion_pole", always_same<lampion_pole>, {.height = 2.93f, .light = {1.9f, 0.5f}}},
	{"lampion_chain", always_same<lampion_chain>, {.w = 3, .height = 0.8f}},
};
constinit const PropModels::Family PropModels::LANTERNS = props;

static constexpr BuildingModels::Recipe fixtures[] = {
	{"lamp_post", lamp_post},
	{.id = "lantern_string", .draw = lantern_string, .slim = true},
};
constinit const BuildingModels::Family BuildingModels::LAMPS = fixtures;
