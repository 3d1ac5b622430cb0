#pragma once
// Skills, their levels and professions. What a level teaches stands with the recipes: recipes::skill_recipes.
// Words: "skills.<skill>.name" and ".desc", "skills.perks.<skill>.<level - 1>",
// "skills.professions.<id>.name" and ".desc".
#include "data/table.h"
#include "data/words.h"

#include <cstdint>
#include <string>
#include <vector>

struct SkillInfo {
	Skill skill;
	std::string_view icon;    // item
	std::string_view colour;  // six hexadecimal digits
};

struct Profession {
	std::string_view id;
	Skill skill = Skill::farming;
	int level = 0;            // 5 or 10
	std::string_view effect;  // what rules ask for
	std::string_view parent;  // of level 10: the one of level 5 that it follows
};

extern const Table<Profession> PROFESSIONS;
constexpr SkillInfo SKILLS[] = {  // as they are listed
	{Skill::farming, "hoe", "8fbf5a"}, {Skill::mining, "pickaxe", "a08a7a"}, {Skill::foraging, "axe", "6a9a5a"},
	{Skill::fishing, "rod_bamboo", "5a9ad0"}, {Skill::combat, "rusty_sword", "d0645a"}};

namespace skills {
constexpr int64_t XP_TABLE[] = {
	100, 380, 770, 1300, 2150, 3300, 4800, 6900, 10000, 15000};  // in all, for levels 1 to 10
constexpr int64_t MAX_LEVEL = 10;
constexpr int64_t HP_PER_COMBAT_LEVEL = 5;
constexpr int64_t BAR_PX_PER_FISHING_LEVEL = 8;  // of the reel

int64_t level_for_xp(int64_t xp);

int64_t harvest_xp(int64_t price);  // price: of the plain product
int64_t fish_xp(int64_t difficulty, int64_t quality, bool perfect, bool legendary);

std::string perk_text(Skill skill, int64_t level);  // in the player's language
std::vector<std::string_view> professions_for(Skill skill, int64_t level, std::string_view parent = "");
}
