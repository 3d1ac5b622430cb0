#pragma once
// The country around the mountain lake, for a picture that is taken from just above the water.
#include "window.h"

// The high mountains far behind it, in their snow.
void add_peaks(Object& scene, vec3 eye);
// A shoulder of rock behind the cliffs.
void add_shoulder(Object& scene);
// What has come down from the cliffs, and trees that stand alone there.
void add_foot(Object& scene);
// A thin brook that falls down a cleft in them.
void add_fall(Object& scene);
// A boat that one could step into, tied to a post.
void moor_boat(Object& scene, vec2 at, float yaw, vec3 post);
// The water shows what stands beyond it. Call it last of all.
void mirror_land(View& view, ivec2 size);
