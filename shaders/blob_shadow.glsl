// The shade of a person, on a flat piece of 0.95 by 0.8 that grows to hold it: darkest under the shoes, then body and
// head as the sun throws them. All people share it, in one drawing call.
#include "foot_shade.glsl"
uniform float opacity;  // under the shoes

#ifdef VERTEX
void place(inout Point point) {
	vec2 corner = point.at.xz - point.root.xz;
	float size = length(corner) / 0.621;  // 1 for a person as told
	vec2 thrown = -to_sun.xz / max(to_sun.y, 0.35) * size;
	point.at.xz = point.root.xz + thrown * 0.55 + corner / 0.4 * (0.85 + 0.6 * length(thrown) / size);
	point.own = vec4(point.root.xz, size, point.root.y);
	point.at = over_grass(point.at, 0.26);
}
#else
vec4 shade(Piece piece) {
	vec2 ground = on_ground(piece.at, piece.own.w), at = (ground - piece.own.xy) / piece.own.z;
	float off = length(at);
	float contact = opacity * smoothstep(1.0, 0.35, off / 0.45) + (0.3 + 0.35 * sky_share()) * smoothstep(0.34, 0.06, off);
	float sky = 0.5 * sky_share() * smoothstep(mix(0.66, 0.92, night), 0.1, length((at - vec2(0.0, 0.04)) * vec2(1.0, 1.25)));

	vec2 thrown = -to_sun.xz / max(to_sun.y, 0.35);
	float far = max(length(thrown), 0.001);
	vec2 way = thrown / far, along = vec2(dot(at, way), dot(at, vec2(-way.y, way.x)));
	float body = length(vec2((along.x - clamp(along.x, 0.0, 0.8 * far)) * to_sun.y, along.y)) / 0.24;
	float head = length(vec2((along.x - 1.15 * far) * to_sun.y, along.y)) / 0.44;
	float shape = max(smoothstep(1.15, 0.7, body), smoothstep(1.1, 0.82, head));
	return vec4(in_shade(), 1.0 - (1.0 - contact) * (1.0 - sky) * (1.0 - thrown_shade(shape, ground)));
}
#endif
