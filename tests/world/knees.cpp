#include "world/creatures/motion.h"

#include <doctest/doctest.h>

TEST_CASE("whoever has knees lifts his feet by bending, and no leg is squeezed") {
	for (const char* id: {"cow", "goat", "sheep", "pig", "horse"})
		for (const float speed: {0.f, 0.8f, 1.5f, 4.f}) {
			Object scene;
			Creature& one = scene.add<Creature>(id);
			CreatureMotion& motion = one.add<CreatureMotion>(one);
			motion.set_velocity({0, speed});
			float shortest = 1, bent = 0;
			for (int frame = 0; frame < 240; ++frame) {
				one.position.z += speed / 60;
				motion.advance(1 / 60.f);
				for (const Limb leg: {Limb::leg1, Limb::leg2, Limb::leg3, Limb::leg4})
					shortest = std::min(shortest, one.joint(leg)->scale.y);
				bent = std::max(bent, std::abs(one.joint(Limb::knee1)->rotation.x));
			}
			INFO(std::string(id), " ", speed, ": ", shortest, ", knee ", bent);
			CHECK(shortest > 0.99f);
			CHECK((speed == 0 || bent > 0.3f));
		}
}
