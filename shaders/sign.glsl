// Text and pictures from a shared sheet. The thing's own four numbers are packed: the place and the size of its picture
// on the sheet, its tint, and its opacity.
uniform sampler2D sheet;
uniform float lit;  // 1: sun and lamps fall on it

#ifdef VERTEX
vec2 pair(float both) { return vec2(mod(both, 1024.0), floor(both / 1024.0)); }

void place(inout Point point) {
	vec2 on_sheet = (pair(point.own.x) + pair(point.own.y) * point.colour.rg) / 1024.0;
	float tint = point.own.z;
	point.colour = vec4(mod(tint, 256.0), mod(floor(tint / 256.0), 256.0), floor(tint / 65536.0), point.own.w * 255.0) / 255.0;
	point.own.xy = on_sheet;
}
#else
// The light that the film-like curve turns into this colour, or nearly. White stays below the brightness that glows.
vec3 light_for(vec3 colour) {
	vec3 light = 0.0896 * pow(colour, vec3(1.149)) / pow(1.05 - colour, vec3(1.328)) / tone.x;
	return min(film.x > 0.5 ? light : pow(colour, vec3(2.2)), vec3(0.95));
}

vec4 shade(Piece piece) {
	vec4 ink = texture(sheet, piece.own.xy);
	vec3 colour = min(ink.rgb / max(ink.a, 0.001), 1.0) * piece.colour.rgb;
	vec3 light = lit > 0.5 ? pow(colour, vec3(2.2)) * light_at(piece.at, piece.normal, 0.3) : light_for(colour);
	return vec4(light, ink.a * piece.colour.a);
}
#endif
