#pragma once
// The interface over a painted meadow, as it is asked for: language=, phone=1, size=.
#include "film.h"

#include "stages/front.h"

inline Front* open_front(const Wanted& wanted, Screens screens = Front::samples()) {
	App::close();
	static Front* front;  // also when the program builds itself anew
	front = nullptr;
	const Device device = wanted.number("phone", 0) > 0 ? Device{true, 2.625f} : Device{};
	(void)App::open({"", wanted.size}, Front::made(front, device, wanted.text("language", "en"), std::move(screens)));
	return front;
}

// What follows, as a strip.
inline Picture roll(Front& front, Film& film) {
	const auto pass = [&](double seconds) {
		App::step(seconds, false);
		for (const std::string& sound: std::exchange(front.game.sounds, {})) film.heard(sound);
	};
	return film.roll(pass, App::picture);
}
