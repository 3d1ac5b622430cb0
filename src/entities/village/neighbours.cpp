#include "entities/village/neighbours.h"

#include "entities/scenes/heights.h"
#include "world/people/aim.h"
#include "world/people/life.h"
#include "world/player.h"

#include <cmath>

namespace {
constexpr float TURN = 8;                                    // how quickly they turn, for a step of exponential easing
constexpr float ASIDE = 0.25f, ASIDE_SPEED = 1, RUN = 2.4f;  // tiles; tiles a second

constexpr vec2 DRUMMERS_SEAT = {0.48f, -1.31f};  // behind the drums, from the tile before them

// The bed at whose upper left tile somebody sleeps: the wide ones have a pillow for each of two, and his is the left.
struct Berth {
	vec2 pillow;
	Colour blanket;
};
Berth berth(const MapDef& def, Tile tile) {
	for (const Prop& prop: def.props) {
		const bool wide = prop.id == "bed_double";
		if ((!wide && prop.id != "bed_single") || prop.tile != tile) continue;
		const Colour plain = wide ? "d9776a" : "6f9fd0";
		const vec2 middle = vec2(tile.col, tile.row) + vec2(prop.w, prop.h) / 2.f;
		return {middle - vec2(wide ? 0.43f : 0, 0.62f), Colour::parse(prop.params.c).value_or(plain)};
	}
	return {vec2(tile.col, tile.row) + vec2(0.5f, 0.4f), "6f9fd0"};
}

vec3 stand(const Neighbour& one, const MapDef& def) {
	const vec2 place = one.in_bed() ? berth(def, one.day->tile()).pillow : vec2(one.day->col, one.day->row) + one.aside;
	return {place.x, one.raised, place.y};
}

// After each step of the motion.
void tuck_in(Neighbour& one, const MapDef& def, float seconds) {
	if (!one.in_bed()) {
		if (one.bedding) one.bedding->get_up();
		return;
	}
	one.body->rotation.y = 0;
	if (!one.bedding) one.bedding = one.body->add<Bedding>(*one.body, berth(def, one.day->tile()).blanket);
	one.bedding->advance(seconds);
}

// People keep to the right, so that those who meet pass each other; through doors and at their goal they walk straight.
vec2 right_of_way(const Walker& one) {
	if (one.path.size() < 2) return vec2(0);
	const vec2 way(one.path.back().col + 0.5 - one.col, one.path.back().row + 0.5 - one.row);
	const float length = glm::length(way);
	return length < 0.001f ? vec2(0) : vec2(-way.y, way.x) / length * ASIDE;
}

bool drums(const Neighbour& one) { return one.day->doing() && one.day->doing()->does == Handwork::drum; }

vec2 beside_the_way(const Neighbour& one) {
	if (drums(one)) return DRUMMERS_SEAT;
	if (const Pastime* const does = one.day->doing()) return {does->aside, 0};
	return one.elbow_room + (one.day->walking() && !one.attends() ? right_of_way(*one.day) : vec2(0));
}

// After each step of the motion.
void work(Neighbour& one, float seconds) {
	const Pastime* const wanted = one.day->doing();
	if (one.hands && (!wanted || wanted->does != one.hands->does)) one.hands->stop();
	if (!wanted) return;
	if (!one.hands) one.hands = one.body->add<BusyHands>(*one.body, wanted->does);
	one.hands->advance(seconds, !one.talking && !one.motion->is_acting() && !(one.gift && one.gift->held()));
}

// Where the day has them look, or toward those they are with; but open to whoever looks on, as actors stand.
float toward_company(const Neighbour& one) {
	constexpr float OPEN = 0.6f, MOST = 1.1f;
	const float yaw = yaw_of(one.day->facing);
	if (!one.now.stands || !one.now.arms || !(one.now.talks || one.now.listens)) return yaw;
	const vec3 way = *one.now.looks_at - one.body->position;
	return yaw + std::clamp(std::remainder(OPEN * yaw_of(vec2(way.x, way.z)) - yaw, 2 * PI), -MOST, MOST);
}

HumanLoop wanted_loop(const Neighbour& one) {
	if (one.in_bed()) return HumanLoop::sleep;
	if ((one.day->sits && !one.day->frozen) || drums(one)) return HumanLoop::sit;
	return one.day->frozen && !one.pauses ? one.loop : HumanLoop::none;
}
}

// How high the chair below him raises him.
static float chair_of(const Neighbour& one, const MapDef& def) {
	if (wanted_loop(one) != HumanLoop::sit || drums(one)) return 0;
	return std::max(0.f, Heights::at(def, one.day->tile()) - Heights::SEAT);
}

// How high what lies about raises whoever walks or stands there. Seats and work have places of their own.
static float underfoot(const Neighbour& one, const Around& at) {
	const HumanLoop loop = wanted_loop(one);
	if (loop == HumanLoop::sit || loop == HumanLoop::sleep || one.day->doing()) return 0;
	return at.footing({one.body->position.x, one.body->position.z});
}

// With a body on this map and without one elsewhere.
static void appear(Neighbour& one, const Around& at) {
	const bool wanted = one.day->map == at.here.map_id;
	if (wanted == bool(one.body)) return;
	if (!wanted) return one.body->remove();
	one.aside = vec2(0);
	CharacterRig& body = at.entities.add<CharacterRig>(one.day->who->look.whole());
	body.name = fmt::format("NPC_{}", one.day->who->id);
	one.body = body;
	one.motion = body.add<HumanMotion>(body);
	one.motion->set_tool(Grip::empty);
	one.manners = body.add<Manners>(body);
	body.wear(outfit_for(*at.here.def, at.here.state.season, at.here.state.weather));
	Neighbours::settle(one, at);
}

// At once where and how the day has them.
void Neighbours::settle(Neighbour& one, const Around& at) {
	appear(one, at);
	if (!one.body) return;
	one.aside = one.day->doing() ? beside_the_way(one) : vec2(0);
	one.raised = one.chair = chair_of(one, *at.here.def);
	one.body->position = stand(one, *at.here.def);
	one.body->rotation.y = yaw_of(one.day->facing);
	if (one.motion->loop_pose() != wanted_loop(one)) one.motion->set_loop(wanted_loop(one));
	for (int i = 0; i < 10; ++i) one.motion->advance(0.1f);
	tuck_in(one, *at.here.def, 0);
}

void Neighbours::show(Neighbour& one, const Around& at, float seconds) {
	appear(one, at);
	if (!one.body) return;
	const vec2 away = beside_the_way(one) - one.aside;
	const float far = glm::length(away);
	const bool runs = one.motion->loop_pose() == HumanLoop::run;
	if (far > 0) one.aside += away * std::min(1.f, (runs ? RUN : ASIDE_SPEED) * seconds / far);

	CharacterRig& body = *one.body;
	const vec3 before = std::exchange(body.position, stand(one, *at.here.def));
	const float walked = glm::length(vec2(body.position.x - before.x, body.position.z - before.z));
	vec2 player = at.player - vec2(body.position.x, body.position.z);
	if (one.gift && one.gift->held()) player.y += 0.8f;  // half to whoever watches: a hat would hide the gift
	const vec2 step(body.position.x - before.x, body.position.z - before.z);
	const float wanted = one.attends() && !one.day->asleep ? yaw_of(player)
						 : runs && glm::length(step) > 0   ? yaw_of(step)
														   : toward_company(one);
	body.rotation.y += std::remainder(wanted - body.rotation.y, 2 * PI) * std::min(1.f, seconds * TURN);

	HumanMotion& motion = *one.motion;
	motion.set_locomotion(
		one.day->walking() ? std::min(1.f, walked / std::max(seconds, 0.001f) / Player::BASE_SPEED) : 0);
	if (motion.loop_pose() != wanted_loop(one)) {
		motion.set_loop(wanted_loop(one));
		one.chair = chair_of(one, *at.here.def);
	}
	follow(one.raised, std::max(one.chair, underfoot(one, at)), 8, seconds);
	motion.advance(seconds);
	if (wanted_loop(one) != HumanLoop::sleep) one.manners->advance(seconds, one.now);
	work(one, seconds);
	if (one.gift) one.gift->advance(seconds);
	tuck_in(one, *at.here.def, seconds);
}

void Neighbours::join_hands(std::deque<Neighbour>& people) {
	constexpr float REACH = PAIR_APART + 0.25f;  // they may still come together
	for (Neighbour& one: people) {
		CharacterRig* const other = one.partner.get();
		if (!one.body || !other || one.body->number() > other->number()) continue;  // each pair once
		if (glm::distance(one.body->position, other->position) < REACH) ::join_hands(*one.body, *other);
	}
}
