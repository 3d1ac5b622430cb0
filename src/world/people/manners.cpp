/*
 * Lays gestures, glances, faces and carried things over a pose that a figure already has. Each
 * frame advance() moves the clocks, settles which manner is on, then shifts the weight, turns the
 * head, shows a face, moves the arms and at last sets what is carried. The manners are rows of a
 * table, and a change blends the row before into the row now done. Turns and shifts are added to
 * the joints, not set, so the pose must be laid afresh before every call, or they would pile up.
 * The arms come after the head, since some hands are placed from the mouth.
 */
#include "world/people/manners.h"

#include "world/people/aim.h"
#include "world/people/hands.h"
#include "world/people/life.h"

#include <array>
#include <cmath>
#include <span>

namespace {
constexpr float CHANGE = 0.45f;            // seconds from one manner to the next
constexpr float LONG = 9, SHORT = 3.2f;    // seconds that one stands so, and that one says something
constexpr float NECK = 1.1f, NOD = 0.35f;  // radians that a head turns
// Only the sideways angle is multiplied by this, and before it is clamped: a face at 90 degrees
// asks for 1.57 * 0.65 = 1.02 radians, still within NECK.
constexpr float GLANCE = 0.65f;            // the eyes do the rest: a face is to be seen

// Where the hands are, of the torso, as the right one has it: for the left x is turned round. Tiles before the body is
// scaled; degrees.
struct Hand {
	vec3 at, elbow, moves{0};  // moves: to and fro around it
	bool of_mouth = false;     // "at" is seen from there, wherever the head turns
};
// One row of WAYS, found by the number of its Manner. A side without a Hand leaves that arm to the
// pose beneath, or to what it carries.
struct Way {
	std::optional<Hand> left, right;
	float rate = 0;      // of the movement, radians a second
	float apart = 0.9f;  // between the two hands, radians
	vec3 torso{0}, head{0};
	Face face = Face::calm;
	float hop = 0;      // tiles
	bool open = false;  // the hands, toward us
	Fingers fingers = Fingers::rest;
	vec3 palms{0};  // where they look, of the right one; 0: as the arm has them
	vec3 ahead{0};  // and their fingers

	// look() asks this to keep the head nearly still while a hand is at the mouth, for such a hand
	// follows each turn of the head.
	bool face_ahead() const { return (left && left->of_mouth) || (right && right->of_mouth); }
};
using enum Manner;
// Ways for the elbow to point, as the right arm has them. reach() and move_arms() turn x round for
// the left, as they do with the place of the hand.
constexpr vec3 OUT{1, -0.1f, -0.35f}, DOWN{0.5f, -1, -0.2f};

// clang-format off
const Way WAYS[] = {
	/* rest */ {},
	/* hips */ {.left = Hand{{0.2f, 0.055f, 0.13f}, OUT}, .right = Hand{{0.2f, 0.055f, 0.13f}, OUT}, .torso = {-3, 0, 0}, .fingers = Fingers::rest, .palms = {-1, -0.3f, 0}, .ahead = {-0.2f, -0.3f, 1}},
	/* clasped */ {.left = Hand{{0.015f, 0.0f, 0.26f}, OUT}, .right = Hand{{0.035f, 0.03f, 0.275f}, OUT}, .fingers = Fingers::take},
	/* behind */ {.left = Hand{{0.06f, 0.02f, -0.23f}, OUT}, .right = Hand{{0.05f, 0.0f, -0.24f}, OUT}, .torso = {-4, 0, 0}},
	/* chin */ {.left = Hand{{0.0f, 0.04f, 0.26f}, OUT}, .right = Hand{{0.08f, 0.27f, 0.34f}, DOWN}, .head = {5, 0, 5}, .fingers = Fingers::point, .palms = {-0.4f, 0, -1}},
	/* tell */ {.left = Hand{{0.3f, 0.14f, 0.26f}, DOWN, {0.05f, 0.07f, 0.03f}},
		.right = Hand{{0.32f, 0.2f, 0.28f}, DOWN, {0.08f, 0.12f, 0.03f}}, .rate = 4.6f, .torso = {3, 0, 0}, .palms = {-0.5f, 1, 0}},
	/* offer */ {.right = Hand{{0.3f, 0.16f, 0.28f}, DOWN, {0.02f, 0.03f, 0.03f}}, .rate = 3.2f, .head = {0, 0, -6}, .face = Face::soft, .fingers = Fingers::flat, .palms = {-0.3f, 1, 0}},
	/* point */ {.right = Hand{{0.5f, 0.42f, 0.34f}, DOWN, {0.02f, 0.03f, 0}}, .rate = 5, .torso = {5, -8, 0},
		.face = Face::glad, .fingers = Fingers::point},
	/* laugh */ {.left = Hand{{0.2f, 0.055f, 0.13f}, OUT}, .right = Hand{{0.06f, 0.05f, 0.27f}, OUT, {0, 0.012f, 0}}, .rate = 17,
		.torso = {-9, 0, 0}, .head = {-12, 0, 5}, .face = Face::laugh, .fingers = Fingers::flat, .palms = {-0.3f, 0, -1}},
	/* clap */ {.left = Hand{{0.14f, 0.15f, 0.34f}, DOWN, {0.065f, 0, 0}}, .right = Hand{{0.14f, 0.15f, 0.34f}, DOWN, {0.065f, 0, 0}},
		.rate = 13, .apart = 0, .torso = {4, 0, 0}, .face = Face::glad, .fingers = Fingers::flat, .palms = {-1, 0, 0}, .ahead = {0, 1, 0.8f}},
	/* warm */ {.left = Hand{{0.03f, 0.17f, 0.32f}, DOWN, {0, 0.02f, 0}}, .right = Hand{{0.03f, 0.17f, 0.32f}, DOWN, {0, -0.02f, 0}},
		.rate = 9, .torso = {7, 0, 0}, .head = {6, 0, 0}, .fingers = Fingers::flat, .palms = {-1, 0, 0}, .ahead = {0, 1, 0.8f}},
	/* sip */ {.right = Hand{{0.075f, -0.045f, 0.045f}, DOWN, {}, true}, .head = {9, 0, 0}, .face = Face::content},
	/* cheer */ {.left = Hand{{0.6f, 0.78f, -0.02f}, OUT, {0.05f, 0.07f, 0}}, .right = Hand{{0.6f, 0.78f, -0.02f}, OUT, {0.05f, 0.07f, 0}},
		.rate = 9, .torso = {-7, 0, 0}, .head = {-8, 0, 0}, .face = Face::laugh, .hop = 0.13f, .open = true},
	/* toast */ {.right = Hand{{0.46f, 0.45f, 0.2f}, DOWN, {0.01f, 0.03f, 0}}, .rate = 4, .head = {-8, 0, 4}, .face = Face::glad},
	/* sing */ {.left = Hand{{0.24f, 0.17f, 0.3f}, DOWN, {0.03f, 0.04f, 0}}, .right = Hand{{0.05f, 0.12f, 0.27f}, OUT}, .rate = 2.6f,
		.torso = {-5, 0, 0}, .head = {-10, 0, 6}, .face = Face::laugh, .palms = {-0.5f, 1, 0}},
	/* lean */ {.left = Hand{{0.02f, 0.03f, 0.26f}, OUT}, .right = Hand{{0.16f, 0.32f, 0.34f}, DOWN}, .torso = {20, 0, 0},
		.head = {-10, 0, 10}, .face = Face::smirk, .fingers = Fingers::take, .palms = {-1, 0, -0.4f}},
	/* hold */ {.left = Hand{{0.1f, 0.1f, 0.29f}, OUT}, .right = Hand{{0.1f, 0.1f, 0.29f}, OUT}, .face = Face::soft, .fingers = Fingers::take},
	/* gasp */ {.left = Hand{{0.3f, 0.37f, 0.26f}, DOWN}, .right = Hand{{0.3f, 0.37f, 0.26f}, DOWN}, .torso = {-7, 0, 0},
		.head = {-7, 0, 0}, .face = Face::amazed, .open = true},
	/* eat */ {.left = Hand{{0.03f, -0.05f, 0.05f}, DOWN, {0, 0.014f, 0}, true}, .rate = 7, .head = {7, 0, 0}, .fingers = Fingers::pinch},
	/* embrace */ {.left = Hand{{0.2f, 0.055f, 0.13f}, OUT}, .right = Hand{{0.58f, 0.3f, -0.08f}, OUT, {0, 0.012f, 0}}, .rate = 3,
		.head = {0, 0, 3}, .face = Face::glad, .fingers = Fingers::flat},
	/* listen */ {.left = Hand{{0.03f, 0.02f, 0.25f}, OUT}, .right = Hand{{0.37f, 0.46f, 0.06f}, OUT}, .torso = {8, 14, 0},
		.head = {4, 12, -9}, .fingers = Fingers::flat, .palms = {0, 0, 1}},
	/* wave */ {.right = Hand{{0.56f, 0.68f, 0.1f}, OUT, {0.1f, 0.02f, 0}}, .rate = 8, .head = {-6, 0, -5}, .face = Face::glad,
		.open = true},
	/* shy */ {.left = Hand{{0.02f, -0.03f, 0.24f}, OUT, {0.01f, 0, 0}}, .right = Hand{{0.03f, -0.02f, 0.25f}, OUT, {0.01f, 0, 0}},
		.rate = 5, .torso = {5, 0, 0}, .head = {9, 0, 11}, .face = Face::soft},
	/* explain */ {.left = Hand{{0.06f, 0.02f, -0.23f}, OUT}, .right = Hand{{0.4f, 0.24f, 0.22f}, DOWN, {0.07f, 0.07f, 0.03f}},
		.rate = 2.8f, .torso = {-5, 0, 0}, .head = {-5, 0, 0}, .face = Face::glad, .fingers = Fingers::point},
	/* hurray */ {.left = Hand{{0.2f, 0.055f, 0.13f}, OUT}, .right = Hand{{0.52f, 0.82f, 0.04f}, OUT, {0.03f, 0.09f, 0}}, .rate = 9,
		.torso = {-5, 0, -5}, .head = {-8, 0, -6}, .face = Face::laugh, .hop = 0.05f, .fingers = Fingers::fist},
};
// clang-format on
static_assert(std::size(WAYS) == count_of<Manner>());

// What each nature does as it talks, as it listens, and where there is something to celebrate.
struct Habits {
	// A manner that stands twice in a list comes up about twice as often, as pick() draws by
	// position.
	std::array<Manner, 5> talks, listens, merry;
	std::array<Face, 3> moods;  // as long as the hands say nothing else
};
constexpr Habits HABITS[] = {
	// plain
	{{tell, offer, tell, point, laugh}, {hips, rest, behind, chin, laugh}, {clap, hips, wave, laugh, hurray},
		{Face::glad, Face::soft, Face::laugh}},
	// lively
	{{tell, point, laugh, gasp, wave}, {hips, gasp, laugh, chin, listen}, {clap, wave, cheer, laugh, hurray},
		{Face::laugh, Face::wink, Face::glad}},
	// shy
	{{offer, lean, shy, tell, lean}, {clasped, shy, behind, chin, rest}, {shy, clap, behind, hold, rest},
		{Face::soft, Face::content, Face::glad}},
	// stately
	{{explain, point, explain, offer, tell}, {behind, chin, hips, behind, listen}, {explain, clap, behind, hips, point},
		{Face::soft, Face::glad, Face::smirk}},
	// gruff
	{{offer, tell, hips, point, tell}, {hips, behind, chin, hips, listen}, {hips, rest, behind, hurray, hips},
		{Face::smirk, Face::calm, Face::soft}},
};
// This checks the number of rows, not their order: a new Nature needs its row at the same place as
// in the enum.
static_assert(std::size(HABITS) == count_of<Nature>());

// The place of a hand that carries something while no gesture needs it, and which hand that is.
struct Baggage {
	Hand held;
	bool left = false;
};
// Whatever is neither basket nor lantern shares the last place, even nothing at all, so callers
// must look at the thing itself to know whether a hand is full.
Baggage baggage(Carried what) {
	if (what == Carried::basket) return {{{0.22f, 0.06f, 0.2f}, OUT}, true};
	if (what == Carried::lantern) return {{{0.33f, 0.14f, 0.22f}, DOWN}};
	return {{{0.23f, 0.07f, 0.25f}, DOWN}};
}

// The height runs at 0.83 of the pace, so that the hand wanders instead of tracing the same loop.
// For the right hand of tell at phase 0, the height is 0.2 + 0.12 * sin(0.6) = 0.268, and z is
// 0.28 + 0.03 = 0.31.
vec3 swing(const Hand& hand, float phase) {
	return hand.at + hand.moves * vec3(std::sin(phase), std::sin(phase * 0.83f + 0.6f), std::cos(phase));
}

// Adds to the rotation, so two manners with shares of 1 - in and in mix into one posture.
void turn(Object& part, vec3 degrees, float amount) { part.rotation += glm::radians(degrees) * amount; }
}

// Both seeds come from the owner's number, so the same figure begins alike each time. Number 10
// starts its clock at 10 / 7 = 1.43 seconds, and the remainder keeps every start below 145. The
// lowest bit of chance is set because the shifts in choose() would never leave zero.
Manners::Manners(CharacterRig& owner)
	: Object("Manners"),
	  rig(owner),
	  time(double(owner.number() % 1013) / 7),
	  chance(uint32_t(owner.number() * 2654435761u) | 1) {}

void Manners::carry(Carried what) {
	// Asking again for what is already carried changes nothing, so this may be called every frame.
	if (std::exchange(carried, what) == what) return;
	if (thing) thing->remove();
	if (what == Carried::nothing) return;
	thing = hang_into(baggage(what).left ? rig.joint(Joint::left_hand) : rig.tool_socket(), what);
}

// The same one twice would be no change.
Manner Manners::choose(const Now& now) {
	// Draws from a list with a xorshift generator. If the draw is what is being done already, the
	// entry after it is taken, the last one wrapping round to the first.
	const auto pick = [&](std::span<const Manner> all) {
		chance ^= chance << 13;
		chance ^= chance >> 17;
		chance ^= chance << 5;
		const Manner found = all[chance % all.size()];
		return found == doing ? all[(chance + 1) % all.size()] : found;
	};
	const auto among = [&](std::initializer_list<Manner> all) { return pick(std::span(all.begin(), all.size())); };
	const bool cup = carried == Carried::cup || carried == Carried::mug;
	const Habits& own = HABITS[size_t(now.nature)];
	// The first line that fits wins, so the order is the rule: short figures at a feast come
	// before whatever is in their hands, a cup at a feast before being sober, and talking before
	// the cold.
	if (now.merry && rig.look.height < 0.8) return among({cheer, clap, gasp, laugh, point});
	if (now.merry && cup) return now.talks ? among({toast, laugh, tell}) : among({sip, rest, sip, toast});
	if (now.sober) return now.talks ? among({tell, offer, rest}) : among({rest, clasped, behind, rest});
	if (carried == Carried::plate) return now.talks ? among({rest, tell}) : among({eat, rest});
	if (now.merry && carried == Carried::nothing) return pick(now.talks ? own.talks : own.merry);
	if (now.talks) return pick(own.talks);
	if (cup) return now.listens ? among({rest, sip, laugh, rest}) : among({rest, sip});
	// Cups, mugs and plates have been dealt with above. What is left keeps a hand busy, so no
	// two-handed gestures are offered here.
	if (carried != Carried::nothing) return now.listens ? among({rest, laugh}) : rest;
	if (now.cold) return among({warm, clasped, warm, behind});
	if (now.listens) return pick(own.listens);
	return among({hips, behind, clasped, rest, chin});
}

// One leg carries, the other rests; the feet stay where they are.
void Manners::shift_weight(float amount) {
	// The sine is raised 2.2 times and cut at 1, so he stands on one leg for about 70 percent of a
	// 20 second round and changes over fairly quickly between.
	const float wave = std::clamp(2.2f * float(std::sin(0.31 * time)), -1.f, 1.f) * amount, over = 0.036f * wave;
	// The angle that brings the feet back under a body moved aside: at most 0.036 / 0.37, about
	// 0.097 radians. The legs take it one way and the feet the other, which keeps the soles level.
	const float lean = over / 0.37f;
	Object& hips = rig.joint(Joint::hips);
	hips.position.x += over;
	hips.rotation.z -= 0.06f * wave;
	rig.joint(Joint::torso).rotation.z += 0.09f * wave;
	rig.joint(Joint::head).rotation.z -= 0.05f * wave;
	for (const int right: {0, 1}) {
		const auto side = [&](Joint left) -> Object& { return rig.joint(left, right); };
		// With wave at 1 the body is over the right leg and the left one rests. Its bend adds up
		// to nothing, -0.16 + 0.3 - 0.14 = 0, so the knee gives while the foot stays flat.
		const float rests = std::max(0.f, right ? -wave : wave);  // +x is the right
		side(Joint::left_leg).rotation += vec3(-0.16f * rests, 0, -lean + 0.06f * wave);
		side(Joint::left_shin).rotation.x += 0.3f * rests;
		side(Joint::left_foot).rotation += vec3(-0.14f * rests, 0, lean);
	}
}

// Head, then a part of the shoulders. Whoever looks at nobody looks around.
void Manners::look(const Now& now, float seconds) {
	vec2 wanted(0.5f * float(std::sin(0.23 * time)) * float(std::sin(0.71 * time)), 0);
	if (now.looks_at) {
		const vec3 there = rig.from_world(*now.looks_at);
		// The distance is kept from falling below 0.3, or somebody very near would make the head
		// tip steeply.
		const float far = std::max(glm::length(vec2(there.x, there.z)), 0.3f);
		const float eyes = 1.05f * rig.avatar.scale.y;
		wanted = {GLANCE * std::atan2(there.x, there.z), std::atan2(there.y - eyes, far)};
		// The angle is already scaled by GLANCE here, so 1.5 means about 2.3 radians, or 132
		// degrees, to the side. Beyond that he looks straight ahead rather than straining at the
		// end of his neck.
		if (std::abs(wanted.x) > 1.5f) wanted = vec2(0);  // behind him
	}
	wanted = glm::clamp(wanted, vec2(-NECK, -NOD), vec2(NECK, NOD));
	if (WAYS[size_t(doing)].face_ahead()) wanted *= 0.25f;
	// This must come before gaze is moved on: the difference is the way the head has still to go,
	// and the eyes run ahead by twice that. Once the head has arrived, only 0.9 of the angle
	// remains.
	if (now.looks_at) rig.glance(0.9f * wanted + 2.f * (wanted - gaze));
	follow(gaze, wanted, 5, seconds);
	// The slow sine lets the quick one through in bursts, and the cut at zero makes the head dip
	// from its place but never rise above it.
	const float nods = now.listens ? 0.07f * std::max(0.f, float(std::sin(5.2 * time) * std::sin(0.9 * time))) : 0;
	// Torso and head share the turn, 0.3 and 0.7, which together make the whole of gaze.x.
	rig.joint(Joint::torso).rotation.y += 0.3f * gaze.x;
	Object& head = rig.joint(Joint::head);
	head.rotation.y += 0.7f * gaze.x;
	head.rotation.x += nods - gaze.y;
}

// Brings one arm to where a manner wants it, as far as amount says. Nothing happens if the manner
// has no use for that hand.
void Manners::reach(Manner how, bool right, float amount) const {
	const Way& way = WAYS[size_t(how)];
	const std::optional<Hand>& hand = right ? way.right : way.left;
	const vec3 side(right ? 1 : -1, 1, 1);
	if (!hand || amount <= 0) return;
	// The clock runs for days, so the phase is wrapped before it becomes a float. 200 * PI is 100
	// whole turns, and 83 whole turns at the 0.83 pace in swing(), so neither sine jumps at the
	// wrap.
	const float phase = float(std::fmod(way.rate * time, 200 * PI)) + (right ? 0 : way.apart);
	vec3 place = swing(*hand, phase) * side;
	// The offset is from the mouth, in the space of the head; dividing by the scale of the head
	// keeps its length when the transform multiplies it again. The head must have its final turn
	// by now, which is why look() and the turns in move_arms() go first.
	if (hand->of_mouth)
		place = apply(rig.joint(Joint::head).transform(), MOUTH_AT + place / rig.joint(Joint::head).scale);
	lend_shoulder(rig, right, place, amount);
	reach_for(rig, right, place, hand->elbow * side, amount);
	const bool points = right || way.fingers != Fingers::point;  // with one hand only
	shape_hand(rig, right, points ? way.fingers : Fingers::rest, amount);
	if (way.palms != vec3(0)) lay_palm(rig, right, way.palms * side, amount, way.ahead * side);
}

void Manners::move_arms(float amount) const {
	const Baggage bag = baggage(carried);
	const bool full = thing && thing->visible;
	// Goes from 0 to 1 in the first 0.45 seconds of a manner and is 0.5 at 0.225: a laugh begun
	// from rest then leans the torso back by 4.5 of its 9 degrees.
	const float in = smoothstep(0, CHANGE, age);
	for (const auto& [manner, share]: {std::pair(before, amount * (1 - in)), std::pair(doing, amount * in)}) {
		const Way& way = WAYS[size_t(manner)];
		turn(rig.joint(Joint::torso), way.torso, share);
		turn(rig.joint(Joint::head), way.head, share);
	}
	for (const bool right: {false, true}) {
		// Only sip and toast may move the hand that carries something. For all other manners it
		// stays where baggage() puts it.
		const bool held = full && right != bag.left, busy = doing == sip || doing == toast;
		const vec3 side(right ? 1 : -1, 1, 1);
		// Held with full strength, not with amount: a thing still has to be carried while the arms
		// are not free for gestures.
		if (held) reach_for(rig, right, bag.held.at * side, bag.held.elbow * side, 1);
		if (held && !busy && before != sip && before != toast) continue;
		const Way& next = WAYS[size_t(doing)];
		const bool goes_on = right ? next.right.has_value() : next.left.has_value();
		// If the next manner uses this hand too, the old one stays at full strength and the new
		// one is laid over it, so the arm goes from one to the other without sinking toward the
		// pose between them. Otherwise, or over a carrying hand, the old one fades out.
		if (in < 1 && (!held || before == sip || before == toast))
			reach(before, right, goes_on && !held ? amount : amount * (1 - in));
		if (!held || busy) reach(doing, right, in * amount);
		const Way& last = WAYS[size_t(before)];
		// The two parts add up to 1 when both manners open this hand, so from cheer to wave the
		// right hand stays open throughout while the left one closes.
		const float open =
			(next.open && goes_on ? in : 0.f) + (last.open && (right ? last.right : last.left) ? 1 - in : 0.f);
		if (open > 0) open_hand(rig, right, open * amount);
		keep_off_head(rig, right);
	}
}

// Upright, whatever the arm does, and tipped toward the lips.
void Manners::hold_things() const {
	if (!thing || !thing->visible) return;
	const float turned = rig.joint(Joint::torso).rotation.y + rig.joint(Joint::head).rotation.y;
	const bool right = !baggage(carried).left;
	// At rest lifts is 0 and the thing stands upright. While he sips it grows toward 1, tipping by
	// up to 0.75 radians, turned along with torso and head so that it tips toward the face. A
	// toast does not raise lifts, so nothing is tipped then.
	hold_upright(rig, right, vec3(-0.75f, turned, 0) * lifts);
	hold_carried(rig, right, carried);
}

// Lips move as one speaks; a laugh comes and goes.
void Manners::show_face(const Now& now) const {
	// Two sines of unrelated pace make pauses of uneven length, so the mouth does not open and
	// close like a clock.
	const bool speaks = now.talks && std::sin(9.7 * time) + std::sin(5.9 * time) > 0.1;
	Face face = WAYS[size_t(doing)].face;
	if (doing == sing) face = std::sin(4.4 * time) > -0.5 ? Face::glad : Face::calm;
	if (face == Face::calm && speaks) face = Face::glad;
	if (face == Face::calm && rig.feels <= 0 && (now.merry || now.listens) && !now.sober && doing != eat) {
		// The three moods take two seconds each, then the face is calm again: 3 seconds of a round
		// of 9 at a feast, 14 of a round of 20 for a listener.
		const double part = std::fmod(time, now.merry ? 9 : 20) / 2;
		if (part < 3) face = HABITS[size_t(now.nature)].moods[size_t(part)];
	}
	// A calm face is not shown at all, which leaves standing whatever the rig has otherwise.
	if (face != Face::calm) rig.show(face);
}

// Call this once a frame, after the motion. The order within matters too: the manner is settled
// before anything reads doing, and the things come last because they sit in hands that have just
// been moved.
void Manners::advance(float seconds, const Now& now) {
	time += seconds;
	age += seconds;
	until -= seconds;
	follow(standing, now.stands ? 1.f : 0.f, 6, seconds);
	follow(free, now.arms ? 1.f : 0.f, 8, seconds);
	// A manner asked for in does holds at once and for as long as it is asked. Without one, a new
	// choice is made only when the time is up, which it is on the first call, as until starts at
	// 0.
	const Manner wanted = now.does ? *now.does : until <= 0 ? choose(now) : doing;
	// The factor lies between 0.75 and 1.245, so a talker changes after 2.4 to 4 seconds and
	// others after 6.75 to 11.2, and a crowd does not change in step.
	if (until <= 0) until = (now.talks || wanted == sip ? SHORT : LONG) * (0.75f + 0.5f * float(chance % 100) / 100);
	if (wanted != doing) {
		before = std::exchange(doing, wanted);
		age = 0;
	}
	if (standing > 0.01f) shift_weight(standing);
	look(now, seconds);
	show_face(now);
	if (const float hop = WAYS[size_t(doing)].hop; hop > 0)
		rig.body.position.y += hop * standing * free * std::abs(float(std::sin(7.5 * time)));
	if (thing) thing->visible = now.hands;
	follow(lifts, doing == sip ? 1.f : 0.f, 9, seconds);
	// With something in the hand the arms are set even when free has sunk to 0, for the carrying
	// arm does not depend on it.
	if (free > 0.01f || thing) move_arms(free);
	hold_things();
}
