// Pictures without a display:  tools/shot SCENE FILE.png [OPTION...]
//   village, forest, field      which scene
//   letters, icons              a sheet of them; the options are for scenes
//   noon, evening, night        the light
//   tiles=13.5 size=1280x720    how much of it, in how many pixels
//   plain                       as on a chip without bright targets: no glow
#include "engine/app.h"
#include "engine/graphics.h"
#include "scene/sample.h"

#include <cstdio>
#include <cstring>

namespace {
struct Wish {
	std::string scene = "village", file = "shot.png";
	Sample::Hour hour = Sample::Hour::noon;
	float tiles = 13.5f;
	ivec2 size{1280, 720};
	bool plain = false;
};

Wish wish;

struct Shot : Program {
	View view;
	Shot() {
		if (wish.plain) Graphics::set_bright_targets(false);
		Sample::light(view, wish.hour);
		vec3 focus(32, 0, 27);
		if (wish.scene == "forest") {
			Sample::forest(view);
		} else if (wish.scene == "field") {
			Sample::field(view, 1200);
		} else {
			Sample::village(view), focus = {15, 0, 10.5f};
		}
		Sample::aim(view.camera, focus, wish.tiles);
	}
	void frame(double seconds) override { view.time += float(seconds); }
	void draw() override {
		view.size = wish.size;
		view.draw_on_window(wish.size);
	}
};

void read(const char* word) {
	if (!std::strcmp(word, "evening")) wish.hour = Sample::Hour::evening;
	if (!std::strcmp(word, "night")) wish.hour = Sample::Hour::night;
	if (!std::strcmp(word, "plain")) wish.plain = true;
	std::sscanf(word, "tiles=%f", &wish.tiles);
	std::sscanf(word, "size=%dx%d", &wish.size.x, &wish.size.y);
}
}

int main(int count, char** words) {
	if (count > 1) wish.scene = words[1];
	if (count > 2) wish.file = words[2];
	for (int i = 3; i < count; ++i) read(words[i]);
	if (wish.scene == "letters" || wish.scene == "icons")
		return !(wish.scene == "icons" ? Sample::icons() : Sample::letters()).save(wish.file);
	if (!App::open({"shot", wish.size}, [] { return std::make_unique<Shot>(); })) return 1;
	const bool saved = App::picture().save(wish.file);
	const Graphics::Counts counts = Graphics::counts();
	std::printf("%s: %d calls, %lld triangles\n", wish.file.c_str(), counts.calls, (long long)counts.triangles);
	App::close();
	return !saved;
}
