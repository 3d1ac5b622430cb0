#include "audio/sfx.h"

#include "audio/sfx_kit.h"

#include "base/log.h"

#include <cmath>

std::vector<Sfx::Effect> Sfx::make() {
	Rng rng(4242);
	std::vector<Effect> effects;
	effects.reserve(SFX_RECIPES.size());
	for (const SfxRecipe& recipe: SFX_RECIPES) {
		SfxKit kit(recipe.seconds, rng);
		recipe.make(kit);
		effects.push_back({recipe.name, Synth::finish(std::move(kit.out), 0.001, 0.008), recipe.level, recipe.varies});
	}
	return effects;
}

const std::vector<Sfx::Effect>& Sfx::all() {
	static const std::vector<Effect> effects = make();
	return effects;
}

const Sfx::Effect* Sfx::find(std::string_view sound) {
	for (const Effect& effect: all())
		if (effect.name == sound) return &effect;
	return nullptr;
}

static float linear(float db) { return std::pow(10.f, db / 20); }

Sfx::Sfx(Mixer& of) : mixer(of), rng(random_seed()) { all(); }

Sfx::~Sfx() {
	const auto lock = mixer.lock();
	for (int voice = 0; voice < Mixer::EFFECTS; ++voice) mixer.stop(Mixer::FIRST_EFFECT + voice);
}

// The first silent one after the last that was taken; when all sound, the one whose turn it is.
int Sfx::free_voice() {
	int chosen = next;
	for (int i = 0; i < Mixer::EFFECTS; ++i) {
		const int voice = (next + i) % Mixer::EFFECTS;
		if (mixer.sounds(Mixer::FIRST_EFFECT + voice)) continue;
		chosen = voice;
		break;
	}
	next = (chosen + 1) % Mixer::EFFECTS;
	return chosen;
}

void Sfx::play(std::string_view sound, float volume_db, double pitch) {
	const Effect* effect = find(sound);
	if (!effect) {
		Log::warn("Sfx: unknown sound '{}'", sound);
		return;
	}
	if (told) told(sound);
	if (effect->varies && std::abs(pitch - 1) < 0.00001) pitch = rng.real(0.95, 1.05);

	const auto lock = mixer.lock();
	const int voice = free_voice();
	const float gain = effect->sample.norm * effect->level * linear(volume_db);
	mixer.start(
		Mixer::FIRST_EFFECT + voice, {.samples = effect->sample.data, .gain = gain, .rate = std::max(0.05, pitch)});
}
