#pragma once
// Chance. The same seed gives the same draws on every machine, so saved seeds stay good for ever.
// Take each draw into a named variable before using two in one expression: C++ does not fix the order of arguments.
#include <cstdint>
#include <string_view>

class Rng {
public:
	explicit Rng(uint64_t seed = 0) : state(seed) {}

	uint32_t raw();                              // 32 random bits
	double real();                               // [0, 1)
	double real(double low, double high);        // [low, high)
	int64_t whole(int64_t first, int64_t last);  // both ends included; first when the range is empty
	bool chance(double probability) { return real() < probability; }
	template <class List> const auto& pick(const List& list) {  // list must not be empty
		return list[size_t(whole(0, int64_t(list.size()) - 1))];
	}

private:
	uint64_t next();
	uint64_t state;
};

// A number for a text, equal in every run and on every machine: seeds and jitters made from ids.
uint64_t text_hash(std::string_view text);

// A seed from the system's source of chance.
uint64_t random_seed();
