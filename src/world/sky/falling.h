#pragma once
// What falls or floats in the air around the viewer: rain, snow, leaves and petals, dust in the sun, fireflies.
#include "data/words.h"
#include "engine/drawing/shapes.h"
#include "engine/drawing/view.h"

class Falling {
public:
	explicit Falling(View&);  // in whose scene it hangs and stays

	void enter(bool outdoors, Weather, Season);
	void show_hour(float night);  // 0 by day, 1 in the dark
	void follow(vec3 focus);      // every frame
	void step(float seconds);

private:
	bool outdoor = true;
	Weather weather = Weather::sun;
	Season season = Season::spring;
	Particles &rain, &snow, &leaves, &gusts, &breaths, &motes;
};
