/*
 * Decides what people wear against the cold and on festive days, and draws the pieces. Place,
 * season and weather become a few flags in an Outfit; the drawing functions add shapes to a
 * MeshKit in colours read from a Look, where look.shirt mostly stands for the cloth or wool of the
 * piece itself. The functions that return a Look draw nothing: they change a copy for one joint,
 * so the same person can look different from joint to joint. The kit keeps its kind from shape to
 * shape, so each piece sets its own before its first shape.
 */
#include "world/people/outfits.h"

#include "base/rng.h"
#include "engine/drawing/mesh_kit.h"
#include "models/sheets.h"
#include "world/people/figure.h"
#include "world/people/gowns.h"
#include "world/people/stuff.h"
#include "world/people/wardrobe.h"

#include <cmath>

// Wool and muffs need winter and the open air together, so a winter room gives neither. Squinting
// does not ask for the season: wet weather outdoors in summer sets it alone.
Outfit outfit_for(const MapDef& map, Season season, Weather weather) {
	const bool outdoors = map.kind == MapKind::outdoor, cold = season == Season::winter && outdoors;
	return {.wool = cold, .muffs = cold, .squints = outdoors && (is_wet(weather) || weather == Weather::snow)};
}

// The hash picks where in the palette the search begins, so people differ but the same look begins
// at the same colour. From there it takes the first wool that stands out from the clothes,
// wrapping around: a start at 5 tries 5, 6, 0, 1 and so on.
std::string Outfits::wool_of(const Look& look) {
	constexpr std::string_view WOOLS[] = {"c8453a", "e3a83a", "3f7f6a", "f0e6d2", "7a4f8c", "4a78b8", "d9738a"};
	constexpr float APART = 0.45f;
	const size_t first = text_hash(look.skin + look.hair + look.shirt) % std::size(WOOLS);
	// Distance is the sum of the differences in red, green and blue. It is taken from the apron
	// where one is worn without a dress, since that covers the shirt, and otherwise from the
	// shirt.
	const auto far = [&](std::string_view wool) {
		const Colour a(wool), b(std::string_view(look.dress || look.apron.empty() ? look.shirt : look.apron));
		return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b);
	};
	for (size_t i = 0; i < std::size(WOOLS); ++i)
		if (const std::string_view wool = WOOLS[(first + i) % std::size(WOOLS)]; far(wool) > APART)
			return std::string(wool);
	// No wool was far enough from the clothes, so the first pick stands and the caller still gets
	// a colour.
	return std::string(WOOLS[first]);
}

// Wound around twice, one end over the chest.
void Outfits::draw_scarf(MeshKit& kit, const Look& look) {
	const auto b = float(look.build);
	const Colour wool(std::string_view(look.shirt)), stripe = wool.lightened(0.35f);
	kit.kind = KIND_CLOTH;
	const mat3 oval(1.06f * b, 0, 0, 0, 1, 0, 0, 0, 0.98f);
	kit.torus({0, 0.262f, 0.02f}, 0.205f, 0.062f, wool, 20, 8, oval * pitched(0.16f));
	kit.torus({0, 0.315f, 0.0f}, 0.19f, 0.055f, wool.darkened(0.08f), 20, 8, oval);
	kit.sphere({0.09f * b, 0.225f, 0.235f}, {0.062f, 0.055f, 0.045f}, wool, 12, 7);
	// Flat and soft, its edges on whatever is worn below.
	constexpr float LONG = 0.27f;
	// The hanging end is a flattened tube: u runs once around it, v from the neck down. Half its
	// width grows from 0.04 to 0.06, while its thickness stays at 0.022 to either side.
	const auto hangs = [&](float u, float v) {
		const float wide = (0.04f + 0.02f * std::sqrt(v)) * std::sin(2 * PI * u), x = 0.088f * b + 0.035f * v + wide;
		const vec2 part = vec2(x, 0.115f - LONG * v) / vec2(0.25f * b, 0.26f);
		// Depth of an ellipsoid's front at this point, so that the cloth follows the body. The
		// floor of 0.02 keeps the root real where x or y leaves the ellipse; without it such
		// vertices would have no valid position.
		const float chest = 0.028f * b + 0.216f * b * std::sqrt(std::max(0.02f, 1 - glm::dot(part, part)));
		const bool striped = std::abs(v - 0.7f) < 0.04f || std::abs(v - 0.86f) < 0.04f;
		return SheetPoint{
			{x, 0.225f - LONG * v, chest + 0.008f + 0.022f * std::cos(2 * PI * u)}, striped ? stripe : wool};
	};
	// Taken before the sheet is added, so that let_blow starts at the hanging end and the two
	// rings around the neck stay still.
	const int hanging = kit.vertex_count();
	sheet(kit, {kit.steps(10, 0.05f), 8}, hangs);
	make_of(kit, 0, Stuff::wool);
	let_blow(kit, hanging, 0.2f, -0.05f, 0.4f);
	// The fringe is fine detail and may be left out. Leaving here is harmless to the kit, as sway
	// has not been raised yet.
	if (kit.skips(0.012f)) return;
	kit.sway = 0.4f;
	// Five threads from the lower edge. Values of u from -0.08 to 0.08 stay on the front of the
	// tube, and the negative ones work because sine and cosine are periodic. Odd i, -1 included,
	// takes the stripe colour.
	for (int i = -2; i <= 2; ++i) {
		const vec3 from = hangs(0.04f * float(i), 1).at - vec3(0, 0, 0.012f);
		kit.rod(from, from - vec3(0, 0.04f, 0.004f), 0.011f, 0.006f, i % 2 ? stripe : wool, 5);
	}
	kit.sway = 0;
}

// Over a dress: wool in its colour, as long as it is, with fleece along all its edges.
constexpr Colour FLEECE = "f6eee0";

void Outfits::draw_winter_coat(MeshKit& kit, const Look& look) {
	const auto b = float(look.build);
	const Colour cloth(std::string_view(look.shirt));
	kit.kind = KIND_CLOTH;
	kit.sphere({0, 0.125f, 0}, {0.24f * b, 0.26f, 0.205f * b}, cloth, 22, 12);
	// These lie at 0.214 * b, just beyond the body's greatest depth of 0.205 * b, or the cloth
	// would swallow them.
	for (const float y: {0.16f, 0.07f, -0.02f})
		kit.rod({-0.045f, y, 0.214f * b}, {0.03f, y, 0.214f * b}, 0.013f, 0.013f, "6a4428", 7);
}

void Outfits::draw_coat_skirt(MeshKit& kit, const Look& look) {
	constexpr float HEM = -0.3f, WIDE = 0.325f;
	const auto b = float(look.build);
	const Colour cloth(std::string_view(look.shirt));
	kit.kind = KIND_CLOTH;
	// Shifts all shapes up to pop(). A return in between would leave the shift on for whatever is
	// drawn next.
	kit.push_at(-SKIRT_AT);
	Gowns::draw_folds(kit, {0.08f, HEM, 0.2f * b, WIDE * b, cloth, cloth.darkened(0.2f), 6, 0.007f});
	kit.torus({0, HEM, 0}, WIDE * b, 0.036f, FLEECE, 26, 8);
	kit.rod({0, 0.04f, 0.216f * b}, {0, HEM, (WIDE + 0.012f) * b}, 0.024f, 0.028f, FLEECE, 8);
	kit.pop();
}

// The look goes unused: size and colour are the same for everybody.
void Outfits::draw_fleece_cuff(MeshKit& kit, const Look&) {
	kit.kind = KIND_CLOTH;
	kit.torus({0, -0.125f, 0.006f}, 0.056f, 0.026f, FLEECE, 14, 7);
}

void Outfits::draw_boot(MeshKit& kit, const Look& look) {
	const Colour leather(std::string_view(look.shoes));
	kit.kind = KIND_CLOTH;
	kit.cylinder({0, -0.17f, 0}, 0.104f, 0.108f, 0.11f, leather, 16);
	kit.torus({0, -0.055f, 0}, 0.096f, 0.026f, FLEECE, 18, 7);
}

void Outfits::draw_muffs(MeshKit& kit, const Look& look) {
	const Colour wool(std::string_view(look.shirt));
	kit.kind = KIND_CLOTH;
	for (const float s: SIDES) kit.sphere({0.262f * s, 0.155f, 0.0f}, {0.05f, 0.082f, 0.08f}, wool, 14, 8);
	constexpr int STEPS = 12;
	const bool bald = look.hair_style == HairStyle::bald;
	// Half the width of the band, and its rise above the ears. Without hair its top is at 0.17 +
	// 0.24 = 0.41, with hair at 0.465.
	const vec2 size = bald ? vec2(0.259f, 0.24f) : vec2(0.275f, 0.295f);
	const auto band = [size](int i) {  // over the hair, or the skin, from ear to ear
		const float a = PI * float(i) / STEPS;
		return vec3(-size.x * std::cos(a), 0.17f + size.y * std::sin(a), -0.02f);
	};
	// Neighbouring rods share an end point, so the arch has no gaps; the last one ends at
	// band(STEPS), on the other ear.
	for (int i = 0; i < STEPS; ++i) kit.rod(band(i), band(i + 1), 0.017f, 0.017f, wool.darkened(0.25f), 6);
}

// A ring of blossoms in leaves.
void Outfits::draw_wreath(MeshKit& kit, const Look& look) {
	struct Seat {
		float radius, height;
	};
	// Radius and height of the ring for each hat, indexed by the value of Hat, so the rows must
	// keep the order of that enum.
	constexpr Seat SEATS[] = {
		{0.25f, -0.07f},   // none
		{0.268f, 0.01f},   // straw
		{0.262f, -0.07f},  // cap
		{0.27f, -0.12f},   // beanie
		{0.235f, 0.03f},   // witch
		{0.275f, -0.01f},  // sailor
		{0.242f, -0.03f},  // chef
		{0.275f, -0.12f},  // bandana
		{0.25f, -0.03f},   // bucket
		{0.29f, -0.07f},   // beret
		{0.268f, 0.03f},   // cowboy
		{0.27f, -0.045f},  // crown
	};
	// Catches a hat added without a row here, but not rows in the wrong order.
	static_assert(std::size(SEATS) == count_of<Hat>());
	constexpr Colour PETALS[] = {"fff4ee", "f7a8b8", "fbd36a", "fff4ee", "e88aa0", "c9b0ec"};
	constexpr int FLOWERS = 11;
	// Without hair it sinks until it sits on the ears.
	const bool hatless = look.hat == Hat::none || look.hat == Hat::crown;
	// A crown counts as no hat, since it leaves the scalp open.
	const bool bare = hatless && look.hair_style == HairStyle::bald;
	const Seat seat = bare ? Seat{0.232f, -0.1f} : SEATS[int(look.hat)];
	kit.kind = KIND_PICKED;
	kit.torus({0, seat.height, 0}, seat.radius, 0.026f, "5f8f45", 20, 5);
	for (int i = 0; i < FLOWERS; ++i) {
		// The 0.3 turns the ring a little, so that no blossom sits exactly in front: the first is
		// at about 10 degrees.
		const float a = 2 * PI * (float(i) + 0.3f) / FLOWERS;
		const vec3 out(std::sin(a), 0, std::cos(a));
		const vec3 at = vec3(0, seat.height + 0.012f, 0) + out * (seat.radius + 0.012f);
		const float size = i % 2 ? 0.047f : 0.06f;
		kit.kind = KIND_PLAIN;
		kit.sphere(at, vec3(size, 0.75f * size, size), PETALS[i % 6], 8, 5);
		// The centre is moved by 0.62 of the size both outward and up, which puts it about on the
		// surface of the flattened blossom, so roughly half of it shows. Blossoms in fbd36a get a
		// darker centre, because the usual f2b93c would hardly stand out from them.
		kit.sphere(
			at + (out + UP) * (0.62f * size), 0.38f * size, i % 6 == 2 ? Colour("a8622a") : Colour("f2b93c"), 6, 4);
	}
}

// On the left, where the heart is, with a sprig of green.
void Outfits::draw_flower(MeshKit& kit, const Look& look) {
	constexpr Colour PETALS[] = {"fff4ee", "f7a8b8", "fbd36a", "e88aa0"};
	constexpr int LEAVES = 5;
	// Chosen by the shirt, so the same shirt goes with the same flower each time it is drawn.
	const Colour petals = PETALS[text_hash(look.shirt) % std::size(PETALS)];
	// The depth stops shrinking at a build of 0.95: at 0.8 the flower moves in to x = -0.08, but
	// stays at z = 0.19 instead of 0.16.
	const vec3 at(-0.1f * float(look.build), 0.2f, 0.2f * std::max(float(look.build), 0.95f));
	kit.kind = KIND_PLAIN;
	for (const float side: {-1.f, 1.f})
		kit.sphere(at + vec3(0.03f * side, -0.05f, 0), {0.022f, 0.045f, 0.014f}, "5f8f45", 7, 4, rolled(0.5f * side));
	// The petals are 0.042 apart and 0.03 in radius, so they overlap into a closed ring.
	for (int i = 0; i < LEAVES; ++i) {
		const float a = 2 * PI * float(i) / LEAVES;
		kit.sphere(at + vec3(0.036f * std::sin(a), 0.036f * std::cos(a), 0.012f), {0.03f, 0.03f, 0.02f}, petals, 8, 5);
	}
	kit.sphere(at + vec3(0, 0, 0.028f), 0.02f, "f2b93c", 7, 4);
}

// It closes over whatever is worn below; a white shirt shows between its lapels.
void Outfits::sew_coat(MeshKit& kit, float b, const Coat& of) {
	const Colour cloth = of.cloth, satin = cloth.lightened(0.2f);
	const vec3 middle(0, 0.115f, 0.028f * b), radii(0.24f * b, 0.24f, 0.214f * b);
	// A point on the front of the same ellipsoid as the coat's body, moved forward by off. That
	// offset sets the layers: the lapels at 0.013 lie over the shirt at 0.006. Anything laid on
	// the chest should go through here, so that it follows the build.
	const auto chest = [&](float x, float y, float off) {
		const vec2 part = vec2(x, y - middle.y) / vec2(radii);
		return vec3(x, y, middle.z + radii.z * std::sqrt(std::max(0.02f, 1 - glm::dot(part, part))) + off);
	};
	kit.kind = KIND_CLOTH;
	kit.sphere(middle, radii, cloth, 20, 12);
	kit.sphere({0, 0.24f, 0}, {0.215f * b, 0.1f, 0.115f}, cloth, 18, 9);
	const auto tails = [&](float u, float v) {  // over the hips, open before them
		constexpr float OPEN = 0.32f;
		// Angle 0 is straight ahead, so leaving out 0.32 on both sides opens a gap of 0.64, about
		// 37 degrees, in front.
		const float around = OPEN + (2 * PI - 2 * OPEN) * u, far = 0.232f + 0.035f * v;
		// The cosine makes the hem hang lower behind: at v = 1 it is at -0.01 - tails at the back
		// and about 0.048 - tails beside the opening.
		const float low = 0.02f - of.tails * v + 0.03f * v * std::cos(around);
		return SheetPoint{
			{far * b * std::sin(around), low, 0.9f * far * b * std::cos(around)}, cloth.darkened(0.1f * v)};
	};
	sheet(kit, {kit.steps(24, 0.25f), 2}, tails, 0.3f);
	const auto shirt = [&](float u, float v) {
		// Narrows to nothing at v = 1, which makes the shirt a V that ends at y = 0.125.
		const float wide = 0.09f * b * (1 - v);
		return SheetPoint{chest(wide * (2 * u - 1), 0.325f - 0.2f * v, 0.006f), of.shirt.darkened(0.08f * v)};
	};
	sheet(kit, {4, 5}, shirt);
	for (const float s: SIDES) {
		const auto lapel = [&](float u, float v) {  // widest at its notch
			// The inner edge runs just outside that of the shirt, 0.092 against 0.09. The two
			// formulas for the width meet at v = 0.3, with 0.99 and 0.994, so there is no step at
			// the notch; change them together.
			const float inner = 0.092f * b * (1 - v),
						wide = 0.062f * b * (v < 0.3f ? 0.6f + 1.3f * v : 1.42f * (1 - v));
			// On the left u is reversed, so that x grows with u on both sides and both sheets face
			// forward.
			const float x = inner + wide * (s > 0 ? u : 1 - u);
			return SheetPoint{chest(s * x, 0.33f - 0.215f * v, 0.013f), satin.darkened(0.12f * v)};
		};
		sheet(kit, {2, 8}, lapel);
		if (of.neck == Neck::bow)
			kit.sphere({0.043f * s, 0.25f, 0.25f * b}, {0.042f, 0.032f, 0.019f}, of.tie, 12, 8, rolled(0.25f * s));
	}
	if (of.neck == Neck::tie)
		kit.sphere(chest(0, 0.19f, 0.004f), {0.026f, 0.062f, 0.012f}, of.tie, 12, 8, pitched(-0.3f));
	// The knot in the middle, for a bow as for a tie. A brooch has none; its colour goes to the
	// piece on the chest below.
	if (of.neck != Neck::brooch)
		kit.sphere({0, 0.25f, 0.25f * b}, {0.02f, 0.021f, 0.02f}, of.tie.darkened(0.15f), 10, 7);
	kit.box(chest(-0.15f * b, 0.2f, 0.004f), {0.055f, 0.03f, 0.016f}, of.neck == Neck::brooch ? of.tie : of.shirt,
		yawed(-0.6f) * rolled(0.1f));  // a kerchief
	for (const float s: SIDES)         // pockets
		kit.box(chest(0.148f * s * b, 0.035f, 0.002f), {0.085f, 0.032f, 0.018f}, satin, yawed(0.62f * s));
	kit.kind = KIND_METAL;
	for (const float y: {0.085f, 0.02f}) kit.sphere(chest(0, y, 0.002f), {0.015f, 0.015f, 0.008f}, "e8c25a", 8, 4);
}

void Outfits::draw_coat(MeshKit& kit, const Look& look) {
	// What is not given here, such as the neck and the length of the tails, keeps the defaults of
	// Coat.
	sew_coat(kit, float(look.build), {std::string_view(look.shirt), "fffaf0", "c8453a"});
}

void Outfits::sew_sleeve(MeshKit& kit, Colour cloth, Colour cuff) {
	kit.kind = KIND_CLOTH;
	kit.sphere({0, 0.02f, 0}, {0.094f, 0.1f, 0.094f}, cloth, 14, 8);  // over the end of the upper one
	kit.cylinder({0, -0.125f, 0.004f}, 0.076f, 0.086f, 0.115f, cloth, 14);
	kit.cylinder({0, -0.142f, 0.004f}, 0.064f, 0.064f, 0.04f, cuff, 14);
	kit.torus({0, -0.088f, 0.004f}, 0.081f, 0.006f, cloth.darkened(0.4f), 16, 4);
}

// Padded, and sewn into the coat: the seam tells the arm from the body that it lies on.
void Outfits::draw_shoulder(MeshKit& kit, const Look& look) {
	const Colour cloth(std::string_view(look.shirt));
	kit.kind = KIND_CLOTH;
	kit.sphere({0, -0.012f, 0}, {0.098f, 0.09f, 0.101f}, cloth.lightened(0.07f), 18, 10);
	// A torus lies flat, as in the wreath; the quarter roll stands it upright, between arm and
	// body.
	kit.torus({0, -0.012f, 0}, 0.096f, 0.009f, cloth.darkened(0.45f), 20, 5, rolled(PI / 2));
}
void Outfits::draw_sleeve(MeshKit& kit, const Look& look) { sew_sleeve(kit, std::string_view(look.shirt), "fffaf0"); }

Look Outfits::in_finery(Look look, Joint joint) {
	using enum Joint;
	// Must come before the colours, which depend on it. Somebody who already wears a dress keeps
	// it, gown or not.
	look.dress |= person_of(look).gown;
	look.apron.clear();
	if (look.hat != Hat::straw) look.hat = Hat::none;  // by that one the farmer is known
	look.shirt = look.dress ? "fffaf2" : "35456b";
	look.pants = look.dress ? "eeb4c0" : "2c3550";
	look.shoes = look.dress ? "f4ead8" : "3a2c26";
	// Paints the bare forearm in the colour of the coat, so that it passes for a sleeve.
	if (!look.dress && (joint == left_forearm || joint == right_forearm)) look.skin = look.shirt;
	// Last on purpose: set any earlier, it would give the torso of a suit the colours of a dress.
	if (joint == torso) look.dress = true;  // no bib below the coat
	return look;
}

Look Outfits::in_sunday_best(Look look, Joint joint) {
	using enum Joint;
	const Person& who = person_of(look);
	// Whoever has no festive colour keeps the everyday look, apron and hat included.
	if (who.festive.empty()) return look;
	look.apron.clear();
	if (look.hat != Hat::beret && look.hat != Hat::sailor) look.hat = Hat::none;
	look.shirt = who.festive;
	look.pants = who.gown ? "f6e6c8" : "3a3a44";
	// This replaces the old value, unlike in in_finery: a dress worn by somebody without a gown is
	// gone, except at the torso.
	look.dress = who.gown || joint == torso;
	if (!who.gown && (joint == left_forearm || joint == right_forearm)) look.skin = look.shirt;
	return look;
}

Look Outfits::in_wool(Look look, Joint joint) {
	using enum Joint;
	if (joint == left_forearm || joint == right_forearm) look.skin = look.shirt;
	// Covers the legs under a dress. The comparison relies on the order of Joint: thighs and shins
	// must stand together, from left_leg to right_shin.
	if (look.dress && joint >= left_leg && joint <= right_shin) look.skin = look.pants;
	return look;
}
