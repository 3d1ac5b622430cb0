// What a floor does by itself.
#include "rules/mines/fight.h"

constexpr int FIRST_ROCKFALL = 6;  // floor

void MineFight::run_hazards(float seconds) {
	const bool collapse = floor.special == MineSpecial::collapse;
	collapses_in = std::max(0.f, collapses_in - seconds);
	const bool rocks = collapse || (floor.hazard == MineHazard::rockfall && floor.floor_num >= FIRST_ROCKFALL);
	if (rocks && !boss && (next_rock -= seconds) <= 0) drop_rock();
	for (Vent& vent: vents) run(vent, seconds);
	for (SpikeTrap& trap: traps) run(trap);
}

void MineFight::drop_rock() {
	const bool collapse = floor.special == MineSpecial::collapse, buried = collapse && collapses_in <= 0;
	const double gap = collapse ? 0.6 + 1.6 * double(collapses_in) / 60 : 11 - 4.5 * floor.depth;
	next_rock = float(gap * chance.real(0.8, 1.2));
	const float angle = float(chance.real(0, double(FULL_TURN))), off = float(chance.real(0, 1.4));
	const vec2 at = buried ? player.at : player.at + unit(angle) * off;
	if (!open(at)) return;
	lay({.at = at,
		.radius = 0.85f,
		.lasts = 1.05f,
		.dmg = 8 + floor.floor_num / 4 + (buried ? 12 : 0),
		.how = Landing::rock,
		.leaves = Leaves::rock,
		.falls = true});
}

void MineFight::run(Vent& vent, float seconds) {
	vent.rests -= seconds;
	if (vent.busy > 0) vent.busy -= seconds;
	if (vent.busy > 0 || vent.rests > 0) return;
	const vec2 at = middle_on_map(vent.tile);
	const float distance = glm::distance(at, player.at);
	if (vent.lava) {
		vent.busy = 0.9f;
		vent.rests = float(chance.real(4, 6));
		if (distance < 9)
			lay({.at = at, .radius = 1, .lasts = 0.9f, .dmg = 12 + floor.floor_num / 8, .how = Landing::fire});
	} else if (distance < 1.8f) {
		vent.busy = 0.75f;
		vent.rests = 5;
		lay({.at = at,
			.radius = 1.7f,
			.lasts = 0.75f,
			.how = Landing::spore,
			.leaves = Leaves::cloud,
			.tint = Tint::poison});
		tell(Moment::vent_swells, at);
	}
}

void MineFight::run(SpikeTrap& trap) {
	const vec2 at = middle_on_map(trap.tile), off = glm::abs(player.at - at);
	trap.at = std::fmod(clock + trap.phase, SpikeTrap::CYCLE);
	if (trap.at < SpikeTrap::RATTLES) trap.hit = false;
	else if (trap.at < SpikeTrap::SPRINGS) {
		if (trap.warned || glm::distance(at, player.at) > 6) return;
		trap.warned = true;
		tell(Moment::trap_rattles, at);
	} else {
		trap.warned = false;
		if (trap.hit || std::max(off.x, off.y) > 0.55f || player.invincible > 0) return;
		trap.hit = true;
		hurt_player(10 + floor.floor_num / 8, at, 0.6f);
	}
}
