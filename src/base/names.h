#pragma once
// Enumerations that have a word for each value, in files and tables. A specialisation lists the words in order:
//   template <> struct Names<Season> { static constexpr std::string_view all[] = {"spring", "summer", "fall", "winter"}; };
#include <iterator>
#include <optional>
#include <string_view>
#include <type_traits>

template <class Enum> struct Names;

template <class Enum>
concept Named = std::is_enum_v<Enum> && requires {
	std::size(Names<Enum>::all);
};

template <Named Enum> constexpr std::string_view to_text(Enum value) { return Names<Enum>::all[size_t(value)]; }

template <Named Enum> constexpr std::optional<Enum> from_text(std::string_view text) {
	for (size_t i = 0; i < std::size(Names<Enum>::all); ++i)
		if (Names<Enum>::all[i] == text) return Enum(i);
	return std::nullopt;
}
