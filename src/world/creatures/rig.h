#pragma once
// What the recipes of creatures draw with. A recipe names a joint, then draws what moves with it, all in one frame: the
// creature at size 1, standing at the origin and facing +z, its right side at +x. So a recipe also tells how the joints
// hang together: it runs once for that without drawing.
//
//   void draw_cow(Rig& rig) {
//       rig.joint("Body", {0, 0, 0});
//       rig.kit.sphere({0, 0.8f, -0.06f}, {0.42f, 0.37f, 0.66f}, hide, 14, 9);
//       rig.grown_joint("Head", {0, 0.94f, 0.48f});
//       ...
//       rig.shade = {0.56f, 0.92f};
//   }
#include "data/model_params.h"
#include "engine/drawing/mesh_kit.h"
#include "world/creatures/creature.h"

struct Skeleton {
	struct Bone {
		std::string_view name;
		Limb limb;
		int parent;  // -1: the creature itself
		vec3 pivot;
		bool grown;  // larger on young ones
	};
	struct Marker {
		std::string_view name;
		int bone;
		vec3 at;
	};
	std::vector<Bone> bones;
	std::vector<Marker> markers;
	vec2 shade;          // half its width and half its length
	bool bends = false;  // it has one skin over its joints, see Plush

	int find(std::string_view bone) const;  // -1: there is none
};

// The colours of a kind's looks, by name; the first is for whoever asks for another.
template <size_t n> struct Coat {
	std::string_view name;
	std::array<Colour, n> colours;
};
template <size_t n, size_t rows> std::array<Colour, n> pick(const Coat<n> (&coats)[rows], std::string_view name) {
	for (const Coat<n>& coat: coats)
		if (coat.name == name) return coat.colours;
	return coats[0].colours;
}
std::optional<Colour> colour_code(std::string_view text);  // six hexadecimal digits

struct Ellipsoid {
	vec3 centre, radii;

	// Where a direction leaves it, or a little within.
	vec3 on(vec3 direction, float part = 1) const { return centre + radii * glm::normalize(direction) * part; }
};

mat4 about(vec3 point, const mat3& turn);
mat3 facing(vec3 direction);    // turns +z there, and keeps up above
const mat3 DOWN = pitched(PI);  // for cones that hang

class Rig {
public:
	static constexpr Colour EYE = "2c2422", SHINE = "fff8ec", BLUSH = "f2a09a";

	Rig(MeshKit&, const ModelParams&, Skeleton&);
	~Rig();

	MeshKit& kit;
	const ModelParams look;
	uint8_t fur = KIND_CLOTH;  // the surface that each joint begins with
	vec2& shade;               // otherwise a circle of the kind's radius

	void joint(std::string_view name, vec3 pivot, std::string_view parent = "Body");
	void grown_joint(std::string_view name, vec3 pivot, std::string_view parent = "Body");
	// "Udder", "Horns" or "Tack". On young ones it shrinks into its pivot, which lies within the body.
	void part_of_adults(std::string_view name, vec3 pivot, std::string_view parent = "Body");
	void marker(std::string_view name, vec3 at);  // of the joint that was named last

	// The front half of an ellipsoid that lies on something, turned there with facing().
	void lens(vec3 at, vec3 radii, Colour, const mat3& turn, int sides = 10);

	// Each is drawn plain, and leaves the kind as it was.
	void eye(vec3 at, float size, vec3 direction, Colour iris = EYE);
	void blush(vec3 at, float size, vec3 direction, Colour = BLUSH);
	void eye(const Ellipsoid& head, vec3 direction, float part, float size, Colour iris = EYE);
	void blush(const Ellipsoid& head, vec3 direction, float part, float size, Colour = BLUSH);

	void patch(const Ellipsoid& body, vec3 direction, vec2 size, Colour, float spin = 0);  // lies on its skin
	// Turned about an upright axis; the profile's points are (radius, height), from the bottom up.
	void lathe(vec3 base, std::span<const vec2> profile, Colour, int sides, float depth = 1);

private:
	friend class Plush;

	mat4 frame;
	Skeleton& bones;
	int current = -1;
	uint8_t kind_before, joint_before;
};
