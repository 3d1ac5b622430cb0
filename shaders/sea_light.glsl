// What shines in the water lights it, and the sand beside it: a patch that the waves break up. The thing's own numbers are
// its colour and how brightly it shines.
#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	vec2 at = piece.at.xz, bent = at + 0.35 * vec2(noise(at * 1.3 + 0.2 * time), noise(at * 1.3 + 40.0 - 0.17 * time));
	float near = max(1.0 - 2.0 * length(piece.inner.xz + 0.06 * (bent - at - 0.17)), 0.0);
	float net = 1.0 - abs(2.0 * noise(bent * vec2(2.3, 4.4) + vec2(0.0, 0.3 * time)) - 1.0);
	float light = near * near * (0.6 + 0.4 * near) * (0.6 + 0.45 * smoothstep(0.55, 0.98, net));
	// Deep colours: pale ones look like milk.
	return vec4(pow(piece.own.rgb, vec3(4.6)), min(light * piece.own.a, 1.0));
}
#endif
