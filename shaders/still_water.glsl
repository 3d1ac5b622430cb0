// Still water as one sees it from just above: the land beyond it lies mirrored on it, and before one's feet one looks down
// to the stones. For pictures that are taken so low; the vertices are those of water_tiles.
uniform sampler2D image;  // what is seen from as far below the surface, half as bright
#ifdef VERTEX
void place(inout Point point) {}
#else
// Low rings and breaths of wind. Far out they are seen so flat that only their length is left.
vec2 waves(vec2 at) {
	vec2 bent = at + 0.9 * vec2(noise(at * 0.5 + 0.06 * time), noise(at * 0.5 + 40.0));
	float low = noise(bent * vec2(0.8, 2.7) + 0.2 * time), fine = noise(bent * vec2(2.3, 8.1) - 0.3 * time);
	float breath = smoothstep(0.4, 0.7, noise(at * vec2(0.16, 0.34) + 12.0));
	return vec2(noise(bent * vec2(1.9, 1.3) + 20.0) - 0.5, (low - 0.5) + (0.35 + 0.9 * breath) * (fine - 0.5));
}

// What lies on the bed: round stones of all sizes on gravel, with a net of light that the waves draw.
vec3 bed(vec2 at, float deep) {
	vec3 ground = mix(vec3(0.20, 0.17, 0.10), vec3(0.36, 0.31, 0.19), noise(at * 6.0) * 0.5 + noise(at * 17.0) * 0.5);
	for (int size = 0; size < 2; ++size) {
		float many = size == 0 ? 4.3 : 1.7;
		vec2 place = at * vec2(many, 1.25 * many) + 0.5 * vec2(noise(at * 2.1), noise(at * 2.1 + 9.0)), cell = floor(place), part = place - cell;
		for (int i = 0; i < 9; ++i) {
			vec2 off = vec2(float(i % 3) - 1.0, float(i / 3) - 1.0);
			float own = random_of(cell + off + 61.0 * float(size));
			if (size == 1 && own < 0.45) continue;
			vec2 way = (part - off - 0.25 - 0.5 * vec2(fract(own * 91.0), fract(own * 37.0))) / (0.24 + 0.24 * fract(own * 13.0));
			float high = 1.0 - dot(way, way);
			if (high <= 0.0) {
				ground *= 1.0 - 0.35 * smoothstep(-0.5, 0.0, high);
				continue;
			}
			vec3 stone = mix(vec3(0.22, 0.23, 0.22), vec3(0.56, 0.52, 0.43), fract(own * 17.0));
			ground = mix(stone, vec3(0.34, 0.22, 0.13), step(0.8, fract(own * 7.0))) * (0.62 + 0.5 * sqrt(high) - 0.22 * way.y) * (0.85 + 0.3 * noise(at * 23.0));
		}
	}
	vec2 drawn = at * 1.9 + 0.5 * vec2(noise(at * 1.3 + 0.2 * time), noise(at * 1.3 + 30.0));
	float net = 1.0 - abs(2.0 * (noise(drawn) * 0.65 + noise(drawn * 2.3 + 7.0) * 0.35) - 1.0);
	return ground * (0.85 + 0.9 * smoothstep(0.82, 0.98, net));
}

vec4 shade(Piece piece) {
	vec2 at = piece.at.xz, slope = waves(at);
	float bank = max(piece.colour.b * 0.7 - 0.15, 0.0), deep = min(bank, 0.16) + 0.95 * piece.colour.a;
	vec3 to_eye = normalize(eye.xyz - piece.at);
	vec3 normal = normalize(vec3(0.05 * slope.x, 1.0, 0.09 * slope.y));

	vec4 screen = to_screen * vec4(piece.at, 1);
	vec2 place = 0.5 + 0.5 * screen.xy / screen.w + vec2(0.011, 0.05) * slope * (0.35 + 2.0 * to_eye.y);
	vec3 mirrored = 2.0 * pow(texture(image, clamp(place, 0.002, 0.998)).rgb, vec3(2.2));

	vec3 light = light_at(piece.at, vec3(0, 1, 0), 0.0);
	vec2 way = to_eye.xz / max(length(to_eye.xz), 0.001);
	vec3 below = bed(at - way * deep + 0.12 * slope, deep) * light;
	vec3 water = vec3(0.012, 0.085, 0.095) * light;
	below = mix(water, 1.5 * below * exp(-deep * vec3(1.9, 0.8, 0.9)), exp(-1.3 * deep));
	float share = 0.05 + 0.95 * pow(1.0 - max(dot(normal, to_eye), 0.0), 4.8);
	vec3 colour = mix(below, mirrored * vec3(0.90, 0.97, 1.0), clamp(share, 0.0, 0.86));
	float glint = pow(max(dot(normalize(vec3(0.5 * slope.x, 1.0, 0.9 * slope.y)), normalize(to_eye + to_sun.xyz)), 0.0), 400.0);
	return vec4(hazed(colour + 0.6 * sun.rgb * glint, piece.at), smoothstep(0.0, 0.05, bank));
}
#endif
