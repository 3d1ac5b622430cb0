#include "entities/juice.h"
#include "engine/sound.h"

#include <doctest/doctest.h>

namespace {
struct Stage : Game {
	std::string heard;
	JuiceModule juice{*this};
	Stage() { modules = {&juice}; }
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
	Stage stage;
	Juice& juice = stage.ask<Juice>();
	juice.slow(0.3f, 0.7f), juice.hitstop(0.1f), juice.hitstop(0), juice.slow(2, 5);
	CHECK(stage.time_scale == 0.05f);
	stage.wait(0.11);
	CHECK(stage.time_scale == 0.3f);
	stage.wait(0.6);
	CHECK(stage.time_scale == 1);
	juice.slow(0.001f, 0.1f);
	CHECK(stage.time_scale == 0.02f);
}

TEST_CASE("quick runs rise and long ones are announced") {
	Stage stage;
	Juice& juice = stage.ask<Juice>();
	double note = 0;
	for (const double expected: {1.0, 1.1225, 1.2599, 1.4983, 1.6818, 2.0, 2.2449, 2.5198, 2.9966, 3.3636, 4.0, 4.0}) {
		note = juice.run_note("harvest", 2);
		CHECK(note == doctest::Approx(expected).epsilon(0.0001));
		stage.wait(0.5);
	}
	stage.wait(1.6);
	CHECK(juice.run_note("harvest", 2) == 1);
	CHECK(stage.heard == "");
	for (int i = 0; i < 5; ++i) CHECK(juice.run_step("rock") == i);
	CHECK(stage.heard == "combo -6.0 1.05, ");
	CHECK(stage.fx.particle_count() == 10);
	CHECK(juice.run_length("rock") == 5);
}

TEST_CASE("danger lowers the music and lets the heart beat") {
	Stage stage;
	Mixer& mixer = Sound::mixer();
	mixer.set_volume(Mixer::music, 0.5f);
	stage.wait(0.4, 1);
	CHECK(stage.heard == "");
	stage.wait(0.6, 1);
	CHECK(stage.heard == "heartbeat -3.0 1.00, heartbeat -3.0 1.00, ");
	stage.wait(3, 1);
	CHECK(mixer.factor(Mixer::music) == doctest::Approx(0.355).epsilon(0.02));  // -9 dB
	CHECK(mixer.volume(Mixer::music) == 0.5f);                                  // the player's own
	stage.heard.clear();
	stage.wait(4);
	CHECK(stage.heard == "");
	CHECK(mixer.factor(Mixer::music) == doctest::Approx(1).epsilon(0.01));
	mixer.set_volume(Mixer::music, 1);
}

TEST_CASE("a module that is not there answers neutrally") {
	Stage stage;
	stage.modules.clear();
	CHECK(stage.ask<Juice>().run_note("rock") == 1);
	stage.ask<Juice>().hitstop(1);
	CHECK(stage.time_scale == 1);
}
