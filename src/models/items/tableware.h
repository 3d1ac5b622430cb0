#pragma once
// What cooked food lies on. A plate is 0.64 wide; its well is 0.022 high.
#include "models/items/kit.h"

namespace ItemModels {
const Colour PLATE = "f4eee2", PLATE_RIM = "7fa7c9";
void dinner_plate(MeshKit& kit);

// Scattered over a disc: for ever the same place for an index and its two salts.
inline vec3 scattered(int i, int salt, int other, float radius) {
	return around(2 * PI * rnd(i, salt)) * (radius * std::sqrt(rnd(i, other)));
}
// On an oval, where the first angle is `start`.
inline vec3 on_oval(int i, int count, float start, vec2 radii) {
	return around(i, count, start) * vec3(radii.x, 0, radii.y);
}
// A little flat piece on top of what was drawn so far.
inline void crumb(MeshKit& kit, vec3 over, float radius, Colour colour, float flat = 0.5f) {
	const auto [at, normal] = skin(kit, {over.x, 0.012f, over.z}, UP);
	dot(kit, at, normal, radius, colour, flat);
}
}
