// Where an attack will land, on a square from -1 to 1: a circle or a sector around its -z, or a strip along it. It fills
// up until the blow falls.
uniform vec4 color;
uniform int shape;          // 0: circle or sector, 1: strip
uniform float half_angle;   // of the sector; pi is the whole circle
uniform float progress;     // 0 to 1

#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	vec2 at = piece.inner.xz;
	float rim, filled;  // both grow inward from the edge
	if (shape == 1) {
		rim = 1.0 - max(abs(at.x), abs(at.y));
		filled = smoothstep(0.02, -0.02, (1.0 - at.y) * 0.5 - progress);
	} else {
		float far = length(at), turn = abs(atan(at.x, -at.y));
		rim = min(1.0 - far, half_angle > 3.1 ? 1.0 : (half_angle - turn) * far);
		filled = smoothstep(0.02, -0.02, far - progress);
	}
	float inside = smoothstep(0.0, 0.025, rim);
	float line = smoothstep(0.075, 0.045, rim), beat = 0.85 + 0.15 * sin(time * (8.0 + 16.0 * progress));
	float strength = 0.2 + 0.3 * filled + 0.5 * line + 0.25 * smoothstep(0.3, 0.0, rim);
	return vec4(vec3(0.85, 0.6, 0.6) * color.rgb * (1.0 + 0.8 * line), color.a * inside * min(strength, 1.0) * beat);
}
#endif
