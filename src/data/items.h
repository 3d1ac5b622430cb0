#pragma once
// Every thing that the player can hold. Rules about items are in data/db.h.
// Words: "items.<id>.name" and "items.<id>.desc"; a derived good also has "items.<id>.dyn.name".
#include "base/names.h"
#include "base/tile.h"
#include "data/table.h"

#include <optional>
#include <vector>

// clang-format off
enum class Category {
	none, seeds, vegetable, fruit, flower, forage, fish, crustacean, trash, bait, tackle, resource, ore, bar, gem,
	mineral, geode, artifact, animal, artisan, cooking, ingredient, craftable, fertilizer, tool, weapon, ring,
	furniture, decor, monster, special, hat,
};
// clang-format on
template <> struct Names<Category> {
	static constexpr std::string_view all[] = {"", "seeds", "vegetable", "fruit", "flower", "forage", "fish",
		"crustacean", "trash", "bait", "tackle", "resource", "ore", "bar", "gem", "mineral", "geode", "artifact",
		"animal", "artisan", "cooking", "ingredient", "craftable", "fertilizer", "tool", "weapon", "ring", "furniture",
		"decor", "monster", "special", "hat"};
};

enum class Tool { none, hoe, watering_can, axe, pickaxe, scythe, rod, milk_pail, shears };
template <> struct Names<Tool> {
	static constexpr std::string_view all[] = {
		"", "hoe", "watering_can", "axe", "pickaxe", "scythe", "rod", "milk_pail", "shears"};
};
constexpr bool is_charged(Tool tool) { return tool == Tool::hoe || tool == Tool::watering_can; }  // the better ones

enum class Place { nowhere, tile, floor, wall, rug };  // how it stands when it is put down from the hotbar

struct Buff {
	std::string_view stat;  // "speed", "luck", "farming", "max_energy", ...
	int amount = 0;
};

// A good whose value follows what it was made from.
struct Derived {
	int price_percent = 0, add = 0;  // of the source's price, then gold on top
	int energy_percent = 0;          // of the source's energy; 0: its own
};

struct ItemModel {
	std::string_view family, form;  // which recipe draws it, and in which variant
	int c = -1, c2 = -1, c3 = -1;   // colours, 0xRRGGBB; -1: the family's own
	double k = 1;                   // size, or a count where the family counts (petals)
	std::string_view variant;
};

// A column marked "only told" says what the thing is, and no rule reads it: what such a thing does goes by its id.
struct Item {
	std::string_view id;
	Category cat = Category::none;
	int price = 0;              // gold for one of plain quality; 0: nobody buys it
	int buy = 0;                // usual price in a catalogue; shops have their own
	int stack = 0;              // most in one slot; 0: as its category says
	std::optional<int> edible;  // energy; below 0 it is never offered for eating
	int hp = 0;                 // health, instead of the share of the energy
	List<Buff> buffs;
	int buff_minutes = 300;
	bool noquality = false;  // although its category has quality
	std::optional<Derived> dyn;
	List<std::string_view> tags;

	std::string_view crop, tree;  // what the seed grows: a crop, a fruit tree or a wild tree
	std::string_view wild;        // season of a wild seed mix; only told
	bool grass = false, random_crop = false;

	Place place = Place::nowhere;
	bool path = false, fence = false;
	Tile size = {1, 1};              // furniture: columns and rows
	std::string_view surface;        // "wall" or "floor": what it covers
	std::string_view on;             // "tree" or "water": the only place for it
	int light = 0, sprinkler = 0;    // strength, grade
	int scare = 0;                   // a scarecrow's reach in tiles
	int bomb = 0;                    // strength, not the radius
	std::string_view warp, weather;  // a totem's map or weather

	Tool tool = Tool::none;
	bool upgrade = false;   // named by its level
	bool training = false;  // a rod for beginners; only told
	bool use_bait = false, use_tackle = false;
	bool wide = false;        // the golden scythe, by whose look it is known
	std::string_view tackle;  // what kind it is; only told
	int durability = 0;       // catches that a tackle lasts for; only told

	std::string_view wtype;  // "sword" or "dagger"
	Range dmg = {1, 3};
	int speed = 0;                  // a swing is 15% faster for each step
	double crit = 0.02, knock = 1;  // chance for each hit; factor
	int defense = 0;                // of one who holds the weapon; only told
	std::string_view effect;        // a ring's bonuses: "light2+magnet1+attack"
	double amount = 0;              // how strong a ring is; only told
	std::string_view hat;
	std::string_view cure;  // the state that a remedy ends; only told
	int max_energy_up = 0;

	ItemModel model;
};

extern const Table<Item> ITEMS;
