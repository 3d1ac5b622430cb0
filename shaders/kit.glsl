// Everything that the mesh kit builds. The thing's own four numbers: tint, then flash.
#include "wind.glsl"
#ifdef VERTEX
void place(inout Point point) { point.at.xz += breeze(point.root, point.at) * point.sway * 0.11; }
#else
const float PLAIN = 0.0, WOOD = 1.0, PLASTER = 2.0, FOLIAGE = 3.0, STONE = 4.0, METAL = 5.0, CLOTH = 6.0, GLOW = 7.0,
			GRASS = 8.0, GLASS = 9.0, SNOWCAP = 10.0, GLAZE = 11.0;

float is(float kind, float wanted) { return abs(kind - wanted) < 0.5 ? 1.0 : 0.0; }

// Light and dark by hand: boards have grain, plaster and stone have patches.
float texture_of(Piece piece) {
	vec3 p = piece.inner;
	vec2 flat_place = abs(piece.normal.y) > 0.6 ? p.xz : vec2(p.x + p.z, p.y);
	if (is(piece.kind, WOOD) > 0.5) return 0.9 + 0.2 * noise(flat_place * vec2(26.0, 2.5));
	if (is(piece.kind, STONE) > 0.5) return 0.86 + 0.28 * noise(flat_place * 7.0) * noise(flat_place * 2.3 + 5.0);
	if (is(piece.kind, PLASTER) > 0.5) return 0.95 + 0.1 * noise(flat_place * 4.0);
	if (is(piece.kind, FOLIAGE) + is(piece.kind, GRASS) > 0.5) return 0.9 + 0.2 * noise(flat_place * 11.0);
	return 1.0;
}

#ifdef REVEAL
// 1 on the way from the eye to a point that must be seen, 0 beside and behind it.
float hides(vec3 at, vec4 wanted, float radius) {
	if (wanted.w <= 0.0) return 0.0;
	vec3 way = wanted.xyz - eye.xyz;
	float along = dot(at - eye.xyz, way) / dot(way, way);
	float beside = length(at - eye.xyz - way * along);
	return (1.0 - smoothstep(radius * 0.55, radius, beside)) * smoothstep(1.0, 0.975, along);
}

// A fine, even screen of holes: nothing needs to be sorted, and shadows stay whole.
void reveal(vec3 at) {
	float hidden = max(hides(at, reveal_at, 2.1), hides(at, reveal_target, 1.2));
	if (hidden <= 0.0) return;
	vec2 point = mod(floor(gl_FragCoord.xy), 4.0);
	float order = mod(point.x * 5.0 + point.y * 7.0 + mod(point.x + point.y, 2.0) * 8.0, 16.0) / 16.0;
	if (order + 0.03 < hidden * 0.8) discard;
}
#endif

vec4 shade(Piece piece) {
#ifdef REVEAL
	reveal(piece.at);
#endif
	float kind = piece.kind;
	vec3 colour = piece.colour.rgb * texture_of(piece);
	float leafy = is(kind, FOLIAGE), grassy = is(kind, GRASS), soft = is(kind, CLOTH);
	float shiny = is(kind, METAL) + is(kind, GLASS) + is(kind, GLAZE);
	colour = mix(colour, foliage_color.rgb * (0.4 + 1.5 * luminance(colour)), leafy * foliage_mix);
	float top = smoothstep(0.35, 0.75, piece.normal.y);
	colour = mix(colour, vec3(0.82, 0.87, 0.95), snow * top * (1.0 - is(kind, GLOW)) * (1.0 - 0.6 * soft));
	colour *= piece.own.rgb;

	vec3 to_eye = normalize(eye.xyz - piece.at);
	vec3 light = light_at(piece.at, piece.normal, 0.25 * soft + 0.35 * max(leafy, grassy));
	// Corners near the ground get less of the sky.
	light *= mix(0.72, 1.0, smoothstep(-0.1, 0.45, piece.at.y));
	vec3 result = colour * light;

	vec3 between = normalize(to_eye + to_sun.xyz);
	float gloss = pow(max(dot(piece.normal, between), 0.0), mix(24.0, 90.0, is(kind, GLAZE)));
	result += sun.rgb * gloss * (0.04 + 0.5 * shiny) * smoothstep(0.0, 0.2, dot(piece.normal, to_sun.xyz));
	float edge = pow(1.0 - abs(dot(piece.normal, to_eye)), 3.0);
	result += rim_color.rgb * (colour + 0.05) * edge * (0.3 + 0.7 * max(piece.normal.y, 0.0)) * 0.3 * (sun.r + sun.g);
	result += piece.colour.rgb * is(kind, GLOW) * (0.25 + 2.6 * lamp_glow);
	result = mix(result, vec3(1.6), piece.own.a);
	return vec4(hazed(result, piece.at), piece.colour.a);
}
#endif
