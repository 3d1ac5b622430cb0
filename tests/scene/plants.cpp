/*
 * Hands out the plant models of the sample scenes: three come from ModelCache, and the clump of
 * grass is built here from triangles.
 */
#include "base/rng.h"
#include "engine/mesh_kit.h"
#include "scene/sample.h"
#include "world/model_cache.h"

#include <cmath>

static float draw(Rng& rng, double low, double high) { return float(rng.real(low, high)); }

ModelRef Sample::oak(int seed) { return ModelCache::prop("tree_oak_4", {.seed = seed}); }
ModelRef Sample::canopy() { return ModelCache::prop("canopy"); }
ModelRef Sample::kale() { return ModelCache::crop("kale", 4); }

ModelRef Sample::clump() {
	return std::make_shared<Model>([](MeshKit& kit) {
		// A fixed seed, so the clump has the same shape whenever it is built.
		Rng rng(4242);
		kit.kind = KIND_GRASS;
		for (int i = 0; i < 15; ++i) {
			const float a = draw(rng, 0, 6.283), r = draw(rng, 0, 0.16), h = draw(rng, 0.12, 0.24);
			const vec3 base(r * std::cos(a), 0, r * std::sin(a));
			const vec3 lean = vec3(std::cos(a), 0, std::sin(a)) * draw(rng, 0.03, 0.09);
			const vec3 side = vec3(-std::sin(a + 1.2f), 0, std::cos(a + 1.2f)) * draw(rng, 0.03, 0.058);
			// A blade bends because mid has 0.4 of the lean at 0.55 of the height. Two triangles
			// form the part below mid, narrowing to 0.6 of the width, and one forms the tip.
			const vec3 mid = base + lean * 0.4f + vec3(0, 0.55f * h, 0), top = base + lean + vec3(0, h, 0);
			const Colour green = "7d9a4a";
			kit.sway = 0;
			kit.tri(base - side, base + side, mid + side * 0.6f, green.darkened(0.15f));
			kit.tri(base - side, mid + side * 0.6f, mid - side * 0.6f, green);
			kit.tri(mid - side * 0.6f, mid + side * 0.6f, top, green.lightened(0.1f));
		}
		kit.spherize(0, {0, -3, 0}, 0.9f);
	});
}
