#pragma once
// What the jellyfish throw on the people at the shore, as long as this lives, and on the water around each of them.
//
//   SeaGlow glow(game.view);
//   glow.shine(0.5f, time);        // half of them are there; seconds
//   SeaGlow::around(jelly, "9ad0ff");
//   SeaGlow::far_below(scene, shore).own.a = 0.5f;  // of those who stay down there, too
#include "engine/shapes.h"
#include "engine/view.h"

class SeaGlow {
public:
	explicit SeaGlow(View&);
	~SeaGlow();
	SeaGlow(const SeaGlow&) = delete;
	void shine(float part, float time);
	static Shape& around(Object& jelly, Colour);
	static Shape& far_below(Object& scene, vec3 shore);

private:
	View& view;
	const DistantLight before, moon;
	const float ambient, exposure;
};
