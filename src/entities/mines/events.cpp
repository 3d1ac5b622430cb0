// What happens in a fight, as it is seen and heard. All of one blow comes in one frame: flash, push, number, sound, stop.
#include "api/juice.h"
#include "api/sounds.h"
#include "api/story.h"
#include "data/l10n.h"
#include "entities/mines/bodies.h"
#include "state/inventory.h"

namespace {
// An empty name means no sound, so a row of a table can start with {} and be silent.
struct Sound {
	std::string_view name;
	float volume_db = 0;
	double pitch = 1;
};
struct Puff {
	::Burst kind = ::Burst::smoke;
	int count = 0;
	float power = 1;
};
// A row gives only what it needs: a puff with count 0 is not thrown, and a shake of 0 shakes
// nothing.
struct Look {  // of a moment
	Sound sound;
	Puff first = {}, second = {};
	float height = 0.1f;  // of the second, and of the first where it is alone
	float shake = 0;
};

// In the order of Moment.
// clang-format off
const Look MOMENTS[] = {
	/* leaps */ {{"slime", -8}},
	/* hunts */ {{"bat", -6, 0.8}},
	/* wakes */ {{"pick_hit", -6, 0.6}, {Burst::rock, 6, 0.6f}},
	/* stuns_itself */ {{"pick_hit", -2, 0.6}, {Burst::sparkle, 10, 0.8f}, {}, 1, 0.15f},
	/* creeps */ {{"bat", -10, 0.4}},
	/* fades */ {{}, {Burst::smoke, 10, 0.6f}},
	/* is_called */ {{}, {Burst::smoke, 10, 0.8f}, {}, 0.2f},
	/* king_digs */ {{"dig", -2, 0.6}},
	/* queen_blows */ {{"bubble", -2, 0.5}},
	/* king_dives */ {{"bat", -2, 0.5}},
	/* king_breathes */ {{"explosion", -10, 1.8}},
	/* knight_storms */ {{"tool_swing", -2, 0.6}},
	/* knight_crashes */ {{"explosion", -6, 0.8}, {Burst::rock, 20, 1.4f}, {Burst::sparkle, 12, 0.8f}, 2.2f, 0.4f},
	/* crab_spits */ {{"explosion", -10, 1.4}},
	/* crab_bumps */ {{}, {}, {}, 0, 0.3f},
	/* crab_opens */ {{}, {Burst::gold, 14, 1}, {}, 0.8f},
	/* sovereign_leaps */ {{"slime", 0, 0.5}},
	/* gas_spreads */ {{"bubble", -8, 0.5}},
	/* vent_swells */ {{"bubble", -6, 0.8}},
	/* trap_rattles */ {{"pick_hit", -14, 0.5}},
	/* ticks */ {{"bomb", -4}},
};

// In the order of Landing.
const Look LANDINGS[] = {
	/* none */ {},
	/* slam */ {{"explosion", -10}, {Burst::rock, 14, 1.2f}, {}, 0.1f, 0.18f},
	/* rock */ {{"rock_break", -2}, {Burst::rock, 16, 1}, {}, 0.1f, 0.15f},
	/* pop */ {{"dig", -2}, {Burst::dirt, 16, 1.3f}, {}, 0.1f, 0.12f},
	/* slash */ {{"sword", -2, 0.7}, {Burst::smoke, 10, 0.8f}},
	/* spore */ {{"bubble", -4, 0.6}, {Burst::leaves, 10, 0.8f}},
	/* fire */ {{"explosion", -8, 1.3}, {}, {}, 0.1f, 0.12f},
	/* boom */ {{"explosion", 0}, {Burst::smoke, 30, 1.8f}, {Burst::gold, 12, 1.4f}, 0.1f, 0.4f},
	/* frost */ {{"explosion", -10, 1.6}, {Burst::snow, 20, 1.4f}, {}, 0.1f, 0.2f},
	/* slime */ {{"slime", -2, 0.6}, {Burst::slime, 14, 1.2f}, {}, 0.1f, 0.25f},
};

// How each announces its blow, so that a player knows it with his back turned.
constexpr std::pair<std::string_view, Sound> VOICES[] = {
	{"slime", {"slime", -14, 1.4}}, {"big_slime", {"slime", -6, 0.55}}, {"dust_sprite", {"tick", -8, 1.5}},
	{"bug", {"tick", -8, 0.8}}, {"rock_crab", {"rattle", -12, 1.5}}, {"ghost", {"sparkle", -12, 0.5}},
	{"skeleton", {"rattle", -8, 0.9}}, {"metal_head", {"tool_charge", -10, 0.7}}, {"shadow_brute", {"thud", -3, 0.5}},
	{"spore_cap", {"bubble", -8, 0.8}}, {"ice_golem", {"rock_break", -12, 0.5}}, {"duggy", {"dig", -8, 1.5}},
	{"rune_sentinel", {"sparkle", -8, 0.8}}, {"fire_imp", {"fuse", -8, 1}},
};
// clang-format on

vec3 over(vec2 at, float height = 0) { return {at.x, height, at.y}; }
void hear_sound(Game& game, const Sound& sound) {
	if (!sound.name.empty()) game.sfx(sound.name, sound.volume_db, sound.pitch);
}
// Where there are two puffs, the first stays low at 0.1 and the second takes `height`:
// knight_crashes throws its rock at 0.1 and its sparkles at 2.2. A puff that is alone takes
// `height` itself, as the gold of crab_opens does at 0.8.
void show_look(Game& game, const Look& look, vec2 at) {
	hear_sound(game, look.sound);
	const bool two = look.second.count > 0;
	if (look.first.count > 0)
		game.fx.burst(look.first.kind, over(at, two ? 0.1f : look.height), look.first.count, look.first.power);
	if (two) game.fx.burst(look.second.kind, over(at, look.height), look.second.count, look.second.power);
	if (look.shake > 0) game.shake(look.shake);
}
std::string name_of(const Foe& foe) { return L::t(fmt::format("loot.monsters.{}.name", foe.id())); }
std::string title_of(const Foe& foe) { return L::t(fmt::format("loot.bosses.{}", foe.id())); }
}

void MineBodies::show(const FightEvent& event) {
	// The type that the event holds picks the overload of hear() when this is compiled, so a new
	// kind of event needs a hear() of its own.
	std::visit([this](const auto& one) { hear(one); }, event);
}

// The number of the moment is its row in MOMENTS, and nothing checks it here: the enum and the
// table have to grow together and in the same order. The same goes for Landing and LANDINGS.
void MineBodies::hear(const FightNews::Happened& one) { show_look(game, MOMENTS[size_t(one.what)], one.at); }

// ---- monsters

void MineBodies::hear(const FightNews::Acted& one) {
	// A jump ends here, without a voice. A strike goes on to the voices below.
	if (one.act == FightNews::Acted::jumps) return body(one.foe).motion->play(Gesture::jump);
	if (one.act == FightNews::Acted::strikes) body(one.foe).motion->play(Gesture::attack, one.blow_in);
	// Voices go by model and not by id, so foes that share a model sound alike. A model that is
	// not in the table stays silent.
	for (const auto& [model, voice]: VOICES)
		if (model == one.foe->model()) hear_sound(game, voice);
}

void MineBodies::hear(const FightNews::Hit& one) {
	Body& hit = body(one.foe);
	// The number rises from the upper part of the body: at 0.9 for a creature 1.5 high.
	const vec3 at = over(one.foe->at, 0.6f * hit.creature->height);
	if (one.critical) game.fx.text(at, fmt::format("{}!", one.dmg), "ffd35a", 46);
	else game.fx.text(at, fmt::format("{}", one.dmg), "fff6de", 36);
	game.fx.burst(one.critical ? Burst::gold : Burst::sparkle, at, one.critical ? 12 : 6, 1.1f);
	hit.motion->play(Gesture::hit);
}

void MineBodies::hear(const FightNews::Blocked& one) {
	game.fx.text(over(one.foe->at, 0.6f), "@{mines.blocked}", "c8d0d8", 30);
	game.sfx("pick_hit", -6, 0.7);
}

void MineBodies::hear(const FightNews::Parried& one) {
	game.fx.burst(Burst::sparkle, over(one.at, 0.7f), 8, 0.8f);
	game.fx.text(over(one.at, 0.9f), "@{mines.parry}", "fff2a8", 30);
}

void MineBodies::hear(const FightNews::Died& one) {
	const Foe& foe = *one.foe;
	// Both "slime" and "big_slime" contain the word, so whatever wears either model bursts into
	// slime and not into smoke.
	const bool boss = foe.row->boss, soft = foe.model().find("slime") != std::string_view::npos;
	body(one.foe).creature->visible = true;  // whoever lurked is seen once
	body(one.foe).motion->play(Gesture::die);
	game.fx.burst(soft ? Burst::slime : Burst::smoke, over(foe.at, 0.3f), boss ? 40 : 12, boss ? 2.2f : 1);
	// Whoever is swept away dies at the plain pitch, takes no note of the kill run and does not
	// stop the frame. A boss does take a note, but has no stop here either: BossFell slows the
	// game for it.
	game.sfx("monster_die", -2, one.swept ? 1 : game.ask<Juice>().run_note("kill", 3));
	if (!boss && !one.swept) game.ask<Juice>().hitstop(0.05f);
	for (const Amount& drop: one.loot) game.fx.drop_item(Inventory::make(drop.id, drop.n), over(one.loot_at, 0.3f));
	game.add_xp(Skill::combat, one.xp);
	game.refresh_hud();  // a ring may have healed him
	const std::string family(foe.family());
	// Both goals are told the family and not the id, so all foes of one family count alike for the
	// story.
	game.ask<Story>().on_event(Goal::kill, family);
	game.ask<Story>().on_event(Goal::slay, family);
}

// ---- blows and shots

void MineBodies::hear(const FightNews::Landed& one) {
	show_look(game, LANDINGS[size_t(one.how)], one.at);
	// This comes on top of the shake from the table and grows with the blow: a slam of radius 2
	// adds 0.34 to the row's 0.18.
	if (one.how == Landing::slam) game.shake(0.18f + 0.08f * one.radius);
	if (one.how == Landing::boom) game.flash(0.4f);
	if (one.how != Landing::fire) return;
	// Only fire leaves something standing. The column starts flat, at a fifth of its height, and
	// is kept in `fires` so that burn() can raise it, sink it and take it away.
	Shape& column = game.entities->add<Shape>("Fire", MineEffects::fire_column(), KitMaterial::shared(), false);
	column.position = over(one.at);
	column.scale = vec3(one.radius, 0.2f, one.radius);
	fires.push_back({column, one.radius});
}

void MineBodies::burn(float seconds) {
	for (Fire& fire: fires) {
		fire.age += seconds;
		if (!fire.column) continue;
		// The column rises within 0.12 seconds and sinks over the next 0.45, so it is gone after
		// 0.57. With radius 2 at age 0.345, `up` is 1 and `down` 0.5: it is 1.3 wide and 0.525
		// high.
		const float up = std::min(fire.age / 0.12f, 1.f), down = std::clamp((fire.age - 0.12f) / 0.45f, 0.f, 1.f);
		const float wide = fire.radius * (1 - 0.7f * down);
		fire.column->scale = {wide, (0.2f + 0.8f * up) * (1 - 0.95f * down), wide};
		if (down >= 1) fire.column->remove();
	}
	// Goes by the reference and not by the age, so a column that was removed elsewhere is
	// forgotten too.
	std::erase_if(fires, [](const Fire& fire) { return !fire.column; });
}

void MineBodies::hear(const FightNews::ShotEnded& one) {
	const auto burst = [&](::Burst kind, int count, float power) {
		game.fx.burst(kind, over(one.at, 0.3f), count, power);
	};
	switch (one.kind) {
	case Missile::fire: return burst(Burst::gold, 6, 0.6f);
	case Missile::spore: return burst(Burst::leaves, 6, 0.5f);
	case Missile::ice: return burst(Burst::snow, 6, 0.5f);
	case Missile::slime: return burst(Burst::slime, 6, 0.6f);
	// Bones, rocks and runes end here, in a few splinters.
	default: return burst(Burst::rock, 4, 0.4f);
	}
}

// The floor has changed at that one tile, so no other is asked to be drawn again.
void MineBodies::hear(const FightNews::RockFell& one) { game.refresh_tiles({one.at}); }

void MineBodies::hear(const FightNews::LadderFound& one) {
	// A ladder found in the usual way says nothing here. MinesModule::hear() gets the same event
	// right after this and reveals the ladder itself.
	if (one.cleared) game.ui->toast("@{mines.special.infested_clear}", 3);
}

// ---- the boss

void MineBodies::hear(const FightNews::BossWoke& one) {
	game.ui->show_banner(name_of(*one.foe) + "\n" + title_of(*one.foe));
	game.sfx("thunder", -6, 0.6);
	game.shake(0.5f);
	// Plays on until BossFell puts the map's own music back.
	game.ask<Music>().play("mines_boss", 0.6);
	body(one.foe).motion->play(Gesture::attack, 0.6f);
}

void MineBodies::show_boss() {
	const FoeRef& boss = fight->boss;
	// The bar waits until the boss is awake and is not set again once he is dead. Otherwise it
	// would come back after BossFell has cleared it.
	if (!boss || boss->dead || !fight->boss_awake) return;
	const float left = float(boss->hp) / float(boss->max_hp);
	game.ui->set_boss(name_of(*boss), title_of(*boss), left);
	// Below a quarter of his health the tension starts at 0.55 and climbs towards 0.95 as he nears
	// 0. With 50 of 500 left, `left` is 0.1 and the tension 0.79.
	if (left < 0.25f) game.ask<Juice>().tension("boss", 0.55f + (0.25f - left) * 1.6f);
}

void MineBodies::hear(const FightNews::BossRaged& one) {
	game.ui->toast(one.splits ? "@{mines.boss.split}" : "@{mines.boss.enraged}", 2.5f);
	game.shake(0.4f);
	// A boss that splits gets the toast and the shake only; thunder and flash belong to one that
	// is enraged.
	if (!one.splits) {
		game.sfx("thunder", -6, 0.8);
		game.flash(0.3f);
	}
}

void MineBodies::hear(const FightNews::BossFell& one) {
	// The bar goes first. The ladder and the chest follow when MinesModule::hear() gets this same
	// event.
	game.ui->clear_boss();
	game.ask<Juice>().slow(0.3f, 0.7f);
	game.flash(0.8f);
	game.shake(0.7f);
	game.sfx("achievement");
	game.ask<Music>().play(game.here->def->music, 2.5);
	game.ui->show_banner(L::f("mines.boss.down", name_of(*one.foe)));
}
