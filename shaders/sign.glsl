// Text and pictures from a shared sheet. The thing's own four numbers are packed: the place and the size of its picture
// on the sheet, its tint, and its opacity.
uniform sampler2D sheet;
uniform float lit;  // 1: sun and lamps fall on it

#ifdef VERTEX
vec2 pair(float packed) { return vec2(mod(packed, 1024.0), floor(packed / 1024.0)); }

void place(inout Point point) {
	vec2 on_sheet = (pair(point.own.x) + pair(point.own.y) * point.colour.rg) / 1024.0;
	float tint = point.own.z;
	point.colour = vec4(mod(tint, 256.0), mod(floor(tint / 256.0), 256.0), floor(tint / 65536.0), point.own.w * 255.0) / 255.0;
	point.own.xy = on_sheet;
}
#else
vec4 shade(Piece piece) {
	vec4 ink = texture(sheet, piece.own.xy);
	vec3 light = pow(ink.rgb / max(ink.a, 0.001) * piece.colour.rgb, vec3(2.2));
	if (lit > 0.5) light *= light_at(piece.at, piece.normal);
	return vec4(light, ink.a * piece.colour.a);
}
#endif
