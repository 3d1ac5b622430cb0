// Chicken, duck, crow and seagull.
#include "world/creatures/bodies.h"
#include "world/creatures/plush.h"

#include <cmath>

// Measures of one bird's foot. The x and the height are places in the creature's frame, not
// offsets from the ankle.
struct Toes {
	float x, spread, length, height, root, tip;  // the spread is an angle, root and tip are thick
};

// Three thin rods fan out from one point, the middle one straight ahead. With the chicken's spread
// of 0.55 and length of 0.07 an outer toe ends 0.037 to the side and 0.060 ahead. Only the z of
// the foot is read here, so the caller has to put its x into the toes as well.
static void draw_toes(MeshKit& kit, vec3 foot, const Toes& toes, Colour colour) {
	for (const float turn: {-toes.spread, 0.f, toes.spread})
		kit.rod({toes.x, toes.height, foot.z},
			{toes.x + toes.length * std::sin(turn), toes.height - 0.002f, foot.z + toes.length * std::cos(turn)},
			toes.root, toes.tip, colour, 4);
}

// Folded, they lie in the flank.
static void fold_wings(Rig& rig, vec3 shoulder, vec3 at, vec3 radii, float pitch, Colour colour) {
	// One Plush takes both wings, so it grows only after the loop has named both joints. The
	// shoulder is the pivot of a wing, while "at" is the middle of its shape.
	Plush wings(rig, colour);
	wings.grain = 1.3f;
	wings.melt = 0.03f;
	for (const float s: SIDES) {
		rig.joint(s < 0 ? "WingL" : "WingR", shoulder * vec3(s, 1, 1));
		const mat3 turn = rolled(0.3f * s) * pitched(pitch) * yawed(0.12f * s);
		// Takes shares of the radii and gives places in the turned wing. The pitch is the same on
		// both sides, but x, roll and yaw change sign with s, which makes one wing the mirror of
		// the other.
		const auto along = [&](float y, float z) {
			return at * vec3(s, 1, 1) + turn * vec3(0, y * radii.y, z * radii.z);
		};
		wings.add(along(0, 0.1f), radii * vec3(1, 1, 0.85f), turn);
		wings.add(along(0.15f, -0.7f), radii * vec3(0.7f, 0.55f, 0.6f), turn);
	}
	wings.grow();
	for (const float s: SIDES)  // the long feathers
		for (const float y: {-0.35f, 0.05f, 0.45f}) {
			const auto along = [&](float z) {
				return at * vec3(s, 1, 1) +
					   rolled(0.3f * s) * pitched(pitch) * vec3(s * radii.x, y * radii.y, z * radii.z);
			};
			// Each stroke keeps to the outer side, at the full x radius. Their fronts are
			// staggered, at -0.25, 0.15 and 0.55 of the z radius from the lowest row to the
			// highest, and all end at -0.95, near the rear of the wing.
			wings.line({along(0.1f + y), along(-0.4f), along(-0.95f)}, 0.009f, colour.darkened(0.22f));
		}
}

void draw_chicken(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"white", {"f5f0e4", "e2d6c0"}}, {"brown", {"c07d45", "9d6034"}},
		{"blue", {"b3c4d6", "8fa4bf"}}, {"void", {"4a3d55", "342a40"}}};
	// A colour that is not in the table gives the white coat. The second colour is for the rear
	// and the wings.
	const auto [feather, shade] = pick(COATS, rig.look.color);
	Plush plush(rig, feather);
	plush.grain = 1.3f;
	rig.joint("Body", {0, 0, 0}, "");
	plush.add({0, 0.28f, -0.02f}, {0.16f, 0.15f, 0.18f});
	plush.add({0, 0.31f, 0.085f}, {0.135f, 0.145f, 0.12f});  // the breast
	plush.add({0, 0.35f, -0.16f}, {0.095f, 0.1f, 0.11f});
	plush.limb({0, 0.37f, 0.09f}, {0, 0.43f, 0.13f}, 0.1f, 0.085f);

	rig.joint("Tail", {0, 0.36f, -0.22f});
	// The outer two feathers of the fan stand 0.031 to the side and 0.024 lower than the middle
	// one, and each is rolled by its own angle. This melt is for the tail alone, the head sets
	// another.
	plush.melt = 0.025f;
	for (const float fan: {-0.4f, 0.f, 0.4f})
		plush.add({-0.08f * std::sin(fan), 0.455f - 0.06f * std::abs(fan), -0.275f}, {0.03f, 0.125f, 0.06f},
			pitched(-0.55f) * rolled(fan));

	rig.grown_joint("Head", {0, 0.4f, 0.12f});
	// A marker belongs to the joint named last, so this has to stand before any further joint.
	rig.marker("Muzzle", {0, 0.5f, 0.365f});
	plush.melt = 0.05f;
	plush.limb({0, 0.44f, 0.135f}, {0, 0.5f, 0.155f}, 0.083f, 0.08f);
	plush.add({0, 0.525f, 0.16f}, {0.098f, 0.1f, 0.1f});
	plush.paint({0, 0.5f, -0.33f}, {0.16f, 0.16f, 0.11f}, shade, 0.03f);
	plush.blush({0.09f, 0.495f, 0.205f}, 0.024f);
	plush.grow();
	kit.kind = KIND_PLAIN;
	// A cone points up by itself. The quarter turn lays it forward, and the further 0.1 lets its
	// tip sink a little.
	kit.cone({0, 0.505f, 0.248f}, 0.036f, 0.095f, "eea43d", 6, pitched(PI / 2 + 0.1f));
	// The comb. Its lobes are centred at 0.63, 0.65 and 0.63, just above the crown at 0.625, and
	// reach 0.042 down, so that their roots are hidden in the head.
	for (int i = 0; i < 3; ++i)
		kit.sphere({0, i == 1 ? 0.65f : 0.63f, 0.115f + 0.045f * float(i)}, {0.02f, 0.042f, 0.032f}, "df4c3f", 7, 5);
	kit.sphere({0, 0.446f, 0.243f}, {0.022f, 0.042f, 0.02f}, "df4c3f", 6, 4);

	plush.eyes({0.07f, 0.545f, 0.225f}, {0.02f, 0.024f});
	fold_wings(rig, {0.165f, 0.38f, 0.03f}, {0.148f, 0.31f, -0.04f}, {0.042f, 0.098f, 0.15f}, 0.3f, shade);
	for (const float s: SIDES) {
		rig.joint(s < 0 ? "LegL" : "LegR", {0.075f * s, 0.16f, 0});
		// Naming a joint sets the surface back to the rig's fur, so it is made plain again for
		// each leg.
		kit.kind = KIND_PLAIN;
		const vec3 foot{0.075f * s, 0.015f, 0.02f};
		kit.rod({0.075f * s, 0.16f, 0}, foot, 0.022f, 0.016f, "eea43d", 5);
		// The ankle hangs on the leg of its own side, which must be named first to be found. What
		// is drawn from here on turns with the foot and no longer with the leg alone.
		rig.joint(s < 0 ? "AnkleL" : "AnkleR", foot, s < 0 ? "LegL" : "LegR");
		draw_toes(kit, foot, {foot.x, 0.55f, 0.07f, 0.012f, 0.015f, 0.01f}, "eea43d");
	}
}

void draw_duck(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<3> COATS[] = {{"", {"f3edda", "e0d6bd", "f3edda"}},
		{"mallard", {"b89a74", "8e7457", "b89a74"}}, {"drake", {"b9b2a4", "7d7568", "2c6a4c"}}};
	const auto [feather, shade, hood] = pick(COATS, rig.look.color);
	const Colour bill = "eea13a";
	Plush plush(rig, feather);
	plush.grain = 1.3f;
	rig.joint("Body", {0, 0, 0}, "");
	plush.add({0, 0.235f, -0.04f}, {0.16f, 0.135f, 0.24f});
	plush.add({0, 0.265f, 0.11f}, {0.14f, 0.14f, 0.13f});  // the breast
	plush.add({0, 0.275f, -0.2f}, {0.105f, 0.085f, 0.13f});
	plush.limb({0, 0.33f, 0.13f}, {0, 0.4f, 0.18f}, 0.09f, 0.07f);

	rig.joint("Tail", {0, 0.3f, -0.28f});
	// The last piece rises by 0.065 while it goes back by only 0.01, which curls the tip upwards.
	plush.tail(
		{{0, 0.285f, -0.25f}, {0, 0.295f, -0.32f}, {0, 0.32f, -0.37f}, {0, 0.385f, -0.38f}}, 0.07f, 0.045f, 0.012f);

	rig.grown_joint("Head", {0, 0.33f, 0.17f});
	rig.marker("Muzzle", {0, 0.5f, 0.41f});
	plush.limb({0, 0.4f, 0.18f}, {0, 0.52f, 0.205f}, 0.07f, 0.07f);
	plush.add({0, 0.565f, 0.215f}, {0.103f, 0.1f, 0.108f});
	plush.both({0.045f, 0.54f, 0.25f}, {0.058f, 0.05f, 0.05f});
	plush.blush({0.088f, 0.54f, 0.265f}, 0.024f);
	// Only here is the hood's colour used; the other coats repeat their feather colour in its
	// place. The three paints overlap in height, so no bare strip is left between them: the chest
	// reaches up to 0.41, the ring spans 0.355 to 0.415, and the hood comes down to 0.398.
	if (rig.look.color == "drake") {
		plush.paint({0, 0.26f, 0.17f}, {0.19f, 0.15f, 0.12f}, "6e4630", 0.03f);
		plush.paint({0, 0.385f, 0.18f}, {0.14f, 0.03f, 0.14f}, "f4efe4", 0.01f);
		plush.paint({0, 0.57f, 0.22f}, {0.2f, 0.172f, 0.2f}, hood, 0.01f);
	}
	plush.grow();
	kit.kind = KIND_PLAIN;
	// Two flattened ellipsoids make the bill, the lower one darker, narrower and shorter.
	kit.sphere({0, 0.532f, 0.335f}, {0.062f, 0.026f, 0.088f}, bill, 10, 6, pitched(0.1f));
	kit.sphere({0, 0.508f, 0.325f}, {0.052f, 0.018f, 0.07f}, bill.darkened(0.16f), 8, 4);

	plush.eyes({0.068f, 0.59f, 0.285f}, {0.02f, 0.025f});
	fold_wings(rig, {0.17f, 0.33f, 0.04f}, {0.146f, 0.275f, -0.06f}, {0.044f, 0.092f, 0.185f}, 0.1f, shade);
	for (const float s: SIDES) {
		rig.joint(s < 0 ? "LegL" : "LegR", {0.08f * s, 0.13f, 0});
		kit.kind = KIND_PLAIN;
		const vec3 foot{0.08f * s, 0.02f, 0.02f};
		kit.rod({0.08f * s, 0.13f, 0}, foot, 0.022f, 0.018f, bill, 5);
		rig.joint(s < 0 ? "AnkleL" : "AnkleR", foot, s < 0 ? "LegL" : "LegR");
		// A single flat web instead of toes. Its middle lies as high as its half height, 0.012, so
		// the underside just touches the ground.
		kit.sphere({0.08f * s, 0.012f, 0.06f}, {0.05f, 0.012f, 0.065f}, bill, 8, 3);
	}
}

namespace {
// Filled in by position. The breast is worked out from the body's colour when a list stops after
// the head, so body has to stay declared before it.
struct Plumage {
	Colour body, wing, tip, beak, legs, head;
	Colour breast = body.lightened(0.04f);
	bool small = false;  // one of those that hop about: seen from above it is all wings and tail
};
}

// One build for all the birds below. "crow" gives pale rings around the eyes, "small" a longer
// tail and beak and wings over the back, and with neither the beak gets a red spot.
static void draw_songbird(Rig& rig, const Plumage& colours, bool crow) {
	MeshKit& kit = rig.kit;
	const Ellipsoid head{{0, 0.368f, 0.118f}, {0.09f, 0.09f, 0.092f}};
	const bool small = colours.small;
	Plush plush(rig, colours.body);
	plush.melt = 0.035f;
	rig.joint("Body", {0, 0, 0}, "");
	plush.add({0, 0.222f, -0.025f}, {0.108f, 0.1f, 0.155f});
	plush.add({0, 0.24f, 0.065f}, {0.095f, 0.1f, 0.088f});

	rig.joint("Tail", {0, 0.25f, -0.17f});
	// The small ones' tail reaches back to about -0.5, that of the others to about -0.4.
	if (small) plush.add({0, 0.235f, -0.3f}, {0.05f, 0.022f, 0.2f}, pitched(-0.15f));
	else plush.add({0, 0.22f, -0.26f}, {0.066f, 0.022f, 0.14f}, pitched(-0.35f));

	rig.grown_joint("Head", {0, 0.3f, 0.08f});
	rig.marker("Muzzle", {0, 0.348f, 0.3f});
	plush.limb({0, 0.28f, 0.07f}, {0, 0.34f, 0.105f}, 0.076f, 0.074f);
	plush.add(head.centre, head.radii);
	plush.paint({0, 0.21f, 0.12f}, {0.1f, 0.12f, 0.1f}, colours.breast, 0.03f);
	plush.paint({0, 0.4f, 0.13f}, {0.15f, 0.11f, 0.15f}, colours.head, 0.02f);
	// Begins at -0.19, just behind the body's end at -0.18, so it colours the tail and spares the
	// back.
	plush.paint({0, 0.2f, -0.33f}, {0.12f, 0.09f, 0.14f}, colours.tip, 0.02f);
	plush.grow();
	kit.kind = KIND_PLAIN;
	kit.cone({0, 0.36f, 0.198f}, 0.03f, small ? 0.13f : 0.1f, colours.beak, 6, pitched(PI / 2 + 0.12f));
	if (!crow && !small) kit.sphere({0, 0.345f, 0.26f}, 0.012f, "d9483c", 5, 3);
	rig.joint("Eyes", {0, 0.398f, 0.187f}, "Head");
	// An eye makes itself plain, but a lens takes whatever surface the kit has, so the crow's
	// rings need this.
	kit.kind = KIND_PLAIN;
	for (const float s: SIDES) {
		// At 0.93 of the way to the skin the eye is rooted in the head. The crow's ring stands out
		// 0.02 from there; its eye starts 0.01 further out and is 0.014 deep, so it shows 0.004 in
		// front of the ring.
		const vec3 ahead = glm::normalize(vec3(0.62f * s, 0.3f, 0.72f)), at = head.on(ahead, 0.93f);
		if (crow) rig.lens(at, {0.03f, 0.032f, 0.02f}, "efe7d6", facing(ahead));
		rig.eye(crow ? at + 0.01f * ahead : at, crow ? 0.02f : 0.022f, ahead);
	}

	// A Plush of their own gives the wings another base colour and a smaller melt than the body,
	// which has already grown.
	Plush wings(rig, colours.wing);
	wings.melt = 0.02f;
	for (const float s: SIDES) {
		rig.joint(s < 0 ? "WingL" : "WingR", {0.11f * s, 0.29f, 0.02f});
		if (small) {  // folded over the back, the tips beside the tail
			wings.add({0.085f * s, 0.27f, -0.08f}, {0.034f, 0.08f, 0.165f}, rolled(0.7f * s) * pitched(0.1f));
			wings.add({0.066f * s, 0.262f, -0.22f}, {0.022f, 0.042f, 0.12f}, rolled(0.7f * s));
		} else {
			// Rolled by only 0.25, about 14 degrees, these hang along the flanks; the small ones'
			// 0.7 is about 40.
			wings.add({0.1f * s, 0.235f, -0.06f}, {0.03f, 0.08f, 0.155f}, rolled(0.25f * s) * pitched(0.22f));
			wings.add({0.095f * s, 0.2f, -0.18f}, {0.024f, 0.045f, 0.09f}, rolled(0.25f * s) * pitched(0.3f));
		}
		wings.paint({0.08f * s, 0.22f, -0.29f}, vec3(0.12f), colours.tip, 0.02f);
	}
	wings.grow();
	for (const float s: SIDES) {
		rig.joint(s < 0 ? "LegL" : "LegR", {0.05f * s, 0.13f, 0});
		kit.kind = KIND_PLAIN;
		const vec3 foot{0.05f * s, 0.012f, 0.015f};
		kit.rod({0.05f * s, 0.13f, 0}, foot, 0.014f, 0.011f, colours.legs, 4);
		rig.joint(s < 0 ? "AnkleL" : "AnkleR", foot, s < 0 ? "LegL" : "LegR");
		draw_toes(kit, foot, {foot.x, 0.5f, 0.05f, 0.01f, 0.01f, 0.007f}, colours.legs);
	}
}

void draw_crow(Rig& rig) { draw_songbird(rig, {"3e4054", "33354a", "2b2c3e", "dca646", "7c7a78", "45485e"}, true); }

// The look's colour chooses more than colours: pigeon, sparrow and robin also come through here
// and get the small build. Any name that is not known ends as the grey-winged gull in the last
// line.
void draw_seagull(Rig& rig) {
	static constexpr struct {
		std::string_view name;
		Plumage colours;
	} SMALL[] = {
		{"pigeon", {"9b9b9e", "bdbec2", "4a4b52", "3b3a3e", "c9675c", "60656c", "72807c", true}},
		{"sparrow", {"b8a080", "75593f", "45372a", "4a3a2c", "b08868", "866446", "dccbae", true}},
		{"robin", {"9a8262", "6f5a40", "4d3d2c", "4a3a2c", "a07a5c", "7d6648", "dc6a2c", true}},
	};
	// In their first years they are speckled brown; another kind has a dark back.
	if (rig.look.color == "young")
		return draw_songbird(rig, {"cbbba2", "93806a", "4a4038", "4a423c", "c79a8a", "d8cbb6"}, false);
	if (rig.look.color == "dark")
		return draw_songbird(rig, {"f3f1eb", "5c6673", "2c3038", "f1b83a", "e8b04a", "f6f4ef"}, false);
	for (const auto& one: SMALL)
		if (rig.look.color == one.name) return draw_songbird(rig, one.colours, false);
	draw_songbird(rig, {"f3f1eb", "b2bcc6", "4d525c", "f1c24a", "e9a27c", "f6f4ef"}, false);
}
