#pragma once
// What tells the villagers apart from afar, beside hair, hat and colours: how their clothes are cut and woven, and how they
// look out of them. Everybody else wears overalls.
//
//   const Person& baker = person_of(look);
#include "data/look.h"
#include "engine/colour.h"
#include "engine/maths.h"
#include "models/cues.h"

class MeshKit;

enum class Cut : uint8_t { overall, jumper, hood, jersey, print, vest, jacket, coat, chef };
enum class Fringe : uint8_t { of_style, swept, parted, straight, tousled, back };  // how hair falls over a forehead
enum class Weave : uint8_t {
	plain,
	stripes = Cue::STRIPES,
	checks = Cue::CHECKS,
	dots = Cue::DOTS,
	knit = Cue::KNIT,
};

struct Person {
	std::string_view id;
	Cut cut = Cut::overall;
	Weave weave = Weave::plain;
	bool sleeves = false;      // down to the wrist
	std::string_view festive;  // what he wears to a wedding: a coat of this colour
	bool gown = false;         // or a gown
	float brows = 1;           // how thick
	float stern = 0;           // radians by which their inner ends are lower
	float lids = 0;            // how much of the eye they cover
	bool lashes = false, freckles = false;
	vec2 eyes{1};         // how wide and high
	vec2 laugh{1};        // the same of an open mouth
	float teeth = 0.62f;  // how much of it they are as wide as
	bool gap = false, dimples = false, wrinkles = false;
	bool shuts = false;  // closes the eyes when he laughs
	Fringe fringe = Fringe::of_style;
};

const Person& person_of(const Look&);   // by skin and hair; one without an id for all others
int leading_side(const Look&);          // 1: his right brow and corner of the mouth go up first, and hair parts there
const Person& clothes_of(const Look&);  // the same, as long as he wears his own shirt

namespace Wardrobe {
Colour shirt_of(const Look&);             // as it is woven
void draw_cut(MeshKit&, const Look&);     // of the torso, over the shirt and in place of the overall's front
void draw_sleeve(MeshKit&, const Look&);  // of the forearm
}
