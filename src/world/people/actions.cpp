// The key poses of all actions. Between two keys every joint is eased from one to the other; a part that a key leaves
// out is at rest there, so a joint named by a single key goes out and comes back around it.
#include "world/people/poses.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <span>

namespace {
using enum Pose::Part;

struct Set {
	Pose::Part part;
	vec3 to;
};

struct Key {
	float at;  // seconds
	std::initializer_list<Set> sets;
};

struct Clip {
	float contact;
	std::span<const Key> keys;
};

// clang-format off
constexpr Key HOE[] = {
	{0, {}},
	{0.17f, {  // up it comes, over the right shoulder
		{hips_pos, {0, -0.035f, -0.018f}}, {torso, {-12, -16, -5}}, {head, {8, 12, 0}},
		{right_arm, {-112, -8, 8}}, {right_elbow, {-30, 0, 0}}, {right_hand, {40, 0, 0}},
		{left_arm, {-67, 20, -20}}, {left_elbow, {-40, 0, 0}},
		{left_leg, {-13, 0, -2}}, {left_knee, {20, 0, 0}}, {right_leg, {-8, 0, 2}}, {right_knee, {15, 0, 0}}}},
	{0.31f, {  // the highest point
		{hips_pos, {0, -0.01f, -0.025f}}, {torso, {-17, -19, -4}}, {head, {5, 12, 0}},
		{right_arm, {-132, -8, 10}}, {right_elbow, {-20, 0, 0}}, {right_hand, {38, 0, 0}},
		{left_arm, {-89, 20, -20}}, {left_elbow, {-25, 0, 0}},
		{left_leg, {-8, 0, -2}}, {left_knee, {12, 0, 0}}}},
	{0.44f, {  // into the ground
		{hips_pos, {0, -0.095f, 0.055f}}, {torso, {34, 12, 5}}, {head, {-9, -9, 0}},
		{right_arm, {-38, 0, 5}}, {right_elbow, {-16, 0, 0}}, {right_hand, {87, 0, 0}},
		{left_arm, {-39, 24, -14}}, {left_elbow, {-24, 0, 0}},
		{left_leg, {-33, 0, -3}}, {left_knee, {49, 0, 0}}, {left_ankle, {-16, 0, 0}},
		{right_leg, {-20, 0, 3}}, {right_knee, {36, 0, 0}}, {right_ankle, {-16, 0, 0}}}},
	{0.53f, {
		{hips_pos, {0, -0.11f, 0.06f}}, {torso, {39, 14, 5}}, {head, {-8, -9, 0}},
		{right_arm, {-28, 0, 5}}, {right_elbow, {-10, 0, 0}}, {right_hand, {73, 0, 0}},
		{left_arm, {-28, 23, -16}}, {left_elbow, {-20, 0, 0}},
		{left_leg, {-35, 0, -3}}, {left_knee, {52, 0, 0}}, {left_ankle, {-17, 0, 0}},
		{right_leg, {-23, 0, 3}}, {right_knee, {39, 0, 0}}, {right_ankle, {-16, 0, 0}}}},
	{0.77f, {
		{hips_pos, {0, -0.026f, 0}}, {torso, {7, -3, 0}}, {head, {-2, 0, 0}},
		{right_arm, {-32, 0, 5}}, {right_elbow, {-23, 0, 0}}, {right_hand, {74, 0, 0}},
		{left_leg, {-12, 0, 0}}, {left_knee, {20, 0, 0}}, {right_leg, {-6, 0, 0}}, {right_knee, {12, 0, 0}}}},
	{1.04f, {}},
};

constexpr Key PLANT[] = {
	{0, {}},
	{0.24f, {  // down, the seed held ready
		{hips_pos, {0, -0.13f, 0}}, {torso, {25, 4, 2}}, {head, {6, -3, 0}},
		{right_arm, {-34, 8, 12}}, {right_elbow, {-72, 0, 0}}, {right_hand, {30, 0, -10}},
		{left_arm, {-12, 10, -9}}, {left_elbow, {-44, 0, 0}},
		{left_leg, {-40, 0, -5}}, {left_knee, {65, 0, 0}}, {left_ankle, {-25, 0, 0}},
		{right_leg, {-28, 0, 5}}, {right_knee, {55, 0, 0}}, {right_ankle, {-27, 0, 0}}}},
	{0.48f, {  // pressed into the soil
		{hips_pos, {0, -0.15f, 0.01f}}, {torso, {36, 10, 4}}, {head, {3, -5, 0}},
		{right_arm, {-63, 22, 21}}, {right_elbow, {-8, 0, 0}}, {right_hand, {55, 0, -32}},
		{left_arm, {-14, 12, -10}}, {left_elbow, {-50, 0, 0}},
		{left_leg, {-43, 0, -6}}, {left_knee, {70, 0, 0}}, {left_ankle, {-27, 0, 0}},
		{right_leg, {-32, 0, 6}}, {right_knee, {63, 0, 0}}, {right_ankle, {-31, 0, 0}}}},
	{0.66f, {  // patted down
		{hips_pos, {0, -0.145f, 0.01f}}, {torso, {34, 18, 4}}, {head, {4, -10, 0}},
		{right_arm, {-58, 10, 18}}, {right_elbow, {-14, 0, 0}}, {right_hand, {50, 0, -24}},
		{left_arm, {-15, 12, -10}}, {left_elbow, {-48, 0, 0}},
		{left_leg, {-42, 0, -6}}, {left_knee, {69, 0, 0}}, {left_ankle, {-27, 0, 0}},
		{right_leg, {-31, 0, 6}}, {right_knee, {61, 0, 0}}, {right_ankle, {-30, 0, 0}}}},
	{0.92f, {
		{hips_pos, {0, 0.015f, 0}}, {torso, {-3, 2, 0}}, {head, {2, 0, 0}},
		{right_arm, {-18, 0, 7}}, {right_elbow, {-35, 0, 0}},
		{left_leg, {-5, 0, 0}}, {left_knee, {8, 0, 0}}, {right_leg, {-3, 0, 0}}, {right_knee, {6, 0, 0}}}},
	{1.12f, {}},
};

constexpr Key WATER[] = {
	{0, {}},
	{0.27f, {  // the can is lifted, the other hand comes to help
		{hips_pos, {0, -0.02f, -0.01f}}, {torso, {-4, -5, -2}}, {head, {8, 3, 0}},
		{right_arm, {-42, 0, 12}}, {right_elbow, {-48, 0, 0}}, {right_hand, {65, 0, -6}},
		{left_arm, {-46, -14, 26}}, {left_elbow, {-50, 0, 0}}, {left_hand, {0, 0, 15}},
		{left_leg, {-7, 0, -2}}, {left_knee, {12, 0, 0}}, {left_ankle, {-5, 0, 0}},
		{right_leg, {-5, 0, 2}}, {right_knee, {10, 0, 0}}, {right_ankle, {-5, 0, 0}}}},
	{0.48f, {  // tipped
		{hips_pos, {0, -0.055f, 0.025f}}, {torso, {14, 1, 3}}, {head, {6, 0, 0}},
		{right_arm, {-65, 2, 14}}, {right_elbow, {-26, 0, 0}}, {right_hand, {100, 0, -10}},
		{left_arm, {-60, -20, 38}}, {left_elbow, {-42, 0, 0}}, {left_hand, {0, 0, 14}},
		{left_leg, {-15, 0, -3}}, {left_knee, {25, 0, 0}}, {left_ankle, {-10, 0, 0}},
		{right_leg, {-10, 0, 3}}, {right_knee, {21, 0, 0}}, {right_ankle, {-11, 0, 0}}}},
	{1.12f, {  // to the last drop
		{hips_pos, {0.022f, -0.06f, 0.028f}}, {torso, {15, 9, 2}}, {head, {7, -5, 0}},
		{right_arm, {-64, 2, 14}}, {right_elbow, {-25, 0, 0}}, {right_hand, {103, 0, -10}},
		{left_arm, {-59, -20, 38}}, {left_elbow, {-42, 0, 0}}, {left_hand, {0, 0, 14}},
		{left_leg, {-15, 0, -3}}, {left_knee, {26, 0, 0}}, {left_ankle, {-11, 0, 0}},
		{right_leg, {-11, 0, 3}}, {right_knee, {23, 0, 0}}, {right_ankle, {-12, 0, 0}}}},
	{1.37f, {
		{hips_pos, {0, -0.015f, 0}}, {torso, {1, 2, 0}}, {head, {3, 0, 0}},
		{right_arm, {-30, 0, 11}}, {right_elbow, {-30, 0, 0}}, {right_hand, {42, 0, -6}},
		{left_arm, {-20, 0, 4}}, {left_elbow, {-28, 0, 0}},
		{left_leg, {-5, 0, 0}}, {left_knee, {9, 0, 0}}, {right_leg, {-4, 0, 0}}, {right_knee, {8, 0, 0}}}},
	{1.65f, {}},
};

constexpr Key HARVEST[] = {
	{0, {}},
	{0.27f, {
		{hips_pos, {0, -0.16f, 0}}, {torso, {43, 3, 0}}, {head, {-6, -2, 0}},
		{right_arm, {-58, -6, 4}}, {right_elbow, {-20, 0, 0}}, {right_hand, {20, 0, 0}},
		{left_arm, {-58, 8, -4}}, {left_elbow, {-20, 0, 0}},
		{left_leg, {-46, 0, -7}}, {left_knee, {74, 0, 0}}, {left_ankle, {-28, 0, 0}},
		{right_leg, {-38, 0, 7}}, {right_knee, {66, 0, 0}}, {right_ankle, {-28, 0, 0}}}},
	{0.52f, {  // a firm grip
		{hips_pos, {0, -0.175f, -0.01f}}, {torso, {46, 2, 0}}, {head, {-4, 0, 0}},
		{right_arm, {-52, -8, 2}}, {right_elbow, {-12, 0, 0}}, {right_hand, {24, 0, 0}},
		{left_arm, {-52, 8, -2}}, {left_elbow, {-12, 0, 0}},
		{left_leg, {-49, 0, -8}}, {left_knee, {78, 0, 0}}, {left_ankle, {-29, 0, 0}},
		{right_leg, {-41, 0, 8}}, {right_knee, {70, 0, 0}}, {right_ankle, {-29, 0, 0}}}},
	{0.7f, {  // out it comes
		{hips_pos, {0, 0.04f, -0.015f}}, {torso, {-12, 5, -3}}, {head, {5, -4, 0}},
		{right_arm, {-52, -9, 9}}, {right_elbow, {-56, 0, 0}}, {right_hand, {57, 0, 0}},
		{left_arm, {-52, 20, -12}}, {left_elbow, {-55, 0, 0}},
		{left_leg, {-8, 0, -3}}, {left_knee, {10, 0, 0}}, {right_leg, {-6, 0, 3}}, {right_knee, {8, 0, 0}}}},
	{0.87f, {  // a look at what it is
		{hips_pos, {0, 0.01f, 0}}, {torso, {-4, 2, -1}}, {head, {14, -10, 0}},
		{right_arm, {-50, -14, 6}}, {right_elbow, {-66, 0, 0}}, {right_hand, {90, 0, 0}},
		{left_arm, {-46, 20, -8}}, {left_elbow, {-70, 0, 0}},
		{left_leg, {-3, 0, -1}}, {left_knee, {5, 0, 0}}, {right_leg, {-3, 0, 1}}, {right_knee, {5, 0, 0}}}},
	{1.09f, {
		{torso, {1, 0, 0}}, {head, {6, -4, 0}},
		{right_arm, {-32, -12, 5}}, {right_elbow, {-50, 0, 0}}, {right_hand, {60, 0, 0}},
		{left_arm, {-24, 10, -6}}, {left_elbow, {-40, 0, 0}}}},
	{1.32f, {}},
};

constexpr Key FISH[] = {
	{0, {}},
	{0.24f, {
		{hips_pos, {0, -0.025f, -0.03f}}, {torso, {-13, -20, -6}}, {head, {5, 15, 0}},
		{right_arm, {-115, -10, 12}}, {right_elbow, {-40, 0, 0}},
		{left_arm, {-62, 24, -13}}, {left_elbow, {-45, 0, 0}}}},
	{0.46f, {
		{hips_pos, {0, -0.04f, 0.03f}}, {torso, {19, 10, 4}}, {head, {-4, -9, 0}},
		{right_arm, {-52, 4, 12}}, {right_elbow, {-7, 0, 0}}, {right_hand, {38, 0, 0}},
		{left_arm, {-48, 20, -13}}, {left_elbow, {-27, 0, 0}},
		{left_leg, {-12, 0, -2}}, {left_knee, {23, 0, 0}}, {left_ankle, {-9, 0, 0}}}},
	{0.76f, {
		{torso, {3, 1, 0}}, {head, {6, -2, 0}},
		{right_arm, {-26, -8, 9}}, {right_elbow, {-38, 0, 0}}, {right_hand, {14, 0, 0}},
		{left_arm, {-32, 20, -10}}, {left_elbow, {-50, 0, 0}}}},
	{1.56f, {
		{torso, {4, -1, 0}}, {head, {9, 3, 0}},
		{right_arm, {-25, -8, 9}}, {right_elbow, {-39, 0, 0}}, {right_hand, {14, 0, 0}},
		{left_arm, {-32, 20, -10}}, {left_elbow, {-51, 0, 0}}}},
	{1.7f, {  // it bites
		{hips_pos, {0, -0.065f, 0.02f}}, {torso, {15, 2, 0}}, {head, {2, 0, 0}},
		{right_arm, {-48, -6, 9}}, {right_elbow, {-22, 0, 0}}, {right_hand, {30, 0, 0}},
		{left_arm, {-46, 22, -10}}, {left_elbow, {-40, 0, 0}},
		{left_leg, {-21, 0, -3}}, {left_knee, {35, 0, 0}}, {left_ankle, {-14, 0, 0}},
		{right_leg, {-17, 0, 3}}, {right_knee, {31, 0, 0}}, {right_ankle, {-14, 0, 0}}}},
	{1.9f, {
		{hips_pos, {0, 0.026f, -0.015f}}, {torso, {-20, -13, -5}}, {head, {4, 8, 0}},
		{right_arm, {-88, -12, 10}}, {right_elbow, {-45, 0, 0}}, {right_hand, {12, 0, 0}},
		{left_arm, {-57, 23, -10}}, {left_elbow, {-64, 0, 0}}}},
	{2.2f, {
		{hips_pos, {0, -0.02f, -0.01f}}, {torso, {-8, -8, -2}}, {head, {6, 6, 0}},
		{right_arm, {-64, -10, 10}}, {right_elbow, {-48, 0, 0}}, {right_hand, {10, 0, 0}},
		{left_arm, {-55, 22, -12}}, {left_elbow, {-62, 0, 0}},
		{left_leg, {-8, 0, -2}}, {left_knee, {14, 0, 0}}}},
	{2.6f, {}},
};

constexpr Key AXE[] = {
	{0, {}},
	{0.18f, {  // drawn back over the shoulder, the weight on the right leg
		{hips_pos, {0.015f, -0.02f, -0.025f}}, {torso, {-14, -30, -5}}, {head, {7, 22, 0}},
		{right_arm, {-125, -12, 14}}, {right_elbow, {-32, 0, 0}}, {right_hand, {36, 0, 0}},
		{left_arm, {-95, 26, -10}}, {left_elbow, {-38, 0, 0}},
		{left_leg, {-10, 0, -2}}, {left_knee, {14, 0, 0}}, {right_leg, {-7, 0, 3}}, {right_knee, {14, 0, 0}}}},
	{0.4f, {  // into the wood
		{hips_pos, {0, -0.09f, 0.05f}}, {torso, {30, 22, 4}}, {head, {-8, -10, 0}},
		{right_arm, {-35, 10, 5}}, {right_elbow, {-10, 0, 0}}, {right_hand, {80, 0, 0}},
		{left_arm, {-40, 20, -14}}, {left_elbow, {-20, 0, 0}},
		{left_leg, {-28, 0, -3}}, {left_knee, {40, 0, 0}}, {right_leg, {-16, 0, 3}}, {right_knee, {30, 0, 0}}}},
	{0.52f, {
		{hips_pos, {0, -0.1f, 0.055f}}, {torso, {33, 25, 4}}, {head, {-7, -12, 0}},
		{right_arm, {-31, 12, 5}}, {right_elbow, {-8, 0, 0}}, {right_hand, {76, 0, 0}},
		{left_arm, {-34, 20, -14}}, {left_elbow, {-18, 0, 0}},
		{left_leg, {-30, 0, -3}}, {left_knee, {43, 0, 0}}, {right_leg, {-18, 0, 3}}, {right_knee, {33, 0, 0}}}},
	{0.75f, {
		{hips_pos, {0, -0.025f, 0.01f}}, {torso, {6, 2, 0}}, {head, {-1, 0, 0}},
		{right_arm, {-26, 0, 5}}, {right_elbow, {-24, 0, 0}}, {right_hand, {60, 0, 0}},
		{left_arm, {-14, 8, -7}}, {left_elbow, {-20, 0, 0}},
		{left_leg, {-10, 0, -1}}, {left_knee, {16, 0, 0}}, {right_leg, {-6, 0, 1}}, {right_knee, {12, 0, 0}}}},
	{0.95f, {}},
};

constexpr Key PICK[] = {
	{0, {}},
	{0.2f, {  // high over the head with both hands
		{hips_pos, {0, 0.01f, -0.03f}}, {torso, {-20, -5, 0}}, {head, {10, 3, 0}},
		{right_arm, {-150, -10, 4}}, {right_elbow, {-34, 0, 0}}, {right_hand, {40, 0, 0}},
		{left_arm, {-140, 16, -2}}, {left_elbow, {-42, 0, 0}},
		{left_leg, {-12, 0, -3}}, {left_knee, {10, 0, 0}}, {right_leg, {2, 0, 3}}, {right_knee, {8, 0, 0}}}},
	{0.42f, {
		{hips_pos, {0, -0.11f, 0.06f}}, {torso, {40, 6, 2}}, {head, {-10, -4, 0}},
		{right_arm, {-30, 0, 6}}, {right_elbow, {-10, 0, 0}}, {right_hand, {95, 0, 0}},
		{left_arm, {-28, 14, -10}}, {left_elbow, {-14, 0, 0}},
		{left_leg, {-32, 0, -3}}, {left_knee, {48, 0, 0}}, {right_leg, {-20, 0, 3}}, {right_knee, {36, 0, 0}}}},
	{0.55f, {  // the stone throws it back a little
		{hips_pos, {0, -0.1f, 0.05f}}, {torso, {36, 4, 2}}, {head, {-9, -3, 0}},
		{right_arm, {-40, 0, 6}}, {right_elbow, {-16, 0, 0}}, {right_hand, {84, 0, 0}},
		{left_arm, {-38, 14, -10}}, {left_elbow, {-20, 0, 0}},
		{left_leg, {-30, 0, -3}}, {left_knee, {45, 0, 0}}, {right_leg, {-19, 0, 3}}, {right_knee, {34, 0, 0}}}},
	{0.8f, {
		{hips_pos, {0, -0.025f, 0.01f}}, {torso, {5, 0, 0}}, {head, {-1, 0, 0}},
		{right_arm, {-24, 0, 5}}, {right_elbow, {-22, 0, 0}}, {right_hand, {60, 0, 0}},
		{left_arm, {-14, 8, -7}}, {left_elbow, {-18, 0, 0}},
		{left_leg, {-10, 0, -1}}, {left_knee, {16, 0, 0}}, {right_leg, {-6, 0, 1}}, {right_knee, {12, 0, 0}}}},
	{1, {}},
};

constexpr Key SCYTHE[] = {
	{0, {}},
	{0.12f, {
		{hips_pos, {0.01f, -0.025f, -0.01f}}, {torso, {4, -40, 0}}, {head, {3, 26, 0}},
		{right_arm, {-70, -60, 40}}, {right_elbow, {-20, 0, 0}}, {right_hand, {0, 0, -60}},
		{left_arm, {-45, -20, 10}}, {left_elbow, {-45, 0, 0}},
		{left_leg, {-10, 0, 0}}, {left_knee, {14, 0, 0}}, {right_leg, {-6, 0, 2}}, {right_knee, {10, 0, 0}}}},
	{0.28f, {
		{hips_pos, {0, -0.04f, 0.02f}}, {torso, {10, 35, 0}}, {head, {2, -18, 0}},
		{right_arm, {-65, 50, 40}}, {right_elbow, {-15, 0, 0}}, {right_hand, {0, 0, -60}},
		{left_arm, {-30, 20, -10}}, {left_leg, {-14, 0, 0}}, {left_knee, {20, 0, 0}}}},
	{0.45f, {
		{hips_pos, {0, -0.025f, 0.01f}}, {torso, {6, 20, 0}}, {head, {1, -10, 0}},
		{right_arm, {-40, 30, 20}}, {right_elbow, {-16, 0, 0}}, {right_hand, {40, 0, -30}},
		{left_arm, {-16, 10, -8}}, {left_leg, {-8, 0, 0}}, {left_knee, {12, 0, 0}}}},
	{0.62f, {}},
};

constexpr Key SWORD[] = {
	{0, {}},
	{0.07f, {  // the weight is on the right leg
		{hips_pos, {0, -0.04f, -0.04f}}, {torso, {-6, -30, 0}}, {head, {2, 20, 0}},
		{right_arm, {-120, -40, 30}}, {right_elbow, {-30, 0, 0}}, {right_hand, {50, 0, 0}},
		{left_arm, {-30, 10, -14}}, {left_elbow, {-30, 0, 0}},
		{left_leg, {-22, 0, 0}}, {left_knee, {20, 0, 0}}, {left_ankle, {4, 0, 0}},
		{right_leg, {-6, 0, 3}}, {right_knee, {22, 0, 0}}, {right_ankle, {-16, 0, 0}}}},
	{0.16f, {  // and goes after the blade
		{hips_pos, {0, -0.08f, 0.1f}}, {torso, {18, 30, 0}}, {head, {-4, -12, 0}},
		{right_arm, {-50, 50, 20}}, {right_elbow, {-5, 0, 0}}, {right_hand, {90, 0, 0}},
		{left_leg, {-50, 0, -3}}, {left_knee, {46, 0, 0}}, {left_ankle, {4, 0, 0}},
		{right_leg, {32, 0, 4}}, {right_knee, {8, 0, 0}}, {right_ankle, {-8, 0, 0}}}},
	{0.3f, {
		{hips_pos, {0, -0.04f, 0.05f}}, {torso, {7, 15, 0}}, {head, {-1, -6, 0}},
		{right_arm, {-40, 20, 10}}, {right_elbow, {-12, 0, 0}}, {right_hand, {70, 0, 0}},
		{left_leg, {-26, 0, -1}}, {left_knee, {26, 0, 0}}, {right_leg, {14, 0, 2}}, {right_knee, {8, 0, 0}},
		{right_ankle, {-8, 0, 0}}}},
	{0.42f, {}},
};

constexpr Key EAT[] = {  // the arm just reaches the mouth
	{0, {}},
	{0.3f, {{head, {-6, 0, 0}}, {right_arm, {-88, -20, 4}}, {right_elbow, {-32, 0, 0}}, {right_hand, {0, 0, 0}}}},
	{0.55f, {{head, {8, 0, 0}}, {right_arm, {-101, -25, 2}}, {right_elbow, {-14, 0, 0}}}},
	{0.75f, {{head, {-4, 0, 0}}, {right_arm, {-94, -24, 2}}, {right_elbow, {-24, 0, 0}}}},
	{0.95f, {{head, {6, 0, 0}}, {right_arm, {-101, -25, 2}}, {right_elbow, {-16, 0, 0}}}},
	{1.3f, {}},
};

constexpr Key GIVE[] = {
	{0, {}},
	{0.35f, {{torso, {12, 0, 0}}, {head, {4, 0, 0}}, {right_arm, {-80, -10, 5}}, {right_elbow, {-10, 0, 0}},
		{left_arm, {-80, 10, -5}}, {left_elbow, {-10, 0, 0}}}},
	{0.65f, {{torso, {10, 0, 0}}, {right_arm, {-75, -10, 5}}, {left_arm, {-75, 10, -5}}}},
	{0.9f, {}},
};

constexpr Key HOLD[] = {
	{0, {}},
	{0.2f, {{hips_pos, {0, 0.03f, 0}}, {head, {-8, 0, 0}}, {right_arm, {-170, -5, 12}}, {right_elbow, {-20, 0, 0}},
		{left_arm, {-170, 5, -12}}, {left_elbow, {-20, 0, 0}}}},
	{0.95f, {{hips_pos, {0, 0.01f, 0}}, {head, {-6, 0, 0}}, {right_arm, {-168, -5, 12}}, {right_elbow, {-22, 0, 0}},
		{left_arm, {-168, 5, -12}}, {left_elbow, {-22, 0, 0}}}},
	{1.2f, {}},
};

constexpr Key PET[] = {
	{0, {}},
	{0.35f, {{hips_pos, {0, -0.14f, -0.02f}}, {torso, {38, 0, 0}}, {head, {-6, 0, 0}}, {right_arm, {-60, -10, 5}},
		{right_elbow, {-10, 0, 0}}, {left_leg, {-40, 0, 0}}, {left_knee, {60, 0, 0}}, {right_leg, {-30, 0, 0}},
		{right_knee, {50, 0, 0}}}},
	{0.55f, {{hips_pos, {0, -0.14f, -0.02f}}, {torso, {38, 6, 0}}, {right_arm, {-55, 10, 5}},
		{right_elbow, {-14, 0, 0}}, {left_leg, {-40, 0, 0}}, {left_knee, {60, 0, 0}}, {right_leg, {-30, 0, 0}},
		{right_knee, {50, 0, 0}}}},
	{0.75f, {{hips_pos, {0, -0.14f, -0.02f}}, {torso, {38, -6, 0}}, {right_arm, {-60, -10, 5}},
		{right_elbow, {-10, 0, 0}}, {left_leg, {-40, 0, 0}}, {left_knee, {60, 0, 0}}, {right_leg, {-30, 0, 0}},
		{right_knee, {50, 0, 0}}}},
	{1.1f, {}},
};

constexpr Key WAVE[] = {
	{0, {}},
	{0.25f, {{head, {-4, 0, 6}}, {right_arm, {-150, -10, 35}}, {right_elbow, {-40, 0, 0}}}},
	{0.45f, {{right_arm, {-150, -10, 55}}, {right_elbow, {-30, 0, 0}}}},
	{0.65f, {{right_arm, {-150, -10, 30}}, {right_elbow, {-45, 0, 0}}}},
	{0.85f, {{right_arm, {-150, -10, 55}}, {right_elbow, {-30, 0, 0}}}},
	{1.2f, {}},
};

constexpr Key CAST[] = {
	{0, {}},
	{0.2f, {{hips_pos, {0, -0.025f, -0.035f}}, {torso, {-13, -20, -6}}, {head, {5, 15, 0}},
		{right_arm, {-150, -10, 13}}, {right_elbow, {-25, 0, 0}}, {left_arm, {-62, 26, -13}},
		{left_elbow, {-42, 0, 0}}}},
	{0.42f, {{hips_pos, {0, -0.04f, 0.03f}}, {torso, {19, 10, 4}}, {head, {-4, -9, 0}},
		{right_arm, {-52, 4, 12}}, {right_elbow, {-7, 0, 0}}, {right_hand, {38, 0, 0}}, {left_arm, {-48, 20, -13}},
		{left_elbow, {-27, 0, 0}}, {left_leg, {-12, 0, -2}}, {left_knee, {23, 0, 0}}}},
	{0.7f, {{torso, {4, 2, 0}}, {right_arm, {-38, -6, 9}}, {right_elbow, {-35, 0, 0}},  // as in HumanLoop::wait_bite
		{left_arm, {-30, 20, -10}}, {left_elbow, {-45, 0, 0}}}},
};

constexpr Key HURT[] = {
	{0, {}},
	{0.1f, {{hips_pos, {0, 0.02f, -0.06f}}, {torso, {-25, 0, 8}}, {head, {-20, 0, 0}}, {left_arm, {-40, 0, -40}},
		{right_arm, {-40, 0, 40}}}},
	{0.45f, {}},
};

constexpr Key JUMP[] = {
	{0, {}},
	{0.12f, {{hips_pos, {0, -0.08f, 0}}, {left_leg, {-25, 0, 0}}, {right_leg, {-25, 0, 0}}, {left_knee, {40, 0, 0}},
		{right_knee, {40, 0, 0}}}},
	{0.28f, {{hips_pos, {0, 0.25f, 0}}, {left_arm, {-150, 0, -20}}, {right_arm, {-150, 0, 20}}}},
	{0.55f, {}},
};

constexpr Key MILK[] = {  // the pail in one hand, below the udder
	{0, {}},
	{0.3f, {
		{hips_pos, {0, -0.17f, -0.05f}}, {torso, {15, 0, 0}}, {head, {-9, 0, 0}},
		{right_arm, {-46, -4, 6}}, {right_elbow, {-8, 0, 0}}, {right_hand, {40, 0, 0}},
		{left_arm, {-62, 10, -2}}, {left_elbow, {-16, 0, 0}},
		{left_leg, {-72, 0, -9}}, {left_knee, {96, 0, 0}}, {left_ankle, {-24, 0, 0}},
		{right_leg, {-72, 0, 9}}, {right_knee, {96, 0, 0}}, {right_ankle, {-24, 0, 0}}}},
	{1.3f, {
		{hips_pos, {0, -0.17f, -0.05f}}, {torso, {15, 0, 0}}, {head, {-9, 0, 0}},
		{right_arm, {-46, -4, 6}}, {right_elbow, {-8, 0, 0}}, {right_hand, {40, 0, 0}},
		{left_arm, {-62, 10, -2}}, {left_elbow, {-16, 0, 0}},
		{left_leg, {-72, 0, -9}}, {left_knee, {96, 0, 0}}, {left_ankle, {-24, 0, 0}},
		{right_leg, {-72, 0, 9}}, {right_knee, {96, 0, 0}}, {right_ankle, {-24, 0, 0}}}},
	{1.6f, {}},
};

// In the order of HumanAction.
constexpr Clip CLIPS[] = {
	{0.44f, HOE}, {0.48f, PLANT}, {0.48f, WATER}, {0.7f, HARVEST}, {1.9f, FISH}, {0.4f, AXE}, {0.42f, PICK},
	{0.28f, SCYTHE}, {0.14f, SWORD}, {0.55f, EAT}, {0.35f, GIVE}, {0.2f, HOLD}, {0.5f, PET}, {0.3f, WAVE},
	{0.42f, CAST}, {0.05f, HURT}, {0.25f, JUMP}, {0.5f, MILK},
};
// clang-format on
static_assert(std::size(CLIPS) == count_of<HumanAction>());

Pose with(Pose pose, std::initializer_list<Set> sets) {
	for (const Set& set: sets) pose[set.part] = set.to;
	return pose;
}
}

float HumanPoses::contact_time(HumanAction action) { return CLIPS[int(action)].contact; }
float HumanPoses::duration(HumanAction action) { return CLIPS[int(action)].keys.back().at; }

Pose HumanPoses::action(HumanAction action, float seconds, Grip hold) {
	const std::span<const Key> keys = CLIPS[int(action)].keys;
	size_t next = 1;
	while (next + 1 < keys.size() && keys[next].at < seconds) ++next;
	const Key &from = keys[next - 1], &to = keys[next];
	const float way = std::clamp((seconds - from.at) / (to.at - from.at), 0.f, 1.f);
	// The hoe falls ever faster into the ground.
	const bool falls = action == HumanAction::hoe && to.at == HOE[3].at;
	const float eased = falls ? way * way : way * way * (3 - 2 * way);
	Pose pose = with(rest(hold), from.sets).mixed(with(rest(hold), to.sets), eased);

	if (action == HumanAction::water && seconds > 0.48f && seconds < 1.15f)  // it trembles while it pours
		pose[right_hand].x += 1.1f * std::sin(23 * seconds);
	if (action == HumanAction::milk && seconds > 0.3f && seconds < 1.3f)  // it pulls, five times
		pose[left_elbow].x -= 16 * std::abs(std::sin(5 * PI * (seconds - 0.3f)));
	if (action == HumanAction::fish && seconds > 1.96f && seconds < 2.37f) {  // the free hand winds the reel
		pose[left_elbow].x += 13 * std::sin(34 * seconds);
		pose[left_hand].z += 18 * std::cos(34 * seconds);
	}
	return pose;
}
