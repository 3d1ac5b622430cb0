// The sky of a painted evening, on a wall far behind everything: gold where the sun went down, clouds lit from below.
uniform vec4 low, middle, high;  // its colours from the horizon upward
uniform vec4 glow;               // around the sun
uniform vec4 cloud;
uniform float southward;         // 1 for whoever looks south: the clouds' seam lies behind him
uniform vec4 disc;               // the way to the sun itself where one sees it, low over the sea, and half its width

#ifdef VERTEX
void place(inout Point point) {}
#else
float drifting(vec2 at) {
	return noise(at) * 0.5 + noise(at * 2.1 + 5.0) * 0.27 + noise(at * 4.3 + 11.0) * 0.15 + noise(at * 9.1) * 0.08;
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
		colour = mix(colour, vec3(2.5, 1.35, 0.42), smoothstep(1.04, 0.94, off) * (1.0 - 0.55 * there));
	}
	return vec4(colour, 1);
}
#endif
