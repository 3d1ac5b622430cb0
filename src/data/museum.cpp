/*
 * Lists what the museum takes in and what it gives back as the collection grows. The two tables
 * hang together: the 32 artifacts, 26 minerals and 12 gems make 70 finds, and the last milestone
 * asks for just as many.
 */
#include "data/museum.h"

// clang-format off
constinit const List<std::string_view> COLLECTION = {
	// artifacts
	"dwarf_scroll", "chipped_amphora", "arrowhead", "ancient_doll", "elvish_jewelry", "chewing_stick",
	"ornamental_fan", "dinosaur_egg", "rare_disc", "ancient_sword", "rusty_spoon", "rusty_spur", "rusty_cog",
	"chicken_statue", "ancient_seed", "prehistoric_tool", "dried_starfish", "anchor", "glass_shards",
	"bone_flute", "prehistoric_handaxe", "dwarvish_helm", "dwarf_gadget", "ancient_drum", "golden_mask",
	"golden_relic", "strange_doll", "skeletal_hand", "fossilized_skull", "nautilus_fossil", "amphibian_fossil",
	"trilobite",
	// minerals
	"alamite", "bixite", "calcite", "celestine", "geminite", "granite", "jasper", "limestone", "malachite",
	"marble", "mudstone", "obsidian", "opal", "pyrite", "sandstone", "slate", "fairy_stone", "thunder_egg",
	"star_shards", "soapstone", "basalt", "lemon_stone", "fire_opal", "neptunite", "jagoite", "tigerseye",
	// gems
	"quartz", "earth_crystal", "frozen_tear", "fire_quartz", "amethyst", "topaz", "aquamarine", "jade", "ruby",
	"emerald", "diamond", "prismatic_shard",
};

// A new find in COLLECTION therefore needs a higher last count, or museum_complete comes before
// the shelves are full. The rows climb by count, and their words are keyed by row, so one put in
// between shifts the texts of all that follow. The row for 30 teaches a recipe and has no gift.
constinit const List<Milestone> MILESTONES = {
	{.count = 5, .gift = {"cauliflower_seeds", 9}},
	{.count = 10, .gift = {"globe"}},
	{.count = 15, .gift = {"omni_geode", 5}},
	{.count = 20, .gift = {"star_painting"}},
	{.count = 25, .gift = {"rare_seed", 2}},
	{.count = 30, .recipe = "deluxe_scarecrow"},
	{.count = 40, .gift = {"crystalarium"}},
	{.count = 50, .gift = {"prismatic_shard"}},
	{.count = 60, .gift = {"lucky_ring"}},
	{.count = 70, .gift = {"stardrop"}, .flag = "museum_complete"},
};
