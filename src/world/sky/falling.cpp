#include "world/sky/falling.h"

#include "base/rng.h"
#include "engine/drawing/mesh_kit.h"

#include <cmath>

namespace {
// A particle is a handful of drops or flakes: one drop alone would have to be as thick as a stick to be seen. Most drops
// are hardly there, a few catch the light. drops.glsl tells what their corners carry.
ModelRef threads(int count, float longest, float slant) {
	return std::make_shared<Model>([=](MeshKit& kit) {
		Rng rng(71);
		const auto random = [&](double low, double high) { return float(rng.real(low, high)); };
		for (int i = 0; i < count; ++i) {
			const float x = random(-1.5, 1.5), y = random(-1.2, 1.2), z = random(-1.5, 1.5), clear = random(0, 1);
			const vec3 foot(x, y, z), half(0.003f, 0, 0);
			const vec3 head = foot + random(0.3, 1) * longest * vec3(-slant, 1, 0);
			const size_t first = kit.corners.size();
			kit.quad(foot - half, foot + half, head + half, head - half, {});
			for (size_t j = first; j < kit.corners.size(); ++j) {
				MeshKit::Corner& corner = kit.corners[j];
				const bool up = corner.position.y > foot.y + 0.01f;
				corner.sway = corner.position.x > (up ? head : foot).x ? 1.f : 0.f;
				corner.colour = {up ? 1.f : 0.f, 0, 0, 0.22f + 0.78f * clear * clear};
			}
		}
	});
}
const ModelRef& calm_rain() {
	static const ModelRef model = threads(11, 0.9f, 0.02f);
	return model;
}
const ModelRef& driven_rain() {
	static const ModelRef model = threads(17, 1.25f, 0.62f);
	return model;
}

vec3 around(float angle) { return {std::cos(angle), std::sin(angle), 0}; }

ModelRef flakes() {
	return std::make_shared<Model>([](MeshKit& kit) {
		Rng rng(72);
		const auto random = [&](double low, double high) { return float(rng.real(low, high)); };
		for (int i = 0; i < 7; ++i) {
			const float x = random(-1.3, 1.3), y = random(-1.3, 1.3), z = random(-1, 1), radius = random(0.018, 0.038);
			const vec3 middle(x, y, z);
			const auto rim = [&](int j) { return middle + 1.35f * radius * around(float(j) * PI / 5); };
			for (int j = 0; j < 10; ++j) {  // with fewer corners, one that falls close to the eye is seen to have them
				kit.tri(middle, rim(j), rim(j + 1), {});
				for (size_t k = 1; k < 3; ++k) kit.corners[kit.corners.size() - k].colour.a = 0;  // soft at its rim
			}
		}
	});
}

void draw_leaf(MeshKit& kit, Colour tint = Colour()) {  // folded along its middle
	const vec3 stalk(-0.075f, 0, 0), tip(0.075f, 0, 0);
	for (const float side: {-1.f, 1.f}) {
		const vec3 low(-0.025f, 0.018f, side * 0.042f), high(0.03f, 0.016f, side * 0.034f);
		kit.quad(stalk, low, high, tip, tint);
		kit.quad(tip, high, low, stalk, tint);
	}
}

const ModelRef& leaf() {
	static const ModelRef model = std::make_shared<Model>([](MeshKit& kit) { draw_leaf(kit); });
	return model;
}

// No two have the same tone: some are withered, some turn their pale side to the light.
constexpr const char* TONES[] = {"ffffff", "fff0d0", "ecd8c0", "f8e4cc"};

// What a gust carries together. As the handful turns, each leaf flies in a curve of its own.
const ModelRef& swarm() {
	static const ModelRef model = std::make_shared<Model>([](MeshKit& kit) {
		Rng rng(73);
		const auto random = [&](double low, double high) { return float(rng.real(low, high)); };
		for (int i = 0; i < 9; ++i) {
			const float x = random(-2.6, 2.6), y = random(-0.7, 0.7), z = random(-2.2, 2.2);
			const float yaw = random(0, FULL_TURN), pitch = random(-1.2, 1.2), size = random(0.7, 1.2);
			kit.push(placed({x, y, z}, yawed(yaw) * pitched(pitch) * size));
			draw_leaf(kit, TONES[i % 4]);
			kit.pop();
		}
	});
	return model;
}

// A gust itself is seen by the leaves that it draws along one behind the other, in a long swing: close together at its
// head, scattered at its end.
ModelRef stream() {
	return std::make_shared<Model>([](MeshKit& kit) {
		Rng rng(74);
		const auto random = [&](double low, double high) { return float(rng.real(low, high)); };
		constexpr int LEAVES = 22;
		for (int i = 0; i < LEAVES; ++i) {
			const float behind = std::pow(float(i) / LEAVES, 1.5f), loose = 0.08f + 0.5f * behind;
			const float x = 2.4f - 5.6f * behind, up = 0.55f * std::sin(1.25f * x) + random(-1, 1) * loose;
			const float along = std::atan(0.69f * std::cos(1.25f * x)) + random(-0.7, 0.7), roll = random(0.5, 2.4);
			const float size = random(0.65, 1.15);
			kit.push(placed({x + random(-0.2, 0.2), up, 0}, rolled(along) * pitched(roll) * size));
			draw_leaf(kit, TONES[i % 4]);
			kit.pop();
		}
	});
}

// A gust can be seen itself, as a ribbon of air that rises and falls (see gust.glsl).
void draw_ribbon(MeshKit& kit, vec3 at, float delay) {
	constexpr int STEPS = 72;
	constexpr float PACE = 0.125f;  // tiles from one step to the next
	vec3 side(0, 1, 0);
	for (int i = 0; i < STEPS; ++i) {
		const float from = float(i) / STEPS, to = float(i + 1) / STEPS;
		const float heading = 0.3f * std::cos(7 * to + 9 * delay);
		const vec3 next = at + PACE * vec3(std::cos(heading), std::sin(heading), 0);
		const vec3 next_side(-std::sin(heading), std::cos(heading), 0);
		const float half = 0.042f * std::sin(PI * to);  // wide and faint: a thin one would be a wire
		const size_t first = kit.corners.size();
		kit.quad(at - half * side, next - half * next_side, next + half * next_side, at + half * side, {});
		for (size_t j = first; j < kit.corners.size(); ++j) {
			MeshKit::Corner& corner = kit.corners[j];
			const bool ahead = glm::distance(corner.position, next) < glm::distance(corner.position, at);
			const vec3 off = corner.position - (ahead ? next : at);
			corner.sway = glm::dot(off, ahead ? next_side : side) > 0 ? 1.f : 0.f;
			corner.colour.a = 0.8f * (ahead ? to : from) + delay;
		}
		at = next;
		side = next_side;
	}
}

MaterialRef air() {
	auto made = std::make_shared<Material>("gust", Blend::over);
	made->below_figures = true;  // or it would run across a face
	return made;
}

ModelRef ribbons() {
	return std::make_shared<Model>([](MeshKit& kit) {
		draw_ribbon(kit, {-3.6f, 0, 0}, 0.06f);
		draw_ribbon(kit, {-3.9f, 0.6f, 0}, 0);
		draw_ribbon(kit, {-4.4f, -0.45f, 0}, 0.2f);
	});
}

MaterialRef sprite(float by_night) {
	auto made = std::make_shared<Material>("sprite", Blend::over);
	made->set("by_night", by_night);
	made->set("clear_lens", 1.f);  // a flake right before the eye would be a white disc
	return made;
}

Particles& falling(View& view, const char* name, const ModelRef& piece, const MaterialRef& material, int count,
	float life, vec3 gravity) {
	Particles& made = view.scene.add<Particles>(name, piece, material, false);
	made.way = {.count = count,
		.life = life,
		.box = {22, 0.5f, 18},
		.direction = {0, -1, 0},
		.spread = 8,
		.speed = {0.2f, 1},
		.spin = {-90, 90},
		.gravity = gravity};
	return made;
}

Particles& floating(View& view) {
	const auto square = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}, {});
	});
	auto spark = std::make_shared<Material>("sprite", Blend::add);
	spark->set("round_fade", 1.f);
	Particles& made = view.scene.add<Particles>("motes", square, spark, false);
	made.faces_camera = true;
	made.way = {.life = 7,
		.box = {15, 1.2f, 11},
		.direction = {0.3f, 1, 0.1f},
		.spread = 70,
		.speed = {0.05f, 0.22f},
		.gravity = {0.05f, 0.04f, 0}};
	return made;
}

void emit(Particles& particles, bool on) {
	if (!on && particles.emitting) particles.clear();
	particles.emitting = particles.visible = on;
}
}

Falling::Falling(View& view)
	: rain(falling(
		  view, "rain", calm_rain(), std::make_shared<Material>("drops", Blend::over), 900, 1, {0.6f, -22, 0.4f})),
	  snow(falling(view, "snow", flakes(), sprite(0.55f), 500, 5.5f, {0.12f, -0.08f, 0.06f})),
	  leaves(falling(view, "leaves", leaf(), sprite(0.1f), 60, 5, {3, -0.8f, 1})),
	  gusts(falling(view, "gusts", stream(), sprite(0.25f), 9, 3, vec3(0))),
	  breaths(falling(view, "breaths", ribbons(), air(), 3, 2.4f, vec3(0))),
	  motes(floating(view)) {
	rain.way.spin = snow.way.spin = {0, 0};  // drops fall upright
	snow.faces_camera = gusts.faces_camera = breaths.faces_camera = true;
	breaths.way.spin = {0, 0};
	breaths.way.box = {10, 0.8f, 7};
	breaths.way.direction = {1, 0, 0.12f};
	breaths.way.speed = {0.8f, 1.6f};
	breaths.way.size = {0.75f, 1.2f};
	breaths.way.colours = {{0, {0, 1, 1, 1}}, {1, {1, 1, 1, 1}}};
	gusts.way.box = {11, 1, 7};
	gusts.way.direction = {1, 0, 0.12f};
	gusts.way.speed = {4, 6.5f};
	gusts.way.size = {0.8f, 1.25f};
	// Flakes sink, and are below the eye from the beginning.
	snow.way.box.y = 4.5f;
	snow.way.speed = {1.1f, 1.9f};
	snow.way.colours = {{0, {1, 1, 1, 0}}, {0.12f, {1, 1, 1, 0.9f}}, {1, {1, 1, 1, 0.9f}}};
}

// Rain falls upright, a storm drives it before itself. Wind alone is seen by what it carries.
void Falling::enter(bool outdoors, Weather today, Season now) {
	outdoor = outdoors;
	weather = today;
	season = now;
	const bool storm = weather == Weather::storm, windy = weather == Weather::wind;
	rain.model = storm ? driven_rain() : calm_rain();
	rain.way.gravity = storm ? vec3(13, -22, 1) : vec3(0.6f, -22, 0.4f);
	rain.way.colours = {{0, {0.84f, 0.91f, 0.97f, storm ? 0.22f : 0.26f}}};
	rain.way.size = {0.7f, 1.35f};  // or one would see the same handful again and again
	leaves.model = windy ? swarm() : leaf();
	leaves.way.count = windy ? 60 : 18;
	leaves.way.spin = windy ? vec2(-50, 50) : vec2(-90, 90);
	emit(rain, outdoor && is_wet(weather));
	snow.clear();  // those of the last map stay there: see step()
	emit(snow, outdoor && weather == Weather::snow);
	emit(leaves, outdoor && (windy || season == Season::fall));
	emit(gusts, outdoor && windy);
	emit(breaths, outdoor && weather == Weather::wind);
	leaves.way.colours = {{0, season == Season::spring ? "e8b0c0" : "d9a441"}};
	constexpr const char* GUSTS[] = {"f0b4c6", "a3bd58", "dc8434", "eef3fa"};  // petals, green leaves, red ones, snow
	static_assert(std::size(GUSTS) == count_of<Season>());
	const Colour blown = GUSTS[int(season)];
	gusts.way.colours = {{0, blown.faded(0)}, {0.15f, blown}, {0.8f, blown}, {1, blown.faded(0)}};
}

// Dust in the sun; on warm nights fireflies, each of which blinks twice.
void Falling::show_hour(float night) {
	const bool fair = outdoor && season != Season::winter && (weather == Weather::sun || weather == Weather::wind);
	const bool fireflies = night > 0.55f && (season == Season::spring || season == Season::summer);
	emit(motes, fair && (night < 0.3f || fireflies));
	if (!motes.emitting) return;
	const float size = fireflies ? 0.21f : 0.07f;
	motes.way.size = {size * 0.6f, size * 1.4f};
	if (fireflies) {
		motes.way.count = 24;
		motes.way.colours = {{0, {0.9f, 1, 0.4f, 0}}, {0.2f, {1.4f, 1.6f, 0.5f, 1}}, {0.35f, {0.6f, 0.8f, 0.2f, 0.15f}},
			{0.5f, {1.4f, 1.6f, 0.5f, 1}}, {0.7f, {0.6f, 0.8f, 0.2f, 0.2f}}, {1, {0.9f, 1, 0.4f, 0}}};
	} else {
		motes.way.count = 46;
		const Colour dust(1, 0.95f, 0.8f);
		motes.way.colours = {
			{0, dust.faded(0)}, {0.25f, dust.faded(0.55f)}, {0.75f, dust.faded(0.55f)}, {1, dust.faded(0)}};
	}
}

void Falling::follow(vec3 focus) {
	rain.position = focus + vec3(0, 12, 0);
	snow.position = focus + vec3(0, 7, 0);
	leaves.position = focus + vec3(-11, 6, -3);  // or the wind would carry them past before they are low enough
	gusts.position = focus + vec3(-7, 1.6f, 0);
	breaths.position = focus + vec3(-2, 2.6f, 0);
	motes.position = focus + vec3(0, 1, 0);
}

void Falling::step(float seconds) {
	if (snow.emitting && snow.size() == 0)  // it has been snowing for long
		for (float time = 0; time < snow.way.life; time += 0.25f) snow.step(0.25f);
	for (Particles* particles: {&rain, &snow, &leaves, &gusts, &breaths, &motes}) particles->step(seconds);
}
