#include "game/rehearsal.h"

#include "base/ground.h"
#include "engine/drawing/making.h"
#include "maps/maps.h"
#include "rules/farm/world_gen.h"
#include "world/map_view.h"
#include "world/people/figure.h"
#include "world/sky/sky.h"
#include "world/tiles/object_layer.h"

Rehearsal::Rehearsal(View& seen, Sky& above, Tasks& tasks) : view(seen), sky(above), scope(tasks) {
	scope.start(play());
}

void Rehearsal::end() {
	scope.stop();
	if (stage) stage->remove();
}

Task<> Rehearsal::play() {
	do co_await next_frame();
	while (!Making::done());  // the title comes first
	if (!Making::running() || !Making::is_slow()) co_return;
	GameState state = GameState::new_game({}, 1);
	Rng rng(1);
	WorldGen::populate_farm(state, rng);
	for (const char* map: {"farmhouse", "farm"}) {
		set(Maps::get_def(map), state);
		for (const View::Part part: {View::Part::all, View::Part::quicker}) {
			do {
				co_await next_frame();
				sky.step(0.1f);
			} while (view.prepare(part) > 0);
		}
		stage->remove();
	}
}

// In the rain, which falls by shaders of its own.
void Rehearsal::set(const std::shared_ptr<const MapDef>& def, GameState& state) {
	stage = view.scene.add<Object>("rehearsal");
	auto& scenery = stage->add<MapView>(def);
	stage->add<ObjectLayer>(state.map_state(def->id), nullptr, def, state.season).update();
	stage->add<CharacterRig>(state.profile.look).position = middle(def->entry.value_or(Tile{1, 1}));
	scenery.dress(state.season, Weather::rain);
	scenery.light(view.values);
	sky.enter(*def, Weather::rain, state.season);
	sky.apply(1900);
}
