#include "world/effects/spray.h"

#include "engine/drawing/mesh_kit.h"
#include "models/buildings/building_kit.h"
#include "models/sheets.h"

#include <cmath>

// A corner tells by x on which side of its thread it lies, by y how far along and in which thread (whole numbers), by z
// what it belongs to.
std::unique_ptr<Shape> fountain_spray(vec3 foot) {
	static const ModelRef water = std::make_shared<Model>([](MeshKit& kit) {
		enum { THREAD, DROP, RING };
		constexpr int THREADS = 4, PARTS = 7, DROPS = 26, RINGS = 8;
		constexpr float WHOLE = 0.9f;  // of a thread: up to the next number
		const auto piece = [&](float from, float to, float what) {
			kit.quad({-1, from, what}, {1, from, what}, {1, to, what}, {-1, to, what}, {});
		};
		for (int i = 0; i < THREADS; ++i)
			for (int part = 0; part < PARTS; ++part)
				piece(float(i) + WHOLE * float(part) / PARTS, float(i) + WHOLE * float(part + 1) / PARTS, THREAD);
		for (int i = 0; i < DROPS; ++i) piece(float(i), float(i) + WHOLE, DROP);
		for (int i = 0; i < RINGS; ++i) piece(float(i), float(i) + WHOLE, RING);
	});
	static const MaterialRef material = std::make_shared<Material>("spray", Blend::over, 4);
	auto spray = std::make_unique<Shape>("spray", water, material, false);
	spray->position = foot;
	return spray;
}

// A thin wall with a wavy lip. From each of its peaks a jet goes on, with a bead at its end, and throws off drops.
static void draw_splash(MeshKit& kit) {
	constexpr int PEAKS = 13;
	const auto chance = [](int i, int which) { return float(BuildingModels::hash((i + PEAKS) % PEAKS, 40 + which)); };
	const auto at = [&](float u, float up) {
		const float place = PEAKS * u, off = place - std::floor(place);
		const int peak = int(std::floor(place));
		const float wave = 0.5f - 0.5f * std::cos(2 * PI * off), turn = 2 * PI * u;
		const float high = 0.17f + (0.05f + 0.11f * chance(peak, 1)) * wave * wave;
		const float far = 0.17f + 0.03f * up + 0.15f * up * up * up + 0.02f * up * std::sin(3 * turn);
		return vec3(far * std::sin(turn), high * up - 0.02f, far * std::cos(turn));
	};
	const auto wall = [&](float size, float turned) {
		return [=](float u, float v) { return SheetPoint{size * at(u + turned, 1 - v), Colour(1, 1, 1, 1 - v)}; };
	};
	const auto foam = [](float u, float v) {
		const float turn = 2 * PI * u, far = 0.05f + 0.65f * v;
		return SheetPoint{{far * std::sin(turn), 0.015f, far * std::cos(turn)}, Colour(1, 1, 1, v)};
	};
	kit.kind = KIND_PLAIN;
	sheet(kit, {24, 1}, foam);
	kit.kind = KIND_GLASS;
	sheet(kit, {PEAKS * 4, 5}, wall(0.6f, 0.04f), 0.f);
	sheet(kit, {PEAKS * 8, 8}, wall(1, 0), 0.f);
	kit.kind = KIND_GLAZE;
	for (int peak = 0; peak < PEAKS; ++peak) {
		const vec3 tip = at((float(peak) + 0.5f) / PEAKS, 1), out = glm::normalize(vec3(tip.x, 0, tip.z)),
				   aside(out.z, 0, -out.x);
		const float length = 0.03f + 0.13f * chance(peak, 1), bead = 0.008f + 0.01f * chance(peak, 2);
		const vec3 bend = tip + length * (0.5f * out + 0.5f * UP), end = bend + length * (0.85f * out + 0.35f * UP);
		for (int i = 0; i < 9; ++i) {  // no thread of water holds for long: it breaks up into beads
			const float t = 0.04f + 0.23f * float(i),
						size = bead * (1.05f - 0.07f * float(i)) * (0.7f + 0.5f * chance(peak + i, 6));
			const vec3 on = t < 1 ? glm::mix(tip, bend, t) : glm::mix(bend, end, t - 1);
			kit.sphere(on, {size, (2.f - 0.12f * float(i)) * size, size}, {}, 8, 6);
		}
		for (int i = 0; i < 11; ++i) {  // the further, the finer
			const float way = 0.03f + 0.03f * float(i) + 0.05f * chance(peak + i, 3), fine = chance(peak + 3 * i, 4);
			const float size = 0.003f + (0.012f - 0.0006f * float(i)) * fine * fine;
			kit.sphere(
				end + way * (0.8f * out + (0.95f - 2.4f * way) * UP) + 0.16f * (chance(peak + i, 5) - 0.5f) * aside,
				{size, 1.25f * size, size}, {}, 7, 5);
		}
	}
}

const ModelRef& splash_model() {
	static const ModelRef model = std::make_shared<Model>(draw_splash, 5);
	return model;
}

const MaterialRef& splash_material() {
	static const MaterialRef material = std::make_shared<Material>("splash", Blend::over, 5);
	return material;
}
