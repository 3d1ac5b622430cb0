#include "world/creatures/steps.h"

#include "engine/drawing/mesh_kit.h"
#include "world/people/life.h"

static vec2 flat(vec3 at) { return {at.x, at.z}; }

static Limb ankle_of(Limb leg) { return Limb(int(leg) - int(Limb::leg1) + int(Limb::foot1)); }
static Limb knee_of(Limb leg) { return Limb(int(leg) - int(Limb::leg1) + int(Limb::knee1)); }

// How far a hind or fore foot is behind the first, as parts of a cycle. Walking, each foot comes a quarter after the
// other; trotting, they go in pairs across; at a gallop the hind pair is followed by the front pair.
Steps::Steps(const Creature& creature) {
	const CreatureFamily family = creature.kind.family;
	shifts = family == CreatureFamily::bug || family == CreatureFamily::crab || family == CreatureFamily::spirit;
	const auto add = [&](Limb leg, float walks, float trots, float runs) {
		if (!creature.joint(leg)) return;
		const vec3 end = creature.pivot(creature.joint(ankle_of(leg)) ? ankle_of(leg) : leg);
		feet.push_back({leg, walks, trots, runs, {end.x, 0, end.z}});
	};
	if (family == CreatureFamily::quad) {
		add(Limb::leg3, 0, 0, 0);
		add(Limb::leg1, 0.25f, 0.5f, 0.52f);
		add(Limb::leg4, 0.5f, 0.5f, 0.12f);
		add(Limb::leg2, 0.75f, 1, 0.64f);
	}
	if (shifts || family == CreatureFamily::biped || family == CreatureFamily::bird) {
		add(Limb::leg1, 0, 0, 0);
		add(Limb::leg2, 0.5f, 0.5f, 0.5f);
	}
}

// ---- gait

// Seconds for one turn of the steps. "far": the way in a second, in lengths of the body; "duty": how long a foot stands.
static float period_of(const Creature& creature, const CreatureMoment& now, float far, float duty) {
	const float size = std::max(creature.avatar.scale.x, 0.001f), speed = std::max(far * size, 0.01f);
	const auto stride = [&](float reach, float shortest, float longest) {
		return std::clamp(2 * reach / (std::max(far, 0.01f) * duty), shortest, longest);
	};
	switch (now.family) {
	case CreatureFamily::hopper:
	case CreatureFamily::slime: {  // never so far that the body is seen beside its place
		const float slow = now.family == CreatureFamily::slime ? 0.75f : 0.5f;
		return std::min(slow * std::sqrt(std::max(now.height * size / 0.7f, 0.5f)), 2.4f * creature.radius / speed);
	}
	case CreatureFamily::jelly: return 2.2f / (1 + std::min(speed / 2.5f, 1.f));
	case CreatureFamily::flyer: {
		const float haste = std::min(speed / 3, 1.3f);
		return 2 * PI / (now.id == "bat" ? 13 * (1 + 0.35f * haste) : 10 * (1 + 0.3f * haste));
	}
	case CreatureFamily::bug:
	case CreatureFamily::crab: return stride(0.2f * now.height, 0.16f, 0.5f);
	case CreatureFamily::spirit: return stride(0.16f * now.height, 0.2f, 0.6f);
	case CreatureFamily::quad:
	case CreatureFamily::bird:
	case CreatureFamily::biped: {
		const float reach = now.leg * glm::mix(0.42f, now.family == CreatureFamily::quad ? 0.68f : 0.6f, now.run);
		return stride(reach, 0.2f, 1.3f * std::sqrt(std::max(now.leg * size, 0.1f)));
	}
	default: return 0.7f;
	}
}

// A body that is set to face elsewhere, faster than any turns by itself, takes its feet along.
void Steps::turn_along(const Creature& creature, const mat4& at, float seconds) {
	const float turned = std::remainder(creature.rotation.y - std::exchange(yaw, creature.rotation.y), 2 * PI);
	if (std::abs(turned) < 0.1f + 20 * seconds) return;
	for (Foot& foot: feet)
		for (vec2* spot: {&foot.spot, &foot.from}) {
			const vec2 off = *spot - flat(at[3]);
			*spot = flat(vec3(at[3]) + yawed(turned) * vec3(off.x, 0, off.y));
		}
}

void Steps::move_on(const Creature& creature, vec2 velocity, float tempo, float seconds, CreatureMoment& now) {
	const float size = std::max(creature.avatar.scale.x, 0.001f), speed = glm::length(velocity);
	const float leg = std::max(now.leg, 0.05f);
	const bool raised = creature.avatar.position.y > 0.02f, goes = speed > 0.05f;
	follow(now.walk, goes && !raised ? 1.f : 0.f, 9, seconds);
	// What makes legs of any length change from a walk to a run.
	const float haste = speed * speed / (9.8f * leg * size);
	const bool four = now.family == CreatureFamily::quad;
	follow(now.trot, smoothstep(0.35f, 0.75f, haste), 8, seconds);
	follow(now.run, four ? smoothstep(1.2f, 2.6f, haste) : smoothstep(0.5f, 1.6f, haste), 8, seconds);

	duty = glm::mix(glm::mix(0.66f, 0.52f, now.trot), 0.34f, now.run);
	now.period = period_of(creature, now, speed / size, duty) * tempo;
	const mat4 at = creature.world_transform();
	turn_along(creature, at, seconds);
	float astray = 0;  // how far the feet are from their places, in legs
	bool restless = false;
	for (const Foot& foot: feet) {
		astray = std::max(astray, glm::distance(foot.spot, flat(apply(at, foot.home * size))) / (leg * size));
		restless |= foot.swings || astray > 0.12f;
	}
	const bool afloat = now.family == CreatureFamily::jelly || now.family == CreatureFamily::flyer;  // it never rests
	// Whoever turns on the spot takes quicker steps the further its feet are left behind.
	const float turns_in = 0.5f * tempo / (1 + 2 * smoothstep(0.2f, 0.6f, astray));
	if (goes || restless || afloat) now.phase += seconds / (goes || afloat ? now.period : turns_in);
	if (now.phase > 1000) now.phase -= 1000;

	for (Foot& foot: feet) {
		const float behind = glm::mix(glm::mix(foot.walks, foot.trots, now.trot), foot.runs, now.run);
		const vec2 home = flat(apply(at, foot.home * size));
		const float stands_for = goes ? now.period * duty : 0, swings_for = now.period * (1 - duty);
		// After a leap or a way through a door there is nothing to hold on to.
		const float too_far = (goes ? 0.75f * speed * stands_for + 0.8f * leg * size : 1.2f * leg * size);
		if (!placed || raised || glm::distance(foot.spot, home) > too_far) {
			foot.spot = home + velocity * stands_for * 0.5f * (placed ? 1.f : 0.f);
			foot.swings = false;
			foot.lifted = 0;
			continue;
		}
		const float c = now.phase - behind - std::floor(now.phase - behind), swung = (c - duty) / (1 - duty);
		if (swung < 0) {
			foot.swings = false;
			foot.lifted = 0;
			continue;
		}
		if (!foot.swings) {
			if (!goes && glm::distance(foot.spot, home) < 0.06f * leg * size) continue;
			foot.swings = true;
			foot.from = foot.spot;
		}
		const vec2 next = home + velocity * ((1 - swung) * swings_for + stands_for * 0.5f);
		foot.spot = glm::mix(foot.from, next, smoothstep(0, 1, swung));
		foot.lifted = std::sin(PI * std::min(swung, 1.f));
	}
	placed = true;
	reach = 0.5f * speed / size * (goes ? now.period * duty : 0) + (shifts ? 0.04f * now.height : 0.3f * leg);
	const float lift = now.family == CreatureFamily::bird ? 0.35f : glm::mix(0.16f, 0.3f, now.run);
	high = (shifts ? 0.12f * now.height : lift * now.leg) * std::min(1.f, 0.7f + speed);
}

// ---- legs

// Which turns by Ry * Rx * Rz this is.
static vec3 angles_of(const mat3& turned) {
	const float pitch = std::asin(std::clamp(-turned[2].y, -1.f, 1.f));
	return {pitch, std::atan2(turned[2].x, turned[2].z), std::atan2(turned[0].y, turned[1].y)};
}

static mat3 unscaled(const mat4& at) {
	return mat3(glm::normalize(vec3(at[0])), glm::normalize(vec3(at[1])), glm::normalize(vec3(at[2])));
}

// Of a leg that points there.
static vec3 turn_of(vec3 way) {
	return {
		std::atan2(-way.z, -way.y), 0, std::asin(std::clamp(way.x / std::max(glm::length(way), 0.001f), -1.f, 1.f))};
}

// Folds a leg at its knee until its foot is that far from the hip. Answers how much it must be stretched besides.
static float bend(const Creature& creature, Limb limb, Object& knee, vec3 straight, float far, float amount) {
	const vec3 hip = creature.pivot(limb), middle = creature.pivot(knee_of(limb));
	const float thigh = glm::distance(hip, middle), shin = glm::distance(middle, hip + straight);
	const float most = 0.999f * (thigh + shin), reached = std::clamp(far, 0.3f * most, most);
	const auto angle = [](float beside, float other, float across) {  // of a triangle, between the first two
		const float cosine = (beside * beside + other * other - across * across) / (2 * beside * other);
		return std::acos(std::clamp(cosine, -1.f, 1.f));
	};
	const float ahead = limb == Limb::leg1 || limb == Limb::leg2 ? 1 : -1, rest = glm::length(straight);
	creature.joint(limb)->rotation.x -= ahead * amount * (angle(thigh, reached, shin) - angle(thigh, rest, shin));
	knee.rotation.x =
		glm::mix(knee.rotation.x, ahead * (angle(thigh, shin, rest) - angle(thigh, shin, reached)), amount);
	return far / reached;
}

void Steps::plant(const Creature& creature, const Outline& outline, const CreaturePose& pose) {
	if (feet.empty() || pose.loose > 0.999f) return;
	const float size = creature.avatar.scale.x, stands = 1 - pose.loose;
	const mat4 from_world = glm::inverse(creature.world_transform()), body = creature.joint(Limb::body)->transform();
	const mat4 into_body = glm::inverse(body);
	for (const Foot& foot: feet) {
		Object& leg = *creature.joint(foot.leg);
		vec3 at = apply(from_world, {foot.spot.x, 0, foot.spot.y}) / size;
		at.y = foot.lifted * high;
		if (foot.leg == Limb::leg1) at.z += pose.step;
		// When the body turns or lunges faster than feet can step, they are dragged along: a leg that reaches further
		// looks broken.
		const vec3 below = apply(body, creature.pivot(foot.leg)) + foot.home - creature.pivot(foot.leg);
		const vec2 behind = flat(at - below);
		if (const float far = glm::length(behind), most = reach + std::abs(pose.step); far > most) {
			const vec2 dragged = flat(below) + behind * (most / far);
			at.x = dragged.x;
			at.z = dragged.y;
		}
		if (pose.rests > 0) at = glm::mix(at, pose.feet[size_t(foot.leg) - size_t(Limb::leg1)], pose.rests);
		if (shifts) {  // it hangs a little lower than the body, then comes along
			at.y = std::max(at.y, apply(body, foot.home).y - 0.12f * creature.height / size);
			const mat3 level = glm::transpose(unscaled(body));
			const vec3 end = foot.home - creature.pivot(foot.leg);
			leg.position += (apply(into_body, at) - level * end - leg.position) * stands;
			leg.rotation += angles_of(level) * stands;
			continue;
		}
		const Limb ankle = ankle_of(foot.leg);
		const float sole = creature.joint(ankle) ? creature.pivot(ankle).y : 0;  // its height
		const vec3 hip = apply(body, leg.position), straight = foot.home + vec3(0, sole, 0) - creature.pivot(foot.leg);
		const float rest = glm::length(straight);
		at.y =
			std::max(at.y + sole, hip.y - (1.06f + 0.2f * pose.rests) * rest);  // too high above the ground to reach it
		const vec3 way = apply(into_body, at) - leg.position;
		leg.rotation = glm::mix(leg.rotation, turn_of(way) - turn_of(straight), stands);
		Object* const knee = creature.joint(knee_of(foot.leg));
		const float stretched =
			knee ? bend(creature, foot.leg, *knee, straight, glm::length(way), stands) : glm::length(way) / rest;
		leg.scale.y = glm::mix(leg.scale.y, std::clamp(stretched, 0.3f, 1.4f), stands);
		const mat4 there = body * leg.transform() * (knee ? knee->transform() : mat4(1));
		if (Object* flat_foot = creature.joint(ankle)) {  // lies flat; in the air its toes hang
			const vec3 turned_back = angles_of(glm::transpose(unscaled(there)));
			flat_foot->rotation = (turned_back + vec3(0.5f * foot.lifted, 0, 0)) * stands;
			flat_foot->scale.y /= leg.scale.y;
			continue;
		}
		// The edge of a tilted hoof would be below.
		const float deep = at.y - lowest(there, outline[size_t(foot.leg)]);
		if (deep > 0) leg.scale.y *= 1 - stands * deep / std::max(hip.y - at.y, 0.05f);
	}
}
