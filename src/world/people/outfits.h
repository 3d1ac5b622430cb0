#pragma once
// What people put on over their own clothes: wool for the snow, flowers for a feast.
//
//   body.wear(outfit_for(def, season));                      // a villager; for the player leave out the muffs
#include "data/look.h"
#include "data/words.h"
#include "engine/colour.h"
#include "state/calendar.h"
#include "state/map_def.h"

enum class Joint : uint8_t;

class MeshKit;

struct Outfit {
	bool wool = false;   // a scarf, mittens, long sleeves
	bool muffs = false;  // over ears that no hat covers
	bool wreath = false;
	bool flower = false;   // of a wedding's guests, over their best clothes
	bool finery = false;   // of those who are wed: a white dress, or a dark coat with a bow tie
	bool squints = false;  // no cloth, but how one looks into rain and snow
	friend bool operator==(const Outfit&, const Outfit&) = default;
};

Outfit outfit_for(const MapDef&, Season, Weather = Weather::sun);

enum class Neck : uint8_t { bow, tie, brooch };
struct Coat {
	Colour cloth, shirt, tie;
	Neck neck = Neck::bow;
	float tails = 0.2f;  // how long
};

namespace Outfits {
// The same look as it is told to the piece that moves with this joint: in wool, arms, hands and legs are of cloth.
Look in_wool(Look, Joint);
Look in_finery(Look, Joint);
Look in_sunday_best(Look, Joint);  // of those who have any
// The colour that each one has for his scarf and mittens: always the same, and never lost on the shirt.
std::string wool_of(const Look&);

// Pieces of a figure, as those in looks.cpp. What is of wool has the shirt's colour.
void draw_scarf(MeshKit&, const Look&);  // of the torso
// Of those who wear a dress.
void draw_winter_coat(MeshKit&, const Look&);  // of the torso
void draw_coat_skirt(MeshKit&, const Look&);   // in place of the skirt
void draw_fleece_cuff(MeshKit&, const Look&);  // of the forearm
void draw_boot(MeshKit&, const Look&);         // of the shin
void draw_flower(MeshKit&, const Look&);       // of the torso
void draw_coat(MeshKit&, const Look&);         // the same
void draw_shoulder(MeshKit&, const Look&);     // of the upper arm
void draw_sleeve(MeshKit&, const Look&);       // of the coat, down the forearm
void draw_muffs(MeshKit&, const Look&);        // of the head
void draw_wreath(MeshKit&, const Look&);       // of the hat, or of the hair where one would sit

void sew_coat(MeshKit&, float build, const Coat&);
void sew_sleeve(MeshKit&, Colour cloth, Colour cuff);
}
