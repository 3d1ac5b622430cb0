#pragma once
// The 34 kinds of creatures: what others need to know, with or without a body.
#include <cstdint>
#include <span>
#include <string_view>

// How it moves.
enum class CreatureFamily : uint8_t {
	quad,
	bird,
	hopper,
	slime,
	flyer,
	bug,
	crab,
	biped,
	spirit,
	floater,
	jelly,
	burrower,
};

enum class CreatureGroup : uint8_t { animal, pet, wildlife, spirit, monster };

struct CreatureKind {
	std::string_view id;
	CreatureFamily family;
	float height, radius;    // in tiles, at scale 1; the height with what it hovers
	float hover;             // over the ground, at rest
	std::string_view sound;  // its voice; may be empty
	CreatureGroup group;
	void (*draw)(class Rig&);
};

std::span<const CreatureKind> creature_kinds();
const CreatureKind* find_creature(std::string_view id);  // null: there is none
