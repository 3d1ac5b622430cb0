#include "models/model_cache.h"
#include "stages/front.h"

#include "bench.h"
#include "frames.h"

namespace {
void open_title() {
	Front* front = nullptr;
	const bool open = App::open({"bench", {1280, 720}}, Front::made(front));
	if (!open) return;
	silence(true);
	front->ui.show_title();
	App::step(1.0 / 60);
	silence(false);
}
}

FIGURE("title: from the start to its first picture", 2000, "ms") {
	ModelCache::clear();
	const double time = milliseconds(1, open_title);
	App::close();
	return time;
}
