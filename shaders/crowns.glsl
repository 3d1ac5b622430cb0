// Trees, bushes and ivy. One model stands in many places: here each gets a shape, a tint and an outline of its own.
#ifdef VERTEX
// Crowns swell and lean, each in its own way; trunks stay where they stand.
void grow(inout Point point) {
	float high = point.at.y - point.root.y, free = smoothstep(0.9, 2.2, high);
	if (free <= 0.0) return;
	vec3 own_way = vec3(point.root.xz, point.root.x + point.root.z) * 2.7, p = point.at - point.root;
	vec3 swell = sin(2.3 * p.yzx + own_way) * sin(1.7 * p.zxy + own_way.zxy);
	point.at += free * vec3(0.3, 0.26, 0.3) * swell;
}
#else
uniform sampler2D leafage;  // see world/leafage.h

// How much light the leaf there takes, and how far out it hangs. Painted as the game looks at it, which never turns.
vec2 leaf_of(Piece piece) {
	vec2 seen = vec2(piece.at.x, 0.69 * piece.at.z - 0.72 * piece.at.y) / 2.2 + piece.colour.a * vec2(7.3, 3.1);
	vec4 both = texture(leafage, seen);
	return is(piece.kind, SNOWCAP) ? both.ba : both.rg;
}

// Where the crown turns away from the eye it ends in leaves, not in a line.
void fray(Piece piece, vec2 leaf) {
	float facing = abs(dot(piece.normal, normalize(eye.xyz - piece.at)));
	if (facing < 0.75 * (1.08 - leaf.y)) discard;
}

// Crowns have a bright shoulder and a cool, deep side.
vec3 crown_light(Piece piece, vec2 leaf) {
	float shoulder = smoothstep(-0.35, 0.9, dot(piece.normal, vec3(-0.5, 0.82, -0.1)));
	vec3 side = mix(vec3(0.34, 0.46, 0.56), vec3(1.2, 1.14, 0.92), shoulder);
	return side * (0.3 + 1.35 * leaf.x);
}
#endif
