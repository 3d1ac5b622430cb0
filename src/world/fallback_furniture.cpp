// Rough furniture and fixtures: enough to tell a bed from a table.
#include "world/fallback_models.h"

#include <cmath>

namespace {
constexpr Colour WOOD = "a07a52";

// Each fills about w by d tiles, seen from +z.
using Shape = void (*)(MeshKit& kit, float w, float d);

// The height is that of the legs alone; whoever calls this lays the seat or top over their upper
// ends. The kind must be set before, as this sets none.
void legs(MeshKit& kit, float w, float d, float height) {
	for (const float x: {-0.42f, 0.42f})
		for (const float z: {-0.4f, 0.4f})
			kit.box({x * w, height / 2, z * d}, {0.09f, height, 0.09f}, WOOD.darkened(0.2f));
}

void table(MeshKit& kit, float w, float d) {
	kit.kind = KIND_WOOD;
	legs(kit, w, d, 0.66f);
	// The top reaches from 0.66, where the legs end, to 0.74.
	kit.box({0, 0.7f, 0}, {w, 0.08f, d}, WOOD.lightened(0.08f));
}

void counter(MeshKit& kit, float w, float d) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.42f, 0}, {w, 0.84f, d * 0.8f}, WOOD);
	kit.box({0, 0.88f, 0}, {w + 0.08f, 0.08f, d * 0.8f + 0.1f}, WOOD.lightened(0.15f));
	// The panels start half a tile from the left end and go on in steps of 0.8, so a wider counter
	// gets more of them, not broader ones. For w = 3 they stand at -1, -0.2, 0.6 and 1.4.
	for (float x = 0.5f - w / 2; x < w / 2; x += 0.8f)
		kit.box({x, 0.42f, d * 0.4f}, {0.6f, 0.6f, 0.04f}, WOOD.darkened(0.12f));
}

void seat(MeshKit& kit, float w, float d) {
	// Shrunk before anything is drawn, so that legs, back and cushion all keep to the same smaller
	// size: a place of 1 by 1 holds a seat of 0.7 by 0.6.
	w *= 0.7f, d *= 0.6f;
	kit.kind = KIND_WOOD;
	legs(kit, w, d, 0.36f);
	// The back stands at -z, since the seat is looked at from +z.
	kit.box({0, 0.74f, -0.45f * d}, {w, 0.6f, 0.07f}, WOOD);
	kit.kind = KIND_CLOTH;
	kit.box({0, 0.4f, 0}, {w, 0.1f, d}, "b0685a");
}

void bed(MeshKit& kit, float w, float d) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.18f, 0}, {w, 0.26f, d}, WOOD.darkened(0.1f));
	kit.box({0, 0.45f, -0.48f * d}, {w, 0.9f, 0.1f}, WOOD);
	kit.kind = KIND_CLOTH;
	kit.box({0, 0.36f, 0}, {w * 0.92f, 0.16f, d * 0.94f}, "f0e8d8");
	// The blanket is a little wider than the sheet and its top lies at 0.475 over 0.44, so it
	// covers the sheet without flicker. It runs from -0.2 to 0.48 of the depth and leaves the head
	// end to the pillow.
	kit.box({0, 0.39f, 0.14f * d}, {w * 0.95f, 0.17f, d * 0.68f}, "6f8fae");
	kit.sphere({0, 0.47f, -0.33f * d}, {w * 0.33f, 0.09f, 0.16f}, "fbf6ea", 12, 6);
}

void shelf(MeshKit& kit, float w, float d) {
	d *= 0.5f;
	// With the depth halved, this shift puts the back of the shelf on the back edge of its place
	// and the front on the middle line. For d = 1 it reaches from -0.5 to 0.
	kit.push_at({0, 0, -d / 2}), kit.kind = KIND_WOOD;
	kit.box({0, 0.85f, 0}, {w, 1.7f, d}, WOOD.darkened(0.12f));
	for (int board = 0; board < 4; ++board)
		kit.box({0, 0.08f + 0.52f * float(board), d * 0.55f}, {w, 0.06f, 0.12f}, WOOD.lightened(0.1f));
	constexpr Colour goods[] = {"b0685a", "d0b070", "6f8fae", "7f9e7a"};
	int number = 0;
	// Three rows of goods for four boards, as nothing stands on the topmost. Each row starts at
	// 0.11, the upper face of the lowest board, plus 0.52 a board.
	for (int board = 0; board < 3; ++board)
		for (float x = 0.12f - w / 2; x < w / 2 - 0.06f; x += 0.17f) {
			// The counter goes up here and is read again for the colour, so this line must come
			// first. Heights run 0.31, 0.36, 0.26 and colours 1, 2, 3, 0, so a pair comes back
			// only after twelve goods. The tallest still fits the gap of 0.46 between boards.
			const float height = 0.26f + 0.05f * float(++number * 7 % 3);
			kit.box({x, 0.11f + 0.52f * float(board) + height / 2, d * 0.55f}, {0.12f, height, 0.08f},
				goods[number * 5 % 4]);
		}
	kit.pop();
}

void plant(MeshKit& kit, float w, float d) {
	// A pot for each tile of width, so a long box becomes a row of plants instead of one stretched
	// plant.
	for (float x = 0.5f - w / 2; x < w / 2; x += 1) {
		kit.push_at({x, 0, 0}), kit.kind = KIND_STONE;
		kit.cylinder({}, 0.17f, 0.24f, 0.32f, "b3664a", 12);
		kit.kind = KIND_FOLIAGE, kit.sway = 0.2f;
		for (int i = 0; i < 9; ++i)
			kit.leaf({0, 0.3f, 0}, 0.5f * std::min(d + 0.3f, 1.2f), 0.09f, i % 2 ? "5f8f45" : "6c9a4b", 2.4f * float(i),
				0.25f + 0.2f * float(i % 3));
		kit.sway = 0, kit.pop();
	}
}

void flowers(MeshKit& kit, float, float) {
	constexpr Colour blossoms[] = {"f5d46d", "f7f1e2", "ef8f95", "b99edc"};
	kit.kind = KIND_FOLIAGE, kit.sway = 0.3f;
	for (int i = 0; i < 12; ++i) {
		// Turning by a fixed angle while going out with the square root spreads the stems evenly
		// over a round patch: the first is in the middle, the last about 0.36 away.
		const float a = 2.4f * float(i), away = 0.11f * std::sqrt(float(i)), height = 0.2f + 0.05f * float(i % 4);
		const vec3 foot(away * std::sin(a), 0, away * std::cos(a));
		kit.leaf(foot, height, 0.05f, i % 2 ? "5f8f45" : "6c9a4b", a, 0.3f);
		// Both steps hang on the if: only odd stems bear a blossom. Halving i first lets them go
		// through all four colours, where i % 4 would give just two.
		if (i % 2) kit.kind = KIND_PLAIN, kit.sphere(foot + vec3(0, height, 0), 0.045f, blossoms[i / 2 % 4], 7, 4);
		kit.kind = KIND_FOLIAGE;
	}
	kit.sway = 0;
}

// Fills one tile whatever size is asked for. The coping is 1.02 wide, so in a row of walls each
// reaches slightly over the next.
void low_wall(MeshKit& kit, float, float) {
	kit.kind = KIND_STONE;
	kit.box({0, 0.28f, 0}, {1, 0.56f, 0.34f}, "a39a86");
	kit.box({0, 0.61f, 0}, {1.02f, 0.1f, 0.42f}, "6e685c");
}

void rug(MeshKit& kit, float w, float d) {
	kit.kind = KIND_CLOTH;
	kit.box({0, 0.01f, 0}, {w, 0.02f, d}, "a85a4a");
	// The inner field ends 0.12 from each edge, which leaves the border. Its top is at 0.024 over
	// 0.02, or the two would fight for the same plane.
	kit.box({0, 0.013f, 0}, {w - 0.24f, 0.022f, d - 0.24f}, "d8b88a");
}

void lamp(MeshKit& kit, float, float) {
	kit.kind = KIND_METAL;
	kit.cylinder({}, 0.16f, 0.1f, 0.06f, "4b4e55", 10), kit.rod({}, {0, 1.5f, 0}, 0.035f, 0.03f, "4b4e55", 6);
	kit.kind = KIND_GLOW;
	kit.cylinder({0, 1.42f, 0}, 0.2f, 0.12f, 0.28f, "ffd98a", 10);
}

void barrel(MeshKit& kit, float w, float d) {
	const float r = 0.4f * std::min(w, d), height = 0.75f;
	kit.kind = KIND_WOOD;
	// The lower half widens upward and the upper one narrows again, so both meet at the full
	// radius; the hoops lie near the two ends.
	kit.cylinder({}, r * 0.82f, r, height / 2, WOOD, 12),
		kit.cylinder({0, height / 2, 0}, r, r * 0.82f, height / 2, WOOD, 12);
	kit.kind = KIND_METAL;
	for (const float y: {0.14f, 0.55f}) kit.cylinder({0, y, 0}, r * 0.97f, r * 0.97f, 0.06f, "6a6e76", 12);
}

void hearth(MeshKit& kit, float w, float d) {
	kit.kind = KIND_STONE;
	kit.box({0, 0.55f, -0.1f * d}, {w, 1.1f, 0.7f * d}, "9a9184");
	kit.box({0, 1.13f, -0.1f * d}, {w + 0.08f, 0.08f, 0.8f * d}, "857c70");
	kit.kind = KIND_GLOW;
	// The front of the stone is at 0.25 of the depth, so the fire has to sit at 0.26 to show
	// before it rather than inside.
	kit.box({0, 0.36f, 0.26f * d}, {w * 0.5f, 0.42f, 0.03f}, "ff9a4a");
}

void basin(MeshKit& kit, float w, float d) {
	const float r = 0.48f * std::min(w, d);
	kit.kind = KIND_STONE;
	kit.cylinder({}, r, r * 0.96f, 0.5f, "a8a296", 16), kit.disc({0, 0.505f, 0}, r * 0.82f, "857c70", 16);
	kit.kind = KIND_GLASS;
	// The water is narrower than the dark disc and 0.01 above it, so a dark ring stays visible
	// around it.
	kit.disc({0, 0.515f, 0}, r * 0.78f, "6cb2c6", 16);
}

// Borrows basin() under a transform of its own. pop() must follow, or everything drawn later would
// inherit it.
void bowl(MeshKit& kit, float w, float d) { kit.push_at({}, 0, 0.4f), basin(kit, w, d), kit.pop(); }

void notice_board(MeshKit& kit, float w, float) {
	kit.kind = KIND_WOOD;
	for (const float x: {-0.44f, 0.44f}) kit.box({x * w, 0.75f, 0}, {0.1f, 1.5f, 0.1f}, WOOD.darkened(0.2f));
	kit.box({0, 1.05f, 0}, {w * 0.9f, 0.75f, 0.07f}, WOOD);
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < 4; ++i)
		kit.box({w * (0.2f * float(i) - 0.3f), 1.02f + 0.1f * float(i % 2), 0.04f}, {0.2f, 0.26f, 0.02f}, "f4ecd8",
			rolled(0.08f * float(i % 3 - 1)));
}

// On the wall behind: the place is half a tile in front of it.
void window(MeshKit& kit, float, float) {
	kit.kind = KIND_WOOD;
	kit.box({0, 1.5f, -0.46f}, {0.86f, 0.96f, 0.06f}, WOOD.darkened(0.25f));
	// The panes are set 0.03 before the frame, whose dark wood shows between the four as bars.
	kit.kind = KIND_GLASS;
	for (const float x: {-0.19f, 0.19f})
		for (const float y: {1.3f, 1.7f}) kit.box({x, y, -0.43f}, {0.33f, 0.36f, 0.04f}, "a9d3e6");
}

void picture(MeshKit& kit, float, float) {
	kit.kind = KIND_WOOD;
	kit.box({0, 1.5f, -0.46f}, {0.66f, 0.56f, 0.06f}, "c49a52");
	kit.kind = KIND_CLOTH;
	kit.box({0, 1.5f, -0.43f}, {0.54f, 0.44f, 0.04f}, "8fb0a8");
}

// The first match wins, so the order counts: "pet_bed" has to come before "bed", "wall_shelf"
// before "shelf" and "flower_patch" before "flower". Behind them they would never be reached, and
// a picture on the wall would turn into a whole shelf on the floor.
constexpr struct {
	std::string_view word;  // of the id
	Shape draw;
} SHAPES[] = {{"window", window}, {"painting", picture}, {"clock", picture}, {"wall_shelf", picture}, {"rug", rug},
	{"pet_bed", rug}, {"pet_bowl", bowl}, {"bed", bed}, {"counter", counter}, {"stall", counter}, {"desk", table},
	{"table", table}, {"workbench", table}, {"chair", seat}, {"stool", seat}, {"sofa", seat}, {"bench", seat},
	{"shelf", shelf}, {"wardrobe", shelf}, {"dresser", shelf}, {"bulletin_board", notice_board},
	{"flower_patch", flowers}, {"meadow", flowers}, {"rural_wall", low_wall}, {"plant", plant}, {"flower", plant},
	{"fern", plant}, {"lamp", lamp}, {"candles", lamp}, {"barrel", barrel}, {"keg", barrel}, {"cauldron", barrel},
	{"well", basin}, {"fountain", basin}, {"onggi", barrel}, {"pot", barrel}, {"stove", hearth}, {"fireplace", hearth},
	{"forge", hearth}};
}

// Looks for the words in the order of the table and stops at the first. False means that no word
// fits and the kit is untouched.
bool Fallback::furniture(MeshKit& kit, std::string_view id, float w, float d) {
	for (const auto& shape: SHAPES)
		if (id.find(shape.word) != id.npos) return shape.draw(kit, w, d), true;
	return false;
}
