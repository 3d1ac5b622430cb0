// What creatures do once: on top of their loops.
#include "world/creatures/posing.h"

using enum Limb;

constexpr float STRIKE = 0.1f, STAYS = 0.14f, RETURNS = 0.26f;  // seconds of an attack, the last two after the blow

float CreaturePoses::duration(Gesture gesture, float blow) {
	switch (gesture) {
	case Gesture::eat: return 2.4f;
	case Gesture::peck: return 0.8f;
	case Gesture::happy: return 1.15f;
	case Gesture::hit: return 0.42f;
	case Gesture::die: return 1.05f;
	case Gesture::attack: return blow + STAYS + RETURNS;
	case Gesture::jump: return 0.8f;
	case Gesture::spin: return 0.9f;
	}
	return 0;
}

// Rises from 0 to 1 in the first seconds and falls back to 0 in the last, so that what it scales
// blends in and out of the loop. Eating, 2.4 long with 0.35 and 0.4, is at 1 from 0.35 to 2. If in
// + out exceed length, it never gets to 1.
static float envelope(float t, float length, float in, float out) {
	return smoothstep(0, in, t) * (1 - smoothstep(length - out, length, t));
}

// ---- eating

static void eat(const Posing& p, float t, float length) {
	const float e = envelope(t, length, 0.35f, 0.4f), munch = 0.07f * arc(t, 0.3f, length - 0.3f) * std::sin(11 * t);
	// Those on four legs get down through bend_to_grass and return here, before the nods below
	// would bend them a second time.
	if (p.now.family == CreatureFamily::quad) {
		bend_to_grass(p, e);
		return p.nod(head, munch);
	}
	if (p.now.family == CreatureFamily::bird) {
		// The absolute value doubles the beat: a peck every 0.3 s, not 0.6. The fourth power makes
		// it a quick jab with a pause between, as half a swing leaves only 0.5 to the fourth,
		// 0.06.
		const float peck = std::pow(std::abs(std::sin(2 * PI * t / 0.6f)), 4.f) * e;
		p.nod(body, 0.3f * e + 0.15f * peck);
		p.nod(head, 0.35f * e + 0.7f * peck);
		// max() keeps a beak that the pose has already opened wider.
		p.pose.mouth = std::max(p.pose.mouth, peck);
		return;
	}
	if (p.now.family == CreatureFamily::hopper) p.pose.mouth = std::max(p.pose.mouth, e);
	p.nod(head, 0.4f * e + munch);
	p.nod(body, 0.12f * e);
	const float chomp = std::max(0.f, std::sin(11 * t)) * e;
	p.scale(jaw, {1 + 0.1f * chomp, 1 + 0.7f * chomp, 1});
	p.squash(0.04f * chomp);
}

static void peck(const Posing& p, float t, float length) {
	// The jab peaks at 0.125, 0.375 and 0.625 s. The next would come at 0.875, when the 0.8 s are
	// over, so there are three.
	const float e = envelope(t, length, 0.1f, 0.18f), jab = std::pow(std::abs(std::sin(2 * PI * t / 0.5f)), 3.f) * e;
	if (p.now.family == CreatureFamily::bird) {
		p.nod(body, 0.35f * e + 0.15f * jab);
		p.nod(head, 0.35f * e + 0.75f * jab);
		p.pose.mouth = std::max(p.pose.mouth, jab);
		return;
	}
	p.nod(head, 0.25f * e + 0.35f * jab);
	p.nod(body, 0.1f * e);
	p.scale(jaw, {1, 1 + 0.6f * jab, 1});
}

// ---- joy and leaps

// Of those on four legs, in the air.
static void fold_legs(const Posing& p, float air) {
	if (p.now.family != CreatureFamily::quad || air < 0.001f) return;
	// A negative nod swings a hanging leg ahead, a positive one back: front legs reach out and
	// fold back at the knee, hind legs do the reverse.
	for (const Limb leg: {leg1, leg2}) p.nod(leg, -0.75f * air);
	for (const Limb knee: {knee1, knee2}) p.nod(knee, 1.35f * air);
	for (const Limb leg: {leg3, leg4}) p.nod(leg, 0.4f * air);
	for (const Limb knee: {knee3, knee4}) p.nod(knee, -0.8f * air);
	p.pose.loose = std::max(p.pose.loose, std::min(4 * air, 1.f));
}

static void happy(const Posing& p, float t, float length) {  // two hops
	const float h = p.now.height;
	p.move(body, {0, (0.32f * arc(t, 0.06f, 0.48f) + 0.13f * arc(t, 0.56f, 0.82f)) * h, 0});
	// It crouches before take-off, between the hops and, more weakly, at the last landing; the
	// term taken off stretches it on the way up.
	p.squash(
		0.15f * (arc(t, 0, 0.1f) + arc(t, 0.44f, 0.58f) + 0.6f * arc(t, 0.8f, 0.94f)) - 0.08f * arc(t, 0.08f, 0.3f));
	fold_legs(p, 0.7f * arc(t, 0.08f, 0.46f));
	const float e = envelope(t, length, 0.1f, 0.25f);
	p.turn(tail, vec3(0, 0.5f, 0.35f) * e * std::sin(28 * t));
	p.nod(ears, -0.3f * e);
	p.turn(head, vec3(-0.25f, 0, 0.12f * std::sin(9 * t)) * e);
	p.arms((2.3f + 0.25f * std::sin(14 * t)) * e);
	p.wings((0.5f + 0.5f * std::sin(30 * t)) * arc(t, 0.02f, 0.6f));
	p.scale(eyes, {1, 1 - 0.65f * arc(t, 0.05f, 1.1f), 1});
}

static void jump(const Posing& p, float t) {
	// Crouch and landing overlap the flight, from 0.16 to 0.2 and from 0.6 to 0.64, so squash
	// passes into stretch without a stop.
	const float h = p.now.height, air = arc(t, 0.16f, 0.64f), land = arc(t, 0.6f, 0.8f), low = arc(t, 0, 0.2f) + land;
	p.move(body, {0, 0.5f * h * air, 0});
	p.squash(0.2f * low - 0.12f * air);
	if (p.now.family == CreatureFamily::quad) fold_legs(p, air);
	else {
		p.nod(leg1, -0.5f * air);
		p.nod(leg2, 0.5f * air);
		p.nod(leg3, 0.7f * air);
		p.nod(leg4, 0.7f * air);
	}
	p.wings(air);
	p.arms(1.2f * air);
	p.nod(ears, 0.3f * land - 0.4f * air);
}

static void spin(const Posing& p, float t, float length) {
	// A full turn ends where it began, so nothing snaps back when the gesture is over.
	p.turn(body, {0, 2 * PI * smoothstep(0, length, t), 0});
	p.move(body, {0, 0.18f * p.now.height * arc(t, 0.05f, length - 0.1f), 0});
	p.arms(1.3f * arc(t, 0, length));
	p.wings(0.9f * arc(t, 0, length));
	p.pose.loose = std::max(p.pose.loose, envelope(t, length, 0.1f, 0.15f));
}

// ---- fighting

static void hit(const Posing& p, float t) {
	// There is no envelope: the blow shows at once at t = 0 and dies away. At the end, 0.42 s, e
	// is exp(-3.36) = 0.03, too little for a visible jump.
	const float h = p.now.height, e = std::exp(-8 * t), ring = std::sin(38 * t) * std::exp(-9 * t);
	p.squash(0.24f * e + 0.06f * ring);
	p.turn(body, {-0.28f * e, 0, 0.12f * ring});
	p.move(body, {0, 0.05f * h * arc(t, 0, 0.3f), -0.08f * h * e});
	p.nod(head, -0.3f * e);
	p.wings(0.8f * e);
	p.arms(0.5f * e);
	const bool gapes = p.now.family == CreatureFamily::slime;  // all face: it is wide-eyed with surprise
	if (t < 0.28f) p.scale(eyes, gapes ? vec3(1.2f, 1.3f, 1.1f) : vec3(1.15f, 0.2f, 1));
	if (t < 0.28f && gapes) p.scale(jaw, {0.9f, 2.6f, 1.1f});
	if (p.now.family == CreatureFamily::burrower) p.move(body, {0, -0.6f * h * arc(t, 0, 0.42f), 0});  // it ducks
}

// Knocked off its feet, it falls over and is gone. Monsters are taken away after a third of a second: by then it lies.
static void die(const Posing& p, float t) {
	const float h = p.now.height, fall = smoothstep(0.04f, 0.27f, t), gone = smoothstep(0.36f, 0.5f, t);
	p.move(body, {0, 0.3f * h * arc(t, 0, 0.26f) - 0.9f * p.now.hover * fall, -0.2f * h * fall});
	const bool soft = p.now.family == CreatureFamily::slime || p.now.family == CreatureFamily::jelly ||
					  p.now.family == CreatureFamily::burrower;
	if (soft) {
		const float flat = smoothstep(0.12f, 0.28f, t);
		p.scale(body, {1 + 0.55f * flat, 1 - 0.8f * flat, 1 + 0.55f * flat});
	} else {
		p.turn(body, {-0.3f * arc(t, 0, 0.27f), 0.5f * fall, 1.5f * fall});
		// About its middle: bodies on four legs turn about the ground, those on two about their hips.
		p.move(body, vec3(p.now.family == CreatureFamily::biped ? 0.1f * h : 0.45f * h, -p.now.leg, 0) * fall);
	}
	// Goes by the numbers of the enum: leg1 is 11, so the left legs, 1 and 3, get 0.25 and the
	// right ones -0.25.
	for (const Limb leg: {leg1, leg2, leg3, leg4}) p.nod(leg, (int(leg) % 2 ? 0.25f : -0.25f) * fall);
	p.arms(0.4f * fall);
	p.wings(0.9f * fall);
	p.scale(eyes, {1, 0.15f, 1});
	// Kept just above 0, as a matrix scaled by 0 has no inverse. The mound does not move with the
	// body and has to vanish on its own.
	for (const Limb limb: {body, mound}) p.scale(limb, vec3(std::max(1 - gone, 0.001f)));
	p.pose.loose = std::max(p.pose.loose, smoothstep(0, 0.08f, t));
	p.pose.mouth *= 1 - fall;
}

namespace {
// Leans away from its aim and holds; then down through the mark in a tenth of a second.
struct Blow {
	float away, down;  // 0 to 1
	float leap;        // the way from take-off to the blow, for those that jump
	// blow has to be above 0, as it divides here. With 0.5 the strike begins at 0.4; at 0.45
	// struck is 0.5, down 0.25 and away about 0.75; at 0.5 down is 1 and away 0. Then down holds
	// until 0.64 and is gone at 0.9, the end that duration() gives.
	Blow(float t, float blow) {
		const float begins = std::max(blow - STRIKE, 0.f),
					struck = std::clamp((t - begins) / (blow - begins), 0.f, 1.f);
		const float back = 1 - smoothstep(blow + STAYS, blow + STAYS + RETURNS, t);
		down = struck * struck * back;
		// The shorter limit is for quick blows: the creature has leaned back fully before the
		// strike begins.
		away = smoothstep(0, std::min(0.3f, 0.7f * begins), t) * (1 - struck * struck);
		away *= 1 + 0.04f * std::sin(55 * t) * smoothstep(0.3f, 0.8f, t / blow);  // it trembles before it lets go
		leap = std::clamp((t - (blow - 2 * STRIKE)) / (2 * STRIKE), 0.f, 1.f);
	}
};
}

static void attack(const Posing& p, float t, float blow) {
	const float h = p.now.height;
	const Blow b(t, blow);
	const float away = b.away, down = b.down;
	p.nod(jaw, 0.45f * down);
	p.scale(jaw, {1 + 0.3f * down, 1 + 0.9f * down, 1});
	switch (p.now.family) {
	case CreatureFamily::slime: {
		// The root puts the top of the leap at a quarter of its 0.2 s, sqrt(0.25) = 0.5. After the
		// blow leap stays 1, which keeps the slime on the ground.
		const float air = std::sin(PI * std::sqrt(b.leap));  // up quickly, and down on it
		p.move(body, {0, 0.55f * h * air, 0.5f * h * down - 0.12f * h * away});
		p.squash(0.3f * away * (1 - air) - 0.2f * air + 0.3f * down);
		p.nod(body, -0.22f * away + 0.1f * down);
		break;
	}
	case CreatureFamily::flyer:
		p.move(body, {0, 0.18f * h * away - 0.62f * p.now.hover * down, 0.55f * h * down - 0.2f * h * away});
		p.nod(body, 0.7f * down - 0.45f * away);
		p.wings(1.0f * away - 0.5f * down);
		break;
	case CreatureFamily::crab:
		p.move(body, {0, 0, 0.3f * h * down - 0.15f * h * away});
		p.nod(body, 0.12f * down - 0.22f * away);
		p.turn(left_arm, {-0.7f * away + 0.1f * down, 0.45f * down - 0.6f * away, 0});  // claws spread, then shut
		p.turn(right_arm, {-0.7f * away + 0.1f * down, 0.6f * away - 0.45f * down, 0});
		break;
	case CreatureFamily::biped: {
		// These two swing both arms and do not twist; the others draw the right shoulder back,
		// then throw it forward.
		const bool both = p.now.id == "shadow_brute" || p.now.id == "ice_golem";
		p.turn(body, {0.5f * down - 0.28f * away, (both ? 0 : 0.35f) * (away - down), 0});
		p.move(body, {0, -0.05f * h * down, 0.2f * h * down - 0.1f * h * away});
		p.turn(right_arm, {-2.6f * away - 0.95f * down, 0, 0.2f * away});
		p.turn(left_arm, {both ? -2.6f * away - 0.95f * down : -0.5f * away - 0.4f * down, 0, -0.2f * away});
		p.nod(head, 0.25f * away - 0.35f * down);  // it never takes its eyes off
		// Set, not added: it replaces whatever step the pose held.
		p.pose.step = 0.32f * h * down - 0.1f * h * away;
		break;
	}
	case CreatureFamily::floater:
		p.move(body, {0, 0.1f * h * away - 0.35f * p.now.hover * down, 0.4f * h * down - 0.18f * h * away});
		p.nod(body, 0.5f * down - 0.4f * away);
		p.nod(head, -0.3f * down + 0.2f * away);
		p.arms(0.5f * away, -1.6f * away - 0.9f * down);
		p.scale(ears, vec3(1 + 0.6f * down + 0.2f * away));
		break;
	case CreatureFamily::burrower:
		p.move(body, {0, (0.08f * down - 0.25f * away + 1.15f * p.now.sleep * down) * h, 0.12f * h * down});
		p.nod(body, 0.45f * down - 0.15f * away);
		p.arms(0.5f * away, -0.9f * away - 1.1f * down);
		break;
	// Quads, birds and hoppers come here, as would a family added without a case of its own.
	default:
		p.move(body, {0, (0.05f * down - 0.03f * away) * h, 0.3f * h * down - 0.14f * h * away});
		p.turn(body, {0.16f * down - 0.2f * away, 0, 0});
		p.squash(0.08f * away);
		p.nod(head, 0.3f * down - 0.3f * away);
		p.wings(1.1f * away);
		p.nod(ears, -0.4f * away);
		p.arms(1.2f * away, -0.6f * away - 1.1f * down);
	}
}

// Changes pose in place, so it must already hold the loop: the gestures work on top of it and
// compare with its mouth and loose. t counts seconds from the start of the gesture.
void CreaturePoses::add(CreaturePose& pose, const CreatureMoment& now, Gesture gesture, float t, float blow) {
	const Posing p{now, pose};
	const float length = duration(gesture, blow);
	switch (gesture) {
	case Gesture::eat: return eat(p, t, length);
	case Gesture::peck: return peck(p, t, length);
	case Gesture::happy: return happy(p, t, length);
	case Gesture::hit: return hit(p, t);
	case Gesture::die: return die(p, t);
	case Gesture::attack: return attack(p, t, blow);
	case Gesture::jump: return jump(p, t);
	case Gesture::spin: return spin(p, t, length);
	}
}
