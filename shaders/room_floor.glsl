// The floors of rooms: boards and slabs as each house has them (RoomLook), and what has been trodden into them.
#ifdef VERTEX
void place(inout Point point) {}
#else
uniform vec4 laid;    // how, from RoomLook::Floor; straw and wear, 0 to 1
uniform vec4 accent;  // the second colour of a floor that was bought
const float BOARDS = 0.0, OLD_BOARDS = 1.0, PARQUET = 2.0, SLABS = 3.0, FLAGSTONES = 4.0, CHECKS = 5.0, TRODDEN = 6.0;
// Those that are sold, as their pictures show them (models/items/swatches.cpp).
const float PLANKS = 7.0, CHEQUERED = 8.0, HERRINGBONE = 9.0, TILES = 10.0, PEBBLES = 11.0, INLAY = 12.0,
			TWO_WOODS = 13.0;

struct Laid {
	vec3 colour;
	vec2 slope;
	float gloss;
};

// Boards along x, so many to a tile, each of its own wood.
Laid boards(vec2 at, vec3 colour, float many, float longest, float differ) {
	float row = floor(at.y * many), shift = random_of(vec2(row, 3.0)) * longest;
	vec2 plank = vec2((at.x + shift) / longest, at.y * many);
	float own = random_of(vec2(floor(plank.x), row));
	vec2 edge = min(fract(plank), 1.0 - fract(plank)) * vec2(longest, 1.0 / many);
	float seam = smoothstep(0.0, 0.016, min(edge.x, edge.y));
	float grain = noise(vec2(at.x * 2.2 + own * 40.0, at.y * 46.0)) * 0.6 +
				  noise(vec2(at.x * 6.0, at.y * 90.0 + own * 9.0)) * 0.4;
	vec3 wood = colour * mix(vec3(1), vec3(0.78, 0.70, 0.62) + 0.5 * own, differ) * (0.84 + 0.28 * grain);
	// Two nails at each end of a board.
	vec2 nail = vec2(edge.x - 0.07, abs(abs(fract(plank.y) - 0.5) - 0.25) / many);
	wood *= 1.0 - 0.55 * differ * smoothstep(0.018, 0.01, length(nail));
	float lean = (1.0 - smoothstep(0.0, 0.03, edge.y)) * (fract(plank.y) < 0.5 ? -0.5 : 0.5);
	return Laid(mix(colour * 0.34, wood, seam), vec2(0, lean), 0.4 * seam);
}

// Squares of four short boards, turned against each other.
Laid parquet(vec2 at, vec3 colour) {
	vec2 square = floor(at * 1.6), in_it = fract(at * 1.6);
	bool turned = mod(square.x + square.y, 2.0) > 0.5;
	if (turned) in_it = in_it.yx;
	float strip = floor(in_it.y * 4.0), own = random_of(square * 5.0 + strip);
	vec2 edge = min(vec2(in_it.x, fract(in_it.y * 4.0)), 1.0 - vec2(in_it.x, fract(in_it.y * 4.0))) * vec2(0.62, 0.156);
	float seam = smoothstep(0.0, 0.012, min(edge.x, edge.y));
	float grain = noise(vec2(in_it.x * 2.0 + own * 30.0, in_it.y * 34.0));
	vec3 wood = colour * (turned ? 0.94 : 1.06) * (0.86 + 0.2 * own) * (0.88 + 0.22 * grain);
	return Laid(mix(colour * 0.45, wood, seam), vec2(0), 0.7 * seam);
}

// Rows of worn stones, none as long as the next.
Laid flagstones(vec2 at, vec3 colour) {
	at += 0.05 * (vec2(noise(at * 1.9), noise(at * 1.9 + 7.0)) - 0.5);
	float row = floor(at.y * 1.35), along = at.x * 1.05 + random_of(vec2(row, 8.0)) * 5.0;
	float cell = floor(along), bend = 0.3 * (random_of(vec2(cell, row)) - 0.5),
		  next = 0.3 * (random_of(vec2(cell + 1.0, row)) - 0.5);
	float left = fract(along) - bend, right = 1.0 + next - fract(along);
	if (left < 0.0) cell -= 1.0;
	float own = random_of(vec2(cell + (right < 0.0 ? 1.0 : 0.0), row) + 30.0);
	float aside = min(fract(at.y * 1.35), 1.0 - fract(at.y * 1.35)) / 1.35,
		  edge = min(min(abs(left), abs(right)) / 1.05, aside);
	float seam = smoothstep(0.008, 0.045, edge + 0.02 * (noise(at * 9.0) - 0.5));
	vec3 stone = colour * mix(vec3(0.76, 0.78, 0.84), vec3(1.1, 1.04, 0.94), own) *
				 (0.84 + 0.26 * noise(at * 5.0) + 0.1 * noise(at * 17.0));
	return Laid(mix(colour * vec3(0.30, 0.27, 0.24), stone, seam), vec2(0), 0.25 * seam);
}

Laid squares(vec2 at, vec3 colour, float many, float differ) {
	vec2 square = floor(at * many), edge = min(fract(at * many), 1.0 - fract(at * many)) / many;
	float seam = smoothstep(0.004, 0.018, min(edge.x, edge.y)), own = random_of(square);
	float light = mod(square.x + square.y, 2.0) < 0.5 ? 1.0 + differ : 1.0 - differ;
	return Laid(mix(colour * 0.6, colour * light * (0.95 + 0.08 * own) * (0.95 + 0.1 * noise(at * 7.0)), seam), vec2(0),
		0.6 * seam);
}

Laid trodden(vec2 at, vec3 colour) {
	float clods = noise(at * 2.3) * 0.5 + noise(at * 7.0) * 0.3 + noise(at * 19.0) * 0.2;
	return Laid(colour * vec3(0.72, 0.62, 0.5) * (0.7 + 0.5 * clods),
		vec2(noise(at * 7.0 + 3.0) - 0.5, noise(at * 7.0 + 9.0) - 0.5) * 0.2, 0.0);
}

// Stones three times as long as wide, each against the side of the next.
Laid herringbone(vec2 at, vec3 colour) {
	vec2 turned = 4.2 * vec2(at.x + at.y, at.y - at.x), cell = floor(turned), in_it = fract(turned);
	float step_of = mod(cell.x - cell.y, 6.0);
	bool lies = step_of < 2.5;
	vec2 place = lies ? vec2(step_of + in_it.x, in_it.y) : vec2(5.0 - step_of + in_it.y, in_it.x);
	vec2 stone = lies ? vec2(cell.x - step_of, cell.y) : vec2(cell.x, cell.y - 5.0 + step_of);
	vec2 edge = min(place, vec2(3.0, 1.0) - place);
	float seam = smoothstep(0.03, 0.13, min(edge.x, edge.y)), own = random_of(stone);
	vec3 tone = mix(accent.rgb, colour, lies ? 0.25 + 0.3 * own : 0.7 + 0.3 * own);
	return Laid(mix(accent.rgb * 0.4, tone * (0.88 + 0.2 * noise(at * 9.0)), seam), vec2(0), 0.4 * seam);
}

// Round stones, none like the next, in what grows between them.
Laid pebbles(vec2 at, vec3 colour) {
	at *= 3.4;
	vec2 nearest = vec2(9.0), whose = vec2(0);
	for (int i = 0; i < LOOP(9); ++i) {
		vec2 cell = floor(at) + vec2(float(i % 3), float(i / 3)) - 1.0;
		vec2 middle = cell + 0.5 + 0.55 * (vec2(random_of(cell), random_of(cell + 31.0)) - 0.5);
		float away = length(at - middle);
		if (away < nearest.x) nearest = vec2(away, nearest.x), whose = cell;
		else nearest.y = min(nearest.y, away);
	}
	float stone = smoothstep(0.05, 0.2, nearest.y - nearest.x) * smoothstep(0.62, 0.5, nearest.x),
		  own = random_of(whose + 7.0);
	vec3 tone = mix(accent.rgb, colour, own) * (1.12 - 0.5 * nearest.x * nearest.x) * (0.92 + 0.14 * noise(at * 4.0));
	return Laid(mix(accent.rgb * 0.42, tone, stone), vec2(0), 0.5 * stone);
}

// A frame and a lozenge of another wood in each tile.
Laid inlay(vec2 at, vec3 colour) {
	vec2 off = abs(fract(at) - 0.5);
	float out_of = max(off.x, off.y), blur = 0.006 + length(fwidth(at)) * 0.5;
	float frame = smoothstep(0.385 - blur, 0.385 + blur, out_of) * smoothstep(0.45 + blur, 0.45 - blur, out_of);
	float lozenge = smoothstep(0.255 + blur, 0.255 - blur, off.x + off.y), seam = smoothstep(0.5, 0.488, out_of);
	float grain = noise(vec2(at.x * 2.2, at.y * 46.0)) * 0.6 + noise(vec2(at.x * 6.0, at.y * 90.0)) * 0.4;
	vec3 wood = mix(colour, accent.rgb, max(frame, lozenge)) * (0.84 + 0.28 * grain);
	return Laid(mix(colour * 0.45, wood, seam), vec2(0), 0.6 * seam);
}

Laid bought(vec2 at, vec3 colour) {
	if (laid.x < PLANKS + 0.5) return boards(at, colour, 4.0, 2.6, 0.25);
	if (laid.x < CHEQUERED + 0.5) {
		vec2 square = floor(at * 2.0);
		return squares(at, mod(square.x + square.y, 2.0) < 0.5 ? colour : accent.rgb, 2.0, 0.0);
	}
	if (laid.x < HERRINGBONE + 0.5) return herringbone(at, colour);
	if (laid.x < TILES + 0.5) return squares(at, colour, 2.0, 0.03);
	if (laid.x < PEBBLES + 0.5) return pebbles(at, colour);
	if (laid.x < INLAY + 0.5) return inlay(at, colour);
	if (laid.x < TWO_WOODS + 0.5)
		return boards(at, mod(floor(at.y * 4.0), 2.0) < 0.5 ? colour : mix(accent.rgb, colour, 0.2), 4.0, 2.6, 0.25);
	vec2 chip = floor(at * 5.0);  // a mosaic: most of them shine
	bool gold = mod(chip.x + chip.y, 2.0) < 0.5 || random_of(chip) > 0.5;
	Laid chips = squares(at, gold ? mix(accent.rgb, colour, 0.12) : colour, 5.0, 0.0);
	chips.colour = mix(colour, chips.colour, chips.gloss / 0.6);  // what lies between them is dark, too
	return chips;
}

Laid pattern(vec2 at, vec3 colour) {
	if (laid.x > TRODDEN + 0.5) return bought(at, colour);
	if (laid.x < OLD_BOARDS - 0.5) return boards(at, colour, 4.0, 2.6, 0.25);
	if (laid.x < PARQUET - 0.5) return boards(at, colour * 0.86, 3.0, 3.1, 0.75);
	if (laid.x < SLABS - 0.5) return parquet(at, colour);
	if (laid.x < FLAGSTONES - 0.5) return squares(at, colour, 2.0, 0.03);
	if (laid.x < CHECKS - 0.5) return flagstones(at, colour);
	if (laid.x < TRODDEN - 0.5) return squares(at, colour, 2.0, 0.13);
	return trodden(at, colour);
}

// Stalks that lie every way, one to a cell; how much of one is here, and its own number.
vec2 stalk(vec2 at, float many) {
	vec2 cell = floor(at * many), chance = vec2(random_of(cell), random_of(cell + 19.0));
	vec2 way = fract(at * many) - 0.5 - 0.24 * (chance - 0.5);
	float turn = 1.2 * chance.x + 3.0 * noise(cell * 0.13);  // those beside each other have fallen together
	way = vec2(way.x * cos(turn) + way.y * sin(turn), way.y * cos(turn) - way.x * sin(turn));
	return vec2(smoothstep(0.06, 0.02, abs(way.y)) * smoothstep(0.5, 0.4, abs(way.x)), chance.y);
}

// Thick along the walls and where the animals lie, thin on their ways.
vec3 strewn(vec2 at, vec3 bare) {
	float drift = noise(at * 0.5 + 4.0) * 0.55 + noise(at * 1.3) * 0.3 + noise(at * 4.1) * 0.15;
	float thick = smoothstep(
		0.66 - 0.5 * laid.y, 0.95 - 0.4 * laid.y, drift + 0.4 * textureLod(floor_light, floor_place(at), 0.0).b);
	vec3 hay = vec3(0.56, 0.37, 0.115);
	vec3 seen = mix(bare, hay * (0.42 + 0.3 * noise(at * 9.0)), 0.9 * smoothstep(0.15, 0.75, thick));
	float close = smoothstep(0.028, 0.012, length(fwidth(at)));  // from far away single stalks would flicker
	for (int i = 0; i < LOOP(4); ++i) {
		vec2 one = stalk(at + float(i) * vec2(3.7, 8.1), 3.1 + 0.8 * float(i));
		float there = step(1.0 - 1.05 * thick - 0.06 * laid.y, fract(one.y * 7.7));
		seen = mix(seen, hay * (0.7 + 0.75 * fract(one.y * 3.3)), (0.25 + 0.55 * close) * one.x * there);
	}
	return seen;
}

vec4 shade(Piece piece) {
	vec2 at = piece.at.xz;
	Laid ground;  // WebGL knows no ?: for structures
	if (piece.kind < 0.5) ground = trodden(at, piece.colour.rgb * vec3(0.78, 0.86, 1.0));
	else ground = pattern(at, piece.colour.rgb);
	// Feet have polished the ways and left the corners to the dust.
	float often = noise(at * 0.42 + 11.0) * 0.6 + noise(at * 1.3) * 0.4,
		  corner = textureLod(floor_light, floor_place(at), 0.0).b;
	ground.colour *= mix(vec3(1),
		mix(vec3(0.70, 0.66, 0.62), vec3(1.08, 1.05, 1.0), smoothstep(0.25, 0.7, often - 0.3 * corner)), laid.z);
	if (laid.y > 0.0) ground.colour = strewn(at, ground.colour), ground.gloss *= 1.0 - laid.y;

	vec3 normal = normalize(piece.normal + vec3(ground.slope.x, 0, ground.slope.y) * 0.8);
	vec3 result = ground.colour * light_at(piece.at, normal, 0.0);
	vec3 between = normalize(normalize(eye.xyz - piece.at) + to_sun.xyz);
	result += sun.rgb * pow(max(dot(normal, between), 0.0), 40.0) * ground.gloss * 0.2;
	return vec4(hazed(result, piece.at), 1);
}
#endif
