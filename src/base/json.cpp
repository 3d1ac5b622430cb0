/*
 * Reads JSON text into a Value tree and writes such a tree back as text. For reading, the nlohmann
 * parser reports each piece to Builder, which puts it straight into the innermost open list or
 * object; a false from Builder ends the parse, and the caller gets nothing. Writing goes down the
 * tree by recursion and appends to one string, with text and numbers handled by functions that
 * also stand alone.
 */
#include "base/json.h"
#include "base/text.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <cmath>

namespace {
constexpr size_t DEEPEST = 64;

// Builds the tree as the parser goes: each open list or object is filled where it stands.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
	Builder(Value& whole, size_t most) : root(whole), left(most) {}
	bool null() override { return add(Value()); }
	bool boolean(bool value) override { return add(value); }
	bool number_integer(number_integer_t value) override { return add(int64_t(value)); }
	bool number_unsigned(number_unsigned_t value) override {
		// The parser reports whole numbers without a minus sign here. One beyond the int64_t
		// range, such as 9223372036854775808, becomes a double and may lose its last digits.
		return value <= uint64_t(INT64_MAX) ? add(int64_t(value)) : add(double(value));
	}
	bool number_float(number_float_t value, const string_t&) override { return add(value); }
	bool string(string_t& value) override { return add(std::move(value)); }
	bool binary(binary_t&) override { return false; }
	bool start_object(size_t) override { return open(Value::Object()); }
	bool start_array(size_t) override { return open(Value::List()); }
	bool end_object() override { return close(); }
	bool end_array() override { return close(); }
	bool key(string_t& value) override {
		// Kept until the value arrives, when place() moves it into the new entry.
		next_key = std::move(value);
		return true;
	}
	bool parse_error(size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }

private:
	Value& place(Value value) {
		// With nothing open this is the outermost value. Otherwise the innermost open one is a
		// list or an object, as only open() adds to the stack, so the last line needs no check for
		// null.
		if (open_ones.empty()) return root = std::move(value);
		if (auto* list = open_ones.back()->as<Value::List>()) return list->emplace_back(std::move(value));
		return open_ones.back()->as<Value::Object>()->emplace_back(std::move(next_key), std::move(value)).second;
	}
	bool add(Value value) {
		// Each value costs one, and a list or object counts as well: [1,2] takes 3. At 0 the count
		// wraps round, which does no harm because the false ends the parse.
		if (left-- == 0) return false;
		place(std::move(value));
		return true;
	}
	bool open(Value value) {
		// The outermost list or object is level 1, so the 65th one inside another is refused.
		if (open_ones.size() >= DEEPEST || left-- == 0) return false;
		open_ones.push_back(&place(std::move(value)));  // stays put: its parent grows again only after it is closed
		return true;
	}
	bool close() {
		open_ones.pop_back();
		return true;
	}

	Value& root;
	size_t left;
	std::vector<Value*> open_ones;
	std::string next_key;
};

void add_escaped(std::string& out, unsigned char letter) {
	switch (letter) {
	case '"': out += "\\\""; break;
	case '\\': out += "\\\\"; break;
	case '\n': out += "\\n"; break;
	case '\t': out += "\\t"; break;
	case '\r': out += "\\r"; break;
	default: out += fmt::format("\\u{:04x}", letter);
	}
}
}

std::optional<Value> read_json(std::string_view text, size_t most) {
	Value whole;
	Builder builder(whole, most);
	// False also when more text follows the value; what was built so far is then dropped.
	if (!nlohmann::json::sax_parse(text.begin(), text.end(), &builder)) return std::nullopt;
	return whole;
}

std::string write_json(const Value& value) {
	std::string out;
	add_json(out, value);
	return out;
}

void add_json(std::string& out, const Value& value) {
	// as() gives null for a type that the value does not hold, so one branch fits; a null value
	// falls through to the last.
	if (const bool* truth = value.as<bool>()) out += *truth ? "true" : "false";
	else if (const int64_t* whole = value.as<int64_t>()) add_json_number(out, *whole);
	else if (const double* real = value.as<double>()) add_json_number(out, *real);
	else if (const std::string* text = value.as<std::string>()) add_json_text(out, *text);
	else if (const Value::List* list = value.as<Value::List>()) {
		out += '[';
		for (size_t i = 0; i < list->size(); ++i) {
			if (i > 0) out += ',';
			add_json(out, (*list)[i]);
		}
		out += ']';
	} else if (const Value::Object* object = value.as<Value::Object>()) {
		out += '{';
		for (size_t i = 0; i < object->size(); ++i) {
			if (i > 0) out += ',';
			add_json_text(out, (*object)[i].first);
			out += ':';
			add_json(out, (*object)[i].second);
		}
		out += '}';
	} else out += "null";
}

void add_json_text(std::string& out, std::string_view text) {
	out += '"';
	while (!text.empty()) {
		const size_t length = Text::well_formed_bytes(text);
		// The first byte is enough to decide on escaping: in UTF-8 the bytes of longer letters are
		// 0x80 and above, so none looks like a quote or a control character.
		const unsigned char letter = uint8_t(text[0]);
		// A byte that starts no well-formed letter is replaced by U+FFFD.
		if (length == 0) out += "\xEF\xBF\xBD";
		else if (letter < 0x20 || letter == '"' || letter == '\\') add_escaped(out, letter);
		else out.append(text.data(), length);
		// At least 1, or a malformed byte would keep the loop here for good.
		text.remove_prefix(std::max<size_t>(length, 1));
	}
	out += '"';
}

void add_json_number(std::string& out, int64_t number) { fmt::format_to(std::back_inserter(out), "{}", number); }

void add_json_number(std::string& out, double number) {
	// JSON has no way to write infinity or NaN.
	if (!std::isfinite(number)) number = 0;
	// The shortest text that reads back as the same number; it keeps its point, so that it stays a real.
	const size_t start = out.size();
	fmt::format_to(std::back_inserter(out), "{}", number);
	// Looks only from `start`, since `out` may hold earlier numbers with a point. 3.0 is formatted
	// as "3" and gets ".0", while 1e+20 stays as it is; without the point it would read back as an
	// int64_t.
	if (out.find_first_of(".e", start) == std::string::npos) out += ".0";
}
