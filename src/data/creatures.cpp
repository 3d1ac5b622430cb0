/*
 * Holds the constant rows of creature kinds and publishes them as the lookup table CREATURES. The
 * rows are written by position, so their values must follow the order of the fields in
 * CreatureKind. A row that stops early leaves flies at false, so only the bat and the ghost spell
 * it out. Heights include the hover: a wisp of 1.35 that hovers at 0.94 has a body of about 0.41.
 */
#include "data/creatures.h"

using enum CreatureFamily;
using G = CreatureGroup;

// clang-format off
static constexpr CreatureKind kinds[] = {
	// id, family, height, radius, hover, sound, group, flies
	{"chicken", bird, 0.64f, 0.26f, 0, "cluck", G::animal},
	{"duck", bird, 0.66f, 0.3f, 0, "quack", G::animal},
	{"rabbit", hopper, 0.78f, 0.26f, 0, "", G::animal},
	{"cow", quad, 1.4f, 0.85f, 0, "moo", G::animal},
	{"goat", quad, 1.2f, 0.6f, 0, "baa", G::animal},
	{"sheep", quad, 1.05f, 0.62f, 0, "baa", G::animal},
	{"pig", quad, 0.86f, 0.6f, 0, "oink", G::animal},
	{"horse", quad, 1.85f, 0.95f, 0, "neigh", G::animal},
	{"dog", quad, 0.84f, 0.42f, 0, "woof", G::pet},
	{"cat", quad, 0.7f, 0.36f, 0, "meow", G::pet},
	{"crow", bird, 0.46f, 0.2f, 0, "crow_caw", G::wildlife},
	{"seagull", bird, 0.5f, 0.22f, 0, "", G::wildlife},
	{"frog", hopper, 0.3f, 0.18f, 0, "", G::wildlife},
	{"butterfly", flyer, 0.9f, 0.12f, 0.75f, "", G::wildlife},
	{"squirrel", hopper, 0.5f, 0.2f, 0, "", G::wildlife},
	{"acorn_spirit", spirit, 0.62f, 0.24f, 0, "sparkle", G::spirit},
	{"moon_jelly", jelly, 0.8f, 0.28f, 0.42f, "bubble", G::spirit},
	{"wisp", floater, 1.35f, 0.26f, 0.94f, "sparkle", G::spirit},
	{"slime", slime, 0.7f, 0.36f, 0, "slime", G::monster},
	{"big_slime", slime, 2.2f, 1.1f, 0, "slime", G::monster},
	{"bat", flyer, 1.3f, 0.3f, 1.0f, "bat", G::monster, true},
	{"bug", bug, 0.42f, 0.28f, 0, "monster_hit", G::monster},
	{"rock_crab", crab, 0.62f, 0.4f, 0, "pick_hit", G::monster},
	{"duggy", burrower, 0.8f, 0.36f, 0, "dig", G::monster},
	{"dust_sprite", slime, 0.5f, 0.24f, 0, "monster_hit", G::monster},
	{"ghost", floater, 1.45f, 0.36f, 0.62f, "monster_hit", G::monster, true},
	{"skeleton", biped, 1.35f, 0.32f, 0, "monster_hit", G::monster},
	{"shadow_brute", biped, 1.55f, 0.5f, 0, "monster_hit", G::monster},
	{"metal_head", floater, 1.05f, 0.34f, 0.34f, "pick_hit", G::monster},
	{"spore_cap", spirit, 0.8f, 0.34f, 0, "bubble", G::monster},
	{"ice_golem", biped, 1.55f, 0.5f, 0, "pick_hit", G::monster},
	{"rune_sentinel", floater, 1.35f, 0.34f, 0.45f, "pick_hit", G::monster},
	{"fire_imp", floater, 1.3f, 0.26f, 0.5f, "monster_hit", G::monster},
	{"shadow_stalker", biped, 1.6f, 0.32f, 0, "monster_hit", G::monster},
};
// clang-format on

static constexpr auto kind_places = places_of(kinds);
// The rows and their places are both compile-time constants, which lets constinit guarantee that
// the table is ready before other globals run their initialisers. A const global is private to its
// file by default; the extern declaration in the header is what lets other code link to this one.
constinit const Table<CreatureKind> CREATURES(kinds, kind_places);
