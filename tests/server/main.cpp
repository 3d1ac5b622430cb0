// The stand-in for the game server by itself: game_server [PORT]. It tells its address, and ends with its input.
#include "server/game_server.h"

#include <cstdio>
#include <cstdlib>

int main(int count, char** words) {
	GameServer server(Trust::none, uint16_t(count > 1 ? std::atoi(words[1]) : 0));
	// Without a graphics chip a page may take a minute from its login to the next request.
	server.ask([](server::Accounts& accounts, server::Meeting&) { accounts.token_life = 3600; });
	std::printf("%s\n", server.address().c_str());
	std::fflush(stdout);
	while (std::getchar() != EOF) continue;
}
