#pragma once
// What must hold for every model, whatever it shows.
#include "engine/drawing/mesh_kit.h"

#include <doctest/doctest.h>

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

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
	kit.kind = again.kind = KIND_METAL;
	kit.sway = again.sway = 0.5f;
	build(kit), build(again);
	CHECK(kit.vertex_count() > 0);
	CHECK(finite(kit));
	CHECK(same(kit, again));
	CHECK(kit.kind == KIND_METAL);
	CHECK(kit.sway == 0.5f);
	CHECK(kit.xform == mat4(1));
	return kit.bounds();
}

// The pieces of a model, joined where their boxes touch.
class Joined {
public:
	explicit Joined(const MeshKit& kit) {
		std::map<std::array<float, 3>, size_t> piece_at;
		std::vector<size_t> piece_of;
		for (size_t i = 0; i < kit.corners.size(); ++i) {
			const vec3 p = kit.corners[i].position;
			if (i % 3 == 0) add();
			piece_of.push_back(leader.size() - 1);
			join(piece_at.try_emplace({p.x, p.y, p.z}, piece_of.back()).first->second, piece_of.back());
		}
		std::map<size_t, Box> pieces;
		for (size_t i = 0; i < kit.corners.size(); ++i) pieces[find(piece_of[i])].add(kit.corners[i].position);
		for (const auto& [a, box]: pieces)
			for (const auto& [b, other]: pieces)
				if (a < b && touch(box, other)) join(a, b);
		for (const auto& [piece, box]: pieces) groups[find(piece)].add(box);
	}
	std::map<size_t, Box> groups;

private:
	static bool touch(const Box& a, const Box& b) {
		const vec3 gap = glm::max(a.low - b.high, b.low - a.high);
		return std::max({gap.x, gap.y, gap.z}) < 0.012f;
	}
	void add() { leader.push_back(leader.size()); }
	size_t find(size_t piece) {
		while (leader[piece] != piece) piece = leader[piece] = leader[leader[piece]];
		return piece;
	}
	void join(size_t a, size_t b) { leader[find(b)] = find(a); }

	std::vector<size_t> leader;
};

// Names the pieces that neither stand on the ground nor touch what does.
inline std::string hovering(const MeshKit& kit) {
	const Joined joined(kit);
	std::string list;
	for (const auto& [piece, box]: joined.groups)
		if (box.low.y > 0.05f && joined.groups.size() > 1)
			list += fmt::format("from {:.3f} {:.3f} {:.3f} to {:.3f} {:.3f} {:.3f}\n", box.low.x, box.low.y, box.low.z,
				box.high.x, box.high.y, box.high.z);
	return list;
}
