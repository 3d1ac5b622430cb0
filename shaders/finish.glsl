// The picture as it is seen: glow, tone curve, opacity.
#include "tone.glsl"
uniform sampler2D picture, shine;
uniform vec4 tone;
uniform vec4 options;   // film-like curve; strength of the glow; 0: toned already; 1: upside down
uniform float opaque;   // 1: whatever opacity was left behind counts for nothing
uniform float corners;  // how much darker and warmer than the middle
in vec2 uv;
out vec4 result;

void main() {
	vec2 at = options.w > 0.5 ? vec2(uv.x, 1.0 - uv.y) : uv;
	result = texture(picture, at);
	result.a = max(result.a, opaque);
	if (options.z > 0.5) {
		result.rgb += texture(shine, at).rgb * options.y * 0.25;
		float opacity = clamp(result.a, 0.0, 1.0);
		result = vec4(toned(result.rgb / max(opacity, 0.0001), tone, options.x) * opacity, opacity);
	}
	vec2 out_of = (uv - 0.5) * 2.0;
	float corner = corners * smoothstep(0.7, 2.0, dot(out_of, out_of));
	result.rgb *= 1.0 - corner * vec3(0.5, 0.56, 0.62);
}
