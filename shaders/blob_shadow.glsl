// What a person keeps off the ground all around: darkest under the shoes, and where no sun shines a breath of shade below the
// whole body. The shape that the sun throws is in its shadow map. Told as a flat piece of 0.95 by 0.8, which grows to hold
// it. All people share it, in one drawing call.
#include "foot_shade.glsl"
uniform float opacity;  // under the shoes

#ifdef VERTEX
void place(inout Point point) {
	vec2 corner = point.at.xz - point.root.xz;
	point.own = vec4(point.root.xz, length(corner) / 0.621, point.root.y);  // 1 for a person as told
	point.at.xz = point.root.xz + mix(2.4, 4.2, smoothstep(0.0, 0.3, night)) * corner;
	point.at = over_grass(point.at, 0.26);
}
#else
float lamps_at(vec2 place) {
	vec2 near = textureLod(floor_light, place, 0.0).rg;
	return near.r * (1.0 - lamps_out) * lamps_lit() + near.g * max(lamp_glow, 0.8 * smoothstep(0.02, 0.4, night));
}

// Beside a lamp or a fire a long soft shadow lies behind everybody: "at" from the feet.
float behind_him(vec2 feet, vec2 at) {
	if (indoors > 0.5 || night <= 0.0) return 0.0;
	vec2 place = floor_place(feet), pace = 0.8 * floor_area.zw;
	vec2 brighter = vec2(lamps_at(place + vec2(pace.x, 0)) - lamps_at(place - vec2(pace.x, 0)),
		lamps_at(place + vec2(0, pace.y)) - lamps_at(place - vec2(0, pace.y)));
	float steep = length(brighter);
	if (steep < 0.004) return 0.0;
	vec2 away = -brighter / steep;
	float along = dot(at, away), aside = abs(at.x * away.y - at.y * away.x), wide = 0.3 + 0.16 * along;
	return smoothstep(0.004, 0.06, steep) * smoothstep(wide, 0.35 * wide, aside) * smoothstep(-0.1, 0.12, along) *
		   smoothstep(1.9, 0.2, along);
}

vec4 shade(Piece piece) {
	vec2 at = (on_ground(piece.at, piece.own.w) - piece.own.xy) / piece.own.z;
	float off = length(at);
	float contact =
		opacity * smoothstep(1.0, 0.35, off / 0.45) + (0.3 + 0.35 * sky_share()) * smoothstep(0.34, 0.06, off);
	float sky =
		0.8 * sky_share() * smoothstep(mix(0.86, 0.98, night), 0.08, length((at - vec2(0.0, 0.03)) * vec2(1.0, 1.2)));
	return vec4(in_shade(), 1.0 - (1.0 - contact) * (1.0 - sky) * (1.0 - 0.72 * behind_him(piece.own.xy, at)));
}
#endif
