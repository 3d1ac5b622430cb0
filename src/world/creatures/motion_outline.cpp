/*
 * Boils a creature's near mesh down to a few points for each limb. Vertices are sorted by the limb
 * whose joint they follow, then thinned to those that lie farthest out, and the result is kept for
 * creatures with the same model.
 */
#include "world/creatures/motion_outline.h"

static std::vector<vec3> outermost(const std::vector<vec3>& points) {
	std::vector<vec3> found;
	for (int i = 0; i < 125 && !points.empty(); ++i) {  // in as many directions
		// Each part runs from -2 to 2. At i = 62 all three are 0, no point beats another, and the
		// first one is kept.
		const vec3 way = vec3(i % 5, i / 5 % 5, i / 25) - 2.f;
		const vec3* farthest = &points[0];
		for (const vec3& point: points)
			if (glm::dot(point, way) > glm::dot(*farthest, way)) farthest = &point;
		if (std::find(found.begin(), found.end(), *farthest) == found.end()) found.push_back(*farthest);
	}
	return found;
}

std::shared_ptr<const Outline> outline_of(const Creature& creature) {
	struct Known {
		// Weak, so that this list keeps no model alive; dead entries go when the next look is
		// added.
		std::weak_ptr<const Model> model;
		std::shared_ptr<const Outline> outline;
	};
	static std::vector<Known> known;
	const ModelRef& model = creature.avatar.model;
	for (const Known& one: known)
		if (!one.model.expired() && one.model.lock() == model) return one.outline;

	std::array<std::vector<vec3>, LIMBS> points;
	const std::vector<Object*>& joints = creature.avatar.joints;
	// LIMBS stands for no limb: vertices of such joints are left out.
	std::vector<size_t> limb_of(joints.size(), LIMBS);
	for (size_t limb = 0; limb < LIMBS; ++limb)
		for (size_t i = 0; i < joints.size(); ++i)
			if (joints[i] == creature.joint(Limb(limb))) limb_of[i] = limb;
	for (const Vertex& vertex: model->data(Detail::near).vertices) {
		const auto [joint, at] = creature.avatar.follows(vertex);
		if (limb_of[joint] < LIMBS) points[limb_of[joint]].push_back(at);
	}
	auto outline = std::make_shared<Outline>();
	for (size_t limb = 0; limb < LIMBS; ++limb) (*outline)[limb] = outermost(points[limb]);
	std::erase_if(known, [](const Known& one) { return one.model.expired(); });
	known.push_back({model, outline});
	return outline;
}
