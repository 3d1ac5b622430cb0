#pragma once
// Heads are as large and as round as any other, but no two villagers have the same: one knows them without hair and hat.
// Whatever sits on a head is drawn for the common one and then takes its shape, so hair, hats and glasses always fit.
//
//   const Head& head = Heads::of(look);
//   draw_hat(kit, look), Heads::shape(kit, Joint::hat, head);
#include "data/look.h"
#include "engine/maths.h"

#include <string_view>

class MeshKit;
enum class Joint : uint8_t;

struct Nose {
	vec3 size{1};       // of its tip: how wide, high and far out
	float bridge = 0;   // how thick it begins between the eyes
	float wings = 0;    // how broad the nostrils are
	float up = 0;       // tiles
	float crooked = 0;  // tiles by which the tip is off to his right
	float red = 0;
};

// Widths are told as the part by which they are more than a common head's, lengths in tiles.
struct Head {
	std::string_view id;
	float skull = 0, cheeks = 0, jaw = 0;      // wider
	float crown = 0, chin = 0, juts = 0;       // higher, lower, farther ahead
	float apart = 0, raised = 0, slanted = 0;  // the eyes; radians by which their outer corners are higher
	float almond = 0;                          // 0: they are round
	Nose nose = {};
	float ears = 1, stand_out = 0;
	float brow = 1, arch = 0;  // how long, and how far it is bent up
	float shadow = 0;          // of a beard that is shaved
	vec2 mole{0};              // where it has one
};

namespace Heads {
const Head& of(const Look&);               // a villager's own, or the common one
vec3 place(const Head&, Joint);            // where it is at rest, on the head; of lids, too
void shape(MeshKit&, Joint, const Head&);  // all that was drawn
void draw_face(MeshKit&, const Look&);     // skull, ears and nose
}
