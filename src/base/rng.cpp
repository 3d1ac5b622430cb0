#include "base/rng.h"

#include <optional>
#include <random>

uint64_t Rng::next() {
	state += 0x9E3779B97F4A7C15u;
	uint64_t mixed = state;
	mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9u;
	mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBu;
	return mixed ^ (mixed >> 31);
}

uint32_t Rng::raw() { return uint32_t(next() >> 32); }

double Rng::real() { return double(next() >> 11) * 0x1.0p-53; }

double Rng::real(double low, double high) { return low + (high - low) * real(); }

int64_t Rng::whole(int64_t first, int64_t last) {
	if (last <= first) return first;
	const uint64_t count = uint64_t(last) - uint64_t(first) + 1;
	if (count == 0) return int64_t(next());  // the whole range of 64 bits
	// Draws from the incomplete last round are thrown away, or small numbers would come a little more often.
	const uint64_t unfair = (0 - count) % count;
	uint64_t drawn = next();
	while (drawn < unfair) drawn = next();
	return int64_t(uint64_t(first) + drawn % count);
}

uint64_t text_hash(std::string_view text) {
	uint64_t hash = 0xCBF29CE484222325u;
	for (const char letter: text) hash = (hash ^ uint8_t(letter)) * 0x100000001B3u;
	// The last letters have hardly reached the high bits yet.
	hash ^= hash >> 32;
	hash *= 0xD6E8FEB86659FD93u;
	return hash ^ (hash >> 32);
}

static std::optional<Rng> repeated;

void repeat_chance(uint64_t seed) { repeated.emplace(seed); }

uint64_t random_seed() {
	if (repeated) {
		const uint64_t high = repeated->raw();
		return high << 32 | repeated->raw();
	}
	std::random_device device;
	const uint64_t high = device();
	return high << 32 | device();
}
