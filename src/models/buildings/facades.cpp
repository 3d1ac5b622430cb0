/*
 * Covers wall faces with stones, boards or beams and hangs awnings and pennants before them. The
 * stone and board painters divide a Front into whole rows, then walk each row from left to right,
 * with lengths and shades picked by hash from the seed, row and piece. Half-timbering works from
 * the windows' x instead, and the cloth pieces from their own measures.
 */
#include "models/buildings/facades.h"

#include <cmath>

using namespace BuildingModels;

// At least one row, since the result is divided by. A height of 1 with rows of 0.36 gives 2.78, so
// 3 rows of 0.333.
static int rows_of(float height, float row) { return std::max(1, int(std::lround(height / row))); }

void BuildingModels::awning(MeshKit& kit, const Awning& a) {
	const int stripes = std::max(2, int(std::lround(a.width / 0.32f)));
	const float stripe = a.width / float(stripes), edge = a.top - a.drop, front = a.wall + a.depth;
	const float slope = std::hypot(a.depth, a.drop);
	shelter(kit, {a.x, edge, a.wall + a.depth / 2}, {a.width, a.depth});
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < stripes; ++i) {
		const Colour colour = i % 2 ? a.odd : a.even;
		const float x = a.x - a.width / 2 + (float(i) + 0.5f) * stripe;
		// The cloth is the long side of a right triangle: a depth of 0.8 and a drop of 0.6 need a
		// length of 1 and a tilt of 37 degrees.
		kit.box({x, a.top - a.drop / 2, a.wall + a.depth / 2}, {stripe + 0.005f, 0.04f, slope}, colour,
			pitched(std::atan2(a.drop, a.depth)));
		kit.box({x, edge - 0.09f, front + 0.01f}, {stripe + 0.005f, 0.18f, 0.03f}, colour);
		kit.cylinder({x, edge - 0.18f, front - 0.005f}, stripe / 2, stripe / 2, 0.03f, colour, 8, true, TO_FRONT);
	}
	kit.kind = KIND_METAL;
	for (const float side: {-1.f, 1.f}) {
		const float x = a.x + side * (a.width / 2 - 0.05f);
		kit.rod({x, a.top - 0.5f, a.wall + 0.02f}, {x, edge - 0.02f, front - 0.03f}, 0.02f, 0.02f, IRON, 4);
	}
}

void BuildingModels::stone_face(MeshKit& kit, const Front& face, Colour colour, double seed) {
	const int rows = rows_of(face.to.y - face.from.y, 0.36f);
	const float height = (face.to.y - face.from.y) / float(rows);
	kit.kind = KIND_STONE;
	for (int row = 0; row < rows; ++row) {
		float x = face.from.x - (row % 2 ? 0.2f : 0);
		for (int i = 0; x < face.to.x - 0.05f; ++i) {
			const float from = std::max(x, face.from.x);
			float to = std::min(x + 0.45f + 0.4f * float(hash(row + seed, i)), face.to.x);
			// A rest under 0.2 goes to this stone, which also ends the row.
			if (face.to.x - to < 0.2f) to = face.to.x;
			kit.box({(from + to) / 2, face.from.y + (float(row) + 0.5f) * height, face.z + 0.025f},
				{to - from - 0.04f, height - 0.04f, 0.06f}, vary(colour, 2.3 * row + seed, i, 0.09));
			x = to;
		}
	}
}

void BuildingModels::clapboard(MeshKit& kit, const Front& face, Colour colour, double seed, bool weathered) {
	// Rounded down, so boards are no lower than 0.24 unless the whole face is. The small addend
	// keeps a height of exact rows from losing one to rounding.
	const int rows = std::max(1, int((face.to.y - face.from.y) / 0.24f + 0.0001f));
	const float height = (face.to.y - face.from.y) / float(rows);
	kit.kind = KIND_WOOD;
	for (int row = 0; row < rows; ++row) {
		float x = face.from.x;
		for (int i = 0; x < face.to.x - 0.05f; ++i) {
			float to = std::min(x + 1.1f + 1.3f * float(hash(row + seed, i)), face.to.x);
			if (face.to.x - to < 0.4f) to = face.to.x;
			// Below 0.13 the board is lost, below 0.2 it tilts the other way, and above 0.9 it is
			// paler; this counts on weathered walls only.
			const float fate = float(hash(i + 0.7 * seed, row));  // lost, loose, or mended with a new board
			Colour shade = vary(colour, 1.7 * row + seed, i, 0.05);
			mat3 turn = pitched(-0.09f);
			if (weathered) {
				if (fate > 0.9f) shade = colour.lightened(0.12f);
				turn = pitched(fate < 0.2f ? 0.12f : -0.09f) * rolled((fate - 0.5f) * 0.06f);
			}
			if (!weathered || fate > 0.13f)
				kit.box({(x + to) / 2, face.from.y + (float(row) + 0.5f) * height, face.z + 0.02f},
					{to - x - 0.02f, height + 0.02f, 0.04f}, shade, turn);
			x = to;
		}
	}
}

void BuildingModels::half_timber(
	MeshKit& kit, const Front& face, std::span<const float> windows, float window_width, Colour beam) {
	const float left = face.from.x, right = face.to.x, z = face.z + 0.03f;
	const float middle = (left + right) / 2, width = right - left, low = face.from.y, high = face.to.y;
	box(kit, KIND_WOOD, {middle, high, z}, {width + 0.14f, 0.18f, 0.1f}, beam);
	kit.box({middle, low + 0.42f, z}, {width + 0.1f, 0.1f, 0.08f}, beam);

	std::vector<float> posts = {left + 0.08f};
	for (const float x: windows)
		for (const float side: {-1.f, 1.f}) posts.push_back(x + side * (window_width / 2 + 0.2f));
	posts.push_back(right - 0.08f);
	for (const float x: posts) kit.box({x, (low + high) / 2, z}, {0.14f, high - low, 0.09f}, beam);
	// Posts come in pairs that bound a bay: corner and first window, then window to window. This
	// holds only while the windows are listed from left to right.
	for (size_t i = 0; i < posts.size(); i += 2) {  // between the windows
		const float a = posts[i], b = posts[i + 1];
		if (b - a < 0.3f) continue;
		const vec3 top((a + b) / 2, high - 0.1f, face.z + 0.04f);
		for (const float foot: {a + 0.06f, b - 0.06f})
			board(kit, {foot, low + 0.48f, face.z + 0.04f}, top, 0.11f, 0.08f, beam);
	}
}

float BuildingModels::line_thickness(const MeshKit& kit) { return kit.skips(0.024f) ? 0.018f : 0.012f; }

void BuildingModels::bunting(MeshKit& kit, vec3 from, vec3 to, int pennants, int seed) {
	constexpr Colour colours[] = {"e2665b", "f5d46d", "6fa7c8", "f7f1e2", "8fbf6a"};
	kit.kind = KIND_CLOTH;
	const float thick = line_thickness(kit);
	vec3 last = from;
	for (int i = 1; i <= pennants; ++i) {
		const float way = float(i) / float(pennants);
		// The sine is 0 at both ends and 1 half way, where the rope hangs 0.35 low.
		const vec3 next = glm::mix(from, to, way) - vec3(0, 0.35f * std::sin(PI * way), 0);
		kit.rod(last, next, thick, thick, ROPE, 3);
		const vec3 middle = (last + next) * 0.5f, half = 0.13f * glm::normalize(next - last);
		const vec3 tip = middle + vec3(0, -0.3f, 0.02f);
		// The seed may not be below -1, or the first index would be negative.
		const Colour colour = colours[(i + seed) % 5];
		kit.tri(middle - half, middle + half, tip, colour);
		// The same pennant wound the other way, so that it shows from behind.
		kit.tri(middle + half, middle - half, tip, colour.darkened(0.1f));
		last = next;
	}
}
