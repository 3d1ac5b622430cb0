// The sky of a painted evening, on a wall far behind everything: gold where the sun went down, clouds lit from below.
uniform vec4 low, middle, high;  // its colours from the horizon upward
uniform vec4 glow;               // around the sun
uniform vec4 cloud;
uniform float southward;         // 1 for whoever looks south: the clouds' seam lies behind him
uniform float stars;             // 1 on a clear night
uniform vec4 disc;               // the way to the sun itself where one sees it, low over the sea, and half its width

#ifdef VERTEX
void place(inout Point point) {}
#else
float drifting(vec2 at) {
	return noise(at) * 0.5 + noise(at * 2.1 + 5.0) * 0.27 + noise(at * 4.3 + 11.0) * 0.15 + noise(at * 9.1) * 0.08;
}

// Most are faint, a few bright, each with a tint of its own. Near the horizon the air swallows them.
vec3 starlight(vec3 way, float size, float share) {
	vec2 at = vec2(atan(way.x, -way.z), way.y) / size, cell = floor(at);
	float own = random_of(cell + 11.0), bright = fract(own * 57.0), tint = fract(own * 113.0);
	vec2 off = fract(at) - 0.5 - 0.44 * (vec2(random_of(cell + 3.0), random_of(cell + 8.0)) - 0.5);
	float wide = 0.045 + 0.05 * bright * bright * bright, far = length(off) / wide;
	float shines = step(own, share) * (0.1 + 1.9 * pow(bright, 7.0)) * (0.8 + 0.2 * sin(time * (1.0 + 2.0 * tint) + 40.0 * own));
	return mix(vec3(0.62, 0.78, 1.2), vec3(1.15, 0.95, 0.72), tint * tint) * shines * (exp(-far * far) + 0.09 * bright * max(1.0 - 0.36 * far, 0.0));
}

vec4 shade(Piece piece) {
	vec3 way = normalize(piece.at - eye.xyz);
	float up = max(way.y, 0.0), seen = step(0.001, disc.w);
	float sunny = max(dot(normalize(way.xz), normalize(mix(to_sun.xz, disc.xz, seen))), 0.0), steep = 1.0 + 1.6 * seen;
	vec3 colour = mix(low.rgb, middle.rgb, smoothstep(0.02, 0.2, steep * up));
	colour = mix(colour, high.rgb, smoothstep(0.14, 0.46, steep * up));
	colour += glow.rgb * pow(sunny, 5.0) * exp(-up * 9.0);

	float ahead = 1.0 - 2.0 * southward;
	vec2 at = vec2(atan(ahead * way.x, -ahead * way.z) * (2.4 + 1.2 * seen) + time * 0.004, up * (8.0 + 17.0 * seen) + 2.0);
	float dense = drifting(at), above = drifting(at + vec2(0.03, 0.16));
	float there = smoothstep(0.44, 0.7, dense) * smoothstep(0.03, 0.12, steep * up);
	float lit = clamp(0.5 + 3.2 * (dense - above), 0.0, 1.0);  // its lower edge catches the last light
	vec3 white = mix(cloud.rgb * 0.72, cloud.rgb + glow.rgb * (0.25 + 0.5 * sunny), lit);
	colour = mix(colour, white, there * 0.8);
	if (seen > 0.0) {  // bands of cloud lie before it, too
		float off = length(way - normalize(disc.xyz)) / disc.w;
		colour += vec3(0.9, 0.36, 0.08) * exp(-0.6 * off) * (1.0 - 0.3 * there);
		// Low down the air takes its gold, and thin bands of cloud cross it.
		float high = clamp(0.5 + 0.5 * (way.y - disc.y) / disc.w, 0.0, 1.0), band = smoothstep(0.5, 0.64, noise(vec2(5.0 * at.x, 330.0 * way.y + 2.0)));
		colour = mix(colour, mix(vec3(1.9, 0.5, 0.07), vec3(2.7, 1.55, 0.5), high), smoothstep(1.05, 0.92, off) * (1.0 - 0.55 * there) * (1.0 - 0.5 * band * (1.0 - high)));
	}
	if (stars > 0.0) {  // along a band that rises from the sea they melt into a soft light
		float around = atan(way.x, -way.z), off = (up - 0.1 - 0.24 * sin(around + 2.4)) / 0.05;
		float cloudy = noise(vec2(around * 9.0, up * 14.0)) * 0.6 + noise(vec2(around * 23.0, up * 34.0)) * 0.4, milky = exp(-off * off) * smoothstep(0.2, 0.75, cloudy);
		vec3 seen_stars = starlight(way, 0.011, 0.22 + 0.5 * milky) + 1.5 * starlight(way.zyx, 0.022, 0.2) + 0.5 * starlight(way, 0.006, 0.1 + 0.8 * milky);
		colour += stars * (seen_stars * (1.0 - 0.6 * there) + milky * vec3(0.10, 0.13, 0.24)) * smoothstep(0.0, 0.16, up);
	}
	return vec4(colour, 1);
}
#endif
