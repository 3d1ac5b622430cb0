#pragma once
// What is seen of a cast: the bobber, the line from the tip of a rod to it, and in ice the hole that it hangs in.
//
//   FishingLine line(game.view.scene);
//   line.cut_hole(place);                                    // only where it is frozen
//   line.show(player.character(), place + up, 0.35f, game.pixel());
//
// Its end takes all in.
#include "world/people/figure.h"

class FishingLine {
public:
	explicit FishingLine(Object& scene) : scene(scene) {}
	~FishingLine() { take_in(); }
	FishingLine(const FishingLine&) = delete;

	void cut_hole(vec3 place);  // at the height of the water
	// Slack: how far the line hangs through, in tiles. Pixel: how wide one of the picture is, in tiles.
	// Churned: how high the water is thrown up there, 1 by a fish that leaps. A line without slack bends the rod.
	void show(const CharacterRig& angler, vec3 bobber, float slack, float pixel, float churned = 0);
	void take_in();

private:
	Object& scene;
	Ref<Shape> bobber, hole, rod, splash;
	Ref<Copies> line;
};
