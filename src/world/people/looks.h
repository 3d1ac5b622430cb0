#pragma once
// The pieces that a figure is made of. Only figure.cpp includes this.
#include "data/look.h"
#include "engine/drawing/mesh.h"
#include "world/people/outfits.h"

namespace Looks {
// One mesh of all that this look wears, each piece moving with its Joint. Shared by whoever looks the same but for the
// height, and gone with the last of them; so are its pieces, each shared by all who wear the same.
ModelRef model(const Look&, Outfit = {});
bool is_capped(const Look&, Outfit);  // in winter a knitted cap takes the place of his own hat for the sun
}
