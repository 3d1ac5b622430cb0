/*
 * Finds the handwork that belongs to an anchor, for a given villager, in a small fixed table.
 */
#include "data/pastimes.h"

using enum Handwork;
static constexpr Tile up = {0, -1}, down = {0, 1}, left = {-1, 0};

constexpr Pastime rows[] = {
	{"gyeoul_drums", drum, down},
	{"tavern_stage", drum, down, {2, -1}, "gyeoul"},
	{"tavern_arcade", play, up, {1, 1}},
	{"tavern_kitchen", stir, up, {-1, 0}},
	{"tower_cauldron", stir, down},
	{"smithy_anvil", hammer, left},
	{.anchor = "carpenter_workbench", .does = plane, .facing = up, .aside = -0.4f},
	{"narae_easel", paint, up},
	{.anchor = "taeo_desk", .does = type, .facing = up, .aside = 0.45f},
};

const Pastime* pastimes::at(std::string_view anchor, std::string_view villager) {
	// The first row that fits wins, and an empty who fits everybody. So at tavern_stage gyeoul
	// drums, two tiles right of the anchor and one up, while yurang gets null there.
	for (const Pastime& row: rows)
		if (row.anchor == anchor && (row.who.empty() || row.who == villager)) return &row;
	return nullptr;
}
