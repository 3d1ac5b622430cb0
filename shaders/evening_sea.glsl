// The open sea under the last sun, for pictures that look out over it: the sky lies on it, and the sun as a path of sparks.
uniform vec4 low, middle;  // the sky above the horizon, and higher up
uniform vec4 glow;         // around the sun
uniform vec4 disc;         // the way to the sun, and half its width
uniform float shore;       // how far south the land reaches
uniform vec4 boat, buoy;   // what lies on it: where (x, z), half its width, its height

#ifdef VERTEX
void place(inout Point point) {}
#else
// How much of a look that leaves the water here meets a thing out there. A hull has the same width all the way up, a buoy
// ends in a point.
float mirrored(vec4 thing, vec3 at, float wave, float pointed) {
	if (thing.w <= 0.0) return 0.0;
	float far = length(thing.xy - eye.xz), here = length(at.xz - eye.xz);
	float high = (eye.y - at.y) * (far / here - 1.0) * (1.0 + 0.5 * wave);
	vec2 way = (thing.xy - eye.xz) / far;
	float aside = abs(dot((at.xz - eye.xz) * far / here, vec2(-way.y, way.x)) + (0.35 + 0.5 * high) * thing.z * wave);
	float wide = thing.z * (1.0 - pointed * clamp(high / thing.w, 0.0, 1.0));
	return smoothstep(1.0, 0.75, aside / wide) * smoothstep(1.15, 0.7, high / thing.w) * step(here, far);
}

vec4 shade(Piece piece) {
	vec3 way = piece.at - eye.xyz;
	float far = length(way.xz), down = -way.y / length(way);
	// Waves are told as they are seen: as long and as flat near the horizon as before us.
	float aside = atan(way.x, way.z) - atan(disc.x, disc.z), out_there = log(far);
	float swell = noise(vec2(aside * 13.0 + 3.0, out_there * 23.0 - 0.12 * time)), strokes = noise(vec2(aside * 34.0, out_there * 61.0 - 0.3 * time));
	float wave = 0.6 * swell + 0.4 * strokes - 0.5, mirrors = mix(0.3, 0.94, exp(-6.5 * down));

	vec3 sky = mix(low.rgb, middle.rgb, smoothstep(0.01, 0.2, down + 0.09 * wave));
	vec3 colour = mix(vec3(0.035, 0.105, 0.165), 0.9 * sky, clamp(mirrors * (1.0 + 1.3 * wave), 0.0, 1.0));
	float wide = 0.05 + 0.55 * down, path = exp(-aside * aside / (wide * wide));
	float sparks = noise(vec2(aside * 75.0, out_there * 88.0 + 0.4 * time)) * 0.65 + 0.35 * strokes;
	colour += (1.9 * low.rgb + vec3(0.1, 0.35, 0.14)) * path * mix(0.3, 1.0, smoothstep(-0.05, 0.0, disc.y)) * (0.16 + 1.3 * smoothstep(0.74 - 0.36 * path, 0.86 - 0.3 * path, sparks));
	colour = mix(colour, vec3(0.12, 0.045, 0.03), 0.85 * max(mirrored(boat, piece.at, wave, 0.0), mirrored(buoy, piece.at, wave, 0.8)));
	// The horizon swims in the light of the sky behind it.
	vec3 haze = low.rgb + glow.rgb * pow(max(cos(aside), 0.0), 5.0) + vec3(0.9, 0.36, 0.08) * exp(-0.6 * abs(aside) / disc.w);
	colour = mix(colour, haze, 0.62 * smoothstep(4.0, 6.0, out_there + 0.25 * wave));

	// Swells roll in: a dark hollow, a crest that catches the sky; on the sand they run out in lace.
	float off = piece.at.z - shore, along = piece.at.x, bend = 1.6 * noise(vec2(0.21 * along, 3.0)) + 0.5 * noise(vec2(0.8 * along, 9.0));
	float roll = fract((off - bend) / 3.4 + 0.05 * time), close = smoothstep(19.0, 7.0, off) * smoothstep(1.0, 3.0, off);
	float uneven = smoothstep(0.25, 0.6, noise(vec2(0.37 * along, floor((off - bend) / 3.4 + 0.05 * time) * 7.0)));
	colour *= 1.0 - 0.45 * close * uneven * smoothstep(0.35, 0.75, roll) * smoothstep(1.0, 0.85, roll);
	colour += (0.5 * low.rgb + 0.12 * middle.rgb) * close * uneven * smoothstep(0.12, 0.0, roll);
	float lace = noise(vec2(2.6 * along, 5.0 * off) + 0.2 * time), foam = 0.0;
	foam = max(foam, smoothstep(0.42, 0.06, abs(off - 0.5 - 0.45 * bend)) * smoothstep(0.3, 0.55, lace + 0.2));
	foam = max(foam, 0.7 * smoothstep(0.3, 0.03, abs(off - 1.6 - 0.6 * bend)) * smoothstep(0.42, 0.62, lace));
	colour = mix(colour, 0.75 * low.rgb + 0.3 * middle.rgb + 0.2, 0.85 * foam);
	return vec4(colour, max(smoothstep(0.0, 4.0, off + 0.8 * wave), 0.8 * foam));
}
#endif
