/*
 * Gives buildings and props without a recipe a rough look, trying the closest likeness first. A
 * prop becomes a known tree, else a rock, else a fixture by a word in its id, and at last a plain
 * box with one warning. A building goes straight to the fixtures.
 */
#include "world/fallback_models.h"

#include "base/log.h"
#include "world/models/prop_models.h"

#include <cmath>
#include <set>

// Kind and sway stay set in the kit, so they are put back for whoever draws next.
static void done(MeshKit& kit) { kit.kind = KIND_PLAIN, kit.sway = 0; }

void Fallback::box(MeshKit& kit, float w, float d, float h, Colour colour) {
	kit.kind = KIND_WOOD;
	kit.box({0, h / 2, 0}, {w, h, d}, colour);
	done(kit);
}

void Fallback::building(MeshKit& kit, std::string_view id, Tile size) {
	const float w = float(size.col), d = float(size.row);
	if (!fixture(kit, id, 0.9f * w, 0.9f * d)) box(kit, 0.7f * w, 0.7f * d, 0.7f, "a08060");
	done(kit);
}

static void rock(MeshKit& kit, std::string_view id) {
	constexpr float s = 0.45f;
	kit.kind = KIND_STONE;
	kit.blob({0, 0.45f * s, 0}, {0.6f * s, 0.5f * s, 0.55f * s}, "9a968a", 0.15f);
	if (!id.starts_with("ore_")) return;
	// An ore with no colour here gets white lumps.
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
	// The stage is the last character if that is 0 to 4, otherwise 4: "tree_x_2" becomes
	// "tree_oak_2", "tree_x" becomes "tree_oak_4".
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
	// This has to come before the fixtures. The ids made by known_tree() must have recipes of
	// their own.
	if (const std::string tree = known_tree(id); !tree.empty()) return PropModels::build(kit, tree, params);
	if (id.starts_with("ore_") || id.find("rock") != id.npos) {
		rock(kit, id);
	} else {
		// A missing size counts as one tile, and nothing gets narrower than half a tile.
		const float w = std::max(0.5f, 0.9f * float(params.w.value_or(1))),
					d = std::max(0.5f, 0.9f * float(params.d.value_or(1)));
		if (!fixture(kit, id, w, d)) report(id), box(kit, w, d);
	}
	done(kit);
}
