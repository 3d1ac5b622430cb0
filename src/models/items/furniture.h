#pragma once
// Furniture as the player buys it: furniture.cpp lists all pieces by the word in the items' table.
#include "models/items/machines.h"

namespace ItemModels::Furniture {
// A second colour that the item does not tell apart from the first says nothing.
inline Colour accent(const Look& look, Colour otherwise) { return look.c2 == look.c ? otherwise : look.c2; }

// furniture_decor.cpp: what hangs, lies or stands about.
void plant(MeshKit& kit, const Look& look);
void lamp(MeshKit& kit, const Look& look);
void candles(MeshKit& kit, const Look& look);
void rug(MeshKit& kit, const Look& look);
void painting(MeshKit& kit, const Look& look);
void clock(MeshKit& kit, const Look& look);
void shelf(MeshKit& kit, const Look& look);
void globe(MeshKit& kit, const Look& look);
void pet_bed(MeshKit& kit, const Look& look);
void snowman(MeshKit& kit, const Look& look);
void pumpkins(MeshKit& kit, const Look& look);
}
