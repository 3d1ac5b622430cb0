// Wild flowers in the lawn: white heads that take the colours of the season, drift by drift. Winter has none.
#include "meadow.glsl"
#include "wind.glsl"
const float HEART = 11.0, LEAF = 3.0;  // the kinds of what petals grow around, and of stems with their leaves
#ifdef VERTEX
uniform sampler2D mask;  // as for the blades: one point a tile, black soil or floor
uniform vec2 mask_origin, mask_size;

struct Bloom {
	vec3 petals, heart;
};

// Each drift is of one family, with a few white ones lost in it: many colours at once would leave the eye no rest.
Bloom bloom_of(float family) {
	vec3 yolk = vec3(0.85, 0.50, 0.03), white = vec3(0.90, 0.90, 0.84);
	if (spring > 0.5) {
		if (family < 0.42) return Bloom(white, yolk);
		if (family < 0.58) return Bloom(vec3(0.88, 0.46, 0.56), vec3(0.95, 0.80, 0.60));
		return Bloom(vec3(0.90, 0.66, 0.14), vec3(0.80, 0.36, 0.02));
	}
	if (summer > 0.5) {
		if (family < 0.42) return Bloom(vec3(0.70, 0.085, 0.045), vec3(0.05, 0.02, 0.03));
		if (family < 0.58) return Bloom(white, yolk);
		return Bloom(vec3(0.17, 0.24, 0.66), vec3(0.16, 0.07, 0.36));
	}
	if (family < 0.5) return Bloom(vec3(0.42, 0.20, 0.58), yolk);  // browsers refuse structures behind a "?"
	return Bloom(vec3(0.70, 0.24, 0.04), vec3(0.25, 0.08, 0.02));
}

void place(inout Point point) {
	float grows = textureLod(mask, (point.root.xz - mask_origin) / mask_size, 0.0).r;
	float chance = random_of(floor(point.root.xz * 41.0) + floor(point.sway * 5.0 + 0.5));
	bool fall = foliage_mix > 0.7, out_now = snow < 0.05 && (!fall || chance < 0.35);
	float family = noise(point.root.xz * 0.07 + 90.0) + 0.07 * (chance - 0.5);
	Bloom bloom = bloom_of(!fall && fract(chance * 31.0) < 0.1 ? 0.5 - 0.15 * spring : family);
	point.colour =
		vec4((abs(point.kind - HEART) < 0.5 ? bloom.heart : bloom.petals) * (0.88 + 0.2 * fract(chance * 17.0)), 1);
	if (abs(point.kind - LEAF) < 0.5)
		point.colour = vec4(meadow(point.root.xz) * vec3(0.8, 1.05, 0.75) * (0.9 + 0.3 * chance), 1);
	point.at.xz += breeze(point.root, point.at) * 0.25 * max(point.at.y - point.root.y, 0.0);
	if (grows < 0.45 || !out_now) point.at = vec3(point.root.x, -1.0, point.root.z);
}
#else
vec4 shade(Piece piece) {
	vec3 normal = normalize(mix(piece.normal, vec3(0, 1, 0), 0.7));
	vec3 light = light_at(piece.at, normal, 0.3);
	// Under grey clouds white is a quiet silver, and the others stand out against it.
	float day = wet * (1.0 - night),
		  white = smoothstep(0.4, 0.75, min(piece.colour.r, min(piece.colour.g, piece.colour.b)));
	vec3 colour = piece.colour.rgb * mix(vec3(1.0 - 0.15 * wet), vec3(0.62, 0.68, 0.72), white * day);
	return vec4(hazed(colour * light, piece.at), 1);
}
#endif
