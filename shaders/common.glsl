// What every shader of the world shares. A shader file is compiled between this file and main.glsl, once with VERTEX
// and once with FRAGMENT defined. It declares its own uniforms (the material's parameters) and has two functions:
//
//   #ifdef VERTEX
//   void place(inout Point point) {}        // may move it, in the world: wind, waves
//   #else
//   vec4 shade(Piece piece) { ... }         // the light that leaves it toward the eye, and its opacity
//   #endif
//
// Colours arrive as light (linear). Helpers: light_at() for sun, lamps and shadows, hazed() for distance.
// Into the sun's shadow map (SHADOW) only place() counts. A file that defines CUT has its shade() run there too, so
// that it can discard what is cut away.

layout(std140) uniform Frame {
	mat4 to_screen, to_shadow;
	vec4 eye;      // and the time in seconds
	vec4 forward;  // the way the camera looks, and how far away its target is
	vec4 to_sun;   // and how dark shadows are
	vec4 sun;
	vec4 to_fill, fill;
	vec4 lamp_at, lamp;  // and its range
	vec4 ambient;
	vec4 background;
	vec4 tone;          // exposure, white, contrast, saturation
	vec4 shadow_texel;  // of its width, of its height, in tiles
	vec4 film;
};
#define time eye.w

// How often a loop runs. The processor takes seconds to make a shader with large ones unrolled, so it isn't told that film.y
// is 0. But nine in one shader are enough: with each further one it takes three times as long.
#ifdef BY_PROCESSOR
#define LOOP(times) (times + int(film.y))
#else
#define LOOP(times) times
#endif

#include "overhead.glsl"
#include "world.glsl"
// Where the processor draws, a shader is made for what is around it: half of the lines would add nothing there. A chip skips
// them by itself; the processor takes a third longer for a picture, and twice as long to make the shader. left_out() in
// shader.cpp looks for the same values.
#if defined(SNOWLESS) || defined(IN_ROOM)
#define snow 0.0
#endif
#ifdef IN_ROOM
#define indoors 1.0
#define wet 0.0
#define moss 0.0
#endif
#ifdef SNOWLESS
#define indoors 0.0
#define vein vec4(0)
#endif
#ifdef DRY
#define wet 0.0
#endif
#ifdef FAIR
#define night 0.0
#define moonlight 0.0
#define kindled 0.0
#define dew 0.0
#define mist 0.0
#define lamp_glow 0.0
#endif

struct Point {
	vec3 at, normal;  // in the world
	vec4 colour;
	float kind, sway;
	float tall;   // of trees only, in tiles
	float grown;  // how much wider the thing is than its model
	vec4 own;     // four numbers of this one thing
	vec3 root;    // where the thing stands
	mat3 frame;   // its own axes in the world, as long as it has grown
};

struct Piece {
	vec3 at, normal;  // the normal points to the side that is seen
	vec3 inner;       // the same place in the model's own frame: patterns made of it move with the thing
	vec4 colour;
	float kind, sway;
	vec4 own;
	bool behind;  // the other side of a two-sided piece
};

// For moving wind and water, and for anything that should look made by hand.
float random_of(vec2 at) {
	vec3 mixed = fract(at.xyx * 0.1031);
	mixed += dot(mixed, mixed.yzx + 33.33);
	return fract((mixed.x + mixed.y) * mixed.z);
}

// Between the numbers that random_of() has for the four corners around a place: all at once, as most of what the shaders are
// made of is this.
float noise(vec2 at) {
	vec2 cell = floor(at), part = at - cell;
	part = part * part * (3.0 - 2.0 * part);
	vec4 across_it = fract((cell.xxxx + vec4(0, 1, 0, 1)) * 0.1031),
		 down_it = fract((cell.yyyy + vec4(0, 0, 1, 1)) * 0.1031);
	vec4 sum = across_it * (across_it + 33.33) + down_it * (across_it + 33.33) + across_it * (down_it + 33.33);
	vec4 one = across_it + sum, chance = fract((one + (down_it + sum)) * one);
	vec2 row = mix(chance.xz, chance.yw, part.x);
	return mix(row.x, row.y, part.y);
}

float noise(vec3 at) {
	float cell = floor(at.z), part = at.z - cell;
	vec2 low = at.xy + cell * vec2(37.0, 17.0);
	return mix(noise(low), noise(low + vec2(37.0, 17.0)), part * part * (3.0 - 2.0 * part));
}

// The fronts in which a strong wind runs over the land, 0 to 1: there everything lies down.
float gust(vec2 at) {
	vec2 along = vec2(at.x + 0.35 * at.y, at.y - 0.35 * at.x) + 1.3 * noise(at * 0.5);
	return noise(along * vec2(0.75, 0.2) - vec2(time * 2.2, 0.0));
}

float luminance(vec3 light) { return dot(light, vec3(0.2126, 0.7152, 0.0722)); }

uniform sampler2D
	landscape;  // the map from above: what stands before a low sun, how near fresh water is, how near the sea, 1 - worn
uniform sampler2D woods;  // as large as landscape: deep in them, swept together by the wind, tall grass, flowers
vec2 floor_place(vec2 at) { return (at - floor_area.xy) * floor_area.zw; }

#ifdef FRAGMENT
uniform sampler2DShadow shadow_map;
uniform sampler2D floor_light;  // the map from above: steady lamps, fires (both halved), shade of what stands there

// How much of the light on open ground comes from the sun or moon. The rest falls from the whole sky: a body keeps that
// off too, softly and all around it, which is all one sees below people in rain and shade.
float sun_share() {
	float sunny = luminance(sun.rgb) * to_sun.y;
	return sunny / max(sunny + luminance(ambient.rgb) + luminance(fill.rgb) * 0.5, 0.001);
}

// How much of the sun arrives, 0 to 1. Nine soft samples make an edge about a tenth of a tile wide.
float sunlight(vec3 at, vec3 normal) {
	if (to_sun.w <= 0.0) return 1.0;
	// A step outward keeps surfaces from shading themselves; the steeper the light, the longer.
	float facing = clamp(dot(normal, to_sun.xyz), 0.0, 1.0);
	vec3 moved = at + normal * shadow_texel.z * (1.0 + 2.0 * (1.0 - facing));
#ifdef JOINTED  // out of one's own shade: that of a hat would hide the face
	moved += 0.9 * to_sun.xyz;
#endif
	vec3 place = (to_shadow * vec4(moved, 1)).xyz * 0.5 + 0.5;
	if (any(greaterThan(abs(place - 0.5), vec3(0.5)))) return 1.0;
	vec2 texel = shadow_texel.xy * mix(1.8, 3.4, min(1.4 * wet, 1.0) * (1.0 - night));  // clouds make it soft
	float sum = 0.0;
	for (int i = 0; i < LOOP(9); ++i) {
		ivec2 off = ivec2(i % 3, i / 3) - 1;
		sum += texture(shadow_map, vec3(place.xy + vec2(off) * texel, place.z)) *
			   float((2 - abs(off.x)) * (2 - abs(off.y)));
	}
	return mix(1.0 - to_sun.w, 1.0, sum / 16.0);
}

// 1 under a roof, where neither rain nor snow falls.
float sheltered(vec3 at) {
	return smoothstep(0.06, 0.3, textureLod(floor_light, floor_place(at.xz), 0.0).a * HIGHEST_ROOF - at.y);
}

float burning_lamps() { return max(lamp_glow, kindled); }

// A lamp just lit is soon seen.
float lamps_lit() { return indoors > 0.5 ? lamp_glow : 1.0 - pow(1.0 - min(burning_lamps(), 1.0), 4.0); }

// By night, 0 to 1: how far a lamp or a fire shows the true colours there.
float beside_lamps(vec3 at) {
	vec2 near = textureLod(floor_light, floor_place(at.xz), 0.0).rg;
	return smoothstep(0.05, 0.4, near.r * (1.0 - lamps_out) + near.g) * smoothstep(4.2, 1.4, at.y);
}

// Where the floor grows brighter, there is the lamp: what stands beside it is lit from that side.
vec2 toward_lamps(vec2 at, vec2 near) {
	vec2 place = floor_place(at), pace = 0.5 * floor_area.zw, here = vec2(near.r + near.g);
#ifdef JOINTED  // over a longer way: the picture's steps would be seen as stripes on a face
	pace *= 1.6;
	here = vec2(dot(textureLod(floor_light, place - vec2(pace.x, 0), 0.0).rg, vec2(1)),
		dot(textureLod(floor_light, place - vec2(0, pace.y), 0.0).rg, vec2(1)));
#endif
	vec2 brighter = vec2(dot(textureLod(floor_light, place + vec2(pace.x, 0), 0.0).rg, vec2(1)),
						dot(textureLod(floor_light, place + vec2(0, pace.y), 0.0).rg, vec2(1))) -
					here;
	return brighter / (length(brighter) + 0.03);
}

// The lamps of the map: each lights its patch of ground and whatever stands there.
vec3 lamplight(vec2 near, vec3 at, vec3 normal) {
	float fire = 0.8 + 0.2 * sin(time * 9.0 + sin(time * 5.3) * 2.0) * sin(time * 3.7);
	// A fire is seen on faces as soon as the sun is low, long before lamps are.
	float burns = indoors > 0.5 ? lamp_glow : max(lamp_glow, 0.8 * smoothstep(0.02, 0.4, night));
	float strength =
		(near.r * (1.0 - lamps_out) * lamps_lit() + near.g * fire * burns) * 2.0 * smoothstep(4.2, 1.4, at.y);
	if (strength <= 0.0) return vec3(0);
	float of_fire = near.g / max(near.r + near.g, 0.001);
	if (indoors > 0.5) {
		float facing = 0.8 + 0.2 * normal.y;
#ifdef JOINTED  // whoever sits by the hearth is lit from there
		facing = max(facing + 0.9 * of_fire * dot(normal.xz, toward_lamps(at.xz, near)), 0.25);
#endif
		return vec3(1.0, 0.56, 0.32) * strength * facing * 1.36;
	}
	strength *= mix(1.0, smoothstep(0.0, 0.8, strength),
		0.8 * snow);  // white ground throws so much back that the pool must end soon
	strength *=
		1.0 + 0.5 * smoothstep(0.1, 0.4, night) * smoothstep(0.9, 0.6, night);  // against what is left of the day
	float toward = dot(normal.xz, toward_lamps(at.xz, near));
#ifdef JOINTED  // round heads have a dark side, and a fire lies below them
	float facing = max(mix(0.55 + 0.35 * normal.y + 1.1 * toward, 0.45 + 0.1 * normal.y + 1.2 * toward, of_fire), 0.06);
#else
	float facing = max(0.6 + 0.4 * normal.y + 0.9 * toward, 0.15);
#endif
	// Golden beside the flame, amber where it ends: grass stays olive in it, and sand is sand.
	vec3 flame = mix(vec3(1.0, 0.57, 0.37), vec3(1.0, 0.63, 0.40), min(strength, 1.0)) *
				 mix(vec3(1), vec3(1.0, 0.86, 0.62), snow);
#ifdef JOINTED
	flame = mix(flame, vec3(1.06, 0.46, 0.17), 0.8 * of_fire);
#endif
	return flame * strength * facing * (1.25 - 0.5 * snow * min(lamp_glow, 1.0));  // or it burns white
}

// Wet ground and water draw the lamps behind them into a long shine toward the eye, with a narrow streak below each. The sum
// of three steps away from it: lamps and fires.
vec2 mirrored_lamp(vec2 at, int i) {
	vec2 place = floor_place(at - vec2(0.0, 0.5 + 0.8 * float(i))), aside = vec2(0.9 * floor_area.z, 0.0);
	vec2 behind = 2.0 * textureLod(floor_light, place, 0.0).rg;
	vec2 beside = textureLod(floor_light, place + aside, 0.0).rg + textureLod(floor_light, place - aside, 0.0).rg;
	return 0.4 * behind * behind * behind + (1.0 - 0.2 * float(i)) * 4.0 * behind * max(behind - beside - 0.03, 0.0);
}

// Wet earth and sand are too rough for that: the pool of light only grows toward the eye, soft all around.
vec2 lamp_on_wet(vec2 at, int i) {
	vec2 behind = 2.0 * textureLod(floor_light, floor_place(at - vec2(0.0, 0.15 + 0.45 * float(i))), 0.0).rg;
	return (0.3 - 0.07 * float(i)) * behind * behind;
}

float lamps_of(vec2 shine) { return (shine.r * (1.0 - lamps_out) + shine.g) * burning_lamps(); }

// Clouds drift over the land. At night the moon breaks through them: pools of silver between broad, soft shade.
float cloudless(vec2 at) {
	float pools = 1.0;
	if (moonlight > 0.0) {
		vec2 drift = at * 0.13 - vec2(time * 0.012, time * 0.004) * wind;
		float open = smoothstep(0.32, 0.66, noise(drift + 3.0) * 0.75 + noise(drift * 2.7) * 0.25);
		pools = mix(1.0, mix(mix(0.62, 1.65, open), mix(0.95, 1.3, open), snow),
			min(1.6 * moonlight, 1.0) * (1.0 - min(1.1 * wet, 1.0)));
	}
	if (wet > 0.0 && wind > 1.0) {  // a storm tears the clouds open: bright gaps run over the land
		float gap = noise(at * vec2(0.06, 0.1) - vec2(time * 0.16, time * 0.03) + 7.0) * 0.75 +
					noise(at * vec2(0.17, 0.29) - vec2(time * 0.2, 0.0)) * 0.25;
		pools *= mix(0.55, 2.4 + 1.8 * night, smoothstep(0.44, 0.68, gap));
	}
	if (cloud_shadow <= 0.0) return pools;
	at = at * vec2(0.075, 0.11) - vec2(time * 0.026, time * 0.01) * wind;
	return pools * (1.0 - cloud_shadow * smoothstep(0.5, 0.66, noise(at) * 0.72 + noise(at * 2.9) * 0.28));
}

// Rain clouds are never the same all over: slowly a paler sky passes, and the land below it wakes for a while.
vec3 paler_sky(vec2 at) {
	if (wet <= 0.0 || night >= 1.0 || indoors > 0.5) return vec3(1);
	float pale = smoothstep(0.36, 0.7,
		noise(at * vec2(0.085, 0.13) - vec2(time * 0.02, time * 0.006) + 19.0) * 0.8 +
			noise(at * vec2(0.23, 0.37) - time * 0.02) * 0.2);
	return mix(vec3(1), mix(vec3(0.66, 0.74, 0.86), vec3(1.38, 1.33, 1.17), pale), min(1.4 * wet, 1.0) * (1.0 - night));
}

// When the sun is low, what stands far away keeps it off too: soft shade that lies over the land beyond the sharp one.
float far_shade(vec3 at) {
	if (long_shade <= 0.0 || at.y > 2.6) return 1.0;
	return 1.0 - long_shade * textureLod(landscape, floor_place(at.xz), 0.0).r * smoothstep(2.6, 0.3, at.y);
}

// Through the windows of a room: panes of light on the floor, and on whoever stands in their way.
vec3 daylight(vec3 at, vec3 normal) {
	if (abs(indoors - 1.0) > 0.5) return vec3(0);
	float open = textureLod(floor_light, floor_place(at.xz + vec2(0.42, 1.6) * at.y), 0.0).a;
	return window_light.rgb * max(window_light.a - 0.35, 0.0) * 2.2 * open *
		   max(dot(normal, vec3(-0.22, 0.52, -0.83)), 0.0);
}

// In the mines crystals, fungi and lava light the rock beside them, each in its colour, from below. What the lamp of the
// player doesn't reach, high up, is lost in the dark.
vec3 cavelight(vec3 light, vec3 around, vec4 low, vec3 at, vec3 normal) {
	around *= 1.0 - 0.6 * low.a * smoothstep(1.3, 0.0, at.y);
	vec3 shine = low.rgb * low.rgb * 7.0 * smoothstep(2.4, 0.0, at.y) * step(-0.3, at.y) * (0.85 - 0.25 * normal.y);
	float high = 0.55 * smoothstep(0.9, 2.8, at.y);
#ifndef JOINTED  // the tops of walls must not look like floor
	high = max(high, 0.5 * smoothstep(0.45, 0.95, at.y) * smoothstep(0.5, 0.9, normal.y));
#endif
	// Away from him who carries the lamp it is night, and only what shines by itself shows where the cavern goes on.
	float near = smoothstep(9.0, 2.0, distance(at.xz, lamp_at.xz));
	vec3 dim = (light + around) * (1.0 - high) * mix(0.6, 1.5, near);
	dim = mix(luminance(dim) * vec3(0.9, 1.0, 1.16), dim,
		0.66);  // eyes see little colour in the dark: it belongs to what shines
	return dim + shine * (0.93 + 0.07 * sin(time * 2.3 + at.x + at.z));
}

float facing_sun(vec3 normal, float wrap) { return clamp((dot(normal, to_sun.xyz) + wrap) / (1.0 + wrap), 0.0, 1.0); }

// From the sun, the sky opposite and the lamp that the player carries.
vec3 direct_light(vec3 at, vec3 normal, float wrap, float arrives) {
	vec3 light = sun.rgb * facing_sun(normal, wrap) * arrives;
	light += fill.rgb * clamp((dot(normal, to_fill.xyz) + wrap) / (1.0 + wrap), 0.0, 1.0);
	vec3 way = lamp_at.xyz - at;
	float near = clamp(1.0 - length(way) / max(lamp_at.w, 0.001), 0.0, 1.0);
#ifdef JOINTED  // round heads have a dark side
	const float AROUND = 0.16;
#else
	const float AROUND = 0.3;
#endif
	return light + lamp.rgb * near * near * clamp(mix(dot(normal, normalize(way)), 1.0, AROUND), 0.0, 1.0);
}

// Sky from above, a little of the warm ground from below.
vec3 sky_light(vec3 normal) {
	return ambient.rgb * mix(vec3(0.86, 0.7, 0.56), vec3(0.92, 1.04, 1.3), normal.y * 0.5 + 0.5);
}

vec3 light_in_mines(vec3 at, vec3 normal, float wrap, float arrives) {
	vec4 low = textureLod(floor_light, floor_place(at.xz), 0.0);
	return cavelight(direct_light(at, normal, wrap, arrives), sky_light(normal), low, at, normal);
}

// light_at() for who knows already how much of the sun gets there.
vec3 light_at(vec3 at, vec3 normal, float wrap, float arrives) {
	if (indoors > 1.5) return light_in_mines(at, normal, wrap, arrives);
	vec3 light = direct_light(at, normal, wrap, arrives), around = sky_light(normal);
	vec4 low = textureLod(floor_light, floor_place(at.xz), 0.0);
	vec3 clouds = paler_sky(at.xz);
	around *= clouds;
	if (wind <= 1.0) light *= clouds;  // a storm has its own
	// Under eaves it is dark, the more the closer to them; and under trees.
	float eaves = HIGHEST_ROOF * low.a * (1.0 - indoors) * step(low.a, 0.99),
		  hidden = smoothstep(1.1, 0.1, eaves - at.y) * step(at.y, eaves) *
				   max(step(0.004, low.a) * smoothstep(0.04, 0.2, at.y), 1.0 - full_day);
	if (at.y < 0.002)
		hidden = 1.0 - full_day;  // level ground is not always exactly 0, and no line is drawn on it where eaves begin
	float under_trees =
		(1.0 - 0.6 * moonlight) * textureLod(woods, floor_place(at.xz), 0.0).r * smoothstep(3.2, 0.6, at.y);
	// What sun gets down to the ground of a wood is broken up by leaves.
	float leaves = under_trees > 0.0
					   ? 0.5 + 0.42 * smoothstep(0.62, 0.44, noise(at.xz * 2.1) * 0.6 + noise(at.xz * 5.3 + 7.0) * 0.4)
					   : 0.0;
	if (snow > 0.0) leaves = 0.45;  // there are none now: on the white below they would be blots
	light *= (1.0 - 0.25 * hidden) * (1.0 - leaves * under_trees);
	// At the foot of things the sky is hidden; that is all the shade there is when no sun shines.
	float dim = 1.0 - sun_share();
	around *= (1.0 - (0.5 + 0.45 * dim) * pow(low.b, 1.0 - 0.55 * dim) * smoothstep(1.3, 0.0, at.y)) *
			  (1.0 - 0.45 * under_trees) * (1.0 - 0.5 * hidden);
	return light + around + lamplight(low.rg, at, normal) + daylight(at, normal);
}

// Light that falls on a surface. "wrap" above 0 lets it reach around the edge: leaves, cloth, skin.
vec3 light_at(vec3 at, vec3 normal, float wrap) {
	bool sunny = facing_sun(normal, wrap) > 0.0;
	return light_at(at, normal, wrap, sunny ? sunlight(at, normal) * cloudless(at.xz) * far_shade(at) : 1.0);
}

// Rain is a thin, even veil before all that is far, trees and people alike, a little thicker over water. What is near
// stands clear of it.
float veil_of_rain(vec3 at) {
	float away = smoothstep(0.0, 0.32, dot(at - eye.xyz, forward.xyz) / forward.w - 1.0);
	vec2 water = textureLod(landscape, floor_place(at.xz), 0.0).gb;
	float uneven = 0.85 + 0.3 * noise(at.xz * vec2(0.07, 0.12) - vec2(0.02 * time, 0.0));
	return (0.065 + 0.12 * mist) * away * uneven * (1.0 + 0.3 * max(water.x, water.y)) * exp(-0.08 * max(at.y, 0.0));
}

// Banks that drift over the land and lie in its hollows: over water and between trees. Whatever rises out of them does so
// little by little.
vec3 misty(vec3 light, vec3 at) {
	if (mist <= 0.0) return light;
	float raining = min(1.4 * wet, 1.0) * (1.0 - night);
	// As one looks into it from above, it is seen where the way to the eye leaves it: so banks go on behind a trunk.
	vec3 way = eye.xyz - at;
	vec2 on = at.xz + way.xz * clamp((0.8 - at.y) / way.y, -0.15, 0.15);
	vec2 drift = vec2(time * 0.03, 0.0),
		 bent = on + vec2(3.0, 1.4) *
						 vec2(noise(on * 0.13 + 9.0), noise(on * 0.17 - drift));  // more would fold them into lines
	float banks =
		noise(bent * vec2(0.12, 0.22) - 0.4 * drift) * 0.62 + noise(bent * vec2(0.29, 0.46) + 5.0 - drift) * 0.38;
	vec2 water = textureLod(landscape, floor_place(on), 0.0).gb;
	// It gathers in the distance; what is near stands clear of it.
	float away = smoothstep(-0.08, 0.3, dot(at - eye.xyz, forward.xyz) / forward.w - 1.0);
	float hollow = max(0.14 * away,
		(0.3 + 0.6 * away) * max(0.85 * max(water.x, 0.4 * water.y), 0.22 * textureLod(woods, floor_place(on), 0.0).r));
	hollow = max(
		hollow, 0.1 * dew *
					smoothstep(0.25, 0.8,
						noise(on * vec2(0.05, 0.09) + 51.0)));  // on still mornings a breath of it lies over open land
	float thick = mist * hollow * (0.12 + 0.88 * smoothstep(0.22, 0.8, banks)) * exp(-0.6 * max(at.y, 0.0));
#ifdef JOINTED
	thick *= 0.3;  // nobody turns into a ghost
#endif
	if (raining > 0.0) thick = mix(thick, veil_of_rain(at), raining);
	// Gold where the low sun gets through, elsewhere cool; at dawn a silvery rose.
	vec3 cool = luminance(haze_color.rgb) *
				mix(mix(vec3(1.12, 1.14, 1.26), vec3(1.28, 1.14, 1.24), dew), vec3(0.92, 1.08, 1.2), wet),
		 gilded = haze_color.rgb * vec3(1.2, 1.1, 1.04);
	float through = 0.4 * (1.0 - 0.7 * dew) * smoothstep(0.35, 0.65, banks) * (1.0 - min(1.4 * wet, 1.0));
	return mix(light, mix(cool, gilded, through) * mix(1.0 - 0.15 * raining, 0.6, night), 1.0 - exp(-thick));
}

// The last step of every surface. By night shade turns deep blue, while what is lit keeps its colour; distance fades toward
// the colour of the sky. When the camera draws back, the haze draws back with it.
vec3 hazed(vec3 light, vec3 at) {
	float bright = luminance(light);
	if (night > 0.0 && indoors < 0.5) {
		float deep = moonlight * smoothstep(0.13, 0.0, bright);
		light = mix(light, bright * vec3(0.60, 0.97, 1.46), 0.56 * deep) * mix(vec3(1), vec3(0.55, 0.77, 1.19), deep);
		// Blue things under a blue sky would look like ink, and grass beside a lamp like lemons.
		light = max(light, smoothstep(0.05, 0.4, night) * vec3(light.b * vec2(0.2, 0.45), 0.3 * light.g));
	}
	float lit = smoothstep(0.02, 0.02 + 0.26 * clamp(1.4 * luminance(sun.rgb), 0.2, 1.0), bright);
	light = misty(light * (1.0 + mix(grade_low, grade_high, lit)), at);
	float depth = dot(at - eye.xyz, forward.xyz) * 25.0 / max(forward.w, 25.0);
	float far = clamp((depth - haze_range.x) / max(haze_range.y - haze_range.x, 0.001), 0.0, 1.0);
	return mix(light, haze_color.rgb, haze_amount * far);
}
#endif
