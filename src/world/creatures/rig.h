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
#include "engine/mesh_kit.h"
#include "world/creatures/clay.h"
#include "world/creatures/creature.h"

#include <functional>

constexpr float SIDES[] = {-1, 1};  // the creature's left, then its right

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

// What grows on it. The opacity of its corners tells the shader (pelt.glsl).
// Patches know which joint they lie on, so that they go on over shoulders and hips: from there on one number for each.
enum class Pelt : uint8_t { none, skin, fur, wool, feathers, dapples, patches, patched_head = 11, sleek };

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
	uint8_t fur = KIND_CLOTH;      // the surface that each joint begins with
	Pelt pelt = Pelt::none;        // with one, the back is darker than the belly, and soft shade lies below the body
	std::vector<Ellipsoid> flesh;  // trunk, neck and head: where limbs or each other leave them, the seam is smooth
	Clay clay;                     // or all of these as one body, told before its hide is drawn
	std::optional<Colour> socks;   // of the lower legs
	vec2& shade;                   // otherwise a circle of the kind's radius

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

	// Both eyes, on a joint of their own: so they can blink. The direction is that of the right one.
	void eyes(const Ellipsoid& head, vec3 direction, float part, float size, Colour iris = EYE);

	void patch(const Ellipsoid& body, vec3 direction, vec2 size, Colour, float spin = 0);  // lies on its skin
	// A band that lies on the flesh, around a point within it and across the second axis. Returns where it is in front.
	vec3 collar(vec3 around, const mat3& turn, float width, Colour, int part = Clay::ALL);
	// Turned about an upright axis; the profile's points are (radius, height), from the bottom up.
	void lathe(vec3 base, std::span<const vec2> profile, Colour, int sides, float depth = 1);

	// The hide over a part of the clay, around a line within it from back to front. "rooted": both its ends lie
	// within other parts. Colours are those of each corner.
	using Paint = std::function<Colour(vec3 at)>;
	void skin(int part, std::span<const vec3> spine, int rings, int sides, const Paint&, bool rooted = false);
	vec3 on_skin(int part, vec3 from, vec3 way, float deeper = 0) const {
		return from + (clay.reach(from, glm::normalize(way), part) - deeper) * glm::normalize(way);
	}

	// Both eyes set into the clay, where this way from a point within the head leaves it. The way is that of the right one.
	// "white": how much larger what is seen of it is.
	void set_eyes(int part, vec3 from, vec3 way, float size, Colour iris = EYE, float white = 0);

	void fleck(vec3 at, vec3 radii, Colour, const mat3& turn);  // a lens that lies on the skin, of few triangles
	// Both of them, where this way from within the head leaves it.
	void cheeks(int part, vec3 from, vec3 way, float size, Colour = BLUSH);
	void nostrils(int part, vec3 from, vec3 way, vec2 size, Colour);
	// Flat across its second axis, which points to where the inside is.
	void ear(vec3 at, vec3 radii, const mat3& turn, Colour outside, Colour inside);

	struct Hoofed {
		vec3 front, back;   // hips, of the right side
		float thigh, shin;  // radii
		Colour fur, horn;
		float hoof;  // its height
		bool cloven = true;
	};
	void shape_legs(const Hoofed&);   // the last of the clay
	void hoofed_legs(const Hoofed&);  // with knees and hocks

private:
	friend class Plush;
	void hoof(vec3 below, const Hoofed&);
	void finish();

	mat4 frame;
	Skeleton& bones;
	int current = -1;
	uint8_t kind_before, joint_before;
	size_t first;  // of its corners
};
