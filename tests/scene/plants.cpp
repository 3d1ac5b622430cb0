#include "base/rng.h"
#include "engine/mesh_kit.h"
#include "scene/sample.h"

#include <cmath>

static float draw(Rng& rng, double low, double high) { return float(rng.real(low, high)); }

// A dark ball dressed with cards, each an oval of eight triangles and as many behind.
static void leaves(MeshKit& kit, vec3 centre, vec3 radii, Colour colour, Rng& rng, int cards) {
	kit.kind = KIND_FOLIAGE, kit.sway = 0.18f;
	kit.sphere(centre, radii * 0.88f, colour.darkened(0.06f), 12, 7, mat3(1), 0.025f);
	kit.sway = 0.35f;
	const int start = kit.vertex_count();
	const float offset = draw(rng, 0, 6.28);
	if (kit.skips(0.07f)) return;
	for (int i = 0; i < 5 * cards; ++i) {
		const float y = 1 - 2 * (float(i) + 0.5f) / float(5 * cards), a = offset + 2.39996f * float(i);
		const vec3 out(std::cos(a) * std::sqrt(1 - y * y), y, std::sin(a) * std::sqrt(1 - y * y));
		const vec3 x = glm::normalize(glm::cross(out, std::abs(y) > 0.9f ? vec3(0, 0, 1) : UP));
		const mat3 frame = mat3(x, out, glm::cross(x, out)) * yawed(a);
		const vec3 at = centre + out * radii * 0.91f;
		const Colour shade = colour.lightened(std::max(y, 0.f) * 0.1f).darkened(std::max(-y, 0.f) * 0.09f);
		kit.card(at, radii.x * 0.17f, radii.z * 0.24f, 0.036f, shade, shade.darkened(0.03f), 8, frame);
	}
	kit.spherize(start, centre, 0.65f);
}

ModelRef Sample::oak(int seed) {
	return std::make_shared<Model>([seed](MeshKit& kit) {
		Rng rng{uint64_t(seed)};
		const Colour bark = "7a5a40", greens[] = {"5f8f48", "6f9e52", "7fae5a"};
		kit.kind = KIND_WOOD;
		kit.cylinder({0, -0.035f, 0}, 0.33f, 0.225f, 0.34f, bark, 12, false);
		kit.rod({0, 0.26f, 0}, {-0.08f, 2.55f, -0.13f}, 0.225f, 0.105f, bark, 12);
		for (int i = 0; i < 5; ++i) {
			const float a = 2 * PI * float(i) / 5 + 0.35f;
			kit.rod({std::cos(a) * 0.16f, 0.24f, std::sin(a) * 0.16f}, {std::cos(a) * 0.5f, 0.01f, std::sin(a) * 0.46f},
				0.09f, 0.025f, bark.darkened(0.04f), 7);
		}
		for (int i = 0; i < 9; ++i) {
			const float a = 2.399f * float(i) + 0.8f, reach = i < 6 ? 0.73f : 0.44f;
			const float y = 2.55f + 0.45f * std::sin(1.67f * float(i)) + (i > 5 ? 0.45f : 0.f);
			const vec3 tip(std::sin(a) * reach, y, std::cos(a) * reach - 0.18f);
			kit.kind = KIND_WOOD, kit.sway = 0;
			kit.rod({-0.05f, 1.6f + 0.09f * float(i), -0.12f}, tip, 0.073f, 0.027f, bark.lightened(0.025f), 8);
			leaves(kit, tip, vec3(0.76f, 0.63f, 0.72f) * draw(rng, 0.87, 1.06), greens[i % 3], rng, 13);
		}
		leaves(kit, {0.1f, 3.74f, -0.2f}, {0.53f, 0.43f, 0.5f}, greens[2], rng, 9);
	});
}

ModelRef Sample::canopy(int seed) {
	return std::make_shared<Model>([seed](MeshKit& kit) {
		Rng rng{uint64_t(seed)};
		const Colour dark = "3d6a3c";
		kit.kind = KIND_WOOD;
		kit.cylinder({0, -0.05f, 0}, 0.22f, 0.15f, 1.1f, "5e4a3a", 6, false);
		kit.kind = KIND_FOLIAGE, kit.sway = 0.15f;
		const int start = kit.vertex_count();
		const mat3 turn = yawed(draw(rng, 0, 6.28));
		kit.sphere({0, 1.84f, -0.1f}, {1.08f, 1.02f, 1.02f}, dark, 9, 5, turn, 0.1f);
		kit.sphere({-0.64f, 1.28f, 0.12f}, {0.62f, 0.55f, 0.6f}, dark.darkened(0.08f), 7, 4, turn, 0.1f);
		kit.sphere({0.66f, 1.4f, 0.04f}, {0.6f, 0.55f, 0.58f}, dark.lightened(0.06f), 7, 4, turn, 0.1f);
		kit.spherize(start, {0, 1.4f, -0.05f}, 0.65f);
	});
}

static void veined_leaf(MeshKit& kit, vec3 root, float yaw, float length, float width, float rise, Colour colour) {
	const float span = std::hypot(length, rise);
	const mat3 frame = yawed(yaw) * pitched(-std::atan2(rise, length));
	const auto at = [&](float x, float y, float z) { return root + frame * vec3(x, y, z); };
	const auto bulge = [](float t) { return 0.043f * std::sin(PI * t); };
	kit.sphere(at(0, 0, span / 2), {width, 0.04f, span / 2}, colour, 16, 8, frame);
	const Colour vein = colour.lightened(0.22f);
	for (int i = 0; i < 5; ++i) {
		const float t = float(i) * 0.2f, next = t + 0.2f;
		kit.rod(at(0, bulge(t), t * span), at(0, bulge(next), next * span), 0.005f * (1 - 0.7f * t),
			0.005f * (1 - 0.7f * next), vein, 5);
	}
	for (int i = 0; i < 6; ++i) {
		const float t = 0.2f + 0.2f * float(i / 2), side = i % 2 ? 1 : -1;
		kit.rod(at(0, bulge(t), t * span), at(side * width * std::sin(PI * t) * 0.72f, 0.035f, (t + 0.08f) * span),
			0.0025f, 0.0015f, vein, 4);
	}
}

ModelRef Sample::kale() {
	return std::make_shared<Model>([](MeshKit& kit) {
		const Colour green = "5f8a4e";
		kit.kind = KIND_FOLIAGE, kit.sway = 0.2f;
		for (int i = 0; i < 9; ++i)
			veined_leaf(kit, {0, 0.025f, 0}, 2 * PI * float(i) / 9 + 0.3f, 0.42f, 0.185f, 0.18f,
				green.darkened(0.045f * float(i % 3)));
		for (int i = 0; i < 6; ++i)
			veined_leaf(kit, {0, 0.09f, 0}, 2 * PI * float(i) / 6 + 0.6f, 0.29f, 0.14f, 0.29f,
				green.lightened(0.05f + 0.05f * float(i % 2)));
		kit.sway = 0.06f;
		const Colour heart = green.lightened(0.15f);
		kit.sphere({0, 0.24f, 0}, {0.215f, 0.23f, 0.21f}, heart, 18, 10);
		for (int i = 0; i < 5; ++i)
			veined_leaf(kit, {0, 0.13f, 0}, 2 * PI * float(i) / 5, 0.22f, 0.13f, 0.28f, heart.lightened(0.07f));
	});
}

ModelRef Sample::clump() {
	return std::make_shared<Model>([](MeshKit& kit) {
		Rng rng(4242);
		kit.kind = KIND_GRASS;
		for (int i = 0; i < 15; ++i) {
			const float a = draw(rng, 0, 6.283), r = draw(rng, 0, 0.16), h = draw(rng, 0.12, 0.24);
			const vec3 base(r * std::cos(a), 0, r * std::sin(a));
			const vec3 lean = vec3(std::cos(a), 0, std::sin(a)) * draw(rng, 0.03, 0.09);
			const vec3 side = vec3(-std::sin(a + 1.2f), 0, std::cos(a + 1.2f)) * draw(rng, 0.03, 0.058);
			const vec3 mid = base + lean * 0.4f + vec3(0, 0.55f * h, 0), top = base + lean + vec3(0, h, 0);
			const Colour green = "7d9a4a";
			kit.sway = 0;
			kit.tri(base - side, base + side, mid + side * 0.6f, green.darkened(0.15f));
			kit.tri(base - side, mid + side * 0.6f, mid - side * 0.6f, green);
			kit.tri(mid - side * 0.6f, mid + side * 0.6f, top, green.lightened(0.1f));
		}
		kit.spherize(0, {0, -3, 0}, 0.9f);
	});
}
