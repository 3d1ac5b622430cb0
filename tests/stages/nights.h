#pragma once
// Nights to look at: what the overnight pass may hand to the summary.
#include "data/letter.h"
#include "state/summary.h"

namespace Sample {
Summary night(std::string_view kind);  // "plain", "empty", "rich", "won", "lost", "levels"
Letter letter(bool full);
}
