#pragma once
// Where two are wed: an arch of roses with white cloth in it. Before it lies a way of petals, with a vase at each side.
#include "models/buildings/building_kit.h"

namespace BuildingModels {
void wedding_arch(MeshKit&, const ModelParams&);
}
