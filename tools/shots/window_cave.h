#pragma once
// The mouth of a mine, seen from within: it stands across z = 0, and the cave comes toward us.
#include "engine/mesh_kit.h"

namespace MineMouth {
struct Cluster {  // of crystals
	vec3 foot;
	const char* colour;
	float size;
};
inline constexpr Cluster CRYSTALS[] = {
	{{2.42f, 0.05f, 2.3f}, "b07af0", 0.72f}, {{-2.02f, 0.05f, 2.5f}, "7ad8e8", 0.6f}};
inline constexpr vec3 CART(1.84f, 0, 0.95f);

inline constexpr float FLOOR = 0.06f;  // its height

void draw_rock(MeshKit& kit);  // for hewn_rock.glsl
void draw(MeshKit& kit);       // all else
}
