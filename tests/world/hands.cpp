#include "world/people/hands.h"

#include "world/people/aim.h"
#include "world/people/hand_tools.h"
#include "world/people/motion.h"

#include <doctest/doctest.h>

#include <cmath>

namespace {
struct Worker {
	Object scene;
	CharacterRig& rig = scene.add<CharacterRig>();
	HumanMotion& motion = rig.add<HumanMotion>(rig);

	void take(const std::string& tool) {
		motion.set_tool(HandTools::pose_for(tool, Category::tool));
		rig.tool_socket().add<Shape>("held", HandTools::mesh(tool), nullptr);
	}
	vec3 palm(bool right) const {
		return rig.joint(right ? Joint::right_palm : Joint::left_palm).convert(vec3(0), rig.tool_socket());
	}
	float bent(bool right) const {
		return std::abs(rig.joint(right ? Joint::right_fingers : Joint::left_fingers).rotation.z);
	}
};
}

TEST_CASE("both hands are at the handle through the whole stroke") {
	constexpr vec3 AHEAD{0, 0, 1}, RISES{0, 0.72f, 0.69f};  // where the handle runs from the right fist
	const struct {
		std::string tool;
		vec3 handle;
		std::optional<HumanAction> action;
		HumanLoop loop = HumanLoop::none;
	} cases[] = {{"hoe", AHEAD, HumanAction::hoe}, {"axe", AHEAD, HumanAction::axe},
		{"pickaxe", AHEAD, HumanAction::pick}, {"scythe", AHEAD, HumanAction::scythe},
		{"rod_bamboo", RISES, HumanAction::fish}, {"rod_bamboo", RISES, {}, HumanLoop::wait_bite},
		{"rod_bamboo", RISES, {}, HumanLoop::reel}};
	for (const auto& one: cases) {
		Worker worker;
		worker.take(one.tool);
		for (int i = 0; i < 20; ++i) worker.motion.advance(0.02f);
		if (one.action) worker.motion.play_action(*one.action);
		else worker.motion.set_loop(one.loop);
		float farthest = 0, when = 0;
		for (float time = 0.02f; time < 3; time += 0.02f) {
			worker.motion.advance(0.02f);
			if (one.action && !worker.motion.is_acting()) break;
			if (time < 0.3f) continue;  // the left one is on its way
			for (const bool right: {false, true}) {
				const vec3 from = worker.palm(right), along = glm::normalize(one.handle);
				const float off = glm::length(from - along * glm::dot(from, along));
				if (off > farthest) {
					farthest = off;
					when = time;
				}
			}
		}
		CHECK_MESSAGE(farthest < 0.06f, one.tool, " ", int(one.loop), ": ", farthest, " after ", when);
	}
}

TEST_CASE("a hand closes around what is put into it, and opens again") {
	Worker worker;
	worker.motion.set_tool(Grip::empty);
	const auto after = [&] {
		for (int i = 0; i < 30; ++i) worker.motion.advance(0.02f);
		return worker.bent(true);
	};
	const float open = after();
	worker.take("hoe");
	CHECK(after() > open + 0.5f);
	CHECK(worker.bent(false) < open + 0.1f);
	worker.rig.tool_socket().find("held")->remove();
	CHECK(after() < open + 0.1f);
	Object::end_frame();
}
