// The shade of a creature on the ground, on a flat piece that is scaled to half its width and half its length and whose
// normals point ahead: darkest right below, then the body, an egg, as the sun throws it. All creatures share it, in one
// drawing call. Own numbers: how high the middle of the body is over the ground, half its height, how dark it is below;
// 1 for things, which throw their shadow themselves: the first tells how high it may lie over the grass.
#include "foot_shade.glsl"
#ifdef VERTEX
void place(inout Point point) {
	vec2 ahead = normalize(point.normal.xz), right = vec2(ahead.y, -ahead.x), corner = point.at.xz - point.root.xz;
	vec2 local = vec2(dot(corner, right), dot(corner, ahead)), size = abs(local);
	// It grows to hold what the sun throws.
	bool thing = point.own.w > 0.5;
	vec2 thrown = thing ? vec2(0) : -to_sun.xz / max(to_sun.y, 0.35);
	float reach = max(size.x, size.y) * (thing ? 1.0 : 1.6) + length(thrown) * (0.5 * point.own.x + point.own.y) +
				  (thing ? 0.4 : 0.0);
	local = sign(local) * reach;
	point.at.xz = point.root.xz + 0.5 * thrown * point.own.x + right * local.x + ahead * local.y;
	point.colour = vec4(point.own.xyz, point.root.y);
	// Who swims is drawn before his shade, which must not come nearer than he.
	point.at = over_grass(point.at, thing ? point.colour.x : point.root.y < -0.05 ? 0.0 : 0.26);
	point.own = vec4(point.root.xz, size);
}
#else
vec4 shade(Piece piece) {
	vec2 ground = on_ground(piece.at, piece.colour.w);
	vec2 ahead = normalize(piece.normal.xz), right = vec2(ahead.y, -ahead.x), from = ground - piece.own.xy;
	vec2 at = vec2(dot(from, right), dot(from, ahead)), size = piece.own.zw;
	float middle = piece.colour.x, off = length(at / size);
	if (piece.colour.y <= 0.0) {  // a thing hides what lies below it: its shade begins at its foot
		float round = 0.62 * min(size.x, size.y),
			  beyond = length(max(abs(at) - max(0.84 * size - round, 0.0), 0.0)) - round, clouded = sky_share();
		float near = smoothstep(0.34 - 0.06 * clouded, -0.12 * clouded, beyond);
		return vec4(0.0, 0.001, 0.004, near * near * piece.colour.z * (1.0 + 2.2 * clouded));
	}
	float contact = piece.colour.z * (1.0 - smoothstep(0.2, 1.0, off));
	float sky = 2.0 * piece.colour.z * sky_share() * smoothstep(mix(1.3, 1.6, night), 0.3, off);

	// How near the way to the sun passes by the middle of the egg.
	vec3 sunward = vec3(to_sun.x, max(to_sun.y, 0.35), to_sun.z);
	vec3 egg = vec3(size.x * 0.8, piece.colour.y, size.y * 0.8);
	vec3 way = normalize(vec3(dot(sunward.xz, right), sunward.y, dot(sunward.xz, ahead)) / egg);
	vec3 start = vec3(at.x, -middle, at.y) / egg;
	float shape = smoothstep(1.08, 0.78, length(start - way * dot(start, way)));
	// Legs join it to the feet: it begins below the animal, not beside it.
	vec2 thrown = -sunward.xz / sunward.y * middle;
	float along = clamp(dot(from, thrown) / max(dot(thrown, thrown), 0.0001), 0.0, 1.0);
	vec2 beside = from - thrown * along;
	float legs = length(vec2(dot(beside, right), dot(beside, ahead)) / size) / mix(0.6, 0.85, along);
	if (middle < 3.0 * piece.colour.y) shape = max(shape, smoothstep(1.1, 0.6, legs));  // what flies has none below it
	return vec4(in_shade(), 1.0 - (1.0 - contact) * (1.0 - sky) *
									  (1.0 - thrown_shade(piece.colour.w < -0.05 ? 0.3 * shape : shape, ground)));
}
#endif
