/*
 * Measures how high the surface of models lies at a place, by dropping a plumb line through their
 * triangles. Both at() functions go over placed models and leave each to top_of_model, which takes
 * the place into the model's own space, asks height_at there and brings the height back to the
 * world. Zero stands for the floor, and what lies lower does not count.
 */
#include "entities/scenes/heights.h"

#include "base/ground.h"
#include "models/model_cache.h"

constexpr float AROUND = 0.12f;  // a little to each side, so that no gap between two boards counts

// The highest triangle above or below that point, which is the model's own.
static float height_at(const MeshData& mesh, vec2 point) {
	float top = 0;
	for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
		const vec3 a = mesh.vertices[mesh.indices[i]].position, b = mesh.vertices[mesh.indices[i + 1]].position,
				   c = mesh.vertices[mesh.indices[i + 2]].position;
		if (std::max({a.y, b.y, c.y}) <= top) continue;
		const vec2 ab(b.x - a.x, b.z - a.z), ac(c.x - a.x, c.z - a.z), ap(point.x - a.x, point.y - a.z);
		const float area = ab.x * ac.y - ab.y * ac.x;
		// Upright triangles, like the side of a box, are a mere line from above: there is no area
		// to divide by.
		if (std::abs(area) < 1e-6f) continue;
		const float u = (ap.x * ac.y - ap.y * ac.x) / area, v = (ab.x * ap.y - ab.y * ap.x) / area;
		// u and v are the shares of b and c. With a (0, 1, 0), b (2, 1, 0), c (0, 3, 2) and the
		// point (0.5, 0.5) both are 0.25, so the height is 1 + 0.25 * 2 = 1.5.
		if (u >= 0 && v >= 0 && u + v <= 1) top = std::max(top, a.y + u * (b.y - a.y) + v * (c.y - a.y));
	}
	return top;
}

static float top_of_model(const Model& model, const mat4& at, vec3 place) {
	float top = 0;
	for (const float dx: {-AROUND, AROUND}) {
		const vec3 own = apply(glm::inverse(at), place + vec3(dx, 0, AROUND));
		const float height = height_at(model.data(Detail::far), {own.x, own.z});
		if (height > 0) top = std::max(top, apply(at, {own.x, height, own.z}).y);
	}
	return top;
}

float Heights::at(const MapDef& def, Tile tile) {
	const vec3 place = middle(tile);
	float top = 0;
	for (const Prop& prop: def.props) {
		if (prop.wall || !TileArea{prop.tile, prop.tile + Tile{prop.w - 1, prop.h - 1}}.contains(tile)) continue;
		// Of the whole footprint, not of its first tile: two tiles wide from column 5, its middle
		// is at 6.
		const vec3 middle(
			float(prop.tile.col) + float(prop.w) / 2, float(prop.lift), float(prop.tile.row) + float(prop.h) / 2);
		top =
			std::max(top, top_of_model(*ModelCache::prop(prop), placed(middle, float(prop.yaw), float(prop.s)), place));
	}
	return top;
}

float Heights::at(const Copies& shown, vec3 place) {
	float top = 0;
	for (const Copies::Copy& copy: shown.copies()) top = std::max(top, top_of_model(*shown.model, copy.at, place));
	return top;
}
