#pragma once
// What the recipes of items share. One unit is a tile, the front faces +z, the ground is y 0.
// Outlines lie in the x-y plane; profiles are points of (radius, height), lowest first; a basis turns a piece about its
// own place. Pieces take the kit's kind and leave it. Simpler versions keep silhouette and colours.
#include "models/item_models.h"
#include "models/prop_kit.h"

namespace ItemModels {
using PropModels::tri_facing, PropModels::tri_out;
using Points = std::vector<vec2>;
using Path = std::vector<vec3>;
using Colours = std::vector<Colour>;

// The form of an item. It follows from the item's `form`, by a key or by its own name, else from its id.
template <class T> struct Form {
	std::string_view name;
	T what;
	std::array<std::string_view, 4> keys = {};
};
bool names(const Look& look, std::string_view name);  // as its id or its form
template <class T, size_t count> const T& chosen(const Look& look, const Form<T> (&forms)[count]) {
	const auto by_key = [&](std::string_view word) -> const T* {
		for (const Form<T>& form: forms)
			for (const std::string_view key: form.keys)
				if (!word.empty() && key == word) return &form.what;
		return nullptr;
	};
	if (const T* what = by_key(look.form)) return *what;
	for (const Form<T>& form: forms)
		if (!look.form.empty() && form.name == look.form) return form.what;
	const T* what = by_key(look.id);
	return what ? *what : forms[0].what;  // the first is the usual one
}

float rnd(int i, int salt = 0);  // the only source of variation: 0 <= x < 1, for ever the same
float lerp_keys(std::span<const float> keys, std::span<const float> values, float at);
inline vec3 around(float angle) { return {std::cos(angle), 0, std::sin(angle)}; }
inline vec3 around(int i, int count, float start = 0) { return around(start + 2 * PI * float(i) / float(count)); }
mat3 basis_y(vec3 up);  // carries +y there
inline mat3 stretched(vec3 by) { return {{by.x, 0, 0}, {0, by.y, 0}, {0, 0, by.z}}; }

constexpr float FACE_TILT = 0.7f;
// Its face turns up to who looks at it. Whole fruit leans back a little too: from above a ball is a ball, but now stalk
// and shoulders show.
inline mat3 leaned(float angle = FACE_TILT) { return pitched(-angle); }
class Pose {  // holds for the pieces drawn in its block
public:
	Pose(MeshKit& posed, const mat3& turn, vec3 at = vec3(0)) : kit(posed) { kit.push(::placed(at, turn)); }
	~Pose() { kit.pop(); }
	Pose(const Pose&) = delete;
	Pose& operator=(const Pose&) = delete;

private:
	MeshKit& kit;
};

// Flat things.
Points star_outline(int points, float outer, float inner, float turn = 0);
Points gear_outline(int teeth, float tip, float root);
Points oval(int sides, float rx, float ry, float wobble = 0, int salt = 0);
void slab(MeshKit& kit, vec3 centre, const Points& outline, float depth, Colour colour, const mat3& basis = mat3(1));
void plate(MeshKit& kit, vec3 centre, float rx, float ry, float depth, Colour, float wobble = 0, int salt = 0);
// A round piece that stands out toward the viewer, with its back at this place.
inline void button(MeshKit& kit, vec3 back, float radius, float depth, Colour colour, int sides = 12) {
	kit.cylinder(back, radius, radius, depth, colour, sides, true, pitched(PI / 2));
}
void quad_out(MeshKit& kit, vec3 a, vec3 b, vec3 c, vec3 d, Colour colour, vec3 inside);
struct Shaded {
	vec3 at, normal;
	Colour colour;
};
void tri_shaded(MeshKit& kit, const Shaded& a, const Shaded& b, const Shaded& c);  // colours flow into each other
void poly(MeshKit& kit, const Path& points, Colour colour, bool with_back = true);
enum Tip { pointed, rounded };
// A leaf or petal: two-sided, its middle raised by cup times its width toward where it faces.
void blade(MeshKit& kit, vec3 base, vec3 along, vec3 facing, float length, float width, Colour colour,
	Tip tip = pointed, float cup = 0.25f);

// Bodies. Bands colour one piece after another from the start, stripes one side after another.
struct Lathe {
	int sides = 10;
	mat3 basis = mat3(1);
	Colours bands = {};
	int lobes = 0;
	float depth = 0;  // of the furrows between lobes, as a part of the radius
	Colours stripes = {};
	bool caps = true;
};
void lathe(MeshKit& kit, vec3 base, const Points& profile, Colour colour, const Lathe& how = {});
struct Tube {
	int sides = 6;
	bool caps = true;
	Colours bands = {};
};
// Fewer radii than points are spread evenly along the path.
void tube(MeshKit& kit, const Path& path, const std::vector<float>& radii, Colour colour, const Tube& how = {});
struct Rounding {
	float edge = 0.35f;  // near 0 a box, 1 an ellipsoid
	int segments = 12, rings = 8;
	mat3 basis = mat3(1);
};
void rounded_box(MeshKit& kit, vec3 centre, vec3 size, Colour colour, const Rounding& how = {});
void dot(MeshKit& kit, vec3 at, vec3 facing, float radius, Colour colour, float flat = 0.35f);
// Details lie on the skin of what is drawn already, where a ray from inside of it comes out.
struct Skin {
	vec3 at, normal;
};
Skin skin(const MeshKit& kit, vec3 inside, vec3 toward);
void spot(MeshKit& kit, vec3 inside, vec3 toward, vec2 half_size, Colour colour, float flat = 0.35f);
// A line on the skin of a body, through what lies in these directions.
void seam(
	MeshKit& kit, const MeshKit& body, vec3 inside, const Path& toward, const std::vector<float>& radii, Colour colour);
inline void leaf(MeshKit& kit, vec3 base, float length, float width, Colour colour, float yaw, float tilt) {
	kit.kind = KIND_FOLIAGE;
	kit.leaf(base, length, width, colour, yaw, tilt);
	kit.kind = KIND_PLAIN;
}
void eye(MeshKit& kit, vec3 at, vec3 facing, float radius, Colour iris = "2a2226");
void cut_gem(MeshKit& kit, vec3 centre, float radius, float crown, float pavilion, int sides, float table,
	Colour colour, const mat3& basis = mat3(1));
void crystal(MeshKit& kit, vec3 base, vec3 along, float radius, float length, Colour colour, int sides = 6);

// A body along a path, with oval sections of these half heights and half widths: fish.
struct Loft {
	Path path;
	std::vector<float> heights, widths;
	Colour back, flank, belly;
	int ring = 10;
	std::string_view mark = {};  // "band", "darkband", "stripes" or "patches"
	Colour mark_colour = {0, 0, 0};
	std::vector<float> opacities = {};  // none: solid; or else what they tell the shader
};
void loft(MeshKit& kit, const Loft& body);
}
