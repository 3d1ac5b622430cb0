/*
 * Holds what the program knows of the current graphics context. start() asks the context for its
 * abilities, and the other functions hand out the answers. Whoever keeps objects of the chip
 * compares generation() with the number noted when they were made. Batch::draw adds to the counts,
 * which new_frame() puts aside and sets to zero.
 */
#include "engine/drawing/graphics.h"

#include "engine/drawing/gl.h"

#include "base/log.h"

#include <cstring>
#include <utility>

#ifdef __EMSCRIPTEN__
#include <emscripten/html5.h>
#endif

namespace Graphics {
// stop() doesn't set it back, so a later context can't be taken for an earlier one.
static unsigned contexts = 0;
static bool running = false, es = false, bright = false, no_chip = false, aside = false;
static Counts now, before;
static std::string game_folder = ".";

// In a page an extension works only after it was asked for, in a new context again.
static bool enable(const std::string& extension) {
#ifdef __EMSCRIPTEN__
	return emscripten_webgl_enable_extension(emscripten_webgl_get_current_context(), extension.c_str());
#else
	// Pages name extensions without the prefix that the desktop's have.
	return epoxy_has_gl_extension(("GL_" + extension).c_str());
#endif
}

static bool draws_itself() {
	constexpr GLenum UNMASKED_RENDERER = 0x9246;  // pages hide the true name behind an extension
	const bool masked = es && enable("WEBGL_debug_renderer_info");
	const auto* name = reinterpret_cast<const char*>(glGetString(masked ? UNMASKED_RENDERER : GL_RENDERER));
	for (const char* known: {"llvmpipe", "softpipe", "SwiftShader", "Basic Render"})
		if (name && std::strstr(name, known)) return true;
	return false;
}

void start() {
	++contexts;
	running = true;
	const auto* version = reinterpret_cast<const char*>(glGetString(GL_VERSION));
	// Must be known before the next lines: both the bright targets and draws_itself() depend on
	// it.
	es = version && std::strstr(version, "OpenGL ES");
	bright = !es || enable("EXT_color_buffer_float") || enable("EXT_color_buffer_half_float");  // phones: the second
	no_chip = draws_itself();
	aside = enable("KHR_parallel_shader_compile");
	if (contexts == 1)
		Log::info("graphics: {}{}", version ? version : "unknown", no_chip ? ", drawn by the processor" : "");
}

void stop() { running = false; }

unsigned generation() { return running ? contexts : 0; }
bool embedded() { return es; }
bool by_processor() { return no_chip; }
bool compiles_aside() { return aside; }
bool bright_targets() { return bright; }
// Holds until the next start(), which asks the context again.
void set_bright_targets(bool on) { bright = on; }

Counts& counts() { return now; }
Counts last_frame() { return before; }
void new_frame() { before = std::exchange(now, {}); }

void set_folder(std::string path) { game_folder = std::move(path); }
const std::string& folder() { return game_folder; }
}
