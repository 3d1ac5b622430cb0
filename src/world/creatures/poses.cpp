/*
 * Works out the looping pose of a creature for one moment. CreaturePoses::loops picks the gait by
 * family, then lays grazing, dancing, swimming and flying over it, in that order. The steps share
 * one Posing, which pairs the moment that is read with the pose that is written. No state is kept
 * here between calls: motion comes from the phase of the step and from waves and twitches. Amounts
 * such as walk, sleep or fly weigh the angles and shifts, so that a state fades in.
 * CreaturePose::mixed blends two finished poses.
 */
#include "world/creatures/poses.h"

#include "world/creatures/posing.h"

using enum Limb;

// Goes linearly from this pose at amount 0 to the other at 1, and amount is not clamped here. A
// loose of 0.2 and one of 1 give 0.4 at amount 0.25.
CreaturePose CreaturePose::mixed(const CreaturePose& to, float amount) const {
	CreaturePose pose;
	for (size_t i = 0; i < parts.size(); ++i) {
		pose.parts[i].move = glm::mix(parts[i].move, to.parts[i].move, amount);
		pose.parts[i].turn = glm::mix(parts[i].turn, to.parts[i].turn, amount);
		pose.parts[i].scale = glm::mix(parts[i].scale, to.parts[i].scale, amount);
	}
	pose.loose = glm::mix(loose, to.loose, amount);
	pose.mouth = glm::mix(mouth, to.mouth, amount);
	pose.step = glm::mix(step, to.step, amount);
	pose.below = glm::mix(below, to.below, amount);
	pose.rests = glm::mix(rests, to.rests, amount);
	// A side whose rests is 0 or less is left out instead of averaged, since its foot positions
	// would drag the others off. The feet are then taken whole from the other side while rests
	// itself still fades. If neither side rests, those of "to" are taken.
	for (size_t i = 0; i < feet.size(); ++i)  // whoever stands has none to tell
		pose.feet[i] = rests <= 0 ? to.feet[i] : to.rests <= 0 ? feet[i] : glm::mix(feet[i], to.feet[i], amount);
	return pose;
}

// ---- four legs

static void quad(const Posing& p) {
	const CreatureMoment& now = p.now;
	// The gallop's share is cut out of the walk, so step and run add up to walk: with walk 1 and
	// now.run 0.25 they are 0.75 and 0.25. At full run step is 0 and the walking terms vanish.
	const float h = now.height, a = 2 * PI * now.phase, walk = now.walk, run = now.run * walk, step = walk - run;
	// Walking sinks a little with each step; a gallop is one large surge, highest when all feet are in the air.
	const float bob = (0.012f + 0.016f * now.trot) * std::cos(2 * a) * step, surge = std::cos(a + 0.25f) * run;
	p.move(body, {0.008f * h * std::sin(a) * step, h * (bob + 0.05f * surge - 0.01f * walk), 0});
	// The pitch belongs mostly to the gallop, yaw and roll to the walk alone. A full trot leaves
	// 0.4 of the roll.
	p.turn(body, {0.02f * walk + 0.085f * run * std::cos(a - 4.9f), 0.035f * step * std::sin(a),
					 0.035f * step * (1 - 0.6f * now.trot) * std::sin(a)});
	p.nod(head, 0.06f * step * std::sin(2 * a - 0.6f) - 0.12f * run + 0.1f * run * std::cos(a - 5.6f));
	p.turn(tail, {-0.5f * run + 0.12f * run * std::sin(2 * a), 0.25f * step * std::sin(a), 0.18f * step * std::sin(a)});

	// Dogs and cats leave here with the gait already written; how they rest is up to rest_pet, and
	// the lying down below is for the others.
	if (now.id == "dog" || now.id == "cat") return rest_pet(p);
	const float w = now.sleep;
	if (w < 0.001f) return;
	// The body comes down by a whole leg, so the legs have to fold by the same weight w in the
	// loop below.
	p.move(body, {0, -now.leg * w, 0});
	p.turn(body, {0, 0, 0.05f * w});
	for (const Limb leg: {leg1, leg2, leg3, leg4}) {
		// Legs 1 and 2 are the front pair, 1 and 3 the left side. Reordering them in Limb or in a
		// rig would fold the wrong ones.
		const bool front = leg == leg1 || leg == leg2, left = leg == leg1 || leg == leg3;
		const float aside = left ? -1.f : 1.f;
		p.turn(leg, vec3(front ? -1.2f : 0.75f, 0, 0.12f * aside) * w);
		p.move(leg, {0, 0, front ? 0 : 0.06f * h * w});
		// Counts from knee1 as far as the leg is from leg1, so leg3 gets knee1 + 2. This needs the
		// knees to follow each other in Limb in the same order as the legs. Knees bend against
		// their legs: 2.75 against -1.2 in front, -2.3 against 0.75 behind.
		p.nod(Limb(int(knee1) + int(leg) - int(leg1)), (front ? 2.75f : -2.3f) * w);
	}
	p.turn(head, vec3(0.25f, 0.55f, 0.1f) * w);
	p.turn(tail, vec3(0.3f, 0.9f, 0) * w);
	// Taken as the larger value, so that sleep cannot lower what an earlier step has asked for.
	p.pose.loose = std::max(p.pose.loose, w);
	p.pose.mouth = std::max(p.pose.mouth, 0.9f * w);
	p.pose.below = std::max(p.pose.below, 0.04f * h * w);  // soft bellies give way
}

// ---- two legs

static void bird_flight(const Posing& p) {
	const CreatureMoment& now = p.now;
	const float f = now.fly, h = now.height;
	// The soarers go higher, 1.6 heights against 0.45, beat more slowly, and spread their wings to
	// 2.5 times the length against 1.6.
	const bool soars = now.id == "crow" || now.id == "seagull";
	const float flap = p.wave(soars ? 11 : 19);
	p.move(body, {0, ((soars ? 1.6f : 0.45f) + 0.05f * p.wave(3) - 0.02f * flap) * h * f, 0});
	// For a flap between -1 and 1 this goes from -0.1 to 1.6, so the stroke lies mostly on one
	// side of rest. The body's height above has flap with a minus: it moves against the wings.
	p.wings((0.75f + 0.85f * flap) * f);
	for (const Limb wing: {left_wing, right_wing}) p.scale(wing, {1, 1 + (soars ? 1.5f : 0.6f) * f, 1});  // spread
	p.turn(body, vec3(0.1f + 0.2f * now.walk, 0, 0.08f * p.wave(1.3)) * f);
	p.nod(leg1, 0.9f * f);
	p.nod(leg2, 0.9f * f);
	p.nod(tail, -0.25f * f);
	p.pose.loose = std::max(p.pose.loose, f);
}

static void bird(const Posing& p) {
	const CreatureMoment& now = p.now;
	// Flight takes the gait away: at fly 1 walk is 0, and run with it, so waddle, head thrust and
	// running flutter stop in the air.
	const float h = now.height, a = 2 * PI * now.phase, walk = now.walk * (1 - now.fly), run = now.run * walk;
	p.move(body, {0, 0.035f * h * walk * std::abs(std::sin(a)), 0});
	p.turn(body, {0.08f * walk + 0.12f * run, 0, 0.13f * walk * std::sin(a)});  // a waddle
	// The head stays where it is while the body goes on, then darts ahead.
	const float c = place_in(2 * now.phase), thrust = smoothstep(0, 0.3f, c) - smoothstep(0.3f, 1, c) * 0.999f;
	// The thrust climbs to 1 by c = 0.3 and sinks back to nearly 0 at c = 1, which puts the head
	// between 0.03 heights behind its place and 0.05 ahead, twice in each cycle.
	p.move(head, {0, 0, (0.08f * thrust - 0.03f) * h * walk});
	p.turn(tail, {0, 0.3f * walk * std::sin(a), 0});
	p.wings((0.3f + 0.25f * p.wave(20)) * run);
	if (now.fly > 0.001f) bird_flight(p);
	if (now.id == "duck") p.turn(tail, {0, 0.3f * now.swim * p.wave(3), 0});

	const float w = now.sleep;
	if (w < 0.001f) return;
	// Asleep it sits on the ground: the body drops by a leg's length while the legs shrink to 0.15
	// of theirs and are drawn up by 0.3 of it.
	p.move(body, {0, -now.leg * w, 0});
	p.scale(body, {1 + 0.06f * w, 1 - 0.04f * w, 1 + 0.02f * w});  // fluffed up
	for (const Limb leg: {leg1, leg2}) {
		p.scale(leg, vec3(1, 1 - 0.85f * w, 1));
		p.move(leg, {0, 0.3f * now.leg * w, 0});
	}
	p.turn(head, vec3(0.5f, 0.9f, 0.25f) * w);
	p.move(head, vec3(0, -0.1f, -0.06f) * h * w);  // under the wing
	p.pose.loose = std::max(p.pose.loose, w);
	p.pose.below = std::max(p.pose.below, 0.03f * h * w);
}

static void biped(const Posing& p) {
	const CreatureMoment& now = p.now;
	const float h = now.height, a = 2 * PI * now.phase, walk = now.walk, run = now.run * walk;
	// The lean follows the way forward or back and is 0 for a purely sideways one. A way.y of 0.3
	// with legs of 0.6 gives 0.5. The floor of 0.1 keeps a creature with hardly any legs from
	// dividing by zero.
	const float amp = (0.45f + 0.3f * run) * walk, ahead = std::clamp(now.way.y / std::max(now.leg, 0.1f), -1.f, 1.f);
	p.turn(left_arm, {amp * std::sin(a), 0, 0.04f * p.wave(1.2)});
	p.turn(right_arm, {-amp * std::sin(a), 0, -0.04f * p.wave(1.3)});
	// The cosine less its own peak is never above 0, so the body only dips, by up to 0.028 heights
	// and twice per cycle.
	p.move(body, {0, h * walk * (0.014f * std::cos(2 * a) - 0.014f), 0});
	p.turn(body, {(0.06f * walk + 0.12f * run) * ahead, 0.09f * walk * std::sin(a), 0.045f * walk * std::sin(a)});
	const float rattle = now.id == "skeleton" ? 0.08f : 0.02f;
	p.turn(head, {-0.04f * walk, -0.07f * walk * std::sin(a), rattle * walk * std::sin(2 * a)});
	// Only the upper half of the wave counts, so the jaw returns to rest between bites instead of
	// swinging through it.
	p.nod(jaw, 0.3f * p.twitch(0.7, 20) * std::max(0.f, p.wave(26)));  // its teeth chatter
	if (now.id == "shadow_brute") {
		const float huff = p.wave(1.6);
		// Arms and head share one wave, so that the whole chest seems to breathe.
		p.lift(left_arm, 0.05f * huff);
		p.move(head, {0, 0.012f * h * huff, 0});
	}

	const float w = now.sleep;
	if (w < 0.001f) return;
	// Sits with its legs before it, its hands between them, its head on its chest.
	p.move(body, {0, -now.leg * w, 0});
	p.nod(body, 0.3f * w);
	p.turn(leg1, vec3(-1.75f, 0, -0.2f) * w);
	p.turn(leg2, vec3(-1.75f, 0, 0.2f) * w);
	p.turn(head, vec3(0.55f, 0, 0.12f) * w);
	p.arms(-0.05f * w, -0.9f * w);
	p.pose.loose = std::max(p.pose.loose, w);
}

static void spirit(const Posing& p) {
	const CreatureMoment& now = p.now;
	// calm is the counterpart of walk: the idle sway of body, arms and cap fades out as the steps
	// fade in.
	const float h = now.height, a = 2 * PI * now.phase, walk = now.walk, calm = 1 - walk, w = now.sleep;
	p.move(body, {0, 0.04f * h * walk * std::abs(std::sin(a)), 0});
	p.turn(body, {0.05f * walk, 0, 0.15f * walk * std::sin(a) + 0.06f * calm * p.wave(1.8)});
	p.nod(left_arm, 0.6f * walk * std::sin(a));
	p.nod(right_arm, -0.6f * walk * std::sin(a));
	p.arms((0.1f + 0.08f * p.wave(2.4)) * calm);
	// The cap is heavy: it comes after.
	p.turn(cap, {0.04f * p.wave(1.3), 0, 0.07f * calm * p.wave(1.8, -0.5) - 0.1f * walk * std::sin(a - 0.6f)});
	// No early return is needed for sleep here: at w = 0 these shifts and turns are 0 and the
	// scale is 1.
	p.move(body, {0, -0.12f * h * w, 0});
	p.turn(body, vec3(0.15f, 0, 0.12f) * w);
	p.nod(cap, 0.25f * w);
	p.scale(body, {1 + 0.05f * w, 1 - 0.06f * w, 1 + 0.04f * w});
}

// ---- those that hop

// The ground is covered in the air only: on it the body stays where it has landed. "from" and "to": when it is in the air.
static vec2 held_back(const CreatureMoment& now, float from, float to) {
	// way * period is the ground covered in one cycle. c is the share of it a steady walker has
	// done, "there" the share the hop has done, and the difference is the shift. With 0.26 to
	// 0.76, c = 0.2 gives -0.2 and c = 0.9 gives +0.1. At both ends of the cycle it is 0, so the
	// loop has no jump. "from" must be below "to".
	const float c = place_in(now.phase), there = std::clamp((c - from) / (to - from), 0.f, 1.f);
	return now.way * now.period * (there - c) * now.walk;
}

static void hopper_at_rest(const Posing& p, float calm) {
	p.nod(head, 0.035f * p.twitch(0.9, 12) * calm * p.wave(32));  // the nose
	// A frog only pulses its throat and leaves before the sitting up.
	if (p.now.id == "frog") {
		const float pulse = p.twitch(4.2, 2) * calm;
		return p.scale(jaw, {1 + 0.25f * pulse, 1 + 0.45f * pulse, 1 + 0.3f * pulse});
	}
	// Only the crest of a slow wave counts: it begins to rise above 0.75 and is fully up from
	// 0.95.
	const float sits_up = smoothstep(0.75f, 0.95f, p.wave(0.31)) * calm;
	p.nod(body, -0.3f * sits_up);
	p.nod(leg1, -0.5f * sits_up);
	p.nod(head, 0.15f * sits_up);
}

static void hopper(const Posing& p) {
	const CreatureMoment& now = p.now;
	const float h = now.height, walk = now.walk, c = place_in(now.phase), w = now.sleep;
	// u is how much of the leap is done, from c = 0.12 to 0.78. These bounds must agree with those
	// given to held_back, or it would slide on the ground. At c = 0.45 u is 0.5 and the body is
	// highest: 0.2 heights, or 0.36 at full run.
	const float u = std::clamp((c - 0.12f) / 0.66f, 0.f, 1.f);
	const float air = smoothstep(0.06f, 0.16f, c) * (1 - smoothstep(0.74f, 0.84f, c)) * walk;
	const float land = smoothstep(0.76f, 0.84f, c) * (1 - smoothstep(0.88f, 1, c)) * walk;
	// The crouch spans the seam of the cycle: it is 1 at c = 0 and at c = 1, and 0 from 0.1 to
	// 0.92, so it joins up without a jerk.
	const float ready = (smoothstep(0.92f, 1, c) + 1 - smoothstep(0, 0.1f, c)) * walk;
	const vec2 back = held_back(now, 0.12f, 0.78f);
	p.move(body, {back.x, std::sin(PI * u) * (0.2f + 0.16f * now.run) * h * walk, back.y});
	// The nod runs from -0.32 at take-off to 0.28 at landing while air blends it in and out.
	p.nod(body, (-0.32f + 0.6f * u) * air);
	p.nod(leg2, (1 - 0.7f * u) * air);
	p.nod(leg1, -0.8f * air);  // hind legs kick, forelegs reach
	p.squash(0.13f * land + 0.08f * ready);
	p.nod(ears, 0.3f * land - 0.45f * air);
	p.nod(tail, -0.4f * air);
	// Twitches and sitting up need it to be both standing and awake.
	hopper_at_rest(p, (1 - walk) * (1 - w));

	p.move(body, {0, -0.1f * h * w, 0});
	p.scale(body, {1 + 0.08f * w, 1 - 0.1f * w, 1 + 0.04f * w});
	p.nod(head, 0.3f * w);
	p.move(head, vec3(0, -0.06f, -0.02f) * h * w);
	p.nod(ears, -0.9f * w);  // laid back
	p.pose.below = std::max(p.pose.below, 0.03f * h * w);
}

static void slime(const Posing& p) {
	const CreatureMoment& now = p.now;
	const float h = now.height, walk = now.walk, c = place_in(now.phase), w = now.sleep;
	const float size = now.id == "big_slime" ? 0.56f : now.id == "dust_sprite" ? 1.2f : 1;  // the larger, the slower
	const float crouch = smoothstep(0.02f, 0.2f, c) * (1 - smoothstep(0.22f, 0.3f, c));
	// The flight from 0.26 to 0.76 is the same span that held_back gets; change them together.
	// Unlike the hopper's, air is a hard switch here.
	const float u = std::clamp((c - 0.26f) / 0.5f, 0.f, 1.f), air = c > 0.26f && c < 0.76f ? 1 : 0;
	const float land = smoothstep(0.74f, 0.8f, c) * (1 - smoothstep(0.84f, 1, c));
	// Before the landing the difference is negative, -0.66 at c = 0.1. place_in has to wrap that
	// to 0.34, so that the quiver of the last landing rings on into the next crouch.
	const float since = place_in(c - 0.76f) * now.period;  // seconds since it landed
	const vec2 back = held_back(now, 0.26f, 0.76f);
	p.move(body, {back.x, std::sin(PI * u) * (0.3f + 0.18f * now.run) * h * walk, back.y});
	// A positive squash flattens. It is stretched by 0.2 at take-off, which wears off toward the
	// landing, and flattened by the crouch before and the impact after.
	p.squash(-(0.2f * air * (1 - u) - 0.22f * crouch - 0.25f * land) * walk);
	p.nod(body, (-0.14f + 0.28f * u) * air * walk);
	// A small steady wobble, and on the ground the ringing of the landing, which dies away with
	// time: after half a second about 14 percent is left.
	const float quiver =
		0.035f * p.wave(3.3 * size) + (1 - air) * walk * 0.1f * std::sin(17 * size * since) * std::exp(-4 * since);
	p.squash(-quiver * (1 - 0.5f * w));
	p.turn(cap, {0, 0, 0.06f * p.wave(2.4 * size) - 0.5f * quiver});
	p.scale(jaw, {1, 1 + 0.8f * p.twitch(0.8, 16), 1});
	if (now.id == "dust_sprite") {
		p.turn(ears, {0.07f * p.wave(31), 0.12f * p.wave(17), 0.07f * p.wave(27)});
		p.scale(ears, vec3(1 + 0.04f * p.wave(23)));
	}
	p.scale(body, {1 + 0.16f * w, 1 - 0.3f * w, 1 + 0.16f * w});  // a puddle
}

// ---- many legs

static void bug(const Posing& p) {
	const CreatureMoment& now = p.now;
	const float h = now.height, a = 2 * PI * now.phase, walk = now.walk, f = now.fly, w = now.sleep;
	p.turn(body, {0, 0.07f * walk * std::sin(a), 0.03f * walk * std::sin(2 * a)});
	p.move(body, {0, 0.03f * h * walk * std::abs(std::sin(a)), 0});
	p.nod(head, 0.05f * walk * std::sin(2 * a) + 0.05f * p.twitch(1.3, 10) * p.wave(26));
	p.wings(0.03f * p.wave(2));
	// In flight the wings get a raised, quick beat on top of the idle stir above, and the lift is
	// done here, so loops does not call fly for bugs.
	if (f > 0.001f) {
		p.wings((0.75f + 0.1f * p.wave(40)) * f);
		p.move(body, {0, (0.55f + 0.04f * p.wave(4)) * h * f, 0});
		p.nod(leg1, 0.4f * f);
		p.nod(leg2, 0.4f * f);
		p.pose.loose = std::max(p.pose.loose, f);
	}
	p.move(body, {0, -0.12f * h * w, 0});
	p.nod(head, 0.25f * w);
	for (const Limb leg: {leg1, leg2}) p.scale(leg, {1 - 0.15f * w, 1 - 0.4f * w, 1});
}

static void crab(const Posing& p) {
	const CreatureMoment& now = p.now;
	const float h = now.height, a = 2 * PI * now.phase, walk = now.walk, w = now.sleep;
	p.move(body, {0, 0.03f * h * walk * std::abs(std::cos(a)), 0});
	p.turn(body, {0, 0, 0.06f * walk * std::sin(a)});
	// One snip serves both claws with opposite signs, so they close as mirror images, and it
	// ceases with sleep.
	const float snip = p.twitch(1.7, 8) * p.wave(22) * (1 - w);
	p.turn(left_arm, {0.05f * p.wave(2.1) - 0.25f * walk, 0.08f * p.wave(1.3) + 0.12f * snip, 0});
	p.turn(right_arm, {0.05f * p.wave(2.3, 1) - 0.25f * walk, -0.08f * p.wave(1.1) - 0.12f * snip, 0});
	p.turn(eyes, {0.08f * p.wave(1.7), 0, 0.12f * p.wave(1.1)});
	p.move(cap, {0, 0.006f * p.wave(2), 0});
	// A stone among stones.
	p.move(body, {0, -0.16f * h * w, 0});
	p.move(eyes, vec3(0, -0.1f, -0.05f) * h * w);
	// Limbs shrink to half and the eyes to 0.3 as the body sinks, so that little stands out.
	for (const Limb limb: {leg1, leg2, left_arm, right_arm}) p.scale(limb, vec3(1 - 0.5f * w));
	p.scale(eyes, vec3(1 - 0.7f * w));
}

// ---- in the air

static void bat(const Posing& p, float speed, float up) {
	const CreatureMoment& now = p.now;
	const float h = now.height, w = now.sleep, f = std::sin(2 * PI * now.phase);
	// The beat follows the phase and fades with "up", while sleep brings the wings to -0.9.
	p.wings((0.3f + 0.9f * f) * up - 0.9f * w);
	p.move(body, {0.04f * p.wave(1.3), (0.07f * p.wave(2.2) - 0.025f * f) * h * up, 0});
	p.turn(body, vec3(0.3f * speed + 0.06f * f, 0, 0.1f * p.wave(1.6)) * up);
	// Asleep it comes down by its hover height less 0.16 of its own height: with a hover of 1 and
	// a height of 0.5 that is 0.92.
	p.move(body, {0, -(now.hover - 0.16f * h) * w, 0});
	for (const Limb wing: {left_wing, right_wing}) p.scale(wing, {1 - 0.4f * w, 1, 1});
}

static void flyer(const Posing& p) {
	const CreatureMoment& now = p.now;
	// The speed grows with the length of the way and stops at 1.3, reached at 3.25, so that a fast
	// one does not tip over.
	const float w = now.sleep, up = 1 - w, speed = std::min(glm::length(now.way) / 2.5f, 1.3f);
	p.nod(leg1, 0.25f * p.wave(3.1));
	p.nod(ears, 0.05f * p.wave(2));
	if (now.id == "bat") return bat(p, speed, up);
	const float glide = smoothstep(0.6f, 0.9f, p.wave(0.7)), f = std::sin(2 * PI * now.phase);  // beats that pause
	// Awake and beating, the wings go from 0.25 to 1.3. A full glide leaves a fifth of the beat,
	// up to 0.46. Asleep they are held at 1.35.
	p.wings((0.25f + 1.05f * (0.5f + 0.5f * f) * (1 - 0.8f * glide)) * up + 1.35f * w);
	p.move(body,
		vec3(0.06f * p.wave(1.9) + 0.02f * p.wave(3.7), 0.06f * p.wave(2.6) + 0.015f * f, 0.04f * p.wave(1.4, 1.6)) *
			up);
	p.turn(body, vec3(0.2f * speed, 0.4f * p.wave(0.8), 0.1f * p.wave(2.1)) * up);
	p.move(body, {0, -now.hover * w, 0});
}

static void floater(const Posing& p) {
	const CreatureMoment& now = p.now;
	const float h = now.height, w = now.sleep, awake = 1 - 0.7f * w;
	// It leans into its way, and what hangs on it trails.
	const vec2 lean = glm::length(now.way) > 2.5f ? glm::normalize(now.way) : now.way / 2.5f;
	p.move(body, {0.03f * h * p.wave(0.9) * awake, 0.05f * h * awake * p.wave(1.9) - 0.92f * now.hover * w, 0});
	// The lean has a length of 1 at most. Only a way longer than 2.5 is normalized, so standing
	// still gives 0 and not a division by zero. A way of (0, 5) gives (0, 1) and a pitch of 0.24.
	// The tail below takes the lean with the opposite sign, which makes it trail.
	p.turn(body, {0.24f * lean.y + 0.12f * w, 0, 0.06f * p.wave(1.2) * awake - 0.2f * lean.x});
	p.turn(tail, {-0.35f * lean.y + 0.08f * p.wave(2.6), 0.1f * p.wave(1.5), 0.12f * p.wave(2.1) + 0.3f * lean.x});
	p.turn(left_arm, {(0.2f * p.wave(2.2) - 0.2f * lean.y) * awake, 0, 0.25f * p.wave(1.7) * awake});
	p.turn(right_arm, {(0.2f * p.wave(2.2, 1.2) - 0.2f * lean.y) * awake, 0, -0.25f * p.wave(1.9) * awake});
	p.nod(head, 0.35f * w);
	p.nod(jaw, 0.25f * p.twitch(0.6, 18, 1) * std::max(0.f, p.wave(24)));
	// The others only sway here and are done; what follows is the flicker of the wisp.
	if (now.id != "wisp") return p.turn(ears, {0.14f * p.wave(3.2) - 0.35f * lean.y, 0, 0.1f * p.wave(2.1)});
	const float low = 1 - 0.45f * w;  // a flame burns down at night
	p.scale(
		ears, vec3(1 + 0.08f * p.wave(9), 1 + 0.18f * p.wave(11.3) + 0.06f * p.wave(23), 1 + 0.08f * p.wave(7)) * low);
	p.turn(ears, {0.1f * p.wave(5) - 0.25f * lean.y, 0, 0.12f * p.wave(4.1)});
	p.scale(body, {1 + 0.02f * p.wave(6), 1 + 0.03f * p.wave(7.3), 1});
}

static void jelly(const Posing& p) {
	const CreatureMoment& now = p.now;
	const float beat = place_in(now.phase), awake = 1 - 0.6f * now.sleep;
	// Closes fast, by 0.16 of the beat, and opens slowly until 0.6. The body narrows as it
	// lengthens.
	const float squeeze = smoothstep(0, 0.16f, beat) * (1 - smoothstep(0.16f, 0.6f, beat)) * awake;
	p.scale(body, {1 - 0.15f * squeeze, 1 + 0.12f * squeeze, 1 - 0.15f * squeeze});
	p.scale(tail, {1 - 0.25f * squeeze, 1 + 0.2f * squeeze, 1 - 0.25f * squeeze});
	p.turn(tail, {0.05f * p.wave(1.3) - 0.12f * squeeze, 0, 0.06f * p.wave(1.1)});
	// Begins to climb only after the squeeze has begun, and sinks back to its start at the end of
	// the beat. Taking off 0.5 centres the motion on the resting height.
	const float rise = smoothstep(0.08f, 0.55f, beat) - smoothstep(0.6f, 1, beat) - 0.5f;
	p.move(body, {0.03f * p.wave(0.4), 0.07f * now.height * rise + 0.02f * p.wave(0.9), 0.03f * p.wave(0.33, 1.6)});
	const float speed = std::min(glm::length(now.way) / 2.5f, 1.f);
	// Spins once in about 31 seconds. The angle is wrapped in double before it becomes a float, so
	// that it stays smooth when the time is large.
	p.turn(body, {0.08f * p.wave(0.7) + 0.2f * speed, float(std::fmod(0.2 * now.time, 2 * PI)), 0.08f * p.wave(0.5)});
}

// ---- below the ground

static void burrower(const Posing& p) {
	const CreatureMoment& now = p.now;
	// Sleep stands for being under the ground: at 1 the body is 1.15 heights down.
	const float h = now.height, a = 2 * PI * now.phase, hidden = now.sleep, out = 1 - hidden;
	p.move(body, {0.015f * now.walk * std::sin(a), -1.15f * h * hidden + 0.015f * h * out * p.wave(1.3), 0});
	p.turn(body, {0, 0.1f * now.walk * std::sin(a), 0.05f * out * p.wave(1.1)});
	// The mound stirs only if it walks while hidden, and the paws rub only while it is out.
	const float digs = now.walk * hidden, rub = p.twitch(0.5, 8) * out;  // the earth moves where it digs
	p.scale(mound, {1 + 0.05f * digs * p.wave(19), 1 + 0.16f * digs * p.wave(23), 1 + 0.05f * digs * p.wave(17)});
	p.nod(left_arm, (0.35f * p.wave(9) - 0.2f) * rub);
	p.nod(right_arm, (-0.35f * p.wave(9) - 0.2f) * rub);
	p.nod(head, (0.05f * p.wave(30) - 0.15f) * p.twitch(0.8, 10, 2));
	// Set outright, as the pose is still fresh when loops calls this; swim later only raises it.
	p.pose.below = 2 * h;
}

// ---- loops that all know

// Necks are short: whoever has long legs bows, about its hips.
void bend_to_grass(const Posing& p, float down) {
	// Legs up to 0.36 of the height need no bow, from 0.52 on it is the full 0.2. With 0.44 it is
	// half, 0.1.
	const float h = p.now.height, leg = p.now.leg, bow = 0.2f * smoothstep(0.36f, 0.52f, leg / h) * down;
	p.nod(body, bow);
	// Turning the body alone would swing its hips away, so it is shifted down and back in
	// proportion to the bow.
	p.move(body, {0, -0.28f * h * bow, -leg * bow});
	p.nod(head, (0.7f + 0.6f * leg / h) * down);
	p.pose.mouth = std::max(p.pose.mouth, down);
}

static void graze(const Posing& p) {
	const CreatureMoment& now = p.now;
	// Every seven seconds it looks up for a while, chewing.
	const float cycle = float(std::fmod(now.time, 7.0));
	// The head is fully up from 5.1 to 6.3 seconds and down again by 6.9, before the cycle starts
	// over at 7, so nothing jumps. The munching depends on graze and not on "down", hence it goes
	// on while looking up.
	const float up = smoothstep(4.6f, 5.1f, cycle) * (1 - smoothstep(6.3f, 6.9f, cycle)), down = now.graze * (1 - up);
	const float munch = 0.05f * now.graze * p.wave(9);
	switch (now.family) {
	case CreatureFamily::quad:
		bend_to_grass(p, down);
		p.nod(head, munch);
		break;
	case CreatureFamily::bird:
	case CreatureFamily::spirit: {
		const float peck = p.twitch(5, 6);
		p.nod(body, (0.25f + 0.2f * peck) * down);
		p.nod(head, (0.35f + 0.6f * peck) * down);
		// The mouth meets the ground only at the peck, not all the time as with the quads.
		p.pose.mouth = std::max(p.pose.mouth, down * peck);
		break;
	}
	case CreatureFamily::hopper:
		p.nod(body, 0.12f * down);
		p.nod(head, 0.5f * down + munch);
		p.pose.mouth = std::max(p.pose.mouth, down);
		break;
	// The remaining families eat with the jaw and a slight squash, without bowing.
	default: p.scale(jaw, {1, 1 + 0.8f * std::max(0.f, p.wave(8)) * down, 1}); p.squash(0.03f * down * p.wave(8));
	}
}

static void dance(const Posing& p) {
	const CreatureMoment& now = p.now;
	// "low" is 1 when the body is at its lowest, since both come from the same beat: it is
	// squashed on the ground and not at the top.
	const float w = now.dance, h = now.height, beat = p.wave(6), sway = p.wave(3), low = 1 - std::abs(beat);
	p.move(body, vec3(0.04f * sway, 0.08f * std::abs(beat), 0) * h * w);
	p.turn(body, vec3(0, 0.55f * sway, 0.1f * beat) * w);
	p.arms((1.2f + 0.6f * beat) * w);
	p.wings((0.5f + 0.4f * p.wave(12)) * w);
	p.turn(tail, {0, 0.4f * w * p.wave(12), 0});
	p.turn(cap, {0, 0, -0.12f * w * beat});
	p.turn(head, {0, 0, 0.15f * w * beat});
	p.squash(0.07f * low * w);
}

static void swim(const Posing& p) {
	const CreatureMoment& now = p.now;
	const float w = now.swim;
	// Lowers it by nearly the length of its legs, with a slight bobbing.
	p.move(body, {0, (0.012f * p.wave(2) - 0.95f * now.leg) * w, 0});
	p.turn(body, vec3(0.04f * p.wave(1.3), 0, 0.05f * p.wave(1.7)) * w);
	// The number of the limb shifts the wave, so that the legs do not all paddle in step.
	for (const Limb leg: {leg1, leg2, leg3, leg4}) p.nod(leg, 0.5f * w * p.wave(9, double(leg)));
	p.pose.loose = std::max(p.pose.loose, w);
	p.pose.below = std::max(p.pose.below, 2 * now.height * w);
}

// The plain way to fly, for families whose own loop has no flight in it.
static void fly(const Posing& p) {
	const CreatureMoment& now = p.now;
	const float w = now.fly;
	p.move(body, {0, (0.25f + 0.04f * p.wave(2.2)) * now.height * w, 0});
	p.wings((0.5f + 0.6f * p.wave(12)) * w);
}

CreaturePose CreaturePoses::loops(const CreatureMoment& now) {
	CreaturePose pose;
	// Must refer to the pose above and not copy it, as that one is returned.
	const Posing p{now, pose};
	// Set for the families that see to their own lift; without it fly would raise them and beat
	// their wings a second time.
	bool flies = false;  // in a way of its own
	switch (now.family) {
	case CreatureFamily::quad: quad(p); break;
	case CreatureFamily::bird:
		bird(p);
		flies = true;
		break;
	case CreatureFamily::hopper: hopper(p); break;
	case CreatureFamily::slime: slime(p); break;
	case CreatureFamily::flyer:
		flyer(p);
		flies = true;
		break;
	case CreatureFamily::bug:
		bug(p);
		flies = true;
		break;
	case CreatureFamily::crab: crab(p); break;
	case CreatureFamily::biped: biped(p); break;
	case CreatureFamily::spirit: spirit(p); break;
	case CreatureFamily::floater:
		floater(p);
		flies = true;
		break;
	case CreatureFamily::jelly: jelly(p); break;
	case CreatureFamily::burrower: burrower(p); break;
	}
	if (now.graze > 0.001f) graze(p);
	if (now.dance > 0.001f) dance(p);
	// A jelly swims in its own loop, and the paddling and sinking would spoil its beat.
	if (now.swim > 0.001f && now.family != CreatureFamily::jelly) swim(p);
	if (now.fly > 0.001f && !flies) fly(p);
	return pose;
}
