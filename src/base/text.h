#pragma once
// UTF-8 text by its letters (code points). Places in it are byte positions, as everywhere else.
// Bytes that form no letter count as one letter each and read as U+FFFD, so any text can be walked.
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace Text {
size_t length(std::string_view text);                           // in letters
std::string_view first(std::string_view text, size_t letters);  // for cutting, and for text that is typed out
size_t next(std::string_view text, size_t place);               // of the letter behind, or the end
size_t previous(std::string_view text, size_t place);           // of the letter before, or the beginning

char32_t take(std::string_view& rest);  // the first letter, removed from the text, which must not be empty
std::u32string letters(std::string_view text);
std::string from_letters(std::u32string_view letters);

std::string lower(std::string_view text);         // its Latin letters, with those of Spanish
std::string_view trim(std::string_view text);     // without blanks, tabs and line breaks at both ends
size_t well_formed_bytes(std::string_view text);  // of the first letter; 0 when the text begins with none

std::string money_text(int64_t);  // 1,234,567; the " G" is the caller's
}
