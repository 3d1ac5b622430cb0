/*
 * Builds the two walls at the left and right of a house and what hangs on them. side_walls turns
 * the kit so that one wall faces +z, packs its measures into a Face and hands that to dress, then
 * does the same for the other. dress chooses by the wall's flags and by hashes of its seed, and
 * calls the helpers, which draw into whatever frame is pushed on the kit; so a push_at needs its
 * pop before the next wall. The helpers also set kit.kind, which holds for the kit's own shapes
 * that follow.
 */
#include "models/buildings/side_walls.h"

#include "models/buildings/openings.h"

#include <cmath>

using namespace BuildingModels;

// Here x runs along the wall from -half to half, and +z leads away from it.
namespace {
// side_walls fills it by position, so a new or moved field has to be matched there; two swapped
// floats would still compile.
struct Face {
	float half, eaves, rise, storey;
	Colour beam;
	bool stone, timber;
	double seed;
	float toward_street;  // 1 where the front corner lies at +x, -1 where at -x
	std::optional<Colour> stones;
	std::optional<SideWalls::Trim> trim;

	float window() const { return toward_street * 0.48f * half; }  // x of its middle

	bool two_storeys() const { return eaves > storey + 1; }
};
}

static void timber(MeshKit& kit, const Face& wall) {
	const float foot = wall.stone ? wall.storey : 0.35f, span = wall.eaves - foot, inner = wall.half - 0.07f;
	kit.kind = KIND_WOOD;
	for (const float x: {-inner, 0.f, inner})
		kit.box({x, foot + span / 2, 0.03f}, {0.14f, span, 0.09f}, vary(wall.beam, double(x), wall.seed, 0.08));
	kit.box({0, wall.eaves - 0.09f, 0.04f}, {2 * wall.half, 0.16f, 0.11f}, wall.beam);
	kit.box({0, foot + 0.06f, 0.04f}, {2 * wall.half, 0.13f, 0.1f}, wall.beam.darkened(0.06f));
	// On stone, the beam at foot already lies where the storeys meet, so this one would double it.
	if (wall.two_storeys() && !wall.stone)
		kit.box({0, wall.storey, 0.05f}, {2 * wall.half, 0.16f, 0.12f}, wall.beam.darkened(0.03f));
	const float low = wall.two_storeys() ? wall.storey : foot, sill = (low + wall.eaves) / 2 - 0.5f;
	// Studs at 0.76 begin at 0.70, just where the shutters end. One within 0.2 of the middle or of
	// an end post is left out: with half 1.9 the window is at 0.91, and both 0.15 and 1.67 are
	// dropped, as the outer limit is 1.63.
	for (const float side: {-1.f, 1.f})  // what holds the window
		if (const float x = wall.window() + 0.76f * side; std::abs(x) < inner - 0.2f && std::abs(x) > 0.2f)
			kit.box(
				{x, (low + wall.eaves) / 2, 0.025f}, {0.12f, wall.eaves - low, 0.07f}, vary(wall.beam, 3, double(x)));
	for (const float x: {-0.66f, -0.33f, 0.33f, 0.66f})
		kit.box({x * inner, (low + sill) / 2, 0.02f}, {0.1f, sill - low, 0.06f}, vary(wall.beam, double(x), 7));
	kit.box({0, sill, 0.02f}, {2 * inner, 0.11f, 0.07f}, wall.beam.lightened(0.03f));
	for (const float side: {-1.f, 1.f})
		board(kit, {side * inner, low + 0.1f, 0.03f}, {side * 0.55f * inner, wall.eaves - 0.15f, 0.03f}, 0.11f, 0.07f,
			wall.beam);
	if (wall.rise < 0.8f) return;
	kit.box({0, wall.eaves + 0.45f * wall.rise, 0.02f}, {0.13f, 0.9f * wall.rise, 0.08f}, wall.beam);
	for (const float side: {-1.f, 1.f})  // they carry the rafters; a beam across would make a cross of it
		board(kit, {side * 0.05f, wall.eaves + 0.05f, 0.025f},
			{side * 0.5f * wall.half, wall.eaves + 0.4f * wall.rise, 0.025f}, 0.11f, 0.07f, wall.beam);
}

static void shuttered_window(MeshKit& kit, vec3 at, Colour shutters, double seed) {
	constexpr float w = 0.62f, h = 0.78f;
	window(kit, at, w, h, {.cols = 2, .rows = 2});
	kit.kind = KIND_WOOD;
	for (const float side: {-1.f, 1.f})
		kit.box(at + vec3(side * (w / 2 + 0.24f), 0, 0.05f), {0.3f, h + 0.08f, 0.06f},
			vary(shutters, seed, double(side)), yawed(-side * 0.12f));
	kit.box(at + vec3(0, -h / 2 - 0.09f, 0.1f), {w + 0.3f, 0.07f, 0.22f}, shutters.darkened(0.2f));
}

// Laid as they came from the field: the largest at the foot and, well hewn, at the corners.
static void field_stones(MeshKit& kit, const Face& wall, Colour colour) {
	if (kit.skips(0.06f)) return;
	constexpr float GAP = 0.035f;
	const float top = wall.stone ? wall.storey - 0.06f : wall.eaves + wall.rise;
	kit.kind = KIND_STONE;
	float low = 0;
	for (int row = 0; row < 20; ++row) {
		const float high = std::min(low + (row ? 0.26f + 0.17f * float(hash(row, wall.seed)) : 0.5f), top);
		if (high - low < 0.1f) return;
		float half = wall.half;
		// The higher the row's top in the gable, the narrower the row: with half 2 and the top
		// halfway up the rise, 0.5 to the power 0.74 is 0.6, so 2.34 * 0.4 - 0.1 leaves about
		// 0.84. Measured at the upper edge, where the curve leaves the least room.
		if (high > wall.eaves)  // below the curve of the roof
			half = (wall.half + 0.34f) * (1 - std::pow((high - wall.eaves) / std::max(wall.rise, 0.1f), 0.74f)) - 0.1f;
		if (!(half > 0.2f)) return;
		float from = -half;
		for (int i = 0; from < half - 0.01f; ++i) {
			const auto own = float(hash(row + wall.seed, i));
			const bool first = i == 0, hewn = high <= wall.eaves;
			// Odd rows begin with a long corner stone and end with a short one, even rows the
			// other way round, so the joints at the corners do not line up.
			float to = from + (first && hewn ? (row % 2 ? 0.62f : 0.4f) : 0.34f + 0.5f * own);
			const float last = hewn ? half - (row % 2 ? 0.4f : 0.62f) : half;
			// last leaves room for the far corner stone. With half 2, row 0 has it at 1.38: a
			// stone ending at 1.2 is stretched to it, one that overshoots is cut back, and the
			// next fills what remains up to half, which ends the loop.
			if (from < last - 0.01f && last - to < 0.24f) to = last;
			if (from >= last - 0.01f) to = half;
			const bool corner = hewn && (first || to >= half - 0.01f);
			const Colour stone =
				corner ? vary(colour.lightened(0.16f), row, own, 0.06)
					   : vary(colour, 2.3 * row, own, 0.13).mixed(i % 3 ? "a48c6a" : "77808c", 0.3f * own);
			kit.box({(from + to) / 2, (low + high) / 2, 0.025f},
				{to - from - GAP, high - low - GAP, corner ? 0.12f : 0.07f + 0.04f * own}, stone);
			from = to;
		}
		low = high;
	}
}

// What the front wears goes on around the corner.
static void trimmings(MeshKit& kit, const Face& wall, const SideWalls::Trim& trim) {
	const float width = 2 * wall.half;
	if (trim.quoins) {
		kit.kind = KIND_PLASTER;
		for (float y = 0.7f; y < wall.eaves - 0.4f; y += 0.4f)
			kit.box({0, y, 0.012f}, {width - 0.7f, 0.03f, 0.02f}, trim.joints);
	}
	kit.kind = trim.quoins ? KIND_STONE : KIND_WOOD;
	kit.box({0, trim.band, 0.04f}, {width + 0.08f, 0.13f, 0.1f}, trim.colour);
	kit.box({0, wall.eaves - 0.21f, 0.045f}, {width + 0.1f, 0.23f, 0.12f}, trim.colour);
	for (const float side: {-1.f, 1.f}) {
		if (!trim.quoins) {
			kit.box({side * (wall.half - 0.05f), wall.eaves / 2, 0.04f}, {0.14f, wall.eaves - 0.3f, 0.08f},
				trim.colour.lightened(0.1f));
			continue;
		}
		// Long and short are swapped against the blocks on the mayor's front, which lie at the
		// same heights. The count is fixed, so the topmost reaches 4.83 whatever the eaves are.
		for (int i = 0; i < 9; ++i) {
			const float w = i % 2 ? 0.34f : 0.48f;
			kit.box(
				{side * (wall.half - w / 2 + 0.02f), 0.62f + 0.5f * float(i), 0.04f}, {w, 0.42f, 0.08f}, trim.colour);
		}
	}
}

// Grown up from one root at the corner, and spread below the eaves.
static void ivy(MeshKit& kit, float root, float toward, float height, double seed) {
	std::vector<vec3> tufts;
	for (int i = 0; i < 6; ++i) {
		// off is scaled by up below, so the lowest tuft stays at the root while the upper ones
		// stray. With eaves of 5 they climb from 0.3 to 4.55.
		const float up = float(i) / 5, off = float(hash(i, seed) - 0.5) * 0.5f;
		tufts.push_back({root + toward * (0.15f + 0.9f * up * up + off * up), 0.3f + up * (height - 0.75f), 0.13f});
	}
	creepers(kit, tufts);
}

static void firewood(MeshKit& kit, float middle, double seed) {
	constexpr float r = 0.085f;
	for (const float side: {-0.72f, 0.72f})
		box(kit, KIND_WOOD, {middle + side, 0.42f, 0.19f}, {0.06f, 0.84f, 0.3f}, TIMBER);
	// Fills the space behind the logs: they start at 0.26, inside its face at 0.3, so just their
	// ends stand out.
	box(kit, KIND_WOOD, {middle, 0.29f, 0.15f}, {1.3f, 0.56f, 0.3f}, "4a3527");
	for (int row = 0; row < 4; ++row)
		for (int i = 0; i < 7 - row % 2; ++i) {
			const vec3 at(middle + (float(i) - 3 + 0.5f * float(row % 2)) * 2.2f * r, 0.1f + 1.85f * r * float(row), 0);
			const float out = 0.3f + 0.07f * float(hash(i, row + seed));
			kit.cylinder(
				at + vec3(0, 0, 0.26f), r, r, out - 0.26f, vary("7d5a3e", i + 7 * row, seed, 0.16), 5, false, TO_FRONT);
			kit.disc(at + vec3(0, 0, out + 0.004f), 0.84f * r, vary("d3ac76", i, row + seed, 0.12), 6, TO_FRONT);
		}
	const mat3 sloping = pitched(0.16f);  // keeps the rain off
	box(kit, KIND_SNOWCAP, {middle, 0.93f, 0.2f}, {1.7f, 0.05f, 0.42f}, "6b6660", sloping);
}

// It hangs along the wall on two hooks.
static void ladder(MeshKit& kit, float middle, float height) {
	kit.kind = KIND_WOOD;
	for (const float y: {0.f, 0.34f}) kit.box({middle, height + y, 0.12f}, {2.1f, 0.06f, 0.06f}, PLANK_LIGHT);
	for (const float side: {-0.6f, 0.6f})
		kit.box({middle + side, height - 0.03f, 0.08f}, {0.05f, 0.05f, 0.18f}, TIMBER_DARK);
	for (int i = 0; i < 7; ++i)
		kit.box({middle - 0.9f + 0.3f * float(i), height + 0.17f, 0.12f}, {0.045f, 0.34f, 0.045f}, PLANK);
}

static void rain_barrel(MeshKit& kit, float x, float eaves) {
	kit.kind = KIND_METAL;
	kit.rod({x, eaves - 0.05f, 0.04f}, {x, 0.72f, 0.04f}, 0.05f, 0.05f, "6f7d78", 6);
	kit.rod({x, 0.74f, 0.04f}, {x, 0.62f, 0.2f}, 0.05f, 0.05f, "6f7d78", 6);
	kit.kind = KIND_WOOD;
	kit.cylinder({x, 0, 0.2f}, 0.17f, 0.19f, 0.58f, PLANK, 8, false);
	kit.kind = KIND_GLASS;
	kit.disc({x, 0.54f, 0.2f}, 0.18f, "46677a", 8);
}

static void dress(MeshKit& kit, const Face& wall) {
	const float street = wall.toward_street, half = wall.half;
	constexpr Colour shutters[] = {"5f7f74", "8a5a48", "56708a", "7d7a4e"};
	if (wall.timber) timber(kit, wall);
	if (wall.trim) trimmings(kit, wall, *wall.trim);
	const float lower = wall.stone ? -0.04f : 0;  // above stone the upper storey stands out
	const float thick = wall.stones ? 0.05f : 0;
	if (wall.stones) {
		kit.push_at({0, 0, lower});
		field_stones(kit, wall, *wall.stones);
		kit.pop();
	}
	const Colour painted = shutters[int(hash(wall.seed, 4) * 4) % 4];
	const float upper = wall.two_storeys() ? (wall.storey + wall.eaves) / 2 : 1.6f;
	// Stones over the whole height push the window out by their thickness; above a stone storey it
	// sits on the upper wall itself.
	shuttered_window(kit, {wall.window(), upper, wall.stone ? 0 : thick}, painted, wall.seed);
	const bool green = !wall.stones || wall.stone;
	if (green) ivy(kit, -street * (half - 0.25f), 0.4f * street, wall.eaves, wall.seed);
	if (green && half > 1.9f) shuttered_window(kit, {-0.34f * street * half, upper, 0}, painted, wall.seed + 2);
	// What belongs to the ground moves back by 0.04 below a jutting storey, and out by 0.05 where
	// there are stones.
	kit.push_at({0, 0, lower + thick});
	if (wall.two_storeys()) shuttered_window(kit, {wall.window(), 1.62f, 0}, painted, wall.seed + 1);
	if (hash(wall.seed, 9) < 0.5) firewood(kit, street * 0.42f * half, wall.seed);
	else ladder(kit, street * 0.1f * half, 0.55f);
	rain_barrel(kit, street * (half - 0.22f), wall.eaves);
	kit.pop();
}

void BuildingModels::side_walls(MeshKit& kit, const SideWalls& walls) {
	const float half = (walls.front - walls.back) / 2, middle = (walls.front + walls.back) / 2;
	for (const float side: {-1.f, 1.f}) {
		// A quarter turn makes local +z point away from the house. On the side at +x, local +x
		// then leads to the back, so the front corner lies at -side. Adding side to the seed makes
		// the two walls differ: 80 gives 79 and 81.
		kit.push_at({walls.x + side * walls.half, 0, middle}, side * PI / 2);
		dress(kit, {half, walls.eaves, walls.rise, walls.storey, walls.beam, walls.stone, walls.timber,
					   walls.seed + double(side), -side, walls.stones, walls.trim});
		kit.pop();
	}
}
