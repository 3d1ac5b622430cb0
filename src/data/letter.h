#pragma once
// A letter as the player finds it in the mailbox. Texts are text keys or words; {name} and {farm} are the player's.
#include <cstdint>
#include <string>
#include <vector>

struct Letter {
	struct Gift {
		std::string id;
		int64_t n = 1;
	};
	std::string from, title, text;
	std::vector<Gift> items;
	int64_t money = 0;
	std::string recipe;  // empty: none
	std::string flag;    // set once it was read
};
