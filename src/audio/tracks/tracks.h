#pragma once
// The music of the game, one file a track.
#include "audio/song.h"

namespace Tracks {
extern const Song title, spring, summer, fall, winter, night, rain, town, beach, mines_earth, mines_frost, mines_lava,
	festival, tavern, shop, spooky, romance, jelly, wedding, danger, mines_fungal, mines_ruins, mines_abyss, mines_boss;
}
