// The picture behind the title, in a window of any shape.
#include "shot.h"

#include "engine/app.h"
#include "engine/ui/ui.h"
#include "ui/title_scene.h"

namespace {
struct Wall : Program {
	Wall() { ui.page.add<TitleScene>(); }
	void frame(double seconds) override { tasks.frame(seconds), ui.frame(seconds), tasks.end_frame(); }
	void draw() override { ui.draw(); }
	Tasks tasks;
	UI::Interface ui{tasks};
};
}

static const Shot wall("title_scene", "frames=1 step=1 (seconds between them)", [](const Wanted& wanted) {
	App::close();
	if (!App::open({"", wanted.size}, [] { return std::make_unique<Wall>(); })) return Picture();
	std::vector<Picture> frames;
	for (int i = 0; i < int(wanted.number("frames", 1)); ++i) {
		App::step(wanted.number("step", 1));
		frames.push_back(App::picture());
	}
	return sheet(frames, std::min(int(frames.size()), 3));
});
