// Around what stands or swims in water: rings that run out and fade, a wet line, and toward the viewer its dark image, which
// is also what one sees of it below the surface. Drawn on a flat square over the water; what lies on land is hidden by it.
// Its own numbers: half length and half width, height above the water, turn.
#ifdef VERTEX
void place(inout Point point) { point.colour.xy = point.at.xz - point.root.xz; }
#else
// In tiles, from its outline.
float way_from(vec2 at, vec4 body) {
	vec2 turned = vec2(at.x * cos(body.w) + at.y * sin(body.w), at.y * cos(body.w) - at.x * sin(body.w));
	float round = 0.9 * min(body.x, body.y);
	return length(max(abs(turned) - body.xy + round, 0.0)) - round;
}

vec4 shade(Piece piece) {
	vec2 at = piece.at.xz, off = piece.colour.xy;
	float fresh = smoothstep(0.3, 0.7, textureLod(landscape, floor_place(at), 0.0).g);
	float open = 1.0 - max(ice, min(1.2 * snow, 1.0) * fresh);
	if (open <= 0.0) discard;
	float from = way_from(off, piece.own), size = min(piece.own.x + piece.own.y, 1.0);

	// Mirrored things are as long as they are high, seen from here, and break up into ripples: the more, the further down.
	const float STEPS = 6.0;
	float tall = piece.own.z, image = 0.0;
	float sway = sin(off.y * 19.0 - 2.3 * time + 2.0 * noise(at * 2.0)) + 0.6 * sin(off.y * 37.0 + 1.7 * time);
	for (float i = 0.0; i <= STEPS; ++i) {
		float part = i / STEPS, along = tall * part;
		float covers = smoothstep(0.05, -0.03, way_from(off - vec2((0.01 + 0.07 * along) * sway, along), piece.own));
		image = max(image, covers * (1.0 - 0.75 * part * part));
	}
	image *= 0.85 + 0.15 * sin(off.y * 31.0 - 3.1 * time);

	float beat = 6.28319 * from / (0.19 + 0.1 * size) - 2.3 * time + 5.0 * noise(at * 1.3 + 0.1 * time);
	float spent = exp(-from * (4.4 - 1.4 * size)) * smoothstep(0.0, 0.06, from),
		  ends = smoothstep(0.45 + 0.35 * size, 0.25 + 0.25 * size, from);
	float fade = spent * ends * (0.4 + 0.6 * size) * (1.0 - 0.4 * fresh);
	float broken = smoothstep(0.3, 0.62, noise(at * 2.2 + vec2(7.0, 0.25 * time)));
	float ring = smoothstep(0.3, 1.0, cos(beat)) * fade * (0.15 + 0.85 * broken),
		  hollow = smoothstep(-0.2, 1.0, -cos(beat)) * fade;
	float edge = smoothstep(0.045, 0.015, abs(from - 0.012 - 0.012 * sin(1.7 * time + 5.0 * off.x)));

	vec3 light = light_at(piece.at, vec3(0, 1, 0), 0.0);
	vec3 sky =
		haze_color.rgb * (0.2 + 0.8 * luminance(light)) * vec3(0.78, 0.94, 1.05) + vec3(0.07, 0.105, 0.15) * moonlight;
	float dark = max(0.8 * image, 0.24 * hollow),
		  bright = max(0.6 * ring, (0.12 + 0.3 * broken) * edge) * (1.0 - 0.6 * image);
	float opacity = 1.0 - (1.0 - dark) * (1.0 - bright);
	vec3 colour = mix(vec3(0.006, 0.016, 0.026) * (0.2 + luminance(light)), sky * 1.15, bright / max(opacity, 0.001));
	return vec4(hazed(colour, piece.at), opacity * open);
}
#endif
