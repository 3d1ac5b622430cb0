#pragma once
// What must hold for every model, whatever it shows.
#include "engine/mesh_kit.h"

#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>

inline bool finite(const MeshKit& kit) {
	for (const MeshKit::Corner& corner: kit.corners)
		if (!std::isfinite(corner.position.x + corner.position.y + corner.position.z + corner.normal.x)) return false;
	return true;
}

inline bool same(const MeshKit& a, const MeshKit& b) {
	return std::equal(a.corners.begin(), a.corners.end(), b.corners.begin(), b.corners.end(),
		[](const MeshKit::Corner& x, const MeshKit::Corner& y) {
			return x.position == y.position && x.colour == y.colour && x.kind == y.kind;
		});
}

// Draws it twice: there is something, it is the same again, and the kit is left as it was.
template <class Build> Box check_model(const Build& build) {
	MeshKit kit, again;
	kit.kind = again.kind = KIND_METAL, kit.sway = again.sway = 0.5f;
	build(kit), build(again);
	CHECK_FALSE(kit.is_empty());
	CHECK(finite(kit));
	CHECK(same(kit, again));
	CHECK(kit.kind == KIND_METAL);
	CHECK(kit.sway == 0.5f);
	CHECK(kit.xform == mat4(1));
	return kit.bounds();
}
