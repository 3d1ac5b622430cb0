#pragma once
// What a fight in the mines is made of. Ground vectors hold column and row, in tiles; yaw 0 faces the viewer. Times are
// seconds, speeds tiles a second, angles radians.
#include "base/ground.h"
#include "data/creatures.h"
#include "data/mines.h"
#include "state/map_object.h"

#include <memory>

using glm::vec2;

constexpr float FULL_TURN = 6.2831853f;

inline vec2 unit(float angle) { return {std::cos(angle), std::sin(angle)}; }
inline vec2 turned(vec2 way, float angle) {
	const vec2 along = unit(angle);
	return {way.x * along.x - way.y * along.y, way.x * along.y + way.y * along.x};
}
inline vec2 way_to(vec2 from, vec2 to) {  // where they are one, it must lead somewhere
	const vec2 way = to - from;
	const float length = glm::length(way);
	return length < 0.01f ? vec2(0, 1) : way / length;
}

// What a monster is doing. Each kind knows some of these, and takes the others for its last one.
// clang-format off
enum class FoeState : uint8_t {
	chase, idle, asleep,
	wind, leap, rest, pounce,              // and then it comes down, or waits
	orbit, aim, dive, recover,             // flyers
	rush, charge, stunned,                 // along a strip
	under, rise, up,                       // out of the ground
	cast, take, swipe, fire,               // from afar; take: a bone to throw
	swell, raise,                          // spores, fists of ice
	lurk, exposed,                         // in the shadows
	mark, volley, rain, summon, breath, shriek, combo, stalk, bones, spit, erupt, agape, shell, track, fall, hop,  // bosses
};
// clang-format on

struct Strike;

// A monster at play. It stays where it is in memory, also when it is dead.
struct Foe {
	const Monster* row = nullptr;        // of the table: what its kind can do
	const CreatureKind* body = nullptr;  // likewise: how wide it is
	std::string_view elite;              // row of ELITES, or empty
	int64_t hp = 0, max_hp = 0;
	int dmg = 0, def = 0;
	float speed = 2, pace = 1;       // pace: factor of its preparations
	float size = 1, radius = 0.35f;  // of its body; the radius before `size`

	vec2 at{0};
	float yaw = 0, height = 0;  // height: over the ground it stands on or hovers over
	vec2 step{0};               // how it moves by itself just now: for its legs
	float squash = 0, swell = 0;
	bool dead = false, awake = false;
	bool hidden = false;        // in the ground, its shell, the shadows or the air: few things reach it
	bool unseen = false;        // only a pool of shadow shows where
	bool lies = false;          // asleep, under the ground, in its shell
	bool lunging = false;       // its body hits as hard as its blows
	bool soft = false;          // stunned: the blade does half as much again
	float hurt = 0, shown = 0;  // left of being held by a hit, and of its health bar

	// ---- its behaviour's own
	FoeState state = FoeState::idle;
	float ends_in = 0, ready_in = 0;  // until the state ends, until it may attack
	vec2 aim{0}, from{0}, drift{0}, knock{0}, pool{0};
	float angle = 0;
	int count = 0;     // of what its kind repeats: blows, volleys, dives
	int patterns = 0;  // that a boss has begun: they come in turn
	int phase = 1;
	bool bumped = false, rallied = false;
	std::weak_ptr<Strike> mark;  // that it moves

	std::string_view id() const { return row->id; }
	std::string_view model() const { return row->model.empty() ? row->id : row->model; }
	std::string_view family() const { return id().substr(0, id().find('_')); }  // "slime" of "slime_blue"
	bool flies() const { return body->flies; }
	float reach() const { return radius * size; }
};
using FoeRef = std::shared_ptr<Foe>;

enum class Landing : uint8_t { none, slam, rock, pop, slash, spore, fire, boom, frost, slime };  // none: only a warning
enum class Leaves : uint8_t { nothing, ice, lava, cloud, rock };
enum class Tint : uint8_t { danger, poison, frost, spores, soul, rune, shadow, ember, bomb };  // of a mark

struct Strike {  // an announced blow: it lands when its mark is full, and then it is over
	vec2 at{0};
	float radius = 0, lasts = 0, time = 0;
	int dmg = 0;
	float half_angle = FULL_TURN / 2;  // a sector opens so far to both sides of `way`
	vec2 way{0, 1};
	Landing how = Landing::slam;
	Leaves leaves = Leaves::nothing;
	Tint tint = Tint::danger;
	float knock = 1;
	bool follows = false;  // it goes with `by`, and ends with him
	bool falls = false;    // a rock comes down on it
	FoeRef by = {};        // whose it is
	vec2 to{0};
	float width = 0;  // above 0: a strip from `at` to `to`
	bool over = false;
};

struct Projectile {
	vec2 at{0}, velocity{0};
	int dmg = 0;
	float life = 3;
	Missile kind = Missile::rock;
	Leaves leaves = Leaves::nothing;
	bool pierces = false;  // walls and rocks
	float homes = 0;       // how fast it turns to the player
	bool over = false;
};

struct GroundPatch {  // ice, lava or gas on the ground, for a while
	vec2 at{0};
	float radius = 1, life = 0;  // seconds left
	Leaves kind = Leaves::ice;
	int dmg = 0;  // each half second
	float lasts = 0, tick = 0;
	bool over = false;
};

struct Vent {
	Tile tile;
	bool lava = false;
	float rests = 0, busy = 0;  // seconds left
};

struct SpikeTrap {
	static constexpr double CYCLE = 2.8, RATTLES = 1.5, SPRINGS = 2.1;
	Tile tile;
	double phase = 0;  // seconds ahead of the floor's clock
	double at = 0;     // where in its cycle it is
	bool hit = false, warned = false;
};
