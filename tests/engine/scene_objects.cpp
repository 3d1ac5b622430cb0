#include "engine/object.h"

#include <doctest/doctest.h>

static void check_near(vec3 a, vec3 b) { CHECK_MESSAGE(glm::distance(a, b) < 1e-4f, a.x, " ", a.y, " ", a.z); }

TEST_CASE("a point goes through all frames and back") {
	Object root;
	Object& body = root.add("Body");
	body.position = {1, 2, 3};
	body.rotation = {0.3f, PI / 2, -0.2f};
	body.scale = {2, 1, 0.5f};
	Object& hand = body.add("Hand");
	hand.position = {0, 1, 0};
	hand.rotation.z = 1;
	const vec3 point(0.2f, -0.4f, 0.7f);
	check_near(hand.from_world(hand.to_world(point)), point);
	check_near(hand.convert(point, root), hand.to_world(point));

	body.rotation = {0, PI / 2, 0};
	check_near(body.to_world({1, 0, 0}), {1, 2, 1});  // yaw turns +x toward -z
	body.scale.x = 0;
	CHECK(std::isfinite(body.from_world({5, 5, 5}).x));
}

TEST_CASE("objects are found by name and by path") {
	Object root;
	Object& left = root.add("LeftArm").add("Forearm");
	Object& right = root.add("RightArm").add("Forearm");
	CHECK(root.find("Forearm") == &left);
	CHECK(root.at("RightArm/Forearm") == &right);
	CHECK(root.at("Forearm") == nullptr);
	CHECK(root.at("") == &root);
	root.at("RightArm")->visible = false;
	CHECK_FALSE(right.shown());
	CHECK(left.shown());
}

TEST_CASE("a removed object is gone from the tree at once and freed at the end of the frame") {
	static int alive = 0;
	struct Counted : Object {
		Counted() { ++alive; }
		~Counted() override { --alive; }
	};
	Object root;
	Object& child = root.add<Counted>();
	const Ref<Object> below = child.add<Counted>();
	const uint64_t number = child.number();
	child.remove();
	child.remove();
	CHECK(root.children().empty());
	CHECK_FALSE(below);
	CHECK(alive == 2);
	Object::end_frame();
	CHECK(alive == 0);
	CHECK(root.add("next").number() > number);
}
