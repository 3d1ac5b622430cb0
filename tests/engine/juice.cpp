#include "entities/juice.h"
#include "engine/sound/sound.h"

#include <doctest/doctest.h>

namespace {
struct Quarry : Game {
	std::string heard;
	JuiceModule juice{*this};
	Quarry() { modules = {&juice}; }
	void sfx(std::string_view sound, float volume_db, double pitch) override {
		heard += fmt::format("{} {:.1f} {:.2f}, ", sound, volume_db, pitch);
	}
	void wait(double seconds, float danger = 0) {
		for (double left = seconds; left > 1e-6; left -= 0.01) {
			ask<Juice>().tension("boss", danger);
			juice.real_frame(0.01);
		}
	}
};
}

TEST_CASE("the slowest of several holds wins while it lasts, in real time") {
	Quarry quarry;
	Juice& juice = quarry.ask<Juice>();
	juice.slow(0.3f, 0.7f);
	juice.hitstop(0.1f);
	juice.hitstop(0);
	juice.slow(2, 5);
	CHECK(quarry.time_scale == 0.05f);
	quarry.wait(0.11);
	CHECK(quarry.time_scale == 0.3f);
	quarry.wait(0.6);
	CHECK(quarry.time_scale == 1);
	juice.slow(0.001f, 0.1f);
	CHECK(quarry.time_scale == 0.02f);
}

TEST_CASE("quick runs rise and long ones are announced") {
	Quarry quarry;
	Juice& juice = quarry.ask<Juice>();
	double note = 0;
	for (const double expected: {1.0, 1.1225, 1.2599, 1.4983, 1.6818, 2.0, 2.2449, 2.5198, 2.9966, 3.3636, 4.0, 4.0}) {
		note = juice.run_note("harvest", 2);
		CHECK(note == doctest::Approx(expected).epsilon(0.0001));
		quarry.wait(0.5);
	}
	quarry.wait(1.6);
	CHECK(juice.run_note("harvest", 2) == 1);
	CHECK(quarry.heard == "");
	for (int i = 0; i < 5; ++i) juice.run_note("rock");
	CHECK(quarry.heard == "combo -6.0 1.05, ");
	CHECK(quarry.fx.particle_count() == 10);
}

TEST_CASE("danger lowers the music and lets the heart beat") {
	Quarry quarry;
	Mixer& mixer = Sound::mixer();
	mixer.set_volume(Mixer::music, 0.5f);
	quarry.wait(0.4, 1);
	CHECK(quarry.heard == "");
	quarry.wait(0.6, 1);
	CHECK(quarry.heard == "heartbeat -3.0 1.00, heartbeat -3.0 1.00, ");
	quarry.wait(3, 1);
	CHECK(mixer.factor(Mixer::music) == doctest::Approx(0.355).epsilon(0.02));  // -9 dB
	CHECK(mixer.volume(Mixer::music) == 0.5f);                                  // the player's own
	quarry.heard.clear();
	quarry.wait(4);
	CHECK(quarry.heard == "");
	CHECK(mixer.factor(Mixer::music) == doctest::Approx(1).epsilon(0.01));
	mixer.set_volume(Mixer::music, 1);
}

TEST_CASE("a module that is not there answers neutrally") {
	Quarry quarry;
	quarry.modules.clear();
	CHECK(quarry.ask<Juice>().run_note("rock") == 1);
	quarry.ask<Juice>().hitstop(1);
	CHECK(quarry.time_scale == 1);
}
