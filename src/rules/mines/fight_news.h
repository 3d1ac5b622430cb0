#pragma once
// What happened in a fight, in its order. entities/mines shows it; the mines' module hears of ladder, rocks and bosses.
#include "rules/mines/foe.h"

#include <variant>

enum class Moment : uint8_t {  // a look and a sound, without more to tell
	leaps,
	hunts,
	wakes,
	stuns_itself,
	creeps,
	fades,
	is_called,
	king_digs,
	queen_blows,
	king_dives,
	king_breathes,
	knight_storms,
	knight_crashes,
	crab_spits,
	crab_bumps,
	crab_opens,
	sovereign_leaps,
	gas_spreads,
	vent_swells,
	trap_rattles,
	ticks,  // whoever blows up after his death
};

namespace FightNews {
struct Happened {
	Moment what;
	vec2 at;
};
struct Acted {
	enum Act : uint8_t { strikes, crouches, jumps };  // crouches: to leap, or swells
	FoeRef foe;
	Act act = strikes;
	float blow_in = 0.4f;  // seconds
};
struct Hit {
	FoeRef foe;
	int64_t dmg = 0;
	bool critical = false;
};
struct Blocked {
	FoeRef foe;
};
struct Parried {
	vec2 at;
};
struct Died {
	FoeRef foe;
	vec2 loot_at;
	std::vector<Amount> loot;
	int64_t xp = 0;
	bool swept = false;  // because its boss fell
};
struct Landed {
	Landing how;
	vec2 at;
	float radius;
};
struct ShotEnded {
	Missile kind;
	vec2 at;
};
struct RockFell {  // and stands there now
	Tile at;
};
struct PlayerHurt {
	int64_t dmg;
	vec2 from;
	float knock;
	bool flinches;
};
struct PlayerFainted {};  // told once; nothing moves any more
struct LadderFound {
	Tile at;
	bool cleared = false;  // it was the last monster of an infested floor
};
struct BossWoke {
	FoeRef foe;
};
struct BossRaged {
	FoeRef foe;
	bool splits = false;
};
struct BossFell {  // its flag is set; the ladder comes there
	FoeRef foe;
	Tile at;
};
}

using FightEvent = std::variant<FightNews::Happened, FightNews::Acted, FightNews::Hit, FightNews::Blocked,
	FightNews::Parried, FightNews::Died, FightNews::Landed, FightNews::ShotEnded, FightNews::RockFell,
	FightNews::PlayerHurt, FightNews::PlayerFainted, FightNews::LadderFound, FightNews::BossWoke, FightNews::BossRaged,
	FightNews::BossFell>;
