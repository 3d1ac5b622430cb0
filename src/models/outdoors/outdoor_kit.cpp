#include "models/outdoors/outdoor_kit.h"

using namespace PropModels;

void PropModels::log_piece(MeshKit& kit, vec3 a, vec3 b, float radius, Colour bark, int sides) {
	const vec3 way = glm::normalize(b - a);
	kit.rod(a, b, radius, 0.94f * radius, bark, sides);
	for (const float end: {-1.f, 1.f}) {
		const vec3 in = (end < 0 ? a : b) - 0.02f * end * way;
		kit.rod(in, in + 0.025f * end * way, 0.84f * radius, 0.84f * radius, FRESH, sides);
		kit.rod(in, in + 0.029f * end * way, 0.4f * radius, 0.4f * radius, FRESH.darkened(0.12f), sides);
	}
}

void PropModels::bucket(MeshKit& kit, vec3 foot, float size, Colour colour, Colour inside) {
	mat(kit, KIND_GLAZE);
	kit.cylinder(foot, 0.8f * size, size, 1.5f * size, colour, 10);
	kit.torus(foot + vec3(0, 1.5f * size, 0), size, 0.1f * size, colour.lightened(0.2f), 10, 4);
	mat(kit, KIND_PLAIN);
	kit.disc(foot + vec3(0, 1.51f * size, 0), 0.92f * size, inside, 10);
}

void PropModels::coil(MeshKit& kit, vec3 foot, float size) {
	mat(kit, KIND_CLOTH);
	for (int i = 0; i < 3; ++i)
		kit.torus(foot + vec3(0, 0.025f + 0.035f * float(i), 0), size * (1 - 0.1f * float(i)), 0.027f, TWINE, 14, 4);
}
