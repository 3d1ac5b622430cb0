/*
 * Turns a tile map into a picture with soft, uneven borders. paint() runs its passes over one
 * Sheet in a fixed order: the ground fills each pixel and makes it opaque, then peaks, trees and
 * roofs are mixed over it, and last the edges are made transparent. The middle passes change
 * colour but not opacity, so they rely on the ground being there. Unevenness comes from waver()
 * and from random numbers with fixed seeds, so a map does not change its look from one painting to
 * the next.
 */
#include "ui/menu/world_map_painter.h"

#include "base/rng.h"
#include "maps/maps.h"

using WorldMapPainter::waver;

namespace {
constexpr Colour SNOW = "eef2f4", RUST = "c0702a", FOAM = "e6f3f4", BANK = "6a5a3a";

// A share left at 0 means that the season does not touch this tile.
struct Paint {
	char tile;
	Colour colour;
	float snow = 0, rust = 0;  // how far winter and fall change it
} constexpr PAINTS[] = {
	{'.', "8fb55c", 0.72f},
	{',', "a0c468", 0.72f},
	{':', "b58c5a", 0.2f},
	{'=', "e2cb9c", 0.15f},
	{'-', "9c6b3c"},
	{'s', "f0dfae"},
	{'~', "5b9cc9"},
	{'w', "4f90c4"},
	{'#', "8b897d", 0.25f},
	{'T', "5f8f48", 0.5f, 0.3f},
	{'B', "7fa850", 0.6f, 0.2f},
	{'F', "8fb55c", 0.72f},
	{'X', "c9b184", 0.3f},
	{'v', "5f8f48", 0.5f, 0.3f},
	{'g', "7a9a58"},
	{'m', "8a7a66"},
};

Colour ground_colour(char tile, Season season) {
	const Paint* paint =
		std::find_if(std::begin(PAINTS), std::end(PAINTS), [&](auto& each) { return each.tile == tile; });
	// A tile that is not in the table is painted like the first entry.
	if (paint == std::end(PAINTS)) paint = PAINTS;
	if (season == Season::winter) return paint->colour.mixed(SNOW, paint->snow);
	return season == Season::fall ? paint->colour.mixed(RUST, paint->rust) : paint->colour;
}

bool is_water(char tile) { return tile == '~' || tile == 'w'; }

class Sheet {
public:
	Sheet(const MapDef& of, Season when, int side)
		: def(of),
		  season(when),
		  S(float(side)),
		  picture({of.width * side, of.height * side}) {}

	void ground();
	void peaks();
	void trees();
	void roof(const Building&);
	void fade_edges();

	// A reference, so the map must outlive the sheet.
	const MapDef& def;
	const Season season;
	const float S;  // pixels of a tile
	Picture picture;

private:
	// Beyond the border the nearest edge tile repeats, so the passes can look at neighbours
	// without checking, and rocks at the edge count as going on.
	char tile(int col, int row) const {
		return Maps::tile(def, {std::clamp(col, 0, def.width - 1), std::clamp(row, 0, def.height - 1)});
	}
	// Mixes a colour into what is there and ignores pixels outside the picture, so shapes may hang
	// over its edge. A channel at 100 under full white with cover 0.5 becomes 177. Opacity is left
	// alone.
	void lay(int x, int y, Colour colour, float cover) {
		if (cover <= 0 || x < 0 || y < 0 || x >= picture.size.x || y >= picture.size.y) return;
		uint8_t* pixel = picture.at(x, y);
		const float channels[] = {colour.r, colour.g, colour.b};
		for (int i = 0; i < 3; ++i) {
			const float before = float(pixel[i]);
			pixel[i] = uint8_t(std::clamp(before + (channels[i] * 255 - before) * std::min(cover, 1.f), 0.f, 255.f));
		}
	}
	// Unlike lay(), this does not check its position: the caller must stay inside the picture.
	void put(int x, int y, vec3 colour) {
		uint8_t* pixel = picture.at(x, y);
		for (int i = 0; i < 3; ++i) pixel[i] = uint8_t(std::clamp(colour[i] * 255, 0.f, 255.f));
		pixel[3] = 255;
	}
	void dab(vec2 middle, float radius, Colour);  // in pixels
	void peak(vec2 foot, float size);
	void block(vec2 from, vec2 to, Colour, float cover = 1);
};

// Each pixel takes the colour of the tiles around it, the nearest by far the most: borders are round, and soft.
void Sheet::ground() {
	std::vector<Colour> colours(size_t(def.width * def.height));
	std::vector<float> water(colours.size());
	std::vector<bool> even(colours.size());  // the same as all around it
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) {
			const size_t at = size_t(row * def.width + col);
			colours[at] = ground_colour(tile(col, row), season);
			water[at] = is_water(tile(col, row));
			even[at] = true;
			// The nine steps cover the tile and its eight neighbours: i % 3 - 1 and i / 3 - 1 both
			// run from -1 to 1.
			for (int i = 0; i < 9; ++i) even[at] = even[at] && tile(col + i % 3 - 1, row + i / 3 - 1) == tile(col, row);
		}
	for (int y = 0; y < picture.size.y; ++y)
		for (int x = 0; x < picture.size.x; ++x) {
			const float u = (float(x) + 0.5f) / S, v = (float(y) + 0.5f) / S;
			const float mottle = 1 + 0.025f * waver(u * 2.3f, v * 2.9f);
			// The blend below reaches no further than the neighbouring tiles, as waver shifts it
			// by at most 0.16 of a tile. Where those are all alike it would give the same colour,
			// and neither shore line.
			if (const size_t at = size_t(int(v) * def.width + int(u)); even[at]) {  // most are, and this is much faster
				put(x, y, vec3(colours[at].r, colours[at].g, colours[at].b) * mottle);
				continue;
			}
			// Half a tile less, because a tile's colour belongs to its middle: without the waver,
			// u = 3.5 is wholly column 3, and u = 4 is half column 3, half column 4. The waver
			// bends the borders.
			const float left = u - 0.5f + 0.16f * waver(u, v), up = v - 0.5f + 0.16f * waver(v + 7, u);
			const int col = int(std::floor(left)), row = int(std::floor(up));
			const float across = left - float(col), down = up - float(row);
			vec3 sum(0);
			float all = 0, wet = 0;
			for (int i = 0; i < 4; ++i) {
				// Shares of the four nearest tiles, which add up to 1.
				const float share = (i % 2 ? across : 1 - across) * (i / 2 ? down : 1 - down);
				const size_t at = size_t(
					std::clamp(row + i / 2, 0, def.height - 1) * def.width + std::clamp(col + i % 2, 0, def.width - 1));
				const float twice = share * share;  // small tiles blend more, or their steps would show
				// The power decides how hard a border is. Between two tiles with shares 0.6 and
				// 0.4, the nearer one gets about 84% with the fourth power, but 69% with the
				// square.
				const float weight = S < WorldMapPainter::SIDE ? twice : twice * twice;
				sum += vec3(colours[at].r, colours[at].g, colours[at].b) * weight;
				all += weight;
				// Uses the plain share, so it rises evenly from 0 on land to 1 on water. The pale
				// line is strongest at 0.66 and gone at 0.5 and 0.82, the dark one strongest at
				// 0.36 and gone at 0.22 and 0.5, so they do not overlap.
				wet += water[at] * share;
			}
			put(x, y, sum / all * mottle);
			// A pale line where the water meets the land, a darker one on the bank.
			lay(x, y, FOAM, 0.75f * std::max(0.f, 1 - std::abs(wet - 0.66f) / 0.16f));
			lay(x, y, BANK, 0.28f * std::max(0.f, 1 - std::abs(wet - 0.36f) / 0.14f));
		}
}

void Sheet::dab(vec2 middle, float radius, Colour colour) {
	// One pixel wider than the disc, to leave room for its soft rim: with radius 5, a pixel 4.5
	// away is fully covered, one at 5 by half, one at 5.5 not at all.
	const ivec2 from(glm::floor(middle - radius - 1.f)), to(glm::ceil(middle + radius + 1.f));
	for (int y = from.y; y <= to.y; ++y)
		for (int x = from.x; x <= to.x; ++x)
			lay(x, y, colour, colour.a * std::clamp(radius - glm::length(vec2(x, y) + 0.5f - middle) + 0.5f, 0.f, 1.f));
}

// Lit from the left, with snow on top. `size`: its height in tiles.
void Sheet::peak(vec2 foot, float size) {
	constexpr Colour ROCK = "a29d8c", WHITE = "f4f6f4";
	// `half` is half the width at the foot: a peak 6 tiles high, at 8 pixels a tile, is 48 high
	// and about 74 wide.
	const float high = size * S, half = 0.77f * high;
	for (int y = int(foot.y - high); y < int(foot.y); ++y) {
		const float down = 1 - (foot.y - float(y)) / high;  // 0 at the top
		// The line between the lit and the shaded side. The foot's position goes into the waver,
		// so that peaks do not share one shape.
		const float ridge = foot.x + 0.14f * half * waver(float(y) / S * 1.7f, foot.x);
		for (int x = int(foot.x - half * down); x <= int(foot.x + half * down); ++x) {
			const bool snow = down < 0.3f + 0.08f * waver(float(x) / S * 2.9f, 2);
			const Colour stone = snow ? WHITE : ROCK;
			lay(x, y, float(x) < ridge ? stone : stone.darkened(snow ? 0.14f : 0.2f), 1);
		}
	}
}

// Only where rocks are a mountain range.
void Sheet::peaks() {
	constexpr int APART = 8, BEHIND = 4;  // tiles
	Rng rng(3);
	// From the back to the front, so that nearer peaks cover those behind. Every other row is
	// shifted by half the distance: row 6 starts at column 4, row 10 at column 0.
	for (int row = 6; row < def.height; row += BEHIND)
		for (int col = row / BEHIND % 2 * APART / 2; col < def.width; col += APART) {
			// Drawn before the test for rock, so that each place uses up the same numbers and a
			// change to the rocks in one spot does not move the peaks elsewhere.
			const float shift = float(rng.real(-1, 2)), size = float(rng.real(5.2, 8.4));
			bool wide = true;
			// Eleven tiles in a row must be rock, which keeps peaks off single boulders and narrow
			// walls.
			for (int across = -5; across <= 5; ++across) wide = wide && tile(col + across, row) == '#';
			if (wide) peak(vec2(float(col) + shift, row + 1) * S, size);
		}
}

void Sheet::trees() {
	Rng rng(7);
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) {
			const char what = tile(col, row);
			if (what != 'T' && what != 'B') continue;
			// Every second one, like a chessboard: a crown of 0.86 tiles in radius also covers its
			// neighbours.
			if (what == 'T' && (col + row) % 2) continue;
			const float shift = float(rng.real(-0.25, 0.25)), lift = float(rng.real(-0.25, 0.25));
			const vec2 middle = (vec2(col, row) + vec2(0.5f + shift, 0.4f + lift)) * S;
			const float radius = S * (what == 'T' ? 0.86f : 0.42f);
			Colour leaves = what == 'T' ? Colour("4d7f40") : Colour("679a48");
			// Takes another number from the sequence, so in fall the trees after the first are
			// shifted differently than in other seasons.
			if (season == Season::fall) leaves = leaves.mixed(RUST, float(rng.real(0.2, 0.8)));
			if (season == Season::winter) leaves = leaves.mixed(SNOW, 0.45f);
			// The shadow first, then the crown over it, then a lighter spot up and to the left.
			dab(middle + vec2(0.8f, 1.6f), radius, Colour(0.12f, 0.2f, 0.1f, 0.35f));
			dab(middle, radius, leaves);
			dab(middle - radius * 0.28f, radius * 0.55f,
				leaves.lightened(season == Season::winter ? 0.6f : 0.16f).faded(0.8f));
		}
}

void Sheet::block(vec2 from, vec2 to, Colour colour, float cover) {
	for (int y = int(from.y); y < int(to.y); ++y)
		for (int x = int(from.x); x < int(to.x); ++x) lay(x, y, colour, cover);
}

Colour roof_colour(const Building& building) {
	if (const auto own = Colour::parse(building.params.roof)) return *own;
	constexpr std::pair<std::string_view, const char*> known[] = {{"general_store", "3f7f6a"}, {"clinic", "5f86b8"},
		{"smithy", "5c6069"}, {"tavern", "a8572f"}, {"witch_tower", "6a4f96"}, {"greenhouse", "a9d5cf"},
		{"mine_entrance", "4a433c"}, {"village_hall", "b8862f"}, {"museum", "8a6a9a"}, {"fish_shop", "3f7fa8"}};
	// Compares the start of the id, so variants with a longer id share a colour. The first match
	// wins.
	for (const auto& [id, colour]: known)
		if (building.id.starts_with(id)) return colour;
	return "c8553d";
}

// Seen from above and a little from the south: a lit slope, a shaded one, and some wall with its door.
void Sheet::roof(const Building& building) {
	// Too small for two slopes and a wall, or a bridge, which has no roof.
	if (building.w < 3 || building.h < 2 || building.id.starts_with("bridge")) return;
	const vec2 from = vec2(building.tile.col, building.tile.row) * S, to = from + vec2(building.w, building.h) * S;
	// The wall takes up to 1.4 tiles, but no more than 30% of the depth. At 8 pixels a tile, a
	// building 5 tiles deep has 11.2 of wall and a ridge about 13 below its upper edge.
	const float wall = std::min(S * 1.4f, (to.y - from.y) * 0.3f), ridge = from.y + (to.y - wall - from.y) * 0.45f;
	const Colour tiles = season == Season::winter ? roof_colour(building).mixed(SNOW, 0.4f) : roof_colour(building);
	// From the bottom up: shadow, wall, a dark block slightly larger than the roof, then the
	// slopes, which leave its border showing as an outline.
	block(from + vec2(3, 4), to + vec2(5, 4), "2a2416", 0.3f);
	block({from.x + 2, to.y - wall}, {to.x - 2, to.y}, "f3e6c8");
	block({from.x - 1, from.y - 1}, {to.x + 1, to.y - wall + 1}, tiles.darkened(0.45f));
	block(from, {to.x, ridge}, tiles.darkened(0.1f));
	block({from.x, ridge}, {to.x, to.y - wall}, tiles.lightened(0.12f));
	block({from.x, ridge - 1}, {to.x, ridge + 1}, tiles.lightened(0.45f));
	if (!building.door) return;
	const float door = (float(building.door->col) + 0.5f) * S;
	block({door - 3, to.y - wall + 2}, {door + 3, to.y}, "6b4a2c");
}

void Sheet::fade_edges() {
	for (int y = 0; y < picture.size.y; ++y)
		for (int x = 0; x < picture.size.x; ++x) {
			const float near = float(std::min({x, y, picture.size.x - 1 - x, picture.size.y - 1 - y}));
			// The brush line lies at most 3.5 tiles in and its soft edge ends half a tile further,
			// so beyond 4 tiles the ground's full opacity stands.
			if (near > 4 * S) continue;
			const float brush = S * (2.6f + 0.9f * waver(float(x) / S * 0.7f, float(y) / S * 0.7f));
			picture.at(x, y)[3] = uint8_t(255 * std::clamp((near - brush) / S + 0.5f, 0.f, 1.f));
		}
}
}

float WorldMapPainter::waver(float x, float y) {
	// The two weights add up to 1, which keeps the result between -1 and 1. A sine inside the
	// other hides the repetition.
	return 0.6f * std::sin(x * 1.31f + 1.7f * std::sin(y * 0.83f)) + 0.4f * std::sin(y * 2.17f + x * 0.57f);
}

Picture WorldMapPainter::paint(const MapDef& def, Season season, const std::vector<Building>& more, int side) {
	Sheet sheet(def, season, side);
	sheet.ground();
	sheet.peaks();
	sheet.trees();
	for (const auto* all: {&def.buildings, &more})
		for (const Building& each: *all) sheet.roof(each);
	sheet.fade_edges();
	// A member of a local is not moved out by a plain return, so this avoids copying the whole
	// picture.
	return std::move(sheet.picture);
}
