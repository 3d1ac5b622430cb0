#pragma once
// A fight in a bare hall of the mines, as it is seen: for pictures and figures. The player stands where he is put.
//
//   FightStage stage(home_of("slime"), 3);
//   stage.call("slime", {12, 4});
//   stage.dress(), stage.pass(2);
#include "entities/mines/bodies.h"
#include "stages/sample.h"
#include "world/sky/sky.h"

struct FightStage : Game {
	explicit FightStage(int floor, uint64_t seed = 1);

	FoeRef call(std::string_view monster, Tile, std::string_view elite = {});  // awake
	void dress();                                                              // from now on it is seen
	void pass(float seconds);
	void aim(vec3 focus, float tiles);
	void sfx(std::string_view sound, float, double) override { heard(sound); }

	Sky sky{view};
	std::optional<MineFight> fight;
	std::optional<MineBodies> bodies;
	float time = 0;
	std::function<void(std::string_view)> heard = [](std::string_view) {};

	static int home_of(std::string_view monster);  // the first floor on which it lives
};
