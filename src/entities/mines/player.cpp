// The player's part: his blade, his hurts, his faint.
#include "api/juice.h"
#include "data/db.h"
#include "data/l10n.h"
#include "entities/mines/bodies.h"
#include "rules/farm/farm_rules.h"
#include "rules/mines/faint.h"
#include "rules/mines/run.h"

// ---- the blade

// Where the mouse points, if it has just been used; or at whoever is near.
vec2 MineBodies::aim() const {
	const vec2 ahead(game.player.facing.col, game.player.facing.row);
	const bool touch = game.ui->input_mode() == InputMode::touch;
	// A finger leaves no pointer behind, so on touch the aim comes from the facing and the fight
	// alone.
	const std::optional<Pointed> pointed = touch ? std::nullopt : game.pointed();
	if (pointed && pointed->fresh) {
		const vec2 there = middle_on_map(tile_at(pointed->ground)) - game.player.ground();
		const float distance = glm::length(there);
		// Too near, the direction would mean little and the division could be by 0; too far, the
		// pointer is taken to mean something else than this stroke. In both cases the aim falls
		// through to the fight's choice.
		if (distance > 0.3f && distance < 6) return there / distance;
	}
	return fight ? fight->aim(ahead, touch) : ahead;
}

bool MineBodies::swing(const Stack& weapon) {
	if (game.player.is_busy()) return true;
	const vec2 way = aim();
	// A weapon of speed 2 swings at 1.3.
	const float speed = 1 + 0.15f * float(DB::item(weapon.id).speed);
	if (!game.player.act(HumanAction::sword, {.kind = Deed::sword, .id = weapon.id}, speed)) return true;
	// Set only once act() has agreed, so a refused stroke does not turn one that is under way.
	// cut() uses it when the deed is done.
	swung = way;
	game.player.face_towards(game.player.position + vec3(way.x, 0, way.y));  // after act(), which knows four sides
	if (game.entities) blade.swing(*game.entities, game.player.position, game.player.rotation.y, speed);
	game.sfx("sword", -6);
	return true;
}

void MineBodies::cut(const Player::Done& done) {
	if (done.deed.kind != Deed::sword || !game.here) return;
	if (fight) {
		const MineFight::Cut cut = fight->cut(DB::item(done.deed.id), swung);
		if (cut.lands) {
			game.sfx("monster_hit", -2);
			game.shake(cut.critical ? 0.16f : 0.06f);
			game.ask<Juice>().hitstop(cut.critical ? 0.075f : 0.035f);
		}
	}
	// Weeds and grass are cut on any map, and whether or not a foe was hit.
	mow();
}

void MineBodies::mow() {
	const Tile ahead = game.player.facing_tile();
	const MapObject* const there = FarmRules::obj_at(*game.here, ahead);
	// get_if() takes a null pointer and gives null back, so an empty tile needs no check here.
	// holds_alternative() below does need one.
	const Debris* const debris = std::get_if<Debris>(there);
	const bool grows = (debris && debris->k == DebrisKind::weeds) || (there && std::holds_alternative<Grass>(*there));
	if (grows) game.apply_result(FarmRules::use_tool(*game.here, "scythe", 0, {ahead}), ahead);
}

// ---- hurts

void MineBodies::hear(const FightNews::PlayerHurt& one) {
	if (one.flinches) game.player.hurt({one.from.x, 0, one.from.y}, one.knock);
	else game.player.flash_time = 0.2f;
	const float dmg = float(one.dmg);
	game.fx.text(game.player.position, fmt::format("-{}", one.dmg), "ff6a5a", 40);
	game.sfx("hit", -2);
	// 10 damage shakes by 0.22, and from 30 on it stays at 0.42. The red flash is full at 30 too,
	// and never weaker than 0.25, so that small hurts are seen.
	game.shake(0.12f + std::min(0.3f, 0.01f * dmg));
	game.ui->hurt_flash(std::clamp(dmg / 30, 0.25f, 1.f));
	game.refresh_hud();
}

void MineBodies::hear(const FightNews::PlayerFainted&) {
	const bool pouch = MineRun::pouch_count(game.state->mines) > 0;  // it is counted, a slot of the bag is not
	std::string lost;
	for (const ItemCount& one: MineFaint::pay(*game.state, game.rng))
		lost += (lost.empty() ? "" : ", ") + DB::item_name(one.id) + (pouch ? fmt::format(" ×{}", one.n) : "");
	game.ui->clear_boss();
	game.ui->toast("@{mines.faint.1}", 3);
	if (!lost.empty()) game.ui->notify_text(L::t("mines.faint.2") + lost, "c8553d");
	// Has to stay last: it can end the visit and its fight, which is why MinesModule::frame() asks
	// still() after each event.
	game.start(game.end_day(true));
}
