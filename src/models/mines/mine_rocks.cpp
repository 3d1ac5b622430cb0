// The rocks of each kind of floor, and what is hidden in them.
#include "models/mines/mine_kit.h"
#include "models/plants/plants.h"

#include <cmath>

using namespace PropModels;

constexpr RockProfile ROCK_GEODE = {{{0.8f, -0.05f}, {0.98f, 0.25f}, {0.97f, 0.58f}, {0.64f, 0.86f}}};

void PropModels::crystal(MeshKit& kit, const Crystal& one, Colour colour) {
	const vec3 way = glm::normalize(one.way), tip = one.base + way * one.length,
			   inside = one.base + way * (0.4f * one.length);
	const mat3 frame = basis_up(way);
	std::array<vec3, 6> low, high;
	for (size_t k = 0; k < 6; ++k) {
		const float angle = 2 * PI * float(k) / 6;
		const vec3 out = frame * vec3(one.radius * std::cos(angle), 0, one.radius * std::sin(angle));
		low[k] = one.base + out - way * (0.15f * one.length);
		high[k] = one.base + out * 0.92f + way * (0.7f * one.length);
	}
	for (size_t k = 0; k < 6; ++k) {
		const size_t next = (k + 1) % 6;
		const bool bright = k % 2 == 0;
		poly(
			kit, std::array{low[k], low[next], high[next], high[k]}, bright ? colour.lightened(0.12f) : colour, inside);
		tri_out(kit, high[k], high[next], tip, colour.lightened(bright ? 0.22f : 0.1f), inside);
	}
}

// ---- what shows on a rock's faces
namespace {
struct Flecks {
	int count;
	Colour colour;
	Surface kind;
	float size;
	float above = 0;  // the face
};

void flecks(MeshKit& kit, const std::vector<RockFace>& faces, Rng& rng, const Flecks& how) {
	mat(kit, how.kind);
	for (const RockFace& face: front_faces(faces, size_t(how.count), rng)) {
		const float size = how.size * draw(rng, 0.8, 1.25), deep = size * draw(rng, 0.7, 1.1);
		const Colour colour = vary(how.colour, rng, 0.06f);
		const mat3 turn = basis_up(face.normal) * yawed(any_angle(rng));
		kit.sphere(
			face.centre + face.normal * (0.1f * size + how.above), {size, 0.55f * size, deep}, colour, 5, 3, turn);
	}
}

void rune(MeshKit& kit, const RockFace& face, Rng& rng, Colour colour) {
	constexpr vec4 GLYPHS[][3] = {{{0, -0.08f, 0, 0.08f}, {0, 0.02f, 0.06f, 0.07f}, {0, -0.03f, 0.06f, 0.02f}},
		{{-0.05f, -0.07f, 0, 0.07f}, {0, 0.07f, 0.05f, -0.07f}, {-0.03f, -0.01f, 0.03f, -0.01f}},
		{{0, -0.08f, 0, 0.08f}, {-0.05f, 0.04f, 0.05f, -0.04f}, {-0.05f, -0.04f, 0.05f, 0.04f}}};
	const mat3 frame = basis_up(face.normal);
	const auto at = [&](float x, float y) { return face.centre + frame * vec3(1.5f * x, 0.016f, 1.5f * y); };
	for (const vec4 stroke: GLYPHS[rng.raw() % 3])
		kit.rod(at(stroke.x, stroke.y), at(stroke.z, stroke.w), 0.018f, 0.018f, colour, 4);
}

struct Stone {
	vec3 centre, radii;
	Colour colour;
	int segments;
	float jitter;
	const RockProfile& profile = ROCK_ROUND;
};
std::vector<RockFace> lay(MeshKit& kit, Rng& rng, const Stone& one) {
	mat(kit, KIND_STONE);
	return rock(kit, one.centre, one.radii, one.colour, rng, one.segments, one.jitter, one.profile);
}

void pool(MeshKit& kit, Rng& rng, int points, vec2 radii, Colour colour) {
	std::vector<vec3> edge, inner;
	for (int i = 0; i < points; ++i) {
		const float angle = 2 * PI * float(i) / float(points), r = draw(rng, radii.x, radii.y);
		edge.emplace_back(r * std::cos(angle), 0.01f, 0.9f * r * std::sin(angle));
		inner.push_back(edge.back() * vec3(0.9f, 1.6f, 0.9f));
	}
	mat(kit, KIND_GLOW);
	poly(kit, edge, colour.darkened(0.5f), {0, -1, 0});  // it cools toward its edge
	poly(kit, inner, colour, {0, -1, 0});
}

// ---- plain rocks
template <int which> void earth(MeshKit& kit, const ModelParams&, Rng& rng) {
	if (which == 0) {
		lay(kit, rng, {{0, 0, -0.02f}, {0.37f, 0.46f, 0.33f}, "8b7c6d", 8, 0.13f});
		lay(kit, rng, {{0.3f, 0, 0.22f}, {0.12f, 0.12f, 0.11f}, "998a79", 6, 0.15f});
	} else if (which == 1) {
		lay(kit, rng, {{-0.05f, 0, -0.04f}, {0.31f, 0.62f, 0.28f}, "7e7167", 7, 0.14f, ROCK_POINTY});
		lay(kit, rng, {{0.24f, 0, 0.17f}, {0.2f, 0.3f, 0.18f}, "8a7d71", 6, 0.14f, ROCK_POINTY});
	} else if (which == 2) {
		lay(kit, rng, {{-0.13f, 0, -0.06f}, {0.3f, 0.34f, 0.27f}, "978672", 7, 0.14f, ROCK_FLAT});
		lay(kit, rng, {{0.2f, 0, 0.07f}, {0.25f, 0.27f, 0.22f}, "a0907c", 7, 0.14f, ROCK_FLAT});
		lay(kit, rng, {{-0.02f, 0, 0.3f}, {0.14f, 0.13f, 0.13f}, "8c7c69", 6, 0.15f});
	} else {
		const auto faces = lay(kit, rng, {{0, 0, 0}, {0.38f, 0.52f, 0.34f}, "6f6760", 8, 0.12f, ROCK_BLOCK});
		flecks(kit, faces, rng, {5, "857a70", KIND_STONE, 0.08f});
	}
}

template <int v> void fungal(MeshKit& kit, const ModelParams&, Rng& rng) {
	lay(kit, rng, {{}, {0.36f, 0.42f + 0.06f * v, 0.32f}, v ? Colour("67705a") : Colour("5c6a52"), 8, 0.13f});
	const auto grow = [&](vec3 foot, float h, float r, Colour cap) {
		mushroom(kit, foot,
			{.height = h, .radius = r, .cap = cap, .stem = "e6dccb", .spot = "d6f58a", .spot_kind = KIND_GLOW});
	};
	grow({0.12f, 0.3f + 0.04f * v, 0.12f}, 0.24f, 0.1f, "8a4ab0");
	grow({-0.1f, 0.32f, 0.05f}, 0.16f, 0.07f, "2fb8a0");
}

template <int v> void icy(MeshKit& kit, const ModelParams&, Rng& rng) {
	const auto faces = lay(kit, rng,
		{{}, {0.36f, 0.44f + 0.08f * v, 0.32f}, v ? Colour("b2c6d3") : Colour("9fb7c9"), 8, 0.12f,
			v ? ROCK_POINTY : ROCK_ROUND});
	mat(kit, KIND_GLASS);
	int i = 0;
	for (const RockFace& face: front_faces(faces, 3 + v, rng)) {
		const Crystal one{
			face.centre, face.normal + vec3(0, 0.8f, 0), 0.065f + 0.02f * float(i % 2), 0.26f + 0.07f * float(i % 3)};
		crystal(kit, one, i % 2 ? Colour("a9dcf5") : Colour("cdefff"));
		++i;
	}
}

template <int v> void ruined(MeshKit& kit, const ModelParams&, Rng& rng) {
	lay(kit, rng,
		{{}, {0.36f, 0.38f + 0.06f * v, 0.33f}, v ? Colour("807c70") : Colour("8e8a7c"), 6, 0.04f, ROCK_BLOCK});
	mat(kit, KIND_GRASS);
	kit.sphere({draw(rng, -0.15, 0.15), 0.4f + 0.06f * v, 0.05f}, {0.18f, 0.06f, 0.14f}, "5f7a45", 6, 3, mat3(1), 0.2f);
}

template <int v> void lava(MeshKit& kit, const ModelParams&, Rng& rng) {
	pool(kit, rng, 10, {0.37f, 0.45f}, "6e2412");
	const auto faces = lay(kit, rng,
		{{}, {0.35f, 0.46f + 0.06f * v, 0.31f}, v ? Colour("56403a") : Colour("4a3a37"), 8, 0.13f,
			v ? ROCK_POINTY : ROCK_ROUND});
	flecks(kit, faces, rng, {5, "ff8a3a", KIND_GLOW, 0.055f});
}

void ember(MeshKit& kit, const ModelParams&, Rng& rng) {
	pool(kit, rng, 9, {0.33f, 0.4f}, "8a2410");
	const auto faces = lay(kit, rng, {{}, {0.34f, 0.44f, 0.31f}, "2f2624", 8, 0.14f, ROCK_POINTY});
	flecks(kit, faces, rng, {9, "ff6a2a", KIND_GLOW, 0.07f});
	flecks(kit, faces, rng, {4, "ffc04a", KIND_GLOW, 0.045f, 0.03f});  // the hottest lie on others
}

template <int v> void hollow(MeshKit& kit, const ModelParams&, Rng& rng) {
	const auto faces = lay(kit, rng,
		{{}, {0.35f, 0.4f + 0.08f * v, 0.31f}, v ? Colour("443c52") : Colour("3a3448"), 8, 0.13f,
			v ? ROCK_POINTY : ROCK_ROUND});
	flecks(kit, faces, rng, {5, "b48aff", KIND_GLOW, 0.05f});
}

// ---- ores, gems, geodes
void ore(MeshKit& kit, Rng& rng, Colour colour, Surface kind) {
	const auto large = lay(kit, rng, {{0, 0, -0.02f}, {0.37f, 0.46f, 0.33f}, "8a8580", 8, 0.12f});
	flecks(kit, large, rng, {7, colour, kind, 0.078f});
	const auto small = lay(kit, rng, {{0.3f, 0, 0.22f}, {0.12f, 0.12f, 0.11f}, "96918b", 6, 0.15f});
	flecks(kit, small, rng, {1, colour, kind, 0.045f});
}

void gem_node(MeshKit& kit, const ModelParams& params, Rng& rng) {
	const Colour colour = hex(params.c, "b267e0");
	lay(kit, rng, {{0, 0, -0.05f}, {0.36f, 0.4f, 0.32f}, "7f7b76", 8, 0.12f});
	mat(kit, KIND_GLASS);
	crystal(kit, {{0, 0.24f, 0.06f}, {0.1f, 1, 0.45f}, 0.12f, 0.52f}, colour);
	crystal(kit, {{-0.15f, 0.2f, 0.1f}, {-0.6f, 1, 0.4f}, 0.085f, 0.36f}, colour.lightened(0.12f));
	crystal(kit, {{0.16f, 0.18f, 0.12f}, {0.65f, 0.9f, 0.5f}, 0.07f, 0.28f}, colour.darkened(0.1f));
}

void geode_node(MeshKit& kit, const ModelParams&, Rng& rng) {
	const auto faces = lay(kit, rng, {{}, {0.36f, 0.47f, 0.34f}, "9a8b78", 9, 0.05f, ROCK_GEODE});
	flecks(kit, faces, rng, {7, "cbbba0", KIND_STONE, 0.05f});
	mat(kit, KIND_PLAIN);
	kit.box({0.02f, 0.26f, 0.335f}, {0.2f, 0.035f, 0.03f}, "3a302a", rolled(0.35f));
	mat(kit, KIND_GLASS);
	crystal(kit, {{0, 0.25f, 0.33f}, {0, 0.5f, 1}, 0.035f, 0.1f}, "b7e3ff");
	crystal(kit, {{0.07f, 0.28f, 0.32f}, {0.3f, 0.6f, 1}, 0.028f, 0.08f}, "c9a6ff");
}

void mystic_stone(MeshKit& kit, const ModelParams&, Rng& rng) {
	const auto faces = lay(kit, rng, {{}, {0.4f, 0.64f, 0.36f}, "40384f", 8, 0.1f, ROCK_BLOCK});
	mat(kit, KIND_GLOW);
	for (const RockFace& face: front_faces(faces, 3, rng)) rune(kit, face, rng, "8ef0ff");
	for (int i = 0; i < 3; ++i) {
		const float angle = 2 * PI * float(i) / 3 + 0.8f;
		kit.sphere({0.46f * std::cos(angle), 0.05f, 0.42f * std::sin(angle)}, 0.035f, "b58cff", 5, 3);
	}
}

constexpr Recipe rows[] = {
	{"mine_rock_0", earth<0>, {.height = 0.46f}},
	{"mine_rock_1", earth<1>, {.height = 0.62f}},
	{"mine_rock_2", earth<2>, {.height = 0.34f}},
	{"mine_rock_3", earth<3>, {.height = 0.52f}},
	{"fungal_rock_0", fungal<0>, {.height = 0.62f}},
	{"fungal_rock_1", fungal<1>, {.height = 0.7f}},
	{"ice_rock_0", icy<0>, {.height = 0.66f}},
	{"ice_rock_1", icy<1>, {.height = 0.73f}},
	{"ruin_rock_0", ruined<0>, {.height = 0.5f}},
	{"ruin_rock_1", ruined<1>, {.height = 0.56f}},
	{"lava_rock_0", lava<0>, {.height = 0.46f}},
	{"lava_rock_1", lava<1>, {.height = 0.52f}},
	{"ember_rock", ember, {.height = 0.5f}},
	{"void_rock_0", hollow<0>, {.height = 0.5f}},
	{"void_rock_1", hollow<1>, {.height = 0.6f}},
	{"ore_copper", [](MeshKit& kit, const ModelParams&, Rng& rng) { ore(kit, rng, "d8793c", KIND_METAL); },
		{.height = 0.49f, .rich = true}},
	{"ore_iron", [](MeshKit& kit, const ModelParams&, Rng& rng) { ore(kit, rng, "eae8e2", KIND_METAL); },
		{.height = 0.46f, .rich = true}},
	{"ore_gold", [](MeshKit& kit, const ModelParams&, Rng& rng) { ore(kit, rng, "f5c542", KIND_METAL); },
		{.height = 0.48f, .rich = true}},
	{"ore_iridium", [](MeshKit& kit, const ModelParams&, Rng& rng) { ore(kit, rng, "a45ad8", KIND_GLASS); },
		{.height = 0.47f, .rich = true}},
	{"gem_node", gem_node, {.height = 0.71f, .rich = true}},
	{"geode_node", geode_node, {.height = 0.47f, .rich = true}},
	{"mystic_stone", mystic_stone, {.height = 0.64f, .rich = true}},
};
}
constinit const Family PropModels::MINE_ROCKS = rows;
