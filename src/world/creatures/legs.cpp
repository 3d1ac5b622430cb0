/*
 * Builds the four legs of an animal, ending in paws or in hooves. Both ways take the legs in the
 * order front pair, back pair, mirror the hip with SIDES, and open leg, knee and ankle joints in
 * turn, each the child of the one before. Shapes follow the joint they should move with, so the
 * order of calls matters. Legs become clay in the caller's Plush, whose hide grows later, while
 * hooves go straight into the mesh. Both change plush.melt on the way and put it back.
 */
#include "world/creatures/legs.h"

#include <cmath>

// The three lists share one index: leg 2 is LegBL, KneeBL and AnkleBL.
static constexpr std::string_view LEGS[] = {"LegFL", "LegFR", "LegBL", "LegBR"},
								  KNEES[] = {"KneeFL", "KneeFR", "KneeBL", "KneeBR"},
								  ANKLES[] = {"AnkleFL", "AnkleFR", "AnkleBL", "AnkleBR"};

// ---- paws

// Told as a dog's, whose hips are 0.3 high.
void draw_paws(Rig& rig, Plush& plush, const Paws& told) {
	// Heights stretch with the front hip and widths with thick. A hip at 0.45 gives 1.5, so a
	// point told at 0.17 ends up at 0.255, without the leg getting any fatter.
	const float long_as = told.front.y / 0.3f, t = told.thick, melt = plush.melt;
	for (int i = 0; i < 4; ++i) {
		const bool hind = i > 1;
		const vec3 hip = hind ? told.back : told.front;
		const float s = SIDES[i % 2];
		const auto at = [&](float x, float y, float z) {
			return vec3(s * (hip.x + t * x), long_as * y, hip.z + t * z);
		};

		rig.joint(LEGS[i], hip * vec3(s, 1, 1));
		plush.melt = 0.05f * t;
		if (hind) {
			plush.add(at(0.012f, 0.345f, 0.01f), t * vec3(0.062f, 0.12f, 0.1f), pitched(-0.35f));
			plush.limb(at(0.012f, 0.29f, 0.035f), at(0.01f, 0.225f, 0.045f), 0.066f * t, 0.056f * t);
			plush.melt = 0.03f * t;
			plush.limb(at(0.01f, 0.225f, 0.04f), at(0.003f, 0.14f, -0.05f), 0.052f * t, 0.03f * t);
		} else {
			plush.add(at(0.008f, 0.36f, -0.03f), t * vec3(0.055f, 0.1f, 0.075f), pitched(0.3f));
			plush.limb(at(0.01f, 0.31f, -0.02f), at(0.004f, 0.17f, 0.002f), 0.055f * t, 0.041f * t);
		}
		const vec3 knee = hind ? at(0.003f, 0.14f, -0.052f) : at(0.002f, 0.165f, 0.008f);
		rig.joint(KNEES[i], knee, LEGS[i]);
		plush.melt = 0.016f * t;
		if (hind) plush.limb(knee, at(0, 0.055f, -0.008f), 0.031f * t, 0.031f * t);
		else plush.limb(knee, at(0, 0.06f, 0), 0.04f * t, 0.036f * t);

		rig.joint(ANKLES[i], {s * hip.x, 0.045f * t, hip.z}, KNEES[i]);
		// The height takes t alone, not long_as: however long the legs are, the toes, 0.026 t in
		// radius, rest just above the ground.
		const auto toe = [&](float x, float z) { return vec3(s * hip.x + t * x, 0.027f * t, hip.z + t * z); };
		plush.add({s * hip.x, 0.034f * t, hip.z + 0.022f * t}, t * vec3(0.048f, 0.034f, 0.056f));
		plush.melt = 0.009f * t;
		for (const float x: {-0.03f, 0.f, 0.03f})
			plush.add(toe(x, x == 0 ? 0.07f : 0.06f), t * vec3(0.019f, 0.026f, 0.027f));
	}
	plush.melt = melt;
}

// ---- hooves

namespace {
struct Ring {
	float up, ahead;    // parts of the hip's height: above the hoof, and before the hip
	float thigh, shin;  // how much of each radius
};
constexpr Ring FORE[] = {{0.9f, 0, 0.92f, 0}, {0.68f, 0.005f, 0.58f, 0.27f}, {0.46f, 0.023f, 0, 1.17f},
	{0.24f, 0.006f, 0, 0.9f}, {0.03f, -0.002f, 0, 1.07f}};
constexpr Ring HIND[] = {{0.92f, 0.035f, 1.05f, 0}, {0.72f, -0.015f, 0.72f, 0.17f}, {0.5f, -0.118f, 0.02f, 1.12f},
	{0.26f, -0.09f, 0, 0.94f}, {0.03f, -0.01f, 0, 1.07f}};
// Sections 0-1 and 1-2 belong to the leg joint, 2-3 and 3-4 to the knee.
constexpr int KNEE = 2, RINGS = 5;
}

// Longer in front; cloven ones have a notch there.
static void draw_hoof(MeshKit& kit, vec3 below, const Hooves& told) {
	constexpr int SIDES_OF_IT = 8;
	struct Point {
		vec3 at, normal;
	};
	const auto point = [&](int side, float up) {
		const float angle = 2 * PI * float(side) / SIDES_OF_IT, ahead = std::cos(angle);
		// side + 1 reaches 8 on the last round, and the remainder makes that the front again;
		// otherwise the notch would be closed on one side only.
		const bool notch = told.cloven && side % SIDES_OF_IT == 0 && up == 0;
		const float wide = told.shin * (1.36f - 0.2f * up) * (notch ? 0.7f : 1);
		const vec3 out(std::sin(angle), 0, ahead * (ahead > 0 ? 1.3f - 0.15f * up : 1));
		return Point{vec3(below.x, up * told.tall * 1.1f, below.z) + wide * out, glm::normalize(out + 0.25f * UP)};
	};
	const uint8_t kind = std::exchange(kit.kind, uint8_t(KIND_PLAIN));
	for (int side = 0; side < SIDES_OF_IT; ++side) {
		const Point a = point(side, 0), b = point(side + 1, 0), c = point(side + 1, 1), d = point(side, 1);
		kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, told.horn);
		kit.tri_smooth(a.at, c.at, d.at, a.normal, c.normal, d.normal, told.horn);
	}
	kit.kind = kind;
}

void draw_hooves(Rig& rig, Plush& plush, const Hooves& told) {
	const float melt = plush.melt;
	for (int leg = 0; leg < 4; ++leg) {
		const bool hind = leg > 1;
		const vec3 hip = (hind ? told.back : told.front) * vec3(SIDES[leg % 2], 1, 1);
		const Ring(&rings)[RINGS] = hind ? HIND : FORE;
		const auto middle = [&](int i) {
			// A horse's foreleg has its hip at 0.98 and a hoof of 0.1, so its knee is at 0.1 +
			// 0.46 * 0.88 = 0.505.
			return vec3(hip.x, told.tall + rings[i].up * (hip.y - told.tall), hip.z + rings[i].ahead * hip.y);
		};
		const auto thick = [&](int i) { return rings[i].thigh * told.thigh + rings[i].shin * told.shin; };

		rig.joint(LEGS[leg], hip);
		// Width and depth come from the thigh, height from the hip: the horse's haunch gets radii
		// of 0.098, 0.323 and 0.162.
		if (hind)
			plush.add(hip * vec3(1, 0.9f, 1), vec3(0.82f, 0, 1.35f) * told.thigh + 0.33f * hip.y * UP, pitched(0.15f));
		else plush.add(hip * vec3(1, 0.82f, 1), vec3(0.8f, 0, 0.96f) * told.thigh + 0.34f * hip.y * UP);
		plush.melt = 0.4f * told.thigh;
		for (int i = 0; i + 1 < RINGS; ++i) {
			// The knee must open before the section that starts at it, or the shin would stay
			// stiff with the thigh.
			if (i == KNEE) {
				rig.joint(KNEES[leg], middle(KNEE), LEGS[leg]);
				plush.melt = 0.2f * told.shin;
			}
			plush.limb(middle(i), middle(i + 1), thick(i), thick(i + 1));
		}
		plush.melt = melt;
		rig.joint(ANKLES[leg], {hip.x, told.tall, hip.z}, KNEES[leg]);
		draw_hoof(rig.kit, hip, told);
	}
	if (!told.socks) return;
	// One patch for each pair, centred between the two legs on the ground and wide enough for
	// both; it reaches up to 0.475 of the hip's height.
	for (const vec3 hip: {told.front, told.back})
		plush.paint({0, 0, hip.z}, {0.6f, 0.475f * hip.y, 0.4f * hip.y}, *told.socks, 0.275f * hip.y);
}
