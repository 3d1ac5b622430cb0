// The rocks of the land: one sees them exactly where one can't walk.
#include "world/land/cliffs.h"

#include <doctest/doctest.h>

#include <cmath>
#include <set>

static bool covers(const vec3 (&corner)[3], vec2 at) {
	float sides[3];
	for (int i = 0; i < 3; ++i) {
		const vec3 from = corner[i], to = corner[(i + 1) % 3];
		sides[i] = (to.x - from.x) * (at.y - from.z) - (to.z - from.z) * (at.x - from.x);
	}
	return std::min({sides[0], sides[1], sides[2]}) >= 0 || std::max({sides[0], sides[1], sides[2]}) <= 0;
}

TEST_CASE("each tile of rock is covered, and no other") {
	for (const std::string_view id: {"farm", "beach", "mountain"}) {
		CAPTURE(id);
		const auto def = Maps::get_def(std::string(id), {.bridge_quarry = true});
		const Terrain land(*def);
		std::set<std::pair<int, int>> covered;  // by its middle, higher than a step
		for (const ModelRef& part: Cliffs(land).models()) {
			const MeshData& mesh = part->data();
			for (size_t i = 0; i < mesh.indices.size(); i += 3) {
				vec3 corner[3];
				Box box;
				for (size_t j = 0; j < 3; ++j) box.add(corner[j] = mesh.vertices[mesh.indices[i + j]].position);
				for (int row = int(std::floor(box.low.z)); float(row) < box.high.z; ++row)
					for (int col = int(std::floor(box.low.x)); float(col) < box.high.x; ++col)
						if (box.high.y > 0.25f && covers(corner, vec2(col, row) + 0.5f)) covered.insert({col, row});
			}
		}
		for (int row = 0; row < def->height; ++row)
			for (int col = 0; col < def->width; ++col) {
				CAPTURE(col);
				CAPTURE(row);
				const bool rock = land.at(col, row) == '#', seen = covered.count({col, row}) > 0;
				if (rock != seen) CHECK((rock ? seen : Maps::base_solid(*def, {col, row})));
			}
	}
}
