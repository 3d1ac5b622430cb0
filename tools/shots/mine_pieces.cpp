// Warnings on the floors of all zones of the mines, half full, the pieces of their fights, and what one hews there.
#include "shot.h"

#include "data/mines.h"
#include "models/model_cache.h"
#include "stages/mine_floors.h"
#include "stages/sample.h"
#include "world/effects/mine_effects.h"
#include "world/map_view.h"
#include "world/sky/sky.h"

namespace {
struct Room {
	Room(std::shared_ptr<const MapDef> floor, ivec2 size) : def(std::move(floor)) {
		view.size = size;
		MapView& map = view.scene.add<MapView>(def);
		map.light(view.values);
		sky.enter(*def, Weather::sun, Season::spring);
		sky.apply(1200);
		sky.follow({12, 0, 7}, {12, 0, 7});
	}
	Picture look(float tiles) {
		Sample::aim(view.camera, {12, 0, 7}, tiles);
		view.time = 20;
		view.draw();
		return view.read();
	}
	std::shared_ptr<const MapDef> def;
	View view;
	Sky sky{view};
};
}

static const Shot marks(
	"marks", "fill=0.5 dark=1 tiles=9 columns=2 (size is that of one picture)", [](const Wanted& wanted) {
		std::vector<Picture> pictures;
		for (const auto& floor: Sample::mine_floors(wanted.number("dark", 0) > 0)) {
			Room room(floor, wanted.size);
			float x = 5.4f;
			for (const Colour colour: {Mark::DANGER, Mark::POISON, Mark::FROST, Colour(0.55f, 0.95f, 1, 0.8f),
					 Colour(1, 0.45f, 0.15f, 0.75f)}) {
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
	Room room(Sample::mine_floors(false).at(size_t(wanted.number("zone", 0))), wanted.size);
	const auto add = [&](const ModelRef& model, vec3 at, vec3 size = vec3(1)) {
		Shape& shape = room.view.scene.add<Shape>("piece", model, KitMaterial::shared(), false);
		shape.position = at;
		shape.scale = size;
	};
	float x = 4.5f;
	for (size_t i = 0; i < std::size(Names<Missile>::all); ++i, x += 1)
		add(MineEffects::shot(Missile(i)), {x, 0.7f, 4});
	add(MineEffects::falling_rock(), {x, 0.7f, 4});
	add(MineEffects::crown(), {x + 1.2f, 0.5f, 4});
	add(MineEffects::knight_helm(), {x + 2.4f, -0.6f, 4});
	add(MineEffects::knight_sword(), {x + 3.4f, 0, 4});
	MineEffects::add_cloud(room.view.scene, 1.4f).position = {5.5f, 0, 6.5f};
	add(MineEffects::lava_patch(), {8.6f, 0, 6.5f}, {1.3f, 1, 1.3f});
	add(MineEffects::ice_patch(), {11.6f, 0, 6.5f}, {1.3f, 1, 1.3f});
	add(MineEffects::aura("ff6a5a"), {14.2f, 0, 6.5f}, {0.8f, 1, 0.8f});
	add(MineEffects::shadow_pool(), {16.2f, 0, 6.5f});
	add(MineEffects::fire_column(), {18.2f, 0, 7});
	add(MineEffects::trap_plate(), {6, 0, 9});
	add(MineEffects::trap_spikes(), {6, 0, 9});
	add(MineEffects::trap_plate(), {8, 0, 9});
	add(MineEffects::spore_vent(), {10, 0, 9});
	add(MineEffects::lava_vent(), {12, 0, 9});
	return room.look(wanted.number("tiles", 9));
});

// All that is hewn in a zone, and below it what stands along its walls.
static const Shot mine_rocks(
	"mine_rocks", "zone=0..5 (none: all) tiles=5 columns=2 (size is that of one picture)", [](const Wanted& wanted) {
		const auto floors = Sample::mine_floors(false);
		std::vector<Picture> pictures;
		for (size_t i = 0; i < floors.size(); ++i) {
			if (wanted.options.count("zone") && size_t(wanted.number("zone", 0)) != i) continue;
			const MineZone& zone = MINE_ZONES.begin()[i];
			std::vector<std::string_view> rocks, standing;
			const auto add = [](std::vector<std::string_view>& list, std::string_view id) {
				if (std::find(list.begin(), list.end(), id) == list.end()) list.push_back(id);
			};
			for (int64_t floor = int64_t(zone.floors.min); floor <= int64_t(zone.floors.max); ++floor) {
				const FloorBand& band = loot::floor_info(floor);
				for (const std::string_view rock: band.rocks) add(rocks, rock);
				for (const Weighted& ore: band.ores.of) add(rocks, ORE_NODES[ore.id].prop);
			}
			for (const char* id: {"ember_rock", "gem_node", "geode_node", "mystic_stone"}) add(rocks, id);
			for (const Weighted& deco: zone.deco) add(standing, deco.id);

			Room room(floors[i], wanted.size);
			const auto place = [&](const std::vector<std::string_view>& ids, float z) {
				float x = 12 - 0.45f * float(ids.size() - 1);
				for (const std::string_view id: ids) {
					room.view.scene.add<Shape>("rock", ModelCache::prop(id), KitMaterial::shared()).position = {
						x, 0, z};
					x += 0.9f;
				}
			};
			place(rocks, 5.9f);
			place(standing, 8.4f);
			pictures.push_back(room.look(wanted.number("tiles", 5)));
		}
		return sheet(pictures, std::min(int(wanted.number("columns", 2)), int(pictures.size())));
	});
