/*
 * Keeps one fixed table of creatures that ties an id to its way of moving, size, voice, group and
 * drawing function. creature_kinds() hands out the whole table in the order written, and
 * find_creature() points into the same rows, so nothing is copied and the results stay valid while
 * the program runs. A bare name such as spirit or slime is a family, while G:: marks a group.
 * Heights include the hover: the butterfly's 0.9 with a hover of 0.75 leaves 0.15 for the body.
 * One recipe may draw several bodies, as draw_goat also does deer.
 */
#include "world/creatures/bodies.h"

using enum CreatureFamily;
using G = CreatureGroup;

// clang-format off
static constexpr CreatureKind KINDS[] = {
	// id, family, height, radius, hover, sound, group, recipe
	{"chicken", bird, 0.64f, 0.26f, 0, "cluck", G::animal, draw_chicken},
	{"duck", bird, 0.66f, 0.3f, 0, "quack", G::animal, draw_duck},
	{"rabbit", hopper, 0.78f, 0.26f, 0, "", G::animal, draw_rabbit},
	{"cow", quad, 1.4f, 0.85f, 0, "moo", G::animal, draw_cow},
	{"goat", quad, 1.2f, 0.6f, 0, "baa", G::animal, draw_goat},
	{"sheep", quad, 1.05f, 0.62f, 0, "baa", G::animal, draw_sheep},
	{"pig", quad, 0.86f, 0.6f, 0, "oink", G::animal, draw_pig},
	{"horse", quad, 1.85f, 0.95f, 0, "neigh", G::animal, draw_horse},
	{"dog", quad, 0.84f, 0.42f, 0, "woof", G::pet, draw_dog},
	{"cat", quad, 0.7f, 0.36f, 0, "meow", G::pet, draw_cat},
	{"crow", bird, 0.46f, 0.2f, 0, "crow_caw", G::wildlife, draw_crow},
	{"seagull", bird, 0.5f, 0.22f, 0, "", G::wildlife, draw_seagull},
	{"frog", hopper, 0.3f, 0.18f, 0, "", G::wildlife, draw_frog},
	{"butterfly", flyer, 0.9f, 0.12f, 0.75f, "", G::wildlife, draw_butterfly},
	{"squirrel", hopper, 0.5f, 0.2f, 0, "", G::wildlife, draw_squirrel},
	{"acorn_spirit", spirit, 0.62f, 0.24f, 0, "sparkle", G::spirit, draw_acorn_spirit},
	{"moon_jelly", jelly, 0.8f, 0.28f, 0.42f, "bubble", G::spirit, draw_moon_jelly},
	{"wisp", floater, 1.35f, 0.26f, 0.94f, "sparkle", G::spirit, draw_wisp},
	{"slime", slime, 0.7f, 0.36f, 0, "slime", G::monster, draw_slime},
	{"big_slime", slime, 2.2f, 1.1f, 0, "slime", G::monster, draw_big_slime},
	{"bat", flyer, 1.3f, 0.3f, 1.0f, "bat", G::monster, draw_bat},
	{"bug", bug, 0.42f, 0.28f, 0, "monster_hit", G::monster, draw_bug},
	{"rock_crab", crab, 0.62f, 0.4f, 0, "pick_hit", G::monster, draw_rock_crab},
	{"duggy", burrower, 0.8f, 0.36f, 0, "dig", G::monster, draw_duggy},
	{"dust_sprite", slime, 0.5f, 0.24f, 0, "monster_hit", G::monster, draw_dust_sprite},
	{"ghost", floater, 1.45f, 0.36f, 0.62f, "monster_hit", G::monster, draw_ghost},
	{"skeleton", biped, 1.35f, 0.32f, 0, "monster_hit", G::monster, draw_skeleton},
	{"shadow_brute", biped, 1.55f, 0.5f, 0, "monster_hit", G::monster, draw_shadow_brute},
	{"metal_head", floater, 1.05f, 0.34f, 0.34f, "pick_hit", G::monster, draw_metal_head},
	{"spore_cap", spirit, 0.8f, 0.34f, 0, "bubble", G::monster, draw_spore_cap},
	{"ice_golem", biped, 1.55f, 0.5f, 0, "pick_hit", G::monster, draw_ice_golem},
	{"rune_sentinel", floater, 1.35f, 0.34f, 0.45f, "pick_hit", G::monster, draw_rune_sentinel},
	{"fire_imp", floater, 1.3f, 0.26f, 0.5f, "monster_hit", G::monster, draw_fire_imp},
	{"shadow_stalker", biped, 1.6f, 0.32f, 0, "monster_hit", G::monster, draw_shadow_stalker},
};
// clang-format on

std::span<const CreatureKind> creature_kinds() { return KINDS; }

// Goes through the rows and compares the whole id, capitals included; an empty id matches no row.
// The pointer leads into the table, so callers must not free it.
const CreatureKind* find_creature(std::string_view id) {
	for (const CreatureKind& kind: KINDS)
		if (kind.id == id) return &kind;
	// Unknown ids end here, and the caller has to check before reading the kind.
	return nullptr;
}
