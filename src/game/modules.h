#pragma once
// What the scene root tells its modules, and asks of them; with the banners that belong to mornings and places.
#include "api/module.h"

class FarmGame;

namespace Hooks {
std::vector<std::unique_ptr<Module>> make_modules(Game&);  // the only place that names them

void on_new_game(Game&);
void before_day_start(Game&, bool first);
void on_day_started(Game&, bool first);
void on_map_entered(Game&, const std::string& map_id);
void enter_map(Game&, Ctx&);
void before_day_end(Game&, bool passed_out);
void after_day_end(Game&, const Summary&);
void frame(Game&, float seconds);
void real_frame(Game&, double seconds);
void tick(Game&, int64_t time);
bool time_frozen(const Game&);

bool interact_at(Game&, Tile);
bool blocks(const Game&, Tile);
}
