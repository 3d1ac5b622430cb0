#pragma once
// The player's words. Code and tables hold text keys; the language of the moment gives the words when they are shown.
//
//   L::t("game.exit_save_failed")                       the text of a key
//   L::f("calendar.date", season, day, weekday)         with {0} {1} {2}, or %s %d %02d, filled in
//   L::fill(L::t(line), {{"name", farmer}})             with {name} filled in
//   L::k("ui.ready")                                    "@{ui.ready}": data that names a text; L::x gives its words
//
// Behind what is filled in, a Korean text writes both forms of a particle, as in "{name}{아/야}": data/korean.h.
// What is filled in is never read as a placeholder itself. Wrong or missing arguments give a text, not an error.
#include "base/signal.h"

#include <fmt/core.h>

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace L {
inline constexpr std::string_view LANGS[] = {"ko", "en", "zh", "ja", "es"};
inline constexpr std::string_view NATIVE[] = {
	"한국어", "English", "中文", "日本語", "Español"};  // as the pickers show them

class Arg {
public:
	Arg(std::string word) : text(std::move(word)) {}
	Arg(std::string_view word) : text(word) {}
	Arg(const char* word) : text(word) {}
	template <class Number, std::enable_if_t<std::is_arithmetic_v<Number>, int> = 0> Arg(Number number)
		: text(::fmt::format("{}", number)) {}
	std::string text;
};

std::string t(std::string_view key);    // a key without a text gives the key itself, and a line in the log
std::string raw(std::string_view key);  // the same, but {tool} and {click} stay: for templates that own these words
bool has(std::string_view key);
std::string fmt(std::string_view text, const std::vector<Arg>& args);
template <class... Args> std::string f(std::string_view key, const Args&... args) {
	return fmt(t(key), {Arg(args)...});
}
std::string fill(std::string_view text, const std::vector<std::pair<std::string_view, std::string_view>>& words);
std::string k(std::string_view key);
std::string x(std::string_view text);

// ---- the language
const std::string& current();
void set_lang(std::string_view code, bool remember = true);    // an unknown one is English
[[nodiscard]] Listener on_change(std::function<void()> call);  // called after each change while somebody keeps this
int revision();  // raised also when texts name other buttons: whoever keeps a text looks here

// ---- the buttons that texts name: {click} {Click} {lc} {rc}, with a gamepad also {tool} {action}
// They stand for a verb without an object: "At the well, {click} to drink". Korean adds 하다, Japanese する.
enum class Pad { none, playstation, nintendo, xbox, generic };
void set_pad(Pad family);
void set_touch(bool touch);
std::string pad_symbol(std::string_view button);  // "a", "b", "x", "y" as they are printed on the pad in use

// ---- what the program around us knows; asked when the first word is needed
struct Surroundings {
	std::string table = "locale/strings.json";
	std::string environment, page,
		system;  // languages that they ask for; the player's own choice counts before the system
	std::function<void(const std::string&, bool remember)> use;  // told of every language that is set
};
std::function<Surroundings()> set_surroundings(
	std::function<Surroundings()> ask);     // begins anew; gives back the former
std::string beside(std::string_view file);  // the path of a file that the build lays beside the table
}
