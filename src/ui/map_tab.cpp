// The country around the farm.
#include "ui/game_menu.h"
#include "ui/world_map.h"

// The map needs at least 320 of height when compact, otherwise 450, and grows.
std::unique_ptr<MenuTab> make_map_tab(GameMenu& menu) {
	auto tab = std::make_unique<MenuTab>(menu);
	tab->add<WorldMap>(menu.game).at_least(940, menu.ui.compact() ? 320 : 450).growing();
	return tab;
}
