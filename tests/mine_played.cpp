// Down the mines by real input.
#include "digger.h"
#include "must.h"

TEST_CASE("rocks, ladder, chest and elevator with the mouse and with a finger") {
	for (const Hands hands: {Hands::keys, Hands::fingers}) {
		CAPTURE(int(hands));
		Digger one(hands);
		one.game->continue_game(Digger::outfit());
		MUST(one.wait());
		one.open(one.place_of(SpotKind::mine_down).value_or(Tile()));
		MUST(one.play.until([&] { return one.game->here && one.map() == "mine_1"; }, 3) && one.wait());
		const std::optional<Tile> ladder = one.find_ladder();
		MUST(ladder);
		one.open(*ladder);
		MUST(one.play.until([&] { return one.game->here && one.map() == "mine_2"; }, 3) && one.wait());
		CHECK(one.state().mines.streak == 1);
		CHECK_FALSE(one.state().mines.pouch.empty());
	}
}
