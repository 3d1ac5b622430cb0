/*
 * Builds a room's floor and walls from the letters of its map. Plan answers what a tile is, and
 * both builders ask it, so they agree on where floor ends and wall begins. The floor becomes a
 * plain mesh of flat pieces. The walls are drawn by a model's builder: upright faces first, then
 * the top of every wall tile.
 */
#include "world/rooms/room_shell.h"

#include "data/coverings.h"
#include "maps/maps.h"
#include "models/item_models.h"
#include "world/land/ground.h"
#include "world/rooms/finishes.h"

#include <cmath>

namespace {
// It keeps a reference to the map, which has to outlive it. Tiles beside the map are asked for
// too, as at(col + 1, row) in the last column, so Maps::tile has to answer for those.
class Plan {
public:
	explicit Plan(const MapDef& def) : room(def) {}
	char at(int col, int row) const { return Maps::tile(room, {col, row}); }
	bool is_floor(int col, int row) const {
		return std::string_view("_+gcxm=-").find(at(col, row)) != std::string_view::npos;
	}
	bool is_wall(int col, int row) const { return at(col, row) == 'W'; }
	// The last row is low, and so is a tile with floor behind it and none in front, unless floor
	// lies on both its left and right. It does not ask whether the tile is a wall; callers do that
	// themselves.
	bool is_low(int col, int row) const {
		const bool between = is_floor(col - 1, row) && is_floor(col + 1, row);
		return row == room.height - 1 || (is_floor(col, row - 1) && !is_floor(col, row + 1) && !between);
	}
	bool is_full(int col, int row) const { return is_wall(col, row) && !is_low(col, row); }
	const MapDef& room;
};

class Walls {
public:
	// The members are set in the order they are declared below, so plan is there before look and
	// rng. The seed comes from the room's id, so the same room draws the same numbers.
	Walls(MeshKit& builder, const MapDef& room, std::string_view colour)
		: kit(builder),
		  plan(room),
		  look(room_look(room)),
		  rng(text_hash(room.id)) {
		if (look.room != "farmhouse") return;
		// Only the farmhouse takes a bought covering. look is a copy, so the table keeps its own
		// colour.
		look.wall.colour = colour.empty() ? Colour("e8dcc0") : Colour(colour);
		paper = Coverings::find("wall", colour);
	}

	// Faces are drawn only where a full wall borders on floor in front, to the right or to the
	// left. Neighbouring tiles are joined to one long face, so finishes and posts run on across
	// them.
	void draw() {
		const MapDef& room = plan.room;
		for (int row = 0; row < room.height; ++row)  // faces to the viewer
			runs(
				room.width, [&](int col) { return plan.is_full(col, row) && plan.is_floor(col, row + 1); },
				[&](int from, int to) {
					face({float(from), 0, float(row + 1)}, 0, float(to - from));
				});
		for (int col = 0; col < room.width; ++col) {
			runs(
				room.height, [&](int row) { return plan.is_full(col, row) && plan.is_floor(col + 1, row); },
				[&](int from, int to) {
					// A face runs along its own x from its corner. Turned this way it runs toward
					// the back, so it starts at the front end; the one below turns the other way
					// and starts at the back.
					face({float(col + 1), 0, float(to)}, PI / 2, float(to - from));
				});
			runs(
				room.height, [&](int row) { return plan.is_full(col, row) && plan.is_floor(col - 1, row); },
				[&](int from, int to) {
					face({float(col), 0, float(from)}, -PI / 2, float(to - from));
				});
		}
		for (int row = 0; row < room.height; ++row)
			for (int col = 0; col < room.width; ++col)
				if (plan.is_wall(col, row)) top(col, row);
	}

private:
	static void runs(int count, auto&& belongs, auto&& call) {
		// Counting one past the end closes a run that reaches the last tile. If 2, 3 and 4 belong
		// out of 6, call gets 2 and 5: the end is not part of the run.
		for (int i = 0, from = -1; i <= count; ++i) {
			const bool on = i < count && belongs(i);
			if (on && from < 0) from = i;
			else if (!on && from >= 0) call(std::exchange(from, -1), i);
		}
	}

	void face(vec3 corner, float yaw, float length) {
		constexpr float HEIGHT = RoomShell::HEIGHT, SKIRTING = 0.2f, CORNICE = 0.14f;
		kit.push_at(corner, yaw);
		draw_finish(kit, look.wall, {{0, look.rail}, {length, HEIGHT}}, rng);
		if (paper) {
			// The paper starts above the skirting and stops below the cornice, so neither is
			// covered.
			kit.push_at({0, SKIRTING, 0}, 0);
			ItemModels::draw_wallpaper(kit, *paper, {length, HEIGHT - SKIRTING - CORNICE});
			kit.pop();
		}
		if (look.rail > 0) draw_finish(kit, look.foot, {{0, 0}, {length, look.rail}}, rng);
		kit.kind = KIND_WOOD;
		const Colour timber = look.timber;
		if (look.rail > 0) wall_piece(kit, {{0, look.rail - 0.03f}, {length, look.rail + 0.04f}}, 0.028f, timber);
		wall_piece(kit, {{0, 0}, {length, look.rail > 0 ? 0.13f : SKIRTING}}, 0.024f, timber.darkened(0.1f));
		wall_piece(kit, {{0, HEIGHT - CORNICE}, {length, HEIGHT}}, 0.026f, timber.lightened(0.06f));
		if (look.posts > 0) {
			// With posts every 4 tiles, a face of 10 gives lround(2.5) = 3 spaces and so 4 posts.
			// The outer two are moved in by 0.08, half a post's width, to stay on the wall.
			const int count = std::max(1, int(std::lround(length / look.posts)));
			for (int i = 0; i <= count; ++i) {
				const float x = glm::clamp(length * float(i) / float(count), 0.08f, length - 0.08f);
				wall_piece(kit, {{x - 0.08f, 0}, {x + 0.08f, HEIGHT}}, 0.03f, timber);
			}
		}
		kit.pop();
	}

	// What is left of a wall's tile: strips along the rooms beside it. Between two rooms the whole tile is wall.
	void top(int col, int row) {
		const bool low = plan.is_low(col, row);
		// The way out is a step before the wall, not a passage through it.
		const auto floor = [&](int x, int y) { return plan.is_floor(col + x, row + y) && !(low && y == 0); };
		const bool left = floor(-1, 0), right = floor(1, 0), back = floor(0, -1), front = floor(0, 1);
		const auto strip = [](bool at_start, bool at_end, bool whole) {
			constexpr float THICK = RoomShell::THICK;
			// Floor on one side only leaves a strip there: a wall with the room to its right gets
			// x from 0.7 to 1. The corners count as well, so strips meet where walls turn.
			return whole || at_start == at_end ? vec2(0, 1) : at_start ? vec2(0, THICK) : vec2(1 - THICK, 1);
		};
		const vec2 x =
			strip(left || floor(-1, -1) || floor(-1, 1), right || floor(1, -1) || floor(1, 1), front || back);
		const vec2 z =
			strip(back || floor(-1, -1) || floor(1, -1), front || floor(-1, 1) || floor(1, 1), left || right);
		const float height = low ? RoomShell::LOW : RoomShell::HEIGHT;
		const vec3 from(float(col) + x.x, 0, float(row) + z.x), to(float(col) + x.y, height, float(row) + z.y);
		const Colour timber = look.timber.darkened(0.12f);
		kit.kind = KIND_WOOD;
		const float grain = x.y - x.x > z.y - z.x ? GRAIN_ALONG_X : GRAIN_ALONG_Z;
		kit.quad({from.x, height, to.z}, {to.x, height, to.z}, {to.x, height, from.z}, {from.x, height, from.z},
			timber.faded(grain));
		if (left && right) seams(vec2(from.x, to.x), vec2(from.z, to.z), height, timber);
		// Where it ends, or goes on lower, one sees what it is made of.
		const bool goes_on_lower = plan.is_wall(col, row + 1) && plan.is_low(col, row + 1);
		if (!low && left && right && goes_on_lower) face({from.x, 0, to.z}, 0, 1);
		else if (low || goes_on_lower)
			kit.quad({from.x, 0, to.z}, {to.x, 0, to.z}, {to.x, height, to.z}, {from.x, height, to.z},
				look.timber.darkened(0.3f));
	}

	// Between two rooms so many boards lie side by side, each as wide as the one on other walls.
	void seams(vec2 x, vec2 z, float height, Colour timber) {
		constexpr int BOARDS = 3;
		constexpr float HALF = 0.011f;
		for (int i = 1; i < BOARDS; ++i) {
			// The seams lie 0.003 above the top, or the two would flicker through each other.
			const float at = glm::mix(x.x, x.y, float(i) / BOARDS), high = height + 0.003f;
			kit.quad({at - HALF, high, z.y}, {at + HALF, high, z.y}, {at + HALF, high, z.x}, {at - HALF, high, z.x},
				timber.darkened(0.45f));
		}
	}

	MeshKit& kit;
	const Plan plan;
	RoomLook look;
	const Item* paper = nullptr;  // one that was bought
	Rng rng;
};
}

MeshData RoomShell::floor(const MapDef& room, std::string_view flooring) {
	const Plan plan(room);
	MeshData mesh;
	for (int row = 0; row < room.height; ++row)
		for (int col = 0; col < room.width; ++col) {
			if (!plan.is_floor(col, row)) continue;
			const GroundLook look = Ground::look(room, plan.at(col, row), flooring);
			int end = col + 1;  // as many alike as follow each other are one piece
			// Only the kind is compared; the whole piece takes the colour of its first tile.
			while (end < room.width && plan.is_floor(end, row) &&
				   Ground::look(room, plan.at(end, row), flooring).kind == look.kind)
				++end;
			// The indices count from here, so this must be read before the four corners are added.
			const uint32_t first = uint32_t(mesh.vertices.size());
			for (const vec2 corner: {vec2(col, row), vec2(end, row), vec2(end, row + 1), vec2(col, row + 1)}) {
				Vertex vertex;
				vertex.position = {corner.x, 0, corner.y};
				vertex.normal = pack_normal(UP);
				const bool outside = corner.y == float(room.height);  // the way out ends in the dark
				vertex.paint(outside ? look.colour.darkened(0.75f) : look.colour);
				vertex.kind = look.kind;
				vertex.sway = 255;
				mesh.vertices.push_back(vertex);
			}
			mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
			// The loop adds one more, so it goes on at end, the first tile that is not in this
			// piece.
			col = end - 1;
		}
	return mesh;
}

ModelRef RoomShell::walls(const MapDef& room, std::string_view wallpaper) {
	// The builder holds its own copies of map and paper, so it does not depend on what the caller
	// passed in.
	const std::string paper(wallpaper);
	return std::make_shared<Model>([room, paper](MeshKit& kit) { Walls(kit, room, paper).draw(); });
}
