// Bodies of items: turned on a lathe, drawn along a path, rounded boxes, fish.
#include "models/items/kit.h"

#include <cmath>

using namespace ItemModels;

namespace {
// Lathe and tube both turn their input into a row of these, so that thinned() can serve either.
// Lathe puts the distance from the axis in x and the height in y and leaves z and w at zero.
struct Station {  // of a profile or path
	vec4 at;      // the place, and the radius of a tube
	Colour next;  // of the piece from here to the next one
};
}

static bool alike(Colour a, Colour b) {
	return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) < 0.06f;
}

// Leaves out the stations that nobody would miss at the kit's exactness. What they bounded takes their mean colour.
static std::vector<Station> thinned(const MeshKit& kit, const std::vector<Station>& all) {
	// Greedy: from the last kept station a piece grows for as long as straight() allows, then its
	// far end is kept and the next piece starts there. The first and the last station stay in any
	// case. The list must not be empty.
	std::vector<Station> kept = {all[0]};
	size_t from = 0;
	const auto length = [&](size_t i) { return glm::length(vec3(all[i + 1].at - all[i].at)); };
	const auto straight = [&](size_t to) {
		// All four numbers count, so a straight tube that swells in the middle keeps its station
		// there.
		const vec4 way = all[to].at - all[from].at;
		for (size_t i = from + 1; i < to; ++i) {
			const vec4 off = all[i].at - all[from].at;
			const float t = glm::clamp(glm::dot(off, way) / std::max(glm::dot(way, way), 1e-9f), 0.f, 1.f);
			if (!kit.skips(2 * glm::length(off - way * t))) return false;
			// A change of colour may go only if the shorter of the two pieces beside it is too
			// small to see; otherwise a visible band would be blurred into its neighbour.
			if (!alike(all[i - 1].next, all[i].next) && !kit.skips(std::min(length(i - 1), length(i)))) return false;
		}
		return true;
	};
	for (size_t to = 1; to < all.size(); ++to) {
		if (to + 1 < all.size() && straight(to + 1)) continue;
		Colour mean(0, 0, 0);
		float whole = 0;
		// Pieces are weighted by length: 0.1 and 0.3 count as a quarter and three quarters. The
		// tiny addend lets pieces of no length take part without a division by zero.
		for (size_t i = from; i < to; ++i) whole += length(i) + 1e-6f;
		for (size_t i = from; i < to; ++i) {
			const float part = (length(i) + 1e-6f) / whole;
			mean.r += all[i].next.r * part;
			mean.g += all[i].next.g * part;
			mean.b += all[i].next.b * part;
		}
		// The last kept station is still the one at from, so this paints the merged piece. A piece
		// that swallowed nothing keeps its exact colour, opacity included, which the mean does not
		// carry.
		kept.back().next = to == from + 1 ? all[from].next : mean;
		kept.push_back(all[to]);
		from = to;
	}
	return kept;
}

// Shadows are thrown by rough bodies. One of a bowl would cut across its hollow and darken it: there the outer wall,
// seen from both sides, will do.
static bool shell_for_shadow(const MeshKit& kit, std::vector<Station>& rows) {
	const bool for_shadow = kit.rounded(1, 8, 8) < 1;  // only these are smaller than told
	const auto lower = [](const Station& a, const Station& b) { return a.at.y < b.at.y; };
	const auto narrower = [](const Station& a, const Station& b) { return a.at.x < b.at.x; };
	const auto rim = std::max_element(rows.begin(), rows.end(), lower);
	const float widest = std::max_element(rows.begin(), rows.end(), narrower)->at.x;
	// A hollow is known by its profile ending lower than its highest point. A glass whose profile
	// ends at the rim is left as it is.
	if (!for_shadow || rim == rows.begin() || !lower(rows.back(), *rim)) return false;
	if (rim->at.x < 0.6f * widest) return false;  // an apple's dimple
	// With the inner wall gone, the outer one is walked back down so that its faces look both
	// ways: six stations up to the rim become eleven. The iterator rim must not be used after
	// this.
	rows.erase(rim + 1, rows.end());
	for (size_t i = rows.size() - 1; i-- > 0;) rows.push_back(rows[i]);
	return true;
}

// Each point of the profile, distance from the axis and height, becomes a ring of corners, and
// neighbouring rings are joined by two triangles a side. The profile should start at the bottom
// and climb the outside, since the normals and the caps take their direction from that order.
// Piece i takes band i, or the plain colour where the bands run out.
void ItemModels::lathe(MeshKit& kit, vec3 base, const Points& profile, Colour colour, const Lathe& how) {
	float widest = 0;
	for (const vec2 point: profile) widest = std::max(widest, point.x);
	const float growth = largest_scale(mat4(how.basis));
	if (profile.size() < 2 || kit.skips(2 * widest * growth)) return;
	std::vector<Station> rows;
	for (size_t i = 0; i < profile.size(); ++i)
		rows.push_back({vec4(profile[i], 0, 0), i < how.bands.size() ? how.bands[i] : colour});
	const bool shell = shell_for_shadow(kit, rows);
	if (!shell) rows = thinned(kit, rows);

	const int told = std::max(3, how.sides), lobes = how.lobes;
	int sides = shell ? std::min(told, 12) : kit.steps(told, widest * growth);
	// Furrows too shallow to see give way to their mean radius. If they stay, a reduced count of
	// sides is rounded up to a multiple of the lobes: with 8 lobes and 32 sides told, 18 becomes
	// (18 + 7) / 8 * 8 = 24.
	const bool lobed = lobes > 0 && !shell && !kit.skips(how.depth * widest * growth);
	// A simpler one needs a side on each lobe and one in each furrow.
	if (lobed && sides < told) sides = std::clamp((sides + lobes - 1) / lobes * lobes, std::min(2 * lobes, told), told);
	const float fit = kit.rounded(widest, sides, told) / widest;
	const auto radius = [&](int s) {
		if (lobes == 0) return fit;
		if (!lobed) return fit * (1 - how.depth / 2);
		// Side 0 lies on a crest. With 8 lobes, 32 sides and a depth of 0.16 the cosine reaches -1
		// at side 2, where the radius is 0.84 of the full one. The mean of both is the 0.92 of the
		// line above.
		return fit * (1 - how.depth * (0.5f - 0.5f * std::cos(2 * PI * float(lobes * (s % sides)) / float(sides))));
	};
	const auto local = [&](size_t i, int s) {
		return around(s % sides, sides) * (rows[i].at.x * radius(s)) + UP * rows[i].at.y;
	};
	const auto normal = [&](size_t i, int s) {
		// The rows before and after give the slope, held at the ends of the profile. On the axis
		// the ring shrinks to a point and the cross product to zero, so the normal is set by hand:
		// down for the first row, up for another.
		const vec3 up = local(std::min(i + 1, rows.size() - 1), s) - local(i == 0 ? 0 : i - 1, s);
		const vec3 n = glm::cross(up, local(i, s + 1) - local(i, s + sides - 1));
		return glm::dot(n, n) > 1e-14f ? glm::normalize(n) : i == 0 ? -UP : UP;
	};
	// What a side shows: the mean of the stripes that it stands for.
	const auto stripe = [&](int s) {
		Colour mean(0, 0, 0);
		// Integer division shares the told sides out among the drawn ones. With 12 told and 8
		// drawn, side 0 shows stripe 0 and side 1 the mean of stripes 1 and 2.
		const int first = s * told / sides, last = std::max(first + 1, (s + 1) * told / sides);
		for (int i = first; i < last; ++i) {
			const Colour one = how.stripes[size_t(i) % how.stripes.size()];
			mean.r += one.r;
			mean.g += one.g;
			mean.b += one.b;
		}
		const float count = float(last - first);
		return Colour(mean.r / count, mean.g / count, mean.b / count);
	};
	for (size_t i = 0; i + 1 < rows.size(); ++i) {
		const vec4 way = rows[i + 1].at - rows[i].at;
		if (glm::dot(way, way) < 1e-10f) continue;
		for (int s = 0; s < sides; ++s) {
			Colour shade = rows[i].next;
			if (!how.stripes.empty()) shade = how.bands.empty() ? stripe(s) : stripe(s).mixed(shade, 0.5f);
			const auto at = [&](size_t row, int side) { return base + how.basis * local(row, side); };
			// On a sharp rim the mean of both sides may look away from one of them, which then takes its own normal.
			const vec3 across = local(i, s + 1) - local(i, s) + local(i + 1, s + 1) - local(i + 1, s);
			const vec3 face = glm::cross(local(i + 1, s) - local(i, s), across);
			const auto seen = [&](size_t row, int side) {
				const vec3 n = normal(row, side);
				return how.basis * (glm::dot(n, face) > 0 ? n : glm::normalize(face));
			};
			const vec3 n0 = seen(i, s), n1 = seen(i, s + 1), n2 = seen(i + 1, s + 1), n3 = seen(i + 1, s);
			// On the axis two corners of the quad fall together, so the triangle that would have
			// no area is left out: this one if row i is there, the next if row i + 1 is.
			if (rows[i].at.x > 0.00001f) kit.tri_smooth(at(i, s), at(i, s + 1), at(i + 1, s + 1), n0, n1, n2, shade);
			if (rows[i + 1].at.x > 0.00001f)
				kit.tri_smooth(at(i, s), at(i + 1, s + 1), at(i + 1, s), n0, n2, n3, shade);
		}
	}
	const auto cap = [&](size_t i, vec3 up, Colour shade) {
		if (!how.caps || rows[i].at.x <= 0.0001f) return;
		const vec3 n = how.basis * up, middle = base + how.basis * (UP * rows[i].at.y);
		for (int s = 0; s < sides; ++s)
			kit.tri_smooth(middle, base + how.basis * local(i, s), base + how.basis * local(i, s + 1), n, n, n, shade);
	};
	cap(0, -UP, colour.darkened(0.2f));
	// Asked of the profile and not of rows, which may have been thinned. Six points make five
	// pieces, so five bands reach the last one and three do not.
	const bool last_band = how.bands.size() + 1 >= profile.size();
	cap(rows.size() - 1, UP, (last_band ? how.bands[profile.size() - 2] : colour).lightened(0.05f));
}

// The radii are spread evenly over the path by index, so one radius makes an even tube and two
// make a taper. The list must not be empty.
void ItemModels::tube(MeshKit& kit, const Path& path, const std::vector<float>& radii, Colour colour, const Tube& how) {
	const float widest = *std::max_element(radii.begin(), radii.end());
	if (path.size() < 2 || kit.skips(2 * widest)) return;
	std::vector<Station> line;
	for (size_t i = 0; i < path.size(); ++i) {
		// Four places with the radii 0.018 and 0.006: the second place is at 1 * 1 / 3, a third of
		// the way, and gets 0.014.
		const float along = float(i) * float(radii.size() - 1) / float(path.size() - 1);
		const size_t k = std::min(size_t(along), radii.size() - 1), next = std::min(k + 1, radii.size() - 1);
		line.push_back({vec4(path[i], glm::mix(radii[k], radii[next], along - float(k))),
			i < how.bands.size() ? how.bands[i] : colour});
	}
	const Colour start = colour, end = how.bands.size() + 1 >= path.size() ? how.bands[path.size() - 2] : colour;
	line = thinned(kit, line);

	const int told = std::max(3, how.sides), sides = kit.steps(told, widest);
	const float fit = kit.rounded(widest, sides, told) / widest;
	const size_t last = line.size() - 1;
	std::vector<vec3> across(line.size()), along(line.size());  // a frame that does not twist
	vec3 reference(0);
	for (size_t i = 0; i <= last; ++i) {
		const vec3 t = glm::normalize(vec3(line[std::min(i + 1, last)].at - line[i == 0 ? 0 : i - 1].at));
		// The first reference is square to the path, made from UP, or from the x axis where the
		// path is so steep that little would be left of UP. Later ones are the previous reference
		// less its part along the new direction, which keeps the corners of neighbouring rings in
		// line.
		if (i == 0) reference = glm::cross(t, std::abs(t.y) < 0.9f ? UP : vec3(1, 0, 0));
		else reference -= t * glm::dot(reference, t);
		// After a right-angled bend nothing may be left of the reference, and normalising it would
		// fail.
		if (glm::dot(reference, reference) < 1e-8f) reference = glm::cross(t, vec3(1, 0, 0));
		reference = glm::normalize(reference);
		across[i] = reference;
		along[i] = t;
	}
	const auto out = [&](size_t i, int s) {
		const float angle = 2 * PI * float(s % sides) / float(sides);
		return across[i] * std::cos(angle) + glm::cross(along[i], across[i]) * std::sin(angle);
	};
	const auto at = [&](size_t i, int s) { return vec3(line[i].at) + out(i, s) * (line[i].at.w * fit); };
	for (size_t i = 0; i < last; ++i)
		for (int s = 0; s < sides; ++s) {
			const vec3 n0 = out(i, s), n1 = out(i, s + 1), n2 = out(i + 1, s + 1), n3 = out(i + 1, s);
			kit.tri_smooth(at(i, s), at(i, s + 1), at(i + 1, s + 1), n0, n1, n2, line[i].next);
			kit.tri_smooth(at(i, s), at(i + 1, s + 1), at(i + 1, s), n0, n2, n3, line[i].next);
		}
	const auto cap = [&](size_t i, vec3 n, Colour shade) {
		if (!how.caps || line[i].at.w <= 0.0001f || kit.skips(line[i].at.w)) return;
		for (int s = 0; s < sides; ++s) kit.tri_smooth(vec3(line[i].at), at(i, s), at(i, s + 1), n, n, n, shade);
	};
	cap(0, -along[0], start.darkened(0.1f));
	cap(last, along[last], end.lightened(0.05f));
}

// A negative number to a broken power is not a number, so the sign is set aside and put back.
static float signed_power(float v, float e) { return std::copysign(std::pow(std::abs(v), e), v); }

void ItemModels::rounded_box(MeshKit& kit, vec3 centre, vec3 size, Colour colour, const Rounding& how) {
	const vec3 r = size / 2.f;
	const float widest = std::max({r.x, r.y, r.z}) * largest_scale(mat4(how.basis)), e = how.edge;
	// At 45 degrees the rounding reaches 0.7071 to the power e of the half size. For an edge of
	// 0.35 that is 0.886, so a slice 0.18 long loses about 0.02 there; if the kit skips that much,
	// a plain box does.
	if (e < 0.6f && kit.skips(2 * widest * (1 - std::pow(0.7071f, e)))) {  // nobody sees that its edges are round
		return kit.box(centre, size * 0.97f, colour, how.basis);
	}
	int segments = std::max(3, how.segments), rings = std::max(2, how.rings);
	// Eight by four still has a point at each corner, four would be a rhombus.
	if (kit.steps(segments, widest) < segments) {
		segments = std::min(segments, 8);
		rings = std::min(rings, 4);
	}
	const auto around_it = [&](int i, int j, float power) {
		const float up = -PI / 2 + PI * float(i) / float(rings),
					side = -PI + 2 * PI * float(j % segments) / float(segments);
		const float out = i == 0 || i == rings ? 0 : signed_power(std::cos(up), power);
		return vec3(out * signed_power(std::cos(side), power), signed_power(std::sin(up), power),
			out * signed_power(std::sin(side), power));
	};
	const auto at = [&](int i, int j) { return centre + how.basis * (r * around_it(i, j, e)); };
	const auto normal = [&](int i, int j) {
		// The normals of such a body come from the same angles with the power 2 - e, divided by
		// the half sizes. At e = 1 this is the plain ellipsoid.
		const vec3 n = around_it(i, j, 2 - e) / r;
		return glm::normalize(how.basis * (glm::dot(n, n) > 1e-12f ? n : vec3(0, i == 0 ? -1 : 1, 0)));
	};
	for (int i = 0; i < rings; ++i)
		for (int j = 0; j < segments; ++j) {
			const Colour shade = i == 0 ? colour.darkened(0.12f) : i == rings - 1 ? colour.lightened(0.04f) : colour;
			const vec3 n0 = normal(i, j), n1 = normal(i, j + 1), n2 = normal(i + 1, j + 1), n3 = normal(i + 1, j);
			if (i > 0) kit.tri_smooth(at(i, j), at(i, j + 1), at(i + 1, j + 1), n0, n1, n2, shade);
			if (i < rings - 1) kit.tri_smooth(at(i, j), at(i + 1, j + 1), at(i + 1, j), n0, n2, n3, shade);
		}
}

void ItemModels::tri_shaded(MeshKit& kit, const Shaded& a, const Shaded& b, const Shaded& c) {
	const size_t first = kit.corners.size();
	kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, a.colour);
	if (kit.corners.size() == first) return;
	const vec3 second = kit.corners[first + 1].position;  // the kit turns it outward
	// tri_smooth() takes one colour, so the other two corners are painted afterwards. Which of
	// them came second is told by whether it lies nearer to b or to c, both put through the kit's
	// transform first.
	const bool turned = glm::distance(second, apply(kit.xform, c.at)) < glm::distance(second, apply(kit.xform, b.at));
	kit.corners[first + 1].colour = turned ? c.colour : b.colour;
	kit.corners[first + 2].colour = turned ? b.colour : c.colour;
}

// Along: 0 at one end, 1 at the other. Up: 1 on the back, -1 below. Colours flow into each other.
static Colour loft_colour(const Loft& body, float along, float up) {
	const Colour side = body.flank.mixed(body.back, glm::smoothstep(0.2f, 0.75f, up));
	// The edges run downwards, so the belly grows as up falls: none at -0.1, half at -0.325, full
	// from -0.55 on.
	const Colour base = side.mixed(body.belly, glm::smoothstep(-0.1f, -0.55f, up));
	if (body.mark == "band" || body.mark == "darkband") {
		const float begins = body.mark == "band" ? 1 : glm::smoothstep(0.08f, 0.16f, along);
		return base.mixed(body.mark_colour, begins * glm::smoothstep(0.46f, 0.14f, std::abs(up)));
	}
	if (body.mark == "stripes") {
		const float ends = glm::smoothstep(0.16f, 0.2f, along) * glm::smoothstep(0.9f, 0.86f, along);
		return base.mixed(body.mark_colour,
			0.8f * ends * glm::smoothstep(0.1f, -0.45f, std::sin(9 * PI * along)) * glm::smoothstep(-0.5f, -0.1f, up));
	}
	if (body.mark == "patches") {
		const float round = std::acos(glm::clamp(up, -1.f, 1.f));
		const float much = std::sin(13 * along + 2 * round) + std::cos(3 * round - 7 * along);
		return base.mixed(body.mark_colour, glm::smoothstep(0.45f, 0.9f, much));
	}
	return base;
}

// Heights and widths are read at each index of the path, as are the opacities unless that list is
// empty, so they must be as long as it. The path must not run along z, where side is fixed, or
// above would vanish.
void ItemModels::loft(MeshKit& kit, const Loft& body) {
	const size_t count = body.path.size(), last = count - 1;
	const float widest = *std::max_element(body.heights.begin(), body.heights.end());
	if (count < 2 || kit.skips(2 * widest)) return;
	const int ring = kit.steps(body.ring, widest);
	const auto corner = [&](size_t i, int j) {
		const size_t before = i == 0 ? 0 : i - 1, after = std::min(i + 1, last);
		const vec3 step = body.path[after] - body.path[before], way = glm::normalize(step);
		const float angle = 2 * PI * float(j % ring) / float(ring), h = body.heights[i], w = body.widths[i];
		const float up = std::cos(angle), out = std::sin(angle), far = glm::length(step);
		const vec3 side(0, 0, 1), above = glm::normalize(glm::cross(side, way));
		// Where it grows thicker it looks ahead.
		const float ahead = (body.heights[after] - body.heights[before]) * up * up / std::max(h, 0.002f) +
							(body.widths[after] - body.widths[before]) * out * out / std::max(w, 0.002f);
		// Along is counted in stations, not in length: the fourth of eleven gets 0.3 wherever it
		// lies, so adding stations moves the marks.
		Colour colour = loft_colour(body, float(i) / float(last), up);
		if (!body.opacities.empty()) colour.a = body.opacities[i];
		return Shaded{body.path[i] + above * (h * up) + side * (w * out),
			glm::normalize(
				above * (up / std::max(h, 0.002f)) + side * (out / std::max(w, 0.002f)) - way * (ahead / far)),
			colour};
	};
	for (size_t i = 0; i < last; ++i)
		for (int j = 0; j < ring; ++j) {
			const Shaded a = corner(i, j), b = corner(i, j + 1), c = corner(i + 1, j + 1), d = corner(i + 1, j);
			tri_shaded(kit, a, b, c);
			tri_shaded(kit, a, c, d);
		}
	for (const size_t end: {size_t(0), last}) {
		const vec3 out = glm::normalize(end ? body.path[last] - body.path[last - 1] : body.path[0] - body.path[1]);
		const Colour tip = body.flank.faded(corner(end, 0).colour.a);
		for (int j = 0; j < ring; ++j)
			tri_shaded(
				kit, {body.path[end], out, tip}, {corner(end, j).at, out, tip}, {corner(end, j + 1).at, out, tip});
	}
}
