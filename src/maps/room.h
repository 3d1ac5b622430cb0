#pragma once
// A room being furnished: walls all around, a way out in the bottom wall.
#include "maps/painter.h"

class Room : public Painter {
public:
	struct Exit {
		int col;
		std::string_view to;
		int w = 1;
	};
	Room(int width, int height, char floor, Exit);

	Prop& furniture(std::string_view id, Tile, int w = 1, int h = 1, ModelParams params = {});
	Prop& loose(std::string_view id, Tile, int w = 1, int h = 1, ModelParams params = {});  // nobody bumps into it
	void hang(std::string_view id, int col, ModelParams params = {});                       // on the back wall
	void counter(Tile, int w, std::string_view shop, std::string_view id = "counter");
};
