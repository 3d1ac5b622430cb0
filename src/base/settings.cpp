/*
 * Reads and changes single keys in text files divided into sections. Each call loads the whole
 * file, splits it into lines and searches them for the key; the getters interpret the value found,
 * while the setter replaces or inserts one line and writes everything back. No content is kept
 * between calls, so the next call sees what others changed meanwhile.
 */
#include "base/settings.h"
#include "base/files.h"
#include "base/json.h"
#include "base/log.h"
#include "base/text.h"

#include <vector>

namespace {
struct Place {
	std::optional<size_t> line;     // where the key stands
	std::optional<size_t> new_one;  // where it would go: behind the last line of its section, if there is one
	// Points into the lines given to find(), so it holds only while they live unchanged.
	std::string_view value;
};

// A final line break adds no empty line: "a\n\nb\n" gives "a", "" and "b".
std::vector<std::string> lines_of(std::string_view text) {
	std::vector<std::string> lines;
	while (!text.empty()) {
		const size_t length = std::min(text.find('\n'), text.size());
		lines.emplace_back(text.substr(0, length));
		text.remove_prefix(std::min(length + 1, text.size()));
	}
	return lines;
}

Place find(const std::vector<std::string>& lines, std::string_view section, std::string_view key) {
	Place place;
	bool inside = false;
	for (size_t i = 0; i < lines.size(); ++i) {
		const std::string_view line = Text::trim(lines[i]);
		if (line.empty()) continue;
		if (line.front() == '[' && line.back() == ']') inside = Text::trim(line.substr(1, line.size() - 2)) == section;
		if (!inside) continue;
		// Blank lines were skipped above, so a new key lands before the gap that parts two
		// sections: with [ui] at 0, a key at 1 and a blank at 2, this ends as 2.
		place.new_one = i + 1;
		const size_t equals = line.find('=');
		if (equals == line.npos || Text::trim(line.substr(0, equals)) != key) continue;
		place.line = i;
		place.value = Text::trim(line.substr(equals + 1));
		break;
	}
	return place;
}
}

std::optional<std::string> Settings::written(std::string_view section, std::string_view key) const {
	const std::string path = Files::data_path(name);
	const std::optional<std::string> file = Files::read(path);
	if (!file && Files::exists(path)) Log::warn("{} cannot be read", path);
	const std::vector<std::string> lines = lines_of(file.value_or(""));
	const Place place = find(lines, section, key);
	if (!place.line) return std::nullopt;
	// Copied, because the lines it points into end with this call.
	return std::string(place.value);
}

double Settings::number(std::string_view section, std::string_view key, double otherwise) const {
	const std::optional<std::string> text = written(section, key);
	const std::optional<Value> value = read_json(text.value_or(""));
	if (const int64_t* whole = value ? value->as<int64_t>() : nullptr) return double(*whole);
	if (const double* real = value ? value->as<double>() : nullptr) return *real;
	// A missing key is normal and stays silent; only a value of the wrong kind is reported.
	if (text) Log::warn("{}: {} in [{}] is no number", name, key, section);
	return otherwise;
}

std::string Settings::text(std::string_view section, std::string_view key, std::string otherwise) const {
	const std::optional<std::string> value = written(section, key);
	if (!value) return otherwise;
	if (value->empty() || value->front() != '"') return *value;  // somebody who edits the file may forget the marks
	const std::optional<Value> inner = read_json(*value);
	if (const std::string* text = inner ? inner->as<std::string>() : nullptr) return *text;
	Log::warn("{}: {} in [{}] is no text", name, key, section);
	return otherwise;
}

bool Settings::set(std::string_view section, std::string_view key, const Value& value) const {
	const std::string path = Files::data_path(name);
	const std::optional<std::string> old = Files::read(path);
	if (!old && Files::exists(path)) return false;  // unreadable just now: writing would lose all it holds
	std::vector<std::string> lines = lines_of(old.value_or(""));

	const Place place = find(lines, section, key);
	const std::string line = std::string(key) + "=" + write_json(value);
	if (place.line) {
		// The whole line is replaced, including spacing and anything behind the old value.
		lines[*place.line] = line;
	} else if (place.new_one) {
		lines.insert(lines.begin() + std::ptrdiff_t(*place.new_one), line);
	} else {
		if (!lines.empty()) lines.push_back("");
		lines.push_back("[" + std::string(section) + "]");
		lines.push_back(line);
	}

	std::string text;
	for (const std::string& each: lines) text += each + "\n";
	// Unchanged text counts as success without touching the disk; a missing file never equals it,
	// so it is created.
	return text == old || Files::replace(path, text);
}
