#include "models/items/kit.h"

#include "model_checks.h"
#include "models/model_cache.h"

#include <set>

using namespace ItemModels;

TEST_CASE("every item lies in the middle of its tile, fits into it, and is simpler from afar") {
	for (const Item& item: ITEMS) {
		CAPTURE(item.id);
		const Box box = check_model([&](MeshKit& kit) { ItemModels::build(kit, item.id); });
		const vec3 size = box.size();
		const float longest = std::max({size.x, size.y, size.z});
		CHECK(std::abs(box.low.y) < 1e-4f);
		CHECK(std::abs(box.centre().x) + std::abs(box.centre().z) < 1e-4f);
		CHECK(longest < 0.8601f);
		CHECK(longest > 0.1f);
		const Recipe* recipe = ItemModels::find(item.id);
		CHECK((recipe && recipe->family == item.model.family));  // no wrapped gift, no look borrowed from others
		if (recipe && recipe->size == Size::tiles) CHECK(longest == doctest::Approx(0.78));

		const ModelRef model = ModelCache::item(item.id);
		CHECK(model->data(Detail::near).triangles() <= model->data(Detail::full).triangles());
		CHECK(model->data(Detail::far).triangles() <= model->data(Detail::near).triangles());
		CHECK_FALSE(model->data(Detail::far).empty());
		const Box far = model->data(Detail::far).bounds();
		CHECK(glm::length(far.low - box.low) + glm::length(far.high - box.high) < 0.25f);
	}
	CHECK(ItemModels::find("nobody knows it") == nullptr);
	check_model([](MeshKit& kit) { ItemModels::build(kit, "nobody knows it"); });
}

TEST_CASE("an item's form follows from its form's key, its name, the item's id, in this order") {
	constexpr Form<int> forms[] = {{"plain", 0}, {"round", 1, {"radish", "beet"}}, {"long", 2, {"carrot"}}};
	const auto form = [&](std::string_view id, std::string_view told) {
		return chosen({.id = id, .form = told, .c = {}, .c2 = {}, .c3 = {}}, forms);
	};
	CHECK(form("carrot", "") == 2);
	CHECK(form("carrot", "beet") == 1);
	CHECK(form("carrot", "round") == 1);
	CHECK(form("carrot", "nothing") == 2);
	CHECK(form("nothing", "") == 0);
}

TEST_CASE("the bodies of items are closed, face outward, and keep their size when they are simpler") {
	const Points barrel = {{0, 0}, {0.3f, 0}, {0.5f, 0.5f}, {0.3f, 1}, {0, 1}},
				 square = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
	const Points turned(square.rbegin(), square.rend());
	struct Body {
		const char* name;
		std::function<void(MeshKit&)> draw;
		double volume;
	};
	const mat3 askew = basis_y({0.3f, -0.5f, 0.8f});
	const Body bodies[] = {
		{"lathe",
			[&](MeshKit& kit) {
				lathe(kit, {1, 2, 3}, barrel, {}, {.sides = 24, .basis = askew});
			},
			0.507},
		{"open lathe",
			[&](MeshKit& kit) {
				lathe(kit, {}, {{0.5f, 0}, {0.5f, 1}}, {}, {.sides = 24});
			},
			0.776},
		{"pan with a thin rim",
			[&](MeshKit& kit) {
				lathe(kit, {},
					{{0, 0}, {0.45f, 0}, {0.8f, 0.2f}, {1, 0.45f}, {0.94f, 0.45f}, {0.72f, 0.2f}, {0.4f, 0.05f},
						{0, 0.05f}},
					{}, {.sides = 24});
			},
			0.192},
		{"tube",
			[&](MeshKit& kit) {
				tube(kit, {{0, 0, 0}, {0, 1, 0}, {1, 1, 0}}, {0.1f}, {}, {.sides = 12});
			},
			0.051},
		{"rounded box",
			[&](MeshKit& kit) {
				rounded_box(kit, {1, 0, 0}, {1, 2, 3}, {}, {.basis = askew});
			},
			4.9},
		{"slab",
			[&](MeshKit& kit) {
				slab(kit, {1, 1, 1}, square, 0.5f, {}, askew);
			},
			0.5},
		{"slab told clockwise", [&](MeshKit& kit) { slab(kit, {}, turned, 0.5f, {}); }, 0.5},
		{"gem", [&](MeshKit& kit) { cut_gem(kit, {}, 1, 0.5f, 1, 8, 0.5f, {}, askew); }, 1.77},
		{"crystal",
			[&](MeshKit& kit) {
				crystal(kit, {}, {1, 1, 0}, 0.5f, 2, {});
			},
			0.92},
		{"fish",
			[&](MeshKit& kit) {
				loft(kit, {.path = {{0, 0, 0}, {1, 0, 0}, {2, 0, 0}},
							  .heights = {0.2f, 0.5f, 0.2f},
							  .widths = {0.1f, 0.3f, 0.1f}});
			},
			0.44},
	};
	for (const Body& body: bodies)
		for (const float error: {0.f, 0.02f}) {
			CAPTURE(body.name);
			CAPTURE(error);
			MeshKit kit(error);
			body.draw(kit);
			double volume = 0;
			for (size_t i = 0; i < kit.corners.size(); i += 3)
				volume -= double(glm::dot(kit.corners[i].position,
							  glm::cross(kit.corners[i + 1].position, kit.corners[i + 2].position))) /
						  6;
			CHECK(volume == doctest::Approx(body.volume).epsilon(0.1).scale(0));
			CHECK(finite(kit));
		}
}

TEST_CASE("items hang together, but for steam, bees, stepping stones and what glows") {
	const std::set<std::string_view> loose = {"coffee", "lava_eel", "bee_house", "stepping_stone_path"};
	for (const Item& item: ITEMS) {
		if (loose.count(item.id)) continue;
		CAPTURE(item.id);
		MeshKit kit, solid;
		ItemModels::build(kit, item.id);
		for (const MeshKit::Corner& corner: kit.corners)
			if (corner.kind != KIND_GLOW) solid.corners.push_back(corner);
		CHECK(hovering(solid) == "");
	}
}

TEST_CASE("no two items look the same") {
	std::map<std::string, std::string_view> seen;
	for (const Item& item: ITEMS) {
		const Recipe* recipe = ItemModels::find(item.id);
		if (!recipe || recipe->family != item.model.family) continue;
		MeshKit kit;
		ItemModels::build(kit, item.id);
		const Box box = kit.bounds();
		const float size = ItemModels::part_of_picture(item.id) / glm::length(box.size());  // as pictures show it
		std::string look;
		for (const MeshKit::Corner& corner: kit.corners) {
			const vec3 at = (corner.position - box.centre()) * size * 200.f;
			for (const float number:
				{at.x, at.y, at.z, corner.colour.r * 50, corner.colour.g * 50, corner.colour.b * 50})
				look += char(std::lround(number));
		}
		const std::string_view first = seen.try_emplace(std::move(look), item.id).first->second;
		CHECK(first == item.id);
	}
}

TEST_CASE("a large egg fills its slot, the others of its kind don't; all else does") {
	CHECK(ItemModels::part_of_picture("large_egg") == 1);
	CHECK(ItemModels::part_of_picture("egg") < ItemModels::part_of_picture("duck_egg"));
	CHECK(ItemModels::part_of_picture("duck_egg") < 1);
	CHECK(ItemModels::part_of_picture("goat_milk") == doctest::Approx(1 / 1.44));
	CHECK(ItemModels::part_of_picture("anchovy") == 1);
	CHECK(ItemModels::part_of_picture("nobody knows it") == 1);
}

TEST_CASE("spots and lines lie on the skin of what they mark, however the piece is turned") {
	const vec3 radii(0.3f, 0.2f, 0.25f), centre(0.1f, 0.2f, 0);
	const Path ways = {{0.1f, 0.3f, 1}, {0.4f, 0.2f, 0.5f}, {-1, 0.1f, 0.2f}, {0, 1, 0}, {-0.3f, 0.8f, 0.4f}};
	const mat3 turn = leaned(0.7f) * rolled(0.4f);
	const auto out = [&](vec3 point) {  // 1 on the body's skin
		const vec3 off = (glm::transpose(turn) * (point - vec3(0, 1, 0)) - centre) / radii;
		return glm::length(off);
	};
	MeshKit kit;
	const Pose pose(kit, turn, {0, 1, 0});
	kit.sphere(centre, radii, {}, 40, 30);
	for (const vec3 way: ways) {
		const size_t start = kit.corners.size();
		spot(kit, centre, way, vec2(0.03f), {});
		float highest = 0;
		for (size_t i = start; i < kit.corners.size(); ++i) {
			const float at = out(kit.corners[i].position);
			CHECK(at > 0.9f);
			CHECK(at < 1.1f);
			highest = std::max(highest, at);
		}
		CHECK(highest > 1.01f);
	}
	const size_t start = kit.corners.size();
	Path line;
	for (int i = 0; i <= 20; ++i) line.push_back(around(0.1f * float(i)) + vec3(0, 0.5f, 0));
	seam(kit, MeshKit(kit), centre, line, {0.01f}, {});
	CHECK(kit.corners.size() > start);
	for (size_t i = start; i < kit.corners.size(); ++i) CHECK(std::abs(out(kit.corners[i].position) - 1) < 0.1f);
}

// What a ray from inside of the model meets last.
static Colour seen(const MeshKit& kit, vec3 inside, vec3 toward) {
	Colour colour;
	float furthest = 0;
	for (size_t i = 0; i < kit.corners.size(); i += 3) {
		MeshKit one;
		one.corners.assign(kit.corners.begin() + long(i), kit.corners.begin() + long(i) + 3);
		const float far = glm::dot(skin(one, inside, toward).at - inside, toward);
		if (far > furthest) {
			furthest = far;
			colour = one.corners[0].colour;
		}
	}
	return colour;
}

TEST_CASE("eyes and spots are round, also on simpler models") {
	const Colour iris = "2a2226", white = "f6f2e8", mark = "40a040";
	const vec3 front(0, 0, 1);
	for (const float error: {0.f, 0.01f, 0.02f}) {
		CAPTURE(error);
		MeshKit kit(error);
		kit.sphere({}, 0.2f, {}, 20, 14);
		eye(kit, {0, 0, 0.195f}, front, 0.03f);
		spot(kit, {}, -front, vec2(0.035f), mark);
		CHECK(seen(kit, {0.002f, 0.001f, 0}, front) == iris);
		for (int i = 0; i < 8; ++i) {
			const vec3 off = vec3(std::cos(PI / 4 * float(i)), std::sin(PI / 4 * float(i)), 0) * 0.024f;
			CHECK(seen(kit, off, front) == white);
			CHECK(seen(kit, off * 0.8f, -front) == mark);
		}
	}
}

TEST_CASE("the hollow of a plate lies in no shadow of its own") {
	const Model plate([](MeshKit& kit) {
		lathe(kit, {}, {{0, 0}, {0.24f, 0}, {0.32f, 0.05f}, {0.23f, 0.02f}, {0, 0.02f}}, {}, {.sides = 18});
	});
	const MeshData& shadow = plate.data(Detail::shadow);
	CHECK(shadow.bounds().size().x > 0.5f);
	for (size_t i = 0; i < shadow.indices.size(); i += 3) {
		vec3 middle(0);
		for (size_t k = i; k < i + 3; ++k) middle += shadow.vertices[shadow.indices[k]].position / 3.f;
		if (glm::length(vec2(middle.x, middle.z)) < 0.23f) CHECK(middle.y < 0.02f);
	}
}
