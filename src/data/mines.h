#pragma once
// The mines, floors 1 to 120: what lives there, what the rocks hold, and how each zone looks.
// Words: "loot.monsters.<id>.name", "loot.bosses.<id>" (a boss's title), "loot.zones.<id>", "loot.elites.<id>".
// Colours are six hexadecimal digits.
#include "data/loot.h"

// clang-format off
enum class MonsterAi {  // how it moves and attacks
	hopper, swarm, diver, crawler, ambusher, burrower, phaser, thrower, charger, brute, spore, golem, spitter, stalker,
	boss_mole, boss_spore, boss_bat, boss_knight, boss_crab, boss_slime,
};
// clang-format on
enum class Trail { none, ice, lava };
enum class Missile : uint8_t { bone, rune, fire, wisp, spore, ice, rock, slime };  // all that flies
template <> struct Names<Missile> {
	static constexpr std::string_view all[] = {"bone", "rune", "fire", "wisp", "spore", "ice", "rock", "slime"};
};

struct MonsterDrop {
	std::string_view id;
	double chance = 0.0;
	int n = 1;
};

struct Monster {
	std::string_view id;
	std::string_view model;         // creature that it looks like; empty: its own id
	std::string_view colour, kind;  // of the model; kind: its variant
	double scale = 1.0;             // of the model
	int hp = 20, dmg = 5, def = 0;  // def: taken off every hit, which still does 1
	double speed = 2.0;             // tiles in a second
	int xp = 3;
	MonsterAi ai = MonsterAi::hopper;
	Trail trail = Trail::none;    // left on the ground by its attacks
	std::string_view split;       // it dies into two of these
	std::optional<Missile> shot;  // that it throws or spits
	bool boss = false;            // does not grow stronger with the depth
	List<MonsterDrop> drops;
};

enum class MineLayout { caves, chambers, lake, ruins, lava, abyss, arena };  // arena: where a boss lives

struct ZoneLight {
	std::string_view colour;
	double strength = 0.3;
};

struct MineZone {
	std::string_view id;
	Range floors;
	std::string_view music;
	MineLayout layout = MineLayout::caves;
	MineHazard hazard = MineHazard::rockfall;
	std::string_view floor;
	List<std::string_view> rock, glow;  // glow: small lights on the walls
	double glow_chance = 0.0;
	ZoneLight sun, ambient;
	std::string_view lamp;           // light around the player
	char liquid = 0;                 // letter of its pools in a map, 0: none
	std::string_view water;          // what they are for an angler
	std::string_view liquid_colour;  // of lava
	List<Weighted> deco;             // props
	List<Loot> vault;                // of a treasure floor; rolled three times
};

struct RockShare {
	double chance = 0.0;  // that a rock holds one of these
	List<Weighted> of;
};

struct FloorBand {  // floors that hold the same
	Range floors;
	std::string_view boss;         // monster; then there are no others
	List<std::string_view> rocks;  // props
	RockShare ores, gems, geodes;
	Range monster_count;
	List<Weighted> monsters;
	Range forage_count;
	List<std::string_view> forage;
};

struct OreNode {
	std::string_view id;  // the ore
	std::string_view prop;
	int hits = 1;
	Range n = {1, 3};
};

struct Elite {
	std::string_view id, colour;
};

struct SpecialFloor {
	MineSpecial special;
	double chance;
};
constexpr SpecialFloor MINE_SPECIAL[] = {  // one draw for each floor and day, tried in this order
	{MineSpecial::infested, 0.07}, {MineSpecial::dark, 0.06}, {MineSpecial::treasure, 0.04},
	{MineSpecial::collapse, 0.05}};

extern const Table<Monster> MONSTERS;
extern const Table<MineZone> MINE_ZONES;
extern const Table<OreNode> ORE_NODES;
extern const Table<Elite> ELITES;

namespace loot {
const FloorBand& floor_info(int64_t floor);  // an empty one outside the mines
const MineZone& zone_of(int64_t floor);      // the first one outside the mines
std::vector<Amount> roll_drops(std::string_view monster, Rng& rng, double luck = 0.0);  // luck: added to each chance
List<Amount> treasure_at(int64_t floor);  // in the chest of every tenth floor
}
