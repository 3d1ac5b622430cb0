// Putting kits together, and turning what was drawn into a mesh with an index list.
#include "engine/drawing/mesh_kit.h"

#include <meshoptimizer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>

static vec3 turned_normal(const mat3& linear, vec3 normal) {
	const vec3 turned = linear * normal;
	const float length = glm::length(turned);
	return length > 0 ? turned / length : UP;
}

void MeshKit::append_kit(const MeshKit& other, const mat4& at, Colour tint) {
	const mat4 full = xform * at;
	for (const Mark& note: other.marks) marks.push_back({note.name, apply(full, note.point)});
	if (!drawing) return;
	const bool turn = glm::determinant(mat3(full)) < 0;
	for (size_t i = 0; i + 2 < other.corners.size(); i += 3)
		for (const size_t place: {i, i + (turn ? 2 : 1), i + (turn ? 1 : 2)}) {
			Corner corner = other.corners[place];
			corner.position = apply(full, corner.position);
			corner.normal = turned_normal(mat3(full), corner.normal);
			corner.colour = corner.colour * tint;
			corners.push_back(corner);
		}
}

// With the backs that commit() had merged.
void MeshKit::append_merged(const MeshData& mesh) {
	for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
		Corner behind[3];
		bool two_sided = false;
		for (size_t j = 0; j < 3; ++j) {
			const Vertex& vertex = mesh.vertices[mesh.indices[i + j]];
			Corner corner{vertex.position, unpack_normal(vertex.normal), vertex.colour(), vertex.kind, vertex.joint,
				float(vertex.sway) / 255};
			corners.push_back(corner);
			const Back back = back_of(vertex.normal);
			two_sided = back != Back::none;
			if (back == Back::turned) corner.normal = -corner.normal;
			const float shade = float(vertex.back) / 128;
			corner.colour = corner.colour * Colour(shade, shade, shade);
			behind[j] = corner;
		}
		if (two_sided) corners.insert(corners.end(), {behind[0], behind[2], behind[1]});
	}
}

void MeshKit::append_model(const Model& other, const mat4& at, Colour tint) {
	if (!drawing) return;
	MeshKit kit(error / std::max(largest_scale(xform * at), 0.0001f));
	kit.caster = caster;
	other.fill(kit);
	for (Corner& corner: kit.corners) corner.joint = joint;
	append_kit(kit, at, tint);
}

namespace {
// Finds equal things by their numbers in somebody else's list: much quicker than a map, for lists of 50,000.
class Numbers {
public:
	static constexpr uint32_t none = ~0u;

	explicit Numbers(size_t most) {
		size_t size = 16;
		while (size < most * 2) size *= 2;
		slots.assign(size, none);
	}
	// The place of the number for which same() holds, or where to write a new one.
	template <size_t count, class Same> uint32_t& find(const std::array<uint32_t, count>& words, Same same) {
		uint64_t hash = 0x9E3779B97F4A7C15u;
		for (const uint32_t word: words) {
			hash = (hash ^ word) * 0xFF51AFD7ED558CCDu;
			hash ^= hash >> 32;
		}
		for (size_t i = hash;; ++i) {
			uint32_t& slot = slots[i & (slots.size() - 1)];
			if (slot == none || same(slot)) return slot;
		}
	}

private:
	std::vector<uint32_t> slots;
};

template <class Thing> std::array<uint32_t, sizeof(Thing) / 4> words_of(const Thing& thing) {
	std::array<uint32_t, sizeof(Thing) / 4> words;
	std::memcpy(words.data(), &thing, sizeof thing);
	return words;
}

// The three corners of a triangle by place, the smallest first: its back has them in the other order.
using Places = std::array<uint32_t, 3>;

float brightness(Colour colour) { return colour.r + colour.g + colour.b; }
}

// Which triangle shows the other side of this one: its own number when nobody does.
static std::vector<uint32_t> find_backs(const std::vector<MeshKit::Corner>& corners) {
	Numbers points(corners.size());
	std::vector<uint32_t> place(corners.size());
	for (uint32_t i = 0; i < corners.size(); ++i) {
		const vec3 at = corners[i].position + 0.f;  // minus zero is zero
		uint32_t& first = points.find(words_of(at), [&](uint32_t other) { return corners[other].position == at; });
		if (first == Numbers::none) first = i;
		place[i] = first;
	}

	std::vector<uint32_t> back(corners.size() / 3);
	std::vector<Places> all(back.size());
	Numbers triangles(back.size());
	for (uint32_t t = 0; t < back.size(); ++t) {
		back[t] = t;
		Places& own = all[t] = {place[3 * t], place[3 * t + 1], place[3 * t + 2]};
		if (own[0] == own[1] || own[1] == own[2] || own[2] == own[0]) continue;
		std::rotate(own.begin(), std::min_element(own.begin(), own.end()), own.end());
		const Places turned = {own[0], own[2], own[1]};
		const uint32_t found =
			triangles.find(turned, [&](uint32_t other) { return all[other] == turned && back[other] == other; });
		if (found != Numbers::none) {
			back[t] = found;
			back[found] = t;
		} else {
			triangles.find(own, [](uint32_t) { return false; }) = t;
		}
	}
	return back;
}

static Vertex pack(const MeshKit::Corner& corner, const MeshKit::Corner* behind) {
	Vertex vertex;
	vertex.position = corner.position + 0.f;
	Back back = Back::none;
	if (behind) {
		back = glm::dot(corner.normal, behind->normal) < -0.5f ? Back::turned : Back::kept;
		const float shade = brightness(behind->colour) / std::max(brightness(corner.colour), 0.001f);
		vertex.back = uint8_t(std::lround(glm::clamp(shade * 128, 0.f, 255.f)));
	}
	vertex.normal = pack_normal(corner.normal, back);
	vertex.paint(corner.colour);
	vertex.kind = corner.kind;
	vertex.joint = corner.joint;
	vertex.sway = uint8_t(std::lround(glm::clamp(corner.sway, 0.f, 1.f) * 255));
	return vertex;
}

// The camera always looks the same way: what of a crown or house is near it comes first, and hides the rest before its
// light is worked out. In runs, so that neighbours stay together.
static void near_first(MeshData& mesh) {
	constexpr size_t RUN = 32 * 3;
	const vec3 to_eye(0, 0.69f, 0.72f);
	std::vector<std::pair<float, size_t>> runs;  // how far from the eye, and where it begins
	for (size_t start = 0; start < mesh.indices.size(); start += RUN) {
		const size_t end = std::min(start + RUN, mesh.indices.size());
		float near = 0;
		for (size_t i = start; i < end; ++i) near += glm::dot(mesh.vertices[mesh.indices[i]].position, to_eye);
		runs.emplace_back(-near / float(end - start), start);
	}
	std::sort(runs.begin(), runs.end());
	std::vector<uint32_t> sorted;
	sorted.reserve(mesh.indices.size());
	for (const auto& [far, start]: runs)
		for (size_t i = start; i < std::min(start + RUN, mesh.indices.size()); ++i) sorted.push_back(mesh.indices[i]);
	mesh.indices = std::move(sorted);
}

MeshData MeshKit::commit() const {
	MeshData mesh;
	const std::vector<uint32_t> back = find_backs(corners);
	Numbers numbers(corners.size());
	for (uint32_t t = 0; t < back.size(); ++t) {
		if (back[t] < t) continue;  // the side that was drawn first stays
		uint32_t corner[3];
		for (uint32_t i = 0; i < 3; ++i) {
			const Corner* behind = nullptr;
			for (uint32_t j = 0; back[t] != t && j < 3; ++j)
				if (corners[3 * back[t] + j].position == corners[3 * t + i].position)
					behind = &corners[3 * back[t] + j];
			const Vertex vertex = pack(corners[3 * t + i], behind);
			uint32_t& number = numbers.find(words_of(vertex),
				[&](uint32_t other) { return !std::memcmp(&mesh.vertices[other], &vertex, sizeof vertex); });
			if (number == Numbers::none) {
				number = uint32_t(mesh.vertices.size());
				mesh.vertices.push_back(vertex);
			}
			corner[i] = number;
			mesh.two_sided = mesh.two_sided || behind;
		}
		const vec3 a = corners[3 * t].position, b = corners[3 * t + 1].position, c = corners[3 * t + 2].position;
		if (a != b && b != c && c != a) mesh.indices.insert(mesh.indices.end(), corner, corner + 3);
	}
	if (mesh.indices.empty()) return {};
	// The order that a graphics chip likes.
	std::vector<uint32_t>& list = mesh.indices;
	meshopt_optimizeVertexCache(list.data(), list.data(), list.size(), mesh.vertices.size());
	near_first(mesh);
	const size_t used = meshopt_optimizeVertexFetch(
		mesh.vertices.data(), list.data(), list.size(), mesh.vertices.data(), mesh.vertices.size(), sizeof(Vertex));
	mesh.vertices.resize(used);
	return mesh;
}
