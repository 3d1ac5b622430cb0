/*
 * Finds the recipe for a creature's id in a fixed table and lets it draw into the rig. The first
 * row with that name ends the search, and an id without a row leaves the rig as it was.
 */
#include "world/creatures/bodies.h"

void draw_creature(std::string_view id, Rig& rig) {
	// A new creature needs a row here besides its declaration, or its figure stays empty without a
	// word.
	static constexpr std::pair<std::string_view, void (*)(Rig&)> recipes[] = {
		{"chicken", draw_chicken},
		{"duck", draw_duck},
		{"rabbit", draw_rabbit},
		{"cow", draw_cow},
		{"goat", draw_goat},
		{"sheep", draw_sheep},
		{"pig", draw_pig},
		{"horse", draw_horse},
		{"dog", draw_dog},
		{"cat", draw_cat},
		{"crow", draw_crow},
		{"seagull", draw_seagull},
		{"frog", draw_frog},
		{"butterfly", draw_butterfly},
		{"squirrel", draw_squirrel},
		{"acorn_spirit", draw_acorn_spirit},
		{"moon_jelly", draw_moon_jelly},
		{"wisp", draw_wisp},
		{"slime", draw_slime},
		{"big_slime", draw_big_slime},
		{"bat", draw_bat},
		{"bug", draw_bug},
		{"rock_crab", draw_rock_crab},
		{"duggy", draw_duggy},
		{"dust_sprite", draw_dust_sprite},
		{"ghost", draw_ghost},
		{"skeleton", draw_skeleton},
		{"shadow_brute", draw_shadow_brute},
		{"metal_head", draw_metal_head},
		{"spore_cap", draw_spore_cap},
		{"ice_golem", draw_ice_golem},
		{"rune_sentinel", draw_rune_sentinel},
		{"fire_imp", draw_fire_imp},
		{"shadow_stalker", draw_shadow_stalker},
	};
	for (const auto& [name, draw]: recipes)
		if (name == id) return draw(rig);
}
