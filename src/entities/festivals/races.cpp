// What is done against the clock.
#include "api/animals.h"
#include "api/fishing.h"
#include "data/db.h"
#include "data/l10n.h"
#include "engine/ui/label.h"
#include "engine/ui/ui.h"
#include "entities/festivals/festivals.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "rules/festivals/contests.h"

constexpr float HUNT = 50, FISHING = 120;  // seconds
constexpr float ARM = 0.8f;                // from so near an egg is picked up

// ---- the clock
void FestivalsModule::show_clock() {
	if (!clock) return;
	const char* const key = race == Race::eggs ? "festivals.frame.1" : "festivals.on_fish_caught.1";
	static_cast<UI::Label&>(*clock->children()[0]).text = L::f(key, score, int(left));
}

Task<> FestivalsModule::run(Race what, float seconds) {
	race = what;
	left = seconds;
	score = 0;
	clock = game.ui->add_layer({});
	if (clock) {
		auto& words = clock->add<UI::Label>("", game.ui->outlined(34, "fff6de"));
		words.standing(UI::Stand::centre, UI::Stand::start).moved(0, 50);
	}
	show_clock();
	// A fish that has bitten is fought to its end, and counts.
	while (left > 0 || (what == Race::fish && game.ask<Fishing>().hooked())) co_await next_frame();
	race = Race::none;
	if (clock) clock->remove();
}

// Kongi counts; the eggs are there before she has finished, and begin to turn.
Task<> FestivalsModule::count_down() {
	const Hold ready = game.holds.hold("countdown");
	const auto sight = game.look_at({.people = {game.player}, .places = {anchor()}, .tiles = 14});
	const auto kongi = std::find_if(guests.begin(), guests.end(), [](const Guest& one) { return one.who == "kongi"; });
	const vec3 over = middle(kongi == guests.end() ? anchor() : kongi->at, 0.8f);
	for (const char* number: {"3", "2", "1"}) {
		game.fx.text(over, number, "ffe08a", 72);
		game.sfx("tick", -2);
		co_await seconds(0.8);
	}
	game.fx.text(over, "@{festivals.egg_hunt.go}", "ffb05a", 72);
	game.sfx("bell", -4);
}

// ---- eggs
vec4 FestivalsModule::egg_colour(size_t number) {
	constexpr vec4 COLOURS[] = {
		{1, 0.42f, 0.56f, 0}, {0.36f, 0.66f, 1, 0}, {1, 0.8f, 0.22f, 0}, {0.45f, 0.85f, 0.35f, 0}, {0.72f, 0.5f, 1, 0}};
	return COLOURS[number % std::size(COLOURS)];
}

void FestivalsModule::scatter_eggs() {
	for (const Ref<Shape>& shown: std::exchange(goods, {}))  // hidden with the others
		if (shown) shown->remove();
	for (int i = 0; i < Contests::EGGS; ++i) {
		const std::optional<Tile> tile = open_tile(13);
		if (!tile || !game.entities) continue;
		auto& egg = game.entities->add<Shape>("egg", ModelCache::item("egg"), KitMaterial::shared(), false);
		egg.position = middle(*tile, 0.1f);
		egg.scale = UPRIGHT_EGG;
		egg.own = egg_colour(size_t(i));
		eggs.emplace_back(egg);
	}
}

void FestivalsModule::pick_up_eggs() {
	for (Ref<Shape>& egg: eggs) {
		if (!egg || glm::length(vec2(egg->position.x, egg->position.z) - game.player.ground()) >= ARM) continue;
		++score;
		game.fx.burst(Burst::sparkle, egg->position, 6, 0.6f);
		game.sfx("pickup", -4, 1.1 + 0.02 * double(score));
		egg->remove();
		egg = {};
	}
}

Task<> FestivalsModule::egg_hunt() {
	game.ask<Animals>().get_off();
	scatter_eggs();
	co_await count_down();
	co_await run(Race::eggs, HUNT);
	for (const Stack& prize: Contests::hunt_prize(*game.state, score)) game.hand_over(prize);
	if (score >= Contests::EGGS_TO_WIN) game.sfx("achievement");
	co_await mayor_says(score >= Contests::EGGS_TO_WIN ? L::f("festivals.egg_hunt.1", score, game.state->profile.name)
													   : L::f("festivals.egg_hunt.2", score));
}

// ---- fish
void FestivalsModule::on_fish_caught() {
	if (race == Race::fish) ++score;
}

Task<> FestivalsModule::ice_contest() {
	if (!Contests::has_rod(*game.state) && game.give("rod_training") > 0)
		co_return co_await game.ui->say("@{festivals.ice_contest.no_room}", person("gichun"));
	game.ask<Animals>().get_off();
	const auto is_rod = [this](int64_t slot) {
		const Slot& lies = game.state->inventory[size_t(slot)];
		return lies && lies->id.starts_with("rod_");
	};
	for (int64_t slot = 0; slot < game.state->backpack && !is_rod(game.state->hotbar); ++slot)
		if (is_rod(slot)) game.select_hotbar(slot);
	game.ui->toast("@{festivals.ice_contest.1}", 3.5f);
	{  // the woods stand close behind whoever fishes there
		const auto sight = game.look_at({.people = {game.player}, .tiles = game.camera_size, .below = -2.5f});
		co_await run(Race::fish, FISHING);
	}
	const bool won = score >= Contests::FISH_TO_WIN;
	for (const Stack& prize: Contests::ice_prize(*game.state, score)) game.hand_over(prize);
	game.refresh_hud();
	if (won) game.sfx("achievement");
	co_await game.ui->say(L::f(won ? "festivals.ice_contest.3" : "festivals.ice_contest.4", score), person("gichun"));
}

// ---- the strength machine
namespace {
class Tower : public UI::Fluent<Tower> {  // a puck on its way to the bell
public:
	float height = 0;
	Tower() { min_size = {86, 320}; }
	const char* kind() const override { return "strength machine"; }
	void draw(UI::Canvas& canvas) override {
		const UI::Area pole{{size.x / 2 - 22, 40}, {44, size.y - 40}};
		canvas.fill(pole.grown(5), "4a3526", 10);
		canvas.gradient(pole, {{{0, "e8506a"}, {0.35f, "ffc857"}, {1, "8fbf6a"}}});
		for (int i = 1; i < 10; ++i) {
			const float y = pole.at.y + pole.size.y * float(i) / 10;
			canvas.line({pole.at.x + 26, y}, {pole.end().x - 4, y}, 2, {0.29f, 0.2f, 0.15f, 0.6f});
		}
		canvas.disc({size.x / 2, 26}, 24, "b8802b");
		canvas.disc({size.x / 2, 22}, 19, height > 0.95f ? "fff6de" : "f2c94c");
		const float y = pole.end().y - 10 - (pole.size.y - 20) * height;
		canvas.fill({{pole.at.x - 8, y - 8}, {pole.size.x + 16, 18}}, "4a3526", 8);
		canvas.fill({{pole.at.x - 5, y - 6}, {pole.size.x + 10, 13}}, "fff6de", 6);
	}
};
}

// Any fresh press strikes; of itself it does after a while. Whose turn it is does not walk off meanwhile.
Task<> FestivalsModule::strength_machine() {
	constexpr float PATIENCE = 8, PACE = 3.4f;  // seconds; radians a second
	struct Turn {
		FestivalsModule& of;
		explicit Turn(FestivalsModule& whole) : of(whole) { of.game.player.locked = true; }
		~Turn() {
			of.game.player.locked = false;
			of.striking = false;
		}
	};
	const Turn turn(*this);
	const Hold hud = game.ui->hud_away.hold("strength");
	const auto sight = game.look_at({.people = {game.player}});
	const Ref<UI::Widget> layer = game.ui->add_layer({});
	Ref<Tower> tower;
	if (layer) {
		auto& column = layer->add<UI::Column>(14).centred();
		tower = column.add<Tower>().centred();
		column.add<UI::Label>("@{festivals.meter_game.1}", game.ui->outlined(24, "fff6de")).aligned(0.5f);
	}
	co_await seconds(0.3);
	striking = true;
	struck = false;
	float height = 0;
	for (float time = 0; !struck && time < PATIENCE;) {
		time += float((co_await next_frame()).world);
		height = std::abs(std::sin(time * PACE));
		if (tower) tower->height = height;
	}
	striking = false;
	game.sfx("pick_hit");
	if (height > 0.95f) game.sfx("bell");
	co_await seconds(0.8);
	if (layer) layer->remove();
	const int64_t won = Contests::strike(*game.state, height);
	game.ui->toast(L::f("festivals.fair.8", int(height * 100), won), 3.5f);
}
