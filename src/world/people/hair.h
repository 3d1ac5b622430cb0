#pragma once
#include "data/look.h"

class MeshKit;

void draw_hair(MeshKit&, const Look&);  // on a head whose skull has its middle at (0, 0.15, 0), a quarter tile wide
void draw_beard(MeshKit&, const Look&);
