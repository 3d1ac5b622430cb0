#pragma once
// A floor of the mines at play, without a window: monsters, marks, shots, patches of ground, traps, vents and falling
// rocks, and what they do to the player. What there is to see and hear of it comes as a list: fight_news.h.
//
//   MineFight fight(here, Rng(random_seed()));                     // all that the floor's definition names stands there
//   fight.step(seconds, {player.ground(), player.invincible});     // not while the world stands still
//   for (const FightEvent& each: fight.take_news()) std::visit(show, each);
//   fight.blast(middle, 3.5f, 60, true);                           // a bomb
//   if (fight.boss && !fight.boss->dead) return refuse();          // nobody goes down yet
#include "base/rng.h"
#include "rules/mines/fight_news.h"
#include "state/ctx.h"

struct Item;

struct Delver {  // the player
	vec2 at{0};
	float invincible = 0;  // seconds in which nothing but a mark hurts him
};

class MineFight {
public:
	MineFight(const Ctx&, Rng);

	void step(float seconds, const Delver&);
	std::vector<FightEvent> take_news() { return std::exchange(news, {}); }

	double clock = 0;           // seconds that the floor has been at play: fuses burn by it too
	bool ladder_known = false;  // set it when the way down turns up elsewhere
	float collapses_in = 0;     // seconds, on a floor that does

	// ---- places
	bool open(vec2) const;  // a walker can stand there
	bool open(Tile tile) const { return open(middle_on_map(tile)); }
	bool clear_line(vec2, vec2) const;  // no wall or water between; rocks don't count
	Tile open_near(Tile) const;         // itself or the nearest, not the player's own: for ladder and chest
	bool on_ice() const { return slips; }

	// ---- monsters. A blow may end others and call new ones
	std::vector<FoeRef> foes;  // alive
	FoeRef boss;               // also when it has fallen; none if that was on an earlier visit
	bool boss_awake = false;
	FoeRef spawn(std::string_view id, Tile, std::string_view elite = {});
	void damage(const FoeRef&, int64_t amount, vec2 push = vec2(0), bool critical = false);
	void blast(vec2 at, float reach, int dmg, bool bomb);  // all that stand there; else an ember, which opens no shell

	// ---- the player
	void hurt_player(int64_t dmg, vec2 from, float knock = 1, bool flinches = true);
	vec2 aim(vec2 facing, bool all_around) const;  // at whoever is near and in front, or else ahead
	struct Cut {
		bool lands = false, critical = false;
	};
	Cut cut(const Item& weapon, vec2 way);  // the moment of the blade

	// ---- what monsters and floor do. All of it may be shown as long as it isn't `over`
	std::vector<std::shared_ptr<Strike>> strikes;
	std::vector<std::shared_ptr<Projectile>> shots;
	std::vector<std::shared_ptr<GroundPatch>> patches;
	std::vector<Vent> vents;
	std::vector<SpikeTrap> traps;
	std::shared_ptr<Strike> lay(
		Strike);  // a bomb's ring: {.at = at, .radius = 3.3f, .lasts = 1.2f, .tint = Tint::bomb}
	void shoot(Projectile);
	void spread(GroundPatch);

private:
	friend class FoeTurn;

	// fight.cpp
	void advance(float seconds);
	void wake_boss();
	void play(const FoeRef&, float seconds);
	void touch(const Foe&);
	template <class News> void tell(News one) { news.emplace_back(std::move(one)); }
	void tell(Moment what, vec2 at) { tell(FightNews::Happened{what, at}); }

	// fight_ways.cpp
	void walk(Foe&, vec2 velocity, float seconds);  // turns, and moves its legs
	void shift(Foe&, vec2 velocity, float seconds);
	void map_ways();
	vec2 toward_player(vec2 from) const;
	vec2 reach(vec2 from, vec2 to, float most) const;  // how far a leap gets

	// fight_marks.cpp
	bool has_mark(const Foe&) const;  // one that still fills: then nothing holds it up
	void fill(Strike&, float seconds);
	void land(const Strike&);
	void leave_rock(vec2);
	void fly(Projectile&, float seconds);
	void end(Projectile&);
	void last(GroundPatch&, float seconds);

	// fight_hazards.cpp
	void run_hazards(float seconds);
	void drop_rock();
	void run(Vent&, float seconds);
	void run(SpikeTrap&);

	// fight_hits.cpp
	int64_t roll_hit(const Item& weapon, const Foe&, bool& critical);
	bool parry(vec2 way);
	void kill(const FoeRef&);
	void reward(const FoeRef&);
	void find_ladder(const FoeRef&);
	void end_boss(const FoeRef&);

	Ctx here;
	const MineFloor& floor;
	Rng chance;
	Delver player;
	std::vector<FightEvent> news;
	std::vector<int> ways;  // steps to the player from each tile, -1: none
	std::optional<Tile> ways_to;
	float freeze = 0, next_rock = 0;
	bool slips = false, clearing = false, fainted = false;
};
