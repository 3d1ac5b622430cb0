// Twenty people, each dressed differently, as on a feast day.
#include "scene/people.h"
#include "engine/app.h"
#include "engine/graphics.h"

#include <cmath>

#include "bench.h"

namespace {
struct Nothing : Program {
	void frame(double) override {}
	void draw() override {}
};

struct Crowd {
	View view;
	std::vector<HumanMotion*> all;

	void fill(int people) {
		std::vector<Look> looks = Sample::villagers();
		for (const Look& look: Sample::hats()) looks.push_back(look);
		for (int i = 0; i < people; ++i) {
			const vec3 at(float(i % 5) * 1.5f - 3, 0, float(i / 5) * 1.5f - 2);
			all.push_back(&Sample::add_person(view.scene, looks[size_t(i)], at, 0, i % 2 ? "hoe" : ""));
			all.back()->set_locomotion(1);
		}
	}
	void move() {
		for (HumanMotion* one: all) one->advance(0.016f);
	}
};

double calls(int people) {
	Crowd crowd;
	crowd.view.size = {1280, 720};
	Sample::light(crowd.view, Sample::Hour::noon);
	Sample::aim(crowd.view.camera, {0, 0, 0});
	crowd.fill(people);
	for (HumanMotion* one: crowd.all) static_cast<CharacterRig*>(one->parent())->tool_socket().remove_children();
	for (int i = 0; i < 2; ++i) Graphics::new_frame(), crowd.view.draw();
	return Graphics::counts().calls;
}
}

FIGURE("people, twenty on their way: processor", 0.2, "ms") {
	Crowd crowd;
	crowd.fill(20);
	return milliseconds(9, [&] {
		for (int i = 0; i < 60; ++i) crowd.move();
	}) / 60;
}

FIGURE("people, twenty with their shades: calls", 21, "") {
	if (!App::open({"bench", {64, 64}}, [] { return std::make_unique<Nothing>(); })) return NAN;
	const double answer = calls(20) - calls(0);
	App::close();
	return answer;
}

FIGURE("people, putting on another shirt: processor", 2, "ms") {
	Look look;
	int shade = 0;
	const CharacterRig before(look);
	before.avatar.model->data(Detail::near);
	return milliseconds(9, [&] {
		look.shirt = fmt::format("{:06x}", 0x804020 + ++shade);
		CharacterRig(look).avatar.model->data(Detail::near);
	});
}
