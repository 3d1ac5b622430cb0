#pragma once
// Programs for the graphics chip, put together from the files in shaders/. Only the drawing code includes this.
#include "engine/drawing/material.h"

#include <cstdint>
#include <set>
#include <string>
#include <vector>

// The same shader file serves several purposes.
enum Variant : uint8_t {
	JOINTED = 1,  // vertices name the joint that they move with
	SHADOW = 2,   // into the sun's shadow map
	AT_ONCE = 4,  // ends with the tone curve, where targets hold no more than white
	// Where the processor draws, lines that would add nothing are left out (see common.glsl). None or one of:
	SNOWLESS = 8,   // open land
	DRY = 16,       // the same without rain
	IN_ROOM = 24,   // these three serve as long as one stays there
	FAIR = 32,      // open land, dry and bright
	LEFT_OUT = 56,  // whichever it is
	VARIANTS = 40,
};

// What the shaders know of a frame, in the order of the block "Frame" in shaders/common.glsl.
struct FrameBlock {
	mat4 to_screen, to_shadow;
	vec4 eye_time;        // the time in seconds
	vec4 forward;         // the way the camera looks
	vec4 to_sun_shadows;  // toward the sun; how dark its shadows are
	vec4 sun, to_fill, fill;
	vec4 lamp_range, lamp;
	vec4 ambient;
	vec4 background;
	vec4 tone;          // exposure, white, contrast, saturation
	vec4 shadow_texel;  // size of a point of the shadow map: of its width, of its height, in tiles
	vec4 film;          // 1 for the film-like curve
};

namespace Shaders {
constexpr int SHADOW_UNIT = 0, JOINTS_UNIT = 1, FIRST_UNIT = 2;
constexpr size_t DEPTH_ALONE = size_t(1) << 31;  // a way to draw, beside way_of()

struct Program {
	unsigned name = 0;  // 0: broken, nothing can be drawn with it
	struct Uniform {
		std::string name;
		int place;
		unsigned type;
		int unit;  // of a texture, else -1
	};
	std::vector<Uniform> uniforms;
	mutable std::set<size_t> ways;  // in which it has drawn
};

const Program& program(const std::string& shader, int variant);

// The same without a long wait, see making.h. The way it draws: one number for all that the software renderer makes anew.
const Program* program_now(const std::string& shader, int variant, size_t way);   // null: it isn't there
const Program* program_soon(const std::string& shader, int variant, size_t way);  // and is begun, if there is time
size_t way_of(const Material&, int samples);
int left_out(const Values&);  // as much as shows the same
int lasting(int variant);     // the same, but it also serves by night

void use(const Program&, const Material&);  // with the material's values; unset ones are 0
void set_frame(const FrameBlock&);
void set_world(const Values&);  // the block "World" in shaders/world.glsl

// A pass over the whole target: shaders/NAME.glsl has only a fragment part, or else the text given here is it. Set its
// uniforms by name after this.
const Program& screen_program(const std::string& shader, const std::string& text = {});
const Program& own_program(const std::string& shader);  // shaders/NAME.glsl has both parts, with inputs of its own
int place(const Program&, std::string_view uniform);
void read_from(const Program&, std::string_view sampler, unsigned texture);
void cover_screen();
vec3 light_of(Colour);  // a painter's colour as light
}
