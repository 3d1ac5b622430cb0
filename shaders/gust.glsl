// A breath of wind that one can see: light runs along a ribbon of air, curls once and is gone. A corner's opacity tells how far
// along the ribbon it lies, its sway on which side; the thing's own red how much of the time has passed.
#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	float off = 2.0 * piece.sway - 1.0, head = 1.5 * piece.own.r, behind = head - piece.colour.a;
	float seen = smoothstep(0.0, 0.12, behind) * smoothstep(0.5, 0.16, behind) * max(1.0 - off * off, 0.0);
	vec3 light = mix(vec3(0.95, 0.98, 1.0), vec3(0.16, 0.23, 0.36), night);
	return vec4(light, 0.62 * seen);
}
#endif
