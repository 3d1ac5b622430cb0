// The story's first errands, by real input: letters, what somebody has lost, a request from the board.
#include "farmer.h"

#include "data/letters.h"
#include "services.h"

#include <doctest/doctest.h>

static GameState fifth_day() {
	LivedDay past(uint64_t(3));
	for (int night = 0; night < 4; ++night) past.sleep();
	return *past.state;
}

static std::optional<Tile> lying(const Farmer& one, std::string_view item) {
	for (const auto& [tile, object]: one.game->here->map.objects)
		if (const Dropped* thing = std::get_if<Dropped>(&object); thing && thing->s.id == item) return tile;
	return {};
}

TEST_CASE("letters are read at the mailbox, lost things are found, and a request is taken on") {
	Farmer one;
	one.game->continue_game(fifth_day());
	const auto go = [&](const char* map, Tile to) {
		one.game->start(one.game->warp_to(map, to, {0, 1}, true));
		return one.wait();
	};
	if (!one.wait() || !go("farm", {22, 12})) return;
	const size_t waiting = one.state().mailbox.size();
	CHECK(waiting == 9);
	const Tile box = one.place_of(SpotKind::mail).value_or(Tile());
	CHECK(one.walk_to(one.beside(box)));
	for (size_t read = 1; read <= waiting; ++read) {
		one.touch(box);
		CHECK(one.play.until([&] { return one.game->root.current_name() == "letter"; }, 2));
		one.go_on();
		CHECK(one.play.until([&] { return one.state().mail_read.size() == read && one.ready(); }, 2));
	}
	CHECK(Inventory::count(one.state().inventory, "rod_bamboo") == 1);

	if (!go("forest", {18, 14})) return;
	const std::optional<Tile> axe = lying(one, "lost_axe");
	CHECK(axe);
	if (!axe) return;
	one.walk_to(one.beside(*axe));
	one.touch(*axe);
	CHECK(one.play.until([&] { return Inventory::count(one.state().inventory, "lost_axe") == 1; }, 3));

	if (!go("town", {28, 23})) return;
	const Tile board = one.place_of(SpotKind::board).value_or(Tile());
	one.walk_to(one.beside(board));
	one.touch(board);
	CHECK(one.play.until([&] { return one.game->root.dialogue->is_open(); }, 2));
	const auto accepted = [&] { return one.state().board && one.state().board->accepted; };
	for (int press = 0; press < 12 && !accepted(); ++press) one.play.seconds(0.3), one.go_on();
	CHECK(accepted());
}
