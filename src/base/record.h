#pragma once
// Saved and sent records: plain structs that list their keys once, for reading and writing alike.
//
//   struct Soil {
//       bool wet = false;
//       std::string fertiliser;
//       std::optional<Crop> crop;                  // an empty optional is not written
//       Extra extra = {};                          // keys that we do not know are kept
//       void fields(auto& io) { io("w", wet); io("f", fertiliser, ""); io("c", crop); io.rest(extra); }
//   };
//
// A third argument names the value that is not written, to keep files small. `io.or_empty` writes an empty optional
// as {}. A struct with `row(auto& io)` in place of `fields` is written as a list: ["parsnip",3].
// Reading is tolerant: a value of the wrong kind is skipped and the field keeps what it had, a real is cut where a
// whole number is wanted. Records of several kinds are a std::variant of structs that have a `kind`, which stands
// under "t" in the file; its last alternative is UnknownKind and keeps what a newer program wrote.
#include "base/json.h"
#include "base/names.h"
#include "base/ordered_map.h"
#include "base/tile.h"

#include <array>
#include <cmath>
#include <limits>
#include <optional>
#include <type_traits>

using Extra = Value::Object;

struct UnknownKind {
	Value whole;
	friend bool operator==(const UnknownKind&, const UnknownKind&) = default;
};

// How many entries of lists and maps one file may add, all together: a few bytes of a hostile one would otherwise become
// a large record each. What lies beyond is left out.
struct ReadLimit {
	size_t left = SIZE_MAX;
	bool exceeded = false;
	bool take_entry() {
		exceeded = left == 0;
		if (!exceeded) --left;
		return !exceeded;
	}
};

// False, and `into` as it was, for the wrong kind.
template <class T> bool read_value(Value& from, T& into, ReadLimit& limit);
template <class T> bool read_value(Value& from, T& into) {
	ReadLimit none;
	return read_value(from, into, none);
}
template <class T> void write_value(std::string& out, const T& value);

template <class T> std::string write_record(const T& record) {
	std::string out;
	write_value(out, record);
	return out;
}

class FieldReader {
public:
	FieldReader(Value::Object& from, ReadLimit& most) : object(from), limit(most), taken(from.size()) {}
	template <class T> void operator()(std::string_view key, T& field) {
		if (Value* value = take(key)) read_value(*value, field, limit);
	}
	template <class T, class Otherwise> void operator()(std::string_view key, T& field, const Otherwise&) {
		(*this)(key, field);
	}
	template <class T> void or_empty(std::string_view key, std::optional<T>& field) {
		Value* value = take(key);
		const Value::Object* record = value ? value->as<Value::Object>() : nullptr;
		if (record && record->empty()) field.reset();
		else if (record) read_value(*value, field, limit);
	}
	void rest(Extra& extra) {
		for (size_t i = 0; i < object.size(); ++i)
			if (!taken[i]) extra.push_back(std::move(object[i]));
	}
	template <class T> void rest(OrderedMap<std::string, T>& all) {  // all other keys hold the same kind of value
		for (size_t i = 0; i < object.size(); ++i)
			if (T value = {}; !taken[i] && limit.take_entry() && read_value(object[i].second, value, limit))
				all.set(object[i].first, std::move(value));
	}
	Value* take(std::string_view key);  // null when the file has no such key

private:
	Value::Object& object;
	ReadLimit& limit;
	std::vector<bool> taken;
	size_t next = 0;  // files mostly hold the keys in our order
};

class FieldWriter {
public:
	explicit FieldWriter(std::string& to) : out(to) { out += '{'; }
	~FieldWriter() { out += '}'; }
	template <class T> void operator()(std::string_view key, const T& field) {
		begin(key);
		write_value(out, field);
	}
	template <class T> void operator()(std::string_view key, const std::optional<T>& field) {
		if (field) (*this)(key, *field);
	}
	template <class T, class Otherwise>
	void operator()(std::string_view key, const T& field, const Otherwise& otherwise) {
		if (!(field == otherwise)) (*this)(key, field);
	}
	template <class T> void or_empty(std::string_view key, const std::optional<T>& field) {
		if (field) (*this)(key, *field);
		else (*this)(key, Value(Value::Object()));
	}
	template <class All> void rest(const All& all) {
		for (const auto& [key, value]: all) (*this)(key, value);
	}
	void begin(std::string_view key);  // for writers of their own: the value follows

private:
	std::string& out;
	bool first = true;
};

class RowReader {
public:
	RowReader(Value::List& from, ReadLimit& most) : list(from), limit(most) {}
	template <class T> void operator()(T& field) {
		if (next < list.size()) read_value(list[next], field, limit);
		++next;
	}

private:
	Value::List& list;
	ReadLimit& limit;
	size_t next = 0;
};

class RowWriter {
public:
	explicit RowWriter(std::string& to) : out(to) {}
	template <class T> void operator()(const T& field) {
		out += first ? '[' : ',';
		first = false;
		write_value(out, field);
	}

private:
	std::string& out;
	bool first = true;
};

// ---- how each kind of value is read and written

namespace record_detail {
template <class T> struct Is {
	static constexpr bool optional = false, list = false, array = false, map = false, choice = false;
};
template <class T> struct Is<std::optional<T>> : Is<void> { static constexpr bool optional = true; };
template <class T> struct Is<std::vector<T>> : Is<void> { static constexpr bool list = true; };
template <class T, size_t N> struct Is<std::array<T, N>> : Is<void> { static constexpr bool array = true; };
template <class K, class V> struct Is<OrderedMap<K, V>> : Is<void> { static constexpr bool map = true; };
template <class... T> struct Is<std::variant<T...>> : Is<void> { static constexpr bool choice = true; };

// Not merely a field that happens to be called kind.
template <class T>
concept has_kind = std::is_same_v<decltype(&T::kind), const std::string_view*>;

inline const std::string& key_text(const std::string& key) { return key; }
inline std::string key_text(Tile key) { return to_key(key); }
template <Named Enum> std::string key_text(Enum key) { return std::string(to_text(key)); }
inline std::optional<std::string> key_from(std::string& text, const std::string*) { return std::move(text); }
template <Named Enum> std::optional<Enum> key_from(std::string& text, const Enum*) {
	const std::optional<Enum> value = from_text<Enum>(text);
	if constexpr (requires { Names<Enum>::other; })
		return value.value_or(Names<Enum>::other);  // for words we do not know
	else return value;
}
inline std::optional<Tile> key_from(std::string& text, const Tile*) { return tile_from_key(text); }

template <class T> bool read_number(const Value& from, T& into) {
	if constexpr (std::is_floating_point_v<T>) {
		if (const int64_t* whole = from.as<int64_t>()) return into = T(*whole), true;
		const double* real = from.as<double>();
		if (!real || !(std::abs(*real) <= double(std::numeric_limits<T>::max()))) return false;
		return into = T(*real), true;
	} else {
		int64_t whole;
		if (const int64_t* number = from.as<int64_t>()) whole = *number;
		else if (const double* real = from.as<double>(); real && std::abs(*real) < 9.2e18) whole = int64_t(*real);
		else return false;
		if (int64_t(T(whole)) != whole) return false;  // too large; 64 bits without a sign go through the file with one
		return into = T(whole), true;
	}
}

template <class K, class V> void read_map(Value::Object& from, OrderedMap<K, V>& into, ReadLimit& limit) {
	for (auto& [text, value]: from) {
		const std::optional<K> key = key_from(text, static_cast<const K*>(nullptr));
		if (!limit.take_entry()) return;
		V entry = {};
		if (key && read_value(value, entry, limit)) into.set(*key, std::move(entry));
	}
}

template <class Choice, size_t I = 0>
bool read_choice(Value& from, const std::string& kind, Choice& into, ReadLimit& limit) {
	using Alternative = std::variant_alternative_t<I, Choice>;
	if constexpr (std::is_same_v<Alternative, UnknownKind>) {
		into = UnknownKind{std::move(from)};
		return true;
	} else {
		if (kind != Alternative::kind) return read_choice<Choice, I + 1>(from, kind, into, limit);
		Alternative record;
		return read_value(from, record, limit) && (into = std::move(record), true);
	}
}
}

template <class T> bool read_value(Value& from, T& into, ReadLimit& limit) {
	using Is = record_detail::Is<T>;
	if constexpr (std::is_same_v<T, Value>) {
		into = std::move(from);
	} else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::string>) {
		T* value = from.as<T>();
		if (!value) return false;
		into = std::move(*value);
	} else if constexpr (std::is_arithmetic_v<T>) {
		return record_detail::read_number(from, into);
	} else if constexpr (std::is_enum_v<T> || std::is_same_v<T, Tile>) {
		std::string* text = from.as<std::string>();
		const std::optional<T> value = text ? record_detail::key_from(*text, &into) : std::nullopt;
		if (!value) return false;
		into = *value;
	} else if constexpr (Is::optional) {
		typename T::value_type value = {};
		if (from.is_nothing()) into.reset();
		else if (read_value(from, value, limit)) into = std::move(value);
		else return false;
	} else if constexpr (Is::list || Is::array) {
		Value::List* list = from.as<Value::List>();
		if (!list) return false;
		if constexpr (Is::list) {
			into.clear();
			for (Value& item: *list) {
				if (!limit.take_entry()) break;
				typename T::value_type value = {};
				// What cannot be read leaves a gap where gaps are allowed: a slot keeps its place.
				if (read_value(item, value, limit) || record_detail::Is<typename T::value_type>::optional)
					into.push_back(std::move(value));
			}
		} else {
			for (size_t i = 0; i < std::min(list->size(), into.size()); ++i) read_value((*list)[i], into[i], limit);
		}
	} else if constexpr (Is::map) {
		Value::Object* object = from.as<Value::Object>();
		if (!object) return false;
		record_detail::read_map(*object, into, limit);
	} else if constexpr (Is::choice) {
		const Value* kind = from.member("t");
		const std::string* text = kind ? kind->as<std::string>() : nullptr;
		return text && record_detail::read_choice(from, std::string(*text), into, limit);
	} else if constexpr (requires(RowReader & row) { into.row(row); }) {
		Value::List* list = from.as<Value::List>();
		if (!list) return false;
		RowReader reader(*list, limit);
		into.row(reader);
	} else {
		Value::Object* object = from.as<Value::Object>();
		if (!object) return false;
		FieldReader reader(*object, limit);
		if constexpr (record_detail::has_kind<T>) reader.take("t");
		into.fields(reader);
	}
	return true;
}

template <class T> void write_value(std::string& out, const T& value) {
	using Is = record_detail::Is<T>;
	if constexpr (std::is_same_v<T, Value>) {
		add_json(out, value);
	} else if constexpr (std::is_same_v<T, bool>) {
		out += value ? "true" : "false";
	} else if constexpr (std::is_same_v<T, std::string>) {
		add_json_text(out, value);
	} else if constexpr (std::is_floating_point_v<T>) {
		add_json_number(out, double(value));
	} else if constexpr (std::is_arithmetic_v<T>) {
		add_json_number(out, int64_t(value));
	} else if constexpr (std::is_enum_v<T> || std::is_same_v<T, Tile>) {
		add_json_text(out, record_detail::key_text(value));
	} else if constexpr (Is::optional) {
		if (value) write_value(out, *value);
		else out += "null";
	} else if constexpr (Is::list || Is::array) {
		out += '[';
		for (size_t i = 0; i < value.size(); ++i) {
			if (i > 0) out += ',';
			write_value<typename T::value_type>(out, value[i]);
		}
		out += ']';
	} else if constexpr (Is::map) {
		FieldWriter writer(out);
		for (const auto& [key, entry]: value) {
			writer.begin(record_detail::key_text(key));  // an empty optional stands as null here: its key matters
			write_value(out, entry);
		}
	} else if constexpr (Is::choice) {
		std::visit([&](const auto& record) { write_value(out, record); }, value);
	} else if constexpr (std::is_same_v<T, UnknownKind>) {
		add_json(out, value.whole);
	} else if constexpr (requires(RowWriter & row) { const_cast<T&>(value).row(row); }) {
		RowWriter writer(out);
		const_cast<T&>(value).row(writer);
		out += ']';
	} else {
		FieldWriter writer(out);
		if constexpr (record_detail::has_kind<T>) writer("t", std::string(T::kind));
		const_cast<T&>(value).fields(writer);  // a writer changes nothing
	}
}
