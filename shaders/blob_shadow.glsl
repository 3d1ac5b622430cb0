// What a person keeps off the ground all around: darkest under the shoes, and where no sun shines a breath of shade below the
// whole body. The shape that the sun throws is in its shadow map. Told as a flat piece of 0.95 by 0.8, which grows to hold
// it. All people share it, in one drawing call.
#include "foot_shade.glsl"
uniform float opacity;  // under the shoes

#ifdef VERTEX
void place(inout Point point) {
	vec2 corner = point.at.xz - point.root.xz;
	point.own = vec4(point.root.xz, length(corner) / 0.621, point.root.y);  // 1 for a person as told
	point.at.xz = point.root.xz + 2.4 * corner;
	point.at = over_grass(point.at, 0.26);
}
#else
vec4 shade(Piece piece) {
	vec2 at = (on_ground(piece.at, piece.own.w) - piece.own.xy) / piece.own.z;
	float off = length(at);
	float contact = opacity * smoothstep(1.0, 0.35, off / 0.45) + (0.3 + 0.35 * sky_share()) * smoothstep(0.34, 0.06, off);
	float sky = 0.8 * sky_share() * smoothstep(mix(0.86, 0.98, night), 0.08, length((at - vec2(0.0, 0.03)) * vec2(1.0, 1.2)));
	return vec4(in_shade(), 1.0 - (1.0 - contact) * (1.0 - sky));
}
#endif
