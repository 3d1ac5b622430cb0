/*
 * Finds where low heaps of sand or turf lie against things, and builds the one shape they share.
 * Drifts::against() hands the places of near props and of buildings to Heaps::beside(), which
 * looks each up in HEAPS and keeps a matrix for every heap whose ground fits. These matrices
 * stretch the shape from mound(), so both need the same value of sandy.
 */
#include "world/land/drifts.h"

#include "base/ground.h"
#include "engine/drawing/mesh_kit.h"
#include "models/model_cache.h"
#include "world/land/ground.h"

#include <cmath>

namespace {
// In the frame of the thing. Soft shade reaches as high: see FootShade.
struct Heap {
	std::string_view thing;
	// The second number runs along z, not up.
	vec2 at;
	vec3 radii;
	float yaw = 0;
};
constexpr Heap HEAPS[] = {{"drift_log", {-0.72f, 0.1f}, {0.62f, 0.09f, 0.36f}, 0.1f},
	{"drift_log", {0.34f, 0.16f}, {0.6f, 0.07f, 0.32f}, -0.2f},
	{"old_anchor", {0.5f, -0.06f}, {0.72f, 0.09f, 0.5f}, 0.3f},
	{"old_anchor", {-0.5f, 0.2f}, {0.5f, 0.06f, 0.3f}, -0.2f}, {"old_wheel", {0.3f, 0.34f}, {0.7f, 0.09f, 0.5f}, 0.5f},
	{"mossy_log", {-0.62f, 0.14f}, {0.85f, 0.09f, 0.42f}, 0}, {"mossy_log", {0.7f, 0.02f}, {0.7f, 0.08f, 0.4f}, 0},
	{"rest_log", {-0.5f, 0}, {0.5f, 0.06f, 0.42f}, 0}, {"rest_log", {0.5f, 0}, {0.5f, 0.06f, 0.42f}, 0},
	{"cairn", {0, 0}, {0.72f, 0.07f, 0.6f}, 0}, {"meadow_rock", {0, 0.04f}, {0.78f, 0.08f, 0.68f}, 0},
	{"rowboat", {0.1f, 0.46f}, {1.3f, 0.09f, 0.36f}, 0}, {"rowboat", {1.35f, 0.2f}, {0.5f, 0.08f, 0.4f}, 0.4f},
	{"lighthouse", {-0.9f, 1.1f}, {0.8f, 0.09f, 0.5f}, 0.4f}, {"lighthouse", {1.1f, 0.9f}, {0.8f, 0.09f, 0.5f}, -0.6f}};

class Heaps {
public:
	Heaps(const Terrain& terrain, bool of_sand) : land(terrain), sandy(of_sand) {}

	void beside(std::string_view thing, const mat4& at) {
		for (const Heap& heap: HEAPS) {
			if (heap.thing != thing) continue;
			const vec3 middle = apply(at, {heap.at.x, 0, heap.at.y}), along = glm::normalize(vec3(at[0].x, 0, at[0].z));
			// A turn about y takes the x axis to (cos, 0, -sin), hence the minus.
			const float size = glm::length(vec3(at[0])), yaw = std::atan2(-along.z, along.x) + heap.yaw;
			// The ground is looked up below the middle of the heap, not of the thing: at the edge
			// of a beach one thing can have a heap of sand and another of turf.
			const Tile tile = tile_at(middle);
			const GroundLook look = Ground::look(land.def, land.ground(tile.col, tile.row), {});
			if (land.low(tile.col, tile.row) || (look.kind == GroundLook::sand) != sandy) continue;
			if (!sandy && (look.kind != GroundLook::natural || look.grass < 1)) continue;
			// Large things get wider heaps but no higher ones: at size 2 a height of 0.09 stays
			// 0.09, at size 0.5 it becomes 0.045.
			const vec3 radii = heap.radii * vec3(size, std::min(size, 1.f), size);
			made.push_back(placed({middle.x, LIFT, middle.z}, yaw) * glm::scale(mat4(1), radii));
		}
	}

	std::vector<mat4> made;

private:
	static constexpr float LIFT = 0.003f;  // above the flat land
	const Terrain& land;
	bool sandy;
};

void rise(MeshKit& kit, GroundLook::Kind kind, Colour colour) {
	constexpr int SPOKES = 16;
	// From the middle to the rim. The normal leans outward by steep, which is 0 at the rim, so the
	// edge is lit like level land.
	constexpr struct {
		float out, high, steep;
	} rings[] = {{0, 1, 0}, {0.3f, 0.84f, 1}, {0.55f, 0.5f, 1.5f}, {0.8f, 0.14f, 1}, {1, 0, 0}};
	const auto point = [&](ivec2 at) {
		// The remainder takes spoke 16 back to 0, so the last side meets the first exactly.
		const float turn = 2 * PI * float(at.y % SPOKES) / SPOKES, uneven = 1 + 0.09f * std::sin(3 * turn + 1);
		return vec3(std::cos(turn), 0, std::sin(turn)) * (uneven * rings[at.x].out) + vec3(0, rings[at.x].high, 0);
	};
	const auto normal = [&](ivec2 at) {
		const float turn = 2 * PI * float(at.y % SPOKES) / SPOKES, steep = rings[at.x].steep;
		return glm::normalize(vec3(steep * std::cos(turn), 1, steep * std::sin(turn)));
	};
	const auto skin = [&](ivec2 a, ivec2 b, ivec2 c) {
		kit.tri_smooth(point(a), point(b), point(c), normal(a), normal(b), normal(c), colour);
	};
	kit.kind = kind;
	for (int ring = 0; ring + 1 < int(std::size(rings)); ++ring)
		for (int side = 0; side < SPOKES; ++side) {
			// On ring 0 all points are the same, so this triangle would have no area.
			if (ring) skin({ring, side}, {ring, side + 1}, {ring + 1, side + 1});
			skin({ring, side}, {ring + 1, side + 1}, {ring + 1, side});
		}
}
}

const ModelRef& Drifts::mound(bool sandy) {
	static const ModelRef sand = std::make_shared<Model>(
							  [](MeshKit&kit) { rise(kit, GroundLook::sand, Colour("dcc48e").faded(0)); }),
						  turf = std::make_shared<Model>([](MeshKit&kit) { rise(kit, GroundLook::natural, "8a6a45"); });
	return sandy ? sand : turf;
}

std::vector<mat4> Drifts::against(const Terrain& terrain, const std::vector<Scatter::Group>& things, bool sandy) {
	Heaps heaps(terrain, sandy);
	if (terrain.def.kind != MapKind::outdoor || terrain.def.tillable) return {};
	for (const Scatter::Group& group: things)
		if (!group.far)
			for (const mat4& at: group.places) heaps.beside(group.prop, at);
	for (const Building& one: terrain.def.buildings) heaps.beside(one.id, placed(ModelCache::foot_of(one)));
	// As a member, made would be copied here without the move.
	return std::move(heaps.made);
}
