#pragma once
// The picture behind the title: the village square on a spring evening, its lamps and windows lit, seen from a low
// corner, with hills behind. The wind moves leaves, grass, clouds and smoke. Whatever the shape of the window, the store
// and the fountain are there, and a branch frames the view. Until all of that can be drawn one sees the evening sky, and
// the village comes out of it.
#include "engine/ui/controls.h"

class Particles;
struct Camera;

class TitleScene : public UI::Fluent<TitleScene> {
public:
	TitleScene();

	const char* kind() const override { return "title scene"; }
	void frame(double seconds) override;
	void draw(UI::Canvas&) override;

private:
	void compose(Camera&) const;
	UI::ViewImage &sky, &village;
	Particles* smoke = nullptr;
	int slow_frames = 0;
};
