// What grows on creatures, told by the opacity of their corners (Pelt in creatures/rig.h). Patterns lie in the frame of
// each joint, so they move with it.
const float FUR = 22.0, WOOL = 23.0, FEATHERS = 24.0, DAPPLES = 25.0;

float pelt_of(Piece piece) { return is(piece.kind, CLOTH) ? floor((1.0 - piece.colour.a) * 255.0 + 0.5) : 0.0; }

// What clothes are woven in (Weave in people/wardrobe.h) goes around whoever wears them.
const float STRIPES = 14.0, CHECKS = 15.0, DOTS = 16.0, KNIT = 17.0;

vec3 woven(vec3 colour, vec3 p, float weave) {
	if (weave < 13.5 || weave > 17.5) return colour;
	vec2 on = vec2(atan(p.x, p.z) / 6.2832 * (length(p.xz) > 0.115 ? 20.0 : 9.0), p.y * 15.0);
	float blur = 0.03 + 15.0 * length(dFdx(p));
	vec3 other = luminance(colour) > 0.5 ? vec3(0.14, 0.24, 0.36) : mix(colour, vec3(0.88, 0.80, 0.66), 0.85);
	vec2 band = smoothstep(0.25 - blur, 0.25 + blur, abs(fract(on) - 0.5));
	if (weave == STRIPES) return mix(colour, other, 0.85 * band.y);
	if (weave == CHECKS) return mix(colour, other, 0.36 * (band.x + band.y));
	if (weave == KNIT) return colour * (1.0 - 0.2 * smoothstep(0.2 - blur, 0.4 + blur, abs(fract(2.0 * on.x) - 0.5)));
	vec2 cell = vec2(on.x + 0.5 * mod(floor(on.y), 2.0), on.y);
	return mix(colour, other, 0.9 * smoothstep(0.22 + blur, 0.22 - blur, length(fract(cell) - 0.5)));
}

void grow_pelt(float pelt, vec3 p, inout Matter made) {
	made.soft = 0.3, made.gloss = 0.0;
	float broad = noise(p * 6.5);
	if (pelt == WOOL) {  // locks that curl: bright ridges with dark furrows between them
		float curl = abs(noise(p * 13.0 + 1.5 * broad) - 0.5) + 0.5 * abs(noise(p * 24.0) - 0.5);
		float tuft = smoothstep(0.0, 0.26, abs(noise(p * 6.0 + 11.0) - 0.5)), lock = smoothstep(0.0, 0.3, curl);
		made.colour *= mix(vec3(0.84, 0.81, 0.77), vec3(1.05), lock) * mix(vec3(0.86, 0.83, 0.79), vec3(1.03), tuft);
		made.height = 0.008 * lock + 0.022 * tuft;
	} else if (pelt == FEATHERS) {  // in rows like shingles, each with a soft rim
		vec2 on = vec2(9.0 * (p.x + 0.5 * p.y), -13.0 * p.z - 5.0 * p.y);
		on.x += 0.5 * floor(on.y);
		vec2 part = fract(on) - vec2(0.5, 0.0);
		float rim = smoothstep(0.3, 0.0, abs(length(part * vec2(1.3, 1.0)) - 0.62));
		made.colour *= (0.88 + 0.24 * broad) * (1.0 - 0.12 * rim);
	} else {
		float hair = noise(p * vec3(24.0, 20.0, 7.0)), fine = noise(p * vec3(58.0, 50.0, 14.0) + 3.0);
		made.colour *= 0.76 + 0.22 * hair + 0.12 * fine + 0.18 * broad;
		made.height = 0.005 * hair;
		if (pelt == DAPPLES) {  // in loose rows along the flanks
			vec2 on = vec2(p.z * 12.0 + 0.6 * broad, atan(p.x, p.y - 0.7) * 3.3);
			vec2 cell = floor(on), off = fract(on) - 0.5 - 0.55 * (vec2(random_of(cell), random_of(cell + 5.0)) - 0.5);
			float flank = smoothstep(0.72, 0.8, p.y) * smoothstep(0.36, 0.2, abs(p.z + 0.08));
			made.colour = mix(made.colour, vec3(0.84, 0.68, 0.46), 0.75 * flank * smoothstep(0.28, 0.16, length(off)) * step(0.15, random_of(cell + 9.0)));
		}
	}
}
