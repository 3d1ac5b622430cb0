#pragma once
// Bytes packed, written as text, and drawn where nobody may guess them.
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

std::string gzip(std::string_view data);
// Nothing for damaged data, and for data of more than `most` bytes. Takes memory only as the data turns up.
std::optional<std::string> gunzip(std::string_view packed, size_t most);

std::string to_base64(std::string_view data);                   // standard letters, padded with "="
std::optional<std::string> from_base64(std::string_view text);  // either alphabet (+/ or -_), padded or not
std::string to_hex(std::string_view data);                      // lower case

std::string secure_random(size_t count);  // for secrets; everything else is drawn from an Rng
