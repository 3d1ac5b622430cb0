// The crown of water that a fish throws up: thin clear sheets, white where they are seen edge-on and where they tear;
// drops; and the foam around its foot. world/effects/spray.cpp tells by the surface kind which is which, and by the opacity how far
// up a sheet or how far out the foam is.
#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	vec3 to_eye = normalize(eye.xyz - piece.at), normal = piece.normal;
	vec3 light = light_at(piece.at, normalize(normal + vec3(0, 0.8, 0)), 0.5);
	vec3 white = vec3(0.72, 0.82, 0.88) * light, clear = vec3(0.13, 0.40, 0.54) * light;
	float edge = pow(1.0 - abs(dot(normal, to_eye)), 1.5), up = piece.colour.a;
	float spark = pow(max(dot(normal, normalize(to_eye + to_sun.xyz)), 0.0), 50.0);
	vec2 on = piece.inner.xz;
	float shows, shines;
	if (piece.kind < 0.5) {  // plain: foam
		float far = length(on),
			  torn = noise(on * 17.0 + vec2(0.5 * time, 0)) * 0.6 + noise(on * 41.0 - 0.4 * time) * 0.4;
		float foam = smoothstep(
			0.5, 0.8, torn + 0.4 * smoothstep(0.12, 0.0, abs(far - 0.21)) - 0.95 * smoothstep(0.24, 0.5, far));
		float ring = smoothstep(0.55, 1.0, sin(44.0 * far - 6.0 * time + 2.0 * torn)) * smoothstep(0.68, 0.4, far);
		shines = max(foam, 0.6 * ring), shows = max(0.8 * foam, 0.4 * ring);
	} else if (piece.kind < 9.5) {  // glass: a sheet
		float around = atan(on.y, on.x);
		float ropes = noise(vec2(around * 9.0, 2.2 * up - 1.6 * time)) * 0.55 +
					  noise(vec2(around * 25.0, 3.0 * up - 2.4 * time)) * 0.45;
		// It tears below its lip.
		if (noise(vec2(around * 9.0 + 5.0, 5.0 * up - 1.2 * time)) >
			1.2 - 0.62 * smoothstep(0.25, 0.8, up) * smoothstep(1.0, 0.93, up))
			discard;
		// Air is in it: it foams from its foot up, and along its lip.
		float lace = noise(vec2(around * 21.0, 9.0 * up - 2.0 * time)) * 0.6 +
					 noise(vec2(around * 47.0, 19.0 * up - 3.0 * time)) * 0.4;
		float foam = smoothstep(0.42, 0.66, lace + 0.3 * smoothstep(0.5, 0.0, up) + 0.25 * smoothstep(0.7, 1.0, up));
		if (lace > 0.74 - 0.3 * smoothstep(0.45, 0.95, up)) discard;
		shines =
			clamp(0.5 * smoothstep(0.55, 0.85, ropes) + 0.45 * edge + 0.6 * foam + 0.85 * smoothstep(0.86, 0.97, up),
				0.0, 1.0);
		shows = mix(0.22, 0.96, shines);
	} else {
		shines = clamp(0.45 + 0.6 * edge + 0.4 * normal.y, 0.0, 1.0), shows = 0.55 + 0.4 * shines;
	}
	return vec4(hazed(mix(clear, white, shines) + 0.9 * sun.rgb * spark, piece.at), min(shows + 0.6 * spark, 1.0));
}
#endif
