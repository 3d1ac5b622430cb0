// The program's start; new and continued games.
#include "api/sounds.h"
#include "engine/graphics.h"
#include "engine/mesh_kit.h"
#include "engine/page.h"
#include "engine/sound.h"
#include "game/farm_game.h"
#include "rules/farm/world_gen.h"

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

FarmGame::~FarmGame() {
	scope.end(), played.end();
	modules.clear();
	if (world) world->remove();
}

void FarmGame::connect() {
	player.walkable = [this](vec2 point) { return walkable({int(std::floor(point.x)), int(std::floor(point.y))}); };
	listeners.push_back(player.contact.listen([this](const Player::Done& done) { take_effect(done); }));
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
