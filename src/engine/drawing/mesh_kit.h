#pragma once
// The one builder of models. A recipe calls primitives one after another; each adds triangles in the kit's current
// transform, stamped with its current surface kind and sway.
//
// Simpler versions of a model come from the same recipe. The kit knows how large an error may be (in tiles): round
// shapes then take fewer steps and rods thinner than the error are left out. Recipes draw the same random numbers
// and need not know. Only helpers that write round shapes triangle by triangle ask steps() and skips().
#include "engine/drawing/mesh.h"

#include <span>
#include <string>

enum Surface : uint8_t {
	KIND_PLAIN,
	KIND_WOOD,
	KIND_PLASTER,
	KIND_FOLIAGE,
	KIND_STONE,
	KIND_METAL,
	KIND_CLOTH,
	KIND_GLOW,
	KIND_GRASS,
	KIND_GLASS,
	KIND_SNOWCAP,
	KIND_GLAZE,
	KIND_PICKED,  // leaves that grow no more: no season changes them
};

// Wood is never see-through: its opacity tells the shader along which axis the grain runs. Otherwise it stands upright.
constexpr float GRAIN_ALONG_X = 254 / 255.f, GRAIN_ALONG_Z = 253 / 255.f;

class MeshKit {
public:
	// Three in a row are a triangle. Recipes may move and recolour what they have drawn.
	struct Corner {
		vec3 position, normal;
		Colour colour;
		uint8_t kind, joint;
		float sway;
	};
	struct Mark {
		std::string name;
		vec3 point;
		vec2 size{0};  // of a board, and the colour of what is written on it
		Colour ink;
		mat3 turn = mat3(1);  // of the transform that it was made in
	};

	uint8_t kind = KIND_PLAIN;
	uint8_t joint = 0;  // which part of a figure the next pieces move with
	float sway = 0;     // 0 rigid .. 1
	mat4 xform = mat4(1);
	std::vector<Corner> corners;
	std::vector<Mark> marks;

	explicit MeshKit(float largest_error = 0) : error(largest_error) {}
	static MeshKit marks_only();  // draws nothing, but turns, moves and notes marks like any other

	// Where the next pieces go. push: the new transform acts first.
	void push(const mat4&);
	void push_at(vec3 position, float yaw = 0, float scale = 1) { push(placed(position, yaw, scale)); }
	void pop();
	void mark(std::string name, vec3 point, vec2 size = vec2(0), Colour ink = {}) {
		marks.push_back({std::move(name), apply(xform, point), size, ink, mat3(xform)});
	}

	// Pieces. "basis" turns (and may scale) a piece about its own place.
	using Basis = const mat3&;
	void tri(vec3 a, vec3 b, vec3 c, Colour);  // faces along (b - a) x (c - a)
	void tri_smooth(vec3 a, vec3 b, vec3 c, vec3 na, vec3 nb, vec3 nc, Colour);
	void quad(vec3 a, vec3 b, vec3 c, vec3 d, Colour);
	void box(vec3 centre, vec3 size, Colour, Basis = mat3(1));
	void wedge(vec3 centre, vec3 size, float drop, Colour, Basis = mat3(1));
	void cylinder(
		vec3 base, float r_bottom, float r_top, float height, Colour, int sides = 8, bool caps = true, Basis = mat3(1));
	void rod(vec3 from, vec3 to, float r_from, float r_to, Colour, int sides = 6);
	void sphere(vec3 centre, vec3 radii, Colour, int segments = 10, int rings = 6, Basis = mat3(1), float wobble = 0);
	void sphere(vec3 centre, float radius, Colour colour, int segments = 10, int rings = 6) {
		sphere(centre, vec3(radius), colour, segments, rings);
	}
	void blob(vec3 centre, vec3 radii, Colour, float wobble = 0.1f, int segments = 9, int rings = 5);
	void cone(vec3 base, float radius, float height, Colour, int sides = 8, Basis = mat3(1));
	void disc(vec3 centre, float radius, Colour, int sides = 12, Basis = mat3(1));  // seen from its upper side only
	void torus(
		vec3 centre, float ring_radius, float tube_radius, Colour, int segments = 16, int sides = 6, Basis = mat3(1));
	void leaf(vec3 base, float length, float width, Colour, float yaw = 0, float tilt = 0);
	// An oval seen from both sides, a little domed: the leaves of tree crowns. It faces along the basis's up axis.
	void card(
		vec3 at, float width, float length, float dome, Colour front, Colour back, int sides = 8, Basis = mat3(1));
	void prism(vec3 base, std::span<const vec2> outline, float height, Colour, Basis = mat3(1));
	void gable_roof(vec3 base, float width, float depth, float rise, Colour, float overhang = 0.2f,
		float thickness = 0.12f, Basis = mat3(1));
	void gable_end(vec3 base, float width, float rise, Colour, Basis = mat3(1));

	// Other models, at this kit's exactness.
	void append_kit(const MeshKit&, const mat4& at = mat4(1), Colour tint = {});
	void append_model(const Model&, const mat4& at = mat4(1), Colour tint = {});

	int vertex_count() const { return int(corners.size()); }
	// The size of what was drawn so far, the same at every exactness: fit models by it.
	Box bounds();
	// Bends the normals from corner "start" on away from a centre: many small pieces then shade as one round body.
	void spherize(int start, vec3 centre, float amount = 0.75f);

	int steps(int told, float radius) const;  // how many steps a circle needs here, at most as many as told
	bool skips(float thickness) const;        // too thin to be seen here
	float rounded(float radius, int sides, int told) const;  // what a circle of fewer sides needs to look as wide

	MeshData commit() const;  // merges equal corners, and pieces that lie back to back

private:
	friend class Model;
	void emit(vec3 position, vec3 normal, Colour colour);
	void solid(const vec3 (&corner)[8], Colour);
	Colour grained(Colour, vec3 along, float length, float width) const;
	void append_merged(const MeshData&);
	bool mirrored() const { return glm::determinant(mat3(xform)) < 0; }

	std::vector<mat4> saved;
	float error = 0;
	bool drawing = true;
	bool caster = false;           // for shadows: keeps inside of what is drawn, or it would throw patches on itself
	const Model* model = nullptr;  // whose recipe is running
	std::vector<Box> measured;     // the answers of bounds() so far
};
