// Trees, bushes and ivy. One model stands in many places: here each gets a shape, a tint and an outline of its own.
#ifdef TREE
const float leafy = 2.0;
#else
uniform float leafy;  // 1: broad leaves cover it; 2, for trees: needles too; 0: none of this; -1: herbs, which snow has pressed down
#endif

// In spring every fourth tree does. A quarter further along is one that does not.
bool blossoms(float tree) { return fract(tree * 13.7) < 0.27; }

#ifdef VERTEX
// Crowns swell and lean, each in its own way; trunks stay where they stand.
void grow(inout Point point) {
	if (wind > 1.0) {  // it bends them like bows, from the foot up
		float high = max(point.at.y - point.root.y, 0.0), rocks = 0.8 + 0.2 * sin(1.7 * time + point.root.x + 2.0 * point.root.z);
		float far = (wind - 1.0) * rocks * 0.15 * high * high / (1.0 + 0.12 * high);
		point.at += vec3(far, -0.2 * far, 0.2 * far);
	}
	float free = smoothstep(0.9, 2.4, point.at.y - point.root.y);
	if (free <= 0.0) return;
	vec2 own_way = 2.7 * point.root.xz;
	vec3 p = point.at - point.root;
	vec3 swell = vec3(sin(2.5 * p.z + 0.8 * p.y + own_way.x), sin(2.1 * p.x + own_way.y) * sin(2.1 * p.z + own_way.x), sin(2.5 * p.x + 0.8 * p.y + own_way.y));
	point.at += free * (is(point.kind, SNOWCAP) ? 0.1 : 0.26) * swell;
}
#else
uniform sampler2D leafage;  // see world/leafage.h

// Ferns, weeds, reeds: they stand in the lawn, and take the light as it does.
bool in_the_lawn(Piece piece) { return is(piece.kind, GRASS) && piece.at.y < 1.2 && indoors < 0.5; }

bool has_leaves(float kind) { return (leafy > 0.5 && is(kind, FOLIAGE)) || (leafy > 1.5 && is(kind, SNOWCAP)); }

// How much light the leaf there takes, and how far out it hangs. Painted as the game looks at it, which never turns.
vec2 seen_at(Piece piece) { return vec2(piece.at.x, 0.69 * piece.at.z - 0.72 * piece.at.y); }

// Of needles the opacity tells something else.
float tree_of(Piece piece) { return is(piece.kind, SNOWCAP) ? 0.37 : piece.colour.a; }

vec2 leaf_of(Piece piece) {
	vec4 both = texture(leafage, seen_at(piece) / 2.2 + tree_of(piece) * vec2(7.3, 3.1));
	return is(piece.kind, SNOWCAP) ? both.ba : both.rg;
}

// Of a conifer's tier: 0 at the trunk, under the tier above, 1 at the tips of its boughs.
float out_on_bough(Piece piece) { return 10.0 * (1.0 - piece.colour.a); }

// Where the crown turns away from the eye it ends in leaves, not in a line. Its inside would be black.
void fray(Piece piece, vec2 leaf) {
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
	if (summer > 0.5) return mix(mix(vec3(0.30, 0.52, 0.40), vec3(0.54, 0.76, 0.38), smoothstep(0.0, 0.5, tree)), vec3(0.86, 0.92, 0.38), smoothstep(0.6, 1.0, tree));
	// In autumn a crown turns from its sunny side, bough by bough.
	float turned = 0.65 * noise(seen_at(piece) * 1.5 + 20.0 * piece.colour.a) + 0.35 * noise(seen_at(piece) * 5.0);
	return mix(vec3(1), mix(vec3(0.84, 0.56, 0.6), vec3(1.1, 1.36, 1.0), smoothstep(0.3, 0.7, turned)), smoothstep(0.6, 0.8, foliage_mix));
}

// Leaf by leaf; some trees white, some pink.
vec3 blossoming(vec3 leaves, Piece piece, vec2 leaf) {
	float tree = piece.colour.a, height = smoothstep(1.5, 2.1, piece.at.y);
	if (!is(piece.kind, FOLIAGE)) return leaves;
#ifdef TREE
	if (snow > 0.5) return vec3(0.27, 0.19, 0.12);  // what little is left of them
#endif
	leaves *= year_of_leaves(piece);
	if (spring < 0.5 || !blossoms(tree)) return leaves;
	vec3 petal = mix(vec3(0.86, 0.50, 0.56), vec3(0.90, 0.80, 0.78), smoothstep(0.35, 0.75, fract(tree * 5.3) * 0.75 + 0.35 * leaf.x));
	return mix(leaves, petal * 0.8, height * smoothstep(0.22, 0.5, leaf.x));
}

// Crowns have a bright shoulder and a cool, deep side, and each of their boughs a little of the same.
vec3 crown_light(Piece piece, vec2 leaf) {
	float shoulder = smoothstep(-0.35, 0.9, dot(piece.normal, vec3(-0.5, 0.82, -0.1)));
	vec3 light = mix(vec3(0.42, 0.54, 0.60), vec3(1.2, 1.14, 0.92), shoulder) * (0.14 + 1.6 * leaf.x);
	float bough = noise(vec2(piece.at.x, 0.69 * piece.at.z - 0.72 * piece.at.y) * 1.7 + 9.0 * tree_of(piece));
	light *= mix(vec3(0.66, 0.75, 0.86), vec3(1.16, 1.11, 1.0), smoothstep(0.3, 0.65, bough));
	// Petals let the light through.
	if (spring > 0.5 && is(piece.kind, FOLIAGE) && blossoms(piece.colour.a)) light = mix(light, vec3(1), 0.5);
	// Beside red woods the blue of needles would look like paint.
	return is(piece.kind, SNOWCAP) ? light * mix(vec3(1), vec3(1.3, 0.78, 0.36), smoothstep(0.6, 0.8, foliage_mix)) : light;
}

// At night the moon silvers the shoulders, so that trees stand out from the dark between them. Below and in the rain they
// keep a deep colour of their own.
vec3 dusk_on_leaves(Piece piece, vec3 colour, vec2 leaf) {
	float shoulder = smoothstep(0.0, 0.95, dot(piece.normal, vec3(-0.45, 0.86, 0.2)));
	vec3 deep = vivid(min(colour / max(luminance(colour), 0.001), 3.0), 1.5);
	deep.b = max(deep.b, deep.g - 0.5 * deep.r);  // greens turn blue in the dark
	float most = 0.008 + 0.015 * luminance(ambient.rgb);
	return vec3(0.026, 0.039, 0.058) * moonlight * (1.0 - 0.7 * wet) * shoulder * leaf.x + deep * most * (0.35 + 0.9 * leaf.x) * (1.0 - shoulder);
}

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
