// Rivers, ponds and the sea. The opacity of a vertex is the depth: 0 at a shore, 1 far from any.
#include "meadow.glsl"
#ifdef VERTEX
void place(inout Point point) {}
#else
// Low waves from two sides, bent by chance so that no pattern is seen.
vec2 waves(vec2 at) {
	vec2 bent = at + 0.35 * vec2(noise(at * 0.8 + time * 0.12), noise(at * 0.8 + 40.0 - time * 0.1));
	vec2 slope = vec2(1.0, 0.35) * cos(dot(bent, vec2(3.1, 1.1)) + time * 1.1) * 0.5;
	slope += vec2(-0.4, 1.0) * cos(dot(bent, vec2(-1.9, 4.7)) + time * 1.35) * 0.6;
	slope += vec2(0.7, 0.8) * cos(dot(bent, vec2(7.3, 8.9)) - time * 1.9) * 0.35;
	return slope;
}

vec4 shade(Piece piece) {
	vec2 at = piece.at.xz;
	float depth = piece.colour.a;
	vec2 slope = waves(at);
	vec3 normal = normalize(vec3(slope.x * 0.1, 1.0, slope.y * 0.1));
	vec3 to_eye = normalize(eye.xyz - piece.at);

	vec3 shallow = vec3(0.16, 0.42, 0.40), deep = vec3(0.02, 0.13, 0.21);
	float down = smoothstep(0.0, 0.75, depth + 0.06 * slope.x);
	vec3 light = light_at(piece.at, vec3(0, 1, 0), 0.0);
	vec3 colour = mix(shallow, deep, down) * light;
	// The sky lies on it, brighter where a wave leans away.
	float mirror = 0.12 + 0.5 * pow(1.0 - max(dot(normal, to_eye), 0.0), 3.0) + 0.07 * slope.y;
	colour = mix(colour, haze_color.rgb * (0.25 + 0.6 * luminance(light)), clamp(mirror, 0.0, 1.0) * (0.5 + 0.5 * down));
	float glint = pow(max(dot(normal, normalize(to_eye + to_sun.xyz + vec3(slope.x, 0, slope.y) * 0.22)), 0.0), 220.0);
	colour += sun.rgb * glint * 1.6;

	// Foam: a soft rim at the land, and lines that run toward it.
	float rough = noise(at * 3.4 + vec2(time * 0.25, -time * 0.2));
	float run = fract(depth * 3.2 + time * 0.11 + 0.2 * noise(at * 1.2));
	float foam = smoothstep(0.10, 0.0, depth + 0.08 * (rough - 0.5)) * 0.5;
	foam = max(foam, smoothstep(0.1, 0.0, abs(run - 0.5)) * smoothstep(0.42, 0.05, depth) * smoothstep(0.4, 0.75, rough));
	foam *= 1.0 - ice;
	colour = mix(colour, vec3(0.86, 0.93, 0.94) * light, foam * 0.75);
	float opacity = max(mix(0.45, 0.96, smoothstep(0.0, 0.5, depth)), foam * 0.8);

	if (ice > 0.0) {
		float crack = smoothstep(0.03, 0.0, abs(noise(at * 0.9) - 0.5)) + smoothstep(0.02, 0.0, abs(noise(at * 2.3 + 9.0) - 0.5)) * 0.5;
		vec3 frozen = mix(vec3(0.50, 0.68, 0.80), vec3(0.78, 0.88, 0.94), noise(at * 1.4)) + 0.2 * crack;
		colour = mix(colour, frozen * light, ice), opacity = mix(opacity, 0.97, ice);
	}
	return vec4(hazed(colour, piece.at), opacity);
}
#endif
