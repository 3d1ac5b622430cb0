// Looks for slips in models: pieces that hang in the air, and pieces that nobody can see. It prints each with its place,
// size and colour; the picture shows the hanging ones in pink.
#include "shot.h"

#include "data/items.h"
#include "engine/drawing/shapes.h"
#include "engine/drawing/view.h"
#include "models/building_models.h"
#include "models/item_models.h"
#include "models/kit_material.h"
#include "models/prop_models.h"

#include <cmath>
#include <map>
#include <numeric>

namespace {
constexpr float NEAR = 0.006f;  // so close counts as touching

struct Groups {  // of things that belong together
	std::vector<int> parent;

	explicit Groups(size_t count) : parent(count) { std::iota(parent.begin(), parent.end(), 0); }
	int of(int i) {
		while (parent[size_t(i)] != i) i = parent[size_t(i)] = parent[size_t(parent[size_t(i)])];
		return i;
	}
	void join(int a, int b) { parent[size_t(of(a))] = of(b); }
};

struct Piece {
	std::vector<size_t> triangles;  // their first corners
	Box box;
};

bool overlap(const Box& a, const Box& b) {
	return glm::all(glm::lessThan(a.low - NEAR, b.high)) && glm::all(glm::lessThan(b.low - NEAR, a.high));
}

// What shares corners is one piece.
std::vector<Piece> pieces_of(const MeshKit& kit) {
	const size_t count = kit.corners.size() / 3;
	Groups groups(count);
	std::map<std::array<int, 3>, int> owners;
	for (size_t i = 0; i < kit.corners.size(); ++i) {
		const vec3 p = glm::round(kit.corners[i].position * 5000.f);
		const auto [place, is_new] = owners.try_emplace({int(p.x), int(p.y), int(p.z)}, int(i / 3));
		if (!is_new) groups.join(int(i / 3), place->second);
	}
	std::map<int, Piece> found;
	for (size_t i = 0; i < count; ++i) {
		Piece& piece = found[groups.of(int(i))];
		piece.triangles.push_back(3 * i);
		for (size_t j = 0; j < 3; ++j) piece.box.add(kit.corners[3 * i + j].position);
	}
	std::vector<Piece> pieces;
	for (auto& [first, piece]: found) pieces.push_back(std::move(piece));
	return pieces;
}

// Whether a line, a little lengthened, meets a triangle.
bool meets(vec3 from, vec3 to, const MeshKit::Corner* t) {
	const vec3 way = to - from, ab = t[1].position - t[0].position, ac = t[2].position - t[0].position;
	const vec3 across = glm::cross(way, ac), off = from - t[0].position, turned = glm::cross(off, ab);
	const float volume = glm::dot(ab, across), length = glm::length(way);
	if (std::abs(volume) < 1e-12f || length < 1e-6f) return false;
	const float u = glm::dot(off, across) / volume, v = glm::dot(way, turned) / volume;
	const float at = glm::dot(ac, turned) / volume, more = NEAR / length;
	return u > -0.01f && v > -0.01f && u + v < 1.01f && at > -more && at < 1 + more;
}

bool touch(const MeshKit& kit, const Piece& a, const Piece& b) {
	if (!overlap(a.box, b.box)) return false;
	const auto box_of = [&](size_t t) {
		Box box;
		for (size_t j = 0; j < 3; ++j) box.add(kit.corners[t + j].position);
		return box;
	};
	for (const size_t s: a.triangles) {
		const Box box = box_of(s);
		if (!overlap(box, b.box)) continue;
		for (const size_t t: b.triangles) {
			if (!overlap(box, box_of(t))) continue;
			for (size_t j = 0; j < 3; ++j)
				if (meets(kit.corners[s + j].position, kit.corners[s + (j + 1) % 3].position, &kit.corners[t]) ||
					meets(kit.corners[t + j].position, kit.corners[t + (j + 1) % 3].position, &kit.corners[s]))
					return true;
		}
	}
	return false;
}

// How many points of a picture show each piece, from the side that shows it best.
std::vector<int> seen(const MeshKit& kit, const std::vector<Piece>& pieces, const Box& box) {
	constexpr int side = 400;
	const float scale = side * 0.95f / glm::length(box.size());
	std::vector<int> best(pieces.size());
	for (int turn = 0; turn < 8; ++turn) {
		const mat3 view = pitched(turn % 2 ? 0.8f : 0.35f) * yawed(PI / 4 * float(turn));
		std::vector<float> depth(side * side, -1e9f);
		std::vector<int> owner(side * side, -1);
		for (size_t i = 0; i < pieces.size(); ++i)
			for (const size_t t: pieces[i].triangles) {
				vec3 p[3];
				for (size_t j = 0; j < 3; ++j)
					p[j] =
						view * (kit.corners[t + j].position - box.centre()) * scale + vec3(side / 2.f, side / 2.f, 0);
				const vec2 ab = vec2(p[1] - p[0]), ac = vec2(p[2] - p[0]);
				const float area = ab.x * ac.y - ab.y * ac.x;
				if (std::abs(area) < 1e-6f) continue;
				const vec3 low = glm::min(p[0], glm::min(p[1], p[2])), high = glm::max(p[0], glm::max(p[1], p[2]));
				for (int y = int(std::ceil(low.y)); float(y) <= high.y; ++y)
					for (int x = int(std::ceil(low.x)); float(x) <= high.x; ++x) {
						const vec2 off = vec2(x, y) - vec2(p[0]);
						const float u = (off.x * ac.y - off.y * ac.x) / area, v = (ab.x * off.y - ab.y * off.x) / area;
						const float z = p[0].z + u * (p[1].z - p[0].z) + v * (p[2].z - p[0].z);
						const size_t pixel = size_t(y * side + x);
						if (u < 0 || v < 0 || u + v > 1 || z <= depth[pixel]) continue;
						depth[pixel] = z;
						owner[pixel] = int(i);
					}
			}
		std::vector<int> count(pieces.size());
		for (const int i: owner)
			if (i >= 0) ++count[size_t(i)];
		for (size_t i = 0; i < pieces.size(); ++i) best[i] = std::max(best[i], count[i]);
	}
	return best;
}

// Paints what hangs in the air; true: there was something to tell.
bool examine(MeshKit& kit, std::string_view id) {
	const std::vector<Piece> pieces = pieces_of(kit);
	const Box box = kit.bounds();
	Groups groups(pieces.size() + 1);                       // the last is the ground
	const float ground = std::max(box.low.y, 0.f) + 0.02f;  // footings and piles reach below it
	for (size_t i = 0; i < pieces.size(); ++i) {
		if (pieces[i].box.low.y < ground) groups.join(int(i), int(pieces.size()));
		for (size_t j = 0; j < i; ++j)
			if (groups.of(int(i)) != groups.of(int(j)) && touch(kit, pieces[i], pieces[j])) groups.join(int(i), int(j));
	}
	const std::vector<int> shown = seen(kit, pieces, box);
	bool any = false;
	for (size_t i = 0; i < pieces.size(); ++i) {
		const bool hangs = groups.of(int(i)) != groups.of(int(pieces.size())), hidden = shown[i] < 3;
		if (!hangs && !hidden) continue;
		const Colour colour = kit.corners[pieces[i].triangles[0]].colour;
		const vec3 at = pieces[i].box.centre(), size = pieces[i].box.size();
		fmt::print("{}: {} at ({:.2f}, {:.2f}, {:.2f}), {:.2f} x {:.2f} x {:.2f}, colour {:02x}{:02x}{:02x}\n", id,
			hidden ? "nobody sees the piece" : "in the air", at.x, at.y, at.z, size.x, size.y, size.z,
			int(colour.r * 255), int(colour.g * 255), int(colour.b * 255));
		for (const size_t t: pieces[i].triangles)
			for (size_t j = 0; hangs && j < 3; ++j) kit.corners[t + j].colour = "ff10c0";
		any = true;
	}
	return any;
}

Picture portrait(MeshKit& kit) {
	const Box box = kit.bounds();
	View view;
	view.size = {240, 240};
	view.background = "e9d3a6";
	view.ambient_energy = 0.6f;
	view.finest = Detail::full;
	view.sun.turn(-48, -32);
	view.sun.energy = 1;
	view.camera.target = box.centre();
	view.camera.position = box.centre() + vec3(0, 12, 12);
	view.camera.height = 1.1f * glm::length(box.size());
	view.scene.add<Shape>("model", std::make_shared<Model>(kit.commit()), KitMaterial::shared());
	view.draw();
	return view.read();
}
}

static const Shot faults("pieces",
	"of=items|props|buildings id=the beginning of ids: lists pieces that hang in the air and that nobody sees",
	[](const Wanted& wanted) {
		const std::string of = wanted.text("of", "items"), start = wanted.text("id");
		std::vector<Picture> found;
		const auto look = [&](std::string_view id, auto build) {
			MeshKit kit;
			if (!id.starts_with(start)) return;
			build(kit);
			if (kit.vertex_count() > 0 && examine(kit, id)) found.push_back(portrait(kit));
		};
		if (of == "items")
			for (const Item& item: ITEMS)
				if (ItemModels::find(item.id)) look(item.id, [&](MeshKit& kit) { ItemModels::build(kit, item.id); });
		if (of == "props")
			for (const std::string_view id: PropModels::ids())
				look(id, [&](MeshKit& kit) { PropModels::build(kit, id); });
		if (of == "buildings")
			for (const std::string_view id: BuildingModels::ids())
				look(id, [&](MeshKit& kit) { BuildingModels::build(kit, id); });
		if (found.empty()) found.push_back(Picture({16, 16}));
		return sheet(found, 6);
	});
