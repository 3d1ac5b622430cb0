#pragma once
// How a person looks: saved with the player, sent to other players, written in the villagers' table.
// Colours are six hexadecimal digits.
#include "base/record.h"

enum class HairStyle { short_cut, bob, long_hair, ponytail, bun, spiky, curly, braid, twintail, messy, mohawk, bald };
template <> struct Names<HairStyle> {
	static constexpr std::string_view all[] = {
		"short", "bob", "long", "ponytail", "bun", "spiky", "curly", "braid", "twintail", "messy", "mohawk", "bald"};
};

enum class Hat { none, straw, cap, beanie, witch, sailor, chef, bandana, bucket, beret, cowboy, crown };
template <> struct Names<Hat> {
	static constexpr std::string_view all[] = {
		"", "straw", "cap", "beanie", "witch", "sailor", "chef", "bandana", "bucket", "beret", "cowboy", "crown"};
	static constexpr Hat other = Hat::none;
};

enum class Beard { none, full, mustache, stubble };
template <> struct Names<Beard> { static constexpr std::string_view all[] = {"", "full", "mustache", "stubble"}; };

struct Look {
	std::string skin = "e9b991";
	std::string hair = "6c5141";  // brows and beard too
	HairStyle hair_style = HairStyle::short_cut;
	std::string shirt = "f4f0e6";
	std::string pants = "34576d";
	bool dress = false;  // a skirt in the colour of the shirt
	Hat hat = Hat::straw;
	bool glasses = false;
	Beard beard = Beard::none;
	std::string apron;  // empty: none
	double height = 1.0, build = 1.0;
	std::string shoes = "70513b";
	std::string eyes = "3d4140";
	std::optional<Hat> own_hat = {};  // chosen at the beginning, while one from the bag is worn in its place
	Extra extra = {};

	friend bool operator==(const Look&, const Look&) = default;
	void fields(auto& io) {
		io("skin", skin), io("hair", hair), io("hair_style", hair_style), io("shirt", shirt), io("pants", pants);
		io("dress", dress), io("hat", hat), io("glasses", glasses), io("beard", beard), io("apron", apron);
		io("height", height), io("build", build), io("shoes", shoes), io("eyes", eyes);
		io("own_hat", own_hat), io.rest(extra);
	}
};
