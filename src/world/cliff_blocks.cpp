// What makes bare stone a place: the blocks that stand before the walls of a cliff, those that have come down on a way, and
// what lives in the pools that the tide leaves.
#include "engine/mesh_kit.h"
#include "world/cliffs.h"
#include "world/models/rocks.h"

#include <cmath>

namespace {
// A loop by the way along it, in tiles.
class Path {
public:
	// Notes where each side begins, the one from the last corner back to the first included. The
	// loop is kept by reference and has to outlive the path.
	explicit Path(const Contour::Loop& corners) : loop(corners) {
		for (size_t i = 0; i < loop.size(); ++i) {
			begins.push_back(length);
			length += glm::distance(loop[i], loop[(i + 1) % loop.size()]);
		}
	}
	// Takes a way of 0 or more and goes round again past the end. On a square with sides of 1, way
	// 2.5 finds begins[2] = 2 and lands in the middle of the third side. The 1e-6 keeps two equal
	// corners from dividing by zero.
	vec2 at(float way) const {
		way = std::fmod(way, length);
		const size_t i = size_t(std::upper_bound(begins.begin(), begins.end(), way) - begins.begin()) - 1;
		const vec2 from = loop[i], to = loop[(i + 1) % loop.size()];
		return glm::mix(from, to, std::min((way - begins[i]) / std::max(glm::distance(from, to), 1e-6f), 1.f));
	}
	float length = 0;

private:
	const Contour::Loop& loop;
	std::vector<float> begins;
};
}

// Before the bare wall stands what frost has split off it: blocks of all widths, some in two courses.
void Cliffs::blocks(MeshKit& kit, int step, const Contour::Loop& loop) const {
	const Path path(loop);
	// Goes along the loop block by block. A rest of less than 0.2 stays open, too narrow for
	// another block.
	for (float from = 0; from < path.length - 0.2f;) {
		const vec2 start = path.at(from);
		// Seeded by the place where the block starts, so the same loop gets the same blocks
		// whenever it is built.
		Rng chance(uint64_t(65535 * chance_of(start, 31)) * 65536 + uint64_t(65535 * chance_of(start, 32)));
		float wide = std::min(float(chance.real(0.7, step ? 1.5 : 1.8)), path.length - from);
		if (room(start) < 0.5f) wide *= 0.62f;
		// Where the line bends, narrow ones follow it.
		vec2 end = path.at(from + wide), middle = path.at(from + wide / 2);
		// Compares the middle of the line with the middle of the straight chord. A block 1 wide
		// with a square corner at its middle is 0.35 off, so it shrinks to 0.75 and is measured
		// anew, until it fits or is no wider than 0.5.
		while (wide > 0.5f && glm::distance(middle, (start + end) / 2.f) > 0.14f)
			wide *= 0.75f, end = path.at(from + wide), middle = path.at(from + wide / 2);
		// Moved on before the test for slides, or a block left out there would be tried again
		// forever.
		from += wide;
		if (std::any_of(slides.begin(), slides.end(), [&](vec2 one) { return glm::distance(one, middle) < 1.15f; }))
			continue;
		// A quarter turn from the way along, so it is the loop's direction that makes this point
		// away from the wall.
		const vec2 along = glm::normalize(end - start), out(-along.y, along.x);
		// The foot stands on the step below, measured a little before the wall and sunk by 0.1, or
		// just under the ground at the lowest step.
		const float low = step ? top(step - 1, middle + 0.3f * out) - 0.1f : -0.05f;
		const float high = top(step, middle) + float(chance.real(0.03, 0.2)), yaw = std::atan2(out.x, out.y);
		const float shade = float(chance.real(0, 0.16)), half = 0.54f * wide;
		const Colour face = make.beds[size_t(chance.whole(0, int64_t(make.beds.size()) - 1))].darkened(shade);
		const auto put = [&](vec2 at, float foot, float head, float width, float deep) {
			PropModels::wall_block(kit, {at.x, foot, at.y}, {width, head - foot, deep}, face, make.top, chance, yaw);
		};
		// Walls up to 0.75 high are one block, higher ones are split in about half of the cases.
		const bool two = high - low > 0.75f && chance.chance(0.5);
		if (!two) {
			put(middle + 0.1f * out, low, high, half, 0.55f);
			continue;
		}
		// The joint is at 0.4 to 0.62 of the height. The upper block starts 0.05 below it, so no
		// slit opens, and stands 0.16 farther back.
		const float bed = low + (high - low) * float(chance.real(0.4, 0.62)), aside = float(chance.real(-0.12, 0.12));
		put(middle + 0.14f * out, low, bed, half, 0.5f);
		put(middle - 0.02f * out + aside * along, bed - 0.05f, high, 0.92f * half, 0.5f);
	}
}

// Boulders as they came to rest, and before them what says that nobody gets through.
void Cliffs::slide(MeshKit& kit) const {
	// Needs at least one slide. The heap is stretched along z, so the slides are taken to lie in a
	// row that way.
	const vec2 middle = (slides.front() + slides.back()) / 2.f;
	const float half = glm::distance(slides.front(), slides.back()) / 2 + 0.7f;
	Rng chance(29);
	kit.kind = KIND_STONE;
	for (int i = 0; i < 26; ++i) {
		const float off = float(chance.real(-1.15, 1.15)), along = float(chance.real(-1, 1)) * half;
		// The heap is 1 on its middle line and about 0.2 at the rim, 1.15 away. There the stones
		// are half as big as in the middle and lie lower.
		const float heap = 1 - 0.7f * std::abs(off),
					size = (0.24f + 0.32f * float(chance.real())) * (0.4f + 0.65f * heap);
		const float yaw = float(chance.real(0, 6.28)), under = top(0, middle + vec2(off, along));
		// Sunk by 0.3 of the size, so that no stone seems to float. Ground below 0 counts as 0.
		const float rest = std::max(under, 0.f) * heap - 0.3f * size;
		PropModels::hewn_stone(kit, {middle.x + off, rest, middle.y + along}, {size, 0.95f * size, 0.85f * size},
			make.beds[size_t(i) % make.beds.size()].darkened(0.04f * float(i % 4)), chance, yaw, 0.12f);
	}
	constexpr Colour WOOD = "9b7a52";
	// The barrier stands before the heap on the side of smaller x, clear of most boulders.
	const vec2 foot = middle - vec2(1.12f, 0);
	kit.kind = KIND_WOOD;
	// What follows is told in the barrier's own frame, until pop() gives back the one before.
	kit.push_at({foot.x, 0, foot.y}, PI / 2 - 0.85f);
	for (const float side: {-1.f, 1.f}) {
		kit.rod({0.78f * side, -0.1f, 0}, {0.8f * side, 0.86f, 0.05f * side}, 0.07f, 0.06f, WOOD.darkened(0.15f), 6);
		// The two boards cross. Their middles are 0.05 apart in depth, just their thickness, so
		// they touch but don't run through each other.
		kit.box({0, 0.5f, 0.08f + 0.025f * side}, {1.78f, 0.17f, 0.05f}, WOOD.lightened(0.1f + 0.06f * side),
			rolled(0.24f * side));
	}
	kit.pop();
}

// Wet stone, then sand, then water that one can't see the ground of.
static Colour pool_colour(float deep) {
	// The ranges follow each other, and smoothstep holds still outside them. At 0.04 the stone is
	// half way to sand and no water tint has begun, from 0.45 on it is the last colour alone.
	const Colour sand = Colour("5f5b49").mixed("98967c", glm::smoothstep(0.f, 0.08f, deep));
	return sand.mixed("7a9488", glm::smoothstep(0.07f, 0.2f, deep)).mixed("54727a", glm::smoothstep(0.2f, 0.45f, deep));
}

static void star(MeshKit& kit, vec3 at, float size, Colour colour) {
	for (int i = 0; i < 5; ++i) {
		// Turned by its place, so that stars beside each other don't look alike.
		const float way = 2 * PI * float(i) / 5 + at.x;
		kit.rod(at, at + size * vec3(std::cos(way), -0.05f, std::sin(way)), 0.24f * size, 0.08f * size, colour, 4);
	}
}

void Cliffs::tide_pool(MeshKit& kit, int step, const Lay& lay) const {
	constexpr float FINE_ENOUGH = 0.125f;
	const auto level = [&](vec2 at) { return top(step, at) - 0.07f; };
	kit.kind = KIND_GLAZE;
	// What lay() adds starts here, and only those corners are coloured below.
	const size_t first = kit.corners.size();
	lay(over(FINE_ENOUGH, [&](vec2 at) { return pool(step, at); }), {}, level);
	std::vector<vec2> shallows;
	for (size_t i = first; i < kit.corners.size(); ++i) {
		const vec2 at(kit.corners[i].position.x, kit.corners[i].position.z);
		const float deep = pool(step, at);
		kit.corners[i].colour = pool_colour(deep);
		// One corner in three is enough to choose from, and a place deeper than 0.16 gets nothing.
		if (i % 3 == 0 && deep < 0.16f) shallows.push_back(at);
	}
	// Every ninth of these places gets a draw: below 0.7 a pebble, below 0.8 a star in one of two
	// colours, below 0.9 a dark lump, and above that nothing.
	for (size_t i = 0; i < shallows.size(); i += 9) {
		const vec2 at = shallows[i];
		Rng chance(uint64_t(65535 * chance_of(at, 71)) + 5);
		const vec3 spot(at.x, level(at) + 0.01f, at.y);
		const double kind = chance.real();
		const float size = float(chance.real(0.6, 1.2));
		kit.kind = kind < 0.7 ? KIND_STONE : KIND_PLAIN;
		if (kind < 0.7)
			kit.blob(spot, vec3(0.09f, 0.05f, 0.07f) * size, make.beds[size_t(i) % make.beds.size()].darkened(0.15f),
				0.2f, 6, 3);
		else if (kind < 0.8) star(kit, spot + vec3(0, 0.02f, 0), 0.13f * size, kind < 0.75 ? "d9774a" : "c25a6b");
		else if (kind < 0.9) kit.blob(spot, vec3(0.065f, 0.05f, 0.065f) * size, "3b2f45", 0.1f, 7, 4);
	}
	// Set back, since the last thing drawn may have left another kind.
	kit.kind = KIND_STONE;
}
