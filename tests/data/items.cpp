#include "data/db.h"

#include <doctest/doctest.h>

#include <array>

namespace {
StackData made_from(const char* source) {
	StackData data;
	data.src = source;
	return data;
}
using Four = std::array<int64_t, 4>;
Four by_quality(
	int64_t (*value)(std::string_view, int64_t, const StackData&), const char* id, const StackData& data = {}) {
	return {value(id, 0, data), value(id, 1, data), value(id, 2, data), value(id, 3, data)};
}
}

TEST_CASE("price, energy and health follow quality and source, rounded once") {
	CHECK(by_quality(DB::sell_price, "parsnip") == Four{35, 44, 53, 70});
	CHECK(by_quality(DB::energy_of, "parsnip") == Four{25, 35, 45, 65});
	CHECK(by_quality(DB::health_of, "parsnip") == Four{11, 16, 20, 29});
	CHECK(by_quality(DB::sell_price, "cauliflower") == Four{175, 219, 263, 350});
	CHECK(by_quality(DB::sell_price, "wine", made_from("grape")) == Four{240, 300, 360, 480});
	CHECK(by_quality(DB::energy_of, "wine", made_from("grape")) == Four{67, 93, 120, 173});
	CHECK(by_quality(DB::sell_price, "wine", made_from("no_such_item")) == Four{300, 375, 450, 600});
	CHECK(by_quality(DB::sell_price, "jelly", made_from("strawberry")) == Four{290, 290, 290, 290});
	CHECK(DB::energy_of("jelly", 3, made_from("strawberry")) == 100);
	CHECK(DB::sell_price("juice", 0, made_from("rhubarb")) == 495);
	CHECK(DB::energy_of("juice", 0, made_from("rhubarb")) == 50);  // rhubarb gives none: its own
	CHECK(DB::sell_price("honey", 0, made_from("tulip")) == 160);
	CHECK(DB::energy_of("honey", 0, made_from("tulip")) == 0);
	CHECK(by_quality(DB::energy_of, "red_mushroom") == Four{-50, -50, -50, -50});
	CHECK(DB::health_of("red_mushroom", 3) == -23);
	CHECK(by_quality(DB::sell_price, "red_mushroom") == Four{75, 94, 113, 150});
	CHECK(DB::health_of("life_elixir") == 999);
	CHECK(by_quality(DB::sell_price, "lobster") == Four{120, 120, 120, 120});
	CHECK(DB::sell_price("parsnip", 9) == 70);
	CHECK(DB::sell_price("parsnip", -1) == 35);
}

TEST_CASE("slots, and an unknown id") {
	CHECK(DB::stack_limit("hoe") == 1);
	CHECK(DB::stack_limit("spinner") == 1);
	CHECK(DB::stack_limit("sea_pendant") == 1);
	CHECK(DB::stack_limit("star_token") == 999);
	CHECK(DB::stack_limit("no_such_item") == 999);
	CHECK_FALSE(DB::is_meal("no_such_item"));
	CHECK(DB::is_meal("life_elixir"));
	CHECK(DB::category("no_such_item") == Category::none);
	CHECK(DB::sell_price("no_such_item", 3) == 0);
}
