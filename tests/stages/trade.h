#pragma once
// Two farmers who go to town: one on the third day, one in the third year with a full bag and half the museum.
#include "state/game_state.h"

namespace Sample {
GameState third_day(), third_year();
}
