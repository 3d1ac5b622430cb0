#pragma once
// JSON text, read and written at the borders: save files, the string table, server messages.
#include "base/value.h"

#include <optional>
#include <string>
#include <string_view>

// Nothing for text that is no JSON, nested deeper than 64 levels, or made of more than `most` values.
std::optional<Value> read_json(std::string_view text, size_t most = SIZE_MAX);

// Compact: no blanks. Text that is not UTF-8 is written with replacement signs, numbers that are not finite as 0.
std::string write_json(const Value& value);

// The pieces of it, for writers that need no Value in between.
void add_json(std::string& out, const Value& value);
void add_json_text(std::string& out, std::string_view text);  // with its quotation marks
void add_json_number(std::string& out, int64_t number);
void add_json_number(std::string& out, double number);
