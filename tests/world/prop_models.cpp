#include "models/prop_models.h"

#include "data/crops.h"
#include "data/items.h"
#include "model_checks.h"
#include "models/crop_models.h"
#include "models/model_cache.h"
#include "models/plants/plants.h"
#include "models/prop_kit.h"
#include "models/sheets.h"
#include "models/snow_quilt.h"

TEST_CASE("every prop stands on its tiles as high as told, the same each time, and is simpler from afar") {
	for (const std::string_view id: PropModels::ids()) {
		CAPTURE(id);
		const Box box = check_model([&](MeshKit& kit) { PropModels::build(kit, id); });
		const PropModels::Info info = PropModels::info(id);
		CHECK(box.high.y < 1.13f * info.height);
		CHECK(box.high.y > 0.3f * info.height);
		if (id == "clock_wall" || id == "painting" || id == "window_wall" || id == "wall_shelf")
			CHECK(box.low.z == doctest::Approx(-0.5));         // the wall's face
		else if (id == "tide_pool") CHECK(box.low.y > -0.4f);  // the sand has a hollow there
		else if (!id.starts_with("fruit_cluster_") && id != "tapper_on_tree") CHECK(std::abs(box.low.y) < 0.12f);
		const bool crown = info.tree > 0;
		const vec3 room(float(info.w) / 2 + (crown ? 1.3f : 0.3f), 0, float(info.d) / 2 + (crown ? 1.3f : 0.3f));
		CHECK(std::max(-box.low.x, box.high.x) < room.x);
		CHECK(std::max(-box.low.z, box.high.z) < room.z);

		const ModelRef model = ModelCache::prop(id);
		CHECK(model->data(Detail::near).triangles() <= model->data(Detail::full).triangles());
		CHECK(model->data(Detail::far).triangles() <= model->data(Detail::near).triangles());
		CHECK_FALSE(model->data(Detail::far).empty());
	}
}

TEST_CASE("no piece of a prop or a crop hovers") {
	for (const std::string_view id: PropModels::ids()) {
		CAPTURE(id);
		MeshKit kit;
		PropModels::build(kit, id, {.berries = "c03040"});
		if (!id.starts_with("fruit_cluster_") && id != "tapper_on_tree") CHECK(hovering(kit) == "");
	}
	for (const CropKind& crop: CROPS)
		for (const int stage: {1, 2, 3, 4}) {
			if (crop.id == "fairy_rose") continue;  // sparks fly around it
			CAPTURE(crop.id);
			CAPTURE(stage);
			MeshKit kit;
			CropModels::build(kit, crop.id, stage);
			CHECK(hovering(kit) == "");
		}
}

TEST_CASE("what grows wild is rooted in its tile, and what only lies there is left as it is") {
	for (const Item& item: ITEMS) {
		const Model::Recipe grows = PropModels::wild_plant(item.id);
		if (!grows) continue;
		CAPTURE(item.id);
		const Box box = check_model(grows);
		CHECK(box.low.y < 0.02f);
		CHECK(box.high.y > 0.1f);
		CHECK(std::max({-box.low.x, box.high.x, -box.low.z, box.high.z}) < 0.5f);
		MeshKit kit;
		grows(kit);
		CHECK(hovering(kit) == "");
	}
	CHECK(PropModels::wild_plant("daffodil"));
	for (const char* lies: {"egg", "rainbow_shell", "parsnip", "no_such_thing"})
		CHECK_FALSE(PropModels::wild_plant(lies));
}

TEST_CASE("in winter trees and bushes are bare and stones and stumps wear snow, all of one piece") {
	for (const std::string_view id: PropModels::ids()) {
		const ModelRef in_leaf = ModelCache::prop(id), bare = ModelCache::bare(in_leaf);
		if (bare == in_leaf) continue;
		CAPTURE(id);
		MeshKit kit;
		PropModels::build(kit, id, {.kind = "bare"});
		CHECK(hovering(kit) == "");
		for (const MeshKit::Corner& corner: kit.corners) CHECK_FALSE(corner.kind == KIND_FOLIAGE);
		CHECK(
			bare->data(Detail::shadow).triangles() <= std::max<size_t>(500, in_leaf->data(Detail::shadow).triangles()));
		const auto next_draw = [&](float error) {  // the same after each version: its boughs are the same
			MeshKit simpler(error);
			Rng rng(5);
			PropModels::find(id)->draw(simpler, {.kind = "bare"}, rng);
			return rng.raw();
		};
		for (const float error: {0.01f, 0.02f, 0.08f}) CHECK(next_draw(error) == next_draw(0));
		CHECK(bare->bounds().high.y < 1.4f * in_leaf->bounds().high.y);
		if (id != "debris_twig")  // in summer the grass around it is taller
			CHECK(bare->bounds().high.y > 0.75f * in_leaf->bounds().high.y);
		const auto is_snow = [](const MeshKit::Corner& one) {
			return one.kind == KIND_PLAIN && one.colour.a == PropModels::QUILT;
		};
		if (PropModels::info(id).snow.thick > 0) CHECK(std::any_of(kit.corners.begin(), kit.corners.end(), is_snow));
	}
	for (const char* id: {"tree_oak_4", "fruit_tree_apple_4", "canopy", "thicket_birch", "bush_small"})
		CHECK(ModelCache::bare(ModelCache::prop(id)) != ModelCache::prop(id));
	for (const char* id: {"tree_pine_4", "thicket_fir", "fern"})
		CHECK(ModelCache::bare(ModelCache::prop(id)) == ModelCache::prop(id));
}

TEST_CASE("chance varies what grows wild; a fruit tree keeps its crown, where its fruit hangs") {
	const auto drawn = [](std::string_view id, const ModelParams& params) {
		MeshKit kit;
		PropModels::build(kit, id, params);
		return kit;
	};
	for (const char* id: {"tree_oak_3", "tree_pine_4", "stump_oak", "flower_patch", "debris_stone"})
		CHECK_FALSE(same(drawn(id, {}), drawn(id, {.seed = 1})));
	for (const char* id: {"tree_maple_1", "fruit_tree_apple_4", "fruit_cluster_apple", "big_log", "lily_pad"})
		CHECK(same(drawn(id, {}), drawn(id, {.seed = 1})));
	// A kind that only a damaged save knows is an oak.
	CHECK(ModelCache::prop("tree_birch_3")->data().triangles() == ModelCache::prop("tree_oak_3")->data().triangles());
	CHECK(drawn("berry_bush", {.berries = "no colour"}).vertex_count() == drawn("berry_bush", {}).vertex_count());
	CHECK(drawn("berry_bush", {.berries = "c03040"}).vertex_count() > drawn("berry_bush", {}).vertex_count());
}

TEST_CASE("furniture and flowers take the length, the colours and the picture that a map tells") {
	const auto width = [](std::string_view id, const ModelParams& params) {
		MeshKit kit;
		PropModels::build(kit, id, params);
		CHECK(kit.bounds().size().x == doctest::Approx(PropModels::info(id, params).w).epsilon(0.13));
		return PropModels::info(id, params).w;
	};
	for (const char* id: {"counter", "bar_counter", "kitchen_counter", "shop_shelf", "rug"}) {
		CAPTURE(id);
		CHECK(width(id, {.w = 5}) == 5);
		CHECK(width(id, {.w = 0}) == 1);
	}
	CHECK(width("counter", {}) == 3);

	const auto has = [](std::string_view id, const ModelParams& params, Colour wanted) {
		MeshKit kit;
		PropModels::build(kit, id, params);
		return std::any_of(
			kit.corners.begin(), kit.corners.end(), [&](const MeshKit::Corner& one) { return one.colour == wanted; });
	};
	CHECK(has("pet_bed", {.c = " 3f6f9a "}, "3f6f9a"));
	CHECK(has("pet_bed", {.c = "no colour"}, "c0584a"));
	for (const char* petal: {"", "f0b030", "d2e04a"}) CHECK(has("flower_patch", {.c = petal}, "7a4a2c"));
	for (const char* petal: {"5b8ac2", "e05a4a", "e8e0c0"}) CHECK_FALSE(has("flower_patch", {.c = petal}, "7a4a2c"));
	CHECK(has("sofa", {.c = "3f6f9f"}, "f2c14e"));  // blue takes a mustard cushion, plum a pale one
	CHECK(has("sofa", {.c = "7a3f6a"}, "efe2c4"));
	CHECK(has("shop_shelf", {.goods = {"102030"}}, "102030"));
	CHECK(has("shop_shelf", {}, "5b8ac2"));
	CHECK(has("painting", {.v = 1}, "f2e6cc"));
	CHECK(has("painting", {.v = 7}, "2b3a6b"));
	CHECK(has("bundle_plaque", {.room = "vault"}, "f5d05a"));
	CHECK(has("bundle_plaque", {.room = "nowhere"}, "7fd06a"));
}

TEST_CASE("every crop shows each of its stages, within its tile") {
	std::vector<std::string> ids = {"nobody knows it"};
	for (const CropKind& crop: CROPS) ids.push_back(std::string(crop.id));
	for (const std::string& id: ids) {
		CAPTURE(id);
		MeshKit before;
		for (int stage = 0; stage < 5; ++stage) {
			CAPTURE(stage);
			const ModelRef model = ModelCache::crop(id, stage);
			const Box& box = model->bounds();
			CHECK(box.low.y > -0.2f);
			CHECK(box.high.y < 2.2f);
			CHECK(std::max({-box.low.x, box.high.x, -box.low.z, box.high.z}) < 0.75f);
			CHECK(model->data(Detail::far).triangles() <= model->data(Detail::full).triangles());
			CHECK_FALSE(model->data(Detail::far).empty());
			MeshKit kit;
			CropModels::build(kit, id, stage);
			CHECK_FALSE(same(before, kit));  // what is ripe must be told from what grows
			before = kit;
		}
		const vec3 young = ModelCache::crop(id, 2)->bounds().size(), grown = ModelCache::crop(id, 3)->bounds().size();
		if (!CROPS[id].trellis) CHECK(grown.x * grown.y * grown.z > 1.6f * young.x * young.y * young.z);
		CHECK(ModelCache::giant_crop(id)->bounds().size().x < 3.6f);
	}
}

TEST_CASE("bodies that the recipes share are closed and face outward") {
	// Of a closed body, all faces together enclose its volume; one that faces inward would take some away.
	const auto volume = [](const MeshKit& kit) {
		double sum = 0;
		for (size_t i = 0; i < kit.corners.size(); i += 3)
			sum -= double(glm::dot(
					   kit.corners[i].position, glm::cross(kit.corners[i + 1].position, kit.corners[i + 2].position))) /
				   6;
		return sum;
	};
	MeshKit box, flat, turned, plate, mirrored;
	PropModels::bevel_box(box, {1, 2, 3}, {1, 1, 1}, 0.1f, {});
	CHECK(volume(box) == doctest::Approx(1 - 12 * 0.5 * 0.01 * 0.8 - 8 * 0.001 * 5 / 6.0).epsilon(0.001));
	PropModels::bevel_box(flat, {}, {1, 0.1f, 1}, 0.2f, {});
	CHECK(flat.vertex_count() == 3 * 44);
	MeshKit ball;
	sheet(ball, {36, 24}, [](float u, float v) {
		const vec3 at(
			std::sin(PI * v) * std::sin(2 * PI * u), std::cos(PI * v), std::sin(PI * v) * std::cos(2 * PI * u));
		return SheetPoint{at, {0.5f + at.x / 2, 0.5f + at.y / 2, 0.5f + at.z / 2}};
	});
	CHECK(volume(ball) == doctest::Approx(4 * PI / 3).epsilon(0.03));
	for (const MeshKit::Corner& corner:
		ball.corners) {  // each point keeps its own colour, whichever way the triangle lies
		const vec3 painted = 2.f * vec3(corner.colour.r, corner.colour.g, corner.colour.b) - 1.f;
		if (glm::distance(painted, corner.position) < 0.001f && glm::dot(corner.normal, corner.position) > 0.95f)
			continue;
		FAIL_CHECK("a corner of the ball has another's colour, or looks inward");
		break;
	}
	const vec2 profile[] = {{0, 0}, {0.1f, 0}, {0.1f, 0.2f}, {0, 0.2f}};
	PropModels::lathe(turned, {0, 1, 0}, profile, {});
	CHECK(turned.vertex_count() == 3 * 40);
	CHECK(volume(turned) == doctest::Approx(0.2 * 0.01 * 5 * std::sin(FULL_TURN / 10)).epsilon(0.001));
	const vec2 outline[] = {{0, 0}, {2, 0}, {2, 1}, {0, 1}};
	PropModels::slab(plate, outline, -0.5f, 0.5f, {});
	CHECK(volume(plate) == doctest::Approx(2));
	PropModels::slab(mirrored, outline, 0, 1, {}, {}, mat3(vec3(-1, 0, 0), vec3(0, 1, 0), vec3(0, 0, 1)));
	CHECK(volume(mirrored) == doctest::Approx(2));
}
