// A year on the farm without a window. `./test year` leaves the farmer's diary in build/test/player, to be read for sense.
#include "players/simple_farmer.h"

#include "base/files.h"

#include <doctest/doctest.h>

TEST_CASE("a simple farmer starts poor and grows, and the same year comes out twice") {
	SimpleFarmer farmer(12), twin(12);
	int64_t money[5] = {farmer.game().money};
	for (int season = 0; season < 4; ++season) {
		for (int day = 0; day < 28; ++day) {
			farmer.live_a_day();
			twin.live_a_day();
		}
		money[season + 1] = farmer.game().money;
	}
	CHECK(Files::replace(Files::data_path("year.txt"), farmer.diary));
	CHECK(farmer.diary == twin.diary);
	CHECK(farmer.game().to_json() == twin.game().to_json());
	CHECK(farmer.game().year == 2);
	CHECK(farmer.game().level(Skill::farming) > 0);
	for (int season = 0; season < 4; ++season) CHECK(money[season + 1] > money[season]);
	CHECK(money[1] > 2000);
	CHECK(money[1] < 50000);
	CHECK(money[4] < 500000);
}
