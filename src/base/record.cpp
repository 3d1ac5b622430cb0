/*
 * Looks up keys when records are read and sets their punctuation when they are written.
 */
#include "base/record.h"

Value* FieldReader::take(std::string_view key) {
	// Begins behind the last find and wraps round once, so keys in the expected order match at
	// once.
	for (size_t tried = 0; tried < object.size(); ++tried, ++next) {
		if (next >= object.size()) next = 0;
		if (taken[next] || object[next].first != key) continue;
		taken[next] = true;
		return &object[next++].second;
	}
	return nullptr;
}

void FieldWriter::begin(std::string_view key) {
	if (!first) out += ',';
	first = false;
	add_json_text(out, key);
	out += ':';
}
