#include "ui/kit.h"
#include "api/ui.h"
#include "ui/screen.h"

#include <doctest/doctest.h>

TEST_CASE("sums of money are read in threes") {
	const std::pair<int64_t, const char*> cases[] = {{0, "0"}, {999, "999"}, {1000, "1,000"}, {1234567, "1,234,567"},
		{-1, "-1"}, {-100, "-100"}, {-1500, "-1,500"}, {INT64_MIN, "-9,223,372,036,854,775,808"}};
	for (const auto& [value, text]: cases) CHECK(Kit::money_text(value) == text);
}
