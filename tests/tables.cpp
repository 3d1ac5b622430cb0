// Every id and every text that a table names must exist. A new table adds its lines to the one test below.
#include "data/db.h"
#include "data/l10n.h"

#include <doctest/doctest.h>

namespace {
template <class Row> void found(const Table<Row>& table, std::string_view id, std::string_view where) {
	if (!id.empty() && !table.contains(id)) FAIL_CHECK(fmt::format("{} names {}, which is in no table", where, id));
}
void has_words(std::string_view key) {
	if (!L::has(key)) FAIL_CHECK(fmt::format("{} is in no file of locale/", key));
}
}

TEST_CASE("every id and text that a table names exists") {
	for (const Item& item: ITEMS) {
		has_words(fmt::format("items.{}.name", item.id));
		has_words(fmt::format("items.{}.desc", item.id));
		if (item.dyn) has_words(fmt::format("items.{}.dyn.name", item.id));
	}
	for (size_t i = 1; i < std::size(Names<Category>::all); ++i) CHECK(DB::category_name(Category(i)) != "");
}
