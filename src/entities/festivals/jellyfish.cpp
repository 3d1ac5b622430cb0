// The night of the jellyfish: lanterns down, and then the sea is lit.
#include "api/animals.h"
#include "api/sounds.h"
#include "engine/drawing/mesh_kit.h"
#include "engine/drawing/shapes.h"
#include "engine/drawing/view.h"
#include "entities/festivals/festivals.h"
#include "rules/festivals/contests.h"
#include "world/creatures/motion.h"

namespace {
constexpr int MANY = 22;

// What the jellyfish throw on the people at the shore, as long as this lives, and on the water around each of them.
class SeaGlow {
public:
	explicit SeaGlow(View&);
	~SeaGlow();
	SeaGlow(const SeaGlow&) = delete;
	void shine(float part, float time);  // how many of them are there, of 1; seconds
	static Shape& around(Object& jelly, Colour);
	static Shape& far_below(Object& scene, vec3 shore);  // of those who stay down there, too

private:
	View& view;
	const DistantLight before, moon;
	const float ambient, exposure;
};

// They come up on both sides of the pier, the first to its right.
class Shoal {
public:
	Shoal(Game& whole, vec3 middle_of_shore)
		: game(whole),
		  shore(middle_of_shore),
		  others(SeaGlow::far_below(*game.entities, shore)) {}
	float part() const { return float(all.size()) / MANY; }
	void grow(int wanted);
	void swim(float time, float passed);

private:
	struct Jelly {
		vec3 home;
		Ref<Creature> body;
		Ref<CreatureMotion> motion;
		Ref<Shape> light;
	};
	vec3 free_water();

	Game& game;
	const vec3 shore;
	std::vector<Jelly> all;
	Ref<Shape> others;
	Rng rng = Rng(text_hash("jellyfish"));
};

// They leave each other room.
vec3 Shoal::free_water() {
	vec3 at = shore + vec3(4, 0, 5);
	const auto close = [&](const Jelly& other) { return glm::distance(other.home, at) < 1.45f; };
	for (int tries = 0; tries < 30 && std::any_of(all.begin(), all.end(), close); ++tries) {
		const float across = float(all.size() % 2 ? rng.real(-8, -1.7) : rng.real(2.9, 9));
		at = shore + vec3(across, 0, float(rng.real(3, 9.5)));
	}
	return at;
}

void Shoal::grow(int wanted) {
	constexpr std::string_view COLOURS[] = {"9ad0ff", "c8a8ff", "a8ffd8"};
	while (int(all.size()) < wanted && game.entities) {
		const size_t i = all.size();
		const vec3 home = free_water();
		auto& body = game.entities->add<Creature>("moon_jelly", ModelParams{.c = std::string(COLOURS[i % 3])});
		body.scale = vec3(float(rng.real(0.95, 1.6)));
		body.avatar.shadow = false;
		body.shade.visible = false;
		auto& light = SeaGlow::around(*game.entities, COLOURS[i % 3]);
		all.push_back({home, body, body.add<CreatureMotion>(body), light});
		if (i < 6) game.sfx("sparkle", -14, 0.7 + 0.09 * double(i));
	}
}

// Each beat of the bell carries it on, its arms trailing behind; between them it sinks back a little, and the current takes
// them all.
void Shoal::swim(float time, float passed) {
	constexpr float DEEP = -0.1f, LEANS = 0.75f;
	if (others) others->own.a = part();
	for (size_t i = 0; i < all.size(); ++i) {
		Jelly& one = all[i];
		if (!one.body) continue;
		const auto phase = float(i);
		const float way = 0.5f * time + phase + 0.22f * std::sin(2 * time + phase);
		const vec2 course(std::cos(way), std::sin(way));
		const vec3 bell = one.home + vec3(0.32f * course.x + 0.5f * std::sin(0.2f * time),
										 DEEP + 0.05f * std::sin(2 * time + phase), 0.26f * course.y - 0.12f * time);
		one.body->rotation = {LEANS, std::atan2(-course.y, course.x), 0};
		one.body->position += bell - one.body->to_world({0, 0.5f, 0});
		if (one.light) one.light->position = {bell.x, 0.02f, bell.z};
		one.motion->advance(passed);
	}
}
}

Task<> FestivalsModule::jellyfish() {
	constexpr float SHOWN = 12, ALONE = 2.5f;  // seconds
	game.ask<Animals>().get_off();
	const Hold still = game.holds.hold("jellyfish"), hud = game.ui->hud_away.hold("jellyfish");
	const Tile pier = anchor();
	const auto sight = game.look_at({.places = {pier + Tile{1, 3}}, .tiles = 13, .seconds = 2.5f, .beyond = true});
	co_await put_out_lanterns();
	game.ask<Music>().play("jelly", 3);
	game.sfx("bubble", -10, 0.6);
	Shoal shoal(game, middle(pier));
	SeaGlow glow(game.view);
	for (float time = 0; time < SHOWN;) {
		const auto passed = float((co_await next_frame()).world);
		time += passed;
		glow.shine(shoal.part(), time);
		// One, and after a while all the others.
		shoal.grow(time < ALONE ? 1 : std::min(MANY, 1 + int((time - ALONE) * 7)));
		shoal.swim(time, passed);
	}
	co_await game.ui->say("@{festivals.jellies.1}");
	Contests::watched(*game.state);
}

// They are turned down, and only glimmer.
Task<> FestivalsModule::put_out_lanterns() {
	constexpr float SLOWLY = 1.4f, DOWN = 0.45f;
	game.ask<Music>().stop(SLOWLY);
	for (float time = 0; time < SLOWLY;) {
		time += float((co_await next_frame()).world);
		lamps_out(DOWN * std::min(1.f, time / SLOWLY));
	}
}

SeaGlow::SeaGlow(View& of)
	: view(of),
	  before(of.fill),
	  moon(of.sun),
	  ambient(of.ambient_energy),
	  exposure(of.tone.exposure) {}
SeaGlow::~SeaGlow() {
	view.fill = before;
	view.sun = moon;
	view.ambient_energy = ambient;
	view.tone.exposure = exposure;
}

void SeaGlow::shine(float part, float time) {
	// The sea lies in the south, and what shines in it does so from below: on chins and brims, and on the posts of the pier.
	view.fill.direction = glm::normalize(vec3(-0.3f + 0.15f * std::sin(0.4f * time), 0.42f, -1));
	view.fill.colour = Colour("58b4ff").mixed("a878ff", 0.5f + 0.5f * std::sin(0.7f * time));
	view.fill.energy = glm::mix(before.energy, 1.1f + 0.08f * std::sin(1.9f * time), part);
	view.sun.energy = moon.energy * (1 - 0.6f * part);
	view.ambient_energy = ambient * (1 - 0.45f * part);
	view.tone.exposure = exposure * (1 - 0.34f * part);  // darker, so that what shines stands out
}

static const ModelRef& square() {
	static const ModelRef made = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-0.5f, 0, 0.5f}, {0.5f, 0, 0.5f}, {0.5f, 0, -0.5f}, {-0.5f, 0, -0.5f}, {});
	});
	return made;
}

// It lies on the water, and stays there while the jellyfish rises and sinks.
Shape& SeaGlow::around(Object& jelly, Colour colour) {
	constexpr float WIDE = 3.4f;
	static const auto light = std::make_shared<Material>("sea_light", Blend::add, 3);
	Shape& patch = jelly.add<Shape>("light", square(), light, false);
	patch.scale = vec3(WIDE, 1, WIDE);
	patch.own = {colour.r, colour.g, colour.b, 0.66f};
	return patch;
}

// As far as the camera sees from the pier.
Shape& SeaGlow::far_below(Object& scene, vec3 shore) {
	constexpr vec2 SIZE(56, 22);
	static const auto light = std::make_shared<Material>("sea_swarm", Blend::add, 3);
	Shape& lights = scene.add<Shape>("swarm", square(), light, false);
	lights.position = shore + vec3(0, 0.01f, SIZE.y / 2 - 2);
	lights.scale = {SIZE.x, 1, SIZE.y};
	lights.own.a = 0;
	return lights;
}
