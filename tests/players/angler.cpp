#include "angler.h"

#include "maps/maps.h"
#include "rules/fishing/angling.h"

Angler::Angler(Hands with, ivec2 window, uint64_t seed) : Farmer(with, window), eyes(seed) {
	begin();
	wait();
	for (Module* each: game->modules)
		if (auto* const found = dynamic_cast<FishingModule*>(each)) fishing = found;
	fishing->rng = Rng(seed);
}

std::optional<Tile> shore(const MapDef& def, Tile way) {
	return Maps::nearest(def, {def.width / 2, def.height / 2}, [&](Tile tile) {
		for (int i = 1; i < 6; ++i)
			if (!Angling::has_fish(def, tile + Tile{way.col * i, way.row * i})) return false;
		return !Maps::base_solid(def, tile);
	});
}

bool Angler::go_to(const std::string& id, Tile way) {
	const std::optional<Tile> place = shore(*Maps::get_def(id), way);
	if (!place) return false;
	game->start(game->warp_to(id, *place, way, true));
	play.seconds(0.3);
	game->root.end_conversation();
	return wait() && map() == id;
}

void Angler::take_rod(StackData data, const char* rod) {
	state().inventory[size_t(state().hotbar)] = Stack{rod, 1, 0, std::move(data)};
	game->refresh_hud();
	play.frames(2);
}

void Angler::pull(bool now) {
	if (std::exchange(pulling, now) == now) return;
	const Tile ahead = game->player.tile() + game->player.facing + game->player.facing;
	const vec2 water = game->view.camera.screen_at(middle(ahead), vec2(Window::size())).value_or(vec2(0));
	if (hands == Hands::keys) now ? play.press(Key::c) : play.release(Key::c);
	if (hands == Hands::pad) now ? play.press(pad_number(), PadButton::a) : play.release(pad_number(), PadButton::a);
	if (hands == Hands::fingers) now ? play.touch(2, water) : play.lift(2);
}

void Angler::cast(double held) {
	pull(true);
	play.seconds(held);
	pull(false);
	play.seconds(0.6);
}

bool Angler::wait_for_bite() {
	return play.until([this] { return fishing->phase() == FishingModule::biting; }, 12);
}

// A finger is a press only when no second one has come beside it.
void Angler::hook() {
	play.seconds(0.25);
	pull(true);
	play.seconds(0.15);
}

bool Angler::hook_fish() {
	for (int casts = 0; casts < 6 && !fishing->now(); ++casts) {
		cast();
		wait_for_bite();
		hook();
	}
	return fishing->now() != nullptr;
}

bool Angler::fight() {
	if (!fishing->now()) {
		pull(false);
		return fishing->phase() == FishingModule::idle;
	}
	while (const Fight* const fight = fishing->now()) {
		pull(fight->state == Fight::play && eyes.holds(fight->reel, double(fight->clock)));
		if (fps == 60) play.frames();
		else App::step(1 / fps, false);
		meanwhile();
	}
	pull(false);
	play.frames(2);
	return true;
}
