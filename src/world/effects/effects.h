#pragma once
// What lasts a moment in the world: bursts of little pieces, things that hop to the player, floating words, signs over
// heads, a tree that falls. Nothing of it is saved; but drops are the player's goods. Before a map goes: take_drops(),
// then clear_world().
//
//   fx.burst(Burst::dirt, middle, 9);
//   fx.drop_item({"wood", 3}, middle);
//   fx.text(player.position, "+12", "ffe08a", 52);
//   fx.advance(seconds);                                     // once a frame
#include "base/names.h"
#include "base/rng.h"
#include "engine/drawing/shapes.h"
#include "engine/text/sign.h"
#include "state/stack.h"

#include <functional>

enum class Burst : uint8_t { dirt, water, leaves, wood, rock, sparkle, grass, smoke, slime, heart, gold, snow };
template <> struct Names<Burst> {
	static constexpr std::string_view all[] = {
		"dirt", "water", "leaves", "wood", "rock", "sparkle", "grass", "smoke", "slime", "heart", "gold", "snow"};
};

enum class Emote : uint8_t { heart, exclaim, question, music, sweat, angry, happy, sleep, dots };
template <> struct Names<Emote> {
	static constexpr std::string_view all[] = {
		"heart", "exclaim", "question", "music", "sweat", "angry", "happy", "sleep", "dots"};
};

class Effects : public Object {
public:
	Effects();

	// ---- things
	void drop_item(Stack, vec3 at, float delay = 0, bool homing = false);  // homing: comes from any distance
	struct Loose {
		Stack stack;
		vec3 position;
	};
	std::vector<Loose> loose_drops() const;  // all, also those that still wait or fly
	std::vector<Loose> take_drops();         // the same; here they are gone
	void hop(std::string_view item_id, vec3 from, vec3 to, float delay = 0);

	// ---- looks
	void burst(Burst, vec3 at, int count = 10, float power = 1);
	void water_arc(vec3 from, vec3 to, Object* can = nullptr);  // which moves on as it pours
	void text(vec3 at, Wording, Colour = "fff6de", float size = 44);
	void quality_star(vec3 at, int64_t quality, bool loud = true);  // 1 to 3; flickers before it tells
	void emote(Object& over, Emote, float height = 2.3f);           // goes with whom it stands over
	void tree_fall(
		ModelRef, vec3 at, float direction, const mat4& stance = mat4(1));  // to which yaw it falls, as it stood

	void advance(float seconds);
	void clear_world();  // all but the drops
	size_t particle_count() const { return particles.size(); }

	// ---- set by the scene root
	Ref<Object> player;                   // drops fly there
	float magnet = 2.3f;                  // from so near, in tiles
	std::function<bool(Stack&)> collect;  // false: it took only some, and left the rest in the stack
	std::function<void(std::string_view sound, float volume_db, double pitch)> sound;

private:
	enum Piece : uint8_t { bead, clod, leaf, puff, spark, heart, PIECES };
	struct Particle {
		Piece piece;
		vec4 tint;
		vec3 at, velocity;
		float age, life, size, gravity;  // a negative age waits
		float tumble;                    // where a leaf's turning began, in radians
	};
	struct Drop {
		Ref<Shape> shown;
		Stack stack;
		vec3 velocity;
		float age;
		bool homing, grounded = false, flying = false;
	};
	struct Text {
		Ref<TextSign> shown;
		float age = 0;
	};
	struct Bubble {
		Ref<Emblem> shown;
		float base, age = 0;
	};
	struct Star {
		Ref<Emblem> shown;
		int quality;
		bool loud;
		vec3 base;
		std::vector<float> switches;  // when each colour comes
		int colour = -1;
		float age = 0, pop = -1;  // pop: seconds since the last colour
	};
	struct Hop {
		Ref<Shape> shown;
		vec3 from, to;
		float age;
	};
	struct Tree {
		Ref<Object> shown;
		vec3 at;
		float age = 0;
	};
	// Effects add and remove effects while they go on, and so does whoever hears of them: lists are walked as copies.
	template <class One> using List = std::vector<std::shared_ptr<One>>;
	template <class One> void go_on(List<One>&, float seconds, bool (Effects::*)(One&, float));
	template <class One> void clear(List<One>&);

	void move_particles(float seconds);
	bool move(Drop&, float), move(Text&, float), move(Bubble&, float), move(Star&, float), move(Hop&, float),
		move(Tree&, float);  // false: it is over
	bool arrive(Drop&);
	void flicker(Star&);
	void show_star(Star&, float size, float height, float opacity);
	float between(float low, float high) { return float(chance.real(low, high)); }
	Shape& add_item(std::string_view id, vec3 at, float scale);

	Rng chance{random_seed()};
	Copies* pieces[PIECES];
	std::vector<Particle> particles;
	Ref<Object> can;       // what pours
	vec3 rose, rose_seen;  // of the can, and where it was last in the world
	List<Drop> drops;
	List<Text> texts;
	List<Bubble> bubbles;
	List<Star> stars;
	List<Hop> hops;
	List<Tree> trees;
};
