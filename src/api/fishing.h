#pragma once
// What others need to know of the fishing module.
#include "api/module.h"

class Fishing {
public:
	virtual ~Fishing() = default;
	virtual bool line_out() const { return false; }            // from the cast until it is reeled in
	virtual bool hooked() const { return false; }              // a fish is on the line, perhaps behind a screen
	virtual bool reeling() const { return false; }             // the buttons belong to it
	virtual std::optional<Tile> bobber() const { return {}; }  // where it floats, or is about to
};
