/*
 * Gives the foes and dangers of a MineFight their visible form. enter() takes up a fight, frame()
 * copies its state onto creatures, pools and bars, and leave() forgets everything. The fight
 * decides where a foe is and whether it lives; a body only follows, and outlasts its foe until the
 * dying motion is over. The fight is held by a bare pointer, so it has to live until leave() or
 * the next enter().
 */
#include "entities/mines/bodies.h"

#include "api/juice.h"
#include "data/l10n.h"
#include "engine/drawing/mesh_kit.h"
#include "engine/text/sign.h"

MineBodies::MineBodies(Game& whole)
	: game(whole),
	  contact(game.player.contact.listen([this](const Player::Done& done) { cut(done); })) {}

void MineBodies::enter(MineFight& which) {
	leave();
	fight = &which;
	set_up_hazards();
	for (const FoeRef& foe: fight->foes) body(foe);
	frame(0);
}

// What was seen went with its map.
void MineBodies::leave() {
	// Only a fight sets these, so leaving twice, or before the first enter(), changes nothing for
	// the player.
	if (fight) {
		game.ui->clear_boss();
		game.player.slippery = false;
	}
	fight = nullptr;
	bodies.clear();
	marks.clear();
	shots.clear();
	patches.clear();
	vents.clear();
	spikes.clear();
	fires.clear();
}

void MineBodies::frame(float seconds) {
	if (!fight) return;
	// Foes that joined since the last frame get their bodies here. Finished ones are erased only
	// after the loop over bodies, as move() just marks them.
	for (const FoeRef& foe: fight->foes) body(foe);
	for (const auto& one: bodies) move(*one, seconds);
	std::erase_if(bodies, [](const auto& one) { return one->gone; });
	show_strikes();
	show_shots(seconds);
	show_patches(seconds);
	show_vents();
	show_traps(seconds);
	burn(seconds);
	show_boss();
	game.player.slippery = fight->on_ice();
	const bool collapse = game.here->def->mine->special == MineSpecial::collapse;
	// Two seconds with flashes and two without, by the fight's clock.
	if (collapse && fight->collapses_in <= 0 && int(fight->clock / 2) % 2 == 0) game.flash(0.05f);  // it flickers
	const float health = float(game.state->health) / float(std::max<int64_t>(1, game.state->max_health));
	// Starts at 0.45 just below 30% health and reaches 0.81 at 10%. It is told anew in each frame,
	// because a tension soon runs out.
	if (health < 0.3f) game.ask<Juice>().tension("health", 0.45f + (0.3f - health) * 1.8f);
}

// ---- monsters

static ModelParams look_of(const Foe& foe) {
	ModelParams look;
	look.c = foe.row->colour;
	look.kind = foe.row->kind;
	look.scale = foe.row->scale;
	return look;
}

MineBodies::Body& MineBodies::body(const FoeRef& foe) {
	for (const auto& one: bodies)
		if (one->foe == foe) return *one;
	// Each body is held by its own pointer, so the reference handed out stays good when the list
	// grows.
	Body& made = *bodies.emplace_back(std::make_unique<Body>());
	made.foe = foe;
	made.creature = game.entities->add<Creature>(foe->model(), look_of(*foe));
	made.motion = made.creature->add<CreatureMotion>(*made.creature);
	made.motion->set_loop(foe->lies ? CreatureLoop::sleep : CreatureLoop::idle);
	dress(made);
	move(made, 0);
	// One second of motion is played in advance, so a foe that lies is already at rest when it is
	// first seen.
	for (int i = 0; i < 10 && foe->lies; ++i) made.motion->advance(0.1f);
	return made;
}

static void crown(Creature& boss) {
	// Each place is fitted to one kind's shape. A boss of a kind not named here gets nothing to
	// wear.
	const auto wear = [&](ModelRef what, Limb limb, vec3 at) { boss.hang(std::move(what), limb, at); };
	if (boss.kind.id == "skeleton") {
		wear(MineEffects::knight_helm(), Limb::head, {});
		wear(MineEffects::knight_sword(), Limb::right_arm, {});
	} else if (boss.kind.id == "duggy") wear(MineEffects::crown(), Limb::head, {0, 0.8f, 0.05f});
	else if (boss.kind.id == "bat") wear(MineEffects::crown(), Limb::body, {0, 1.15f, 0});
	else if (boss.kind.id == "rock_crab") wear(MineEffects::crown(), Limb::cap, {0, 0.5f, -0.03f});
	else if (boss.kind.id == "spore_cap") wear(MineEffects::crown(), Limb::cap, {0, 0.74f, 0});
}

void MineBodies::dress(Body& one) {
	if (one.foe->row->boss) crown(*one.creature);
	// The pool stands for a foe that is unseen when its body is made; one that hides only later
	// gets none.
	if (one.foe->unseen) {
		one.pool = game.entities->add<Shape>("Pool", MineEffects::shadow_pool(), KitMaterial::shared(), false);
		one.pool->visible = false;
	}
	if (one.foe->elite.empty()) return;
	const Colour colour(ELITES[one.foe->elite].colour);
	Shape& aura = one.creature->add<Shape>("Aura", MineEffects::aura(colour), KitMaterial::shared(), false);
	// The floor of 0.45 gives even the smallest elite an aura with a reach of 0.72.
	const float reach = 1.6f * std::max(0.45f, one.creature->radius);
	aura.scale = {reach, 1, reach};
	const std::string name = L::f("mines.elite_label", L::t(fmt::format("loot.elites.{}", one.foe->elite)),
		L::t(fmt::format("loot.monsters.{}.name", one.foe->id())));
	TextSign& label = one.creature->add<TextSign>(
		"Label", name, TextStyle{.size = 26, .across = 0.5f}, Ink{colour.lightened(0.35f), "1a1410", 3});
	label.position.y = one.creature->height + 0.55f;
	label.faces_camera = label.over_all = true;
}

// Flyers hover by themselves; the rules count from there.
static float raised(const Foe& foe) { return foe.flies() && !foe.row->boss ? foe.height - 0.9f : foe.height; }

void MineBodies::move(Body& one, float seconds) {
	const Foe& foe = *one.foe;
	// Either the creature is already gone or its dying motion has ended. The pool is an entity of
	// its own and has to be removed separately.
	if (!one.creature || one.motion->is_dead()) {
		if (one.creature) one.creature->remove();
		if (one.pool) one.pool->remove();
		one.gone = true;
		return;
	}
	Creature& body = *one.creature;
	// A dead foe no longer steers its body, which stays where it fell while the motion below plays
	// on.
	if (!foe.dead) {
		body.visible = !foe.unseen;
		body.position = {foe.at.x, 0, foe.at.y};
		body.rotation.y = foe.yaw;
		// At a squash of 1 the body is 1.16 times as wide and 0.76 times as high; swell then
		// enlarges all of it.
		body.scale =
			foe.size * vec3(1 + 0.16f * foe.squash, 1 - 0.24f * foe.squash, 1 + 0.16f * foe.squash) * (1 + foe.swell);
		body.raise(raised(foe));
		const bool digs = body.kind.family == CreatureFamily::burrower;
		const CreatureLoop loop = foe.lies ? CreatureLoop::sleep : CreatureLoop::idle;
		// A lying foe stands still, except a burrower, which travels while it lies.
		one.motion->set_velocity(foe.lies && !digs ? vec2(0) : foe.step);
		if (one.motion->loop() != loop) one.motion->set_loop(loop);
		if (digs && foe.lies) throw_up_earth(one, seconds);
	}
	if (one.pool) {
		one.pool->visible = foe.unseen && foe.awake && !foe.dead;
		one.pool->position = {foe.pool.x, 0, foe.pool.y};
		one.pool->rotation.y += 2 * seconds;
	}
	show_bar(one);
	one.motion->advance(seconds);
	// After advance(), because the shell is lowered from the place where the motion has left it.
	if (foe.row->ai == MonsterAi::boss_crab) shut_shell(one, seconds);
}

// While the blade rings on it, all that is soft lies under its shell.
void MineBodies::shut_shell(Body& one, float seconds) {
	constexpr float DOWN = 0.13f;  // tiles, at scale 1
	const float wanted = one.foe->lies ? 1 : 0;
	// Goes 9 * seconds of the remaining way, 15% in a frame of 1/60 s. The limit of 1 keeps a long
	// frame from overshooting.
	one.shut += (wanted - one.shut) * std::min(1.f, 9 * seconds);
	if (Object* const shell = one.creature->joint(Limb::cap)) shell->position.y -= DOWN * one.shut;
}

void MineBodies::throw_up_earth(Body& one, float seconds) {
	// The countdown runs only while the foe is awake, since the test before it ends the line
	// early.
	if (!one.foe->awake || (one.digs -= seconds) > 0) return;
	const bool king = one.foe->row->boss;
	// The next burst follows after 1/12 to 1/4 s, for a boss after 0.05 to 0.15 s.
	one.digs = float(chance.real(0.5, 1.5)) / (king ? 10.f : 6.f);
	game.fx.burst(Burst::dirt, one.creature->position, king ? 3 : 2, king ? 0.6f : 0.4f);
}

// ---- health bars

static MaterialRef paint(int order) {
	auto made = std::make_shared<Material>("sprite", Blend::over, order);
	// Without the depth test the world does not cover the bars, and order alone puts the fill
	// above its ground.
	made->depth_test = false;
	made->both_sides = true;
	return made;
}

static ModelRef strip() {  // from its left end, so that it shrinks to there
	static const ModelRef made = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({0, -0.5f, 0}, {1, -0.5f, 0}, {1, 0.5f, 0}, {0, 0.5f, 0}, {});
	});
	return made;
}

static Shape& add_strip(Object& to, vec2 size, Colour colour, const MaterialRef& material) {
	Shape& made = to.add<Shape>("Strip", strip(), material, false);
	// The strip begins at its own x 0, so half of its width to the left centres it.
	made.position.x = -size.x / 2;
	made.scale = {size, 1};
	made.own = vec4(colour.r, colour.g, colour.b, 1);
	made.faces_camera = true;
	return made;
}

void MineBodies::show_bar(Body& one) {
	static const MaterialRef below = paint(2), above = paint(3);
	const Foe& foe = *one.foe;
	const bool wanted = !foe.row->boss && !foe.dead && foe.shown > 0 && !foe.hidden;
	if (one.bar) one.bar->visible = wanted;
	if (!wanted) {
		// Removed at death, while the body is still there; in other cases it is only hidden, to be
		// used again.
		if (foe.dead && one.bar) one.bar->remove();
		return;
	}
	if (!one.bar) {
		one.bar = game.entities->add("HpBar");
		add_strip(*one.bar, {0.76f, 0.12f}, "2a1e18", below);
		one.fill = &add_strip(*one.bar, {0.7f, 0.07f}, "ff6a5a", above);
	}
	one.bar->position = one.creature->position + vec3(0, one.creature->height * foe.size + 0.25f, 0);
	// Half health gives 0.35 of the full 0.7. The lower limit keeps the width above 0 when hp is 0
	// or less.
	one.fill->scale.x = 0.7f * std::clamp(float(foe.hp) / float(foe.max_hp), 0.001f, 1.f);
}
