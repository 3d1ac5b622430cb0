// Items as the interface gets them: in pictures cut from one sheet.
#include "shot.h"

#include "data/items.h"
#include "engine/app.h"
#include "engine/ui/ui.h"
#include "models/item_models.h"
#include "ui/kit/icon_forge.h"
#include "ui/kit/kit.h"

#include <cmath>

namespace {
struct Slots : Program {
	Slots(int columns, float side, size_t from, size_t count) {
		Kit::set_theme();
		auto& grid = ui.page.add<UI::Panel>().add<UI::Grid>(columns, vec2(6)).centred();
		for (const Item& item: ITEMS) {
			if (from > 0 && from--) continue;
			if (count-- == 0) break;
			auto& slot = grid.add<UI::Panel>(Kit::box(Kit::SLOT, Kit::SLOT_EDGE, 1, 4, 0, 4));
			auto& picture = slot.add<UI::Image>(UI::Art(), vec2(side));
			pictures.push_back({&item, &picture});
		}
	}
	void frame(double seconds) override {
		tasks.frame(seconds);
		icons.frame();
		for (const auto& [item, picture]: pictures) picture->art = icons.icon(std::string(item->id));
		ui.frame(seconds);
		tasks.go_on();
	}
	void draw() override { ui.draw(); }
	Tasks tasks;
	UI::Interface ui{tasks};
	IconForge icons;
	std::vector<std::pair<const Item*, UI::Image*>> pictures;
};

Picture drawn(ivec2 window, Slots*& shown, int columns, float side, size_t from, size_t count) {
	App::close();
	const auto make = [&] {
		auto made = std::make_unique<Slots>(columns, side, from, count);
		shown = made.get();
		return made;
	};
	if (!App::open({"", window}, make)) return {};
	do App::step(0.1, false);
	while (shown->icons.working());
	App::step(0.1);
	return App::picture();
}

// A picture as the eye sees it at this size: the mean colours of small squares, apart from the ground.
std::vector<float> seen(const Picture& picture) {
	std::vector<float> all;
	for (int y = 0; y + 3 <= picture.size.y; y += 3)
		for (int x = 0; x + 3 <= picture.size.x; x += 3)
			for (int channel = 0; channel < 3; ++channel) {
				int sum = 0;
				for (int i = 0; i < 9; ++i)
					sum += picture.at(x + i % 3, y + i / 3)[channel] - picture.at(0, 0)[channel];
				all.push_back(float(sum) / 9);
			}
	return all;
}

// 0: the same; 1: as unlike as each is unlike an empty slot.
float unlike(const std::vector<float>& a, const std::vector<float>& b) {
	float apart = 0, both = 1;
	for (size_t i = 0; i < a.size(); ++i) {
		apart += (a[i] - b[i]) * (a[i] - b[i]);
		both += a[i] * a[i] + b[i] * b[i];
	}
	return std::sqrt(2 * apart / both);
}
}

static const Shot slots("slots", "columns=14 side=44 from=0 count=126: icons of items as they are shown in slots",
	[](const Wanted& wanted) {
		Slots* shown = nullptr;
		return drawn(wanted.size, shown, int(wanted.number("columns", 14)), wanted.number("side", 44),
			size_t(wanted.number("from", 0)), size_t(wanted.number("count", 126)));
	});

static const Shot twins("twins",
	"count=40 from=0: the pairs of items whose pictures in slots are most alike, and their names",
	[](const Wanted& wanted) {
		constexpr int side = 44, a_page = 126;
		std::vector<std::pair<const Item*, Picture>> all;
		for (size_t from = 0; from < ITEMS.size(); from += a_page) {
			Slots* shown = nullptr;
			const Picture page = drawn({1280, 720}, shown, 14, side, from, a_page);
			for (const auto& [item, picture]: shown->pictures) {
				const ItemModels::Recipe* recipe = ItemModels::find(item->id);
				if (recipe && recipe->family == item->model.family)  // others borrow their look
					all.emplace_back(item, page.cut(ivec2(picture->area().at), ivec2(side)));
			}
		}
		std::vector<std::vector<float>> looks;
		for (const auto& [item, picture]: all) looks.push_back(seen(picture));
		struct Pair {
			float apart;
			size_t a, b;
		};
		std::vector<Pair> pairs;
		for (size_t a = 0; a < all.size(); ++a)
			for (size_t b = a + 1; b < all.size(); ++b) pairs.push_back({unlike(looks[a], looks[b]), a, b});
		std::sort(pairs.begin(), pairs.end(), [](const Pair& x, const Pair& y) { return x.apart < y.apart; });
		std::vector<Picture> cells;
		const size_t from = size_t(wanted.number("from", 0)), to = from + size_t(wanted.number("count", 40));
		for (size_t i = from; i < std::min(to, pairs.size()); ++i) {
			const auto [apart, a, b] = pairs[i];
			std::printf("%.2f  %.*s  %.*s\n", apart, int(all[a].first->id.size()), all[a].first->id.data(),
				int(all[b].first->id.size()), all[b].first->id.data());
			cells.push_back(all[a].second);
			cells.push_back(all[b].second);
			cells.emplace_back(ivec2(side));
		}
		return sheet(cells, 15);
	});
