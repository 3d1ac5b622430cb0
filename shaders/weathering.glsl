// What the years have left on roofs: moss that creeps down from the ridge, rings of lichen, and what blows there from
// the trees. And the grain of cliffs. For kit.glsl, after matter.glsl.

// Round and pale or orange, as large as a hand.
vec4 lichen(vec2 at) {
	vec2 cell = floor(at * 3.3),
		 way = fract(at * 3.3) - 0.5 - 0.45 * (vec2(random_of(cell), random_of(cell + 9.0)) - 0.5);
	float own = random_of(cell + 31.0), family = smoothstep(0.5, 0.72, noise(at * 0.6 + 17.0));
	if (own > 0.03 + 0.4 * family) return vec4(0);
	float size = 0.1 + 0.17 * fract(own * 37.0), far = length(way) + 0.12 * (noise(at * 17.0) - 0.5);
	vec3 colour = fract(own * 91.0) < 0.25 ? vec3(0.33, 0.19, 0.05) : vec3(0.24, 0.26, 0.21);
	return vec4(colour, 0.7 * smoothstep(size, size - 0.06, far));
}

// Petals in spring, leaves in autumn: where they have slid together.
vec4 fallen(vec2 at) {
	bool fall = foliage_mix > 0.7;
	if (snow > 0.0 || !(fall || spring > 0.5)) return vec4(0);
	float fine = fall ? 3.4 : 6.0, many = smoothstep(0.55, 0.8, noise(at * 0.8 + 50.0)) * (fall ? 0.6 : 0.3);
	vec2 cell = floor(at * fine),
		 way = fract(at * fine) - 0.5 - 0.5 * (vec2(random_of(cell + 5.0), random_of(cell + 12.0)) - 0.5);
	float own = random_of(cell + 40.0), turn = own * 40.0;
	if (own > many) return vec4(0);
	way = vec2(way.x * cos(turn) - way.y * sin(turn), way.x * sin(turn) + way.y * cos(turn));
	vec3 colour =
		fall ? mix(vec3(0.50, 0.17, 0.03), vec3(0.62, 0.36, 0.05), fract(own * 91.0)) : vec3(0.74, 0.47, 0.53);
	return vec4(colour, smoothstep(0.24, 0.16, length(way * vec2(1.0, 1.6))));
}

const mat2 ASLANT = mat2(0.8, 0.6, -0.6, 0.8);
vec2 on_roof(vec3 at) { return at.xz + vec2(0.0, -0.45 * at.y); }  // steep sides are as long as they look

void age_roof(Piece piece, vec4 grain, inout Matter matter) {
	float up = smoothstep(-0.4, 0.3, piece.normal.y) * step(0.01, moss);
	if (up <= 0.0 || piece.at.y < 1.4) return;
	vec2 at = on_roof(piece.at);
	vec4 ring = lichen(at), leaf = fallen(at);
	matter.colour = mix(matter.colour, ring.rgb, ring.a * up);
	// Moss comes as a breath of green, in which cushions sit. Through it one still sees slate from slate.
	vec2 turned = ASLANT * at, bent = turned + 0.16 * grain.xy;
	float drift = grain.z * 0.6 + noise(bent * 1.7 + 9.0) * 0.4;
	float fine = noise(bent * 7.0) * 0.5 + noise(at * 13.0) * 0.3 + noise(turned * 27.0) * 0.2;
	float breath = smoothstep(0.48, 0.78, drift) * (0.5 + 0.4 * fine),
		  cushion = smoothstep(0.86, 1.02, 0.85 * drift + 0.7 * fine);
	matter.colour =
		mix(matter.colour, (0.25 + 4.2 * luminance(matter.colour)) * vec3(0.085, 0.108, 0.034), 0.85 * breath * up);
	matter.colour = mix(matter.colour, vec3(0.085, 0.115, 0.025) * (0.6 + 0.8 * fine), 0.85 * cushion * up);
	matter.height += 0.02 * cushion;
	matter.colour = mix(matter.colour, leaf.rgb, leaf.a * up);
}

// Of cliffs, of what lies in the open, of all other stone, and of roofs.
Grain grain_of_age(Piece piece, vec2 slanting) {
	vec3 at = piece.at, p = piece.inner;
	Grain made = Grain(0, vec3(0), vec3(0), vec3(0), vec3(0));
	if (is_cliff(piece.kind, piece.colour.a)) {
		made.many = 4, made.a = at * 2.1, made.b = at * 2.1 + 20.0, made.c = at * 2.1 + 40.0, made.d = at * 1.7 + 9.0;
	} else if (is_worn(piece.kind, piece.colour.a)) {
		made.many = 4, made.a = p * 6.0, made.b = p * 1.9 + 60.0, made.c = p * 1.3 + 12.0, made.d = p * 31.0;
	} else if (is(piece.kind, STONE) && moss > 0.01 && !is_bare(piece.kind, piece.colour.a)) {
		made.many = 3, made.a = at * 15.0, made.b = at * 2.6 + 40.0, made.c.xy = slanting * 0.9 + 11.0;
	} else if (BUILDINGS && is(piece.kind, SNOWCAP) && moss > 0.01) {
		vec2 on = on_roof(at);
		made.many = 3, made.a.xy = on * 5.0, made.b.xy = on * 5.0 + 30.0, made.c.xy = ASLANT * on * 0.55 + 4.0;
	}
	return made;
}

// What lies in the open: rust and slate in broad patches, fine grain, and cracks that frost has opened.
void age_stone(Piece piece, vec4 grain, inout Matter matter) {
	vec3 p = piece.inner;
	float off = noise(p * 2.1 + 0.4 * grain.x + 30.0) - 0.5, line = abs(off);
	// Where the pattern is flat it would be a stain.
	float pixel = fwidth(off), steep = pixel / max(length(fwidth(p)), 0.00001);
	float wide = max(0.035, 2.0 * pixel);  // finer than a pixel it would be a row of dots: it grows paler instead
	float crack = smoothstep(wide, 0.2 * wide, line) * (0.035 / wide) * smoothstep(0.3, 0.7, steep) *
				  smoothstep(0.45, 0.6, grain.y);
	matter.colour *= mix(vec3(0.86, 0.91, 1.0), vec3(1.16, 1.06, 0.9), smoothstep(0.3, 0.7, grain.z));
	matter.colour *= (0.84 + 0.32 * grain.w) * (1.0 - 0.6 * crack);
	matter.height *= 0.6;
	// Seen straight from above, rings would be ovals on its sides.
	vec2 slanting = vec2(piece.at.x + 0.45 * piece.at.z, 0.8 * piece.at.z - 0.8 * piece.at.y);
	vec4 ring = lichen(slanting * 1.1);
	matter.colour = mix(matter.colour, 1.6 * ring.rgb, 0.5 * ring.a * step(0.01, moss) * (1.0 - snow));
}

// Faces as frost has broken them. x: how far from the edge, y: how far out, by a slant of each face's own; z: its number.
vec3 broken(vec3 at) {
	vec3 low = floor(at - 0.5), found = vec3(0);
	float nearest = 9.0, next = 9.0;
	for (int i = 0; i < 8; ++i) {
		vec3 cell = low + vec3(float(i % 2), float(i / 2 % 2), float(i / 4));
		float own = random_of(cell.xz + 17.0 * cell.y);
		// Further off, and the nearest one might be none of these eight.
		vec3 tilt = fract(own * vec3(13.0, 57.0, 131.0)) - 0.5, way = at - cell - 0.5 - 0.5 * tilt;
		float far = dot(way, way);
		if (far < nearest) {
			next = nearest, nearest = far;
			found = vec3(0.0, dot(way, tilt.zxy), own);
		} else next = min(next, far);
	}
	return vec3(sqrt(next) - sqrt(nearest), found.yz);
}

// The rock of cliffs: broken faces, beds that run on along the wall, rain that has run down, and turf that creeps over the edge.
void age_cliff(Piece piece, vec4 grain, inout Matter matter) {
	float up = smoothstep(0.4, 0.85, piece.normal.y), side = 1.0 - up;
	vec3 bent = piece.at + 0.16 * grain.xyz;
	vec3 face = broken(bent * vec3(0.85, 0.6, 0.85));
	float height = piece.at.y + 0.22 * noise(piece.at.xz * 0.5) + 0.2 * face.z;
	float bed = noise(vec2(height * 5.2, 3.0));
	matter.colour *= mix(vec3(1),
		mix(vec3(0.78, 0.79, 0.84), vec3(1.16, 1.11, 1.02), 0.55 * bed + 0.45 * fract(face.z * 7.0)), 0.9 * side);
	float crack = smoothstep(0.045, 0.01, face.x) * smoothstep(0.45, 0.62, grain.w) * side;
	matter.colour *= 1.0 - 0.5 * crack;
	matter.height =
		mix(0.5, 1.0, up) * matter.height + side * (0.36 * face.y * smoothstep(0.0, 0.3, face.x) - 0.015 * crack);
	float green = noise(piece.at.xz * 1.1 + 70.0) * 0.6 + noise(piece.at * 5.0) * 0.4;
	float runs =
		smoothstep(0.5, 0.75, noise(vec2(piece.at.x + 0.8 * piece.at.z, 0.2 * piece.at.y) * 3.1) * 0.5 + green * 0.6);
	// Along its edge the rock is bare and bright: there it is one sees how thick a ledge is.
	float edge = smoothstep(0.45, 0.85, (1.0 - piece.colour.a) * 8.5 + 0.5 * (noise(piece.at.xz * 2.3 + 30.0) - 0.5));
	matter.colour *= 1.0 + 0.32 * edge * up;
	float grown = mix(0.4 * runs, smoothstep(0.35, 0.47, green) * (1.0 - edge), up) * step(0.01, moss) * (1.0 - snow);
	vec3 turf = mix(vec3(0.12, 0.16, 0.05), turf_there, 0.3 + 0.6 * up) * (0.75 + 0.85 * noise(piece.at * 17.0));
	matter.colour = mix(matter.colour, turf, 0.85 * grown);
	matter.height += 0.03 * grown * up;
}
