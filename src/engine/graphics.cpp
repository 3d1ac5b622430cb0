#include "engine/graphics.h"

#include "engine/gl.h"

#include "base/log.h"

#include <cstring>
#include <utility>

namespace Graphics {
static unsigned contexts = 0;
static bool running = false, es = false, bright = false;
static Counts now, before;
static std::string game_folder = ".";

static bool has(const char* wanted) {
	GLint count = 0;
	glGetIntegerv(GL_NUM_EXTENSIONS, &count);
	for (GLint i = 0; i < count; ++i) {
		const auto* name = reinterpret_cast<const char*>(glGetStringi(GL_EXTENSIONS, GLuint(i)));
		if (name && !std::strcmp(name, wanted)) return true;
	}
	return false;
}

void start() {
	++contexts;
	running = true;
	const auto* version = reinterpret_cast<const char*>(glGetString(GL_VERSION));
	es = version && std::strstr(version, "OpenGL ES");
	// Some phones have only the second one.
	bright = !es || has("GL_EXT_color_buffer_float") || has("GL_EXT_color_buffer_half_float") ||
			 has("EXT_color_buffer_float") || has("EXT_color_buffer_half_float");
	if (contexts == 1) Log::info("graphics: {}", version ? version : "unknown");
}

void stop() { running = false; }

unsigned generation() { return running ? contexts : 0; }
bool embedded() { return es; }
bool bright_targets() { return bright; }
void set_bright_targets(bool on) { bright = on; }

Counts& counts() { return now; }
Counts last_frame() { return before; }
void new_frame() { before = std::exchange(now, {}); }

void set_folder(std::string path) { game_folder = std::move(path); }
const std::string& folder() { return game_folder; }
}
