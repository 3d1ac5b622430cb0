// Mushrooms in the wild. Those in the bag are in models/items.
#include "models/plants/plants.h"

#include <cmath>

using namespace PropModels;

void PropModels::mushroom(MeshKit& kit, vec3 foot, const Mushroom& look) {
	const float h = look.height, r = look.radius;
	const vec2 stem[] = {{0.42f * r, 0}, {0.36f * r, 0.5f * h}, {0.32f * r, 0.85f * h}, {0, 0.85f * h}};
	const vec2 cap[] = {
		{0, 0}, {0.95f * r, 0}, {r, 0.18f * r}, {0.82f * r, 0.55f * r}, {0.45f * r, 0.8f * r}, {0, 0.88f * r}};
	const vec3 neck = foot + vec3(0, 0.72f * h, 0);
	mat(kit, KIND_PLAIN);
	lathe(kit, foot, stem, look.stem, 7);
	lathe(kit, neck, cap, look.cap, 9);
	mat(kit, look.spot_kind);
	for (int k = 0; k < 4; ++k) {
		const float a = 2 * PI * float(k) / 4 + 0.5f, x = std::cos(a), z = std::sin(a);
		kit.sphere(neck + vec3(0.72f * x, 0.62f, 0.72f * z) * r, {0.2f * r, 0.07f * r, 0.2f * r}, look.spot, 5, 2,
			basis_up({0.56f * x, 0.83f, 0.56f * z}));
	}
}

static void mushroom_deco(MeshKit& kit) {
	mushroom(kit, {-0.08f, 0, 0.02f}, {.cap = "c8503e"});
	mushroom(kit, {0.14f, 0, 0.1f}, {.height = 0.2f, .radius = 0.095f, .cap = "d0654a"});
	mushroom(kit, {0.05f, 0, -0.14f}, {.height = 0.15f, .radius = 0.07f, .cap = "b9463a"});
}

static constexpr Recipe rows[] = {
	{"mushroom_deco", always_same<mushroom_deco>, {.height = 0.33f}},
};
constinit const Family PropModels::MUSHROOMS = rows;
