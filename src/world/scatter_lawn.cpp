// The lawn and the flowers in it.
#include "engine/mesh_kit.h"
#include "world/scatter_kit.h"
#include "world/trails.h"

#include <cmath>

namespace {
constexpr int RICH = 1, BLOOMING = 2, THINNING = 3;  // patterns of drift()

bool is_one_of(char tile, std::string_view letters) { return letters.find(tile) != std::string_view::npos; }

// No blade hangs over a way. The margin leaves a rim of turf, which is narrow beside fresh water.
bool grows(const Terrain& terrain, vec2 at) {
	constexpr float margin = 0.38f;
	for (const vec2 corner: {vec2(-1, -1), vec2(1, -1), vec2(-1, 1), vec2(1, 1)}) {
		const vec2 tile = glm::floor(at + corner * margin);
		const char letter = terrain.at(int(tile.x), int(tile.y));
		if (letter == '~') {
			const vec2 closer = glm::floor(at + corner * 0.06f);
			if (terrain.at(int(closer.x), int(closer.y)) != '~') continue;
			return false;
		}
		if (letter == 's' ? dunes(terrain, at) < 0.3f + 0.6f * drift(at, 0.2f, THINNING) : !is_one_of(letter, ".B,TFX"))
			return false;
	}
	return Trails::trail(terrain, at) < 0.6f;
}

void each_green(const Terrain& terrain, auto&& call) {
	for (int row = -2; row < terrain.def.height + 2; ++row)
		for (int col = -2; col < terrain.def.width + 2; ++col)
			if (is_one_of(terrain.at(col, row), terrain.def.id == "beach" ? ".B,s" : ".B,")) call(col, row);
}

// Where no scythe gets to, at the foot of trees, fences and walls, grass grows taller.
bool sheltered(const Terrain& terrain, int col, int row) {
	const auto stands = [&](int x, int y) { return is_one_of(terrain.at(x, y), "TFX"); };
	return stands(col + 1, row) || stands(col - 1, row) || stands(col, row + 1) || stands(col, row - 1);
}
}

std::vector<mat4> Scatter::lawn(const Terrain& terrain, int density) {
	std::vector<mat4> places;
	if (terrain.def.kind != MapKind::outdoor) return places;
	Rng rng(text_hash(terrain.def.id) + 31);
	each_green(terrain, [&](int col, int row) {
		const float beside = sheltered(terrain, col, row) ? 0.75f : 0.f;
		for (int i = 0; i < density; ++i) {
			const float x = float(col) + float(rng.real(0.08, 0.92)), z = float(row) + float(rng.real(0.08, 0.92));
			const float yaw = float(rng.real(0, 2 * M_PI)), size = float(rng.real(0.75, 1.25));
			const float rich = glm::smoothstep(0.5f, 0.72f, drift({x, z}, 4.5f, RICH));
			if (grows(terrain, {x, z}))
				places.push_back(placed({x, 0, z}, yaw, size * (0.85f + 0.95f * std::max(rich, beside))));
		}
	});
	return places;
}

std::vector<mat4> Scatter::flowers(const Terrain& terrain, int density) {
	std::vector<mat4> places;
	if (terrain.def.kind != MapKind::outdoor) return places;
	Rng rng(text_hash(terrain.def.id) + 53);
	// On a farm one looks for seedlings and weeds; on the dunes little else grows.
	const float fewer = terrain.def.tillable ? 0.06f : terrain.def.id == "beach" ? -0.08f : 0;
	each_green(terrain, [&](int col, int row) {
		for (int i = 0; i < 2 * density; ++i) {
			const float x = float(col) + float(rng.real()), z = float(row) + float(rng.real());
			const float yaw = float(rng.real(0, 2 * M_PI)), size = float(rng.real(0.85, 1.2));
			const float wanted = float(rng.real(0.58, 0.74));  // a drift thins out toward its edge
			if (drift({x, z}, 5.5f, BLOOMING) > wanted + fewer && grows(terrain, {x, z}))
				places.push_back(placed({x, 0, z}, yaw, size));
		}
	});
	return places;
}

static void draw_clump(MeshKit& kit) {
	Rng rng(4242);
	const auto random = [&](double low, double high) { return float(rng.real(low, high)); };
	for (int i = 0; i < 15; ++i) {
		const float a = random(0, 2 * M_PI), r = random(0, 0.16);
		const vec3 out(std::cos(a), 0, std::sin(a)), base = out * r;
		const float height = random(0.12, 0.24);
		const vec3 lean = out * random(0.03, 0.09);
		const vec3 side = vec3(-std::sin(a + 1.2f), 0, std::cos(a + 1.2f)) * random(0.03, 0.058);
		const vec3 middle = base + 0.4f * lean + vec3(0, 0.55f * height, 0), top = base + lean + vec3(0, height, 0);
		kit.tri(base - side, base + side, middle + 0.6f * side, {});
		kit.tri(base - side, middle + 0.6f * side, middle - 0.6f * side, {});
		kit.tri(middle - 0.6f * side, middle + 0.6f * side, top, {});
	}
}

// Five petals and a heart each; what carries them is lost in the grass. The sway tells head from head.
static void draw_bloom(MeshKit& kit) {
	Rng rng(77);
	const auto random = [&](double low, double high) { return float(rng.real(low, high)); };
	for (int head = 0; head < 5; ++head) {
		const float a = 2 * PI * (float(head) + random(-0.25, 0.25)) / 5, r = head ? random(0.14, 0.34) : 0.f;
		const float height = random(0.17, 0.27), turn = random(0, 2 * M_PI);
		const vec3 middle(std::cos(a) * r, height, std::sin(a) * r);
		const auto rim = [&](float angle, float radius, float lift) {
			return middle + vec3(std::cos(angle) * radius, lift, std::sin(angle) * radius);
		};
		kit.sway = float(head + 1) / 5;
		kit.kind = KIND_PLAIN;
		for (int i = 0; i < 5; ++i) {
			const float petal = turn + 2 * PI * float(i) / 5;
			kit.tri(middle, rim(petal + 0.5f, 0.054f, 0.012f), rim(petal - 0.5f, 0.054f, 0.012f), {});
		}
		kit.kind = KIND_GLAZE;
		kit.quad(rim(turn, 0.02f, 0.016f), rim(turn - PI / 2, 0.02f, 0.016f), rim(turn + PI, 0.02f, 0.016f),
			rim(turn + PI / 2, 0.02f, 0.016f), {});
	}
}

// One version of each: no blade and no petal may be left out.
static ModelRef whole(void (*recipe)(MeshKit&)) {
	MeshKit kit;
	recipe(kit);
	return std::make_shared<Model>(kit.commit());
}

const ModelRef& Scatter::clump() {
	static const ModelRef model = whole(draw_clump);
	return model;
}

const ModelRef& Scatter::bloom() {
	static const ModelRef model = whole(draw_bloom);
	return model;
}
