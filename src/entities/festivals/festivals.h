#pragma once
// The village's feasts. On its day a feast begins as the player comes to its map within its hours: guests and set pieces
// stand there, the clock waits, and the mayor opens the contest that ends it.
//
//   festivals.cpp   days, guests, talks, the way home        moments.cpp     dance, pot, fair, presents
//   races.cpp       eggs and fish against the clock,         jellyfish.cpp   the night on which they come
//                   the strength machine                     lights.cpp      lamps that go out, and what is lit then
//
// Who leaves before the end has missed nothing: everybody stands there again when he returns.
#include "api/festivals.h"
#include "base/ground.h"
#include "engine/drawing/shapes.h"
#include "engine/ui/ui.h"
#include "entities/festivals/anglers.h"
#include "entities/festivals/feasts.h"
#include "entities/festivals/ribbons.h"
#include "entities/scenes/troupe.h"
#include "rules/festivals/contests.h"
#include "state/calendar.h"

class FestivalsModule : public Module, public Festivals {
public:
	using Module::Module;

	bool running() const override { return today; }
	bool contest() const override { return race != Race::none; }
	void on_fish_caught() override;

	void before_day_start(bool first) override;
	void enter_map(Ctx&) override;
	void on_map_entered(const std::string& map_id) override;
	void frame(float seconds) override;
	void tick(int64_t time) override;
	bool time_frozen() const override { return today; }
	bool press(const Press&) override;
	bool interact_at(Tile) override;
	bool blocks(Tile) const override;
	std::string hint_at(Tile) const override;

private:
	enum class Race { none, eggs, fish };
	struct Company : Troupe {  // moves on by itself
		explicit Company(FestivalsModule& of) : Troupe(of.game), all(of) { all.company = this; }
		~Company() { all.company = nullptr; }
		FestivalsModule& all;
		const Hold still = all.game.holds.hold("feast");  // nobody leaves, casts or eats meanwhile
	};

	const Festival* due(std::string_view map_id) const;  // null: none here and now
	void leave();
	void gather();
	Tile anchor() const;
	std::string meant(Tile) const;
	std::optional<Tile> open_tile(int within);  // by lot; somewhere one can walk to

	Task<> arrive();
	void beckon(float seconds);
	void lay_out_goods();
	void show_wares();
	Task<> greet(std::string who);
	Task<> open_with_mayor();
	Task<> go_home();
	Task<> mayor_says(std::string text);
	static Speaker person(std::string_view who);

	// races.cpp
	Task<> egg_hunt();
	Task<> ice_contest();
	Task<> count_down();
	Task<> run(Race, float seconds);
	Task<> strength_machine();
	static constexpr vec3 UPRIGHT_EGG{1.25f, 1.85f, 1.25f};  // to be seen from across the square
	static vec4 egg_colour(size_t number);
	void scatter_eggs();
	void pick_up_eggs();
	void show_clock();

	// moments.cpp
	Task<std::optional<size_t>> choose_gift(std::string question, std::vector<size_t> slots, std::string nothing);
	Task<> flower_dance();
	Task<> beach_potluck();
	Task<> harvest_fair();
	Task<> star_feast();
	std::vector<Guest> around_the_tree(const Contests::Slip&) const;
	Task<> give_present(Troupe&, std::string to, std::string present, Taste);
	Task<> get_present(Troupe&, std::string from, std::string present);
	void assemble(Troupe&, const std::vector<Guest>&) const;
	Task<> dance(Troupe&, std::string partner);
	Task<> taste_soup(Troupe&, int64_t change);
	struct Exhibit {
		std::string item;
		int64_t points;
	};
	Task<> look_at_pieces(Troupe&, const std::vector<Exhibit>&);

	// lights.cpp
	void lamps_out(float part);
	void light_as_at(int64_t hour);
	void light_pumpkins(const SetPiece&, bool);
	void light_stall(bool);
	Task<> light_square();
	Task<> blow_out_candles();
	Task<> light_tree(Troupe&);

	// jellyfish.cpp
	Task<> jellyfish();
	Task<> put_out_lanterns();

	const Festival* today = nullptr;  // while the player is there
	std::vector<Guest> guests;
	Tile pumpkin{-99, -99};
	bool opened = false;                // the mayor has begun
	bool seen = false;                  // this feast, as a whole
	std::shared_ptr<Sight> first_look;  // of it
	float until_wave = 0;               // of the mayor's; seconds
	IceAnglers anglers{game};

	Company* company = nullptr;  // that shows something just now
	std::optional<Ribbons> ribbons;
	Race race = Race::none;
	float left = 0;  // seconds
	int64_t score = 0;
	std::vector<Ref<Shape>> eggs, goods;
	Ref<UI::Widget> clock;
	bool striking = false, struck = false;  // at the strength machine
};
