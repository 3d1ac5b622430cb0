// A fight deep in the mines.
#include "window.h"

#include "digger.h"
#include "entities/mines/mines.h"
#include "maps/maps.h"
#include "rules/mines/floor.h"
#include "world/creatures/creature.h"
#include "world/mine_effects.h"

namespace {
// By the shining lake, below the fungi: ways lead on behind it, and rock frames what is near.
constexpr std::string_view CAVERN[] = {"##############################", "##############################",
	"#############mmm##############", "########~~~~~mmm###~~~~#######", "#######~~~~~~mm~~~~~~~~~######",
	"######~~~~~~~~~~~~~~~~~~~#####", "######~~~~~~~~~~~~~~~~~~m#####", "######m~~~##~~~~~~~~~~~mm#####",
	"#######m~~~~~~~~~~~~~~mm######", "#######mmm~~~~~~~~~~~mmm######", "########mmmm~~~~~~~mmmm#######",
	"########mmmmmmmmmmmmmmm#######", "########mmmmmmmmmmmmmm########", "########mmmmmmmmmmmmmm########",
	"########mmmmmmmmmmmmmmm#######", "########mmmmmmmmmmmmmmm#######", "########mmmmmmmmmmmmmmm#######",
	"############mmmmmmm###########", "############mmmmmm############", "############mmmmmm############",
	"############mmmmmm############", "##############################"};
constexpr Tile PLACE = {14, 14};

MapDef cavern(int floor, const MapContext& context) {
	MapDef def = MineGen::build(floor, context);
	def.rows.assign(std::begin(CAVERN), std::end(CAVERN));
	def.width = int(def.rows[0].size()), def.height = int(def.rows.size()), def.entry = PLACE;
	def.props.clear(), def.spots.clear();
	MineFloor& all = *def.mine;
	all.objects.clear(), all.monsters.clear(), all.vents.clear(), all.traps.clear(), all.ladder_at = {};
	struct Grown {
		const char* id;
		Tile at;
		double size;
	};
	for (const Grown& one: {Grown{"glow_shroom", {8, 11}, 1.5}, {"mine_mushroom", {9, 10}, 1.2},
			 {"glow_shroom", {8, 13}, 0.9}, {"mine_mushroom", {21, 11}, 1.6}, {"glow_shroom", {20, 10}, 1.2},
			 {"glow_shroom", {22, 9}, 1.5}, {"mine_mushroom", {13, 3}, 1.4}, {"glow_shroom", {15, 2}, 1.4}}) {
		def.props.push_back({.id = one.id, .tile = one.at, .yaw = one.at.col * 1.3, .s = one.size});
		def.rows[size_t(one.at.row)][size_t(one.at.col)] = 'x';
	}
	def.index();
	return def;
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
			if (!creature->kind.id.starts_with("slime")) continue;
			creature->position += vec3(0.2f, 0.3f, -0.7f);     // it jumped into the blade
			creature->joint(Limb::eyes)->scale = vec3(1.25f);  // it did not expect that
			creature->joint(Limb::jaw)->scale = {1.2f, 3, 1};
		}
	}
	CharacterRig& body = game.player.character();
	body.visible = true, body.set_flash(0);  // whoever cannot be hurt flickers
	body.show(Face::glad);
	body.joint(Joint::head).rotation.y -= 0.35f;  // so that we see it
}
}

// All come at him; one of them has just been hit.
Picture Moments::mine_fight(const Wanted& wanted) {
	Studio<Digger> one(Hands::keys, wanted.size);
	one.game->continue_game(Digger::outfit());
	Maps::set_mine_generator(cavern), Maps::clear_cache();
	one.wait(), one.play.seconds(1);
	one.enter("mine_33", PLACE);
	const Tile at = PLACE;
	one.game->here->extra->set(at + Tile{-2, 0}, Placed{.id = "torch"}), one.game->refresh_tiles({at + Tile{-2, 0}});
	one.game->set_lamp(at + Tile{-2, 0}, 4.6f, 1.7f, 0);
	one.game->player.position = middle(at), one.game->player.face({0, 1});
	const vec2 here = one.game->player.ground();
	std::vector<Attacker> all = {{"slime_yellow", {1.0f, 0.8f}, 0.12f}, {"bat", {-2.2f, -1.3f}, 0.7f},
		{"rock_crab", {3.1f, 0.5f}, -0.45f}, {"spore_cap", {2.6f, -1.1f}, -0.4f}};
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
	one.look(vec3(here.x + 1.2f, 0.9f, here.y - 0.4f), wanted.number("tiles", 5.8f), wanted.number("down", 28),
		wanted.number("around", 14));
	one.eye->near = 2;  // rock that stands before them
	one.finish = [&] {
		freeze(*one.game);
		for (const char* window: {"reveal_at", "reveal_target"}) one.game->view.values.set(window, vec4(0));
	};
	return one.see(wanted.number("after", 0.3f));
}
