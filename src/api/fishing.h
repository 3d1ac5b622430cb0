#pragma once
// What others need to know of the fishing module.
#include "api/module.h"

class Fishing {
public:
	virtual ~Fishing() = default;
	virtual bool reeling() const { return false; }  // a fish is on the hook: the buttons belong to the reel
};
