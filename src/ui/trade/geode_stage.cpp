#include "ui/trade/geode_stage.h"

using namespace UI;

constexpr Colour DUST = "8a7a66", RUBBLE = "9a8a74";

static vec2 way(float angle) { return {std::cos(angle), std::sin(angle)}; }

void GeodeStage::put(std::string id, Colour colour, uint64_t seed) {
	geode = std::move(id);
	glow = colour;
	prize.clear();
	rng = Rng(seed);
	opened = false;
	light = since = squash = shake = flick = 0;
	drop = 1;
	open_cracks = 0;
	shards.clear();
	cracks.clear();
	for (int i = 0; i < 7; ++i) {
		std::vector<vec2> crack{vec2(0)};
		float angle = float(rng.real(0, 2 * PI)), radius = 0;
		while (radius < 0.48f) {
			radius += float(rng.real(0.07, 0.13));
			angle += float(rng.real(-0.5, 0.5));
			crack.push_back(way(angle) * radius);
		}
		cracks.push_back(std::move(crack));
	}
}

void GeodeStage::throw_shards(int count, float from, vec2 speeds, float lift, vec2 lives, vec2 sizes, Colour colour) {
	const auto between = [&](vec2 range) { return float(rng.real(range.x, range.y)); };
	for (int i = 0; i < count; ++i) {
		const vec2 out = way(float(rng.real(0, 2 * PI)));
		const vec2 speed = (out - vec2(0, lift)) * between(speeds);
		const float life = between(lives), wide = between(sizes);
		shards.push_back({out * from, speed, life, wide, colour});
	}
}

void GeodeStage::strike(int hit) {
	constexpr size_t shown[] = {2, 4, 7};
	constexpr float lights[] = {0.15f, 0.4f, 0.75f};
	squash = 1;
	shake = 0.6f + 0.25f * float(hit);
	open_cracks = shown[hit];
	light = lights[hit];
	throw_shards(
		6 + 4 * hit, 0.2f, {0.5f, 1.4f}, 0.8f, {0.6f, 0.6f}, {0.012f, 0.03f}, DUST.mixed(glow, 0.2f * float(hit)));
}

void GeodeStage::crack_all() {
	open_cracks = cracks.size();
	light = 0.9f;
}

void GeodeStage::burst(std::string id, Colour colour, int how_rare) {
	prize = std::move(id);
	tint = colour;
	rarity = how_rare;
	opened = true;
	since = 0;
	shake = 1;
	const int count = 28 + 14 * rarity, bright = (count + 2) / 3;
	const vec2 speeds = vec2(0.6f, 2.2f) * (1 + 0.2f * float(rarity));
	throw_shards(bright, 0, speeds, 0.3f, {0.6f, 1.1f}, {0.015f, 0.04f}, tint);
	throw_shards(count - bright, 0, speeds, 0.3f, {0.6f, 1.1f}, {0.015f, 0.04f}, RUBBLE);
}

void GeodeStage::frame(double seconds) {
	const float time = float(seconds);
	const auto fall = [time](float& value, float pace) { value = std::max(0.f, value - pace * time); };
	clock += time;
	fall(squash, 7);
	fall(shake, 3.5f);
	fall(flick, 2.5f);
	fall(drop, 4.5f);
	if (opened) since += time;
	for (Shard& each: shards) {
		each.age += time;
		each.speed.y += 3.2f * time;
		each.at += each.speed * time;
	}
	std::erase_if(shards, [](const Shard& each) { return each.age >= each.life; });
}

// ---- looks
void GeodeStage::draw(Canvas& canvas) {
	const vec2 jolt = vec2(std::sin(71 * clock), std::cos(53 * clock)) * shake * 6.f;
	draw_glow(canvas);
	if (opened) draw_prize(canvas, jolt);
	else draw_geode(canvas, jolt);
	draw_shards(canvas);
}

void GeodeStage::draw_glow(Canvas& canvas) const {
	const float u = unit(), reach = u * 0.62f;
	const float strength = (0.18f + 0.25f * light + 0.2f * flick) * (opened ? 1.f : 0.7f);
	const vec2 middle = size * 0.5f + vec2(0, 0.06f * u);
	const Colour colour = opened ? tint : glow;
	canvas.gradient({middle - reach, vec2(2 * reach)},
		{.stops = {{0, colour.faded(strength)}, {0.45f, colour.faded(strength * 0.5f)}, {1, colour.faded(0)}},
			.from = vec2(0.5f),
			.to = {1, 0.5f},
			.round = true});
}

void GeodeStage::draw_geode(Canvas& canvas, vec2 jolt) const {
	const float u = unit(), side = 0.62f * u;
	const float bounce = std::abs(std::sin(drop * 1.5f * PI)) * drop * 0.35f * u;
	const vec2 middle = size * 0.5f + jolt + vec2(0, squash * side * 0.06f - bounce);
	const vec2 shape(1 + 0.12f * squash, 1 - 0.12f * squash);
	const Area place{middle - shape * side * 0.5f, shape * side};
	if (const Art art = ui.icon(geode)) canvas.picture(art, place);
	else canvas.disc(middle, side * 0.4f, DUST);

	const float heat = std::clamp(light + 0.5f * flick, 0.f, 1.f);
	for (size_t i = 0; i < std::min(open_cracks, cracks.size()); ++i) {
		std::vector<vec2> line;
		for (const vec2 point: cracks[i]) line.push_back(middle + point * side * shape * 0.62f);
		canvas.line(line, 9, glow.faded(0.25f * heat));
		canvas.line(line, 3, glow.lightened(0.4f).faded(0.9f * heat));
		canvas.line(line, 1.6f, Colour(0.12f, 0.09f, 0.07f, 0.9f * (1 - 0.7f * heat)));
	}
}

void GeodeStage::draw_prize(Canvas& canvas, vec2 jolt) const {
	const float u = unit();
	const vec2 middle = size * 0.5f;
	const int rays = rarity >= 2 ? 12 + 4 * rarity : 0;
	for (int i = 0; i < rays; ++i) {
		const float angle = since * (0.5f + 0.15f * float(rarity)) + 2 * PI * float(i) / float(rays);
		const float tip = u * (0.42f + 0.06f * std::sin(3 * clock + float(i)));
		const vec2 corners[] = {middle, middle + way(angle - 0.07f) * 0.12f * u, middle + way(angle) * tip,
			middle + way(angle + 0.07f) * 0.12f * u};
		canvas.polygon(corners, tint.faded(0.16f * std::min(1.f, 3 * since)));
	}
	if (const float flash = 0.8f * (1 - 4 * since); flash > 0)
		canvas.disc(middle, u * (0.2f + 1.2f * since), Colour(1, 1, 1, flash));
	const float grown = 1 + std::exp(-7 * since) * std::sin(18 * since - PI / 2);
	const float side = 0.42f * u * grown;
	const vec2 at = middle + jolt * 0.4f - vec2(0, 4 * std::sin(2.2f * clock));
	if (const Art art = ui.icon(prize)) canvas.picture(art, {at - side * 0.5f, vec2(side)});
	else canvas.disc(at, side * 0.4f, tint);
}

void GeodeStage::draw_shards(Canvas& canvas) const {
	const float u = unit();
	for (const Shard& each: shards) {
		const float left = 1 - each.age / each.life;
		canvas.disc(size * 0.5f + each.at * 0.5f * u, u * each.size * (0.6f + 0.4f * left), each.colour.faded(left));
	}
}
