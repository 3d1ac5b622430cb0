#pragma once
// An animal, a spirit or a monster, made from its id: one mesh and one drawing call for all that look alike. Young ones,
// large ones and bosses are the same mesh with larger or smaller joints. It stands on the ground at its place and
// faces +z. CreatureMotion moves the joints.
//
//   Creature& calf = map.add<Creature>("cow", ModelParams{.baby = true});
//   if (Object* head = calf.joint(Limb::head)) head->rotation.x = 0.3f;      // a nod
//   king.hang(crown, Limb::head, {0, 0.8f, 0.05f});                          // whatever he is doing just now
//   Object* seat = horse.find("Saddle");                                     // a marker: moves with the body
#include "data/creatures.h"
#include "data/model_params.h"
#include "engine/drawing/shapes.h"
#include "world/creatures/skinned.h"

// What moves. No creature has all of them: joint() answers null. Legs, first to fourth: front left, front right, back
// left, back right of four; otherwise left and right; of hoppers the front pair and the back pair, of bugs two tripods.
enum class Limb : uint8_t {
	body,
	head,
	eyes,
	jaw,   // or mouth
	ears,  // or whatever flutters on top: plume, flame, fuzz, halo
	tail,  // or tentacles
	left_wing,
	right_wing,
	left_arm,  // or claw, or paw
	right_arm,
	cap,  // or crown, or shell
	leg1,
	leg2,
	leg3,
	leg4,
	foot1,  // hoof, paw or toes below each leg, where they can lie flat while it swings
	foot2,
	foot3,
	foot4,
	knee1,  // between leg and foot: front ones bend ahead, hind ones are hocks
	knee2,
	knee3,
	knee4,
	mound,     // stays on the ground while the body dives
	grown_up,  // what young ones have not yet: udder, horns, a saddle
	tip,       // of a tail
};
constexpr int LIMBS = 26;

class Creature : public Object {
public:
	explicit Creature(std::string_view id, const ModelParams& = {});  // an unknown id is a slime, and logged
	// The first body of a look takes milliseconds. While a map is loaded, ask for those who come only later.
	static void prepare(std::string_view id, const ModelParams& = {});

	const CreatureKind& kind;
	float height, radius, hover;  // in tiles, of this one as it is built. "big_slime" and "wisp" look larger than told
	bool baby, monster;
	SkinnedFigure& avatar;  // its scale is this one's size
	Shape& shade;           // all creatures' are one call

	// Shearing, growing up. Joints, poses and what hangs on it stay.
	void set_look(const ModelParams&);

	// ---- joints: objects below the avatar, in lengths of a body of size 1
	Object* joint(Limb limb) const { return limbs[size_t(limb)]; }
	vec3 pivot(Limb) const;  // what it turns about, in the resting body. A foot stands right below its leg's
	void rest();             // all joints as they were built: a pose begins here

	// Something that moves with a joint from now on, at this point of the resting body.
	Shape& hang(ModelRef, Limb, vec3 at = vec3(0));

	void raise(float tiles);  // a leap: the shade stays on the ground, as does all that was added to the creature
	void float_on_water(bool floats);  // where its shade lies
	void set_flash(float amount);      // 0 to 1: white, after a blow

private:
	const struct Skeleton& bones;
	Object* limbs[LIMBS] = {};
	float raised = 0;
	std::vector<Ref<Shape>> hung;
};
