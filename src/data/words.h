#pragma once
// Small closed lists of words that tables, records and rules share. Their texts stand in files: never rename one.
#include "base/names.h"

enum class Season { spring, summer, fall, winter };
template <> struct Names<Season> { static constexpr std::string_view all[] = {"spring", "summer", "fall", "winter"}; };

enum class Weather { sun, rain, storm, wind, snow };
template <> struct Names<Weather> {
	static constexpr std::string_view all[] = {"sun", "rain", "storm", "wind", "snow"};
};
constexpr bool is_wet(Weather weather) { return weather == Weather::rain || weather == Weather::storm; }

enum class Weekday { mon, tue, wed, thu, fri, sat, sun };
template <> struct Names<Weekday> {
	static constexpr std::string_view all[] = {"mon", "tue", "wed", "thu", "fri", "sat", "sun"};
};

enum class Skill { farming, fishing, foraging, mining, combat };
template <> struct Names<Skill> {
	static constexpr std::string_view all[] = {"farming", "fishing", "foraging", "mining", "combat"};
};

enum class PetKind { cat, dog };
template <> struct Names<PetKind> { static constexpr std::string_view all[] = {"cat", "dog"}; };

enum class MineSpecial { none, infested, dark, treasure, collapse };
template <> struct Names<MineSpecial> {
	static constexpr std::string_view all[] = {"", "infested", "dark", "treasure", "collapse"};
};

enum class MineHazard { rockfall, spores, ice, spikes, vents, dark };
template <> struct Names<MineHazard> {
	static constexpr std::string_view all[] = {"rockfall", "spores", "ice", "spikes", "vents", "dark"};
};
