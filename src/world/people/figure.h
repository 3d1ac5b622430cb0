#pragma once
// A person, made from a look: body, clothes, hair and hat are one mesh and one drawing call. It stands on the ground at
// its place and faces +z. HumanMotion moves the joints.
//
//   CharacterRig& baker = map.add<CharacterRig>(look);
//   HumanMotion& motion = baker.add<HumanMotion>(baker);
#include "data/look.h"
#include "engine/shapes.h"
#include "world/people/outfits.h"

enum class Joint : uint8_t {
	hips,
	torso,
	head,
	eyes,
	irises,
	mouth,
	left_brow,
	right_brow,
	hat,
	ribbon,  // the knot of a straw hat
	smiles,  // eyes that laugh: hidden, as the next one, until a face shows them
	laughs,  // an open mouth
	gapes,   // a round one
	blush,   // hidden until somebody shows it
	left_arm,
	right_arm,
	left_forearm,
	right_forearm,
	left_hand,
	right_hand,
	left_leg,
	right_leg,
	left_shin,
	right_shin,
	left_foot,
	right_foot,
	skirt,      // or apron
	lap,        // the skirt of one who sits, in its place
	left_palm,  // hands.h
	right_palm,
	left_fingers,
	right_fingers,
	left_tips,
	right_tips,
	left_pointer,
	right_pointer,
	left_pointer_tip,
	right_pointer_tip,
	left_thumb,
	right_thumb,
};
constexpr int JOINTS = 40;
constexpr vec3 HIPS_AT_REST{0, 0.49f, 0}, SKIRT_AT{0, 0.04f, 0};
constexpr vec3 MOUTH_AT{0, 0.0575f, 0.242f}, BROW_AT{0.092f, 0.242f, 0.198f};  // the right one; of the head

// glad: with an open mouth; content: with laughing eyes; laugh: both. fierce: one who strikes.
enum class Face : uint8_t { calm, glad, content, laugh, amazed, fierce };
Face face_of(std::string_view words);  // as their mood tells: "$hGood morning!"

class CharacterRig : public Object {
public:
	explicit CharacterRig(const Look& = {});

	void wear(Outfit);  // over the look
	Outfit outfit() const { return worn; }

	// A look from outside, made fit to be drawn: what is no colour or no sensible number becomes the default.
	static Look normalized(Look);

	const Look look;         // normalized
	const float smile;       // how wide: everybody has his own
	Figure& avatar;          // grows with the look's height
	Object& contact_shadow;  // in place of one that the sun throws
	Object& body;            // the whole figure is raised and lowered here

	Object& joint(Joint which) const { return *avatar.joints[size_t(which)]; }
	vec3 shoulder(bool right) const;                         // at rest, of the torso
	void show(Face);                                         // HumanMotion::advance shows one anew in each frame
	void glance(vec2 way);                                   // the eyes: to his right and up, each from -1 to 1
	void feel(Face, float seconds);                          // for so long it is this one, unless that is calm
	Object& tool_socket() const;                             // in the right hand: what is held hangs here
	void set_flash(float amount) { avatar.own.a = amount; }  // 0 to 1: white, after a blow

private:
	friend class HumanMotion;
	Outfit worn;
	Face felt = Face::calm;
	float feels = 0;  // seconds
};
