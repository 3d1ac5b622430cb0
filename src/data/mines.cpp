/*
 * Describes the mine floor by floor and answers what stands, lives and lies on each. A floor
 * number leads to its band through floor_info, to its zone through zone_of and to its chest
 * through treasure_at. The ids found in a band lead on: monsters and bosses into MONSTERS, ores
 * into ORE_NODES. A monster's id then goes to roll_drops, which draws what it leaves behind. All
 * tables are constant, so the same floor gets the same answer each time; only roll_drops depends
 * on chance, through the Rng it is given.
 */
#include "data/mines.h"

namespace {
using enum MonsterAi;

// clang-format off
constexpr Monster monsters[] = {
	{.id = "slime", .colour = "green", .hp = 24, .dmg = 6, .speed = 2, .xp = 3, .ai = hopper,
		.drops = {{"slime", 0.8}, {"sap", 0.15}, {"amethyst", 0.015}, {"dwarf_scroll", 0.005}}},
	{.id = "slime_blue", .model = "slime", .colour = "blue", .hp = 90, .dmg = 9, .speed = 2, .xp = 6, .ai = hopper, .trail = Trail::ice,
		.drops = {{"slime", 0.8}, {"frozen_tear", 0.03}, {"aquamarine", 0.01}}},
	{.id = "slime_yellow", .model = "slime", .colour = "yellow", .hp = 60, .dmg = 9, .speed = 3, .xp = 8, .ai = hopper,
		.drops = {{"slime", 0.8}, {"gold_ore", 0.1, 2}, {"topaz", 0.03}}},
	{.id = "slime_red", .model = "slime", .colour = "red", .hp = 190, .dmg = 16, .speed = 2, .xp = 10, .ai = hopper, .trail = Trail::lava,
		.drops = {{"slime", 0.8}, {"iron_ore", 0.1, 2}, {"ruby", 0.01}}},
	{.id = "slime_purple", .model = "slime", .colour = "purple", .hp = 280, .dmg = 20, .def = 1, .speed = 3, .xp = 15, .ai = hopper, .split = "slime_mini",
		.drops = {{"slime", 0.8}, {"iridium_ore", 0.05}, {"diamond", 0.005}, {"slime_charmer_ring", 0.002}}},
	{.id = "slime_mini", .model = "slime", .colour = "purple", .scale = 0.6, .hp = 60, .dmg = 12, .speed = 4, .xp = 4, .ai = swarm,
		.drops = {{"slime", 0.5}}},
	{.id = "bat", .kind = "normal", .hp = 24, .dmg = 7, .speed = 3, .xp = 3, .ai = diver,
		.drops = {{"bat_wing", 0.9}, {"copper_ore", 0.05, 2}, {"rare_disc", 0.005}}},
	{.id = "bat_frost", .model = "bat", .kind = "frost", .hp = 48, .dmg = 10, .speed = 3, .xp = 7, .ai = diver,
		.drops = {{"bat_wing", 0.9}, {"iron_ore", 0.05, 2}, {"frozen_tear", 0.05}}},
	{.id = "bat_lava", .model = "bat", .kind = "lava", .hp = 90, .dmg = 17, .speed = 4, .xp = 15, .ai = diver, .trail = Trail::lava,
		.drops = {{"bat_wing", 0.9}, {"fire_quartz", 0.05}, {"ruby", 0.01}}},
	{.id = "bug", .hp = 10, .dmg = 5, .speed = 2, .xp = 1, .ai = crawler,
		.drops = {{"bug_meat", 0.76}}},
	{.id = "rock_crab", .kind = "normal", .hp = 34, .dmg = 7, .def = 1, .speed = 2, .xp = 4, .ai = ambusher,
		.drops = {{"stone", 0.6, 2}, {"copper_ore", 0.1, 2}, {"crab", 0.05}}},
	{.id = "rock_crab_lava", .model = "rock_crab", .kind = "lava", .hp = 140, .dmg = 18, .def = 3, .speed = 3, .xp = 12, .ai = ambusher,
		.drops = {{"stone", 0.6, 2}, {"gold_ore", 0.1, 2}, {"iridium_ore", 0.02}}},
	{.id = "duggy", .hp = 40, .dmg = 8, .speed = 2, .xp = 4, .ai = burrower,
		.drops = {{"clay", 0.3}, {"earth_crystal", 0.2}, {"cave_carrot", 0.1}}},
	{.id = "dust_sprite", .hp = 36, .dmg = 7, .speed = 4, .xp = 2, .ai = swarm,
		.drops = {{"coal", 0.5, 2}, {"dwarf_gadget", 0.005}}},
	{.id = "ghost", .hp = 96, .dmg = 12, .speed = 2, .xp = 11, .ai = phaser, .shot = Missile::wisp,
		.drops = {{"solar_essence", 0.9}, {"strange_doll", 0.005}}},
	{.id = "skeleton", .hp = 140, .dmg = 13, .def = 1, .speed = 2, .xp = 8, .ai = thrower, .shot = Missile::bone,
		.drops = {{"bone_fragment", 0.5, 2}, {"skeletal_hand", 0.01}, {"fossilized_skull", 0.005}, {"bone_flute", 0.005}}},
	{.id = "metal_head", .hp = 90, .dmg = 17, .def = 4, .speed = 2, .xp = 9, .ai = charger,
		.drops = {{"copper_bar", 0.15}, {"iron_bar", 0.1}, {"gold_bar", 0.05}, {"dwarvish_helm", 0.005}}},
	{.id = "shadow_brute", .hp = 220, .dmg = 26, .def = 2, .speed = 3, .xp = 18, .ai = brute,
		.drops = {{"void_essence", 0.75}, {"ancient_drum", 0.005}, {"golden_mask", 0.003}}},
	{.id = "big_slime", .colour = "green", .hp = 600, .dmg = 24, .def = 2, .speed = 1, .xp = 40, .ai = hopper, .split = "slime_purple",
		.drops = {{"slime", 1, 10}, {"omni_geode", 0.5, 2}, {"diamond", 0.1}, {"slime_charmer_ring", 0.25}}},
	{.id = "spore_cap", .hp = 70, .dmg = 9, .speed = 1.6, .xp = 7, .ai = spore,
		.drops = {{"common_mushroom", 0.4}, {"red_mushroom", 0.12}, {"purple_mushroom", 0.03}, {"jade", 0.01}}},
	{.id = "ice_golem", .hp = 230, .dmg = 18, .def = 3, .speed = 1.4, .xp = 14, .ai = golem,
		.drops = {{"frozen_tear", 0.4}, {"iron_ore", 0.3, 3}, {"frozen_geode", 0.15}, {"aquamarine", 0.03}}},
	{.id = "rune_sentinel", .hp = 130, .dmg = 13, .def = 2, .speed = 1.8, .xp = 12, .ai = spitter, .shot = Missile::rune,
		.drops = {{"solar_essence", 0.5}, {"gold_ore", 0.2, 2}, {"dwarf_scroll", 0.03}, {"emerald", 0.02}}},
	{.id = "fire_imp", .hp = 120, .dmg = 16, .def = 1, .speed = 2.6, .xp = 14, .ai = spitter, .trail = Trail::lava, .shot = Missile::fire,
		.drops = {{"fire_quartz", 0.2}, {"coal", 0.5, 2}, {"magma_geode", 0.1}, {"ruby", 0.02}}},
	{.id = "shadow_stalker", .hp = 200, .dmg = 24, .def = 2, .speed = 3, .xp = 18, .ai = stalker,
		.drops = {{"void_essence", 0.8, 2}, {"iridium_ore", 0.15, 2}, {"diamond", 0.02}, {"golden_mask", 0.005}}},
	{.id = "duggy_king", .model = "duggy", .scale = 2.3, .hp = 220, .dmg = 16, .def = 1, .speed = 2.4, .xp = 120, .ai = boss_mole, .boss = true,
		.drops = {{"copper_bar", 1, 5}, {"earth_crystal", 1, 3}, {"geode", 1, 4}, {"cherry_bomb", 1, 6}, {"amethyst", 0.6, 2}, {"small_glow_ring", 0.35}}},
	{.id = "spore_queen", .model = "spore_cap", .kind = "queen", .scale = 2.6, .hp = 360, .dmg = 15, .def = 1, .speed = 1.2, .xp = 220, .ai = boss_spore, .boss = true,
		.drops = {{"iron_bar", 1, 5}, {"purple_mushroom", 1, 3}, {"life_elixir", 1}, {"jade", 0.7, 2}, {"bomb", 1, 4}, {"glow_ring", 0.3}}},
	{.id = "frost_bat_king", .model = "bat", .kind = "frost", .scale = 2.3, .hp = 700, .dmg = 18, .def = 1, .speed = 3.4, .xp = 320, .ai = boss_bat, .boss = true,
		.drops = {{"frozen_tear", 1, 4}, {"frozen_geode", 1, 4}, {"gold_ore", 1, 10}, {"aquamarine", 0.8, 2}, {"bat_wing", 1, 10}, {"glow_ring", 0.4}}},
	{.id = "skeleton_knight", .model = "skeleton", .kind = "knight", .scale = 1.85, .hp = 1400, .dmg = 24, .def = 3, .speed = 2.6, .xp = 450, .ai = boss_knight, .boss = true,
		.drops = {{"gold_bar", 1, 5}, {"bone_fragment", 1, 12}, {"emerald", 0.8, 2}, {"dwarvish_helm", 0.3}, {"mega_bomb", 1, 3}, {"omni_geode", 1, 3}}},
	{.id = "magma_crab", .model = "rock_crab", .kind = "lava", .scale = 2.5, .hp = 2000, .dmg = 28, .def = 4, .speed = 2.4, .xp = 600, .ai = boss_crab, .boss = true,
		.drops = {{"fire_quartz", 1, 4}, {"magma_geode", 1, 5}, {"iridium_ore", 1, 8}, {"ruby", 0.8, 2}, {"lava_katana", 0.3}, {"life_elixir", 1, 2}}},
	{.id = "slime_sovereign", .model = "big_slime", .colour = "purple", .scale = 1.25, .hp = 3000, .dmg = 30, .def = 3, .speed = 1.6, .xp = 900, .ai = boss_slime, .boss = true,
		.drops = {{"prismatic_shard", 1}, {"iridium_bar", 1, 5}, {"omni_geode", 1, 6}, {"diamond", 1, 2}, {"slime_charmer_ring", 0.5}, {"iridium_band", 0.25}}},
};

// What twenty floors have in common: layout, hazard, colours, light, decoration and vault. The six
// ranges follow each other from 1 to 120 without gap or overlap, so a floor has one zone and the
// order of the rows decides nothing between them. Vault entries are written like Loot: id, weight,
// count range. Earth's weights add up to 30, so copper_ore at 10 stands for a third of them, in
// lots of 8 to 15. A liquid is named in four zones; the two with 'l' also give it a colour.
constexpr MineZone zones[] = {
	{.id = "earth", .floors = {1, 20}, .music = "mines_earth", .layout = MineLayout::caves, .hazard = MineHazard::rockfall,
		.floor = "6e5440", .rock = {"6e5a48", "8a735c", "4e4034"}, .glow = {"9ad0ff", "d59aff", "9affc8"}, .glow_chance = 0.05,
		.sun = {"b09070", 0.3}, .ambient = {"5a4a3a", 0.32}, .lamp = "ffd9a0",
		.deco = {{"mine_support", 4}, {"mine_barrel", 2}, {"mine_crate", 2}, {"mine_crystal_deco", 1}},
		.vault = {{"copper_ore", 10, {8, 15}}, {"iron_ore", 4, {3, 6}}, {"geode", 6, {2, 4}}, {"amethyst", 3, {1, 2}}, {"topaz", 3, {1, 2}}, {"cherry_bomb", 4, {3, 6}}}},
	{.id = "fungal", .floors = {21, 40}, .music = "mines_fungal", .layout = MineLayout::chambers, .hazard = MineHazard::spores,
		.floor = "3d4a40", .rock = {"4c5a4a", "5f6c54", "36412f"}, .glow = {"6ff0d0", "b48aff", "e8f06f"}, .glow_chance = 0.16,
		.sun = {"9ad8c0", 0.3}, .ambient = {"35584a", 0.42}, .lamp = "c8ffe8",
		.liquid = '~', .water = "mine20", .deco = {{"glow_shroom", 6}, {"mine_mushroom", 3}},
		.vault = {{"iron_ore", 8, {5, 10}}, {"geode", 6, {2, 4}}, {"purple_mushroom", 3, {1, 2}}, {"jade", 3, {1, 2}}, {"bomb", 3, {2, 4}}, {"life_elixir", 1}}},
	{.id = "frost", .floors = {41, 60}, .music = "mines_frost", .layout = MineLayout::lake, .hazard = MineHazard::ice,
		.floor = "93a6b8", .rock = {"7f93a8", "a9bfd1", "5f7288"}, .glow = {"bfefff", "9ad0ff", "e0f4ff"}, .glow_chance = 0.14,
		.sun = {"c8dcff", 0.32}, .ambient = {"5a6e8a", 0.38}, .lamp = "d8ecff",
		.deco = {{"ice_crystal_deco", 5}, {"mine_crystal_deco", 1}},
		.vault = {{"iron_ore", 8, {8, 14}}, {"frozen_geode", 6, {2, 4}}, {"frozen_tear", 4, {2, 3}}, {"aquamarine", 3, {1, 2}}, {"gold_ore", 3, {3, 6}}}},
	{.id = "ruins", .floors = {61, 80}, .music = "mines_ruins", .layout = MineLayout::ruins, .hazard = MineHazard::spikes,
		.floor = "7a7466", .rock = {"6c6a62", "838072", "4e4c46"}, .glow = {"8ef0ff", "f0d27a", "8ef0ff"}, .glow_chance = 0.04,
		.sun = {"d8c8a0", 0.28}, .ambient = {"4a5058", 0.34}, .lamp = "ffe6b0",
		.liquid = '~', .water = "mine60", .deco = {{"ruin_pillar", 5}, {"ruin_brazier", 2}, {"ruin_statue", 1}},
		.vault = {{"gold_ore", 8, {5, 10}}, {"omni_geode", 4, {1, 3}}, {"emerald", 3, {1, 2}}, {"gold_bar", 3, {1, 3}}, {"mega_bomb", 2, {1, 2}}}},
	{.id = "lava", .floors = {81, 100}, .music = "mines_lava", .layout = MineLayout::lava, .hazard = MineHazard::vents,
		.floor = "4e322c", .rock = {"4a2e2a", "6b3a2e", "2e1e1c"}, .glow = {"ff8a3a", "ffc15a", "ff5a2a"}, .glow_chance = 0.12,
		.sun = {"ff9a60", 0.34}, .ambient = {"5a2a20", 0.34}, .lamp = "ffb070",
		.liquid = 'l', .water = "mine100", .liquid_colour = "ff6a1a", .deco = {{"obsidian_spike", 4}, {"mine_crystal_deco", 1}},
		.vault = {{"gold_ore", 8, {8, 14}}, {"magma_geode", 6, {2, 4}}, {"fire_quartz", 4, {1, 3}}, {"ruby", 3, {1, 2}}, {"iridium_ore", 2, {2, 5}}}},
	{.id = "abyss", .floors = {101, 120}, .music = "mines_abyss", .layout = MineLayout::abyss, .hazard = MineHazard::dark,
		.floor = "2c2836", .rock = {"3a3448", "4c4460", "221e2c"}, .glow = {"b48aff", "7f5aff", "e08aff"}, .glow_chance = 0.12,
		.sun = {"9a80d0", 0.16}, .ambient = {"241c34", 0.24}, .lamp = "c8b0ff",
		.liquid = 'l', .water = "mine100", .liquid_colour = "7a3cff", .deco = {{"void_crystal", 5}},
		.vault = {{"iridium_ore", 8, {4, 8}}, {"omni_geode", 6, {2, 4}}, {"diamond", 3, {1, 2}}, {"iridium_bar", 2, {1, 2}}, {"prismatic_shard", 1}}},
};

// What a floor is filled with. Each zone is cut into three bands, such as 1 to 9, 10 to 19 and 20
// alone, so moving a zone's limits means moving these as well, or rocks of one zone turn up in
// another. Every twentieth floor has a boss and names no other monsters and no forage; those
// fields keep their defaults. Ores, gems and geodes each pair a chance with a weighted list: on
// floors 10 to 19 iron_ore has weight 1 against copper_ore's 10, one part in eleven. Iridium_ore
// begins at floor 90.
constexpr FloorBand bands[] = {
	{.floors = {1, 9}, .rocks = {"mine_rock_0", "mine_rock_1", "mine_rock_2", "mine_rock_3"},
		.ores = {0.08, {{"copper_ore", 10}}}, .gems = {0.02, {{"quartz", 5}, {"earth_crystal", 4}, {"amethyst", 2}, {"topaz", 2}}}, .geodes = {0.03, {{"geode", 1}}},
		.monster_count = {3, 5}, .monsters = {{"slime", 6}, {"bug", 3}, {"rock_crab", 2}, {"duggy", 1}},
		.forage_count = {0, 2}, .forage = {"cave_carrot"}},
	{.floors = {10, 19}, .rocks = {"mine_rock_0", "mine_rock_1", "mine_rock_2", "mine_rock_3"},
		.ores = {0.1, {{"copper_ore", 10}, {"iron_ore", 1}}}, .gems = {0.025, {{"quartz", 5}, {"earth_crystal", 4}, {"amethyst", 2}, {"topaz", 2}}}, .geodes = {0.035, {{"geode", 1}}},
		.monster_count = {4, 7}, .monsters = {{"slime", 5}, {"bug", 2}, {"rock_crab", 3}, {"duggy", 3}, {"bat", 3}},
		.forage_count = {0, 2}, .forage = {"cave_carrot"}},
	{.floors = {20, 20}, .boss = "duggy_king", .rocks = {"mine_rock_0", "mine_rock_1", "mine_rock_2", "mine_rock_3"},
		.ores = {0.12, {{"copper_ore", 6}, {"iron_ore", 2}}}, .gems = {0.03, {{"amethyst", 2}, {"topaz", 2}}}, .geodes = {0.04, {{"geode", 1}}}},
	{.floors = {21, 29}, .rocks = {"fungal_rock_0", "fungal_rock_1", "mine_rock_1"},
		.ores = {0.1, {{"copper_ore", 6}, {"iron_ore", 4}}}, .gems = {0.03, {{"quartz", 4}, {"earth_crystal", 2}, {"amethyst", 3}, {"topaz", 2}, {"jade", 1}}}, .geodes = {0.035, {{"geode", 1}}},
		.monster_count = {4, 7}, .monsters = {{"spore_cap", 5}, {"slime", 3}, {"bat", 3}, {"bug", 2}, {"duggy", 2}},
		.forage_count = {1, 3}, .forage = {"cave_carrot", "common_mushroom", "red_mushroom"}},
	{.floors = {30, 39}, .rocks = {"fungal_rock_0", "fungal_rock_1", "mine_rock_1"},
		.ores = {0.1, {{"copper_ore", 4}, {"iron_ore", 6}}}, .gems = {0.03, {{"quartz", 4}, {"amethyst", 3}, {"topaz", 2}, {"jade", 2}, {"aquamarine", 1}}}, .geodes = {0.035, {{"geode", 1}}},
		.monster_count = {5, 8}, .monsters = {{"spore_cap", 5}, {"slime_yellow", 2}, {"bat", 3}, {"duggy", 2}, {"rock_crab", 2}},
		.forage_count = {1, 3}, .forage = {"cave_carrot", "common_mushroom", "red_mushroom", "purple_mushroom"}},
	{.floors = {40, 40}, .boss = "spore_queen", .rocks = {"fungal_rock_0", "fungal_rock_1"},
		.ores = {0.12, {{"iron_ore", 6}}}, .gems = {0.03, {{"jade", 2}, {"amethyst", 2}}}, .geodes = {0.04, {{"geode", 1}}}},
	{.floors = {41, 49}, .rocks = {"ice_rock_0", "ice_rock_1"},
		.ores = {0.1, {{"iron_ore", 10}, {"copper_ore", 3}}}, .gems = {0.03, {{"frozen_tear", 5}, {"quartz", 3}, {"aquamarine", 3}, {"jade", 2}, {"amethyst", 1}, {"topaz", 1}}}, .geodes = {0.04, {{"frozen_geode", 3}, {"geode", 1}}},
		.monster_count = {5, 8}, .monsters = {{"slime_blue", 5}, {"bat_frost", 4}, {"dust_sprite", 3}, {"ice_golem", 2}},
		.forage_count = {0, 1}, .forage = {"cave_carrot"}},
	{.floors = {50, 59}, .rocks = {"ice_rock_0", "ice_rock_1"},
		.ores = {0.1, {{"iron_ore", 10}, {"gold_ore", 2}}}, .gems = {0.035, {{"frozen_tear", 5}, {"quartz", 2}, {"aquamarine", 3}, {"jade", 2}, {"emerald", 1}}}, .geodes = {0.04, {{"frozen_geode", 3}, {"geode", 1}}},
		.monster_count = {5, 9}, .monsters = {{"slime_blue", 4}, {"bat_frost", 3}, {"dust_sprite", 3}, {"ice_golem", 3}, {"ghost", 2}},
		.forage_count = {0, 1}, .forage = {"cave_carrot"}},
	{.floors = {60, 60}, .boss = "frost_bat_king", .rocks = {"ice_rock_0", "ice_rock_1"},
		.ores = {0.12, {{"iron_ore", 6}, {"gold_ore", 2}}}, .gems = {0.04, {{"frozen_tear", 3}, {"aquamarine", 2}}}, .geodes = {0.04, {{"frozen_geode", 1}}}},
	{.floors = {61, 69}, .rocks = {"ruin_rock_0", "ruin_rock_1", "mine_rock_3"},
		.ores = {0.1, {{"iron_ore", 8}, {"gold_ore", 3}}}, .gems = {0.035, {{"quartz", 2}, {"aquamarine", 3}, {"jade", 3}, {"emerald", 2}, {"topaz", 1}}}, .geodes = {0.04, {{"frozen_geode", 2}, {"geode", 2}, {"omni_geode", 1}}},
		.monster_count = {5, 8}, .monsters = {{"skeleton", 4}, {"ghost", 3}, {"rune_sentinel", 3}, {"metal_head", 2}, {"slime_yellow", 2}},
		.forage_count = {0, 1}, .forage = {"cave_carrot"}},
	{.floors = {70, 79}, .rocks = {"ruin_rock_0", "ruin_rock_1", "mine_rock_3"},
		.ores = {0.1, {{"iron_ore", 6}, {"gold_ore", 5}}}, .gems = {0.035, {{"aquamarine", 3}, {"jade", 3}, {"emerald", 3}, {"ruby", 1}}}, .geodes = {0.04, {{"frozen_geode", 2}, {"geode", 1}, {"omni_geode", 1}}},
		.monster_count = {6, 9}, .monsters = {{"skeleton", 4}, {"rune_sentinel", 4}, {"metal_head", 3}, {"ghost", 3}},
		.forage_count = {0, 1}, .forage = {"cave_carrot"}},
	{.floors = {80, 80}, .boss = "skeleton_knight", .rocks = {"ruin_rock_0", "ruin_rock_1"},
		.ores = {0.12, {{"gold_ore", 6}}}, .gems = {0.04, {{"emerald", 2}, {"jade", 2}}}, .geodes = {0.04, {{"omni_geode", 1}}}},
	{.floors = {81, 89}, .rocks = {"lava_rock_0", "lava_rock_1"},
		.ores = {0.1, {{"gold_ore", 10}, {"iron_ore", 3}}}, .gems = {0.04, {{"fire_quartz", 5}, {"quartz", 2}, {"ruby", 3}, {"emerald", 2}, {"jade", 1}, {"diamond", 1}}}, .geodes = {0.045, {{"magma_geode", 3}, {"geode", 1}, {"omni_geode", 1}}},
		.monster_count = {6, 9}, .monsters = {{"slime_red", 4}, {"bat_lava", 4}, {"rock_crab_lava", 3}, {"fire_imp", 3}, {"metal_head", 2}},
		.forage_count = {0, 2}, .forage = {"red_mushroom", "purple_mushroom"}},
	{.floors = {90, 99}, .rocks = {"lava_rock_0", "lava_rock_1"},
		.ores = {0.11, {{"gold_ore", 10}, {"iron_ore", 2}, {"iridium_ore", 1}}}, .gems = {0.045, {{"fire_quartz", 4}, {"ruby", 3}, {"emerald", 2}, {"jade", 1}, {"diamond", 2}}}, .geodes = {0.05, {{"magma_geode", 3}, {"omni_geode", 1}}},
		.monster_count = {6, 10}, .monsters = {{"slime_red", 3}, {"bat_lava", 3}, {"rock_crab_lava", 3}, {"fire_imp", 4}, {"shadow_brute", 2}},
		.forage_count = {0, 2}, .forage = {"red_mushroom", "purple_mushroom"}},
	{.floors = {100, 100}, .boss = "magma_crab", .rocks = {"lava_rock_0", "lava_rock_1"},
		.ores = {0.14, {{"gold_ore", 6}, {"iridium_ore", 1}}}, .gems = {0.05, {{"ruby", 2}, {"fire_quartz", 2}}}, .geodes = {0.05, {{"magma_geode", 1}}}},
	{.floors = {101, 109}, .rocks = {"void_rock_0", "void_rock_1"},
		.ores = {0.11, {{"gold_ore", 8}, {"iridium_ore", 2}}}, .gems = {0.05, {{"ruby", 3}, {"emerald", 2}, {"jade", 1}, {"diamond", 2}, {"amethyst", 2}}}, .geodes = {0.05, {{"magma_geode", 2}, {"omni_geode", 2}}},
		.monster_count = {6, 10}, .monsters = {{"shadow_brute", 3}, {"slime_purple", 3}, {"shadow_stalker", 3}, {"ghost", 2}, {"bat_lava", 1}},
		.forage_count = {0, 2}, .forage = {"purple_mushroom"}},
	{.floors = {110, 119}, .rocks = {"void_rock_0", "void_rock_1"},
		.ores = {0.12, {{"gold_ore", 6}, {"iridium_ore", 3}}}, .gems = {0.055, {{"ruby", 2}, {"emerald", 2}, {"diamond", 3}, {"amethyst", 1}}}, .geodes = {0.05, {{"omni_geode", 3}, {"magma_geode", 1}}},
		.monster_count = {7, 11}, .monsters = {{"shadow_brute", 3}, {"slime_purple", 3}, {"shadow_stalker", 4}, {"metal_head", 2}, {"big_slime", 1}},
		.forage_count = {0, 2}, .forage = {"purple_mushroom"}},
	{.floors = {120, 120}, .boss = "slime_sovereign", .rocks = {"void_rock_0", "void_rock_1"},
		.ores = {0.15, {{"gold_ore", 6}, {"iridium_ore", 2}}}, .gems = {0.06, {{"ruby", 2}, {"emerald", 2}, {"diamond", 2}}}, .geodes = {0.05, {{"magma_geode", 2}, {"omni_geode", 1}}}},
};

// Fixed rewards, with nothing left to chance. The rows are keyed by a number and not by an id, so
// they get no Table like the others and treasure_at searches them directly. The type needs no name
// because only that search uses it.
constexpr struct {
	// Every tenth floor from 10 to 120, each once; a second row for the same floor would never be
	// reached, as the search stops at the first.
	int floor;
	// One chest can hold several things, as on floor 120. The entries give only an id and leave
	// the amount to the default of Amount.
	List<Amount> items;
} chests[] = {
	{10, {{"steel_smallsword"}}},
	{20, {{"magnet_ring"}}},
	{30, {{"pirate_sword"}}},
	{40, {{"amethyst_ring"}}},
	{50, {{"iron_edge"}}},
	{60, {{"aquamarine_ring"}}},
	{70, {{"templar_blade"}}},
	{80, {{"lucky_ring"}}},
	{90, {{"obsidian_edge"}}},
	{100, {{"stardrop"}}},
	{110, {{"vampire_ring"}}},
	{120, {{"dragontooth_blade"}, {"prismatic_shard"}}},
};

// The id is that of the ore in the bands, while prop has the words the other way round: copper_ore
// against ore_copper. Look up by the first. The four rows cover each ore that the bands name, so a
// new ore there needs a row here.
constexpr OreNode nodes[] = {
	{.id = "copper_ore", .prop = "ore_copper", .hits = 3},
	{.id = "iron_ore", .prop = "ore_iron", .hits = 4},
	{.id = "gold_ore", .prop = "ore_gold", .hits = 6},
	{.id = "iridium_ore", .prop = "ore_iridium", .hits = 10},
};

// Filled by position, id first and then a colour of six hexadecimal digits, so the order of the
// fields in Elite matters here.
constexpr Elite elites[] = {{"swift", "6fe8ff"}, {"armored", "f0c050"}, {"volatile", "ff5a4a"}};
// clang-format on

constexpr auto monster_places = places_of(monsters);
// Made from the rows at compile time, like the three beside it. Each goes with its own array into
// the Table of the same kind, and follows by itself when rows are added.
constexpr auto zone_places = places_of(zones);
constexpr auto node_places = places_of(nodes);
constexpr auto elite_places = places_of(elites);
}

// Other rows and tables point in here by id, so renaming a monster means changing the split and
// model fields, the monsters and bosses of the bands, and the ids that callers hold. Splitting
// runs along a chain that has to end: big_slime names slime_purple, that names slime_mini, and
// slime_mini names nothing. A row that named itself or an earlier link would close the chain into
// a ring. The six rows marked boss are the ones that the bands put on floors 20, 40, 60, 80, 100
// and 120.
constinit const Table<Monster> MONSTERS(monsters, monster_places);
// Can be reached by id and also walked from beginning to end, which is how zone_of uses it. It
// must keep at least one row, since zone_of falls back on the first.
constinit const Table<MineZone> MINE_ZONES(zones, zone_places);
// Found by the id of the ore that a band has drawn, which gives the prop to place and its hits: 3
// for copper_ore up to 10 for iridium_ore.
constinit const Table<OreNode> ORE_NODES(nodes, node_places);
// External like the three above, through its declaration in the header; without that, a const at
// this scope could not be seen from other sources.
constinit const Table<Elite> ELITES(elites, elite_places);

// Gives a reference that stays valid for the whole run, to a row or to the empty band, so the
// caller never has to test for null. Floor 19 falls in the second band, 20 in the third with its
// boss, and 21 in the fourth, where the fungal rocks begin.
const FloorBand& loot::floor_info(int64_t floor) {
	// Static because its reference leaves the function; an ordinary local would be gone by the
	// time the caller read it. Being constexpr it is made at compile time and cannot be changed by
	// anyone who gets it.
	static constexpr FloorBand none = {};
	// A plain search from the top is enough for eighteen rows. Both ends of a range count, as a
	// boss band like {20, 20} would otherwise hold no floor at all. The bands don't overlap, so
	// the first match is the only one.
	for (const FloorBand& band: bands)
		if (band.floors.contains(floor)) return band;
	// Reached for floors below 1 or above 120: a band with default values, without any of the
	// rocks, ores or monsters listed above.
	return none;
}

// Finds the zone by range, not by id. For floors 1 to 120 it agrees with floor_info; beyond them
// the two part ways, as floor 121 gets an empty band there but a real zone here. A zone is
// therefore no proof that the floor exists.
const MineZone& loot::zone_of(int64_t floor) {
	// Goes through the public table and not the bare array; the loop variable is a reference into
	// it, so what is returned outlives the call.
	for (const MineZone& zone: MINE_ZONES)
		if (zone.floors.contains(floor)) return zone;
	// Something must be returned, and the first zone gives layout, light and music that can be
	// used as they are.
	return *MINE_ZONES.begin();
}

// Each drop is rolled on its own, unlike loot::roll, which settles on one entry. A monster may
// therefore leave several things or nothing, and the chances in a row needn't add up to 1: the bat
// has 0.9 for bat_wing, 0.05 for copper_ore and 0.005 for rare_disc, and all three can fall
// together. The result keeps the order of the row.
std::vector<Amount> loot::roll_drops(std::string_view monster, Rng& rng, double luck) {
	std::vector<Amount> fallen;
	// Luck is added to the chance, not multiplied, so it helps rare things most. With luck 0.01 a
	// slime's dwarf_scroll goes from 0.005 to 0.015, three times as likely, while its slime only
	// goes from 0.8 to 0.81. The sum is passed on unclamped. The amount isn't drawn: gold_ore from
	// slime_yellow comes as two or not at all.
	for (const MonsterDrop& drop: MONSTERS[monster].drops)
		if (rng.chance(drop.chance + luck)) fallen.push_back({drop.id, drop.n});
	// Empty when no roll succeeded, which is an ordinary outcome: a bug leaves nothing about one
	// time in four without luck.
	return fallen;
}

// Tells what belongs in the chest of a floor and keeps no record of chests already opened. Asking
// again for floor 50 gives iron_edge again, so the caller has to remember what was taken.
List<Amount> loot::treasure_at(int64_t floor) {
	// The row type has no name, hence auto. The floor must match exactly, with no range: 50 has a
	// chest, 49 and 51 have none. The row's int is widened for the comparison, so a large floor
	// number isn't cut down to a false match.
	for (const auto& chest: chests)
		if (chest.floor == floor) return chest.items;
	// An empty list means that the floor has no chest, so callers can loop over the answer without
	// a test of their own.
	return {};
}
