#pragma once
// Chance. The same seed gives the same draws on every machine, so saved seeds stay good for ever.
// Take each draw into a named variable before using two in one expression: C++ does not fix the order of arguments.
#include <cstdint>
#include <iterator>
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
		return std::begin(list)[whole(0, int64_t(std::size(list)) - 1)];
	}
	// A row, or what a pointer in the list points to: as likely as its `weight` says. Null when there is no weight.
	template <class List> auto pick_weighted(const List& list) {
		int64_t left = 0;
		for (const auto& entry: list) left += row_of(entry)->weight;
		if (left > 0) left = whole(1, left);
		decltype(row_of(*std::begin(list))) row = nullptr;
		for (auto entry = std::begin(list); left > 0; ++entry) {
			row = row_of(*entry);
			left -= row->weight;
		}
		return row;
	}

private:
	template <class Row> static const Row* row_of(const Row& row) { return &row; }
	template <class Row> static const Row* row_of(const Row* const& row) { return row; }

	uint64_t next();
	uint64_t state;
};

// A number for a text, equal in every run and on every machine: seeds and jitters made from ids.
uint64_t text_hash(std::string_view text);

// A seed from the system's source of chance. After repeat_chance() the same ones come again in each run, as tests need
// them.
uint64_t random_seed();
void repeat_chance(uint64_t seed);
