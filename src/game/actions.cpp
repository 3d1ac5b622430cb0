// What the hand holds, used on a tile.
#include "api/crows.h"
#include "data/crops.h"
#include "data/db.h"
#include "game/farm_game.h"
#include "game/item_use.h"
#include "rules/farm/farm_rules.h"
#include "state/inventory.h"

constexpr double POINTER_AIMS = 3;       // seconds after it has moved
constexpr float LEVELS_A_SECOND = 1.1f;  // of a charge

static const HumanAction* swing_of(std::string_view id) {
	static constexpr std::pair<Tool, HumanAction> swings[] = {{Tool::hoe, HumanAction::hoe},
		{Tool::watering_can, HumanAction::water}, {Tool::axe, HumanAction::axe}, {Tool::pickaxe, HumanAction::pick},
		{Tool::scythe, HumanAction::scythe}};
	for (const auto& each: swings)
		if (each.first == DB::item(id).tool) return &each.second;
	return nullptr;
}
static bool is_rod(std::string_view id) { return DB::item(id).tool == Tool::rod; }
static bool is_placed(const Item& item) {
	return item.place != Place::nowhere || item.cat == Category::craftable || item.cat == Category::decor ||
		   item.cat == Category::furniture;
}
static bool is_scythe(std::string_view id) { return DB::item(id).tool == Tool::scythe; }

// ---- aiming
void FarmGame::aim() {
	if (!here) return;
	target = player.facing_tile();
	if (elapsed - pointed_at < POINTER_AIMS && !ui->mouse_over_ui())
		if (const auto ground = view.camera.ground_at(pointer, vec2(Window::size()))) {
			const Tile from = player.tile();
			const Tile away = Tile{int(std::floor(ground->x)), int(std::floor(ground->z))} - from;
			const bool near = std::abs(away.col) <= 1 && std::abs(away.row) <= 1;
			target = from + (near ? away : Player::dir4(vec2(away.col, away.row)));
		}
	show_cursor();
	ui->set_hint(blocked() ? "" : ItemUse::hint_at(*this, target));
}

bool FarmGame::aims_at_tile() const {
	if (!in_hand() || holds || is_rod(in_hand()->id)) return false;
	switch (DB::category(in_hand()->id)) {
	case Category::tool:
	case Category::seeds:
	case Category::craftable:
	case Category::fertilizer:
	case Category::decor:
	case Category::furniture: return true;
	default: return false;
	}
}

void FarmGame::show_cursor() {
	cursor->visible = aims_at_tile();
	if (!cursor->visible) return;
	const std::string& id = in_hand()->id;
	const Item& item = DB::item(id);
	std::string refusal;
	if (is_placed(item)) refusal = ItemUse::can_place(*here, target, id);
	else if (item.cat == Category::seeds && item.tree.empty()) refusal = FarmRules::can_plant(*here, target, id);
	cursor->position = middle(target, 0.11f);
	cursor_material->set("tint", refusal.empty() ? vec4(1, 0.98f, 0.92f, 0.9f) : vec4(1, 0.42f, 0.36f, 0.9f));
}

// ---- the hotbar
void FarmGame::select_hotbar(int64_t slot) {
	if (!state) return;
	stop_charging();
	state->hotbar = std::clamp<int64_t>(slot, 0, state->backpack - 1);
	update_held();
	refresh_hud();
	sfx("select", -14);
}

void FarmGame::update_held() {
	if (in_hand()) player.set_held(in_hand()->id, int(FarmRules::tool_level(in_hand())));
	else player.set_held("");
}

bool FarmGame::take_from(int slot, const std::string& id, int64_t n) {
	Slot& from = state->inventory[size_t(slot)];
	if (!from || from->id != id || from->n < n) return false;
	from->n -= n;
	if (from->n == 0) from.reset();
	update_held();
	refresh_hud();
	return true;
}

// ---- the press, and the charge that a better tool takes
int FarmGame::charge_levels() const {
	const Stack* held = in_hand();
	return held && is_charged(DB::item(held->id).tool) ? int(FarmRules::tool_level(held)) : 0;
}

void FarmGame::primary_pressed() {
	cancel_click_move();
	aim();
	if (player.is_busy()) return;
	if (in_hand() && is_rod(in_hand()->id)) return ItemUse::fishing_press(*this);
	if (charge_levels() == 0) return use_selected();
	charging = true, charge = 0;
}

void FarmGame::primary_released() {
	if (in_hand() && is_rod(in_hand()->id)) return ItemUse::fishing_release(*this);
	if (!charging) return;
	const int level = int(charge);
	stop_charging();
	use_selected(level);
}

void FarmGame::grow_charge(float seconds) {
	const float levels = float(charge_levels());
	charge = std::min(charge + LEVELS_A_SECOND * seconds, levels);
	ui->set_charge(charge / std::max(1.f, levels));
}

void FarmGame::stop_charging() {
	if (!std::exchange(charging, false)) return;
	charge = 0;
	ui->set_charge(0);
}

// ---- using
void FarmGame::use_selected(int charge_level) {
	if (!here || player.is_busy() || !in_hand()) return;
	const std::string id = in_hand()->id;
	const int slot = int(state->hotbar);
	const Item& item = DB::item(id);
	const Category kind = item.cat;
	if (kind == Category::tool) return begin_tool(id, charge_level);
	if (kind == Category::weapon) return ItemUse::swing_weapon(*this, slot);
	if (kind == Category::fertilizer) return begin_quick(Deed::fertilize);
	if (is_placed(item)) {
		if (!ItemUse::use_consumable(*this, id, slot)) begin_quick(Deed::place);
		return;
	}
	if (kind == Category::seeds) return begin_quick(item.tree.empty() ? Deed::seed : Deed::tree_seed);
	if (kind == Category::special && ItemUse::use_consumable(*this, id, slot)) return;
	interact(target);
}

void FarmGame::begin_tool(const std::string& id, int charge_level) {
	ask<Crows>().scare_near(middle(target), 3);
	const HumanAction* const swing = swing_of(id);
	if (!swing) return ItemUse::use_special_tool(*this, id, target);
	player.act(*swing,
		{.kind = Deed::tool,
			.id = id,
			.level = int(FarmRules::tool_level(in_hand())),
			.slot = int(state->hotbar),
			.tiles = charge_tiles(target, charge_level),
			.target = target},
		*swing == HumanAction::water ? 1.6f : 1.9f);
	sfx("tool_swing", -12);
}

void FarmGame::begin_quick(Deed::Kind kind) {
	player.act(HumanAction::plant,
		{.kind = kind, .id = in_hand()->id, .slot = int(state->hotbar), .tiles = {target}, .target = target}, 2.6f);
}

std::vector<Tile> FarmGame::charge_tiles(Tile centre, int level) const {
	constexpr int LENGTHS[] = {1, 3, 5, 3, 6};
	level = std::clamp(level, 0, 4);
	const Tile ahead = player.facing, side{ahead.row, ahead.col};
	std::vector<Tile> tiles;
	for (int i = 0; i < LENGTHS[level]; ++i)
		for (int j = level >= 3 ? -1 : 0; j <= (level >= 3 ? 1 : 0); ++j)
			tiles.push_back(centre + Tile{i * ahead.col + j * side.col, i * ahead.row + j * side.row});
	return tiles;
}

// ---- the moment in which it takes effect. By then something else may lie in the slot that it was taken from
void FarmGame::take_effect(const Player::Done& done) {
	const Deed& deed = done.deed;
	if (!here || deed.kind == Deed::none || !deed.target) return;
	if (deed.kind == Deed::tool) return swing_lands(deed);
	if (deed.slot < 0) return;  // whoever began it handles it
	const Slot& from = state->inventory[size_t(deed.slot)];
	if (!from || from->id != deed.id) return;
	const Tile at = *deed.target;
	Res res;
	switch (deed.kind) {
	case Deed::seed: res = FarmRules::plant(*here, at, deed.id), res.consume = 1; break;
	case Deed::tree_seed: res = FarmRules::plant_tree(*here, at, deed.id), res.consume = 1; break;
	case Deed::fertilize: res = FarmRules::fertilize(*here, at, deed.id), res.consume = 1; break;
	case Deed::place: res = ItemUse::place_item(*this, at, deed.id); break;
	default: return;
	}
	if (res.ok) take_from(deed.slot, deed.id, std::max<int64_t>(res.consume, 1));
	apply_result(res, at);
}

void FarmGame::swing_lands(const Deed& deed) {
	Ctx with = *here;
	Slot& from = state->inventory[size_t(deed.slot)];
	if (DB::item(deed.id).tool == Tool::watering_can) {
		if (!from || from->id != deed.id) return;
		with.can = &*from;
	}
	with.pet_bowl = ItemUse::pet_bowl(*this);
	std::vector<Tile> tiles = deed.tiles;
	if (is_scythe(deed.id)) harvest_with_scythe(tiles);
	const Res res = FarmRules::use_tool(with, deed.id, deed.level, tiles);
	if (res.pet_bowl) ItemUse::fill_pet_bowl(*this);
	apply_result(res, *deed.target);
	if (res.rock_broken) ItemUse::on_rock_broken(*this, *deed.target, res);
}

// Ripe grain that stands together falls as one wave.
void FarmGame::harvest_with_scythe(std::vector<Tile>& tiles) {
	const auto ripe = [this](Tile tile) {
		const Soil* soil = FarmRules::soil_at(*here, tile);
		return soil && soil->crop && FarmRules::is_ripe(*soil->crop);
	};
	const auto grain = std::find_if(tiles.begin(), tiles.end(),
		[&](Tile tile) { return ripe(tile) && CROPS[FarmRules::soil_at(*here, tile)->crop->id].scythe; });
	if (grain == tiles.end()) return;
	const std::vector<ChainLink> chain = FarmRules::harvest_chain(*here, *grain);
	if (chain.size() < 2) return;
	harvest_wave(chain);
	tiles.erase(std::remove_if(tiles.begin(), tiles.end(), ripe), tiles.end());
}
