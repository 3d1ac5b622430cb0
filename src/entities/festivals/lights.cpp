// Nights on which the lamps go out, and what is lit then: pumpkins, a tree.
#include "api/animals.h"
#include "api/sounds.h"
#include "engine/drawing/mesh_kit.h"
#include "entities/festivals/festivals.h"
#include "models/outdoors/star_tree.h"

// 1: of lamps, lanterns and windows none burns any more. Fires do.
void FestivalsModule::lamps_out(float part) { game.view.values.set("lamps_out", part); }

// The sky alone. The clock stays: a game may be saved at any moment, and would wake up in the wrong hour.
void FestivalsModule::light_as_at(int64_t hour) {
	const int64_t now = std::exchange(game.state->time, hour);
	game.light_sky();
	game.state->time = now;
}

// ---- spook night
void FestivalsModule::light_pumpkins(const SetPiece& stand, bool on) {
	const Tile at = ground_of(stand, anchor()).from;
	game.set_lamp(at, on ? 2.5f : 0, 1.2f, 1);
}

void FestivalsModule::light_stall(bool on) {
	for (const SetPiece& piece: feast_of(today->id).pieces)
		if (piece.id == "stall")
			game.set_lamp(ground_of(piece, anchor()).to, on ? 2.2f : 0, 0.8f, today->id == "spirit_eve");
}

// Out of the dark comes one stand after the other, and with it whoever is near.
Task<> FestivalsModule::light_square() {
	co_await seconds(0.9);
	double pitch = 0.7;
	for (const SetPiece& piece: feast_of(today->id).pieces) {
		if (piece.id != "scare_stand") continue;
		light_pumpkins(piece, true);
		game.fx.burst(Burst::gold, middle(ground_of(piece, anchor()).from, 1) + vec3(0.5f, 0, 0.4f), 8, 0.6f);
		game.sfx("fuse", -10, pitch);
		game.sfx("bell", -16, pitch);
		pitch += 0.06;
		co_await seconds(0.36);
	}
	light_stall(true);
	co_await seconds(1.1);
}

// The candles are down. Everybody feels his way home.
Task<> FestivalsModule::blow_out_candles() {
	game.ask<Animals>().get_off();
	Contests::close(*game.state, today->id);
	const Hold still = game.holds.hold("candles"), hud = game.ui->hud_away.hold("candles");
	const auto sight = game.look_at({.places = {anchor() + Tile{0, -4}, anchor() + Tile{0, 5}}, .tiles = 12});
	game.ask<Music>().stop(1.5);
	co_await seconds(0.8);
	for (const SetPiece& piece: feast_of(today->id).pieces) {
		if (piece.id != "scare_stand") continue;
		light_pumpkins(piece, false);
		game.fx.burst(Burst::smoke, middle(ground_of(piece, anchor()).from, 1.2f) + vec3(0.5f, 0, 0), 4, 0.4f);
		game.sfx("bubble", -12, 0.5);
		co_await seconds(0.3);
	}
	light_stall(false);
	co_await seconds(0.9);
	co_await mayor_says("@{festivals.mayor.13}");
}

// ---- starlight feast
// The village is dark. One light after the other goes on, from the foot to the star, and then every window.
Task<> FestivalsModule::light_tree(Troupe& stage) {
	constexpr int LIGHTS = BuildingModels::STAR_TREE_LIGHTS;
	constexpr vec4 COLOURS[] = {
		{1.8f, 1.1f, 0.3f, 1}, {1.9f, 0.5f, 0.2f, 1}, {1.8f, 1.35f, 0.75f, 1}, {1.8f, 0.8f, 0.22f, 1}};
	constexpr double TUNE[] = {1, 1.125, 1.25, 1.5, 1.6875, 2};  // five steps, then the octave
	static const MaterialRef shine = [] {
		auto made = std::make_shared<Material>("sprite", Blend::add);
		made->set("round_fade", 1.f);
		return made;
	}();
	static const ModelRef square = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}, {});
	});
	const Tile corner = ground_of(feast_of(today->id).pieces[0], anchor()).from;
	const vec3 foot = middle(corner) + vec3(0.5f, 0, 0.5f);
	for (int i = 0; i < LIGHTS; ++i) {
		const float up = float(i) / (LIGHTS - 1);
		const vec3 place = foot + BuildingModels::star_tree_light(i) + vec3(0, 0, 0.06f);
		auto& light = game.entities->add<Shape>("light", square, shine, false);
		light.position = place;
		light.scale = vec3(0.3f);
		light.faces_camera = true;
		light.own = COLOURS[i % 4];
		game.set_lamp(corner, 3 + 3.5f * up, 0.1f + 1.1f * up, 1);
		if (i % 3 == 0) {  // its colour lies on the snow below
			const float aside = 2 * PI * float(i) / LIGHTS;
			auto& shine_below = game.entities->add<Shape>("light", square, shine, false);
			shine_below.position = foot + vec3(1.7f * std::cos(aside), 0.035f, 1.5f * std::sin(aside));
			shine_below.rotation.x = -PI / 2;
			shine_below.scale = vec3(3.8f);
			shine_below.own = vec4(vec3(COLOURS[i / 3 % 4]) * 0.75f, 0.3f);
		}
		game.sfx("sparkle", -10, 0.5 * TUNE[i % 5] * (i < 5 ? 1 : i < 15 ? 1.5 : 2));
		co_await seconds(0.22 - 0.1 * up);
	}
	co_await seconds(0.7);
	game.set_lamp(corner, 7, 1.5f, 1);
	game.fx.burst(Burst::gold, foot + vec3(0, 4.6f, 0.2f), 30, 1.5f);
	game.sfx("bell", -2);
	game.sfx("achievement", -6);
	lamps_out(0);
	game.ask<Music>().play("festival", 1);
	for (const auto& [who, place]: stage.places())
		if (who != "player") co_await stage.act(who, "cheer");
	co_await seconds(2.2);
	for (const auto& [who, place]: stage.places())
		if (who != "player") co_await stage.act(who, "wave");
}
