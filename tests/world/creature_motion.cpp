#include "world/creatures/motion.h"

#include <doctest/doctest.h>

#include <functional>

namespace {
constexpr float FRAME = 1 / 60.f;

struct One {
	explicit One(std::string_view id, bool young = false)
		: creature(scene.add<Creature>(id, ModelParams{.baby = young})) {}
	Object scene;
	Creature& creature;
	CreatureMotion& motion = creature.add<CreatureMotion>(creature);
	vec2 velocity{0};
	const std::vector<Vertex>& corners = creature.avatar.model->data(Detail::far).vertices;

	void go(vec2 way) { motion.set_velocity(velocity = way); }
	void run(float seconds) {
		for (float left = seconds; left > 0.0001f; left -= FRAME) step();
	}
	void step() {
		creature.position += vec3(velocity.x, 0, velocity.y) * FRAME;
		motion.advance(FRAME);
	}
	// Where each joint's corners are just now; "of": only those of this limb.
	Box where(std::optional<Limb> of = {}) const {
		const std::vector<mat4> at = creature.avatar.places(creature.avatar.world_transform());
		Box box;
		for (const Vertex& one: corners)
			if (!of || creature.avatar.joints[creature.avatar.follows(one).first] == creature.joint(*of))
				box.add(apply(at[one.joint], one.position));
		return box;
	}
};

bool is(const Creature& creature, std::initializer_list<CreatureFamily> any) {
	return std::find(any.begin(), any.end(), creature.kind.family) != any.end();
}
}

TEST_CASE("whatever a creature does, nothing of it is below the ground") {
	for (const CreatureKind& kind: CREATURES) {
		if (kind.family == CreatureFamily::burrower) continue;  // it lives there
		for (const bool young: {false, true}) {
			One one(kind.id, young);
			float lowest = 0;
			std::string when;
			const auto watch = [&](std::string_view doing, float seconds) {
				for (float t = 0; t < seconds; t += 6 * FRAME) {
					one.run(5.9f * FRAME);
					const float y = one.where().low.y;
					if (y < lowest) {
						lowest = y;
						when = fmt::format("{} at {:.1f}", doing, t);
					}
				}
			};
			for (const CreatureLoop loop: {CreatureLoop::idle, CreatureLoop::graze, CreatureLoop::sleep,
					 CreatureLoop::sit, CreatureLoop::dance, CreatureLoop::fly}) {
				one.motion.set_loop(loop);
				watch(to_text(loop), loop == CreatureLoop::graze ? 7 : 2);
			}
			one.motion.set_loop(CreatureLoop::idle);
			one.run(1);
			for (const float speed: {0.6f, 1.2f, 3.f, 7.f}) {
				one.go({0, speed});
				watch("moving", 1);
			}
			one.go({0, 0});
			for (const Gesture gesture: {Gesture::eat, Gesture::peck, Gesture::happy, Gesture::jump, Gesture::spin,
					 Gesture::attack, Gesture::hit, Gesture::die}) {
				one.motion.play(gesture);
				watch(to_text(gesture), CreaturePoses::duration(gesture));
			}
			// Bellies give way a little where somebody lies on them.
			INFO(std::string(kind.id), std::string(young ? ", young: " : ": "), when);
			CHECK(lowest > -0.015f - 0.045f * one.creature.height);
		}
	}
}

TEST_CASE("a foot that stands keeps its spot and its height") {
	const struct {
		vec2 velocity;
		float turning;
	} ways[] = {{{0, 0.4f}, 0}, {{0, 1.2f}, 0}, {{0, 3}, 0}, {{0, -1.5f}, 0}, {{1.2f, 0.5f}, 0}, {{0, 0}, 1.5f}};
	for (const CreatureKind& kind: CREATURES)
		for (const bool young: {false, true})
			for (const auto& way: ways) {
				One one(kind.id, young);
				if (!is(one.creature,
						{CreatureFamily::quad, CreatureFamily::bird, CreatureFamily::biped, CreatureFamily::spirit}))
					continue;
				one.go(way.velocity);
				one.run(2);
				float stood = 0, slid = 0, highest = 0;
				for (int i = 0; i < 4; ++i) {
					const Limb foot = Limb(int(Limb::foot1) + i), leg = Limb(int(Limb::leg1) + i);
					const Object* joint = one.creature.joint(one.creature.joint(foot) ? foot : leg);
					if (!joint) continue;
					const vec3 sole(0, -one.creature.pivot(one.creature.joint(foot) ? foot : leg).y, 0);
					vec3 before = joint->to_world(sole);
					for (int frame = 0; frame < 90; ++frame) {
						one.creature.rotation.y += way.turning * FRAME;
						one.step();
						const vec3 now = joint->to_world(sole);
						const float near = 0.001f + 0.03f * one.creature.pivot(leg).y * one.creature.avatar.scale.x;
						if (before.y < near && now.y < near) {
							stood += FRAME;
							slid += glm::distance(vec2(before.x, before.z), vec2(now.x, now.z));
							highest = std::max(highest, now.y);
						}
						before = now;
					}
				}
				const float speed = std::max(glm::length(way.velocity), way.turning * one.creature.radius);
				INFO(std::string(kind.id), std::string(young ? ", young, " : ", "), way.velocity.x, " ", way.velocity.y,
					" ", way.turning);
				CHECK(stood > 0.2f);
				CHECK(slid / stood < 0.12f * speed);  // what is left is setting down and lifting
			}
}

TEST_CASE("legs stay under a body that turns or lunges faster than feet can step") {
	for (const CreatureKind& kind: CREATURES)
		for (const float turn: {0.f, 1.f, 2.5f}) {
			One one(kind.id);
			const bool crab = kind.family == CreatureFamily::crab;
			if (!crab && kind.family != CreatureFamily::quad) continue;
			const auto astray = [&] {  // the furthest foot from below its hip, in heights of the body
				float far = 0;
				for (const Limb leg: {Limb::leg1, Limb::leg2, Limb::leg3, Limb::leg4}) {
					const Object* joint = one.creature.joint(leg);
					if (!joint) continue;
					const vec3 hip = one.creature.pivot(leg), stands = one.creature.joint(Limb::body)->to_world(hip);
					const Object* foot = one.creature.joint(Limb(int(leg) - int(Limb::leg1) + int(Limb::foot1)));
					const vec3 off = (foot ? foot->world_position() : joint->to_world({0, -hip.y, 0})) - stands;
					far = std::max(far, glm::length(vec2(off.x, off.z)) / one.creature.height);
				}
				return far;
			};
			one.run(1);
			if (crab) one.motion.play(Gesture::attack, 0.5f);
			float furthest = 0;
			for (int frame = 0; frame < 60; ++frame) {
				one.creature.rotation.y += (turn - one.creature.rotation.y) * 6 * FRAME;
				one.step();
				furthest = std::max(furthest, astray());
			}
			INFO(std::string(kind.id), " ", turn, ": ", furthest);
			CHECK(furthest < (crab ? 0.08f : 0.25f));
			one.run(1);
			one.creature.rotation.y += 2;
			one.step();  // set to face elsewhere
			CHECK(astray() < 0.08f);
		}
}

TEST_CASE("a grazing mouth is at the grass") {
	for (const char* id: {"cow", "goat", "sheep", "pig", "horse", "dog", "cat", "rabbit", "chicken", "duck", "crow"})
		for (const bool young: {false, true}) {
			One one(id, young);
			one.motion.set_loop(CreatureLoop::graze);
			one.run(2);
			int down = 0;
			float lowest = 1;
			for (int i = 0; i < 7 * 60; ++i) {
				one.step();
				lowest = std::min(lowest, one.where(Limb::head).low.y);
				down += one.creature.find("Muzzle")->world_position().y < 0.03f + 0.1f * one.creature.height;
			}
			INFO(std::string(id), std::string(young ? ", young: " : ": "), lowest);
			CHECK(lowest > 0.01f);
			CHECK(lowest < 0.05f);
			CHECK(down > (one.creature.kind.family == CreatureFamily::bird ? 20 : 240));
		}
}

TEST_CASE("a pet that sits has its rump on the ground and its head up; it gets up to walk") {
	for (const char* id: {"dog", "cat"}) {
		One one(id);
		one.run(1);
		const float stood = one.where(Limb::tail).low.y, belly = one.where(Limb::body).low.y;
		one.motion.set_loop(CreatureLoop::sit);
		one.run(2);
		INFO(std::string(id));
		CHECK(one.where(Limb::body).low.y < 0.65f * belly);
		CHECK(one.where(Limb::head).high.y > 0.8f * one.creature.height);
		for (const Limb foot: {Limb::foot1, Limb::foot3, Limb::foot4}) CHECK(one.where(foot).low.y < 0.03f);
		one.go({0, 1});
		one.run(1);
		CHECK(one.motion.loop() == CreatureLoop::idle);
		CHECK(one.where(Limb::tail).low.y > 0.8f * stood);
	}
}

TEST_CASE("monsters lean back and strike when the mark is full") {
	for (const CreatureKind& kind: CREATURES)
		for (const float mark: {0.3f, 1.f, 1.4f}) {
			if (kind.group != CreatureGroup::monster) continue;
			One one(kind.id);
			one.run(1);
			const auto ahead = [&] { return one.where(Limb::body).centre().z; };
			float back = 0, rest = 0;
			for (int i = 0; i < 60; ++i) {
				one.step();
				rest += ahead() / 60;
			}
			one.motion.play(Gesture::attack, mark);
			one.run(mark - 0.1f);
			back = ahead();
			one.run(0.1f);
			INFO(std::string(kind.id), " ", mark, ": ", rest, " ", back, " ", ahead());
			CHECK(back < rest + 0.02f * kind.height);
			CHECK(ahead() > back + 0.12f * kind.height);
			CHECK(one.motion.gesture() == Gesture::attack);
			if (kind.family != CreatureFamily::biped) continue;
			const Box hand = one.where(Limb::right_arm);
			CHECK(hand.high.z > 0.25f * kind.height);  // the blow ends before it, and low
			CHECK(hand.low.y < 0.45f * kind.height);
		}
}

TEST_CASE("every hit flashes at once and ends no attack") {
	One one("skeleton");
	std::string heard;
	const Listener listener =
		one.motion.finished.listen([&](Gesture done) { heard += std::string(to_text(done)) + " "; });
	one.motion.play(Gesture::attack, 1);
	one.run(0.5f);
	one.motion.play(Gesture::hit);
	one.step();
	CHECK(one.creature.avatar.own.a > 0.9f);
	one.run(0.2f);
	one.motion.play(Gesture::hit);
	one.step();
	CHECK(one.creature.avatar.own.a > 0.9f);
	one.run(1);
	CHECK(heard == "hit attack ");
	CHECK(one.creature.avatar.own.a == 0);

	one.motion.play(Gesture::die);
	one.run(0.5f);
	one.motion.play(Gesture::attack);
	one.motion.play(Gesture::hit);
	one.run(1);
	CHECK(heard == "hit attack die ");
	CHECK(one.motion.is_dead());
}

TEST_CASE("a mole that waits below is gone, whether it moves or not, and ducks when struck") {
	One one("duggy");
	const auto top = [&] { return one.where(Limb::body).high.y; };
	for (const vec2 way: {vec2(0), vec2(0, 1.5f)}) {
		one.go(way);
		one.motion.set_loop(CreatureLoop::sleep);
		one.run(1);
		for (const Limb limb: {Limb::body, Limb::head, Limb::eyes, Limb::left_arm}) CHECK(one.where(limb).high.y < 0);
		CHECK(one.where(Limb::mound).high.y > 0.05f);
		one.motion.set_loop(CreatureLoop::idle);
		one.run(1);
		CHECK(top() > 0.4f);
	}
	const float before = top();
	one.motion.play(Gesture::hit);
	one.run(0.2f);
	CHECK(top() < before - 0.2f);
}

TEST_CASE("whoever hears of a gesture may remove the creature") {
	for (const Gesture gesture: {Gesture::hit, Gesture::happy, Gesture::die}) {
		One one("cow");
		const Listener listener = one.motion.finished.listen([&] { one.creature.remove(); });
		one.motion.play(gesture);
		for (int i = 0; i < 90; ++i) one.motion.advance(FRAME);
		CHECK(one.scene.children().empty());
		Object::end_frame();
	}
}

TEST_CASE("a body that is squeezed to nothing comes back whole") {
	for (const char* id: {"skeleton", "cow", "slime", "bat"}) {
		One one(id);
		one.go({0, 1});
		one.run(0.5f);
		const Box before = one.where();
		for (vec3* scale: {&one.creature.scale, &one.creature.avatar.scale}) {
			const vec3 whole = *scale;
			*scale = vec3(0);
			one.run(0.2f);
			*scale = whole;
			one.run(1);
		}
		CHECK(one.where().size().y == doctest::Approx(before.size().y).epsilon(0.35));
	}
}

// Seconds from one beat to the next: how often a value rises past its middle.
static float rhythm(One& one, float seconds, const std::function<float()>& value) {
	std::vector<float> values;
	for (float t = 0; t < seconds; t += FRAME) {
		one.step();
		values.push_back(value());
	}
	const auto [low, high] = std::minmax_element(values.begin(), values.end());
	const float middle = (*low + *high) / 2;
	int beats = -1;
	size_t first = 0, last = 0;
	for (size_t i = 1; i < values.size(); ++i)
		if (values[i - 1] < middle && values[i] >= middle) (beats++ < 0 ? first : last) = i;
	return beats > 0 ? float(last - first) * FRAME / float(beats) : 0;
}

TEST_CASE("breath, pulse and wings have their time, and hurry with whoever hurries") {
	const struct {
		const char* id;
		CreatureLoop loop;
		float speed;
		Limb limb;
		float seconds;
	} cases[] = {{"moon_jelly", CreatureLoop::idle, 0, Limb::tail, 2.2f},
		{"moon_jelly", CreatureLoop::idle, 2.5f, Limb::tail, 1.1f},
		{"bat", CreatureLoop::idle, 0, Limb::left_wing, 0.48f}, {"bat", CreatureLoop::idle, 3, Limb::left_wing, 0.36f},
		{"cow", CreatureLoop::idle, 0, Limb::body, 4.2f}, {"cow", CreatureLoop::sleep, 0, Limb::body, 7.6f},
		{"chicken", CreatureLoop::idle, 0, Limb::body, 3}};
	for (const auto& each: cases) {
		One one(each.id);
		one.motion.set_loop(each.loop);
		one.go({0, each.speed});
		one.run(3);
		const Object& joint = *one.creature.joint(each.limb);
		const bool wing = each.limb == Limb::left_wing;
		INFO(std::string(each.id), " ", to_text(each.loop), " ", each.speed);
		CHECK(rhythm(one, 30, [&] { return wing ? joint.rotation.z : joint.scale.y; }) ==
			  doctest::Approx(each.seconds).epsilon(0.1));
	}
}

TEST_CASE("who is gone leaves no shade") {
	for (const char* id: {"cow", "slime", "bat", "duggy"}) {
		One one(id);
		const float before = one.creature.shade.scale.x;
		one.motion.play(Gesture::die);
		one.run(0.2f);
		INFO(std::string(id));
		CHECK(one.creature.shade.scale.x > 0.9f * before);
		one.run(0.4f);  // smoke still rises
		CHECK_FALSE(one.motion.is_dead());
		CHECK(one.creature.shade.scale.x < 0.01f * before);
	}
}

TEST_CASE("no two of a herd are in step") {
	Object scene;
	std::vector<CreatureMotion*> herd;
	for (int i = 0; i < 12; ++i) {
		Creature& cow = scene.add<Creature>("cow");
		herd.push_back(&cow.add<CreatureMotion>(cow));
		herd.back()->set_velocity({0, 1.2f});
	}
	for (int i = 0; i < 120; ++i)
		for (CreatureMotion* one: herd) {
			one->parent()->position.z += 1.2f * FRAME;
			one->advance(FRAME);
		}
	int alike = 0;
	for (const CreatureMotion* one: herd)
		for (const CreatureMotion* other: herd) {
			const auto leg = [](const CreatureMotion* of) {
				return static_cast<Creature*>(of->parent())->joint(Limb::leg1)->rotation.x;
			};
			alike += one < other && std::abs(leg(one) - leg(other)) < 0.01f;
		}
	CHECK(alike < 8);  // of 66 pairs
}
