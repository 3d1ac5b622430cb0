#include "world/land/ripples.h"

#include "base/ground.h"
#include "engine/drawing/mesh_kit.h"
#include "models/model_cache.h"
#include "models/prop_models.h"

#include <cmath>

namespace {
constexpr float REACH = 0.8f;    // of the rings, in tiles; shaders/ripples.glsl lets them fade within it
constexpr float LOWEST = 0.05f;  // above the water: what lies below makes no ring

// The numbers are told in shaders/ripples.glsl.
Copies::Copy ripple(const mat4& at, const Box& body) {
	vec3 half = (body.high - body.low) / 2.f, middle = body.low + half;
	for (const int axis: {0, 2})  // what sticks out on one side, as the rope of a boat, is not in the water
		if (body.low[axis] < 0 && body.high[axis] > 0) {
			half[axis] = std::min(body.high[axis], -body.low[axis]);
			middle[axis] = 0;
		}
	const vec3 foot = apply(at, {middle.x, body.low.y, middle.z}), along(at[0]), aside(at[2]);
	const float top = apply(at, {middle.x, body.high.y, middle.z}).y;
	// Of a leg that stands on the bed one sees as much go on below.
	const float least = foot.y < Terrain::WATER - 0.3f && half.y > 1.5f * half.x ? 0.55f : 0;
	const float tall = std::clamp(top - Terrain::WATER, least, 1.1f);
	// Posts are as thick all the way; the more of a stone lies below, the less of it the water goes around.
	const float sunk = half.y > 1.5f * half.x ? 0 : std::clamp((Terrain::WATER - foot.y) / (top - foot.y), 0.f, 1.f);
	const float share = 0.85f * std::sqrt(1 - sunk * sunk);
	const float length = share * half.x * glm::length(along), width = share * half.z * glm::length(aside);
	const float around = std::max(length, width) + REACH;
	const mat3 size(vec3(around, 0, 0), vec3(0, 1, 0), vec3(0, 0, std::max(around, around - REACH + tall)));
	return {placed(vec3(foot.x, Terrain::WATER, foot.z), size), {length, width, tall, std::atan2(along.z, along.x)}};
}
}

std::vector<Copies::Copy> Ripples::around(
	const Terrain& terrain, const std::vector<Scatter::Group>& decoration, const TilePieces::Pieces& decks) {
	std::vector<Copies::Copy> made;
	const auto add = [&](const mat4& at, const Box& body) {
		const Copies::Copy one = ripple(at, body);
		const Tile tile = tile_at(vec3(one.at[3]));
		if (one.own.z >= LOWEST && terrain.low(tile.col, tile.row)) made.push_back(one);
	};
	for (const Scatter::Group& group: decoration) {
		if (group.far || !PropModels::info(group.prop).ripples) continue;
		for (const mat4& at: group.places) add(at, ModelCache::prop(group.prop)->bounds());
	}
	for (const Building& one: terrain.def.buildings)
		if (one.id == "dock_post") add(placed(ModelCache::foot_of(one)), ModelCache::building(one.id)->bounds());
	for (const TilePieces::Piece& piece: decks)
		if (piece.model->bounds().low.y < Terrain::WATER - 0.3f)
			for (const Copies::Copy& copy: piece.copies) add(copy.at, piece.model->bounds());
	return made;
}

void Ripples::follow(Object& swimmer, float half) {
	Shape& rings = swimmer.add<Shape>("ripples", square(), material(), false);
	rings.position.y = Terrain::WATER - swimmer.position.y;
	rings.scale = vec3(half + REACH, 1, half + REACH);
	rings.own = {half, half, half, 0};
}

const ModelRef& Ripples::square() {
	static const ModelRef model = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-1, 0, 1}, {1, 0, 1}, {1, 0, -1}, {-1, 0, -1}, {});
	});
	return model;
}

const MaterialRef& Ripples::material() {
	static const MaterialRef material = std::make_shared<Material>("ripples", Blend::over, -9);
	return material;
}
