/*
 * Puts programs together from shader files, keeps them for each graphics context and sets their
 * uniforms. A program goes through begin(), which only hands work to the driver, and finish(),
 * which waits for the result and looks up its uniforms and blocks; program() does both at once,
 * program_soon() spreads them over calls. Values that belong to the whole view go through
 * set_world(), which should come before way_of() and use(), as both depend on what it leaves
 * behind. The program and material last set are remembered, so whatever binds another program here
 * must record it.
 */
#include "engine/drawing/shader.h"

#include "base/log.h"
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"
#include "engine/drawing/making.h"

#include <array>
#include <bit>
#include <cmath>
#include <fstream>
#include <set>
#include <sstream>

namespace Shaders {
constexpr int FRAME_BLOCK = 0, WORLD_BLOCK = 1;

// On its way: the driver may still be at it. Any question about it but compiled() waits until it is done.
struct Begun {
	// A name of 0 means nothing is on its way; the parts are the vertex and the fragment shader.
	unsigned name = 0, parts[2] = {};
};

struct Slot {
	Begun begun;
	std::unique_ptr<Program> program;
};

// Everything made in one context.
struct Made {
	unsigned generation = 0;
	std::map<std::string, std::array<Slot, VARIANTS>> programs;
	std::map<std::string, std::unique_ptr<Program>> screens;
	// By shader, not by variant: once one variant has failed, no further variant is begun.
	std::set<std::string> broken;
	unsigned frame = 0, world = 0, nothing = 0;
	size_t even_sides = 0;  // of the view's pictures: a bit for each that is a power of two
	// Counted in floats from the start of the block, as indices into world_values.
	std::map<std::string, int, std::less<>> world_places;
	std::vector<float> world_values;
	std::map<std::string, TextureRef, std::less<>> world_pictures;
	unsigned current = 0;   // the program in use
	uint32_t material = 0;  // whose values it has
};

static Made& made() {
	static Made things;
	// Names from an earlier context mean nothing in the new one, so all is forgotten without being
	// deleted. References and pointers to programs therefore hold only until the context changes.
	if (things.generation != Graphics::generation()) {
		things = Made();
		things.generation = Graphics::generation();
	}
	return things;
}

// Puts included files in place of their include lines, which must start at the first column. The
// depth limit ends files that include each other in a circle. A missing file gives an empty text,
// by which begin_program() knows it.
static std::string read(const std::string& name, int depth = 0) {
	std::ifstream file(Graphics::folder() + "/shaders/" + name);
	if (!file) Log::error("shader {} is missing", name);
	std::string text;
	for (std::string line; std::getline(file, line);) {
		constexpr std::string_view include = "#include \"";
		if (line.starts_with(include) && depth < 8) {
			text += read(line.substr(include.size(), line.find('"', include.size()) - include.size()), depth + 1);
		} else {
			text += line + '\n';
		}
	}
	return text;
}

static std::string beginning(int variant, bool vertex) {
	std::string text = Graphics::embedded() ? "#version 300 es\nprecision highp float;\nprecision highp int;\n"
											  "precision highp sampler2D;\nprecision highp sampler2DShadow;\n"
											: "#version 330 core\n";
	// One text serves as both parts: what the vertex part declares as "across" is an output there
	// and an input in the fragment part.
	text += vertex ? "#define VERTEX\n#define across out\n" : "#define FRAGMENT\n#define across in\n";
	if (variant & JOINTED) text += "#define JOINTED\n";
	if (variant & SHADOW) text += "#define SHADOW\n";
	if (variant & AT_ONCE) text += "#define AT_ONCE\n";
	if (Graphics::by_processor()) text += "#define BY_PROCESSOR\n";
	// These values are numbers, not separate flags: IN_ROOM is 24, the bits of SNOWLESS and DRY
	// together, so the whole is compared. FAIR defines SNOWLESS, DRY and FAIR; IN_ROOM defines
	// only itself.
	const int left_out = variant & LEFT_OUT;
	if (left_out == IN_ROOM) text += "#define IN_ROOM\n";
	else if (left_out) text += "#define SNOWLESS\n";
	if (left_out == DRY || left_out == FAIR) text += "#define DRY\n";
	if (left_out == FAIR) text += "#define FAIR\n";
	return text;
}

// The index in this list is the attribute location that begin() gives, so vertex arrays must
// follow the same order.
static constexpr const char* INPUTS[] = {"position", "normal", "colour", "traits", "row0", "row1", "row2", "own"};

// The program must be in use already, as glUniform1i acts on the current one.
static void find_uniforms(Program& program) {
	GLint count = 0;
	glGetProgramiv(program.name, GL_ACTIVE_UNIFORMS, &count);
	int unit = FIRST_UNIT;
	for (GLint i = 0; i < count; ++i) {
		char name[100];
		GLint size;
		GLenum type;
		glGetActiveUniform(program.name, GLuint(i), sizeof name, nullptr, &size, &type, name);
		const GLint place = glGetUniformLocation(program.name, name);
		if (place < 0) continue;  // in a block
		const std::string_view known = name;
		const bool texture = type == GL_SAMPLER_2D || type == GL_SAMPLER_2D_SHADOW;
		int own_unit = -1;
		// The shadow map and the joints have fixed units; other samplers count up from FIRST_UNIT.
		// So with shadow_map and two more, the units are 0, 2 and 3.
		if (texture) own_unit = known == "shadow_map" ? SHADOW_UNIT : known == "joints" ? JOINTS_UNIT : unit++;
		if (texture) glUniform1i(place, own_unit);
		// The two with fixed units are left out of the list, so use() never binds anything over
		// them.
		if (own_unit == -1 || own_unit >= FIRST_UNIT) program.uniforms.push_back({name, place, type, own_unit});
	}
}

// Where each value of the block "World" lies; the shader file is the only list of them.
static void find_world(unsigned program, unsigned block) {
	Made& all = made();
	// The first program with the block settles the places for all, so every shader must lay it out
	// alike.
	if (!all.world_places.empty()) return;
	GLint size = 0, count = 0;
	glGetActiveUniformBlockiv(program, block, GL_UNIFORM_BLOCK_DATA_SIZE, &size);
	glGetActiveUniformBlockiv(program, block, GL_UNIFORM_BLOCK_ACTIVE_UNIFORMS, &count);
	std::vector<GLint> members(size_t(count), 0);
	glGetActiveUniformBlockiv(program, block, GL_UNIFORM_BLOCK_ACTIVE_UNIFORM_INDICES, members.data());
	for (const GLint member: members) {
		const GLuint index = GLuint(member);
		char name[100];
		GLint length, offset;
		GLenum type;
		glGetActiveUniform(program, index, sizeof name, nullptr, &length, &type, name);
		glGetActiveUniformsiv(program, 1, &index, GL_UNIFORM_OFFSET, &offset);
		// From bytes to floats: an offset of 16 becomes index 4.
		all.world_places[name] = offset / 4;
	}
	all.world_values.assign(size_t(size) / 4, 0);
}

static unsigned begin_part(GLenum kind, const std::string& text) {
	const unsigned name = glCreateShader(kind);
	const char* start = text.c_str();
	glShaderSource(name, 1, &start, nullptr);
	// The result is not asked for here, since that would make us wait for the driver.
	glCompileShader(name);
	return name;
}

static Begun begin(const std::string& vertex, const std::string& fragment) {
	Begun begun{glCreateProgram(), {begin_part(GL_VERTEX_SHADER, vertex), begin_part(GL_FRAGMENT_SHADER, fragment)}};
	for (const unsigned part: begun.parts) glAttachShader(begun.name, part);
	// Locations take effect when linking, so they must be bound before it.
	for (GLuint i = 0; i < std::size(INPUTS); ++i) glBindAttribLocation(begun.name, i, INPUTS[i]);
	glLinkProgram(begun.name);
	return begun;
}

static bool compiled(const Begun& begun) {
	constexpr GLenum COMPLETION_STATUS = 0x91B1;
	// Where the driver can't be asked without waiting, this says yes, and finish() does the
	// waiting.
	GLint done = 1;
	if (Graphics::compiles_aside()) glGetProgramiv(begun.name, COMPLETION_STATUS, &done);
	return done;
}

static void report(const std::string& shader, const Begun& begun) {
	char words[400] = "";
	// Tells of the first part that failed; only when both compiled is the linker's log the one to
	// show.
	for (const unsigned part: begun.parts) {
		GLint good = 0;
		glGetShaderiv(part, GL_COMPILE_STATUS, &good);
		if (good) continue;
		glGetShaderInfoLog(part, sizeof words, nullptr, words);
		return Log::error("shader {} does not compile:\n{}", shader, words);
	}
	glGetProgramInfoLog(begun.name, sizeof words, nullptr, words);
	Log::error("shader {} does not link:\n{}", shader, words);
}

static std::unique_ptr<Program> finish(const std::string& shader, const Begun& begun) {
	auto program = std::make_unique<Program>();
	const unsigned name = begun.name;
	GLint good = 0;
	// This question waits until the driver is done.
	glGetProgramiv(name, GL_LINK_STATUS, &good);
	if (!good) report(shader, begun);
	// Only after report(), which still reads their logs. The linked program no longer needs them.
	for (const unsigned part: begun.parts) glDeleteShader(part);
	if (!good) {
		glDeleteProgram(name);
		// Never null: a failure shows as a program whose name is 0.
		return program;
	}
	program->name = name;
	// Needed by find_uniforms(). The two lines after it keep use() from believing that the earlier
	// program and its material are still set.
	glUseProgram(name);
	made().current = name;
	made().material = 0;
	find_uniforms(*program);
	const GLuint frame = glGetUniformBlockIndex(name, "Frame"), world = glGetUniformBlockIndex(name, "World");
	if (frame != GL_INVALID_INDEX) glUniformBlockBinding(name, frame, FRAME_BLOCK);
	if (world != GL_INVALID_INDEX) {
		glUniformBlockBinding(name, world, WORLD_BLOCK);
		find_world(name, world);
	}
	return program;
}

static Slot& begin_program(const std::string& shader, int variant) {
	// The highest index is FAIR with all three flags, 32 + 7 = 39, just below VARIANTS.
	Slot& slot = made().programs[shader][size_t(variant)];
	// A shader that failed once is not tried again: one message is enough.
	if (slot.program || slot.begun.name || made().broken.count(shader)) return slot;
	const std::string own = read(shader + ".glsl"), body = read("common.glsl") + own + read("main.glsl");
	if (own.empty()) made().broken.insert(shader);
	else slot.begun = begin(beginning(variant, true) + body, beginning(variant, false) + body);
	return slot;
}

const Program& program(const std::string& shader, int variant) {
	Slot& slot = begin_program(shader, variant);
	if (slot.program) return *slot.program;
	// Taken out of the slot, so the same work is never finished twice.
	if (const Begun begun = std::exchange(slot.begun, {}); begun.name) slot.program = finish(shader, begun);
	if (slot.program && slot.program->name) return *slot.program;
	made().broken.insert(shader);
	slot.program = std::make_unique<Program>(shader == "stand_in" ? Program() : program("stand_in", variant));
	return *slot.program;
}

// Being linked is not enough: it must have drawn this way before, since a new way may cost the
// software renderer another wait.
const Program* program_now(const std::string& shader, int variant, size_t way) {
	const Program* const known = made().programs[shader][size_t(variant)].program.get();
	return known && known->ways.count(way) ? known : nullptr;
}

const Program* program_soon(const std::string& shader, int variant, size_t way) {
	if (const Program* const known = program_now(shader, variant, way)) return known;
	if (!Making::has_time()) return nullptr;
	// Stays null while the driver is still at it; a later call asks again.
	const Program* linked = nullptr;
	{
		// The braces end this step before has_time() is asked again below.
		const Making::Step step;
		const Slot& slot = begin_program(shader, variant);
		if (!slot.begun.name || compiled(slot.begun)) linked = &program(shader, variant);
	}
	return Making::has_time() ? linked : nullptr;  // else it draws with the next frame
}

// Beside the blending, whether the sides of pictures are powers of two.
size_t way_of(const Material& material, int samples) {
	// Depth test adds 4, several samples 8, and the sides of pictures start at 16: blend 1 with
	// depth test, one sample and even_sides 3 gives 1 + 4 + 48 = 53.
	return size_t(material.blend) | (material.depth_test ? 4 : 0) | (samples > 1 ? 8 : 0) | made().even_sides << 4;
}

static float number(const Values& values, const char* name) {
	// A value that is unset or not a float counts as 0, even a whole number.
	const Values::Value* const value = values.get(name);
	const float* const real = value ? std::get_if<float>(value) : nullptr;
	return real ? *real : 0;
}

int left_out(const Values& values) {
	const auto none = [&](std::initializer_list<const char*> names) {
		return std::all_of(names.begin(), names.end(), [&](const char* name) { return number(values, name) == 0; });
	};
	// Any snow needs the full shader, and so does a place partly indoors, say 0.5, or a room with
	// wet or moss. On open land wet gives SNOWLESS; without it, any of the night and mist values
	// gives DRY, and none of them FAIR.
	if (!none({"snow"})) return 0;
	if (number(values, "indoors") == 1 && none({"wet", "moss"})) return IN_ROOM;
	if (!none({"indoors"})) return 0;
	if (!none({"wet"})) return SNOWLESS;
	return none({"night", "moonlight", "kindled", "lamp_glow", "dew", "mist"}) ? FAIR : DRY;
}

// Keeps the other flags: FAIR with JOINTED, 33, becomes DRY with JOINTED, 17.
int lasting(int variant) { return (variant & LEFT_OUT) == FAIR ? (variant & ~LEFT_OUT) | DRY : variant; }

const Program& screen_program(const std::string& shader, const std::string& text) {
	std::unique_ptr<Program>& slot = made().screens[shader];
	// Kept by name alone, so the text matters only on the first call with that name.
	if (!slot) {
		// Vertices 0, 1 and 2 land at (-1, -1), (3, -1) and (-1, 3): one triangle that covers the
		// whole target, with uv from 0 to 1 across it.
		const std::string corners = "across vec2 uv;\nvoid main() {\n"
									"	uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;\n"
									"	gl_Position = vec4(uv * 2.0 - 1.0, 0, 1);\n}\n";
		const std::string own = text.empty() ? read(shader + ".glsl") : text;
		slot = finish(shader, begin(beginning(0, true) + corners, beginning(0, false) + own));
	}
	made().current = slot->name;
	made().material = 0;
	glUseProgram(slot->name);
	return *slot;
}

const Program& own_program(const std::string& shader) {
	// Shares its map with screen_program(), so a name must not be used with both.
	std::unique_ptr<Program>& slot = made().screens[shader];
	if (!slot) {
		const std::string text = read(shader + ".glsl");
		slot = finish(shader, begin(beginning(0, true) + text, beginning(0, false) + text));
	}
	made().current = slot->name;
	made().material = 0;
	glUseProgram(slot->name);
	return *slot;
}

int place(const Program& program, std::string_view uniform) {
	for (const Program::Uniform& known: program.uniforms)
		if (known.name == uniform) return known.place;
	// Also for the shadow map and the joints, which are not in the list. OpenGL ignores a uniform
	// set at -1.
	return -1;
}

void read_from(const Program& program, std::string_view sampler, unsigned texture) {
	for (const Program::Uniform& known: program.uniforms) {
		if (known.name != sampler) continue;
		// The sampler has had its unit since the program was finished, so binding the texture
		// there is enough.
		glActiveTexture(GLenum(GL_TEXTURE0 + known.unit));
		glBindTexture(GL_TEXTURE_2D, texture);
	}
}

void cover_screen() {
	// The core profile draws nothing without a vertex array bound, even where the shader takes no
	// inputs.
	if (!made().nothing) glGenVertexArrays(1, &made().nothing);
	glBindVertexArray(made().nothing);
	glDrawArrays(GL_TRIANGLES, 0, 3);
	++Graphics::counts().calls;
}

vec3 light_of(Colour colour) {
	// The sRGB curve: 0.5 becomes about 0.21.
	const auto channel = [](float c) { return c <= 0.04045f ? c / 12.92f : std::pow((c + 0.055f) / 1.055f, 2.4f); };
	return {channel(colour.r), channel(colour.g), channel(colour.b)};
}

// As plain numbers, and how many.
static std::pair<std::array<float, 16>, int> numbers(const Values::Value& value) {
	// Starts as zeros, so a value of a kind not listed here, such as a picture, comes out as a
	// single 0.
	std::array<float, 16> list{};
	int count = 1;
	if (const auto* real = std::get_if<float>(&value)) list[0] = *real;
	if (const auto* whole = std::get_if<int>(&value)) list[0] = float(*whole);
	const auto fill = [&](const auto& source, int length) {
		count = length;
		for (int i = 0; i < length; ++i) list[size_t(i)] = source[i];
	};
	if (const auto* two = std::get_if<vec2>(&value)) fill(*two, 2);
	if (const auto* three = std::get_if<vec3>(&value)) fill(*three, 3);
	if (const auto* four = std::get_if<vec4>(&value)) fill(*four, 4);
	if (const auto* matrix = std::get_if<mat4>(&value)) fill(&(*matrix)[0][0], 16);
	// Only the colour is turned into light; opacity stays as it is.
	if (const auto* colour = std::get_if<Colour>(&value)) fill(vec4(light_of(*colour), colour->a), 4);
	return {list, count};
}

// In the place of one that nobody has set: black, and to the software renderer like the others.
static const TextureRef& no_picture() {
	static const TextureRef black = [] {
		Picture picture({3, 3});
		// Begins at the fourth byte and goes on by fours: the opacity of each pixel.
		for (size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 255;
		return std::make_shared<const Texture>(std::move(picture));
	}();
	return black;
}

static void set_picture(const Program::Uniform& uniform, const Values::Value* value) {
	const auto* texture = value ? std::get_if<TextureRef>(value) : nullptr;
	const auto shared = made().world_pictures.find(uniform.name);  // one for the whole view
	// The material's own picture comes first, then the view's. One that the material sets to null
	// becomes black and doesn't fall back to the view's.
	if (!texture && shared != made().world_pictures.end()) texture = &shared->second;
	// Before name(), which may bind the texture to the active unit while uploading.
	glActiveTexture(GLenum(GL_TEXTURE0 + uniform.unit));
	glBindTexture(GL_TEXTURE_2D, (texture && *texture ? *texture : no_picture())->name());
}

static void set(const Program::Uniform& uniform, const Values::Value* value) {
	if (uniform.unit >= 0) return set_picture(uniform, value);
	const auto list = value ? numbers(*value).first : std::array<float, 16>{};
	// The shader's type decides, not the value's: a whole number reaches a float uniform as a
	// float, and 2.7 reaches an int uniform as 2.
	switch (uniform.type) {
	case GL_INT: return glUniform1i(uniform.place, int(list[0]));
	case GL_FLOAT: return glUniform1fv(uniform.place, 1, list.data());
	case GL_FLOAT_VEC2: return glUniform2fv(uniform.place, 1, list.data());
	case GL_FLOAT_VEC3: return glUniform3fv(uniform.place, 1, list.data());
	case GL_FLOAT_VEC4: return glUniform4fv(uniform.place, 1, list.data());
	case GL_FLOAT_MAT4: return glUniformMatrix4fv(uniform.place, 1, GL_FALSE, list.data());
	}
}

void use(const Program& program, const Material& material) {
	Made& all = made();
	if (all.current == program.name && all.material == material.version()) return;
	if (all.current != program.name) glUseProgram(program.name);
	all.current = program.name;
	all.material = material.version();
	for (const Program::Uniform& uniform: program.uniforms) set(uniform, material.get(uniform.name));
}

static void fill_block(unsigned& buffer, int block, const void* data, size_t size) {
	if (!buffer) glGenBuffers(1, &buffer);
	glBindBuffer(GL_UNIFORM_BUFFER, buffer);
	// Gives the buffer new storage each time, so draws that still read the old contents are not
	// disturbed.
	glBufferData(GL_UNIFORM_BUFFER, GLsizeiptr(size), data, GL_STREAM_DRAW);
	glBindBufferBase(GL_UNIFORM_BUFFER, GLuint(block), buffer);
}

void set_frame(const FrameBlock& block) { fill_block(made().frame, FRAME_BLOCK, &block, sizeof block); }

// A power of two, not merely divisible by two: 8 passes, 6 doesn't.
static bool even(int side) { return std::has_single_bit(unsigned(side)); }

void set_world(const Values& values) {
	Made& all = made();
	if (all.world_places.empty()) program("stand_in", 0);
	std::fill(all.world_values.begin(), all.world_values.end(), 0.f);
	all.world_pictures.clear();
	all.even_sides = 0;
	all.material = 0;  // whatever was in use may have had another view's pictures
	for (const auto& [name, value]: values.all()) {
		if (const auto* picture = std::get_if<TextureRef>(&value)) {
			all.world_pictures[name] = *picture;
			const ivec2 size = (*picture ? *picture : no_picture())->picture().size;
			// Two bits a picture, the latest lowest: 256 by 100 gives 1, and 64 by 64 after it
			// makes 1 * 4 + 3 = 7.
			all.even_sides = all.even_sides * 4 + (even(size.x) ? 1 : 0) + (even(size.y) ? 2 : 0);
		}
		const auto place = all.world_places.find(name);
		if (place == all.world_places.end()) continue;
		const auto [list, count] = numbers(value);
		// Stops at the end of the block if a value has more numbers than the shader left room for.
		for (size_t i = 0; i < size_t(count) && size_t(place->second) + i < all.world_values.size(); ++i)
			all.world_values[size_t(place->second) + i] = list[i];
	}
	if (!all.world_values.empty())
		fill_block(all.world, WORLD_BLOCK, all.world_values.data(), all.world_values.size() * 4);
}
}
