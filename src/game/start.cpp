// The program's start.
#include "api/sounds.h"
#include "engine/graphics.h"
#include "engine/mesh_kit.h"
#include "engine/page.h"
#include "engine/sound.h"
#include "game/farm_game.h"

constexpr float TILE_MARK = 1.04f;  // the cursor reaches a little over its tile

static ModelRef tile_square() {
	return std::make_shared<Model>([](MeshKit& kit) {
		constexpr float half = TILE_MARK / 2;
		kit.quad({-half, 0, -half}, {-half, 0, half}, {half, 0, half}, {half, 0, -half}, {});
	});
}

FarmGame::FarmGame(Device device) : root(*this, tasks, device) {
	player.visible = false;
	const ModelRef square = tile_square();
	const auto add_mark = [&](const char* name, vec4 tint) {
		const auto material = std::make_shared<Material>("cursor", Blend::over);
		material->set("tint", tint);
		Shape& mark = view.scene.add<Shape>(name, square, material, false);
		mark.visible = false;
		return std::pair(Ref<Shape>(mark), material);
	};
	std::tie(cursor, cursor_material) = add_mark("cursor", {1, 0.98f, 0.92f, 0.9f});
	goal_mark = add_mark("goal", {0.55f, 1, 0.65f, 0.9f}).first;
	set_up_picture();
	connect();
	own_modules = Hooks::make_modules(*this);
	if (Page::query("mute")) Sound::mixer().set_factor(Mixer::master, 0);

	root.show_title();
	ask<Music>().play("title");
}

FarmGame::~FarmGame() { end(); }

void FarmGame::connect() {
	player.walkable = [this](vec2 point) { return walkable({int(std::floor(point.x)), int(std::floor(point.y))}); };
	listeners.push_back(player.contact.listen([this](const Player::Done& done) { take_effect(done); }));
	listeners.push_back(player.finished.listen([this] { update_held(); }));
	listeners.push_back(player.stepped.listen([this] { step_sound(); }));
	listeners.push_back(sky.thunder.listen([this] { sfx("thunder", -4); }));
	if (!root.touch) return;
	listeners.push_back(root.touch->pressed.listen([this](const std::string& button) { touch_pad(button, true); }));
	listeners.push_back(root.touch->released.listen([this](const std::string& button) { touch_pad(button, false); }));
}

// Large windows are drawn a little coarser, decided once.
void FarmGame::set_up_picture() {
	const ivec2 window = Window::size();
	const float pixels = float(window.x) * float(window.y);
	if (root.touch) {
		camera_size = shown_size = 11.5f;
		eye.beside = 3;
		MapView::blade_density = 1;
		if (pixels > 2.5e6f) picture_scale = std::clamp(std::sqrt(2.2e6f / pixels), 0.55f, 1.f);
	} else if (pixels > 3.4e6f) {
		picture_scale = std::clamp(std::sqrt(3e6f / pixels), 0.6f, 1.f);
	}
	if (Graphics::by_processor()) picture_scale *= 0.5f, view.samples = 1;
}

void FarmGame::draw() {
	if (world) {
		view.size = glm::max(ivec2(vec2(Window::size()) * picture_scale), ivec2(1));
		view.draw_on_window(Window::size());
	}
	root.draw();
}

// ---- a game that begins
void FarmGame::show_game() {
	update_held();
	root.enter_game();
}

void FarmGame::leave_game() {
	LivedGame::leave_game();
	leave_wish.reset();
}
