/*
 * Turns small descriptions into geometry that several furniture recipes share. Flat shapes pass
 * through one chain, from a disc to an outline to a polygon facing +z, and take whatever kind the
 * kit has at that moment. The pot, plant, barrel and crate choose their own material instead and
 * leave the kit on the last kind they used, so a caller has to set the kind again before it goes
 * on with another.
 */
#include "models/furniture/furniture.h"

using namespace PropModels;

// `away` is measured from the middle to the centre of a box, not between boxes: 0.8 puts them at x
// -0.8 and 0.8.
void PropModels::four(MeshKit& kit, vec3 middle, vec2 away, vec3 size, Colour colour) {
	for (const float x: SIDES)
		for (const float z: SIDES) kit.box(middle + vec3(x * away.x, 0, z * away.y), size, colour);
}

void PropModels::flat(MeshKit& kit, const Outline& points, vec3 origin, Colour colour) {
	std::vector<vec3> corners;
	for (const vec2 point: points) corners.push_back(origin + vec3(point, 0));
	// The last point, far behind the shape, plays the part that `inside` plays for the forge's
	// hood: it tells which way the face must not look.
	poly(kit, corners, colour, origin - vec3(0, 0, 100));
}

void PropModels::flat_disc(MeshKit& kit, vec3 centre, vec2 radii, Colour colour, int sides) {
	Outline rim;
	for (int i = 0; i < sides; ++i) {
		// The circle comes in the floor plane, so its z is taken as the upright y here. Scaling by
		// two radii makes ovals possible.
		const vec3 out = around(i, sides);
		rim.push_back(radii * vec2(out.x, out.z));
	}
	flat(kit, rim, centre, colour);
}

// The arc springs from y1 and tops out at y1 + rise. `steps` must be at least 1, as it divides the
// angle.
Outline PropModels::arch_outline(float half_width, float y0, float y1, float rise, int steps) {
	Outline points = {{-half_width, y0}, {half_width, y0}};
	// Counting up to and including `steps` gives both springing points, so the sides stand
	// upright. Ten steps make 13 points with the two lower corners.
	for (int i = 0; i <= steps; ++i) {
		const float a = PI * float(i) / float(steps);
		points.push_back({half_width * std::cos(a), y1 + rise * std::sin(a)});
	}
	return points;
}

float PropModels::pot(MeshKit& kit, float r, float h, Colour colour) {
	const float soil = 0.92f * h;
	mat(kit, KIND_PLAIN);
	turn(kit, {},
		{{0, 0}, {0.72f * r, 0}, {0.95f * r, 0.85f * h}, {1.07f * r, 0.87f * h}, {1.07f * r, h}, {0.9f * r, h},
			{0.86f * r, soil}},
		colour, 12);
	// A little wider than the inner wall at this height, 0.87 against 0.86 of r, so that no slit
	// shows around the soil. The caller gets this height back to plant at.
	kit.disc({0, soil, 0}, 0.87f * r, SOIL_DARK, 12);
	return soil;
}

void PropModels::small_plant(MeshKit& kit, vec3 foot, const SmallPlant& look) {
	const float r = look.radius;
	mat(kit, KIND_PLAIN);
	turn(kit, foot, {{0, 0}, {r, 0}, {r + 0.015f, 0.1f}, {0, 0.1f}}, "c46a44", 8);
	for (int k = 0; k < 4; ++k)
		leaf_out(kit, foot + vec3(0, 0.098f, 0), 2 * PI * float(k) / 4 + look.yaw, look.length, 0.04f, look.lift,
			look.droop, PLANT_GREENS[size_t(k % 3)]);
}

void PropModels::barrel(MeshKit& kit, float r, float h, Colour wood, Colour hoop) {
	mat(kit, KIND_WOOD);
	turn(kit, {},
		{{0, 0}, {0.86f * r, 0}, {0.97f * r, 0.25f * h}, {r, 0.5f * h}, {0.97f * r, 0.75f * h}, {0.86f * r, h},
			{0.78f * r, 0.985f * h}, {0, 0.985f * h}},
		wood, 12);
	kit.box({0, 0.99f * h, 0}, {1.4f * r, 0.015f, 0.05f}, wood.darkened(0.2f));  // across the lid
	kit.kind = KIND_METAL;
	// Radii of the staves under the hoops, plus 0.012 to stand proud. At 0.12 h the staves measure
	// about 0.913 r and at 0.18 h about 0.939 r; the upper hoop mirrors the lower one.
	const float narrow = 0.915f * r + 0.012f, wide = 0.945f * r + 0.012f, middle = r + 0.012f;
	kit.cylinder({0, 0.12f * h, 0}, narrow, wide, 0.06f * h, hoop, 12, false);
	kit.cylinder({0, 0.47f * h, 0}, middle, middle, 0.06f * h, hoop, 12, false);
	kit.cylinder({0, 0.82f * h, 0}, wide, narrow, 0.06f * h, hoop, 12, false);
}

void PropModels::crate(MeshKit& kit, float s, Colour plank, Colour frame) {
	// `o` brings the outer faces of the beams exactly to half of s. For s = 0.56, e is 0.0672 and
	// o is 0.2464, and 0.2464 + 0.0336 = 0.28.
	const float e = 0.12f * s, o = 0.5f * s - 0.5f * e;
	mat(kit, KIND_WOOD);
	kit.box({0, 0.5f * s, 0}, vec3(0.94f * s), plank);
	four(kit, {0, 0.5f * s, 0}, {o, o}, {e, s, e}, frame);
	for (const float y: {0.5f * e, s - 0.5f * e})
		for (const float side: SIDES) {
			kit.box({0, y, side * o}, {s, e, e}, frame);
			kit.box({side * o, y, 0}, {e, e, s}, frame);
		}
	kit.box({0, 0.5f * s, 0.5f * s}, {1.05f * s, 0.8f * e, 0.5f * e}, frame, rolled(PI / 4));
	for (const float y: {0.37f, 0.63f})
		kit.box({0, y * s, 0.472f * s}, {0.8f * s, 0.012f, 0.012f}, plank.darkened(0.3f));
}
