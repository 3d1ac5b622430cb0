#pragma once
// What bites where and when, and what else a hook or a crab pot brings up. A fish is named by its item.
// Waters: "ocean", "river", "lake", "pond", "secret", and in the mines "mine20", "mine60", "mine100" (lava).
#include "base/rng.h"
#include "data/table.h"
#include "data/words.h"

#include <optional>
#include <vector>

enum class FishMove { mixed, dart, smooth, sinker, floater };  // on the reel

struct Fish {
	std::string_view id;
	List<std::string_view> where;
	List<Season> seasons;     // none: all year
	List<Range> hours;        // clock times, the last one excluded; none: all day
	std::optional<bool> wet;  // only in rain and storm, or only on days without
	int difficulty = 50;      // 15 to 110
	FishMove move = FishMove::mixed;
	Range size;
	int level = 0;  // least fishing level
	int weight = 5;
	bool legendary = false;
	std::string_view spot;  // anchor that it is bound to
};

extern const Table<Fish> FISH;

namespace fish {
constexpr double TRASH_CHANCE = 0.12;  // drawn before anything else
constexpr double TREASURE_CHANCE = 0.15;
constexpr double CRAB_POT_TRASH_CHANCE = 0.2;

// near_anchor: the named place next to the bobber. A fish bound to another one stays away;
// where no place is near, it may come.
std::vector<const Fish*> available(std::string_view water, Season season, int64_t time, Weather weather, int64_t level,
	std::string_view near_anchor = "");
const Fish* pick(const std::vector<const Fish*>& biting, Rng& rng);  // null when nothing bites

// Items, each as likely as the others; one that stands twice is twice as likely.
List<std::string_view> trash_for(std::string_view water);
List<std::string_view> crab_pot_for(std::string_view water);
}
