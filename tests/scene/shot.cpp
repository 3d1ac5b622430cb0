// Draws a sample scene without a display: shot SCENE HOUR FILE.png [TILES] [WIDTH HEIGHT] [plain]
#include "engine/graphics.h"
#include "tests/scene/sample.h"

#include <SDL.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>

// Arguments count by position, so "plain" is recognised only as the seventh, after both sizes. An
// hour other than noon or night means evening, and an unknown scene leaves the view with light but
// nothing in it.
int main(int count, char** words) {
	const auto word = [&](int i, const char* missing) { return i < count ? words[i] : missing; };
	SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
	SDL_Init(SDL_INIT_VIDEO);
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, std::getenv("EMBEDDED") ? 0 : 3);
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK,
		std::getenv("EMBEDDED") ? SDL_GL_CONTEXT_PROFILE_ES : SDL_GL_CONTEXT_PROFILE_CORE);
	// Needed only to get a GL context; the size of the picture comes from view.size.
	SDL_Window* window = SDL_CreateWindow("", 0, 0, 64, 64, SDL_WINDOW_OPENGL);
	if (!window || !SDL_GL_CreateContext(window)) return std::printf("%s\n", SDL_GetError()), 1;
	Graphics::start();
	if (!std::strcmp(word(7, ""), "plain")) Graphics::set_bright_targets(false);

	View view;
	view.size = {std::atoi(word(5, "1280")), std::atoi(word(6, "720"))};
	const std::string scene = word(1, "village"), hour = word(2, "noon");
	const float tiles = float(std::atof(word(4, "13.5")));
	Sample::light(view, hour == "noon" ? Sample::Hour::noon : hour == "night" ? Sample::Hour::night : Sample::Hour::evening);
	if (scene == "village") Sample::village(view), Sample::aim(view.camera, {15, 0, 10.5f}, tiles);
	if (scene == "forest") Sample::forest(view), Sample::aim(view.camera, {32, 0, 28}, tiles);
	if (scene == "field") Sample::field(view, 1200), Sample::aim(view.camera, {32, 0, 26}, tiles);
	// Draws twice and saves the second picture. The first time also includes work done only once,
	// so the two lines can differ widely.
	for (int i = 0; i < 2; ++i) {
		const auto start = std::chrono::steady_clock::now();
		Graphics::new_frame();
		view.draw();
		const Picture picture = view.read();
		const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
		std::printf("%d calls, %ld triangles, %.0f ms\n", Graphics::counts().calls, long(Graphics::counts().triangles),
			took.count());
		if (i == 1 && !picture.save(word(3, "shot.png"))) return 1;
	}
	Graphics::stop();
	// _Exit() skips destructors, including that of view, which would otherwise run after
	// Graphics::stop(). It need not flush stdout either, so that is done first.
	std::fflush(stdout), std::_Exit(0);
}
