#pragma once
// The farm's living side: coop and barn animals, the pet, the horse, and the buildings that the carpenter puts up.
// What they eat, give and feel are rules (rules/animals); here they are met. Cut by task:
//
//   animals.cpp   days, maps, time           care.cpp     presses, petting, pail and shears, troughs and hay
//   orders.cpp    carpenter and ranch        companions.cpp   pet and horse
#include "api/animals.h"
#include "entities/animals/flock.h"
#include "entities/animals/placement.h"

class AnimalsModule : public Module, public Animals {
public:
	using Module::Module;

	// ---- Module
	void before_day_start(bool first) override;
	void on_day_started(bool first) override;
	void before_day_end(bool passed_out) override;
	void enter_map(Ctx&) override;
	void frame(float seconds) override;
	void tick(int64_t time) override;
	bool press(const Press&) override;
	std::string press_hint(Tile) const override;
	bool interact_at(Tile) override;
	bool use_spot(const Spot&, Tile) override;
	bool blocks(Tile) const override;
	std::string hint_at(Tile) const override;
	bool takes_at(Tile) const override;

	// ---- Animals
	void use_tool(const std::string& id, Tile) override;
	std::optional<int64_t> add_hay(int64_t n) override;
	std::optional<std::string> door_at(Tile) const override;
	std::optional<Tile> exit_landing(const std::string& map_id) const override;
	void refresh_bowl() override;
	void get_off() override;
	Task<bool> start_placement(std::string building) override;
	void finish_building(const Construction&) override;
	Task<> open_animal_shop() override;

	// ---- who is on this map; null: it isn't
	const std::vector<std::unique_ptr<Flock::One>>& herd() const { return flock.animals(); }
	const Beast* horse() const { return horse_here.get(); }
	const Beast* pet() const { return pet_here.get(); }

private:
	void live_until(int64_t time);
	void put_up_buildings();
	void put_up_site();
	void show_hay();

	// care.cpp
	struct Meant {  // by a press
		Flock::One* animal = nullptr;
		Beast* companion = nullptr;
	};
	Meant meant(Tile) const;
	bool is_ready(const Flock::One&) const;  // for what the player holds
	void stroke(Flock::One&);
	void collect(Flock::One&, const std::string& tool);
	void stroke_pet();

	// companions.cpp
	void place_companions();
	void live_pet(float seconds);
	void live_horse(float seconds);
	void mount();
	void dismount();
	bool talks_to(Tile) const;
	void ride(float seconds);
	std::string horse_name() const;
	std::string pet_name() const;

	Flock flock{game};
	Placement placement{game};
	std::unique_ptr<Beast> pet_here, horse_here;  // none: it isn't on this map
	float pet_thinks = 0, horse_thinks = 0;
	Ref<Creature> ridden;
	Ref<CreatureMotion> gallop;
	vec2 ridden_at{0};
	std::optional<Location> last_ride;  // where the player sat on it last
	Ref<Shape> water;
	std::vector<Ref<Shape>> hay;
	int64_t seen = 600;  // the clock up to which the herd has lived
	bool pet_came = false;
	Rng chance{random_seed()};
};
