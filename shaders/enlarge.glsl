// A picture that was drawn coarsely and without samples, as large as it is seen. Stairs become slopes: each spot is mixed
// along the edge that runs through it, more the flatter the edge lies.
uniform sampler2D picture;
uniform vec2 texel;
in vec2 uv;
out vec4 result;

const float FARTHEST = 8.0;  // pixels along an edge

float grey(vec4 colour) { return dot(colour.rgb, vec3(0.299, 0.587, 0.114)); }
float beside(float x, float y) { return grey(texture(picture, uv + vec2(x, y) * 0.5 * texel)); }
vec4 both_ways(vec2 way) { return 0.5 * (texture(picture, uv - way) + texture(picture, uv + way)); }

void main() {
	result = texture(picture, uv);
	float here = grey(result), nw = beside(-1.0, 1.0), ne = beside(1.0, 1.0), sw = beside(-1.0, -1.0),
		  se = beside(1.0, -1.0);
	float darkest = min(here, min(min(nw, ne), min(sw, se))), brightest = max(here, max(max(nw, ne), max(sw, se)));
	if (brightest - darkest < max(0.03, brightest * 0.1)) return;
	vec2 edge = vec2(nw + ne - sw - se, nw + sw - ne - se);
	float least = max((nw + ne + sw + se) * 0.03, 0.008);
	edge = clamp(edge / (min(abs(edge.x), abs(edge.y)) + least), -FARTHEST, FARTHEST) * texel;
	vec4 near = both_ways(edge / 6.0), far = 0.5 * (near + both_ways(edge / 2.0));
	result = grey(far) < darkest || grey(far) > brightest ? near : far;  // it has reached something else
}
