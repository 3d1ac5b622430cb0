// What the hour, the season and the weather make of the light.
#include "world/sky/sky.h"

#include <cmath>

namespace {
struct Key {
	int64_t minute;  // since midnight
	Sky::Light light;
};
constexpr Key DAY[] = {
	{360, {"ffbe8a", "a9a2d4", "f0cdb8", 0.62f, 0.46f}},
	{480, {"ffe6c8", "a6b5c9", "dfe4e6", 0.98f, 0.4f}},
	{960, {"fff1dc", "a4b6c7", "d8e6ea", 1.06f, 0.42f}},
	{1080, {"ffbf7e", "b0a0cc", "f0cfaa", 0.86f, 0.48f}},
	{1170, {"f08a6a", "8a80c0", "c898b0", 0.5f, 0.42f}},
	{1230, {"8ea6e6", "3e4c92", "2a3462", 0.24f, 0.3f}},
	{1320, {"7e96d8", "2e3a78", "161c3a", 0.18f, 0.26f}},
	{1560, {"7e96d8", "2e3a78", "161c3a", 0.18f, 0.26f}},
};

// What the hour does to the picture, in hundredths: how much darker or brighter each colour becomes in dark places and in
// bright ones, how thick the mist is, and how much light the long shadows take.
struct Mood {
	int64_t minute;
	vec3 low, high;
	float mist, long_shade;
};
const Mood MOODS[] = {
	{360, {14, 24, 66}, {76, 50, 54}, 66, 65},
	{450, {-6, 8, 54}, {84, 69, 48}, 40, 68},
	{540, {-14, 2, 36}, {56, 49, 28}, 8, 50},
	{645, {-16, -3, 20}, {20, 19, 14}, 0, 10},
	{780, {-21, -8, 17}, {1, 2, 2}, 0, 0},
	{870, {-20, -11, 16}, {16, 6, -12}, 0, 15},
	{960, {0, -10, 12}, {80, 23, -45}, 0, 75},
	{1080, {-2, -3, 26}, {84, 34, -28}, 0, 85},
	{1170, {-34, -9, 44}, {8, -5, 10}, 8, 45},
	{1230, {1, 19, 38}, {39, 19, 7}, 6, 0},
	{1320, {-6, 33, 61}, {71, 66, 56}, 5, 0},
};

// Rain and storm take the sun away: what is left is the low, slate-blue sky, in which colours are deep and wet. Only
// late in the day some amber comes below the clouds; then the lamps are lit early. Also in hundredths: how bright the picture is, and how far the lamps are lit.
struct Overcast {
	int64_t minute;
	vec3 low, high;
	float mist, long_shade, bright, lamps;
};
const Overcast OVERCAST[] = {
	{360, {0, 28, 56}, {2, 12, 34}, 90, 0, 88, 60},
	{435, {-6, 16, 52}, {2, 6, 24}, 90, 0, 94, 45},
	{480, {-12, 10, 42}, {-2, 6, 22}, 60, 0, 96, 28},
	{540, {-18, 2, 28}, {-3, 7, 22}, 20, 0, 116, 0},
	{690, {-18, 0, 20}, {0, 6, 15}, 8, 0, 124, 0},
	{840, {-18, 0, 18}, {1, 6, 12}, 8, 0, 124, 0},
	{960, {-16, -2, 20}, {6, 5, 8}, 8, 0, 113, 20},
	{1050, {-9, -5, 23}, {15, 3, -4}, 8, 20, 84, 55},
	{1110, {-12, -8, 27}, {21, 3, 5}, 8, 20, 74, 75},
	{1170, {-26, -3, 40}, {10, -3, 3}, 16, 0, 102, 100},
	{1230, {-3, 10, 32}, {27, 11, 4}, 40, 0, 108, 100},
	{1320, {-6, 21, 44}, {48, 46, 43}, 45, 0, 138, 100},
};

// The rows before and after a minute of the day, and how far it lies between them.
template <class Row, size_t N> std::tuple<const Row&, const Row&, float> around(const Row (&rows)[N], float minute) {
	size_t next = 0;
	while (next < N - 1 && float(rows[next].minute) < minute) ++next;
	const Row &a = rows[next ? next - 1 : 0], &b = rows[next];
	const float whole = float(std::max<int64_t>(b.minute - a.minute, 1));
	return {a, b, glm::clamp((minute - float(a.minute)) / whole, 0.f, 1.f)};
}

constexpr float EXPOSURE = 0.85f;

// All that the light hangs on.
struct Now {
	MapKind kind;
	Weather weather;
	Season season;
	float minute;     // of the day
	float night = 0;  // 0 by day, 1 in the dark

	bool outdoor() const { return kind == MapKind::outdoor; }
	bool wet() const { return outdoor() && is_wet(weather); }
	bool storm() const { return weather == Weather::storm; }
	bool winter() const { return season == Season::winter; }
	// 0 to 1, and back, while the clock goes from one hour to the other.
	float rises(float from, float to) const { return glm::smoothstep(from, to, minute / 60); }
	float falls(float from, float to) const { return 1 - glm::smoothstep(from, to, minute / 60); }
};

// What a clock time looks like: in winter the morning lasts longer, and the afternoon turns gold early. Sun and sky keep
// the colours of the clock; shade, mist and mood follow this.
float felt_minute(const Now& now) {
	if (!now.winter()) return now.minute;
	return now.minute - 50 * (now.rises(7, 9) * now.falls(10, 12)) + 75 * (now.rises(13, 16) * now.falls(17, 19.5f));
}

// ---- sun and sky
Sky::Light through_clouds(Sky::Light light, const Now& now) {
	if (is_wet(now.weather)) {
		const float dark = light.night(), early = now.falls(16, 18);  // only the evening has some gold
		light.sun_energy *= 0.62f - (now.storm() ? 0 : 0.04f) * (1 - dark);
		light.ambient_energy *= 0.92f + (now.storm() ? 0.6f : 0.5f) * (1 - dark);
		light.sun = light.sun.mixed("b0bcc8", 0.5f + 0.4f * early);
		light.ambient = light.ambient.mixed(Colour("9aa8b8").mixed("4a64a0", dark), 0.4f);
		light.haze = light.haze.mixed(Colour(now.storm() ? "6c8990" : "a2b4c0").mixed("4a6080", dark), 0.75f);
	} else if (now.weather == Weather::snow) {
		light.sun_energy *= 0.85f;
		light.ambient = light.ambient.mixed("c8d4e8", 0.3f);
		light.haze = light.haze.mixed("e8eef4", 0.5f);
	}
	return light;
}

// The last sun is a warm rose, and the shade already blue. By day shade is crisp.
Sky::Light outdoors(Sky::Light light, const Now& now, float full_day) {
	const float dusk = glm::smoothstep(0.f, 0.4f, now.night) * (1 - glm::smoothstep(0.5f, 0.9f, now.night));
	light.sun = light.sun.mixed("f4bc96", 0.5f * dusk);
	light.ambient = light.ambient.mixed("6484d8", 0.5f * dusk);
	light = through_clouds(light, now);
	light.sun_energy *= 1 + 0.4f * glm::smoothstep(0.6f, 1.f, now.night);
	light.ambient_energy *= 1 - 0.42f * full_day;
	return light;
}

Sky::Light in_room(const Now& now) {  // in the evening the lamps take over
	const float night = now.night, day = 1 - 0.68f * night;
	return {"ffe6c4", Colour("d8c8c0").mixed("7a84c4", 0.6f * night), "000000", day * (0.78f - 0.22f * night),
		day * (0.62f - 0.14f * night)};
}

Sky::Light in_mine(const std::optional<MineFloor>& mine, Colour background) {
	Sky::Light light = {"a08870", "5a4a3a", background, 0.25f, 0.3f};
	if (mine && !mine->light.sun.empty())
		light = {std::string_view(mine->light.sun), std::string_view(mine->light.ambient), background,
			float(mine->light.sun_strength), float(mine->light.ambient_strength)};
	const bool dark = mine && mine->dark;
	light.sun_energy *= dark ? 0.75f : 3;
	light.ambient_energy *= dark ? 1.75f : 5;
	if (mine && mine->hazard == MineHazard::ice) {  // its pale floor would look like a day outside
		light.sun_energy *= 0.6f;
		light.ambient_energy *= 0.62f;
	}
	return light;
}

// Long shadows in the morning and before dusk; the moon stands high.
float sun_height(const Now& now) {
	if (!now.outdoor()) return 50;
	const float winter = now.winter() ? 1.f : 0.f, felt = felt_minute(now) / 60;
	const float height =
		49 - 3 * winter - (18 + 3 * winter) * glm::smoothstep(0.5f, 4.5f, std::abs(felt - 13)) * now.falls(19.5f, 21);
	// Through clouds most of it comes from above: soft shade lies below things, not beside them.
	return now.wet() ? glm::mix(66.f, height, now.night) : height;
}

float cloud_shadow(const Now& now) {
	if (now.wet()) return 0;
	const bool none = now.winter() || now.weather == Weather::snow;  // on snow one would look for what casts it
	return (none ? 0.12f : 0.5f) * (1 - now.night);
}

// Every blade has its drop, until the sun has taken them.
float dew(const Now& now) { return now.wet() || now.winter() ? 0 : now.rises(5, 6) * now.falls(7, 10); }

// ---- lamps
// People light them when the sun is low, long before they need them.
float kindled(const Now& now) {
	const float from = now.winter() ? 16.5f : now.season == Season::fall ? 17.6f : 18.2f;
	return now.outdoor() ? 0.8f * now.rises(from, from + 0.9f) : 0;
}

float lamp_glow(const Now& now) {
	if (now.kind == MapKind::mine) return 0;
	if (now.kind == MapKind::indoor) return 0.35f + 1.15f * now.night;
	const float by_night = glm::smoothstep(0.2f, 0.75f, now.night);
	if (!now.wet()) return by_night;
	// In a storm people light a few lamps by day, which nobody takes for evening.
	const float in_storm = now.storm() ? 0.05f + 0.45f * std::max(now.night, now.rises(15, 17)) : 0;
	const auto [a, b, t] = around(OVERCAST, now.minute);
	return std::max(std::max(0.01f * glm::mix(a.lamps, b.lamps, t), in_storm), by_night);
}

// ---- the picture. Early light is soft and clear, that of noon hard. Clouds are dark, and stay so until the lamps count.
float exposure(const Now& now) {
	if (!now.outdoor()) return EXPOSURE;
	const float used_to_dusk = 1 + 0.3f * glm::smoothstep(0.2f, 0.9f, now.night);
	const float low_sun = 1 + 0.5f * now.falls(6, 8.5f) + 0.1f * now.rises(6, 8.5f) * now.falls(10, 12) +
						  0.22f * now.rises(16, 18) * now.falls(18.3f, 19.5f);
	const float fair = EXPOSURE * used_to_dusk * low_sun;
	if (!now.wet()) return fair * (1 + 0.08f * now.rises(9, 11) * now.falls(14, 16));
	const auto [a, b, t] = around(OVERCAST, now.minute);
	return fair * (0.01f * glm::mix(a.bright, b.bright, t) *
					  (now.storm() ? 1.16f - 0.16f * std::max(now.night, now.rises(15, 18)) : 1));
}

float contrast(const Now& now) {
	if (!now.outdoor()) return 1.1f;
	const float of_season = now.season == Season::summer ? 0.02f : now.season == Season::spring ? -0.02f : 0;
	const float fair = 1.08f + 0.08f * now.rises(6, 11) * now.falls(15, 19) + of_season;
	return now.wet() ? fair + 0.08f * (1 - now.night) : fair;  // in the rain what is near stays clear
}

float saturation(const Now& now) {
	if (!now.outdoor()) return 1.08f;
	const float early = now.falls(6, 8);  // silver before gold
	return 1.08f - (now.storm() ? 0.06f * (1 - now.night) : 0) + 0.1f * now.night - 0.06f * early;
}

float corners(const Now& now) {
	if (!now.outdoor()) return 0.4f;
	const float dark = now.wet() ? 0.22f + 0.38f * now.night : 0.4f + 0.2f * now.night;
	return now.winter() ? dark * (0.4f + 0.4f * now.night) : dark;  // they are warm, and snow there would be sand
}

template <class Row, size_t N> Mood between(const Row (&rows)[N], float minute) {
	const auto [a, b, t] = around(rows, minute);
	return {0, glm::mix(a.low, b.low, t), glm::mix(a.high, b.high, t), glm::mix(a.mist, b.mist, t),
		glm::mix(a.long_shade, b.long_shade, t)};
}

// The colours of the hour; clouds take most of them away.
Mood mood(const Now& now) {
	const float night = now.night;
	// In the evening corners that no lamp reaches are blue: or a room would be one brown.
	if (now.kind == MapKind::indoor) return {0, night * vec3(-0.16f, -0.03f, 0.3f), vec3(0), 0, 0};
	if (!now.outdoor()) return {0, vec3(0), vec3(0), 0, 0};
	const bool snows = now.weather == Weather::snow;
	Mood made = now.wet() ? between(OVERCAST, felt_minute(now)) : between(MOODS, felt_minute(now));
	made.low = (snows ? 0.013f : 0.01f) * made.low;
	if (now.storm())
		made.low += (1 - night) * vec3(-0.06f, 0.02f, 0.06f);  // blue-green like the sea, but sand stays warm
	made.high = (snows ? 0.013f : 0.01f) * made.high;
	if (now.winter()) made.high *= vec3(0.7f, 0.75f, 0.45f);  // snow would turn yellow
	made.mist *= now.weather == Weather::wind ? 0.002f : 0.01f;
	made.long_shade *= snows ? 0 : 0.01f;
	return made;
}
}

float Sky::Light::night() const { return glm::clamp(1 - (sun_energy - 0.18f) / 0.6f, 0.f, 1.f); }

Sky::Light Sky::light_at(float minute) {
	const auto [last, next, t] = around(DAY, minute);
	const Light &a = last.light, &b = next.light;
	return {a.sun.mixed(b.sun, t), a.ambient.mixed(b.ambient, t), a.haze.mixed(b.haze, t),
		glm::mix(a.sun_energy, b.sun_energy, t), glm::mix(a.ambient_energy, b.ambient_energy, t)};
}

Sky::Hour Sky::hour() const {
	const Light fair = light_at(minute_now);
	const Now now{kind, weather, season, minute_now, kind == MapKind::mine ? 1 : fair.night()};
	const float night = now.night;
	const Mood colours = mood(now);
	Hour made{.night = night,
		.sun_height = sun_height(now),
		.exposure = exposure(now),
		.contrast = contrast(now),
		.saturation = saturation(now),
		.corners = corners(now),
		.grade_low = colours.low,
		.grade_high = colours.high,
		.mist = colours.mist,
		.long_shade = colours.long_shade,
		.kindled = kindled(now),
		.lamp_glow = lamp_glow(now)};
	switch (kind) {
	case MapKind::outdoor: {
		const float moon = glm::smoothstep(0.4f, 1.f, night);
		// Toward the evening the land grows dark, and what stands on it keeps the light.
		made.full_day = now.falls(16.5f, 18);
		made.light = outdoors(fair, now, made.full_day);
		made.sun_shadows = now.wet() ? 0.68f - 0.48f * night : 0.82f;  // no clear moon, no clear shadows
		// By night the sky gives less from the other side, and what is near the player can be read.
		made.fill = 0.14f - 0.07f * night;
		made.lamp = (now.wet() ? 0.6f : 0.36f) * moon;
		made.moonlight = 0.62f * moon;
		made.cloud_shadow = cloud_shadow(now);
		made.dew = dew(now);
		made.haze = 0.62f;
		made.haze_end = now.wet() ? 56 : 72;  // rain takes away what is far
		break;
	}
	case MapKind::indoor: {
		const Light outside = through_clouds(fair, now);
		made.light = in_room(now);
		made.window_light = outside.sun.mixed(outside.ambient, 0.5f).faded(0.12f + 2.28f * std::pow(1 - night, 1.5f));
		break;
	}
	case MapKind::mine:
		made.light = in_mine(mine, view.background);
		made.haze = 0.85f;
		made.haze_end = 58;
		break;
	}
	return made;
}
