#include "scene/farm.h"

#include "base/rng.h"
#include "data/crops.h"
#include "data/mines.h"
#include "engine/mesh_kit.h"
#include "maps/maps.h"
#include "rules/world_gen.h"
#include "scene/sample.h"
#include "world/kit_material.h"
#include "world/model_cache.h"
#include "world/terrain.h"
#include "world/tile_pieces.h"

static Colour colour_of(char tile, const MapDef& def) {
	switch (tile) {
	case '.':
	case ',':
	case 'T':
	case 'B':
	case 'F': return "74954a";
	case '=': return "c7b293";
	case 's': return "dcc48e";
	case '~':
	case 'w': return "5f9fb4";
	case '_': return "a8845e";
	case '+': return "c9bba0";
	case 'm':
	case 'l': return def.mine ? Colour(def.mine->floor_color) : Colour("8a7258");
	case 'i': return "b9dcef";
	case '#': return "7c6c58";
	default: return "9b7a52";
	}
}

ModelRef Sample::bare_ground(const MapDef& def) {
	return std::make_shared<Model>([&] {
		MeshKit kit;
		const Terrain land(def);
		land.each([&](int col, int row) {
			const char tile = land.at(col, row);
			if (tile == 'v') return;
			kit.kind = std::string_view(".,TBF").find(tile) != std::string_view::npos ? KIND_GRASS : KIND_PLAIN;
			const float x = float(col), z = float(row),
						y = tile == 'l'                  ? -0.6f
							: tile == '~' || tile == 'w' ? -0.1f
														 : 0;
			kit.quad({x, y, z}, {x, y, z + 1}, {x + 1, y, z + 1}, {x + 1, y, z}, colour_of(tile, def));
		});
		return kit.commit();
	}());
}

static void show(Object& scene, const TilePieces::Pieces& pieces, const MaterialRef& material) {
	for (const TilePieces::Piece& piece: pieces) scene.add<Copies>("pieces", piece.model, material).set(piece.copies);
}

void Sample::fixtures(Object& scene, const MapDef& def) {
	scene.add<Shape>("ground", bare_ground(def), KitMaterial::shared(), false);
	show(scene, TilePieces::rocks(def), KitMaterial::shared());
	show(scene, TilePieces::fences(def), KitMaterial::shared());
	show(scene, TilePieces::walls(def), KitMaterial::shared());
	for (const Building& building: def.buildings)
		scene.add<Shape>(building.id, ModelCache::building(building.id, building.params), KitMaterial::shared())
			.position = {
			float(building.tile.col) + float(building.w) / 2, 0, float(building.tile.row) + float(building.h) / 2};
	for (const Prop& prop: def.props) {
		Shape& shape = scene.add<Shape>(prop.id, ModelCache::prop(prop), KitMaterial::shared());
		shape.position = prop.wall ? vec3(float(prop.tile.col) + 0.5f, 0, 1.5f)
								   : vec3(float(prop.tile.col) + float(prop.w) / 2, float(prop.lift),
										 float(prop.tile.row) + float(prop.h) / 2);
		shape.rotation.y = float(prop.yaw), shape.scale = vec3(float(prop.s));
	}
	Copies& trees = scene.add<Copies>("trees", ModelCache::prop("tree_oak_4"), KitMaterial::reveal());
	std::vector<Copies::Copy> places;
	for (int row = -4; row < def.height + 4; ++row)
		for (int col = -4; col < def.width + 4; ++col)
			if (Terrain(def).at(col, row) == 'T' && (col + row) % 2 == 0)
				places.push_back({placed({float(col) + 0.5f, 0, float(row) + 0.5f}, float(col * 7 + row))});
	trees.set(places);
}

GameState Sample::first_morning() {
	GameState state = GameState::new_game({.name = "Mina", .pet_name = "Rex"}, 5);
	Rng rng(5);
	WorldGen::populate_farm(state, rng);
	return state;
}

void Sample::plant_garden(MapState& farm) {
	constexpr const char* beds[] = {
		"ssss..s...sssss.fffffff",
		"ssss.sss..s...s.f.....f",
		"ss.s..s...s.s.s.f.....f",
		"ssss.......s..s.ffgfgff",
		".....s.ss.ssss..p......",
		"ww...ss.s.......pp..ii.",
		"wwss..ss..wswsw.cpppi..",
		"wwssss....swsws.cc..ii.",
	};
	int next = 0;
	for (int row = 0; row < int(std::size(beds)); ++row)
		for (int col = 0; beds[row][col]; ++col) {
			const Tile tile{col + 12, row + 20};
			farm.objects.erase(tile), farm.soil.erase(tile), farm.floor.erase(tile);
			switch (beds[row][col]) {
			case 's':
			case 'w': {
				Soil soil{.wet = beds[row][col] == 'w'};
				if (row == 7) soil.fertiliser = col % 2 ? "speed_gro" : "basic_fertilizer";
				const CropKind& crop = CROPS.begin()[next++ % int(CROPS.size())];
				if (row < 4 && col > 8) soil.crop = Crop{.id = std::string(crop.id), .d = next % 9, .need = 8};
				farm.soil.set(tile, soil);
				break;
			}
			case 'f': farm.objects.set(tile, Placed{.id = "wood_fence"}); break;
			case 'i': farm.objects.set(tile, Placed{.id = "iron_fence"}); break;
			case 'g': farm.objects.set(tile, Placed{.id = "gate", .open = col == 18}); break;
			case 'p': farm.floor.set(tile, "wood_floor"); break;
			case 'c': farm.floor.set(tile, "cobblestone_path"); break;
			}
		}
	farm.objects.set({36, 26}, Placed{.id = "stone_fence"}), farm.objects.set({37, 26}, Placed{.id = "stone_fence"});
	farm.objects.set({36, 24}, Placed{.id = "keg", .out = Stack{"wine"}, .ready = true});
}

MapDef Sample::cave(const std::string& zone) {
	constexpr const char* rows[] = {
		"####################",
		"########....########",
		"####..........######",
		"###......ll.....####",
		"###.....llll.....###",
		"##......lll.......##",
		"##..##............##",
		"##..###......ii...##",
		"###..........iii.###",
		"#####.......ii..####",
		"########..##########",
		"####################",
	};
	MapDef def;
	const MineZone& look = MINE_ZONES[zone];
	def.mine.emplace();
	def.mine->floor_color = look.floor, def.mine->liquid_color = look.liquid_colour;
	def.mine->rock_colors.assign(look.rock.begin(), look.rock.end());
	def.mine->glow_colors.assign(look.glow.begin(), look.glow.end());
	def.mine->glow_chance = look.glow_chance;
	def.id = "mine_7", def.kind = MapKind::mine, def.width = 20, def.height = 12, def.mine_theme = zone;
	for (std::string row: rows) {
		std::replace(row.begin(), row.end(), '.', 'm');
		def.rows.push_back(row);
	}
	return def;
}
