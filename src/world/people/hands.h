#pragma once
// Hands that hold what they hold. A palm lies around the middle of the fist, where handles run through it; below it move
// four fingers, of which the first may point, and a thumb against them.
//
//   shape_hand(rig, true, Fingers::flat);                       // after the motion has moved the body
//   grip(rig, false, {0, 1, 0});                             // a fist around something upright in the hand's frame
//
// HumanMotion closes hands around what hangs in them, and shapes them by what is done.
#include "world/people/figure.h"

class MeshKit;

enum class Fingers : uint8_t {
	rest,   // a little bent
	fist,   // around a handle
	flat,   // waves, claps, pets, gives from below
	point,  // the first finger
	take,   // another's hand, or something round
	pinch,  // something small, between thumb and fingers
};

constexpr vec3 PALM_AT{0, -0.016f, 0.021f};  // of the hand, in the middle of a fist

// 0: nothing changes, 1: as told.
void shape_hand(CharacterRig&, bool right, Fingers, float amount = 1);
// The palm turns about the middle of the fist: this way of the hand's frame runs through it, out beside the thumb, and the
// wrist stays as near to the arm as that allows.
void turn_palm(CharacterRig&, bool right, vec3 through, float amount = 1);
// It looks there, as the chest sees it, and so the fingers go: 0, on from the arm.
void lay_palm(CharacterRig&, bool right, vec3 toward, float amount = 1, vec3 fingers = vec3(0));
void grip(CharacterRig&, bool right, vec3 handle = {0, 0, 1}, float amount = 1);  // a fist around it
// An arm that grows for its reach would stretch the hand with it. After any change of the arm.
void keep_size(CharacterRig&, bool right);
// A hand goes to a place of a thing and closes around it, the thumb toward `along`. Both in the thing's frame.
void take_handle(
	CharacterRig&, bool right, const Object& thing, vec3 at, vec3 along, float amount = 1, float slack = 1);
// A hand of each meets the other's there in the world, and they hold on to each other.
void take_hand(CharacterRig&, bool right, CharacterRig& other, bool other_right, vec3 place);

namespace HandPieces {
constexpr bool moves_with_hand(Joint joint) { return joint >= Joint::left_palm && joint <= Joint::right_thumb; }
void add_joints(CharacterRig&, Object& hand, bool right);

// Pieces of a figure, as those in looks.cpp.
enum class Part : uint8_t { palm, fingers, tips, pointer, pointer_tip, thumb };
void draw(MeshKit&, Part, bool right, Colour, bool mitten);
template <Part part, int side, bool mitten = false> void draw(MeshKit& kit, const Look& look) {
	draw(kit, part, side > 0, Colour(std::string_view(look.skin)), mitten);
}
}
