/*
 * Builds fixed farm and mine states to draw and to test against. The garden and the cave are
 * written as text, one character to a tile, and translated into map contents, while furnish()
 * takes its things from the item table. plant_garden() and furnish() write into the caller's map;
 * the other two return a new value.
 */
#include "scene/farm.h"

#include "base/rng.h"
#include "data/crops.h"
#include "data/mines.h"
#include "rules/farm/world_gen.h"

GameState Sample::first_morning() {
	GameState state = GameState::new_game({.name = "Mina", .pet_name = "Rex"}, 5);
	Rng rng(5);
	WorldGen::populate_farm(state, rng);
	return state;
}

// The counter moves only when an item is placed, so skipped ones leave no gaps. With apart = 2, i
// = 23 lands 6 columns and 4 rows from the start.
void Sample::furnish(MapState& map, Category sort, Tile from, int apart) {
	int i = 0;
	for (const Item& item: ITEMS) {
		if (item.cat != sort || (item.place == Place::nowhere && item.surface.empty()) || item.path) continue;
		map.objects.set(from + Tile{i % 10 * apart, i / 10 * apart}, Placed{.id = std::string(item.id)});
		++i;
	}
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
		"wwssss....swsws.cccccii",
	};
	int next = 0;
	for (int row = 0; row < int(std::size(beds)); ++row)
		for (int col = 0; beds[row][col]; ++col) {
			const Tile tile{col + 12, row + 20};
			// Dots are cleared too, so whatever was on the map before does not show through the
			// gaps.
			farm.objects.erase(tile), farm.soil.erase(tile), farm.floor.erase(tile);
			switch (beds[row][col]) {
			case 's':
			case 'w': {
				Soil soil{.wet = beds[row][col] == 'w'};
				if (row == 7) soil.fertiliser = col % 2 ? "speed_gro" : "basic_fertilizer";
				// next also counts soil that gets no crop. Column 10 of the top row comes after
				// five such tiles, so it takes crop 5, wrapped at the table's end; next is then 6,
				// which gives d = 6. d stays within 0 to 8, the last being equal to need.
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
	for (const Tile tile: {Tile{36, 26}, {37, 26}, {38, 26}, {38, 27}, {38, 28}})
		farm.objects.set(tile, Placed{.id = "stone_fence"});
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
	// Width and height must match the plan above, 12 rows of 20 characters.
	def.id = "mine_7", def.kind = MapKind::mine, def.width = 20, def.height = 12, def.mine_theme = zone;
	for (std::string row: rows) {
		std::replace(row.begin(), row.end(), '.', 'm');
		def.rows.push_back(row);
	}
	return def;
}
