#include "world/fallback_models.h"

#include "base/log.h"
#include "base/rng.h"
#include "maps/footprints.h"
#include "world/models/prop_models.h"

#include <cmath>
#include <set>

static void done(MeshKit& kit) { kit.kind = KIND_PLAIN, kit.sway = 0; }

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
		if (!fixture(kit, id, 0.9f * w, 0.9f * d)) box(kit, 0.7f * w, 0.7f * d, 0.7f, "a08060");
		return done(kit);
	}
	std::optional<float> door;
	if (const int column = FOOTPRINTS[id].door; column >= 0) door = float(column) + 0.5f - w / 2;
	constexpr Colour roofs[] = {"a95f42", "5f6d82", "7b5a40", "6f8a6a", "b07a4a"};
	house(kit, {0.92f * w, 2.6f, 0.92f * d}, "d8c9a6", roofs[text_hash(id) % std::size(roofs)], door);
}

static void rock(MeshKit& kit, std::string_view id) {
	constexpr float s = 0.45f;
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

// A tree of a kind that nobody knows grows up as an oak or an apple tree.
static std::string known_tree(std::string_view id) {
	const char last = id.empty() ? '4' : id.back();
	const std::string stage(1, last >= '0' && last <= '4' ? last : '4');
	return id.starts_with("tree_")            ? "tree_oak_" + stage
		   : id.starts_with("fruit_tree_")    ? "fruit_tree_apple_" + stage
		   : id.starts_with("fruit_cluster_") ? "fruit_cluster_apple"
		   : id.starts_with("stump_")         ? "stump_oak"
											  : "";
}

static void report(std::string_view id) {
	static std::set<std::string, std::less<>> told;  // a recipe runs for each version of its model
	if (told.emplace(id).second) Log::warn("PropModels: unknown prop id '{}'", id);
}

void Fallback::prop(MeshKit& kit, std::string_view id, const ModelParams& params) {
	if (const std::string tree = known_tree(id); !tree.empty()) return PropModels::build(kit, tree, params);
	if (id.starts_with("ore_") || id.find("rock") != id.npos) {
		rock(kit, id);
	} else {
		const float w = std::max(0.5f, 0.9f * float(params.w.value_or(1))),
					d = std::max(0.5f, 0.9f * float(params.d.value_or(1)));
		if (!fixture(kit, id, w, d)) report(id), box(kit, w, d);
	}
	done(kit);
}
