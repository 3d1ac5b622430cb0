#include "world/people/heads.h"

#include "engine/drawing/mesh_kit.h"
#include "world/people/faces.h"
#include "world/people/figure.h"
#include "world/people/stuff.h"
#include "world/people/wardrobe.h"

#include <cmath>

// clang-format off
constexpr Head HEADS[] = {
	{.id = "dubong", .skull = -0.05f, .cheeks = 0.05f, .jaw = 0.07f, .crown = 0.016f, .apart = -0.006f, .nose = {.size = {1.5f, 1.3f, 1.35f}, .up = -0.004f, .red = 0.3f}, .ears = 1.3f, .stand_out = 0.5f, .arch = 0.5f},
	{.id = "kongi", .skull = 0.05f, .cheeks = 0.05f, .jaw = -0.12f, .apart = 0.008f, .raised = -0.014f, .nose = {.size = {0.72f, 0.7f, 0.75f}, .up = -0.004f}, .ears = 0.9f, .brow = 0.8f, .arch = 0.6f},
	{.id = "manseok", .skull = -0.03f, .cheeks = -0.05f, .jaw = 0.06f, .crown = 0.008f, .chin = 0.01f, .apart = -0.01f, .raised = 0.004f, .nose = {.size = {0.9f, 1.05f, 1.5f}, .bridge = 1, .up = -0.01f}, .ears = 1.1f, .stand_out = 0.3f, .brow = 0.9f, .shadow = 0.09f, .mole = {0.118f, 0.052f}},
	{.id = "narae", .skull = 0.06f, .jaw = -0.14f, .apart = 0.01f, .raised = -0.004f, .slanted = 0.1f, .nose = {.size = {0.8f, 0.75f, 1.1f}, .up = 0.006f}, .arch = 0.7f},
	// The smith's nose was broken when a hammer came back.
	{.id = "cheolmin", .skull = 0.02f, .cheeks = 0.03f, .jaw = 0.09f, .crown = -0.02f, .juts = 0.01f, .apart = -0.01f, .raised = -0.004f, .nose = {.size = {1.35f, 1.1f, 1.25f}, .bridge = 1.5f, .wings = 1.2f, .crooked = 0.009f}, .ears = 0.9f, .brow = 1.15f},
	{.id = "dasom", .cheeks = 0.06f, .jaw = 0.06f, .crown = -0.008f, .apart = 0.006f, .nose = {.size = {1.25f, 0.85f, 1}, .wings = 0.9f}, .brow = 1.1f},
	{.id = "taeo", .skull = -0.03f, .cheeks = -0.07f, .jaw = -0.09f, .crown = 0.014f, .chin = 0.018f, .apart = -0.008f, .nose = {.size = {0.8f, 1, 1.35f}, .bridge = 0.8f, .up = -0.008f}, .ears = 1.2f, .stand_out = 1, .brow = 0.9f},
	// Red from wind and salt: he fishes.
	{.id = "gichun", .skull = -0.02f, .cheeks = 0.07f, .jaw = 0.04f, .crown = -0.006f, .apart = -0.004f, .nose = {.size = {1.6f, 1.4f, 1.5f}, .wings = 1, .red = 0.75f}, .ears = 1.25f, .stand_out = 0.5f, .brow = 1.1f, .arch = 0.4f},
	{.id = "dusik", .skull = -0.06f, .cheeks = 0.09f, .jaw = 0.11f, .chin = 0.008f, .apart = -0.01f, .raised = 0.008f, .nose = {.size = {1.3f, 1, 1}, .up = 0.004f, .red = 0.25f}, .ears = 0.85f, .brow = 0.9f, .arch = 0.6f, .shadow = 0.07f},
	{.id = "gyeoul", .skull = 0.02f, .cheeks = -0.04f, .jaw = -0.15f, .chin = 0.008f, .slanted = 0.28f, .almond = 0.32f, .nose = {.size = {0.66f, 0.75f, 1.2f}, .bridge = 0.6f}, .brow = 1.1f, .mole = {-0.132f, 0.102f}},
	{.id = "sunrye", .skull = -0.04f, .cheeks = 0.08f, .jaw = 0.02f, .crown = -0.016f, .apart = 0.004f, .raised = -0.008f, .nose = {.size = {1.45f, 1.15f, 1.2f}, .wings = 0.6f, .red = 0.12f}, .ears = 1.15f, .arch = 0.7f},
	{.id = "soi", .skull = 0.02f, .cheeks = -0.03f, .jaw = -0.1f, .crown = 0.01f, .apart = 0.004f, .raised = -0.016f, .slanted = -0.1f, .nose = {.size = {0.7f, 0.7f, 0.85f}, .up = -0.006f}, .ears = 0.85f, .brow = 0.85f, .arch = 0.9f},
	{.id = "jihoo", .skull = -0.02f, .cheeks = -0.06f, .jaw = -0.02f, .crown = 0.012f, .chin = 0.012f, .juts = 0.006f, .raised = 0.004f, .almond = 0.15f, .nose = {.size = {0.85f, 0.9f, 1.3f}, .bridge = 1.1f}, .ears = 0.95f, .brow = 1.1f},
	{.id = "sea", .skull = 0.03f, .cheeks = -0.05f, .jaw = -0.07f, .crown = -0.008f, .chin = 0.012f, .apart = -0.006f, .nose = {.size = {0.72f, 0.8f, 1.15f}, .bridge = 0.5f, .up = -0.006f}, .arch = 0.5f, .mole = {0.06f, 0.03f}},
	{.id = "gangsan", .skull = -0.04f, .jaw = 0.1f, .crown = -0.01f, .chin = 0.012f, .juts = 0.014f, .apart = 0.002f, .raised = 0.01f, .nose = {.size = {1.15f, 0.9f, 1.05f}, .bridge = 1.2f, .wings = 0.7f}, .ears = 1.15f, .stand_out = 0.8f, .brow = 1.15f, .shadow = 0.05f},
	{.id = "yurang", .skull = -0.05f, .cheeks = -0.07f, .jaw = -0.05f, .crown = 0.008f, .chin = 0.022f, .juts = 0.008f, .apart = -0.006f, .raised = 0.008f, .slanted = -0.12f, .almond = 0.15f, .nose = {.size = {1, 1.2f, 1.65f}, .bridge = 1.3f, .up = -0.012f}, .brow = 1.15f, .shadow = 0.2f},
	{.id = "mir", .skull = 0.05f, .cheeks = -0.06f, .jaw = -0.16f, .crown = 0.008f, .chin = 0.016f, .apart = 0.008f, .slanted = 0.24f, .almond = 0.26f, .nose = {.size = {0.66f, 0.75f, 1.5f}, .bridge = 0.7f, .up = 0.002f}, .brow = 1.1f, .arch = 0.9f},
	// Fists have broken his nose.
	{.id = "captain", .cheeks = -0.02f, .jaw = 0.1f, .crown = -0.02f, .chin = 0.014f, .juts = 0.012f, .apart = -0.008f, .raised = 0.006f, .nose = {.size = {1.3f, 1.1f, 1.25f}, .bridge = 1.5f, .wings = 0.8f, .crooked = -0.011f}, .ears = 1.1f, .stand_out = 0.2f, .brow = 1.1f, .shadow = 0.2f},
};
// clang-format on

const Head& Heads::of(const Look& look) {
	static constexpr Head COMMON = {};
	const std::string_view id = person_of(look).id;
	for (const Head& each: HEADS)
		if (each.id == id) return each;
	return COMMON;
}

static float rise(float from, float to, float x) { return glm::smoothstep(from, to, x); }

// 1 at 0, nothing from `reach` on.
static float bump(float x, float reach) {
	const float part = std::max(0.f, 1 - x * x / (reach * reach));
	return part * part;
}

// Where a place of the common head is on this one.
static vec3 shaped(const Head& head, vec3 at) {
	const float above = rise(0.13f, 0.36f, at.y), below = rise(0.1f, -0.06f, at.y), side = std::abs(at.x);
	const float wider = head.skull * above + head.cheeks * bump(at.y - 0.07f, 0.14f) + head.jaw * below;
	const float ahead = rise(0.02f, 0.16f, at.z);
	const float eye = ahead * rise(0.01f, 0.06f, side) * rise(0.23f, 0.14f, side) * rise(0.05f, 0.11f, at.y) *
					  rise(0.33f, 0.25f, at.y);
	vec3 to = at * vec3(1 + wider, 1, 1 + 0.4f * wider);
	to.x += std::copysign(head.apart * eye, at.x);
	to.y += head.crown * above - head.chin * below + (head.raised + head.slanted * (side - 0.092f)) * eye;
	to.z += head.juts * ahead * bump(at.y + 0.02f, 0.1f) * bump(at.x, 0.2f);
	return to;
}

// How a piece lies on the common head.
static mat4 told(Joint joint) {
	using enum Joint;
	switch (joint) {
	case eyes:
	case left_eye:
	case right_eye:
	case left_iris:
	case right_iris:
	case left_smile:
	case right_smile: return placed(EYES_AT);
	case left_lid: return placed(EYES_AT + LID_AT * vec3(-1, 1, 1));
	case right_lid: return placed(EYES_AT + LID_AT);
	case left_brow: return placed(BROW_AT * vec3(-1, 1, 1));
	case right_brow: return placed(BROW_AT);
	case laughs:
	case gapes:
	case mouth: return placed(MOUTH_AT);
	case hat: return placed(HAT_AT, pitched(HAT_LEANS));
	case ribbon: return placed(HAT_AT, pitched(HAT_LEANS)) * placed(RIBBON_AT);
	default: return mat4(1);
	}
}

vec3 Heads::place(const Head& own, Joint joint) {
	using enum Joint;
	const vec3 at(told(joint)[3]);
	switch (joint) {
	case left_brow:
	case right_brow:
	case laughs:
	case gapes:
	case mouth: return shaped(own, at);
	case left_lid:
	case right_lid: return place(own, eyes) + at - EYES_AT;
	case eyes:
	case left_eye:
	case right_eye:
	case left_iris:
	case right_iris:
	case left_smile:
	case right_smile: {  // both at once: as high as each, in the middle
		const vec3 one = shaped(own, at + vec3(LID_AT.x, 0, 0));
		return {0, one.y, one.z};
	}
	default: return at;
	}
}

void Heads::shape(MeshKit& kit, Joint joint, const Head& head) {
	if (head.id.empty()) return;
	constexpr float STEP = 0.002f;
	const mat4 from = told(joint);
	const mat3 turn(from), back = glm::transpose(turn);
	const vec3 origin = place(head, joint);
	for (MeshKit::Corner& each: kit.corners) {
		const vec3 at = apply(from, each.position), to = shaped(head, at);
		mat3 bent;
		for (int axis = 0; axis < 3; ++axis) {
			vec3 beside = at;
			beside[axis] += STEP;
			bent[axis] = (shaped(head, beside) - to) / STEP;
		}
		each.position = back * (to - origin);
		each.normal = back * glm::normalize(glm::transpose(glm::inverse(bent)) * (turn * each.normal));
	}
}

// It reaches up to the ears and leaves the lips free.
static void shade_beard(MeshKit& kit, Colour hair, float amount) {
	for (MeshKit::Corner& each: kit.corners) {
		const vec3 at = each.position;
		const float line = 0.095f + 0.05f * rise(0.1f, 0.24f, std::abs(at.x)),
					lips = bump(at.x, 0.06f) * bump(at.y - 0.055f, 0.035f);
		const float here = rise(line + 0.012f, line - 0.03f, at.y) * rise(-0.06f, 0.04f, at.z) * (1 - lips);
		each.colour = each.colour.mixed(hair.mixed("5a6068", 0.4f), amount * here);
	}
}

static void draw_nose(MeshKit& kit, const Nose& nose, Colour skin) {
	const Colour colour = skin.lightened(0.045f).mixed("d8604e", 0.5f * nose.red);
	const vec3 radii = nose.size * vec3(0.026f, 0.024f, 0.029f), tip(nose.crooked, 0.122f + nose.up, 0.248f);
	kit.sphere(tip, radii, colour, 16, 10);
	if (nose.bridge > 0) {
		const float thick = 0.0095f * nose.bridge;
		const vec3 top(0, 0.187f, 0.222f),
			middle(-0.6f * nose.crooked, 0.152f + 0.5f * nose.up, 0.239f + 0.2f * (radii.z - 0.029f));
		kit.rod(top, middle, 0.7f * thick, thick, skin.lightened(0.02f), 10);
		kit.sphere(middle, vec3(thick), skin.lightened(0.02f), 10, 6);
		kit.rod(middle, tip, thick, 0.72f * radii.x, skin.lightened(0.03f), 10);
	}
	if (nose.wings > 0)
		for (const float s: SIDES)
			kit.sphere(tip + vec3(0.9f * radii.x * s, -0.25f * radii.y, -0.011f),
				vec3(0.0145f, 0.0125f, 0.015f) * nose.wings, colour, 10, 7);
}

static void draw_ear(MeshKit& kit, const Head& head, float s, Colour skin) {
	const float out = head.stand_out;
	kit.push(placed({(0.243f + 0.012f * out) * s, 0.151f, -0.004f * out}, yawed(-0.5f * out * s) * head.ears));
	kit.sphere({0, 0, 0}, {0.038f - 0.006f * out, 0.052f, 0.044f}, skin, 16, 10);
	kit.sphere({0.024f * s, 0.002f, 0.021f}, {0.014f, 0.026f, 0.019f}, skin.mixed("cc806c", 0.25f), 10, 5);
	kit.pop();
}

void Heads::draw_face(MeshKit& kit, const Look& look) {
	const Colour skin(std::string_view(look.skin));
	const Head& head = of(look);
	kit.sphere({0, 0.15f, 0}, {0.248f, 0.252f, 0.229f}, skin, 40, 24);
	kit.sphere({0, 0.062f, 0.06f}, {0.21f, 0.14f, 0.183f}, skin, 32, 16);
	kit.spherize(0, {0, 0.11f, 0.01f}, 0.85f);  // no seam between skull and jaw
	const int cheeks = kit.vertex_count();
	for (const float s: SIDES)
		kit.sphere(
			{0.1475f * s, 0.087f, 0.179f}, {0.05f, 0.027f, 0.01f}, skin, 14, 6, yawed(0.72f * s) * pitched(-0.22f));
	kit.spherize(cheeks, {0, 0.11f, 0.01f}, 1);  // they lie on the face; their red is soft: pelt.glsl paints it
	const float shadow = look.beard == Beard::stubble ? std::max(head.shadow, 0.2f) : head.shadow;
	if (shadow > 0) shade_beard(kit, Colour(std::string_view(look.hair)), shadow);
	if (look.hair_style != HairStyle::bob && look.hair_style != HairStyle::long_hair)
		for (const float s: SIDES) draw_ear(kit, head, s, skin);
	draw_nose(kit, head.nose, skin);
	make_of(kit, 0, Stuff::face);
	if (head.mole != vec2(0)) Faces::draw_mole(kit, look, head.mole);
	if (person_of(look).freckles) Faces::draw_freckles(kit, look);
	if (person_of(look).wrinkles) Faces::draw_wrinkles(kit, look);
}
