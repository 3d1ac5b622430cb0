// The country around the farm, and where in it the player is.
#include "data/l10n.h"
#include "maps/maps.h"
#include "ui/menu/game_menu.h"
#include "ui/menu/world_map.h"

std::unique_ptr<MenuTab> make_map_tab(GameMenu& menu) {
	auto tab = std::make_unique<MenuTab>(menu);
	const bool low = menu.ui.compact();
	const GameState& state = *menu.game.state;
	const std::string place = Maps::display_name(state.location.map, state.buildings);
	tab->add<UI::Label>(L::f("game_menu.build_map.1", place), UI::bold(low ? 15 : 18)).lines(1);
	tab->add<WorldMap>(menu.game).at_least(940, low ? 290 : 420).growing();
	return tab;
}
