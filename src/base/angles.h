#pragma once
// Angles are in radians.
constexpr double FULL_TURN = 2 * 3.14159265358979323846;  // for rules, sound and chance, which count in doubles
constexpr float PI = FULL_TURN / 2;                       // for what is drawn
