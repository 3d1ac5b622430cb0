#include "data/skills.h"
#include "data/l10n.h"

#include <doctest/doctest.h>

TEST_CASE("experience makes levels") {
	const int64_t xp[] = {0, 99, 100, 379, 380, 14999, 15000, 1000000}, level[] = {0, 0, 1, 1, 2, 9, 10, 10};
	for (int i = 0; i < 8; ++i) CHECK(skills::level_for_xp(xp[i]) == level[i]);
}

TEST_CASE("dear crops and hard fish teach more") {
	const int price[] = {0, 1, 35, 60, 100, 400, 1000}, xp[] = {0, 0, 8, 12, 16, 34, 47};
	for (int i = 0; i < 7; ++i) CHECK(skills::harvest_xp(price[i]) == xp[i]);
	CHECK(skills::fish_xp(15, 0, false, false) == 8);
	CHECK(skills::fish_xp(15, 0, true, false) == 19);
	CHECK(skills::fish_xp(50, 1, true, false) == 53);
	CHECK(skills::fish_xp(100, 0, false, true) == 180);
	CHECK(skills::fish_xp(110, 3, true, true) == 576);
}

TEST_CASE("level 10 follows the profession of level 5") {
	using Ids = std::vector<std::string_view>;
	CHECK(skills::professions_for(Skill::farming, 5) == Ids{"rancher", "tiller"});
	CHECK(skills::professions_for(Skill::combat, 10, "scout") == Ids{"acrobat", "desperado"});
	CHECK(skills::professions_for(Skill::combat, 10).empty());
	CHECK(skills::perk_text(Skill::farming, 10) == L::t("skills.perks.farming.9"));
	CHECK(skills::perk_text(Skill::farming, 11) == "");
}
