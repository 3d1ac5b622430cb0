#pragma once
// What a socket has received and nobody has taken yet.
#include "engine/net/net.h"

#include <algorithm>
#include <list>

class Inbox {
public:
	static constexpr size_t LONGEST = 1 << 20;  // of one message, in bytes
	static constexpr size_t MOST = 1000;

	explicit Inbox(Net::Keep rule) : keep(rule) {}

	bool add(std::string text) {  // false: too much for us
		if (text.size() > LONGEST || waiting.size() >= MOST) return false;
		const int kind = keep ? keep(text) : 0;
		if (kind > 0) make_room(kind);
		waiting.push_back({kind, std::move(text)});
		return true;
	}
	std::optional<std::string> take() {
		if (waiting.empty()) return std::nullopt;
		std::string text = std::move(waiting.front().text);
		waiting.pop_front();
		return text;
	}

private:
	struct Message {
		int kind;
		std::string text;
	};
	void make_room(int kind) {
		const auto alike = [kind](const Message& one) { return one.kind == kind; };
		if (std::count_if(waiting.begin(), waiting.end(), alike) < kind) return;
		waiting.erase(std::find_if(waiting.begin(), waiting.end(), alike));
	}

	Net::Keep keep;
	std::list<Message> waiting;
};
