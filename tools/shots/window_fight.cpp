// A fight deep in the mines.
#include "window.h"

#include "digger.h"
#include "entities/mines/mines.h"
#include "maps/maps.h"
#include "world/creatures/creature.h"
#include "world/mine_effects.h"

namespace {
// Where a cavern goes on behind him, with walls on both sides.
Tile deep_place(Studio<Digger>& one) {
	const MapDef& def = *one.game->here->def;
	const auto open = [&](Tile at) { return !Maps::base_solid(def, at); };
	const auto depth = [&](Tile at) {
		int worth = 0;
		for (int col = -1; col <= 2; ++col)
			for (int row = -1; row <= 1; ++row)
				if (!one.game->walkable(at + Tile{col, row})) return 0;
		for (int row = 0; row <= 8; ++row) {
			for (int col = -2; col <= 2; ++col) worth += open(at + Tile{col, -row}) ? 2 : 0;
			for (const int side: {-5, -4, 4, 5}) worth += open(at + Tile{side, -row}) ? 0 : 1;
		}
		return worth;
	};
	Tile at = one.game->player.tile();
	for (int row = 3; row < def.height - 3; ++row)
		for (int col = 3; col < def.width - 3; ++col)
			if (depth({col, row}) > depth(at)) at = {col, row};
	return at;
}

// Nothing stands before him, and gems behind.
void dig_out(Game& game, Tile at) {
	std::vector<Tile> changed;
	for (int row = -6; row <= 4; ++row)
		for (int col = -5; col <= 6; ++col)
			game.here->extra->erase(at + Tile{col, row}), changed.push_back(at + Tile{col, row});
	constexpr const char *VIOLET = "b267e0", *TEAL = "5ad0c0", *RED = "e2505a", *GOLD = "f0b840", *BLUE = "5a8cf0";
	const std::pair<Tile, const char*> gems[] = {{{-2, -2}, VIOLET}, {{0, -2}, TEAL}, {{1, -3}, RED}, {{2, -2}, GOLD},
		{{3, -2}, TEAL}, {{4, -1}, VIOLET}, {{-1, -3}, BLUE}, {{3, -4}, BLUE}, {{-3, -3}, RED}, {{0, -5}, GOLD},
		{{4, -3}, RED}, {{-2, -4}, TEAL}, {{2, -5}, VIOLET}};
	for (const auto& [off, colour]: gems) {
		if (Maps::base_solid(*game.here->def, at + off)) continue;
		Rock gem{.k = "gem_node"};
		gem.params.c = colour;
		game.here->extra->set(at + off, gem);
	}
	game.refresh_tiles(changed);
}

struct Attacker {
	const char* id;
	vec2 away;
	float yaw;
	FoeRef foe = {};
};
void call(MineFight& fight, std::vector<Attacker>& all, Tile at) {
	for (const FoeRef& other: fight.foes) other->unseen = true;
	for (Attacker& one: all) {
		one.foe = fight.spawn(one.id, at + Tile{0, -2});
		one.foe->awake = true, one.foe->lies = false, one.foe->hurt = 9;  // and waits
		one.foe->hp = one.foe->max_hp = 900;
	}
}

// What only the game needs goes: numbers, bars, the white of a blow.
void freeze(Game& game) {
	game.fx.position += vec3(0.32f, 0.72f, -0.25f);  // the sparks, to where the blade meets the slime
	for (Object* const sign: {game.fx.find("Text"), game.entities->find("HpBar")})
		if (sign) sign->visible = false;
	for (const auto& thing: game.entities->children()) {
		if (dynamic_cast<Mark*>(thing.get())) thing->visible = false;
		if (auto* const creature = dynamic_cast<Creature*>(thing.get())) {
			creature->set_flash(0);
			if (creature->kind.id != "slime") continue;
			creature->position += vec3(0.2f, 0.3f, -0.7f);     // it jumped into the blade
			creature->joint(Limb::eyes)->scale = vec3(1.25f);  // it did not expect that
			creature->joint(Limb::jaw)->scale = {1.2f, 3, 1};
		}
	}
	CharacterRig& body = game.player.character();
	body.visible = true, body.set_flash(0);  // whoever cannot be hurt flickers
	body.show(Face::fierce);
	body.joint(Joint::head).rotation.y -= 0.35f;  // so that we see it
}
}

// All come at him; one of them has just been hit.
Picture Moments::mine_fight(const Wanted& wanted) {
	Studio<Digger> one(Hands::keys, wanted.size);
	one.game->continue_game(Digger::outfit());
	one.wait(), one.play.seconds(1);
	one.enter("mine_12", {12, 8});
	const Tile at = deep_place(one);
	dig_out(*one.game, at);
	one.game->player.position = middle(at), one.game->player.face({0, 1});
	const vec2 here = one.game->player.ground();
	std::vector<Attacker> all = {{"slime", {1.0f, 0.8f}, 0.12f}, {"bat", {-1.2f, -0.3f}, 0.7f},
		{"rock_crab", {2.2f, 0.25f}, -0.25f}, {"bug", {-1.1f, -2.2f}, 0.5f}};
	for (Module* each: one.game->modules)
		if (auto* found = dynamic_cast<MinesModule*>(each)) call(*found->now(), all, at);
	const auto place_all = [&] {
		for (const Attacker& each: all) each.foe->at = here + each.away, each.foe->yaw = each.yaw;
	};
	one.state().inventory[1] = Stack{"silver_saber"};
	one.take("silver_saber");
	one.aim(at, 5);
	one.game->player.invincible = 9;
	for (int i = 0; i < 40; ++i) place_all(), one.play.frames();  // until they are all awake
	place_all();
	one.game->ask<Mines>().swing({"silver_saber"});
	one.look(vec3(here.x + 1.25f, 0.82f, here.y), wanted.number("tiles", 2.8f), wanted.number("down", 27),
		wanted.number("around", 14));
	one.eye->near = 4.1f;  // rock that stands before them
	one.finish = [&] { freeze(*one.game); };
	return one.see(wanted.number("after", 0.15f));
}
