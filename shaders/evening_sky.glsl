// The sky of a painted evening, on a wall far behind everything: gold where the sun went down, clouds lit from below.
uniform vec4 low, middle, high;  // its colours from the horizon upward
uniform vec4 glow;               // around the sun
uniform vec4 cloud;

#ifdef VERTEX
void place(inout Point point) {}
#else
float drifting(vec2 at) {
	return noise(at) * 0.5 + noise(at * 2.1 + 5.0) * 0.27 + noise(at * 4.3 + 11.0) * 0.15 + noise(at * 9.1) * 0.08;
}

vec4 shade(Piece piece) {
	vec3 way = normalize(piece.at - eye.xyz);
	float up = max(way.y, 0.0);
	float sunny = max(dot(normalize(way.xz), normalize(to_sun.xz)), 0.0);
	vec3 colour = mix(low.rgb, middle.rgb, smoothstep(0.02, 0.2, up));
	colour = mix(colour, high.rgb, smoothstep(0.14, 0.46, up));
	colour += glow.rgb * pow(sunny, 5.0) * exp(-up * 9.0);

	vec2 at = vec2(atan(way.x, -way.z) * 2.4 + time * 0.004, up * 8.0 + 2.0);
	float dense = drifting(at), above = drifting(at + vec2(0.03, 0.16));
	float there = smoothstep(0.44, 0.7, dense) * smoothstep(0.03, 0.12, up);
	float lit = clamp(0.5 + 3.2 * (dense - above), 0.0, 1.0);  // its lower edge catches the last light
	vec3 white = mix(cloud.rgb * 0.72, cloud.rgb + glow.rgb * (0.25 + 0.5 * sunny), lit);
	colour = mix(colour, white, there * 0.8);
	return vec4(colour, 1);
}
#endif
