#pragma once
// How rare it is that a geode hides just this: 0 rubble, 1 a find, 2 rare, 3 what one tells the grandchildren.
#include <string_view>

namespace Trade {
int rarity(std::string_view geode, std::string_view prize);
}
