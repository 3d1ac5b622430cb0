#pragma once
// The walls between front and back, which one sees from the street beside a house: timber, a window, ivy, firewood.
//
//	side_walls(kit, {.half = 4.6f, .back = -2.55f, .front = 1.9f, .eaves = 5.1f, .rise = 1.6f, .seed = 80});
//
// Nothing stands out further than 0.4: people walk there.
#include "models/buildings/building_kit.h"

namespace BuildingModels {
struct SideWalls {
	float half, back, front;  // x of both walls, z of their ends
	float eaves, rise = 0;    // height of the wall, and of the gable above it, if there is one
	float storey = 2.7f;      // where the upper one begins; below stays as it is where the wall is of stone
	Colour beam = TIMBER_DARK;
	bool stone = false;  // the lower storey
	bool timber = true;  // shows
	float x = 0;         // of the house's middle
	double seed = 0;
	std::optional<Colour> stones = {};  // it is laid of them, up to the ridge or the upper storey
	struct Trim {
		Colour colour;
		float band;           // how high the one between the storeys is
		bool quoins = false;  // its corners are of stone, not of boards
		Colour joints = {};   // and between them one sees the courses of its bricks
	};
	std::optional<Trim> trim = {};  // what runs around from the front
};
void side_walls(MeshKit& kit, const SideWalls& walls);
}
