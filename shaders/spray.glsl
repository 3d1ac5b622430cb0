// A fountain's water: four threads that fall from the bowl, drops that leap from its middle, and the rings and foam
// where the threads meet the basin. In winter what fell hangs there as ice. world/effects/spray.cpp tells how a corner says what it is.
#ifdef VERTEX
const float FALL = 0.94;  // tiles, from the lip of the bowl to the basin

vec3 thread_at(float number, float t) {
	float turn = 1.5708 * number + 0.7854;
	return vec3(cos(turn), 0, sin(turn)) * (0.6 + 0.34 * t) + vec3(0, 1.47 + 0.1 * t - (FALL + 0.1) * t * t, 0);
}

vec3 drop_at(float number, float t) {
	float turn = 2.4 * number;
	float far = 0.13 + 0.34 * random_of(vec2(number, 3.0)), high = 0.75 + 0.4 * random_of(vec2(number, 7.0));
	return vec3(cos(turn) * far * t, 1.9 + high * t * 1.7 - (high * 1.7 + 0.44) * t * t, sin(turn) * far * t);
}

void place(inout Point point) {
	vec3 told = point.at - point.root, at;
	float number = floor(told.y + 0.02), along = clamp((told.y - number) / 0.9, 0.0, 1.0), side = told.x;
	vec3 normal = vec3(0, 1, 0);
	if (told.z > 1.5) {  // rings, two by turns at the foot of each thread
		float thread = mod(number, 4.0);
		at = thread_at(thread, 1.0) + vec3(side, 0, 1.0 - 2.0 * along) * 0.34;
		at.y = 0.505 + 0.003 * floor(number / 4.0);
		along = along * 2.0 - 1.0;
	} else {
		bool drop = told.z > 0.5;
		float t = drop ? fract(0.85 * time + 0.618 * number) : along;
		float from = drop ? t - 0.045 + 0.09 * along : t;
		vec3 here = drop ? drop_at(number, from) : thread_at(number, t);
		vec3 ahead = drop ? drop_at(number, from + 0.02) : thread_at(number, t + 0.02);
		vec3 aside = normalize(cross(forward.xyz, ahead - here));
		at = here + aside * side * (drop ? 0.024 : mix(0.1, 0.062, t) + 0.03 * t * t * t);
		normal = -forward.xyz;
	}
	if (snow > 0.5) {  // icicles, each a thread that ends halfway
		if (told.z > 0.5) at = vec3(0, -9, 0);
		else
			at = thread_at(number, 0.5 * along) +
				 normalize(cross(forward.xyz, vec3(0, 1, 0))) * side * 0.13 * (1.0 - along);
	}
	// What the wind takes along.
	if (told.z < 1.5) at.x += 0.12 * max(wind - 1.0, 0.0) * max(1.47 - at.y, 0.0);
	point.at = point.root + at, point.normal = normal;
	point.own = vec4(side, along, told.z, number);
}
#else
vec4 shade(Piece piece) {
	float side = piece.own.x, along = piece.own.y, number = floor(piece.own.w + 0.5);
	vec3 light = light_at(piece.at, vec3(0, 1, 0), 0.3), white = vec3(0.80, 0.90, 0.95) * light;
	float shows;
	if (piece.own.z > 1.5) {
		float far = length(vec2(side, along)), age = fract(0.9 * time + 0.5 * floor(number / 4.0) + 0.23 * number);
		float ring = smoothstep(0.1, 0.0, abs(far - 0.25 - 0.7 * age)) * (1.0 - age);
		float foam = smoothstep(0.42, 0.12, far + 0.35 * (noise(vec2(side, along) * 6.0 + time * 3.0) - 0.5));
		shows = max(0.6 * ring, 0.8 * foam);
	} else if (piece.own.z > 0.5) {
		shows = 0.85 * smoothstep(1.0, 0.5, length(vec2(side, along * 2.0 - 1.0)));
	} else {
		// Ropes of water that slide past each other, and tear on their way down.
		float pace = 2.1 * along - (snow > 0.5 ? 0.0 : 2.6 * time);
		float ropes = noise(vec2(side * 2.3 + 9.0 * number, 2.2 * pace)) * 0.6 +
					  noise(vec2(side * 5.0, 5.0 * pace + number)) * 0.4;
		float torn = smoothstep(0.28 + 0.2 * along, 0.62, ropes);
		shows = (0.22 + 0.7 * torn) * smoothstep(1.0, 0.55, abs(side) + 0.3 * (ropes - 0.5));
		white *= 0.72 + 0.45 * torn;
		if (snow > 0.5) shows = 0.92, white *= vec3(0.8, 0.95, 1.05);
	}
	return vec4(hazed(white, piece.at), shows);
}
#endif
