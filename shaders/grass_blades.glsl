// The lawn: white clumps that take the colour of the ground they stand on.
#include "meadow.glsl"
#include "wind.glsl"
#ifdef VERTEX
uniform sampler2D mask;      // one point a tile: black soil or floor, grey short grass, darker still shorter, white where it gathers around things
uniform vec2 mask_origin, mask_size;

void place(inout Point point) {
	float chance = random_of(floor(point.root.xz * 37.0));
	float grows = textureLod(mask, (point.root.xz - mask_origin) / mask_size, 0.0).r;
	// Its edge is no square: each clump looks a little beside itself.
	vec2 beside = point.root.xz + 0.9 * (vec2(chance, fract(chance * 57.0)) - 0.5);
	float gathered = clamp(2.0 * textureLod(mask, (beside - mask_origin) / mask_size, 0.0).r - 1.0, 0.0, 1.0);
	point.at = point.root + (point.at - point.root) * (grows < 0.45 ? 0.5 : 1.0 + 0.75 * gathered * (1.0 - snow));
	float tall = point.at.y - point.root.y;
	point.sway = clamp(tall / 0.22, 0.0, 1.0);
	tall *= 1.0 - 0.35 * snow;
	point.at = vec3(point.at.x, point.root.y + tall, point.at.z);
	point.at.xz += breeze(point.root, point.at) * point.sway * point.sway * 0.11;
	// Of winter's straw tall tufts look out in families, and nothing between them.
	float family = smoothstep(0.64, 0.665, noise(point.root.xz * 0.42 + 5.0) * 0.85 + noise(point.root.xz * 1.7) * 0.15);
	if (snow > 0.0) {
		vec3 off = point.at - point.root;
		// Thin stalks that lean apart, of one size however tall the lawn was.
		off.y = 0.5 * (1.0 - exp(-5.5 * off.y));
		off.xz *= 0.3 / (0.18 + length(off.xz)) * mix(0.3, 1.0, 4.0 * off.y * off.y);
		point.at = point.root + off;
	}
	if (grows < (snow > 0.0 ? 0.45 : 0.25) || (snow > 0.0 && chance > 0.85 * family)) point.at = vec3(point.root.x, -1.0, point.root.z);
	vec3 green = meadow(point.root.xz) * (0.86 + 0.3 * chance);
	green = mix(green, vec3(0.48, 0.33, 0.16) * (0.7 + 0.5 * fract(chance * 13.0)), snow);
	point.colour = vec4(green, 1);
	point.own.x = summer * step(0.5, fract(chance * 31.0)) * smoothstep(0.2, 0.34, tall);  // tall grass has gone to seed
}
#else
vec4 shade(Piece piece) {
	float up = piece.sway;
	vec3 colour = piece.colour.rgb * mix(0.5, 1.14, up);
	colour = mix(colour, colour * vec3(1.15, 1.08, 0.75), up * up * 0.5 * (1.0 - night));
	colour = mix(colour, vec3(0.40, 0.36, 0.09), 0.55 * piece.own.x);
	colour *= 1.0 + long_shade * (1.0 - snow) * up * up * vec3(0.5, 0.28, 0.0);  // a low sun gilds the tips
	colour *= combed(piece.at.xz);
	colour = mix(colour, snow_white(), snow * 0.75 * smoothstep(0.3, 0.0, up));  // it stands in the snow
	colour = green_in_rain(colour);
	// Lit like the ground, so that the lawn is one soft body; a little from behind, through the leaf.
	vec3 normal = normalize(mix(piece.normal, vec3(0, 1, 0), 0.8));
	vec3 light = light_at(piece.at, normal, 0.2);
	if (snow > 0.0) light = mix(light, light_on_snow(light, piece.at.xz), 0.5 * snow);
	return vec4(hazed(colour * light, piece.at), 1);
}
#endif
