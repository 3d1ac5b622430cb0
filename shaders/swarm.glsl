// Jellyfish without number, too far down to be met: soft lights of three colours that drift and beat. "fine": how many tiles
// a pixel covers there; what is smaller melts together.
vec3 swarm(vec2 at, float fine) {
	const float APART = 1.35;
	vec2 here = floor(at / APART);
	vec3 light = vec3(0);
	for (int y = -1; y <= 1; ++y)
		for (int x = -1; x <= 1; ++x) {
			vec2 cell = here + vec2(x, y);
			float own = random_of(cell + 70.0), deep = fract(own * 57.0);
			vec2 heart =
				(cell + 0.5 + 0.36 * vec2(sin(40.0 * own + 0.21 * time), cos(71.0 * own + 0.17 * time))) * APART;
			float off = length(at - heart), size = mix(0.2, 0.11, deep) * (1.0 + 0.1 * sin(2.2 * time + 30.0 * own));
			float around = exp(-3.2 * off) * smoothstep(1.25, 0.3, off),
				  bell = smoothstep(size + 0.1 + fine, size - 0.12 - fine, off);
			float rim = bell * smoothstep(0.5 * size, size, off);
			vec3 colour = own < 0.4    ? vec3(0.06, 0.40, 1.0)
						  : own < 0.66 ? vec3(0.34, 0.16, 1.0)
									   : vec3(0.03, 0.80, 0.62);
			light +=
				colour * (0.34 * around + 0.6 * bell + 0.3 * rim) * mix(1.0, 0.3, deep) * step(0.12, fract(own * 19.0));
		}
	return light;
}
