#pragma once
// What a monster does with its moment: fourteen ordinary kinds and six bosses, each a few states over one Foe. Two clocks
// run down in it: `ends_in` for its state, `ready_in` until it may attack again. Nearly every attack is announced by a mark.
//
//   FoeTurn(fight, foe, seconds).play();
#include "rules/mines/fight.h"

class FoeTurn {
public:
	FoeTurn(MineFight& whole, const FoeRef& which, float time)
		: fight(whole),
		  me(which),
		  foe(*which),
		  seconds(time),
		  player(whole.player.at),
		  distance(glm::distance(foe.at, player)),
		  ahead(way_to(foe.at, player)) {}

	void begin();  // it has just appeared
	void play();
	void feel();  // it was hit
	void be_bombed();
	void end();  // it has died

	static float weakness(const Foe&);  // so many times the blade's damage
	static bool blocks(const Foe&);     // the blade rings on it

private:
	// ---- behaviour.cpp
	void wake_or_wander();
	void run_kind();
	void wander();
	void chase(float pace = 1);
	void keep_range(float near, float far);
	void stand() { fight.walk(foe, vec2(0), seconds); }
	void hold(vec2 point) {
		stand();
		face(point);
	}
	void face(vec2 point);
	void dash(float speed) { fight.walk(foe, foe.aim * speed, seconds); }
	void orbit(float turn, float away, float pace);
	void go(FoeState next, float time) {
		foe.state = next;
		foe.ends_in = time;
	}
	void chase_on(float rest) {  // and may attack after it
		foe.state = FoeState::chase;
		foe.ready_in = rest * foe.pace;
	}
	void take_aim() { foe.aim = ahead; }
	void ease_height(float to, float rate) { foe.height += (to - foe.height) * std::min(1.f, rate * seconds); }
	bool sees() const { return fight.clear_line(foe.at, player); }
	float size() const { return std::max(1.f, foe.reach() / 0.36f); }
	vec2 any_way() { return unit(between(0, FULL_TURN)); }
	float between(float low, float high) { return float(fight.chance.real(low, high)); }
	void summon(std::string_view id, int count, int most);

	std::shared_ptr<Strike> strike(Strike);                     // its own
	void warn(float length, float width, Tint = Tint::danger);  // along its aim, until its state ends
	void attack(float blow_in) { fight.tell(FightNews::Acted{me, FightNews::Acted::strikes, blow_in}); }
	void crouch() { fight.tell(FightNews::Acted{me, FightNews::Acted::crouches}); }
	void jump() { fight.tell(FightNews::Acted{me, FightNews::Acted::jumps}); }
	void shoot(vec2 way, float speed, Projectile, float out = 0);  // out: so far along its aim it begins
	void shoot_ring(int count, float first, float jitter, float speed, Projectile);
	void shoot_fan(int count, float between, float speed, Projectile, float out);

	// ---- behaviour_kinds.cpp
	void land();  // after a leap
	void hopper(), swarm(), crawler(), ambusher(), burrower(), charger(), brute(), golem(), spore();
	// ---- behaviour_afar.cpp
	void diver(), phaser(), thrower(), spitter(), stalker();

	// ---- boss.cpp; its first three, its last three
	float haste() const;  // of its preparations: they shorten in later phases
	FoeState next_pattern(std::initializer_list<FoeState>);
	void rage();
	void mole_king(), spore_queen(), bat_king();
	void blow_ring(float time), begin_dive(float time);
	void knight(), magma_crab(), sovereign();
	void begin_combo(), begin_storm(), next_shell(), open_shell(float time);
	void hail(int count, float far, float first, float last, Strike);  // lands between those seconds

	MineFight& fight;
	const FoeRef me;
	Foe& foe;
	const float seconds;
	const vec2 player;
	const float distance;
	const vec2 ahead;  // toward the player
};
