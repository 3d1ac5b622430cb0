// Trees, bushes and ivy. One model stands in many places: here each gets a shape, a tint and an outline of its own.
#ifdef TREE
const float leafy = 2.0;
#else
// 1, of buildings: broad leaves cover it; 2, for trees: needles too; 0: none of this; -1: herbs, which snow has pressed down;
// -2: what people take home in the evening.
uniform float leafy;
#endif

#ifdef TREE
// Where one is on a tuft of leaves, -1 to 1 both ways; its own chance, below 0: on none; half its width.
across vec4 tuft;
// How far face_the_eye() has moved it: patterns must not crawl over a crown while one walks by; how near the lower edge of
// the picture it stands.
across vec4 stands;
#endif

// In spring every fourth tree does. A quarter further along is one that does not.
bool blossoms(float tree) { return fract(tree * 13.7) < 0.27; }

// Numbers that the tufts of each tree have, and where all of them end.
const float FOR_EACH = 4.0 * float(TUFT_SIZES), TUFTS = 4.0 * FOR_EACH - 0.5;
int leaves_told(float opacity) { return int(opacity < TUFTS ? opacity / FOR_EACH : (255.0 - opacity) / 12.75 + 0.5); }

#ifdef VERTEX
// From 0 to 1, by its place: all that follows tells tree from tree by it, their greens, what they turn to, and who blossoms.
// Oaks keep to numbers that are deep green in summer, gold in autumn and never blossom; maples to light and red ones, and
// half of them blossom.
float tree_number(Point point, int leaves) {
	float chance = random_of(floor(point.root.xz * 5.0));
	bool blooms = leaves != BEARING;  // fruit trees do when their fruit comes
#ifdef TREE
	blooms = blooms && point.tall >= 1.2;  // bushes and saplings don't
#endif
	if (leaves == OF_OAK) return 0.022 + 0.05 * chance;
	if (leaves == OF_MAPLE) return blooms && chance < 0.54 ? 0.95 + 0.029 * chance : 0.911 + 0.036 * chance;
	return !blooms && blossoms(chance) ? fract(chance + 0.25) : chance;
}

// What hangs on a crown, blossoms too: told as plain pieces that sway.
bool bears_fruit(Point point) { return is(point.kind, PLAIN) && point.sway > 0.12; }

// A storm: crowns heave and toss as the gusts run through them, needles stream. Trunks give only a little.
void toss(inout Point point) {
	float gale = clamp(1.25 * (wind - 1.0), 0.0, 1.0), high = max(point.at.y - point.root.y, 0.0),
		  up = high / max(point.tall, 1.5);
	float front = gust(point.root.xz), beat = time * 2.3 + 0.9 * point.root.x + 1.7 * point.root.z;
	float bow = min(up * up, 1.0) * max(point.tall, 1.5) * (0.035 + 0.03 * front + 0.015 * sin(beat));
	float free = smoothstep(0.25, 0.6, up), wave = 2.9 * time - 1.5 * point.at.x - 0.8 * point.at.z + 0.7 * point.at.y;
	vec3 heave = vec3(0.10 * sin(wave), 0.13 * sin(wave + 1.4) - 0.08 * front, 0.07 * sin(0.8 * wave + 2.0)) * free *
				 (0.5 + front);
	if (is(point.kind, SNOWCAP)) {
		float tip = 10.0 * (1.0 - point.colour.a);
		heave = 0.35 * heave + tip * vec3(0.13 + 0.07 * sin(3.1 * wave), 0.05 * sin(2.3 * wave + 1.0), 0.04);
	}
	point.at += gale * (vec3(bow, 0.0, 0.2 * bow) + heave);
}

// Crowns swell and lean, each in its own way; trunks stay where they stand.
void grow(inout Point point) {
	if (wind > 1.0) toss(point);
	float free = smoothstep(0.9, 2.4, point.at.y - point.root.y);
	if (free <= 0.0) return;
	vec2 own_way = 2.7 * point.root.xz;
	vec3 p = point.at - point.root - (bears_fruit(point) ? 0.13 * point.normal : vec3(0));  // fruit stays round
	vec3 swell = vec3(sin(2.5 * p.z + 0.8 * p.y + own_way.x), sin(2.1 * p.x + own_way.y) * sin(2.1 * p.z + own_way.x),
		sin(2.5 * p.x + 0.8 * p.y + own_way.y));
	point.at += free * (is(point.kind, SNOWCAP) ? 0.1 : 0.26) * swell;
}

#ifdef TREE
// Whoever walks behind a tree is not lost: it makes way, as far as it must to be seen over. First it grows smaller, whole as
// it is; only what stands right before them leans toward the eye too. Returns how large it is left, and how far it leans.
vec2 bowed(Point tree, float tall, vec4 wanted) {
	if (wanted.w <= 0.0 || tall <= 0.0) return vec2(1, 0);
	float nearer = tree.root.z - wanted.z, aside = abs(tree.root.x - wanted.x);
	float much = smoothstep(0.3, 0.75, nearer) * smoothstep(2.9, 1.2, aside);
	float left = 0.78 * max(nearer, 0.0) / tall, size = clamp(left, 0.46, 1.0);
	return mix(vec2(1, 0), vec2(size, clamp(1.0 - left / size, 0.0, 0.75)), much);
}

// A fir lifts its boughs over a player who stands beside it: cut off on one side it would look broken. It does so over some
// steps, or it would jump.
void lift_boughs(inout Point point) {
	if (reveal_at.w <= 0.0) return;
	vec2 off = point.root.xz - reveal_at.xz;
	float lifted = smoothstep(2.6, 1.2, abs(off.x)) * smoothstep(-2.4, -0.8, off.y) * smoothstep(1.4, 0.3, off.y) *
				   smoothstep(1.8, 3.0, point.tall);
	point.at.y += 0.42 * lifted * max(point.root.y + point.tall - point.at.y, 0.0);
	point.at.xz = mix(point.at.xz, point.root.xz, 0.3 * lifted);
}

// 0 to 1: whether there are only trees where a tall one would hide the land.
float trees_behind(vec2 at) {
	return min(textureLod(woods, floor_place(at - vec2(0.0, 1.6)), 0.0).r,
		textureLod(woods, floor_place(at - vec2(0.0, 3.2)), 0.0).r);
}

// The game's camera looks steeply down: at the sides of its picture what stands upright would lean far outward, and trees
// below would show nothing but their crowns, and cover the ways behind them. So a tree is seen as from right before it, and
// low in the picture it is a little smaller where it stands before open land. In the depth of a wood all stay as they are:
// small ones would look like toys. Its foot stays in its place, and so does its shade.
void face_the_eye(inout Point point) {
	stands = vec4(0);
	if (reveal_at.w <= 0.0) return;  // other cameras show things as they are
	vec3 told = point.at, off = point.root - eye.xyz;
	vec4 foot = to_screen * vec4(point.root, 1);
	float low = smoothstep(0.0, 0.9, -foot.y / max(foot.w, 1.0)),
		  hides_land = smoothstep(1.6, 3.0, point.tall) * (1.0 - trees_behind(point.root.xz));
	float smaller = 1.0 - mix(0.06, 0.28, hides_land) * low;
	vec2 way = bowed(point, smaller * point.tall, reveal_at), aimed = bowed(point, smaller * point.tall, reveal_target);
	float down = max(way.y, aimed.y) - 0.27 * low;
	smaller *= min(way.x, aimed.x);
	if (is(point.kind, SNOWCAP))
		point.at.y += 0.2 * low * max(point.root.y + point.tall - point.at.y, 0.0);  // or boughs would hide the trunk
	float nearer = -dot(forward.xyz, vec3(0, 1, down)) / max(dot(off, forward.xyz), 4.0);  // for each tile up
	point.at = point.root + smaller * (point.at - point.root);
	point.grown *= smaller;
	point.at.xz += (point.at.y - point.root.y) * vec2(-0.7 * nearer * off.x, down);
	stands = vec4(point.at - told, smoothstep(0.35, 1.2, -foot.y / max(foot.w, 1.0)));
}

// Tufts of leaves are told as points, with an opacity of their own (PropModels::tuft): here they open toward the eye.
// So a crown ends in leaves on every side. Those that look down lie below the tree: its petals.
void unfold(inout Point point, float told) {
	float corner = mod(told, 4.0), size = (0.15 + 0.05 * mod(floor(told / 4.0), float(TUFT_SIZES))) * point.grown;
	tuft = vec4(
		corner > 1.5 ? 1.0 : -1.0, corner > 0.5 && corner < 2.5 ? 1.0 : -1.0, fract(point.sway * 255.0 * 0.381), size);
	if (point.normal.y < -0.99) {
		bool fallen = spring > 0.5 && blossoms(point.colour.a);
		point.at = fallen ? vec3(point.root.x + 4.0 * size * tuft.x, 0.02, point.root.z - 4.0 * size * tuft.y)
						  : vec3(0, -90, 0);
		point.normal = vec3(0, 1, 0);
		tuft.z = 2.0, tuft.w = 2.0 * size;
		return;
	}
	size *= smoothstep(0.75, 0.6, dot(point.normal.xz, normalize(forward.xz)));  // nobody sees those behind the crown
	vec3 right = normalize(cross(forward.xyz, vec3(0, 1, 0))), up = cross(right, forward.xyz);
	float lean = 0.9 * (tuft.z - 0.5);
	vec2 on = tuft.xy * cos(lean) + vec2(-tuft.y, tuft.x) * sin(lean);
	vec3 open = right * on.x + up * on.y;
	point.at += size * (open - 0.35 * forward.xyz);
	point.normal = normalize(point.normal + 0.45 * open);
}
#endif
#else
uniform sampler2D leafage;  // see models/leafage.h

// Ferns, weeds, reeds: they stand in the lawn, and take the light as it does.
bool in_the_lawn(Piece piece) { return is(piece.kind, GRASS) && piece.at.y < 1.2 && indoors < 0.5; }

#ifdef TREE
bool has_leaves(float kind) { return is(kind, FOLIAGE) || is(kind, SNOWCAP); }
#else
bool has_leaves(float kind) { return BUILDINGS && leafy > 0.5 && is(kind, FOLIAGE); }
#endif

// Of a wild tree in blossom all is, of a fruit tree what was told in another colour than green.
bool is_petal(Piece piece) {
	return is(piece.kind, FOLIAGE) && (piece.colour.r > piece.colour.g || (spring > 0.5 && blossoms(piece.colour.a)));
}

// How much light the leaf there takes, and how far out it hangs. Painted as the game looks at it, which never turns.
vec2 seen_at(Piece piece) {
#ifdef TREE
	piece.at -= stands.xyz;
#endif
	return vec2(piece.at.x, 0.69 * piece.at.z - 0.72 * piece.at.y);
}

// Of needles the opacity tells something else.
float tree_of(Piece piece) { return is(piece.kind, SNOWCAP) ? 0.37 : piece.colour.a; }

vec2 leaf_of(Piece piece) {
	vec2 at = seen_at(piece) / 2.2;
#ifdef TREE
	float finer = is_petal(piece) ? 1.6 : 1.0;
	at *= finer;
	if (tuft.z >= 0.0) at = vec2(tuft.x, -tuft.y) * tuft.w * 0.56 * (tuft.z > 1.5 ? 2.2 : finer) + 5.0 * tuft.z;
#endif
	vec4 both = texture(leafage, at + tree_of(piece) * vec2(7.3, 3.1));
	return is(piece.kind, SNOWCAP) ? both.ba : both.rg;
}

// Of a conifer's tier: 0 at the trunk, under the tier above, 1 at the tips of its boughs.
float out_on_bough(Piece piece) { return 10.0 * (1.0 - piece.colour.a); }

#ifdef TREE
// What has fallen from it: many small petals, thinning out from the trunk.
bool petal_lies(vec2 at, float out_there) {
	vec2 cell = floor(at * 9.0);
	float chance = random_of(cell + 3.0), turn = 40.0 * chance;
	vec2 way = fract(at * 9.0) - 0.5 - 0.5 * (vec2(random_of(cell + 5.0), random_of(cell + 12.0)) - 0.5);
	way = vec2(way.x * cos(turn) - way.y * sin(turn), way.x * sin(turn) + way.y * cos(turn));
	float many = 0.75 * smoothstep(1.0, 0.15, out_there) * (0.5 + noise(at * 1.7));
	return chance < many && length(way * vec2(1.0, 1.5)) < 0.2 + 0.1 * fract(31.0 * chance);
}
#endif

// Where the crown turns away from the eye it ends in leaves, not in a line. Its inside would be black.
void fray(Piece piece, vec2 leaf) {
#ifdef TREE
	if (tuft.z > 1.5) {
		if (!petal_lies(piece.at.xz, dot(tuft.xy, tuft.xy))) discard;
		return;
	}
	if (tuft.z >= 0.0) {
		if (leaf.y < 0.32 + 0.72 * dot(tuft.xy, tuft.xy)) discard;
		return;
	}
#endif
	float facing = dot(piece.normal, normalize(eye.xyz - piece.at));
	if (piece.behind || facing < (is(piece.kind, SNOWCAP) ? 0.3 : 0.5) * (1.08 - leaf.y)) discard;
#ifdef TREE
	if (is(piece.kind, SNOWCAP) && out_on_bough(piece) > 0.83 + 0.24 * leaf.y) discard;  // and boughs in needles
#endif
}

// Young leaves are yellow-green, each tree in its own week; those of summer full and deep.
vec3 year_of_leaves(Piece piece) {
	float tree = fract(piece.colour.a * 3.1);
	if (spring > 0.5) return mix(vec3(1.22, 1.16, 0.42), vec3(0.92, 1.12, 0.60), tree);
	vec3 full = mix(vec3(0.30, 0.52, 0.40), vec3(0.54, 0.76, 0.38), smoothstep(0.0, 0.5, tree));
	if (summer > 0.5) return mix(full, vec3(0.86, 0.92, 0.38), smoothstep(0.6, 1.0, tree));
	// In autumn a crown turns from its sunny side, bough by bough.
	float turned = 0.65 * noise(seen_at(piece) * 1.5 + 20.0 * piece.colour.a) + 0.35 * noise(seen_at(piece) * 5.0);
	return mix(vec3(1), mix(vec3(0.84, 0.56, 0.6), vec3(1.1, 1.36, 1.0), smoothstep(0.3, 0.7, turned)),
		smoothstep(0.6, 0.8, foliage_mix));
}

// Leaf by leaf; some trees white, some pink.
vec3 blossoming(vec3 leaves, Piece piece, vec2 leaf) {
	float tree = piece.colour.a, height = smoothstep(1.5, 2.1, piece.at.y);
	if (!is(piece.kind, FOLIAGE)) return leaves;
#ifdef TREE
	if (snow > 0.5) return vec3(0.27, 0.19, 0.12);  // what little is left of them
#endif
	leaves *= year_of_leaves(piece);
#ifdef TREE
	bool wild = spring > 0.5 && blossoms(tree);
	if (!is_petal(piece)) return leaves;
#else
	if (spring < 0.5 || !blossoms(tree)) return leaves;
#endif
	vec3 petal = mix(vec3(0.86, 0.50, 0.56), vec3(0.90, 0.80, 0.78),
		smoothstep(0.35, 0.75, fract(tree * 47.0) * 0.75 + 0.35 * leaf.x));
#ifdef TREE
	if (!wild) petal = piece.colour.rgb;
	// Clouds of it, rose in the shade; within them one sees dark boughs.
	if (tuft.z < 0.0) {
		float around = atan(piece.inner.z, piece.inner.x) * 1.114 + 1.3 * noise(piece.inner * 1.3);
		float bough = abs(fract(around) - 0.5) * length(piece.inner.xz) + 0.05 * smoothstep(0.7, 0.95, piece.normal.y);
		return mix(vec3(0.09, 0.045, 0.04), petal * vec3(0.9, 0.58, 0.72), smoothstep(0.01, 0.03, bough));
	}
	float lit = smoothstep(-0.25, 0.7, dot(piece.normal, vec3(-0.4, 0.85, 0.1)));
	return mix(petal * vec3(0.66, 0.40, 0.54), mix(petal, vec3(0.94, 0.86, 0.84), 0.35 * leaf.x),
			   tuft.z > 1.5 ? 0.8 : lit) *
		   0.85;
#endif
	return mix(leaves, petal * 0.8, height * smoothstep(0.22, 0.5, leaf.x));
}

// Crowns have a bright shoulder and a cool, deep side, and each of their boughs a little of the same.
vec3 crown_light(Piece piece, vec2 leaf) {
	float shoulder = smoothstep(-0.35, 0.9, dot(piece.normal, vec3(-0.5, 0.82, -0.1)));
	vec3 light = mix(vec3(0.42, 0.54, 0.60), vec3(1.2, 1.14, 0.92), shoulder) * (0.14 + 1.6 * leaf.x);
#ifdef TREE
	if (tuft.z > 1.5) return vec3(1);
	light *= mix(vec3(1), is(piece.kind, SNOWCAP) ? vec3(0.92, 0.96, 0.94) : vec3(0.68, 0.76, 0.84),
		stands.w);  // those in front frame the picture, calm; needles are dark as they are
	// Between the tufts one looks into the shade of the crown.
	if (is(piece.kind, FOLIAGE))
		light *= tuft.z < 0.0 ? 0.55 : (0.82 + 0.3 * tuft.z) * mix(0.66, 1.14, 0.5 + 0.5 * tuft.y);
#endif
	float bough = noise(seen_at(piece) * 1.7 + 9.0 * tree_of(piece));
	light *= mix(vec3(0.66, 0.75, 0.86), vec3(1.16, 1.11, 1.0), smoothstep(0.3, 0.65, bough));
	// Petals let the light through.
	if (is_petal(piece)) light = mix(light, vec3(1), 0.36);
	// Beside red woods the blue of needles would look like paint.
	return is(piece.kind, SNOWCAP) ? light * mix(vec3(1), vec3(1.3, 0.78, 0.36), smoothstep(0.6, 0.8, foliage_mix))
								   : light;
}

// By night a crown is of one tone: its season's, as far as eyes tell it below a cool sky; red woods are russet and umber.
// The moon draws a silver line along its far edge, and only lamps show more of its colour. "seen": how it would look as any
// other thing.
vec3 dusk_on_leaves(vec3 seen, Piece piece, vec3 colour, vec2 leaf) {
	float dark = smoothstep(0.15, 0.5, moonlight);
	// By day the sky's light finds its way between the leaves: below and inside they keep a deep colour of their own.
	vec3 plain = min(colour / max(luminance(colour), 0.001), 3.0), deep = vivid(plain, 1.5);
	deep.b = max(deep.b, deep.g - 0.5 * deep.r);
	float under = 1.0 - smoothstep(0.0, 0.95, dot(piece.normal, vec3(-0.45, 0.86, 0.2)));
	seen += deep * (0.008 + 0.015 * luminance(ambient.rgb)) * (0.35 + 0.9 * leaf.x) * under * (1.0 - dark);
	if (dark <= 0.0) return seen;
	float lamps = beside_lamps(piece.at);
	float shoulder = smoothstep(-0.5, 0.95, dot(piece.normal, vec3(-0.45, 0.86, 0.2)));
	vec3 own = mix(vec3(1), min(plain, 2.6), 0.82) * vec3(0.54, 0.92, 1.5);
	own.b = max(own.b, 0.98 * own.g - 0.4 * own.r);
	float red = smoothstep(-0.1, 0.25, (colour.r - colour.g) / max(colour.r, 0.001)) *
				smoothstep(0.6, 0.8, foliage_mix);  // blossoms stay pale
	vec3 russet = mix(vec3(1), min(plain, 2.6), 0.7) * vec3(0.94, 0.88, 0.96);
	russet.b = min(russet.b, 0.92 * russet.g);
	own = mix(own, russet, red);
	float bright = luminance(seen) * mix(0.4, 0.8 + 0.5 * wet, shoulder) * (1.0 - 0.2 * red) +
				   (0.0035 + 0.006 * wet * shoulder) * (0.3 + leaf.x);
	if (is(piece.kind, SNOWCAP)) bright = 1.3 * bright + 0.004 * shoulder * leaf.x;  // needles swallow most of it
	vec3 by_night = own * bright / luminance(own);
	float aslant = 1.0 - dot(piece.normal, normalize(eye.xyz - piece.at)),
		  to_moon = dot(piece.normal, vec3(-0.4, 0.75, -0.53));
	float edge = smoothstep(0.55, 1.05, aslant) * smoothstep(0.0, 0.7, to_moon);
	vec3 silver = mix(vec3(0.03, 0.056, 0.068), vec3(0.03, 0.034, 0.038), red) * moonlight * edge * (0.2 + leaf.x);
	vec3 embers = vivid(plain, 1.3) * vec3(1.0, 0.62, 0.3) * mix(0.02, 0.16, red) * lamps * (0.3 + leaf.x);
	return mix(by_night + silver, seen + embers, 0.85 * lamps * dark + 1.0 - dark);
}

#ifdef TREE
// The night's air lies blue between the trunks: before it each crown stands out from the one behind.
vec3 between_rows(vec3 seen, Piece piece) {
	vec3 at = piece.at;
	float deep = moonlight * textureLod(woods, floor_place(at.xz), 0.0).r * smoothstep(1.9, 0.3, at.y) *
				 (1.0 - beside_lamps(at));
	// Trunks are dark before it.
	return mix(seen, vec3(0.010, 0.019, 0.026), (is(piece.kind, WOOD) ? 0.3 : 0.7) * deep);
}

// Bark is a greyish brown in any light. Evening sun and the blue of shade would both make it raw red.
void dull_bark(inout vec3 colour, inout vec3 light) {
	colour = mix(colour, luminance(colour) * vec3(1.12, 0.99, 0.84), 0.72);
	light = mix(light, luminance(light) * vec3(1.04, 1.0, 0.9), 0.75);
}
#endif

// It lies on the tips of branches, and none gets to what others hang over.
float snow_on_leaves(Piece piece, vec2 leaf) {
	return 0.42 * leaf.x + 0.45 * smoothstep(0.03, 0.12, luminance(piece.colour.rgb)) - 0.6;
}

#ifdef TREE
// Each tier of a conifer carries a cushion, blue where the next hangs over it, and the tips of its boughs look out below.
// On bare boughs it lies where their model has it, and against trunks it has drifted. Returns how much of it covers.
float snow_on_tree(Piece piece, vec2 leaf, inout vec3 colour) {
	if (snow <= 0.0) return 0.0;
	vec3 flakes = snow_white();
	float covered = 0.0;
	if (is(piece.kind, SNOWCAP)) {
		float far_out = out_on_bough(piece);
		colour = mix(colour, 0.4 * flakes, 0.3 * snow);  // frost
		covered = smoothstep(0.82, 0.68, far_out + 0.3 * (noise(seen_at(piece) * 3.1) - 0.5) - 0.08 * leaf.x);
		flakes *= mix(vec3(0.5, 0.62, 0.8), vec3(1), smoothstep(0.1, 0.55, far_out));
	} else if (is(piece.kind, PLAIN)) {
		covered = step(0.9, luminance(piece.colour.rgb));
	} else if (is(piece.kind, WOOD)) {
		covered = smoothstep(0.12, 0.03, piece.at.y + 0.12 * (noise(piece.at.xz * 5.0 + piece.at.y) - 0.5));
	}
	covered *= snow;
	colour = mix(colour, flakes, covered);
	return covered;
}
#endif
#endif
