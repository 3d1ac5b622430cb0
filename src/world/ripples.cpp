#include "world/ripples.h"

#include "base/ground.h"
#include "engine/mesh_kit.h"

#include <cmath>

namespace {
constexpr float REACH = 0.8f;    // of the rings, in tiles; shaders/ripples.glsl lets them fade within it
constexpr float LOWEST = 0.05f;  // above the water: what lies below makes no ring

// The numbers are told in shaders/ripples.glsl.
Copies::Copy ripple(const Ground::Standing& thing) {
	vec3 half = (thing.body.high - thing.body.low) / 2.f, middle = thing.body.low + half;
	for (const int axis: {0, 2})  // what sticks out on one side, as the rope of a boat, is not in the water
		if (thing.body.low[axis] < 0 && thing.body.high[axis] > 0)
			half[axis] = std::min(thing.body.high[axis], -thing.body.low[axis]), middle[axis] = 0;
	const vec3 foot = apply(thing.at, {middle.x, thing.body.low.y, middle.z}), along(thing.at[0]), aside(thing.at[2]);
	const float top = apply(thing.at, {middle.x, thing.body.high.y, middle.z}).y;
	const float tall = std::clamp(top - Terrain::WATER, 0.f, 1.1f);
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
	const Terrain& terrain, const std::vector<Ground::Standing>& things, const TilePieces::Pieces& decks) {
	std::vector<Copies::Copy> made;
	for (const Ground::Standing& one: things) made.push_back(ripple(one));
	for (const TilePieces::Piece& piece: decks) {
		const Box body = piece.model->bounds();
		if (body.low.y > Terrain::WATER - 0.3f) continue;
		for (const Copies::Copy& copy: piece.copies) made.push_back(ripple({copy.at, body}));
	}
	std::erase_if(made, [&](const Copies::Copy& one) {
		const Tile tile = tile_at(vec3(one.at[3]));
		return one.own.z < LOWEST || !terrain.low(tile.col, tile.row);
	});
	return made;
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
