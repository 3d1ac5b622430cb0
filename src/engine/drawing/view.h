#pragma once
// A view is a world of its own with camera, light and picture: the game, a portrait and a sheet of icons are views.
#include "engine/drawing/material.h"
#include "engine/drawing/mesh.h"
#include "engine/object.h"

#include <optional>

struct Camera {
	vec3 position{0, 10, 10}, target{0};
	float fov = 30;    // degrees from the bottom to the top of the picture
	float height = 0;  // above 0: no perspective, so many units from bottom to top
	float near = 0.5f, far = 160;

	mat4 view() const;
	mat4 projection(float aspect) const;
	// Points of the screen are counted from the top left, in the same unit as its size.
	std::optional<vec3> ground_at(vec2 point, vec2 screen, float level = 0) const;
	std::optional<vec2> screen_at(vec3 point, vec2 screen) const;  // nothing for what lies behind the camera
};

struct DistantLight {
	vec3 direction{0, -1, 0};  // the way the light travels
	Colour colour;
	float energy = 0;
	// Turned about the up axis by yaw after being tilted by pitch (degrees); without both it travels along -z.
	void turn(float pitch, float yaw);
};

struct Lamp {
	vec3 position{0};
	Colour colour;
	float energy = 0, range = 7.5f;
};

struct Tone {
	bool film = true;               // a film-like curve (AgX); false keeps colours as lit
	float exposure = 1, white = 5;  // white: the brightness that becomes white
	float contrast = 1, saturation = 1;
	float glow = 0;     // how strongly what is brighter than 0.95 shines over its edges
	float corners = 0;  // how much darker the corners of the picture are, 0 to 1
};

class View {
public:
	View();
	~View();
	View(const View&) = delete;
	View& operator=(const View&) = delete;

	Object scene;
	Camera camera;
	DistantLight sun, fill;
	Lamp lamp;
	Colour ambient, background;
	float ambient_energy = 0.4f;
	float sun_shadows = 0;     // 0: none, 1: black
	bool transparent = false;  // the background stays empty
	Tone tone;
	Values values;                 // for every shader of this view: season, weather, night; what is not set is 0
	float time = 0;                // seconds, for wind and water: the owner lets it run
	ivec2 size{0};                 // in pixels
	int samples = 4;               // for smooth edges: 4 or 1
	ivec2 stretched{0};            // larger than size: the picture is drawn coarsely, and its edges smoothed
	Detail finest = Detail::near;  // full for small pictures that are looked at closely

	// While the program runs, shaders come one after the other: see making.h.
	bool waits = false;  // leaves out what has none yet: it comes with one of the next pictures
	enum class Part : uint8_t {
		in_sight,  // what the next picture shows
		all,       // the whole scene, also when it rains or gets dark
		quicker,   // what would only be quicker: see Variant
	};
	int prepare(Part = Part::in_sight);  // a moment's worth of them, unseen; how many things still lack one

	void draw();                        // into a picture of its own
	void draw_on_window(ivec2 window);  // stretched over the whole window
	unsigned texture() const;           // the picture, upside up, opacity multiplied in
	Picture read() const;               // waits for the chip; opacity not multiplied in

private:
	struct Work;
	std::unique_ptr<Work> work;
};
