#include "ui/kit/icon_forge.h"

#include "data/items.h"
#include "engine/ui/ui.h"
#include "models/item_models.h"
#include "players/play.h"

#include <doctest/doctest.h>

namespace {
struct Bench : Program {
	void frame(double) override { icons.frame(); }
	void draw() override {}
	IconForge icons;
};

struct Forge {
	Bench* bench = nullptr;
	Play play{[this] {
				  auto made = std::make_unique<Bench>();
				  bench = made.get();
				  return made;
			  },
		{64, 64}};
	IconForge& icons = bench->icons;
};

std::vector<std::string> drawn_items(size_t count) {
	std::vector<std::string> ids;
	for (const Item& item: ITEMS)
		if (ids.size() < count && ItemModels::find(item.id)) ids.emplace_back(item.id);
	return ids;
}
}

TEST_CASE_FIXTURE(Forge, "icons come in sheets of 36, each drawn once") {
	const std::vector<std::string> ids = drawn_items(40);
	for (int i = 0; i < 3; ++i)
		for (const std::string& id: ids) CHECK(!icons.icon(id));
	CHECK(icons.pending() == 40);
	CHECK(play.until([&] { return icons.has_icon(ids[35]); }));
	CHECK(!icons.has_icon(ids[36]));
	CHECK(icons.pending() == 4);
	CHECK(play.until([&] { return icons.has_icon(ids[39]); }));
	icons.prewarm(ids);
	CHECK(icons.pending() == 0);
}

TEST_CASE_FIXTURE(Forge, "an icon is alone in its picture, and fills it") {
	// Long, tall and flat things, the ones beside them would be seen at an edge.
	const std::vector<std::string> ids = drawn_items(36);
	icons.prewarm(ids);
	CHECK(play.until([&] { return icons.has_icon(ids[35]); }));
	for (const std::string& id: ids) {
		CAPTURE(id);
		const UI::Art art = icons.icon(id);
		const Picture cell = art.atlas->texture(art.cut.sheet)->picture().cut(art.cut.from, art.cut.size);
		int inside = 0, at_edge = 0;
		for (int y = 0; y < cell.size.y; ++y)
			for (int x = 0; x < cell.size.x; ++x) {
				const bool edge = std::min({x, y, cell.size.x - 1 - x, cell.size.y - 1 - y}) < 1;
				if (cell.at(x, y)[3] > 0) ++(edge ? at_edge : inside);
			}
		CHECK(inside > 400);
		CHECK(at_edge == 0);
	}
}

TEST_CASE_FIXTURE(Forge, "an icon looks the same wherever it was drawn on its sheet") {
	std::vector<std::string> ids = drawn_items(IconForge::BATCH - 3);
	ids.insert(ids.begin(), {"solar_essence", "wine", "iron_bar"});  // what glows, is glass, shines
	IconForge other;
	icons.prewarm(ids);
	other.prewarm({ids.rbegin(), ids.rend()});
	CHECK(play.until([&] {
		other.frame();
		return icons.has_icon(ids[0]) && other.has_icon(ids[0]);
	}));
	const auto middle = [](const UI::Art& art) {  // its mean colour
		const Picture cell = art.atlas->texture(art.cut.sheet)->picture().cut(art.cut.from, art.cut.size);
		vec3 sum(0);
		for (int i = 0; i < 400; ++i) {
			const uint8_t* pixel = cell.at(cell.size.x / 2 - 10 + i % 20, cell.size.y / 2 - 10 + i / 20);
			sum += vec3(pixel[0], pixel[1], pixel[2]) / 400.f;
		}
		return sum;
	};
	for (int i = 0; i < 3; ++i) {
		CAPTURE(ids[size_t(i)]);
		const vec3 off = glm::abs(middle(icons.icon(ids[size_t(i)])) - middle(other.icon(ids[size_t(i)])));
		CHECK(std::max({off.r, off.g, off.b}) < 8);
	}
}
