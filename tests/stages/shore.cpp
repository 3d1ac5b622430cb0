#include "stages/shore.h"

#include "engine/page.h"
#include "entities/fishing/fishing.h"

void Shore::frame(double seconds) {
	FarmGame::frame(seconds);
	if (!state) return;
	if (Slot& first = state->inventory[0]; first && first->id != "rod_iridium") {
		first = Stack{"rod_iridium"};
		state->inventory[1] = Stack{"bait", 20};
		state->levels[Skill::fishing] = 10;
		refresh_hud();
	}
	publish();
}

// What somebody at the water sees.
void Shore::publish() const {
	static constexpr const char* PHASES[] = {"", "charging", "casting", "waiting", "biting", "fighting"};
	for (Module* each: modules) {
		const auto* const fishing = dynamic_cast<FishingModule*>(each);
		if (!fishing) continue;
		const Fight* const fight = fishing->now();
		const Reel* const reel = fight ? &fight->reel : nullptr;
		const Slot& rod = state->inventory[0];
		Page::publish(
			"shore", fmt::format(R"({{"phase":"{}","fish":{:.1f},"bar":{:.1f},"speed":{:.2f},"caught":{},"bait":{}}})",
						 PHASES[fishing->phase()], reel ? reel->fish_center() : 0, reel ? reel->bar_center() : 0,
						 reel ? reel->bar_speed : 0, state->stat("fish"), rod ? rod->d.bait.value_or(0) : 0));
	}
}
