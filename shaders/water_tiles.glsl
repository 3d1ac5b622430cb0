// Rivers, ponds and the sea (kind 1). The opacity of a vertex is the depth: 0 at a shore, 1 far from any.
#include "meadow.glsl"
#include "rain.glsl"
#ifdef VERTEX
void place(inout Point point) {}
#else
// How the surface leans: low waves from several sides, bent by chance so that no pattern is seen.
vec2 waves(vec2 at) {
	vec2 bent = at + vec2(noise(at * 0.45 + time * 0.09), noise(at * 0.45 + 40.0 - time * 0.08)) * 1.6;
	vec2 slope = vec2(0.3, 1.0) * cos(dot(bent, vec2(0.9, 3.4)) + time * 1.0) * 0.55;
	slope += vec2(-0.5, 0.8) * cos(dot(bent, vec2(-2.6, 4.9)) + time * 1.35) * 0.4;
	slope += vec2(0.8, 0.6) * cos(dot(bent, vec2(6.1, 6.9)) - time * 1.7) * 0.25;
	return slope;
}

// What the trees let fall swims in loose rafts, and drifts: petals in spring, leaves in fall.
vec4 afloat(vec2 at) {
	bool fall = foliage_mix > 0.7;
	if (snow > 0.0 || !(fall || spring > 0.5)) return vec4(0);
	at += vec2(0.05 * time, 0.0) + 0.08 * vec2(sin(time * 0.6 + at.y), cos(time * 0.5 + at.x));
	float many = smoothstep(0.5, 0.74, noise(at * vec2(0.42, 0.8) + 12.0) * 0.7 + noise(at * 1.7) * 0.3) * 0.55, fine = fall ? 3.4 : 5.2;
	vec2 cell = floor(at * fine), way = fract(at * fine) - 0.5 - 0.45 * (vec2(random_of(cell + 5.0), random_of(cell + 12.0)) - 0.5);
	float chance = random_of(cell + 40.0), turn = chance * 40.0;
	if (chance > many) return vec4(0);
	way = vec2(way.x * cos(turn) - way.y * sin(turn), way.x * sin(turn) + way.y * cos(turn));
	vec3 colour = fall ? mix(vec3(0.62, 0.19, 0.03), vec3(0.76, 0.46, 0.06), fract(chance * 91.0))
					   : mix(vec3(0.86, 0.46, 0.55), vec3(0.92, 0.76, 0.76), fract(chance * 91.0));
	return vec4(colour, smoothstep(0.27, 0.2, length(way * vec2(1.0, 1.7))));
}

vec4 shade(Piece piece) {
	vec2 at = piece.at.xz;
	float depth = piece.colour.a, sea = piece.kind;
	vec2 slope = waves(at);
	vec3 to_eye = normalize(eye.xyz - piece.at);
	vec3 light = light_at(piece.at, vec3(0, 1, 0), 0.0);

	vec3 shallow = mix(vec3(0.13, 0.36, 0.30), vec3(0.14, 0.42, 0.42), sea);
	vec3 deep = mix(vec3(0.025, 0.13, 0.155), vec3(0.015, 0.12, 0.21), sea);
	vec3 cold = mix(vec3(1), vec3(0.62, 0.52, 0.68), snow);
	shallow *= cold, deep *= cold;
	float down = smoothstep(0.0, 0.8, depth + 0.03 * slope.x);
	vec3 colour = mix(shallow, deep, down) * light;

	// The sky lies on it: a soft sheen, and a net of light lines that opens and closes.
	vec3 sky = haze_color.rgb * (0.2 + 0.8 * luminance(light)) * vec3(0.72, 0.9, 1.05);
	colour = mix(colour, sky, 0.1 + 0.05 * slope.y);
	vec2 drawn = at * vec2(0.85, 1.35) + vec2(noise(at * 0.9 + time * 0.15), noise(at * 0.9 + 30.0 - time * 0.13)) * 0.9;
	float net = 1.0 - abs(2.0 * (noise(drawn * 1.3 + time * 0.06) * 0.68 + noise(drawn * 2.9 - time * 0.05) * 0.32) - 1.0);
	float open = smoothstep(0.45, 0.75, noise(at * 0.42 + vec2(time * 0.05, 7.0)) + 0.12 * (1.0 - down));
	colour = mix(colour, sky * 1.15, 0.22 * open * smoothstep(0.9, 0.985, net));
	vec3 normal = normalize(vec3(slope.x * 0.12, 1.0, slope.y * 0.12));
	float glint = pow(max(dot(normal, normalize(to_eye + to_sun.xyz + vec3(slope.x, 0, slope.y) * 0.25)), 0.0), 260.0);
	colour += sun.rgb * glint * 1.2;

	// Sparks, in patches that come and go.
	vec2 cell = floor(at * vec2(7.0, 11.0)), off = fract(at * vec2(7.0, 11.0)) - 0.5;
	float beat = fract(random_of(cell) * 31.0 + time * 0.35), patch_of = smoothstep(0.6, 0.75, noise(at * 0.35 + vec2(time * 0.04, 50.0)));
	float spark = step(0.8, random_of(cell + 3.0)) * smoothstep(0.42, 0.1, length(off)) * smoothstep(0.0, 0.1, beat) * smoothstep(0.35, 0.15, beat);
	vec3 glimmer = mix(sun.rgb * 0.9, vec3(0.10, 0.14, 0.22), night);
	colour += glimmer * spark * patch_of * (1.0 - min(wet * 2.0, 1.0)) * (1.0 - ice) * down;

	colour += sky * 0.8 * splashes(at);

	// The moon lies on it, in pieces.
	if (moonlight > 0.0) {
		vec3 tilted = normalize(vec3(slope.x * 0.035, 1.0, slope.y * 0.085));
		vec2 off = (reflect(-to_eye, tilted) - normalize(vec3(-0.07, 0.60, -0.79))).xy;
		float road = 0.75 * smoothstep(0.12, 0.0, length(off * vec2(1.9, 0.7))) + 0.1 * smoothstep(0.3, 0.0, length(off));
		colour += vec3(0.36, 0.45, 0.58) * road * moonlight * (1.0 - min(1.4 * wet, 1.0)) * (1.0 - ice);
	}

	// Foam: a soft rim at the land, and broken lines that run toward it.
	float rough = noise(at * 3.1 + vec2(time * 0.2, -time * 0.16)) * 0.6 + noise(at * 7.3 - time * 0.2) * 0.4;
	float rim = smoothstep(0.05, 0.01, depth + 0.05 * (rough - 0.5) + 0.012 * sin(time * 0.9 + at.x * 0.4));
	float run = abs(fract(depth * mix(4.5, 3.2, sea) + time * 0.1 + 0.25 * noise(at * 0.8)) - 0.5);
	float line = smoothstep(0.11, 0.03, run) * smoothstep(mix(0.3, 0.5, sea), 0.05, depth) * smoothstep(0.42, 0.62, rough);
	float foam = max(rim * 0.5, line * mix(0.35, 0.8, sea)) * (1.0 - ice);
	colour = mix(colour, vec3(0.80, 0.90, 0.90) * light, foam);
	float opacity = max(mix(0.42, 0.97, smoothstep(0.0, 0.42, depth)), foam);

	vec4 thing = afloat(at);
	thing.a *= (1.0 - ice) * mix(1.0, smoothstep(0.75, 0.35, depth), sea);  // the sea carries them off
	colour = mix(colour, thing.rgb * light, thing.a), opacity = max(opacity, thing.a);

	// Winter begins at the banks of what lies still; the sea stays open.
	float frozen = max(ice, snow * (1.0 - sea) * smoothstep(0.42, 0.34, depth + 0.22 * (noise(at * 1.3) - 0.5)));
	if (frozen > 0.0) {
		float crack = smoothstep(0.03, 0.0, abs(noise(at * 0.9) - 0.5)) + 0.5 * smoothstep(0.02, 0.0, abs(noise(at * 2.3 + 9.0) - 0.5));
		vec3 sheet = mix(vec3(0.50, 0.68, 0.80), vec3(0.78, 0.88, 0.94), noise(at * 1.4)) + 0.2 * crack;
		colour = mix(colour, sheet * light, frozen), opacity = mix(opacity, 0.97, frozen);
	}
	return vec4(hazed(colour, piece.at), opacity);
}
#endif
