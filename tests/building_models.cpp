#include "world/models/building_models.h"

#include "world/model_cache.h"

#include <doctest/doctest.h>

#include <fmt/format.h>

#include <cmath>

static bool finite(const MeshKit& kit) {
	for (const MeshKit::Corner& corner: kit.corners)
		if (!std::isfinite(corner.position.x + corner.position.y + corner.position.z + corner.normal.x)) return false;
	return true;
}

static bool same(const MeshKit& a, const MeshKit& b) {
	return std::equal(a.corners.begin(), a.corners.end(), b.corners.begin(), b.corners.end(),
		[](const MeshKit::Corner& x, const MeshKit::Corner& y) {
			return x.position == y.position && x.colour == y.colour && x.kind == y.kind;
		});
}

TEST_CASE("every building stands on its tiles, the same each time, and is simpler from afar") {
	for (const std::string_view id: BuildingModels::ids()) {
		CAPTURE(id);
		MeshKit kit, again;
		kit.kind = again.kind = KIND_METAL, kit.sway = again.sway = 0.5f;
		BuildingModels::build(kit, id);
		BuildingModels::build(again, id);
		CHECK_FALSE(kit.is_empty());
		CHECK(finite(kit));
		CHECK(same(kit, again));
		CHECK(kit.kind == KIND_METAL);
		CHECK(kit.sway == 0.5f);
		CHECK(kit.xform == mat4(1));

		const Tile size = BuildingModels::size_of(id);
		const Box box = kit.bounds();
		const float wide = float(size.col) / 2 + 0.75f, deep = float(size.row) / 2 + 0.75f;
		CHECK(std::max(-box.low.x, box.high.x) < wide);
		CHECK(std::max(-box.low.z, box.high.z) < deep);
		if (id != "shipping_bin_lid" && id != "mailbox_flag") CHECK(std::abs(box.low.y) < 0.12f);

		const ModelRef model = ModelCache::building(id);
		CHECK(model->data(Detail::shadow).triangles() <= model->data(Detail::full).triangles());
		CHECK_FALSE(model->data(Detail::shadow).empty());
	}
}

static std::string points(const std::vector<vec3>& all) {
	std::string text;
	for (const vec3 p: all) text += fmt::format("{:.3f} {:.3f} {:.3f}; ", p.x, p.y, p.z);
	return text;
}

TEST_CASE("what the farmhouses and the yard tell about themselves") {
	const BuildingModels::Info house = BuildingModels::info("farmhouse_2");
	CHECK(points(house.lights) == "0.330 1.950 2.320; -2.850 1.420 2.200; 1.850 1.420 2.200; 3.825 1.300 1.850; ");
	CHECK(points({house.sign.value_or(vec3(0))}) == "-0.500 2.360 2.205; ");
	CHECK(house.door == 4);

	for (const MeshKit::Mark& mark: BuildingModels::info("shipping_bin", {.lid = true}).marks) {
		CHECK(mark.name == "lid_pivot");
		CHECK(points({mark.point}) == "0.000 0.880 -0.410; ");
	}
	CHECK(BuildingModels::info("construction_site", {.w = 5, .d = 0}).size == Tile{5, 1});
}
