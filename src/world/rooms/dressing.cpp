/*
 * Turns the rows of the table that name a room into frames in that room, then gathers the lights
 * among them and makes one model of everything. Furniture, walls and floor each have their own way
 * to read a row's numbers. The placed things keep pointers into the table, which lives as long as
 * the program.
 */
#include "world/rooms/dressing.h"

#include "world/rooms/room_look.h"
#include "world/rooms/things.h"

#include <algorithm>

namespace {
// Small things are drawn larger than life, as heads are: seen from above, a cup as large as told would be a dot.
constexpr float ON_TOP = 1.6f, HUNG = 1.2f;

using Stands = Dressing::Placed;

void on_furniture(const MapDef& room, const Dressing::Row& row, std::vector<Stands>& all) {
	const float top = PropModels::info(row.on).top;
	if (top <= 0) return;
	int number = 0;
	for (const Prop& prop: room.props) {
		// The count goes up only for furniture of the right kind, and only when the row asks for
		// one: with which at 2, the first is passed over and the second taken.
		if (prop.id != row.on || (row.which > 0 && row.which != ++number)) continue;
		const vec3 foot(
			float(prop.tile.col) + float(prop.w) / 2, float(prop.lift), float(prop.tile.row) + float(prop.h) / 2);
		const mat4 frame = placed(foot, float(prop.yaw), float(prop.s));
		for (const Dressing::Thing& one: row.things)
			all.push_back({&one, row.on, frame * placed({one.x, top, one.y}, one.turn, ON_TOP * one.size)});
	}
}

// Walls are a tile thick, and their faces lie between tiles.
void on_wall(const MapDef& room, const Dressing::Row& row, std::vector<Stands>& all) {
	// For the back wall the face is a row, for the side walls a column.
	const float face = row.which > 0 ? float(row.which) : row.on == "right" ? float(room.width - 1) : 1;
	for (const Dressing::Thing& one: row.things) {
		const mat4 wall = row.on == "back"   ? placed({one.x, one.y, face})
						  : row.on == "left" ? placed({face, one.y, one.x}, PI / 2)
											 : placed({face, one.y, one.x}, -PI / 2);
		all.push_back({&one, row.on, wall * placed({}, rolled(one.turn) * (HUNG * one.size))});
	}
}

std::vector<Stands> things_of(const MapDef& room) {
	std::vector<Stands> all;
	const std::string_view name = room_name(room);
	for (const Dressing::Row& row: Dressing::TABLE) {
		if (row.room != name) continue;
		if (row.on == "back" || row.on == "left" || row.on == "right") on_wall(room, row, all);
		else if (row.on != "floor") on_furniture(room, row, all);
		else
			for (const Dressing::Thing& one: row.things)
				all.push_back({&one, row.on, placed({one.x, 0.004f, one.y}, one.turn, one.size)});
	}
	return all;
}
}

Dressing dressing(const MapDef& room) {
	Dressing made;
	made.things = things_of(room);
	if (made.things.empty()) return made;
	for (const Stands& one: made.things) {
		const Things::Light light = Things::light(one.thing->what);
		if (light.radius <= 0) continue;
		const vec3 at = apply(one.at, light.flame);
		const bool hangs = light.flame.z > 0;
		// On a wall the frame keeps its turn but loses the enlargement; elsewhere the third axis
		// is tipped upward.
		made.flames.push_back(placed(at, hangs ? mat3(one.at) / HUNG : pitched(-PI / 2)));
		// Two fires side by side, the left one larger: 0.74 gives 0.83 and 0.65.
		if (light.fire > 0)
			for (const float side: {-1.f, 1.f})  // as wide as a hearth
				made.fires.emplace_back(apply(one.at, vec3(0.24f * light.fire * side, 0.08f, light.flame.z)),
					(1 - 0.12f * side) * light.fire);
		made.lamps.push_back({{at.x, 0.03f, at.z}, light.radius, light.strength, light.flicker});
	}
	// The model holds its own copy of the list, so it doesn't depend on made.
	made.model = std::make_shared<Model>([all = made.things](MeshKit& kit) {
		const bool for_shadow = kit.skips(0.05f);
		for (size_t i = 0; i < all.size(); ++i) {
			if (for_shadow && all[i].on == "left") continue;  // the sun comes from there, through the wall
			// Seeded by name and place in the list, so twins differ, yet a thing looks the same in
			// its shadow, even when others were skipped.
			Rng rng(text_hash(all[i].thing->what) + i);
			kit.push(all[i].at);
			Things::draw(kit, all[i].thing->what, rng);
			kit.pop();
		}
	});
	return made;
}
