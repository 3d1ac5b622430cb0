/*
 * Builds an arch of roses from one row of points that runs up the left post, over the bow and down
 * the right post. wedding_arch works these out first, lays the white rods along them and hands
 * them to garland, which dresses each piece between two neighbours. curtain does not get the
 * points: it works the bow out again from the same measures, so a change to the arch has to be
 * made in both. rose and rose_leaf serve the garland and the bunches in the vases alike. Kind and
 * sway stay on the kit between parts, so their order counts.
 */
#include "models/outdoors/wedding_arch.h"

#include "models/sheets.h"

#include <cmath>

using namespace BuildingModels;

// A rose in full bloom that looks there: bowls of petals, each within the last, pale at their rims.
static void rose(MeshKit& kit, vec3 at, vec3 looks, float size, Colour colour) {
	// looks must have length 1, as it becomes the rose's own up. UP cannot help where looks is
	// nearly upright, since their cross product would vanish.
	const vec3 side = glm::normalize(glm::cross(std::abs(looks.y) > 0.9f ? vec3(0, 0, 1) : UP, looks));
	const mat3 turn(side, looks, glm::cross(side, looks));
	struct Bowl {
		float wide, high, foot, dark;
	};
	constexpr Bowl BOWLS[] = {{1, 0.28f, -0.14f, 0}, {0.74f, 0.5f, -0.08f, 0.07f}, {0.46f, 0.62f, 0, 0.16f}};
	kit.kind = KIND_CLOTH;
	for (size_t i = 0; i < std::size(BOWLS); ++i) {
		const Bowl& bowl = BOWLS[i];
		const auto petals = [&](float u, float v) {
			// u goes round, v from the middle to the rim. 2.5 under abs makes five petals per turn
			// that close without a seam, and 1.1 turns them from bowl to bowl.
			const float round = 2 * PI * u, lobe = std::abs(std::sin(2.5f * round + 1.1f * float(i)));
			const float out = size * bowl.wide * std::pow(std::max(v, 0.f), 0.8f) * (1 - 0.2f * v * (1 - lobe));
			const float up = size * (bowl.foot + bowl.high * v * v * (0.82f + 0.18f * lobe));
			const Colour deep = colour.mixed("d8587a", 0.3f).darkened(0.06f + bowl.dark);
			return SheetPoint{at + turn * vec3(out * std::sin(round), up, out * std::cos(round)),
				deep.mixed(colour.lightened(0.25f), 0.25f + 0.75f * std::clamp(v, 0.f, 1.f))};
		};
		sheet(kit, {std::max(10, kit.steps(20, size)), 3}, petals, 0.08f);
	}
}

// It grows from there to there, and faces that way.
static void rose_leaf(MeshKit& kit, vec3 at, vec3 way, vec3 faces, float size, Colour colour) {
	// way becomes the length of the leaf, and up comes as near to faces as it can at a right angle
	// to it. The two must not be parallel, or side has no direction.
	const vec3 side = glm::normalize(glm::cross(faces, way)), up = glm::normalize(glm::cross(way, side));
	kit.kind = KIND_PICKED;
	kit.card(
		at, 0.48f * size, size, 0.12f * size, colour, colour.darkened(0.06f), 6, mat3(side, up, glm::normalize(way)));
}

constexpr Colour ROSES[] = {"fff4ec", "f9c8d2", "fdeedd", "f2a0b4", "fbe2c4"};
static Colour rose_green(double own) { return vary("54803f", own, 361, 0.2); }

// Roses climb a bent rod: leaves all around it, blooms where one sees them, and buds between.
static void garland(MeshKit& kit, std::span<const vec3> way, float thick, double seed) {
	constexpr int LEAVES = 46, BLOOMS_EACH = 3;
	constexpr float DEEP = 1.5f;  // two rods lie behind each other
	for (size_t i = 1; i < way.size(); ++i) {
		const vec3 along = way[i] - way[i - 1], side = glm::normalize(glm::cross(along, vec3(0, 0, 1)));
		// what keeps the draws for each purpose apart. which reaches 45, and 45 * 0.013 = 0.585
		// stays below the next i.
		const auto chance = [&](int which, double what) { return float(hash(double(i) + 0.013 * which, seed + what)); };
		const auto from_rod = [&](float turn) { return std::cos(turn) * vec3(0, 0, DEEP) + std::sin(turn) * side; };
		kit.kind = KIND_WOOD;
		kit.rod(way[i - 1], way[i], 0.02f, 0.02f, "6f5a3c", 5);
		for (int k = 0; k < LEAVES; ++k) {
			// Three leaves of four keep within 2.1 radians of the front, the fourth falls anywhere
			// around.
			const vec3 out = from_rod(k % 4 ? 2.1f * (2 * chance(k, 1) - 1) : 2 * PI * chance(k, 1));
			const vec3 grows = glm::normalize(along * (chance(k, 2) - 0.5f) * 5.f + 0.5f * out - 0.5f * UP);
			const vec3 root = way[i - 1] + chance(k, 3) * along,
					   at = root + thick * (0.3f + 0.7f * std::sqrt(chance(k, 4))) * out;
			const Colour green = rose_green(double(i) + 0.1 * k);
			rose_leaf(
				kit, at, grows, 0.6f * out + vec3(0, 0.3f, k % 4 ? 0.9f : -0.6f), 0.08f + 0.035f * chance(k, 5), green);
			if (std::abs(out.z) < 0.5f)
				kit.rod(root, at, 0.007f, 0.005f, green, 4);  // beside the bow one sees between them
		}
		for (int k = 0; k < BLOOMS_EACH; ++k) {
			const vec3 out = from_rod(2.2f * (2 * chance(k, 6) - 1));
			const float size = 0.075f + 0.055f * chance(k, 7);
			// One bloom in each third of the piece, at 1.08 of thick, just outside the leaves,
			// which end at 1.
			const vec3 at = way[i - 1] + (float(k) + chance(k, 8)) / BLOOMS_EACH * along + 1.08f * thick * out;
			rose(kit, at, glm::normalize(out + vec3(0, 0.15f, 0.5f)), size, ROSES[(2 * i + size_t(k)) % 5]);
		}
		for (int k = 0; k < 2; ++k) {
			const vec3 root = way[i - 1] + chance(k, 9) * along;
			const vec3 bud = root + 1.2f * thick * from_rod(2.6f * (2 * chance(k, 10) - 1));
			kit.kind = KIND_PICKED;
			kit.rod(root, bud, 0.008f, 0.006f, "54803f", 4);
			kit.kind = KIND_CLOTH;
			kit.sphere(bud, {0.026f, 0.034f, 0.026f}, ROSES[size_t(k) * 2 + 1], 8, 5);
		}
	}
}

// As many as a vase holds.
static void rose_bunch(MeshKit& kit, vec3 middle, float radius, double seed) {
	const auto away = [&](int i, int all, float low) {  // evenly over the upper part of a ball
		// Equal steps in height cover equal areas of a ball, and 2.4 radians, close to the golden
		// angle, keeps neighbours apart. The half step keeps up below 1, so the root stays real.
		const float up = glm::mix(low, 1.f, (float(i) + 0.5f) / float(all)), flat = std::sqrt(1 - up * up);
		const float turn = 2.4f * float(i) + float(seed);
		return vec3(flat * std::cos(turn), up, flat * std::sin(turn));
	};
	kit.kind = KIND_PICKED;
	kit.sphere(middle, 0.8f * radius, "3d6230", 12, 8);
	for (int i = 0; i < 70; ++i) {
		const vec3 out = away(i, 70, -0.6f);
		const vec3 grows =
			glm::normalize(vec3(-out.z, -0.6f, out.x) * float(hash(i, seed) - 0.5) * 2.f - 0.6f * UP + 0.5f * out);
		rose_leaf(kit, middle + 0.95f * radius * out, grows, out, 0.075f, rose_green(seed + i));
	}
	for (int i = 0; i < 13; ++i) {
		const vec3 out = away(i, 13, -0.1f);
		rose(kit, middle + 1.02f * radius * out, out, 0.075f + 0.03f * float(hash(i, seed + 1)), ROSES[size_t(i) % 5]);
	}
}

// Thin white cloth that hangs from the bow, is tied to the post at its side, and falls to the ground.
static void curtain(MeshKit& kit, float side, Colour white) {
	constexpr int COLUMNS = 24, ROWS = 14;
	constexpr float TIED = 0.58f;  // of the way down
	const auto at = [&](float across, float down) {
		// The height of the bow at that x, with 1.64 for 1.28 * 1.28: 2.60 at the inner edge and
		// 2.14 at the outer one.
		const float bow = 0.5f + 0.66f * across, high = 1.75f + 0.92f * std::sqrt(std::max(0.f, 1 - bow * bow / 1.64f));
		// 0 where it is tied, 1 at the top and on the ground. So the cloth is 0.66 wide above,
		// 0.12 at the knot and 0.38 below.
		const float loose = std::pow(std::abs(down - TIED) / (down < TIED ? TIED : 1 - TIED), 1.4f);
		const float x = 0.93f + 0.12f * across;
		const float wide = down < TIED ? glm::mix(x, bow, loose) : x - 0.26f * loose * (1 - across);
		const float fold = std::sin(2 * PI * (4 * across + 0.15f * down)) * (0.022f + 0.03f * loose);
		return vec3(side * wide, glm::mix(high, 0.04f, down), -0.05f + fold);
	};
	const auto normal = [&](float across, float down) {
		constexpr float STEP = 0.01f;
		const vec3 along = at(across + STEP, down) - at(across - STEP, down);
		const vec3 n = glm::normalize(glm::cross(along, at(across, down + STEP) - at(across, down - STEP)));
		// Mirroring for the other side flips the cross product; this keeps the normal towards the
		// front.
		return n.z < 0 ? -n : n;
	};
	const auto shade = [&](float across, float down) {  // light comes through where it is thin
		// The same wave as fold in at, so the shade stays in the valleys; change both together.
		const float deep = 0.5f - 0.5f * std::sin(2 * PI * (4 * across + 0.15f * down));
		return white.mixed("d9cfe0", 0.45f * deep);
	};
	for (int row = 0; row < ROWS; ++row)
		for (int column = 0; column < COLUMNS; ++column) {
			const float u = float(column) / COLUMNS, v = float(row) / ROWS, next = u + 1.f / COLUMNS,
						below = v + 1.f / ROWS;
			const vec3 a = at(u, v), b = at(next, v), c = at(next, below), d = at(u, below);
			const vec3 na = normal(u, v), nb = normal(next, v), nc = normal(next, below), nd = normal(u, below);
			const Colour colour = shade(u + 0.5f / COLUMNS, v);
			kit.tri_smooth(a, b, c, na, nb, nc, colour);
			kit.tri_smooth(a, c, d, na, nc, nd, colour);
			kit.tri_smooth(c, b, a, -nc, -nb, -na, colour);
			kit.tri_smooth(d, c, a, -nd, -nc, -na, colour);
		}
	const vec3 knot(side * 0.99f, glm::mix(2.3f, 0.04f, TIED), 0.02f);  // a bow of ribbon
	kit.torus(knot - vec3(0, 0, 0.06f), 0.085f, 0.022f, "f2a9bb", 14, 6);
	for (const float half: {-1.f, 1.f}) {
		kit.sphere(
			knot + vec3(0.07f * half, 0.02f, 0.03f), {0.065f, 0.042f, 0.02f}, "f7bccb", 10, 6, rolled(0.35f * half));
		kit.sphere(knot + vec3(0.04f * half, -0.1f, 0.03f), {0.02f, 0.09f, 0.01f}, "f2a9bb", 8, 6, rolled(0.3f * half));
	}
}

void BuildingModels::wedding_arch(MeshKit& kit, const ModelParams&) {
	constexpr float HALF = 1.28f, HIGH = 1.75f;
	const Colour white = "f6efe2";
	std::vector<vec3> way;
	for (int i = 0; i < 5; ++i) way.push_back({-HALF, 0.1f + HIGH * float(i) / 5, 0});
	for (int i = 0; i <= 12; ++i) {
		const float a = PI * float(i) / 12;
		way.push_back({-HALF * std::cos(a), HIGH + 0.92f * std::sin(a), 0});
	}
	// Downwards, so that the points stay one unbroken row of 23.
	for (int i = 4; i >= 0; --i) way.push_back({HALF, 0.1f + HIGH * float(i) / 5, 0});
	kit.kind = KIND_WOOD;
	for (const float z: {-0.14f, 0.14f})
		for (size_t i = 1; i < way.size(); ++i)
			kit.rod(way[i - 1] + vec3(0, 0, z), way[i] + vec3(0, 0, z), 0.035f, 0.035f, white, 6);
	garland(kit, way, 0.19f, 341);
	kit.kind = KIND_CLOTH;
	kit.sway = 0.12f;
	for (const float side: {-1.f, 1.f}) curtain(kit, side, white);
	kit.sway = 0;
	for (const float side: {-1.f, 1.f}) {
		const vec3 foot(side * 1.75f, 0, 0.95f);
		kit.kind = KIND_GLAZE;
		kit.cylinder(foot, 0.13f, 0.2f, 0.42f, "f7f2e8", 12);
		// The bunch's ball reaches down to 0.36, below the vase's rim at 0.42; side gives the two
		// vases different seeds.
		rose_bunch(kit, foot + vec3(0, 0.56f, 0), 0.25f, 350 + side);
	}
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 130; ++i) {
		const auto at = [&](double seed) { return float(hash(i, seed)); };
		// Two draws added gather the petals around the middle; unequal heights keep overlapping
		// ones from lying in one plane.
		const vec3 place((at(351) + at(352) - 1) * 1.15f, 0.012f + 0.01f * at(356), 0.1f + 3.5f * at(353));
		constexpr Colour PETALS[] = {"f7b4c4", "fff1ee", "f9cdd6"};
		kit.disc(place, 0.04f + 0.025f * at(354), PETALS[i % 3], 6,
			yawed(6 * at(355)) * mat3(1.5f, 0, 0, 0, 1, 0, 0, 0, 0.8f));
	}
}
