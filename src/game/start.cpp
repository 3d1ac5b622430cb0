// The program's start.
#include "api/sounds.h"
#include "engine/drawing/graphics.h"
#include "engine/page.h"
#include "engine/sound/sound.h"
#include "game/farm_game.h"

FarmGame::FarmGame(Device device) : root(*this, tasks, device) {
	player.visible = false;
	goal_mark = Hand::mark(view, "goal", std::make_shared<Material>("cursor", Blend::over), {0.55f, 1, 0.65f, 0.9f});
	set_up_picture();
	connect();
	own_modules = Hooks::make_modules(*this);
	if (Page::query("mute")) Sound::mixer().set_factor(Mixer::master, 0);

	root.show_title();
	ask<Music>().play("title");
}

FarmGame::~FarmGame() { end(); }

void FarmGame::connect() {
	player.walkable = [this](vec2 point) { return walkable(tile_at(point)); };
	player.footing = [this](vec2 point) { return footing(point); };
	listeners.push_back(player.contact.listen([this](const Player::Done& done) { hand.take_effect(done); }));
	listeners.push_back(player.finished.listen([this] { update_held(); }));
	listeners.push_back(player.stepped.listen([this] { step_sound(); }));
	listeners.push_back(sky.thunder.listen([this] { sfx("thunder", -4); }));
	if (!root.touch) return;
	listeners.push_back(root.touch->pressed.listen([this](const std::string& button) { touch_pad(button, true); }));
	listeners.push_back(root.touch->released.listen([this](const std::string& button) { touch_pad(button, false); }));
}

// Large windows are drawn a little coarser from the start.
void FarmGame::set_up_picture() {
	const ivec2 window = Window::size();
	const float pixels = float(window.x) * float(window.y);
	float part = 1;
	if (root.touch) {
		camera_size = shown_size = 11.5f;
		eye.beside = 3;
		MapView::blade_density = 1;
		if (pixels > 2.5e6f) part = std::clamp(std::sqrt(2.2e6f / pixels), 0.55f, 1.f);
	} else if (pixels > 3.4e6f) {
		part = std::clamp(std::sqrt(3e6f / pixels), 0.6f, 1.f);
	}
	finely.begin(part, root.touch ? 0.55f : 0.6f);
	view.waits = true;
	if (!Graphics::by_processor()) return;
	finely.begin(part * 0.5f, part * 0.5f);
	view.samples = 1;
	MapView::blade_density = 1;
}

void FarmGame::draw() {
	view.size = glm::max(ivec2(vec2(Window::size()) * finely.part()), ivec2(1));
	if (world && !root.dark()) view.draw_on_window(Window::size());
	root.draw();
}

// ---- a game that begins
void FarmGame::show_game() {
	update_held();
	root.enter_game();
}

void FarmGame::leave_game() {
	rehearsal.end();
	LivedGame::leave_game();
	leave_wish.reset();
}
