#include "models/outdoors/rocks.h"

#include "models/plants/trees.h"

#include <cmath>

using namespace PropModels;

namespace {
struct Plane {
	vec3 normal;
	float distance;
	float above(vec3 point) const { return glm::dot(normal, point) - distance; }
};

// What a plane shows of a body that is bounded by all of them.
std::vector<vec3> side(const std::vector<Plane>& planes, size_t number) {
	const Plane& plane = planes[number];
	const vec3 across = glm::normalize(glm::cross(plane.normal, std::abs(plane.normal.y) < 0.9f ? UP : vec3(1, 0, 0)));
	const vec3 along = glm::cross(plane.normal, across), middle = plane.normal * plane.distance;
	std::vector<vec3> outline = {middle + (across + along) * 9.f, middle + (along - across) * 9.f,
		middle - (across + along) * 9.f, middle + (across - along) * 9.f};
	for (size_t other = 0; other < planes.size(); ++other) {
		if (other == number) continue;
		std::vector<vec3> kept;
		for (size_t i = 0; i < outline.size(); ++i) {
			const vec3 from = outline[i], to = outline[(i + 1) % outline.size()];
			const float a = planes[other].above(from), b = planes[other].above(to);
			if (a <= 0) kept.push_back(from);
			if ((a < 0) != (b < 0)) kept.push_back(from + (to - from) * (a / (a - b)));
		}
		outline = std::move(kept);
	}
	return outline;
}

struct Facet {
	vec3 normal;
	std::vector<vec3> outline;
};

struct Ring {
	int count;
	double rise;
};
constexpr Ring HEWN[] = {{7, 0.12}, {5, 0.75}, {2, 1.3}}, WEATHERED[] = {{6, 0.2}, {4, 0.74}, {1, 1.32}};

std::vector<Plane> cuts(vec3 radii, Rng& rng, float block, std::span<const Ring> rings = HEWN, double deepest = 0.8) {
	std::vector<Plane> planes = {{-UP, 0}};
	for (const Ring& ring: rings)
		for (int i = 0; i < ring.count; ++i) {
			const double around = 2 * PI * (i + rng.real(-0.28, 0.28)) / ring.count + ring.rise * 4;
			const double rise = ring.rise + rng.real(-0.14, 0.14), cut = rng.real(deepest, 1.0);
			const vec3 normal(std::cos(rise) * std::cos(around), std::sin(rise), std::cos(rise) * std::sin(around));
			const double shoulder = 1 + double(block) * std::sin(2 * std::abs(rise));
			planes.push_back({normal, glm::length(normal * radii) * float(cut * shoulder)});
		}
	return planes;
}

std::vector<Facet> facets_of(const std::vector<Plane>& planes) {
	std::vector<Facet> facets;
	for (size_t i = 1; i < planes.size(); ++i)  // nobody sees the side it lies on
		facets.push_back({planes[i].normal, side(planes, i)});
	return facets;
}

std::vector<Facet> hewn(vec3 radii, Rng& rng, float block) { return facets_of(cuts(radii, rng, block)); }

void fill(MeshKit& kit, const std::vector<vec3>& outline, Colour colour) {
	for (size_t corner = 2; corner < outline.size(); ++corner)
		kit.tri(outline[0], outline[corner - 1], outline[corner], colour);
}
}

void PropModels::hewn_stone(MeshKit& kit, vec3 foot, vec3 radii, Colour colour, Rng& rng, float yaw, float block) {
	const Colour shades[] = {colour, colour.darkened(0.08f), colour.lightened(0.05f)};
	kit.push_at(foot, yaw);
	const int first = kit.vertex_count();
	int number = 0;
	for (const Facet& facet: hewn(radii, rng, block)) fill(kit, facet.outline, shades[number++ % 3]);
	kit.spherize(first, {0, radii.y * 0.3f, 0}, 0.3f);
	kit.pop();
}

// A few clear planes with a broad worn edge between them, which is lit as if it were round.
void PropModels::worn_stone(MeshKit& kit, vec3 foot, vec3 radii, Colour colour, Rng& rng, float yaw, float block) {
	std::vector<Plane> planes = cuts(radii, rng, block, WEATHERED, 0.7);
	const float wear = 0.2f * std::min({radii.x, radii.y, radii.z}), sunk = std::min(0.15f * radii.y, 0.09f);
	planes[0].distance = sunk;
	const auto rounded = [&](vec3 at) {
		vec3 normal(0);
		for (size_t i = 1; i < planes.size(); ++i)
			normal += planes[i].normal * glm::smoothstep(-wear, -1e-4f, planes[i].above(at));
		return glm::normalize(normal);
	};
	const auto shade = [&](Colour one, vec3 at) {
		const float up = glm::clamp(at.y / radii.y, 0.f, 1.f);
		return one.darkened(0.26f * (1 - up)).faded(WORN);
	};
	const bool plain = kit.skips(1.5f * wear);
	kit.push_at(foot, yaw);
	for (size_t i = 1; i < planes.size(); ++i) {
		const vec3 flat = planes[i].normal;
		const Colour face = colour.darkened(float(rng.real(0, 0.09))), edge = colour.lightened(0.13f);
		const std::vector<vec3> outline = side(planes, i);
		vec3 middle(0);
		for (const vec3 at: outline) middle += at / float(outline.size());
		const auto inner = [&](vec3 at) {
			return glm::mix(at, middle, std::min(0.5f, 1.5f * wear / std::max(glm::distance(at, middle), 1e-4f)));
		};
		for (size_t k = 0; k < outline.size(); ++k) {
			const vec3 a = outline[k], b = outline[(k + 1) % outline.size()], na = rounded(a), nb = rounded(b);
			const vec3 c = a - 0.45f * wear * na, d = b - 0.45f * wear * nb;
			const size_t first = kit.corners.size();
			if (plain) kit.tri_smooth(middle, c, d, flat, na, nb, face);
			else {
				const vec3 e = inner(a), f = inner(b);
				kit.tri_smooth(middle, e, f, flat, flat, flat, face);
				kit.tri_smooth(e, c, d, flat, na, nb, face);
				kit.tri_smooth(e, d, f, flat, nb, flat, face);
			}
			const mat4 back = glm::inverse(kit.xform);
			for (size_t j = first; j < kit.corners.size(); ++j) {
				const vec3 at = apply(back, kit.corners[j].position);
				const bool on_edge = glm::distance(at, c) < 1e-3f || glm::distance(at, d) < 1e-3f;
				kit.corners[j].colour = shade(on_edge ? edge : face, at);
			}
		}
	}
	kit.pop();
}

constexpr float CRAG = 0.22f;
static Rng crag_chance(int number) { return Rng(uint64_t(number) + 11); }

// White, as its place in the rocks tints it: light where it looks up, darker down its sides.
void PropModels::crag(MeshKit& kit, int number) {
	Rng rng = crag_chance(number);
	kit.kind = KIND_STONE;
	const int first = kit.vertex_count();
	int side = 0;
	for (const Facet& facet: hewn(vec3(1), rng, CRAG)) {
		const float up = glm::smoothstep(0.2f, 0.85f, facet.normal.y);
		fill(kit, facet.outline,
			Colour("c9c8c6").mixed("ffffff", up).darkened(up < 0.5f ? 0.05f * float(side++ % 3) : 0));
	}
	kit.spherize(first, {0, 0.3f, 0}, 0.3f);
}

vec3 PropModels::crag_surface(int number, const mat4& at, vec3 from, vec3 way) {
	Rng rng = crag_chance(number);
	const mat4 back = glm::inverse(at);
	const vec3 start = apply(back, from), step = mat3(back) * way;
	float reach = 0;
	for (const Plane& plane: cuts(vec3(1), rng, CRAG)) {
		const float toward = glm::dot(plane.normal, step);
		if (toward < 0) reach = std::max(reach, -plane.above(start) / toward);
	}
	return from + way * reach;
}

// Wind and water have rounded it: from above it must be no hexagon.
static void field_stone(MeshKit& kit, vec3 foot, vec3 radii, Colour colour, Rng& rng, float yaw) {
	constexpr Ring ROUNDED[] = {{10, 0.12}, {7, 0.66}, {3, 1.22}};
	kit.push_at(foot, yaw);
	const int first = kit.vertex_count();
	int number = 0;
	for (const Facet& facet: facets_of(cuts(radii, rng, 0, ROUNDED, 0.86)))
		fill(kit, facet.outline, colour.darkened(0.035f * float(number++ % 3)));
	kit.spherize(first, {0, 0.2f * radii.y, 0}, 0.5f);
	kit.pop();
}

// A flat stone in the grass with a small one leaning on it, the same on every farm.
static void meadow_rock(MeshKit& kit, const ModelParams& params, Rng&) {
	Rng rng(5);
	kit.kind = KIND_STONE;
	field_stone(kit, {-0.05f, 0, -0.03f}, {0.42f, 0.42f, 0.34f}, "a49e83", rng, 0.3f);
	if (PropModels::is_bare(params)) return;  // the small one lies below the snow
	field_stone(kit, {0.32f, 0, 0.2f}, {0.17f, 0.17f, 0.15f}, "a49e83", rng, 1.1f);
}

// As large as a meadow rock, but out in the surf: worn round, black with weed as high as the waves reach.
static void skerry(MeshKit& kit, const ModelParams&, Rng&) {
	constexpr Colour stone = "a0967c", weed = "3f4430";
	Rng rng(7);
	kit.kind = KIND_STONE;
	const size_t first = kit.corners.size();
	PropModels::worn_stone(kit, {-0.05f, 0, -0.03f}, {0.46f, 0.43f, 0.37f}, stone, rng, 0.3f, 0.2f);
	PropModels::worn_stone(kit, {0.3f, 0, 0.2f}, {0.2f, 0.26f, 0.17f}, stone, rng, 1.1f, 0.1f);
	PropModels::worn_stone(kit, {-0.36f, 0, 0.2f}, {0.15f, 0.22f, 0.14f}, stone, rng, 2.3f, 0.1f);
	for (size_t i = first; i < kit.corners.size(); ++i) {
		MeshKit::Corner& corner = kit.corners[i];
		corner.colour =
			corner.colour.mixed(weed.faded(PropModels::WORN), glm::smoothstep(0.32f, 0.2f, corner.position.y));
	}
}

// Lies loose, so no moss grows on it. Drawn as large as a meadow rock, meant to be placed much smaller.
static void pebbles(MeshKit& kit, const ModelParams& params, Rng& rng) {
	if (PropModels::is_bare(params)) kit.push_at({0, -0.11f, 0});  // the snow around them is as deep
	const Colour stone = Colour("a8967a").faded(PropModels::BARE);
	kit.kind = KIND_STONE;
	field_stone(kit, {}, {0.38f, 0.34f, 0.32f}, stone, rng, 0.4f);
	field_stone(kit, {0.52f, 0, 0.26f}, {0.2f, 0.2f, 0.18f}, stone.lightened(0.08f), rng, 1.3f);
	field_stone(kit, {-0.38f, 0, 0.5f}, {0.15f, 0.14f, 0.17f}, stone.darkened(0.1f), rng, 2.2f);
	if (PropModels::is_bare(params)) kit.pop();
}

// Fine earth, as moles push it up: a soft heap of crumbs, darkest where it is fresh. Planes and a hard edge would make a
// sawn-off trunk of it.
static void molehill(MeshKit& kit, const ModelParams&, Rng& rng) {
	const Colour earth = "584838";
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0, 0}, {0.25f, 0.095f, 0.22f}, earth, 14, 6, mat3(1), 0.12f);
	kit.sphere({0.03f, 0.02f, 0.02f}, {0.17f, 0.1f, 0.15f}, earth.darkened(0.05f), 12, 5, mat3(1), 0.2f);
	for (int i = 0; i < 26; ++i) {  // on the heap, and rolled off it
		const float a = 2.4f * float(i), far = 0.068f * std::sqrt(float(i)) + float(rng.real(0.0, 0.04));
		const float size = float(rng.real(0.025, 0.055)), rest = 1 - std::min(far * far / 0.07f, 1.f);
		kit.sphere({far * std::cos(a), 0.1f * std::sqrt(rest), 0.9f * far * std::sin(a)}, vec3(1.2f, 0.8f, 1) * size,
			i % 3 ? earth.lightened(0.02f * float(i % 5)) : earth.darkened(0.14f), 6, 3);
	}
}

// Field stones laid in a spiral, three times around, by nobody knows whom. Who follows it to its heart adds a pebble.
static void stone_spiral(MeshKit& kit) {
	constexpr float APART = 0.8f, STEP = 0.44f;
	Rng rng(31);
	mat(kit, KIND_STONE);
	float turn = 0.75f * 2 * PI;
	for (int i = 0; turn < 3.35f * 2 * PI; ++i) {
		const float radius = APART * turn / (2 * PI), size = draw(rng, 0.18, 0.25), tone = draw(rng, 0, 0.12);
		const vec3 at = out_at(turn) * radius;
		worn_stone(kit, at - vec3(0, 0.03f, 0), {size, draw(rng, 0.13, 0.2), 0.85f * size},
			Colour("c6bfae").darkened(tone), rng, turn);
		turn += STEP / radius;
	}
	float high = -0.03f;
	for (const float size: {0.3f, 0.2f, 0.12f}) {
		worn_stone(kit, {0.03f * std::sin(30 * size), high, 0.02f}, {size, 0.55f * size + 0.03f, 0.85f * size},
			"cfc8b6", rng, 9 * size, 0.2f);
		high += 0.47f * size;
	}
}

static constexpr PropModels::Recipe rows[] = {
	{"meadow_rock", meadow_rock,
		{.height = 0.4f, .foot_shade = true, .ripples = true, .bulk = Bulk::small, .snow = {0.12f, 0.06f, 0.62f}}},
	{"skerry", skerry, {.height = 0.43f, .ripples = true, .bulk = Bulk::large}},
	{"pebbles", pebbles, {.height = 0.34f, .flat = true, .snow = {0.13f, 0.06f, 0.57f}}},
	{"molehill", molehill, {.height = 0.2f}},
	{"stone_spiral", always_same<stone_spiral>, {.w = 6, .d = 6, .height = 0.4f}},
};
constinit const PropModels::Family PropModels::ROCKS = rows;
