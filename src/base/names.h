#pragma once
// Enumerations that have a word for each value, in files and tables. A specialisation lists the words in order:
//   template <> struct Names<Season> { static constexpr std::string_view all[] = {"spring", "summer", "fall", "winter"}; };
#include <iterator>
#include <optional>
#include <string_view>
#include <type_traits>

template <class Enum> struct Names;

// How many values an enumeration has, from 0 on. The compiler counts: one without a name it writes as "(Season)4". So
// whoever adds a value hears of each table that lacks its row:
//   static_assert(std::size(GUSTS) == count_of<Season>());
template <auto VALUE> constexpr bool has_name() {
	constexpr std::string_view told = __PRETTY_FUNCTION__;
	const char after = told[told.rfind(')') + 1];
	return after < '0' || after > '9';
}
template <class Enum, size_t COUNT = 0> constexpr size_t count_of() {
	if constexpr (has_name<Enum(COUNT)>()) return count_of<Enum, COUNT + 1>();
	else return COUNT;
}

template <class Enum>
concept Named = std::is_enum_v<Enum> && requires {
	std::size(Names<Enum>::all);
};

template <Named Enum> constexpr std::string_view to_text(Enum value) {
	static_assert(std::size(Names<Enum>::all) == count_of<Enum>());
	return Names<Enum>::all[size_t(value)];
}

template <Named Enum> constexpr std::optional<Enum> from_text(std::string_view text) {
	for (size_t i = 0; i < std::size(Names<Enum>::all); ++i)
		if (Names<Enum>::all[i] == text) return Enum(i);
	return std::nullopt;
}
