// What grows on creatures, and what people are made of: the cues of cloth. Patterns lie in the resting body, so they go on
// over hips and knees and move with them.
int pelt_of(Piece piece) { return is(piece.kind, CLOTH) ? int(below_whole(piece.colour.a) + 0.5) : 0; }
bool is_person(int pelt) { return pelt >= DROP && pelt <= KNIT; }
bool is_cloth(int pelt) { return pelt == DENIM || pelt >= WOOLLEN; }
bool is_skin(int pelt) { return pelt == FACE || pelt == SKIN; }

// Of people a is that of all cloth.
void grain_of_pelt(int pelt, vec3 p, inout Grain made) {
	if (pelt == HAIR) {
		float around = atan(p.x, p.z + 0.05);
		made.many = 3, made.b.xy = vec2(around * 13.0, 2.5 * p.y), made.c.xy = vec2(around * 37.0, 4.0 * p.y + 3.0);
	} else if (pelt == STRAW) {
		made.many = 3, made.b = p * 7.0, made.c = p * 4.0 + 5.0;
	} else if (pelt == DENIM) {
		made.many = 3, made.b = p * vec3(16.0, 5.0, 16.0), made.c = p * vec3(44.0, 12.0, 44.0);
	} else if (pelt == LEATHER) {
		made.many = 2, made.b = p * 19.0;
	} else if (pelt == COTTON) {
		made.many = 2, made.b = p * 6.0;
	} else if (pelt == SLEEK) {
		made.a = p * vec3(62.0, 46.0, 15.0);
	} else if (pelt == WOOL) {
		made.many = 3, made.a = p * 21.0, made.b = p * 21.0 + 5.0, made.c = p * 21.0 + 11.0;
	} else if (pelt >= HIDE) {
		made.many = 3, made.a = p * 6.5;
		made.b = p * vec3(24.0, 20.0, 7.0), made.c = p * vec3(58.0, 50.0, 14.0) + 3.0;
	}
}

// What clothes are woven in goes around whoever wears them.
vec3 woven(vec3 colour, vec3 p, int weave) {
	if (weave < STRIPES || weave > KNIT) return colour;
	vec2 on = vec2(atan(p.x, p.z) / 6.2832 * (length(p.xz) > 0.115 ? 20.0 : 9.0), p.y * 15.0);
	float blur = 0.03 + 15.0 * length(dFdx(p));
	vec3 other = luminance(colour) > (weave == DOTS ? 0.24 : 0.5) ? vec3(0.14, 0.24, 0.36)
																  : mix(colour, vec3(0.88, 0.80, 0.66), 0.85);
	vec2 band = smoothstep(0.25 - blur, 0.25 + blur, abs(fract(on) - 0.5));
	if (weave == STRIPES) return mix(colour, other, 0.85 * band.y);
	if (weave == CHECKS) return mix(colour, other, 0.36 * (band.x + band.y));
	if (weave == KNIT) return colour * (1.0 - 0.2 * smoothstep(0.2 - blur, 0.4 + blur, abs(fract(2.0 * on.x) - 0.5)));
	vec2 cell = vec2(on.x + 0.5 * mod(floor(on.y), 2.0), on.y);
	return mix(colour, other, 0.9 * smoothstep(0.22 + blur, 0.22 - blur, length(fract(cell) - 0.5)));
}

// Cheeks and the tip of the nose are red, in the cold most of all.
vec3 flushed(vec3 colour, vec3 p) {
	vec2 cheek = vec2(abs(p.x) - 0.142, p.y - 0.085) / vec2(0.056, 0.036),
		 nose = vec2(p.x, p.y - 0.118) / vec2(0.034, 0.03);
	float cold = snow * (1.0 - min(indoors, 1.0)), ahead = smoothstep(0.05, 0.14, p.z);
	float red = (0.85 + 0.1 * cold) * exp(-1.5 * dot(cheek, cheek)) +
				(0.12 + 0.3 * cold) * exp(-dot(nose, nose)) * step(0.2, p.z);
	return mix(colour, colour * 0.4 + vec3(0.56, 0.15, 0.11) * smoothstep(-0.1, 0.35, luminance(colour)), red * ahead);
}

// Plaited in rounds from the middle of the crown to the brim; no two stalks have the same colour.
void plait(vec3 p, float size, vec4 grain, inout Matter made) {
	float way = length(p.xz * vec2(1.0, 1.07)) - 0.9 * max(p.y, 0.0), around = atan(p.x, p.z) * 9.0;
	float row = floor(way / 0.031), aside = fract(way / 0.031) - 0.5, along = around + 0.5 * row + 0.8 * aside;
	float stalk = abs(fract(along) - 0.5) * 2.0, own = random_of(vec2(floor(along), row));
	float seen = smoothstep(0.03, 0.009, size);
	float lit = (0.76 + 0.3 * smoothstep(0.0, 0.6, stalk)) * (1.0 - 0.34 * smoothstep(0.26, 0.5, abs(aside))) *
				(0.8 + 0.42 * own);
	made.colour *= mix(0.9, lit, seen) * (0.86 + 0.26 * grain.y);
	made.colour = mix(made.colour, made.colour * vec3(1.1, 0.86, 0.55), 0.5 * grain.z);
	made.height = 0.002 * seen * stalk, made.gloss = 0.06;  // steeper it would be grey grain in any light from the side
}

void sew(int stuff, Piece piece, vec4 grain, inout Matter made) {
	vec3 p = piece.inner;
	float size = length(fwidth(p)), close = smoothstep(0.008, 0.003, size);
	if (stuff == FACE || stuff == SKIN) {
		made.colour = stuff == FACE ? flushed(made.colour, p) : made.colour;
		made.gloss = 0.05, made.focus = 6.0;
	} else if (stuff == HAIR) {  // a soft ring of light, broken by strands
		float strands = 0.65 * grain.y + 0.35 * grain.z;
		float ring = smoothstep(0.3, 0.0, abs(piece.normal.y - 0.42 - 0.3 * (strands - 0.5)));
		made.colour *= 0.62 + 0.62 * strands;
		made.colour += (0.7 * made.colour + 0.012) * ring * smoothstep(0.3, 0.7, strands);
		made.gloss = 0.1 * strands, made.focus = 9.0;
	} else if (stuff == STRAW) plait(p, size, grain, made);
	else if (stuff == DENIM) {  // pale along the threads, with a seam down each side
		float worn = grain.y * 0.6 + grain.z * 0.4, off = abs(p.z + 0.004);
		made.colour *= 0.74 + 0.5 * worn;
		made.colour *= 1.0 - 0.4 * smoothstep(0.007 + 0.5 * size, 0.0, off);
		float stitch = smoothstep(0.0035, 0.0015, abs(off - 0.015)) * step(0.35, fract(p.y * 55.0));
		made.colour = mix(made.colour, vec3(0.62, 0.36, 0.12), 0.8 * close * stitch);
		made.height = 0.008 * worn;
	} else if (stuff == LEATHER) {  // creased over the toes, scuffed before them, earth along the sole
		float rough = grain.y, ahead = abs(p.z - 0.1 - 0.012 * sin(30.0 * p.x)),
			  behind = abs(p.z - 0.066 + 0.01 * sin(26.0 * p.x));
		float crease = smoothstep(0.014, 0.0, ahead) + smoothstep(0.012, 0.0, behind);
		made.colour *= (0.8 + 0.34 * rough) * (1.0 - 0.3 * crease * step(-0.04, p.y));
		made.colour =
			mix(made.colour, made.colour * 1.7 + 0.015, smoothstep(0.15, 0.22, p.z) * smoothstep(0.35, 0.7, rough));
		made.colour =
			mix(made.colour, vec3(0.13, 0.085, 0.05), 0.55 * smoothstep(-0.055, -0.09, p.y + 0.03 * (rough - 0.5)));
		made.soft = 0.27, made.gloss = 0.16, made.focus = 12.0;
	} else if (stuff == WOOLLEN) {  // in ribs
		float around = atan(p.x, p.z) * 4.6, rib = abs(fract(around) - 0.5) * 2.0,
			  row = abs(fract(p.y * 34.0 + 0.6 * rib) - 0.5) * 2.0;
		made.colour *= (0.68 + 0.42 * smoothstep(0.05, 0.6, rib)) * (1.0 - 0.16 * close * row);
		made.height = 0.012 * rib;
	} else if (stuff == COTTON) {  // folds run around where it bends
		float folds = noise(p * vec3(7.0, 21.0, 7.0) + 2.0 * grain.y);
		made.colour *= 0.86 + 0.2 * folds;
		made.height = 0.016 * folds;
	} else if (stuff == DROP) made.colour = vec3(0.62, 0.74, 0.82), made.gloss = 1.0;
}

// Rain soaks what it falls on from above; while it snows, flakes lie there.
void leave_outdoors(int stuff, Piece piece, inout Matter made) {
	vec3 p = piece.inner;
	float up = piece.normal.y;
	if (wet > 0.0 && !is_skin(stuff) && stuff != DROP) {
		float soaked = stuff == HAIR ? 0.8 : smoothstep(-0.1, 0.5, up + 0.9 * (noise(p * 8.0) - 0.5));
		made.colour *= mix(vec3(1), stuff == STRAW ? vec3(0.68, 0.49, 0.30) : vec3(0.5), min(1.4 * wet, 1.0) * soaked);
	}
	bool falls = fract(outlook.a) > 0.25;
	if (snow > 0.0 && falls && up > 0.2 && (stuff == WOOLLEN || stuff >= COTTON)) {
		vec2 cell = floor(p.xz * 21.0), off = fract(p.xz * 21.0) - 0.5;
		float flake = random_of(cell + 3.0);
		vec2 middle = 0.2 * (vec2(fract(flake * 31.0), fract(flake * 57.0)) - 0.5);
		float lies = step(0.78, flake) * smoothstep(0.36, 0.2, length(off - middle));
		made.colour = mix(made.colour, vec3(0.86, 0.9, 0.97), 0.9 * lies * smoothstep(0.35, 0.75, up));
	}
}

// Round things that fill a space. x: how far from the middle of the nearest, y: a number of its own.
vec2 curls(vec3 at) {
	vec3 cell = floor(at - 0.5), inner = at - cell;
	vec2 nearest = vec2(9.0, 0.0);
	for (int i = 0; i < 8; ++i) {
		vec3 corner = vec3(mod(float(i), 2.0), mod(floor(float(i) / 2.0), 2.0), floor(float(i) / 4.0));
		vec2 key = (cell + corner).xy + 17.0 * (cell + corner).z;
		vec3 own = vec3(random_of(key), random_of(key + 5.3), random_of(key + 9.1));
		float off = length(corner + 0.3 + 0.4 * own - inner);
		if (off < nearest.x) nearest = vec2(off, own.x);
	}
	return nearest;
}

// Where a cow's coat has its other colour: a few large patches that go on over her joints.
float patched(vec3 p) {
	float soft = 0.02 + 1.5 * length(fwidth(p));
	vec3 at = p + 0.24 * vec3(noise(p * 3.7) - 0.5, noise(p * 3.7 + 7.0) - 0.5, noise(p * 3.7 + 13.0) - 0.5);
	float off = length((at - vec3(0.2, 1.26, 0.7)) / vec3(0.17, 0.17, 0.16));  // around an eye
	off = min(off, length((at - vec3(-0.38, 0.9, 0.14)) / vec3(0.25, 0.26, 0.25)));
	off = min(off, length((at - vec3(0.36, 0.86, -0.36)) / vec3(0.25, 0.32, 0.28)));
	off = min(off, length((at - vec3(-0.1, 1.14, -0.27)) / vec3(0.2, 0.16, 0.19)));
	off = min(off, length((at - vec3(0.15, 1.12, 0.22)) / vec3(0.21, 0.2, 0.19)));
	off = min(off, length((at - vec3(-0.28, 0.82, -0.62)) / vec3(0.22, 0.3, 0.2)));
	return smoothstep(1.0 + soft, 1.0 - soft, off);
}

void grow_pelt(int pelt, vec3 p, vec4 grain, inout Matter made) {
	made.soft = 0.3, made.gloss = 0.0;
	if (pelt == SLEEK) {  // one clean colour, with fine hairs for whoever is close
		made.colour *= 0.94 + 0.12 * grain.x;
		return;
	}
	if (pelt == WOOL) {  // in small round curls
		vec2 curl = curls(p * 13.0 + 0.7 * grain.xyz);
		float round_one = 1.0 - smoothstep(0.08, 0.66, curl.x), seen = smoothstep(0.5, 0.15, length(fwidth(p * 13.0)));
		made.colour *= mix(0.98, 0.84 + 0.2 * round_one + 0.05 * curl.y, seen);
		made.height = 0.016 * seen * round_one;
	} else {
		float broad = grain.x, hair = grain.y, fine = grain.z;
		if (pelt == PATCHES) {
			vec3 other = luminance(made.colour) > 0.34 ? vec3(0.106, 0.07, 0.054) : vec3(2.06, 4.8, 9.2);
			made.colour *= mix(vec3(1), other, patched(p));
		}
		made.colour *= 0.88 + 0.13 * hair + 0.08 * fine + 0.04 * broad;
		made.height = 0.005 * hair;
		if (pelt == DAPPLES) {  // in loose rows along the flanks
			vec2 on = vec2(p.z * 12.0 + 0.6 * broad, atan(p.x, p.y - 0.7) * 3.3);
			vec2 cell = floor(on), off = fract(on) - 0.5 - 0.55 * (vec2(random_of(cell), random_of(cell + 5.0)) - 0.5);
			float flank = smoothstep(0.72, 0.8, p.y) * smoothstep(0.36, 0.2, abs(p.z + 0.08));
			made.colour = mix(made.colour, vec3(0.84, 0.68, 0.46),
				0.75 * flank * smoothstep(0.28, 0.16, length(off)) * step(0.15, random_of(cell + 9.0)));
		}
	}
}

// Slimes are clear to their heart: what light falls in gathers on the far side and in the
// thin rim, and bubbles rise in them.
bool is_jelly(Piece piece) { return is(piece.kind, GLASS) && tells(piece.colour.a, JELLY); }

vec3 shine_through(Piece piece, vec3 colour, vec3 normal, vec3 to_eye, vec3 light, vec3 surface) {
	float ahead = max(dot(normal, to_eye), 0.0), beyond = 0.5 - 0.5 * dot(normal, to_sun.xyz),
		  low = smoothstep(0.5, 0.0, piece.inner.y);
	vec3 pure = vivid(colour, indoors > 1.5 ? 1.08 : 1.3), heart = pure * pure / max(luminance(pure), 0.02);
	float bright = mix(luminance(light), luminance(ambient.rgb) + 0.5 * luminance(sun.rgb), indoors > 1.5 ? 0.0 : 0.6);
	// Deep in its middle, pale where it is thin, and aglow at its foot.
	vec3 within =
		mix(pure * (0.8 + 0.4 * beyond * beyond), 0.36 * heart, smoothstep(0.35, 0.98, ahead)) + 0.34 * pure * low;
	vec2 on = vec2(piece.inner.x, piece.inner.y - 0.03 * time) * 9.0, cell = floor(on),
		 way = fract(on) - 0.5 - 0.4 * (vec2(random_of(cell), random_of(cell + 5.0)) - 0.5);
	float size = 0.1 + 0.16 * random_of(cell + 9.0), far = length(way) / size;
	float bubble = step(0.7, random_of(cell + 21.0)) * smoothstep(0.25, 0.8, ahead) *
				   (smoothstep(1.0, 0.8, far) * (0.25 + 0.75 * smoothstep(0.45, 0.95, far)));
	within += 0.42 * (pure + 0.15) * bubble;
	return mix(surface, within * bright, 0.75) + 0.03 * pure;
}
