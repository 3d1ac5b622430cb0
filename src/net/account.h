#pragma once
// Who this device is to the game server, and which save of its farm is stored there. All of it stands in "farmer.cfg".
//
// The farm code is login and password in one: it is shown when the player asks for it, and written to no log.
#include "state/save_system.h"

namespace Account {
std::string code();        // made when there is none yet
std::string renew_code();  // another one, for the server gives the old one's name to nobody twice

std::optional<std::string> read_code(std::string_view typed);  // nothing for what is no farm code; blanks don't matter
// From now on this device speaks for the farm of that code. The old one is kept in the file. False: it is as it was.
[[nodiscard]] bool adopt_code(std::string_view typed);

// The stored copy that this device has last written or taken over. By its version the server tells whether somebody else
// has written since.
struct Copy {
	std::string version = {};  // empty: there is none
	int64_t saves = 0, at = 0;
	std::vector<SaveMark> sent = {};  // since then, without an answer: any of them may be what is stored
	void fields(auto& io) {
		io("version", version), io("saves", saves), io("at", at), io("sent", sent, std::vector<SaveMark>());
	}

	bool is(const SaveMark& save) const { return !version.empty() && save.saves == saves && save.at == at; }
	bool was_sent(const SaveMark& save) const { return std::find(sent.begin(), sent.end(), save) != sent.end(); }
};
Copy copy();
void note(const Copy&);
void note(const std::string& version, const SaveMark&);
}
