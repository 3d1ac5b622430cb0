#pragma once
// What people do with themselves while they stand or sit about. They shift their weight, fold their hands, look at
// whoever speaks, tell with their hands, laugh, clap, and warm their fingers in the cold.
//
//   Manners& manners = body.add<Manners>(body);
//   manners.carry(Carried::cup);
//   motion.advance(seconds), manners.advance(seconds, {.looks_at = face, .talks = true});  // in this order
//
// Over the pose that the motion has given: the arms are theirs only as long as nothing else needs them.
#include "base/names.h"
#include "world/people/figure.h"

#include <optional>

enum class Manner : uint8_t {
	rest,  // as the motion has them
	hips,
	clasped,
	behind,
	chin,
	tell,
	offer,
	point,
	laugh,
	clap,
	warm,
	sip,
	cheer,  // jumps, with both arms up
	toast,  // lifts what is in the hand
	sing,
	lean,  // toward the other, as with a secret
	hold,  // something small before the chest, with both hands
};
template <> struct Names<Manner> {
	static constexpr std::string_view all[] = {"", "hips", "clasped", "behind", "chin", "tell", "offer", "point",
		"laugh", "clap", "warm", "sip", "cheer", "toast", "sing", "lean", "hold"};
};

enum class Carried : uint8_t { nothing, cup, mug, basket, flowers, lantern, plate };
template <> struct Names<Carried> {
	static constexpr std::string_view all[] = {"", "cup", "mug", "basket", "flowers", "lantern", "plate"};
};

class Manners : public Object {
public:
	explicit Manners(CharacterRig&);

	struct Now {
		std::optional<vec3> looks_at = {};  // a face, in the world
		bool talks = false, listens = false;
		bool cold = false, sober = false;  // sober: nobody laughs or points
		bool merry = false;                // at a feast, or where there is music
		bool stands = true;                // and does not walk, sit or lie
		bool arms = true;                  // free for gestures
		bool hands = true;                 // free for what is carried
		std::optional<Manner> does = {};   // this, and nothing else
	};
	void carry(Carried);  // in the right hand; a basket hangs on the left arm
	void advance(float seconds, const Now&);

private:
	Manner choose(const Now&);
	void shift_weight(float amount);
	void look(const Now&, float seconds);
	void move_arms(float amount) const;
	void show_face(const Now&) const;

	CharacterRig& rig;
	Ref<Shape> thing;
	Carried carried = Carried::nothing;
	Manner doing = Manner::rest, before = Manner::rest;
	double time;                   // runs for days, from another moment for everybody
	float until = 0;               // the next change, seconds
	float age = 0;                 // of what is done now
	float free = 0, standing = 0;  // 0 to 1
	vec2 gaze{0};                  // of the head: to the side, and up
	uint32_t chance;
};
