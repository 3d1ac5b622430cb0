/*
 * Builds a bride's skirt, bodice and veil out of sheets, whose points are worked out from u, the
 * way around, and v, the way down or outward. draw_gown lays three rings of draw_folds over each
 * other and ties draw_sash around the top one, while bodice and veil bring sheet functions of
 * their own. The three pieces set the kit's kind themselves; draw_folds and draw_sash take it as
 * they find it. The skirt's radii grow with the look's build, its heights do not.
 */
#include "world/people/gowns.h"

#include "models/sheets.h"
#include "world/people/figure.h"

#include <cmath>

constexpr Colour SATIN = "fffaf4", SHADE = "c9bfd6", ROSE = "eeb4c0";

void Gowns::draw_folds(MeshKit& kit, const Folds& of) {
	const auto at = [&](float u, float v, float off) {
		const float around = 2 * PI * u, way = std::pow(v, 0.85f);
		// The count is whole, so the wave is the same at u = 0 and u = 1 and the cloth closes
		// behind itself. The inner sine makes some folds narrower than others.
		const float fold = std::cos(float(of.count) * around + of.turn + 0.6f * std::sin(2 * around));
		// At v = 0 the folds have no depth, so the waist is a plain circle that a sash can cover.
		const float far = glm::mix(of.waist, of.wide, way) + of.deep * fold * std::pow(v, 0.7f) + off;
		// Three scallops to a fold: 11 folds give 33.
		const float scallop = of.lace && v > 0.97f ? 0.016f * std::abs(std::sin(1.5f * float(of.count) * around)) : 0;
		return SheetPoint{{far * std::sin(around), glm::mix(of.top, of.hem, v) - scallop, far * std::cos(around)},
			of.cloth.mixed(of.shade, (0.5f - 0.5f * fold) * std::min(1.6f * v, 1.f) + 0.3f * std::max(0.f, 1 - 5 * v))};
	};
	// With fewer than two columns to a fold its ridge and valley would vanish.
	const int each = std::max(2, parts_of_wave(kit, 6, 2 * PI * of.wide / float(of.count), 2 * of.deep));
	sheet(kit, {each * of.count, 4}, [&](float u, float v) { return at(u, v, 0); });
	const float seam = of.lace ? 0.84f : 0.91f;
	const auto edge = [&](float u, float v) {
		// Lifted by 0.007, or the band would lie in the cloth and flicker.
		const SheetPoint here = at(u, glm::mix(seam, 1.f, v), 0.007f);
		return SheetPoint{here.at, here.colour.lightened(of.lace ? 0.6f : 0.18f)};
	};
	if (!kit.skips(0.03f)) sheet(kit, {each * of.count, 1}, edge);
	// Turned to face down: a dark floor that hides the hollow inside.
	kit.disc({0, of.hem + 0.02f, 0}, 0.97f * of.wide, of.shade.darkened(0.45f), 18, pitched(PI));
}

void Gowns::draw_sash(MeshKit& kit, vec3 middle, vec2 radii, Colour colour) {
	// Stretches the ring along z, from radii.x to radii.y, and makes the band 1.3 times as high as
	// it is thick.
	const mat3 oval(1, 0, 0, 0, 1.3f, 0, 0, 0, radii.y / radii.x);
	kit.torus(middle, radii.x, 0.021f, colour, 22, 6, oval);
	const vec3 knot = middle - vec3(0, 0, radii.y + 0.02f);
	kit.sphere(knot, {0.024f, 0.026f, 0.02f}, colour.darkened(0.08f), 8, 5);
	for (const float side: {-1.f, 1.f}) {
		kit.sphere(knot + vec3(0.058f * side, 0.012f, 0), {0.05f, 0.032f, 0.018f}, colour, 10, 6, rolled(0.35f * side));
		kit.sphere(knot + vec3(0.032f * side, -0.085f, -0.018f), {0.018f, 0.075f, 0.01f}, colour.darkened(0.05f), 8, 6,
			rolled(0.22f * side) * pitched(0.2f));
	}
}

// Three layers over each other, each with an edge of lace.
void Gowns::draw_gown(MeshKit& kit, const Look& look) {
	const float b = float(look.build);
	kit.kind = KIND_CLOTH;
	kit.push_at(-SKIRT_AT);
	// From the lowest layer up. Each hem hangs below the top of the layer under it, as -0.28 is
	// below -0.2, and stands further out, so no open top shows. Different counts and turns keep
	// the folds from lining up.
	draw_folds(kit, {-0.2f, -0.435f, 0.3f * b, 0.42f * b, SATIN, SHADE, 11, 0.024f, 0.5f, true});
	draw_folds(kit, {-0.07f, -0.28f, 0.26f * b, 0.372f * b, SATIN, SHADE, 10, 0.022f, 2, true});
	draw_folds(kit, {0.055f, -0.12f, 0.2f * b, 0.31f * b, SATIN, SHADE, 9, 0.018f, 1, true});
	draw_sash(kit, {0, 0.05f, 0}, vec2(0.205f, 0.19f) * b, ROSE);
	kit.pop();
}

// Shoulders and neck are bare; around them lies a frill.
void Gowns::draw_bodice(MeshKit& kit, const Look& look) {
	const float b = float(look.build);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.268f, 0}, {0.236f * b, 0.115f, 0.19f * b}, std::string_view(look.skin), 18, 9);
	kit.kind = KIND_CLOTH;
	const auto frill = [&](float u, float v) {
		const float around = 2 * PI * u, wave = std::cos(16 * around);
		const float far = 1 + 0.13f * v + 0.035f * v * wave;
		return SheetPoint{
			{0.247f * b * far * std::sin(around), 0.262f - 0.085f * v - 0.03f * std::cos(around) * std::cos(around),
				0.2f * b * far * std::cos(around)},
			SATIN.mixed(SHADE, 0.45f * v * (0.5f - 0.5f * wave) + 0.25f * (1 - v))};
	};
	sheet(kit, {16 * std::max(2, parts_of_wave(kit, 4, 0.1f, 0.02f)), 2}, frill, 0.2f);
	for (const float y: {0.14f, 0.1f, 0.06f}) kit.sphere({0, y, 0.187f * b}, 0.012f, ROSE.lightened(0.5f), 7, 4);
	kit.kind = KIND_GLAZE;  // pearls
	for (int i = -4; i <= 4; ++i) {
		const float a = 0.2f * float(i);
		// The string hangs lowest in front: 0.29 at a = 0, about 0.326 at both ends.
		kit.sphere({0.105f * std::sin(a), 0.325f - 0.035f * std::cos(2 * a), 0.168f * b * std::cos(a)}, 0.0125f,
			"fff4e2", 7, 5);
	}
}

// From a comb at the crown it falls over the back of the hair, down to the waist.
void Gowns::draw_veil(MeshKit& kit, const Look&) {
	constexpr float OPEN = 1.15f;  // to either side, from behind
	const auto cloth = [](float u, float v) {
		// The first 34% of v curve over the head, the rest hangs down.
		const float aside = OPEN * (2 * u - 1), dome = std::min(v / 0.34f, 1.f),
					down = std::max((v - 0.34f) / 0.66f, 0.f);
		const float slope = 0.3f + (PI / 2 - 0.3f) * dome, fold = std::cos(17 * aside);
		// Below the hair it falls in again, in deeper folds, and is longest in the middle.
		const float close =
			0.315f * std::sin(slope) + 0.06f * std::sin(PI * std::min(1.25f * down, 1.f)) - 0.05f * down;
		const float far = close + (0.014f + 0.022f * down) * fold * std::min(2.5f * v, 1.f);
		// In the middle it drops by 0.7, at the sides by about 0.55.
		const float high = 0.27f + 0.19f * std::cos(slope) - (0.54f + 0.16f * std::cos(1.3f * aside)) * down;
		return SheetPoint{{-far * std::sin(aside), high, -0.045f - 1.06f * far * std::cos(aside)},
			Colour("fbfaff").mixed("bcb6d2", 0.6f * (0.5f - 0.5f * fold) + 0.12f * down)};
	};
	kit.kind = KIND_CLOTH;
	sheet(kit, {kit.skips(0.02f) ? 14 : 40, 9}, cloth, 0.12f);
	for (int i = -3; i <= 3; ++i)
		kit.sphere({0.055f * float(i), 0.455f - 0.006f * float(i * i), -0.13f}, {0.032f, 0.026f, 0.03f},
			i % 2 ? ROSE.lightened(0.3f) : SATIN, 8, 5);
}
