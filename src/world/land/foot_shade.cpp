/*
 * Lays a flat square of soft shade below a thing. plane() and material() make their objects at the
 * first call and hand out the same ones from then on. around() stretches the square to the box of
 * one model.
 */
#include "world/land/foot_shade.h"

#include "engine/drawing/mesh_kit.h"

const ModelRef& FootShade::plane() {
	static const ModelRef model = std::make_shared<Model>([](MeshKit& kit) {
		const vec3 a{-1, 0, -1}, b{-1, 0, 1}, c{1, 0, 1}, d{1, 0, -1}, ahead{0, 0, 1};
		kit.tri_smooth(a, b, c, ahead, ahead, ahead, {});
		kit.tri_smooth(a, c, d, ahead, ahead, ahead, {});
	});
	return model;
}

const MaterialRef& FootShade::material(bool on_water) {
	const auto made = [](bool below) {
		auto material = std::make_shared<Material>("creature_shade", Blend::over);
		material->below_figures = below;
		return MaterialRef(material);
	};
	static const MaterialRef land = made(true), water = made(false);
	return on_water ? water : land;
}

std::optional<Copies::Copy> FootShade::around(const Model& model, const mat4& at) {
	constexpr float HEIGHT = 0.014f, DARK = 0.2f, LOW = 0.08f;
	const Box box = model.bounds();
	const float foot = apply(at, {0, box.low.y, 0}).y;
	if (foot > LOW || foot < -0.4f || box.high.y < LOW) return std::nullopt;
	const vec3 half = box.size() / 2.f;
	mat4 flat = at * placed({box.centre().x, 0, box.centre().z});
	// However high the thing was placed, its shade lies just above 0.
	flat[3].y = HEIGHT;
	const float top = apply(at, {0, box.high.y, 0}).y;
	// A top at 0.4 gives 0.12; one at 1 is held to 0.17, or to 0.05 where the foot is sunk below
	// -0.1.
	const float over_grass =
		glm::clamp(0.3f * top, 0.f, foot < -0.1f ? 0.05f : 0.17f);  // no more of the thing than its foot
	return Copies::Copy{flat * glm::scale(mat4(1), {half.x, 1, half.z}), {over_grass, 0, DARK, 1}};
}
