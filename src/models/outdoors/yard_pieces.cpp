/*
 * Builds the props of a yard by adding simple solids to a MeshKit. Crate and hay bale push a frame
 * of their own and must pop it again, while the other pieces add the foot to each position. The
 * kit's kind is state that lasts: it is set here for the parts at hand and not put back, so
 * whoever draws next must set it. Irregular tints and places come from hash and vary, fed with
 * indices and seeds.
 */
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// The blob's middle lies at 0.9 of its upright radius, so about a tenth of that radius sinks into
// the ground and no gap shows.
void BuildingModels::bush(MeshKit& kit, vec3 foot, vec3 radii, Colour colour, int flowers, double seed) {
	const vec3 middle = foot + vec3(0, 0.9f * radii.y, 0);
	kit.kind = KIND_FOLIAGE;
	kit.sway = 0.12f;
	kit.blob(middle, radii, colour, 0.16f, 8, 5);
	kit.kind = KIND_PLAIN;
	kit.sway = BLOOMS;
	for (int i = 0; i < flowers; ++i) {  // where one sees them: in front, above
		// The angle keeps 0.25 away from both ends of the half circle, so z stays positive. The
		// hash below swaps its arguments to draw another number.
		const float around = glm::mix(0.25f, PI - 0.25f, float(hash(i, seed)));
		const float down = 0.35f + 0.55f * float(hash(seed, i));
		const vec3 way(std::cos(around) * std::sin(down), std::cos(down), std::sin(around) * std::sin(down));
		kit.sphere(middle + way * radii * 0.98f, {0.07f, 0.06f, 0.07f}, flower_colour(i, seed), 5, 3);
	}
	// Sway stays on the kit; left at BLOOMS it would pass to whatever is drawn next.
	kit.sway = 0;
}

void BuildingModels::pot_plant(MeshKit& kit, vec3 foot, float s, Colour pot, double seed) {
	kit.kind = KIND_PLAIN;
	kit.cylinder(foot, 0.16f * s, 0.21f * s, 0.32f * s, pot, 8);
	kit.cylinder(foot + vec3(0, 0.28f * s, 0), 0.23f * s, 0.23f * s, 0.07f * s, pot.lightened(0.08f), 8);
	// The bush starts at 0.26 s, below the pot's rim at 0.35 s, so that its underside is hidden.
	bush(kit, foot + vec3(0, 0.26f * s, 0), vec3(0.27f, 0.22f, 0.27f) * s, LEAF, 3, seed);
}

void BuildingModels::barrel(MeshKit& kit, vec3 foot, float s, Colour colour) {
	const float end = 0.33f * s, belly = 0.38f * s, half = 0.43f * s;
	kit.kind = KIND_WOOD;
	kit.cylinder(foot, end, belly, half, colour, 10, false);
	kit.cylinder(foot + vec3(0, half, 0), belly, end, half, colour, 10, false);
	kit.disc(foot + vec3(0, 2 * half, 0), end, colour.lightened(0.1f), 10);
	kit.kind = KIND_METAL;
	for (const float y: {0.1f, 0.4f, 0.72f}) {
		// Follows the staves at the hoop's middle, then adds 0.012 to stand clear of them. At
		// scale 1 the lowest hoop has its middle at 0.135, where the wall's radius is 0.346, and
		// gets 0.358.
		const float radius = (0.33f + 0.05f * (1 - std::abs(y + 0.035f - 0.43f) / 0.43f)) * s + 0.012f;
		kit.cylinder(foot + vec3(0, y * s, 0), radius, radius, 0.07f * s, IRON, 10, false);
	}
}

void BuildingModels::crate(MeshKit& kit, vec3 foot, vec3 size, Colour colour, float yaw) {
	const float middle = size.y / 2, front = size.z / 2 + 0.012f;
	const Colour batten = colour.darkened(0.14f);
	kit.push_at(foot, yaw);
	box(kit, KIND_WOOD, {0, middle, 0}, size, colour);
	for (const float side: {-1.f, 1.f})
		kit.box({side * (size.x / 2 - 0.045f), middle, front}, {0.09f, size.y, 0.03f}, batten);
	for (const float y: {0.05f, size.y - 0.05f}) kit.box({0, y, front}, {size.x, 0.09f, 0.03f}, batten);
	const vec2 brace(size.x - 0.12f, size.y - 0.12f);
	// Lies 0.008 before the battens, or their faces would share a plane where they cross. The
	// default size gives a brace 0.753 long, rolled by 0.69.
	kit.box(
		{0, middle, front + 0.008f}, {glm::length(brace), 0.08f, 0.03f}, batten, rolled(std::atan2(brace.y, brace.x)));
	kit.pop();
}

// Pressed between two strings: it bulges beside them, and stalks stand out where it was cut.
void BuildingModels::hay_bale(MeshKit& kit, vec3 foot, float yaw, float scale) {
	// Cross-section as z and y, from the front foot over the top to the rear foot. Six corners
	// make five sides; the underside stays open.
	constexpr vec2 OUTLINE[] = {
		{0.29f, 0}, {0.29f, 0.5f}, {0.23f, 0.575f}, {-0.23f, 0.575f}, {-0.29f, 0.5f}, {-0.29f, 0}};
	constexpr struct {
		float x, size;
	} SLICES[] = {
		{-0.475f, 0.94f}, {-0.43f, 1}, {-0.25f, 0.945f}, {0, 1.02f}, {0.25f, 0.945f}, {0.43f, 1}, {0.475f, 0.94f}};
	const Colour hay = HAY.darkened(0.08f).faded(STRAW);
	// Scales the outline about a point at height 0.29. Corner 0 of slice 2, of size 0.945, comes
	// to z = 0.274 and y = 0.016. A positive out lifts things off the hay.
	const auto at = [&](int slice, int corner, float out = 0) {
		const vec2 middle(0, 0.29f), off = (OUTLINE[corner] - middle) * (SLICES[slice].size + out) + middle;
		return vec3(SLICES[slice].x, off.y, off.x);
	};
	kit.push_at(foot, yaw, scale);
	kit.kind = KIND_CLOTH;
	for (int corner = 0; corner < 5; ++corner)
		for (int slice = 0; slice < 6; ++slice)
			kit.quad(at(slice, corner), at(slice + 1, corner), at(slice + 1, corner + 1), at(slice, corner + 1),
				vary(hay, corner, slice, 0.05));
	for (int corner = 0; corner < 4; ++corner) {
		kit.tri(at(6, 0), at(6, corner + 2 > 5 ? 5 : corner + 2), at(6, corner + 1), hay.darkened(0.12f));
		kit.tri(at(0, 0), at(0, corner + 1), at(0, corner + 2 > 5 ? 5 : corner + 2), hay.darkened(0.12f));
	}
	kit.kind = KIND_PLAIN;
	// Slices 2 and 4 are the pressed ones. Widened by 0.03 to 0.975, the strings clear the hay
	// there, yet stay within the bulges beside them.
	for (const int slice: {2, 4})
		for (int corner = 0; corner < 5; ++corner) {
			const vec3 half(0.013f, 0, 0), a = at(slice, corner, 0.03f), b = at(slice, corner + 1, 0.03f);
			kit.quad(a - half, a + half, b + half, b - half, "8f4f2c");
		}
	for (int i = 0; i < 26; ++i) {  // loose ones around its foot, and along its edges
		const bool low = i < 16;
		const float along = float(hash(i, 1)) - 0.5f, turn = 2.2f * float(hash(i, 2) - 0.5) + (i % 2 ? PI : 0);
		const vec3 root(0.95f * along, low ? 0.012f : 0.56f, (i % 2 ? -0.26f : 0.26f) * (low ? 1.06f : 1));
		const vec3 way = vec3(std::sin(turn), low ? 0.02f : 0.35f * float(hash(i, 4)), std::cos(turn)) *
						 (0.12f + 0.16f * float(hash(i, 3)));
		const vec3 side = 0.011f * glm::normalize(vec3(way.z, 0, -way.x));
		kit.tri_smooth(root - side, root + side, root + way, UP, UP, UP, vary("e6cd86", i, 5, 0.12));
	}
	kit.pop();
}

void BuildingModels::woodpile(MeshKit& kit, vec3 foot, float scale) {
	const float r = 0.12f * scale;
	kit.kind = KIND_WOOD;
	for (int row = 0; row < 3; ++row) {
		const int logs = 3 - row;
		for (int i = 0; i < logs; ++i) {
			// Rows of 3, 2 and 1, each centred. A log lies 1.025 r aside and 1.75 r above those it
			// rests on, so 2.03 r from their axes: almost touching.
			const vec3 at = foot + vec3((float(i) - float(logs - 1) / 2) * 2.05f * r, r + 1.75f * r * float(row), 0);
			kit.rod(at - vec3(0, 0, 0.3f * scale), at + vec3(0, 0, 0.3f * scale), r, r,
				vary("8a6242", i + 3 * row, double(foot.x), 0.1), 7);
			kit.disc(at + vec3(0, 0, 0.302f * scale), 0.8f * r, "d8b27c", 7, TO_FRONT);
		}
	}
}

void BuildingModels::bench(MeshKit& kit, vec3 p, float w) {
	const double seed = double(p.x);
	const mat3 leaning = pitched(-0.18f);
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 3; ++i)
		kit.box(p + vec3(0, 0.44f, -0.12f + 0.13f * float(i)), {w, 0.05f, 0.11f}, vary(PLANK_LIGHT, i, seed));
	for (int i = 0; i < 2; ++i)
		kit.box(
			p + vec3(0, 0.62f + 0.16f * float(i), -0.23f), {w, 0.1f, 0.04f}, vary(PLANK_LIGHT, i + 3, seed), leaning);
	kit.kind = KIND_METAL;
	for (const float side: {-1.f, 1.f}) {
		const float x = side * (w / 2 - 0.12f);
		kit.box(p + vec3(x, 0.21f, 0.1f), {0.06f, 0.42f, 0.06f}, IRON);
		kit.box(p + vec3(x, 0.45f, -0.2f), {0.06f, 0.9f, 0.06f}, IRON, leaning);
		kit.box(p + vec3(x, 0.62f, -0.02f), {0.06f, 0.05f, 0.4f}, IRON);
	}
}

void BuildingModels::bucket(MeshKit& kit, vec3 p) {
	kit.kind = KIND_WOOD;
	kit.cylinder(p, 0.14f, 0.17f, 0.24f, PLANK, 8);
	kit.kind = KIND_METAL;
	kit.cylinder(p + vec3(0, 0.03f, 0), 0.155f, 0.155f, 0.04f, IRON, 8, false);
	kit.cylinder(p + vec3(0, 0.18f, 0), 0.172f, 0.172f, 0.04f, IRON, 8, false);
	// Stands upright with its middle at the rim: the upper half is the handle, the lower half goes
	// down within the body.
	kit.torus(p + vec3(0, 0.24f, 0), 0.15f, 0.012f, IRON, 8, 3, TO_FRONT);
}

void BuildingModels::sawhorse(MeshKit& kit, vec3 p) {
	box(kit, KIND_WOOD, p + vec3(0, 0.55f, 0), {0.9f, 0.08f, 0.1f}, PLANK);
	for (const float x: {-1.f, 1.f})
		for (const float z: {-0.2f, 0.2f})
			kit.rod(p + vec3(0.35f * x, 0.55f, 0), p + vec3(0.4f * x, 0, z), 0.03f, 0.03f, PLANK.darkened(0.1f), 4);
	// Its underside at 0.595 just clears the beam, whose top is at 0.59.
	kit.box(p + vec3(0.1f, 0.62f, 0), {1.2f, 0.05f, 0.22f}, PLANK_LIGHT, yawed(0.12f));
	box(kit, KIND_METAL, p + vec3(-0.25f, 0.72f, 0.05f), {0.5f, 0.12f, 0.01f}, "b8bcc2", rolled(0.2f));
}
