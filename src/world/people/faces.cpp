/*
 * Draws the pieces of a face as thin strips laid over a skull that is given by a formula, not by a
 * mesh. Nearly all of them go through paint_on_face, which takes an upper and a lower edge as
 * functions, finds the depth with face_at and shifts the result into the piece's own joint. Pieces
 * that overlap are kept apart by `off`, their distance from the skin: the larger one covers the
 * smaller. The Look and its Person decide shapes and colours, while poses are left to
 * CharacterRig, which shows, moves and turns the finished pieces.
 */
#include "world/people/faces.h"

#include "engine/drawing/mesh_kit.h"
#include "world/people/figure.h"
#include "world/people/heads.h"
#include "world/people/stuff.h"
#include "world/people/wardrobe.h"

#include <cmath>

static Colour paint(const std::string& hex) { return Colour(std::string_view(hex)); }

// The height of a half circle over -1 to 1: arc(0) is 1, arc(0.6) is 0.8. Past the ends it stays 0
// instead of becoming NaN.
static float arc(float u) { return std::sqrt(std::max(0.f, 1 - u * u)); }

// How far the face reaches at a place of the head: skull and jaw as in draw_face.
static float face_at(vec2 at) {
	// Solves an ellipsoid for its front at x and y. At {0, 0.062} the jaw gives 0.06 + 0.183 =
	// 0.243 and the skull about 0.215, so the jaw wins. Outside of both, the root is held at 0 and
	// the larger middle, 0.06, is the answer. If draw_face changes its shapes, these numbers must
	// follow, or the paint sinks in or floats.
	const auto body = [&](vec3 middle, vec3 radii) {
		const vec2 part = (at - vec2(middle)) / vec2(radii);
		return middle.z + radii.z * std::sqrt(std::max(0.f, 1 - glm::dot(part, part)));
	};
	return std::max(body({0, 0.15f, 0}, {0.248f, 0.252f, 0.229f}), body({0, 0.062f, 0.06f}, {0.21f, 0.14f, 0.183f}));
}

// What is painted on a face lies so close to it that it has no rim, and stands off from no side. From an upper edge to a
// lower one, both told for -1 to 1 from one corner to the other. `joint`: where the piece moves from, of the head.
template <class Upper, class Lower> static void paint_on_face(
	MeshKit& kit, vec3 joint, vec2 middle, float half, Upper upper, Lower lower, float off, Colour colour) {
	// A piece too small for this kit adds no corners at all, so callers can't count on any having
	// been made.
	if (kit.skips(half)) return;
	const int columns = std::max(4, kit.steps(20, half)), rows = 2;
	const auto at = [&](int column, int row) {
		// With 4 columns, u is -1, -0.71, 0, 0.71 and 1.
		const float u = -std::cos(PI * float(column) / float(columns));  // closer together at the corners
		const vec2 place = middle + vec2(half * u, glm::mix(upper(u), lower(u), float(row) / rows));
		// The depth is looked up in the head's space, joint and place together, and then brought
		// back into the space of the joint. A wrong `joint` therefore bends the piece to another
		// part of the face.
		return vec3(place, face_at(vec2(joint) + place) - joint.z + off);
	};
	// Taken from a point inside the head and not from the strip itself, so that pieces are lit
	// like one round surface, however their edges run.
	const auto normal = [&](vec3 place) { return glm::normalize(joint + place - vec3(0, 0.11f, 0.01f)); };
	for (int column = 0; column < columns; ++column)
		for (int row = 0; row < rows; ++row) {
			// The edges are the same at every call, so neighbouring cells share their corners
			// exactly. Where upper and lower meet, at a pointed end, one triangle of the cell
			// shrinks to nothing.
			const vec3 a = at(column, row), b = at(column + 1, row), c = at(column + 1, row + 1),
					   d = at(column, row + 1);
			kit.tri_smooth(a, b, c, normal(a), normal(b), normal(c), colour);
			kit.tri_smooth(a, c, d, normal(a), normal(c), normal(d), colour);
		}
}
static void paint_oval(MeshKit& kit, vec3 joint, vec2 middle, vec2 radii, float off, Colour colour) {
	const auto high = [&](float u) { return radii.y * arc(u); };
	paint_on_face(
		kit, joint, middle, radii.x, high, [&](float u) { return -high(u); }, off, colour);
}

constexpr Colour LASH = "4a2f28";
// Takes and gives coordinates as seen from EYES_AT, as the lashes need them that are rods and
// don't go through paint_on_face.
static vec3 on_face(vec2 at) { return {at, face_at(vec2(EYES_AT) + at) - EYES_AT.z + 0.004f}; }  // of the eyes
static vec2 eye_at(int side) { return {0.092f * float(side), -0.003f}; }

// They turn in the whites.
template <int side> void Faces::draw_iris(MeshKit& kit, const Look& look) {
	const Colour iris = paint(look.eyes);
	// The root lets an iris grow less than its eye: for an eye 1.21 times as wide it is 1.1 times
	// as wide.
	const vec2 size = glm::sqrt(person_of(look).eyes);
	const float in = 0.089f * float(side);  // both look ahead
	paint_oval(kit, EYES_AT, {in, -0.005f}, size * vec2(0.031f, 0.043f), 0.003f, iris);
	paint_oval(kit, EYES_AT, {in, -0.012f}, size * vec2(0.02f, 0.031f), 0.0045f, iris.darkened(0.35f));
}

// The white with its two lights, then a heavy lid and lashes for those who have them. The iris is
// a piece of its own, at heights between the white (0.0015) and the lights (0.006), so it can
// glance about while the lights stay.
template <int side> void Faces::draw_eye(MeshKit& kit, const Look& look) {
	const Person& who = person_of(look);
	constexpr float s = float(side), x = 0.092f * s, in = x - 0.003f * s;
	const vec2 at = eye_at(side), half = who.eyes * vec2(0.041f, 0.055f);
	// As an exponent on arc it narrows the corners and leaves the middle alone: at u = 0.8 the rim
	// is 0.6 of the full height, with 1.5 only 0.46.
	const float pointed = 1 + Heads::of(look).almond;
	const auto rim = [&](float u) { return half.y * std::pow(arc(u), pointed); };
	paint_on_face(
		kit, EYES_AT, at, half.x, rim, [&](float u) { return -rim(u); }, 0.0015f, "fff9ed");
	// Not mirrored: both eyes have it on the same side, as from one light.
	paint_oval(kit, EYES_AT, {in - 0.01f, 0.012f}, {0.011f, 0.013f}, 0.006f, "fffdf5");
	paint_oval(kit, EYES_AT, {in + 0.009f, -0.03f}, vec2(0.004f), 0.006f, "dcd9c7");
	if (who.lids > 0) {
		// For lids of 0.25 the middle of the edge is at 0.45 of the half height, and it sinks by
		// 0.012 toward the corners.
		const auto edge = [&](float u) { return half.y * (0.95f - 2 * who.lids) - 0.012f * u * u; };
		// Near the corners the outline of the eye drops below the lid's edge. The larger of the
		// two keeps upper above lower there, so that the strip closes and doesn't turn over.
		const auto high = [&](float u) { return std::max((half.y + 0.003f) * arc(u), edge(u)); };
		const float wide = half.x + 0.0025f;
		const int start = kit.vertex_count();
		paint_on_face(kit, EYES_AT, at, wide, high, edge, 0.0075f, paint(look.skin).darkened(0.07f));
		// Only what was drawn since `start` becomes skin: the white before it and the lash line
		// after it must stay out, so this call can't move.
		make_of(kit, start, Stuff::skin);
		paint_on_face(
			kit, EYES_AT, at, wide, [&](float u) { return edge(u) + 0.003f; },
			[&](float u) { return edge(u) - 0.004f; }, 0.0085f, LASH);
	}
	if (!who.lashes) return;
	// The factor 0.97 keeps the line off zero at the corners, where arc(1) would pull it flat.
	const auto lid = [&](float u) { return (half.y + 0.001f) * std::pow(arc(0.97f * u), pointed); };
	paint_on_face(
		kit, EYES_AT, at, half.x + 0.002f, [&](float u) { return lid(u) + 0.008f; }, lid, 0.0065f, LASH);
	for (const float up: {0.f, 0.6f}) {  // at the outer corner
		const vec2 from(x + s * (half.x - 0.004f - 0.007f * up), 0.018f + 0.018f * up),
			to = from + vec2(0.019f * s, 0.014f + 0.008f * up);
		kit.rod(on_face(from), on_face(to), 0.006f, 0.002f, LASH, 6);
	}
}

// Over the upper half of an open eye; it is turned and moved around its middle.
template <int side> void Faces::draw_lid(MeshKit& kit, const Look& look) {
	const vec2 half = person_of(look).eyes * vec2(0.0445f, 0.06f);
	// LID_AT mirrored is also where CharacterRig hangs this joint below the eyes. The two must
	// agree, or the lid is curved for another spot than the one it covers.
	const vec3 joint = EYES_AT + LID_AT * vec3(side, 1, 1);
	const auto edge = [](float u) { return 0.012f - 0.008f * u * u; };
	const auto high = [&](float u) { return std::max(0.9f * half.y * arc(u), edge(u)); };
	paint_on_face(kit, joint, vec2(0), half.x, high, edge, 0.0095f, paint(look.skin).darkened(0.05f));
	// From 0 on, which relies on the kit holding nothing but this lid; the lash line comes later
	// and is left out.
	make_of(kit, 0, Stuff::skin);
	paint_on_face(
		kit, joint, vec2(0), half.x, [&](float u) { return edge(u) + 0.004f; },
		[&](float u) { return edge(u) - 0.004f; }, 0.0105f, LASH);
}

// Cheeks push the lower lids up: by this a smile is known, with the eyes open.
void Faces::draw_cheeks(MeshKit& kit, const Look& look) {
	const vec2 half = person_of(look).eyes * vec2(0.047f, 0.055f);
	// Drawn as high as they go. CharacterRig::show lowers the whole piece for a weaker smile: at
	// 0.25 by 0.016 * 0.75 = 0.012.
	const auto edge = [&](float u) { return half.y * (-0.36f - 0.3f * u * u); };
	for (const int side: {-1, 1}) {
		const vec2 at = vec2(EYES_AT) + eye_at(side);
		const int start = kit.vertex_count();
		paint_on_face(
			kit, vec3(0), at, half.x, edge,
			[&](float u) { return std::min(edge(u), half.y * (-0.4f - 0.95f * arc(u))); }, 0.0085f, paint(look.skin));
		make_of(kit, start, Stuff::face);
		paint_on_face(
			kit, vec3(0), at, half.x, edge, [&](float u) { return edge(u) - 0.005f * arc(u); }, 0.0095f,
			paint(look.skin).mixed("8a4a3a", 0.45f));
	}
}

// Of joy: they stand in the corners of the eyes.
void Faces::draw_tears(MeshKit& kit, const Look&) {
	kit.kind = KIND_GLAZE;
	for (const float s: SIDES) {
		const vec2 at(0.125f * s, 0.12f);
		kit.sphere({at, face_at(at) + 0.004f}, {0.0125f, 0.0165f, 0.009f}, "cfeaff", 10, 7);
		kit.sphere({at + vec2(0.002f * s, 0.015f), face_at(at) + 0.001f}, {0.006f, 0.012f, 0.006f}, "cfeaff", 8, 5);
	}
}

// As wide arcs, to be read from above; no two people's are alike.
template <int side> void Faces::draw_smile(MeshKit& kit, const Look& look) {
	const Person& who = person_of(look);
	const float high = who.lids > 0 ? 0.026f : who.lashes ? 0.046f : 0.04f;
	constexpr float s = float(side);
	const vec2 middle(0.092f * s, 0.02f);
	// Since u runs from left to right on both sides, u * s is what points outward. A stern
	// person's arcs thus sink at the outer end on either side.
	const auto bow = [&](float u) { return -high * u * u - 0.05f * who.stern * u * s; };
	paint_on_face(
		kit, EYES_AT, middle, 0.05f, [&](float u) { return bow(u) + 0.011f; },
		[&](float u) { return bow(u) - 0.011f * arc(0.85f * u); }, 0.0015f, LASH);
	if (!who.lashes) return;
	for (const float out: {0.62f, 0.92f}) {
		// The lash starts on the bow itself: `out` along the arc is u = out * s.
		const vec2 from = middle + vec2(0.05f * out * s, bow(out * s)), to = from + vec2(0.022f * s, 0.012f);
		kit.rod(on_face(from), on_face(to), 0.007f, 0.003f, LASH, 6);
	}
}

void Faces::draw_freckles(MeshKit& kit, const Look& look) {
	// For one side, in the space of the head; the other is mirrored. Their 0.0102 lies above the
	// 0.0095 of the cheeks' fold, which would otherwise hide them.
	constexpr vec2 PLACES[] = {{0.075f, 0.107f}, {0.1f, 0.114f}, {0.125f, 0.106f}, {0.088f, 0.092f}, {0.113f, 0.093f}};
	for (const float s: SIDES)
		for (const vec2 at: PLACES)
			paint_oval(kit, vec3(0), at * vec2(s, 1), vec2(0.0062f), 0.0102f, paint(look.skin).mixed("a0522d", 0.42f));
}

void Faces::draw_mole(MeshKit& kit, const Look& look, vec2 at) {
	paint_oval(kit, vec3(0), at, vec2(0.0072f), 0.0102f, paint(look.skin).mixed("4a2a20", 0.75f));
}

// Of many summers: beside the eyes, below them, and from the nose to the corners of the mouth.
void Faces::draw_wrinkles(MeshKit& kit, const Look& look) {
	struct Line {
		vec2 from, to;
		float bend;
	};
	// `from` has to be nearer to the nose than `to`: half.x is the width of the strip and must be
	// positive.
	constexpr Line LINES[] = {{{0.145f, 0.178f}, {0.17f, 0.19f}, 0}, {{0.145f, 0.165f}, {0.172f, 0.164f}, 0},
		{{0.066f, 0.1f}, {0.118f, 0.1f}, -0.008f}, {{0.036f, 0.11f}, {0.083f, 0.062f}, 0.008f}};
	const Colour fold = paint(look.skin).mixed("7a4232", 0.32f);
	for (const float s: SIDES)
		for (const Line& each: LINES) {
			const vec2 middle = (each.from + each.to) / 2.f, half = (each.to - each.from) / 2.f;
			const auto way = [&](float u) { return half.y * u * s + each.bend * (1 - u * u); };
			const float thick = 0.0035f;
			paint_on_face(
				kit, vec3(0), middle * vec2(s, 1), half.x, [&](float u) { return way(u) + thick * arc(u); },
				[&](float u) { return way(u) - thick * arc(u); }, 0.002f, fold);
		}
}

void Faces::draw_glasses(MeshKit& kit, const Look& look) {
	if (!look.glasses) return;
	const Colour frame = "554237";
	kit.push_at({0, 0.17f, 0.223f});
	kit.kind = KIND_METAL;
	const bool portrait = !kit.skips(1e-5f);  // from above, the sides would be scratches on the cheeks
	const bool covered = look.hair_style == HairStyle::long_hair || look.hair_style == HairStyle::bob;
	const vec3 ear = covered ? vec3(0.225f, 0.006f, -0.16f) : vec3(0.262f, 0.004f, -0.2f);  // or where hair begins
	for (const float s: SIDES) {
		// The pitch stands the ring upright first, then the yaw turns it along the round of the
		// face; in the other order it would tilt.
		kit.torus({0.092f * s, 0, 0.003f}, 0.061f, 0.007f, frame, 20, 5, yawed(0.36f * s) * pitched(PI / 2));
		if (portrait) kit.rod({0.148f * s, 0.012f, -0.018f}, ear * vec3(s, 1, 1), 0.006f, 0.005f, frame, 6);
	}
	kit.rod({-0.036f, 0.013f, 0.023f}, {0.036f, 0.013f, 0.023f}, 0.006f, 0.006f, frame, 6);
	kit.pop();
}

constexpr Colour INSIDE = "77463e", TONGUE = "d98c80", TEETH = "f3ddcf";

void Faces::draw_mouth(MeshKit& kit, const Look& look) {
	const Person& who = person_of(look);
	const auto line = [](float u) { return 0.017f * u * u - 0.0075f; };
	// An exponent below 1 keeps the line thick almost to its corners.
	const auto thick = [&](float u) { return (who.lashes ? 0.0062f : 0.005f) * std::pow(arc(0.97f * u), 0.6f); };
	paint_on_face(
		kit, MOUTH_AT, vec2(0), 0.036f * std::sqrt(who.laugh.x), [&](float u) { return line(u) + thick(u); },
		[&](float u) { return line(u) - thick(u); }, 0.002f, who.lashes ? Colour("b0594f") : Colour("955444"));
}

// Larger than life: it is seen from above and from far away. Its corners are the highest, or it would shout.
void Faces::draw_open_mouth(MeshKit& kit, const Look& look) {
	const Person& who = person_of(look);
	const vec2 size = who.laugh * vec2(0.06f, 0.043f);
	// The corners are at 0.017, the middle at -0.004. Every other edge here is derived from this
	// one, so that teeth, tongue and depth follow when it changes.
	const auto lip = [](float u) { return -0.004f + 0.021f * u * u; };
	const auto chin = [&](float u) { return lip(u) - size.y * std::pow(arc(u), 1.3f); };
	// The teeth have their own u over a narrower strip, so it is scaled back to the mouth's: for
	// teeth of 0.8 their end lies at lip(0.8), about 0.009.
	const auto bite = [&](float u) { return lip(who.teeth * u) - 0.0105f * arc(0.9f * u); };
	paint_on_face(kit, MOUTH_AT, vec2(0), size.x, lip, chin, 0.0015f, INSIDE);
	paint_on_face(
		kit, MOUTH_AT, vec2(0), who.teeth * size.x, [&](float u) { return lip(who.teeth * u); }, bite, 0.003f, TEETH);
	// In the middle the teeth reach from -0.004 to -0.0145. The gap runs a little past both and
	// lies above them, so no rest of a tooth shows.
	if (who.gap)
		paint_on_face(
			kit, MOUTH_AT, {0.004f, 0}, 0.0042f, [](float) { return -0.0035f; }, [](float) { return -0.0155f; },
			0.0042f, INSIDE);
	paint_on_face(
		kit, MOUTH_AT, vec2(0), 0.5f * size.x,
		[&](float u) { return chin(0.5f * u) + 0.003f + 0.3f * size.y * arc(u); },
		[&](float u) { return chin(0.5f * u) + 0.003f; }, 0.003f, TONGUE);
	if (!who.dimples) return;
	for (const float s: SIDES) {  // where the lips end: anywhere else a line would be a scar
		const auto bent = [&](float u) { return 0.003f * u * s; };
		paint_on_face(
			kit, MOUTH_AT, {s * (size.x + 0.0015f), 0.0175f}, 0.003f,
			[&](float u) { return bent(u) + 0.0095f * arc(u); }, [&](float u) { return bent(u) - 0.0095f * arc(u); },
			0.002f, paint(look.skin).mixed("8a4232", 0.3f));
	}
}

void Faces::draw_round_mouth(MeshKit& kit, const Look&) {
	const auto half = [](float u) { return 0.033f * arc(u); };
	paint_on_face(
		kit, MOUTH_AT, vec2(0), 0.026f, half, [&](float u) { return -half(u); }, 0.0015f, INSIDE);
	// Its ends are at -0.026, where the rim is at about -0.027, so the tongue stays inside the
	// mouth.
	paint_on_face(
		kit, MOUTH_AT, vec2(0), 0.015f, [&](float u) { return -0.026f + 0.011f * arc(u); },
		[](float u) { return -0.026f - 0.003f * arc(u); }, 0.003f, TONGUE);
}

// Thick ones are bushy.
template <int side> void Faces::draw_brow(MeshKit& kit, const Look& look) {
	const Person& who = person_of(look);
	const Head& head = Heads::of(look);
	const Colour hair = paint(look.hair).lightened(0.1f);
	const float half = 0.041f * head.brow, thick = 0.012f * who.brows;
	kit.push(placed(vec3(0), yawed(0.36f * side) * rolled((who.stern - 0.03f) * side)));
	kit.sphere({0, 0, 0}, {half, thick, 0.009f}, hair, 16, 8);
	if (who.brows > 1.4f)  // tufts that lean outward
		for (const float out: {-0.5f, 0.05f, 0.55f})
			kit.sphere({out * half * side, 0.2f * thick, 0.001f}, {0.025f, 0.78f * thick, 0.0095f}, hair, 14, 8,
				rolled(0.4f * side));
	// Bends everything in the kit at once, tufts included, so the kit must hold this brow only.
	// For an arch of 1 the middle rises by 0.0048 and the ends sink by about 0.007.
	for (MeshKit::Corner& each: kit.corners)
		each.position.y += 0.012f * head.arch * (0.4f - each.position.x * each.position.x / (half * half));
	kit.pop();
}

// The bodies are in this source, so other sources can link only to the sides named here.
template void Faces::draw_brow<-1>(MeshKit&, const Look&);
template void Faces::draw_brow<1>(MeshKit&, const Look&);
template void Faces::draw_eye<-1>(MeshKit&, const Look&);
template void Faces::draw_eye<1>(MeshKit&, const Look&);
template void Faces::draw_iris<-1>(MeshKit&, const Look&);
template void Faces::draw_iris<1>(MeshKit&, const Look&);
template void Faces::draw_lid<-1>(MeshKit&, const Look&);
template void Faces::draw_lid<1>(MeshKit&, const Look&);
template void Faces::draw_smile<-1>(MeshKit&, const Look&);
template void Faces::draw_smile<1>(MeshKit&, const Look&);

// Over the cheeks.
void Faces::draw_blush(MeshKit& kit, const Look&) {
	for (const float s: SIDES)
		kit.sphere({0.148f * s, 0.09f, 0.1825f}, {0.058f, 0.033f, 0.012f}, "f08a8a", 14, 6,
			yawed(0.72f * s) * pitched(-0.22f));
}
