#pragma once
// The road of a rod: hold and let go, wait, press when it bites, fight, hold the catch up, cast again. One line is out at a
// time, and nothing of it is saved. What bites and what a catch is worth: rules/fishing/angling.h.
#include "api/fishing.h"
#include "entities/fishing/fight.h"
#include "rules/fishing/angling.h"
#include "world/effects/fishing_line.h"

class ReelPanel;

class FishingModule : public Module, public Fishing {
public:
	explicit FishingModule(Game&);
	~FishingModule() override;

	bool line_out() const override { return cast.phase > charging; }
	bool hooked() const override { return bool(fight); }
	bool reeling() const override { return fight && !blocked(); }
	std::optional<Tile> bobber() const override { return cast.bobber; }

	bool press(const Press&) override;
	void frame(float seconds) override;        // cast, wait and bite go on behind menus
	void real_frame(double seconds) override;  // the fight stands still there
	void enter_map(Ctx&) override { stop(); }
	void before_day_end(bool) override { stop(); }

	enum Phase : uint8_t { idle, charging, casting, waiting, biting, fighting };
	Phase phase() const { return cast.phase; }
	const Fight* now() const { return fight.get(); }  // none: no fish is on the hook
	Rng rng{random_seed()};                           // of all that bites

private:
	struct Cast {
		Phase phase = idle;
		float charge = 0, sweep = 1;  // 0 to 1, up and down
		float time = 0, left = 0;     // seconds in this phase; until the bite, or until it is missed
		std::optional<Tile> aimed;    // let go, and thrown as soon as the hands are free
		std::optional<Tile> bobber;
		bool golden = false, ice = false;  // through a hole
		size_t slot = 0;                   // of the rod that hooked the fish
		Stack rod;
		Angling::Bite bite;
	};

	bool blocked() const { return game.holds || game.ui->blocks_world(); }
	const Stack* rod() const;  // in the hand
	bool shows_catch() const;
	int64_t level() const { return game.state->skill_level(Skill::fishing); }

	void stop();  // at once, and nothing comes of it
	void begin(Phase);
	void loop(HumanLoop);

	// ---- by hand
	bool use(const Press&);
	bool fit(Tile ahead);
	void start_charge();
	void throw_line(Tile at);
	void hook();

	// ---- by itself
	void land();
	void bite();
	void wait_on(float seconds);
	void show_line();
	void reel_in();

	// ---- the end of a fight
	bool pulls();
	void tension() const;
	void settle(bool caught, bool perfect, bool treasure);
	void praise(const Angling::Catch&, bool perfect);
	void open_chest();

	Cast cast;
	FishingLine line{game.view.scene};
	std::unique_ptr<Fight> fight;
	Ref<UI::Widget> layer;
	Ref<ReelPanel> panel;
	int idle_fingers = 0;
};
