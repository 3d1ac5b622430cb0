// What the player hands over to a villager: things they have lost or asked for, gifts, promises, and what opens a secret.
#include "rules/village/gifts.h"
#include "api/juice.h"
#include "api/story.h"
#include "data/db.h"
#include "data/l10n.h"
#include "entities/village/villagers.h"
#include "rules/village/courtship.h"
#include "rules/village/secrets.h"

Task<> Talk::give(std::string villager) {
	GameState& state = *game.state;
	const int slot = int(state.hotbar);
	const Stack gift = *held();
	Story& story = game.ask<Story>();
	if (DB::category(gift.id) == Category::special) {
		const HandIn back = story.try_return_item(villager, gift);
		if (back == HandIn::wrong) co_return;
		if (back == HandIn::returned) {
			show_giving(villager);
			co_return co_await say(villager, L::k("npc_manager.gift.1"));
		}
	}
	if (story.try_deliver(villager, gift)) {
		show_giving(villager);
		co_return co_await say(villager, L::k("npc_manager.gift.2"));
	}
	if (gift.id == "bouquet" || gift.id == "sea_pendant") co_return co_await promise(villager, gift, slot);
	if (Secrets::comes_out(state, villager, game.here->map_id, &gift)) {
		if (game.take_from(slot, gift.id)) co_await reveal(villager);
		co_return;
	}
	if (const std::string_view refusal = Gifts::refusal(state, villager); !refusal.empty())
		co_return game.ui->toast(L::t(refusal));
	if (!game.take_from(slot, gift.id)) co_return;
	const Gifts::Given given = Gifts::give(state, villager, gift);
	story.on_event(Goal::gift, villager);
	show_giving(villager);
	constexpr Emote FEELINGS[] = {Emote::heart, Emote::happy, Emote::dots, Emote::sweat, Emote::angry};
	emote(villager, FEELINGS[size_t(given.taste)]);
	co_await say(villager, given.reply);
}

Task<> Talk::promise(std::string villager, Stack of, int slot) {
	const Courtship::Answer answer = of.id == "bouquet" ? Courtship::give_bouquet(*game.state, villager)
														: Courtship::give_pendant(*game.state, villager);
	if (answer.accepted) {
		game.take_from(slot, of.id);
		emote(villager, Emote::heart);
	}
	co_await say(villager, answer.words);
}

void Talk::show_giving(const std::string& villager) {
	game.player.act(HumanAction::give, {.target = village.find(villager)->day->tile()}, 2);
	game.sfx("gift", -4);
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
