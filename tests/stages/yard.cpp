#include "stages/yard.h"

#include "base/ground.h"
#include "data/db.h"
#include "game/item_use.h"
#include "rules/farm/farm_rules.h"
#include "state/inventory.h"

Yard::Yard() {
	modules = {&juice};
	GameState& mine = farm.state;
	for (const char* id: {"rusty_sword", "parsnip_seeds", "parsnip"})
		Inventory::add(mine.inventory, id, id == std::string_view("parsnip_seeds") ? 15 : 1);
	here.emplace(Ctx{mine, "farm", farm.def, mine.map_state("farm"), rng});
	player.position = {27.5f, 0, 13.5f};
	player.walkable = [this](vec2 point) {
		const Tile tile = tile_at(point);
		const bool inside = tile.col >= 0 && tile.row >= 0 && tile.col < farm.def->width && tile.row < farm.def->height;
		return inside && !FarmRules::blocks(*here, tile);
	};
	listeners.push_back(player.contact.listen([this](const Player::Done& done) { work(done); }));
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
	Deed deed{.kind = Deed::tool, .id = id, .slot = int(farm.state.hotbar), .tiles = {target}, .target = target};
	if (const auto tool = tools.find(id); tool != tools.end()) {
		player.act(tool->second, deed, id == "watering_can" ? 1.6f : 1.9f);
		sfx("tool_swing", -12);
	} else if (DB::category(id) == Category::weapon) {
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
		Ctx with = *here;
		if (Slot& slot = farm.state.inventory[size_t(deed.slot)]) with.can = &*slot;
		apply_result(FarmRules::use_tool(with, deed.id, deed.level, deed.tiles), *deed.target);
	} else if (deed.kind == Deed::seed) {
		const Res res = FarmRules::plant(*here, *deed.target, deed.id);
		if (res.ok) Inventory::remove(farm.state.inventory, deed.id);
		apply_result(res, *deed.target);
	}
}

void Yard::apply_result(const Res& res, Tile at) {
	for (const Stack& drop: res.drops) fx.drop_item(drop, middle(at));
	for (const Fx& one: res.fx) ItemUse::play_fx(*this, one);
	if (!res.sound.empty()) sfx(res.sound, 0, res.sound == "rock_break" ? juice.run_note("rock", 2.5) : 1);
	if (res.changed.empty()) return;
	farm.things->refresh_tiles(res.changed);
	farm.map->update_lawn(here->map);
}

bool Yard::collect(Stack& stack) {
	const int64_t left = Inventory::add_stack(farm.state.inventory, stack, farm.state.backpack);
	if (left < stack.n) sfx("pickup", -6, juice.run_note("pickup", 0.9));
	stack.n = left;
	return left == 0;
}

void Yard::step(vec2 wish, double real_seconds) {
	const float seconds = float(real_seconds) * time_scale;
	player.move(wish, seconds);
	player.advance(seconds);
	target = player.facing_tile();
	fx.advance(seconds);
	juice.real_frame(real_seconds);
	farm.things->update();
}
