// The thirteen kinds of surface (Surface in engine/drawing/mesh_kit.h), each with a pattern and a way of taking light of its own.
#include "meadow.glsl"
#include "cues.glsl"

const float PLAIN = 0.0, WOOD = 1.0, PLASTER = 2.0, FOLIAGE = 3.0, STONE = 4.0, METAL = 5.0, CLOTH = 6.0, GLOW = 7.0,
			GRASS = 8.0, GLASS = 9.0, SNOWCAP = 10.0, GLAZE = 11.0, PICKED = 12.0;

float below_whole(float opacity) { return (1.0 - opacity) * 255.0; }
bool tells(float opacity, int cue) { return abs(below_whole(opacity) - float(cue)) < 0.5; }
const float INTO_CLIFF = 0.975;  // the opacity at which other stone goes over into that of cliffs

#if defined(BY_PROCESSOR) && !defined(IN_ROOM)
bool in_room() { return false; }  // they have shaders of their own
#else
#define ROOMS
bool in_room() { return abs(indoors - 1.0) < 0.5; }
#endif

bool sways(float sway, int cue) { return abs(255.0 * sway - float(cue)) < 0.5; }
const float STALKS = 0.1;  // grass that sways more; turf does not

bool is(float kind, float wanted) {
#ifdef TREE  // told beforehand, all other kinds cost nothing
	if (wanted != PLAIN && wanted != WOOD && wanted != FOLIAGE && wanted != SNOWCAP) return false;
#elif defined(JOINTED)  // neither people nor animals have any of these
	if (wanted == PLASTER || wanted == FOLIAGE || wanted == GRASS || wanted == SNOWCAP) return false;
#endif
	return abs(kind - wanted) < 0.5;
}

// Along ridges snow lies in a bank that hides all below it; it is as white on their ends.
bool is_banked(float kind, float opacity) {
	return BUILDINGS && is(kind, SNOWCAP) && abs(below_whole(opacity) - 0.5 * float(BANKED + WHITENED)) < 1.0;
}

// Stones that have lain in the open for ages, and bark that moss grows on.
bool is_worn(float kind, float opacity) {
	return ROCKS && is(kind, STONE) && (tells(opacity, WORN) || tells(opacity, WORN_BELOW));
}
// Too loose, too hot or too salty for anything to grow there.
bool is_bare(float kind, float opacity) { return is(kind, STONE) && tells(opacity, BARE); }
bool is_mossy(float kind, float opacity) { return is(kind, WOOD) && tells(opacity, MOSSY); }
bool is_cliff(float kind, float opacity) { return ROCKS && !in_room() && is(kind, STONE) && opacity < INTO_CLIFF; }

#ifdef FRAGMENT
// What flows in the mines in pools, and patches of it on the floor: those tell it by their opacity.
bool is_lava(Piece piece) {
	return ROCKS && indoors > 1.5 && is(piece.kind, GLOW) &&
		   (piece.at.y < -0.2 || below_whole(piece.colour.a) > 0.5 * float(FLOWS));
}

// Through the panes of a room one sees how light it is outside, through some the land as well.
bool is_pane(Piece piece) {
	return is(piece.kind, GLOW) && abs(below_whole(piece.colour.a) - 0.5 * float(DAYLIGHT + OUTLOOK)) < 0.9;
}
bool has_outlook(Piece piece) { return below_whole(piece.colour.a) > 0.5 * float(DAYLIGHT + OUTLOOK); }

bool is_ivy(Piece piece) {
	return is(piece.kind, PICKED) && abs(255.0 * piece.sway - 0.5 * float(EVERGREEN + FALLS)) < 1.3;
}

struct Matter {
	vec3 colour;
	float height;         // little bumps, in tiles
	float soft;           // up to 0.3: light reaches around the edge
	float thin;           // and through
	float gloss, focus;   // how strong and how small the sun's spot is
	float mirror, metal;  // what is around shows, in its own colour if it is metal
};

// Turns the normal as the bumps would.
vec3 bumped(vec3 normal, vec3 at, float height) {
	vec3 right = dFdx(at), down = dFdy(at);
	vec3 a = cross(down, normal), b = cross(normal, right);
	float area = dot(right, a);
	// Where a pattern breaks off, the height jumps.
	float steep = clamp(0.6 * length(right) / max(abs(dFdx(height)) + abs(dFdy(height)), 1e-9), 0.0, 1.0);
	vec3 slope = steep * sign(area) * (dFdx(height) * a + dFdy(height) * b);
	vec3 turned = abs(area) * normal - slope;
	return dot(turned, turned) > 1e-16 ? normalize(turned) : normal;
}

// What a pattern is made of is noise, and that is long. So each kind only tells where its own lies, up to four, and it is
// computed in one place for all of them.
struct Grain {
	int many;
	vec3 a, b, c, d;
};

// As noise(), but what lies in a plane takes half of it.
float grain_at(vec3 at) {
	float cell = floor(at.z), part = at.z - cell;
	vec2 low = at.xy + cell * vec2(37.0, 17.0);
	float near = noise(low);
	return part > 0.0 ? mix(near, noise(low + vec2(37.0, 17.0)), part * part * (3.0 - 2.0 * part)) : near;
}

vec4 noises(Grain grain) {
	vec4 all = vec4(0);
	if (grain.many > 0) all.x = grain_at(grain.a);
	if (grain.many > 1) all.y = grain_at(grain.b);
	if (grain.many > 2) all.z = grain_at(grain.c);
	if (grain.many > 3) all.w = grain_at(grain.d);
	return all;
}

// Painted greens lie between grey and emerald: the sun draws them together.
vec3 leaf_green(vec3 colour) { return mix(colour, luminance(colour) * vec3(0.74, 1.15, 0.28), 0.5); }

// Leaves take the season's colour, each tree a little differently.
vec3 leaf_colour(vec3 colour, float tree) {
	float bright = luminance(colour);
	colour = leaf_green(colour);
	vec3 season = foliage_color.rgb * (0.35 + 3.4 * bright);
	// The blue of the night would turn a full red pink.
	vec3 red = mix(vec3(0.80, 0.36, 0.50), vec3(0.8, 1.05, 0.5), 0.6 * moonlight);
	vec3 fall = mix(mix(vec3(0.92, 1.42, 0.60), vec3(0.96, 0.92, 0.56), smoothstep(0.1, 0.45, tree)), red,
		smoothstep(0.5, 0.9, tree));
	season *= mix(vec3(1), fall, smoothstep(0.6, 0.8, foliage_mix) * (1.0 - snow));
	return mix(colour, vivid(season, 1.0 - 0.14 * foliage_mix), foliage_mix * (0.85 + 0.3 * fract(tree * 7.0)));
}

#ifdef JOINTED
#include "pelt.glsl"
#else
#if defined(REVEAL) && !defined(TREE)
#include "glasshouse.glsl"
#endif

// Cut stalks, pressed into a bale: long ones along its sides, at the ends one looks into them.
bool is_straw(Piece piece) { return is(piece.kind, CLOTH) && tells(piece.colour.a, BALE); }

vec2 on_bale(Piece piece) { return abs(piece.normal.y) > 0.6 ? piece.inner.xz : piece.inner.xy; }

Grain grain_of_straw(Piece piece) {
	vec2 on = on_bale(piece);
	return Grain(4, vec3(on.x * 4.0 + 0.8 * on.y, on.y * 27.0, 0),
		vec3(vec2(on.x * 24.0 - 9.0 * on.y, on.y * 5.0 + 3.0 * on.x) + 9.0, 0), vec3(piece.inner.yz * 22.0, 0),
		vec3(on * 4.0, 0));
}

void stack_straw(Piece piece, vec4 grain, inout Matter made) {
	float ends = smoothstep(0.6, 0.8, abs(piece.normal.x));
	float stalks = mix(max(grain.x, 0.92 * grain.y), grain.z, ends);
	float layers =
		1.0 - 0.3 * (1.0 - ends) * smoothstep(0.38, 0.48, abs(fract(on_bale(piece).x * 6.0 + 0.5 * grain.w) - 0.5));
	made.colour *= mix(vec3(0.56, 0.47, 0.32), vec3(1.04, 0.98, 0.86), smoothstep(0.15, 0.7, stalks)) * layers;
	made.height = 0.014 * stalks, made.soft = 0.15, made.gloss = 0.0;
}
#endif

#if !defined(JOINTED) && !defined(TREE)
// The wet skin of fish (models/items/fish.cpp). 0 to 1: how far scales lie on it; below 0 it is something else.
float scales_of(Piece piece) {
	float told = below_whole(piece.colour.a);
	if (BUILDINGS || !is(piece.kind, METAL) || told < float(BARE_SKIN - 1) || told > float(SCALES + 1)) return -1.0;
	return clamp((told - float(BARE_SKIN)) / float(SCALES - BARE_SKIN), 0.0, 1.0);
}

// They lie in rows from head to tail, each with its round edge over the next ones, and no two catch the light alike.
void wet_skin(Piece piece, float scales, inout Matter made) {
	vec3 p = piece.inner;
	float up = 0.765 * p.y - 0.644 * p.z;  // fish lean back, and their tails rise
	vec2 on = vec2(0.987 * p.x + 0.159 * up, 0.987 * up - 0.159 * p.x) / vec2(0.021, 0.026);
	float row = floor(on.x), ahead = on.x - row;
	float aside = fract(on.y - 0.5 * mod(row, 2.0)) - 0.5, other = fract(on.y - 0.5 * mod(row + 1.0, 2.0)) - 0.5;
	float rim = 1.0 - 4.0 * other * other;  // where the scale before this one ends
	bool above = ahead < rim;
	float from_edge = above ? rim - ahead : 2.0 - 4.0 * aside * aside - ahead;
	float own = random_of(vec2(above ? row - 1.0 : row, floor(on.y - 0.5 * mod(above ? row + 1.0 : row, 2.0))));
	float seen = scales * smoothstep(0.45, 0.2, length(fwidth(p)) / 0.02);
	float shade = above ? 0.0 : smoothstep(0.7, 0.0, ahead - rim);
	float lit = (0.9 + 0.3 * smoothstep(0.5, 0.05, from_edge) + 0.16 * (own - 0.5)) * (1.0 - 0.38 * shade);
	made.colour = vivid(made.colour, 1.1) * mix(1.0, lit, seen);
	made.colour +=
		seen * 0.12 * smoothstep(0.7, 1.0, own) * mix(vec3(1.0, 0.75, 0.8), vec3(0.7, 1.0, 1.0), fract(own * 17.0));
	made.soft = 0.15, made.gloss = 0.5 + 0.5 * seen * own, made.focus = 26.0, made.mirror = 0.2;
}
#endif

vec3 turf_there;  // meadow() around what grows in it or stands on it: long, so nobody asks for it twice
void look_around(Piece piece) {
	bool on_it = is(piece.kind, STONE) && (piece.at.y < 0.3 || is_cliff(piece.kind, piece.colour.a));
	turf_there = on_it || is(piece.kind, GRASS) ? meadow(piece.at.xz) : vec3(0);
}

// The rind of giants. Icicles have it too.
bool has_rind(Piece piece) {
#ifdef JOINTED
	return false;
#endif
	return (snow > 0.0 || !BUILDINGS) && is(piece.kind, GLAZE) && below_whole(piece.colour.a) > float(RIND) - 0.5;
}

// On the floor.
bool is_ice(Piece piece) { return is(piece.kind, GLASS) && piece.normal.y > 0.95 && piece.at.y < 0.06; }

// "on": where a place lies on its side of the thing.
Grain grain_of(Piece piece, vec3 p, vec2 on) {
	float kind = piece.kind;
	Grain made = Grain(0, vec3(0), vec3(0), vec3(0), vec3(0));
	if (is(kind, WOOD)) {
		if (tells(piece.colour.a, ALONG_Z)) on = vec2(p.x + p.y, p.z);
		else if (below_whole(piece.colour.a) > float(ALONG_X) - 0.5) on = vec2(p.y + p.z, p.x);
		made.many = 3;
		made.a.xy = on * vec2(30.0, 2.2), made.b.xy = on * vec2(70.0, 5.0) + 9.0, made.c.xy = on * vec2(5.0, 1.7) + 3.0;
	} else if (is(kind, PLASTER)) {
		made.many = 3, made.a = p * 1.9, made.b = p * 6.0, made.c.xy = vec2(4.3 * (p.x + p.z), 0.45 * p.y);
	} else if (is(kind, STONE)) {
		made.many = 3, made.a = p * 3.7, made.b = p * 10.0, made.c = p * 26.0;
	} else if (is(kind, METAL)) {
		made.many = 1, made.a.xy = on * vec2(3.0, 40.0);
	} else if (is(kind, CLOTH)) {
		made.many = 1, made.a.xy = on * 5.0;
#ifdef JOINTED
		grain_of_pelt(pelt_of(piece), p, made);
#else
		if (is_straw(piece)) made = grain_of_straw(piece);
#endif
#if defined(REVEAL) && !defined(TREE)
	} else if (is(kind, GLASS) && pane_of(piece) > 0) {
		made = grain_of_pane(piece);
#endif
	} else if (is_ice(piece)) {
		vec2 at = piece.at.xz;
		made.many = 4;
		made.a.xy = at * 1.1, made.b.xy = at * 3.7, made.c.xy = at * 0.9 + 5.0, made.d.xy = at * 2.1;
#ifndef TREE  // whose leaves and needles have a picture of theirs
	} else if (is(kind, GRASS)) {
		// Blades that hang down the slope toward the viewer.
		vec2 blade = vec2(piece.at.x + 0.3 * piece.at.y, 0.16 * (piece.at.z - piece.at.y));
		made.many = 2, made.a.xy = blade * 28.0, made.b.xy = blade * 61.0 + 5.0;
	} else if (is(kind, FOLIAGE) || is(kind, PICKED)) {
		made.many = 1, made.a = p * 11.0;
	} else if (is(kind, SNOWCAP)) {
		made.many = 3, made.a = p * 2.9, made.b = p * 12.0, made.c.xy = vec2(0.8 * p.x, 0.35 * (p.z - p.y)) + 3.0;
	} else if (has_rind(piece)) {
		vec2 way = p.xz / max(length(p.xz), 0.001);
		made.many = 4, made.a = vec3(way * 15.0, 0.8 * p.y), made.b = vec3(way * 37.0, 1.7 * p.y);
		made.c = vec3(way * 30.0, 9.0 * p.y), made.d = p * 2.3;
#endif
	}
	return made;
}

Matter matter_of(Piece piece) {
	float kind = piece.kind;
	vec3 p = piece.inner, colour = piece.colour.rgb;
#ifdef REVEAL
	if (indoors > 1.5 && is(kind, STONE))
		p = piece.at;  // the blocks of cave walls are stretched: their grain must not be
#endif
	vec2 on = abs(piece.normal.y) > 0.6 ? p.xz : vec2(p.x + p.z, p.y);
	vec4 grain = noises(grain_of(piece, p, on));
	Matter made = Matter(colour, 0.0, 0.0, 0.0, 0.03, 20.0, 0.0, 0.0);

	if (is(kind, WOOD)) {
		float fibres = grain.x * 0.65 + grain.y * 0.35, knot = smoothstep(0.75, 0.9, grain.z);
		made.colour = vivid(colour, 1.1) * (0.74 + 0.44 * fibres) * (1.0 - 0.28 * knot);
		made.height = 0.006 * fibres;
	} else if (is(kind, PLASTER)) {
		float patches = grain.x * 0.55 + grain.y * 0.45;
		made.colour = colour * (0.86 + 0.2 * patches) *
					  mix(vec3(0.82, 0.75, 0.66), vec3(1), smoothstep(0.0, 0.75, p.y + 0.3 * patches));
		// Rain has run down from the eaves and the sills.
		made.colour *= 1.0 - 0.2 * smoothstep(0.55, 0.85, grain.z) * smoothstep(0.3, 1.5, p.y);
		made.height = 0.02 * patches;
	} else if (is(kind, STONE)) {
		float rough = grain.x * 0.55 + grain.y * 0.3 + grain.z * 0.15;
		made.colour = colour * mix(vec3(0.62, 0.61, 0.6), vec3(1.2, 1.15, 1.02), rough);
		made.height = 0.05 * rough;
		if (indoors > 1.5)  // the rock of the mines lies in layers
			made.colour *= mix(vec3(0.66, 0.69, 0.76), vec3(1.2, 1.13, 1.04),
				noise(vec2(piece.at.y * 4.2 + 1.8 * noise(piece.at.xz * 0.6), 3.0)));
	} else if (is(kind, FOLIAGE) || is(kind, GRASS) || is(kind, PICKED)) {
#ifdef TREE
		float dabs = 0.58;
#else
		float dabs = !is(kind, GRASS) ? grain.x * 0.75 + 0.125 : 0.17 + 0.35 * grain.x + 0.3 * grain.y;
#endif
		if (!is(kind, GRASS)) {
			dabs = mix(0.58, dabs, smoothstep(0.006, 0.013, length(dFdx(p))));  // from close by they would be stains
			float purple = smoothstep(0.0, 0.03, max(colour.r - 1.3 * colour.g, colour.b - colour.g));
			made.colour =
				is(kind, FOLIAGE) ? leaf_colour(colour, piece.colour.a) : mix(leaf_green(colour), colour, purple);
			made.colour *= vec3(0.94, 0.88, 0.8);
			if (is_ivy(piece)) {  // frost has turned it, here more, there less
				vec3 rust = mix(vec3(0.46, 0.17, 0.08), vec3(0.42, 0.28, 0.10), smoothstep(0.4, 0.62, noise(p * 2.6)));
				made.colour = mix(made.colour, rust * (0.35 + 3.2 * luminance(made.colour)), 0.9 * snow);
			}
		} else {
			made.colour =
				mix(colour, turf_there * (0.45 + 3.2 * luminance(colour)), 0.75 * step(0.0001, grass_color.g));
		}
		made.colour *= mix(0.6, 1.12, smoothstep(0.28, 0.7, dabs));
		// Less sky from below and from within.
		made.colour *= mix(vec3(0.46, 0.54, 0.62), vec3(1), smoothstep(-0.7, 0.5, piece.normal.y));
		made.height = 0.03 * dabs, made.soft = 0.3, made.thin = 0.22, made.gloss = 0.0;
#if !defined(JOINTED) && !defined(TREE)
	} else if (scales_of(piece) >= 0.0) {
		wet_skin(piece, scales_of(piece), made);
#endif
	} else if (is(kind, METAL)) {
		made.colour = colour * (0.9 + 0.2 * grain.x);
		made.gloss = 0.9, made.focus = 36.0, made.mirror = 0.75, made.metal = 1.0;
#ifdef JOINTED
	} else if (pelt_of(piece) >= HIDE) {
		made.colour = vivid(colour, 1.05);
		grow_pelt(pelt_of(piece), p, grain, made);
#else
	} else if (is_straw(piece)) {
		stack_straw(piece, grain, made);
#endif
	} else if (is(kind, CLOTH)) {
#ifdef JOINTED
		colour = woven(colour, p, pelt_of(piece));
#endif
		vec2 thread = on * 240.0;
		float close = smoothstep(0.003, 0.0015, length(dFdx(p)));  // from afar threads would be a checked pattern
#ifdef JOINTED
		if (is_person(pelt_of(piece)) && !is_cloth(pelt_of(piece))) close = 0.0;
#endif
		made.colour =
			vivid(colour, 1.08) * (0.95 + 0.07 * close * sin(thread.x) * sin(thread.y)) * (0.94 + 0.12 * grain.x);
		made.soft = 0.3, made.gloss = 0.0;
#ifdef JOINTED
		if (is_person(pelt_of(piece))) sew(pelt_of(piece), piece, grain, made);
#endif
	} else if (is(kind, GLASS)) {
		made.gloss = 1.4, made.focus = 160.0, made.mirror = 0.6;
#ifdef JOINTED
		if (is_jelly(piece)) made.gloss = 0.1, made.focus = 50.0, made.mirror = 0.1, made.soft = 0.3;
#endif
		if (is_ice(piece)) {
			float milky = grain.x * 0.6 + grain.y * 0.4;
			float crack = smoothstep(0.035, 0.0, abs(grain.z - 0.5)) + 0.6 * smoothstep(0.03, 0.0, abs(grain.w - 0.5));
			made.colour = colour * mix(vec3(0.2, 0.38, 0.5), vec3(0.5, 0.66, 0.75), milky) + 0.16 * crack;
		}
#if defined(REVEAL) && !defined(TREE)
		if (pane_of(piece) > 0) glaze(piece, pane_of(piece), grain, made);
#endif
	} else if (is_lava(piece)) {
		// Plates of dark skin drift on it and are torn apart; between them one looks into the stream.
		vec2 at =
			piece.at.xz + 0.35 * vec2(noise(piece.at.xz * 0.9 + time * 0.06), noise(piece.at.zx * 0.9 - time * 0.05));
		float seam = abs(noise(at * 1.5 + time * 0.03) * 0.62 + noise(at * 3.7 - time * 0.04 + 7.0) * 0.38 - 0.5);
		float stream = smoothstep(0.55, 0.8, noise(at * 0.8 + 20.0 - time * 0.02));
		float hot = max(smoothstep(0.09, 0.0, seam), 0.8 * stream) * (0.7 + 0.5 * noise(at * 6.0 + time * 0.2));
		vec3 even = mix(colour, vec3(0.62, 0.15, 0.012), 0.85 * step(colour.b, colour.r));
		made.colour = even * mix(vec3(0.10, 0.06, 0.3), vec3(1.25, 1.45, 1.6), hot);
	} else if (is(kind, SNOWCAP)) {
#ifdef TREE
		made.colour = vivid(colour, 1.08) * 0.95, made.gloss = 0.0;  // a sheen would be a grey wedge down a whole fir
#else
		// Roof tiles and copings: dull, a little uneven, and snow stays on them.
		float worn = grain.x * 0.55 + grain.y * 0.45;
		float faded = grain.z;  // by the sun, in broad stripes down the roof
		made.colour = vivid(colour, 1.14 - 0.3 * faded) * (0.7 + 0.34 * worn + 0.24 * faded);
		made.height = 0.014 * worn;
#endif
		made.soft = 0.12;
	} else if (has_rind(piece)) {
		// Streaks and flecks run down it from the stalk.
		float streaks = grain.x * 0.6 + grain.y * 0.4;
		float flecks = smoothstep(0.7, 0.8, grain.z) * smoothstep(0.35, 0.6, grain.w);
		made.colour = vivid(colour, 1.08) * mix(vec3(0.80, 0.74, 0.66), vec3(1.13, 1.13, 1.1), streaks);
		made.colour = mix(made.colour, sqrt(made.colour) * vec3(0.95, 0.82, 0.6), 0.35 * flecks);
		made.height = 0.006 * streaks, made.soft = 0.12, made.gloss = 0.26, made.focus = 22.0, made.mirror = 0.14;
	} else if (is(kind, GLAZE)) {
		made.colour = vivid(colour, 1.2);
		made.gloss = 0.9, made.focus = 110.0, made.mirror = 0.28;
	}
	return made;
}
#endif
