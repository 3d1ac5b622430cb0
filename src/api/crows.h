#pragma once
// The birds that are after the crops.
#include "api/module.h"

class Crows {
public:
	virtual ~Crows() = default;
	virtual void scare_near(vec3 /*place*/, float /*within*/) {}
};
