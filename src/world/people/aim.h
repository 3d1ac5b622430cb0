#pragma once
// What hands are after: a tool's edge on the ground, or a place near the body.
#include "world/people/figure.h"
#include "world/people/poses.h"

#include <optional>

// The angles of a pose swing the arm; here the wrist aims what is held. A blade lands in the middle of the tile ahead
// and bites without vanishing in the ground, a scythe sweeps low, and a rod stays clear of face and hat.
void aim_tool(CharacterRig&, Grip, std::optional<HumanAction>, float action_time);

// Shoulder and elbow turn until the hand is at a place of the torso's frame; the elbow goes toward the third. Heads are
// large and arms short, so an arm grows for what it does not reach. 0: nothing changes, 1: it is there.
// `slack`: it grows for so many times the way, and the elbow keeps clear of the chest.
void reach_for(CharacterRig&, bool right, vec3 place, vec3 elbow, float amount, float slack = 1);

// As long as this many times an arm at rest. HumanMotion takes it back.
void grow_arm(CharacterRig&, bool right, float times);

// A hand that would lie in the face, an ear or the hair goes to where it touches them.
void keep_off_head(CharacterRig&, bool right);

// 0 a fist, 1 an open hand with its palm ahead. Only while it is empty.
void open_hand(CharacterRig&, bool right, float amount);

// A shoulder comes forward for what the arm alone does not reach: before reach_for. HumanMotion takes it back.
void lend_shoulder(CharacterRig&, bool right, vec3 place, float amount);

// The wrist turns until what is held stands upright, but for these angles, as the body sees them.
void hold_upright(CharacterRig&, bool right, vec3 angles);

// What is held points there, as the body sees it, its broad side up and a little toward whoever looks on.
void point_along(CharacterRig&, vec3 direction, float amount);

bool is_empty(const CharacterRig&, bool right_hand);

// Two who face each other hold both hands, before the chest of the smaller one, and look at each other. After both have
// moved; best PAIR_APART.
void join_hands(CharacterRig&, CharacterRig&);

// The turn of an object, as it is told by its three angles. turn_part: by so much of the way toward another one.
mat3 turned_by(vec3 rotation);
void turn_part(Object&, const mat3& to, float amount);
