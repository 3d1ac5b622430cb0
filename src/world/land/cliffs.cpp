#include "world/land/cliffs.h"

#include "engine/drawing/mesh_kit.h"
#include "models/outdoors/rocks.h"
#include "world/land/outcrops.h"
#include "world/scenery/scatter_kit.h"

#include <cmath>
#include <map>

namespace {
constexpr float REACH = 3;  // tiles: further in, the land lies level
constexpr float FAR_OFF = 99;
constexpr int FINE = 4;         // points a tile
constexpr float NARROW = 0.8f;  // a wall with less room is a flight of blocks

enum Pattern { LEDGES = 40, RISE = 50, CLEFTS = 60, TURF, CREST, WORN, STAIRS, MASSES = 70 };

// How many steps a narrow wall has there: it falls toward the viewer block by block, and rises where he can't see it.
int stairs(vec2 at) {
	constexpr int STEPS[] = {1, 2, 1, 1, 0, 1, 2, 1, 0, 1};
	const float along = (at.y + 0.35f * at.x) / 2.7f + 1.2f * drift(at, 4, STAIRS);
	return STEPS[size_t(std::floor(along) + 1000) % std::size(STEPS)];
}

// Each corner's way out; longer where the line bends, so that all sides move as far.
std::vector<vec2> ways_out(const Contour::Loop& loop) {
	std::vector<vec2> out;
	const size_t count = loop.size();
	for (size_t i = 0; i < count; ++i) {
		const vec2 before = glm::normalize(loop[i] - loop[(i + count - 1) % count]),
				   after = glm::normalize(loop[(i + 1) % count] - loop[i]);
		const vec2 sum = before + after;
		const float length = glm::length(sum);
		const vec2 along = length > 0.1f ? sum / length : after;
		out.push_back(vec2(-along.y, along.x) / std::max(0.6f, glm::dot(along, after)));
	}
	return out;
}

float size_of(const Contour::Loop& loop) {  // in square tiles
	float twice = 0;
	for (size_t i = 0; i < loop.size(); ++i) {
		const vec2 from = loop[i], to = loop[(i + 1) % loop.size()];
		twice += from.x * to.y - from.y * to.x;
	}
	return std::abs(twice) / 2;
}

bool around(const Contour::Loop& loop, vec2 at) {
	vec2 low(1e9f), high(-1e9f);
	for (const vec2 corner: loop) {
		low = glm::min(low, corner);
		high = glm::max(high, corner);
	}
	return glm::all(glm::greaterThanEqual(at, low)) && glm::all(glm::lessThanEqual(at, high));
}

}

float Cliffs::chance_of(vec2 at, int number) {
	const ivec2 point(glm::floor(at * 64.f));
	uint32_t mixed = uint32_t(point.x) * 0x8da6b343u ^ uint32_t(point.y) * 0xd8163841u ^ uint32_t(number) * 0xcb1ab31fu;
	mixed = (mixed ^ mixed >> 15) * 0x2c1b3c6du;
	mixed = (mixed ^ mixed >> 12) * 0x297a2d39u;
	return float((mixed ^ mixed >> 15) & 0xffff) / 65535.f;
}

const Cliffs::Make Cliffs::make = {
	{1.15f, 0.9f, 0.75f}, {0.02f, 1.2f}, 0.16f, 0.08f, {"8c8474", "a39a86", "857c6b"}, "a39a86", "4e4638"};

Cliffs::Cliffs(const Terrain& terrain)
	: land(terrain),
	  by_the_sea(terrain.def.id == "beach"),
	  outline(
		  terrain, [&](int col, int row) { return terrain.at(col, row) == '#'; }, REACH) {
	terrain.each([&](int col, int row) {
		any = any || land.at(col, row) == '#';
		if (land.at(col, row + 1) == '#' && std::string_view(".=-").find(land.at(col, row)) != std::string_view::npos)
			paths.push_back(vec2(col, row) + 0.5f);
		if (land.at(col, row) == '=' && land.at(col + 1, row) == '#' && land.at(col + 3, row) == ':')
			slides.push_back({float(col) + 2, float(row) + 0.5f});
	});
	if (!any || by_the_sea) return;
	terrain.each([&](int col, int row) {
		constexpr int NEAR = 2;
		float most = 0;
		for (int i = 0; i < 25; ++i)
			most = std::max(most, outline.way(vec2(col + i % 5 - NEAR, row + i / 5 - NEAR) + 0.5f));
		rooms.push_back(glm::smoothstep(0.9f, 2.4f, most));
	});
	for (int col = -land.skirt; col < land.def.width + land.skirt; ++col) {
		int row = 0;
		while (row < land.def.height && land.at(col, row) == '#') ++row;
		feet.push_back(row);
	}
	survey();
}

float Cliffs::room(vec2 at) const {
	const int wide = land.def.width + 2 * land.skirt, high = land.def.height + 2 * land.skirt;
	const vec2 place = glm::clamp(at + float(land.skirt) - 0.5f, vec2(0), vec2(wide, high) - 1.01f);
	const ivec2 low(place);
	const vec2 part = place - vec2(low);
	const float* one = &rooms[size_t(low.y * wide + low.x)];
	return glm::mix(glm::mix(one[0], one[1], part.x), glm::mix(one[wide], one[wide + 1], part.x), part.y);
}

// Nobody stands behind it, so it may be as high as it likes.
bool Cliffs::of_the_mountain(vec2 at) const {
	const int col = std::clamp(int(std::floor(at.x)) + land.skirt, 2, int(feet.size()) - 3);
	return at.y < float(*std::max_element(&feet[size_t(col - 2)], &feet[size_t(col + 3)]) + 1);
}

// How much of its height the rock has: it must not hide a rockfall, nor who walks behind it.
float Cliffs::kept_low(vec2 at) const {
	float low = 1;
	for (const vec2 path: paths)
		if (at.y > path.y) low = std::min(low, glm::clamp(0.45f * (glm::distance(at, path) - 0.3f), 0.25f, 1.f));
	for (const vec2 slide: slides)
		low = std::min(low, glm::clamp(0.3f + 0.4f * (glm::distance(at, slide) - 0.5f), 0.3f, 1.f));
	return low;
}

// How far outside of their surroundings a point lies, in tiles. There no step stands on the first one.
float Cliffs::kept_clear(vec2 at, int step) const {
	float off = FAR_OFF;
	for (const vec2 path: paths) off = std::min(off, glm::distance(at, path) - 1.1f - 0.9f * float(step));
	for (const vec2 slide: slides) off = std::min(off, glm::distance(at, slide) - 1.3f - 0.3f * float(step));
	return off;
}

// Of one point, for all steps at once.
void Cliffs::note(vec2 at, size_t point) {
	float way = outline.way(at);
	if (way < -1) {
		for (Survey& one: surveys) one.inside[point] = way;
		return;
	}
	// Each block has a level top and stands a little further out than the next: so ledges break off instead of winding on.
	const Block block = block_at(at);
	const vec2 heart = glm::mix(block.heart, at, glm::smoothstep(1.5f, 2.8f, way));
	const float wide = room(at), uneven = (0.7f - 0.5f * room(at)) * (drift(heart, 1.6f, RISE + 8) - 0.5f);
	way -= 0.1f + make.block * block.own;
	way -=
		0.5f * glm::smoothstep(0.04f, 0.f, std::abs(drift(at, 4.2f, CLEFTS) - 0.5f)) * glm::smoothstep(2.f, 1.f, way);
	// The mountain is no wall: here a mass stands up to its full height, there all has come down and turf runs over it.
	const bool free = of_the_mountain(at);
	const float stands = free ? glm::smoothstep(0.36f, 0.62f, drift(heart, 5.5f, MASSES)) : 0.5f;
	const int most = wide < NARROW ? stairs(at) : steps();
	const Tile tile{int(std::floor(at.x)), int(std::floor(at.y))};
	const float low = kept_low(at);
	float top = 0;
	for (int step = 0; step < steps(); ++step) {
		if (step > 0)
			way -= wide * glm::mix(make.ledge.x, make.ledge.y * (free ? 1.8f - 1.2f * stands : 1),
							  glm::smoothstep(0.5f, 0.62f, drift(heart, 3.6f, LEDGES + step) + (free ? 0.07f : 0)));
		float in = way;
		if (step == 0 && land.at(tile.col, tile.row) == '#')  // a single one is rock too
			in = std::max(in, 0.34f - glm::distance(at, vec2(tile.col, tile.row) + 0.5f));
		// The crest rises and falls.
		if (step > 0 && step + 1 == steps()) in -= 3.5f * wide * glm::smoothstep(0.5f, 0.6f, drift(heart, 6.5f, CREST));
		if (step > 0) in = std::min(in, kept_clear(at, step));
		top += make.rises[size_t(step)] * (0.6f + 0.8f * drift(heart, 5, RISE + step)) *
			   (free ? glm::mix(0.5f, 1.4f, stands) : 1);
		// No mason has levelled a narrow wall: it is highest in its middle, here more, there less.
		const float ridge =
			(1 - wide) * (0.15f + 0.6f * drift(at, 1.3f, CREST + 3)) * glm::smoothstep(0.05f, 0.75f, in);
		surveys[size_t(step)].inside[point] = step > most ? std::min(in, -0.3f) : in;
		surveys[size_t(step)].top[point] = low * (top + uneven + ridge);
	}
}

void Cliffs::survey() {
	extent = (ivec2(land.def.width, land.def.height) + 2 * land.skirt) * FINE + 1;
	const size_t points = size_t(extent.x) * size_t(extent.y);
	surveys.assign(make.rises.size(), {std::vector<float>(points), std::vector<float>(points)});
	for (int y = 0; y < extent.y; ++y)
		for (int x = 0; x < extent.x; ++x)
			note(vec2(x, y) / float(FINE) - float(land.skirt), size_t(y) * size_t(extent.x) + size_t(x));
}

float Cliffs::read(const std::vector<float>& values, vec2 at) const {
	const vec2 place = glm::clamp((at + float(land.skirt)) * float(FINE), vec2(0), vec2(extent) - 1.01f);
	const ivec2 low(place);
	const vec2 part = place - vec2(low);
	const float* one = &values[size_t(low.y * extent.x + low.x)];
	return glm::mix(glm::mix(one[0], one[1], part.x), glm::mix(one[extent.x], one[extent.x + 1], part.x), part.y);
}

int Cliffs::step_at(vec2 at) const {
	int step = steps() - 1;
	while (step >= 0 && inside(step, at) <= 0) --step;
	return step;
}

float Cliffs::turf(int step, vec2 at) const {
	constexpr float NEAR = 0.2f;
	const vec2 x(NEAR, 0), z(0, NEAR);  // it does not hold where the rock falls off
	const float steep =
		std::max(std::abs(top(step, at + x) - top(step, at - x)), std::abs(top(step, at + z) - top(step, at - z)));
	return std::min(inside(step, at) - 0.28f, 0.8f) - 0.9f * (1 - room(at)) -
		   1.9f * (0.6f - drift(at, 2.3f, TURF + 10 * step)) - 2 * std::max(steep - 0.25f, 0.f);
}

// On narrow walls it is too thin to see, but grass finds its clefts.
bool Cliffs::grassy(int step, vec2 at) const { return turf(step, at) + 0.72f * (1 - room(at)) > 0.04f; }

Contour Cliffs::over(float apart, const std::function<float(vec2)>& height_at) const {
	const vec2 first(float(-land.skirt));
	const ivec2 tiles = ivec2(land.def.width, land.def.height) + 2 * land.skirt;
	return {first, apart, ivec2(vec2(tiles) / apart) + 1, height_at};
}

bool Cliffs::beyond(vec2 at) const {
	const vec2 low = at + float(land.skirt), high = vec2(extent - 1) / float(FINE) - low;
	return std::min({low.x, low.y, high.x, high.y}) < 0.3f;
}

void Cliffs::cover(MeshKit& kit, int step, const std::vector<Contour::Loop>& splinters) const {
	const auto lay = [&](const Contour& area, Colour colour, const std::function<float(vec2)>& height_at) {
		area.fill([&](const std::vector<vec2>& piece) {
			bool hidden = step + 1 < steps();
			for (const vec2 at: piece) hidden = hidden && inside(step + 1, at) > 0.5f;
			for (const Contour::Loop& one: splinters) hidden = hidden || around(one, piece[0]);
			if (hidden) return;
			vec3 points[8], normals[8];
			for (size_t i = 0; i < piece.size(); ++i) {
				constexpr float NEAR = 0.2f;
				const vec2 at = piece[i], x(NEAR, 0), z(0, NEAR);
				points[i] = {at.x, height_at(at), at.y};
				normals[i] = glm::normalize(
					vec3(top(step, at - x) - top(step, at + x), 2 * NEAR, top(step, at - z) - top(step, at + z)));
			}
			for (size_t i = 2; i < piece.size(); ++i)
				kit.tri_smooth(points[0], points[i], points[i - 1], normals[0], normals[i], normals[i - 1], colour);
		});
	};
	const auto stone = [&](vec2 at) { return top(step, at) - 0.03f; };
	lay(over(0.5f, [&](vec2 at) { return inside(step, at) - 0.12f; }), make.top.faded(CLIFF), stone);
	kit.kind = KIND_GRASS;
	lay(over(0.5f, [&](vec2 at) { return turf(step, at); }), "6e9a4a",
		[&](vec2 at) { return stone(at) - 0.02f + 0.09f * glm::smoothstep(0.f, 0.35f, turf(step, at)); });
	kit.kind = KIND_STONE;
}

// What has come off the wall leans on its foot.
void Cliffs::rubble(MeshKit& kit, int step, const Contour::Loop& loop) const {
	const std::vector<vec2> out = ways_out(loop);
	for (size_t i = 0; i < loop.size(); ++i) {
		Rng chance(text_hash(land.def.id) + uint64_t(i * 31 + size_t(step) * 7));
		const double much = drift(loop[i], 3, WORN);
		if (!chance.chance(1.9 * much - 0.35)) continue;
		const float size = float(chance.real(0.14, step ? 0.24 : 0.36)), yaw = float(chance.real(0, 6.28));
		const vec2 at = loop[i] + out[i] * (0.26f + 0.3f * size);
		const vec2 before = glm::floor(at + 0.45f * out[i]);
		if (land.at(int(before.x), int(before.y)) == 'X') continue;              // in a house, or in the mine's mouth
		if (!step && glm::distance(at, glm::floor(at) + 0.5f) < size) continue;  // where one stands
		if (step && inside(step - 1, at) < 0.4f) continue;                       // no ledge that would hold it
		const float foot = step ? top(step - 1, at) : 0;
		PropModels::hewn_stone(kit, {at.x, foot - 0.3f * size, at.y}, {size, 0.9f * size, 0.8f * size},
			make.beds[size_t(chance.whole(0, int64_t(make.beds.size()) - 1))], chance, yaw, 0.15f);
		// And crumbs around it.
		for (int k = step ? 2 : 0; k < 3; ++k) {
			const float along = float(chance.real(-0.6, 0.6)), off = float(chance.real(0.05, 0.4));
			const float part = size * float(chance.real(0.3, 0.5)), turn = float(chance.real(0, 6.28));
			const vec2 place = at + along * vec2(-out[i].y, out[i].x) + off * out[i];
			if (step && inside(step - 1, place) < 0.2f) continue;
			PropModels::hewn_stone(kit, {place.x, foot - 0.25f * part, place.y}, {part, 0.8f * part, 0.85f * part},
				make.beds[size_t(k)], chance, turn, 0.1f);
		}
	}
}

void Cliffs::draw(MeshKit& kit) const {
	if (by_the_sea) return draw_outcrops(kit, land, outline);
	kit.kind = KIND_STONE;
	for (int step = 0; step < steps(); ++step) {
		std::vector<Contour::Loop> splinters;
		for (const Contour::Loop& loop: over(0.25f, [&](vec2 at) { return inside(step, at); }).loops(make.error)) {
			if (size_of(loop) < 0.5f) splinters.push_back(loop);
			else {
				face(kit, step, loop);
				rubble(kit, step, loop);
			}
		}
		cover(kit, step, splinters);
	}
	if (!slides.empty()) slide(kit);
}

std::vector<ModelRef> Cliffs::models() const {
	constexpr float SIDE = 20;  // of a piece, in tiles
	std::vector<ModelRef> found;
	if (!any) return found;
	MeshKit whole;
	draw(whole);
	std::map<std::pair<int, int>, std::shared_ptr<MeshKit>> pieces;
	for (size_t i = 0; i < whole.corners.size(); i += 3) {
		const vec3 at = whole.corners[i].position / SIDE;
		std::shared_ptr<MeshKit>& piece = pieces[{int(std::floor(at.x)), int(std::floor(at.z))}];
		if (!piece) piece = std::make_shared<MeshKit>();
		for (size_t j = i; j < i + 3; ++j) piece->corners.push_back(whole.corners[j]);
	}
	for (const auto& [place, piece]: pieces)
		found.push_back(std::make_shared<Model>([kept = piece](MeshKit& kit) { kit.append_kit(*kept); }));
	return found;
}
