// A breath of wind that one can see: light runs along a ribbon of air and is gone. A corner's opacity tells how far along the
// ribbon it lies, its sway on which side; the thing's own red how much of the time has passed.
#ifdef VERTEX
void place(inout Point point) {}
#else
// It blows over open land: before a person or a house it would look like a wire.
float in_the_open(vec3 at) {
	vec3 way = normalize(at - eye.xyz), player = reveal_at.xyz - eye.xyz;
	float clear = reveal_at.w > 0.0 ? smoothstep(0.9, 2.0, length(player - way * dot(player, way))) : 1.0;
	for (int i = 0; i < 4; ++i) {
		vec3 behind = at + way * 1.1 * float(i);
		clear *= smoothstep(0.12, 0.0, textureLod(floor_light, floor_place(behind.xz), 0.0).a);
	}
	return clear;
}

vec4 shade(Piece piece) {
	float off = 2.0 * piece.sway - 1.0, head = 1.5 * piece.own.r, behind = head - piece.colour.a;
	float seen = smoothstep(0.0, 0.2, behind) * smoothstep(0.5, 0.12, behind) * pow(max(1.0 - off * off, 0.0), 2.0);
	vec3 light = mix(vec3(0.95, 0.98, 1.0), vec3(0.16, 0.23, 0.36), night);
	return vec4(light, seen > 0.0 ? 0.16 * seen * in_the_open(piece.at) : 0.0);
}
#endif
