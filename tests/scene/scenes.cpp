/*
 * Fills a View with sample scenes and sets its light and camera. Scenes share one model between
 * many copies, and a seeded Rng puts grass and trees in the same places each time, so pictures can
 * be compared. light(), aim() and a scene function each set their own part of the caller's view,
 * and fall() adds weather on top. portrait() and things() instead make a view of their own, draw
 * it and return the picture.
 */
#include "base/rng.h"
#include "engine/mesh_kit.h"
#include "engine/sign.h"
#include "scene/sample.h"
#include "world/sky.h"

#include <cmath>

// Stands back just far enough for 30 degrees to span the wanted tiles at the focus, hence the half
// angle of 15; the two must change together. For 13.5 tiles the distance is 13.5 / (2 * 0.268) =
// 25.2, which puts the camera 17.5 up and 18.1 back.
void Sample::aim(Camera& camera, vec3 focus, float tiles) {
	const float pitch = glm::radians(44.f), distance = tiles / (2 * std::tan(glm::radians(15.f)));
	camera.fov = 30, camera.height = 0;
	camera.target = focus;
	camera.position = focus + vec3(0, std::sin(pitch), std::cos(pitch)) * distance;
}

void Sample::light(View& view, Hour hour) {
	struct Light {
		const char *sun, *ambient, *haze;
		float sun_energy, ambient_energy, night;
	};
	// Indexed by the value of Hour, so the rows must stay in the order noon, evening, night.
	constexpr Light lights[] = {{"fff1dc", "a4b6c7", "dbe5e7", 1.02f, 0.42f, 0},
		{"ffbf7e", "b0a0cc", "f0cfaa", 0.86f, 0.48f, 0}, {"7e96d8", "2e3a78", "161c3a", 0.18f, 0.26f, 1}};
	const Light& now = lights[int(hour)];
	view.sun.turn(-50, -38);
	view.sun.colour = now.sun, view.sun.energy = now.sun_energy, view.sun_shadows = 0.68f;
	view.fill.turn(-25, 150);
	view.fill.colour = "b8c8ff", view.fill.energy = 0.14f;
	view.ambient = now.ambient, view.ambient_energy = now.ambient_energy;
	view.background = now.haze;
	view.tone = {true, 1.12f, 5, 1.02f, 1, 0.42f};
	Sky::neutral(view.values);
	view.values.set("rim_color", Colour(now.sun).mixed(Colour(), 0.35f));
	view.values.set("haze_color", Colour(now.haze));
	view.values.set("haze_amount", 0.62f);
	view.values.set("haze_range", vec2(30, 72));
	view.values.set("wind", 1.f);
	view.values.set("night", now.night);
	view.values.set("lamp_glow", hour == Hour::evening ? 0.25f : now.night);
}

// Tries two tufts per tile, going two tiles beyond the ground on each side: 30 by 22 tiles give 34
// * 26 * 2 = 1768 tries. The random numbers are drawn before free() is asked, so a change to what
// is free leaves the other tufts where they were.
static std::vector<Copies::Copy> lawn(Rng& rng, int columns, int rows, auto&& free) {
	std::vector<Copies::Copy> list;
	for (int z = -2; z < rows + 2; ++z)
		for (int x = -2; x < columns + 2; ++x)
			for (int i = 0; i < 2; ++i) {
				const float px = float(x) + float(rng.real(0.08, 0.92)), pz = float(z) + float(rng.real(0.08, 0.92));
				const float yaw = float(rng.real(0, 6.28)), size = float(rng.real(0.75, 1.25));
				if (free(px, pz)) list.push_back({placed({px, 0, pz}, yaw, size)});
			}
	return list;
}

// Gives up after 20 tries for each copy wanted, so that an area with no free place cannot loop for
// ever. The list may then be shorter than count; 680 copies allow 13600 tries.
static std::vector<Copies::Copy> scattered(Rng& rng, int count, vec3 low, vec3 high, auto&& free) {
	std::vector<Copies::Copy> list;
	for (int tries = 0; int(list.size()) < count && tries < count * 20; ++tries) {
		const float x = float(rng.real(low.x, high.x)), z = float(rng.real(low.z, high.z));
		const float yaw = float(rng.real(0, 6.28)), size = float(rng.real(0.85, 1.15));
		if (free(x, z)) list.push_back({placed({x, 0, z}, yaw, size)});
	}
	return list;
}

// A board in each language, and words over two heads.
static void signs(Object& scene) {
	const auto board = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_WOOD;
		kit.box({0, 0.4f, -0.05f}, {0.1f, 0.8f, 0.08f}, "8a6238"),
			kit.box({0, 0.95f, 0}, {1.9f, 0.5f, 0.08f}, "a87a48");
	});
	const struct {
		const char* text;
		Script script;
	} words[] = {{"잡화점", Script::korean}, {"Bakery", Script::korean}, {"面包店", Script::chinese},
		{"海の家", Script::japanese}, {"Panadería", Script::korean}};
	for (int i = 0; i < 5; ++i) {
		Shape& sign = scene.add<Shape>("board", board, Sample::solid());
		sign.position = {10.f + float(i) * 2.3f, 0, 13.6f};
		TextSign& label = sign.add<TextSign>("text", words[i].text,
			TextStyle{.size = 44, .font = {Weight::regular, words[i].script}}, Ink{"fff4d8", "4a3222", 2.5f});
		// The board is 0.08 deep, so its front is at 0.04. The text sits 0.01 before that, or the
		// two would compete for the same depth.
		label.position = {0, 0.95f, 0.05f}, label.lit = true;
	}
	for (int i = 0; i < 2; ++i) {
		TextSign& label = scene.add<TextSign>("floating", i ? "+12 순무" : "Perfect! ★",
			TextStyle{.size = i ? 36.f : 44.f, .font = {i ? Weight::regular : Weight::bold}},
			Ink{"fff6de", "3b2a1a", i ? 2.5f : 4.f});
		label.position = {i ? 18.5f : 13.f, 2.4f, i ? 12.6f : 12.3f};
		label.unit = 0.009f, label.faces_camera = label.over_all = true;
	}
}

void Sample::village(View& view) {
	Rng rng(7);
	view.scene.add<Shape>("ground", ground(30, 22), solid(), false);
	Shape& home = view.scene.add<Shape>("house", house(), solid());
	home.position = {15, 0, 6};
	// Keeps tufts off the winding path, the way to the door and the house. The curve is the one
	// ground() paints, with a wider margin (1.5 instead of 0.8), and both must change together.
	// The footing of the house reaches 2.6 by 2.1 from its middle, so 2.9 by 2.4 leaves 0.3 around
	// it.
	const auto grassy = [](float x, float z) {
		return !(std::abs(z - 12.5f - std::sin(x * 0.4f)) < 1.5f || (std::abs(x - 15) < 1.4f && z < 12 && z > 8)) &&
			   !(std::abs(x - 15) < 2.9f && std::abs(z - 6) < 2.4f);
	};
	view.scene.add<Copies>("lawn", clump(), blades(), false).set(lawn(rng, 30, 22, grassy));
	Copies& trees = view.scene.add<Copies>("trees", oak(1), solid());
	trees.set({{placed({9.5f, 0, 6.5f}, 1)}, {placed({21.5f, 0, 5}, 2, 1.1f)}, {placed({24, 0, 9}, 3, 0.9f)},
		{placed({5.5f, 0, 9.5f}, 4, 0.95f)}, {placed({6, 0, 17}, 5, 0.8f)}, {placed({19, 0, 1.5f}, 5)}});

	const auto fence = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_WOOD;
		kit.box({0, 0.45f, 0}, {0.14f, 0.9f, 0.14f}, "c9a36c"), kit.box({0, 0.93f, 0}, {0.18f, 0.07f, 0.18f}, "d0ae7c");
		// The rails start at the post and are one tile long, so they reach the next post only
		// while posts stand one tile apart.
		for (const float y: {0.33f, 0.7f}) kit.box({0.5f, y, 0}, {1, 0.09f, 0.06f}, "c9a36c");
	});
	std::vector<Copies::Copy> posts;
	for (int x = 17; x < 25; ++x) posts.push_back({placed({float(x), 0, 15.5f})});
	view.scene.add<Copies>("fence", fence, solid()).set(posts);
	Copies& cabbages = view.scene.add<Copies>("kale", kale(), solid());
	cabbages.set(scattered(rng, 0, {}, {}, grassy));
	std::vector<Copies::Copy> rows;
	for (int x = 0; x < 7; ++x)
		for (int z = 0; z < 2; ++z)
			rows.push_back({placed({17.5f + float(x), 0.02f, 16.5f + float(z)}, float(x * 3 + z))});
	cabbages.set(rows);

	const auto lantern = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_METAL;
		kit.rod({0, 0, 0}, {0, 2.2f, 0}, 0.07f, 0.045f, "5a5f66", 8);
		kit.cone({0, 2.5f, 0}, 0.24f, 0.2f, "5a5f66", 8), kit.disc({0, 2.2f, 0}, 0.16f, "5a5f66");
		kit.kind = KIND_GLOW;
		kit.cylinder({0, 2.2f, 0}, 0.12f, 0.16f, 0.3f, "ffd08a", 8);
	});
	view.scene.add<Shape>("lantern", lantern, solid()).position = {12, 0, 10.2f};
	view.lamp = {{12, 2.3f, 10.4f}, "ffc98a", 2.2f, 6};

	const auto jars = std::make_shared<Model>([](MeshKit& kit) {
		const Surface kinds[] = {KIND_PLAIN, KIND_WOOD, KIND_PLASTER, KIND_FOLIAGE, KIND_STONE, KIND_METAL, KIND_CLOTH,
			KIND_GLOW, KIND_GRASS, KIND_GLASS, KIND_SNOWCAP, KIND_GLAZE, KIND_PICKED};
		// The bound must equal the length of kinds. Spheres 0.6 wide stand 0.75 apart, which
		// leaves a gap of 0.15.
		for (int i = 0; i < 13; ++i) {
			kit.kind = kinds[i];
			kit.sphere({float(i) * 0.75f, 0.3f, 0}, vec3(0.3f), "b08868", 20, 12);
		}
	});
	view.scene.add<Shape>("kinds", jars, solid()).position = {9, 0, 14.6f};

	person(view.scene, {15.2f, 0, 10}, 0.2f), person(view.scene, {13, 0, 12.3f}, 1.2f);
	person(view.scene, {18.5f, 0, 12.6f}, -0.7f);

	signs(view.scene);

	const auto square = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}, {});
	});
	auto spark = std::make_shared<Material>("sprite", Blend::add);
	spark->set("round_fade", 1.f);
	Particles& motes = view.scene.add<Particles>("motes", square, spark, false);
	motes.position = {15, 1, 11}, motes.faces_camera = true, motes.emitting = true;
	motes.way = {46, 7, {15, 1.2f, 11}, {0.3f, 1, 0.1f}, 70, {0.05f, 0.22f}, {0, 0}, {0.14f, 0.3f}, {0.05f, 0.04f, 0},
		{{0, {1, 0.95f, 0.8f, 0}}, {0.25f, {1.3f, 1.2f, 0.8f, 0.8f}}, {0.75f, {1.3f, 1.2f, 0.8f, 0.8f}},
			{1, {1, 0.95f, 0.8f, 0}}}};
	// Runs the motes ahead by 70 * 0.1 = 7, so that a still picture does not catch them at their
	// very start.
	for (int i = 0; i < 70; ++i) motes.step(0.1f);
}

// Adds only what falls, so the ground and the houses must come from a scene function. snow and wet
// are both written in either case, so neither keeps a value from the other weather.
void Sample::fall(View& view, bool snow) {
	const auto flake =
		std::make_shared<Model>([=](MeshKit& kit) { kit.box({}, snow ? vec3(0.07f) : vec3(0.02f, 0.5f, 0.02f), {}); });
	const Colour colour = snow ? Colour(1, 1, 1, 0.9f) : Colour(0.75f, 0.85f, 1, 0.55f);
	Particles& cloud =
		view.scene.add<Particles>("weather", flake, std::make_shared<Material>("sprite", Blend::over, 5), false);
	cloud.position = {15, 12, 10.5f}, cloud.emitting = true;
	cloud.way = {snow ? 500 : 900, snow ? 4.5f : 0.9f, {22, 0.5f, 18}, {0, -1, 0}, 8, {0.2f, 1}, {0, 0}, {1, 1},
		snow ? vec3(0.4f, -1.6f, 0.2f) : vec3(0.6f, -22, 0.4f), {{0.f, colour}}};
	if (snow) cloud.way.spin = {-90, 90};
	for (int i = 0; i < 300; ++i) cloud.step(0.02f);
	view.values.set("snow", snow ? 0.9f : 0.f);
	view.values.set("wet", snow ? 0.f : 0.7f);
}

void Sample::forest(View& view) {
	Rng rng(11);
	view.scene.add<Shape>("ground", ground(64, 56), solid(), false);
	// True outside the clearing, where trees may stand. Distance along z counts 1.3 times, so the
	// clearing reaches about 9 tiles in x but only 6.9 in z, and the sine moves this edge by up to
	// 2.
	const auto clearing = [](float x, float z) { return std::hypot(x - 32, (z - 28) * 1.3f) > 9 + 2 * std::sin(x); };
	// Grass fills the clearing and slanting bands among the trees. Adding 40 keeps the sum
	// positive at the lawn's lowest x and z, about -2; fmod() of a negative sum is not positive
	// and would count as grass everywhere.
	const auto grassy = [&](float x, float z) { return !clearing(x, z) || std::fmod(x + z * 0.7f + 40, 9.f) < 4; };
	view.scene.add<Copies>("lawn", clump(), blades(), false).set(lawn(rng, 64, 56, grassy));
	view.scene.add<Copies>("canopy", canopy(), solid()).set(scattered(rng, 680, {-9, 0, -9}, {73, 0, 65}, clearing));
	for (int kind = 0; kind < 3; ++kind)
		view.scene.add<Copies>("trees", oak(kind), solid())
			.set(scattered(rng, 110, {-9, 0, -9}, {73, 0, 65},
				[&](float x, float z) { return std::hypot(x - 32, (z - 28) * 1.3f) > 6; }));
	for (int i = 0; i < 20; ++i) person(view.scene, {26 + i % 5 * 2.5f, 0, 24 + i / 5 * 2.f}, float(i));
}

void Sample::field(View& view, int plants) {
	Rng rng(13);
	view.scene.add<Shape>("ground", ground(64, 56), solid(), false);
	view.scene.add<Shape>("house", house(), solid()).position = {25, 0, 6};
	std::vector<Copies::Copy> rows;
	// Forty plants to a row, one tile apart: i = 85 stands at x = 17.5, z = 14.5.
	for (int i = 0; i < plants; ++i)
		rows.push_back({placed({12.5f + float(i % 40), 0.09f, 12.5f + float(i / 40)}, float(rng.real(0, 6.28)))});
	view.scene.add<Copies>("kale", kale(), solid()).set(rows);
	person(view.scene, {32, 0, 26}, 0);
}

Picture Sample::portrait() {
	View view;
	view.size = {300, 300}, view.transparent = true, view.finest = Detail::full;
	view.sun.turn(-32, -32), view.sun.colour = "fff1de", view.sun.energy = 1.15f;
	view.fill.turn(-20, 160), view.fill.colour = "cfe0ff", view.fill.energy = 0.45f;
	view.ambient = "c9d2ea", view.ambient_energy = 0.66f;
	view.tone = {true, 1.3f, 5, 1, 1.15f, 0};
	view.camera = {{0, 1.62f, 2.5f}, {0, 1.4f, 0}, 26};
	person(view.scene, {}, 0.08f);
	view.draw();
	return view.read();
}

Picture Sample::things() {
	View view;
	view.size = {576, 576}, view.transparent = true, view.finest = Detail::full;
	view.sun.turn(-48, -32), view.sun.colour = "fff3e0", view.sun.energy = 1.05f;
	view.fill.turn(-20, 150), view.fill.colour = "c8d8ff", view.fill.energy = 0.3f;
	view.ambient = "d8dde6", view.ambient_energy = 0.62f;
	view.tone.film = false;
	view.camera = {{0, 12, 12}, {}, 30, 6};
	const ModelRef models[] = {kale(), house(), oak(1), canopy(), clump()};
	for (int i = 0; i < 36; ++i) {
		const ModelRef& model = models[i % 5];
		const vec3 size = model->bounds().size();
		const float scale = 0.78f / std::max({size.x, size.y * 1.1f, size.z});
		Object& place = view.scene.add("place");
		// The second vector points up in the picture for a camera that looks down at 45 degrees,
		// so the grid of six by six lies square to the view. i = 8 is column 2, row 1: 0.5 left of
		// the middle and 1.5 above it.
		place.position = vec3(1, 0, 0) * (float(i % 6) - 2.5f) + vec3(0, 0.7071f, -0.7071f) * (2.5f - float(i / 6));
		place.rotation.y = -0.35f;
		Shape& shape = place.add<Shape>("thing", model, solid());
		// Brings the scaled centre of the model onto the place, so that it turns about its own
		// middle and stays in its cell, wherever the model has its origin.
		shape.scale = vec3(scale), shape.position = -model->bounds().centre() * scale;
	}
	view.draw();
	return view.read();
}
