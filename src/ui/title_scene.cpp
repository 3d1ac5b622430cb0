#include "ui/title_scene.h"

#include "base/rng.h"
#include "engine/graphics.h"
#include "engine/view.h"
#include "world/ground.h"
#include "world/kit_material.h"
#include "world/map_view.h"
#include "world/model_cache.h"
#include "world/sky.h"

#include <cmath>

namespace {
// On the town's own map: from the corner of the square across the fountain to the store.
constexpr vec3 EYE{37.6f, 2.3f, 36.6f}, STORE{25.5f, 3, 18}, CHIMNEY{19.6f, 7.3f, 16.2f};

float ridge(float across, float seed) {
	return std::sin(across * 2.3f + seed) * 0.5f + std::sin(across * 5.1f + seed * 2.7f) * 0.3f +
		   std::sin(across * 11.3f + seed * 1.3f) * 0.12f;
}

// Three rows of hills, each higher than the one before it.
float height(vec2 at) {
	const float far = glm::length(at), around = std::atan2(at.x, -at.y);
	const auto hill = [&](float from, float top, float to, float high, float seed) {
		const float wander = 1 + 0.12f * ridge(around, seed + 3);
		const float there =
			glm::smoothstep(from, top, far * wander) * (1 - 0.6f * glm::smoothstep(top, to, far * wander));
		return there * high * (0.75f + 0.42f * ridge(around, seed));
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
			vertex.paint(Colour("8a6a45").faded(0.7f));  // no flowers on the hills
			vertex.kind = GroundLook::lane;
			mesh.vertices.push_back(vertex);
			if (i == DEEP || j == ACROSS) continue;
			const uint32_t a = uint32_t(mesh.vertices.size()) - 1, b = a + 1, c = b + ACROSS + 1, d = a + ACROSS + 1;
			mesh.indices.insert(mesh.indices.end(), {a, c, b, a, d, c});
		}
	return mesh;
}

void add_land(Object& scene) {
	auto ground = std::make_shared<Material>("ground");
	ground->both_sides = true;
	ground->set("turf_tex", std::make_shared<Texture>(Picture::load(Graphics::folder() + "/assets/meadow-turf-v10.png"),
								Texture::Use{true, true, true}));
	scene.add<Shape>("land", std::make_shared<Model>(land()), ground, false);
}

void add_sky(Object& scene) {
	MeshData wall;
	constexpr int PARTS = 24;
	for (int i = 0; i <= PARTS; ++i)
		for (const float y: {-30.f, 420.f}) {
			const float angle = PI * (2 * float(i) / PARTS - 1);
			wall.vertices.push_back({.position = {380 * std::sin(angle), y, -380 * std::cos(angle)}});
			if (i == PARTS || y > 0) continue;
			const uint32_t a = uint32_t(wall.vertices.size()) - 1;
			wall.indices.insert(wall.indices.end(), {a, a + 1, a + 2, a + 2, a + 1, a + 3});
		}
	auto evening = std::make_shared<Material>("evening_sky", Blend::none, 100);
	evening->both_sides = true;
	evening->set("low", Colour("ffc07a")), evening->set("middle", Colour("e79a9c")),
		evening->set("high", Colour("6f83c4"));
	evening->set("glow", Colour("ffb060")), evening->set("cloud", Colour("f3c6bd"));
	scene.add<Shape>("sky", std::make_shared<Model>(std::move(wall)), evening, false);
}

// Little more than shapes: nobody comes near them.
void add_far_woods(Object& scene) {
	Rng rng(23);
	for (const char* prop: {"tree_oak_4", "tree_maple_4", "tree_pine_4"}) {
		const auto shape = std::make_shared<Model>(ModelCache::prop(prop)->data(Detail::shadow));
		std::vector<Copies::Copy> copies;
		for (int i = 0; i < 500; ++i) {
			const float angle = float(rng.real(-1.8, 1.8)), far = float(rng.real(60, 175));
			const float yaw = float(rng.real(0, 6)), size = float(rng.real(0.9, 1.5));
			const vec2 at = vec2(std::sin(angle), -std::cos(angle)) * far;
			const bool hedge = std::abs(std::sin(far * 0.11f + angle * 3)) < 0.06f;
			if (hedge || std::sin(angle * 9 + far * 0.05f) + std::sin(angle * 23 - far * 0.13f) > 1.15f)
				copies.push_back({placed({at.x, height(at) - 0.3f, at.y}, yaw, size)});
		}
		scene.add<Copies>("far wood", shape, KitMaterial::shared(), false).set(std::move(copies));
	}
}

Particles& chimney_smoke(Object& above) {
	MeshKit kit;
	kit.quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}, {});
	auto soft = std::make_shared<Material>("sprite", Blend::over);
	soft->set("round_fade", 1.f);
	Particles& made = above.add<Particles>("smoke", std::make_shared<Model>(kit.commit()), soft, false);
	made.faces_camera = true, made.emitting = true;
	made.way = {.count = 26, .life = 9, .box = vec3(0.05f), .direction = {0.5f, 1, 0}, .spread = 10};
	made.way.speed = {0.35f, 0.5f}, made.way.size = {0.5f, 1.1f}, made.way.gravity = {0.06f, 0, 0};
	const Colour grey(0.86f, 0.74f, 0.78f);
	made.way.colours = {{0, grey.faded(0)}, {0.12f, grey.faded(0.3f)}, {1, grey.faded(0)}};
	return made;
}

void light(View& view) {
	view.transparent = false, view.background = "c8a0b8";  // or nothing would shine over its edges
	Sky::neutral(view.values);
	view.values.set("wind", 1.f), view.values.set("moss", 0.75f);
	view.tone = {.exposure = 0.85f, .contrast = 1.1f, .saturation = 1.2f, .glow = 0.42f};
	view.fill.turn(-25, 150), view.fill.colour = "b8c8ff", view.fill.energy = 0.14f;
	const vec3 to_sun = glm::normalize(vec3(-0.75f, 0.36f, 0.3f));
	view.sun.direction = -to_sun, view.sun.colour = "ff9a4c", view.sun.energy = 1.05f;
	view.ambient = "9c9cd6", view.ambient_energy = 0.3f;
	view.sun_shadows = 0.8f;
	view.values.set("haze_color", Colour("b79cc4"));
	view.values.set("haze_range", vec2(22, 230)), view.values.set("haze_amount", 0.86f);
	view.values.set("lamp_glow", 0.8f);
}
}

TitleScene::TitleScene() {
	View& shown = view();
	if (Graphics::by_processor()) fineness = 0.5f, shown.samples = 1;  // as the game's own picture
	Object& scene = shown.scene;
	light(shown);
	scene.add<MapView>(Maps::get_def("town")).light(shown.values);
	Object& around = scene.add<Object>("around");
	around.position = {EYE.x, -0.4f, EYE.z};
	add_land(around), add_sky(around), add_far_woods(around);
	// So close that single leaves are seen.
	const auto near_tree = std::make_shared<Model>(ModelCache::prop("tree_maple_4")->data(Detail::full));
	tree = &scene.add<Shape>("tree", near_tree, KitMaterial::shared());
	smoke = &chimney_smoke(scene);
	smoke->position = CHIMNEY;
	for (int i = 0; i < 90; ++i) smoke->step(0.1f);
}

void TitleScene::frame(double seconds) {
	// Where there is no graphics chip, a still picture is better than a menu that stutters.
	slow_frames = seconds > 0.12 ? slow_frames + 1 : 0;
	if (slow_frames > 5) moving = false;
	view().time += float(seconds);
	smoke->step(float(seconds));
}

// The lens is chosen so that the store is always there, and a branch hangs into the corner.
void TitleScene::compose(float aspect) {
	Camera& camera = view().camera;
	const float high = std::max(std::tan(glm::radians(20.f)), 0.33f / aspect), wide = high * aspect;
	const vec3 way = STORE - EYE;
	const float turn = std::atan2(way.x, -way.z) + std::atan(0.15f * wide);
	camera.fov = 2 * glm::degrees(std::atan(high));
	camera.near = 0.4f, camera.far = 500;
	camera.position = EYE;
	const vec2 ahead(std::sin(turn), -std::cos(turn)), right(-ahead.y, ahead.x);
	camera.target = EYE + vec3(ahead.x, std::tan(glm::radians(5.f)), ahead.y) * 18.f;
	const vec2 at = vec2(EYE.x, EYE.z) + ahead * 9.f + right * (wide * 9 + 1.1f);
	tree->position = {at.x, 0, at.y}, tree->scale = vec3(1.5f, 2.4f, 1.5f);
}

void TitleScene::draw(UI::Canvas& canvas) {
	compose(size.x / std::max(size.y, 1.f));
	ViewImage::draw(canvas);
}
