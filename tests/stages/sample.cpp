#include "stages/sample.h"

#include "engine/drawing/mesh_kit.h"
#include "world/sky/sky.h"

#include <cmath>

void Sample::aim(Camera& camera, vec3 focus, float tiles) {
	const float pitch = glm::radians(44.f), distance = tiles / (2 * std::tan(glm::radians(15.f)));
	camera.fov = 30;
	camera.height = 0;
	camera.target = focus;
	camera.position = focus + vec3(0, std::sin(pitch), std::cos(pitch)) * distance;
}

void Sample::light(View& view, Hour hour) {
	struct Light {
		const char *sun, *ambient, *haze;
		float sun_energy, ambient_energy, night;
	};
	constexpr Light lights[] = {{"fff1dc", "a4b6c7", "dbe5e7", 1.02f, 0.42f, 0},
		{"ffbf7e", "b0a0cc", "f0cfaa", 0.86f, 0.48f, 0}, {"7e96d8", "2e3a78", "161c3a", 0.18f, 0.26f, 1}};
	const Light& now = lights[int(hour)];
	view.sun.turn(-50, -38);
	view.sun.colour = now.sun;
	view.sun.energy = now.sun_energy;
	view.sun_shadows = 0.68f;
	view.fill.turn(-25, 150);
	view.fill.colour = "b8c8ff";
	view.fill.energy = 0.14f;
	view.ambient = now.ambient;
	view.ambient_energy = now.ambient_energy;
	view.background = now.haze;
	view.tone = {true, 1.12f, 5, 1.02f, 1, 0.42f};
	Sky::neutral(view.values);
	view.values.set("rim_color", Colour(now.sun).mixed(Colour(), 0.35f));
	view.values.set("haze_color", Colour(now.haze));
	view.values.set("haze_amount", 0.62f);
	view.values.set("haze_range", vec2(30, 72));
	view.values.set("wind", 1.f);
	view.values.set("night", now.night);
	view.values.set("lamp_glow", hour == Hour::evening ? 0.25f : now.night);
}

MaterialRef Sample::solid() {
	static const auto material = std::make_shared<Material>("kit");
	return material;
}

ModelRef Sample::ground(int columns, int rows) {
	return std::make_shared<Model>([=](MeshKit& kit) {
		kit.kind = KIND_GRASS;
		const auto height = [=](int x, int z) { return x < 0 || z < 0 || x > columns || z > rows ? -0.1f : 0.f; };
		const auto path = [](float x, float z) {
			return std::abs(z - 12.5f - std::sin(x * 0.4f)) < 0.8f || (std::abs(x - 15) < 0.7f && z < 12 && z > 8);
		};
		for (int z = -9; z < rows + 9; ++z)
			for (int x = -9; x < columns + 9; ++x) {
				const vec3 middle(float(x) + 0.5f, height(x, z), float(z) + 0.5f);
				const vec3 corner[] = {{x, 0, z}, {x + 1, 0, z}, {x + 1, 0, z + 1}, {x, 0, z + 1}};
				const bool bare = path(middle.x, middle.z);
				kit.kind = bare ? KIND_STONE : KIND_GRASS;
				for (int i = 0; i < 4; ++i)
					kit.tri_smooth(middle, corner[(i + 1) % 4], corner[i], UP, UP, UP, bare ? "c9b08a" : "6f8f46");
			}
	});
}
