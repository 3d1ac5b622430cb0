#pragma once
// The game looks down on its land, which may be flat. Where a picture looks along it, what the snow has gone through has a
// real height: heaps, hollows and the prints of boots, in the ground's own material.
//
//   raise_land(scene, {27, 22}, {34, 28}, [](vec2 at) { return 0.05f * std::sin(at.x); });
#include "engine/mesh.h"
#include "engine/shapes.h"

#include <cmath>
#include <functional>

using Heights = std::function<float(vec2 at)>;  // in tiles; 0 along the border

inline void raise_land(Object& scene, vec2 low, vec2 high, const Heights& height, float pace = 0.045f) {
	Shape* const ground = dynamic_cast<Shape*>(scene.find("ground"));
	if (!ground) return;
	const MeshData& flat = ground->model->data(Detail::full);
	MeshData made = flat;
	made.indices.clear();
	const auto normal_at = [&](vec2 at) {
		constexpr float NEAR = 0.02f;
		return glm::normalize(vec3(height(at - vec2(NEAR, 0)) - height(at + vec2(NEAR, 0)), 2 * NEAR,
			height(at - vec2(0, NEAR)) - height(at + vec2(0, NEAR))));
	};
	for (size_t i = 0; i + 2 < flat.indices.size(); i += 3) {
		const Vertex* corner[3];
		Box box;
		for (size_t k = 0; k < 3; ++k) {
			corner[k] = &flat.vertices[flat.indices[i + k]];
			box.add(corner[k]->position);
		}
		if (box.high.x < low.x || box.low.x > high.x || box.high.z < low.y || box.low.z > high.y) {
			for (size_t k = 0; k < 3; ++k) made.indices.push_back(flat.indices[i + k]);
			continue;
		}
		const vec3 size = box.high - box.low;
		const int parts = std::max(int(std::ceil(std::max(size.x, size.z) / pace)), 1);
		const auto first = uint32_t(made.vertices.size());
		const auto index = [&](int a, int b) { return first + uint32_t(a * (a + 1) / 2 + b); };
		for (int a = 0; a <= parts; ++a)
			for (int b = 0; b <= a; ++b) {
				const float w[] = {1 - float(a) / float(parts), float(a - b) / float(parts), float(b) / float(parts)};
				Vertex one = *corner[0];
				const auto mixed = [&](auto part) {
					return w[0] * float(corner[0]->*part) + w[1] * float(corner[1]->*part) +
						   w[2] * float(corner[2]->*part);
				};
				one.position = w[0] * corner[0]->position + w[1] * corner[1]->position + w[2] * corner[2]->position;
				for (uint8_t Vertex::*part: {&Vertex::r, &Vertex::g, &Vertex::b, &Vertex::a, &Vertex::sway})
					one.*part = uint8_t(std::lround(mixed(part)));
				const vec2 at(one.position.x, one.position.z);
				one.position.y += height(at);
				one.normal = pack_normal(normal_at(at), back_of(one.normal));
				made.vertices.push_back(one);
			}
		for (int a = 0; a < parts; ++a)
			for (int b = 0; b <= a; ++b) {
				for (const uint32_t each: {index(a, b), index(a + 1, b), index(a + 1, b + 1)})
					made.indices.push_back(each);
				if (b == a) continue;
				for (const uint32_t each: {index(a, b), index(a + 1, b + 1), index(a, b + 1)})
					made.indices.push_back(each);
			}
	}
	ground->model = std::make_shared<Model>(std::move(made));
}

// How far it is to the middle of a way with two ends and a bend.
inline float beside_way(vec2 from, vec2 bent, vec2 to, vec2 at) {
	float nearest = 1e9f;
	vec2 last = from;
	for (int i = 1; i <= 14; ++i) {
		const float t = float(i) / 14;
		const vec2 next = glm::mix(glm::mix(from, bent, t), glm::mix(bent, to, t), t), way = next - last;
		const float part = glm::clamp(glm::dot(at - last, way) / glm::dot(way, way), 0.f, 1.f);
		nearest = std::min(nearest, glm::distance(at, last + part * way));
		last = next;
	}
	return nearest;
}
