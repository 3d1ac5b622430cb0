// Vegetables that grow above the ground, and grain.
#include "models/items/kit.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

static void pumpkin(MeshKit& kit, const Look& look) {
	const Colour c = look.c, c3 = look.c3;
	const Pose pose(kit, leaned(0.12f));
	lathe(kit, {},
		{{0, 0.03f}, {0.14f, 0}, {0.27f, 0.05f}, {0.34f, 0.15f}, {0.34f, 0.26f}, {0.28f, 0.36f}, {0.15f, 0.41f},
			{0.055f, 0.39f}, {0, 0.37f}},
		c, {.sides = 32, .lobes = 8, .depth = 0.13f, .stripes = {c.darkened(0.1f), c, c.lightened(0.04f), c}});
	tube(kit, {{0, 0.35f, 0}, {0.01f, 0.44f, 0}, {0.05f, 0.5f, 0}, {0.1f, 0.52f, 0}}, {0.045f, 0.036f, 0.03f, 0.026f},
		look.c2);
	tube(kit, {{0.03f, 0.4f, 0.02f}, {-0.08f, 0.45f, 0.06f}, {-0.13f, 0.42f, 0.1f}, {-0.1f, 0.39f, 0.12f}},
		{0.008f, 0.006f}, c3, {.sides = 4, .caps = false});
	const mat3 outward = yawed(0.3f + PI / 2) * pitched(-0.25f);  // round: giants of it are looked at closely
	kit.kind = KIND_FOLIAGE;
	kit.card(vec3(0.02f, 0.44f, -0.02f) + outward * vec3(0, 0, 0.13f), 0.1f, 0.14f, 0.03f, c3, c3.darkened(0.12f), 12,
		outward);
	kit.kind = KIND_PLAIN;
}

static void kale(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.2f));
	kit.cylinder({}, 0.05f, 0.04f, 0.12f, look.c3, 7);
	kit.kind = KIND_FOLIAGE;
	for (int layer = 0; layer < 2; ++layer)
		for (int i = 0; i < (layer ? 4 : 6); ++i) {
			const vec3 out = around(i, layer ? 4 : 6, 0.5f * float(layer)), from = out * 0.02f + vec3(0, 0.08f, 0);
			const vec3 way = glm::normalize(out * (layer ? 0.3f : 0.55f) + UP), across = glm::cross(way, out);
			const float length = layer ? 0.34f : 0.42f;
			const Colour green = (i + layer) % 2 ? look.c2 : look.c;
			blade(kit, from, way, out, length, 0.13f, green, rounded, 0.5f);
			for (int j = 0; j < 3; ++j) {  // frills along the margin
				const float side = j % 2 ? -1 : 1, margin = j == 2 ? 0.085f : 0.12f;
				blade(kit,
					from + way * (length * (0.45f + 0.2f * float(j))) + across * ((margin - 0.065f) * side) +
						out * 0.012f,
					way + across * (0.9f * side), out, 0.1f, 0.045f, green.lightened(0.06f), rounded, 0.2f);
			}
		}
	kit.kind = KIND_PLAIN;
}

static void bok_choy(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.35f));  // the stalks show below the leaves
	for (int i = 0; i < 6; ++i) {
		const vec3 out = around(i, 6, 0.3f), top = out * 0.1f + vec3(0, 0.24f, 0);
		tube(kit, {out * 0.04f, out * 0.085f + vec3(0, 0.12f, 0), top}, {0.05f, 0.045f, 0.04f}, look.c2);
		kit.kind = KIND_FOLIAGE;
		blade(kit, top - vec3(0, 0.03f, 0), out * 0.45f + UP, out, 0.3f, 0.1f, look.c.lightened(i % 2 ? 0.04f : 0),
			rounded, 0.25f);
		kit.kind = KIND_PLAIN;
	}
	kit.sphere({0, 0.02f, 0}, {0.08f, 0.04f, 0.08f}, look.c2.darkened(0.1f));
}

static void fiddleheads(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.5f));
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 3; ++i) {
		const float x = -0.16f + 0.15f * float(i), z = float(i - 1);
		const vec3 foot(x - 0.05f, 0, 0.05f * z), top(x + 0.02f, 0.32f + 0.06f * float(i % 2), 0.02f * z);
		Path frond = {foot, (foot + top) / 2.f - vec3(0.03f, 0, 0)};
		std::vector<float> radii;
		for (int s = 0; s < 9; ++s) {  // it rolls up to the right
			const float angle = PI - 0.75f * float(s), out = 0.095f * (1 - 0.085f * float(s));
			frond.push_back(top + vec3(0.095f + std::cos(angle) * out, std::sin(angle) * out, 0));
		}
		for (int j = 0; j < int(frond.size()); ++j) radii.push_back(0.036f - 0.016f * float(j) / 12);
		tube(kit, frond, radii, look.c.lightened(0.05f * float(i)));
	}
	kit.kind = KIND_PLAIN;
}

static void leafy(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {
		{"kale", kale, {"kale"}}, {"bokchoy", bok_choy, {"bok_choy"}}, {"fiddle", fiddleheads, {"fiddlehead_fern"}}};
	chosen(look, forms)(kit, look);
}

static void florets(MeshKit& kit, const Look& look) {
	kit.sphere({0, 0.18f, 0}, {0.2f, 0.17f, 0.2f}, look.c.darkened(0.05f), 10, 6);
	for (int i = 0; i < 8; ++i) {
		const vec3 at = i == 0 ? vec3(0, 0.3f, 0) : around(i - 1, 7) * 0.14f + vec3(0, 0.24f, 0);
		kit.sphere(at, {0.1f, 0.085f, 0.1f}, look.c.lightened(0.03f * float(i % 3)).darkened(i % 2 ? 0 : 0.03f), 8, 5,
			mat3(1), 0.12f);
	}
}

static void cabbage_head(MeshKit& kit, const Look& look) {
	const vec3 centre(0, 0.22f, 0);
	kit.sphere(centre, {0.23f, 0.21f, 0.23f}, look.c, 12, 8);
	for (int i = 0; i < 5; ++i) {
		const vec3 out = around(i, 5);
		blade(kit, out * 0.12f + vec3(0, 0.06f, 0), out * 0.35f + UP, out, 0.3f, 0.15f, look.c.lightened(0.08f),
			rounded, 0.6f);
	}
	for (int i = 0; i < 4; ++i) {  // veins, over whatever lies outermost
		const vec3 out = around(i, 4, 0.4f);
		Path vein;
		for (int j = 0; j < 6; ++j) {
			const float down = 0.25f + 0.23f * float(j);
			vein.push_back(skin(kit, centre, out * std::sin(down) + UP * std::cos(down)).at);
		}
		tube(kit, vein, {0.009f, 0.007f}, look.c.lightened(0.35f), {.sides = 4});
	}
}

static void cauliflower(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {
		{"cauli", florets, {"cauliflower"}}, {"cabbage", cabbage_head, {"red_cabbage"}}};
	const Pose pose(kit, pitched(0.3f));
	chosen(look, forms)(kit, look);
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 6; ++i) {
		const vec3 out = around(i, 6, 0.25f);
		blade(kit, out * 0.05f + vec3(0, 0.02f, 0), out * 0.9f + UP * 0.75f, out - UP * 0.3f, 0.4f, 0.16f,
			look.c2.lightened(i % 2 ? 0.05f : 0), rounded, 0.35f);
	}
	kit.kind = KIND_PLAIN;
}

static void beans(MeshKit& kit, const Look& look) {
	for (int n = 0; n < 3; ++n) {
		const Pose pose(kit, rolled(0.22f * float(n - 1)), {0, 0.05f * float(n), 0});
		Path pod;
		std::vector<float> radii;
		for (int i = 0; i <= 10; ++i) {
			const float t = float(i) / 10, bow = std::sin(PI * t);
			pod.push_back(
				{-0.3f + 0.6f * t, 0.06f + 0.22f * t + (0.1f + 0.05f * float(n)) * bow, 0.07f * float(1 - n)});
			radii.push_back(0.046f * glm::clamp(2.2f * bow, 0.25f, 1.f));
		}
		tube(kit, pod, radii, look.c.lightened(0.05f * float(n)), {.sides = 7});
		kit.rod(pod[0], pod[0] - vec3(0.05f, 0, 0), 0.01f, 0.006f, look.c2, 4);
	}
}

// As they hang on the vine: a bunch of long pods, light before its leaves.
static void hanging_beans(MeshKit& kit, const Look& look) {
	for (int i = 0; i < 3; ++i) {
		const float aside = 0.075f * float(i - 1), long_one = 0.36f - 0.05f * float(i % 2);
		const vec3 top(0.3f * aside, 0.4f, 0);
		tube(kit, {top, {aside, 0.4f - 0.4f * long_one, 0.03f}, {1.5f * aside, 0.4f - long_one, 0.01f}},
			{0.022f, 0.034f, 0.01f}, look.c.lightened(0.1f * float(i % 2)), {.sides = 5});
	}
	kit.sphere({0, 0.41f, 0}, {0.03f, 0.02f, 0.03f}, look.c2, 6, 3);
}

static void pepper(MeshKit& kit, const Look& look) {
	const Pose pose(kit, pitched(-0.2f));
	Path body;
	std::vector<float> radii;
	for (int i = 0; i <= 8; ++i) {
		const float t = float(i) / 8;
		body.push_back({-0.2f + 0.46f * t, 0.36f - 0.3f * t + 0.1f * t * t, 0.05f * std::sin(PI * t)});
		radii.push_back(0.085f * std::pow(1 - t, 0.7f) + 0.004f);
	}
	tube(kit, body, radii, look.c, {.sides = 10});
	const vec3 shine = skin(kit, body[1], {0.02f, 0.06f, 0.06f}).at;
	kit.sphere(shine, {0.05f, 0.015f, 0.02f}, look.c.lightened(0.35f), 8, 4, rolled(-0.6f));
	kit.cylinder({-0.22f, 0.35f, 0}, 0.075f, 0.05f, 0.05f, look.c2, 7, true, rolled(0.9f));
	tube(kit, {{-0.24f, 0.38f, 0}, {-0.28f, 0.44f, 0}, {-0.25f, 0.5f, 0}}, {0.018f, 0.013f}, look.c2.darkened(0.1f));
}

static void pod(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"bean", beans, {"green_bean"}}, {"pepper", pepper, {"hot_pepper"}}};
	chosen(look, forms)(kit, look);
}

static void corn(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const vec3 foot(-0.22f, 0.05f, 0.06f), d = glm::normalize(vec3(0.78f, 0.55f, -0.1f)), tip = foot + d * 0.5f;
	const vec3 aside = glm::normalize(glm::cross(vec3(0, 0, 1), d));
	Colours rings;
	for (int i = 0; i < 8; ++i) rings.push_back(i % 2 ? c.darkened(0.04f) : c.lightened(0.06f));
	lathe(kit, foot,
		{{0, 0}, {0.065f, 0.01f}, {0.095f, 0.06f}, {0.11f, 0.14f}, {0.112f, 0.24f}, {0.105f, 0.33f}, {0.09f, 0.41f},
			{0.06f, 0.47f}, {0, 0.5f}},
		c,
		{.sides = 14,
			.basis = basis_y(d),
			.bands = rings,
			.lobes = 14,
			.depth = 0.07f,
			.stripes = {c, c.darkened(0.12f)}});
	for (int i = 0; i < 3; ++i)
		kit.rod(tip, tip + d * 0.05f + vec3(-0.02f + 0.02f * float(i), 0.02f * float(i), 0.02f), 0.008f, 0.004f,
			look.c3, 3);
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 4; ++i)
		blade(kit, foot + d * 0.02f,
			d * (0.9f - 0.2f * float(i)) + aside * ((i % 2 ? 1 : -1) * (0.45f + 0.1f * float(i))) + vec3(0, 0, 0.3f),
			{0, 0.4f, 1}, 0.36f - 0.03f * float(i), 0.075f, look.c2.lightened(i % 2 ? 0.05f : 0), pointed, 0.4f);
	kit.kind = KIND_PLAIN;
	kit.rod(foot, foot - d * 0.07f, 0.04f, 0.035f, look.c2.darkened(0.15f), 6);
}

static void wheat(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.4f) * rolled(-0.35f));
	for (int i = 0; i < 6; ++i) {
		const float e = (float(i) - 2.5f) / 2.5f;
		const vec3 foot(0.06f * e, 0, 0.02f * float(i % 2)), waist(0.02f * e, 0.22f, 0);
		const vec3 top(0.16f * e, 0.5f - 0.04f * std::abs(e), 0.02f * float((i + 1) % 2)),
			h = glm::normalize(top - waist);
		kit.rod(foot, waist, 0.013f, 0.012f, look.c2, 3);
		kit.rod(waist, top, 0.012f, 0.01f, look.c2.lightened(0.05f), 3);
		for (int j = 0; j < 4; ++j) {
			const vec3 aside = glm::cross(h, vec3(0, 0, 1)) * (j % 2 ? -0.014f : 0.014f);
			kit.sphere(top + h * (0.025f + 0.035f * float(j)) + aside, {0.024f, 0.036f, 0.022f},
				look.c.lightened(j % 2 ? 0.04f : 0), 5, 3, basis_y(h));
		}
		kit.rod(top + h * 0.14f, top + h * 0.22f, 0.004f, 0.002f, look.c.lightened(0.15f), 3);
	}
	kit.torus({0, 0.22f, 0}, 0.045f, 0.014f, look.c3, 10, 5);
}

// Plumes of grain, the tallest in the middle; their tips nod.
static void amaranth(MeshKit& kit, const Look& look) {
	struct Plume {
		vec3 foot, way;
		float length, thick;
	};
	static constexpr Plume plumes[] = {{{0, 0.36f, 0}, {0.08f, 1, 0}, 0.6f, 0.15f},
		{{-0.02f, 0.34f, 0.02f}, {-0.62f, 1, 0.1f}, 0.42f, 0.11f},
		{{0.02f, 0.34f, 0.02f}, {0.72f, 1, 0.1f}, 0.42f, 0.11f},
		{{-0.02f, 0.3f, 0.04f}, {-1.2f, 0.7f, 0.2f}, 0.3f, 0.085f},
		{{0.02f, 0.3f, 0.04f}, {1.3f, 0.7f, 0.2f}, 0.3f, 0.085f}};
	const Pose pose(kit, leaned(0.4f));
	tube(kit, {{-0.03f, 0, 0}, {0, 0.2f, 0}, {0, 0.42f, 0}}, {0.026f, 0.02f}, look.c.darkened(0.2f));
	for (const float side: {-1.f, 1.f}) {
		leaf(kit, {0, 0.08f, 0.02f}, 0.28f, 0.1f, look.c2, 0, side);
		leaf(kit, {0, 0.2f, 0.03f}, 0.26f, 0.09f, look.c2.lightened(0.08f), 0, 1.25f * side);
	}
	for (const Plume& plume: plumes) {
		const vec3 way = glm::normalize(plume.way);
		constexpr int GRAINS = 6;
		for (int i = 0; i < GRAINS; ++i) {
			const float t = float(i) / (GRAINS - 1), r = plume.thick * (0.55f + 1.1f * t - 1.4f * t * t);
			const vec3 nods(0.1f * plume.length * t * t * (way.x < 0 ? -1.f : 1.f), 0, 0);
			kit.sphere(plume.foot + way * (plume.length * (0.1f + 0.86f * t)) + nods, {r, 0.13f * plume.length, r},
				look.c.lightened(i % 2 ? 0.14f : 0), 7, 4, basis_y(way), 0.22f);
		}
	}
}

static void grain(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"wheat", wheat, {"wheat"}}, {"amaranth", amaranth, {"amaranth"}}};
	chosen(look, forms)(kit, look);
}

static void eggplant(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const vec3 end(0.24f, 0.02f, 0.05f), d = glm::normalize(vec3(-0.8f, 0.5f, -0.1f)), neck = end + d * 0.54f;
	const mat3 frame = basis_y(d);
	lathe(kit, end,
		{{0, 0}, {0.1f, 0.02f}, {0.16f, 0.08f}, {0.185f, 0.18f}, {0.165f, 0.29f}, {0.125f, 0.38f}, {0.09f, 0.46f},
			{0.07f, 0.52f}, {0.05f, 0.55f}},
		c,
		{.sides = 14,
			.basis = frame,
			.bands = {c.darkened(0.08f), c, c.lightened(0.05f), c.lightened(0.08f), c.lightened(0.04f)}});
	const auto [shine, out] = skin(kit, end + d * 0.2f, {0.02f, 0.1f, 0.12f});
	kit.sphere(shine, {0.03f, 0.06f, 0.012f}, c.lightened(0.35f), 8, 4,
		{glm::normalize(glm::cross(d, out)), d, glm::normalize(out)});
	kit.kind = KIND_FOLIAGE;
	kit.sphere(neck, {0.07f, 0.025f, 0.07f}, look.c2, 10, 4, frame);
	for (int i = 0; i < 5; ++i) {
		const vec3 out_here = frame * around(i, 5);
		blade(kit, neck + out_here * 0.068f, out_here * 0.42f - d * 0.9f, out_here + d * 0.4f, 0.14f, 0.05f,
			look.c2.lightened(i % 2 ? 0.05f : 0), pointed, 0.3f);
	}
	kit.kind = KIND_PLAIN;
	tube(kit, {neck, neck + d * 0.06f, neck + d * 0.1f + vec3(0, 0.03f, 0)}, {0.025f, 0.022f, 0.02f},
		look.c2.darkened(0.15f));
}

static void artichoke(MeshKit& kit, const Look& look) {
	struct Ring {
		float height, radius;
		int count;
		float lean, length;
	};
	static constexpr Ring rings[] = {{0.1f, 0.17f, 7, 0.95f, 0.2f}, {0.17f, 0.16f, 7, 0.6f, 0.18f},
		{0.25f, 0.13f, 6, 0.35f, 0.16f}, {0.33f, 0.08f, 5, 0.12f, 0.13f}};
	const Pose pose(kit, leaned(0.25f));
	kit.cylinder({}, 0.04f, 0.045f, 0.1f, look.c3, 7);
	kit.sphere({0, 0.25f, 0}, {0.14f, 0.17f, 0.14f}, look.c.darkened(0.1f), 10, 6);
	for (int r = 0; r < 4; ++r)
		for (int i = 0; i < rings[r].count; ++i) {
			const auto& [height, radius, count, lean, length] = rings[r];
			const vec3 out = around(i, count, 0.45f * float(r)), way = glm::normalize(out * lean + UP);
			// On the core, which is narrow at its foot.
			const float core = 0.14f * std::sqrt(1 - (height - 0.25f) * (height - 0.25f) / 0.0289f);
			const vec3 from = out * std::min(0.7f * radius, core) + vec3(0, height, 0);
			blade(kit, from, way, out, length, 0.075f, look.c.lightened(i % 2 ? 0.04f : 0), rounded, 0.35f);
			blade(kit, from + way * (0.62f * length) + out * 0.012f, way, out, 0.4f * length, 0.035f, look.c2, pointed,
				0.2f);
		}
}

static constexpr Recipe rows[] = {
	{"pumpkin", pumpkin, {"e8903a", "6a8a3a", "5f9a4a"}},
	{"leafy", leafy, {"4f8a4a", "3f6e3a", "e8ecd8"}},
	{"cauliflower", cauliflower, {"f0ead2", "6f9a4a", "e0d8b8"}},
	{"pod", pod, {"6fae4a", "4f8a3a", "7a5230"}},
	{"hanging_beans", hanging_beans, {"a6d654", "4f8a3a"}},
	{"corn", corn, {"f0d050", "8ab85a", "c8a060"}},
	{"grain", grain, {"e0bc5a", "c89a3a", "7a9a4a"}},
	{"eggplant", eggplant, {"6a3a8a", "5f8a4a", "7a5230"}},
	{"artichoke", artichoke, {"7aa05a", "9a7ab0", "5f8a4a"}},
};
constinit const Family ItemModels::VEGETABLES = rows;
