// Warnings on the floors of all zones of the mines, half full, and the pieces of their fights.
#include "shot.h"

#include "data/mines.h"
#include "scene/sample.h"
#include "world/map_view.h"
#include "world/mine_effects.h"
#include "world/sky.h"

static std::vector<std::string> texts(const List<std::string_view>& list) { return {list.begin(), list.end()}; }

// A room of plain floor, with a pool on the left and ice on the right.
static std::shared_ptr<const MapDef> room_of(const MineZone& zone, bool dark) {
	MapDef def;
	def.id = "look", def.kind = MapKind::mine, def.mine_theme = zone.id, def.width = 24, def.height = 14;
	for (int row = 0; row < def.height; ++row)
		def.rows.push_back("mmmm" + std::string(4, zone.liquid == 'l' ? 'l' : 'm') + std::string(10, 'm') + "iiiimm");
	MineFloor floor;
	floor.floor_color = zone.floor, floor.liquid_color = zone.liquid_colour, floor.lamp = zone.lamp, floor.dark = dark;
	floor.rock_colors = texts(zone.rock), floor.glow_colors = texts(zone.glow);
	floor.light = {std::string(zone.sun.colour), std::string(zone.ambient.colour), zone.sun.strength, zone.ambient.strength};
	def.mine = floor;
	return std::make_shared<const MapDef>(std::move(def));
}

namespace {
struct Room {
	Room(const MineZone& zone, bool dark, ivec2 size) : def(room_of(zone, dark)) {
		view.size = size;
		MapView& map = view.scene.add<MapView>(def);
		map.light(view.values);
		sky.enter(*def, Weather::sun, Season::spring), sky.apply(1200);
		sky.follow({12, 0, 7}, {12, 0, 7});
	}
	Picture look(float tiles) {
		Sample::aim(view.camera, {12, 0, 7}, tiles);
		view.time = 20, view.draw();
		return view.read();
	}
	std::shared_ptr<const MapDef> def;
	View view;
	Sky sky{view};
};
}

static const Shot marks("marks", "fill=0.5 dark=1 tiles=9 columns=2 (size is that of one picture)", [](const Wanted& wanted) {
	std::vector<Picture> pictures;
	for (const MineZone& zone: MINE_ZONES) {
		Room room(zone, wanted.number("dark", 0) > 0, wanted.size);
		float x = 5.4f;
		for (const Colour colour: {Mark::DANGER, Mark::POISON, Mark::FROST, Colour(0.55f, 0.95f, 1, 0.8f), Colour(1, 0.45f, 0.15f, 0.75f)}) {
			Mark& circle = room.view.scene.add<Mark>(1.2f, colour);
			circle.position = {x + 0.4f, 0, 5};
			Mark& sector = room.view.scene.add<Mark>(1.9f, colour, 0.5f, vec2(0.3f, 1));
			sector.position = {x, 0, 6.6f};
			Mark& strip = room.view.scene.add<Mark>(vec2(x - 1, 9.7f), vec2(x + 1.2f, 9), 0.5f, colour);
			for (Mark* mark: {&circle, &sector, &strip}) mark->fill(wanted.number("fill", 0.5f));
			x += 3.2f;
		}
		pictures.push_back(room.look(wanted.number("tiles", 9)));
	}
	return sheet(pictures, int(wanted.number("columns", 2)));
});

static const Shot mine_pieces("mine_pieces", "zone=0..5 tiles=9", [](const Wanted& wanted) {
	Room room(*(MINE_ZONES.begin() + int(wanted.number("zone", 0))), false, wanted.size);
	const auto add = [&](const ModelRef& model, vec3 at, vec3 size = vec3(1)) {
		Shape& shape = room.view.scene.add<Shape>("piece", model, KitMaterial::shared(), false);
		shape.position = at, shape.scale = size;
	};
	float x = 4.5f;
	for (size_t i = 0; i < std::size(Names<Missile>::all); ++i, x += 1) add(MineEffects::shot(Missile(i)), {x, 0.7f, 4});
	add(MineEffects::falling_rock(), {x, 0.7f, 4}), add(MineEffects::crown(), {x + 1.2f, 0.5f, 4});
	add(MineEffects::knight_helm(), {x + 2.4f, -0.6f, 4}), add(MineEffects::knight_sword(), {x + 3.4f, 0, 4});
	MineEffects::add_cloud(room.view.scene, 1.4f).position = {5.5f, 0, 6.5f};
	add(MineEffects::lava_patch(), {8.6f, 0, 6.5f}, {1.3f, 1, 1.3f}), add(MineEffects::ice_patch(), {11.6f, 0, 6.5f}, {1.3f, 1, 1.3f});
	add(MineEffects::aura("ff6a5a"), {14.2f, 0, 6.5f}, {0.8f, 1, 0.8f}), add(MineEffects::shadow_pool(), {16.2f, 0, 6.5f});
	add(MineEffects::fire_column(), {18.2f, 0, 7});
	add(MineEffects::trap_plate(), {6, 0, 9}), add(MineEffects::trap_spikes(), {6, 0, 9}), add(MineEffects::trap_plate(), {8, 0, 9});
	add(MineEffects::spore_vent(), {10, 0, 9}), add(MineEffects::lava_vent(), {12, 0, 9});
	return room.look(wanted.number("tiles", 9));
});
