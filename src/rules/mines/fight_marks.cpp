// Announced blows, shots, and what they leave on the ground.
#include "data/mines.h"
#include "maps/maps.h"
#include "rules/farm/farm_rules.h"
#include "rules/mines/fight.h"

// ---- marks

std::shared_ptr<Strike> MineFight::lay(Strike strike) {
	strike.lasts = std::max(0.05f, strike.lasts);
	strikes.push_back(std::make_shared<Strike>(std::move(strike)));
	return strikes.back();
}

bool MineFight::has_mark(const Foe& foe) const {
	return std::any_of(
		strikes.begin(), strikes.end(), [&](const auto& strike) { return strike->by.get() == &foe && !strike->over; });
}

void MineFight::fill(Strike& strike, float seconds) {
	if (strike.over) return;
	if (strike.follows) {
		strike.at = strike.by->at;
		if (strike.by->dead) strike.over = true;
	}
	strike.time += seconds;
	if (strike.over || strike.time < strike.lasts) return;
	strike.over = true;
	land(strike);
}

static bool covers(const Strike& strike, vec2 point) {
	const vec2 way = point - strike.at;
	const float distance = glm::length(way);
	if (distance > strike.radius + 0.2f) return false;
	if (strike.half_angle >= 3.1f || distance <= 0.3f) return true;
	return std::acos(std::clamp(glm::dot(way / distance, strike.way), -1.f, 1.f)) <= strike.half_angle + 0.15f;
}

void MineFight::land(const Strike& strike) {
	if (strike.how == Landing::none) return;
	tell(FightNews::Landed{strike.how, strike.at, strike.radius});
	if (strike.dmg > 0 && covers(strike, player.at)) hurt_player(strike.dmg, strike.at, strike.knock);
	const float size = strike.radius;
	switch (strike.leaves) {
	case Leaves::nothing: return;
	case Leaves::ice: return spread({strike.at, 0.9f * size, 6, Leaves::ice});
	case Leaves::lava: return spread({strike.at, 0.8f * size, 4, Leaves::lava, std::max(3, strike.dmg * 3 / 10)});
	case Leaves::cloud: return spread({strike.at, size, 3.2f, Leaves::cloud, std::max(2, strike.dmg * 35 / 100)});
	case Leaves::rock: return leave_rock(strike.at);
	}
}

// Nobody is walled in: neither the player nor a monster.
void MineFight::leave_rock(vec2 point) {
	const Tile tile = tile_at(point);
	const auto stands_there = [&](const FoeRef& foe) { return !foe->dead && tile_at(foe->at) == tile; };
	if (!open(tile) || FarmRules::obj_at(here, tile) || tile_at(player.at) == tile) return;
	if (std::any_of(foes.begin(), foes.end(), stands_there)) return;
	const FloorBand& band = loot::floor_info(floor.floor_num);
	Rock rock;
	if (band.rocks.size() > 0) rock.k = chance.pick(band.rocks);
	rock.hp = 1 + floor.floor_num / 40;
	rock.drops = {{"stone", 1}};
	rock.xp[Skill::mining] = 1;
	here.extra->set(tile, std::move(rock));
	ways_to.reset();
	tell(FightNews::RockFell{tile});
}

// ---- shots

void MineFight::shoot(Projectile shot) { shots.push_back(std::make_shared<Projectile>(shot)); }

void MineFight::fly(Projectile& shot, float seconds) {
	if (shot.over) return;
	shot.life -= seconds;
	if (shot.homes > 0) {
		const vec2 wanted = player.at - shot.at;
		const float turn =
			std::remainder(std::atan2(wanted.y, wanted.x) - std::atan2(shot.velocity.y, shot.velocity.x), FULL_TURN);
		shot.velocity = turned(shot.velocity, std::clamp(turn, -shot.homes * seconds, shot.homes * seconds));
	}
	shot.at += shot.velocity * seconds;
	if (glm::distance(shot.at, player.at) < 0.45f) {
		if (player.invincible > 0) return;  // he rolls through
		hurt_player(shot.dmg, shot.at);
		end(shot);
	} else if (shot.life <= 0 || (!shot.pierces && !open(shot.at))) end(shot);
}

// What it leaves lies a little before the wall that it hit.
void MineFight::end(Projectile& shot) {
	shot.over = true;
	tell(FightNews::ShotEnded{shot.kind, shot.at});
	const float speed = glm::length(shot.velocity);
	const vec2 at = shot.at - (speed > 0 ? shot.velocity / speed * 0.3f : vec2(0));
	const int share = shot.dmg * 3 / 10;
	if (shot.leaves == Leaves::lava) spread({at, 0.6f, 2.5f, Leaves::lava, std::max(3, share)});
	if (shot.leaves == Leaves::ice) spread({at, 0.8f, 5, Leaves::ice});
	if (shot.leaves == Leaves::cloud) spread({at, 1, 2.5f, Leaves::cloud, std::max(2, share)});
}

// ---- patches

void MineFight::spread(GroundPatch patch) {
	if (patch.kind != Leaves::cloud && !open(patch.at)) return;
	patch.lasts = patch.life;
	if (patch.kind == Leaves::cloud) tell(Moment::gas_spreads, patch.at);
	patches.push_back(std::make_shared<GroundPatch>(patch));
}

void MineFight::last(GroundPatch& patch, float seconds) {
	patch.life -= seconds;
	if (glm::distance(player.at, patch.at) < patch.radius) {
		if (patch.kind == Leaves::ice) slips = true;
		if (patch.dmg > 0 && (patch.tick -= seconds) <= 0) {
			patch.tick = 0.5f;
			if (player.invincible <= 0) hurt_player(patch.dmg, patch.at, 0, false);
		}
	}
	if (patch.life <= 0) patch.over = true;
}
