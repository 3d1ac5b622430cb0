// The lawn's colours, shared by the ground and the blades that grow on it, and the wind over both.
// More or less colour at the same brightness.
vec3 vivid(vec3 light, float amount) { return max(mix(vec3(luminance(light)), light, amount), 0.0); }

vec3 meadow(vec2 at) {
	float patches = noise(at * 0.16) * 0.55 + noise(at * 0.47 + 7.0) * 0.3 + noise(at * 1.3 + 31.0) * 0.15;
	vec3 green = mix(grass_color.rgb, grass_alt.rgb, 0.62 * smoothstep(0.3, 0.8, patches));
	float young = 1.0 - smoothstep(0.5, 0.8, foliage_mix);  // spring and summer are fresher than their colours say
	// Broad strokes of light and of deep green, as a brush would leave them.
	float stroke = noise(at * vec2(0.075, 0.13) + 0.5 * noise(at * 0.21) + 17.0);
	green *= mix(vec3(0.72, 0.84, 0.80), vec3(1.22, 1.12, 0.92), smoothstep(0.25, 0.75, stroke)) * (1.0 - snow) + snow;
	green = vivid(green, 1.0 - 0.12 * foliage_mix) * mix(vec3(0.88, 0.93, 0.72), vec3(0.72 + 0.4 * foliage_mix, 0.85, 0.7), young * (1.0 - snow));
	// Dew lies on it like a breath of silver, thickest in the hollows.
	return mix(green, luminance(green) * vec3(1.1, 1.3, 1.12) + 0.015, dew * mix(0.2, 0.55, smoothstep(0.65, 0.35, patches)));
}

// In strong wind pale waves run over the grass, where it lies down.
float combed(vec2 at) {
	if (wind <= 1.0) return 1.0;
	vec2 along = vec2(at.x + 0.35 * at.y, at.y - 0.35 * at.x) + 1.3 * noise(at * 0.5);
	float band = noise(along * vec2(0.75, 0.2) - vec2(time * 2.2, 0.0));
	return 1.0 + (wind - 1.0) * (0.75 * smoothstep(0.55, 0.8, band) - 0.22 * smoothstep(0.45, 0.2, band));
}

vec3 snow_white() { return vec3(0.60, 0.68, 0.80); }

#ifdef FRAGMENT
// Eyes take snow for white in any light but that of lamps.
vec3 light_on_snow(vec3 light, vec2 at) {
	float lamps = min(2.5 * lamp_glow * textureLod(floor_light, floor_place(at), 0.0).r, 1.0);
	vec3 tint = vec3(1) + grade_high;
	return mix(light, luminance(light) * vec3(0.95, 0.99, 1.09) * luminance(tint) / tint, 0.65 * (1.0 - lamps));
}
#endif
