#pragma once
// While the title is looked at, what the first steps into the game will show is made ready: its shaders above all, which
// take long where no chip draws. Nobody sees it.
#include "base/tasks.h"
#include "data/words.h"
#include "engine/object.h"

class IconForge;
class Sky;
class View;
struct GameState;
struct MapDef;

class Rehearsal {
public:
	Rehearsal(View&, Sky&, IconForge&, Tasks&);
	~Rehearsal() { end(); }
	void end();  // before the game itself begins

private:
	Task<> play();
	Task<> rehearse(const char* map, GameState&, Weather);
	void set(const std::shared_ptr<const MapDef>&, GameState&, Weather);
	View& view;
	Sky& sky;
	IconForge& icons;
	Ref<Object> stage;
	Scope scope;
};
