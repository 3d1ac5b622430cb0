#pragma once
// A geode under the hammer: it drops in, cracks, glows, and bursts into what it hid.
//
//   stage.put("omni_geode", GLOW, seed);
//   stage.strike(0), stage.strike(1), stage.strike(2);
//   stage.crack_all(), stage.flicker();
//   stage.burst("prismatic_shard", COLOUR, 3);
#include "api/ui.h"
#include "base/rng.h"
#include "engine/ui/ui.h"

class GeodeStage : public UI::Fluent<GeodeStage> {
public:
	explicit GeodeStage(GameUI& of) : ui(of) { min_size = {420, 320}; }
	void put(std::string geode, Colour glow, uint64_t seed);
	void strike(int hit);  // 0 to 2
	void crack_all();
	void flicker() {
		flick = 1;
		shake = 0.35f;
	}
	void burst(std::string prize, Colour, int rarity);

	const char* kind() const override { return "geode"; }
	void frame(double seconds) override;
	void draw(UI::Canvas&) override;

private:
	struct Shard {
		vec2 at, speed;
		float life, size;
		Colour colour;
		float age = 0;
	};
	void throw_shards(int count, float from, vec2 speeds, float lift, vec2 lives, vec2 sizes, Colour);
	void draw_glow(UI::Canvas&) const;
	void draw_geode(UI::Canvas&, vec2 jolt) const;
	void draw_prize(UI::Canvas&, vec2 jolt) const;
	void draw_shards(UI::Canvas&) const;
	float unit() const { return 0.9f * std::min(size.x, size.y); }

	GameUI& ui;
	Rng rng{1};
	std::string geode, prize;
	Colour glow, tint;
	std::vector<std::vector<vec2>> cracks;  // from the middle outward, in parts of the geode's side
	std::vector<Shard> shards;
	size_t open_cracks = 0;
	int rarity = 0;
	float light = 0, squash = 0, shake = 0, drop = 0, flick = 0;
	float clock = 0, since = 0;  // seconds; since the burst
	bool opened = false;
};
