#include "window_cave.h"

#include "world/models/building_kit.h"
#include "world/models/mine_kit.h"
#include "world/models/rocks.h"
#include "world/scatter_kit.h"

#include <cmath>

namespace {
constexpr Colour ROCK[] = {"94897b", "a3978a", "82796d"}, DEEP = "252c3d";

// From the light of the mouth into the cool dark.
Colour in_the_dark(Colour colour, vec3 at) {
	const float in = glm::smoothstep(0.15f, 2.7f, at.z + 0.25f * std::max(at.y - 1.5f, 0.f));
	return colour.mixed(DEEP, 0.84f * in);
}

// The skin of the tunnel. `around`: 0 at its right foot, PI at its left one.
vec3 wall(float around, float z) {
	const vec2 on(2.6f * around, z);
	// Rock breaks off in steps.
	const float steps = std::round(4 * drift(on, 1.1f, 401)) / 4 - 0.5f, rough = drift(on, 0.4f, 402) - 0.5f;
	const float out = std::max(0.85f * steps + 0.3f * rough, -0.12f);  // the frame has its room
	const float wide = 2.72f + 0.2f * z + out, high = 2.86f + 0.14f * z + 0.7f * out;
	const float c = std::cos(around), s = std::sin(around);
	return {wide * std::copysign(std::pow(std::abs(c), 0.48f), c), high * std::pow(std::max(s, 0.f), 0.6f) - 0.1f, z};
}

struct Facet {
	vec3 a, b, c;  // it faces into the tunnel
	vec3 middle() const { return (a + b + c) / 3.f; }
	vec3 normal() const { return glm::normalize(glm::cross(b - a, c - a)); }
	// A vein of ore runs through it.
	bool rich() const {
		const vec3 at = middle();
		const vec2 on(at.x + 0.7f * at.y, at.z - 0.4f * at.y);
		return at.z < 2.2f && at.y > 0.3f && std::abs(drift(on, 0.9f, 404) - 0.5f) < 0.035f;
	}
};

std::vector<Facet> facets() {
	constexpr int AROUND = 24, DEEP_IN = 15;
	constexpr float PACE = 0.42f;
	const auto point = [](int i, int k) {
		Rng own(uint64_t(i * 100 + k));
		const auto aside = float(own.real(-0.3, 0.3)), ahead = float(own.real(-0.3, 0.3));
		return wall(PI * (float(k) + (k % AROUND ? aside : 0)) / AROUND, 0.05f + PACE * (float(i) + ahead));
	};
	Rng rng(4);
	std::vector<Facet> all;
	for (int i = 0; i < DEEP_IN; ++i)
		for (int k = 0; k < AROUND; ++k) {
			vec3 corners[] = {point(i, k), point(i, k + 1), point(i + 1, k + 1), point(i + 1, k)};
			if (rng.chance(0.5)) std::rotate(corners, corners + 1, corners + 4);
			for (const int second: {1, 2}) {
				Facet one{corners[0], corners[second], corners[second + 1]};
				const vec3 inward = vec3(0, 1, 0) - one.middle() * vec3(1, 1, 0);
				if (glm::dot(one.normal(), inward) < 0) std::swap(one.b, one.c);
				all.push_back(one);
			}
		}
	return all;
}

// Grains of ore, broken off with the rock around them.
void draw_ore(MeshKit& kit, const Facet& rock, Rng& rng) {
	constexpr Colour ORES[] = {"f0b13e", "ffd978", "d98a3a"};
	const vec3 normal = rock.normal(), along = glm::normalize(rock.b - rock.a), across = glm::cross(normal, along);
	kit.kind = KIND_METAL;
	for (int i = 0; i < 4; ++i) {
		const auto u = float(rng.real(0.15, 0.7)), v = float(rng.real(0.1, 0.8)), size = float(rng.real(0.025, 0.085));
		const vec3 at = rock.a + u * (rock.b - rock.a) + v * (1 - u) * (rock.c - rock.a);
		vec3 rim[5];
		for (int k = 0; k < 5; ++k) {
			const float turn = 2 * PI * (float(k) + float(rng.real(-0.25, 0.25))) / 5,
						far = size * float(rng.real(0.6, 1.3));
			rim[k] = at + far * (std::cos(turn) * along + 0.7f * std::sin(turn) * across) + 0.004f * normal;
		}
		for (int k = 0; k < 5; ++k)
			kit.tri(at + 0.35f * size * normal, rim[k], rim[(k + 1) % 5], ORES[i % 3].darkened(0.08f * float(k % 3)));
	}
}

void draw_walls(MeshKit& kit) {
	Rng rng(7);
	for (const Facet& one: facets()) {
		const Colour colour = ROCK[size_t(rng.whole(0, 2))].darkened(0.1f * float(rng.real()));
		kit.kind = KIND_STONE;
		kit.tri(one.a, one.b, one.c, in_the_dark(colour, one.middle()));
		if (one.rich()) draw_ore(kit, one, rng);
	}
	// Blocks that have come off, or soon will.
	kit.kind = KIND_STONE;
	for (int i = 0; i < 38; ++i) {
		const bool fallen = i % 3;
		const float side = float(rng.real()), z = float(rng.real(0.05, 2.6)),
					size = float(rng.real(0.14, fallen ? 0.34 : 0.5));
		const float around = fallen ? (side < 0.5f ? 0.02f : PI - 0.02f) : PI * side, turn = float(rng.real(0, 6));
		const vec3 at = wall(around, z) * vec3(fallen ? 0.96f : 1.13f, fallen ? 0.f : 1.1f, 1);
		PropModels::hewn_stone(kit, at - vec3(0, 0.35f * size, 0), vec3(size, 0.85f * size, 0.8f * size),
			in_the_dark(ROCK[size_t(i) % 3], at), rng, turn, 0.28f);
	}
}

void draw_floor(MeshKit& kit) {
	constexpr float PACE = 0.46f;
	constexpr int WIDE = 15, LONG = 14;
	const auto point = [](int i, int k) {
		Rng own(uint64_t(i * 100 + k + 50000));
		const auto x = float(own.real(-0.42, 0.42)), z = float(own.real(-0.42, 0.42)), up = float(own.real());
		return vec3(PACE * (float(k) - 0.5f * WIDE + x), 0.035f + 0.055f * up, -0.2f + PACE * (float(i) + z));
	};
	Rng rng(9);
	kit.kind = KIND_STONE;
	for (int i = 0; i < LONG; ++i)
		for (int k = 0; k < WIDE; ++k) {
			vec3 corners[] = {point(i, k), point(i + 1, k), point(i + 1, k + 1), point(i, k + 1)};
			if (rng.chance(0.5)) std::rotate(corners, corners + 1, corners + 4);
			const Colour slab = ROCK[size_t(rng.whole(0, 2))].darkened(0.04f + 0.3f * float(rng.real()));
			for (const int second: {1, 2}) {
				const vec3 a = corners[0], b = corners[second], c = corners[second + 1], middle = (a + b + c) / 3.f;
				const float day = glm::smoothstep(2.5f, 0.4f, middle.z + 0.35f * std::abs(middle.x - 0.4f));
				kit.tri(a, b, c, in_the_dark(slab, middle * vec3(1, 0, 0.42f)).mixed("d8c6a0", 0.4f * day));
			}
		}
	for (int i = 0; i < 70; ++i) {  // gravel
		const float x = float(rng.real(-2.7, 2.7)), z = float(rng.real(0, 4)), size = float(rng.real(0.02, 0.07)),
					turn = float(rng.real(0, 6));
		PropModels::hewn_stone(kit, {x, 0.06f, z}, vec3(1, 0.8f, 0.9f) * size,
			in_the_dark(ROCK[size_t(i) % 3], {x, 0, 0.5f * z}), rng, turn);
	}
}

// They lead out of the mine, and a cart of ore stands on them.
void draw_rails(MeshKit& kit) {
	const vec3 from(1.24f, 0, 5.2f), to = MineMouth::CART + 0.75f * (MineMouth::CART - from);
	const vec3 way = glm::normalize(to - from), side(-way.z, 0, way.x);
	const mat3 turn = yawed(std::atan2(way.x, way.z));
	const float length = glm::distance(from, to);
	kit.kind = KIND_WOOD;
	for (int i = 0; float(i) * 0.42f < length; ++i)
		kit.box(from + 0.42f * float(i) * way + vec3(0, 0.09f, 0), {0.86f, 0.06f, 0.15f}, i % 3 ? "5f4a36" : "6e563e",
			turn * yawed(0.06f * std::sin(float(7 * i))));
	kit.kind = KIND_METAL;
	for (const float aside: {-0.28f, 0.28f})
		kit.box((from + to) / 2.f + aside * side + vec3(0, 0.145f, 0), {0.055f, 0.06f, length}, "8c8884", turn);
	kit.push_at(MineMouth::CART + vec3(0, 0.06f, 0), std::atan2(-way.z, way.x));
	BuildingModels::build(kit, "minecart");
	kit.pop();
}

// Timber that holds the mouth open: a post on each side, and a beam across with a strut in each corner.
void draw_props(MeshKit& kit) {
	constexpr float WIDE = 2.46f, HIGH = 2.56f, AHEAD = 0.5f;
	constexpr Colour WOOD = "7a6652", OLD = "6b5a4a", CUT = "b39a78", IRON = "4a4642";
	const auto log = [&](vec3 from, vec3 to, float thick, Colour colour) {
		kit.kind = KIND_WOOD;
		kit.rod(from, to, thick, 0.94f * thick, colour, 18);
		const vec3 along = glm::normalize(to - from);
		for (const float side: {-1.f, 1.f}) {
			const vec3 end = side > 0 ? to : from;
			kit.rod(end, end + 0.01f * side * along, 0.84f * thick, 0.82f * thick, CUT, 16);
		}
	};
	const auto band = [&](vec3 at, vec3 along, float thick) {
		kit.kind = KIND_METAL;
		kit.rod(at - 0.05f * along, at + 0.05f * along, thick, thick, IRON, 18);
		for (const float side: {-0.5f, 0.5f})
			kit.sphere(at + vec3(side * thick, side * thick * 0.2f, 0.86f * thick), vec3(0.024f), "8d867c", 8, 5);
	};
	for (const float side: {-1.f, 1.f}) {
		const vec3 foot(1.03f * side * WIDE, 0, AHEAD), top(side * WIDE, HIGH - 0.1f, AHEAD);
		log(foot, top, 0.16f, side > 0 ? OLD : WOOD);
		log({side * (WIDE - 0.08f), HIGH - 0.85f, AHEAD + 0.02f}, {side * (WIDE - 0.8f), HIGH - 0.1f, AHEAD + 0.02f},
			0.085f, OLD);
		band(glm::mix(foot, top, 0.88f), UP, 0.17f);
		kit.kind = KIND_STONE;
		kit.box({1.03f * side * WIDE, 0.1f, AHEAD}, {0.52f, 0.2f, 0.48f}, "8a8174");
	}
	log({-WIDE - 0.4f, HIGH, AHEAD}, {WIDE + 0.4f, HIGH + 0.04f, AHEAD}, 0.15f, WOOD);
}

// Up the one post, and a little along the beam on the other side.
constexpr vec3 IVY[] = {{4.3f, 2, 1.3f}, {4.35f, 3.1f, 1.3f}, {4.2f, 4, 1.3f}, {3.4f, 4.4f, 1.25f},
	{2.4f, 4.45f, 1.25f}, {-1.9f, 4.45f, 1.25f}, {-2.8f, 4.45f, 1.25f}, {-3.6f, 4.4f, 1.25f}};
}

std::vector<vec3> MineMouth::ore() {
	std::vector<vec3> found;
	for (const Facet& one: facets())
		if (one.rich()) found.push_back(one.middle() + 0.05f * one.normal());
	return found;
}

void MineMouth::draw(MeshKit& kit) {
	Rng rng(25);
	const auto random = [&](double low, double high) { return float(rng.real(low, high)); };
	draw_walls(kit), draw_floor(kit);
	kit.kind = KIND_STONE;
	kit.box({0, 5.4f, 4.6f}, {16, 0.6f, 9}, ROCK[0]);  // its roof keeps the sun off
	for (const float side: {-1.f, 1.f}) kit.box({7.2f * side, 2.2f, 4.6f}, {1, 6, 9}, ROCK[0]);
	draw_rails(kit), draw_props(kit);
	kit.push_at({}, 0, 0.57f);  // its leaves are large, for houses seen from afar
	BuildingModels::creepers(kit, IVY);
	kit.pop();
	for (const auto& [foot, colour, size]: CRYSTALS)
		for (int i = 0; i < 6; ++i) {
			const float way = 2.4f * float(i), lean = 0.12f + 0.11f * float(i);
			const vec3 up(lean * std::cos(way), 1, 0.8f * lean * std::sin(way) + 0.12f);
			kit.kind = i % 3 ? KIND_GLASS : KIND_GLOW;
			PropModels::crystal(kit,
				{foot + 0.07f * size * float(i) * vec3(std::cos(way), 0, std::sin(way)), glm::normalize(up),
					size * (0.13f - 0.011f * float(i)), size * (0.75f - 0.09f * float(i))},
				Colour(colour).lightened(i % 3 ? 0 : 0.15f));
		}
	kit.kind = KIND_PICKED;  // petals that the wind has brought in, and those that it still carries
	for (int i = 0; i < 90; ++i) {
		const bool flies = i % 4 == 0;
		const vec3 at(random(-2.4, 2.4), flies ? random(0.5, 2.4) : 0.1f, random(-1.5, flies ? 1.2 : 3.4));
		kit.card(at, 0.04f, 0.06f, 0.012f, i % 3 ? "f7b8cc" : "fde6ee", "f2a4be", 6,
			yawed(random(0, 6)) * pitched(flies ? random(-1.2, 1.2) : 0.1f));
	}
}
