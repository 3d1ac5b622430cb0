// Saves that nobody has played: made by hand, or damaged just so that they can still be read.
#include "players/farmer.h"
#include "players/services.h"

#include "base/json.h"
#include "maps/maps.h"
#include "must.h"
#include "rules/farm/farmer.h"
#include "stages/farms.h"

#include <doctest/doctest.h>

static void set_numbers(Value& value, const Value& wild) {
	if (value.as<int64_t>() || value.as<double>()) value = wild;
	if (Value::List* list = value.as<Value::List>())
		for (Value& item: *list) set_numbers(item, wild);
	if (Value::Object* object = value.as<Value::Object>())
		for (auto& [key, item]: *object) set_numbers(item, wild);
}

TEST_CASE("numbers beyond all reason end nothing: the farm is walked, worked and slept on") {
	const Value whole = *read_json(Sample::farm(true).to_json());
	for (const double wild: {1e15, -1e15, 9e18, 1e300})
		for (const auto& field: *whole.as<Value::Object>()) {
			const std::string& name = field.first;
			Value changed = whole;
			for (auto& [key, value]: *changed.as<Value::Object>())
				if (key == name) set_numbers(value, wild < 1e18 ? Value(int64_t(wild)) : Value(wild));
			if (changed == whole) continue;
			CAPTURE(name);
			LivedDay day(uint64_t(1));
			day.continue_game(*GameState::from_json(write_json(changed)));
			day.settle();
			day.go("farm");
			day.pass(30);
			day.give("parsnip", 5);
			day.spend_energy(3);
			Life::restore(*day.state, 5, 5);
			day.sleep();
			CHECK(day.here);
		}
}

TEST_CASE("with numbers beyond all reason the farm can still be drawn, its buildings on it") {
	for (const int64_t wild: {4'000'000'000, -4'000'000'000, 1'000'000'000'000'000}) {
		GameState state = Sample::farm(true);
		state.buildings = {{.id = "coop", .x = 20, .y = 16, .w = 6, .h = 3, .door = 1}, {.id = "stable"}};
		state.construction = Construction{.building = "barn", .x = 30, .y = 20, .days = 2};
		state.horse.emplace();
		Value whole = *read_json(state.to_json());
		for (auto& [key, value]: *whole.as<Value::Object>())
			if (key != "time") set_numbers(value, Value(wild));  // or the day may be over
		Farmer one;
		one.game->continue_game(*GameState::from_json(write_json(whole)));
		MUST(one.wait());
		one.go("farm");  // where a scene may begin
		MUST(one.map() == "farm");
		one.play.look();
		for (const FarmBuilding& building: one.state().buildings) {
			CHECK((building.x >= 0 && building.x + building.w <= one.game->here->def->width));
			CHECK((building.y >= 0 && building.y + building.h <= one.game->here->def->height));
		}
	}
}

TEST_CASE("what was saved outside its map comes back to it, the farmer to where it is entered") {
	for (const Tile wild: {Tile{70, 5}, Tile{2'147'483'647, 2'147'483'647}}) {
		GameState state = Sample::farm(true);
		state.location = {"farmhouse", wild};
		state.map_state("farmhouse").objects = {{wild, Placed{"chest"}}};
		LivedDay day(uint64_t(1));
		day.continue_game(std::move(state));
		day.settle();
		MUST(day.here);
		CHECK(day.player.tile() == day.here->def->entry);
		MUST(day.here->map.objects.size() == 1);
		CHECK_FALSE(Maps::base_solid(*day.here->def, day.here->map.objects.begin()->first));
	}
}
