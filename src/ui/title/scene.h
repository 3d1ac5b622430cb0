#pragma once
// The picture behind the title: the village square on a spring evening, its lamps and windows lit, seen from a low
// corner, with hills behind. The wind moves leaves, grass, clouds and smoke. Whatever the shape of the window, the store
// and the fountain are there, and a branch frames the view.
#include "engine/ui/controls.h"

class Particles;
class Object;

class TitleScene : public UI::Fluent<TitleScene, UI::ViewImage> {
public:
	TitleScene();

	const char* kind() const override { return "title scene"; }
	void frame(double seconds) override;
	void draw(UI::Canvas&) override;

private:
	void compose(float aspect);
	Particles* smoke = nullptr;
	int slow_frames = 0;
};
