// A jellyfish. One looks through its bell: the far rim shines through, a pale clover lies below the crown, and light hangs
// under it. Its frill and its arms trail behind it and fade in the water. The parts tell themselves by their sway
// (draw_moon_jelly): 0 the bell, then the frill, from a half on the arms.
const float SURFACE = -0.1;  // of the water

#ifdef VERTEX
void place(inout Point point) {
	float behind = max(-dot(point.at - point.root, point.frame[1]) / dot(point.frame[1], point.frame[1]), 0.0),
		  far = behind / 0.3;
	if (point.sway > 0.5) {
		float own = 3.0 * point.root.x + 2.0 * point.root.z;
		vec2 drift = vec2(sin(1.1 * time + 3.6 * far + own), cos(0.9 * time + 3.1 * far + own));
		point.at += far * far * (point.frame * vec3(0.11 * drift.x, -0.8, 0.11 * drift.y));
	}
	// Water bends what one sees of it: it lies flatter below the surface than it is, and ripples make it waver.
	float sunk = SURFACE - point.at.y;
	if (sunk > 0.0) {
		float steep = max(normalize(eye.xyz - point.at).y, 0.05);
		point.at.y += sunk * (1.0 - steep / (1.33 * sqrt(1.0 - (1.0 - steep * steep) / 1.77)));
		point.at.x += 0.02 * point.grown * min(4.0 * sunk, 1.0) *
					  sin(17.0 * sunk / max(point.grown, 0.01) + 2.3 * time + 5.0 * point.root.x);
	}
	vec3 from_eye = (eye.xyz - point.root) * point.frame;  // in its own frame
	point.own = vec4(from_eye / vec3(dot(point.frame[0], point.frame[0]), dot(point.frame[1], point.frame[1]),
									dot(point.frame[2], point.frame[2])),
		sunk);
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
	float fills = smoothstep(leaf + 0.03, leaf - 0.14, far), edge = smoothstep(0.12, 0.02, abs(far - leaf + 0.06));
	return (0.4 * fills + 0.6 * edge * fills) * smoothstep(0.05, 0.35, on.y) * smoothstep(0.02, 0.1, leaf);
}

vec4 shade(Piece piece) {
	vec3 to_eye = normalize(eye.xyz - piece.at), colour = piece.colour.rgb, p = piece.inner,
		 way = normalize(p - piece.own.xyz);
	float most = max(colour.r, max(colour.g, colour.b));
	vec3 deep = pow(colour / max(most, 0.01), vec3(2.8)), pale = colour * colour;
	float facing = abs(dot(piece.normal, to_eye)), below = max(piece.own.w, 0.0), behind = max(-p.y, 0.0);
	vec3 light;
	float cover;
	if (piece.sway < 0.05) {
		float out_there = length(p.xz) / 0.25, around = atan(p.z, p.x);
		float spoke = abs(fract(around * 2.5465 + 0.05 * sin(20.0 * out_there)) - 0.5);
		float canal = smoothstep(0.12, 0.02, spoke) * smoothstep(0.3, 0.8, out_there);
		float skin = 1.0 - exp(-0.16 / max(facing, 0.05)), band = smoothstep(0.86, 0.99, out_there);
		// Through it one sees the opening below, and the rim on its other side.
		float beyond = way.y < -0.01 ? -p.y / way.y : 9.0;
		vec2 on = p.xz + way.xz * beyond;
		float off = length(on), inside = smoothstep(0.245, 0.2, off) * step(way.y, -0.01);
		float rim = 0.4 * smoothstep(0.05, 0.0, abs(off - 0.225)) * step(way.y, -0.01);
		// Light hangs in its middle, where the arms begin.
		vec3 heart = vec3(0.0, 0.03, 0.0) - p;
		float glow = exp(-75.0 * max(dot(heart, heart) - dot(heart, way) * dot(heart, way), 0.0));
		float beat = 0.5 + 0.5 * sin(2.2 * time - 4.0 * out_there + 5.0 * piece.own.x);
		float organ = clover(p, way);
		light = deep * (0.4 + 0.2 * beat + 0.5 * skin + 0.7 * glow) +
				pale * (0.45 * skin * skin + 0.75 * organ + 0.1 * canal + 0.3 * band + 0.3 * rim) + 0.4 * glow * glow;
		cover = clamp(
			0.2 + 0.75 * skin + 0.45 * organ + 0.1 * canal + 0.35 * band + 0.3 * rim + 0.34 * glow + 0.08 * inside, 0.0,
			0.96);
	} else if (piece.sway < 0.5) {
		light = mix(deep, pale, 0.55) * 1.0, cover = 0.6 * smoothstep(0.09, 0.0, behind);
	} else {
		float far = behind / 0.3;
		light = mix(deep, pale, 0.45 - 0.3 * far) * (1.1 - 0.4 * far), cover = 0.65 * pow(max(1.0 - far, 0.0), 0.8);
	}
	// Water has no hard edges, and less so further down.
	cover *= smoothstep(0.0, piece.sway > 0.5 ? 0.5 : 0.3 + 0.5 * min(below, 1.0), facing);
	// Small waves pass over it, where the look enters the water.
	float wave = noise(piece.at.xz * vec2(2.6, 7.5) + vec2(0.25 * time, 0.6 * time));
	cover *= mix(1.0, 0.62 + 0.55 * smoothstep(0.25, 0.6, wave), smoothstep(0.0, 0.12, below));
	light = mix(light, deep * vec3(0.25, 0.4, 0.7), 1.0 - exp(-0.8 * below));
	return vec4(light, min(cover, 1.0) * exp(-1.1 * below));
}
#endif
