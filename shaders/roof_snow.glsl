// Snow on roofs of curved tiles: a thick soft blanket that fills the hollows between them. Their opacity tells which way
// lies across them and how near the edge of the roof is (lay_snow() in models/buildings/rural_pieces.h). For kit.glsl.

const float BEFORE_SLATES = float(ACROSS_X + ON_SLATES - 6);

// x: 0 no such roof, 1 across is x, 2 it is z, a quarter more over slates; y: 0 at the ridge, 1 at the eaves and over the gables.
vec2 snow_bed(float kind, float opacity) {
	float told = below_whole(opacity);
	if (!BUILDINGS || snow <= 0.0 || !is(kind, SNOWCAP) || told < float(ACROSS_X - 1)) return vec2(0);
	float slates = step(BEFORE_SLATES, told);
	told -= float(ON_SLATES) * slates;
	return told < float(ACROSS_Z - 6) ? vec2(1.0 + 0.25 * slates, (told - float(ACROSS_X)) / 48.0)
									  : vec2(2.0 + 0.25 * slates, (told - float(ACROSS_Z)) / 48.0);
}

// How much lies there, 0 to 1: all over the roof, in one piece, and a little less along its edge.
float blanket(vec2 at, vec2 bed) {
	float uneven = 0.7 * noise(at * 1.3 + 3.0) + 0.3 * noise(at * 4.1);
	return snow * smoothstep(1.24, 1.0, bed.y + 0.2 * (uneven - 0.5));
}

// There it is thinner, and one sees by its waves that tiles lie below.
float near_eaves(vec2 bed) { return smoothstep(0.45, 0.95, bed.y); }

#ifdef VERTEX
void snow_in(inout Point point) {
	if (snow <= 0.0 && is(point.kind, GLAZE) && tells(point.colour.a, ICICLE)) point.at.y = -90.0;
	if (snow > 0.0 && is_banked(point.kind, point.colour.a) && below_whole(point.colour.a) < float(BANKED) + 0.5) {
		float swollen = snow * (0.03 + 0.07 * noise(point.at.xz * 1.3 + 5.0));
		point.at += swollen * vec3(1.5, 0.6, 1.5) * point.normal - vec3(0.0, 0.05 * snow, 0.0);
	}
	vec2 bed = snow_bed(point.kind, point.colour.a);
	if (bed.x <= 0.0) return;
	// Of the tiles: how deep, their lean at the joint, how high one lies on the next.
	const float HOLLOW = 0.052, STEEP = 0.43, LAP = 0.035;
	float lean = min(abs(bed.x < 1.5 ? point.normal.x : point.normal.z) / (STEEP * max(point.normal.y, 0.1)), 1.0);
	float lap = LAP * mod(floor(below_whole(point.colour.a) + 0.5), 2.0),
		  thick = (0.12 + 0.05 * noise(point.at.xz * 1.7)) * mix(0.45, 1.0, smoothstep(0.0, 0.3, bed.y));
	if (below_whole(point.colour.a) > BEFORE_SLATES)
		lap = 0.0, thick += 0.13 / max(point.normal.y, 0.3);  // from below slates
	float hollow = HOLLOW * (1.0 - sqrt(1.0 - lean * lean)) * mix(1.0, 0.3, near_eaves(bed));
	point.at.y += blanket(point.at.xz, bed) * (smoothstep(1.0, 0.9, bed.y) * (hollow + thick) + lap);
	// Over the gables it hangs a little: there one sees how thick it is.
	float hangs = 0.15 * blanket(point.at.xz, bed) * step(0.97, bed.y) * step(0.4, lean) * step(fract(bed.x), 0.1);
	vec3 outward = bed.x < 1.5 ? vec3(sign(point.normal.x), 0, 0) : vec3(0, 0, sign(point.normal.z));
	point.at += hangs * (0.7 * outward - vec3(0, 1, 0));
	if (hangs > 0.0) point.normal = normalize(outward + vec3(0.0, 0.2, 0.0));
}
#else
// Cushions that things wear in winter (lay_quilt() in models/snow_quilt.h): warm on top, blue where they hang over.
bool is_quilt(float kind, float opacity) { return snow > 0.0 && is(kind, PLAIN) && tells(opacity, QUILT); }
vec3 quilt_white(vec3 normal) {
	float over = smoothstep(0.62, -0.35, normal.y), away = smoothstep(0.35, -0.7, dot(normal, vec3(-0.6, 0.45, 0.66)));
	return snow_white() * mix(vec3(1.1, 1.08, 1.04), vec3(0.52, 0.67, 0.93), max(over, 0.75 * away));
}

// From close by one sees the crumbs that it is pressed of, and crystals that flash.
void crumble(Piece piece, inout vec3 colour, inout float height) {
	float close = smoothstep(0.018, 0.006, length(dFdx(piece.at)));
	if (close <= 0.0) return;
	vec3 on = piece.inner;
	float lumps = noise(on * 11.0), crumbs = noise(on * 29.0), grain = noise(on * 71.0);
	height += close * (0.009 * lumps + 0.0045 * crumbs + 0.0012 * grain);
	vec3 lit = mix(vec3(0.86, 0.89, 0.95), vec3(1.18, 1.15, 1.1), 0.45 * lumps + 0.35 * crumbs + 0.2 * grain);
	colour *= mix(vec3(1), lit, close);
	vec2 cell = floor(vec2(on.x + 0.7 * on.z, on.y - 0.4 * on.z) * 95.0);
	float turn = fract(random_of(cell + 7.0) + 0.11 * dot(eye.xz, vec2(0.7, 0.4)) + 0.03 * time);
	colour += 1.6 * close * step(0.988, random_of(cell)) * smoothstep(0.6, 1.0, turn);
}

float blown_over(vec2 at) { return 0.16 * noise(at * vec2(0.62, 0.8) + 5.0) + 0.07 * noise(at * 1.9); }

// How it leans where the wind has heaped it up.
vec2 roof_drifts(vec2 at) {
	const float PACE = 0.25;
	float high = blown_over(at);
	return vec2(high - blown_over(at + vec2(PACE, 0)), high - blown_over(at + vec2(0, PACE))) / PACE;
}

// Blue where it looks away from the sun: a white roof would be a sheet of paper. Its edge is as thick as a hand, with light
// on its round shoulder and shade below.
vec3 roof_white(vec2 at, vec2 bed) {
	float lit = dot(roof_drifts(at), SUNWARD), edge = bed.y + 0.05 * (noise(at * 3.1) - 0.5);
	vec3 white = snow_white() * mix(vec3(1.05, 1.04, 1.02), vec3(0.78, 0.86, 0.97), smoothstep(0.1, -0.4, lit));
	return white * (1.0 + 0.07 * smoothstep(0.8, 0.88, edge)) *
		   mix(vec3(1), vec3(0.58, 0.69, 0.88), smoothstep(0.9, 0.98, edge));
}

// The ribs are gone, but for the last ones.
vec3 snowed_in(vec3 normal, vec2 at, vec2 bed) {
	float deep = smoothstep(0.1, 0.7, blanket(at, bed));
	vec2 slope = roof_drifts(at);
	float over_gable = smoothstep(0.42, 0.7, abs(bed.x < 1.5 ? normal.x : normal.z));  // steeper than any tile
	normal *= 1.0 - mix(0.97, 0.35, near_eaves(bed)) * deep * (1.0 - over_gable) *
						(bed.x < 1.5 ? vec3(1, 0, 0) : vec3(0, 0, 1));
	return normalize(normal + deep * vec3(slope.x, 0.0, slope.y));
}
#endif
