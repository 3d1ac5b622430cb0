#pragma once
// Letters, quests, the request board, the hall, the museum, and what keepers do for money. Boards, plaques and the museum's
// counter are spots: see Module::use_spot. Whoever sees the player do something that a quest may count, tells it here:
//
//   game.ask<Story>().on_event(Goal::gift, "narae");
//   game.ask<Story>().on_bought("parsnip_seeds", 15);
//   if (game.ask<Story>().try_deliver("dasom", stack)) co_return;              // it was for her request
//   if (!co_await game.ask<Story>().shop_service(row.special)) game.ui->toast("@{shop_menu.service.1}");
#include "api/module.h"
#include "data/goals.h"
#include "data/shops.h"

struct CookingShow {
	std::string recipe, line;
};

struct JournalEntry {
	std::string title, desc, progress, reward;  // texts; progress and reward may be empty
};

enum class HandIn { not_wanted, wrong, returned };  // wrong: the villager waits for something else, and said so

class Story {
public:
	virtual ~Story() = default;

	// ---- what the player has done
	virtual void on_event(Goal, const std::string& /*target*/, int64_t /*amount*/ = 1) {}
	virtual void on_harvest(const std::string& /*crop*/) {}
	virtual void on_made(bool /*cooked*/, const std::string& /*item*/) {}
	virtual void on_bought(const std::string& /*item*/, int64_t /*n*/) {}
	virtual void on_talked(const std::string& /*villager*/) {}
	virtual void on_reach_floor(int /*floor*/) {}

	// ---- what is offered to a villager, before any other rule for gifts. They take it from the hotbar themselves
	virtual HandIn try_return_item(const std::string& /*villager*/, const Stack&) { return HandIn::not_wanted; }
	virtual bool try_deliver(const std::string& /*villager*/, const Stack&) { return false; }

	// ---- letters, journal, television
	virtual std::optional<Letter> letter(const std::string& /*id*/) { return {}; }
	virtual void on_letter_read(const std::string& /*id*/) {}
	virtual std::vector<JournalEntry> journal_entries() const { return {}; }  // open quests, the one to show first
	virtual std::optional<CookingShow> cooking_show() { return {}; }          // today's

	// ---- the hall, the museum, services
	virtual Task<> on_bundle_complete(std::string /*bundle*/) {
		co_return;
	}                                                              // its last slot was filled: reward and words
	virtual void donate(const std::string& /*item*/) {}            // one from the bag to the museum
	virtual Task<bool> shop_service(Service) { co_return false; }  // false: nobody does that
};
