#pragma once
// A text that the player reads. It may hold "@{key}": that is looked up through a function which the game hands in,
// and looked up again after the language or the input device has changed.
#include <functional>
#include <string>

class Wording {
public:
	using Source = std::function<std::string(const std::string& text)>;
	static void set_source(Source, std::function<int()> revision);  // every change of the revision asks anew
	static int epoch();                                             // changes whenever texts may read differently

	Wording() = default;
	Wording(std::string text) : raw(std::move(text)) {}
	Wording(const char* text) : raw(text) {}

	static Wording plain(std::string text);  // nothing in it is looked up: somebody else wrote it

	const std::string& shown() const;
	const std::string& unread() const { return raw; }  // as it was given, with its keys
	bool operator==(const Wording& other) const { return raw == other.raw; }

private:
	std::string raw;
	mutable std::string found;
	mutable int found_in = -1;
	bool as_it_is = false;
};
