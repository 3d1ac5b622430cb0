// A busy farm: forty creatures of eight kinds, each on its way, in what forty cost beside an empty meadow.
#include "frames.h"
#include "world/creatures/motion.h"

#include <map>

#include "bench.h"

namespace {
constexpr const char* KINDS[] = {"cow", "chicken", "sheep", "horse", "cat", "pig", "slime", "skeleton"};

struct Herd {
	std::vector<CreatureMotion*> all;

	Herd(Object& scene, int count) {
		for (int i = 0; i < count; ++i) {
			Creature& one = scene.add<Creature>(KINDS[i % 8], ModelParams{.baby = i % 16 > 11});
			one.position = {float(i % 8) * 2.2f - 7.7f, 0, float(i / 8) * 1.8f - 3.6f};
			all.push_back(&one.add<CreatureMotion>(one));
			all.back()->set_velocity({0, i % 3 ? 0 : 1.2f});
			if (i % 3 == 1) all.back()->set_loop(CreatureLoop::graze);
		}
	}
	void advance() {
		for (CreatureMotion* one: all) one->advance(1 / 60.f);
	}
};

const FrameCost& meadow(int count) {
	static std::map<int, FrameCost> known;
	if (const auto found = known.find(count); found != known.end()) return found->second;
	std::unique_ptr<Herd> herd;
	const auto build = [&](View& view) { herd = std::make_unique<Herd>(view.scene, count); };
	return known[count] = frame_cost(build, {{0, 0, 0}, 13.5f, {1280, 720}}, [&](View&, int) { herd->advance(); });
}
}

FIGURE("creatures, forty of eight kinds: calls", 20, "") { return meadow(40).calls - meadow(0).calls; }
FIGURE("creatures, forty of eight kinds: triangles", 60000, "") { return meadow(40).triangles - meadow(0).triangles; }
FIGURE("creatures, forty of eight kinds: their motion", 0.5, "ms") {
	Object scene;
	Herd herd(scene, 40);
	herd.advance();
	return milliseconds(50, [&] { herd.advance(); });
}
