// The chosen tile: four corners around it that breathe, and a faint light between them. On a square of 1.04 tiles.
uniform vec4 tint;

#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	vec2 from = 0.52 - abs(piece.inner.xz);  // the nearest corner
	float breath = 0.02 + 0.018 * sin(time * 4.0);
	vec2 off = from - breath;
	float edge = min(off.x, off.y), reach = max(off.x, off.y);
	float corner = smoothstep(0.0, 0.015, edge) * smoothstep(0.095, 0.07, edge) * smoothstep(0.3, 0.27, reach);
	float shade = smoothstep(-0.02, 0.03, edge) * smoothstep(0.13, 0.09, edge) * smoothstep(0.34, 0.28, reach);
	float light = 0.012 * smoothstep(0.0, 0.05, edge);
	// A dark seam keeps it visible on sand and snow.
	vec3 colour = mix(vec3(0.05, 0.03, 0.02), tint.rgb, corner);
	return vec4(mix(tint.rgb, colour, max(corner, shade)), tint.a * max(max(corner, shade * 0.45), light));
}
#endif
