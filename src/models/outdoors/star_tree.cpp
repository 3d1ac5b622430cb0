/*
 * Builds a decorated fir with snow, baubles, a garland, lights, a star and presents, and from the
 * same twigs a wreath and a hanging garland. Boughs are not stored: they are worked out anew from
 * their numbers, and so ornaments can find the bough they hang on without the tree passing it
 * along. Parts write into the kit under the kind set last, so each sets kit.kind before it draws.
 * Twigs go back over their own corners to colour them, and the tree ends with a pass over the
 * whole kit.
 */
#include "models/outdoors/star_tree.h"

#include "models/buildings/facades.h"
#include "models/sheets.h"

#include <cmath>

using namespace BuildingModels;

namespace {
// Whorls of boughs, one above the other: low ones hang and lift their tips, high ones reach for the light.
constexpr int WHORLS = 16;
constexpr float LOWEST = 1.1f, HIGHEST = 4.04f;

struct Whorl {
	float up;  // 0 the lowest, 1 the highest
	float height, reach;
	int boughs;
};
// From 14 boughs of 1.3 at height 1.1 to 7 boughs of 0.17 at 4.04. The powers just under 1 bring
// the whorls slightly closer together toward the top.
Whorl whorl(int which) {
	const float up = float(which) / (WHORLS - 1);
	return {up, glm::mix(LOWEST, HIGHEST, std::pow(up, 0.92f)), glm::mix(1.3f, 0.17f, std::pow(up, 0.97f)),
		int(std::lround(glm::mix(14.f, 7.f, up)))};
}

struct Bough {
	float turn, length, height, up;
	vec3 at(float along) const {  // 0 at the trunk, 1 its tip
		// How far the tip ends from the height of the root, in lengths: 0.05 - 0.62 + 0.14 = -0.43
		// for the lowest whorl, 0.85 - 0.6 + 0.14 = 0.39 for the highest. The fourth power acts
		// only near the end and lifts the tip.
		const float rises = glm::mix(0.05f, 0.85f, up * up * up), droops = glm::mix(0.62f, 0.6f, up);
		return around(turn, length * along,
			height + length * (rises * along - droops * along * along + 0.14f * std::pow(along, 4.f)));
	}
	vec3 ahead(float along) const { return glm::normalize(at(along + 0.03f) - at(along - 0.03f)); }
	float wide(float along) const {  // how far its twigs reach to each side
		// Zero at the tip, widest some way out, and narrower again at the trunk. Without the max,
		// a point past the tip would raise a negative number to a broken power.
		return (0.1f + 0.34f * length) * std::pow(std::max(1 - along, 0.f), 0.7f) *
			   glm::smoothstep(-0.25f, 0.3f, along);
	}
};
// Gives the same bough for the same numbers each time; drawing, baubles, garland and lights all
// rely on that. A whorl has at most 14 boughs, so steps of 20 keep the keys apart. The share of
// `which` in the turn staggers the whorls, so that boughs don't stand right above one another.
Bough bough(int which, int number) {
	const Whorl of = whorl(which);
	const auto own = [&](int what) { return float(hash(which * 20 + number, 325 + what)); };
	return {2 * PI * (float(number) + 0.41f * float(which) + 0.3f * own(0)) / float(of.boughs),
		of.reach * (0.84f + 0.26f * own(1)), of.height + 0.09f * (own(2) - 0.5f), of.up};
}
Bough nearest_bough(int which, float turn) {
	Bough found = bough(which, 0);
	// Folds the difference into half a turn either way: 0.1 and 6.2 are 0.18 apart, not 6.1.
	const auto off = [turn](const Bough& one) { return std::abs(std::remainder(turn - one.turn, 2 * PI)); };
	for (int i = 1; i < whorl(which).boughs; ++i)
		if (const Bough one = bough(which, i); off(one) < off(found)) found = one;
	return found;
}
// Leaves out a wedge of about 77 degrees, a good fifth of the boughs.
bool unseen(float turn) { return std::sin(turn) < -0.78f; }  // from behind nobody looks at it

// Two windings but one normal, so the underside is lit like the top and a thin leaf doesn't turn
// black from below.
void leaf_side(MeshKit& kit, vec3 a, vec3 b, vec3 c, vec3 up, Colour green) {  // seen from both
	kit.tri_smooth(a, b, c, up, up, up, green);
	kit.tri_smooth(a, c, b, up, up, up, green);
}

// Flat, dark where it begins and fresh at its tip. From near one sees its needles.
void twig(MeshKit& kit, vec3 foot, vec3 way, vec3 up, float length, Colour green) {
	const vec3 side = glm::normalize(glm::cross(way, up)), tip = foot + length * way;
	const bool needles = !kit.skips(0.006f);
	const size_t first = kit.corners.size();
	const float half = needles ? 0.027f : 0.036f;
	for (const float s: {-1.f, 1.f}) leaf_side(kit, foot, foot + 0.4f * length * way + s * half * side, tip, up, green);
	if (needles) {
		constexpr float LONG = 0.05f, APART = 0.016f;
		// A twig shorter than 0.016 gets no needles; the loop doesn't run, so nothing is divided
		// by zero.
		const int many = int(length / APART);
		for (int i = 0; i < many; ++i) {
			const vec3 root = foot + (float(i) + 0.5f) / float(many) * length * way;
			for (const float s: {-1.f, 1.f}) {
				const vec3 out = glm::normalize(way + 1.1f * s * side + 0.25f * up);
				leaf_side(kit, root - 0.005f * way, root + 0.005f * way, root + LONG * out, up, green);
			}
		}
	}
	// Replaces the colours by where each corner lies between foot and tip, needles included.
	// Positions in the kit are already transformed, so the foot has to be as well. Needles that
	// stick out past either end are clamped.
	for (size_t i = first; i < kit.corners.size(); ++i) {
		const float along =
			glm::clamp(glm::dot(kit.corners[i].position - apply(kit.xform, foot), way) / length, 0.f, 1.f);
		kit.corners[i].colour = green.darkened(0.45f * (1 - along)).lightened(0.13f * along * along);
	}
}

void draw_bough(MeshKit& kit, const Bough& one, double own) {
	const float apart = kit.skips(0.006f) ? 0.1f : 0.062f;  // from far fewer and broader ones do
	const Colour green = vary("1d5536", own, 327, 0.16).faded(SMOOTH);
	// A bough of 1.3 gets 20 pairs from near and 13 from far, the shortest ones 3.
	const int pairs = std::max(3, int(one.length / apart));
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < pairs; ++i) {
		// Stays between 0.16 and 0.98, for a hash from 0 to 1: clear of the trunk, and short of
		// the tip, where the width and so the twigs would shrink to nothing.
		const float along = 0.16f + 0.82f * (float(i) + 0.3f * float(hash(own, i))) / float(pairs);
		// A frame that follows the curve of the bough, so that twigs lie flat to it even where it
		// droops.
		const vec3 foot = one.at(along), ahead = one.ahead(along), side = glm::normalize(glm::cross(ahead, UP)),
				   up = glm::cross(side, ahead);
		const float wide = one.wide(along);
		for (const float s: {-1.f, 1.f}) {
			const vec3 way = glm::normalize(0.75f * ahead + s * side - 0.16f * up * float(hash(i, own + s)));
			twig(kit, foot, way, up, wide * (0.85f + 0.3f * float(hash(own + s, i))), green);
		}
		const float aside = float(hash(i, own + 2)) - 0.5f;  // some hang
		twig(kit, foot, glm::normalize(0.5f * ahead + aside * side - 0.8f * up), ahead, 0.55f * wide,
			green.darkened(0.2f));
	}
	const vec3 end = one.ahead(0.95f);
	// Closes the end with one twig straight ahead. Taking the part along `end` out of UP leaves an
	// up square to it.
	twig(kit, one.at(0.9f), end, glm::normalize(UP - end.y * end), 0.09f + 0.1f * one.length, green);
}

// It lies in a soft pad where a bough carries it, here more, there less, with a wavy edge.
void draw_snow(MeshKit& kit, const Bough& one, double own) {
	const float much = float(hash(own, 328));
	if (much < 0.22f) return;  // shaken off
	// More snow reaches further out: `to` is 0.63 for the least that stays and up to 0.9 for the
	// most.
	const float from = 0.16f + 0.12f * float(hash(own, 5)), to = 0.56f + 0.34f * much;
	const float thick = 0.035f + 0.06f * much * one.length, seed = 9 * much;
	kit.kind = KIND_PLAIN;
	sheet(kit, kit.skips(0.006f) ? ivec2(4, 5) : ivec2(9, 11), [&](float u, float v) {
		const float across = 1 - 2 * u, along = 2 * v - 1;
		const float wave = 1 + 0.24f * std::sin(7 * v + seed + 2 * across) + 0.12f * std::sin(17 * v + 3 * seed);
		const float on = glm::mix(from, to + 0.06f * std::sin(4 * across + seed), v);
		const vec3 ahead = one.ahead(on), side = glm::normalize(glm::cross(ahead, UP)), up = glm::cross(side, ahead);
		// 1 in the middle, 0 along all four edges. There the pad sinks 0.015 into the bough, so no
		// rim hovers over it. The power of 0.3 makes it rise steeply and stay nearly level on top.
		const float round = std::max(0.f, 1 - across * across) * std::max(0.f, 1 - along * along);
		const float high = thick * std::pow(round, 0.3f) * (0.75f + 0.3f * wave);
		return SheetPoint{
			one.at(on) + 0.31f * one.wide(on) * wave * across * side + (high - 0.015f) * up + 0.3f * high * UP,
			Colour("c3d0ea").mixed("f7f9fd", std::min(1.f, 1.6f * round))};
	});
}

// One end of a bough carries each bauble.
void draw_baubles(MeshKit& kit) {
	constexpr Colour COLOURS[] = {"d8493c", "f5d46d", "6fa7c8", "f7f1e2"};
	for (int k = 0; k < 19; ++k) {
		// Whorls 1 to 13. The power above 1 puts more of them low, where the tree is wide.
		const int which = 1 + int(float(WHORLS - 3) * std::pow(float(k) / 19, 1.25f));  // there are boughs below
		// Multiples of 0.618 without their whole part spread evenly without a visible order. The
		// turns stay within 0.3 and PI - 0.3, on the side that is looked at.
		const Bough on = nearest_bough(which, 0.3f + (PI - 0.6f) * std::fmod(0.2f + 0.618f * float(k), 1.f));
		const vec3 tip = on.at(0.84f);
		const float size = 0.098f - 0.0025f * float(which);
		kit.kind = KIND_METAL;
		kit.cylinder(tip - vec3(0, 0.055f, 0), 0.026f, 0.022f, 0.035f, BRASS, 7);
		// The ring's axis is turned along the bough, so the bough passes through it. It hangs to
		// 0.028 below the tip and the cap begins at 0.02, so they touch.
		kit.torus(tip, 0.028f, 0.008f, "f0bd46", 10, 4, mat3(UP, on.ahead(0.84f), glm::cross(UP, on.ahead(0.84f))));
		kit.kind = k % 3 ? KIND_GLAZE : KIND_GLOW;
		kit.sphere(
			tip - vec3(0, 0.045f + size, 0), size, k % 3 ? COLOURS[k % 4] : COLOURS[k % 4].darkened(0.3f), 14, 10);
	}
}

// A golden rope, in bows from bough to bough.
void draw_garland(MeshKit& kit) {
	constexpr int PARTS = 7;
	kit.kind = KIND_GLAZE;
	for (int which = 1; which < WHORLS - 2; which += 2) {
		const int bows = std::max(3, whorl(which).boughs / 2);
		// Hooks sit on real boughs, a little above them. A bow ends at the hook where the next
		// begins, so the rope has no breaks.
		const auto hook = [&](int i) {
			return nearest_bough(which, -0.5f + (PI + 1) * float(i) / float(bows)).at(0.8f) + 0.05f * UP;
		};
		for (int i = 0; i < bows; ++i) {
			const vec3 from = hook(i), to = hook(i + 1),
					   out = around(-0.5f + (PI + 1) * (float(i) + 0.5f) / float(bows));
			const auto at = [&](int part) {
				// `sag` is 0 at both hooks and 1 halfway. Times the distance, it makes wide bows
				// hang lower and stand further out than short ones.
				const float way = float(part) / PARTS, sag = 4 * way * (1 - way), far = glm::distance(from, to);
				return glm::mix(from, to, way) + sag * far * (0.2f * out - 0.17f * UP);
			};
			for (int part = 0; part < PARTS; ++part)
				kit.rod(at(part), at(part + 1), 0.016f, 0.016f, part % 2 ? "f0bd46" : "d08c24", 5);
		}
	}
}

void present(MeshKit& kit, vec3 foot, Colour paper, float size, float yaw) {
	kit.push_at(foot, yaw);
	const vec3 middle(0, size / 2, 0);
	box(kit, KIND_PLAIN, middle, {1.2f * size, size, size}, paper);
	// The ribbons are boxes slightly larger than the parcel, 1.22 against 1.2 and 0.01 higher, so
	// that they show on its faces.
	box(kit, KIND_CLOTH, middle, {1.22f * size, size + 0.01f, 0.05f}, "f5d46d");
	box(kit, KIND_CLOTH, middle, {0.05f, size + 0.01f, size + 0.02f}, "f5d46d");
	for (const float side: {-1.f, 1.f})  // a bow
		kit.torus(
			{0.055f * side, size + 0.035f, 0}, 0.045f, 0.014f, "f5d46d", 9, 4, pitched(PI / 2) * rolled(0.5f * side));
	kit.pop();
}
}

vec3 BuildingModels::star_tree_light(int which) {
	// Whole-number division spreads the lights from the lowest whorl upward. While `which` is
	// below STAR_TREE_LIGHTS the result is at most WHORLS - 2, always a whorl that exists.
	const int on = which * (WHORLS - 1) / STAR_TREE_LIGHTS;
	const float wanted = 0.25f + (PI - 0.5f) * std::fmod(0.3f + 0.618f * float(which), 1.f);  // where one sees it
	return nearest_bough(on, wanted).at(0.84f) + 0.055f * UP;
}

void BuildingModels::star_tree(MeshKit& kit, const ModelParams&) {
	constexpr float STAR = 4.4f;
	kit.kind = KIND_PLAIN;
	kit.cylinder({}, 0.37f, 0.44f, 0.5f, "b8463a", 20);
	kit.torus({0, 0.42f, 0}, 0.43f, 0.035f, BRASS, 20, 5);
	kit.kind = KIND_WOOD;
	kit.cylinder({0, 0.4f, 0}, 0.12f, 0.02f, 3.85f, TIMBER, 8);
	kit.kind = KIND_CLOTH;  // the dark between the boughs
	// From far away the boughs and their snow are left out and the cone alone stands for them, so
	// it has to be wider then, 1 instead of 0.62.
	const bool shadow = kit.skips(0.05f);
	kit.cone({0, 0.72f, 0}, shadow ? 1 : 0.62f, shadow ? 3.4f : 3.1f, Colour("1d4030").faded(SMOOTH), 14);
	for (int which = 0; which < WHORLS && !shadow; ++which)
		for (int i = 0; i < whorl(which).boughs; ++i) {
			const Bough one = bough(which, i);
			if (unseen(one.turn)) continue;
			draw_bough(kit, one, which * 20 + i);
			draw_snow(kit, one, which * 20 + i);
		}
	for (int i = 0; i < 5; ++i)  // the youngest shoots, around the one that carries the star
		draw_bough(kit, {1.26f * float(i) + 0.4f, 0.13f, 4.12f, 1.25f}, 400 + i);
	draw_baubles(kit);
	draw_garland(kit);
	kit.mark("light", {0, 2, 0.8f});
	kit.kind = KIND_GLOW;
	star(kit, {0, STAR, 0.03f}, 0.3f, 0.135f, 0.09f, "ffd65a");
	kit.mark("light", {0, STAR, 0.1f});
	constexpr Colour LIGHTS[] = {"ffd27a", "ff8f6a", "ffe9b0", "ffb860"};
	for (int i = 0; i < STAR_TREE_LIGHTS; ++i) kit.sphere(star_tree_light(i), 0.036f, LIGHTS[i % 4], 7, 5);
	present(kit, {-0.66f, 0, 0.72f}, "6fa7c8", 0.3f, 0.25f);
	present(kit, {0.6f, 0, 0.76f}, "d8493c", 0.26f, -0.3f);
	present(kit, {0.05f, 0, 0.95f}, "8fbf6a", 0.22f, 0.1f);
	// Must come after everything is drawn. It sets the opacity on all corners of these three kinds
	// in the kit, also on any that were there before the call; the greenery has already got its
	// own from faded().
	for (MeshKit::Corner& corner: kit.corners)
		if (corner.kind == KIND_PLAIN || corner.kind == KIND_GLAZE || corner.kind == KIND_METAL)
			corner.colour.a = SMOOTH;
}

static void red_bow(MeshKit& kit, vec3 at) {
	constexpr Colour RED = Colour("c8372e").faded(SMOOTH);
	kit.kind = KIND_CLOTH;
	for (const float side: {-1.f, 1.f}) {
		kit.sphere(at + vec3(0.055f * side, 0.008f, 0.02f), {0.055f, 0.032f, 0.02f}, RED, 10, 6, rolled(0.35f * side));
		kit.rod(at, at + vec3(0.05f * side, -0.15f, 0.015f), 0.012f, 0.022f, RED.darkened(0.12f), 5);
	}
	kit.sphere(at + vec3(0, 0, 0.03f), 0.022f, RED.lightened(0.1f), 8, 5);
}

void BuildingModels::fir_wreath(MeshKit& kit) {
	constexpr int TWIGS = 54;
	constexpr float RADIUS = 0.17f;
	const vec3 front(0, 0, 1);
	for (int i = 0; i < TWIGS; ++i) {
		// Goes around in threes: one twig leans inward, one runs along the ring, one leans
		// outward, each 0.012 further forward than the last, so the wreath gets thick.
		const float turn = 2 * PI * float(i) / TWIGS;
		const vec3 out(std::cos(turn), std::sin(turn), 0), along(-out.y, out.x, 0);
		kit.kind = KIND_CLOTH;
		twig(kit, RADIUS * out + 0.012f * float(i % 3) * front,
			glm::normalize(along + 0.75f * float(i % 3 - 1) * out + 0.2f * front), front, 0.13f,
			vary("3a8a52", i, 330, 0.2).faded(SMOOTH));
		// Set again in each round, as is the cloth above, because the twigs and the berries take
		// turns. 54 twigs make nine berries.
		kit.kind = KIND_GLAZE;
		if (i % 6 == 0) kit.sphere(RADIUS * out + 0.05f * front, 0.019f, Colour("d8392e").faded(SMOOTH), 8, 5);
	}
	red_bow(kit, {0, -RADIUS, 0.05f});
}

void BuildingModels::fir_garland(MeshKit& kit) {
	constexpr int STEPS = 26;
	const vec3 front(0, 0, 1);
	// A parabola one unit wide from -0.5 to 0.5, with both ends at height 0 and its middle 0.125
	// lower.
	const auto at = [](float way) { return vec3(way - 0.5f, -0.5f * way * (1 - way), 0.03f); };
	for (int i = 0; i < STEPS; ++i) {
		const float way = (float(i) + 0.5f) / STEPS;
		// `down` is `along` turned by a quarter within the wall's plane, so twigs fan out square
		// to the rope even where it slopes.
		const vec3 along = glm::normalize(at(way + 0.02f) - at(way)), down(along.y, -along.x, 0);
		kit.kind = KIND_CLOTH;
		for (const float side: {-0.7f, 0.1f, 0.8f})
			twig(kit, at(way), glm::normalize(along + side * down + 0.25f * front), front, 0.12f,
				vary("3a8a52", i + side, 331, 0.2).faded(SMOOTH));
		kit.kind = KIND_GLOW;
		// Numbers 2, 7, 12, 17 and 22: five lights, none at the very ends. As they are even and
		// odd by turns, the two colours alternate.
		if (i % 5 == 2) kit.sphere(at(way) + vec3(0, -0.02f, 0.05f), 0.034f, i % 2 ? "ffd27a" : "ff8f6a", 8, 5);
	}
	red_bow(kit, at(0) + vec3(0, 0, 0.03f));
}
