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
	// What the hour, the season and the weather make of the light (hour.cpp).
	struct Hour {
		float night = 0;  // 0 by day, 1 in the dark
		Light light = {};
		float sun_height = 50;                                          // in degrees
		float exposure = 1, contrast = 1, saturation = 1, corners = 0;  // see Tone
		// How much darker or brighter each colour becomes, in dark places and in bright ones.
		vec3 grade_low{0}, grade_high{0};
		float mist = 0, long_shade = 0;
		float kindled = 0, lamp_glow = 0;         // lamps, at dusk and in the dark
		Colour window_light = Colour().faded(0);  // in rooms
		float haze = 0, haze_end = 60;            // tiles
		float full_day = 0, moonlight = 0, cloud_shadow = 0;
		float sun_shadows = 0, fill = 0, lamp = 0, dew = 0;  // outdoors: elsewhere these stay as enter() has set them
	};
	Hour hour() const;
	void show_hour();
	Colour vein() const;

	View& view;
	MapKind kind = MapKind::outdoor;
	Weather weather = Weather::sun;
	Season season = Season::spring;
	std::optional<MineFloor> mine;
	Hour shown;                         // without lightning
	float minute = 0, minute_now = -1;  // of the day: what the clock says, what is shown
	float until_thunder = 5;
	Rng rng{random_seed()};
	Falling air;
};
