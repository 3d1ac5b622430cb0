#pragma once
// How many lines the television has. What it cooks stands with the recipes: TV_SCHEDULE.
// Words: "tv.weather.<weather>.<line>", "tv.weather.festival", "tv.fortune.<row>.1", "tv.cooking_show.<row>.1" and
// "tv.tips.<line>".

namespace television {
constexpr int WEATHER_LINES = 3, TIPS = 24;
constexpr double FORTUNE[] = {  // the luck from which each row holds; the first also below
	-0.1, -0.085, -0.07, -0.055, -0.04, -0.02, 0, 0.015, 0.03, 0.045, 0.06, 0.08};
}
