#include "stages/fight_stage.h"

#include "maps/maps.h"
#include "stages/mine_floors.h"
#include "world/map_view.h"

constexpr float STEP = 1 / 60.f;

int FightStage::home_of(std::string_view monster) {
	for (int floor = 1; floor <= 120; ++floor) {
		const FloorBand& band = loot::floor_info(floor);
		if (band.boss == monster) return floor;
		for (const Weighted& one: band.monsters)
			if (one.id == monster) return floor;
	}
	return 1;
}

static std::shared_ptr<const MapDef> hall(int floor) {
	const MineZone& zone = loot::zone_of(floor);
	MapDef def = *Sample::mine_floors(false)[size_t(&zone - MINE_ZONES.begin())];
	for (std::string& row: def.rows) row = "#" + std::string(row.size() - 2, 'm') + "#";
	def.rows.front() = def.rows.back() = std::string(size_t(def.width), '#');
	def.mine->floor_num = floor;
	def.mine->hazard = MineHazard::dark;
	def.mine->depth = double(floor - zone.floors.min) / (zone.floors.max - zone.floors.min);
	return std::make_shared<const MapDef>(std::move(def));
}

FightStage::FightStage(int floor, uint64_t seed) {
	state = GameState::new_game({}, 7);
	state->health = state->max_health = 1000000;
	here.emplace(Ctx{*state, "hall", hall(floor), state->map_state("hall"), rng});
	fight.emplace(*here, Rng(seed));
	player.position = {13.5f, 0, 7};
	player.face({-1, 0});
}

FoeRef FightStage::call(std::string_view monster, Tile tile, std::string_view elite) {
	const FoeRef foe = fight->spawn(monster, tile, elite);
	foe->awake = true;
	if (foe->row->boss) fight->boss = foe;
	return foe;
}

void FightStage::dress() {
	MapView& map = view.scene.add<MapView>(here->def);
	map.light(view.values);
	sky.enter(*here->def, Weather::sun, Season::spring);
	sky.apply(1200);
	entities = view.scene.add<Object>("entities");
	bodies.emplace(*this);
	bodies->enter(*fight);
}

void FightStage::pass(float seconds) {
	for (float left = seconds; left > 0.0001f; left -= STEP) {
		const vec3 stands = player.position;
		player.advance(STEP);
		fight->step(STEP, {player.ground(), player.invincible});
		for (const FightEvent& one: fight->take_news()) bodies->show(one);
		bodies->blade.advance(STEP);
		bodies->frame(STEP);
		fx.advance(STEP);
		player.position = stands;
		view.time += STEP;
		time += STEP;
	}
}

void FightStage::aim(vec3 focus, float tiles) {
	sky.follow(focus, player.position);
	Sample::aim(view.camera, focus, tiles);
}
