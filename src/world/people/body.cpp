/*
 * Builds the trunk, limbs and head of a dressed figure out of simple solids, with colours and
 * widths taken from a Look. Several pieces count from vertex 0 as their own start, so they want an
 * empty kit. Order matters within a piece: make_of gives a stuff to what is already drawn, from a
 * vertex on, and what comes after keeps its own. The build widens trunk and thighs but leaves
 * heights alone. With a dress, the shirt's colour dyes the dress, the pants' colour its sash, and
 * the legs are bare.
 */
#include "world/people/body.h"

#include "engine/drawing/mesh_kit.h"
#include "world/people/figure.h"
#include "world/people/gowns.h"
#include "world/people/hair.h"
#include "world/people/heads.h"
#include "world/people/stuff.h"
#include "world/people/wardrobe.h"

#include <cmath>

static Colour paint(const std::string& hex) { return Colour(std::string_view(hex)); }

// From the waist to the knees, around the front.
static void draw_apron(MeshKit& kit, Colour colour, float b, bool on_skirt) {
	constexpr int STEPS = 10;
	const auto out = [](int i) {
		// Eleven edges from -1.15 to 1.15 radians, about 66 degrees to either side of the front.
		// The same unit vector serves as direction and as normal.
		const float a = (float(i) / STEPS - 0.5f) * 2.3f;
		return vec3(std::sin(a), 0, std::cos(a));
	};
	const auto at = [&](int i, float width, float y) {
		// Just the two lower corners rise, from -0.3 to -0.26, which rounds the ends of the hem.
		const bool corner = y < -0.2f && (i == 0 || i == STEPS);
		// Over trousers its depth is 0.88 of its width, as hips are less deep than wide; over a
		// skirt it stays round.
		return out(i) * vec3(width, 0, on_skirt ? width : 0.88f * width) * b + vec3(0, corner ? y + 0.04f : y, 0);
	};
	const float waist = on_skirt ? 0.226f : 0.222f, hem = on_skirt ? 0.335f : 0.27f;
	for (int i = 0; i < STEPS; ++i) {
		const vec3 a = at(i, waist, 0.03f), b0 = at(i + 1, waist, 0.03f), c = at(i + 1, hem, -0.3f),
				   d = at(i, hem, -0.3f);
		for (const float s: SIDES) {  // inside and outside
			const Colour shade = s > 0 ? colour : colour.darkened(0.15f);
			kit.tri_smooth(a, b0, c, s * out(i), s * out(i + 1), s * out(i + 1), shade);
			kit.tri_smooth(a, c, d, s * out(i), s * out(i + 1), s * out(i), shade);
		}
	}
}

// Dark ones are of good cloth, and nobody kneels in them.
static Stuff trousers(const Look& look) {
	const Colour cloth = paint(look.pants);
	// The brightest channel decides, so a deep blue of 0.1, 0.15 and 0.5 is denim although two
	// channels are dark.
	return std::max({cloth.r, cloth.g, cloth.b}) < 0.34f ? Stuff::cotton : Stuff::denim;
}

void Body::draw_hips(MeshKit& kit, const Look& look) {
	const float b = float(look.build);
	kit.kind = KIND_CLOTH;
	kit.sphere({0, -0.042f, 0}, {0.21f * b, 0.122f, 0.17f * b}, paint(look.dress ? look.shirt : look.pants), 24, 12);
	if (!look.dress) make_of(kit, 0, trousers(look));
	kit.spherize(0, {0, -0.2f, 0}, 0.5f);  // no seam between hips and legs
}

// What hangs around the legs.
void Body::draw_skirt(MeshKit& kit, const Look& look) {
	const float b = float(look.build);
	const Colour shirt = Wardrobe::shirt_of(look);
	kit.kind = KIND_CLOTH;
	// Shifts all that follows until pop, so the numbers below are not those of the finished mesh.
	kit.push_at(-SKIRT_AT);
	if (look.dress) {
		// Folds of 0.02 could come through the apron, so under one they are only 0.006 deep.
		const float deep = look.apron.empty() ? 0.02f : 0.006f;  // it lies on them
		Gowns::draw_folds(kit, {0.06f, -0.365f, 0.2f * b, 0.335f * b, shirt, shirt.darkened(0.26f), 9, deep});
		Gowns::draw_sash(kit, {0, 0.045f, 0}, vec2(0.207f, 0.192f) * b, paint(look.pants));
	}
	// Without a dress the apron is all there is of this piece, and with neither the mesh stays
	// empty.
	if (!look.apron.empty()) draw_apron(kit, paint(look.apron), b, look.dress);
	let_blow(kit, 0, -0.1f, -0.42f, 0.3f);
	kit.pop();
}

// Over the thighs, and down before the shins.
void Body::draw_lap(MeshKit& kit, const Look& look) {
	if (!look.dress) return;
	const float b = float(look.build);
	const Colour shirt = paint(look.shirt);
	const mat3 flat(1, 0, 0, 0, 1, 0, 0, 0, 0.82f);
	kit.kind = KIND_CLOTH;
	for (const float s: SIDES) kit.sphere({0.095f * s * b, -0.018f, 0.12f}, {0.155f * b, 0.14f, 0.25f}, shirt, 16, 9);
	kit.sphere({0, -0.02f, 0.12f}, {0.13f * b, 0.13f, 0.243f}, shirt, 12, 7);
	// Takes in the spheres over thighs and lap. The hem is drawn afterwards and keeps its own
	// shading.
	kit.spherize(0, {0, -0.16f, 0.1f}, 0.6f);  // cloth, not trousers
	kit.cylinder({0, -0.2f, 0.12f}, 0.325f * b, 0.26f * b, 0.19f, shirt, 18, true, flat);
	kit.torus({0, -0.2f, 0.12f}, 0.315f * b, 0.017f, shirt.lightened(0.15f), 20, 4, flat);
	if (!look.apron.empty()) kit.sphere({0, -0.022f, 0.14f}, {0.17f * b, 0.152f, 0.242f}, paint(look.apron), 14, 8);
}

static void draw_overall(MeshKit& kit, Colour bib, Stuff stuff, float b) {
	// Marks where the shirt ends, so that make_of changes the bib and not the shirt before it.
	const int start = kit.vertex_count();
	kit.sphere({0, 0.105f, 0.17f * b}, {0.164f * b, 0.19f, 0.06f}, bib, 18, 9);
	kit.sphere({0, 0.04f, 0.226f * b}, {0.092f * b, 0.062f, 0.014f}, bib.lightened(0.14f), 14, 6);
	make_of(kit, start, stuff);
	for (const float s: SIDES) {
		// Over the shoulder and down the back, on the shirt all the way.
		const vec3 strap[] = {{0.105f, 0.15f, 0.183f}, {0.115f, 0.21f, 0.208f}, {0.133f, 0.315f, 0.113f},
			{0.13f, 0.352f, 0.01f}, {0.122f, 0.295f, -0.115f}, {0.1f, 0.17f, -0.165f}, {0.07f, -0.06f, -0.14f}};
		// Six rods join seven points, and a ball at each far end closes the bend. The first point
		// needs none: it lies inside the bib.
		for (size_t i = 1; i < std::size(strap); ++i) {
			const vec3 sized(s * b, 1, b);
			kit.rod(strap[i - 1] * sized, strap[i] * sized, 0.027f, 0.027f, bib, 8);
			kit.sphere(strap[i] * sized, vec3(0.027f), bib, 8, 5);
		}
		kit.kind = KIND_METAL;
		kit.sphere({0.11f * s * b, 0.208f, 0.24f * b}, {0.016f, 0.019f, 0.009f}, "e5b75f", 10, 5);
		// The kind stays until it is changed; without this the second strap would be metal.
		kit.kind = KIND_CLOTH;
	}
	kit.rod({-0.078f * b, 0.08f, 0.24f * b}, {0.078f * b, 0.08f, 0.24f * b}, 0.004f, 0.004f, "c7b78c", 5);
}

void Body::draw_torso(MeshKit& kit, const Look& look) {
	const float b = float(look.build);
	kit.kind = KIND_CLOTH;
	kit.sphere({0, 0.13f, 0}, {0.225f * b, 0.25f, 0.185f * b}, Wardrobe::shirt_of(look), 28, 16);
	kit.sphere({0, 0.32f, 0}, {0.17f * b, 0.06f, 0.145f}, paint(look.shirt).lightened(0.08f), 24, 8);
	// An overall's bib is denim in the pants' colour, or cotton in the apron's if there is one.
	// Other cuts are left to Wardrobe, and a dress gets neither.
	if (!look.dress && clothes_of(look).cut != Cut::overall) Wardrobe::draw_cut(kit, look);
	else if (!look.dress && look.apron.empty()) draw_overall(kit, paint(look.pants), Stuff::denim, b);
	else if (!look.dress) draw_overall(kit, paint(look.apron), Stuff::cotton, b);
	const int neck = kit.vertex_count();
	kit.cylinder({0, 0.31f, 0}, 0.085f, 0.08f, 0.085f, paint(look.skin), 12);
	make_of(kit, neck, Stuff::skin);
}

template <int side> void Body::draw_arm(MeshKit& kit, const Look& look) {
	const Colour shirt = Wardrobe::shirt_of(look);
	kit.kind = KIND_CLOTH;
	kit.sphere({0.015f * side, -0.072f, 0}, {0.093f, 0.107f, 0.097f}, shirt, 20, 12);
	kit.sphere({0, -0.012f, 0}, {0.082f, 0.076f, 0.086f}, shirt, 18, 10);  // the shoulder goes where the arm goes
	// Long sleeves go on with the forearm; without them the arm ends here in a lighter hem.
	if (!clothes_of(look).sleeves)
		kit.cylinder({0.017f * side, -0.158f, 0}, 0.081f, 0.083f, 0.055f, paint(look.shirt).lightened(0.12f), 20);
	let_blow(kit, 0, -0.05f, -0.16f, 0.12f);
}

void Body::draw_forearm(MeshKit& kit, const Look& look) {
	kit.sphere({0, -0.075f, 0.008f}, {0.063f, 0.1f, 0.065f}, paint(look.skin), 16, 10);
	// Must come before the sleeve, which would turn to skin as well.
	make_of(kit, 0, Stuff::skin);
	if (clothes_of(look).sleeves) Wardrobe::draw_sleeve(kit, look);
}

// Where trousers have been knelt in they are pale.
static void wear_out(MeshKit& kit, vec3 knee) {
	// Goes over all corners drawn so far, so the shin calls it before its cuff is there. Up to
	// 0.02 from the knee the full 0.34 of the pale colour is mixed in, at 0.0675 half of that,
	// from 0.115 on nothing.
	for (MeshKit::Corner& each: kit.corners) {
		const float by = 0.34f * glm::smoothstep(0.115f, 0.02f, glm::distance(each.position, knee));
		each.colour = each.colour.mixed(Colour("a9bfcc").faded(each.colour.a), by);
	}
}

template <int side> void Body::draw_leg(MeshKit& kit, const Look& look) {
	kit.kind = KIND_CLOTH;
	const float b = float(look.build);
	kit.sphere({0, -0.115f, 0}, {0.104f * b, 0.185f, 0.112f * b}, paint(look.dress ? look.skin : look.pants), 20, 10);
	make_of(kit, 0, look.dress ? Stuff::skin : trousers(look));
	if (!look.dress && trousers(look) == Stuff::denim) wear_out(kit, {0, -0.22f, 0.1f});
	// The centre lies toward the other leg: at build 1 its x is -0.103 for side 1 and 0.103 for
	// side -1.
	kit.spherize(0, {-0.103f * side * b, -0.11f, 0}, 0.35f);
}

void Body::draw_shin(MeshKit& kit, const Look& look) {
	const Colour cloth = paint(look.dress ? look.skin : look.pants);
	kit.kind = KIND_CLOTH;
	kit.sphere({0, -0.055f, 0}, {0.094f, 0.127f, 0.096f}, cloth, 20, 10);
	make_of(kit, 0, look.dress ? Stuff::skin : trousers(look));
	if (!look.dress && trousers(look) == Stuff::denim) wear_out(kit, {0, 0.01f, 0.1f});
	if (look.dress) kit.cylinder({0, -0.132f, 0}, 0.092f, 0.092f, 0.045f, "f0e8d8", 16);
	else kit.cylinder({0, -0.135f, 0}, 0.101f, 0.1f, 0.055f, cloth.lightened(0.09f), 20);  // turned up once
}

void Body::draw_foot(MeshKit& kit, const Look& look) {
	const Colour shoes = paint(look.shoes);
	kit.sphere({0, -0.035f, 0.061f}, {0.115f, 0.086f, 0.166f}, shoes, 28, 14);
	// At this height the shoe has narrowed to about 0.098, so a rim of 0.117 stands out around it
	// as a sole.
	kit.sphere({0, -0.08f, 0.063f}, {0.117f, 0.025f, 0.168f}, shoes.darkened(0.28f), 28, 6);
	kit.sphere({0, 0.012f, -0.015f}, {0.091f, 0.056f, 0.097f}, shoes.lightened(0.06f), 20, 10);
	make_of(kit, 0, Stuff::leather);
	for (const float y: {0.01f, -0.015f})
		kit.rod({-0.054f, y, 0.135f}, {0.054f, y, 0.135f}, 0.006f, 0.006f, "d4bf90", 5);
}

void Body::draw_head(MeshKit& kit, const Look& look) {
	Heads::draw_face(kit, look);
	// Hair is stretched to go over the face: an x of 0.1 ends at 0.116.
	kit.push(placed({0, 0.015f, 0}) * glm::scale(mat4(1), {1.16f, 1.04f, 1.12f}));
	const int hair = kit.vertex_count();
	draw_hair(kit, look);
	make_of(kit, hair, Stuff::hair);
	let_blow(kit, hair, 0.16f, -0.2f, 0.5f);
	kit.pop();
}

// The template bodies are seen only in this file, so both sides are made here; without these lines
// callers would not link.
template void Body::draw_arm<-1>(MeshKit&, const Look&);
template void Body::draw_arm<1>(MeshKit&, const Look&);
template void Body::draw_leg<-1>(MeshKit&, const Look&);
template void Body::draw_leg<1>(MeshKit&, const Look&);
