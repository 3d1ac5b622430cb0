// What makes bare stone a place: the masses that a cliff's walls have split into, and the boulders that have come
// down on a way.
#include "engine/drawing/mesh_kit.h"
#include "models/outdoors/rocks.h"
#include "world/land/cliffs.h"
#include "world/scenery/scatter_kit.h"

#include <cmath>

namespace {
constexpr int BEDS = 90;  // the first of the patterns that the beds of stone follow
// A loop by the way along it, in tiles.
class Path {
public:
	explicit Path(const Contour::Loop& corners) : loop(corners) {
		for (size_t i = 0; i < loop.size(); ++i) {
			begins.push_back(length);
			length += glm::distance(loop[i], loop[(i + 1) % loop.size()]);
		}
	}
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

// The nearest of hearts strewn so many tiles apart.
Cliffs::Block Cliffs::split(vec2 at, float apart, int pattern) {
	const vec2 place = at / apart, cell = glm::floor(place);
	float nearest = 9, next = 9;
	vec2 found(0), middle(0);
	for (int i = 0; i < 9; ++i) {
		const vec2 here = cell + vec2(i % 3 - 1, i / 3 - 1);
		const vec2 heart = here + 0.15f + 0.7f * vec2(chance_of(here, pattern), chance_of(here, pattern + 1));
		const float far = glm::distance(place, heart);
		if (far < nearest) {
			next = nearest;
			nearest = far;
			found = here;
			middle = heart;
		} else next = std::min(next, far);
	}
	return {apart * middle, apart * (next - nearest) / 2, chance_of(found, pattern + 2), chance_of(found, pattern + 4)};
}

// Some large masses have held; others have gone to pieces.
Cliffs::Block Cliffs::block_at(vec2 at) {
	constexpr float HELD = 0.55f;
	Block whole = split(at, 4.3f, 11);
	if (whole.own > HELD) {
		whole.own = (whole.own - HELD) / (1 - HELD);
		return whole;
	}
	Block part = split(at, 1.9f, 1);
	part.cleft = std::min(part.cleft, whole.cleft);
	return part;
}

// A cut through the wall, from its foot up and over the edge.
Cliffs::Cut Cliffs::cut(int step, vec2 at, vec2 out) const {
	constexpr float DEEP = 0.8f;  // so far in it reaches, but never to the other side of a narrow crest
	const float open = 0.85f * glm::clamp(0.5f + 0.5f * std::min(inside(step, at - out * DEEP) / DEEP, 1.f), 0.f, 1.f);
	// Where the next step stands on the very edge, both are one wall.
	const float free = step + 1 < steps() ? glm::smoothstep(0.3f, 0.05f, inside(step + 1, at - out * 0.5f)) : 1;
	const Block mass = block_at(at);
	const float split = glm::smoothstep(0.3f, 0.04f, mass.cleft);
	const float before = step ? inside(step - 1, at) : 1, flush = glm::smoothstep(0.45f, 0.2f, before);
	const float low = step ? top(step - 1, at + 0.25f * out) - 0.12f - 0.15f * flush : -0.1f, level = top(step, at);
	const float crag = mass.own > 0.4f ? 0.5f * (mass.own - 0.3f) * glm::smoothstep(0.42f, 0.8f, open) * free * room(at)
									   : -0.04f;  // where none stands up, turf hangs over
	const float high = std::max(level + glm::mix(crag, -0.12f * free, split), low + 0.1f), tall = high - low;
	// Of some masses the upper bed has worn back; the others stand whole.
	const float bed = 0.5f + 0.3f * (drift(at, 3.2f, BEDS + step) - 0.5f) + 0.3f * (mass.turn - 0.5f);
	const float worn = glm::smoothstep(0.6f, 0.7f, glm::fract(mass.own * 7 + 0.37f * float(step)));
	const float ledge = glm::smoothstep(0.5f, 0.9f, tall) * 0.24f * worn * (1 - split);
	const float askew = 0.3f * (mass.turn - 0.5f) * (at.x - mass.heart.x - at.y + mass.heart.y);
	const float stands = 0.08f + 0.26f * (mass.own - 0.5f) + askew - 0.32f * split + flush * before,
				lean = 0.05f + 0.13f * mass.turn;
	const float edge = std::min(0.12f / tall, 0.2f);
	const Colour lower = make.beds[mass.turn < 0.5f ? 2 : 0], upper = make.beds[mass.own < 0.5f ? 0 : 1];
	const struct {
		float up, in;
		Colour colour;
		float near = 0;  // to the edge over which snow hangs
	} rows[] = {{0, -0.03f, step ? lower.darkened(0.3f) : lower.mixed(make.foot, 0.6f)},
		{0.5f * bed, -0.02f, lower.darkened(0.12f)}, {bed - edge, 0.01f, lower},
		{bed - 0.2f * edge, 0.02f + 0.5f * ledge, lower.mixed(make.top, 0.7f * worn)},
		{bed + 0.25f * edge, 0.025f + ledge, upper.darkened(2 * ledge)}, {0.5f * (1 + bed), 0.03f + ledge, upper},
		{1 - 1.3f * edge, 0.05f + ledge, upper},
		{1 - 0.4f * edge, 0.04f + 0.07f * free + ledge, upper.mixed(make.top, 0.7f * free), free},
		{1, 0.05f + 0.19f * free + ledge, make.top.lightened(0.15f), free}};
	// Sides away from the sun and from the viewer get no light but that of the sky: as dark as that they look like gaps.
	const float aside = 0.18f * glm::smoothstep(0.4f, 1.f, out.x);
	Cut made;
	const auto put = [&](size_t row, float height, float in, Colour colour, float near) {
		in = std::min(in, in * open);
		in = std::max(in, -0.24f - (step ? std::max(before, 0.f) : 0));  // further out somebody stands
		made.at[row] = {at.x - out.x * in, height, at.y - out.y * in};
		made.colour[row] = colour.faded(glm::mix(CLIFF, OVERHANG, near));
	};
	for (size_t row = 0; row < std::size(rows); ++row)
		put(row, low + tall * rows[row].up, rows[row].in + lean * rows[row].up - stands,
			rows[row].colour.darkened(0.25f * split).lightened(aside), rows[row].near);
	// Further in it dives below what lies there, which may belong to a lower block.
	const float back = 0.34f + 0.3f * mass.own, behind = std::min(level, top(step, at - out * back));
	put(9, crag > 0 ? glm::mix(behind, high, 0.5f) - 0.03f : behind - 0.08f, back, make.top, 0.5f * free);
	put(10, std::min(level, top(step, at - out * DEEP)) - 0.14f, DEEP, make.top, 0);
	return made;
}

// Rock breaks along planes: in each block the line runs straight, with a bend only where it would leave the wall.
// Returns the way along it at each point.
std::vector<vec2> Cliffs::straighten(std::vector<vec2>& line) {
	constexpr float BENT = 0.22f;  // in tiles
	const size_t count = line.size();
	std::vector<vec2> hearts, ways(count);
	for (const vec2 at: line) hearts.push_back(block_at(at).heart);
	size_t begin = 0;
	while (begin < count && hearts[begin] == hearts[(begin + count - 1) % count]) ++begin;
	const std::vector<vec2> old = line;
	const auto at = [&](size_t i) { return old[(begin + i) % count]; };
	for (size_t from = 0, to; from < count; from = to + 1) {
		const auto bend = [&] {
			float most = 0;
			const vec2 way = glm::normalize(at(to) - at(from) + vec2(1e-5f, 0));
			for (size_t i = from; i < to; ++i) {
				const vec2 off = at(i) - at(from);
				const float out = off.y * way.x - off.x * way.y;  // below 0 it would cut off a nook where one can stand
				most = std::max(most, out < 0 ? -4 * out : out);
			}
			return most;
		};
		for (to = from; to + 1 < count && hearts[(begin + to + 1) % count] == hearts[(begin + from) % count];) {
			++to;
			if (bend() < BENT) continue;
			--to;
			break;
		}
		const vec2 way = to > from ? at(to) - at(from) : at(to + 1) - at(from + count - 1);
		for (size_t i = from; i <= to; ++i) {
			line[(begin + i) % count] =
				glm::mix(at(from), at(to), float(i - from) / float(std::max<size_t>(to - from, 1)));
			ways[(begin + i) % count] = glm::normalize(way + vec2(1e-5f, 0));
		}
	}
	return ways;
}

// Which way a block's side looks beside that cut, between two rows. It is one plane, however many cuts it took: or one
// would see each of them as a stripe.
static vec3 side_of(const auto& cuts, const std::vector<vec2>& ways, size_t cut, size_t row) {
	constexpr int WIDE = 4;
	const size_t count = cuts.size();
	vec3 rises = cuts[cut].at[row + 1] - cuts[cut].at[row], ends[2];
	for (const size_t step: {count - 1, size_t(1)}) {
		size_t at = cut;
		for (int k = 0; k < WIDE && ways[(at + step) % count] == ways[cut]; ++k) {
			at = (at + step) % count;
			rises += cuts[at].at[row + 1] - cuts[at].at[row];
		}
		ends[step == 1] = cuts[at].at[row];
	}
	return glm::cross(ends[1] - ends[0], rises);
}

// The bare rock: a few large masses with worn edges, all one skin.
void Cliffs::face(MeshKit& kit, int step, const Contour::Loop& loop) const {
	constexpr float APART = 0.25f, HEWN = 0.85f;  // 0: as if the sea had polished it
	const Path path(loop);
	const size_t count = std::max<size_t>(8, size_t(path.length / APART));
	std::vector<vec2> line;
	for (size_t i = 0; i < count; ++i) line.push_back(path.at(path.length * float(i) / float(count)));
	const std::vector<vec2> ways = straighten(line);
	std::vector<Cut> cuts;
	for (size_t i = 0; i < count; ++i) cuts.push_back(cut(step, line[i], {-ways[i].y, ways[i].x}));
	// Where two blocks meet a single cut may rise from both: that would be a spike.
	const std::vector<Cut> raw = cuts;
	for (size_t i = 0; i < count; ++i) {
		const float left = raw[(i + count - 1) % count].at[Cut::RIM + 1].y,
					right = raw[(i + 1) % count].at[Cut::RIM + 1].y;
		for (vec3& at: cuts[i].at) at.y = std::min(at.y, std::max(left, right) + 0.04f);
	}
	using Place = std::pair<size_t, size_t>;  // the cut, and the row in it
	const auto facing = [&](Place one) {
		const auto [i, row] = one;
		const vec3 along = cuts[(i + 1) % count].at[row] - cuts[(i + count - 1) % count].at[row];
		const vec3 up = cuts[i].at[std::min(row + 1, Cut::ROWS - 1)] - cuts[i].at[row ? row - 1 : 0];
		return glm::normalize(glm::cross(along, up) + vec3(0, 1e-5f, 0));
	};
	const auto skin = [&](Place a, Place b, Place c) {
		const Place places[] = {a, b, c};
		const size_t low = std::min({a.second, b.second, c.second});
		const bool whole = ways[a.first] == ways[b.first] && ways[a.first] == ways[c.first];
		vec3 at[3], normal[3];
		for (int i = 0; i < 3; ++i) {
			at[i] = cuts[places[i].first].at[places[i].second];
			normal[i] = facing(places[i]);
		}
		const vec3 flat = glm::cross(at[1] - at[0], at[2] - at[0]);
		if (glm::length(flat) < 1e-5f) return;
		for (int i = 0; i < 3; ++i)  // soft where snow lies: it would end in shards, and the skin tear below its cap
			if (const size_t row = places[i].second; row < Cut::RIM && row != Cut::LEDGE && row != Cut::LEDGE + 1) {
				const vec3 side = whole ? side_of(cuts, ways, places[i].first, low) : flat;
				const vec3 hewn = glm::length(side) > 1e-5f ? side : flat;
				normal[i] = glm::normalize(glm::mix(normal[i], glm::normalize(hewn), HEWN) + vec3(0, 1e-5f, 0));
			}
		const size_t first = kit.corners.size();
		kit.tri_smooth(at[0], at[1], at[2], normal[0], normal[1], normal[2], {});
		for (size_t i = first; i < kit.corners.size(); ++i)
			for (int j = 0; j < 3; ++j)
				if (kit.corners[i].position == at[j])
					kit.corners[i].colour = cuts[places[j].first].colour[places[j].second];
	};
	for (size_t i = 0; i < count; ++i) {
		const size_t next = (i + 1) % count;
		if (beyond(line[i]) && beyond(line[next])) continue;
		for (size_t row = 0; row + 1 < Cut::ROWS; ++row) {
			skin({i, row}, {next, row}, {next, row + 1});
			skin({i, row}, {next, row + 1}, {i, row + 1});
		}
	}
}

// Boulders as they came to rest: nobody gets through.
void Cliffs::slide(MeshKit& kit) const {
	const vec2 middle = (slides.front() + slides.back()) / 2.f;
	const float half = glm::distance(slides.front(), slides.back()) / 2 + 0.7f;
	Rng chance(29);
	kit.kind = KIND_STONE;
	for (int i = 0; i < 26; ++i) {
		const float off = float(chance.real(-1.15, 1.15)), along = float(chance.real(-1, 1)) * half;
		const float heap = 1 - 0.7f * std::abs(off),
					size = (0.3f + 0.36f * float(chance.real())) * (0.45f + 0.6f * heap);
		const float yaw = float(chance.real(0, 6.28)), under = top(0, middle + vec2(off, along));
		const float rest = std::max(under, 0.f) * heap - 0.3f * size;
		PropModels::hewn_stone(kit, {middle.x + off, rest, middle.y + along}, {size, 0.95f * size, 0.85f * size},
			make.beds[size_t(i) % make.beds.size()].darkened(0.04f * float(i % 4)), chance, yaw, 0.12f);
	}
}
