// Light becomes a colour on the screen. The film-like curve is AgX: bright colours go toward white as they do in a
// photograph, instead of turning into flat patches.
vec3 agx_curve(vec3 x) {
	vec3 x2 = x * x, x4 = x2 * x2;
	return 15.5 * x4 * x2 - 40.14 * x4 * x + 31.96 * x4 - 6.868 * x2 * x + 0.4298 * x2 + 0.1191 * x - 0.00232;
}

vec3 agx(vec3 light, float white) {
	const mat3 inset = mat3(0.842479062253094, 0.0423282422610123, 0.0423756549057051, 0.0784335999999992,
		0.878468636469772, 0.0784336, 0.0792237451477643, 0.0791661274605434, 0.879142973793104);
	const mat3 outset = mat3(1.19687900512017, -0.0528968517574562, -0.0529716355144438, -0.0980208811401368,
		1.15190312990417, -0.0980434501171241, -0.0990297440797205, -0.0989611768448433, 1.15107367264116);
	const float lowest = -12.47393, range = 16.5, grey = 0.6061;
	vec3 x = clamp((log2(max(inset * light, 1e-10)) - lowest) / range, 0.0, 1.0);
	// Above middle grey the curve climbs a little faster, so that "white" and not 16 becomes white.
	float top = (log2(max(white, 1.0)) - lowest) / range - grey;
	vec3 above = max(x - grey, 0.0);
	x = min(x + above * above * (1.0 - grey - top) / (top * top), 1.0);
	return pow(max(outset * agx_curve(x), 0.0), vec3(2.2));
}

// options: exposure, white, contrast, saturation
vec3 toned(vec3 light, vec4 options, float film_like) {
	light = max(light * options.x, 0.0);
	// A sunny day is bright, and a storybook more colourful than a photograph.
	if (film_like > 0.5) light = agx(light * 1.6, options.y);
	float saturation = options.w * (film_like > 0.5 ? 1.12 : 1.0);
	vec3 colour = pow(clamp(light, 0.0, 1.0), vec3(1.0 / 2.2));
	colour = mix(vec3(0.5), colour, options.z);
	colour = mix(vec3(dot(colour, vec3(0.299, 0.587, 0.114))), colour, saturation);
	return clamp(colour, 0.0, 1.0);
}
