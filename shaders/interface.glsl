// Everything flat: letters, pictures, boxes with round corners, soft shadows, lines.
uniform vec2 window;

#ifdef VERTEX
layout(location = 0) in vec4 place;  // in pixels from the upper left corner; the inner values
layout(location = 1) in vec4 colour;
layout(location = 2) in vec2 extent;  // these in eighths of a pixel
layout(location = 3) in vec3 form;
layout(location = 4) in vec2 source;  // which texture; what it is
out vec2 inner;
out vec4 ink;
flat out vec2 half_size;
flat out vec3 round_blur_width;
flat out ivec2 what;

void main() {
	inner = place.zw;
	ink = vec4(colour.rgb * colour.a, colour.a);
	half_size = extent / 8.0;
	round_blur_width = form / 8.0;
	what = ivec2(source + 0.5);
	gl_Position = vec4(place.x / window.x * 2.0 - 1.0, 1.0 - place.y / window.y * 2.0, 0, 1);
}
#else
uniform sampler2D sheet0, sheet1, sheet2, sheet3, sheet4, sheet5, sheet6, sheet7;
in vec2 inner;
in vec4 ink;
flat in vec2 half_size;
flat in vec3 round_blur_width;
flat in ivec2 what;
out vec4 result;

// All corners of a triangle name the same one, so neighbouring points agree on the way through here.
vec4 sheet(vec2 at) {
	if (what.x < 4) {
		if (what.x < 2) return what.x == 0 ? texture(sheet0, at) : texture(sheet1, at);
		return what.x == 2 ? texture(sheet2, at) : texture(sheet3, at);
	}
	if (what.x < 6) return what.x == 4 ? texture(sheet4, at) : texture(sheet5, at);
	return what.x == 6 ? texture(sheet6, at) : texture(sheet7, at);
}

float box() {
	float corner = round_blur_width.x, blur = round_blur_width.y, width = round_blur_width.z;
	vec2 beyond = abs(inner) - half_size + corner;
	float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - corner;
	if (blur > 0.0) return smoothstep(1.0, 0.0, clamp(0.5 + distance / (2.0 * blur), 0.0, 1.0));
	if (width > 0.0) distance = abs(distance + width * 0.5) - width * 0.5;
	return clamp(0.5 - distance, 0.0, 1.0);
}

void main() {
	if (what.y == 1) {
		result = sheet(inner) * ink;
	} else if (what.y == 2) {
		result = ink * box();
	} else if (what.y == 0) {
		result = ink;
	} else {
		float along = clamp(what.y == 4 ? length(inner) : inner.x + inner.y, 0.0, 1.0);
		result = sheet((half_size + vec2(0.5 + along * 255.0, 0.5)) / 1024.0) * ink;
	}
}
#endif
