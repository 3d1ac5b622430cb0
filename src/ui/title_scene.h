#pragma once
// The picture behind the title: a farmhouse on a spring evening, its windows lit, seen by somebody who comes home along
// the path. It is a small world of its own, in which the wind moves leaves, grass, clouds and smoke. Whatever the shape
// of the window, the house stands off the middle and two trees frame the view.
#include "engine/ui/controls.h"
#include "state/map_state.h"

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
	MapState farm;  // its field
	Particles* smoke = nullptr;
	int slow_frames = 0;
	Object *left_tree = nullptr, *right_tree = nullptr, *shade[2] = {};
};
