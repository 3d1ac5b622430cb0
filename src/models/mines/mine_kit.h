#pragma once
// What rocks and decorations of the mines share.
#include "models/prop_kit.h"

namespace PropModels {
extern const Family MINE_ROCKS, CAVE_DECORATIONS;

// Grows from its base along a direction. The kind is the caller's: glass is clear, glow shines.
struct Crystal {
	vec3 base, way;
	float radius, length;
};
void crystal(MeshKit& kit, const Crystal& one, Colour colour);
}
