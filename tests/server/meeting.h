#pragma once
// The match in which players meet, as the stand-in for the game server holds it: who is in, where they stand, and what is
// passed on to the others. It hangs up on whoever sends a message that it doesn't understand.
#include "server/accounts.h"

#include <functional>

namespace server {
class Meeting {
public:
	using Session = int64_t;  // an open socket

	void enter(Session, const Account&);
	void leave(Session);
	void hear(Session, const std::string& message);
	void tell_all();                                // where everybody stands
	void begin_anew();                              // nobody is in, and it has another id
	void pass_on(int op, const std::string& data);  // to everybody, as if a player had sent it

	std::function<void(Session, std::string)> send;
	std::function<void(Session)> hang_up;

	std::string id;
	size_t places = 100;

	struct Player {
		Account account;
		std::string session_id;
		bool joined = false;
		std::string name, map;
		Value look = Value::Object();
		double x = 0, z = 0, heading = 0;
		int64_t doing = 0;
	};
	std::map<Session, Player> players;

private:
	void join(Session, const Value& cid, const Value& wish);
	void take(Session, const Value& data);
	void tell(const char* what, Session who);
};
}
