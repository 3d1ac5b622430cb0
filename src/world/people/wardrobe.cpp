/*
 * Finds out whose look it is by its colours, and draws the cut of that person's clothes. person_of
 * compares skin and hair with those of the villagers, and clothes_of asks for the same shirt as
 * well; both fall back to a Person of defaults. draw_cut and draw_sleeve take the cut from
 * clothes_of and leave coats to Outfits. The vest, the bands, the bolt and the buttons are placed
 * by on_chest. kit.kind holds for what is drawn next, so helpers that switch it to metal set it
 * back to cloth.
 */
#include "world/people/wardrobe.h"

#include "base/rng.h"
#include "data/villagers.h"
#include "models/sheets.h"
#include "world/people/outfits.h"
#include "world/people/stuff.h"

#include <cmath>

static Colour paint(const std::string& hex) { return Colour(std::string_view(hex)); }

// clang-format off
constexpr Person PEOPLE[] = {
	{.id = "dubong", .cut = Cut::jacket, .sleeves = true, .festive = "4a3a52", .brows = 1.5f, .lids = 0.16f, .eyes = {0.86f, 0.84f}, .laugh = {0.9f, 0.8f}, .wrinkles = true, .shuts = true},
	{.id = "kongi", .lashes = true, .freckles = true, .eyes = {1.08f, 1.1f}, .laugh = {1, 1.2f}, .teeth = 0.8f, .gap = true},
	{.id = "manseok", .weave = Weave::stripes, .festive = "3a5a48", .brows = 1.25f, .stern = 0.1f, .eyes = {0.92f, 0.94f}, .laugh = {1.12f, 0.85f}, .teeth = 0.85f, .fringe = Fringe::parted},
	{.id = "narae", .cut = Cut::jumper, .weave = Weave::stripes, .sleeves = true, .festive = "f09a8c", .gown = true, .brows = 0.8f, .stern = -0.1f, .lashes = true, .freckles = true, .eyes = {1.04f, 1.04f}, .dimples = true, .fringe = Fringe::straight},
	{.id = "cheolmin", .festive = "4a3a34", .brows = 1.8f, .stern = 0.2f, .eyes = {0.86f, 0.84f}, .laugh = {1.1f, 1}, .teeth = 0.4f, .fringe = Fringe::back},
	{.id = "dasom", .weave = Weave::checks, .festive = "e0a04a", .gown = true, .brows = 1.15f, .lashes = true, .freckles = true, .laugh = {1.2f, 1.1f}, .teeth = 0.9f, .dimples = true},
	{.id = "taeo", .cut = Cut::hood, .sleeves = true, .festive = "4a5f3c", .brows = 0.85f, .stern = -0.14f, .lids = 0.3f, .laugh = {0.85f, 0.9f}, .fringe = Fringe::tousled},
	{.id = "gichun", .cut = Cut::vest, .weave = Weave::stripes, .festive = "2f4a6e", .brows = 1.6f, .lids = 0.14f, .eyes = {0.88f, 0.86f}, .laugh = {1, 1.05f}, .teeth = 0.7f, .gap = true, .wrinkles = true, .fringe = Fringe::swept},
	{.id = "dusik", .cut = Cut::chef, .sleeves = true, .festive = "7a3a34", .brows = 1.35f, .stern = -0.1f, .eyes = {0.96f, 0.94f}, .laugh = {1.2f, 1.2f}, .shuts = true, .fringe = Fringe::tousled},
	{.id = "gyeoul", .cut = Cut::print, .festive = "4a3a68", .brows = 1.1f, .stern = 0.14f, .lids = 0.12f, .lashes = true, .eyes = {1.06f, 0.98f}, .laugh = {0.9f, 0.8f}},
	{.id = "sunrye", .weave = Weave::checks, .festive = "c8705a", .gown = true, .stern = -0.12f, .lids = 0.14f, .eyes = {0.88f, 0.9f}, .wrinkles = true, .shuts = true, .fringe = Fringe::back},
	{.id = "soi", .weave = Weave::dots, .brows = 0.8f, .stern = -0.12f, .lashes = true, .eyes = {1.02f, 1.06f}, .laugh = {0.92f, 0.95f}, .dimples = true, .fringe = Fringe::parted},
	{.id = "jihoo", .cut = Cut::coat, .sleeves = true, .festive = "5a6a7a", .brows = 0.95f, .stern = -0.2f, .eyes = {0.96f, 0.94f}, .laugh = {1.05f, 0.9f}, .teeth = 0.9f, .fringe = Fringe::tousled},
	{.id = "sea", .cut = Cut::jacket, .weave = Weave::knit, .sleeves = true, .festive = "7c90d0", .gown = true, .brows = 0.75f, .lashes = true, .laugh = {0.8f, 0.85f}},
	{.id = "gangsan", .cut = Cut::jersey, .festive = "2f4a7a", .brows = 1.5f, .stern = 0.06f, .laugh = {1.25f, 1}, .teeth = 0.95f, .fringe = Fringe::tousled},
	{.id = "yurang", .cut = Cut::vest, .sleeves = true, .festive = "6a5238", .brows = 1.1f, .stern = -0.16f, .lids = 0.24f, .eyes = {0.96f, 0.92f}},
	{.id = "mir", .brows = 0.7f, .stern = 0.1f, .lids = 0.2f, .lashes = true, .eyes = {1.06f, 1}, .laugh = {0.85f, 0.75f}},
	{.id = "captain", .cut = Cut::coat, .sleeves = true, .festive = "3a3a36", .brows = 1.6f, .stern = 0.16f, .lids = 0.1f, .eyes = {0.86f, 0.84f}, .teeth = 0.8f, .wrinkles = true, .fringe = Fringe::back},
};
// clang-format on

const Person& person_of(const Look& look) {
	// Static, since the caller gets a reference to it.
	static constexpr Person NOBODY = {};
	// The first match of skin and hair wins, so two villagers alike in both would be taken for
	// one. The shirt isn't compared: somebody in other clothes is still known.
	for (const Person& each: PEOPLE)
		if (const VillagerLook& own = VILLAGERS[each.id].look; own.skin == look.skin && own.hair == look.hair)
			return each;
	return NOBODY;
}

// Hangs on hair and skin alone, so a person keeps the same side whatever they wear.
int leading_side(const Look& look) { return text_hash(look.hair + look.skin) % 2 ? 1 : -1; }

const Person& clothes_of(const Look& look) {
	static constexpr Person NOBODY = {};
	const Person& who = person_of(look);
	// The empty id is ruled out first, so that VILLAGERS isn't asked for it. In a shirt other than
	// their own, people get the defaults and not their usual cut and weave.
	return !who.id.empty() && VILLAGERS[who.id].look.shirt == look.shirt ? who : NOBODY;
}

Colour Wardrobe::shirt_of(const Look& look) {
	const Weave weave = clothes_of(look).weave;
	// The alpha tells the weave; a plain one goes as cotton.
	return paint(look.shirt).faded(Cue::opacity(weave == Weave::plain ? Cue::COTTON : int(weave)));
}

// On the chest, `out` times as wide as it is; below the ribs cloth hangs straight.
static vec3 on_chest(float around, float y, float b, float out) {
	// An ellipsoid around y = 0.13 that reaches 0.25 up and down. At y = 0.25 part is 0.48 and the
	// width 0.88 of the full one; from 0.07 down it stays at 0.97. Keep y under 0.38: there the
	// width is 0, and above it the root has no real value. An angle of 0 is the front.
	const float part = (std::max(y, 0.07f) - 0.13f) / 0.25f, wide = out * b * std::sqrt(1 - part * part);
	return {0.225f * wide * std::sin(around), y, 0.185f * wide * std::cos(around)};
}

static void draw_buttons(MeshKit& kit, float b, std::initializer_list<vec2> places, float out, Colour colour) {
	kit.kind = KIND_METAL;
	for (const vec2 at: places) kit.sphere(on_chest(at.x, at.y, b, out), {0.014f, 0.014f, 0.008f}, colour, 10, 6);
	kit.kind = KIND_CLOTH;
}

// A ribbed edge below, and one around the neck.
static void draw_edges(MeshKit& kit, float b, Colour colour) {
	// Diagonal, so it stretches without turning: sideways with the build, upwards by 1.3, and less
	// from front to back, as a chest is wider than deep.
	const mat3 oval(b, 0, 0, 0, 1.3f, 0, 0, 0, 0.83f * b);
	kit.torus({0, -0.035f, 0}, 0.203f, 0.026f, colour, 28, 8, oval);
	kit.torus({0, 0.318f, 0.012f}, 0.108f, 0.026f, colour, 24, 8);
}

static void draw_collar(MeshKit& kit, float b, Colour colour) {
	for (const float s: SIDES)
		kit.sphere({0.062f * s, 0.298f, 0.135f * b}, {0.062f, 0.026f, 0.026f}, colour, 14, 8,
			yawed(0.45f * s) * rolled(0.5f * s) * pitched(0.5f));
}

static void draw_belt(MeshKit& kit, float b, Colour leather) {
	kit.torus({0, -0.03f, 0}, 0.196f, 0.02f, leather, 28, 8, mat3(b, 0, 0, 0, 1.3f, 0, 0, 0, 0.84f * b));
	kit.kind = KIND_METAL;
	kit.box({0, -0.03f, 0.184f * b}, {0.055f, 0.045f, 0.014f}, "e5b75f");
	kit.kind = KIND_CLOTH;
}

// Open above, where the shirt is seen.
static void draw_vest(MeshKit& kit, float b, Colour cloth, bool buttoned) {
	// u goes around the back from one front edge to the other, v from the shoulders down. open is
	// half the gap in radians, centred on the front.
	const auto side = [&](float u, float v) {
		const float y = glm::mix(0.325f, -0.075f, v);
		// Unbuttoned at y = 0.05 the cloth runs from 0.3 to 5.98 radians. Near the top up to 0.62
		// is added for the neck, and at the hem 0.25.
		const float open = (buttoned ? 0.02f : 0.3f) + 0.62f * glm::smoothstep(0.1f, 0.33f, y) +
						   0.25f * glm::smoothstep(-0.02f, -0.075f, y);
		return SheetPoint{on_chest(open + 2 * (PI - open) * u, y, b, 1.07f - 0.03f * v), cloth.darkened(0.08f * v)};
	};
	sheet(kit, {kit.steps(32, 0.25f), 9}, side, 0.3f);
	for (const float s: SIDES) {  // pockets
		kit.sphere(on_chest(0.62f * s, 0.03f, b, 1.06f), {0.058f, 0.046f, 0.014f}, cloth.lightened(0.1f), 12, 8,
			yawed(0.62f * s));
		kit.box(
			on_chest(0.62f * s, 0.066f, b, 1.1f), {0.105f, 0.022f, 0.012f}, cloth.darkened(0.18f), yawed(0.62f * s));
	}
}

static void draw_hood(MeshKit& kit, float b, Colour cloth) {
	draw_edges(kit, b, cloth.darkened(0.12f));
	kit.torus({0, 0.285f, -0.035f}, 0.165f, 0.062f, cloth.darkened(0.06f), 28, 12, pitched(0.22f));
	kit.sphere({0, 0.25f, -0.19f * b}, {0.13f, 0.1f, 0.06f}, cloth.darkened(0.06f), 18, 10);
	kit.sphere({0, 0.035f, 0.168f * b}, {0.115f, 0.062f, 0.03f}, cloth.darkened(0.16f), 18, 10);
	for (const float s: SIDES) {
		const vec3 from(0.05f * s, 0.26f, 0.18f * b), to(0.056f * s, 0.15f, 0.194f * b);
		kit.rod(from, to, 0.007f, 0.007f, "f4eede", 6);
		kit.sphere(to, vec3(0.012f), "f4eede", 8, 6);
	}
}

// A sheet around the chest between two heights.
static void draw_band(MeshKit& kit, float b, float top, float bottom, Colour colour) {
	// u goes once around, so the ends meet at the front; 1.012 holds the band just outside the
	// chest.
	sheet(kit, {kit.steps(32, 0.25f), 3}, [&](float u, float v) {
		return SheetPoint{on_chest(2 * PI * u, glm::mix(top, bottom, v), b, 1.012f), colour};
	});
}

// The lightning on the drummer's shirt.
static void draw_bolt(MeshKit& kit, float b, Colour colour) {
	constexpr vec2 BOLT[] = {
		{0.03f, 0.25f}, {-0.055f, 0.125f}, {-0.005f, 0.13f}, {-0.03f, 0.03f}, {0.06f, 0.16f}, {0.01f, 0.155f}};
	constexpr int FACES[][3] = {{0, 1, 2}, {0, 2, 5}, {5, 2, 3}, {5, 3, 4}};
	const auto at = [&](int i) {
		// Turns on_chest around: the arcsine finds the angle at which x comes out as listed, times
		// 1.04, for heights from 0.07 up. A point must stay within the chest's half width, or asin
		// has no answer.
		const float part = (BOLT[i].y - 0.13f) / 0.25f;
		return on_chest(std::asin(BOLT[i].x / (0.225f * b * std::sqrt(1 - part * part))), BOLT[i].y, b, 1.04f);
	};
	for (const auto& face: FACES) {
		const vec3 a = at(face[0]), c = at(face[1]), d = at(face[2]);
		// Normals that point straight ahead light the bolt as one flat piece, though it bends with
		// the chest.
		kit.tri_smooth(a, c, d, vec3(0, 0, 1), vec3(0, 0, 1), vec3(0, 0, 1), colour);
	}
}

static void draw_chef(MeshKit& kit, float b, Colour shirt, Colour apron) {
	draw_buttons(kit, b, {{-0.3f, 0.21f}, {0.3f, 0.21f}, {-0.3f, 0.13f}, {0.3f, 0.13f}, {-0.3f, 0.05f}, {0.3f, 0.05f}},
		1.01f, "c9a25a");
	draw_collar(kit, b, shirt);
	kit.torus({0, 0.3f, 0.01f}, 0.135f * b, 0.034f, apron, 24, 8, pitched(0.14f));
	for (const float s: SIDES)
		kit.sphere({0.036f * s, 0.235f, 0.17f * b}, {0.026f, 0.05f, 0.016f}, apron, 12, 8, rolled(0.35f * s));
	kit.sphere({0, 0.27f, 0.165f * b}, {0.03f, 0.026f, 0.022f}, apron.darkened(0.12f), 10, 7);
	kit.torus({0, -0.035f, 0}, 0.205f, 0.022f, apron, 28, 8, mat3(b, 0, 0, 0, 1.3f, 0, 0, 0, 0.84f * b));
}

void Wardrobe::draw_cut(MeshKit& kit, const Look& look) {
	const auto b = float(look.build);
	// From clothes_of, not person_of: with another shirt on, the cut is that of a default Person.
	const Person& who = clothes_of(look);
	const Colour shirt = paint(look.shirt), pants = paint(look.pants);
	kit.kind = KIND_CLOTH;
	switch (who.cut) {
	case Cut::overall: break;
	case Cut::jumper: draw_edges(kit, b, shirt.darkened(0.1f)); break;
	case Cut::hood: return draw_hood(kit, b, shirt);
	case Cut::jersey:
		draw_band(kit, b, 0.2f, 0.1f, "f4eede");
		draw_band(kit, b, 0.09f, 0.07f, "f4eede");
		return draw_edges(kit, b, pants);
	case Cut::print: draw_bolt(kit, b, paint(look.hair)); return draw_belt(kit, b, "6a3a2c");
	case Cut::vest:
		draw_collar(kit, b, shirt.lightened(0.12f));
		// A full beard goes with a buttoned vest: the gap then starts from 0.02 instead of 0.3,
		// before neck and hem widen it.
		draw_vest(kit, b, pants.lightened(0.1f), look.beard == Beard::full);
		break;
	case Cut::jacket:
	case Cut::coat: {
		const bool tie = who.id != "sea";
		// Filled in the order of Coat's fields: cloth, shirt, tie, neck, tails. A coat gets tails
		// of 0.22, a jacket of 0.07.
		return Outfits::sew_coat(kit, b,
			{shirt, tie ? "f4eede" : "fbe8d0", tie ? pants.lightened(0.12f) : Colour("e5b75f"),
				tie ? Neck::tie : Neck::brooch, who.cut == Cut::coat ? 0.22f : 0.07f});
	}
	case Cut::chef: return draw_chef(kit, b, shirt, paint(look.apron));
	}
}

void Wardrobe::draw_sleeve(MeshKit& kit, const Look& look) {
	const Cut cut = clothes_of(look).cut;
	const bool knitted = cut == Cut::jumper || cut == Cut::hood;
	// The sleeve takes its colour from shirt_of, which keeps the weave in the alpha. The cuff of a
	// knitted cut is the shirt darkened by 0.1, like the edges that draw_cut gives a jumper.
	Outfits::sew_sleeve(kit, shirt_of(look), knitted ? paint(look.shirt).darkened(0.1f) : Colour("fffaf0"));
}
