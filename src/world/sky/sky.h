#pragma once
// Sun, moon, weather and the mood of the hour, for one view: its lights, its background, the values that all shaders
// read, and what falls or floats in the air.
#include "base/rng.h"
#include "base/signal.h"
#include "engine/drawing/view.h"
#include "state/map_def.h"
#include "world/sky/falling.h"

class Sky {
public:
	explicit Sky(View& view);  // which must outlive it; rain, snow, leaves and motes hang in its scene and stay there

	void enter(const MapDef& map, Weather today, Season now);  // then apply()
	// A clock time; at least every ten minutes of the game. Light flows from one to the next, but is there at once after
	// enter() and after a leap.
	void apply(int64_t time);
	void follow(vec3 focus, vec3 player);  // every frame
	void step(float seconds);

	float flash = 0;  // lightning: 1 is a strike; fades by itself
	Signal<> thunder;

	struct Light {  // of an hour
		Colour sun, ambient, haze;
		float sun_energy, ambient_energy;
		float night() const;  // 0 by day, 1 in the dark
	};
	static Light light_at(float minute);  // since midnight, outdoors, in fair weather
	static void neutral(Values& world);   // for portraits and icons: a spring day without wind

private:
	void weather_light(Light& light) const;
	void mine_light(Light& light) const;
	Colour vein() const;
	void set_mood(float night);
	void show_hour();

	View& view;
	MapKind kind = MapKind::outdoor;
	Weather weather = Weather::sun;
	Season season = Season::spring;
	std::optional<MineFloor> mine;
	float sun_energy = 0, ambient_energy = 0;  // without lightning
	float height = 50;                         // of the sun, in degrees
	float minute = 0, minute_now = -1;         // of the day: what the clock says, what is shown
	float until_thunder = 5;
	Rng rng{random_seed()};
	Falling air;
};
