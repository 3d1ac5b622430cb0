// Half the size; the first time only what is brighter than the threshold.
uniform sampler2D source;
uniform vec2 texel;
uniform float threshold;
in vec2 uv;
out vec4 result;

void main() {
	vec3 sum = vec3(0);
	for (int y = -1; y <= 1; y += 2)
		for (int x = -1; x <= 1; x += 2) {
			vec3 light = min(texture(source, uv + vec2(x, y) * texel).rgb, 12.0);
			float strength = max(light.r, max(light.g, light.b));
			sum += light * max(strength - threshold, 0.0) / max(strength, 0.0001);
		}
	result = vec4(sum / 4.0, 1);
}
