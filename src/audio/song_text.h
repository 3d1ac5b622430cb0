#pragma once
// The words that songs are written with. Nothing is the answer to a word that is none.
#include "audio/song.h"

#include <optional>
#include <string_view>

namespace SongText {
std::vector<std::string_view> split(std::string_view text, char sign);  // empty pieces too
std::vector<std::string_view> words(std::string_view text);

std::optional<int> note(std::string_view name);                  // "Bb3": 58
std::optional<int> ticks(std::string_view length, double unit);  // ".5", "1/3"
std::optional<Song::Chord> chord(std::string_view symbol);       // "F#m7/A"
int bar_ticks(std::string_view meter);                           // "3/4": 144
}
