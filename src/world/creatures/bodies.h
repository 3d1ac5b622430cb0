/*
 * Declares the functions that draw creatures. Each takes a rig and puts both the joints and the
 * mesh into it, so one recipe serves for the skeleton and for the model.
 */
#pragma once
// The recipes of all creatures.
#include "world/creatures/rig.h"

// An unknown id draws nothing and reports nothing, so the id has to be checked before.
void draw_creature(std::string_view id, Rig&);  // a row of CREATURES

// ---- called by it alone

void draw_chicken(Rig&);
void draw_duck(Rig&);
void draw_rabbit(Rig&);
void draw_cow(Rig&);
void draw_goat(Rig&);
void draw_deer(Rig&);  // on the goat's joints
void draw_sheep(Rig&);
void draw_pig(Rig&);
void draw_horse(Rig&);
void draw_dog(Rig&);
void draw_cat(Rig&);
void draw_crow(Rig&);
void draw_seagull(Rig&);
void draw_frog(Rig&);
void draw_butterfly(Rig&);
void draw_squirrel(Rig&);
void draw_acorn_spirit(Rig&);
void draw_moon_jelly(Rig&);
void draw_wisp(Rig&);
void draw_slime(Rig&);
void draw_big_slime(Rig&);
void draw_bat(Rig&);
void draw_bug(Rig&);
void draw_rock_crab(Rig&);
void draw_duggy(Rig&);
void draw_dust_sprite(Rig&);
void draw_ghost(Rig&);
void draw_skeleton(Rig&);
void draw_shadow_brute(Rig&);
void draw_metal_head(Rig&);
void draw_spore_cap(Rig&);
void draw_ice_golem(Rig&);
void draw_rune_sentinel(Rig&);
void draw_fire_imp(Rig&);
void draw_shadow_stalker(Rig&);
