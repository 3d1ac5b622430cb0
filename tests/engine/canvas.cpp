#include "data/l10n.h"
#include "engine/drawing/graphics.h"
#include "players/play.h"
#include "stages/widgets.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

using namespace UI;

namespace {
struct Sheet : Program {
	Tasks tasks;
	Interface ui{tasks};
	std::function<void(Canvas&)> paint;
	Sheet() {
		ui.page.add<Layer>().calls().draw = [this](Canvas& canvas) {
			canvas.fill({vec2(0), canvas.size}, "000000");
			if (paint) paint(canvas);
		};
	}
	bool event(Stage, const Event&) override { return false; }
	void frame(double seconds) override { ui.frame(seconds); }
	void draw() override { ui.draw(); }
};
std::string colour_at(const ::Picture& picture, int x, int y) {
	const uint8_t* pixel = picture.at(x, y);
	return fmt::format("{:02x}{:02x}{:02x}", pixel[0], pixel[1], pixel[2]);
}
}

TEST_CASE("what a canvas draws lies where it should") {
	Sheet* sheet = nullptr;
	Play play(
		[&] {
			auto made = std::make_unique<Sheet>();
			sheet = made.get();
			return made;
		},
		{200, 100});
	const auto star = [](vec2 centre) {  // with inward corners
		std::vector<vec2> corners;
		for (int i = 0; i < 8; ++i)
			corners.push_back(
				centre + (i % 2 ? 8.f : 40.f) * vec2(std::sin(PI * float(i) / 4), std::cos(PI * float(i) / 4)));
		return corners;
	};
	struct {
		std::string what;
		std::function<void(Canvas&)> paint;
		std::vector<std::pair<ivec2, std::string>> points;
	} const cases[] = {
		{"a box with an edge and round corners",
			[](Canvas& canvas) {
				canvas.box({{10, 10}, {80, 60}}, {.fill = "ff0000", .edge = "00ff00", .edge_width = 4, .radius = 20});
			},
			{{{50, 40}, "ff0000"}, {{11, 40}, "00ff00"}, {{14, 40}, "ff0000"}, {{11, 11}, "000000"},
				{{9, 40}, "000000"}}},
		{"a clip, also of what is turned",
			[](Canvas& canvas) {
				canvas.clip({{20, 20}, {40, 40}});
				canvas.fill({{0, 0}, {30, 100}}, "0000ff");
				canvas.line({0, 50}, {200, 50}, 10, "ff0000");
				const auto kept = canvas.keep();
				canvas.move({60, 30});
				canvas.turn(PI / 4);
				canvas.fill({vec2(-10), vec2(20)}, "00ff00");
			},
			{{{55, 30}, "00ff00"}, {{65, 30}, "000000"}, {{25, 25}, "0000ff"}, {{25, 15}, "000000"},
				{{59, 50}, "ff0000"}, {{61, 50}, "000000"}}},
		{"a line that is even where it bends",
			[](Canvas& canvas) {
				const vec2 way[] = {{20, 80}, {60, 20}, {100, 80}, {140, 20}};
				canvas.line(way, 16, Colour(1, 1, 1, 0.5f));
			},
			{{{60, 22}, "808080"}, {{100, 78}, "808080"}, {{40, 50}, "808080"}, {{60, 50}, "000000"}}},
		{"a star and a gradient",
			[&](Canvas& canvas) {
				canvas.polygon(star({50, 50}), "ffffff");
				canvas.gradient({{100, 0}, {100, 100}}, {{{0, "000000"}, {1, "ffffff"}}, {0, 0}, {1, 0}});
			},
			{{{50, 50}, "ffffff"}, {{50, 80}, "ffffff"}, {{70, 70}, "000000"}, {{150, 50}, "818181"}}},
		{"opacity, and a frame of its own",
			[](Canvas& canvas) {
				const auto kept = canvas.keep();
				canvas.fade(0.5f);
				canvas.move({100, 50});
				canvas.turn(PI / 2);
				canvas.stretch(vec2(2));
				canvas.fill({{0, 0}, {20, 10}}, "ffffff");
			},
			{{{90, 80}, "808080"}, {{110, 60}, "000000"}, {{75, 60}, "000000"}}},
	};
	for (const auto& one: cases) {
		sheet->paint = one.paint;
		play.frames();
		const ::Picture seen = play.look();
		for (const auto& point: one.points) {
			INFO(one.what, " at ", point.first.x, ", ", point.first.y);
			CHECK(colour_at(seen, point.first.x, point.first.y) == point.second);
		}
	}
}

TEST_CASE("every text of the gallery has its room, in few drawing calls") {
	for (const ivec2 size: {ivec2(900, 500), ivec2(1366, 768), ivec2(3840, 2160)}) {
		Gallery* gallery = nullptr;
		Play play(
			[&] {
				auto made = std::make_unique<Gallery>();
				gallery = made.get();
				return made;
			},
			size);
		for (const std::string_view language: L::LANGS) {
			L::set_lang(language, false);
			play.frames();
			for (const Interface::Seen& seen: gallery->ui.seen()) {
				const auto* label = dynamic_cast<const Label*>(seen.widget);
				const bool cut_on_purpose = label && label->most_lines > 0;
				INFO(language, ": ", seen.words.text, ", ", size.x, " wide");
				CHECK((!seen.clipped || cut_on_purpose));
				CHECK((!seen.off || std::string_view(seen.widget->kind()) == "particles"));
			}
		}
		play.look();
		CHECK(Graphics::counts().calls <= 40);
	}
	L::set_lang("en", false);
}
