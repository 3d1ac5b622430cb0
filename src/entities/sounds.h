#pragma once
// See api/sounds.h. The work is done in audio/, which knows no game.
#include "api/sounds.h"
#include "audio/music_box.h"
#include "audio/sfx.h"

class MusicModule : public Module, public Music {
public:
	using Module::Module;
	void play(const std::string& track, double fade) override { box.play(track, fade); }
	void stop(double fade) override { box.stop(fade); }
	std::string current() const override { return box.current(); }

private:
	MusicBox box{Sound::mixer()};
};

class SoundModule : public Module, public Sounds {
public:
	using Module::Module;
	void play(std::string_view effect, float volume_db, double pitch) override {
		effects.play(effect, volume_db, pitch);
	}

private:
	Sfx effects{Sound::mixer()};
};
