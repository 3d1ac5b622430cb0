#pragma once
// What is seen of the villagers on a map: each has a body that does what his day has him do. Who stands together talks.
//
//   for (Neighbour& one: people) Neighbours::settle(one, around);                  // at once where they are
//   Neighbours::mingle(people, around, time);                                      // in each frame
//   for (Neighbour& one: people) Neighbours::show(one, around, seconds);
#include "base/hold.h"
#include "rules/village/village_day.h"
#include "state/ctx.h"
#include "world/people/bedding.h"
#include "world/people/busy_hands.h"
#include "world/people/manners.h"
#include "world/people/motion.h"
#include "world/people/prize.h"

#include <deque>

struct Neighbour {
	Walker* day = nullptr;  // where they are; a new one each morning
	Holds talking;
	Holds quiet;             // a talk has just ended: one press too many means nothing
	Holds stays;             // and a while longer: the player may have something for them
	Ref<CharacterRig> body;  // none while they are on another map
	Ref<HumanMotion> motion;
	Ref<Manners> manners;
	Ref<Bedding> bedding;  // asleep
	Ref<BusyHands> hands;  // at work
	Ref<Prize> gift;       // the last one, as long as they look at it
	vec2 aside{0};         // from the middle of their way: people keep to the right
	float chair = 0;       // how much higher it is than the one that the sitting pose is made for
	float raised = 0;      // so far

	// While frozen: the pose, what is in their hands, and what these do.
	HumanLoop loop = HumanLoop::none;
	bool pauses = false;  // in running or dancing, as somebody talks to him or to his partner
	Carried carries = Carried::nothing;
	std::optional<Manner> manner;

	Manners::Now now;           // what those around make them do
	vec2 elbow_room{0};         // aside from who stands too near
	Ref<CharacterRig> partner;  // in HumanLoop::pair

	// With the player: in a talk, and after it whoever is about to walk on.
	bool attends() const { return talking || (stays && day->walking()); }
	bool in_bed() const { return day->asleep && !day->walking(); }
};

struct Around {
	const Ctx& here;
	Object& entities;  // where their bodies go
	vec2 player;
	std::function<float(vec2 point)> footing;  // how high one stands there
	std::function<bool(Tile)> walkable;
};

namespace Neighbours {
void settle(Neighbour&, const Around&);
void show(Neighbour&, const Around&, float seconds);
void join_hands(std::deque<Neighbour>&);  // after all have moved
// Whose turn it is to speak, who looks at whom, and what they have in their hands. time: seconds
void mingle(std::deque<Neighbour>&, const Around&, double time);
}
