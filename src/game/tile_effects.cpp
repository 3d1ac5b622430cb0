// What the effects of a tile rule look like, and how hard they hit.
#include "api/juice.h"
#include "base/ground.h"
#include "game/item_use.h"
#include "models/model_cache.h"
#include "models/prop_models.h"
#include "world/tiles/tile_things.h"

// Stone is told by the flag or by the kind, so a boulder without `rock` set still throws chips of
// rock. Rich things hold the game longer, 0.07 against 0.045, and shake it harder, 0.12 against
// 0.07.
static void splinters(Game& game, const Fx& fx, vec3 at) {
	const bool stony = fx.rock || fx.of == "stone" || fx.of == "boulder";
	const bool rich = PropModels::info(fx.of).rich;
	game.fx.burst(stony ? Burst::rock : Burst::wood, at + vec3(0, 0.3f, 0), 14, 1.2f);
	game.fx.burst(Burst::smoke, at, 5, 0.5f);
	game.ask<Juice>().hitstop(rich ? 0.07f : 0.045f);
	game.shake(rich ? 0.12f : 0.07f);
}

// Takes the map's id by value, because it sleeps while the caller has long returned. If the player
// has left for another map within the 0.85 seconds, nothing shakes or sounds there.
static Task<> land_tree(Game& game, std::string map) {
	co_await seconds(0.85);
	if (!game.here || game.here->map_id != map) co_return;
	game.shake(0.32f);
	game.sfx("thud", -2, 0.7);
}

// A rule that names no kind fells an oak. The fall itself is drawn at once, while its thud waits
// in a task of its own, so the game runs on in between.
static void fell(Game& game, const Fx& fx, vec3 at) {
	const std::string_view kind = fx.of.empty() ? std::string_view("oak") : fx.of;
	const ModelRef tree = ModelCache::prop(fmt::format("tree_{}_4", kind));
	game.fx.tree_fall(game.state->season == Season::winter ? ModelCache::bare(tree) : tree, at,
		game.player.rotation.y + PI / 2, stance_of_tree(fx.tile));
	game.ask<Juice>().hitstop(0.09f);
	game.start(land_tree(game, game.here->map_id));
}

static void pour(Game& game, vec3 at) {
	// Counted in the socket's own space, so to_world lets the start of the water follow the hand
	// and the turn of the player.
	constexpr vec3 ROSE{0, -0.065f, 0.45f};  // of the can, from the tool's socket
	Object& can = game.player.character().tool_socket();
	game.fx.water_arc(can.to_world(ROSE), at, &can);
}

// Each case returns by itself, so cases that stand together, such as harvest and pick, share one
// look. Effects on the ground start at the middle of the tile, and `up` lifts those of a trunk or
// crown.
void ItemUse::play_fx(Game& game, const Fx& one) {
	Effects& fx = game.fx;
	const vec3 at = middle(one.tile);
	const auto up = [at](float height) { return at + vec3(0, height, 0); };
	switch (one.name) {
	case TileFx::dirt: return fx.burst(Burst::dirt, at, 9);
	case TileFx::dig: return fx.burst(Burst::dirt, at, 14, 1.1f);
	case TileFx::plant: return fx.burst(Burst::dirt, at, 5, 0.6f);
	case TileFx::water: return pour(game, at);
	case TileFx::splash: return fx.burst(Burst::water, at, 14, 1.2f);
	case TileFx::harvest:
	case TileFx::pick: fx.burst(Burst::leaves, at, 8, 0.8f); return fx.burst(Burst::sparkle, at, 4, 0.8f);
	case TileFx::chop:
		fx.burst(Burst::wood, up(0.5f), 6);
		// Before it is GROWN, a tree gives only chips of wood under the axe.
		if (one.stage >= Tree::GROWN) fx.burst(Burst::leaves, up(2.2f), 4, 0.6f);
		game.ask<Juice>().hitstop(0.025f);
		return game.shake(0.04f);
	case TileFx::leaves: return fx.burst(Burst::leaves, up(2.5f), 10, 0.7f);
	case TileFx::shake: return fx.burst(Burst::leaves, up(2.4f), 6, 0.5f);
	case TileFx::hit_rock: fx.burst(Burst::rock, up(0.3f), 6); return game.ask<Juice>().hitstop(0.02f);
	case TileFx::broken: return splinters(game, one, at);
	case TileFx::bonk:
		fx.burst(Burst::sparkle, up(0.4f), 3, 0.4f);
		game.sfx("thud", -4);
		return game.shake(0.04f);
	case TileFx::tree_fall: return fell(game, one, at);
	case TileFx::grass_cut: return fx.burst(Burst::grass, at, 8);
	case TileFx::sparkle: return fx.burst(Burst::sparkle, at, 8);
	case TileFx::pop:
	case TileFx::place:
	case TileFx::load: return fx.burst(Burst::smoke, at, 4, 0.4f);
	}
}
