#pragma once
// The 34 kinds of creatures: what others need to know, with or without a body.
#include "data/table.h"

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
	CreatureFamily family = CreatureFamily::quad;
	float height = 1, radius = 0.35f;  // in tiles, at scale 1; the height with what it hovers
	float hover = 0;                   // over the ground, at rest
	std::string_view sound;            // its voice; may be empty
	CreatureGroup group = CreatureGroup::animal;
	bool flies = false;  // a monster that passes over walls and rocks
};

extern const Table<CreatureKind> CREATURES;
