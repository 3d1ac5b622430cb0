// The open sea on the night of the jellyfish, where a picture looks out over it: dark water with the sky on it, lanterns that
// lie on it in long broken streaks, and below the surface the whole swarm, up to the horizon.
#include "swarm.glsl"
uniform vec4 low, middle;           // the sky, from the horizon upward
uniform vec4 lantern, lampion, far_one;  // where they shine, and how brightly
uniform float shore;                // how far south the land reaches

#ifdef VERTEX
void place(inout Point point) {}
#else
// A light lies on the water between itself and the eye, the longer the rougher that is.
float streak(vec4 light, vec3 at, float wave) {
	if (light.w <= 0.0) return 0.0;
	vec2 way = light.xz - eye.xz, from = at.xz - eye.xz;
	float far = length(way), along = dot(from, way) / far, aside = (from.x * way.y - from.y * way.x) / far;
	if (along <= 0.0) return 0.0;
	float beyond = far - along, high = (eye.y - at.y) * beyond / along, wanted = light.y - at.y;
	float mirrored = exp(-1.7 * abs(log(max(high, 0.001) / wanted))) * smoothstep(-0.05, 0.1, beyond);
	float wide = 0.05 + 0.05 * beyond;
	aside += 1.5 * wide * wave;
	return light.w * mirrored * exp(-aside * aside / (wide * wide));
}

vec4 shade(Piece piece) {
	vec3 way = piece.at - eye.xyz;
	float far = length(way.xz), down = -way.y / length(way), aside = atan(way.x, way.z), out_there = log(far);
	// Waves are told as they are seen: as long and as flat near the horizon as before us.
	float swell = noise(vec2(aside * 11.0 + 3.0, out_there * 19.0 - 0.12 * time)), strokes = noise(vec2(aside * 29.0, out_there * 52.0 - 0.3 * time));
	float wave = 0.6 * swell + 0.4 * strokes - 0.5, mirrors = mix(0.03, 0.9, exp(-7.5 * down));
	vec3 sky = mix(low.rgb, middle.rgb, smoothstep(0.01, 0.25, down + 0.1 * wave));
	vec3 colour = mix(vec3(0.002, 0.012, 0.036), 0.85 * sky, clamp(mirrors * (1.0 + 1.2 * wave), 0.0, 1.0));

	vec2 bent = piece.at.xz + 0.12 * vec2(noise(piece.at.xz * 2.1 + 0.3 * time), noise(piece.at.xz * 2.1 + 40.0 - 0.26 * time)) - 0.06;
	bent += 0.05 * far * 0.1 * wave;
	float net = 1.0 - abs(2.0 * noise(bent * vec2(1.7, 3.0) + vec2(0.0, 0.2 * time)) - 1.0);
	// Far out only the brightest are seen, as points.
	vec3 lit = swarm(bent, 0.0) * smoothstep(22.0, 9.0, far);
	lit += 1.3 * swarm(0.36 * piece.at.xz, 0.0) * smoothstep(9.0, 22.0, far) * smoothstep(70.0, 30.0, far);
	lit += 1.5 * swarm(0.12 * piece.at.xz, 0.0) * smoothstep(30.0, 70.0, far) * smoothstep(260.0, 110.0, far);
	colour += lit * (0.55 + 0.8 * smoothstep(0.6, 1.0, net)) * (1.0 - 0.8 * mirrors) * 0.8;

	float broken = smoothstep(0.42, 0.62, 0.5 * strokes + 0.5 * noise(vec2(aside * 60.0, out_there * 80.0 + 0.4 * time)));
	float warm = streak(lantern, piece.at, wave) + streak(lampion, piece.at, wave) + streak(far_one, piece.at, wave);
	colour += vec3(1.0, 0.46, 0.13) * warm * (0.25 + 1.3 * broken);
	return vec4(colour, smoothstep(0.0, 0.6, piece.at.z - shore));
}
#endif
