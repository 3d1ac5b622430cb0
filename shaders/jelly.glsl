// A jellyfish. One looks into its bell: a pale clover lies in there, fine canals run to the rim, and the rim is what
// shines most. Its frill and its arms, which trail far below it, fade in the water. The parts tell themselves by their
// sway (draw_moon_jelly): 0 the bell, then the frill, from a half on the arms.
const float SURFACE = -0.1;  // of the water

#ifdef VERTEX
void place(inout Point point) {
	float down = max(point.root.y - point.at.y, 0.0) / max(point.grown, 0.01), far = down / 0.3;
	if (point.sway > 0.5) {
		float own = 3.0 * point.root.x + 2.0 * point.root.z;
		vec2 drift = vec2(sin(1.1 * time + 3.6 * far + own), cos(0.9 * time + 3.1 * far + own));
		point.at += point.grown * far * far * vec3(0.09 * drift.x, -0.75, 0.09 * drift.y);
	}
	point.own = vec4(point.root, point.grown);
}
#else
// Where a look that enters the bell meets the smaller one within: how much of the clover is there.
float clover(vec3 from, vec3 way) {
	const vec3 WITHIN = vec3(0.185, 0.165, 0.185);
	from /= WITHIN, way /= WITHIN;
	float a = dot(way, way), b = dot(from, way), inside = b * b - a * (dot(from, from) - 1.0);
	if (inside < 0.0) return 0.0;
	vec3 on = from - way * ((b + sqrt(inside)) / a);
	float turn = atan(on.z, on.x) + 0.35, far = length(on.xz), leaf = 0.68 * sqrt(abs(cos(2.0 * turn)));
	float fills = smoothstep(leaf + 0.02, leaf - 0.12, far), edge = smoothstep(0.1, 0.02, abs(far - leaf + 0.05));
	return (0.42 * fills + 0.5 * edge * fills) * smoothstep(0.05, 0.35, on.y) * smoothstep(0.02, 0.1, leaf);
}

vec4 shade(Piece piece) {
	vec3 to_eye = normalize(eye.xyz - piece.at), colour = piece.colour.rgb;
	float most = max(colour.r, max(colour.g, colour.b));
	vec3 deep = pow(colour / max(most, 0.01), vec3(2.6)), pale = mix(colour, vec3(1), 0.45);
	float facing = abs(dot(piece.normal, to_eye)), edge = pow(1.0 - facing, 2.4);
	float below = max(SURFACE - piece.at.y, 0.0), down = max(piece.own.y - piece.at.y, 0.0) / max(piece.own.w, 0.01);
	vec3 light;
	float cover;
	if (piece.sway < 0.05) {
		float out_there = length(piece.inner.xz) / 0.25;
		float spoke = abs(fract(atan(piece.inner.z, piece.inner.x) * 3.8197 + 0.03 * sin(20.0 * out_there)) - 0.5);
		float canal = smoothstep(0.13, 0.03, spoke) * smoothstep(0.35, 0.8, out_there);
		float beat = 0.5 + 0.5 * sin(2.2 * time - 4.0 * out_there + 5.0 * piece.own.x);
		float organ = clover((piece.at - piece.own.xyz) / max(piece.own.w, 0.01), -to_eye);
		float band = smoothstep(0.9, 0.99, out_there);
		light = deep * (0.34 + 0.2 * beat) + pale * (0.95 * edge + 0.8 * organ + 0.16 * canal + 0.5 * band);
		cover = clamp(0.46 + 0.5 * edge + 0.4 * organ + 0.12 * canal + 0.3 * band, 0.0, 0.97);
	} else if (piece.sway < 0.5) {
		float ruffled = smoothstep(0.17, 0.0, down);
		light = mix(deep, pale, 0.45 + 0.4 * edge) * 0.9, cover = 0.62 * ruffled;
	} else {
		light = mix(deep, pale, 0.4) * 0.8, cover = 0.6 * exp(-1.1 * down);
	}
	cover *= smoothstep(0.0, 0.3, facing);  // water has no hard edges
	light = mix(light, deep * vec3(0.25, 0.4, 0.7), 1.0 - exp(-1.5 * below));
	return vec4(hazed(light, piece.at), cover * exp(-1.9 * below));
}
#endif
