#include "world/mine_effects.h"

#include "engine/graphics.h"
#include "engine/view.h"

#include <doctest/doctest.h>

TEST_CASE("a mark covers what the attack will hit") {
	Object floor;
	const struct {
		Mark& mark;
		vec2 inside, outside;
	} cases[] = {
		{floor.add<Mark>(2.f), {1.9f, 0}, {2.3f, 0}},
		{floor.add<Mark>(5.f, Mark::FROST, 0.42f, vec2(1, 0)), {4.8f, 0}, {5.3f, 0}},
		{floor.add<Mark>(vec2(1, 1), vec2(1, 5), 0.6f), {1.2f, 4.9f}, {1, 5.3f}},
		{floor.add<Mark>(vec2(1, 1), vec2(1, 1), 0.6f), {1.2f, 1}, {1, 1.3f}},  // as good as no way at all
	};
	for (const auto& one: cases) {
		const auto holds = [&](vec2 at) {
			const vec3 inner = one.mark.from_world({at.x, 0, at.y});
			return std::max(std::abs(inner.x), std::abs(inner.z)) <= 1;
		};
		CHECK(holds(one.inside));
		CHECK_FALSE(holds(one.outside));
		one.mark.fill(1.7f);
		CHECK(one.mark.own.x == 1);
		one.mark.fill(-0.2f);
		CHECK(one.mark.own.x == 0);
	}
	// A sector fills toward its direction: the square's own -z.
	const vec3 ahead = cases[1].mark.to_world({0, 0, -1});
	CHECK(ahead.x > 4.9f);
	CHECK(std::abs(ahead.z) < 0.01f);
}

TEST_CASE("twelve marks of a colour are one call, whatever their shape and progress") {
	View view;
	view.size = {64, 64};
	view.camera = {{0, 20, 0.1f}, {0, 0, 0}, 30, 20};
	const auto calls = [&] {
		const int before = Graphics::counts().calls;
		view.draw();
		return Graphics::counts().calls - before;
	};
	const int bare = calls();
	for (int i = 0; i < 6; ++i) {
		view.scene.add<Mark>(1 + 0.1f * float(i)).fill(0.1f * float(i));
		view.scene.add<Mark>(vec2(0, 0), vec2(float(i), 3), 0.5f);
	}
	CHECK(calls() == bare + 1);
}
