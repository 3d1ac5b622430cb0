#include "engine/app.h"
#include "engine/drawing/graphics.h"
#include "engine/drawing/mesh_kit.h"
#include "engine/drawing/shapes.h"
#include "engine/drawing/view.h"
#include "engine/text/sign.h"
#include "stages/sample.h"

#include <doctest/doctest.h>

namespace {
struct Nothing : Program {
	void frame(double) override {}
	void draw() override {}
};

struct Signs {
	Signs() {
		CHECK(App::open({"test", {64, 64}}, [] { return std::make_unique<Nothing>(); }));
		view.size = {160, 80};
		view.camera = {{0, 0, 10}, {0, 0, 0}, 30, 4, 1, 20};
		view.background = "000000";
		view.tone.film = false;
	}
	~Signs() { App::close(); }

	// How much green and how much red there is.
	ivec2 ink() {
		view.draw();
		const Picture picture = view.read();
		ivec2 sum{0};
		for (size_t i = 0; i < picture.pixels.size(); i += 4)
			sum += ivec2(picture.pixels[i + 1], picture.pixels[i]) / 128;
		return sum;
	}

	// What the letters cover, in tiles.
	vec2 extent() {
		view.draw();
		const Picture picture = view.read();
		ivec2 low = picture.size, high{0};
		for (int y = 0; y < picture.size.y; ++y)
			for (int x = 0; x < picture.size.x; ++x)
				if (picture.pixels[size_t(y * picture.size.x + x) * 4 + 1] > 60) {
					low = glm::min(low, ivec2(x, y));
					high = glm::max(high, ivec2(x + 1, y + 1));
				}
		return vec2(glm::max(high - low, 0)) * view.camera.height / float(view.size.y);
	}

	View view;
};
}

TEST_CASE("a board's text is hidden by what stands before it and from behind, floating words never") {
	Signs signs;
	TextSign& label = signs.view.scene.add<TextSign>("text", "순무 海", TextStyle{}, Ink{"00ff00", "ff0000", 2});
	label.unit = 0.04f;
	const ivec2 plain = signs.ink();
	CHECK(plain.x > 100);
	CHECK(plain.y > 100);

	label.tint = {1, 1, 1, 0.1f};
	CHECK(signs.ink() == ivec2(0));
	label.tint = "ff0000";
	CHECK(signs.ink().x == 0);
	label.tint = {};

	label.rotation.y = PI;
	CHECK(signs.ink() == ivec2(0));
	label.faces_camera = true;
	CHECK(signs.ink() == plain);

	const auto wall = std::make_shared<Model>([](MeshKit& kit) { kit.box({0, 0, 2}, {8, 8, 0.2f}, "000000"); });
	signs.view.scene.add<Shape>("wall", wall, Sample::solid());
	CHECK(signs.ink() == ivec2(0));
	label.over_all = true;
	CHECK(signs.ink() == plain);

	label.set_text("海");
	CHECK(signs.ink().x < plain.x * 2 / 3);
}

TEST_CASE("all signs of a kind are one call, and are made anew when their sheet was emptied") {
	Signs signs;
	const auto calls = [&] {
		signs.view.draw();
		Graphics::new_frame();
		signs.view.draw();
		return Graphics::counts().calls;
	};
	const int nothing = calls();
	for (const char* text: {"하나", "two", "三"})
		signs.view.scene.add<TextSign>("text", text, TextStyle{}, Ink{}).unit = 0.03f;
	CHECK(calls() == nothing + 1);
	const ivec2 before = signs.ink();
	Atlas::shared().clear();
	CHECK(signs.ink() == before);
}

TEST_CASE("a name becomes as large as its board allows, printed or painted, also when the language changes") {
	for (const bool by_hand: {false, true}) {
		CAPTURE(by_hand);
		Signs signs;
		const TextStyle style{.font = {by_hand ? Weight::painted : Weight::regular}};
		TextSign& label = signs.view.scene.add<TextSign>("text", "海", style, Ink{"00ff00"});
		label.board = {4, 1};
		label.by_hand = by_hand;
		const vec2 low = signs.extent();
		CHECK(low.y > 0.6f);
		CHECK(low.y <= 1);
		label.set_text("Tienda del pueblo, abierta");
		const vec2 wide = signs.extent();
		CHECK(wide.x > 3.4f);
		CHECK(wide.x <= 4);
		CHECK(wide.y < low.y);
	}
}

TEST_CASE("floating words and pictures keep their colour at every hour; the brightest are dimmed as a whole") {
	Signs signs;
	signs.view.tone = {true, 0.85f, 5, 1.1f, 1.08f};
	static const Drawing square{{{"M 0 0 H 64 V 64 H 0 Z", {}, "ffffff"}}, 64};
	Emblem& emblem = signs.view.scene.add<Emblem>("square", square, Colour());
	emblem.unit = 0.05f;
	for (const float exposure: {0.6f, 0.85f, 1.15f})  // a storm, noon, dawn
		for (const std::string_view told:
			{"fff6de", "ffe08a", "f6c445", "d8dee6", "b77cf0", "d2553f", "3f7fbf", "687565"}) {
			CAPTURE(exposure);
			CAPTURE(told);
			signs.view.tone.exposure = exposure;
			emblem.tint = told;
			signs.view.draw();
			const Picture picture = signs.view.read();
			const uint8_t* const shown = picture.at(80, 40);
			const vec3 colour(emblem.tint.r, emblem.tint.g, emblem.tint.b);
			const vec3 wanted = 255.f * colour * std::min(1.f, 0.92f / std::max({colour.r, colour.g, colour.b}));
			CHECK(glm::distance(vec3(shown[0], shown[1], shown[2]), wanted) < 28);
		}
}
