/*
 * Turns the state and events of a fight into what moves on the panel, and only reads the fight.
 * advance() belongs after each step of the fight, once: it reacts to whatever stands in
 * fight.events, so a second call would repeat the effects and a skipped one lose them. Events come
 * before the pose, because landing and escaping note where the outro starts. After that the
 * flashes, the crank, the bubbles and the particles move on.
 */
#include "entities/fishing/reel_effects.h"

#include <cmath>

constexpr size_t MOST_PARTICLES = 240;
constexpr float ESCAPE_SWIM = 0.45f;  // seconds
constexpr Colour PALE = "fbf1d6", GOLD = "e8b04b", WATER = "6db3d8";

ReelEffects::ReelEffects(const Fight& of, uint64_t seed) : fight(of), chance(seed * 7919 + 101) {
	// Set here so that fish and bar stand in their places before the first advance().
	fish.at.y = float(fight.fish_center());
	bar_top = float(fight.reel.bar_pos);
	splash(fish.at - vec2(0, 8), 8, 150);
	for (int i = 0; i < 5; ++i) add_bubble({between(6, 40), between(80, 540)});
}

void ReelEffects::advance(float seconds) {
	for (const Reel::Event each: fight.events) react(each);
	pose();
	fade(seconds);
	turn_crank(seconds);
	bubble(seconds);
	drift(seconds);
}

// ---- what happens
void ReelEffects::react(Reel::Event what) {
	const Reel& reel = fight.reel;
	const vec2 at = fish_place(), chest(MIDDLE, reel.treasure_center());
	switch (what) {
	case Reel::enter:
		bar_flash = 1;
		ring(at, {1, 1, 0.9f, 0.9f}, 8, 30, 0.32f);
		return sparkle(at, 3, 16, PALE);
	case Reel::leave: return splash(at, 5, 110);
	// A harder bounce throws more drops, and faster: an impact of 5 gives 9 drops at up to 100.
	case Reel::bounce: return splash({MIDDLE, 562}, 4 + int(reel.impact), 40 + 12 * float(reel.impact));
	case Reel::treasure_show:
		ring(chest, GOLD.faded(0.9f), 6, 26, 0.35f);
		for (int i = 0; i < 4; ++i) add_bubble(chest + scattered(8, 5) + vec2(0, 1));
		return;
	case Reel::treasure:
		chest_flight = 0;
		chest_from = chest;
		sparkle(chest, 9, 26, GOLD);
		ring(chest, {1, 0.9f, 0.5f, 0.95f}, 8, 38, 0.4f);
		return words.push_back({chest - vec2(0, 26)});
	case Reel::landed:
		// react() runs before pose(), so fish.at is still the place last shown, sway and jitter
		// included, and the outro begins without a jump.
		outro_from = fish.at;
		panel_flash = meter_flash = 1;
		start_shake(0.25f, 2);
		ring(at, {1, 0.95f, 0.7f}, 10, 54, 0.45f);
		sparkle(at, 7, 24, GOLD);
		if (reel.perfect) banner = 0;
		return;
	case Reel::escaped:
		outro_from = fish.at;
		escapes = at.y < float(Reel::TRACK) / 2 ? 1.f : -1.f;  // where there is more room
		meter_flash = -1;
		start_shake(0.5f, 3.5f);
		for (int i = 0; i < 6; ++i) add_bubble(at + scattered(10, 8));
	}
}

// The longer time and the stronger one of two count.
void ReelEffects::start_shake(float seconds, float wanted) {
	// The strength isn't set back when a shake ends, so the old one counts only while time is
	// left. With 0.4 seconds left at 2, a call for 0.2 at 3.5 gives 0.4 at 3.5.
	strength = shaking > 0 ? std::max(strength, wanted) : wanted;
	shaking = std::max(shaking, seconds);
}

// ---- the fish
void ReelEffects::pose() {
	const Reel& reel = fight.reel;
	bar_top = float(fight.bar_top());
	if (fight.state == Fight::outro) {
		if (reel.caught) return pose_catch(std::min(fight.since / Fight::OUTRO, 1.f));
		return pose_escape(std::min(fight.since / ESCAPE_SWIM, 1.f));
	}
	fish = {.at = vec2(MIDDLE + 2 * std::sin(2.3f * fight.clock), fight.fish_center()) + fish_jitter};
	// The nose follows the speed and stops at 0.45, which is reached at a speed of 7.5.
	fish.turn = std::clamp(-0.06f * float(reel.fish_speed), -0.45f, 0.45f);
	if (fight.state == Fight::play && !reel.in_bar) fish.turn += 0.16f * std::sin(19 * fight.clock);
}

// It swells, and leaps out of the water to the player.
void ReelEffects::pose_catch(float part) {
	constexpr float SWELLS = 0.28f;
	if (part < SWELLS) {
		const float way = part / SWELLS;
		// Ends at scale 1.6 and turn 0, just where the second part takes over.
		fish = {outro_from, 1 + 0.6f * std::sin(way * PI / 2), 0.14f * std::sin(4 * PI * way)};
		return;
	}
	const float way = (part - SWELLS) / (1 - SWELLS), eased = 1 - std::pow(1 - way, 2.2f);
	const vec2 bend(-7, std::min(outro_from.y, 260.f) - 170), end(63, -170);
	// Three mixes make a curve that leaves toward `bend` and arrives at `end` without touching
	// `bend` itself.
	fish.at = glm::mix(glm::mix(outro_from, bend, eased), glm::mix(bend, end, eased), eased);
	fish.scale = 1.6f - 0.3f * way;
	fish.turn = 0.9f * eased + 0.1f * std::sin(3 * PI * way);
	// Opaque for three quarters of the leap, then fading to nothing in the last one.
	fish.opacity = std::min(1.f, (1 - way) * 4);
	// The flag is touched only once the fish is above the surface, so the splash comes then, and
	// once.
	if (fish.at.y < 1 && !std::exchange(splashed, true)) splash({fish.at.x, -1}, 14, 230);
}

void ReelEffects::pose_escape(float part) {
	// The square lets it gather speed: halfway through the time it has swum 47.5 of 190.
	const vec2 way(4 * std::sin(3 * PI * part), escapes * 190 * part * part);
	fish = {outro_from + way, 1 - 0.35f * part, -0.7f * escapes, 1 - part};
}

// ---- frames
void ReelEffects::fade(float seconds) {
	const bool plays = fight.state == Fight::play, inside = fight.reel.in_bar;
	// Works from both sides and stops at zero without passing it, which meter_flash needs, as it
	// may be -1. `length` is the time from 1 to 0.
	const auto toward_zero = [&](float& value, float length) {
		value -= std::clamp(value, -seconds / length, seconds / length);
	};
	toward_zero(shaking, 1);
	// Full strength until the last 0.4 seconds, then dying away. The shake of 0.25 seconds on
	// landing therefore starts at no more than 0.625 of its strength.
	const float reach = strength * std::min(shaking / 0.4f, 1.f);
	shake = scattered(reach, reach);
	fish_jitter = plays && inside ? scattered(1.1f, 1.1f) : vec2(0);
	bar_jitter = plays && !inside ? scattered(1.6f, 1.6f) : vec2(0);
	chest_jitter = plays && fight.reel.treasure_in_bar ? scattered(1.2f, 1.2f) : vec2(0);
	toward_zero(panel_flash, 0.4f);
	toward_zero(bar_flash, 0.3f);
	toward_zero(meter_flash, 0.5f);
	// Closes the same share of the gap in the same time at any frame rate: about half of it in
	// 0.05 seconds. The crank's speed follows in this way too.
	meter += (float(fight.reel.progress) - meter) * (1 - std::exp(-14 * seconds));
	if (chest_flight >= 0) chest_flight += seconds;
	if (banner >= 0) banner += seconds;
	// About 14 sparkles a second on average: a frame of 0.02 seconds has a chance of 0.28.
	if (banner >= 0 && banner < 0.9f && chance.chance(14 * double(seconds)))
		sparkle(vec2(37.5f, -46) + scattered(110, 30), 1, 4, PALE);
	// Only for a player who hasn't pulled half a second into play. It comes within a third of a
	// second and goes in half that time.
	const bool wanted = plays && fight.since > 0.5f && !fight.held && !fight.pulled;
	hint = std::clamp(hint + (wanted ? 3 : -6) * seconds, 0.f, 1.f);
}

void ReelEffects::turn_crank(float seconds) {
	const Reel& reel = fight.reel;
	const float off = float(std::abs(reel.fish_center() - reel.bar_center()));
	float wanted = fight.state == Fight::outro && reel.caught ? 24.f : 0.f;
	// Outside the bar the crank runs backward, faster the farther the fish is from the bar's
	// centre: -36 * PI / 200 = -0.57 at no distance, -1.13 at 100. The lower bound of 10 keeps the
	// divisor above zero and the speed within -11.3.
	if (fight.state == Fight::play) wanted = reel.in_bar ? 14 : -36 * PI / std::max(10.f, 200 - off);
	crank_speed += (wanted - crank_speed) * (1 - std::exp(-9 * seconds));
	crank = std::fmod(crank + crank_speed * seconds, 2 * PI);
}

void ReelEffects::bubble(float seconds) {
	next_bubble -= seconds;
	next_trail -= seconds;
	if (next_bubble <= 0) {
		next_bubble = between(0.22f, 0.55f);
		add_bubble({between(5, 41), 556});
	}
	// next_trail runs on below zero while the fish is slow, so a fast one leaves its first bubble
	// at once and then one about every 0.07 seconds.
	if (fight.state != Fight::play || std::abs(fight.reel.fish_speed) <= 3 || next_trail > 0) return;
	next_trail = 0.07f;
	add_bubble(fish_place() + vec2(10 + between(-3, 3), 0));
}

void ReelEffects::drift(float seconds) {
	for (Particle& one: particles) {
		one.age += seconds;
		// y grows downward, so falling adds to it.
		if (one.kind == Particle::drop) one.speed.y += 760 * seconds;
		// Set rather than added to, so a bubble sways about its path; the phase keeps them out of
		// step.
		if (one.kind == Particle::bubble) one.speed.x = 9 * std::sin(7 * one.age + one.phase);
		// A twentieth of the speed is left after a second, however many frames that takes.
		if (one.kind == Particle::spark) one.speed *= std::pow(0.05f, seconds);
		one.at += one.speed * seconds;
	}
	// Bubbles also end at the surface, where y is 0.
	std::erase_if(particles,
		[](const Particle& one) { return one.age >= one.life || (one.kind == Particle::bubble && one.at.y < 0); });
	for (Word& word: words) word.age += seconds;
	std::erase_if(words, [](const Word& word) { return word.age >= 0.9f; });
}

// ---- little things
void ReelEffects::add(Particle one) {
	// Beyond the limit new particles are dropped, and those already there live on.
	if (particles.size() < MOST_PARTICLES) particles.push_back(one);
}

void ReelEffects::splash(vec2 at, int count, float speed) {
	for (int i = 0; i < count; ++i) {
		// The angle is measured from straight up, so drops leave in a fan of 0.9 radians to either
		// side.
		const float angle = between(-0.9f, 0.9f), fast = speed * between(0.5f, 1);
		const vec2 from = at + vec2(between(-6, 6), 0);
		const float white = between(0.2f, 0.7f), life = between(0.35f, 0.6f);
		add({Particle::drop, from, vec2(std::sin(angle), -std::cos(angle)) * fast, life, between(1.6f, 3.2f), 0,
			WATER.lightened(white)});
	}
}

void ReelEffects::add_bubble(vec2 at) {
	// At most 52 * 6 = 312 units of climb, so a bubble from the ground at 556 fades before it
	// reaches the surface.
	const float speed = between(26, 52), life = between(2.5f, 6), radius = between(1.4f, 3);
	add({Particle::bubble, at, {0, -speed}, life, radius, 0, {}, between(0, 2 * PI)});
}

void ReelEffects::sparkle(vec2 at, int count, float radius, Colour colour) {
	for (int i = 0; i < count; ++i) {
		// With the drag in drift() a spark covers at most about a third of its first speed: for a
		// radius of 24 that speed is 36 to 96, and the way no more than 12 to 32.
		const float angle = between(0, 2 * PI), fast = radius * between(1.5f, 4);
		const vec2 speed = vec2(std::cos(angle), std::sin(angle)) * fast;
		const float life = between(0.4f, 0.75f), size = between(3, 5.5f);
		add({Particle::spark, at + speed * 0.05f, speed, life, size, 0, colour, between(0, 2 * PI)});
	}
}

void ReelEffects::ring(vec2 at, Colour colour, float from, float to, float life) {
	// drift() only ages a ring: it has no speed, and both its radii stay as given here.
	add({Particle::ring, at, vec2(0), life, from, to, colour});
}
