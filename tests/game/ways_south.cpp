#include "must.h"
#include "players/farmer.h"

// The camera keeps to the land, and the hotbar covers its last rows.
TEST_CASE("on the way out to the south the farmer stands above the hotbar") {
	for (const Hands hands: {Hands::keys, Hands::fingers}) {
		CAPTURE(int(hands));
		Farmer one(hands);
		one.begin();
		MUST(one.wait());
		const auto& pixels = one.game->root.widgets;
		one.game->start(one.game->warp_to("farm", {27, 41}));
		one.play.seconds(1);
		MUST(one.wait() && one.game->player.tile().row + 3 == one.game->here->def->height);
		const UI::Widget* const slot = one.game->root.widgets.page.find("Hot_0");
		const auto feet = one.game->view.camera.screen_at(one.game->player.world_position(), vec2(Window::size()));
		MUST(slot && feet);
		CHECK(feet->y < pixels.to_pixels(slot->area().at).y - 50);
	}
}
