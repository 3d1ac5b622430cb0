// What the player hands over to a villager: things they have lost or asked for, gifts, promises, and what opens a secret.
#include "rules/village/gifts.h"
#include "api/juice.h"
#include "api/story.h"
#include "data/db.h"
#include "data/l10n.h"
#include "entities/village/villagers.h"
#include "models/model_cache.h"
#include "rules/village/courtship.h"
#include "rules/village/secrets.h"
#include "state/calendar.h"

Task<> Talk::give(std::string villager) {
	GameState& state = *game.state;
	const int slot = int(state.hotbar);
	const Stack gift = *held();
	Story& story = game.ask<Story>();
	if (DB::category(gift.id) == Category::special) {
		const HandIn back = story.try_return_item(villager, gift);
		if (back == HandIn::wrong) co_return;
		if (back == HandIn::returned) {
			show_giving(villager, gift.id, Emote::happy);
			co_return co_await say(villager, L::k("npc_manager.gift.1"));
		}
	}
	if (story.try_deliver(villager, gift)) {
		show_giving(villager, gift.id, Emote::happy);
		co_return co_await say(villager, L::k("npc_manager.gift.2"));
	}
	if (is_promise(gift)) co_return co_await promise(villager, gift, slot);
	if (Secrets::comes_out(state, villager, game.here->map_id, &gift)) {
		if (game.take_from(slot, gift.id)) co_await reveal(villager);
		co_return;
	}
	if (const std::string_view refusal = Gifts::refusal(state, villager); !refusal.empty())
		co_return game.ui->toast(L::t(refusal));
	if (!game.take_from(slot, gift.id)) co_return;
	const Gifts::Given given = Gifts::give(state, villager, gift);
	story.on_event(Goal::gift, villager);
	constexpr Emote FEELINGS[] = {Emote::heart, Emote::happy, Emote::dots, Emote::sweat, Emote::angry};
	show_giving(villager, gift.id, FEELINGS[size_t(given.taste)]);
	co_await say(villager, given.reply);
}

Task<> Talk::promise(std::string villager, Stack of, int slot) {
	const Courtship::Answer answer = of.id == "bouquet" ? Courtship::give_bouquet(*game.state, villager)
														: Courtship::give_pendant(*game.state, villager);
	if (answer.accepted) {
		game.take_from(slot, of.id);
		show_giving(villager, of.id, Emote::heart, true);
	} else {
		show_refusal(villager, of.id);
	}
	co_await say(villager, answer.words);
	if (answer.accepted && of.id == "sea_pendant" && game.state)
		tell_wedding(L::f("npc_manager.wedding.day", Calendar::date_text(game.state->wedding_day)));
}

void Talk::tell_wedding(const std::string& when) const { game.ui->notify_text(when, "e8506a"); }

void Talk::show_giving(const std::string& villager, const std::string& item, Emote feeling, bool promised) {
	constexpr float LOOKED_AT = 2.2f, KEPT_CLOSE = 5;  // seconds
	game.sfx("gift", -4);
	Prize* const gift = hold_out(villager);
	if (!gift) return;
	gift->receive(ModelCache::item(item), hands(), promised ? KEPT_CLOSE : LOOKED_AT, promised);
	game.start_here(respond(villager, feeling, promised));
}

void Talk::show_refusal(const std::string& villager, const std::string& item) {
	if (Prize* const gift = hold_out(villager)) gift->refuse(ModelCache::item(item), hands(), 1.3f);
	emote(villager, Emote::sweat);
}

Prize* Talk::hold_out(const std::string& villager) {
	Neighbour& who = *village.find(villager);
	game.player.act(HumanAction::give, {.target = who.body ? tile_at(who.body->position) : who.day->tile()}, 0.7f);
	if (who.body && !who.gift) who.gift = who.body->add<Prize>(*who.body);
	return who.gift.get();
}

vec3 Talk::hands() const {
	const vec2 way = game.player.look_dir() * 0.5f;
	return game.player.position + vec3(way.x, 0.68f, way.y + 0.15f);
}

Task<> Talk::respond(std::string villager, Emote feeling, bool promised) {
	co_await seconds(0.7);
	const Neighbour& who = *village.find(villager);
	const Ref<CharacterRig> body = who.body;
	if (!body) co_return;
	emote(villager, feeling);
	if (feeling == Emote::angry && who.gift) who.gift->put_away();
	const bool sits = who.motion->loop_pose() != HumanLoop::none;
	if (feeling == Emote::angry || feeling == Emote::sweat) who.motion->play_action(HumanAction::hurt, 0, 0.6f);
	if (!sits && (feeling == Emote::heart || feeling == Emote::happy)) who.motion->play_action(HumanAction::jump);
	if (!promised) co_return;
	body->joint(Joint::blush).visible = true;
	body->feel(Face::moved, 4.2f);
	for (int i = 0; i < 6 && body; ++i) {
		game.fx.burst(Burst::heart, body->position + vec3(0, 1.5f, 0), 7, 0.8f);
		game.fx.burst(Burst::heart, game.player.position + vec3(0, 1.5f, 0), 5, 0.7f);
		if (i == 2 && !sits) who.motion->play_action(HumanAction::jump);
		co_await seconds(0.7);
	}
	if (body) body->joint(Joint::blush).visible = false;
}

Task<> Talk::reveal(std::string villager) {
	const Amount& reward = SECRETS[villager].reward;
	Secrets::note(*game.state, villager);
	if (!reward.id.empty()) game.hand_over({std::string(reward.id), reward.n});

	game.sfx("secret", -2);
	game.ask<Juice>().slow(0.4f, 0.35f);
	game.shake(0.06f);
	if (const CharacterRig* const body = village.body(villager)) {
		game.fx.burst(Burst::heart, body->position + vec3(0, 1.6f, 0), 14, 0.8f);
		game.fx.burst(Burst::sparkle, body->position + vec3(0, 1.2f, 0), 12, 0.9f);
	}
	emote(villager, Emote::heart);
	co_await say(villager, L::k(fmt::format("secrets.{}.reveal", villager)));

	if (!reward.id.empty()) game.player.show_item(reward.id, 1.6f);
	game.sfx("heart", -2);
	game.ui->show_banner(
		L::f("secrets.found", villager_name(villager), Secrets::found_count(*game.state), SECRETS.size()));
	game.refresh_hud();
}
