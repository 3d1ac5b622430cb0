// The soft shade under a person, on a flat piece of 0.95 by 0.8.
uniform float opacity;

#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	float out_of_middle = length(piece.inner.xz / vec2(0.475, 0.4));
	return vec4(0.01, 0.015, 0.03, opacity * smoothstep(1.0, 0.25, out_of_middle));
}
#endif
