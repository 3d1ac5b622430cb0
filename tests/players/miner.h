#pragma once
// Somebody who fights as people do: walks, swings, rolls, sees a mark after a moment, and leaves only some of them in time.
//
//   Miner one(pit.here, pit.fight, "pirate_sword");
//   while (one.alive() && !pit.fight.foes.empty()) one.play();
//   one.lost;                                                // health
#include "base/paths.h"
#include "data/db.h"
#include "rules/mines/fight.h"
#include "world/player.h"

#include <map>

class Miner {
public:
	Miner(const Ctx& ctx, MineFight& whole, std::string_view sword, uint64_t seed = 1)
		: here(ctx),
		  fight(whole),
		  weapon(DB::item(sword)),
		  chance(seed) {}

	virtual ~Miner() = default;

	double heeds = 0.5;  // the share of marks that he leaves in time
	double sees_after = 0.2;
	int meals = 0;  // left, of 60 health; eats when low
	vec2 at{12.5f, 10.5f};
	int64_t lost = 0, eaten = 0;
	bool fell = false;
	double time = 0;
	std::function<void(const FightEvent&)> hears = [](const FightEvent&) {};

	bool alive() const { return !fell; }

	void play(float seconds = 1 / 60.f) {
		time += seconds;
		act(seconds);
		pass(seconds);
		invincible = std::max(0.f, invincible - seconds);
		if (meals > 0 && here.state.health < 55 && !fell && eats <= 0 && swing <= 0 && !in_danger(at)) {
			eats = 0.55f;
			--meals;
			++eaten;
		}
	}

protected:
	virtual void pass(float seconds) {
		fight.step(seconds, {at, invincible});
		for (const FightEvent& one: fight.take_news()) {
			if (const auto* hurt = std::get_if<FightNews::PlayerHurt>(&one)) suffer(*hurt);
			if (std::holds_alternative<FightNews::PlayerFainted>(one)) fell = true;
			hears(one);
		}
	}

	float invincible = 0;

private:
	void suffer(const FightNews::PlayerHurt& hurt) {
		lost += hurt.dmg;
		if (!hurt.flinches) return;
		invincible = 1;
		push = way_to(hurt.from, at) * 6.f * hurt.knock;
	}

	void go(vec2 way) {
		const vec2 x = at + vec2(way.x, 0), y = at + vec2(0, way.y);
		if (fight.open(x)) at.x = x.x;
		if (fight.open(vec2(at.x, y.y))) at.y = y.y;
	}

	void act(float seconds) {
		rest = std::max(0.f, rest - seconds);
		if (const float speed = glm::length(push); speed > 0.01f) {
			go(push * seconds);
			push *= std::max(0.f, speed - 30 * seconds) / speed;
		}
		if (rolling > 0) {
			rolling -= seconds;
			const float done = 1 - std::max(0.f, rolling) / Player::ROLL_TIME;
			return go(roll_way * (Player::ROLL_SPEED * (1 - 0.55f * done * done) * seconds));
		}
		if (eats > 0 && (eats -= seconds) <= 0)
			here.state.health = std::min(here.state.max_health, here.state.health + 60);
		if (eats > 0) return;
		if (flee(seconds)) return;
		if (swing > 0) return strike(seconds);
		attack(seconds);
	}

	// ---- marks
	struct Seen {
		double since = 0;
		bool heeded = false;
		std::shared_ptr<Strike> mark;
		double over = -1;
	};
	static bool covers(const Strike& mark, vec2 point) {
		const float margin = 0.4f;
		if (mark.width > 0) {
			const vec2 way = mark.to - mark.at;
			const float length = glm::length(way), along = glm::dot(point - mark.at, way / length);
			return along > -margin && along < length + 1 &&
				   glm::length(point - mark.at - way / length * along) < mark.width / 2 + 0.3f;
		}
		if (mark.dmg == 0 && mark.leaves == Leaves::nothing) return false;
		const vec2 way = point - mark.at;
		const float distance = glm::length(way);
		if (distance > mark.radius + margin) return false;
		if (mark.half_angle > 3 || distance < 0.5f) return true;
		return std::acos(std::clamp(glm::dot(way / distance, mark.way), -1.f, 1.f)) < mark.half_angle + 0.35f;
	}
	bool minds(const GroundPatch& patch) const {  // the same as long as it lies there
		return Rng(uint64_t(patch.at.x * 1000 + patch.at.y)).real() < heeds;
	}
	bool in_danger(vec2 point) const {
		for (const auto& [mark, seen]: known)
			if (seen.heeded && time - seen.since >= sees_after && covers(*seen.mark, point)) return true;
		for (const auto& patch: fight.patches)
			if (patch->dmg > 0 && patch->lasts - patch->life > sees_after && patch->life > 0.2f && minds(*patch) &&
				glm::distance(patch->at, point) < patch->radius + 0.1f)
				return true;
		return false;
	}

	bool flee(float seconds) {
		for (const auto& mark: fight.strikes)
			if (!known.contains(mark.get())) known[mark.get()] = {time, chance.chance(heeds), mark};
		for (auto& [mark, seen]: known)
			if (mark->over && seen.over < 0) seen.over = time;
		std::erase_if(known, [&](const auto& each) {
			const Seen& seen = each.second;
			return seen.over >= 0 && time - seen.over > (seen.mark->width > 0 ? 0.6 : 0.0);
		});
		if (!in_danger(at)) return false;
		vec2 best{0};
		float least = 9;
		for (int i = 0; i < 16; ++i) {
			const vec2 way = unit(FULL_TURN * float(i) / 16);
			float far = 0;
			while (far < 5 && fight.open(at + way * far) && in_danger(at + way * far)) far += 0.25f;
			if (far < least && fight.open(at + way * far)) {
				least = far;
				best = way;
			}
		}
		if (best == vec2(0)) return false;
		float left = 9;
		for (const auto& [mark, seen]: known)
			if (seen.heeded && !seen.mark->over && covers(*seen.mark, at))
				left = std::min(left, mark->lasts - mark->time);
		if (swing > 0 && left > 0.25f && least / Player::BASE_SPEED < left - 0.2f) return false;  // the blow first
		if (least / Player::BASE_SPEED > left - 0.05f && rest <= 0) {
			swing = 0;
			rolling = Player::ROLL_TIME;
			rest = Player::ROLL_TIME + Player::ROLL_REST;
			roll_way = best;
			invincible = std::max(invincible, Player::ROLL_TIME + 0.04f);
			return true;
		}
		if (swing > 0) return false;
		go(best * (Player::BASE_SPEED * seconds));
		return true;
	}

	// ---- the blade
	void strike(float seconds) {
		const float speed = 1 + 0.15f * float(weapon.speed), before = swing;
		swing -= seconds * speed;
		if (before > 0.28f && swing <= 0.28f) fight.cut(weapon, aim);
	}
	void attack(float seconds) {
		const FoeRef* target = nullptr;
		float nearest = 1e9f;
		for (const FoeRef& foe: fight.foes) {
			const float distance = glm::distance(foe->at, at) - (foe == fight.boss ? 4.f : 0.f);  // he comes first
			if (!foe->hidden && distance < nearest) {
				nearest = distance;
				target = &foe;
			}
		}
		if (target) nearest = glm::distance((*target)->at, at);
		bool shot = false;
		for (const auto& each: fight.shots) shot |= glm::distance(each->at, at) < 1.6f && chance.chance(0.1);
		if (!target && !shot) {  // he looks for a boss that hides
			const bool far = fight.boss && glm::distance(fight.boss->at, at) > 5;
			if (far) go(way_around(fight.boss->at) * (Player::BASE_SPEED * seconds));
			return;
		}
		vec2 way = target ? way_to(at, (*target)->at) : vec2(0, 1);
		const float reach = target ? 1.5f + 0.6f * (*target)->reach() : 0;
		if (shot || nearest < reach) {
			aim = way;
			swing = 0.42f;
			return;
		}
		way = way_around((*target)->at);
		const vec2 step = way * (Player::BASE_SPEED * seconds);
		if (!in_danger(at + step * 8.f)) go(step);
	}

	// Straight where nothing stands between, or else from tile to tile.
	vec2 way_around(vec2 goal) {
		const int parts = int(glm::distance(at, goal) * 4) + 1;
		int clear = 0;
		while (clear < parts && fight.open(at + (goal - at) * (float(clear) / float(parts)))) ++clear;
		if (clear == parts) return way_to(at, goal);
		PathGrid land(here.def->width, here.def->height, PathGrid::Steps::four);
		for (int row = 0; row < here.def->height; ++row)
			for (int col = 0; col < here.def->width; ++col) land.set_solid({col, row}, !fight.open(Tile{col, row}));
		const std::vector<Tile> path = land.path(tile_at(at), tile_at(goal), true);
		if (path.size() < 2) return way_to(at, goal);
		const bool in_the_middle = glm::distance(at, middle_on_map(path[0])) < 0.2f || on_path == path[1];
		on_path = in_the_middle ? path[1] : path[0];
		return way_to(at, middle_on_map(on_path));
	}

	Ctx here;
	MineFight& fight;
	Tile on_path;
	const Item& weapon;
	Rng chance;
	std::map<const Strike*, Seen> known;
	vec2 push{0}, roll_way{0}, aim{0, 1};
	float rolling = 0, rest = 0, swing = 0, eats = 0;
};
