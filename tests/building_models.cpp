#include "world/models/building_models.h"

#include "model_checks.h"
#include "world/model_cache.h"

#include <fmt/format.h>

static std::string points(const std::vector<vec3>& all) {
	std::string text;
	for (const vec3 p: all) text += fmt::format("{:.3f} {:.3f} {:.3f}; ", p.x, p.y, p.z);
	return text;
}

TEST_CASE("every building stands on its tiles, the same each time, and is simpler from afar") {
	for (const std::string_view id: BuildingModels::ids()) {
		CAPTURE(id);
		CHECK(FOOTPRINTS.contains(id));
		const Box box = check_model([&](MeshKit& kit) { BuildingModels::build(kit, id); });
		const Tile size = footprint(id).size();
		const float wide = float(size.col) / 2 + 0.75f, deep = float(size.row) / 2 + 0.75f;
		CHECK(std::max(-box.low.x, box.high.x) < wide);
		CHECK(std::max(-box.low.z, box.high.z) < deep);
		if (id != "shipping_bin_lid" && id != "mailbox_flag") CHECK(std::abs(box.low.y) < 0.12f);

		const ModelRef model = ModelCache::building(id);
		CHECK(model->data(Detail::shadow).triangles() <= model->data(Detail::full).triangles());
		CHECK_FALSE(model->data(Detail::shadow).empty());
	}
}

TEST_CASE("no piece of a building hovers") {
	for (const std::string_view id: BuildingModels::ids()) {
		CAPTURE(id);
		MeshKit kit;
		BuildingModels::build(kit, id);
		CHECK(hovering(kit) == "");
	}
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
