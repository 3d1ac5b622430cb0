#pragma once
// A small stand-in for the game server, on a free port of this machine. It answers from a thread of its own, with
// everything that the real one was seen to say, and misbehaves when it is told to.
//
//   GameServer server;
//   Net::fetch({.method = "POST", .url = server.address() + "/v2/account/authenticate/device?create=true", ...});
//   server.answers = Manner::silent;                         // to all requests from now on
//   server.ask([](auto& accounts, auto& meeting) { accounts.token_life = 1; });
#include "server/meeting.h"

#include <atomic>
#include <memory>

enum class Manner : uint8_t {
	good,
	refuses,     // with 502, as a relay does while the server behind it restarts
	silent,      // it never answers
	drips,       // one byte a second
	breaks_off,  // it does what it was asked, and the connection ends within the answer
	nonsense,    // each time another
	floods,      // it never stops
};

enum class Trust : uint8_t { none, good, stranger, other_host };  // none: without encryption; else whose certificate

class GameServer {
public:
	explicit GameServer(Trust = Trust::none, uint16_t port = 0);
	~GameServer();

	std::string address() const;  // without a slash at its end
	// Where the authority's own certificate lies, for SSL_CERT_FILE. It is the same for all servers of a run.
	static const std::string& authority();

	std::atomic<Manner> answers = Manner::good, sockets = Manner::good;
	std::atomic<int> requests = 0;  // that have come so far

	void go_away();    // closes everything without a word; from now on nobody is at home
	void come_back();  // at the same address: logins and what is stored are still there, but another match is held

	// Returns when it has dealt with all that had come. Games whose clocks run ahead call this in each frame, or on a busy
	// machine they lose patience with a server that had no time yet.
	void catch_up() {
		ask([](auto&, auto&) {});
	}

	// Looks at what it knows, or changes it, while its thread waits.
	void ask(const std::function<void(server::Accounts&, server::Meeting&)>&);

	struct Inside;

private:
	std::unique_ptr<Inside> inside;
};
