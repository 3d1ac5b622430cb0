#pragma once
// The villagers' day, whether somebody sees it or not: they set off when a stop of their plan is due, walk there across
// maps, and stand side by side where several meet.
//
//   VillageDay day(state);                                   // a new one each morning
//   day.tick(state.time), day.walk(seconds);
//   for (const Walker& one: day.all()) show(one);
#include "data/pastimes.h"
#include "data/schedules.h"
#include "data/villagers.h"
#include "rules/village/ways.h"

struct Walker {
	const Villager* who = nullptr;
	std::string map;
	double col = 0, row = 0;  // in tiles: the middle of a tile ends on .5
	Tile facing = {0, 1};     // one of the four directions
	bool asleep = false, sits = false;
	bool frozen = false;        // a feast or a scene has them: no stop begins, no step is made
	bool stands_still = false;  // for a moment: somebody talks with them. Set it in each frame

	const Plan* plan = nullptr;
	size_t next = 0;          // the first stop that has not begun
	std::string_view anchor;  // where they are, or are going
	std::string goal_map;     // none while they choose a new one
	Tile goal, end_facing = {0, 1};
	bool chair = false;                // there
	const Pastime* pastime = nullptr;  // what they do there
	std::vector<Tile> path;            // still to walk on this map, the next tile last
	std::vector<std::string> route;    // maps still to enter, the next one last

	Tile tile() const;
	bool walking() const { return !path.empty(); }
	const Pastime* doing() const { return walking() || frozen || map != goal_map ? nullptr : pastime; }
};

class VillageDay {
public:
	static constexpr double SPEED = 2.3;  // tiles a second

	explicit VillageDay(GameState& game);  // everybody is where the clock has them. `game` outlives this

	void tick(int64_t time);    // every ten minutes
	void walk(double seconds);  // every frame
	void catch_up();            // all to where their plan has them now, at once
	void place(Walker&, const std::string& map, Tile, Tile facing);
	void look_again(const std::string& map);  // things have changed there: who walks there finds a new way

	std::vector<Walker>& all() { return walkers; }
	const Ways& ways() const { return roads; }

private:
	void settle(Walker&, const DayStop&);  // chooses the tile there, and where to look
	bool taken(const Walker& by, const std::string& map, Tile) const;
	void face_company();
	void set_off(Walker&);
	void plan_leg(Walker&);
	void walk(Walker&, double distance);
	void cross(Walker&);
	void arrive_at_once(Walker&);
	static void stand(Walker&, const std::string& map, Tile);

	GameState& state;
	Ways roads;
	std::vector<Walker> walkers;  // in the order of VILLAGERS
};
