/*
 * Lists the tracks by address and looks one up by name; a new track can't be found until it is
 * added here.
 */
#include "audio/tracks/tracks.h"

const std::vector<const Song*>& songs() {
	using namespace Tracks;
	static const std::vector<const Song*> all = {&title, &spring, &summer, &fall, &winter, &night, &rain, &town, &beach,
		&mines_earth, &mines_frost, &mines_lava, &festival, &tavern, &shop, &spooky, &romance, &jelly, &wedding,
		&danger, &mines_fungal, &mines_ruins, &mines_abyss, &mines_boss};
	return all;
}

const Song* find_song(std::string_view name) {
	// The first match wins, so names must differ; an unknown one gives null.
	for (const Song* song: songs())
		if (song->name == name) return song;
	return nullptr;
}
