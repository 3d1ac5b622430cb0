#pragma once
// What things are made of: triangles in memory (MeshData), and models that have a simpler version for each distance.
#include "base/names.h"
#include "engine/colour.h"
#include "engine/maths.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

class MeshKit;

// 24 bytes, as the shaders read them. The front of a triangle is the side from which its corners run clockwise.
struct Vertex {
	vec3 position{0};
	uint32_t normal = 0;  // three times ten bits and a Back, see pack_normal
	uint8_t r = 255, g = 255, b = 255, a = 255;
	uint8_t kind = 0;    // surface kind
	uint8_t sway = 0;    // 0 is rigid, 255 bends the whole way in the wind
	uint8_t joint = 0;   // which part of a figure it moves with
	uint8_t back = 128;  // brightness of the other side of a two-sided piece, 128 is the same

	Colour colour() const { return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255}; }
	void paint(Colour);
};
static_assert(sizeof(Vertex) == 24);

// What is behind a triangle: nothing, or the same piece again, with its normal turned round or kept.
enum class Back : uint32_t { none = 0, turned = 1, kept = 3 };

uint32_t pack_normal(vec3 normal, Back = Back::none);
vec3 unpack_normal(uint32_t packed);
inline Back back_of(uint32_t packed) { return Back(packed >> 30); }

struct MeshData {
	std::vector<Vertex> vertices;
	std::vector<uint32_t> indices;  // three a triangle
	bool two_sided = false;

	bool empty() const { return indices.empty(); }  // a mesh without triangles is a legal mesh
	size_t triangles() const { return indices.size() / 3; }
	Box bounds() const;
	void append(const MeshData&, const mat4& at = mat4(1), int joint = -1);  // -1 keeps the joints
};

// How exact a model is. The numbers are the largest errors in tiles: FULL is as told.
enum class Detail : uint8_t { full, near, far, shadow };
constexpr float DETAIL_ERROR[] = {0, 0.01f, 0.02f, 0.08f};
static_assert(std::size(DETAIL_ERROR) == count_of<Detail>());

// What an object shows, shared by all that look alike: equal models are drawn together.
// A recipe is run when a version is first needed, each time with the same draws; the kit alone knows how exact to be.
class Model {
public:
	using Recipe = std::function<void(MeshKit&)>;
	struct Part {
		std::shared_ptr<const Model> model;
		int joint = 0;
		friend bool operator==(const Part& a, const Part& b) { return a.model == b.model && a.joint == b.joint; }
	};

	explicit Model(Recipe, float shown_at = 1);  // the scale at which it is mostly shown: larger asks for more detail
	explicit Model(MeshData);                    // one version for every distance
	explicit Model(std::vector<Part>);           // a figure: other models, each moving with one of its joints
	~Model();
	Model(const Model&) = delete;
	Model& operator=(const Model&) = delete;

	const MeshData& data(Detail = Detail::full) const;
	const Box& bounds() const { return measures().back(); }  // of the full version
	bool empty() const { return data(Detail::near).empty(); }
	void replace(MeshData);  // a mesh that is rebuilt while it is shown; not for recipes

	bool ready(Detail) const;  // made already, so that drawing it costs no time

	struct Uploaded;  // the copy on the graphics chip
	Uploaded& uploaded(Detail) const;

private:
	friend class MeshKit;
	struct Version {
		std::unique_ptr<MeshData> data;
		std::unique_ptr<Uploaded> uploaded;
	};
	void fill(MeshKit&) const;                              // into an empty kit, at its exactness
	bool told() const { return recipe || !parts.empty(); }  // and can be made again, at any exactness
	Version& version(Detail detail) const { return versions[told() ? int(detail) : 0]; }
	const std::vector<Box>& measures() const;  // what the full version answered to MeshKit::bounds(), then the whole

	Recipe recipe;
	std::vector<Part> parts;
	float shown_at = 1;
	mutable std::vector<Box> measured;
	mutable Version versions[count_of<Detail>()];
};

using ModelRef = std::shared_ptr<const Model>;
