// Marks, shots, patches, vents and traps as they are seen. Each is shown from when it is there until it is over.
#include "entities/mines/bodies.h"

static vec3 ground(vec2 at, float height = 0) { return {at.x, height, at.y}; }

// Those that are not shown yet, to `add`; and the end of those that are over.
template <class Record, class List, class Add>
static void follow(const std::vector<std::shared_ptr<Record>>& records, List& shown, Add add) {
	for (const auto& record: records) {
		// Records are told apart by their address and not by their content, so two strikes that
		// are alike each get a mark of their own.
		const auto same = [&](const auto& one) { return one.of == record; };
		// A record that is over before it was ever shown is passed by.
		if (!record->over && std::none_of(shown.begin(), shown.end(), same)) shown.push_back(add(record));
	}
	// What stays in the list is not over and still has its thing, so the callers may use `as`
	// unchecked right after follow(). `rock` they have to check, since most things have none.
	std::erase_if(shown, [](const auto& one) {
		if (!one.of->over && one.as) return false;
		if (one.as) one.as->remove();
		if (one.rock) one.rock->remove();
		return true;
	});
}

// ---- marks

static Colour colour_of(Tint tint) {
	// There is no default on purpose of the check it allows: a compiler can warn when a tint has
	// no case.
	switch (tint) {
	case Tint::danger: return Mark::DANGER;
	case Tint::poison: return Mark::POISON;
	case Tint::frost: return Mark::FROST;
	case Tint::spores: return {0.6f, 0.95f, 0.35f, 0.7f};
	case Tint::soul: return {0.75f, 0.85f, 1, 0.75f};
	case Tint::rune: return {0.55f, 0.95f, 1, 0.8f};
	case Tint::shadow: return {0.65f, 0.4f, 1, 0.85f};
	case Tint::ember: return {1, 0.45f, 0.15f, 0.75f};
	case Tint::bomb: return {1, 0.75f, 0.3f, 0.7f};
	}
	return {};
}

void MineBodies::show_strikes() {
	follow(fight->strikes, marks, [&](const std::shared_ptr<Strike>& strike) {
		Shown<Strike, Mark> made{strike, {}};
		const Colour colour = colour_of(strike->tint);
		// A strike with a width is a strip between its two ends. One without is made from radius,
		// half angle and way, and has no place yet: the loop below sets it in the same call.
		if (strike->width > 0) made.as = game.entities->add<Mark>(strike->at, strike->to, strike->width, colour);
		else made.as = game.entities->add<Mark>(strike->radius, colour, strike->half_angle, strike->way);
		if (strike->falls)
			made.rock =
				game.entities->add<Shape>("FallingRock", MineEffects::falling_rock(), KitMaterial::shared(), true);
		return made;
	});
	for (const auto& one: marks) {
		const float done = std::clamp(one.of->time / one.of->lasts, 0.f, 1.f);
		one.as->fill(done);
		if (one.of->width <= 0) one.as->position = ground(one.of->at);
		if (!one.rock) continue;
		// The rock starts 8 up and gathers speed as a falling thing does: it is at 6 after half
		// the time, at 3.5 after three quarters, and on the ground just when the mark is full.
		one.rock->position = ground(one.of->at, 8 * (1 - done * done));
		one.rock->rotation = {3 * done, 2 * done, 0};
	}
}

// ---- shots

void MineBodies::show_shots(float seconds) {
	follow(fight->shots, shots, [&](const std::shared_ptr<Projectile>& shot) {
		Shape& made = game.entities->add<Shape>("Shot", MineEffects::shot(shot->kind), KitMaterial::shared(), false);
		return Shown<Projectile, Shape>{shot, made};
	});
	for (const auto& one: shots) {
		const Missile kind = one.of->kind;
		const bool tumbles = kind == Missile::bone || kind == Missile::rock || kind == Missile::rune;
		one.as->position = ground(one.of->at, 0.7f);
		// What tumbles adds to its own last turn, by the time gone, so it spins equally fast at
		// any frame rate. The others point where they fly.
		one.as->rotation.y = tumbles ? one.as->rotation.y + 14 * seconds : yaw_of(one.of->velocity);
	}
}

// ---- patches

void MineBodies::show_patches(float seconds) {
	follow(fight->patches, patches, [&](const std::shared_ptr<GroundPatch>& patch) {
		Shown<GroundPatch, Object> made{patch, {}};
		// A cloud is built at its full radius, while lava and ice are scaled to theirs below. That
		// is why only those two multiply by the radius there.
		if (patch->kind == Leaves::cloud) made.as = MineEffects::add_cloud(*game.entities, patch->radius);
		else {
			const ModelRef model = patch->kind == Leaves::lava ? MineEffects::lava_patch() : MineEffects::ice_patch();
			made.as = game.entities->add<Shape>("Patch", model, KitMaterial::shared(), false);
		}
		made.as->position = ground(patch->at);
		return made;
	});
	for (const auto& one: patches) {
		const GroundPatch& patch = *one.of;
		// The product is 1 for most of a long patch's time and falls to 0 at both ends: within 0.5
		// of life 0, and within 0.25 of life equal to `lasts`. With life 0.25 of 6 it is 0.5: a
		// cloud has scale 0.8, ice of radius 2 is 1 wide.
		const float there =
			std::clamp(patch.life / 0.5f, 0.f, 1.f) * std::clamp((patch.lasts - patch.life) / 0.25f, 0.f, 1.f);
		if (patch.kind == Leaves::cloud) {
			one.as->scale = vec3(0.6f + 0.4f * there);
			one.as->rotation.y += 0.6f * seconds;
		} else one.as->scale = vec3(patch.radius, 1, patch.radius) * std::max(0.01f, there);
	}
}

// ---- the floor's own

void MineBodies::set_up_hazards() {
	const auto add = [&](const char* name, const ModelRef& model, Tile tile) -> Shape& {
		Shape& made = game.entities->add<Shape>(name, model, KitMaterial::shared(), false);
		made.position = ground(middle_on_map(tile));
		return made;
	};
	// vents[i] shows fight->vents[i] and spikes[i] shows fight->traps[i]. show_vents() and
	// show_traps() rely on this order, so each entry must add exactly one shape to its list. The
	// plate of a trap never moves and is not kept.
	for (const Vent& vent: fight->vents)
		vents.push_back(add("Vent", vent.lava ? MineEffects::lava_vent() : MineEffects::spore_vent(), vent.tile));
	for (const SpikeTrap& trap: fight->traps) {
		add("Trap", MineEffects::trap_plate(), trap.tile);
		spikes.push_back(add("Spikes", MineEffects::trap_spikes(), trap.tile));
	}
}

void MineBodies::show_vents() {
	for (size_t i = 0; i < vents.size(); ++i) {
		const float busy = std::max(0.f, fight->vents[i].busy);
		// The trembling weakens as `busy` drops below 1 and ends at 0, where the scale is exactly
		// 1. At 0.5 the vent swells by 0.125 at most in width and 0.25 in height.
		const float swell = 0.25f * std::sin(30 * busy) * std::min(busy, 1.f);
		if (vents[i]) vents[i]->scale = {1 + swell, 1 + 2 * swell, 1 + swell};
	}
}

void MineBodies::show_traps(float seconds) {
	for (size_t i = 0; i < spikes.size(); ++i) {
		if (!spikes[i]) continue;
		const float at = float(fight->traps[i].at);
		float& height = spikes[i]->position.y;
		// Hidden at first, then trembling just higher, then up to the ground's level. The last
		// step covers a share of what is left: at 60 frames a second it is half, so -0.3 becomes
		// -0.15 and then -0.075. The min() keeps a long frame from shooting past 0.
		if (at < SpikeTrap::RATTLES) height = -0.45f;
		else if (at < SpikeTrap::SPRINGS) height = -0.3f + 0.02f * std::sin(60 * at);
		else height -= height * std::min(1.f, 30 * seconds);
	}
}
