#pragma once
// The small animals of each map, for the eye alone: see world/creatures/wildlife.h.
#include "api/module.h"
#include "world/creatures/wildlife.h"

class WildModule : public Module {
public:
	using Module::Module;

	void enter_map(Ctx&) override;
	void frame(float seconds) override;
	void tick(int64_t time) override;

private:
	std::optional<Wildlife> wild;
};
