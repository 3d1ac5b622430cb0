#pragma once
// What is seen and heard of a fight in the mines, and the player's part in it: his blade, his hurts and his faint.
//
//   MineBodies bodies{game};                                              // of the mines' module
//   fight.emplace(here, Rng(random_seed())), bodies.enter(*fight);        // in enter_map
//   fight->step(seconds, {player.ground(), player.invincible});           // in frame, while the world goes on
//   for (const FightEvent& each: fight->take_news()) bodies.show(each);
//   bodies.frame(seconds);
//   bodies.leave();                                                       // before the fight goes
#include "api/module.h"
#include "rules/mines/fight.h"
#include "world/creatures/motion.h"
#include "world/effects/blade_light.h"
#include "world/effects/mine_effects.h"

class MineBodies {
public:
	explicit MineBodies(Game&);

	void enter(MineFight&);
	void leave();
	void frame(float seconds);
	void show(const FightEvent&);
	bool swing(const Stack& weapon);  // on every map
	BladeLight blade;                 // goes on by itself, also where there is no fight

private:
	struct Body {
		FoeRef foe;
		Ref<Creature> creature;
		Ref<CreatureMotion> motion;
		Ref<Shape> pool;        // of a stalker
		Ref<Object> bar;        // its health
		Shape* fill = nullptr;  // in the bar
		float digs = 0;         // until it throws up earth again
		float shut = 1;         // 0 to 1: its shell
		bool gone = false;
	};
	template <class Record, class Thing> struct Shown {
		std::shared_ptr<Record> of;
		Ref<Thing> as;
		Ref<Shape> rock = {};  // that falls there
	};

	// ---- bodies.cpp: monsters
	Body& body(const FoeRef&);
	void dress(Body&);
	void move(Body&, float seconds);
	void shut_shell(Body&, float seconds);
	void show_bar(Body&);
	void throw_up_earth(Body&, float seconds);

	// ---- hazards.cpp: what lies on the ground and flies
	void set_up_hazards();
	void show_strikes();
	void show_shots(float seconds);
	void show_patches(float seconds);
	void show_vents();
	void show_traps(float seconds);

	// ---- events.cpp
	void hear(const FightNews::Happened&), hear(const FightNews::Acted&), hear(const FightNews::Hit&);
	void hear(const FightNews::Blocked&), hear(const FightNews::Parried&), hear(const FightNews::Died&);
	void hear(const FightNews::Landed&), hear(const FightNews::ShotEnded&), hear(const FightNews::RockFell&);
	void hear(const FightNews::LadderFound&);
	void hear(const FightNews::BossWoke&), hear(const FightNews::BossRaged&), hear(const FightNews::BossFell&);
	void show_boss();
	void burn(float seconds);

	// ---- player.cpp
	void hear(const FightNews::PlayerHurt&), hear(const FightNews::PlayerFainted&);
	vec2 aim() const;
	void cut(const Player::Done&);
	void mow();

	Game& game;
	MineFight* fight = nullptr;
	std::vector<std::unique_ptr<Body>> bodies;
	std::vector<Shown<Strike, Mark>> marks;
	std::vector<Shown<Projectile, Shape>> shots;
	std::vector<Shown<GroundPatch, Object>> patches;
	std::vector<Ref<Shape>> vents, spikes;
	struct Fire {
		Ref<Shape> column;
		float radius, age = 0;
	};
	std::vector<Fire> fires;
	Rng chance{random_seed()};  // of looks
	vec2 swung{0, 1};           // where the blade goes
	Listener contact;
};
