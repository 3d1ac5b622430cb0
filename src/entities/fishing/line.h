#pragma once
// What is seen of a cast in the world: the bobber, and the line from the tip of the rod to it.
#include "api/game.h"

class FishingLine {
public:
	explicit FishingLine(Game& whole) : game(whole) {}
	~FishingLine() { take_in(); }

	void show(vec3 bobber, float slack);  // slack: how far the line hangs through, in tiles
	void take_in();
	bool out() const { return bool(bobber); }

private:
	vec3 tip() const;  // of the rod
	Game& game;
	Ref<Shape> bobber;
	Ref<Copies> line;
};
