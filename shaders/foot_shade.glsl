// What the shades of people and creatures share. They lie on grass, snow and planks as well: so they are drawn a little
// nearer to the eye than the ground, after all that stands there and before those who throw them.
#ifdef VERTEX
vec3 over_grass(vec3 at, float high) {
	vec3 way = eye.xyz - at;
	return at + way * min(high / max(way.y, 0.1), 0.04);
}
#else
vec2 on_ground(vec3 at, float level) {  // where the eye meets it, through that point
	vec3 way = eye.xyz - at;
	return at.xz + way.xz * ((level - at.y) / max(way.y, 0.001));
}

// By day a breath of sky lies in it, which draws cracks and pebbles together: the shade keeps its shape on rough ground.
// Snow throws so much of the sky back that all shade on it is deep blue.
float on_snow() { return snow * smoothstep(0.3, 0.0, night); }
vec3 in_shade() {
	vec3 dark = mix(vec3(0.022, 0.023, 0.030) * sun_share(), vec3(0.0, 0.001, 0.004), smoothstep(0.0, 0.4, night));
	return mix(dark, luminance(ambient.rgb) * vec3(0.3, 0.6, 1.7), on_snow());
}

// How much of what falls on the ground a body keeps off all around itself: little in the sun, nearly all in rain.
float sky_share() { return smoothstep(0.08, 0.52, 1.0 - sun_share()); }

// As much as the sun gives here, less where something larger stands in its light already. While it snows that is little.
float thrown_shade(float shape, vec2 at) {
	float lit = to_sun.w > 0.0 ? sunlight(vec3(at.x, 0.2, at.y), vec3(0, 1, 0)) - (1.0 - to_sun.w) : 0.0;
	float snowing = step(0.25, fract(outlook.a));
	return shape * lit * mix(sun_share(), mix(0.8, 0.34, snowing) / max(to_sun.w, 0.1), on_snow());
}
#endif
