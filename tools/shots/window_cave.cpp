#include "window_cave.h"

#include "window_rock.h"

#include "models/buildings/building_kit.h"
#include "models/mines/mine_kit.h"
#include "models/outdoors/rocks.h"
#include "world/scenery/scatter_kit.h"

#include <cmath>

namespace {
constexpr Colour DEEP = "1f2636";
constexpr float HALF = 2.6f, BOARDS = 2.79f;  // of the mouth: half of it, and up to the boards that lie on the beam
constexpr float BACK = -0.35f;                // there the rock ends, outside

// Beds of stone lie aslant.
vec3 in_beds(vec3 at) {
	const vec2 on(at.x + 0.5f * at.z, at.y);
	return yawed(0.2f) * rolled(0.11f) * at + 0.16f * vec3(0, drift(on, 1.3f, 411) - 0.5f, drift(on, 0.9f, 412) - 0.5f);
}
const Blocks BEDS({1.5f, 0.44f, 1.1f}, 30), CHIPS({0.34f, 0.24f, 0.34f}, 40), SLABS({1.05f, 0.7f, 0.62f}, 50);

// How far toward us the wall around the mouth stands. It comes nearer all around, as the inside of a vault.
float wall_at(vec3 at) {
	const float aside = std::abs(at.x);
	return 0.52f + 0.85f * glm::smoothstep(2.8f, 4.1f, aside) + 0.45f * glm::smoothstep(2.9f, 3.6f, at.y) +
		   0.25f * glm::smoothstep(0.9f, 0.f, at.y);
}

float rock(vec3 at) {
	const float wall = at.z - wall_at(at), out = BACK - at.z, ground = at.y - MineMouth::FLOOR;
	const float mouth = std::max(std::abs(at.x) - HALF, at.y - BOARDS);
	const float rough = std::min(std::max({wall, -mouth, out}), ground);
	if (std::abs(rough) > 0.42f) return rough;
	// Behind the clefts there is more of it, and earth in the joints of the floor.
	float near = std::min(std::max({wall + 0.15f, 0.08f - mouth, out}), ground + 0.035f);
	const vec3 bedded = in_beds(at);
	// Where a piece has come off it left a hollow; between them stand ridges.
	const vec3 chip = bedded - CHIPS.near(bedded)[0].heart;
	const float hewn = std::max(0.05f - 0.95f * glm::dot(chip, chip), 0.f);
	for (const Blocks::Block& one: BEDS.near(bedded)) {
		const bool lintel = at.y > BOARDS - 0.1f && std::abs(at.x) < HALF;
		const float stands = lintel ? 0.05f + 0.17f * one.own.x : -0.16f + 0.46f * one.own.x;
		const vec3 off = bedded - one.heart;
		const float slant = 0.5f * (one.own.y - 0.5f) * off.x + 0.7f * (one.own.z - 0.4f) * off.y;
		const float front = meet(one.side, wall - stands - slant + hewn, 0.05f);
		near = std::min(near, std::max(meet(front, (lintel ? 0 : 0.09f * one.own.y) - mouth, 0.08f), out));
	}
	// The beam lies in a notch on either side.
	const float beam = glm::length(vec2(at.y - 2.58f, at.z - 0.5f)) - 0.19f;
	near = meet(near, -std::max(beam, std::abs(at.x) - 2.94f), 0.05f);
	const float trodden = glm::smoothstep(2.5f, 1.9f, std::abs(at.x));
	for (const Blocks::Block& one: SLABS.near(at + vec3(0, 0.33f, 0))) {
		const float lies = glm::mix(0.2f * one.own.x, 0.012f * (one.own.x - 1), trodden);
		near = std::min(near, meet(one.side + 0.02f, ground - lies, 0.05f));
	}
	return near;
}

const Sculpture& cave() {
	static const Sculpture made({-4, -0.05f, -0.5f}, {4.3f, 3.6f, 3.1f}, 0.03f, rock);
	return made;
}

// From the light of the mouth into the cool dark.
Colour in_the_dark(Colour colour, vec3 at) {
	const float off = glm::length(glm::max(vec2(std::abs(at.x) - 2.5f, at.y - 2.6f), vec2(0)));
	const float in = std::max(glm::smoothstep(0.f, 1.2f, off), glm::smoothstep(0.8f, 3.3f, at.z));
	return colour.mixed(DEEP, 0.8f * in);
}

struct Foot {
	vec3 at;
	Colour colour;
};
std::vector<Foot> crystal_feet() {
	std::vector<Foot> all;
	for (const auto& [foot, colour, size]: MineMouth::CRYSTALS)
		for (int i = 0; i < 6; ++i) {
			const float way = 2.4f * float(i);
			all.push_back({foot + 0.07f * size * float(i) * vec3(std::cos(way), 0, std::sin(way)), colour});
		}
	return all;
}

// The stone around crystals has their colour, and is dark where they come out of it.
Colour beside_crystals(Colour colour, vec3 at) {
	static const std::vector<Foot> feet = crystal_feet();
	const Foot* nearest = &feet[0];
	const auto far = [&](const Foot& one) { return glm::length((at - one.at) * vec3(1, 0.6f, 1)); };
	for (const Foot& one: feet)
		if (far(one) < far(*nearest)) nearest = &one;
	const float off = far(*nearest);
	return colour.mixed(nearest->colour, 0.2f * glm::smoothstep(0.9f, 0.f, off))
		.mixed("17131c", 0.85f * glm::smoothstep(0.19f, 0.05f, off));
}

Colour paint_wall(const Sculpture::Skin& here) {
	constexpr Colour STONES[] = {"a2968a", "b3a592", "8f887f", "a89478"};
	const vec3 bedded = in_beds(here.at);
	const vec3 own = BEDS.near(bedded)[0].own;
	const vec2 on(here.at.x + 0.7f * here.at.z, here.at.y);
	const float layer = drift({0.12f * bedded.x, bedded.y}, 0.11f, 421), rust = drift(on, 0.8f, 422);
	Colour colour = STONES[size_t(own.y * 3.99f)].darkened(0.2f * layer);
	colour = colour.mixed("a06a3c", 0.3f * glm::smoothstep(0.58f, 0.75f, rust));
	colour = colour.lightened(0.34f * here.edge).mixed("2a2422", 0.95f * glm::smoothstep(0.2f, 0.72f, here.hidden));
	// Moss grows on ledges as far as daylight comes.
	const float grows = glm::smoothstep(0.35f, 0.75f, here.normal.y + 0.7f * (drift(on, 0.35f, 423) - 0.5f));
	colour = colour.mixed(Colour("6d8a34").mixed("97ab48", layer), 0.85f * grows * (1 - 0.6f * here.hidden));
	// The day comes in around its edges.
	const float beside = glm::length(glm::max(vec2(std::abs(here.at.x) - HALF, here.at.y - BOARDS), vec2(0)));
	const float lit = glm::dot(here.normal, glm::normalize(vec3(0, 1.4f, -0.5f) - here.at)) + 0.1f;
	return in_the_dark(colour, here.at)
		.mixed("fff0cc",
			0.7f * glm::clamp(lit, 0.f, 1.f) * glm::smoothstep(0.7f, 0.f, beside) * (1 - here.hidden) * (1 - grows));
}

Colour paint_floor(const Sculpture::Skin& here) {
	constexpr Colour STONES[] = {"a3978a", "94897b", "b0a28c"};
	const vec3 own = SLABS.near(here.at + vec3(0, 0.33f, 0))[0].own;
	const vec2 on(here.at.x, here.at.z);
	const float earth = glm::smoothstep(0.45f, 0.7f, drift(on, 0.9f, 431) + 0.35f * here.hidden);
	Colour colour = STONES[size_t(own.y * 2.99f)].darkened(0.12f * own.z + 0.1f * drift(on, 0.2f, 432));
	colour = colour.lightened(0.3f * here.edge).mixed("8a6f50", 0.5f * earth);
	colour = colour.mixed("3a2d24", 0.8f * glm::smoothstep(0.1f, 0.5f, here.hidden));
	const float day = glm::smoothstep(2.5f, 0.4f, here.at.z + 0.35f * std::abs(here.at.x - 0.4f));
	return colour.mixed(DEEP, 0.6f * glm::smoothstep(1.3f, 3.4f, here.at.z)).mixed("e0cda4", 0.34f * day);
}

void draw_gravel(MeshKit& kit) {
	Rng rng(9);
	kit.kind = KIND_STONE;
	for (int i = 0; i < 90; ++i) {  // what has come off it: most lies along the walls
		const float side = i % 2 ? 1 : -1, off = float(rng.real()), z = float(rng.real(0.1, 3)),
					size = float(rng.real(0.02, i % 7 ? 0.06 : 0.13)), turn = float(rng.real(0, 6));
		const vec3 at(side * (2.7f - 2.4f * off * off), MineMouth::FLOOR - 0.2f * size, z);
		PropModels::worn_stone(kit, at, vec3(1, 0.8f, 0.9f) * size, i % 3 ? "b0a494" : "9a8f84", rng, turn);
	}
}

float ground_at(vec2 at) {
	float best = 1e9f, high = MineMouth::FLOOR;
	for (const Sculpture::Skin& here: cave().skin()) {
		const float far = glm::distance(vec2(here.at.x, here.at.z), at);
		if (here.normal.y > 0.6f && here.at.y < 0.5f && far < best) {
			best = far;
			high = here.at.y;
		}
	}
	return high;
}

// Boards on the beam carry what would crumble.
void draw_boards(MeshKit& kit) {
	Rng rng(15);
	kit.kind = KIND_WOOD;
	for (float x = -2.62f; x < 2.6f;) {
		const float wide = float(rng.real(0.17, 0.27)), ahead = float(rng.real(0.66, 0.8)),
					tilt = float(rng.real(-0.02, 0.02));
		kit.box({x + wide / 2, 2.745f, (ahead + BACK) / 2}, {wide - 0.012f, 0.05f, ahead - BACK},
			Colour("8a6f52").darkened(0.25f * float(rng.real())), rolled(tilt));
		x += wide;
	}
}

// They have found their way down through the cracks.
void draw_roots(MeshKit& kit) {
	constexpr vec2 FROM[] = {{-3.2f, 3.2f}, {-2.98f, 3.1f}, {-2.72f, 3.15f}, {-1.35f, 3.1f}, {-0.3f, 3.2f},
		{0.12f, 3.1f}, {1.75f, 3.15f}, {2.72f, 3.1f}, {3.02f, 3.2f}, {3.3f, 3.1f}, {3.5f, 3.2f}};
	Rng rng(17);
	kit.kind = KIND_WOOD;
	for (const vec2 from: FROM) {
		const float length = std::abs(from.x) > 2.6f ? float(rng.real(0.7, 1.35)) : float(rng.real(0.28, 0.5));
		const float turn = float(rng.real(0, 6)), thick = float(rng.real(0.008, 0.016));
		const auto at = [&](float t) {
			const float y = from.y - length * t;
			return vec3(from.x + 0.07f * std::sin(turn + 5 * t) * t, y,
				std::max(wall_at({from.x, from.y, 0}), 0.72f) + 0.17f + 0.04f * std::sin(turn + 7 * t));
		};
		for (int i = 0; i < 9; ++i) {
			const float t = float(i) / 9, left = 1 - 0.8f * t;
			const Colour colour = in_the_dark("8a6a48", at(t));
			kit.rod(at(t), at(t + 1.f / 9), thick * left, thick * (left - 0.08f), colour, 6);
			if (i % 2)
				kit.rod(at(t), at(t) + vec3(0.09f * std::sin(7 * t + turn), -0.16f, 0.03f), 0.4f * thick * left, 0.002f,
					colour, 5);
		}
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
		Rng rng(side > 0 ? 3 : 6);
		PropModels::worn_stone(
			kit, {1.03f * side * WIDE, 0, AHEAD}, {0.3f, 0.24f, 0.28f}, "9a8f80", rng, 0.2f * side, 0.3f);
	}
	log({-WIDE - 0.9f, HIGH, AHEAD}, {WIDE + 0.9f, HIGH + 0.04f, AHEAD}, 0.15f, WOOD);
}

// Up the one post, and a little along the beam on the other side.
constexpr vec3 IVY[] = {{4.3f, 2, 1.3f}, {4.35f, 3.1f, 1.3f}, {4.2f, 4, 1.3f}, {3.4f, 4.4f, 1.25f},
	{2.4f, 4.45f, 1.25f}, {-1.9f, 4.45f, 1.25f}, {-2.8f, 4.45f, 1.25f}, {-3.6f, 4.4f, 1.25f}};
}

// Its colours tell shaders/hewn_rock.glsl too how damp it is.
void MineMouth::draw_rock(MeshKit& kit) {
	kit.kind = KIND_STONE;
	cave().draw(kit, [](const Sculpture::Skin& here) {
		const float floor = glm::smoothstep(0.26f, 0.12f, here.at.y) * glm::smoothstep(2.9f, 2.5f, std::abs(here.at.x));
		const float damp = 0.25f + 0.75f * drift({here.at.x + here.at.z, 0.3f * here.at.y}, 0.7f, 443);
		const Colour colour = beside_crystals(paint_wall(here).mixed(paint_floor(here), floor), here.at);
		return colour.faded(1 - damp * (1 - 0.6f * floor));
	});
}

void MineMouth::draw(MeshKit& kit) {
	Rng rng(25);
	const auto random = [&](double low, double high) { return float(rng.real(low, high)); };
	draw_gravel(kit);
	draw_boards(kit);
	draw_roots(kit);
	kit.kind = KIND_STONE;
	kit.box({0, 5.4f, 4.6f}, {16, 0.6f, 9}, DEEP);  // its roof keeps the sun off
	for (const float side: {-1.f, 1.f}) kit.box({7.2f * side, 2.2f, 4.6f}, {1, 6, 9}, DEEP);
	draw_rails(kit);
	draw_props(kit);
	kit.push_at({}, 0, 0.57f);  // its leaves are large, for houses seen from afar
	BuildingModels::creepers(kit, IVY);
	kit.pop();
	kit.kind = KIND_STONE;
	for (const auto& [foot, colour, size]: CRYSTALS)  // they have grown out of a broken stone
		for (int i = 0; i < 9; ++i) {
			const float way = 0.7f * float(i) + random(-0.2, 0.2), far = size * random(0.2, 0.55),
						large = random(0.05, 0.11);
			const vec3 at = foot + far * vec3(std::cos(way), 0, 0.7f * std::sin(way));
			PropModels::worn_stone(kit, {at.x, ground_at(vec2(at.x, at.z)) - 0.25f * large, at.z},
				vec3(1, 0.8f, 0.85f) * large, Colour(i % 2 ? "8d8478" : "75706c").mixed(colour, 0.25f), rng, 2 * way,
				0.2f);
		}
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
		kit.card(at, 0.032f, 0.06f, 0.016f, i % 3 ? "f7b8cc" : "fbd6e2", "f2a4be", 12,
			yawed(random(0, 6)) * pitched(flies ? random(-1.2, 1.2) : 0.1f));
	}
}
