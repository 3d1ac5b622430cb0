#include "world/sky/horizon.h"

#include "base/rng.h"
#include "engine/drawing/shapes.h"
#include "models/kit_material.h"
#include "models/model_cache.h"

#include <cmath>

namespace {
float ridge(float across, float seed) {
	return std::sin(across * 4.3f + seed) * 0.5f + std::sin(across * 8.9f + seed * 2.7f) * 0.34f +
		   std::sin(across * 17.3f + seed * 1.3f) * 0.12f;
}

// Three rows of hills, each higher than the one before it.
float height(vec2 at) {
	const float far = glm::length(at), around = std::atan2(at.x, -at.y);
	const auto hill = [&](float from, float top, float to, float high, float seed) {
		const float wander = 1 + 0.12f * ridge(around, seed + 3);
		const float there =
			glm::smoothstep(from, top, far * wander) * (1 - 0.6f * glm::smoothstep(top, to, far * wander));
		return there * high * (0.72f + 0.5f * ridge(around, seed));
	};
	return hill(46, 88, 116, 13, 0.6f) + hill(100, 150, 190, 32, 2.9f) + hill(170, 245, 320, 62, 5.2f);
}

// ---- the land beyond the map: a ring around the eye, up to the last hill
MeshData land() {
	constexpr int ACROSS = 190, DEEP = 120;
	constexpr float WIDE = 1.9f, NEAR = 26, FAR = 300;  // radians to either side; tiles
	MeshData mesh;
	for (int i = 0; i <= DEEP; ++i)
		for (int j = 0; j <= ACROSS; ++j) {
			const float far = NEAR * std::pow(FAR / NEAR, float(i) / DEEP), angle = WIDE * (2 * float(j) / ACROSS - 1);
			const vec2 at = vec2(std::sin(angle), -std::cos(angle)) * far;
			constexpr float step = 0.5f;
			const float lean_x = height(at - vec2(step, 0)) - height(at + vec2(step, 0));
			const float lean_z = height(at - vec2(0, step)) - height(at + vec2(0, step));
			Vertex vertex;
			vertex.position = {at.x, height(at), at.y};
			vertex.normal = pack_normal(glm::normalize(vec3(lean_x, 2 * step, lean_z)));
			mesh.vertices.push_back(vertex);
			if (i == DEEP || j == ACROSS) continue;
			const uint32_t a = uint32_t(mesh.vertices.size()) - 1, b = a + 1, c = b + ACROSS + 1, d = a + ACROSS + 1;
			mesh.indices.insert(mesh.indices.end(), {a, c, b, a, d, c});
		}
	return mesh;
}

void add_land(Object& scene) {
	auto ground = std::make_shared<Material>("far_land");
	ground->both_sides = true;
	scene.add<Shape>("land", std::make_shared<Model>(land()), ground, false);
}

void add_sky(Object& scene, const SkyColours& colours) {
	MeshData wall;
	constexpr int PARTS = 24;
	for (int i = 0; i <= PARTS; ++i)
		for (const float y: {-300.f, 1500.f}) {  // upright windows look far up
			const float angle = PI * (2 * float(i) / PARTS - 1);
			wall.vertices.push_back({.position = {380 * std::sin(angle), y, -380 * std::cos(angle)}});
			if (i == PARTS || y > 0) continue;
			const uint32_t a = uint32_t(wall.vertices.size()) - 1;
			wall.indices.insert(wall.indices.end(), {a, a + 1, a + 2, a + 2, a + 1, a + 3});
		}
	auto painted = std::make_shared<Material>("evening_sky", Blend::none, 100);
	painted->both_sides = true;
	painted->set("low", colours.low);
	painted->set("middle", colours.middle);
	painted->set("high", colours.high);
	painted->set("glow", colours.glow);
	painted->set("cloud", colours.cloud);
	scene.add<Shape>("sky", std::make_shared<Model>(std::move(wall)), painted, false);
}

// On the last hills they stand in small woods, or nothing would tell how large those are.
void add_copses(std::vector<Copies::Copy>& copies, uint64_t seed) {
	constexpr int WOODS = 30, TREES = 15;
	Rng rng(seed);
	for (int i = 0; i < WOODS; ++i) {
		const auto angle = float(rng.real(-1.3, 1.3)), far = float(rng.real(178, 250)), lies = float(rng.real(0, PI));
		const vec2 middle = vec2(std::sin(angle), -std::cos(angle)) * far;
		for (int k = 0; k < TREES; ++k) {  // in ovals, each lying its own way
			const float turn = 2.4f * float(k), out = std::sqrt(float(k));
			const vec2 off(2.2f * out * std::cos(turn), out * std::sin(turn));
			const vec2 at = middle + vec2(off.x * std::cos(lies) - off.y * std::sin(lies),
										 off.x * std::sin(lies) + off.y * std::cos(lies));
			const auto size = float(rng.real(0.65, 1.05));
			copies.push_back({placed({at.x, height(at) - 0.8f * size, at.y}, turn, size)});
		}
	}
}

// Those that fill the depth of woods: nobody comes near them.
void add_far_woods(Object& scene) {
	Rng rng(23);
	for (const char* prop: {"thicket_oak", "thicket_birch", "thicket_fir"}) {
		const auto shape = std::make_shared<Model>(ModelCache::prop(prop)->data(Detail::far));
		const bool leafy = std::string_view(prop) != "thicket_fir";
		std::vector<Copies::Copy> copies;
		for (int i = 0; i < 500; ++i) {
			const float angle = float(rng.real(-1.8, 1.8)), far = float(rng.real(60, 175));
			const float yaw = float(rng.real(0, 6)), size = float(rng.real(0.9, 1.5));
			const vec2 at = vec2(std::sin(angle), -std::cos(angle)) * far;
			const bool hedge = std::abs(std::sin(far * 0.11f + angle * 3)) < 0.06f;
			if (!hedge && std::sin(angle * 9 + far * 0.05f) + std::sin(angle * 23 - far * 0.13f) < 1.15f) continue;
			for (int k = 0; k < 5; ++k) {  // no tree stands alone, and of leafy ones the crowns alone are seen
				const vec2 near =
					at + 2.1f * float(k) * vec2(std::sin(yaw + 2.4f * float(k)), std::cos(yaw + 2.4f * float(k)));
				const float tall = size * (1 - 0.08f * float(k)), sunk = leafy ? 1.5f * tall : 0.3f;
				copies.push_back({placed({near.x, height(near) - sunk, near.y}, yaw + float(k), tall)});
			}
		}
		if (std::string_view(prop) != "thicket_birch") add_copses(copies, leafy ? 5 : 9);
		scene.add<Copies>("far wood", shape, KitMaterial::trees(), false).set(std::move(copies));
	}
}
}

static Object& around(Object& scene, vec3 eye) {
	Object& made = scene.add<Object>("horizon");
	made.position = {eye.x, -0.4f, eye.z};
	return made;
}

void add_evening_sky(Object& scene, vec3 eye, const SkyColours& colours) { add_sky(around(scene, eye), colours); }

void add_horizon(Object& scene, vec3 eye, const SkyColours& colours) {
	Object& far = around(scene, eye);
	add_land(far);
	add_sky(far, colours);
	add_far_woods(far);
}
