// Trees and bushes in winter: boughs that fork until they are twigs, dark and fine, with snow along whatever lies level.
#include "models/plants/trees.h"

#include <cmath>

using namespace PropModels;

namespace {
constexpr Colour SNOW = "ffffff";  // the shader knows it by its white (snow_on_tree() in crowns.glsl)

struct Bough {
	vec3 from, way;
	float length, thick;
	int forks;
};

class Crown {
public:
	Crown(MeshKit& to, const BareCrown& told, Rng& chance) : kit(to), plan(told), rng(chance), shade(to.skips(0.09f)) {}

	void grow(const Bough& one) {
		const vec3 on = turned(one.way, any_angle(rng), 0.28f, 0.16f);
		const vec3 knee = one.from + one.way * (0.5f * one.length), tip = knee + on * (0.5f * one.length);
		if (shade) {
			shadow(one, tip);
		} else {
			piece(one.from, knee, one.thick, 0.8f * one.thick);
			piece(knee, tip, 0.8f * one.thick, one.forks > 0 ? 0.6f * one.thick : 0);
		}
		if (one.forks == 0) tips.push_back(tip);
		const float turn = any_angle(rng);
		for (int i = 0; i < 3; ++i) {
			const vec3 way = turned(i == 2 ? one.way : on, turn + 2.2f * float(i), 0.75f, 0.1f);
			const vec3 from = i == 2 ? knee : tip;
			const float length = one.length * draw(rng, 0.62, 0.8);
			if (one.forks > 0) grow({from, way, length, (one.forks > 1 ? 0.55f : 0.45f) * one.thick, one.forks - 1});
			else twigs(from, way, length, turn + 4 * float(i));
		}
	}

	std::vector<vec3> tips;

private:
	// Aside by so much, and up a little: that is where the light is.
	static vec3 turned(vec3 way, float angle, float aside, float up) {
		const mat3 frame = basis_up(way);
		vec3 made = way + aside * (frame * vec3(std::cos(angle), 0, std::sin(angle)));
		made.y = std::max(made.y, -0.1f) + up;
		return glm::normalize(made);
	}

	// As light as the trunk where it leaves it, dark where it is fine.
	Colour bark(float thick) const { return plan.twigs.mixed(plan.bark, glm::smoothstep(0.02f, 0.1f, thick)); }

	void piece(vec3 from, vec3 to, float thick, float thin) {
		const vec3 along = to - from;
		if (thick < 0.026f) strip(from, to, thick, thin);
		else
			kit.cylinder(
				from, thick, thin, glm::length(along), bark(thick), thick > 0.05f ? 5 : 3, false, basis_up(along));
		if (thin > 0 || !kit.skips(0.02f)) snow(from, to, thick, thin);
	}

	// So thin that one sees a line: flat, as the game looks at it from above.
	void strip(vec3 from, vec3 to, float thick, float thin) {
		const vec3 along = glm::normalize(to - from);
		const vec3 side = std::abs(along.y) > 0.97f ? vec3(1, 0, 0) : glm::normalize(glm::cross(along, UP));
		vec3 face = glm::cross(side, along);
		if (face.y < 0) face = -face;
		const vec3 a = from - side * thick, b = from + side * thick, c = to + side * thin, d = to - side * thin;
		kit.tri_smooth(a, b, c, face, face, face, plan.twigs);
		if (thin > 0) kit.tri_smooth(a, c, d, face, face, face, plan.twigs);
	}

	void twigs(vec3 from, vec3 way, float length, float turn) {
		constexpr float THICK = 0.0115f;
		if (shade) return;
		strip(from, from + way * (1.15f * length), THICK, 0);
		if (kit.skips(0.02f)) return;
		const vec3 middle = from + way * (0.4f * length);
		strip(middle, middle + turned(way, turn, 0.7f, 0.1f) * (0.7f * length), THICK, 0);
	}

	// On the snow below one sees every bough; they are thicker there, or the map of shadows would lose them.
	void shadow(const Bough& one, vec3 tip) {
		constexpr float THICK = 0.052f;
		if (one.thick < 0.026f) return strip(one.from, tip, THICK, 0.4f * THICK);
		const vec3 along = tip - one.from;
		const float thick = std::max(one.thick, THICK);
		kit.cylinder(one.from, thick, THICK, glm::length(along), plan.bark, 3, false, basis_up(along));
	}

	// A soft cushion that goes on from piece to piece and grows thin with the bough. It slides off whatever stands steeply.
	void snow(vec3 from, vec3 to, float thick, float thin) {
		const vec3 along = to - from;
		const float steep = std::abs(along.y) / glm::length(along);
		if (steep > 0.86f) return;
		const auto wide = [&](float bough) { return (0.008f + 0.8f * bough) * (1.1f - 0.5f * steep); };
		const vec3 side = glm::normalize(glm::cross(along, UP));
		const vec3 left = glm::normalize(0.35f * UP + side), right = glm::normalize(0.35f * UP - side);
		const vec3 crest_a = from + (0.5f * thick + 0.8f * wide(thick)) * UP,
				   crest_b = to + (0.5f * thin + 0.8f * wide(thin)) * UP;
		const Surface wood = Surface(kit.kind);
		kit.kind = KIND_PLAIN;
		for (const vec3 out: {side, -side}) {
			const vec3 low = out == side ? left : right, a = from + wide(thick) * out, b = to + wide(thin) * out;
			kit.tri_smooth(a, b, crest_a, low, low, UP, SNOW);
			if (thin > 0) kit.tri_smooth(crest_a, b, crest_b, UP, low, UP, SNOW);
		}
		kit.kind = wood;
	}

	MeshKit& kit;
	const BareCrown& plan;
	Rng& rng;
	const bool shade;  // for shadows
};
}

std::vector<vec3> PropModels::bare_crown(MeshKit& kit, const BareCrown& plan, Rng& rng) {
	Crown crown(kit, plan, rng);
	mat(kit, plan.kind, 0.1f);
	for (int i = 0; i < plan.boughs; ++i) {
		const float high = float(i) / float(plan.boughs - 1), steep = glm::mix(plan.rise, 1.35f, high * high);
		const vec3 way = out_at(2.4f * float(i) + plan.turn) * std::cos(steep) + UP * std::sin(steep);
		const float length = plan.reach * glm::mix(0.46f, 0.34f, high) * draw(rng, 0.85, 1.1);
		const bool top = i == plan.boughs - 1;  // the trunk goes on as that
		crown.grow({glm::mix(plan.low, plan.high, high), way, length, plan.thick * (top ? 1.25f : 1 - 0.2f * high),
			plan.forks});
	}
	return std::move(crown.tips);
}
