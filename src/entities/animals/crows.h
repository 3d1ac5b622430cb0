#pragma once
// The crows that sit on the farm's crops in the morning. Whoever comes near, or uses a tool there, scares them off; at ten
// the rest eat. Which crops they are after is in the farm's record, from the night on.
#include "api/crows.h"
#include "world/creatures/motion.h"

class CrowsModule : public Module, public Crows {
public:
	using Module::Module;

	void on_day_started(bool first) override;
	void enter_map(Ctx&) override;
	void frame(float seconds) override;
	void tick(int64_t time) override;
	void scare_near(vec3 place, float within) override;

private:
	struct Bird {
		Ref<Creature> body;
		Ref<CreatureMotion> motion;
		Tile tile;
		vec2 flees{0};
		float away = -1;  // seconds since it took off; -1: it sits
		float warns = 0;  // seconds until the next sign over it
	};
	void land(Tile);
	void take_off(Bird&, vec2 direction);
	void fly(Bird&, float seconds);
	void sit(Bird&, float seconds);
	void feast();
	std::vector<Tile>& pending() const;
	float between(double low, double high) { return float(chance.real(low, high)); }

	std::vector<std::shared_ptr<Bird>> birds;
	float pecks = 0;  // seconds until some of them do
	Rng chance{random_seed()};
};
