#pragma once
// The others who walk through the village: bodies, names, signs over their heads, and what is said. The module that logs in
// owns one, hands it each socket that it opens, and calls it in its own hooks.
//
//   presence.connect(Net::open(address, Match::keep), match_id, account_id);
//   listeners.push_back(presence.lost.listen([this] { log_in_later(); }));
#include "api/game.h"
#include "net/match.h"

#include <deque>

class Others;

class Presence {
public:
	explicit Presence(Game&);
	~Presence();

	// ---- the connection
	void connect(std::unique_ptr<Socket>, std::string match_id, std::string account_id);  // in place of an older one
	bool online() const;                                                                  // in the match
	Signal<bool> lost;           // it has ended by itself, or the match refused us. True: the player was online
	Signal<std::string> status;  // news for the player, in his language

	// ---- hooks of the module
	void real_frame(double seconds);  // messages in and out
	void frame(float seconds);        // of the world: the others walk
	void enter_map();                 // nobody is seen until the next message

	// ---- what the player does
	int others() const;  // who are shown
	void send_chat(const std::string& text);
	void send_emote(Emote);  // shown over his own head too, online or not

private:
	Match::Place place() const;

	Game& game;
	std::unique_ptr<Match> match;
	std::unique_ptr<Others> seen;
	std::deque<Match::Line> lines;  // not yet shown
	std::string refused;            // why, the last time: it is told once
};
