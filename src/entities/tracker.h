#pragma once
// Whoever has learned to read the woods sees a small arrow at his feet: it points to the nearest wild find.
#include "api/module.h"

class TrackerModule : public Module {
public:
	using Module::Module;

	void frame(float seconds) override;

private:
	std::optional<vec2> nearest() const;

	Ref<Shape> arrow;
	std::optional<vec2> find;
	float looks_again = 0;  // seconds
	float age = 0;
};
