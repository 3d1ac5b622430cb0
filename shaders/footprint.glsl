// What a boot has pressed into the snow, or the runner of a sledge, on a flat square. Without snow there is none.
#ifdef VERTEX
void place(inout Point point) {
	if (snow <= 0.0) point.at.y = -90.0;
}
#else
// 1 inside, 0 around it.
float pressed(vec2 at, bool boot) {
	if (!boot) return smoothstep(0.9, 0.55, abs(at.x));
	float waist = 0.66 - 0.14 * smoothstep(0.42, 0.0, abs(at.y - 0.28));
	return smoothstep(1.04, 0.82, length(at / vec2(waist, 0.94)));
}

// How far one goes on the square for a way over the ground.
vec2 on_square(Piece piece, vec2 way) {
	vec2 right = dFdx(piece.at.xz), down = dFdy(piece.at.xz);
	float area = right.x * down.y - right.y * down.x;
	if (abs(area) < 1e-9) return vec2(0);
	return (dFdx(piece.inner.xz) * (way.x * down.y - way.y * down.x) +
			   dFdy(piece.inner.xz) * (right.x * way.y - right.y * way.x)) /
		   area;
}

vec4 shade(Piece piece) {
	vec2 at = piece.inner.xz, step_to_sun = on_square(piece, 0.032 * SUNWARD);
	// The wall toward the sun lies in shade, and so does most of the floor; behind it the rim catches the light.
	bool boot = piece.own.a + piece.own.r > 0.0;
	float pit = pressed(at, boot), wall = pit * (1.0 - pressed(at + step_to_sun, boot)),
		  rim = (1.0 - pit) * pressed(at + step_to_sun, boot);
	float light = luminance(light_at(piece.at, vec3(0, 1, 0), 0.0));
	vec3 colour = mix(vec3(0.10, 0.17, 0.34), vec3(0.92, 0.94, 0.97), rim);
	return vec4(
		hazed(colour * light, piece.at), snow * max(mix(0.36, 0.62, wall) * pit, mix(0.3, 0.5, full_day) * rim));
}
#endif
