#pragma once
// The long threads of the game: letters, quests, the request board, the hall, the museum, and what keepers do for money.
// What may happen is decided in rules/story; here it is told, and handed over.
//
//   story.cpp      days, letters, quests, achievements        collecting.cpp   the hall and the museum
//   board.cpp      the request board in the town square       services.cpp     smith, carpenter, ranch
#include "api/story.h"
#include "data/quests.h"

class StoryModule : public Module, public Story {
public:
	using Module::Module;

	// ---- hooks
	void on_new_game() override;
	void before_day_start(bool first) override;
	void on_day_started(bool first) override;
	void before_day_end(bool passed_out) override;
	void after_day_end(const Summary&) override;
	void enter_map(Ctx&) override;
	void on_map_entered(const std::string&) override {
		begin_due_quests();
	}  // what was seen there asks for more at once
	void frame(float seconds) override;
	bool use_spot(const Spot&, Tile) override;
	void on_item_obtained(const Stack&) override;

	// ---- what others may ask
	void on_event(Goal, const std::string& target, int64_t amount = 1) override;
	void on_harvest(const std::string& crop) override { count(Goal::harvest, crop); }
	void on_made(bool cooked, const std::string& item) override;
	void on_bought(const std::string& item, int64_t n) override { count(Goal::buy, item, n); }
	void on_talked(const std::string& villager) override;
	void on_reach_floor(int floor) override;
	HandIn try_return_item(const std::string& villager, const Stack&) override;
	bool try_deliver(const std::string& villager, const Stack&) override;
	std::optional<Letter> letter(const std::string& id) override;
	void on_letter_read(const std::string& id) override;
	std::vector<JournalEntry> journal_entries() const override;
	std::optional<CookingShow> cooking_show() override;
	Task<> on_bundle_complete(std::string bundle) override;
	void donate(const std::string& item) override;
	Task<bool> shop_service(Service) override;

private:
	struct News {
		static constexpr Colour TAKEN = "4f7fb3", DONE = "5f9e3f", MUSEUM = "8a5ab8", ACHIEVED = "b8802b";
		std::string text;
		Colour colour;
		std::string_view sound;
		float volume = 0;
	};
	void tell(const News&);

	void morning();
	void begin_quest(std::string_view id);
	void begin_due_quests();
	void count(Goal, const std::string& target, int64_t n = 1);
	void finish_quest(const std::string& id);
	void check_achievements();
	void welcome();
	void show_lost(float seconds);

	// board.cpp
	Task<> read_board();
	bool add_to_request(int64_t n);  // true: that was all

	// collecting.cpp
	Task<> read_plaque(std::string room);
	Task<> spirits_speak(std::string room, bool restored);

	// services.cpp
	Task<> crack_geodes();
	Task<> upgrade_tool();
	void fetch_tool();
	Task<> upgrade_house();
	Task<> order_building();
	Task<> sell_animals();

	bool night = true;     // until the day has begun
	bool cheered = false;  // something was achieved then: it is heard in the morning
	Ref<Object> mail_flag;
	float flag_up = 0;         // 0 to 1
	std::optional<Tile> lost;  // on this map, what a quest looks for
	float glint = 0;           // seconds until it catches the light again
};
