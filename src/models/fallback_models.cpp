/*
 * Stands in for models that have no recipe: an unknown tree is renamed to a known kind and built
 * by PropModels, while other props, and buildings, become a wooden box and a warning. After a box
 * the kit's kind and sway are reset, so that later shapes are not wood.
 */
#include "models/fallback_models.h"

#include "base/log.h"
#include "models/prop_models.h"

#include <set>

static void done(MeshKit& kit) {
	kit.kind = KIND_PLAIN;
	kit.sway = 0;
}

void Fallback::box(MeshKit& kit, float w, float d, float h, Colour colour) {
	kit.kind = KIND_WOOD;
	kit.box({0, h / 2, 0}, {w, h, d}, colour);
	done(kit);
}

static void report(std::string_view id) {
	static std::set<std::string, std::less<>> told;  // a recipe runs for each version of its model
	if (told.emplace(id).second) Log::warn("nobody draws '{}'", id);
}

void Fallback::building(MeshKit& kit, std::string_view id, Tile size) {
	report(id);
	box(kit, 0.7f * float(size.col), 0.7f * float(size.row), 0.7f, "a08060");
}

std::string Fallback::known_tree(std::string_view id) {
	// A last character from 0 to 4 is the stage, and anything else counts as 4: tree_pine_2
	// becomes tree_oak_2, and tree_pine becomes tree_oak_4.
	const char last = id.empty() ? '4' : id.back();
	const std::string stage(1, last >= '0' && last <= '4' ? last : '4');
	return id.starts_with("tree_")            ? "tree_oak_" + stage
		   : id.starts_with("fruit_tree_")    ? "fruit_tree_apple_" + stage
		   : id.starts_with("fruit_cluster_") ? "fruit_cluster_apple"
		   : id.starts_with("stump_")         ? "stump_oak"
											  : "";
}

void Fallback::prop(MeshKit& kit, std::string_view id, const ModelParams& params) {
	if (const std::string tree = known_tree(id); !tree.empty()) return PropModels::build(kit, tree, params);
	report(id);
	// A side that is not told counts as 1 and gives 0.9; a side of 0 still gives 0.5.
	const auto side = [](std::optional<int> told) { return std::max(0.5f, 0.9f * float(told.value_or(1))); };
	box(kit, side(params.w), side(params.d));
}
