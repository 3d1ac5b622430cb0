// A feast day: twenty people in the town, each dressed differently, all on their way.
#include "stages/people.h"
#include "frames.h"
#include "stages/visit.h"

#include <fmt/format.h>

#include "bench.h"

namespace {
const FrameCost& feast(int people) {
	static std::map<int, FrameCost> known;
	if (const auto found = known.find(people); found != known.end()) return found->second;
	std::unique_ptr<Visit> visit;
	std::vector<HumanMotion*> crowd;
	const vec3 focus(28, 0, 24);
	const auto build = [&](View& view) {
		visit = std::make_unique<Visit>(view, "town");
		std::vector<Look> looks = Sample::villagers();
		for (const Look& look: Sample::hats()) looks.push_back(look);
		for (int i = 0; i < people; ++i) {
			const vec3 at = focus + vec3(float(i % 5) * 1.5f - 3, 0, float(i / 5) * 1.5f - 2);
			crowd.push_back(&Sample::add_person(view.scene, looks[size_t(i)], at));
			crowd.back()->set_locomotion(1);
		}
	};
	return known[people] = frame_cost(build, {focus, 13.5f, {1920, 1080}}, [&](View&, int) {
		for (HumanMotion* one: crowd) one->advance(1 / 60.f);
	});
}
}

FIGURE("people, twenty in the town: processor", 4, "ms") { return feast(20).milliseconds; }
FIGURE("people, twenty in the town: for them alone", 0.5, "ms") {
	return feast(20).milliseconds - feast(0).milliseconds;
}
FIGURE("people, twenty with their shades: calls", 23, "") { return feast(20).calls - feast(0).calls; }
FIGURE("people, putting on another shirt", 2, "ms") {
	Look look;
	int shade = 0;
	const CharacterRig before(look);
	before.avatar.model->data(Detail::near);
	return milliseconds(9, [&] {
		look.shirt = fmt::format("{:06x}", 0x804020 + ++shade);
		CharacterRig(look).avatar.model->data(Detail::near);
	});
}
