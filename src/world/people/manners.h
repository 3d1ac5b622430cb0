#pragma once
// What people do with themselves while they stand or sit about. They shift their weight, fold their hands, look at
// whoever speaks, tell with their hands, laugh, clap, and warm their fingers in the cold.
//
//   Manners& manners = body.add<Manners>(body);
//   manners.carry(Carried::cup);
//   motion.advance(seconds), manners.advance(seconds, {.looks_at = face, .talks = true});  // in this order
//
// Over the pose that the motion has given: the arms are theirs only as long as nothing else needs them.
#include "world/people/carried.h"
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
	cheer,  // jumps, with both arms thrown up
	toast,  // lifts what is in the hand
	sing,
	lean,  // toward the other, as with a secret
	hold,  // something small before the chest, with both hands
	gasp,
	eat,
	embrace,  // lays the right arm around whoever stands there
	listen,   // a hand behind the ear
	wave,
	shy,
	explain,  // as one who is used to speeches
	hurray,   // throws one arm up, the other hand on the hip
};
template <> struct Names<Manner> {
	static constexpr std::string_view all[] = {"", "hips", "clasped", "behind", "chin", "tell", "offer", "point",
		"laugh", "clap", "warm", "sip", "cheer", "toast", "sing", "lean", "hold", "gasp", "eat", "embrace", "listen",
		"wave", "shy", "explain", "hurray"};
};

// What somebody is like, as far as one sees it from afar.
enum class Nature : uint8_t { plain, lively, shy, stately, gruff };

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
		Nature nature = Nature::plain;
	};
	void carry(Carried);  // in the right hand; a basket hangs on the left arm
	void advance(float seconds, const Now&);

private:
	Manner choose(const Now&);
	void shift_weight(float amount);
	void look(const Now&, float seconds);
	void reach(Manner, bool right, float amount) const;
	void move_arms(float amount) const;
	void hold_things() const;
	void show_face(const Now&) const;

	CharacterRig& rig;
	Ref<Shape> thing;
	Carried carried = Carried::nothing;
	Manner doing = Manner::rest, before = Manner::rest;
	double time;                   // runs for days, from another moment for everybody
	float until = 0;               // the next change, seconds
	float age = 0;                 // of what is done now
	float free = 0, standing = 0;  // 0 to 1
	float lifts = 0;               // how far what is in the hand is at the lips
	vec2 gaze{0};                  // of the head: to the side, and up
	uint32_t chance;
};
