#pragma once
// Which animals live where. Only wildlife.cpp includes this.
#include "base/tile.h"
#include "data/model_params.h"
#include "engine/colour.h"
#include "world/creatures/poses.h"

#include <span>

enum class Habit : uint8_t {
	pecks,  // a bird on the ground; flies up when somebody comes
	swims,
	flutters,  // around flowers
	hops,      // away from people
	grazes,    // and minds nobody
	sleeps,
	strolls,
};

struct Species {
	std::string_view creature;
	Habit habit;
	double size = 1;
	Colour tint = {};
	std::string_view coat = {};
	bool winter = true, rain = true, night = false;  // whether it is out then
};

struct Haunt {
	std::string_view map;
	const Species& who;
	Tile at;
	int count = 1;
	float around = 0;  // tiles from there
	float height = 0;  // of what it sits on
};

std::span<const Haunt> haunts();
std::span<const Haunt> roamers();  // anywhere on the open ground of these maps, in as many groups as there is room
