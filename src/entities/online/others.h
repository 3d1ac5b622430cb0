#pragma once
// The other players on this map, as they are seen: who walks there, and under which name. They are nobody's neighbours:
// nothing in the game asks where they stand.
#include "net/match.h"
#include "world/effects/effects.h"
#include "world/people/motion.h"

class Game;

class Others {
public:
	static constexpr size_t MOST = 30;

	explicit Others(Game& whole) : game(whole) {}

	void hear(std::vector<Match::Other>);  // from everywhere
	void frame(float seconds);             // one of them at most appears in it
	void clear();

	int count() const { return int(shown.size()); }
	void emote(const std::string& id, Emote) const;  // over the name; nothing for somebody who is not shown

private:
	struct Walker {
		Ref<CharacterRig> body;
		Ref<HumanMotion> motion;
		vec2 target{0};
		float speed = 0, heading = 0;
	};
	bool is_here(const Match::Other&) const;
	void appear(const Match::Other&);
	void send_to(Walker&, const Match::Place&) const;
	void walk(Walker&, float seconds) const;

	Game& game;
	Ref<Object> all;  // goes with the map
	std::map<std::string, Walker> shown;
	std::vector<Match::Other> coming;  // as soon as it is their turn
};
