#pragma once
// How numbers become whole. Which one a rule takes is part of the rule, so it is said by name.
// Prices are computed in whole percentages, round_half_away(price * 140, 100): 360 * 1.4 is 503.99 to a machine.
#include <cmath>
#include <cstdint>

constexpr int64_t whole_part(int64_t number, int64_t by) { return number / by; }  // toward zero
constexpr int64_t round_half_away(int64_t number, int64_t by) {                   // by > 0; 5/2 is 3, -5/2 is -3
	return (number + (number < 0 ? -by : by) / 2) / by;
}
constexpr int64_t round_up(int64_t number, int64_t by) {  // by > 0
	return number / by + (number % by > 0);
}

inline int64_t whole_part(double number) { return int64_t(number); }
inline int64_t round_half_away(double number) { return std::llround(number); }
inline int64_t round_up(double number) { return int64_t(std::ceil(number)); }
