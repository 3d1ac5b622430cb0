// Presses on people, and what they say.
#include "entities/village/talk.h"

#include "api/story.h"
#include "data/db.h"
#include "data/l10n.h"
#include "entities/village/villagers.h"
#include "rules/story/board.h"
#include "rules/story/quests.h"
#include "rules/village/friendship.h"
#include "rules/village/gifts.h"
#include "rules/village/lines.h"
#include "rules/village/secrets.h"
#include "state/calendar.h"

constexpr int64_t A_TALK = 20;        // of friendship, once a day
constexpr double AFTER_A_TALK = 0.5;  // seconds in which a press was still meant for the last page
constexpr double FOR_A_GIFT = 2;      // seconds more, in which he stays

// ---- presses
bool Talk::interact(const std::string& villager, Tile tile) {
	Neighbour& who = *village.find(villager);
	if (who.quiet || who.talking) return true;
	if (who.in_bed()) {
		emote(villager, Emote::sleep);
		game.ui->toast(L::f("npc_manager.interact.1", villager_name(villager)));
		return true;
	}
	const Spot* const spot = game.here->def->spot_at(tile);
	const bool counter = spot && spot->kind == SpotKind::shop && game.state->npc_state(villager).talked;
	game.start(counter ? at_counter(villager, *spot) : meet(villager));
	return true;
}

std::string Talk::hint(const std::string& villager) const {
	if (village.find(villager)->in_bed()) return L::f("npc_manager.interact.1", villager_name(villager));
	if (!gives(villager)) return L::f("npc_manager.hint_at.2", villager_name(villager));
	if (!would_take(villager)) return L::t(Gifts::refusal(*game.state, villager));
	return L::f("npc_manager.hint_at.1", villager_name(villager), DB::item_name(held()->id, held()->d));
}

// The first press of a day is a talk, so that nobody loses a crop to a greeting; so is the one that finds a secret, and
// the first of all, though they may have met at a feast. Flowers for a sweetheart can't wait.
bool Talk::gives(const std::string& villager) const {
	const Stack* const stack = held();
	const Friendship* const known = game.state->npc.find(villager);
	if (!stack || !Gifts::can_give(stack->id) || !known || !known->met) return false;
	if (is_promise(*stack) && VILLAGERS[villager].romance) return true;
	return known->talked && !Secrets::comes_out(*game.state, villager, game.here->map_id);
}

Task<> Talk::meet(std::string villager) {
	if (gives(villager)) co_await give(std::move(villager));
	else co_await chat(std::move(villager));
}

// ---- counters
bool Talk::trades(const Spot& counter) const {
	return counter.museum || (shops::is_open(counter.shop, game.state->weekday(), game.state->time) &&
								 game.ask<Villagers>().serves(counter.shop));
}

bool Talk::would_take(const std::string& villager) const {
	if (!gives(villager)) return false;
	const GameState& state = *game.state;
	const Stack& stack = *held();
	return Gifts::refusal(state, villager).empty() || is_promise(stack) || Quests::awaiting(state, stack.id) ||
		   Board::wants(state, villager, stack.id) || Secrets::comes_out(state, villager, game.here->map_id, &stack);
}

std::string Talk::across(const Spot& counter) const {
	const std::string keeper(counter.museum ? "sea" : SHOPS[counter.shop].owner);
	const Neighbour* const who = village.find(keeper);
	if (!who || who->day->asleep || village.witness(counter.tile, VillagersModule::AT_HAND) != keeper) return {};
	const Friendship* const known = game.state->npc.find(keeper);
	const bool wanted = who->quiet || !known || !known->talked || would_take(keeper);
	return wanted ? keeper : std::string();
}

Task<> Talk::at_counter(std::string villager, Spot counter) {
	enum { TO_GIVE, TO_TRADE };
	int answer = TO_GIVE;
	const bool open = trades(counter);
	{
		const Hold talk = village.find(villager)->talking.hold("talk");
		const char* const ask = counter.museum ? "npc_manager.give_or_donate.ask"
								: open         ? "npc_manager.give_or_trade.ask"
											   : "npc_manager.give_or_keep.ask";
		const char* const trade = counter.museum ? "npc_manager.give_or_donate.donate"
								  : open         ? "npc_manager.give_or_trade.trade"
												 : "npc_manager.give_or_keep.keep";
		const std::vector<std::string> answers = {L::t("npc_manager.give_or_trade.give"), L::t(trade)};
		const Speaker keeper{villager_name(villager), VILLAGERS[villager].look.whole()};
		if (open) answer = co_await game.ui->ask(L::t(ask), answers, keeper);
		else answer = co_await game.ui->offer(L::t(ask), answers, keeper);
	}
	if (answer == TO_GIVE && gives(villager)) co_return co_await give(std::move(villager));
	if (answer != TO_TRADE || !open) co_return;
	if (!counter.museum) co_return void(game.ui->open_menu("shop", {.of = counter.shop}));
	for (Module* each: game.modules)
		if (each->use_spot(counter, counter.tile)) co_return;
}

// ---- words
Task<> Talk::chat(std::string villager) {
	GameState& state = *game.state;
	Friendship& known = state.npc_state(villager);
	const bool secret = known.met && Secrets::comes_out(state, villager, game.here->map_id);
	const std::string words = !known.met     ? Lines::first_meeting(villager)
							  : known.talked ? Lines::later(state, villager)
											 : Lines::of_today(state, villager);
	known.met = true;
	if (!std::exchange(known.talked, true))
		Friendships::add(state, villager, A_TALK, Friendships::cap(state, villager));
	co_await (secret ? reveal(villager) : say(villager, words));
	game.ask<Story>().on_talked(villager);
}

Task<> Talk::say(std::string villager, std::string text) {
	Neighbour* const who = village.find(villager);
	if (!who) co_return;
	const GameState& state = *game.state;
	text = L::fill(L::x(text), {{"name", state.profile.name}, {"farm", state.profile.farm}, {"pet", state.pet.name},
								   {"season", Calendar::season_name(state.season)}});
	if (who->body) who->body->feel(face_of(text), 2.5f);
	{
		const Hold talk = who->talking.hold("talk");
		co_await game.ui->say(std::move(text), {villager_name(villager), who->day->who->look.whole()});
	}
	game.start(pause(std::move(villager)));
}

Task<> Talk::pause(std::string villager) {
	Neighbour& who = *village.find(villager);
	const Hold stays = who.stays.hold("a gift may follow");
	{
		const Hold still = who.quiet.hold("a talk has just ended");
		co_await real_seconds(AFTER_A_TALK);
	}
	co_await real_seconds(FOR_A_GIFT);
}

void Talk::react(const std::string& villager, Emote what, std::string line) {
	emote(villager, what);
	game.start(say(villager, std::move(line)));
}

void Talk::emote(const std::string& villager, Emote what) {
	if (CharacterRig* const body = village.body(villager)) game.fx.emote(*body, what);
}
