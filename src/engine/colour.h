#pragma once
// A colour as a painter names it (sRGB), channels 0 to 1; glowing things may go above. Shaders turn it into light.
// Where a colour is wanted, six hexadecimal digits do: kit.box(at, size, "c9a36c").
#include <optional>
#include <string_view>

struct Colour {
	float r = 1, g = 1, b = 1, a = 1;

	constexpr Colour() = default;
	constexpr Colour(float red, float green, float blue, float alpha = 1) : r(red), g(green), b(blue), a(alpha) {}
	constexpr Colour(const char* hex) : Colour(std::string_view(hex)) {}
	constexpr Colour(std::string_view hex) : Colour(parse(hex).value_or(Colour(1, 0, 1))) {}  // pink: a slip of ours

	// For texts from outside: nothing when it is not six hexadecimal digits, with or without "#".
	static constexpr std::optional<Colour> parse(std::string_view hex) {
		if (!hex.empty() && hex[0] == '#') hex.remove_prefix(1);
		if (hex.size() != 6) return std::nullopt;
		int value = 0;
		for (const char c: hex) {
			const int digit = c >= '0' && c <= '9'   ? c - '0'
							  : c >= 'a' && c <= 'f' ? c - 'a' + 10
							  : c >= 'A' && c <= 'F' ? c - 'A' + 10
													 : -1;
			if (digit < 0) return std::nullopt;
			value = value * 16 + digit;
		}
		return Colour(float(value >> 16) / 255, float(value >> 8 & 255) / 255, float(value & 255) / 255);
	}

	constexpr Colour lightened(float by) const { return {r + (1 - r) * by, g + (1 - g) * by, b + (1 - b) * by, a}; }
	constexpr Colour darkened(float by) const { return {r * (1 - by), g * (1 - by), b * (1 - by), a}; }
	constexpr Colour faded(float alpha) const { return {r, g, b, alpha}; }
	constexpr Colour mixed(Colour to, float t) const {
		return {r + (to.r - r) * t, g + (to.g - g) * t, b + (to.b - b) * t, a + (to.a - a) * t};
	}
	friend constexpr Colour operator*(Colour x, Colour y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
	friend constexpr bool operator==(Colour x, Colour y) {
		return x.r == y.r && x.g == y.g && x.b == y.b && x.a == y.a;
	}
};
