#pragma once
// The people of Quenmoor: who they are, where they sleep, how they look, what they like to be given.
// Words: "npcs.<id>.name"; what they say is in locale/lines_<id>.json.
//
//   const Villager& baker = VILLAGERS["dusik"];
//   map.add<CharacterRig>(baker.look.whole());
#include "data/look.h"
#include "data/table.h"
#include "data/words.h"

struct Birthday {
	Season season = Season::spring;
	int day = 0;  // 0: none
};

struct VillagerLook {  // as Look, for a constant table. Shoes and eyes are everybody's
	std::string_view skin, hair;
	HairStyle hair_style = HairStyle::short_cut;
	std::string_view shirt, pants;
	bool dress = false;
	Hat hat = Hat::none;
	bool glasses = false;
	Beard beard = Beard::none;
	std::string_view apron;
	double height = 1.0, build = 1.0;
	Look whole() const;
};

struct Villager {
	std::string_view id;
	Birthday birthday;
	bool social = true;          // counts as a friend
	bool romance = false;        // can be courted and married
	std::string_view home, bed;  // map; anchor, where each day begins
	VillagerLook look;

	// Item ids, or "cat:" and a category. An item's own id counts before its category.
	List<std::string_view> love, like, dislike, hate;
};

extern const Table<Villager> VILLAGERS;
std::string villager_name(std::string_view id);  // in the player's language
