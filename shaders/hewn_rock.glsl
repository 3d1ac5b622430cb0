// Rock that is looked at from near. Its masses are in the mesh; here comes what is finer: planes along which it has broken,
// beds that run on through it, grain and cracks. Green vertices are moss; the less opaque one is, the damper the stone.
// For pictures.
uniform vec4 ore_left, ore_right;  // where there is some, and how far around
#ifdef VERTEX
void place(inout Point point) {}
#else
// How the nearest piece of its face slants, and how far it is to the next.
vec4 chipped(vec3 at) {
	vec3 low = floor(at), slant = vec3(0);
	float nearest = 9.0, next = 9.0;
	for (int i = 0; i < 27; ++i) {
		vec3 cell = low + vec3(float(i % 3), float(i / 3 % 3), float(i / 9)) - 1.0;
		float own = random_of(cell.xz + 17.0 * cell.y);
		vec3 strays = fract(own * vec3(13.0, 57.0, 131.0)) - 0.5, way = at - cell - 0.5 - 0.8 * strays;
		float far = dot(way, way);
		if (far < nearest) next = nearest, nearest = far, slant = strays.zxy;
		else next = min(next, far);
	}
	return vec4(slant, sqrt(next) - sqrt(nearest));
}

vec4 shade(Piece piece) {
	vec3 p = piece.inner, colour = piece.colour.rgb, to_eye = normalize(eye.xyz - piece.at);
	float mossy = smoothstep(0.0, 0.05, colour.g - colour.r), level = smoothstep(0.7, 0.95, piece.normal.y);
	float bare = (1.0 - mossy) * (1.0 - 0.75 * level), damp = 1.0 - piece.colour.a;
	vec3 bent = p + 0.1 * vec3(noise(p * 3.1), noise(p * 3.1 + 20.0), noise(p * 3.1 + 40.0));
	vec4 broad = chipped(bent * vec3(1.9, 3.9, 2.3)), fine = chipped(bent * vec3(6.0, 10.0, 7.0));
	float rough = smoothstep(0.42, 0.62, noise(p * 1.9 + 5.0));
	vec3 normal = normalize(piece.normal + bare * (0.55 * broad.xyz + (0.06 + 0.3 * rough) * fine.xyz));

	float height = p.y + 0.11 * p.x + 0.12 * noise(p.xz * 1.3);
	float bed = noise(vec2(height * 17.0, 3.0)) * 0.6 + noise(vec2(height * 47.0, 9.0)) * 0.4;
	float grain = noise(p * 55.0) * 0.5 + noise(p * 130.0) * 0.5;
	float crack = smoothstep(0.03, 0.006, broad.w) * smoothstep(0.56, 0.64, noise(p * 2.1 + 9.0));
	colour *= mix(1.0, 0.78 + 0.42 * bed, bare) * mix(0.78 + 0.44 * grain, 0.5 + 0.95 * noise(p * 38.0), mossy);
	colour *= 1.0 - 0.7 * crack * (1.0 - mossy);
	// What light there is comes from above and from the torch: by that one sees which way each face looks.
	colour *= 0.62 + 0.72 * max(dot(normal, normalize(vec3(-0.5, 0.75, 0.4))), 0.0);

	// Ore has filled the cracks of a few stones.
	float rich = max(1.0 - distance(p, ore_left.xyz) / ore_left.w, 1.0 - distance(p, ore_right.xyz) / ore_right.w);
	float seam = rich > 0.0 ? smoothstep(0.06, 0.045, broad.w / min(1.6 * rich + 0.1, 1.0)) * smoothstep(0.4, 0.5, noise(p * 2.9 + 31.0)) : 0.0;
	float facet = fract(9.0 * fine.x + 5.0 * fine.y);
	colour = mix(colour, mix(vec3(0.42, 0.17, 0.02), vec3(1.0, 0.62, 0.16), facet), seam);

	vec3 light = light_at(piece.at, normal, 0.2 * mossy), result = colour * light;
	// The torch glitters in what runs down it, and the day lies along its edges.
	vec3 way = lamp_at.xyz - piece.at;
	float near = clamp(1.0 - length(way) / max(lamp_at.w, 0.001), 0.0, 1.0);
	float glitters = pow(max(dot(normal, normalize(to_eye + normalize(way))), 0.0), 40.0) * (0.4 + 0.6 * rough);
	result += damp * (1.0 - mossy) * (0.5 * lamp.rgb * near * near * glitters + vec3(0.20, 0.23, 0.27) * luminance(light) * pow(1.0 - max(dot(normal, to_eye), 0.0), 3.0));
	result += seam * vec3(1.0, 0.66, 0.25) * luminance(light) * (0.05 + 1.3 * smoothstep(0.75, 1.0, facet));
	return vec4(hazed(result, piece.at), 1.0);
}
#endif
