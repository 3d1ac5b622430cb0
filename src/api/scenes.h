#pragma once
// The cut-scenes. While one plays, the clock stands still and the player is led.
#include "api/module.h"

class CutScenes {
public:
	virtual ~CutScenes() = default;
	virtual bool running() const { return false; }  // who walks about by himself, an animal, a guest, stands still
};
