// What breaks: rocks that hide ore and the way down, embers that set off one another, bombs.
#include "api/juice.h"
#include "data/db.h"
#include "data/l10n.h"
#include "entities/mines/mines.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "rules/farm/farm_rules.h"
#include "rules/farm/farmer.h"
#include "rules/mines/floor.h"

constexpr double VEIN_CHANCE = 0.011;
constexpr float EMBER_TIME = 0.42f, BOMB_TIME = 1.2f;  // seconds until it blows
constexpr float EMBER_REACH = 1.6f;                    // tiles

// ---- by hand
void MinesModule::on_rock_broken(Tile tile, const BrokenRock& rock) {
	if (!visit) return;
	if (rock.ember) light_fuse({.at = tile}, EMBER_TIME);
	else if (has(MineGen::info(floor_num()).rocks, rock.k) &&
			 rng.chance(VEIN_CHANCE + std::max(0.0, Life::luck(*game.state)) * 0.04))
		open_vein(tile);
	count_rock(tile);
}

// The fewer are left, the likelier the way down lies below this one.
void MinesModule::count_rock(Tile tile) {
	game.state->add_stat("ores");
	if (visit->ladder || visit->floor.special == MineSpecial::infested || visit->floor.boss) return;
	int64_t left = 0;
	for (const auto& [at, object]: *game.here->extra) left += std::get_if<Rock>(&object) != nullptr;
	const double chance = 0.02 + 1 / double(std::max<int64_t>(1, left)) + Life::luck(*game.state) * 0.1;
	if (rng.chance(chance) || left == 0) reveal_ladder(tile);
}

void MinesModule::open_vein(Tile tile) {
	std::string best = "copper_ore";
	for (const Weighted& ore: MineGen::info(floor_num()).ores.of)
		if (DB::sell_price(std::string(ore.id)) > DB::sell_price(best)) best = ore.id;
	const int64_t count = rng.whole(6, 10);
	for (int64_t i = 0; i < count; ++i) game.fx.drop_item({best}, middle(tile), float(i) * 0.05f, true);
	game.state->add_stat("jackpots");
	game.jackpot(middle(tile));
	game.fx.text(middle(tile, 0.9f), L::t("mines.vein"), "ffe08a", 44);
}

// What an explosion does to a rock. Nobody has worked for it.
std::optional<BrokenRock> MinesModule::shatter(Tile tile, bool aloud) {
	Rock* const rock = std::get_if<Rock>(FarmRules::obj_at(*game.here, tile));
	if (!rock) return {};
	rock->hp = 0;
	Res res = FarmRules::use_tool(*game.here, "pickaxe", 4, {tile});
	res.energy = 0;
	if (!aloud) res.sound.clear();
	game.apply_result(res, tile);
	return res.rock_broken;
}

// ---- fuses. They burn by the floor's clock, so they wait while the player reads
void MinesModule::light_fuse(Fuse fuse, float seconds) {
	const bool ember = fuse.radius == 0;
	visit->fight.lay({.at = middle_on_map(fuse.at),
		.radius = ember ? EMBER_REACH : float(fuse.radius) + 0.3f,
		.lasts = seconds,
		.how = Landing::none,
		.tint = ember ? Tint::ember : Tint::bomb});
	if (ember) game.sfx("fuse", -8, 1 + visit->embers * 0.04);
	fuse.blows = visit->fight.clock + double(seconds);
	visit->fuses.push_back(std::move(fuse));
}

void MinesModule::burn_fuses() {
	const std::shared_ptr<Visit> now = visit;
	const auto due = [&](const Fuse& fuse) { return fuse.blows <= now->fight.clock; };
	for (;;) {
		const auto next = std::find_if(now->fuses.begin(), now->fuses.end(), due);
		if (next == now->fuses.end()) return;
		const Fuse fuse = std::move(*next);
		now->fuses.erase(next);
		if (fuse.radius > 0) explode(fuse);
		else blow_ember(fuse.at);
		if (!still(now.get())) return;
	}
}

void MinesModule::blow_ember(Tile tile) {
	const std::shared_ptr<Visit> now = visit;
	++now->embers;
	game.sfx("explosion", -8, game.ask<Juice>().run_note("ember", 2));
	game.fx.burst(Burst::smoke, middle(tile, 0.3f), 12, 1.2f);
	game.fx.burst(Burst::gold, middle(tile, 0.3f), 10, 1.4f);
	game.flash(0.25f);
	game.shake(0.14f);
	game.ask<Juice>().hitstop(0.035f);
	for (int row = -1; row <= 1; ++row)
		for (int col = -1; col <= 1; ++col) {
			const Tile beside = tile + Tile{col, row};
			if (const auto broken = shatter(beside, false)) on_rock_broken(beside, *broken);
			if (!still(now.get())) return;
		}
	const vec2 at = middle_on_map(tile);
	now->fight.blast(at, 1.7f, 35, false);
	if (glm::distance(game.player.ground(), at) <= 1.3f && game.player.invincible <= 0)
		now->fight.hurt_player(6, at, 0.8f);
	const auto ember = [](const Fuse& fuse) { return fuse.radius == 0; };
	if (std::none_of(now->fuses.begin(), now->fuses.end(), ember)) end_chain();
}

void MinesModule::end_chain() {
	const int length = std::exchange(visit->embers, 0);
	if (length < 2) return;
	game.fx.text(game.player.position + vec3(0, 0.5f, 0), L::f("mines.ember.chain", length), "ffb05a",
		50 + float(std::min(length * 2, 20)));
	game.sfx("combo", -4);
	const int64_t best = game.state->stat("ember_best");
	if (length > best) game.state->add_stat("ember_best", length - best);
}

// ---- bombs and staircases
static int bomb_radius(std::string_view id) {
	return id == "cherry_bomb" ? 2 : id == "bomb" ? 3 : id == "mega_bomb" ? 5 : 0;
}

bool MinesModule::use_consumable(const std::string& id, int slot) {
	const int radius = bomb_radius(id);
	if (radius == 0 && id != "staircase") return false;
	if (!visit) {
		game.ui->toast("@{mines.use_consumable.1}");
	} else if (radius > 0) {
		if (!game.take_from(slot, id)) return true;
		game.sfx("bomb", -4);
		Shape& bomb = game.entities->add<Shape>("bomb", ModelCache::item(id), KitMaterial::shared());
		bomb.position = middle(game.target);
		bomb.scale = vec3(1.4f);
		light_fuse({.at = game.target, .radius = radius, .bomb = bomb}, BOMB_TIME);
	} else if (!boss_bars_the_way() && game.take_from(slot, id)) {
		descend();
	}
	return true;
}

void MinesModule::explode(const Fuse& fuse) {
	const std::shared_ptr<Visit> now = visit;
	if (fuse.bomb) fuse.bomb->remove();
	game.sfx("explosion");
	game.fx.burst(Burst::smoke, middle(fuse.at, 0.2f), 30, 2);
	game.flash(0.6f);
	game.shake(0.35f);
	for (int row = -fuse.radius; row <= fuse.radius; ++row)
		for (int col = -fuse.radius; col <= fuse.radius; ++col) {
			if (std::hypot(col, row) > fuse.radius + 0.3) continue;
			const Tile tile = fuse.at + Tile{col, row};
			if (shatter(tile, true)) count_rock(tile);
			if (!still(now.get())) return;
		}
	const vec2 at = middle_on_map(fuse.at);
	const double away = glm::distance(game.player.ground(), at);  // as a float, 10 would come out as 9
	now->fight.blast(at, float(fuse.radius) + 0.5f, 60, true);
	if (away <= fuse.radius && game.player.invincible <= 0)
		now->fight.hurt_player(int64_t(15 * (1 - away / (fuse.radius + 1))), at);
}
