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

TEST_CASE("a Korean particle follows the last sound of what is filled in") {
	struct Case {
		const char *text, *word, *result;
	};
	const Case cases[] = {
		{"{name}{아/야}, 왔니?", "지훈", "지훈아, 왔니?"},
		{"{name}{아/야}, 왔니?", "민아", "민아야, 왔니?"},
		{"{name}{이/}는 좋겠다", "지훈", "지훈이는 좋겠다"},
		{"{name}{이/}는 좋겠다", "민아", "민아는 좋겠다"},
		{"{name}{으로/로}", "마을", "마을로"},  // ㄹ counts as a vowel there, and only there
		{"{name}{을/를}", "마을", "마을을"},
		{"{name}{으로/로}", "숲", "숲으로"},
		{"{name}{과/와} {name}{은/는}", "콩", "콩과 콩은"},
		{"‘{name}’{이/가} 왔어요", "콩", "‘콩’이 왔어요"},
		{"{name}{이/가}", "“감자”", "“감자”가"},
		{"{name}{을/를}", "콩 ♥", "콩 ♥을"},
		{"{name}{아/야}", "Tom", "Tom아"},
		{"{name}{아/야}", "MINA", "MINA야"},
		{"{name}{아/야}", "Jane", "Jane아"},
		{"{name}{아/야}", "Kate", "Kate야"},
		{"{name}{아/야}", "Jack", "Jack아"},
		{"{name}{아/야}", "Robert", "Robert야"},
		{"{name}{으로/로}", "Paul", "Paul로"},
		{"{name}{으로/로}", "Young", "Young으로"},
		{"{name}{을/를} 눌러요", "A", "A를 눌러요"},
		{"{name}{을/를} 눌러요", "R", "R을 눌러요"},
		{"{name}{이/가}", "2", "2가"},
		{"{name}{으로/로}", "7", "7로"},
		{"{name}{이/가}", "1,500", "1,500이"},
		{"{name}{이/가}", "ケン", "ケン이"},
		{"{name}{이/가}", "李", "李가"},
		{"{name}{이/가}", "", "가"},
		{"{name}{이/가}", "{을/를}", "{을/를}이"},  // what is filled in is not read as a pair
		{"{name}{이/가", "콩", "콩{이/가"},
		{"{name} {이/가}", "콩", "콩 {이/가}"},
	};
	for (const Case& one: cases) {
		INFO(one.text, " with ", one.word);
		CHECK(L::fill(one.text, {{"name", one.word}}) == one.result);
		std::string counted = one.text;
		for (size_t at; (at = counted.find("{name}")) != counted.npos;) counted.replace(at, 6, "{0}");
		CHECK(L::fmt(counted, {one.word}) == one.result);
	}
	CHECK(L::fmt("%s{과/와} %s{을/를}", {"콩", "배"}) == "콩과 배를");
	// Whoever fills a placeholder chooses, however late.
	CHECK(L::fill(L::fmt("{0}{을/를} {name}{이/가}", {"콩"}), {{"name", "민아"}}) == "콩을 민아가");
	OtherWords words(R"({"bean": {"ko": "콩"}, "friend": {"ko": "친구 {name}"}, "press": {"ko": "{tool}{을/를}"}})");
	L::set_lang("ko", false);
	CHECK(L::x("@{bean}{을/를}") == "콩을");
	CHECK(L::fill(L::x("@{friend}{이/가} @{bean}{을/를}"), {{"name", "지훈"}}) == "친구 지훈이 콩을");
	L::set_pad(L::Pad::xbox);
	CHECK(L::t("press") == "A를");
}

TEST_CASE("a text comes in the language of the moment, or as its key") {
	OtherWords words(
		R"({"a.b": {"en": "bee", "es": "abeja"}, "a b": {"en": "blank"}, "only.en": {"en": "x"}, "odd": 3})");
	int changes = 0;
	const Listener listener = L::on_change([&] { ++changes; });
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
	CHECK(changes == 2);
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
