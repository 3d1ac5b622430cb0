/*
 * Searches the members in order, so the first of equal names wins.
 */
#include "base/value.h"

const Value* Value::member(std::string_view key) const {
	if (const Object* object = as<Object>())
		for (const auto& [name, value]: *object)
			if (name == key) return &value;
	return nullptr;
}
