/*
 * Turns text keys into words of the language in use and fills in what a text leaves open. One
 * shared state holds the strings of a single language; a lookup first goes through L::current,
 * which on first use chooses the language, loads its table and spells out the button names. A new
 * language loads the table again, while another gamepad or touch setting only rebuilds the button
 * names from the raw texts. After each word filled in, Korean::choose_particle sees the rest of
 * the text, so that a particle fits the word before it.
 */
#include "data/l10n.h"

#include "base/files.h"
#include "base/json.h"
#include "base/log.h"
#include "base/settings.h"
#include "data/korean.h"

#include <algorithm>
#include <cctype>
#include <iterator>
#include <unordered_map>

namespace {
struct Text {
	std::string raw, shown;  // shown: only where it names buttons
	bool names_buttons = false;
};

struct KeyHash : std::hash<std::string_view> {
	using is_transparent = void;  // so that looking up copies no key
};

// An empty lang means that nothing is chosen yet: L::current takes it as the sign to choose and
// load.
struct State {
	std::string lang;
	std::unordered_map<std::string, Text, KeyHash, std::equal_to<>> texts;
	std::function<L::Surroundings()> ask = [] { return L::Surroundings(); };
	Signal<> changed;
	L::Pad pad = L::Pad::none;
	bool touch = false;
	int revision = 0;
};
State& state() {
	static State all;
	return all;
}

Settings settings() { return Settings("settings.cfg"); }

// Every {word} that `find` knows is replaced. One pass: what was put in is not searched again.
template <class Find> std::string replace_words(std::string_view text, Find find) {
	std::string out;
	size_t done = 0;
	// Goes from one closing brace to the next and back to the nearest opening one, so in
	// "{a{name}}" the word is name. An opening brace before done belongs to text already used up,
	// such as a particle pair.
	for (size_t close = text.find('}'); close != text.npos; close = text.find('}', close + 1)) {
		const size_t open = text.rfind('{', close);
		if (open == text.npos || open < done) continue;
		const auto word = find(text.substr(open + 1, close - open - 1));  // a pointer or an optional
		if (!word) continue;
		out.append(text, done, open - done);
		out += *word;
		done = close + 1;
		done += Korean::choose_particle(out, text.substr(done));
	}
	out.append(text, done);
	return out;
}

// Length of the placeholder at the start of `text`, 0 for none, and which argument it wants.
size_t placeholder(std::string_view text, bool numbered, size_t& index, bool& two_digits) {
	// The text must not be empty here. "{12}" gives index 12 and length 4. The index is
	// overwritten even where the answer is 0, so it counts only together with a length.
	if (numbered) {
		size_t end = 1;
		for (index = 0; end < text.size() && end < 4 && text[end] >= '0' && text[end] <= '9'; ++end)
			index = index * 10 + size_t(text[end] - '0');
		return text[0] == '{' && end > 1 && text.substr(end, 1) == "}" ? end + 1 : 0;
	}
	two_digits = text.substr(0, 4) == "%02d";
	return two_digits ? 4 : text.substr(0, 2) == "%s" || text.substr(0, 2) == "%d" ? 2 : 0;
}

// Bytes of UTF-8 can be negative as char, which std::isalnum does not accept; hence the cast.
bool is_key_letter(char letter) { return std::isalnum(uint8_t(letter)) || letter == '_' || letter == '.'; }

bool is_lang(std::string_view code) {
	return std::find(std::begin(L::LANGS), std::end(L::LANGS), code) != std::end(L::LANGS);
}

// Works in two steps because replace_words does not search what it put in: first the input words,
// with {tool} and {action} inside them replaced, then the texts that use them.
void name_buttons() {
	State& s = state();
	const std::string_view kind = s.pad != L::Pad::none ? "pad" : s.touch ? "touch" : "mouse";
	const std::string tool = L::pad_symbol("a"), action = L::pad_symbol("x");
	const auto pad_button = [&](std::string_view word) -> const std::string* {
		if (s.pad == L::Pad::none) return nullptr;
		return word == "tool" ? &tool : word == "action" ? &action : nullptr;
	};
	std::pair<std::string_view, std::string> inputs[] = {
		{"click", "input.click."}, {"Click", "input.click_cap."}, {"lc", "input.lc."}, {"rc", "input.rc."}};
	for (auto& [word, text]: inputs) {
		// Until here text is the beginning of a key: "input.click." and "mouse" make
		// "input.click.mouse". Without such a key the placeholder stands for itself and stays
		// visible.
		const auto found = s.texts.find(text.append(kind));
		text = found == s.texts.end() ? "{" + std::string(word) + "}" : replace_words(found->second.raw, pad_button);
	}
	const auto find = [&](std::string_view word) -> const std::string* {
		for (const auto& [input, text]: inputs)
			if (input == word) return &text;
		return pad_button(word);
	};
	for (auto& [key, text]: s.texts) {
		if (text.raw.find('{') == std::string::npos) continue;
		text.shown = replace_words(text.raw, find);
		text.names_buttons = text.shown != text.raw;
	}
	++s.revision;
}

void load(const std::string& path) {
	State& s = state();
	// Cleared before reading, so after a failure no words of the former language remain and L::t
	// answers with the keys.
	s.texts.clear();
	const std::optional<std::string> json = Files::read(path);
	if (!json) return Log::error("l10n: {} is missing from the build", path);
	std::optional<Value> table = read_json(*json);
	Value::Object* rows = table ? table->as<Value::Object>() : nullptr;
	if (!rows) return Log::error("l10n: {} is not a JSON object", path);
	s.texts.reserve(rows->size());
	for (auto& [key, row]: *rows)
		if (const Value* text = row.member(s.lang); text && text->as<std::string>())
			s.texts.emplace(std::move(key), Text{*text->as<std::string>()});
}

// The order counts: load picks the column by s.lang, name_buttons needs the loaded texts, and
// listeners come last so that they read the new words. Setting the same language again reloads the
// table but sends no signal.
void use_lang(std::string lang, bool remember, const L::Surroundings& around) {
	State& s = state();
	const bool changed = lang != s.lang;
	s.lang = lang;
	load(around.table);
	name_buttons();
	if (around.use) around.use(s.lang, remember);
#ifndef __EMSCRIPTEN__  // there the page remembers
	if (remember && !settings().set("ui", "lang", s.lang)) Log::warn("l10n: the language can't be remembered");
#endif
	if (changed) s.changed.emit();
}

// The pointer holds until the next load clears the texts.
const Text* find_text(std::string_view key) {
	L::current();
	const auto found = state().texts.find(key);
	return found == state().texts.end() ? nullptr : &found->second;
}

std::string missing(std::string_view key) {
	Log::warn("l10n: no string for '{}' in {}", key, state().lang);
	return std::string(key);
}
}

std::string L::t(std::string_view key) {
	const Text* text = find_text(key);
	return !text ? missing(key) : text->names_buttons ? text->shown : text->raw;
}

std::string L::raw(std::string_view key) {
	const Text* text = find_text(key);
	return text ? text->raw : missing(key);
}

bool L::has(std::string_view key) { return find_text(key) != nullptr; }

std::string L::fmt(std::string_view text, const std::vector<Arg>& args) {
	// Numbered texts may use an argument twice or out of order, and %s is plain text in them. A
	// text with only "{2}" does not count as numbered.
	const bool numbered = text.find("{0}") != text.npos || text.find("{1}") != text.npos;
	std::string out;
	size_t next = 0;
	while (!text.empty()) {
		bool two_digits = false;
		const size_t length = placeholder(text, numbered, next, two_digits);
		if (length > 0 && next < args.size()) {
			const std::string& word = args[next].text;
			// Under %02d "7" becomes "07", while "12" and "-5" go in as they are.
			if (two_digits && word.size() == 1) out += '0';
			out += word;
			text.remove_prefix(length);
			text.remove_prefix(Korean::choose_particle(out, text));
			if (!numbered) ++next;
			continue;
		}
		// A placeholder whose argument is missing also ends up here and is copied as it stands.
		out += text[0];
		text.remove_prefix(text.substr(0, 2) == "%%" ? 2 : 1);
	}
	return out;
}

std::string L::fill(std::string_view text, const std::vector<std::pair<std::string_view, std::string_view>>& words) {
	return replace_words(text, [&](std::string_view name) -> std::optional<std::string_view> {
		for (const auto& [known, word]: words)
			if (known == name) return word;
		return std::nullopt;
	});
}

std::string L::k(std::string_view key) { return "@{" + std::string(key) + "}"; }

std::string L::x(std::string_view text) {
	if (text.find("@{") == text.npos) return std::string(text);
	// A text that is one reference as a whole may have other characters in its key than
	// is_key_letter allows. "@{ui.ready}" has 11 bytes; the 8 behind the first two are the key.
	if (text.substr(0, 2) == "@{" && text.find('}') == text.size() - 1) return t(text.substr(2, text.size() - 3));
	std::string out;
	while (!text.empty()) {
		size_t end = 0;
		if (text.substr(0, 2) == "@{")
			for (end = 2; end < text.size() && is_key_letter(text[end]);) ++end;
		if (end > 2 && text.substr(end, 1) == "}") {
			out += t(text.substr(2, end - 2));
			text.remove_prefix(end + 1);
			// Words that still end with a placeholder have no last sound yet: whoever fills it chooses.
			if (!out.empty() && out.back() != '}') text.remove_prefix(Korean::choose_particle(out, text));
		} else {
			out += text[0];
			text.remove_prefix(1);
		}
	}
	return out;
}

Listener L::on_change(std::function<void()> call) { return state().changed.listen(std::move(call)); }

const std::string& L::current() {
	State& s = state();
	if (s.lang.empty()) {
		const Surroundings around = s.ask();
		const std::string saved = settings().text("ui", "lang", "");
		const std::string* wanted[] = {&around.environment, &around.page, &saved, &around.system};
		// The first known code wins, and an empty one is never known. The choice is not
		// remembered, so it is made afresh at the next start.
		const auto found =
			std::find_if(std::begin(wanted), std::end(wanted), [](const auto* code) { return is_lang(*code); });
		use_lang(found == std::end(wanted) ? "en" : **found, false, around);
	}
	return s.lang;
}

void L::set_lang(std::string_view code, bool remember) {
	use_lang(std::string(is_lang(code) ? code : "en"), remember, state().ask());
}

int L::revision() { return state().revision; }

void L::set_pad(Pad family) {
	if (family != std::exchange(state().pad, family)) name_buttons();
}

void L::set_touch(bool touch) {
	if (touch != std::exchange(state().touch, touch)) name_buttons();
}

std::string L::pad_symbol(std::string_view button) {
	static constexpr std::string_view symbols[][4] = {
		{"↓", "→", "←", "↑"}, {"×", "○", "□", "△"}, {"B", "A", "Y", "X"}, {"A", "B", "X", "Y"}, {"↓", "→", "←", "↑"}};
	// The row follows the order of Pad, the column the place in "abxy": "a" on nintendo gives "B".
	// The size check keeps out "" and "ab", which find would also place at 0.
	const size_t index = std::string_view("abxy").find(button);
	return std::string(button.size() == 1 && index < 4 ? symbols[size_t(state().pad)][index] : button);
}

std::function<L::Surroundings()> L::set_surroundings(std::function<Surroundings()> ask) {
	// The next lookup chooses and loads again. It also counts as a change, so listeners are called
	// even if the same language comes out.
	state().lang.clear();
	return std::exchange(state().ask, std::move(ask));
}

std::string L::beside(std::string_view file) {
	const std::string table = state().ask().table;
	// "locale/strings.json" leaves "locale/". Without a slash, npos + 1 is 0 and the file name
	// stands alone.
	return table.substr(0, table.rfind('/') + 1).append(file);
}
