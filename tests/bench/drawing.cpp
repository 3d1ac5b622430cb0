// The heaviest scenes, made of samples.
#include "frames.h"
#include "scene/sample.h"

#include <cmath>

#include "bench.h"

namespace {
// People move their arms.
FrameCost measure(void (*build)(View&), float tiles, ivec2 size) {
	const auto light = [build](View& view) { Sample::light(view, Sample::Hour::evening), build(view); };
	return frame_cost(light, {{32, 0, 27}, tiles, size}, [](View& view, int number) {
		for (const auto& thing: view.scene.children())
			if (Object* arm = thing->find("LeftArm")) arm->rotation.x = std::sin(float(number) * 0.1f);
	});
}

const FrameCost& forest(bool far) {
	static const FrameCost near_by = measure(Sample::forest, 10, {1920, 1080});
	static const FrameCost from_far = measure(Sample::forest, 22, {1920, 1080});
	return far ? from_far : near_by;
}

void kale(View& view) { Sample::field(view, 1200); }

const FrameCost& field(bool far) {
	static const FrameCost near_by = measure(kale, 10, {1920, 1080});
	static const FrameCost from_far = measure(kale, 22, {1920, 1080});
	return far ? from_far : near_by;
}
}

FIGURE("drawing, forest, nearest: processor", 4, "ms") { return forest(false).milliseconds; }
FIGURE("drawing, forest, farthest: processor", 4, "ms") { return forest(true).milliseconds; }
FIGURE("drawing, forest, farthest: calls", 250, "") { return forest(true).calls; }
FIGURE("drawing, forest, nearest: triangles", 600, "thousand") { return forest(false).triangles / 1000; }
FIGURE("drawing, forest, farthest: triangles", 600, "thousand") { return forest(true).triangles / 1000; }
FIGURE("drawing, field of kale, nearest: processor", 4, "ms") { return field(false).milliseconds; }
FIGURE("drawing, field of kale, farthest: processor", 4, "ms") { return field(true).milliseconds; }
FIGURE("drawing, field of kale, nearest: triangles", 1500, "thousand") { return field(false).triangles / 1000; }
FIGURE("drawing, field of kale, farthest: triangles", 1500, "thousand") { return field(true).triangles / 1000; }
FIGURE("drawing, field of kale, on a phone: triangles", 800, "thousand") {
	return measure(kale, 11.5f, {1280, 720}).triangles / 1000;
}
