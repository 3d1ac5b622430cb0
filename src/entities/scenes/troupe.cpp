/*
 * Keeps the people of a scene: makes bodies for them, moves and turns them, and frames them with
 * the camera. Orders such as put(), walk() and face() mostly write down a goal in an Actor, and
 * frame() brings everybody nearer to it through step(). walk() itself only waits until all ways
 * are empty, so it ends only if frame() keeps being called. The constructor takes the player and
 * the village out of their daily life, and the destructor gives back what was changed.
 */
#include "entities/scenes/troupe.h"

#include "data/db.h"
#include "data/villagers.h"
#include "entities/scenes/heights.h"
#include "maps/maps.h"
#include "rules/story/staging.h"
#include "world/creatures/creature.h"

constexpr float SPEED = 2.2f, PACE = 0.5f;  // tiles a second; the same for the legs
constexpr float HURRY = 1.9f;               // so much faster, who comes late
constexpr float OPEN = 0.65f;               // of their turn to each other: faces are to be seen
constexpr float ASKEW = 2;                  // radians
constexpr float EYES = 1.2f;                // height of a face
constexpr float TURN = 10;                  // how quickly they turn, for a step of exponential easing
constexpr float OVER_PLAYER = 2.2f, OVER_VILLAGER = 2.3f, OVER_SLEEPER = 1.1f;
constexpr float ASIDE = 0.26f, ELBOW = 0.17f, STEP_ASIDE = 4;  // tiles; how quickly
constexpr int CLEAR = 2;                                       // tiles around a scene that are kept free of others
constexpr float LAST_GESTURE = 1;                              // seconds that a walk waits for it
constexpr float LYING = 0.52f;                                 // the back of who lies on his belly
constexpr float LOWEST_SEAT = 0.12f;

Troupe::Troupe(Game& whole)
	: game(whole),
	  hands(game.empty_hands.hold("stage")),
	  hud(game.ui->hud_away.hold("stage")),
	  village(game.ask<Villagers>().still.hold("stage")),
	  rode(game.player.riding),
	  outfit(game.player.character().outfit()) {
	game.stop_charging();
	game.player.cancel_action();
	game.player.riding = false;
	game.player.guided = true;
	// Must come first: frame_picture() starts from actors[0]. It may come before the sight exists,
	// because actor() returns early for the player; anybody else is added to the sight's people.
	actor("player");
	sight = game.look_at({.people = {game.player}, .below = 2, .seconds = 0, .beyond = true});
}

Troupe::~Troupe() {
	// The player's body is not ours to remove; it is put right below.
	for (const auto& one: actors)
		if (one->id != "player" && one->node) one->node->remove();
	for (const Thing& thing: things) {
		// Lamps that lie on a tile have lit the map there, so their light goes with them.
		if (game.here && thing.holder.empty() && ITEMS[thing.item].light > 0) game.set_lamp(thing.at, 0);
		for (const Ref<Object>& shown: thing.shown)
			if (shown) shown->remove();
	}
	for (const Ref<Object>& each: hidden)
		if (each) each->visible = true;
	Player& player = game.player;
	// Takes back what act(), stand() and step() may have left on him: pose, walk, height, and the
	// tilt of one who lies.
	player.motion().set_loop(HumanLoop::none);
	player.motion().cancel_action();
	player.motion().set_tool(Grip::empty);
	player.motion().set_locomotion(0);
	player.position.y = player.rotation.x = 0;
	player.character().avatar.rotation.x = player.character().avatar.position.y = 0;
	player.riding = rode;
	player.guided = false;
	player.wear(outfit);
	if (game.here) game.light_sky();
}

// ---- people
const Troupe::Actor* Troupe::find(const std::string& who) const {
	for (const auto& one: actors)
		if (one->id == who) return one.get();
	return nullptr;
}

Troupe::Actor& Troupe::actor(const std::string& who) {
	for (const auto& one: actors)
		if (one->id == who) return *one;
	// Held by pointer, so that references to an Actor stay good when the list grows. walk() and
	// act() rely on this.
	Actor& made = *actors.emplace_back(std::make_unique<Actor>());
	made.id = who;
	made.at = game.player.tile();
	if (who == "player") {
		made.node = game.player;
		made.yaw = game.player.rotation.y;
		return made;
	}
	// Only one that was visible is noted, since the destructor makes all the noted ones visible
	// again.
	if (CharacterRig* const live = game.ask<Villagers>().body(who); live && live->visible) {
		live->visible = false;
		hidden.emplace_back(*live);
	}
	CharacterRig& body = game.entities->add<CharacterRig>(VILLAGERS[who].look.whole());
	Outfit worn = outfit_for(*game.here->def, game.state->season);
	// Who comes after wear_flowers() gets his flowers here.
	adorn(who, worn);
	body.wear(worn);
	body.position = middle(made.at);
	made.node = body;
	made.own = &body.add<HumanMotion>(body);
	made.own->set_tool(Grip::empty);
	made.manners = body.add<Manners>(body);
	sight->people.emplace_back(body);
	return made;
}

Object* Troupe::body(const std::string& who) const {
	const Actor* const one = find(who);
	return one ? one->node.get() : nullptr;
}

std::optional<Tile> Troupe::place(const std::string& who) const {
	const Actor* const one = find(who);
	return one ? std::optional(one->at) : std::nullopt;
}

// The player has no motion of his own in the Actor; his is the game's.
HumanMotion& Troupe::motion(const Actor& one) const { return one.own ? *one.own : game.player.motion(); }

std::map<std::string, Tile> Troupe::places() const {
	std::map<std::string, Tile> all;
	for (const auto& one: actors)
		if (!one->guest) all.emplace(one->id, one->at);
	return all;
}

CharacterRig& Troupe::rig(const Actor& one) const {
	return one.own ? static_cast<CharacterRig&>(*one.node) : game.player.character();
}

void Troupe::put(const std::string& who, Tile tile, Tile side) {
	Actor& one = actor(who);
	if (!one.node) return;
	// Rises first, so that no height or tilt of the old pose comes along to the new tile.
	stand(one);
	one.at = tile;
	// Breaks off a walk: whoever waits for it goes on once nobody else is walking.
	one.way.clear();
	one.node->position = middle(tile);
	// step() takes this off the position before it moves him, so after a fresh position it must be
	// zero.
	one.aside = 0;
	one.node->rotation.y = one.yaw = yaw_of(side);
}

void Troupe::invite(const std::string& who, Tile from) {
	put(who, from, {0, 1});
	Actor& one = actor(who);
	one.guest = true;
	// put() has made him through actor(), which adds each newcomer to the people whom the camera
	// follows; he is taken out again.
	std::erase_if(sight->people, [&](const Ref<Object>& each) { return each.get() == one.node.get(); });
}

void Troupe::adorn(const std::string& who, Outfit& worn) const {
	// Three states: not set, the outfit stays as it is; an empty set, a wreath for all; names, a
	// wreath for those and a flower for the rest. Who is in finery has a flower even with a
	// wreath.
	if (!wreaths) return;
	worn.wreath = wreaths->empty() || wreaths->count(who);
	worn.finery = finery.count(who);
	worn.flower = !worn.wreath || worn.finery;
}

void Troupe::wear_flowers(std::set<std::string> with_wreath, std::set<std::string> in_finery) {
	wreaths = std::move(with_wreath);
	finery = std::move(in_finery);
	for (const auto& one: actors) {
		Outfit worn = rig(*one).outfit();
		adorn(one->id, worn);
		if (one->own) rig(*one).wear(worn);
		else game.player.wear(worn);
	}
}

void Troupe::behave(const std::string& who, Manner what) { actor(who).does = what; }
void Troupe::equip(const std::string& who, Carried what) {
	// The player has no manners, so this does nothing for him.
	if (actor(who).manners) actor(who).manners->carry(what);
}

// Sets the goal only: step() turns him bit by bit, settle() at once.
void Troupe::face(const std::string& who, Tile side) { actor(who).yaw = yaw_of(side); }

// Up from wherever he sits or lies.
void Troupe::stand(Actor& one) {
	if (motion(one).loop_pose() != HumanLoop::none) motion(one).set_loop(HumanLoop::none);
	if (!one.node) return;
	one.node->position.y = 0;
	rig(one).avatar.rotation.x = rig(one).avatar.position.y = 0;
}

// ---- ways
bool Troupe::free(Tile tile, const std::vector<std::string>& but) const {
	// The tile of somebody on his way is the one he goes to: that is taken already, while the one
	// he left is free.
	for (const auto& one: actors)
		if (one->at == tile && std::find(but.begin(), but.end(), one->id) == but.end()) return false;
	for (const Thing& thing: things)
		if (thing.holder.empty() && thing.at == tile && ITEMS[thing.item].place != Place::nowhere) return false;
	return game.walkable(tile);
}

bool Troupe::walking() const {
	return std::any_of(actors.begin(), actors.end(), [](const auto& one) { return !one->way.empty(); });
}

Task<> Troupe::walk(std::vector<std::string> who, Tile to) {
	const auto acts = [&](const std::string& each) { return motion(actor(each)).is_acting(); };
	for (float time = 0; time < LAST_GESTURE && std::any_of(who.begin(), who.end(), acts);)  // first to its end
		time += float((co_await next_frame()).world);
	// Kept before the loop, which changes the leader's tile first of all.
	const Tile leader = who.empty() ? to : actor(who[0]).at;
	for (const std::string& each: who) {
		Actor& one = actor(each);
		// The group keeps its shape: with the leader at {30, 20}, one at {31, 18} and the goal
		// {34, 20}, the second goes to {35, 18}.
		const Tile goal = to + (one.at - leader);
		if (goal == one.at) continue;
		stand(one);
		// Those who walk together do not block each other.
		one.way = Staging::way(*game.here->def, one.at, goal, [&](Tile tile) { return free(tile, who); });
		one.at = goal;
	}
	while (walking()) co_await next_frame();
}

// Who stands right before somebody else would hide him.
float Troupe::wanted_aside(const Actor& one) const {
	const HumanLoop loop = motion(one).loop_pose();
	if (!one.way.empty() || one.id == stays || loop == HumanLoop::sit || loop == HumanLoop::sleep ||
		is_on_the_ground(loop))
		return 0;
	for (const auto& other: actors) {
		if (other.get() == &one || !other->way.empty()) continue;
		const Tile beside = other->at - one.at;
		if (roomy && beside.row == 0 && std::abs(beside.col) == 1) return -ELBOW * float(beside.col);
		if (beside.col != 0) continue;
		// Of two in one column, the one behind goes left and the one in front right, so 0.52 tiles
		// lie between their heads. The first neighbour in the list that fits decides.
		if (other->at.row == one.at.row + 1) return -ASIDE;
		if (other->at.row == one.at.row - 1) return ASIDE;
	}
	return 0;
}

void Troupe::step(Actor& one, float seconds) {
	Object& body = *one.node;
	// The way runs through the middles of tiles, so the step aside is taken off before and put
	// back after.
	body.position.x -= one.aside;
	float left = (one.guest ? HURRY : 1) * SPEED * seconds;
	// One frame may pass several corners: at 0.1 seconds he has 0.22 tiles, and with a corner 0.1
	// away, 0.12 are left for the next stretch.
	while (!one.way.empty() && left > 0) {
		const vec3 away = middle(one.way.front()) - body.position;
		const float far = glm::length(away);
		// Too near to a corner, the direction means nothing and he would twitch.
		if (far > 0.01f) one.yaw = yaw_of(vec2(away.x, away.z));
		if (far > left) {
			body.position += away * (left / far);
			break;
		}
		body.position = middle(one.way.front());
		left -= far;
		one.way.erase(one.way.begin());
	}
	// The share is at most 1, so a long frame cannot carry him past the goal.
	one.aside += (wanted_aside(one) - one.aside) * std::min(1.f, STEP_ASIDE * seconds);
	body.position.x += one.aside;
	// Brought between -PI and PI, since the tests and the scaling below need the angle from the
	// viewer.
	float yaw = std::remainder(one.yaw, 2 * PI);
	// Nobody turns his back on whoever looks on.
	if (feast && one.way.empty() && std::abs(yaw) > ASKEW)
		yaw = std::copysign(ASKEW, game.player.position.x - body.position.x);
	// A quarter turn of 1.57 becomes about 1.02. The 2 that a feast has just set is not below 2
	// and stays whole.
	const float open = roomy && one.way.empty() && std::abs(yaw) < 2 ? OPEN : 1;
	// The remainder finds the shorter way round: from 3 to -3 radians it is 0.28 onwards, not 6
	// back.
	body.rotation.y += std::remainder(open * yaw - body.rotation.y, 2 * PI) * std::min(1.f, TURN * seconds);
	motion(one).set_locomotion(one.way.empty() ? 0 : one.guest ? HURRY * PACE : PACE);
	if (one.own) live(one, seconds);  // the player's own goes on by itself
}

// As people do who listen to somebody, and as he does who speaks.
void Troupe::live(Actor& one, float seconds) {
	one.own->advance(seconds);
	const HumanLoop loop = one.own->loop_pose();
	const bool low = is_on_the_ground(loop);
	// Any other pose moves the whole body, and manners on top would disturb it.
	if (loop != HumanLoop::none && loop != HumanLoop::sit && !low) return;
	const bool speaks = talks && sight->speaker && sight->speaker.get() == one.node.get();
	Manners::Now now{.talks = speaks, .listens = talks && !speaks, .sober = !feast, .does = one.does};
	now.merry = feast && !talks;
	// Talk may come from nobody on stage; then they listen without looking at anyone.
	if (now.listens && sight->speaker) now.looks_at = sight->speaker->position + vec3(0, EYES, 0);
	now.stands = one.way.empty() && loop == HumanLoop::none;
	now.hands = !one.own->is_acting() && !in_hand(one.id);
	// Who sits on the ground keeps his arms to the pose, unless he speaks or has been told how to
	// behave.
	now.arms = one.way.empty() && now.hands && (!low || speaks || one.does);
	one.manners->advance(seconds, now);
}

void Troupe::frame(float seconds) {
	if (!game.here) return;
	for (const auto& one: actors)
		if (one->node) step(*one, seconds);
	game.player.facing = Player::dir4(game.player.look_dir());
	// In each frame, because creatures may wander in after the scene has begun.
	hide_bystanders();
	frame_picture();
}

// ---- what they do
Task<> Troupe::act(std::string who, std::string what) {
	Actor& one = actor(who);
	if (!one.node) co_return;
	HumanMotion& moves = motion(one);
	if (what == "lie") {  // the sleeper's pose, turned over
		stand(one);
		moves.cancel_action();
		moves.set_loop(HumanLoop::sleep);
		rig(one).avatar.rotation.x = PI;
		rig(one).avatar.position.y = top_of(one.at) + LYING;
	} else if (auto loop = from_text<HumanLoop>(what); loop && *loop != HumanLoop::none) {
		const float top = top_of(one.at);
		const bool sits = loop == HumanLoop::sit, low = sits && top < LOWEST_SEAT;
		// On a surface too low for a seat he sits on the ground instead. The pose is picked by how
		// many others are down there already.
		if (low)
			loop = seat_on_the_ground(size_t(std::count_if(actors.begin(), actors.end(), [&](const auto& other) {
				return other.get() != &one && other->node && is_on_the_ground(motion(*other).loop_pose());
			})));
		// Before the new pose, since stand() ends the old one and sets the height to 0.
		stand(one);
		moves.cancel_action();
		moves.set_loop(*loop);
		// The pose brings a seat of 0.29 with it, so only the rest is added: on a crate of 0.5 he
		// is raised by 0.21. A sleeper lies on the full height.
		one.node->position.y = low ? 0 : sits ? std::max(0.f, top - Heights::SEAT) : loop == HumanLoop::sleep ? top : 0;
	} else if (const auto action = from_text<HumanAction>(what)) {
		stand(one);
		moves.cancel_action();
		moves.play_action(*action);
	} else {
		// What is no pose or action ends here; gesture() returns at once for a name it does not
		// know.
		co_await gesture(rig(one).avatar, what);
	}
}

// Talks cover the lower part, of low windows nearly half: whoever stands nearest to the eye stays above them, with what lies
// before him.
void Troupe::frame_picture() {
	// A frame that was set by hand wins over the reckoning below.
	if (framed) {
		sight->tiles = framed->x;
		sight->below = framed->y;
		return;
	}
	int first = actors[0]->at.row, last = first;
	for (const auto& one: actors)
		if (!one->guest) {
			first = std::min(first, one->at.row);
			last = std::max(last, one->at.row);
		}
	int laid = last;
	for (const Thing& thing: things)
		if (thing.holder.empty()) laid = std::max(laid, thing.at.row);
	// Things in front of the people use up the spare room: none there leaves 2 tiles, one row
	// before them 1, two rows 0.
	const int spare = game.ui->compact() ? 0 : std::max(0, 2 - (laid - last));  // tiles, between them and the talk
	// People in rows 4 to 8 need 2 + 1.3 = 3.3; with 1 to spare it becomes 2.3.
	sight->below = std::max(2.f, float(last - first) / 2 + 1.3f) - float(spare);
}

static float part_of(float time, float from, float length) { return std::clamp((time - from) / length, 0.f, 1.f); }

// Of the whole figure: once around, or twice to and fro.
Task<> Troupe::gesture(Ref<Object> figure, std::string what) {
	constexpr float ROUND = 0.6f, STEP = 0.12f, TILT = 0.2f;  // seconds, radians
	const bool spins = what == "spin";
	if (!spins && what != "nod" && what != "shake") co_return;
	const auto turn = [&](float angle) {
		// Asked anew each time: the figure may be gone while this waits for a frame.
		if (figure) (what == "nod" ? figure->rotation.x : figure->rotation.y) = angle;
	};
	for (float time = 0; time < (spins ? ROUND : 3 * STEP); time += float((co_await next_frame()).world)) {
		const float there = part_of(time, 0, STEP), over = part_of(time, STEP, STEP),
					back = part_of(time, 2 * STEP, STEP);
		// The sum goes from 0 to 1, through to -1 and back to 0, each in 0.12 seconds, except that
		// the way across covers twice the angle: 0.2 to one side, then 0.2 to the other.
		turn(spins ? 2 * PI * part_of(time, 0, ROUND) : TILT * (there - 2 * over + back));
	}
	// The last frame seldom falls on the exact end, so the rest of the angle is cleared.
	turn(0);
}

void Troupe::emote(const std::string& who, Emote what) {
	Actor& one = actor(who);
	const bool lies = motion(one).loop_pose() == HumanLoop::sleep;
	if (one.node) game.fx.emote(*one.node, what, lies ? OVER_SLEEPER : who == "player" ? OVER_PLAYER : OVER_VILLAGER);
}

void Troupe::speaks(const std::string& who) {
	// Null if he is not on stage: body() makes nobody.
	sight->speaker = body(who);
	talks = true;
}

// ---- in the dark
void Troupe::keep_clear(const std::set<Tile>& tiles, Tile aside) {
	ground.clear();
	// The old ground is replaced, but whoever was hidden for it stays hidden until the stage ends.
	for (const Tile tile: tiles) ground.insert(tile + aside);
	hide_bystanders();
}

void Troupe::hide_bystanders() {
	if (!game.entities || ground.empty()) return;
	const auto is_ours = [&](const Object* each) {
		return std::any_of(actors.begin(), actors.end(), [&](const auto& one) { return one->node.get() == each; });
	};
	const auto near = [&](Tile place) {
		return std::any_of(ground.begin(), ground.end(), [&](Tile tile) {
			return std::abs(tile.col - place.col) <= CLEAR && std::abs(tile.row - place.row) <= CLEAR;
		});
	};
	for (const auto& each: game.entities->children()) {
		const bool lives = dynamic_cast<CharacterRig*>(each.get()) || dynamic_cast<Creature*>(each.get());
		// The invisible are passed over, or the destructor would show what was hidden for another
		// reason. Near means a square: for {10, 10} columns and rows 8 to 12.
		if (!lives || !each->visible || is_ours(each.get()) || !near(tile_at(each->position))) continue;
		each->visible = false;
		hidden.emplace_back(*each);
	}
}

void Troupe::settle() {
	for (const auto& one: actors) {
		if (!one->node) continue;
		one->node->rotation.y = one->yaw;
		const float before = std::exchange(one->aside, wanted_aside(*one));
		// Only the difference is added, since the position already holds the old step aside.
		one->node->position.x += one->aside - before;
		// One second of motion in ten steps, so that poses have been taken up before anybody sees
		// them.
		for (int i = 0; i < 10; ++i) motion(*one).advance(0.1f);
	}
	light();
}

// For the dark: call it before the light comes, and glide() after.
void Troupe::jump() {
	sight->seconds = 0;
	lit = false;
}
void Troupe::glide() {
	sight->seconds = 1.2f;
	lit = true;
}
