// Over the sea, on the night of the jellyfish: the lights of all those who stay down below. The thing's fourth number is how
// many have come up already; added to what lies behind.
#include "swarm.glsl"
#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	vec2 at = piece.at.xz, bent = at + 0.12 * vec2(noise(at * 2.1 + 0.3 * time), noise(at * 2.1 + 40.0 - 0.26 * time));
	float sea = smoothstep(0.93, 1.0, textureLod(landscape, floor_place(at), 0.0).b);
	float net = 1.0 - abs(2.0 * noise(bent * vec2(1.7, 3.0) + vec2(0.0, 0.2 * time)) - 1.0);
	return vec4(swarm(1.2 * bent, 0.0) * (0.4 + 0.5 * smoothstep(0.6, 1.0, net)), 0.4 * piece.own.a * sea);
}
#endif
