#include "game/rehearsal.h"

#include "base/ground.h"
#include "engine/drawing/making.h"
#include "maps/maps.h"
#include "rules/farm/world_gen.h"
#include "state/save_system.h"
#include "ui/kit/icon_forge.h"
#include "world/map_view.h"
#include "world/people/figure.h"
#include "world/sky/sky.h"
#include "world/tiles/object_layer.h"

Rehearsal::Rehearsal(View& seen, Sky& above, IconForge& forge, Tasks& tasks)
	: view(seen),
	  sky(above),
	  icons(forge),
	  scope(tasks) {
	scope.start(play());
}

void Rehearsal::end() {
	scope.stop();
	if (stage) stage->remove();
}

// The one that "Continue" means, or as a new one begins.
static GameState played_farm() {
	if (std::optional<GameState> saved = SaveSystem::load_local().state) return std::move(*saved);
	GameState fresh = GameState::new_game({}, 1);
	Rng rng(1);
	WorldGen::populate_farm(fresh, rng);
	return fresh;
}

Task<> Rehearsal::play() {
	do co_await next_frame();
	while (!Making::done());  // the title comes first
	if (!Making::running() || !Making::is_slow()) co_return;
	GameState state = played_farm();
	for (const auto& slot: state.inventory)
		if (slot) icons.prewarm({slot->id});
	co_await rehearse("farmhouse", state, state.weather);
	co_await rehearse("farm", state, state.weather);
	co_await rehearse("farm", state, state.season == Season::winter ? Weather::snow : Weather::rain);
}

Task<> Rehearsal::rehearse(const char* map, GameState& state, Weather weather) {
	set(Maps::get_def(map), state, weather);
	for (const View::Part part: {View::Part::all, View::Part::quicker}) {
		do {
			co_await next_frame();
			sky.step(0.1f);
		} while (view.prepare(part) > 0);
	}
	stage->remove();
}

void Rehearsal::set(const std::shared_ptr<const MapDef>& def, GameState& state, Weather weather) {
	stage = view.scene.add<Object>("rehearsal");
	auto& scenery = stage->add<MapView>(def);
	stage->add<ObjectLayer>(state.map_state(def->id), nullptr, def, state.season).update();
	stage->add<CharacterRig>(state.profile.look).position = middle(def->entry.value_or(Tile{1, 1}));
	scenery.dress(state.season, weather);
	scenery.light(view.values);
	sky.enter(*def, weather, state.season);
	sky.apply(1900);
}
