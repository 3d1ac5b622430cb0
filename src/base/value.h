#pragma once
// A value of no fixed shape, as it comes from a file or a server: nothing, a truth value, a number, a text, a list
// or an object whose members keep their order. Ask for the kind before taking: each `as` answers null for another.
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

class Value {
public:
	using List = std::vector<Value>;
	using Object = std::vector<std::pair<std::string, Value>>;

	Value() = default;
	Value(bool value) : content(value) {}
	Value(int value) : content(int64_t(value)) {}
	Value(int64_t value) : content(value) {}
	Value(double value) : content(value) {}
	Value(std::string value) : content(std::move(value)) {}
	Value(const char* value) : content(std::string(value)) {}
	Value(List value) : content(std::move(value)) {}
	Value(Object value) : content(std::move(value)) {}

	template <class Kind> Kind* as() { return std::get_if<Kind>(&content); }
	template <class Kind> const Kind* as() const { return std::get_if<Kind>(&content); }
	bool is_nothing() const { return std::holds_alternative<std::monostate>(content); }

	const Value* member(std::string_view key) const;  // null when this is no object or has no such member

	friend bool operator==(const Value& a, const Value& b) { return a.content == b.content; }
	friend bool operator!=(const Value& a, const Value& b) { return !(a == b); }

private:
	std::variant<std::monostate, bool, int64_t, double, std::string, List, Object> content;
};
