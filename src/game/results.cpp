// What a rule answered, shown: sounds, pieces that fly, words.
#include "api/juice.h"
#include "api/sounds.h"
#include "api/story.h"
#include "data/l10n.h"
#include "game/item_use.h"
#include "game/lived_game.h"
#include "rules/farm/farm_rules.h"

// What a harvest counts for. At once, even if the player leaves before it is seen.
static void count(Game& game, const Res& res) {
	for (const Fx& one: res.fx)
		if (one.name == TileFx::harvest) game.ask<Story>().on_harvest(one.of);
	if (res.jackpot) game.state->add_stat("jackpots");
}

constexpr float MESSAGE = 2.2f;  // seconds

// Once the rule's own message has been read, which took the place of the first warning.
Task<> LivedGame::warn_exhausted() {
	co_await real_seconds(MESSAGE);
	if (player.exhausted) ui->toast("@{game.spend_energy.1}");
}

void LivedGame::apply_result(const Res& res, Tile at) {
	const bool rested = !player.exhausted;
	if (res.ok && res.energy > 0) spend_energy(res.energy);
	for (const Stack& drop: res.drops)
		if (drop.n > 0 && !drop.id.empty()) {
			(void)ui->icon(drop.id);  // drawn by the time it is picked up
			fx.drop_item(drop, middle(at));
		}
	for (const auto& [skill, amount]: res.xp) add_xp(skill, amount);
	if (res.hay > 0) ItemUse::add_hay(*this, res.hay);
	count(*this, res);
	for (const Fx& one: res.fx) ItemUse::play_fx(*this, one);
	if (!res.sound.empty()) {
		Juice& juice = ask<Juice>();
		const double pitch = res.sound == "harvest"      ? juice.run_note("harvest", 2.0)
							 : res.sound == "rock_break" ? juice.run_note("rock", 2.5)
							 : res.sound == "pickup"     ? juice.run_note("pickup", 1.2)
														 : 1;
		sfx(res.sound, 0, pitch);
	}
	if (!res.msg.empty()) {
		ui->toast(res.msg, MESSAGE);
		if (rested && player.exhausted) start_here(warn_exhausted());
		if (!res.ok) sfx("thud", -6);
	}
	refresh_tiles(res.changed);
	if (res.back) take_back(*res.back);
	for (const Reveal& one: res.reveal) fx.quality_star(middle(one.tile), one.q);
	if (res.jackpot) jackpot(middle(at));
	if (res.open_chest) ui->open_menu("chest", {.of = to_key(*res.open_chest)});
	refresh_hud();
}

void LivedGame::jackpot(vec3 place) {
	sfx("jackpot", -2);
	ask<Juice>().hitstop(0.12f);
	shake(0.22f);
	fx.burst(Burst::gold, place + vec3(0, 0.4f, 0), 28, 1.4f);
	fx.burst(Burst::sparkle, place + vec3(0, 0.8f, 0), 14);
	fx.text(place + vec3(0, 0.3f, 0), "@{game.jackpot}", "ffd35a", 60);
}

// ---- a wave: all is harvested at once, and shown ring by ring, each a note higher
void LivedGame::harvest_wave(const std::vector<ChainLink>& chain) {
	constexpr int SEMITONES[] = {0, 2, 4, 7, 9, 12, 14, 16};
	const int length = int(chain.size());
	Ctx with = *here;
	with.chain_bonus = FarmRules::chain_bonus(chain.size());
	OrderedMap<Skill, int64_t> learned;
	float longest = 0;
	int last_depth = -1, stars = 0;
	for (const ChainLink& link: chain) {
		const float after = 0.075f * float(link.depth);
		longest = std::max(longest, after);
		const bool first_of_ring = link.depth != std::exchange(last_depth, link.depth);
		Gathered one{.res = FarmRules::harvest(with, link.tile), .tile = link.tile, .sounds = first_of_ring};
		if (!one.res.ok) continue;
		for (const Stack& drop: one.res.drops) fx.drop_item(drop, middle(link.tile), after, true);
		for (const auto& [skill, amount]: one.res.xp) learned[skill] += amount;
		count(*this, one.res);
		one.pitch = std::pow(2.0, SEMITONES[std::min(link.depth, 7)] / 12.0);
		if (!one.res.reveal.empty()) one.quality = one.res.reveal[0].q;
		if (one.quality > 0) one.loud = ++stars <= 3;
		if (link.depth == 0) show(one);
		else start_here(show_harvest(after, std::move(one)));
	}
	for (const auto& [skill, amount]: learned) add_xp(skill, amount);
	if (length >= 4) start_here(praise_chain(longest + 0.12f, length));
	if (length > state->stat("chain_best")) state->stats.counts["chain_best"] = length;
	refresh_hud();
}

void LivedGame::show(const Gathered& one) {
	refresh_tiles(one.res.changed);
	for (const Fx& effect: one.res.fx) ItemUse::play_fx(*this, effect);
	if (one.sounds) sfx("harvest", -3, one.pitch);
	if (one.quality > 0) fx.quality_star(middle(one.tile), one.quality, one.loud);
	if (one.res.jackpot) jackpot(middle(one.tile));
}

// Both end with the map.
Task<> LivedGame::show_harvest(float after, Gathered one) {
	co_await seconds(after);
	show(one);
}

Task<> LivedGame::praise_chain(float after, int length) {
	co_await seconds(after);
	const float much = float(length);
	fx.text(player.position + vec3(0, 0.4f, 0), L::f("game.chain", length), "ffe08a", 50 + std::min(much, 24.f));
	sfx("combo", -4, 1 + std::min(0.3, 0.01 * length));
	ask<Juice>().hitstop(0.04f + std::min(0.06f, 0.002f * much));
	shake(0.05f + std::min(0.15f, 0.006f * much));
}

// ---- the senses
void LivedGame::sfx(std::string_view sound, float volume_db, double pitch) {
	ask<Sounds>().play(sound, volume_db, pitch);
}

void LivedGame::refresh_hud() {
	if (state) ui->refresh();
}
