#pragma once
// What sits on a house: windows, doors, steps, lamps, chimneys. "at" lies on the front face of the wall.
#include "models/buildings/building_kit.h"

namespace BuildingModels {
struct Window {
	Colour frame = TIMBER;
	int cols = 4, rows = 3;  // panes
	bool arch = false;       // half a circle on top
	bool box = false;        // with flowers under the sill
	bool light = false;      // throws light on the ground at night; all panes glow
	Colour glass = clear(GLASS);
	std::optional<Colour> bars = {};  // otherwise as the frame
};
void window(MeshKit& kit, vec3 middle, float w, float h, const Window& = {});
void pane(MeshKit& kit, vec3 middle, vec2 size, Colour glass);  // alone: clear(), or behind a curtain

struct Door {
	Colour frame = TIMBER;
	int planks = 4;
	bool arch = false;    // the top w / 2 is half a circle
	bool leaves = false;  // two
	bool window = false;
	bool step = true;  // a stone on the ground; doors of raised floors have steps() instead
};
void door(MeshKit& kit, vec3 foot, float w, float h, Colour colour, const Door& = {});

struct Steps {
	float x = 0, wall = 0;           // middle, and z where they start
	float width = 1, height = 0.3f;  // up to the floor
	int count = 2;
	Colour colour = STONE;
	Surface kind = KIND_STONE;
	float run = 0.26f;  // depth of one
};
void steps(MeshKit& kit, const Steps& steps);

void door_hood(MeshKit& kit, float x, float wall, float floor, Colour roof, Colour timber);
void railing(MeshKit& kit, float x0, float x1, float z, float floor, float height, Colour colour);
void footing(MeshKit& kit, float x0, float x1, float front, float depth, float height, Colour colour = STONE,
	double seed = 0);  // a plinth of field stones
void chimney(MeshKit& kit, vec3 foot, float w, float d, float height, Colour colour = STONE);
void lantern(MeshKit& kit, vec3 middle, float arm = 0.25f, Colour glow = "ffd27a");  // the arm reaches back to the wall
struct SignBoard {
	Colour board = "6b4a33", frame = "4a3426", ink = INK_LIGHT;
	std::optional<vec3> told = {};  // info() tells the sign there, though the board hangs where one can read it
	float told_width = 0;           // 0: as wide as the board
};
void sign_board(MeshKit& kit, vec3 middle, float w, float h, const SignBoard& = {});
void flower_box(MeshKit& kit, vec3 middle, float w, double seed = 0, Colour box = "8f6a48");
void barn_doors(MeshKit& kit, float x, float wall, float w, float h, Colour colour, float floor);

void cupola(MeshKit& kit, vec3 foot, bool with_vane, Colour roof, float scale = 1);  // airs a barn
void weathervane(MeshKit& kit, vec3 foot);
}
