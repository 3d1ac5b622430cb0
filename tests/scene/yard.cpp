/*
 * Lets a player work a farm with the real rules but without the whole game. use() only starts a
 * gesture and sends a Deed along; when the player reports contact, work() applies the rules, and
 * apply_result() turns the outcome into drops, effects, sound and redrawn tiles. touch() skips the
 * wait and applies its result at once. The rules and the drawing share the one farm state, and
 * step() drives the player, the effects and the target tile each frame.
 */
#include "scene/yard.h"

#include "data/db.h"
#include "rules/farm_rules.h"
#include "state/inventory.h"
#include "world/model_cache.h"

static vec3 middle(Tile tile) { return {float(tile.col) + 0.5f, 0, float(tile.row) + 0.5f}; }

Yard::Yard() {
	modules = {&juice};
	GameState& mine = farm.state;
	for (const char* id: {"rusty_sword", "parsnip_seeds", "parsnip"})
		Inventory::add(mine.inventory, id, id == std::string_view("parsnip_seeds") ? 15 : 1);
	here.emplace(Ctx{mine, "farm", farm.def, mine.map_state("farm"), rng});
	player.position = {27.5f, 0, 13.5f};
	// floor() rather than a plain cast, which would round -0.3 to tile 0 and let the player step
	// over the edge. The bounds are tested first, so blocks() is asked only about tiles on the
	// map.
	player.walkable = [this](vec2 point) {
		const Tile tile{int(std::floor(point.x)), int(std::floor(point.y))};
		const bool inside = tile.col >= 0 && tile.row >= 0 && tile.col < farm.def->width && tile.row < farm.def->height;
		return inside && !FarmRules::blocks(*here, tile);
	};
	listeners.push_back(player.contact.listen([this](const Player::Done& done) { work(done); }));
	// Chooses the same slot again after a gesture, since work() may have used up the last seed and
	// the hand must then show empty.
	listeners.push_back(player.finished.listen([this] { choose(int(farm.state.hotbar)); }));
	listeners.push_back(player.stepped.listen([this] { sfx("step_grass", -22); }));
	fx.collect = [this](Stack& stack) { return collect(stack); };
	fx.sound = [this](std::string_view sound, float volume_db, double pitch) { sfx(sound, volume_db, pitch); };
	choose(0);
}

void Yard::choose(int slot) {
	farm.state.hotbar = slot;
	player.set_held(in_hand() ? in_hand()->id : "", int(FarmRules::tool_level(in_hand())));
}

void Yard::use() {
	static const std::map<std::string_view, HumanAction> tools = {{"hoe", HumanAction::hoe},
		{"watering_can", HumanAction::water}, {"axe", HumanAction::axe}, {"pickaxe", HumanAction::pick},
		{"scythe", HumanAction::scythe}};
	if (player.is_busy() || !in_hand()) return;
	const std::string id = in_hand()->id;
	// Carries its own copy of the target, because step() may pick another tile before contact.
	Deed deed{.kind = Deed::tool, .id = id, .slot = int(farm.state.hotbar), .tiles = {target}, .target = target};
	if (const auto tool = tools.find(id); tool != tools.end()) {
		player.act(tool->second, deed, id == "watering_can" ? 1.6f : 1.9f);
		sfx("tool_swing", -12);
	} else if (DB::category(id) == Category::weapon) {
		// work() has no branch for this kind, so a swing of the sword leaves the farm as it is.
		player.act(HumanAction::sword, {.kind = Deed::sword});
		sfx("sword", -6);
	} else if (DB::category(id) == Category::seeds) {
		deed.kind = Deed::seed;
		player.act(HumanAction::plant, deed, 2.6f);
	} else {
		touch();
	}
}

void Yard::touch() {
	if (player.is_busy()) return;
	const Res res = FarmRules::interact(*here, target, in_hand());
	if (!res.ok) return;
	if (!res.drops.empty()) player.act(HumanAction::harvest, {}, 2.4f);
	apply_result(res, target);
}

void Yard::work(const Player::Done& done) {
	const Deed& deed = done.deed;
	if (deed.kind == Deed::tool) {
		// A copy, so that the can set below lasts for this one call and does not stay in the
		// shared context.
		Ctx with = *here;
		if (Slot& slot = farm.state.inventory[size_t(deed.slot)]) with.can = &*slot;
		apply_result(FarmRules::use_tool(with, deed.id, deed.level, deed.tiles), *deed.target);
	} else if (deed.kind == Deed::seed) {
		const Res res = FarmRules::plant(*here, *deed.target, deed.id);
		// A seed is spent only if planting succeeded; a refused tile costs nothing.
		if (res.ok) Inventory::remove(farm.state.inventory, deed.id);
		apply_result(res, *deed.target);
	}
}

// Drops start from the tile passed in, while each effect plays on the tile it names itself.
// Without changed tiles it stops early and spares redrawing things and lawn.
void Yard::apply_result(const Res& res, Tile at) {
	for (const Stack& drop: res.drops) fx.drop_item(drop, middle(at));
	for (const Fx& one: res.fx) show(one);
	if (!res.sound.empty()) sfx(res.sound, 0, res.sound == "rock_break" ? juice.run_note("rock", 2.5) : 1);
	if (res.changed.empty()) return;
	farm.things->refresh_tiles(res.changed);
	farm.map->update_lawn(here->map);
}

void Yard::show(const Fx& one) {
	const vec3 at = middle(one.tile);
	const auto up = [at](float height) { return at + vec3(0, height, 0); };
	const vec2 ahead = player.look_dir() * 0.3f;
	switch (one.name) {
	case TileFx::dirt: return fx.burst(Burst::dirt, at, 9);
	case TileFx::dig: return fx.burst(Burst::dirt, at, 14, 1.1f);
	case TileFx::plant: return fx.burst(Burst::dirt, at, 5, 0.6f);
	case TileFx::water:
		fx.water_arc(player.character().tool_socket().world_position() + vec3(ahead.x, 0, ahead.y), at);
		return fx.burst(Burst::water, at, 5, 0.5f);
	case TileFx::splash: return fx.burst(Burst::water, at, 14, 1.2f);
	case TileFx::chop:
		fx.burst(Burst::wood, up(0.5f), 6);
		if (one.stage >= Tree::GROWN) fx.burst(Burst::leaves, up(2.2f), 4, 0.6f);
		return juice.hitstop(0.025f);
	case TileFx::leaves: return fx.burst(Burst::leaves, up(2.5f), 10, 0.7f);
	case TileFx::shake: return fx.burst(Burst::leaves, up(2.4f), 6, 0.5f);
	case TileFx::hit_rock: return fx.burst(Burst::rock, up(0.3f), 6), juice.hitstop(0.02f);
	case TileFx::broken:
		fx.burst(one.rock || one.of == "stone" ? Burst::rock : Burst::wood, up(0.3f), 14, 1.2f);
		return fx.burst(Burst::smoke, at, 5, 0.5f), juice.hitstop(0.045f);
	case TileFx::tree_fall:
		// The model's name is put together from the kind of tree: "oak" gives "tree_oak_4". It
		// falls at a right angle to the player's own turn.
		fx.tree_fall(ModelCache::prop(fmt::format("tree_{}_4", one.of)), at, player.rotation.y + PI / 2);
		return juice.hitstop(0.09f);
	case TileFx::grass_cut: return fx.burst(Burst::grass, at, 8);
	case TileFx::harvest:
	case TileFx::pick: return fx.burst(Burst::leaves, at, 8, 0.8f), fx.burst(Burst::sparkle, at, 4, 0.8f);
	default: return fx.burst(Burst::smoke, at, 4, 0.4f);
	}
}

// Returns true once the stack is used up. If 7 of 10 fit, left is 3: the sound plays, the stack
// keeps 3 and the result is false. The comparison must come before stack.n is overwritten.
bool Yard::collect(Stack& stack) {
	const int64_t left = Inventory::add_stack(farm.state.inventory, stack, farm.state.backpack);
	if (left < stack.n) sfx("pickup", -6, juice.run_note("pickup", 0.9));
	stack.n = left;
	return left == 0;
}

// Player and effects run on scaled time, but juice gets the real time, so it goes on even when
// time_scale is 0. The target is read after the player has moved, so it matches the new place and
// direction.
void Yard::step(vec2 wish, double real_seconds) {
	const float seconds = float(real_seconds) * time_scale;
	player.move(wish, seconds);
	player.advance(seconds);
	target = player.facing_tile();
	fx.advance(seconds);
	juice.real_frame(real_seconds);
	farm.things->update();
}
