#pragma once
// A Korean particle depends on the last sound of the word before it: 지훈아, but 민아야. Where that word is filled in,
// a text writes both forms behind it, first the one after a consonant:
//
//   "{name}{아/야}, 안녕!"   "‘{0}’{을/를} 얻었어요"   "{0}{으로/로} 바꿀까요?"   "{name}{이/}랑"
//
// L chooses whenever it fills something in. tools/words knows the pairs.
#include <string>
#include <string_view>

namespace Korean {
enum class Sound { vowel, consonant, l };  // l: ㄹ, after which 으로 is 로 too
Sound last_sound(std::string_view word);   // also of Latin letters and digits, as a Korean reads them aloud

// `out` ends with what was just filled in, and `rest` of the text follows it. When both forms come next, perhaps behind
// a closing quote, the right one is added to `out`. The answer: how many bytes of `rest` that took.
size_t choose_particle(std::string& out, std::string_view rest);
}
