#pragma once
// What a face says: eyes, brows and mouths, each a piece of a figure as those in looks.cpp.
#include "data/look.h"
#include "engine/maths.h"

class MeshKit;

namespace Faces {
template <int side> void draw_eye(MeshKit&, const Look&);
template <int side> void draw_iris(MeshKit&, const Look&);
template <int side> void draw_lid(MeshKit&, const Look&);
template <int side> void draw_smile(MeshKit&, const Look&);
void draw_cheeks(MeshKit&, const Look&);
void draw_tears(MeshKit&, const Look&);
void draw_glasses(MeshKit&, const Look&);
void draw_mouth(MeshKit&, const Look&);
void draw_open_mouth(MeshKit&, const Look&);
void draw_round_mouth(MeshKit&, const Look&);
template <int side> void draw_brow(MeshKit&, const Look&);
void draw_blush(MeshKit&, const Look&);
void draw_freckles(MeshKit&, const Look&);
void draw_mole(MeshKit&, const Look&, vec2 at);
void draw_wrinkles(MeshKit&, const Look&);
}
