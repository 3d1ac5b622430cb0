#pragma once
// A person, made from a look: body, clothes, hair and hat are one mesh and one drawing call. It stands on the ground at
// its place and faces +z. HumanMotion moves the joints.
//
//   CharacterRig& baker = map.add<CharacterRig>(look);
//   HumanMotion& motion = baker.add<HumanMotion>(baker);
#include "base/names.h"
#include "data/look.h"
#include "engine/drawing/shapes.h"
#include "world/people/outfits.h"

struct Head;

enum class Joint : uint8_t {
	hips,
	torso,
	head,
	eyes,  // where both hang
	left_eye,
	right_eye,
	left_iris,
	right_iris,
	left_lid,  // the upper ones: hidden, as all up to the tears, until a face shows them
	right_lid,
	left_smile,  // an eye that laughs, in place of an open one
	right_smile,
	cheeks,  // below eyes that are narrowed by a smile
	laughs,  // an open mouth
	gapes,   // a round one
	tears,
	mouth,
	left_brow,
	right_brow,
	beard,
	hat,
	ribbon,  // the knot of a straw hat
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
constexpr int JOINTS = int(Joint::right_thumb) + 1;
constexpr vec3 HIPS_AT_REST{0, 0.49f, 0}, SKIRT_AT{0, 0.04f, 0};
constexpr vec3 MOUTH_AT{0, 0.0575f, 0.242f}, EYES_AT{0, 0.17f, 0.223f};      // of the head
constexpr vec3 BROW_AT{0.092f, 0.242f, 0.198f}, LID_AT{0.092f, -0.003f, 0};  // the right ones; a lid of the eyes

constexpr vec3 HAT_AT{0, 0.377f, -0.035f}, RIBBON_AT{0.224f, 0.037f, 0.055f};  // the ribbon of the hat
constexpr float HAT_LEANS = -0.32f;

// What a face says, see expressions.cpp. Each person has a side of his own that goes up first.
enum class Face : uint8_t {
	calm,
	glad,     // with an open mouth
	content,  // with closed eyes
	laugh,
	amazed,
	fierce,  // one who strikes
	soft,    // a smile with open eyes
	smirk,
	wink,
	doubt,
	moved,  // to tears of joy
	worried,
	cross,
};
template <> struct Names<Face> {
	static constexpr std::string_view all[] = {"calm", "glad", "content", "laugh", "amazed", "fierce", "soft", "smirk",
		"wink", "doubt", "moved", "worried", "cross"};
};
Face face_of(std::string_view words);  // as their mood tells: "$hGood morning!"

class CharacterRig : public Object {
public:
	explicit CharacterRig(const Look& = {});

	void wear(Outfit);             // over the look
	void change_hat(const Look&);  // to the one that this look wears
	Outfit outfit() const { return worn; }

	// A look from outside, made fit to be drawn: what is no colour or no sensible number becomes the default.
	static Look normalized(Look);

	Look look;               // normalized
	const Head& head;        // the shape of it
	const float smile;       // how wide: everybody has his own
	const int own_side;      // 1: his right corner of the mouth goes up first, and his right brow; else -1
	Figure& avatar;          // grows with the look's height
	Object& contact_shadow;  // in place of one that the sun throws
	Object& body;            // the whole figure is raised and lowered here

	Object& joint(Joint which) const { return *avatar.joints[size_t(which)]; }
	Object& joint(Joint left, bool right) const { return *avatar.joints[size_t(left) + right]; }  // or its right fellow
	vec3 shoulder(bool right) const;                         // at rest, of the torso
	void show(Face);                                         // HumanMotion::advance shows one anew in each frame
	void glance(vec2 way);                                   // the eyes: to his right and up, each from -1 to 1
	void feel(Face, float seconds);                          // for so long it is this one, unless that is calm
	Object& tool_socket() const;                             // in the right hand: what is held hangs here
	void set_flash(float amount) { avatar.own.a = amount; }  // 0 to 1: white, after a blow

private:
	friend class HumanMotion;
	friend class Manners;
	Outfit worn;
	Face felt = Face::calm;
	float feels = 0;  // seconds
};
