/*
 * Keeps the farm code and what is known of the stored copy in one settings file, and holds no
 * state besides it. code() makes a code when none is there; adopt_code() sends what was typed
 * through read_code() before it replaces the old one.
 */
#include "net/account.h"

#include "base/codes.h"
#include "base/settings.h"
#include "base/text.h"

namespace Account {
static const Settings file("farmer.cfg");
constexpr size_t SHORTEST = 16;

std::string renew_code() {
	const std::string made = to_hex(secure_random(24));
	(void)file.set("account", "device_id", made);
	return made;
}

std::string code() {
	const std::string known = file.text("account", "device_id", "");
	return known.empty() ? renew_code() : known;
}

std::optional<std::string> read_code(std::string_view typed) {
	std::string code;
	while (!typed.empty()) {
		char32_t letter = Text::take(typed);
		// Width comes first, then case: a wide A, 0xff21, becomes 0x41 and then a small a. The
		// other way round it would be refused.
		if (letter >= 0xff01 && letter <= 0xff5e) letter -= 0xfee0;  // as wide as a Chinese or Japanese sign
		if (letter >= 'A' && letter <= 'F') letter += 'a' - 'A';
		const bool digit = (letter >= '0' && letter <= '9') || (letter >= 'a' && letter <= 'f');
		const bool sign = code.empty() && (letter == '+' || letter == '-');
		const bool blank = letter <= ' ' || letter == 0xa0 || letter == 0x3000;
		if (digit || sign) code += char(letter);
		else if (!blank) return std::nullopt;
	}
	if (code.size() < SHORTEST) return std::nullopt;
	return code;
}

bool adopt_code(std::string_view typed) {
	const std::optional<std::string> next = read_code(typed);
	if (!next) return false;
	const std::string old = file.text("account", "device_id", "");
	if (old.empty() || old == *next) return file.set("account", "device_id", *next);
	// If the list of earlier codes can't be read, a new one is begun with the old code.
	std::optional<Value> earlier = read_json(file.text("account", "earlier", "[]"));
	Value::List codes;
	if (Value::List* const kept = earlier ? earlier->as<Value::List>() : nullptr) codes = std::move(*kept);
	codes.emplace_back(old);
	// The old code is written down first. If that fails, device_id is left alone and no code is
	// lost.
	return file.set("account", "earlier", codes) && file.set("account", "device_id", *next);
}

Copy copy() {
	Copy known;
	if (std::optional<Value> value = read_json(file.text("account", "copy", "{}"))) read_value(*value, known);
	return known;
}

void note(const Copy& known) {
	if (const std::optional<Value> value = read_json(write_record(known))) (void)file.set("account", "copy", *value);
}

// This makes a new Copy, so the list of saves without an answer is emptied.
void note(const std::string& version, const SaveMark& save) { note({version, save.saves, save.at}); }
}
