#include "engine/app.h"
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"
#include "engine/drawing/making.h"
#include "engine/drawing/mesh_kit.h"
#include "engine/drawing/shader.h"
#include "engine/drawing/shapes.h"
#include "engine/drawing/view.h"

#include "base/log.h"
#include "stages/sample.h"
#include "stages/visit.h"

#include <doctest/doctest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

namespace {
struct Nothing : Program {
	void frame(double) override {}
	void draw() override {}
};

// A context to draw in, for as long as it lives.
struct Chip {
	Chip() {
		CHECK(App::open({"test", {64, 64}}, [] { return std::make_unique<Nothing>(); }));
	}
	~Chip() {
		CHECK(glGetError() == GL_NO_ERROR);
		App::close();
	}
};

const auto box = std::make_shared<Model>([](MeshKit& kit) { kit.box({0, 0.5f, 0}, vec3(1), "ffffff"); });
const auto plane = std::make_shared<Model>([](MeshKit& kit) { kit.disc({}, 30, "ffffff"); });

// Seen from above, four tiles high; the sun stands in the west.
void set_up(View& view) {
	view.size = {64, 64};
	view.camera = {{0, 10, 0}, {0, 0, 0}, 30, 4, 1, 20};
	view.sun.direction = {1, -1, 0};
	view.sun.energy = 0.6f;
	view.sun_shadows = 0.8f;
	view.ambient_energy = 0.3f;
	view.background = "000000";
	view.tone.film = false;
}

int brightness(const Picture& picture, vec2 tile) {  // of a place on the ground
	return picture.at(int(32 + tile.x * 16), int(32 + tile.y * 16))[1];
}
}

TEST_CASE("what faces the viewer keeps its shape") {
	const Chip chip;
	View view;
	set_up(view);
	const auto square = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-1, -1, 0}, {1, -1, 0}, {1, 1, 0}, {-1, 1, 0}, "ffffff");
	});
	Shape& bar = view.scene.add<Shape>("bar", square, Sample::solid());
	bar.scale = {1.5f, 0.2f, 1};
	bar.faces_camera = true;
	view.draw();
	const Picture seen = view.read();
	CHECK(brightness(seen, {1.2f, 0}) > 20);
	CHECK(brightness(seen, {0, 0.6f}) == 0);
}

TEST_CASE("the sun throws a shadow, the same after the browser took the chip away") {
	const Chip chip;
	View view;
	set_up(view);
	view.scene.add<Shape>("ground", plane, Sample::solid());
	Shape& thing = view.scene.add<Shape>("thing", box, Sample::solid());
	for (const bool bright: {true, false}) {
		CAPTURE(bright);
		if (!bright) {
			Graphics::stop();
			Graphics::start();
			Graphics::set_bright_targets(false);
		}
		view.draw();
		const Picture picture = view.read();
		const int lit = brightness(picture, {-1, 0}), shaded = brightness(picture, {1, 0});
		CHECK(lit > 100);
		CHECK(shaded < lit * 5 / 6);
		CHECK(std::abs(brightness(picture, {1, 1.2f}) - lit) < 6);
	}
	thing.shadow = false;
	view.draw();
	CHECK(brightness(view.read(), {1, 0}) > 100);
}

TEST_CASE("people throw a shade on planks and grass as well as on bare ground") {
	const Chip chip;
	View view;
	set_up(view);
	Shape& ground = view.scene.add<Shape>("ground", plane, Sample::solid());
	Object& person = Sample::person(view.scene, {-1, 0, 0}, 0);
	for (const float height: {0.f, 0.1f, 0.2f}) {
		CAPTURE(height);
		ground.position.y = height;
		const auto seen = [&](bool with) {
			person.visible = with;
			view.draw();
			return brightness(view.read(), {0, 0});
		};
		const int bare = seen(false);
		CHECK(seen(true) < bare * 5 / 6);
	}
}

TEST_CASE("the edges of shadows stay in their place while the camera moves") {
	const Chip chip;
	View view;
	set_up(view);
	view.scene.add<Shape>("ground", plane, Sample::solid());
	view.scene.add<Shape>("thing", box, Sample::solid()).rotation.y = 0.4f;
	view.draw();
	const Picture first = view.read();
	for (int step = 1; step < 5; ++step) {  // by whole pixels, so that nothing but the shadow could change
		view.camera.position.x = view.camera.target.x = float(step) / 16;
		view.draw();
		const Picture moved = view.read();
		int worst = 0;
		for (int y = 0; y < 64; ++y)
			for (int x = 0; x < 64 - step; ++x)
				worst = std::max(worst, std::abs(moved.at(x, y)[1] - first.at(x + step, y)[1]));
		CHECK(worst <= 3);
	}
}

TEST_CASE("equal things are one call, wherever they come from") {
	const Chip chip;
	View view;
	set_up(view);
	view.sun_shadows = 0;
	const auto calls = [&] {
		view.draw();
		Graphics::new_frame();
		view.draw();
		return Graphics::counts().calls;
	};
	const int nothing = calls();
	Object& group = view.scene.add("group");
	for (int i = 0; i < 5; ++i) group.add<Shape>("one", box, Sample::solid()).position.x = float(i) * 0.2f;
	group.add<Copies>("many", box, Sample::solid()).set({{placed({0, 0, 1})}, {placed({0, 0, -1})}});
	CHECK(calls() == nothing + 1);
	CHECK(Graphics::counts().triangles == 7 * 12);
	group.position.x = 50;  // out of sight
	CHECK(calls() == nothing);
	group.position.x = 0;
	group.visible = false;
	CHECK(calls() == nothing);
}

TEST_CASE("a figure moves with its joints, and a hidden joint hides what hangs on it") {
	const Chip chip;
	const auto model = std::make_shared<Model>([](MeshKit& kit) {
		for (kit.joint = 0; kit.joint < 2; ++kit.joint) kit.box({}, vec3(0.8f), "ffffff");
	});
	View view;
	set_up(view);
	view.sun_shadows = 0;
	Figure& figure = view.scene.add<Figure>("figure", model, Sample::solid());
	Object& body = figure.add("body");
	Object& head = body.add("head");
	figure.joints = {&body, &head};
	body.position.x = -1;
	head.position.x = 2;
	view.draw();
	Picture picture = view.read();
	CHECK(brightness(picture, {-1, 0}) > 100);
	CHECK(brightness(picture, {0, 0}) == 0);
	CHECK(brightness(picture, {1, 0}) > 100);
	head.position = {0, 0, 1};
	view.draw();
	picture = view.read();
	CHECK(brightness(picture, {1, 0}) == 0);
	CHECK(brightness(picture, {-1, 1}) > 100);
	body.visible = false;
	view.draw();
	CHECK(brightness(view.read(), {-1, 1}) == 0);
}

TEST_CASE("a mesh can be rebuilt while it is shown") {
	const Chip chip;
	const auto line = std::make_shared<Model>(MeshData());
	View view;
	set_up(view);
	view.sun_shadows = 0;
	view.scene.add<Shape>("line", line, Sample::solid());
	view.draw();
	CHECK(brightness(view.read(), {0, 0}) == 0);
	for (const float x: {0.f, 1.f, 40.f, -1.f}) {  // also out of sight and back
		MeshKit kit;
		kit.box({x, 0, 0}, vec3(0.5f), "ffffff");
		line->replace(kit.commit());
		view.draw();
		const Picture picture = view.read();
		for (const float place: {-1.f, 0.f, 1.f}) CHECK((brightness(picture, {place, 0}) > 100) == (place == x));
	}
}

TEST_CASE("the background is the same with and without bright targets") {
	const Chip chip;
	View view;
	set_up(view);
	view.background = "7090b0";
	view.tone = {true, 1.1f, 5, 1.02f, 1, 0.4f};
	view.draw();
	const Picture first = view.read();
	Graphics::set_bright_targets(false);
	view.draw();
	const Picture second = view.read();
	for (int i = 0; i < 4; ++i) CHECK(std::abs(first.at(5, 5)[i] - second.at(5, 5)[i]) <= 1);
}

TEST_CASE("an empty background stays empty, and edges keep their colour") {
	const Chip chip;
	View view;
	set_up(view);
	view.transparent = true;
	view.sun_shadows = 0;
	view.scene.add<Shape>("thing", box, Sample::solid()).rotation.y = 0.6f;
	view.draw();
	const Picture picture = view.read();
	CHECK(picture.at(1, 1)[3] == 0);
	CHECK(picture.at(32, 32)[3] == 255);
	int soft = 0;
	for (int i = 0; i < 64 * 64; ++i) {
		const uint8_t* pixel = &picture.pixels[size_t(i) * 4];
		if (pixel[3] == 0 || pixel[3] == 255) continue;
		++soft;
		CHECK(pixel[1] > 100);
	}
	CHECK(soft > 10);
}

TEST_CASE("see-through things are drawn in the order told, then far before near") {
	const Chip chip;
	const auto card = std::make_shared<Model>([](MeshKit& kit) { kit.disc({}, 1, {}); });
	const vec4 red(1, 0, 0, 1), blue(0, 0, 1, 1);
	struct {
		int red_order;
		float red_height;
		bool depth_test;
		bool red_seen;
	} cases[] = {
		{0, 2, true, true}, {0, 1, true, false}, {1, 1, true, true}, {1, -1, true, false}, {1, -1, false, true}};
	for (const auto& one: cases) {
		CAPTURE(&one - cases);
		View view;
		set_up(view);
		view.scene.add<Shape>("ground", plane, Sample::solid());
		const auto material = std::make_shared<Material>("sprite", Blend::over, one.red_order);
		material->depth_test = one.depth_test;
		Shape& first = view.scene.add<Shape>("red", card, material);
		first.own = red;
		first.position.y = one.red_height;
		Shape& second = view.scene.add<Shape>("blue", card, std::make_shared<Material>("sprite", Blend::over));
		second.own = blue;
		second.position.y = 1.5f;
		view.draw();
		CHECK(view.read().at(32, 32)[one.red_seen ? 0 : 2] == 255);
	}
}

TEST_CASE("while the program runs, shaders come one after the other") {
	const Chip chip;
	Making::run(true);  // three shaders; a slow machine takes a frame to make each, and one to draw with it
	View view;
	set_up(view);
	view.scene.add<Shape>("ground", plane, Sample::solid());
	const auto card = std::make_shared<Model>([](MeshKit& kit) { kit.disc({0, 1, 0}, 1, {}); });
	const auto red = std::make_shared<Material>("sprite", Blend::over);
	view.scene.add<Shape>("card", card, red).own = vec4(1, 0, 0, 1);
	const auto seen = [&] {
		Making::new_frame();
		view.draw();
		return view.read();
	};
	SUBCASE("a view that waits shows what it has") {
		view.waits = true;
		CHECK(brightness(seen(), {1.5f, 0}) == 0);  // else the first frame would have taken all the time
		int frames = 0;
		while (!Making::done() && ++frames < 20) (void)seen();
		CHECK(frames > 1);
	}
	SUBCASE("one that is prepared has all of it") {
		int frames = 0;
		for (Making::new_frame(); view.prepare() > 0 && frames < 20; ++frames) Making::new_frame();
		CHECK(frames > 1);
	}
	SUBCASE("one that is drawn once has it, too") {}
	const Picture picture = seen();
	CHECK(brightness(picture, {1.5f, 0}) > 50);
	CHECK(picture.at(32, 32)[0] == 255);
	Making::run(false);
	CHECK(view.prepare(View::Part::all) == 0);
}

TEST_CASE("a broken shader names itself and leaves plain things") {
	const Chip chip;
	Log::take_lines();
	View view;
	set_up(view);
	view.scene.add<Shape>("thing", box, std::make_shared<Material>("no_such_shader"));
	view.draw();
	CHECK(brightness(view.read(), {0, 0}) > 100);
	bool named = false;
	for (const std::string& line: Log::take_lines()) named = named || line.find("no_such_shader") != std::string::npos;
	CHECK(named);
}

TEST_CASE("every shader of the world compiles, for each of its purposes") {
	const Chip chip;
	Log::take_lines();
	int found = 0;
	for (const auto& file: std::filesystem::directory_iterator(Graphics::folder() + "/shaders")) {
		std::stringstream text;
		text << std::ifstream(file.path()).rdbuf();
		const bool world = text.str().find("\nvec4 shade(Piece ") != std::string::npos ||
						   text.str().find("#include \"kit.glsl\"") != std::string::npos ||
						   text.str().find("#include \"ground.glsl\"") != std::string::npos;
		if (!world) continue;
		++found;
		for (const int variant: {0, int(SHADOW), int(AT_ONCE), int(SNOWLESS), int(DRY), int(IN_ROOM), int(FAIR)})
			Shaders::program(file.path().stem().string(), variant);
	}
	CHECK(found > 20);
	for (const std::string& line: Log::take_lines()) FAIL_CHECK(line);
}

TEST_CASE("what the processor leaves out on a fair day changes no colour") {
	const Chip chip;
	for (const char* map: {"forest", "town"}) {
		CAPTURE(map);
		View view;
		view.size = {480, 270};
		Visit visit(view, map);
		visit.set(Weather::sun, Season::summer, 1200);
		Sample::aim(view.camera, visit.middle);
		const auto seen = [&](float kindled) {  // any value keeps the whole shaders
			view.values.set("kindled", kindled);
			view.draw();
			return view.read();
		};
		const Picture whole = seen(1e-9f), quick = seen(0);
		int worst = 0;
		for (size_t i = 0; i < whole.pixels.size(); ++i)
			worst = std::max(worst, std::abs(whole.pixels[i] - quick.pixels[i]));
		CHECK(worst <= 1);
	}
}

TEST_CASE("points of the screen and of the ground belong together") {
	Camera camera;
	Sample::aim(camera, {20, 0, 15});
	const vec2 screen(1600, 900);
	const std::optional<vec2> middle = camera.screen_at({20, 0, 15}, screen);
	CHECK(glm::distance(middle.value_or(vec2(0)), screen / 2.f) < 0.1f);
	for (const vec2 point: {vec2(0, 0), vec2(1600, 900), vec2(300, 700)}) {
		const vec3 ground = camera.ground_at(point, screen).value_or(vec3(99));
		CHECK(std::abs(ground.y) < 0.001f);
		CHECK(glm::distance(camera.screen_at(ground, screen).value_or(vec2(-99)), point) < 0.5f);
	}
	CHECK(camera.ground_at({800, 0}, screen)->z < camera.ground_at({800, 900}, screen)->z);
	CHECK_FALSE(camera.screen_at(camera.position + vec3(0, 5, 5), screen));
}
