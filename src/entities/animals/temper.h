#pragma once
// What an animal is like for life. It follows from its place in its building, and neither ever changes.
#include "data/model_params.h"
#include "engine/maths.h"
#include "state/game_state.h"

struct Temper {
	ModelParams look;  // as it looks today: young, shorn
	float pace = 1;    // of what its kind walks
	int follows = -1;  // the place of another in its building; -1: nobody
	vec2 haunt{0};     // where it likes to be, 0 to 1 across its rooms or its yard
	vec2 aside{0};     // tiles, from there or from whom it follows
	float wakes = 0;   // game minutes after six
};

Temper temper_of(const GameState&, size_t building, size_t place);
