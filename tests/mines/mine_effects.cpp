#include "world/effects/mine_effects.h"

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

TEST_CASE("marks of a colour are drawn together, whatever their shape and progress") {
	Object floor;
	Mark &circle = floor.add<Mark>(2.f), &strip = floor.add<Mark>(vec2(1, 1), vec2(4, 1), 0.5f);
	circle.fill(0.3f);
	strip.fill(0.8f);
	CHECK(circle.model == strip.model);
	CHECK(circle.material == strip.material);
	CHECK(circle.own != strip.own);
	CHECK(floor.add<Mark>(2.f, Mark::POISON).material != circle.material);
}
