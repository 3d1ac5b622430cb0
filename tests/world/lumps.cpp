#include "world/creatures/lumps.h"

#include <doctest/doctest.h>

#include <map>

// Two that melt together, and a thin one that leaves them.
static Lumps body() {
	Lumps lumps;
	lumps.add({.at = {0, 0.4f, 0}, .radii = {0.2f, 0.18f, 0.3f}});
	lumps.add({.at = {0, 0.6f, 0.25f}, .radii = vec3(0.15f), .turn = pitched(0.5f)});
	lumps.add({.at = {0.1f, 0.35f, 0}, .radii = vec3(0.06f), .to = vec3(0.14f, 0, 0.05f), .end = 0.04f});
	return lumps;
}

TEST_CASE("a skin has no hole, faces outward and lies where its lumps end, as far as it was asked to") {
	const Lumps lumps = body();
	size_t before = 0;
	for (const vec2 exact: {vec2(0.03f, 0.01f), vec2(0.02f, 0.003f), vec2(0.02f, 0)}) {
		const Skin skin = lumps.skin(exact.x, exact.y);
		INFO(exact.x, " ", exact.y);
		std::map<std::pair<uint32_t, uint32_t>, int> edges;
		float farthest = 0;
		int inward = 0;
		for (size_t i = 0; i < skin.corners.size(); i += 3) {
			vec3 corner[3], middle(0);
			for (size_t j = 0; j < 3; ++j) {
				++edges[{skin.corners[i + j], skin.corners[i + (j + 1) % 3]}];
				corner[j] = skin.points[skin.corners[i + j]];
				middle += corner[j] / 3.f;
			}
			farthest = std::max(farthest, std::abs(lumps.off(middle)));
			inward += glm::dot(glm::cross(corner[1] - corner[0], corner[2] - corner[0]), lumps.slope(middle)) < 0;
		}
		int open = 0;
		for (const auto& [edge, count]: edges) open += count != 1 || !edges.count({edge.second, edge.first});
		CHECK(open == 0);
		CHECK(inward == 0);
		CHECK(farthest < 1.5f * exact.y + 0.004f);
		CHECK(skin.corners.size() > before);
		before = skin.corners.size();
	}
}

TEST_CASE("the point of a skin next to another lies on it") {
	const Lumps lumps = body();
	for (const vec3 near: {vec3(0.2f, 0.45f, 0.1f), vec3(0, 0.75f, 0.3f), vec3(0.1f, 0.1f, 0.1f)})
		CHECK(std::abs(lumps.off(lumps.settled(near))) < 0.001f);
	const vec3 front = lumps.on({0, 0.6f, 0.25f}, {0, 0, 1});
	CHECK(front.z > 0.38f);
	CHECK(front.z < 0.42f);
}
