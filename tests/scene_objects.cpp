/*
 * Checks the object tree: transforms along a chain of parents, lookup by name and by path, and
 * what removal does to objects, tasks and references. Removal has two steps, and the cases look at
 * the state between them: remove() takes an object out of the tree, Object::end_frame() frees it.
 */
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
	// A scale of zero has no inverse, so from_world() only has to give something finite here, no
	// particular point.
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
	child.add<Counted>();
	const uint64_t number = child.number();
	child.remove();
	// Removing twice must count once: two objects are still alive below, and each is destroyed a
	// single time.
	child.remove();
	CHECK(root.children().empty());
	CHECK(alive == 2);
	Object::end_frame();
	CHECK(alive == 0);
	CHECK(root.add("next").number() > number);
}

static Task<> count_frames(int& count) {
	for (;;) co_await next_frame(), ++count;
}

static Task<> remove_itself(Ref<Object> object) {
	co_await next_frame();
	object->remove();
	co_await next_frame();
	FAIL_CHECK("it went on after its object's end");
}

TEST_CASE("an object's end is the end of its tasks and of all references to what hangs on it") {
	Tasks tasks;
	int frames = 0;
	{
		Object root;
		Object& parent = root.add("parent");
		const Ref<Object> child = parent.add("child");
		child->start(tasks, count_frames(frames));
		parent.start(tasks, remove_itself(parent));
		root.start(tasks, count_frames(frames));
		for (int i = 0; i < 3; ++i) tasks.frame(0.1);
		// Empty although end_frame() has not run yet: the reference follows the removal, not the
		// freeing.
		CHECK_FALSE(child);
		CHECK(frames == 4);  // the root's three and the child's one
		Object::end_frame();
	}
	// The root and its endless counter are gone with the block; were that task still resumed,
	// frames would be 5.
	tasks.frame(0.1);
	CHECK(frames == 4);
}
