#include "players/services.h"

#include "api/story.h"
#include "api/villagers.h"
#include "data/db.h"
#include "data/l10n.h"
#include "game/services.h"
#include "game/television.h"
#include "rules/farm/daily.h"

#include <doctest/doctest.h>

namespace {
struct Neighbour : Module, Villagers, Story {
	using Module::Module;
	std::string said;
	std::string witness(Tile, float) override { return "narae"; }
	void react(const std::string& id, Emote, std::string) override { said += id + " saw it; "; }
	bool serves(const std::string& shop) override { return shop != "smithy"; }
	std::optional<Letter> letter(const std::string& id) override {
		if (id == "lost") return {};
		return Letter{
			.title = id, .items = {{"parsnip_seeds", 5}}, .money = 100, .recipe = "omelet", .flag = "invited"};
	}
	std::optional<CookingShow> cooking_show() override { return CookingShow{"omelet", "Break two eggs."}; }
	bool use_spot(const Spot& spot, Tile) override {
		said += fmt::format("{} {}; ", to_text(spot.kind), spot.museum);
		return true;
	}
};

void use(Game& game, Spot spot) { Services::use_spot(game, spot, spot.tile); }
}

TEST_CASE("the travelling cart keeps its wares all day") {
	GameState state = GameState::new_game({}, 7);
	const std::vector<StockRow> today = Daily::travel_stock(state);
	CHECK(today.size() >= 10);
	for (size_t i = 0; i < 10; ++i) {
		const StockRow& row = today[i];
		const int64_t worth = DB::sell_price(row.id);
		CAPTURE(row.id);
		CHECK(worth >= 10);
		CHECK(worth <= 1200);
		CHECK(row.price % 10 == 0);
		CHECK(row.price >= std::max<int64_t>(100, worth * 3 - 10));
		CHECK(row.price <= std::max<int64_t>(100, worth * 5));
		CHECK(Daily::travel_stock(state)[i].id == row.id);
		CHECK(Daily::travel_stock(state)[i].price == row.price);
	}
	++state.day;
	const std::vector<StockRow> tomorrow = Daily::travel_stock(state);
	CHECK(!std::equal(today.begin(), today.begin() + 10, tomorrow.begin(),
		[](const StockRow& a, const StockRow& b) { return a.id == b.id; }));
}

TEST_CASE("a trash can gives once a day, as often as luck has it, and is forgotten the next morning") {
	for (const double luck: {-0.1, 0.12}) {
		int found = 0;
		constexpr int DAYS = 1500;
		GameState state = GameState::new_game({}, 7);
		state.luck = luck;
		for (int day = 0; day < DAYS; ++day) {
			state.year = 1 + day / 28;
			state.day = 1 + day % 28;
			CHECK(Daily::can_rummage(state, {4, 5}));
			found += !Daily::rummage(state, {4, 5}).empty();
			CHECK(!Daily::can_rummage(state, {4, 5}));
			CHECK(Daily::can_rummage(state, {5, 4}));
		}
		CHECK(double(found) / DAYS == doctest::Approx(0.25 + luck).epsilon(0.15));
		CHECK(state.flags.named.size() == 1);
		CHECK(state.stat("trash_rummaged") == DAYS);
	}
}

TEST_CASE("whoever is seen in the trash loses friends") {
	LivedDay day("town");
	Neighbour neighbour(day);
	day.modules = {&neighbour};
	day.state->npc_state("narae").pts = 10;
	use(day, {.tile = {3, 3}, .kind = SpotKind::trash});
	CHECK(day.state->npc_state("narae").pts == 0);
	use(day, {.tile = {3, 3}, .kind = SpotKind::trash});
	CHECK(neighbour.said == "narae saw it; ");
}

TEST_CASE("the bin takes what can be sold, a whole stack at a time") {
	LivedDay day;
	const Spot bin{.tile = {32, 9}, .kind = SpotKind::ship};
	for (const Stack& goods: {Stack{"parsnip", 3}, Stack{"parsnip", 4}, Stack{"parsnip", 1, 2}}) {
		day.hold(goods);
		use(day, bin);
		CHECK(!day.state->hotbar_slot());
	}
	CHECK(day.state->shipping.size() == 2);
	CHECK(day.state->shipping[0]->n == 7);
	day.take_heard();
	for (const char* kept: {"watering_can", "rusty_sword"}) {
		day.hold({kept});
		use(day, bin);
		CHECK(day.has(kept) == 1);
		CHECK(day.take_heard().find("8") != std::string::npos);  // pieces in the bin
	}
}

TEST_CASE("letters are read in the order they came, and give once they are put away") {
	LivedDay day;
	Neighbour neighbour(day);
	day.modules = {&neighbour};
	day.state->mailbox = {"first", "lost", "second"};
	day.state->money = 0;
	day.visitor.meanwhile = [&] {
		CHECK(day.state->money == 0);
		CHECK(day.state->mailbox[0] == "first");  // a game that is saved now has lost nothing
	};
	const Spot box{.kind = SpotKind::mail};
	use(day, box);
	CHECK(day.take_heard().starts_with("letter first; "));
	CHECK(day.state->money == 100);
	CHECK(day.has("parsnip_seeds") == 5);
	CHECK(day.state->flag("invited"));
	CHECK(day.state->recipes.cooking.back() == "omelet");
	day.visitor.meanwhile = [] {};
	use(day, box);
	CHECK(day.take_heard() == "");  // nobody knows that letter any more
	use(day, box);
	CHECK(day.take_heard() == "letter second; ");  // its recipe is known
	CHECK(day.state->mail_read == std::vector<std::string>{"first", "second"});
}

TEST_CASE("minecarts go to the other stops") {
	LivedDay day("town");
	day.visitor.answers = {1, 2, -1};
	for (int i = 0; i < 3; ++i) use(day, {.kind = SpotKind::minecart});
	CHECK(day.visitor.offered.size() == 3);
	CHECK(day.went == "beach 33,5 ");
}

TEST_CASE("shops open by the clock, and when somebody is there") {
	LivedDay day("town");
	Neighbour neighbour(day);
	day.modules = {&neighbour};
	struct Try {
		const char* shop;
		int64_t time;
		bool open;
	};
	for (const Try& one: {Try{"store", 850, false}, {"store", 900, true}, {"store", 1650, true}, {"store", 1700, false},
			 {"smithy", 1000, false}}) {
		CAPTURE(one.shop);
		CAPTURE(one.time);
		day.state->time = one.time;
		use(day, {.kind = SpotKind::shop, .shop = one.shop});
		CHECK((day.take_heard() == fmt::format("open shop {}; ", one.shop)) == one.open);
	}
	use(day, {.kind = SpotKind::shop, .museum = true});
	CHECK(neighbour.said == "shop true; ");
}

TEST_CASE("television knows tomorrow's weather, and teaches to cook on Sundays and Wednesdays") {
	LivedDay day("farmhouse");
	Neighbour neighbour(day);
	day.modules = {&neighbour};
	CHECK(Television::channels(*day.state).size() == 5);
	const auto line = [&](Television::Channel channel) { return Television::line(*day.state, channel); };
	const std::string sunny = line(Television::Channel::weather);
	day.state->tomorrow = Weather::storm;
	CHECK(line(Television::Channel::weather) != sunny);
	const std::string quiet = line(Television::Channel::market);
	day.state->market.emplace().hint = {Goods::fish, Goods::mineral};
	CHECK(line(Television::Channel::market) != quiet);
	day.state->day = 12;  // the next is a feast, and dry unless somebody has called the rain
	const std::string storm = line(Television::Channel::weather);
	day.state->tomorrow = Weather::sun;
	CHECK(storm == L::t("tv.weather.storm.0"));
	CHECK(line(Television::Channel::weather).find(L::t("calendar.festivals.spring_13.name")) != std::string::npos);

	day.state->day = 7;
	for (int time = 0; time < 2; ++time) {
		day.visitor.answers = {2};
		day.take_heard();
		use(day, {.kind = SpotKind::tv});
	}
	CHECK(day.take_heard().ends_with("say Break two eggs.; "));  // the second time there is nothing to learn
	CHECK(std::count(day.state->recipes.cooking.begin(), day.state->recipes.cooking.end(), "omelet") == 1);
}

TEST_CASE("the big log yields to an iron axe") {
	LivedDay day("forest");
	for (const int64_t level: {1, 2}) {
		day.hold({"axe", 1, 0, {.lv = level}});
		use(day, {.kind = SpotKind::big_log});
		CHECK(day.state->flag("secret_log_cleared") == (level == 2));
		CHECK(day.has("hardwood") == (level == 2 ? 10 : 0));
	}
	CHECK(day.went.starts_with("forest "));
}
