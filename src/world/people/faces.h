#pragma once
// What a face says: eyes, brows and mouths, each a piece of a figure as those in looks.cpp.
#include "data/look.h"

class MeshKit;

namespace Faces {
void draw_eyes(MeshKit&, const Look&);
void draw_irises(MeshKit&, const Look&);
void draw_smiling_eyes(MeshKit&, const Look&);
void draw_glasses(MeshKit&, const Look&);
void draw_mouth(MeshKit&, const Look&);
void draw_open_mouth(MeshKit&, const Look&);
void draw_round_mouth(MeshKit&, const Look&);
template <int side> void draw_brow(MeshKit&, const Look&);
void draw_blush(MeshKit&, const Look&);
void draw_freckles(MeshKit&, const Look&);
}
