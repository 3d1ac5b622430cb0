// Laid softly over the next larger one.
uniform sampler2D source;
uniform vec2 texel;
in vec2 uv;
out vec4 result;

void main() {
	vec3 sum = vec3(0);
	for (int y = -1; y <= 1; ++y)
		for (int x = -1; x <= 1; ++x)
			sum += texture(source, uv + vec2(x, y) * texel).rgb * float((2 - abs(x)) * (2 - abs(y)));
	result = vec4(sum / 16.0, 1);
}
