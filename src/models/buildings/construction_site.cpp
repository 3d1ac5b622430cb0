// Stands for a farm building of any size while it is being built.
#include "base/rounding.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

namespace {
constexpr Colour WOOD = PLANK_LIGHT;

struct Site {
	float w, d;

	float left() const { return -w / 2; }
	float frame() const { return -d / 2 + 0.4f; }  // z of the rising wall, of the scaffold, and of what lies ready
	float scaffold() const { return frame() + 0.55f; }
	float store() const { return d / 2 - 0.45f; }
	float height() const { return std::min(2.6f, 1.2f + 0.45f * std::min(w, d)); }
};
}

static void ground(MeshKit& kit, const Site& site) {
	const float x = site.w / 2 - 0.12f, z = site.d / 2 - 0.12f;
	box(kit, KIND_PLAIN, {0, 0.015f, 0}, {2 * x + 0.12f, 0.03f, 2 * z + 0.12f}, SOIL);
	for (const float side: {-1.f, 1.f}) {
		for (const float end: {-1.f, 1.f}) box(kit, KIND_WOOD, {side * x, 0.25f, end * z}, {0.06f, 0.5f, 0.06f}, WOOD);
		box(kit, KIND_CLOTH, {0, 0.42f, side * z}, {2 * x, 0.015f, 0.015f}, "e8d9b0");
		kit.box({side * x, 0.42f, 0}, {0.015f, 0.015f, 2 * z}, "e8d9b0");
	}
}

static void wall_frame(MeshKit& kit, const Site& site) {
	const float height = site.height(), z = site.frame(), start = site.left() + 0.4f;
	const int studs = std::max(2, int((site.w - 0.8f) / 0.5f));
	kit.kind = KIND_WOOD;
	for (int i = 0; i <= studs; ++i)
		kit.box({start + float(i) * (site.w - 0.8f) / float(studs), height / 2, z}, {0.09f, height, 0.12f},
			vary(WOOD, i, 3, 0.08));
	for (const float y: {0.05f, height}) kit.box({0, y, z}, {site.w - 0.7f, 0.1f, 0.14f}, WOOD.darkened(0.06f));
	board(kit, {start + 0.05f, 0.1f, z + 0.08f}, {start + (site.w - 0.8f) / 2, height - 0.1f, z + 0.08f}, 0.1f, 0.05f,
		WOOD.darkened(0.1f));
	if (site.d < 3) return;
	const int side_studs = std::max(2, int((site.d - 1.2f) / 0.5f));
	for (int i = 0; i <= side_studs; ++i)
		kit.box({start, 0.4f * height, z + float(i) * (site.d - 1.4f) / float(side_studs)},
			{0.12f, 0.8f * height, 0.09f}, vary(WOOD, i, 5, 0.08));
	kit.box({start, 0.8f * height, z + site.d / 2 - 0.7f}, {0.14f, 0.1f, site.d - 1.3f}, WOOD.darkened(0.06f));
}

static void scaffold(MeshKit& kit, const Site& site) {
	const Colour pole = "9b7a52";
	const float height = site.height(), front = site.scaffold(), back = site.frame() + 0.1f;
	const int fields = std::max(2, int(round_up(double(site.w) / 1.6)));
	const auto x_of = [&](int i) { return site.left() + 0.3f + float(i) * (site.w - 0.6f) / float(fields); };
	kit.kind = KIND_WOOD;
	for (int i = 0; i <= fields; ++i) {
		kit.box({x_of(i), height / 2 + 0.2f, front}, {0.08f, height + 0.4f, 0.08f}, pole);
		kit.box({x_of(i), height / 2 + 0.2f, back}, {0.07f, height + 0.4f, 0.07f}, pole);
		for (const float y: {height / 2, height})
			kit.box({x_of(i), y + 0.015f, (front + back) / 2}, {0.06f, 0.05f, front - back}, pole);
		if (i > 0)
			board(
				kit, {x_of(i - 1), 0.15f, front + 0.05f}, {x_of(i), height / 2, front + 0.05f}, 0.06f, 0.04f, "8a6a45");
	}
	for (const float y: {height / 2, height}) {
		kit.box({0, y, front}, {site.w - 0.5f, 0.07f, 0.07f}, pole);
		for (int i = 0; i < 3; ++i)
			kit.box({0, y + 0.06f, site.frame() + 0.18f + 0.14f * float(i)}, {site.w - 0.55f, 0.04f, 0.12f},
				vary(WOOD, i, double(y), 0.08));
	}
}

static void materials(MeshKit& kit, const Site& site) {
	const float z = site.store();
	for (int layer = 0; layer < 3; ++layer)
		for (int i = 0; i < 4; ++i)
			box(kit, KIND_WOOD, {site.left() + 0.75f, 0.06f + 0.1f * float(layer), z - 0.2f + 0.13f * float(i)},
				{1.2f - 0.1f * float(layer), 0.09f, 0.12f}, vary(WOOD, i + 4 * layer, 8, 0.1));
	if (site.w >= 2) {
		const float x = site.w / 2 - 0.5f;
		const vec3 places[] = {{x, 0.15f, z - 0.05f}, {x - 0.32f, 0.15f, z + 0.05f}, {x, 0.43f, z - 0.05f}};
		for (int i = 0; i < 3; ++i)
			box(kit, KIND_STONE, places[i], {0.36f, 0.28f, 0.32f}, vary(STONE, i, 2, 0.08), yawed(0.3f * float(i)));
	}
	if (site.w >= 3 && site.d >= 2) sawhorse(kit, {0.2f, 0, z - 0.1f});
}

// Before a house that is made larger: those who live there go in and out below it.
static void raised_scaffold(MeshKit& kit, const Site& site, float door) {
	const Colour pole = "9b7a52";
	constexpr float deck = 2, rail = 2.55f, clear = 1.3f;  // clear: from the middle of the door
	const float front = site.d / 2 - 0.06f, back = front - 0.42f, end = site.w / 2 - 0.15f;
	std::vector<float> poles = {-end, end};
	for (const float x: {door - clear, door + clear})
		if (std::abs(x) < end - 0.5f) poles.push_back(x);
	kit.kind = KIND_WOOD;
	for (const float x: poles) {
		for (const float z: {front, back}) kit.box({x, rail / 2, z}, {0.09f, rail, 0.09f}, pole);
		kit.box({x, deck - 0.05f, (front + back) / 2}, {0.08f, 0.07f, front - back + 0.1f}, pole);
	}
	kit.box({0, rail - 0.06f, front}, {2 * end + 0.2f, 0.07f, 0.07f}, pole);
	for (int i = 0; i < 3; ++i)
		kit.box(
			{0, deck + 0.01f, back + 0.04f + 0.17f * float(i)}, {2 * end + 0.3f, 0.05f, 0.15f}, vary(WOOD, i, 6, 0.1));
	for (int i = 0; i < 5; ++i)  // new boards lie ready up there
		kit.box({0.3f * end, deck + 0.08f + 0.07f * float(i / 2), back + 0.12f + 0.16f * float(i % 2)},
			{1.5f - 0.1f * float(i), 0.06f, 0.14f}, vary("e0bd84", i, 2, 0.08));
	const float ladder = end - 0.45f;
	for (const float side: {-0.17f, 0.17f})
		board(kit, {ladder + side, 0, front + 0.42f}, {ladder + side, rail, front - 0.02f}, 0.06f, 0.05f, WOOD);
	for (int i = 1; i < 8; ++i) {
		const float part = float(i) / 8;
		kit.box({ladder, part * rail, front + 0.42f - 0.44f * part}, {0.34f, 0.04f, 0.05f}, WOOD.darkened(0.1f));
	}
}

static void construction_site(MeshKit& kit, const ModelParams& params) {
	const Tile size = footprint("construction_site", params).size();
	const Site site{float(size.col), float(size.row)};
	if (params.kind == "raised") return raised_scaffold(kit, site, float(params.v) + 0.5f - site.w / 2);
	ground(kit, site);
	wall_frame(kit, site);
	scaffold(kit, site);
	materials(kit, site);
}

static constexpr Recipe rows[] = {{"construction_site", construction_site}};
constinit const Family BuildingModels::CONSTRUCTION = rows;
