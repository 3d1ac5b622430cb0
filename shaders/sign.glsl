// Text and pictures from a shared sheet. The thing's own four numbers are packed: the place and the size of its picture
// on the sheet, its tint, and its opacity.
uniform sampler2D sheet;
uniform float lit;  // 1: sun and lamps fall on it

#ifdef VERTEX
vec2 pair(float both) { return vec2(mod(both, 1024.0), floor(both / 1024.0)); }

void place(inout Point point) {
	vec2 on_sheet = (pair(point.own.x) + pair(point.own.y) * point.colour.rg) / 1024.0;
	float tint = point.own.z;
	point.colour =
		vec4(mod(tint, 256.0), mod(floor(tint / 256.0), 256.0), floor(tint / 65536.0), point.own.w * 255.0) / 255.0;
	point.own.xy = on_sheet;
}
#else
// The light that toned() turns into this colour, or nearly, at every hour. White stays below the brightness that glows;
// what would be as bright is dimmed as a whole, or cream would turn grey and gold green.
vec3 light_for(vec3 colour) {
	if (film.x < 0.5) return min(pow(colour, vec3(2.2)), vec3(0.95));
	colour *= min(1.0, 0.9 / max(max(colour.r, colour.g), max(colour.b, 0.01)));
	colour = mix(vec3(dot(colour, vec3(0.299, 0.587, 0.114))), colour, 1.0 / (1.12 * tone.w));
	colour = clamp(mix(vec3(0.5), colour, 1.0 / tone.z), 0.01, 1.0);
	return min(0.147 * pow(colour, vec3(1.32)) / pow(1.27 - colour, vec3(2.12)) / tone.x, vec3(0.95));
}

vec4 shade(Piece piece) {
	vec4 ink = texture(sheet, piece.own.xy);
	vec3 colour = min(ink.rgb / max(ink.a, 0.001), 1.0) * piece.colour.rgb;
	vec3 light = lit > 0.5 ? pow(colour, vec3(2.2)) * light_at(piece.at, piece.normal, 0.3) : light_for(colour);
	return vec4(light, ink.a * piece.colour.a);
}
#endif
