#include "ui/title/scene.h"

#include "engine/drawing/graphics.h"
#include "engine/drawing/mesh_kit.h"
#include "engine/drawing/view.h"
#include "world/map_view.h"
#include "world/sky/horizon.h"
#include "world/sky/sky.h"

#include <cmath>

namespace {
// On the town's own map: from the corner of the square across the fountain to the store.
constexpr vec3 EYE{37.6f, 2.3f, 36.6f}, STORE{25.5f, 3, 18}, CHIMNEY{19.6f, 7.3f, 16.2f};
constexpr SkyColours EVENING{
	.low = "ffc07a", .middle = "e79a9c", .high = "6f83c4", .glow = "ffb060", .cloud = "f3c6bd"};
constexpr float COMES = 1.5f;     // seconds that the village takes to come out of the sky
constexpr float UNSEEN = 0.001f;  // an opacity: with 0 nothing of it would be made ready

Particles& chimney_smoke(Object& above) {
	MeshKit kit;
	kit.quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}, {});
	auto soft = std::make_shared<Material>("sprite", Blend::over);
	soft->set("round_fade", 1.f);
	Particles& made = above.add<Particles>("smoke", std::make_shared<Model>(kit.commit()), soft, false);
	made.faces_camera = true;
	made.emitting = true;
	made.way = {.count = 26, .life = 9, .box = vec3(0.05f), .direction = {0.5f, 1, 0}, .spread = 10};
	made.way.speed = {0.35f, 0.5f};
	made.way.size = {0.5f, 1.1f};
	made.way.gravity = {0.06f, 0, 0};
	const Colour grey(0.86f, 0.74f, 0.78f);
	made.way.colours = {{0, grey.faded(0)}, {0.12f, grey.faded(0.3f)}, {1, grey.faded(0)}};
	return made;
}

void set_up(UI::ViewImage& image) {
	View& view = image.view();
	if (Graphics::by_processor()) {  // as the game's own picture
		image.fineness = 0.5f;
		view.samples = 1;
	}
	view.transparent = false;
	view.background = "c8a0b8";  // or nothing would shine over its edges
	Sky::neutral(view.values);
	view.values.set("wind", 1.f);
	view.values.set("moss", 0.75f);
	view.tone = {.exposure = 0.85f, .contrast = 1.1f, .saturation = 1.2f, .glow = 0.42f};
	view.fill.turn(-25, 150);
	view.fill.colour = "b8c8ff";
	view.fill.energy = 0.14f;
	const vec3 to_sun = glm::normalize(vec3(-0.75f, 0.36f, 0.3f));
	view.sun.direction = -to_sun;
	view.sun.colour = "ff9a4c";
	view.sun.energy = 1.05f;
	view.ambient = "9c9cd6";
	view.ambient_energy = 0.3f;
	view.sun_shadows = 0.8f;
	view.values.set("haze_color", Colour("b79cc4"));
	view.values.set("haze_range", vec2(22, 230));
	view.values.set("haze_amount", 0.86f);
	view.values.set("lamp_glow", 0.8f);
}
}

TitleScene::TitleScene() : sky(add<UI::ViewImage>()), village(add<UI::ViewImage>()) {
	set_up(sky);
	sky.moving = sky.waits = false;
	add_evening_sky(sky.view().scene, EYE, EVENING);

	set_up(village);
	Object& scene = village.view().scene;
	scene.add<MapView>(Maps::get_def("town")).light(village.view().values);
	add_horizon(scene, EYE, EVENING);
	smoke = &chimney_smoke(scene);
	smoke->position = CHIMNEY;
	for (int i = 0; i < 90; ++i) smoke->step(0.1f);
}

void TitleScene::frame(double seconds) {
	if (village.waiting()) village.opacity = UNSEEN;
	sky.visible = !village.ready() || village.opacity < 1;
	if (!village.ready()) return;
	village.opacity = std::min(village.opacity + float(seconds) / COMES, 1.f);
	// Where there is no graphics chip, a still picture is better than a menu that stutters.
	slow_frames = seconds > 0.12 ? slow_frames + 1 : 0;
	if (slow_frames > (Graphics::by_processor() ? 1 : 5)) village.moving = false;
	village.view().time += float(seconds);
	smoke->step(float(seconds));
}

// The lens is chosen so that the store is always there.
void TitleScene::compose(Camera& camera) const {
	const float aspect = size.x / std::max(size.y, 1.f);
	const float high = std::max(std::tan(glm::radians(20.f)), 0.33f / aspect), wide = high * aspect;
	const vec3 way = STORE - EYE;
	const float turn = std::atan2(way.x, -way.z) + std::atan(0.15f * wide);
	camera.fov = 2 * glm::degrees(std::atan(high));
	camera.near = 0.4f;
	camera.far = 500;
	camera.position = EYE;
	const vec2 ahead(std::sin(turn), -std::cos(turn));
	camera.target = EYE + vec3(ahead.x, std::tan(glm::radians(5.f)), ahead.y) * 18.f;
}

void TitleScene::draw(UI::Canvas&) {
	compose(sky.view().camera);
	compose(village.view().camera);
}
