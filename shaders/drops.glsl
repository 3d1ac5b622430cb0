// Rain in the air. Each drop is a thread of light with soft edges: a corner's sway tells on which of them it lies, red how far
// up the thread, opacity how much light the drop catches. The thing's own numbers are the colour of all.
#ifdef VERTEX
void place(inout Point point) {
	// Right before the eye a drop is a broad, faint blur; further off it is never thinner than the picture can show.
	float near = smoothstep(0.86, 0.5, distance(point.at, eye.xyz) / forward.w);
	point.at.x += (point.sway - 0.5) * (0.022 + 0.03 * near);
	point.colour.a *= mix(1.0, 0.2, near);
}
#else
vec4 shade(Piece piece) {
	float off = 2.0 * piece.sway - 1.0, up = piece.colour.r, soft = 1.0 - off * off;
	float fade = soft * soft * smoothstep(1.0, 0.25, up) * smoothstep(0.0, 0.08, up) *
				 smoothstep(0.38, 0.56, distance(piece.at, eye.xyz) / forward.w);
	// Storms drive it over the land in sheets.
	float sheet = noise(piece.at.xz * vec2(0.17, 0.09) - vec2(1.9 * max(wind - 0.85, 0.0), 0.12) * time);
	fade *= mix(1.0, mix(0.4, 1.6, smoothstep(0.3, 0.7, sheet)), clamp(0.15 + 0.8 * (wind - 1.0), 0.0, 1.0));
	vec3 light = pow(max(piece.own.rgb, 0.0), vec3(2.2));
	light *= mix(0.82, 1.0, night);  // by day it is as grey as its sky
	float opacity = piece.own.a * piece.colour.a * fade * mix(0.9, 1.0, night);
	if (night > 0.0) {  // dark, until it passes a lamp
		vec3 lamps = lamplight(textureLod(floor_light, floor_place(piece.at.xz), 0.0).rg, piece.at, vec3(0, 1, 0));
		light *= mix(vec3(1), vec3(0.40, 0.48, 0.62) + 2.5 * lamps, night);
		opacity *= mix(1.0, 0.75 + 1.2 * luminance(lamps), night);
	}
	return vec4(light, min(opacity, 1.0));
}
#endif
