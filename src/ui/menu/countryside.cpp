#include "ui/menu/countryside.h"

#include "maps/maps.h"
#include "maps/painter.h"
#include "ui/menu/world_map_painter.h"

using Countryside::Region;
using WorldMapPainter::waver;

namespace {
struct Place {
	std::string_view map;
	vec2 tile;
};
// What the maps only show a piece of: rivers, and the road into the world. Whoever moves them there also moves them here.
struct Way {
	char letter;
	int wide;
	Place from, to;
} constexpr WAYS[] = {
	{'~', 2, {"mountain", {72, -8}}, {"mountain", {66, 20}}},
	{'~', 2, {"mountain", {66, 20}}, {"town", {56, 0}}},
	{'~', 2, {"town", {56, 48}}, {"beach", {63, 3}}},
	{'~', 2, {"beach", {63, 3}}, {"beach", {64, 30}}},
	{'~', 2, {"forest", {-150, 30}}, {"forest", {0, 45}}},
	{'~', 2, {"forest", {63, 26}}, {"beach", {-12, 30}}},
	{'=', 1, {"town", {63, 20}}, {"town", {260, -10}}},
};

class Country {
public:
	Country(const std::vector<Region>& all, int width, int height) : regions(all), map(width, height, '.') {}
	MapDef told();

private:
	const Region* find(std::string_view id) const;
	float shore(float x) const;
	char wild(vec2 at) const;
	void ground();
	void roads();
	void stroke(char letter, int wide, vec2 from, vec2 first, vec2 second, vec2 to);

	const std::vector<Region>& regions;
	Painter map;
};
}

const Region* Country::find(std::string_view id) const {
	const auto found =
		std::find_if(regions.begin(), regions.end(), [&](const Region& each) { return each.def->id == id; });
	return found == regions.end() ? nullptr : &*found;
}

// The row where the land ends: level along the beach, to the forest's side down, on the other up into a bay.
float Country::shore(float x) const {
	const Region *const beach = find("beach"), *const forest = find("forest");
	const float height = float(map.def.height), end = height + 6;
	if (!beach || !forest) return end;
	const float left = beach->at.x, right = beach->place({beach->def->width, 0}).x;
	const float level = beach->place({0, 24}).y + 1.8f * waver(x * 0.13f, 3);
	if (x < left) {
		const float away = (left - x) / (left - forest->place({forest->def->width + 3, 0}).x);
		return level + away * away * (end - level);
	}
	return level - 0.22f * height * glm::smoothstep(right, float(map.def.width), x);
}

char Country::wild(vec2 at) const {
	const float inland = shore(at.x) - at.y;
	if (inland < 0) return 'w';
	if (inland < 3.5f + 1.5f * waver(at.x * 0.2f, at.y * 0.3f)) return 's';
	const float rocks = 1 + 0.5f * waver(at.x * 0.09f, 1) + 0.2f * waver(at.x * 0.31f, 5);
	if (at.y < 0.12f * float(map.def.height) * rocks) return '#';
	const float grown = waver(at.x * 0.061f, at.y * 0.083f) + 0.5f * waver(at.x * 0.17f + 4, at.y * 0.21f);
	return grown > 0.15f ? 'T' : grown < -0.5f ? ',' : '.';
}

void Country::ground() {
	constexpr float RIM = 3.5f;  // of a map, which its picture leaves see-through
	for (int row = 0; row < map.def.height; ++row)
		for (int col = 0; col < map.def.width; ++col) {
			const vec2 at = vec2(col, row) + 0.5f;
			char letter = wild(at);
			float nearest = 5 + 3 * waver(at.x * 0.23f, at.y * 0.27f);
			for (const Region& region: regions) {
				const vec2 own = (at - region.at) / region.tile, size(region.def->width, region.def->height);
				const vec2 edge = glm::clamp(own, vec2(RIM), size - RIM);
				const float away = glm::length(own - edge) * region.tile;
				const char there = Maps::tile(*region.def, {int(edge.x), int(edge.y)});
				if (away >= nearest || std::string_view("T#ws.,").find(there) == std::string_view::npos) continue;
				nearest = away;
				letter = there;
			}
			map.set_tile(letter, {col, row});
		}
}

// A bow from one end to the other, towards two points between them.
void Country::stroke(char letter, int wide, vec2 from, vec2 first, vec2 second, vec2 to) {
	const int steps = std::max(2, int(glm::length(to - from)));
	Tile last{int(from.x), int(from.y)};
	for (int i = 1; i <= steps; ++i) {
		const float t = float(i) / float(steps), rest = 1 - t;
		const vec2 at = from * (rest * rest * rest) + first * (3 * rest * rest * t) + second * (3 * rest * t * t) +
						to * (t * t * t);
		const Tile next{int(at.x), int(at.y)};
		map.line('.', last, next, wide + 2, "T");  // or their crowns would hide it
		map.line(letter, last, next, wide, ".,TBs#");
		last = next;
	}
}

// From each way out of a map to the one that leads back. Nobody is told what lies behind the forest's big log.
void Country::roads() {
	// Up to the edge it runs as on the map itself, whose rim is see-through.
	const auto end = [&](const Region& region, const Warp& way) {
		const Tile both = way.rect.from + way.rect.to;
		const Tile step = Maps::inward_step(way.rect, region.def->width, region.def->height);
		const vec2 inward(step.col, step.row), edge = vec2(both.col, both.row) * 0.5f;
		const vec2 inside = region.place(edge + inward * 4.f), outside = region.place(edge);
		stroke('=', 1, inside, inside, outside, outside);
		return std::pair(outside, -inward);
	};
	for (const Region& region: regions)
		for (const Warp& way: region.def->warps) {
			const Region* const next = find(way.to);
			if (!next || way.to < region.def->id || way.to == "secret_woods") continue;
			for (const Warp& back: next->def->warps) {
				if (back.to != region.def->id) continue;
				const auto [from, out] = end(region, way);
				const auto [to, in] = end(*next, back);
				const float bend = 0.4f * glm::length(to - from);
				stroke('=', 1, from, from + out * bend, to + in * bend, to);
			}
		}
}

MapDef Country::told() {
	ground();
	for (const Way& way: WAYS) {
		const Region *const one = find(way.from.map), *const other = find(way.to.map);
		if (!one || !other) continue;
		const vec2 from = one->place(way.from.tile), to = other->place(way.to.tile), along = to - from;
		const float length = glm::length(along);
		const vec2 aside = vec2(-along.y, along.x) / length * std::min(5.f, 0.12f * length);
		stroke(way.letter, way.wide, from, from + along * 0.33f + aside, from + along * 0.67f - aside, to);
	}
	roads();
	return std::move(map.def);
}

MapDef Countryside::around(const std::vector<Region>& regions, int width, int height) {
	return Country(regions, width, height).told();
}
