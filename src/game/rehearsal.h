#pragma once
// While the title is looked at, what the first steps into the game will show is made ready: its shaders above all, which
// take long where no chip draws. Nobody sees it.
#include "base/tasks.h"
#include "engine/object.h"

class Sky;
class View;
struct GameState;
struct MapDef;

class Rehearsal {
public:
	Rehearsal(View&, Sky&, Tasks&);
	~Rehearsal() { end(); }
	void end();  // before the game itself begins

private:
	Task<> play();
	void set(const std::shared_ptr<const MapDef>&, GameState&);
	View& view;
	Sky& sky;
	Ref<Object> stage;
	Scope scope;
};
