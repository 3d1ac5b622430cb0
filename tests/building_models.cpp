#include "world/models/building_models.h"

#include "model_checks.h"
#include "world/model_cache.h"

#include <fmt/format.h>

#include <array>
#include <cmath>
#include <map>

static std::string points(const std::vector<vec3>& all) {
	std::string text;
	for (const vec3 p: all) text += fmt::format("{:.3f} {:.3f} {:.3f}; ", p.x, p.y, p.z);
	return text;
}

TEST_CASE("every building stands on its tiles, the same each time, and is simpler from afar") {
	for (const std::string_view id: BuildingModels::ids()) {
		CAPTURE(id);
		const Box box = check_model([&](MeshKit& kit) { BuildingModels::build(kit, id); });
		const Tile size = BuildingModels::size_of(id);
		const float wide = float(size.col) / 2 + 0.75f, deep = float(size.row) / 2 + 0.75f;
		CHECK(std::max(-box.low.x, box.high.x) < wide);
		CHECK(std::max(-box.low.z, box.high.z) < deep);
		if (id != "shipping_bin_lid" && id != "mailbox_flag") CHECK(std::abs(box.low.y) < 0.12f);

		const ModelRef model = ModelCache::building(id);
		CHECK(model->data(Detail::shadow).triangles() <= model->data(Detail::full).triangles());
		CHECK_FALSE(model->data(Detail::shadow).empty());
	}
}

namespace {
// The pieces of a model, joined where their boxes touch.
class Joined {
public:
	explicit Joined(const MeshKit& kit) {
		std::map<std::array<float, 3>, size_t> piece_at;
		std::vector<size_t> piece_of;
		for (size_t i = 0; i < kit.corners.size(); ++i) {
			const vec3 p = kit.corners[i].position;
			if (i % 3 == 0) add();
			piece_of.push_back(leader.size() - 1);
			join(piece_at.try_emplace({p.x, p.y, p.z}, piece_of.back()).first->second, piece_of.back());
		}
		std::map<size_t, Box> pieces;
		for (size_t i = 0; i < kit.corners.size(); ++i) pieces[find(piece_of[i])].add(kit.corners[i].position);
		for (const auto& [a, box]: pieces)
			for (const auto& [b, other]: pieces)
				if (a < b && touch(box, other)) join(a, b);
		for (const auto& [piece, box]: pieces) groups[find(piece)].add(box);
	}
	std::map<size_t, Box> groups;

private:
	static bool touch(const Box& a, const Box& b) {
		const vec3 gap = glm::max(a.low - b.high, b.low - a.high);
		return std::max({gap.x, gap.y, gap.z}) < 0.012f;
	}
	void add() { leader.push_back(leader.size()); }
	size_t find(size_t piece) {
		while (leader[piece] != piece) piece = leader[piece] = leader[leader[piece]];
		return piece;
	}
	void join(size_t a, size_t b) { leader[find(b)] = find(a); }

	std::vector<size_t> leader;
};
}

TEST_CASE("no piece of a building hovers") {
	for (const std::string_view id: BuildingModels::ids()) {
		CAPTURE(id);
		MeshKit kit;
		BuildingModels::build(kit, id);
		const Joined joined(kit);
		std::string hovering;
		for (const auto& [piece, box]: joined.groups)
			if (box.low.y > 0.05f && joined.groups.size() > 1) hovering += points({box.low, box.high}) + "\n";
		CHECK(hovering == "");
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
