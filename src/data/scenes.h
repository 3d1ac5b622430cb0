#pragma once
// The cut-scenes, as they are written in scenes/ (how.md there tells how): when each may play, and its steps.
//
//   for (const Scene& scene: scenes())
//       if (scene.map == "tavern") ...
//   const Scene* wedding = find_scene("wedding");
#include "base/tile.h"
#include "data/words.h"

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

struct SceneStep {
	enum Do : uint8_t {
		put,  // somebody to a place; who is not on stage yet appears
		walk,
		face,
		say,
		narrate,
		choice,
		emote,
		anim,
		prop,   // an item to a place or into a hand
		fly,    // the same through the air
		burst,  // of snow, sparks, steam
		away,   // with a thing
		turn,   // it upside down
		look,   // at a place, before the people
		wait,
		music,
		sound,
		give,
		befriend,
		flag,
		recipe,
		fade,
		picture,  // the moment that stays: for the sheet of all scenes
		end,
	};
	struct Answer {
		std::string text, reply;  // keys
		int64_t points = 0;       // of friendship with who asks
		void fields(auto& io) { io("text", text), io("reply", reply), io("points", points); }
	};

	Do what = end;
	std::vector<std::string> who;  // "player", a villager's id, or "{spouse}"
	std::string at;                // anchor of the map
	Tile off;                      // from there
	Tile side = {0, 1};            // a step in that direction
	std::string id;                // item, track, effect, motion, mark or flag
	std::string text;              // key. For the spouse's lines "." and the villager's id come behind it
	double n = 0;                  // seconds, pieces or points
	std::vector<Answer> answers;   // as written, not as shown

	void fields(auto& io) {
		io("do", what), io("who", who), io("at", at), io("off", off), io("side", side), io("what", id);
		io("text", text), io("n", n), io("answers", answers);
	}
};
template <> struct Names<SceneStep::Do> {
	static constexpr std::string_view all[] = {"put", "walk", "face", "say", "narrate", "choice", "emote", "anim",
		"prop", "fly", "burst", "away", "turn", "look", "wait", "music", "sound", "give", "friend", "flag", "recipe",
		"fade", "picture", "end"};
};

struct Scene {
	struct Date {
		Season season = Season::spring;
		int64_t day = 1, year = 0;  // 0: every year
		void fields(auto& io) { io("season", season), io("day", day), io("year", year); }
	};

	std::string id, npc;  // whose hearts it needs
	int64_t hearts = 0;
	std::string map;
	std::array<int64_t, 2> time = {600, 2600};  // the first clock time, and the one before which it must begin
	std::string weather = "any";                // or "sun", "rain", "snow"
	std::vector<Weekday> days;                  // none: all
	std::vector<Season> seasons;                // none: all
	std::string flag;                           // that must be set
	std::optional<Date> date;
	bool first_visit = false;  // only as the player comes to this map for the first time
	std::string hint;          // key of a villager's line that makes the player want to go there in the evening
	std::vector<SceneStep> script;

	void fields(auto& io) {
		io("id", id), io("npc", npc), io("hearts", hearts), io("map", map), io("time", time), io("weather", weather);
		io("days", days), io("seasons", seasons), io("flag", flag), io("date", date), io("first_visit", first_visit);
		io("hint", hint);
		io("script", script);
	}
};

// The story's first, then the villagers' in the order of VILLAGERS, each with the fewest hearts first: of several that
// may play, the first with the most hearts does.
const std::vector<Scene>& scenes();
const Scene* find_scene(std::string_view id);  // null: there is none
