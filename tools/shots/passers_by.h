#pragma once
// Who is about on a map at an hour, as the village's day has them, and the player on his way.
#include "stages/visit.h"

// `visit` has its map; day, season, weather and hour are taken from its state. Answers where the player stands: as near to
// `place` as there is room.
vec3 add_passers_by(View& view, Visit& visit, Tile place);
