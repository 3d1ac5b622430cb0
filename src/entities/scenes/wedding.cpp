#include "entities/scenes/wedding.h"

#include "base/ground.h"
#include "data/villagers.h"
#include "engine/drawing/mesh_kit.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/people/aim.h"

namespace {
constexpr int64_t LIGHT = 930;  // the clock says six, but the square lies in the shade by then
constexpr Tile ARCH = {0, -2}, TABLE = {1, 2};
// In a half circle, from the square's middle; nobody before the two.
constexpr Tile PLACES[] = {{-4, -1}, {3, -3}, {-5, 0}, {2, -4}, {-4, 1}, {4, -4}, {-3, 3}, {3, 3}, {-5, 2}, {-4, -3},
	{4, 2}, {-6, 1}, {5, -3}, {6, -2}, {-6, -1}};

// Over a table of two tiles, with a garland along its front.
void draw_cloth(MeshKit& kit) {
	constexpr float HALF = 0.96f, FRONT = 0.45f;
	constexpr int FLOWERS = 13;
	constexpr Colour PETALS[] = {"f7a8b8", "fff4ee", "fbd36a"};
	kit.kind = KIND_CLOTH;
	kit.box({0, 0.752f, 0}, {2 * HALF, 0.016f, 2 * FRONT}, "fbf6ec");
	for (const float side: {-1.f, 1.f}) {
		kit.box({0, 0.61f, FRONT * side}, {2 * HALF, 0.3f, 0.016f}, "f4ecde");
		kit.box({HALF * side, 0.61f, 0}, {0.016f, 0.3f, 2 * FRONT}, "f4ecde");
	}
	for (int i = 0; i < FLOWERS; ++i) {
		const float part = float(i) / (FLOWERS - 1), x = HALF * (2 * part - 1);
		const vec3 at(x, 0.72f - 0.11f * std::abs(std::sin(3 * PI * part)), FRONT + 0.02f);
		kit.kind = KIND_PICKED;
		kit.sphere(at - vec3(0, 0.02f, 0.01f), {0.09f, 0.035f, 0.03f}, "5f8f45", 7, 4);
		kit.kind = KIND_PLAIN;
		kit.sphere(at + vec3(0, 0.01f, 0.015f), 0.042f, PETALS[i % 3], 8, 5);
	}
}

// Three tiers with cream over their edges, strawberries around each, and two hearts on top.
void draw_cake(MeshKit& kit) {
	constexpr struct {
		float foot, radius, height;
	} TIERS[] = {{0.05f, 0.27f, 0.16f}, {0.21f, 0.195f, 0.15f}, {0.36f, 0.125f, 0.13f}};
	constexpr Colour CREAM = "fffaf2", PINK = "f6b3c4", BERRY = "d8384a";
	kit.kind = KIND_GLAZE;
	kit.cylinder({0, 0, 0}, 0.1f, 0.12f, 0.03f, "f4ead8", 16);
	kit.cylinder({0, 0.03f, 0}, 0.33f, 0.34f, 0.02f, "f4ead8", 24);
	for (const auto& tier: TIERS) {
		const float top = tier.foot + tier.height;
		kit.kind = KIND_PLAIN;
		kit.cylinder({0, tier.foot, 0}, tier.radius, tier.radius, tier.height, &tier == TIERS + 1 ? PINK : CREAM, 28);
		const int drops = int(std::lround(52 * tier.radius));
		for (int i = 0; i < drops; ++i) {
			const float turn = 2 * PI * float(i) / float(drops);
			const vec3 out(std::sin(turn), 0, std::cos(turn));
			kit.sphere(out * tier.radius + vec3(0, top - 0.015f, 0), {0.03f, i % 2 ? 0.045f : 0.026f, 0.03f},
				&tier == TIERS + 1 ? CREAM : PINK, 8, 5);
			if (i % 2 == 0)
				kit.sphere(
					out * (tier.radius - 0.035f) + vec3(0, top + 0.022f, 0), {0.026f, 0.03f, 0.026f}, BERRY, 8, 5);
		}
	}
	for (const float side: {-1.f, 1.f}) {  // each heart of two balls and a tip
		const vec3 at(0.045f * side, 0.575f, 0);
		for (const float half: {-1.f, 1.f}) kit.sphere(at + vec3(0.02f * half, 0.012f, 0), 0.027f, BERRY, 10, 6);
		kit.cone(at + vec3(0, 0.006f, 0), 0.04f, 0.06f, BERRY, 12, pitched(PI));
	}
}

// Three petals, each a little folded.
const ModelRef& handful() {
	static const ModelRef model = std::make_shared<Model>([](MeshKit& kit) {
		for (const vec3 at: {vec3(0), vec3(0.9f, 0.5f, 0.4f), vec3(-0.7f, 0.9f, -0.5f)}) {
			kit.quad(at + vec3(-0.05f, 0, 0), at + vec3(0, 0.016f, 0.035f), at + vec3(0.05f, 0, 0),
				at + vec3(0, -0.008f, 0), {});
			kit.quad(at + vec3(0, -0.008f, 0), at + vec3(0.05f, 0, 0), at + vec3(0, 0.016f, -0.035f),
				at + vec3(-0.05f, 0, 0), {});
		}
	});
	return model;
}
}

Wedding::Wedding(Game& whole, Troupe& on, Tile middle_of_all) : game(whole), stage(on), square(middle_of_all) {
	stage.wear_flowers({"player", game.state->spouse, "kongi"}, {"player", game.state->spouse});
	stage.frame_at(9, 0.9f);
	lay_table();
	arch = game.entities->add<Shape>("arch", ModelCache::building("wedding_arch"), KitMaterial::shared());
	arch->position = middle(square + ARCH) - vec3(0.5f, 0, 0.3f);
	petals =
		game.entities->add<Particles>("petals", handful(), std::make_shared<Material>("sprite", Blend::over), false);
	petals->position = middle(square, 5.5f);
	petals->way = {.count = 70,
		.life = 7,
		.box = {8, 1, 5},
		.direction = {0, -1, 0},
		.spread = 30,
		.speed = {0.3f, 0.7f},
		.spin = {-160, 160},
		.size = {0.8f, 1.3f},
		.gravity = {0.05f, -0.06f, 0.02f},
		.colours = {
			{0, {1, 0.78f, 0.84f, 0}}, {0.1f, {1, 0.78f, 0.84f, 1}}, {0.9f, {1, 0.93f, 0.94f, 1}}, {1, {1, 1, 1, 0}}}};
	petals->emitting = true;
	for (int i = 0; i < 70; ++i) petals->step(0.1f);
	const int64_t now = std::exchange(game.state->time, LIGHT);
	game.light_sky();
	game.state->time = now;
}

Wedding::~Wedding() {
	if (arch) arch->remove();
	for (const Ref<Shape>& each: feast)
		if (each) each->remove();
	if (petals) petals->remove();
}

// On the table that Dusik has brought; its middle is for his soup.
void Wedding::lay_table() {
	constexpr float TOP = 0.76f;
	constexpr struct {
		std::string_view item;
		float x, z, size;
	} DISHES[] = {{"bread", 0.62f, 0.2f, 0.75f}, {"rhubarb_pie", 0.6f, -0.19f, 0.75f}};
	const vec3 table = middle(square + TABLE);
	const auto set = [&](ModelRef model, vec3 at, float size) {
		Shape& shown = game.entities->add<Shape>("feast", std::move(model), KitMaterial::shared());
		shown.position = table + at;
		shown.scale = vec3(size);
		feast.emplace_back(shown);
	};
	set(ModelCache::get("wedding:cloth", draw_cloth), vec3(0), 1);
	set(ModelCache::get("wedding:cake", draw_cake), {-0.6f, TOP, 0}, 1.15f);
	for (const auto& dish: DISHES) set(ModelCache::item(dish.item), {dish.x, TOP, dish.z}, dish.size);
}

void Wedding::frame(float seconds) {
	if (petals) petals->step(seconds);
	if (!wed) return;
	CharacterRig &one = stage.rig("player"), &other = stage.rig(game.state->spouse);
	if (glm::distance(one.world_position(), other.world_position()) < PAIR_APART + 0.4f) join_hands(one, other);
}

void Wedding::ring() {
	wed = true;
	stage.stays = game.state->spouse;
	const Tile streets[] = {{-13, -5}, {13, -5}, {-13, 6}, {13, 5}};
	size_t next = 0;
	for (const Villager& who: VILLAGERS) {
		if (stage.place(std::string(who.id)) || next == std::size(PLACES)) continue;
		const Tile to = game.free_place(square + PLACES[next]).value_or(square + PLACES[next]);
		const Tile street = streets[(to.col > square.col ? 1 : 0) + (to.row > square.row ? 2 : 0)];
		const Tile from = square + street + Tile{0, int(next % 2)};
		guests.start(come(std::string(who.id), game.free_place(from).value_or(from), to));
		++next;
	}
}

// All of them are in the picture, and it rains hearts.
void Wedding::celebrate() {
	stage.frame_at(11, -0.4f);
	game.fx.burst(Burst::heart, middle(square, 3) - vec3(0.5f, 0, 0), 20, 1.4f);
	if (petals) petals->way.count *= 2;
}

// One after the other, each as soon as he is up; then they clap.
Task<> Wedding::come(std::string who, Tile from, Tile to) {
	stage.invite(who, from);
	co_await stage.walk({who}, to);
	const Tile way = square - to;
	stage.face(
		who, std::abs(way.col) > std::abs(way.row) ? Tile{way.col > 0 ? 1 : -1, 0} : Tile{0, way.row > 0 ? 1 : -1});
	stage.behave(who, Manner::clap);
}
