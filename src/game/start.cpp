// The program's start; new and continued games.
#include "api/sounds.h"
#include "engine/graphics.h"
#include "engine/page.h"
#include "engine/sound.h"
#include "game/farm_game.h"
#include "rules/farm/world_gen.h"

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

FarmGame::~FarmGame() {
	scope.end(), played.end();
	modules.clear();
	if (world) world->remove();
}

void FarmGame::connect() {
	player.walkable = [this](vec2 point) { return walkable({int(std::floor(point.x)), int(std::floor(point.y))}); };
	listeners.push_back(player.contact.listen([this](const Player::Done& done) { hand.take_effect(done); }));
	listeners.push_back(player.finished.listen([this] { update_held(); }));
	listeners.push_back(player.stepped.listen([this] { step_sound(); }));
	fx.collect = [this](Stack& stack) { return collect(stack); };
	fx.sound = [this](std::string_view sound, float volume_db, double pitch) { sfx(sound, volume_db, pitch); };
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

// ---- games
void FarmGame::new_game(Profile profile) { scope.start(begin_new(std::move(profile))); }
void FarmGame::continue_game(GameState saved) { scope.start(begin_saved(std::move(saved))); }

// Nothing of the old game may reach into the new one.
void FarmGame::leave_game() {
	ui->close_screen();
	cancel_click_move(), stop_charging();
	player.cancel_action();
	fx.take_drops();
	fx.clear_world();
	if (world) world->remove();
	here.reset();
	owed.clear();
	leave_wish.reset();
	played.stop();
}

Task<> FarmGame::begin_new(Profile profile) {
	leave_game();
	state = GameState::new_game(std::move(profile), int64_t(rng.raw()));
	WorldGen::populate_farm(*state, rng);
	state->set_flag("new_game");
	give("parsnip_seeds", 15, 0, {}, false);  // until somebody in the story brings them
	Hooks::on_new_game(*this);
	co_await begin();
}

Task<> FarmGame::begin_saved(GameState saved) {
	leave_game();
	state = std::move(saved);
	co_await begin();
}

Task<> FarmGame::begin() {
	player.setup(state->profile.look);
	player.visible = true;
	player.riding = state->horse && state->horse->riding;
	player.exhausted = warned_of_weakness = state->energy <= 0;
	apply_buffs();
	update_held();
	root.enter_game();
	const Location at = state->location;
	co_await travel(at.map.empty() ? "farmhouse" : at.map, at.tile, {0, 1}, true);
	Hooks::on_day_started(*this, true);
	refresh_hud();
}
