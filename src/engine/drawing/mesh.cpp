/*
 * Packs vertices, joins meshes and makes each version of a Model when it is first asked for.
 * data() runs the recipe in a kit, or joins the same version of every part, and keeps the result;
 * measures() works from the full version, whichever one is being drawn.
 */
#include "engine/drawing/mesh.h"

#include "engine/drawing/mesh_kit.h"
#include "engine/drawing/uploaded.h"

#include <cassert>
#include <cmath>

static uint8_t to_byte(float value) { return uint8_t(glm::clamp(value, 0.f, 1.f) * 255 + 0.5f); }

void Vertex::paint(Colour colour) {
	r = to_byte(colour.r);
	g = to_byte(colour.g);
	b = to_byte(colour.b);
	a = to_byte(colour.a);
}

// Each axis becomes a ten-bit two's complement number from -511 to 511. Adding 1024.5 keeps the
// sum positive, so that the cut to int rounds to the nearest, and the mask drops the 1024 again:
// -1 gives 513, which reads back as -511.
uint32_t pack_normal(vec3 normal, Back back) {
	uint32_t packed = uint32_t(back) << 30;
	for (int i = 0; i < 3; ++i)
		packed |= (uint32_t(int(glm::clamp(normal[i], -1.f, 1.f) * 511 + 1024.5f)) & 1023) << (10 * i);
	return packed;
}

vec3 unpack_normal(uint32_t packed) {
	vec3 normal;
	// The left shift brings the field's sign bit to the top, and the signed shift back spreads it.
	for (int i = 0; i < 3; ++i) normal[i] = float(int32_t(packed << (22 - 10 * i)) >> 22) / 511;
	return normal;
}

Box MeshData::bounds() const {
	Box box;
	for (const Vertex& vertex: vertices) box.add(vertex.position);
	return box;
}

void MeshData::append(const MeshData& other, const mat4& at, int joint) {
	const uint32_t first = uint32_t(vertices.size());
	const mat3 linear(at);
	for (Vertex vertex: other.vertices) {
		const vec3 normal = linear * unpack_normal(vertex.normal);
		const float length = glm::length(normal);
		vertex.position = apply(at, vertex.position);
		vertex.normal = pack_normal(length > 0 ? normal / length : UP, back_of(vertex.normal));
		if (joint >= 0) vertex.joint = uint8_t(joint);
		vertices.push_back(vertex);
	}
	const bool mirrored = glm::determinant(linear) < 0;  // keep the fronts in front
	for (size_t i = 0; i + 2 < other.indices.size(); i += 3) {
		indices.push_back(first + other.indices[i]);
		indices.push_back(first + other.indices[i + (mirrored ? 2 : 1)]);
		indices.push_back(first + other.indices[i + (mirrored ? 1 : 2)]);
	}
	two_sided = two_sided || other.two_sided;
}

Model::Model(Recipe told, float scale) : recipe(std::move(told)), shown_at(scale) {}

Model::Model(MeshData data) { replace(std::move(data)); }

Model::Model(std::vector<Part> joined) : parts(std::move(joined)) {}

Model::~Model() = default;

void Model::replace(MeshData data) {
	assert(!told());
	measured = {data.bounds()};
	versions[0].uploaded.reset();
	versions[0].data = std::make_unique<MeshData>(std::move(data));
}

const MeshData& Model::data(Detail detail) const {
	std::unique_ptr<MeshData>& made = version(detail).data;
	if (!made && !parts.empty()) {
		made = std::make_unique<MeshData>();
		for (const Part& part: parts) made->append(part.model->data(detail), mat4(1), part.joint);
	} else if (!made) {
		// In the model's own units: far, shown at scale 2, is built to 0.01.
		MeshKit kit(DETAIL_ERROR[int(detail)] / shown_at);
		kit.caster = detail == Detail::shadow;
		fill(kit);
		made = std::make_unique<MeshData>(kit.commit());
	}
	return *made;
}

const std::vector<Box>& Model::measures() const {
	if (measured.empty()) {
		// Without an error, bounds() measures for itself; otherwise it would ask measures() again
		// without end.
		MeshKit kit;
		fill(kit);
		kit.bounds();
		measured = std::move(kit.measured);
	}
	return measured;
}

void Model::fill(MeshKit& kit) const {
	// Without a recipe the full mesh goes in, however coarse the kit.
	if (!recipe) return kit.append_merged(data());
	kit.model = this;
	recipe(kit);
}
