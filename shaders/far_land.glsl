// The country beyond a map, as one sees it from afar: fields with hedges between them, pastures, and woods on the heights.
#include "meadow.glsl"
#ifdef VERTEX
void place(inout Point point) {}
#else
// A quilt of fields. xy: its own two numbers, z: how far to the nearest hedge, w: how far across its furrows; in tiles.
vec4 field(vec2 at) {
	vec2 bent = at + 9.0 * vec2(noise(at * 0.021), noise(at * 0.024 + 40.0));
	vec2 lying = vec2(0.87 * bent.x + 0.5 * bent.y, 0.87 * bent.y - 0.5 * bent.x) / vec2(19.0, 27.0);
	float row = floor(lying.y);
	lying.x += 0.45 * random_of(vec2(row, 5.0));
	vec2 cell = vec2(floor(lying.x), row), part = fract(lying);
	vec2 edge = min(part, 1.0 - part) * vec2(19.0, 27.0);
	float turn = random_of(cell + 90.0);
	return vec4(
		random_of(cell), random_of(cell + 51.0), min(edge.x, edge.y), turn > 0.5 ? lying.x * 19.0 : lying.y * 27.0);
}

vec4 shade(Piece piece) {
	vec2 at = piece.at.xz;
	vec4 here = field(at);
	vec3 green = mix(grass_color.rgb, grass_alt.rgb, 0.25 + 0.5 * here.x) * year_of_grass(0.0, 0.35 * here.y);
	float fine = noise(at * 0.9) * 0.5 + noise(at * 0.31) * 0.5, fall = smoothstep(0.6, 0.8, foliage_mix);
	float beyond = smoothstep(70.0, 170.0, distance(at, eye.xz));  // there one tells woods from meadows, and no more
	vec3 corn = mix(vec3(0.50, 0.42, 0.10), vec3(0.42, 0.27, 0.08), fall);
	vec3 colour = mix(green, corn, step(0.74, here.x) * (1.0 - spring) * mix(0.75, 0.3, beyond));
	colour = mix(colour, vec3(0.20, 0.12, 0.06), step(here.x, 0.14) * (0.35 + 0.3 * spring + 0.3 * fall));
	// Rape in flower.
	colour = mix(colour, vec3(0.60, 0.50, 0.05), spring * step(0.86, here.x) * mix(0.8, 0.5, beyond));
	// What has been sown stands in rows, as far as one can tell them apart.
	float sown = max(step(here.x, 0.3), step(0.74, here.x)), row = here.w / 1.5, finest = fwidth(row);
	colour *= 1.0 - 0.22 * sown * smoothstep(0.5, 0.15, finest) * smoothstep(0.1, 0.4, abs(fract(row) - 0.5));
	colour = mix(colour, luminance(colour) * vec3(1.0, 1.1, 0.35), 0.45 * fall);
	colour *= 0.88 + 0.24 * fine;
	vec3 firs = vec3(0.05, 0.10, 0.045),
		 rust = mix(firs, vec3(0.22, 0.12, 0.025), smoothstep(0.4, 0.7, noise(at * 0.16)));
	vec3 leaves = mix(foliage_color.rgb * vec3(0.55, 0.72, 0.40), rust, fall) * (0.7 + 0.5 * fine);
	float hedge = smoothstep(1.1, 0.5, here.z + 0.7 * (noise(at * 0.7) - 0.5));
	float wood = smoothstep(0.5 - 0.07 * beyond, 0.62 - 0.05 * beyond,
		noise(at * 0.022 + 9.0) * 0.6 + noise(at * 0.06) * 0.25 + 0.006 * piece.at.y);
	colour = mix(colour, leaves, max(hedge, wood));
	colour = mix(colour, snow_white() * (1.0 - max(0.1 * hedge, 0.4 * wood)), snow);

	// Broad shade of clouds wanders over it.
	float open = 1.0 - 0.9 * cloud_shadow *
						   smoothstep(0.5, 0.62, noise(at * vec2(0.017, 0.026) - vec2(time * 0.006, 0.0) + 3.0));
	float sunny = clamp((dot(piece.normal, to_sun.xyz) + 0.2) / 1.2, 0.0, 1.0);
	vec3 light = sun.rgb * sunny * open + ambient.rgb * vec3(0.95, 1.0, 1.0);
	if (snow > 0.0) light = mix(light, light_on_snow(light, piece.at), snow);
	return vec4(hazed(colour * light, piece.at), 1);
}
#endif
