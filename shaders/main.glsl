// The frame around a shader's place() and shade(); see common.glsl.
across vec3 through_at;
across vec3 through_normal;
across vec3 through_inner;
across vec4 through_colour;
across vec4 through_own;
across vec4 through_traits;  // kind, sway, shade of the back, 1: the back keeps its normal

#ifdef VERTEX
in vec3 position;
in vec4 normal;
in vec4 colour;
in vec4 traits;  // kind, sway, joint (of trees: height), shade of the back
in vec4 row0, row1, row2, own;

#ifdef JOINTED
uniform sampler2D joints;  // three texels a joint, 192 to a row
vec4 joint_row(int index) { return texelFetch(joints, ivec2(index % 192, index / 192), 0); }
#endif

void main() {
#ifdef JOINTED
	int first = int(row0.x) + int(traits.z) * 3;
	vec4 r0 = joint_row(first), r1 = joint_row(first + 1), r2 = joint_row(first + 2);
#else
	vec4 r0 = row0, r1 = row1, r2 = row2;
#endif
	vec4 at = vec4(position, 1);
	Point point;
	point.at = vec3(dot(r0, at), dot(r1, at), dot(r2, at));
	// By the inverse of the scale, so that flattened shapes stay round to the light.
	vec3 x = vec3(r0.x, r1.x, r2.x), y = vec3(r0.y, r1.y, r2.y), z = vec3(r0.z, r1.z, r2.z);
	vec3 turned = x * (normal.x / max(dot(x, x), 1e-8)) + y * (normal.y / max(dot(y, y), 1e-8)) +
				  z * (normal.z / max(dot(z, z), 1e-8));
	point.normal = turned / max(length(turned), 1e-8);
	point.colour = vec4(pow(colour.rgb, vec3(2.2)), colour.a);
	point.kind = traits.x;
	point.sway = traits.y / 255.0;
	point.tall = traits.z / 16.0 * length(y);
	point.grown = length(x);
	point.own = own;
	point.root = vec3(r0.w, r1.w, r2.w);
	point.frame = mat3(x, y, z);
	place(point);
	through_at = point.at;
	through_normal = point.normal;
	through_inner = position;
	through_colour = point.colour;
	through_own = point.own;
	through_traits = vec4(point.kind, point.sway, traits.w / 128.0, normal.w < -0.2 ? 1.0 : 0.0);
#ifdef SHADOW
	gl_Position = to_shadow * vec4(point.at, 1);
	gl_Position.z = max(gl_Position.z, -gl_Position.w);  // what stands nearer to the sun than the map begins
#else
	gl_Position = to_screen * vec4(point.at, 1);
#endif
}
#else

#if !defined(SHADOW) || defined(CUT)
Piece piece_here() {
	Piece piece;
	piece.at = through_at;
	piece.normal = normalize(through_normal);
	piece.inner = through_inner;
	piece.colour = through_colour;
	piece.kind = floor(through_traits.x + 0.5);
	piece.sway = through_traits.y;
	piece.own = through_own;
	piece.behind = !gl_FrontFacing;
	if (piece.behind) {
		// Leaves on a round body are lit like the body from both sides, beyond its outline as at its outline. All else
		// turns its normal to the eye.
		vec3 to_eye = normalize(eye.xyz - piece.at);
		float away = min(dot(piece.normal, to_eye), 0.0);
		piece.normal =
			through_traits.w > 0.5 ? normalize(piece.normal - to_eye * away) : piece.normal * (away < 0.0 ? -1.0 : 1.0);
		piece.colour.rgb *= pow(through_traits.z, 2.2);
	}
	return piece;
}
#endif

#ifdef SHADOW
void main() {
#ifdef CUT
	shade(piece_here());
#endif
}
#else
#ifdef AT_ONCE
#include "tone.glsl"
#endif
out vec4 result;
void main() {
	result = shade(piece_here());
	// A number that is none would spread with the glow.
	result.rgb = min(mix(vec3(0), result.rgb, greaterThanEqual(result.rgb, vec3(0))), 60.0);
#ifdef AT_ONCE
	result.rgb = toned(result.rgb, tone, film.x);
#endif
}
#endif
#endif
