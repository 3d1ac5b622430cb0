#pragma once
// The reel on the screen, beside the player: a wooden frame around a column of water, with the bar that the player moves,
// the fish, perhaps a chest, and how much of the catch is won. It shows a Fight and decides nothing.
//
//   panel.advance(seconds);                                  // after the fight's own
#include "api/game.h"
#include "engine/ui/ui.h"
#include "entities/fishing/reel_effects.h"

class ReelPanel : public UI::Fluent<ReelPanel> {
public:
	ReelPanel(Game&, const Fight&, const Hooked&);
	void advance(float seconds) { effects.advance(seconds); }

	const char* kind() const override { return "reel"; }
	void draw(UI::Canvas&) override;
	bool event(const Event&) override;

private:
	float scale() const;       // of the panel's own units
	vec2 corner(float) const;  // where their 0, 0 stands, at that scale
	float pop() const;
	float opacity_now() const;

	// In the order in which they are drawn.
	void draw_bar(UI::Canvas&) const;
	void draw_chest(UI::Canvas&) const;
	void draw_meter(UI::Canvas&) const;
	void draw_crank(UI::Canvas&) const;
	void draw_name(UI::Canvas&) const;
	void draw_banner(UI::Canvas&) const;
	void draw_fish(UI::Canvas&) const;
	void draw_halo(UI::Canvas&) const;
	void draw_particles(UI::Canvas&) const;
	void draw_hint(UI::Canvas&) const;
	float write(UI::Canvas&, const std::string&, vec2 centre, UI::Lettering) const;  // answers its width

	Game& game;
	const Fight& fight;
	const std::string item;
	const bool legendary;
	ReelEffects effects;
	vec2 anchor{0.5f, 0.48f};  // where the player stood, as a part of the window
};
