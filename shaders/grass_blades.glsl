// The lawn: clumps that take the colour of the ground they stand on. Red tells one blade from the next.
#include "meadow.glsl"
#include "wind.glsl"
#ifdef VERTEX
// One point a tile: black soil or floor, grey short grass, darker still shorter, white where it gathers around things.
uniform sampler2D mask;
uniform vec2 mask_origin, mask_size;

// Winter's straw looks out in full tufts, large beside small, along a few long bands; between them the snow lies calm.
// Moves a clump to the tuft that it belongs to, and returns how tall that is.
float gather(inout Point point) {
	const float APART = 1.7;
	// Of the middles around it the nearest, or one would see the cells.
	vec2 cell = floor(point.root.xz / APART), heart = vec2(99), which = vec2(0);
	for (int i = 0; i < 9; ++i) {
		vec2 other = cell + vec2(i % 3 - 1, i / 3 - 1),
			 there = (other + vec2(random_of(other + 3.0), random_of(other + 11.0))) * APART;
		if (distance(there, point.root.xz) < distance(heart, point.root.xz)) heart = there, which = other;
	}
	float band = noise(heart * vec2(0.17, 0.36) + 5.0) * 0.8 + noise(heart * 0.9) * 0.2;
	float own = random_of(which + 29.0), tall = smoothstep(0.57, 0.72, band + 0.3 * (own - 0.5));
	vec2 way = heart - point.root.xz;
	float far = length(way);
	if (far > 0.62 || tall <= 0.0) return 0.0;
	way *= 0.8 - 0.45 * own;  // some stand close together, some loosely
	point.root.xz += way, point.at.xz += way;
	return 0.35 + 0.8 * tall * (0.4 + own) * (1.0 - 0.6 * far);
}

void place(inout Point point) {
	float chance = random_of(floor(point.root.xz * 37.0));
	float straw = 0.0;
	if (snow > 0.0) straw = gather(point);
	// No edge is a straight line: each clump looks a little beside itself. So grass leans over soil and paths, too.
	vec2 aside = vec2(chance, fract(chance * 57.0)) - 0.5;
	float grows = textureLod(mask, (point.root.xz + 0.42 * aside - mask_origin) / mask_size, 0.0).r;
	vec2 beside = point.root.xz + 0.9 * aside;
	float gathered = clamp(2.0 * textureLod(mask, (beside - mask_origin) / mask_size, 0.0).r - 1.0, 0.0, 1.0);
	point.at = point.root + (point.at - point.root) *
								(grows < 0.45 ? vec3(0.5) : 1.0 + vec3(0.2, 0.75, 0.2) * gathered * (1.0 - snow));
	float tall = point.at.y - point.root.y;
	point.sway = clamp(tall / mix(0.15, 0.24, point.colour.g), 0.0, 1.0);
	tall *= 1.0 - 0.35 * snow;
	point.at = vec3(point.at.x, point.root.y + tall, point.at.z);
	point.at.xz += breeze(point.root, point.at) * point.sway * point.sway * 0.11;
	if (snow > 0.0) {
		vec3 off = point.at - point.root;
		// Stalks as long as they like, which all lean the way the wind has pressed them.
		off.y = straw * (0.35 + 0.8 * point.colour.r) * 0.62 * (1.0 - exp(-5.5 * off.y));
		off.xz *= 0.26 / (0.18 + length(off.xz)) * mix(0.6, 1.3, 4.0 * off.y * off.y);
		off.xz += (vec2(0.9, 0.3) + 0.5 * vec2(chance, fract(chance * 7.0))) * off.y * off.y;
		point.at = point.root + off;
	}
	if (grows < (snow > 0.0 ? 0.45 : 0.25) || (snow > 0.0 && straw <= 0.0))
		point.at = vec3(point.root.x, -1.0, point.root.z);
	float own = point.colour.r;
	point.own.z = (1.0 - point.colour.g) * (0.6 + 0.8 * fract(chance * 23.0)) * (1.0 - snow);
	// Each clump has one colour, and some that of others a little way off.
	vec2 kin = point.root.xz + mix(0.5, 1.4, foliage_mix) * (vec2(chance, fract(chance * 91.0)) - 0.5);
	vec3 green = meadow(kin) * rolling(point.root.xz) * (0.9 + 0.2 * own);
	green = mix(green, vec3(0.48, 0.33, 0.16) * (0.7 + 0.5 * fract(chance * 13.0)), snow);
	point.colour = vec4(green, 1);
	point.own.x = summer * step(0.7, own) * smoothstep(0.2, 0.34, tall);  // of tall grass some has gone to seed
	point.own.y = mix(1.0, 0.75, smoothstep(0.8, 1.5, point.tall));
}
#else
vec4 shade(Piece piece) {
	float up = piece.sway;
	// Out of the lawn's own colour into a little more light; deep between tall blades there is less.
	vec3 colour = piece.colour.rgb * mix(TURF * piece.own.y, 1.12, up);
	colour *= 1.0 + piece.own.z * mix(-0.3, 0.38, up);  // low tufts stand out by their light alone
	colour = mix(colour, colour * vec3(1.1, 1.04, 0.82), up * up * 0.5 * (1.0 - night));
	colour = mix(colour, luminance(colour) * vec3(1.5, 0.98, 0.34), 0.6 * up * up * piece.own.x);
	colour *= 1.0 + long_shade * (1.0 - snow) * up * up * vec3(0.32, 0.18, 0.0);  // a low sun gilds the tips
	colour *= combed(piece.at.xz);
	colour = mix(colour, snow_white(), snow * 0.75 * smoothstep(0.3, 0.0, up));  // it stands in the snow
	colour = green_by_moon(green_in_rain(colour), piece.at.xz);
	// Lit like the ground, so that the lawn is one soft body; a little from behind, through the leaf.
	vec3 normal = normalize(mix(piece.normal, vec3(0, 1, 0), 0.8));
	vec3 light = light_at(piece.at, normal, 0.2);
	if (snow > 0.0) light = mix(light, light_on_snow(light, piece.at), 0.5 * snow);
	return vec4(hazed(colour * light, piece.at), 1);
}
#endif
