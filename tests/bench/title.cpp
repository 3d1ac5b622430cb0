#include "engine/graphics.h"
#include "game/words.h"
#include "scene/front.h"
#include "ui/title_scene.h"
#include "world/model_cache.h"

#include "bench.h"
#include "frames.h"

namespace {
bool open_title(bool drawn) {
	Front* front = nullptr;
	const bool open = App::open({"bench", {1280, 720}}, [&] {
		connect_words();
		auto made = std::make_unique<Front>();
		front = made.get();
		return made;
	});
	if (!open) return false;
	if (!drawn) silence(true);
	front->ui.show_title();
	App::step(1.0 / 60);
	if (!drawn) silence(false);
	return true;
}
}

FIGURE("title: from the start to its first picture", 2000, "ms") {
	ModelCache::clear();
	const double time = milliseconds(1, [] { open_title(false); });
	App::close();
	return time;
}
FIGURE("title: drawing calls, its view aside", 40, "") {
	if (!open_title(true)) return NAN;
	const int all = Graphics::counts().calls;
	int world = 0;
	{
		TitleScene scene;
		scene.size = {768, 720};
		scene.view().size = scene.size;
		Graphics::new_frame();
		scene.view().draw();
		world = Graphics::counts().calls;
	}
	App::close();
	return all - world;
}
