/*
 * Holds the shader code that paints the backdrop of the reel: wooden frame, paper, moving water
 * and cork handle. shade() is where it starts: it turns a position from 0 to 1 into units of the
 * panel and lays the parts over one another from back to front, first the shadow, then the handle,
 * then the frame with paper and water inside. Every outline comes from rounded(), a distance that
 * is negative inside and positive outside, so shadows, rims and soft edges are all read from the
 * same shapes. `time` and `size` are used but not declared here, so whatever builds the shader
 * must supply them.
 */
#include "entities/fishing/reel_look.h"

// Position (0, 0) becomes (-45, -47) and (1, 1) becomes (120, 660), which leaves room around the
// frame for shadow and handle. The water spans x from -3 to 49, so its middle is 23, as in
// ReelEffects::MIDDLE; moving one means moving the other. `px` is the size of a pixel in these
// units, 0.5 at a width of 330, and keeps edges about a pixel soft at any size. cover() blends by
// opacity, with a lower bound against dividing by zero where nothing is painted yet. Water is
// worked out only within the glass, and outside the frame shade() returns early.
const std::string ReelLook::SHADER = R"(
const vec2 FRAME = vec2(-25.0, -27.0), FRAME_SIZE = vec2(125.0, 622.0);
const vec2 PAPER = vec2(-13.0, -15.0), PAPER_SIZE = vec2(101.0, 598.0);
const vec2 WATER = vec2(-3.0, -5.0), WATER_SIZE = vec2(52.0, 578.0);
const vec2 LIGHT = vec2(-0.5, -0.87);

float hash(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }
float noise(vec2 p) {
	vec2 i = floor(p), f = fract(p);
	f = f * f * (3.0 - 2.0 * f);
	return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + vec2(1, 1)), f.x), f.y);
}
float rounded(vec2 p, vec2 from, vec2 extent, float radius) {
	vec2 d = abs(p - from - extent * 0.5) - extent * 0.5 + radius;
	return length(max(d, 0.0)) + min(max(d.x, d.y), 0.0) - radius;
}
void cover(inout vec4 below, vec3 colour, float part) {
	below.rgb = mix(below.rgb, colour, part / max(part + below.a * (1.0 - part), 0.001));
	below.a = part + below.a * (1.0 - part);
}

// x runs across the grain, y along it.
vec3 wood(vec2 p, float board) {
	float bend = 9.0 * noise(vec2(p.x * 0.05 + board, p.y * 0.011)) + 2.0 * noise(vec2(p.x * 0.2 + board, p.y * 0.03));
	float ring = 0.5 + 0.5 * sin(p.x * 1.25 + bend * 1.6);
	float fibre = noise(vec2(p.x * 2.6 + board, p.y * 0.07));
	float pore = smoothstep(0.72, 0.95, noise(vec2(p.x * 3.1, p.y * 0.16 + board)));
	vec3 colour = mix(vec3(0.40, 0.23, 0.11), vec3(0.68, 0.45, 0.24), ring * 0.5 + fibre * 0.5);
	return colour * (0.92 + 0.16 * noise(p * vec2(0.12, 0.01) + board)) * (1.0 - 0.22 * pore);
}

vec3 frame(vec2 p) {
	// Two long boards, and two short ones between them.
	bool side = p.x < PAPER.x || p.x > PAPER.x + PAPER_SIZE.x;
	vec3 colour = side ? wood(p, p.x < 0.0 ? 3.0 : 17.0) : wood(p.yx, p.y < 0.0 ? 29.0 : 41.0);
	float joint = min(abs(p.x - PAPER.x), abs(p.x - PAPER.x - PAPER_SIZE.x));
	colour *= 1.0 - 0.45 * smoothstep(1.1, 0.2, joint);
	// Its edges are planed off: the one toward the light shines.
	vec2 e = vec2(0.5, 0.0);
	float outer = rounded(p, FRAME, FRAME_SIZE, 16.0), inner = rounded(p, PAPER, PAPER_SIZE, 10.0);
	vec2 out_of = vec2(rounded(p + e, FRAME, FRAME_SIZE, 16.0) - rounded(p - e, FRAME, FRAME_SIZE, 16.0),
		rounded(p + e.yx, FRAME, FRAME_SIZE, 16.0) - rounded(p - e.yx, FRAME, FRAME_SIZE, 16.0));
	vec2 into = -vec2(rounded(p + e, PAPER, PAPER_SIZE, 10.0) - rounded(p - e, PAPER, PAPER_SIZE, 10.0),
		rounded(p + e.yx, PAPER, PAPER_SIZE, 10.0) - rounded(p - e.yx, PAPER, PAPER_SIZE, 10.0));
	colour *= 1.0 + 0.5 * dot(out_of, LIGHT) * smoothstep(-3.6, -2.2, outer);
	colour *= 1.0 + 0.45 * dot(into, LIGHT) * smoothstep(3.0, 1.8, inner);
	colour *= mix(0.5, 1.0, smoothstep(-0.4, -1.6, outer));
	// A brass stud in each corner.
	vec2 stud = abs(p - FRAME - FRAME_SIZE * 0.5) - FRAME_SIZE * 0.5 + 8.6;
	float away = length(stud);
	colour *= 1.0 - 0.45 * smoothstep(4.6, 2.6, away - 0.6);
	vec2 where = (p - FRAME - FRAME_SIZE * 0.5) - sign(p - FRAME - FRAME_SIZE * 0.5) * (FRAME_SIZE * 0.5 - 8.6);
	vec3 brass = mix(vec3(0.55, 0.36, 0.14), vec3(1.0, 0.86, 0.52), clamp(0.5 + dot(where, LIGHT) * 0.22, 0.0, 1.0));
	return mix(colour, brass, smoothstep(3.3, 2.7, away));
}

vec3 paper(vec2 p) {
	float stain = noise(p * 0.045) * 0.6 + noise(p * 0.4) * 0.25 + noise(p * 1.7) * 0.15;
	vec3 colour = mix(vec3(0.87, 0.77, 0.58), vec3(0.97, 0.91, 0.76), stain);
	float edge = rounded(p - vec2(1.5, 3.0), PAPER, PAPER_SIZE, 10.0);  // in the shadow of the frame
	colour *= 1.0 - 0.38 * smoothstep(-7.0, 1.0, edge);
	float rim = rounded(p, WATER, WATER_SIZE, 9.0);
	return colour * (1.0 - 0.35 * smoothstep(5.0, 0.0, rim));
}

// How much of a point a blade of weed covers; `rib` is its lighter middle.
float blade(vec2 p, float root, float tall, float phase, float soft, out float rib) {
	float up = (568.0 - p.y) / tall;
	float sway = up * up * (7.0 * sin(time * 1.1 + phase - up * 2.2) + 3.0 * sin(time * 0.63 + phase * 2.0));
	float middle = root + sway + 1.8 * up * sin(up * 8.0 + phase);
	float width = mix(3.6, 0.9, up * up * up) * (0.78 + 0.3 * sin(up * tall * 0.23 + phase + 0.8 * sin(time + up * 4.0)));
	float off = abs(p.x - middle);
	rib = smoothstep(0.9, 0.1, off) * 0.5 + 0.25 * smoothstep(0.0, 1.0, up);
	return up > 0.0 && up < 1.0 ? smoothstep(width + soft, width - soft, off) : 0.0;
}

float ripples(vec2 p) {
	float one = noise(p + vec2(time * 0.35, time * 0.22)), other = noise(p * 1.27 - vec2(time * 0.28, time * 0.31) + 7.0);
	return smoothstep(0.13, 0.0, abs(one - other));
}

vec3 water(vec2 p, float px) {
	float deep = clamp((p.y + 5.0) / 578.0, 0.0, 1.0);
	vec3 colour = mix(vec3(0.55, 0.85, 0.90), vec3(0.20, 0.55, 0.70), smoothstep(0.0, 0.4, deep));
	colour = mix(colour, vec3(0.05, 0.20, 0.35), smoothstep(0.3, 1.0, deep));
	// Light falls in from above, and trembles.
	float slant = p.x + p.y * 0.2 - time * 6.0;
	float shaft = smoothstep(0.5, 0.95, noise(vec2(slant * 0.085, 3.0))) + 0.5 * smoothstep(0.55, 0.9, noise(vec2(slant * 0.21, 9.0)));
	colour += vec3(0.75, 0.9, 0.8) * shaft * 0.26 * (1.0 - smoothstep(10.0, 430.0, p.y));
	colour += vec3(0.7, 0.95, 0.9) * ripples(p * vec2(0.11, 0.07)) * 0.16 * (1.0 - smoothstep(0.0, 0.75, deep));
	// Specks that drift.
	vec2 cell = vec2(p.x * 0.09 + 0.4 * sin(time * 0.3 + p.y * 0.01), p.y * 0.045 - time * 0.05);
	vec2 speck = fract(cell) - 0.25 - 0.5 * vec2(hash(floor(cell)), hash(floor(cell) + 5.0));
	colour += 0.18 * smoothstep(1.1, 0.2, length(speck * vec2(11.0, 22.0)));
	float rib, part;
	vec3 far = mix(colour, vec3(0.16, 0.50, 0.36), 0.85);
	part = max(blade(p, 12.0, 236.0, 1.0, 1.1, rib), blade(p, 36.0, 178.0, 4.2, 1.1, rib));
	part = max(part, blade(p, 25.0, 128.0, 2.6, 1.1, rib));
	colour = mix(colour, far, part * 0.9);
	// The ground: sand, pebbles, and the light that has come so far.
	float ground = 557.0 + 2.6 * sin(p.x * 0.19 + 1.0) + 1.4 * sin(p.x * 0.47);
	vec3 sand = mix(vec3(0.55, 0.48, 0.34), vec3(0.74, 0.65, 0.46), noise(p * vec2(0.9, 1.4)));
	vec2 stone = vec2(p.x * 0.15, (p.y - ground) * 0.21);
	vec2 within = fract(stone) - 0.5;
	float round_one = length(within * vec2(1.0, 1.15)) - 0.2 - 0.16 * hash(floor(stone));
	vec3 pebble = mix(vec3(0.36, 0.40, 0.42), vec3(0.70, 0.66, 0.58), hash(floor(stone) + 3.0)) * (0.85 - within.y * 0.9);
	sand = mix(sand, pebble, smoothstep(0.05, -0.03, round_one));
	sand *= 0.84 + 0.3 * ripples(p * vec2(0.13, 0.2));
	colour = mix(colour, mix(sand, vec3(0.10, 0.32, 0.42), 0.2), smoothstep(-px, px, p.y - ground));
	for (int i = 0; i < 4; ++i) {
		float n = float(i);
		float root = i == 0 ? 5.0 : i == 1 ? 41.0 : i == 2 ? 10.5 : 34.0, tall = i == 0 ? 104.0 : i == 1 ? 78.0 : i == 2 ? 52.0 : 44.0;
		part = blade(p, root, tall, n * 1.9, px * 0.8, rib);
		vec3 leaf = mix(vec3(0.13, 0.36, 0.20), vec3(0.47, 0.68, 0.30), clamp(rib + 0.25 * hash(vec2(n, 2.0)), 0.0, 1.0));
		colour = mix(colour, leaf, part * 0.96);
	}
	// The surface, with a little air above it.
	float level = 3.0 + 1.1 * sin(p.x * 0.24 + time * 2.1) + 0.7 * sin(p.x * 0.41 - time * 1.6);
	colour = mix(vec3(0.86, 0.94, 0.93), colour, smoothstep(-px, px, p.y - level));
	colour = mix(colour, vec3(1.0), 0.85 * smoothstep(1.5 + px, 0.6, abs(p.y - level)));
	colour += 0.22 * smoothstep(14.0, 0.0, p.y - level) * step(level, p.y);
	// Behind glass: darker toward the sides, and a long gleam.
	float side = min(p.x + 3.0, 49.0 - p.x), rim = rounded(p - vec2(1.0, 2.5), WATER, WATER_SIZE, 9.0);
	colour *= 1.0 - 0.34 * smoothstep(10.0, 0.0, side) - 0.3 * smoothstep(-6.0, 0.0, rim);
	return colour + 0.13 * smoothstep(1.6, 0.2, abs(p.x - 2.6)) * (0.6 + 0.4 * sin(p.y * 0.013 + 1.0));
}

vec4 shade(vec2 at) {
	vec2 p = at * vec2(165.0, 707.0) + vec2(-45.0, -47.0);
	float px = 165.0 / size.x;
	vec4 seen = vec4(0.07, 0.04, 0.02, 0.42 * smoothstep(15.0, -6.0, rounded(p - vec2(0.0, 7.0), FRAME, FRAME_SIZE, 16.0)));
	// The handle: cork between two bands.
	vec2 grip = vec2(23.0, 584.0), grip_size = vec2(30.0, 56.0);
	float handle = rounded(p, grip, grip_size, 9.0), aside = (p.x - 38.0) / 15.0;
	cover(seen, vec3(0.07, 0.04, 0.02), 0.4 * smoothstep(8.0, -2.0, rounded(p - vec2(0.0, 4.0), grip, grip_size, 9.0)));
	float cork = noise(p * 0.55) * 0.6 + noise(p * 1.3) * 0.4;
	vec3 held = mix(vec3(0.62, 0.42, 0.25), vec3(0.88, 0.70, 0.46), cork) * (1.0 - 0.3 * step(0.74, noise(p * 0.8 + 20.0)));
	float band = step(abs(p.y - 600.0), 2.4) + step(abs(p.y - 630.0), 2.4);
	held = mix(held, vec3(0.36, 0.21, 0.11), min(band, 1.0));
	held *= 1.12 - 0.55 * aside * aside - 0.16 * aside;
	held *= 1.0 - 0.5 * smoothstep(606.0, 594.0, p.y);
	cover(seen, held * mix(0.45, 1.0, smoothstep(-0.3, -1.6, handle)), smoothstep(px * 0.6, -px * 0.6, handle));

	float edge = rounded(p, FRAME, FRAME_SIZE, 16.0);
	if (edge > px) return seen;
	float inner = rounded(p, PAPER, PAPER_SIZE, 10.0), glass = rounded(p, WATER, WATER_SIZE, 9.0);
	vec3 colour = inner > 0.0 ? frame(p) : paper(p);
	if (glass < px) colour = mix(colour, water(p, px), smoothstep(px * 0.6, -px * 0.6, glass));
	colour = mix(colour, vec3(0.20, 0.14, 0.09), smoothstep(1.2 + px * 0.5, 1.2 - px * 0.5, abs(glass)));
	cover(seen, colour, smoothstep(px * 0.6, -px * 0.6, edge));
	return seen;
}
)";
