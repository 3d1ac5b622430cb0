#include "data/l10n.h"

#include "base/files.h"
#include "base/log.h"
#include "base/settings.h"
#include "data/db.h"

#include <doctest/doctest.h>

namespace {
// A small string table in place of the game's, for one test.
struct OtherWords {
	explicit OtherWords(std::string_view json, L::Surroundings around = {}) {
		around.table = Files::data_path("l10n_test.json");
		CHECK(Files::replace(around.table, json));
		former = L::set_surroundings([around] { return around; });
	}
	~OtherWords() {
		L::set_surroundings(former);
		L::set_pad(L::Pad::none);
		L::set_touch(false);
	}
	std::function<L::Surroundings()> former;
};
}

TEST_CASE("placeholders are filled once, and never in what was filled in") {
	struct Case {
		const char* text;
		std::vector<L::Arg> args;
		const char* result;
	};
	const Case cases[] = {
		{"{1} of {0}", {3, 4}, "4 of 3"},
		{"{0} and {1}, 50%%", {"{1}", "100%% %s"}, "{1} and 100%% %s, 50%"},
		{"{2} %s", {"a", "b", "c"}, "{2} a"},
		{"%s:%02d, %d%%", {"at", 5, 70}, "at:05, 70%"},
		{"%s and %s, 100% sure", {"one"}, "one and %s, 100% sure"},
		{"no.such.key", {1, 2}, "no.such.key"},
		{"{0} {7} {", {"a"}, "a {7} {"},
		{"%", {1}, "%"},
	};
	for (const Case& one: cases) CHECK(L::fmt(one.text, one.args) == one.result);
	CHECK(L::fill("{name} of {farm}, {pet}", {{"name", "{farm}"}, {"farm", "Rook"}}) == "{farm} of Rook, {pet}");
}

TEST_CASE("a text comes in the language of the moment, or as its key") {
	OtherWords words(
		R"({"a.b": {"en": "bee", "es": "abeja"}, "a b": {"en": "blank"}, "only.en": {"en": "x"}, "odd": 3})");
	int changes = 0;
	const Listener listener = L::on_change([&] { ++changes; });
	const int epoch = L::epoch();
	L::set_lang("es");
	CHECK(L::t("a.b") == "abeja");
	Log::take_lines();
	CHECK(L::t("only.en") == "only.en");
	CHECK(Log::take_lines().size() == 1);
	CHECK_FALSE(L::has("odd"));
	L::set_lang("es");
	CHECK(changes == 1);
	L::set_lang("fr");
	CHECK(L::current() == "en");
	CHECK(L::epoch() == epoch + 2);
	CHECK(L::x("@{a.b}") == "bee");
	CHECK(L::x("Go @{a.b} now, @{a b}, @{") == "Go bee now, @{a b}, @{");
	CHECK(L::x("@{a b}") == "blank");
	CHECK(L::x("@{a.b} {0}") == "bee {0}");
}

TEST_CASE("the first language asked for that we have is taken") {
	struct Case {
		const char *environment, *page, *chosen, *system, *result;
	};
	const Case cases[] = {
		{"ja", "es", "zh", "ko", "ja"},
		{"xx", "es", "zh", "ko", "es"},
		{"", "", "zh", "ko", "zh"},
		{"", "", "", "ko", "ko"},
		{"", "", "", "de", "en"},
	};
	for (const Case& one: cases) {
		CHECK(Settings("settings.cfg").set("ui", "lang", one.chosen));
		OtherWords words("{}", {.environment = one.environment, .page = one.page, .system = one.system});
		CHECK(L::current() == one.result);
		CHECK(Settings("settings.cfg").text("ui", "lang", "?") == one.chosen);
	}
	OtherWords words("{}");
	L::set_lang("es");
	CHECK(Settings("settings.cfg").text("ui", "lang", "?") == "es");
}

TEST_CASE("texts name the buttons of the device in use") {
	OtherWords words(R"({"go": {"en": "{Click}, {0}, {rc}, {tool}"}, "input.click_cap.mouse": {"en": "Click"},
		"input.click_cap.touch": {"en": "Tap"}, "input.click_cap.pad": {"en": "Press {tool}"}})");
	L::set_lang("en");
	CHECK(L::t("go") == "Click, {0}, {rc}, {tool}");
	const int revision = L::revision();
	L::set_touch(true);
	CHECK(L::t("go") == "Tap, {0}, {rc}, {tool}");
	L::set_pad(L::Pad::nintendo);
	CHECK(L::t("go") == "Press B, {0}, {rc}, B");
	CHECK(L::raw("go") == "{Click}, {0}, {rc}, {tool}");
	CHECK(L::revision() == revision + 2);
}

TEST_CASE("item names follow level and source, with a gamepad too") {
	StackData level, grape;
	grape.src = "grape";
	L::set_pad(L::Pad::xbox);
	level.lv = 2;
	CHECK(DB::item_name("hoe", level) == "Iron Hoe");
	CHECK(DB::item_name("scythe", level) == "Scythe");
	level.lv = 9;
	CHECK(DB::item_name("hoe", level) == "Iridium Hoe");
	CHECK(DB::item_name("wine", grape) == "Grape Wine");
	CHECK(DB::item_name("no_such_item") == "no_such_item");
	L::set_pad(L::Pad::none);
	L::set_lang("es", false);
	CHECK(DB::item_name("wine", grape) == "Vino de uva");
	L::set_lang("en", false);
}
