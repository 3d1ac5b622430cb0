#pragma once
// Games that log in to a stand-in server by themselves. Their clock runs ahead of the server's, so whoever waits for an
// answer lets real time pass too.
//
//   OnlineRun online;                                        // before the game
//   CHECK(online.until([&] { return game.ask<Online>().online(); }, [&] { one.play.frames(); }));
#include "net/account.h"
#include "server/game_server.h"

#include <chrono>
#include <cstdlib>
#include <thread>

struct OnlineRun {
	explicit OnlineRun(Trust trust = Trust::none) : server(trust) {
		setenv("FARM_API_URL", server.address().c_str(), 1);
		unsetenv("FARM_OFFLINE");
		Account::note({});  // what an earlier server kept
	}
	~OnlineRun() {
		setenv("FARM_API_URL", "http://127.0.0.1:1", 1);
		setenv("FARM_OFFLINE", "1", 1);
	}

	static bool until(const std::function<bool()>& reached, const std::function<void()>& frame, double at_most = 30) {
		const auto now = std::chrono::steady_clock::now;
		for (const auto end = now() + std::chrono::duration<double>(at_most); !reached();) {
			if (now() > end) return false;
			frame();
			std::this_thread::sleep_for(std::chrono::milliseconds(2));
		}
		return true;
	}

	GameServer server;
};
