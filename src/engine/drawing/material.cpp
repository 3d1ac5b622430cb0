/*
 * Keeps named parameters and takes a new number from one program-wide counter when a value is
 * added or really changes; setting an equal value leaves the version alone.
 */
#include "engine/drawing/material.h"

uint32_t Values::next_version() {
	static uint32_t last = 0;
	return ++last;
}

void Values::set(std::string_view name, Value value) {
	const auto known = values.find(name);
	if (known == values.end()) {
		values.emplace(name, std::move(value));
	} else if (known->second == value) {
		return;
	} else {
		known->second = std::move(value);
	}
	changes = next_version();
}

const Values::Value* Values::get(std::string_view name) const {
	const auto known = values.find(name);
	return known == values.end() ? nullptr : &known->second;
}
