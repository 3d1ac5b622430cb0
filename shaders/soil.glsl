// Tilled soil: a raised bed with ridges, rounded off where the field ends. The tile's own four numbers: watered, sort
// of fertiliser, which sides are soil too, which corners (see world/tiles/field_pieces.h).

// How far inside the field a place of the tile lies; "at" is -0.5 to 0.5.
float inside(vec2 at, int sides, int corners) {
	float depth = 1.0;
	for (int i = 0; i < 4; ++i) {
		// Corner by corner: north-west, north-east, south-west, south-east.
		vec2 way = vec2((i & 1) == 0 ? 1.0 : -1.0, i < 2 ? 1.0 : -1.0), from = 0.5 + at * way;
		bool beside = (sides & (1 << (i & 1))) != 0, beyond = (sides & (4 << (i >> 1))) != 0;
		if (!beside) depth = min(depth, from.x);
		if (!beyond) depth = min(depth, from.y);
		if (!beside && !beyond) depth = min(depth, 0.3 - length(max(0.3 - from, 0.0)));
		if (beside && beyond && (corners & (1 << i)) == 0) depth = min(depth, length(from));
	}
	return depth;
}

// Height of the bed; its edge runs a little below the ground, where the two meet in a ragged line.
float height(vec2 at, vec2 world, vec4 own) {
	// Crumbs, and where a spade has slipped.
	float ragged = noise(world * 6.0) * 0.1 + noise(world * 2.3 + 7.0) * 0.2 - 0.1;
	float bed = smoothstep(0.0, 0.2, inside(at, int(own.z + 0.5), int(own.w + 0.5)) - ragged);
	float ridge = 0.5 + 0.5 * cos((world.y - 0.5 + 0.04 * sin(world.x * 2.7)) * 18.8496);
	return mix(-0.06, 0.016 + 0.042 * ridge, bed);
}

#ifdef VERTEX
void place(inout Point point) {
	point.at.y = point.root.y + height(point.at.xz - point.root.xz, point.at.xz, point.own);
	point.colour.rgb = point.root;
}
#else
vec4 shade(Piece piece) {
	vec2 world = piece.at.xz, at = world - piece.colour.rb;
	const float STEP = 0.012;
	float here = height(at, world, piece.own) + 0.022 * noise(world * 17.0);
	float east =
		height(at + vec2(STEP, 0), world + vec2(STEP, 0), piece.own) + 0.022 * noise((world + vec2(STEP, 0)) * 17.0);
	float south =
		height(at + vec2(0, STEP), world + vec2(0, STEP), piece.own) + 0.022 * noise((world + vec2(0, STEP)) * 17.0);
	vec3 normal = normalize(vec3(here - east, STEP, here - south));

	float watered = piece.own.x;
	float clods = noise(world * 23.0) * 0.6 + noise(world * 9.0) * 0.4;
	// From close by one sees crumbs; from afar they would only flicker.
	float close = smoothstep(0.015, 0.006, max(fwidth(world.x), fwidth(world.y)));
	float crumbs = noise(world * 57.0) * 0.6 + noise(world * 113.0) * 0.4 - 0.5;
	clods += 1.5 * close * crumbs;
	normal = normalize(normal + close * vec3(crumbs, 0.0, 0.8 * (noise(world * 61.0 + 7.0) - 0.5)));
	clods = clamp(clods, 0.0, 1.3);
	vec3 dry = mix(vec3(0.105, 0.047, 0.021), vec3(0.2, 0.1, 0.048), clods);
	vec3 wet_soil = mix(vec3(0.03, 0.0135, 0.008), vec3(0.066, 0.031, 0.018), clods);
	vec3 colour = mix(dry, wet_soil, max(watered, 0.7 * wet));
	colour *= mix(0.62, 1.08, smoothstep(-0.01, 0.06, here));  // dark between the ridges

	if (piece.own.y > 0.5) {  // grains of fertiliser
		vec2 cell = floor(world * 8.0), part = fract(world * 8.0) - 0.5;
		vec2 off = vec2(random_of(cell), random_of(cell + 31.0)) - 0.5;
		float grain = step(0.72, random_of(cell + 7.0)) * smoothstep(0.2, 0.13, length(part - off * 0.5));
		vec3 kind = piece.own.y < 1.5   ? vec3(0.4, 0.3, 0.16)
					: piece.own.y < 2.5 ? vec3(0.5, 0.13, 0.15)
										: vec3(0.1, 0.26, 0.46);
		colour = mix(colour, kind, grain);
	}
	// A dusting on the ridges; water melts it, so that one sees what is done.
	float dusted = smoothstep(0.045, 0.075, here) * smoothstep(0.35, 0.6, noise(world * 5.0));
	colour = mix(colour, vec3(0.82, 0.87, 0.95), 0.8 * snow * dusted * (1.0 - watered));

	vec3 result = colour * light_at(piece.at, normal, 0.15);
	vec3 between = normalize(normalize(eye.xyz - piece.at) + to_sun.xyz);
	result += sun.rgb * pow(max(dot(normal, between), 0.0), 12.0) * 0.05 * watered;
	return vec4(hazed(result, piece.at), 1);
}
#endif
