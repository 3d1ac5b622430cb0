#pragma once
// The match in which players meet, as one of them sees it; nothing here needs a window. Strangers send what they like:
// what comes out is short, finite and of one line each.
//
//   Match match(Net::open(address, Match::keep), match_id, account_id);
//   const Match::News news = match.frame(seconds, &state.profile, place);
//   for (const Match::Line& line: news.lines) show(line);
#include "engine/net/net.h"
#include "state/people.h"

class Match {
public:
	static constexpr size_t LONGEST_NAME = 12, LONGEST_TEXT = 120;  // letters

	struct Place {  // of a player; the map is empty where nobody meets
		std::string map;
		double x = 0, z = 0, heading = 0;  // tiles, radians
		int doing = 0;                     // a number for each gesture
	};
	struct Other {
		std::string id, name;
		Look look;
		Place place;
	};
	struct Line {
		std::string name, text;
	};
	struct Sign {
		std::string id, emote;  // over whose head
	};
	struct News {
		int joined = 0;                            // so many are in the match, ourselves included: told once
		std::string refused;                       // why not, as a text key; empty if the server gave none of ours
		std::optional<std::vector<Other>> others;  // all of them, wherever they are
		std::vector<Line> lines;
		std::vector<Sign> signs;
	};

	Match(std::unique_ptr<Socket>, std::string id, std::string account);

	News frame(double seconds, const Profile*, const Place&);  // no profile: no game is played

	bool online() const { return joined && !closed(); }
	bool has_joined() const { return joined; }  // also after it has closed
	bool closed() const { return socket->state() == Socket::State::closed; }

	void say(const std::string& text);
	void show(const std::string& emote);

	static bool is_public(std::string_view map);                  // there the others are seen
	static int keep(std::string_view message);                    // see Net::open
	static std::string tame(std::string_view text, size_t most);  // one line of so many letters

private:
	void send(int op, const std::string& data);
	void join(const Profile*);
	void tell(double seconds, const Profile&, const Place&);
	void handle(const std::string& message, News&);
	void read_data(const Value&, News&);

	std::unique_ptr<Socket> socket;
	const std::string id, account;
	bool asked = false, joined = false;
	double silence = 0, since_ping = 0, since_place = 0;  // seconds
	std::string told_profile;
};
