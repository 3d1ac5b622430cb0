// Landing stages. Where water lies on both sides one holds on to a rope. All of it stands beyond the boards, over the
// water. Bridges have a file of their own.
#include "maps/maps.h"
#include "models/outdoors/rocks.h"
#include "world/tiles/bridges.h"

#include <cmath>

namespace {
constexpr Colour BOARD = "a9794b", BEAM = "6e5236";
constexpr float OUT = 0.55f;   // from the middle of a tile to its posts
constexpr float TOP = 0.66f;   // of a post
constexpr float SPAN = 2;      // between two posts, about, in tiles
constexpr float INSET = 0.1f;  // of the first and last one: they stand in the water, not on the bank
constexpr Tile WAYS[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};

void deck(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 4; ++i)
		kit.box({0, 0.06f, -0.375f + 0.25f * float(i)}, {1, 0.08f, 0.23f}, BOARD.darkened(0.06f * float(i % 2)));
}

void piling(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.cylinder({0, -0.7f, 0.54f}, 0.085f, 0.075f, 0.84f, BEAM, 7);  // before the beam, where one sees it go down
}

// Below the ends of the boards, toward +z, and what keeps a barrow from rolling off.
void edge(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.box({0, -0.07f, 0.46f}, {1, 0.18f, 0.08f}, BEAM.darkened(0.2f));
}

void kerb(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.135f, 0.45f}, {1, 0.08f, 0.1f}, BOARD.lightened(0.12f));
}

// Where a way goes on: two beams on the bank, which the water has undercut.
void sill(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 2; ++i)
		kit.box({0, -0.02f - 0.02f * float(i), 0.6f + 0.21f * float(i)}, {1.04f, 0.2f, 0.2f},
			BEAM.lightened(0.16f + 0.08f * float(i)));
}

// Where a stage is wider than the bank it ends at, masonry stands in the water below its last boards.
void abutment(MeshKit& kit) {
	constexpr Colour STONE = "a49d8d";
	kit.kind = KIND_STONE;
	constexpr struct {
		float x, wide, top, out;
	} blocks[] = {{-0.33f, 0.36f, 0.03f, 0.5f}, {0.02f, 0.32f, 0, 0.44f}, {0.35f, 0.32f, 0.04f, 0.52f}};
	for (const auto& [x, wide, top, out]: blocks)
		kit.box({x, top - 0.13f, 0.48f + out / 2}, {wide, 0.26f, out}, STONE.darkened(2 * top));
	kit.blob({-0.3f, -0.16f, 1}, {0.2f, 0.17f, 0.15f}, STONE.darkened(0.1f));
	kit.blob({0.22f, -0.18f, 0.98f}, {0.15f, 0.14f, 0.14f}, STONE);
}

// On land the boards lie on beams, and end in a tread that is half sunk into the ground.
void ground_beam(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.02f, 0.52f}, {1, 0.11f, 0.12f}, BEAM);
}

// A corner of a landing, to the left (-1) or right (1) of the end of a stage, seen from the land: a stout post in a ring
// of stones, to which boats are tied in a storm.
template <int side> void bollard(MeshKit& kit) {
	const float x = 0.58f * side, z = 0.62f;
	kit.kind = KIND_WOOD;
	kit.cylinder({x, -0.1f, z}, 0.115f, 0.1f, 0.72f, BEAM.lightened(0.12f), 8, false);
	kit.cone({x, 0.62f, z}, 0.12f, 0.05f, BOARD.lightened(0.16f), 8);
	kit.kind = KIND_CLOTH;
	for (const float y: {0.4f, 0.445f, 0.49f}) kit.torus({x, y, z}, 0.112f, 0.022f, "d8c49a", 9, 4);
	Rng rng(31 + side);
	kit.kind = KIND_STONE;
	for (int i = 0; i < 5; ++i) {
		const float turn = 0.7f * float(i) - 0.6f, size = float(rng.real(0.09, 0.16));  // none on the boards
		PropModels::worn_stone(kit, {x + 0.24f * side * std::cos(turn), -0.03f, z + 0.24f * std::sin(turn)},
			{size, 0.11f, 0.85f * size}, Colour("a49d8d").darkened(float(rng.real(0, 0.12))), rng, turn, 0.1f);
	}
}

// From the ground up to the boards: a beam, and flat stones before it that many feet have worn.
void tread(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.02f, 0.7f}, {1.02f, 0.08f, 0.25f}, BOARD.darkened(0.08f));
}

void landing_stones(MeshKit& kit) {
	Rng rng(12);
	kit.kind = KIND_STONE;
	constexpr struct {
		float x, z, wide, deep;
	} slabs[] = {{-0.26f, 1.02f, 0.27f, 0.17f}, {0.27f, 1.04f, 0.24f, 0.19f}, {0.02f, 1.42f, 0.27f, 0.17f}};
	for (const auto& one: slabs)
		PropModels::worn_stone(kit, {one.x, -0.07f, one.z}, {one.wide, 0.105f, one.deep},
			Colour("a49d8d").darkened(0.1f * std::abs(one.x)), rng, 0.3f * one.x, 0.3f);
}

// Beside a stage that lies on land: a log keeps the ground back, and here and there stones have gathered against it.
void bank_log(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.rod({-0.5f, 0.04f, 0.6f}, {0.5f, 0.05f, 0.62f}, 0.1f, 0.095f, BEAM.lightened(0.1f), 8);
	kit.cylinder({0.36f, -0.1f, 0.73f}, 0.05f, 0.045f, 0.33f, BEAM.lightened(0.04f), 6);
}

void bank_stones(MeshKit& kit) {
	Rng rng(8);
	kit.kind = KIND_STONE;
	for (const vec3& one: {vec3(-0.3f, 0.15f, 0.8f), vec3(-0.06f, 0.11f, 0.84f), vec3(0.16f, 0.08f, 0.78f)})
		PropModels::worn_stone(
			kit, {one.x, -0.05f, one.z}, {one.y, 0.9f * one.y + 0.04f, 0.8f * one.y}, "9d9686", rng, 9 * one.x, 0.1f);
}

void post(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.cylinder({0, -0.6f, 0}, 0.075f, 0.065f, TOP + 0.6f, BEAM.lightened(0.12f), 7, false);
	kit.cone({0, TOP, 0}, 0.085f, 0.05f, BOARD.lightened(0.2f), 7);
}

// From one post to the next, a tile long.
void rope(MeshKit& kit) {
	constexpr int STEPS = 5;
	constexpr float HIGH = TOP - 0.09f, SAG = 0.13f;
	kit.kind = KIND_CLOTH;
	const auto at = [](int i) {
		const float t = float(i) / STEPS;
		return vec3(t, HIGH - 4 * SAG * t * (1 - t), 0);
	};
	for (int i = 0; i < STEPS; ++i) kit.rod(at(i), at(i + 1), 0.024f, 0.024f, "d8c49a", 4);
}

// Holds a mooring post, at the middle, to the stage that ends half a tile beside it.
template <int side> void mooring(MeshKit& kit) {
	constexpr int STEPS = 5;
	kit.kind = KIND_WOOD;
	for (const float z: {-0.21f, 0.21f}) kit.box({0.17f * side, 0, z}, {0.84f, 0.13f, 0.1f}, BEAM);
	for (int i = 0; i < 2; ++i)
		kit.box(
			{side * (0.27f + 0.19f * float(i)), 0.085f, 0}, {0.175f, 0.05f, 0.62f}, BOARD.darkened(0.05f * float(i)));
	kit.kind = KIND_CLOTH;
	const vec3 from(0.16f * side, 0.72f, -0.1f), to(0.45f * side, TOP - 0.09f, -0.6f);
	const auto at = [&](int i) {
		const float t = float(i) / STEPS;
		return glm::mix(from, to, t) - vec3(0, 0.6f * t * (1 - t), 0);
	};
	for (int i = 0; i < STEPS; ++i) kit.rod(at(i), at(i + 1), 0.024f, 0.024f, "d8c49a", 4);
}

class Decks {
public:
	explicit Decks(const MapDef& map) : def(map), bridges(Bridge::all(map)) {}

	TilePieces::Pieces take() {
		for (int row = 0; row < def.height; ++row)
			for (int col = 0; col < def.width; ++col)
				if (planks({col, row}) && !on_bridge({col, row})) tile({col, row});
		for (const Bridge& one: bridges) one.add_to(list);
		for (const Building& one: def.buildings) {
			const vec3 at(float(one.tile.col) + 0.5f, 0, float(one.tile.row) + 0.5f);
			if (one.id == "dock_post" && planks(one.tile + Tile{1, 0}))
				list.add("mooring right", mooring<1>, placed(at));
			if (one.id == "dock_post" && planks(one.tile - Tile{1, 0}))
				list.add("mooring left", mooring<-1>, placed(at));
		}
		return list.take();
	}

private:
	bool on_bridge(Tile at) const {
		return std::any_of(bridges.begin(), bridges.end(), [&](const Bridge& one) { return one.holds(at); });
	}
	bool planks(Tile at) const { return Maps::tile(def, at) == '-'; }
	bool wet(Tile at) const { return Maps::WATER.find(Maps::tile(def, at)) != std::string_view::npos; }
	bool over_water(Tile at) const {
		return std::any_of(std::begin(WAYS), std::end(WAYS),
			[&](Tile side) { return wet(at + side) || (planks(at + side) && wet(at + side + side)); });
	}
	// What one comes to when one leaves the planks that way.
	Tile beyond(Tile at, Tile way) const {
		while (planks(at)) at = at + way;
		return at;
	}
	// Over its longer way one walks; to its sides nobody steps off.
	bool along_it(Tile at, Tile way) const {
		const auto run = [&](Tile step) {
			int count = 0;
			for (Tile next = at; planks(next); next = next + step) ++count;
			for (Tile next = at - step; planks(next); next = next - step) ++count;
			return count;
		};
		return run(way) > run({way.row, way.col});
	}
	// The board next to it leads onto land where this one still ends over water.
	bool lands(Tile at, Tile side, Tile along) const {
		const Tile next = at + along;
		return along_it(at, side) && planks(next) && Maps::tile(def, next + side) == '=';
	}
	bool railed(Tile at, Tile side) const {
		return planks(at) && wet(at + side) && wet(beyond(at, {-side.col, -side.row}));
	}

	void tile(Tile at) {
		const vec3 here(float(at.col) + 0.5f, 0, float(at.row) + 0.5f);
		list.add("deck", deck, placed(here, planks(at + Tile{1, 0}) || planks(at - Tile{1, 0}) ? 0 : PI / 2));
		for (int i = 0; i < 4; ++i) {
			const Tile side = WAYS[i], along{side.row, -side.col};  // to the right, seen from the water
			const float yaw = PI / 2 * float(i);
			if (!wet(at + side)) {
				if (planks(at + side)) continue;
				const bool way = Maps::tile(def, at + side) == '=', end = along_it(at, side);
				if (way && over_water(at)) list.add("deck sill", sill, placed(here, yaw));
				if (!way) list.add("ground beam", ground_beam, placed(here, yaw));
				if (!way && end) landing(at, here, along, yaw);
				else if (!way) list.add("bank log", bank_log, placed(here, yaw));
				if (!way && !end && (5 * at.row + 3 * at.col) % 7 < 3)
					list.add("bank stones", bank_stones, placed(here, yaw));
				continue;
			}
			if (lands(at, side, along) || lands(at, side, {-along.col, -along.row}))
				list.add("abutment", abutment, placed(here, yaw));
			list.add("deck edge", edge, placed(here, yaw));
			if (along_it(at, side) || (at.col + at.row) % 2 == 0) list.add("piling", piling, placed(here, yaw));
			if (!railed(at, side)) continue;
			list.add("deck kerb", kerb, placed(here, yaw));
			if (!railed(at - along, side)) rails(at, side, along, yaw);
		}
	}

	// Where one steps off onto the grass.
	void landing(Tile at, vec3 here, Tile along, float yaw) {
		list.add("deck tread", tread, placed(here, yaw));
		if (def.id != "beach") list.add("landing stones", landing_stones, placed(here, yaw));  // there planks lead on
		if (!planks(at + along)) list.add("bollard right", bollard<1>, placed(here, yaw));
		if (!planks(at - along)) list.add("bollard left", bollard<-1>, placed(here, yaw));
	}

	// From the first tile of a side to its last.
	void rails(Tile at, Tile side, Tile along, float yaw) {
		int length = 1;
		while (railed(Tile{at.col + length * along.col, at.row + length * along.row}, side)) ++length;
		const int spans = std::max(1, int(std::lround(float(length) / SPAN)));
		const float apart = (float(length) - 2 * INSET) / float(spans);
		const vec2 way(along.col, along.row), middle = vec2(at.col, at.row) + 0.5f;
		const vec2 start = middle + OUT * vec2(side.col, side.row) - (0.5f - INSET) * way;
		for (int i = 0; i <= spans; ++i) {
			const vec2 spot = start + apart * float(i) * way;
			const vec3 foot(spot.x, 0, spot.y);
			list.add("deck post", post, placed(foot));
			if (i == spans) break;
			const mat3 reach = yawed(yaw) * mat3(vec3(apart, 0, 0), vec3(0, 1, 0), vec3(0, 0, 1));
			list.add("deck rope", rope, placed(foot, reach));
		}
	}

	const MapDef& def;
	std::vector<Bridge> bridges;
	PieceList list;
};
}

TilePieces::Pieces TilePieces::decks(const MapDef& def) { return Decks(def).take(); }
