#include "engine/drawing/mesh_kit.h"

#include <doctest/doctest.h>

#include <cmath>
#include <numeric>

static const vec2 SQUARE[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};

// Six times the volume: positive when every side of a closed shape faces outward.
static float volume(const MeshKit& kit) {
	float sum = 0;
	for (size_t i = 0; i < kit.corners.size(); i += 3)
		sum -= glm::dot(kit.corners[i].position, glm::cross(kit.corners[i + 1].position, kit.corners[i + 2].position));
	return sum;
}

TEST_CASE("closed pieces face outward, their normals too") {
	const mat3 mirror(-1, 0, 0, 0, 1, 0, 0, 0, 1);
	const std::vector<vec2> backward(std::rbegin(SQUARE), std::rend(SQUARE));
	struct {
		const char* name;
		int triangles;
		std::function<void(MeshKit&)> draw;
	} pieces[] = {
		{"box", 12, [](MeshKit& kit) { kit.box({}, vec3(1), "ffffff"); }},
		{"wedge", 12, [](MeshKit& kit) { kit.wedge({}, vec3(1), 0.5f, "ffffff"); }},
		{"cylinder", 32, [](MeshKit& kit) { kit.cylinder({}, 1, 0.5f, 1, "ffffff"); }},
		{"two sides are three", 12, [](MeshKit& kit) { kit.cylinder({}, 1, 1, 1, "ffffff", 2); }},
		{"rod", 24,
			[](MeshKit& kit) {
				kit.rod({0, 0, 0}, {1, 1, 1}, 0.1f, 0.2f, "ffffff");
			}},
		{"cone", 24, [](MeshKit& kit) { kit.cone({}, 1, 1, "ffffff"); }},
		{"sphere", 100, [](MeshKit& kit) { kit.sphere({}, vec3(1, 2, 3), "ffffff"); }},
		{"smallest sphere", 6, [](MeshKit& kit) { kit.sphere({}, vec3(1), "ffffff", 1, 1); }},
		{"torus", 192, [](MeshKit& kit) { kit.torus({}, 1, 0.2f, "ffffff"); }},
		{"prism", 16, [](MeshKit& kit) { kit.prism({}, SQUARE, 1, "ffffff"); }},
		{"prism, other order", 16, [&](MeshKit& kit) { kit.prism({}, backward, 1, "ffffff"); }},
		{"prism, mirrored", 16, [&](MeshKit& kit) { kit.prism({}, SQUARE, 1, "ffffff", mirror); }},
		{"prism, downward", 16, [&](MeshKit& kit) { kit.prism({}, SQUARE, -1, "ffffff"); }},
	};
	for (const auto& piece: pieces) {
		CAPTURE(piece.name);
		for (const bool mirrored: {false, true}) {
			MeshKit kit;
			if (mirrored) kit.push(mat4(mirror));
			piece.draw(kit);
			CHECK(kit.vertex_count() == 3 * piece.triangles);
			CHECK(volume(kit) > 0.01f);
			for (size_t i = 0; i < kit.corners.size(); i += 3) {
				const auto* c = &kit.corners[i];
				const vec3 front = glm::cross(c[2].position - c[0].position, c[1].position - c[0].position);
				CHECK(glm::dot(front, c[0].normal + c[1].normal + c[2].normal) >= 0);
			}
		}
	}
}

TEST_CASE("a roof shows how thick it is at both gables") {
	MeshKit kit;
	kit.gable_roof({}, 2, 3, 1, "ffffff");
	int ends = 0;
	for (const MeshKit::Corner& corner: kit.corners) {
		if (std::abs(corner.normal.z) < 0.5f) continue;
		CHECK(corner.normal.z * corner.position.z > 0);
		++ends;
	}
	CHECK(ends == 24);
}

TEST_CASE("nothing is drawn for pieces without size") {
	MeshKit kit;
	kit.tri({0, 0, 0}, {1, 0, 0}, {2, 0, 0}, "ffffff");
	kit.rod({1, 1, 1}, {1, 1, 1}, 1, 1, "ffffff");
	kit.disc({}, 1, "ffffff", 0);
	kit.prism({}, {SQUARE, 2}, 1, "ffffff");
	kit.pop();
	CHECK(kit.vertex_count() == 0);
	CHECK(kit.commit().empty());
}

TEST_CASE("corners carry the kind and sway of their moment, and keep them in another kit") {
	MeshKit kit, other;
	kit.kind = KIND_GLOW;
	kit.sway = 0.5f;
	kit.disc({}, 1, "804020", 3);
	other.append_kit(kit, placed({0, 5, 0}), Colour(0.5f, 1, 1));
	CHECK(other.corners[0].kind == KIND_GLOW);
	CHECK(other.corners[0].sway == 0.5f);
	CHECK(other.corners[0].position.y == 5);
	CHECK(other.corners[0].colour.r == doctest::Approx(0.25f).epsilon(0.01));
}

TEST_CASE("a mesh keeps one side of what lies back to back, and can be taken apart again") {
	MeshKit kit;
	kit.leaf({}, 1, 0.3f, "80a040");
	const MeshData mesh = kit.commit();
	CHECK(mesh.triangles() == 4);
	CHECK(mesh.two_sided);
	CHECK(mesh.vertices[0].back < 128);

	MeshKit again;
	again.append_model(Model(mesh));
	CHECK(again.vertex_count() == 24);
	CHECK(again.commit().triangles() == 4);

	MeshKit ball;
	ball.sphere({}, vec3(1), "ffffff");
	CHECK(ball.commit().vertices.size() == 52);  // poles and a ring's seam are shared
	CHECK_FALSE(ball.commit().two_sided);
}

TEST_CASE("simpler versions keep size, draws and fitting") {
	// A recipe that fits itself to a size, as items do.
	const Model model([](MeshKit& kit) {
		kit.sphere({0, 1, 0}, vec3(0.8f, 0.5f, 0.8f), "ff0000", 24, 14);
		kit.rod({0, 1.5f, 0}, {0, 2, 0}, 0.02f, 0.01f, "00ff00");
		const Box box = kit.bounds();
		const float scale = 0.8f / std::max({box.size().x, box.size().y, box.size().z});
		for (auto& corner: kit.corners) corner.position = (corner.position - vec3(0, box.low.y, 0)) * scale;
	});
	const float wide = model.bounds().size().x;
	size_t before = model.data(Detail::full).triangles();
	for (const Detail detail: {Detail::near, Detail::far, Detail::shadow}) {
		const MeshData& mesh = model.data(detail);
		CHECK(mesh.triangles() < before);
		before = mesh.triangles();
		CHECK(mesh.bounds().size().x == doctest::Approx(wide).epsilon(0.1));
	}
	CHECK(before > 8);
}
