// The busiest moment of the mines: an infested floor, on which everybody is awake.
#include "engine/drawing/graphics.h"
#include "frames.h"
#include "stages/fight_stage.h"

#include "bench.h"

namespace {
constexpr const char* KINDS[] = {"slime", "skeleton", "bat", "rock_crab", "ghost", "fire_imp", "spore_cap"};

void fill(FightStage& stage, int monsters) {
	for (int i = 0; i < monsters; ++i) stage.call(KINDS[i % 7], {2 + i % 10 * 2, 2 + i / 10 * 4});
	stage.dress();
	stage.pass(3);
}
}

FIGURE("mines, 25 monsters awake: rules and bodies of a frame", 2, "ms") {
	FightStage stage(90);
	fill(stage, 25);
	return milliseconds(60, [&] { stage.pass(1 / 60.f); });
}
FIGURE("mines, 25 monsters awake: drawing calls of the world", 250, "") {
	double calls = 0;
	with_window([&] {
		FightStage stage(90);
		fill(stage, 25);
		stage.view.size = {1280, 720};
		stage.aim({12, 0, 7}, 13.5f);
		for (int i = 0; i < 3; ++i) {
			stage.pass(1 / 60.f);
			Graphics::new_frame();
			stage.view.draw();
		}
		calls = double(Graphics::counts().calls);
	});
	return calls;
}
