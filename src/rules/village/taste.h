#pragma once
// What a villager thinks of a thing, from the lists in data/villagers.h.
//
//   taste_for("narae", "strawberry")                         // love
#include "base/names.h"

enum class Taste { love, like, neutral, dislike, hate };
template <> struct Names<Taste> {
	static constexpr std::string_view all[] = {"love", "like", "neutral", "dislike", "hate"};
};

Taste taste_for(std::string_view villager, std::string_view item);
