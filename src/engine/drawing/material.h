#pragma once
// How a surface is drawn: a shader from shaders/NAME.glsl with named parameters. shaders/README.md has the contract.
#include "engine/drawing/picture.h"

#include <map>
#include <string>
#include <string_view>
#include <variant>

// Named parameters. Colours arrive in the shader as light (linear), everything else as it is.
class Values {
public:
	using Value = std::variant<float, int, vec2, vec3, vec4, mat4, Colour, TextureRef>;

	void set(std::string_view name, Value value);
	const Value* get(std::string_view name) const;
	const std::map<std::string, Value, std::less<>>& all() const { return values; }
	uint32_t version() const { return changes; }  // no two sets of values ever share one

private:
	std::map<std::string, Value, std::less<>> values;
	uint32_t changes = next_version();
	static uint32_t next_version();
};

enum class Blend : uint8_t {
	none,
	over,  // by opacity
	add,   // light added to what lies behind
};

class Material : public Values {
public:
	explicit Material(std::string shader_name, Blend how = Blend::none, int draw_order = 0)
		: shader(std::move(shader_name)),
		  blend(how),
		  order(draw_order) {}

	std::string shader;
	Blend blend;
	// The lower first; see-through equals far before near. Ground comes late: what things hide of it costs nothing then.
	int order;
	bool depth_test = true;   // false: over everything, for bars and labels
	bool both_sides = false;  // shows back faces, with the normal turned to the viewer
	bool nearest = false;     // see-through, but not to its own inside
	bool below_figures =
		false;  // see-through, and drawn before whoever moves about: shade that lies on grass, not on him
};

using MaterialRef = std::shared_ptr<const Material>;
