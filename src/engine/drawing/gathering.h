#pragma once
// What a view draws, sorted so that equal things are one call. Only the drawing code includes this.
#include "engine/drawing/shapes.h"

#include <memory>
#include <unordered_map>

// One copy as the shaders read it: the rows of its transform, and its own four numbers.
struct Instance {
	vec4 row[3];
	vec4 own;
};

// The part of the world that is drawn: what the camera sees, a little more, and what throws a shadow into it.
class Region {
public:
	// Keeps the old region while the camera has hardly moved. True when it changed.
	bool follow(vec3 eye, vec3 forward, const mat4& to_screen, vec3 sunward, bool shadows);
	bool open();  // until then, all the world
	enum Part : uint8_t { outside, shadow_only, inside };
	Part holds(vec3 centre, float radius) const;

private:
	float deepest(const vec4& plane, vec3 point) const { return glm::dot(vec3(plane), point) + plane.w; }
	vec4 planes[6];
	vec3 eye{1e30f}, forward{0}, sunward{0};
	mat4 lens{0};
	bool shadows = false, whole = false;
};

// All that share model, material and shadow.
struct Batch {
	struct Source {
		uint64_t object, version;
		const Copies* copies;
		mat4 at;
		bool operator==(const Source& other) const {
			return object == other.object && version == other.version && at == other.at;
		}
	};
	ModelRef model;
	MaterialRef material;
	bool shadow = false, jointed = false;
	bool hidden = false;                          // only its shadow is seen
	std::vector<Instance> moving, moving_before;  // told anew in every frame
	std::vector<Source> copies, copies_before;
	int seen = 0, all = 0;  // in the buffer: first those in view, then those that only throw a shadow
	int idle = 0;           // frames without anything
	int turn = 0;           // in which the scene named it: decides between equals
	float depth = 0;        // of the farthest, for see-through things
	Detail detail = Detail::near;
	uint64_t measured = 0;  // whose size was asked: it may be replaced while it is shown

	~Batch();
	void fill(const Region&, vec3 eye, vec3 forward);
	int count(bool into_shadow) const;
	void draw(bool into_shadow, bool first_triangle = false);  // program and values are set

private:
	void upload(const std::vector<Instance>&);
	struct Arrays {
		unsigned name = 0;
		uint64_t mesh = 0;
	} arrays[2];  // for the picture, for the shadow
	unsigned buffer = 0;

public:
	unsigned made_in = 0;  // see Graphics::generation
};

class Gathering {
public:
	void one(const Shape&, const mat4& at);
	void many(const Copies&, const mat4& at, uint64_t version);
	void figure(const Figure&, const mat4& at, const std::vector<mat4>& joints);
	void particle(const Shape&, const Instance&);

	mat3 facing{1};  // turns +z toward the camera
	Detail wanted = Detail::near;
	float pixel = 0.02f;  // tiles that a pixel shows, in the middle of the picture

	void gather(const Object& scene, const Region&, bool region_changed, vec3 eye, vec3 forward);
	// In the order to draw them.
	const std::vector<Batch*>& solid() const { return solids; }  // by material
	const std::vector<Batch*>& shades() const { return below; }
	const std::vector<Batch*>& figures() const { return bodies; }  // solid too
	const std::vector<Batch*>& see_through() const { return clear; }
	void choose_details();
	void bind_joints();

private:
	struct Key {
		const void *model, *material;
		int sort;
		bool operator==(const Key& other) const {
			return model == other.model && material == other.material && sort == other.sort;
		}
	};
	struct KeyHash {
		size_t operator()(const Key& key) const {
			return size_t(key.model) * 0x9E3779B97F4A7C15u ^ size_t(key.material) * 31 ^ size_t(key.sort);
		}
	};
	Batch& batch(const Shape&, bool jointed);
	Batch& thrown_by(const Figure&);
	Batch& in_turn(Batch&);
	void walk(const Object&, const mat4& above);

	std::unordered_map<Key, std::unique_ptr<Batch>, KeyHash> batches;
	int turns = 0;
	std::vector<Batch*> solids, below, bodies, clear;
	std::vector<vec4> joint_rows;
	unsigned joint_texture = 0, joints_made_in = 0;
	int joint_height = 0;
};
