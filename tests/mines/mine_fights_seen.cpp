#include "stages/fight_stage.h"

#include "must.h"
#include "rules/mines/faint.h"

TEST_CASE("a blow is seen, heard and felt in one frame") {
	FightStage stage(1);
	std::string heard;
	stage.heard = [&](std::string_view sound) { heard += std::string(sound) + " "; };
	const FoeRef bones = stage.call("skeleton", {12, 6});
	stage.dress();
	MUST(stage.bodies->swing({"rusty_sword"}));
	const Creature* const body = static_cast<Creature*>(stage.entities->find("skeleton"));
	MUST(body);
	for (int i = 0; i < 60 && bones->hp == bones->max_hp; ++i) {
		CHECK(body->avatar.own.a == 0);
		stage.pass(1 / 60.f);
	}
	CHECK(bones->hp < bones->max_hp);
	CHECK(body->avatar.own.a > 0.5f);
	CHECK(heard.find("monster_hit") != std::string::npos);
	CHECK(stage.entities->find("HpBar"));
}

TEST_CASE("of a monster, its marks and shots nothing stays behind") {
	FightStage stage(61);
	stage.dress();
	const size_t empty = stage.entities->children().size();
	for (const char* id: {"skeleton", "spore_cap", "shadow_stalker", "fire_imp", "slime_purple"})
		stage.call(id, {9, 5});
	stage.pass(8);
	CHECK(stage.entities->children().size() > empty + 5);
	while (!stage.fight->foes.empty()) stage.fight->damage(stage.fight->foes.back(), 1000000);
	stage.pass(8);
	Object::end_frame();
	CHECK(stage.entities->children().size() == empty);
}

TEST_CASE("a faint takes no tool, no weapon and nothing that exists once") {
	for (uint64_t seed = 1; seed < 30; ++seed) {
		GameState state = GameState::new_game({}, 7);
		state.inventory = Slots(GameState::SLOTS);
		state.backpack = 4;
		state.inventory[0] = Stack{"hoe"};
		state.inventory[1] = Stack{"rusty_sword"};
		state.inventory[2] = Stack{"stardrop"};
		state.inventory[3] = Stack{"stone", 9};
		state.money = 80000;
		state.health = -4;
		Rng rng(seed);
		for (const ItemCount& gone: MineFaint::pay(state, rng)) CHECK(gone.id == "stone");
		CHECK(state.money == 75000);
		CHECK(state.health == 1);
		for (size_t kept = 0; kept < 3; ++kept) CHECK(state.inventory[kept]);
	}
}
