#include "world/fallback_models.h"

#include "base/rng.h"
#include "maps/footprints.h"

#include <cmath>

static constexpr Colour GREENS[] = {"5f8f45", "6c9a4b", "4f7f3f"};

static void done(MeshKit& kit) { kit.kind = KIND_PLAIN, kit.sway = 0; }

void Fallback::tree(MeshKit& kit, int variant) {
	kit.kind = KIND_WOOD;
	kit.cylinder({}, 0.24f, 0.16f, 1.9f, "7a5a3e", 7);
	kit.kind = KIND_FOLIAGE;
	if (variant % 3 == 2) {
		for (int i = 0; i < 4; ++i) {
			kit.sway = 0.15f + 0.12f * float(i);
			kit.cone({0, 1.1f + 0.75f * float(i), 0}, 1.25f - 0.24f * float(i), 1.3f, GREENS[i % 3].darkened(0.05f), 8);
		}
		return done(kit);
	}
	kit.sway = 0.35f;
	for (int i = 0; i < 6; ++i) {
		const float a = 2.4f * float(i);
		kit.blob({0.7f * std::sin(a), 2.3f + 0.35f * float(i % 3), 0.6f * std::cos(a)}, {0.85f, 0.75f, 0.8f},
			GREENS[(i + variant) % 3], 0.14f);
	}
	kit.sway = 0.5f;
	kit.blob({0, 3.1f, 0}, {0.95f, 0.8f, 0.9f}, GREENS[variant % 3].lightened(0.05f), 0.12f);
	done(kit);
}

void Fallback::canopy(MeshKit& kit) {
	kit.kind = KIND_FOLIAGE, kit.sway = 0.25f;
	kit.blob({0, 2.6f, 0}, {1.5f, 1.1f, 1.4f}, "4a7a3c", 0.18f, 8, 4);
	done(kit);
}

void Fallback::bush(MeshKit& kit, bool large) {
	const float s = large ? 0.75f : 0.5f;
	kit.kind = KIND_FOLIAGE, kit.sway = 0.25f;
	kit.blob({0, 0.7f * s, 0}, {s, 0.8f * s, 0.9f * s}, "5b8c46", 0.16f);
	kit.blob({0.4f * s, 0.55f * s, 0.2f * s}, vec3(0.6f * s), "6a9a4f", 0.16f);
	done(kit);
}

void Fallback::grass_tuft(MeshKit& kit) {
	kit.kind = KIND_GRASS;
	for (int i = 0; i < 5; ++i) {
		const float a = 1.26f * float(i), s = std::sin(a), c = std::cos(a);
		const vec3 foot(0.12f * s, 0, 0.12f * c), tip = foot + vec3(0.1f * s, 0.35f + 0.1f * float(i % 2), 0.1f * c);
		const vec3 half = vec3(c, 0, -s) * 0.05f;
		kit.tri(foot - half, foot + half, tip, "6e9a4a"), kit.tri(foot + half, foot - half, tip, "5e8a40");
	}
	done(kit);
}

void Fallback::box(MeshKit& kit, float w, float d, float h, Colour colour) {
	kit.kind = KIND_WOOD;
	kit.box({0, h / 2, 0}, {w, h, d}, colour);
	done(kit);
}

void Fallback::house(MeshKit& kit, vec3 size, Colour wall, Colour roof, std::optional<float> door) {
	const Colour beam = wall.darkened(0.5f);
	const float front = size.z / 2;
	kit.kind = KIND_PLASTER;
	kit.box({0, size.y / 2, 0}, size, wall);
	for (const float side: {1.f, -1.f}) {
		kit.push_at({0, size.y, side * front}, side > 0 ? 0 : PI);
		kit.gable_end({}, size.x, 0.45f * size.y, wall), kit.pop();
	}
	kit.kind = KIND_SNOWCAP;
	kit.gable_roof({0, size.y, 0}, size.x, size.z, 0.45f * size.y, roof, 0.15f, 0.1f);
	kit.kind = KIND_STONE;
	kit.box({0, 0.12f, 0}, {size.x + 0.12f, 0.24f, size.z + 0.12f}, "a39a8a");
	kit.kind = KIND_WOOD;
	for (const float side: {-0.5f, 0.5f}) kit.box({side * size.x, size.y / 2, front}, {0.16f, size.y, 0.16f}, beam);
	if (door) kit.box({*door, 0.85f, front}, {0.85f, 1.7f, 0.14f}, beam.darkened(0.2f));
	for (float x = 1 - size.x / 2; x < size.x / 2 - 0.5f; x += 1.5f) {
		if (door && std::abs(x - *door) < 0.9f) continue;
		kit.kind = KIND_WOOD, kit.box({x, 1.35f, front}, {0.74f, 0.84f, 0.1f}, beam);
		kit.kind = KIND_GLOW, kit.box({x, 1.35f, front + 0.02f}, {0.58f, 0.68f, 0.1f}, "ffd98a");
	}
	done(kit);
}

void Fallback::building(MeshKit& kit, std::string_view id, Tile size) {
	const float w = float(size.col), d = float(size.row);
	if (size.col * size.row <= 9) {
		if (!furniture(kit, id, 0.9f * w, 0.9f * d)) box(kit, 0.7f * w, 0.7f * d, 0.7f, "a08060");
		return done(kit);
	}
	std::optional<float> door;
	if (const int column = FOOTPRINTS[id].door; column >= 0) door = float(column) + 0.5f - w / 2;
	constexpr Colour roofs[] = {"a95f42", "5f6d82", "7b5a40", "6f8a6a", "b07a4a"};
	house(kit, {0.92f * w, 2.6f, 0.92f * d}, "d8c9a6", roofs[text_hash(id) % std::size(roofs)], door);
}

// Each kind of thing by words of its id; the first that fits.
static void sapling(MeshKit& kit, int stage) {
	const float height = 0.3f + 0.3f * float(stage);
	kit.kind = KIND_FOLIAGE;
	kit.rod({}, {0, height, 0}, 0.04f, 0.02f, "7a5a3e");
	kit.blob({0, height + 0.05f, 0}, vec3(0.15f + 0.12f * float(stage)), "6c9a4b", 0.1f);
}

static void rock(MeshKit& kit, std::string_view id) {
	const float s = id == "boulder" ? 1 : 0.45f;
	kit.kind = KIND_STONE;
	kit.blob({0, 0.45f * s, 0}, {0.6f * s, 0.5f * s, 0.55f * s}, "9a968a", 0.15f);
	if (!id.starts_with("ore_")) return;
	const Colour ore = id == "ore_copper"    ? "d9803f"
					   : id == "ore_iron"    ? "d8d8e0"
					   : id == "ore_gold"    ? "f2c94c"
					   : id == "ore_iridium" ? "a66bd9"
											 : "ffffff";
	for (int i = 0; i < 4; ++i)
		kit.box({0.2f * std::sin(1.7f * float(i)), 0.35f + 0.12f * float(i % 2), 0.2f}, vec3(0.09f), ore);
}

static void log(MeshKit& kit, std::string_view id) {
	const float s = id.starts_with("big") ? 1.8f : 0.8f;
	kit.kind = KIND_WOOD;
	kit.rod({-0.3f * s, 0.08f * s, 0}, {0.3f * s, 0.1f * s, 0.05f}, 0.07f * s, 0.05f * s, "7a5a3e");
	if (id.find("stump") != id.npos) kit.cylinder({}, 0.32f * s, 0.28f * s, 0.35f * s, "7a5a3e", 8);
}

static void artifact_spot(MeshKit& kit) {
	kit.disc({0, 0.02f, 0}, 0.3f, "6b4a32", 10);
	for (int i = 0; i < 3; ++i) {
		const float x = -0.1f + 0.1f * float(i);
		kit.rod({x, 0.02f, 0}, {x, 0.16f, 0.04f}, 0.025f, 0.02f, "b86b5a");
	}
}

static void plaque(MeshKit& kit, const ModelParams& params) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.55f, 0}, {0.8f, 1.1f, 0.25f}, "8a6a4a");
	kit.kind = KIND_GLOW;
	kit.box({0, 0.8f, 0.14f}, {0.5f, 0.35f, 0.04f}, Colour::parse(params.c).value_or("9ad07a"));
}

void Fallback::prop(MeshKit& kit, std::string_view id, const ModelParams& params) {
	const auto begins = [&](std::string_view word) { return id.starts_with(word); };
	const auto has = [&](std::string_view word) { return id.find(word) != id.npos; };
	if (begins("tree_") || begins("fruit_tree_")) {
		const char last = id.back();
		const int stage = last >= '0' && last <= '9' ? last - '0' : 4;
		kit.push_at({}, 0, stage < 3 ? 1 : 0.6f + 0.1f * float(stage));
		if (stage < 3) sapling(kit, stage);
		else tree(kit, has("pine") ? 2 : 0);
		kit.pop();
	} else if (id == "canopy") {
		canopy(kit);
	} else if (begins("bush") || id == "berry_bush") {
		bush(kit, has("large"));
	} else if (id == "grass_tuft" || id == "tall_grass") {
		grass_tuft(kit);
	} else if (begins("weeds")) {
		kit.kind = KIND_FOLIAGE, kit.sway = 0.4f;
		for (int i = 0; i < 5; ++i) kit.leaf({}, 0.4f, 0.09f, "5f8f3f", 1.3f * float(i), 0.5f);
	} else if (begins("debris_stone") || begins("ore_") || has("rock") || id == "boulder") {
		rock(kit, id);
	} else if (begins("debris_twig") || has("stump") || has("log")) {
		log(kit, id);
	} else if (id == "artifact_spot") {
		artifact_spot(kit);
	} else if (id == "bundle_plaque") {
		plaque(kit, params);
	} else {
		const float w = std::max(0.5f, 0.9f * float(params.w.value_or(1))),
					d = std::max(0.5f, 0.9f * float(params.d.value_or(1)));
		if (!furniture(kit, id, w, d)) box(kit, w, d);
	}
	done(kit);
}
