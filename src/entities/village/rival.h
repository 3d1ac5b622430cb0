#pragma once
// The rival farmer, who waits at the bus stop on Saturdays.
#include "api/module.h"

class RivalModule : public Module {
public:
	using Module::Module;

	void enter_map(Ctx&) override { refresh(); }
	void tick(int64_t) override { refresh(); }
	void frame(float seconds) override;
	std::string hint_at(Tile) const override;
	bool interact_at(Tile) override;

private:
	void refresh();
	void appear();
	bool near(Tile) const;
	Task<> talk();

	Ref<CharacterRig> body;
	Ref<HumanMotion> motion;
	Holds talking;
};
