/*
 * Builds four legs out of lumps, each as a chain of three joints: leg, knee and ankle. One set of
 * measures serves every leg, moved to its hip, mirrored by side and scaled.
 */
#include "world/creatures/paws.h"

// Told as a dog's, whose hips are 0.3 high.
void draw_paws(Rig& rig, Plush& plush, const Paws& told) {
	static constexpr std::string_view LEGS[] = {"LegFL", "LegFR", "LegBL", "LegBR"},
									  KNEES[] = {"KneeFL", "KneeFR", "KneeBL", "KneeBR"},
									  ANKLES[] = {"AnkleFL", "AnkleFR", "AnkleBL", "AnkleBR"};
	// Heights go by the front hip, for the hind legs too, and widths by thick. Hips at 0.2 give
	// 0.67, which brings the front knee from 0.165 down to 0.11.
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

		// From here down heights go by thick and not by long_as, so a short leg does not get a
		// flattened foot.
		rig.joint(ANKLES[i], {s * hip.x, 0.045f * t, hip.z}, KNEES[i]);
		const auto toe = [&](float x, float z) { return vec3(s * hip.x + t * x, 0.027f * t, hip.z + t * z); };
		plush.add({s * hip.x, 0.034f * t, hip.z + 0.022f * t}, t * vec3(0.048f, 0.034f, 0.056f));
		plush.melt = 0.009f * t;
		for (const float x: {-0.03f, 0.f, 0.03f})
			plush.add(toe(x, x == 0 ? 0.07f : 0.06f), t * vec3(0.019f, 0.026f, 0.027f));
	}
	// The caller's melt comes back, as each part above has set its own.
	plush.melt = melt;
}
