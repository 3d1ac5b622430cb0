#include "world/creatures/clay.h"

#include "world/creatures/motion.h"

#include <doctest/doctest.h>

TEST_CASE("a body of clay has one skin, the same on both sides") {
	Clay clay;
	clay.add({0, 0.8f, 0}, {0.3f, 0.3f, 0.5f});
	clay.pair({0.25f, 0.65f, 0.3f}, {0.1f, 0.25f, 0.15f}, rolled(0.3f) * pitched(0.2f));
	const int head = clay.next();
	clay.add({0, 1, 0.6f}, vec3(0.2f));
	const vec3 middle(0, 0.8f, 0);
	for (int i = 0; i < 60; ++i) {
		const vec3 way =
			glm::normalize(vec3(std::cos(2.4f * float(i)), 0.07f * float(i) - 2, std::sin(2.4f * float(i))));
		INFO(way.x, " ", way.y, " ", way.z);
		const float far = clay.reach(middle, way, Clay::ALL, false);
		const vec3 at = middle + far * way, mirror(-1, 1, 1);
		CHECK(std::abs(clay.off(at)) < 0.004f);
		CHECK(glm::dot(clay.normal(at), way) > 0);
		CHECK(clay.reach(middle, way * mirror, Clay::ALL, false) == doctest::Approx(far).epsilon(0.01));
	}
	// Where the head grows out of it, the trunk's own skin rises toward it, but not over it.
	const vec3 up = glm::normalize(vec3(0, 0.5f, 1));
	const float alone = clay.reach(middle, up, head - 1, false), grown = clay.reach(middle, up, head - 1);
	CHECK(grown > alone + 0.01f);
	CHECK(grown <= alone + clay.soft / 2);
}

TEST_CASE("whoever has knees lifts his feet by bending, and no leg is squeezed") {
	for (const char* id: {"cow", "goat", "sheep", "pig", "horse"})
		for (const float speed: {0.f, 0.8f, 1.5f, 4.f}) {
			Object scene;
			Creature& one = scene.add<Creature>(id);
			CreatureMotion& motion = one.add<CreatureMotion>(one);
			motion.set_velocity({0, speed});
			float shortest = 1, bent = 0;
			for (int frame = 0; frame < 240; ++frame) {
				one.position.z += speed / 60, motion.advance(1 / 60.f);
				for (const Limb leg: {Limb::leg1, Limb::leg2, Limb::leg3, Limb::leg4})
					shortest = std::min(shortest, one.joint(leg)->scale.y);
				bent = std::max(bent, std::abs(one.joint(Limb::knee1)->rotation.x));
			}
			INFO(std::string(id), " ", speed, ": ", shortest, ", knee ", bent);
			CHECK(shortest > 0.99f);
			CHECK((speed == 0 || bent > 0.3f));
		}
}
