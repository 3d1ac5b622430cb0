#pragma once
// A failed check does not end its test. Where nothing after it makes sense:  MUST(one.wait());
#include <doctest/doctest.h>

#define MUST(...)                                                                                                      \
	if (const bool met = bool(__VA_ARGS__); !met) {                                                                    \
		CHECK_MESSAGE(met, #__VA_ARGS__);                                                                              \
		return;                                                                                                        \
	}
