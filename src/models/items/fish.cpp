// Fish. One recipe draws them all: each has its own fins, marks and face.
#include "models/cues.h"
#include "models/items/kit.h"

using namespace ItemModels;

namespace {
// Between them: how far scales lie on the wet skin.
constexpr float BARE_SKIN = Cue::opacity(Cue::BARE_SKIN), SCALES = Cue::opacity(Cue::SCALES);

// Each list ends up as one outline in tail_fin() or dorsal_fin(). There forked and tri break out
// of the switch to the shared return at the end, so a new value without a case of its own would be
// drawn as one of these.
enum Tail { forked, lunate, square, round_tail };
enum Dorsal { tri, small, spiny, long_fin, sail, back_fin };

// The defaults describe a plain fish and fill in whatever an entry of KINDS leaves out, so
// changing one changes every kind that doesn't set it. look_of() also hands out the bare defaults
// when nothing matches.
struct FishLook {
	std::string_view id;
	// Full height against length. A fish 0.68 long with 0.32 here gets a greatest half-height of
	// 0.5 * 0.32 * 0.68, about 0.109.
	float depth = 0.32f;  // of its length
	Tail tail = forked;
	Dorsal dorsal = tri;
	std::string_view mark = {};  // of the loft, or "dots" in a row
	// Factors on the usual size, where 1 changes nothing. Whiskers differ: at 0 none are drawn.
	float whiskers = 0, mouth = 1, eye = 1, pectoral = 1;
	// Not only a finish: KIND_METAL also turns on the see-through skin in body() and fins() and
	// the gill line in face().
	Surface kind = KIND_METAL;
	bool spots = false, lumps = false, glow_dots = false, plates = false, finlets = false;
	bool blunt = false, flat = false;  // the head: steep, or as broad as high
	bool bill = false, lure = false, teeth = false, bones = false;
};

// The designated initialisers must keep the order in which FishLook declares its fields, or this
// won't compile. Moving a field there means reordering entries here.
constexpr FishLook KINDS[] = {
	{.id = "anchovy", .depth = 0.2f, .dorsal = small, .mark = "band"},
	{.id = "tuna", .depth = 0.3f, .tail = lunate, .finlets = true},
	{.id = "sardine", .depth = 0.24f, .dorsal = small, .mark = "dots"},
	{.id = "bream", .depth = 0.46f, .dorsal = spiny},
	{.id = "largemouth_bass", .depth = 0.34f, .tail = square, .dorsal = spiny, .mark = "darkband", .mouth = 1.7f},
	{.id = "smallmouth_bass", .tail = square, .dorsal = spiny, .mark = "stripes"},
	{.id = "rainbow_trout", .depth = 0.28f, .tail = square, .mark = "band", .spots = true},
	{.id = "salmon", .depth = 0.3f, .spots = true},
	{.id = "walleye", .depth = 0.26f, .tail = square, .dorsal = spiny, .eye = 1.5f},
	{.id = "perch", .depth = 0.34f, .tail = square, .dorsal = spiny, .mark = "stripes"},
	{.id = "carp", .depth = 0.36f, .dorsal = long_fin, .whiskers = 0.5f},
	{.id = "catfish", .depth = 0.26f, .tail = round_tail, .dorsal = small, .whiskers = 1, .mouth = 1.6f, .flat = true},
	{.id = "pike", .depth = 0.18f, .tail = square, .dorsal = back_fin, .spots = true},
	{.id = "sunfish", .depth = 0.56f, .tail = round_tail, .dorsal = long_fin, .spots = true},
	{.id = "red_mullet", .depth = 0.28f, .whiskers = 0.4f},
	{.id = "herring", .depth = 0.26f, .dorsal = small, .mark = "band"},
	{.id = "red_snapper", .depth = 0.4f, .tail = square, .dorsal = spiny},
	{.id = "ghostfish",
		.depth = 0.42f,
		.tail = round_tail,
		.dorsal = long_fin,
		.eye = 1.7f,
		.kind = KIND_GLASS,
		.bones = true},
	{.id = "stonefish", .depth = 0.38f, .tail = round_tail, .dorsal = spiny, .mouth = 1.4f, .lumps = true},
	{.id = "ice_pip", .depth = 0.34f, .kind = KIND_GLASS},
	{.id = "sturgeon", .depth = 0.2f, .dorsal = small, .whiskers = 0.6f, .plates = true},
	{.id = "tiger_trout", .depth = 0.3f, .tail = square, .mark = "stripes"},
	{.id = "bullhead", .depth = 0.3f, .tail = round_tail, .dorsal = small, .whiskers = 0.8f, .flat = true},
	{.id = "tilapia", .depth = 0.42f, .tail = square, .dorsal = long_fin, .mark = "stripes"},
	{.id = "chub", .depth = 0.3f},
	{.id = "dorado", .depth = 0.36f, .dorsal = long_fin, .blunt = true},
	{.id = "albacore", .depth = 0.3f, .tail = lunate, .pectoral = 1.8f, .finlets = true},
	{.id = "shad", .dorsal = small, .mark = "dots"},
	{.id = "lingcod", .depth = 0.26f, .tail = round_tail, .dorsal = long_fin, .mouth = 1.5f, .spots = true},
	{.id = "midnight_carp", .depth = 0.36f, .dorsal = long_fin, .whiskers = 0.5f, .glow_dots = true},
	{.id = "woodskip", .depth = 0.3f, .tail = round_tail, .spots = true},
	{.id = "slimejack", .depth = 0.3f, .kind = KIND_GLASS},
	{.id = "azure_carp", .depth = 0.36f, .dorsal = long_fin, .whiskers = 1.3f, .kind = KIND_GLASS, .glow_dots = true},
	{.id = "crimson_sailfish", .depth = 0.24f, .tail = lunate, .dorsal = sail, .bill = true},
	{.id = "lantern_angler",
		.depth = 0.46f,
		.tail = round_tail,
		.dorsal = small,
		.mouth = 2,
		.lure = true,
		.teeth = true},
	{.id = "glacier_trout", .depth = 0.3f, .kind = KIND_GLASS, .spots = true},
	{.id = "mutant_koi", .depth = 0.34f, .dorsal = long_fin, .mark = "patches", .whiskers = 0.4f},
};

// Half-heights along the body, as parts of the greatest.
constexpr float ALONG[] = {0, 0.04f, 0.1f, 0.2f, 0.32f, 0.46f, 0.6f, 0.74f, 0.86f, 0.95f, 1};
// One value for each station of ALONG, snout first. The 1 at station 0.32 is what makes Body::high
// the greatest half-height. flowing() takes only arrays as long as ALONG, so a table with a value
// missing doesn't compile.
constexpr float USUAL[] = {0.12f, 0.44f, 0.7f, 0.9f, 1, 0.97f, 0.84f, 0.64f, 0.45f, 0.33f, 0.27f};
// body() thickens the skin around this point, face() bends the gill line about it, and the ribs
// and spine in marks() start from it.
constexpr float GILLS = 0.2f;  // there the head ends
// Differs from USUAL only in the first four stations, so a steep head joins the same trunk.
constexpr float BLUNT[] = {0.4f, 0.72f, 0.88f, 0.97f, 1, 0.97f, 0.84f, 0.64f, 0.45f, 0.33f, 0.27f};

// Through all of them, without corners.
float flowing(const float (&values)[std::size(ALONG)], float t) {
	// A cubic runs through each pair of neighbouring stations. Both sides of a station use the
	// same slope there, which is why no corner shows.
	constexpr size_t last = std::size(ALONG) - 1;
	size_t i = 0;
	while (i + 1 < last && t > ALONG[i + 1]) ++i;
	// The slope at a station is taken from its two neighbours, and at either end from the one
	// there is. Dividing by the true distance matters because the stations are unevenly spaced.
	const auto slope = [&](size_t at) {
		const size_t from = at == 0 ? 0 : at - 1, to = std::min(at + 1, last);
		return (values[to] - values[from]) / (ALONG[to] - ALONG[from]);
	};
	// Clamping s holds the end values for a t outside 0 to 1: 1.2 gives the last value, 0.27.
	const float wide = ALONG[i + 1] - ALONG[i], s = glm::clamp((t - ALONG[i]) / wide, 0.f, 1.f), r = 1 - s;
	// The slopes count per unit of t, so wide scales them to this stretch. In USUAL at t = 0.26, s
	// is 0.5 and the plain average is 0.95; slopes of about 1.36 and 0.27 lift it to about 0.966.
	// The curve can pass the table's greatest value by a hair, as it does just behind 0.32.
	return values[i] * (1 + 2 * s) * r * r + values[i + 1] * (3 - 2 * s) * s * s +
		   wide * s * r * (slope(i) * r - slope(i + 1) * s);
}

// The measures of one fish, set in fish() and then read by each drawing step. In the methods t
// runs from 0 at the snout to 1 where the tail fin begins.
struct Body {
	FishLook how;
	float length, high, snout, trunk;  // high: the greatest half-height; trunk: without the tail fin
	Colour c, c2, c3;
	// Empty until body() has run, so side() is of use only after that.
	MeshKit bare = MeshKit();  // before it had fins: what lies on it finds its skin here

	float x(float t) const { return snout + trunk * t; }
	float half(float t) const { return high * flowing(how.blunt ? BLUNT : USUAL, t); }
	// A flat head is 0.78 as wide as high at the snout and narrows to the usual 0.42 by t = 0.4,
	// where 2.5 * t reaches 1.
	float width(float t) const {
		return half(t) * (how.flat ? glm::mix(0.78f, 0.42f, glm::clamp(2.5f * t, 0.f, 1.f)) : 0.42f);
	}
	// Looks from the middle plane toward the viewer for the near flank. Here up is a real height,
	// not a part of high; callers with parts must multiply first, as draw_line() does.
	Skin side(float t, float up) const { return skin(bare, {x(t), up, 0}, {0, 0, 1}); }
};
}

// The whole table is searched for the form before the id is tried, so a known form wins over a
// known id. The result refers to static data and stays valid.
static const FishLook& look_of(const Look& look) {
	for (const std::string_view name: {look.form, look.id})
		for (const FishLook& fish: KINDS)
			if (fish.id == name) return fish;
	static constexpr FishLook any;
	return any;
}

// Has to run before fins(), face() and marks(), which find the skin through fish.bare, and after
// kit.kind is set, which decides whether opacities are given.
static void body(MeshKit& kit, Body& fish) {
	const FishLook& how = fish.how;
	const Colour c = fish.c;
	Loft loft_of = {.back = c.darkened(0.12f), .flank = c, .belly = fish.c2, .ring = 18, .mark = how.mark};
	loft_of.mark_colour = how.mark == "stripes" || how.mark == "darkband" ? c.darkened(0.4f)
						  : how.mark == "patches"                         ? fish.c3
																		  : fish.c3.mixed(fish.c2, 0.3f);
	// Three rings to each of the ten stretches of ALONG make 31 with the closing one; when the kit
	// skips small details, the 11 stations alone must do.
	const int parts = kit.skips(0.015f) ? 1 : 3, last = parts * int(std::size(ALONG) - 1);
	for (int i = 0; i <= last; ++i) {
		// The last ring would start a stretch that doesn't exist. With parts = 3 and i = 30, i /
		// parts is 10; held at 9, the mix below gets (30 - 27) / 3 = 1 and lands on the last
		// station.
		const int from = std::min(i / parts, int(std::size(ALONG)) - 2);
		const float t = glm::mix(ALONG[from], ALONG[from + 1], float(i - from * parts) / float(parts));
		loft_of.path.push_back({fish.x(t), 0, 0});
		loft_of.heights.push_back(fish.half(t));
		loft_of.widths.push_back(fish.width(t));
		// The head stays at BARE_SKIN up to t = 0.19 and reaches SCALES at 0.23. Other kinds leave
		// the list empty.
		if (kit.kind == KIND_METAL)
			loft_of.opacities.push_back(glm::mix(BARE_SKIN, SCALES, glm::smoothstep(GILLS - 0.01f, GILLS + 0.03f, t)));
	}
	loft(kit, loft_of);
	fish.bare = kit;
}

// Outlines run from the upper end of the foot around the tips to the lower end, because fin()
// takes the first and last point as its foot. The foot starts 0.02 inside the trunk so that no gap
// shows.
static Points tail_fin(const Body& fish) {
	const float x = fish.x(1), l = 0.25f * fish.length, h = fish.high;
	switch (fish.how.tail) {
	case forked: break;
	case lunate:
		return {{x - 0.02f, 0.25f * h}, {x + 0.85f * l, 1.3f * h}, {x + 0.45f * l, 0.12f * h},
			{x + 0.45f * l, -0.12f * h}, {x + 0.85f * l, -1.3f * h}, {x - 0.02f, -0.25f * h}};
	case square:
		return {{x - 0.02f, 0.3f * h}, {x + 0.92f * l, 0.95f * h}, {x + l, 0.3f * h}, {x + 0.96f * l, -0.3f * h},
			{x + 0.92f * l, -0.95f * h}, {x - 0.02f, -0.3f * h}};
	// Seven points on an arc from 70 to -70 degrees. The fourth, at 0 degrees, lies at x + l, so
	// the fin is as long as the other tails.
	case round_tail: {
		Points points = {{x - 0.02f, 0.3f * h}};
		for (int i = 0; i < 7; ++i) {
			const float a = glm::radians(70.f - 140.f * float(i) / 6);
			points.push_back({x + 0.2f * l + 0.8f * l * std::cos(a), 0.95f * h * std::sin(a)});
		}
		points.push_back({x - 0.02f, -0.3f * h});
		return points;
	}
	}
	return {{x - 0.02f, 0.3f * h}, {x + l, 1.1f * h}, {x + 0.5f * l, 0}, {x + l, -1.1f * h}, {x - 0.02f, -0.3f * h}};
}

// Points (along the body, above the back in parts of the body's height).
static Points dorsal_fin(Dorsal shape) {
	switch (shape) {
	case tri: break;
	case small: return {{0.36f, 0}, {0.44f, 0.4f}, {0.54f, 0}};
	case spiny:
		return {{0.24f, 0}, {0.28f, 0.62f}, {0.33f, 0.42f}, {0.38f, 0.66f}, {0.43f, 0.44f}, {0.48f, 0.6f},
			{0.54f, 0.42f}, {0.6f, 0.5f}, {0.68f, 0}};
	case long_fin: return {{0.2f, 0}, {0.26f, 0.4f}, {0.5f, 0.45f}, {0.74f, 0.38f}, {0.86f, 0}};
	case sail:
		return {{0.1f, 0}, {0.16f, 1.25f}, {0.28f, 1.5f}, {0.42f, 1.4f}, {0.56f, 1.1f}, {0.68f, 0.5f}, {0.76f, 0}};
	case back_fin: return {{0.62f, 0}, {0.72f, 0.55f}, {0.84f, 0}};
	}
	return {{0.3f, 0}, {0.38f, 0.65f}, {0.56f, 0}};
}

// From one end of its foot around to the other. Rays run out from the foot, and the skin between them is thin and pale.
static void fin(MeshKit& kit, const Path& outline, Colour colour) {
	if (kit.skips(0.015f)) return poly(kit, outline, colour);
	constexpr float APART = 0.02f, PLEAT = 0.003f;
	struct Ray {
		vec3 foot, tip;
		Colour colour;
	};
	std::vector<Ray> rays;
	float whole = 0, done = 0;
	for (size_t i = 1; i < outline.size(); ++i) whole += glm::distance(outline[i - 1], outline[i]);
	for (size_t i = 1; i < outline.size(); ++i) {
		const vec3 from = outline[i - 1], to = outline[i];
		const float length = glm::distance(from, to);
		// Always even, so that each edge starts and ends on a ray and the outline's corners keep
		// their sharp tips. An edge of 0.12 gives 2 * 3 = 6 steps of 0.02.
		const int parts = 2 * std::max(1, int(std::lround(length / (2 * APART))));
		// Later edges skip k = 0, since the edge before has already added that shared corner.
		for (int k = i > 1; k <= parts; ++k) {
			const float part = float(k) / float(parts);
			// The foot moves along in step with the distance covered on the outline, so the rays
			// spread evenly and don't cross at its ends.
			const vec3 foot = glm::mix(outline.front(), outline.back(), (done + part * length) / whole);
			const bool ray = k % 2 == 0;
			vec3 tip = glm::mix(from, to, part);
			// The skin between two rays draws back a twentieth of the way to the foot, which
			// scallops the edge. The shift in z then folds the fin into pleats that catch the
			// light differently.
			if (!ray) tip = glm::mix(tip, foot, 0.05f);
			tip.z += ray ? PLEAT : -PLEAT;
			rays.push_back({foot, tip, ray ? colour.darkened(0.16f) : colour.lightened(0.14f)});
		}
		done += length;
	}
	for (size_t i = 1; i < rays.size(); ++i) {
		const Ray &a = rays[i - 1], &b = rays[i];
		const auto side = [&](vec3 p, vec3 q, vec3 r, Colour cp, Colour cq, Colour cr) {
			const vec3 way = glm::cross(q - p, r - p);
			// Triangles without area have no normal, and normalising a zero vector would spoil the
			// mesh with NaN. This happens regularly: in a fan a.foot and b.foot coincide, so the
			// second triangle of each pair drops out.
			if (glm::dot(way, way) < 1e-12f) return;
			const vec3 normal = glm::normalize(way);
			// Once for each face, each with its own normal, so that the fin is lit from both
			// sides.
			for (const vec3 out: {normal, -normal}) tri_shaded(kit, {p, out, cp}, {q, out, cq}, {r, out, cr});
		};
		const Colour root = colour.darkened(0.1f);
		side(a.foot, a.tip, b.tip, root, a.colour, b.colour);
		side(a.foot, b.tip, b.foot, root, b.colour, root);
	}
}

static void flat_fin(MeshKit& kit, const Points& outline, Colour colour) {
	Path points;
	for (const vec2 point: outline) points.push_back({point, 0});
	fin(kit, points, colour);
}

static void fins(MeshKit& kit, const Body& fish) {
	// Matches the thin bare skin of the head; on other kinds the fins keep the full colour.
	const Colour c = kit.kind == KIND_METAL ? fish.c3.faded(BARE_SKIN) : fish.c3;
	const float h = fish.high;
	flat_fin(kit, tail_fin(fish), c);
	const auto on_body = [&](Points outline, float side) {  // the foot sits just inside
		// The first number of a point is t, the second a height in units of the greatest
		// half-height. The tip {0.38, 0.65} comes to about 0.9 * h + 0.65 * h = 1.55 * h, some
		// 0.55 * h above the back. A side of -1 mirrors it under the belly.
		for (vec2& p: outline) p = {fish.x(p.x), side * (0.9f * fish.half(p.x) + p.y * h)};
		return outline;
	};
	flat_fin(kit, on_body(dorsal_fin(fish.how.dorsal), 1), c);
	flat_fin(kit, on_body({{0.62f, 0}, {0.72f, 0.38f}, {0.8f, 0}}, -1), c.darkened(0.05f));
	flat_fin(kit, on_body({{0.36f, 0}, {0.42f, 0.32f}, {0.47f, 0}}, -1), c.darkened(0.05f));
	if (fish.how.finlets)
		for (const float t: {0.7f, 0.77f, 0.84f, 0.91f}) {
			const float y = 0.9f * fish.half(t);
			const vec2 a(fish.x(t), y), b(fish.x(t + 0.03f), y + 0.12f * h), d(fish.x(t + 0.05f), y - 0.02f);
			flat_fin(kit, {a, b, d}, c);
			// Mirroring reverses the turn of the outline; swapping the last two points turns it
			// back.
			flat_fin(kit, {{a.x, -a.y}, {d.x, -d.y}, {b.x, -b.y}}, c);
		}
	// The path begins and ends at root, so this fin is a fan growing from one spot on the near
	// flank. Growing z holds it off the skin. Only its reach along the body follows pectoral, not
	// its drop.
	const vec3 root = fish.side(0.24f, -0.22f * h).at;
	const float reach = fish.length * fish.how.pectoral;
	fin(kit, {root, root + vec3(0.1f * reach, 0.06f * h, 0.015f), root + vec3(0.085f * reach, -0.45f * h, 0.02f), root},
		c.lightened(0.05f));
}

// Round and wet, with a light in it.
static void wet_eye(MeshKit& kit, vec3 at, vec3 facing, float radius) {
	if (kit.steps(16, radius) < 8) return eye(kit, at, facing, 1.25f * radius);  // or one would not see it from afar
	const mat3 basis = basis_y(facing);
	const vec3 out = basis[1];
	kit.kind = KIND_GLAZE;
	kit.sphere(at, vec3(radius), "f6f2e8", 16, 10, basis);
	// The dark ball's centre lies 0.42 of the radius out and its own radius is 0.68, so it reaches
	// 1.1 and shows as a cap on the pale one.
	kit.sphere(at + out * (0.42f * radius), vec3(0.68f * radius), "1f1b22", 16, 8, basis);
	kit.kind = KIND_PLAIN;
	// The sideways shift is along the model's axes, not the eye's, so the glint sits up and toward
	// the snout however the eye is turned.
	kit.sphere(at + out * (0.98f * radius) + radius * vec3(-0.2f, 0.26f, 0), vec3(0.19f * radius), "ffffff", 8, 5);
}

// A line on the skin, bent toward the second point. Points: along the body, and up in parts of its greatest half-height.
static void draw_line(MeshKit& kit, const Body& fish, vec2 from, vec2 bent, vec2 to, float thick, Colour colour) {
	constexpr int PARTS = 8;
	Path line;
	for (int i = 0; i <= PARTS; ++i) {
		const float part = float(i) / PARTS;
		const vec2 at = glm::mix(glm::mix(from, bent, part), glm::mix(bent, to, part), part);
		// Each point is put on the skin by itself, so the line follows the curve of the flank.
		// Heights must stay within the body's outline at that t, or there is no skin to find.
		line.push_back(fish.side(at.x, at.y * fish.high).at);
	}
	tube(kit, line, {0.3f * thick, thick, thick, 0.3f * thick}, colour, {.sides = 6});
}

static void face(MeshKit& kit, const Body& fish) {
	const FishLook& how = fish.how;
	const float h = fish.high, x0 = fish.snout;
	// Sunk a little behind the skin, so the ball sits in the head instead of on it.
	const vec3 socket = fish.side(0.11f, 0.25f * fish.half(0.11f)).at - vec3(0, 0, 0.11f * fish.half(0.11f));
	wet_eye(kit, socket, {-0.2f, 0.1f, 1}, 0.027f * (fish.length / 0.68f) * how.eye);
	// Dividing by trunk turns a distance from the snout into the t that side() expects.
	const float cheek = fish.side(0.018f * how.mouth / fish.trunk, -0.14f * h).at.z;
	// Centre of the boxed mouth in z. The box is 0.3 * h deep, so its front comes to 0.02 * h
	// outside the cheek; the lower limit keeps it from sinking to the middle of a narrow snout.
	const float lips = std::max(0.1f * h, cheek - 0.13f * h), far = 0.065f * how.mouth;
	if (how.teeth || kit.skips(0.015f))
		kit.box({x0 + 0.018f * how.mouth, -0.14f * h, lips}, {0.04f * how.mouth, 0.012f * how.mouth, 0.3f * h},
			"3a2a2a", rolled(-0.15f));
	else draw_line(kit, fish, {0.004f, -0.03f}, {0.6f * far, -0.32f}, {far, -0.1f}, 0.006f, "3a2a2a");
	if (how.kind == KIND_METAL && !kit.skips(0.015f))  // the edge of the gill cover
		draw_line(kit, fish, {GILLS - 0.035f, 0.62f}, {GILLS + 0.04f, 0}, {GILLS - 0.045f, -0.62f}, 0.005f,
			fish.c.darkened(0.35f));
	if (how.teeth)
		for (int i = 0; i < 4; ++i) {  // in front of the lips and of the chin
			// Taking the further of the mouth's front and the chin's skin keeps the teeth from
			// vanishing into a chin that bulges.
			const float x = 0.012f + 0.016f * float(i), chin = fish.side(x / fish.trunk, -0.3f * h).at.z;
			kit.cone({x0 + x, -0.13f * h, std::max(lips + 0.15f * h, chin)}, 0.01f, 0.045f, "f4f0e0", 4, pitched(PI));
		}
	if (how.whiskers > 0)
		for (int i = 0; i < 2; ++i) {
			const vec3 from(x0 + 0.02f, -0.14f * h, (0.05f + 0.2f * float(i)) * h);
			tube(kit,
				{from, from + how.whiskers * vec3(0.02f, -0.05f, 0.01f),
					from + how.whiskers * vec3(0.07f, -0.11f, 0.02f + 0.02f * float(i))},
				{0.013f, 0.01f, 0.006f}, fish.c.darkened(0.35f), {.sides = 4, .caps = false});
		}
	if (how.bill)
		kit.rod({x0 + 0.02f, -0.02f * h, 0}, {x0 - 0.2f * fish.length, -0.08f * h, 0}, 0.022f, 0.003f,
			fish.c.darkened(0.2f), 5);
	if (how.lure) {
		// The rod starts 0.1 * h below this point, inside the head, so its open end is hidden.
		const vec3 root(fish.x(0.16f), 0.85f * h, 0);
		tube(kit,
			{root - vec3(0, 0.1f * h, 0), root + vec3(-0.02f, 0.5f * h, 0), root + vec3(-0.1f, 0.75f * h, 0),
				root + vec3(-0.16f, 0.6f * h, 0)},
			{0.009f, 0.008f, 0.007f, 0.006f}, fish.c.darkened(0.2f), {.sides = 4, .caps = false});
		kit.kind = KIND_GLOW;
		kit.sphere(root + vec3(-0.16f, 0.52f * h, 0), 0.042f, fish.c3, 8, 5);
		// marks() follows and counts on a plain kind.
		kit.kind = KIND_PLAIN;
	}
}

static void marks(MeshKit& kit, const Body& fish) {
	const FishLook& how = fish.how;
	// All the patterns gather in one list and are drawn by one loop, so lumps set the look of
	// everything in it.
	Points places;  // along the body, and around it: 0 on the back, a quarter turn faces the viewer
	if (how.spots)
		for (int i = 0; i < 9; ++i) places.push_back({0.22f + 0.62f * rnd(i, 17), 0.35f + 0.75f * rnd(i, 23)});
	if (how.mark == "dots")
		for (int i = 0; i < 5; ++i) places.push_back({0.25f + 0.09f * float(i), 0.9f});
	if (how.lumps)
		for (int i = 0; i < 14; ++i) places.push_back({0.1f + 0.8f * rnd(i, 31), 0.2f + 1.2f * rnd(i, 37)});
	const float size = 0.024f * (fish.length / 0.68f);  // smaller ones would be lost in a slot
	for (const vec2 place: places) {
		const float t = place.x, h = fish.half(t), w = fish.width(t);
		// Cast from the middle of the body through an ellipse of the local height and width. The
		// row of dots at 0.9 thus sits about 0.62 of the half-height up, on the near side.
		const auto [at, normal] = skin(fish.bare, {fish.x(t), 0, 0}, {0, h * std::cos(place.y), w * std::sin(place.y)});
		if (how.lumps || kit.skips(0.015f))
			dot(kit, at, normal, size, how.lumps ? fish.c.lightened(0.12f) : fish.c.darkened(0.4f), 0.4f);
		else kit.sphere(at, size * vec3(0.62f, 0.09f, 0.55f), fish.c.darkened(0.4f), 16, 4, basis_y(normal));
	}
	if (how.glow_dots) {
		kit.kind = KIND_GLOW;
		for (int i = 0; i < 6; ++i) {
			const float t = 0.22f + 0.1f * float(i);
			dot(kit, fish.side(t, 0.1f * fish.half(t)).at, {0, 0, 1}, 0.9f * size, fish.c2.lightened(0.3f), 0.5f);
		}
		kit.kind = KIND_PLAIN;
	}
	if (how.bones) {  // one sees through it
		const float thick = 0.55f * size;
		draw_line(kit, fish, {GILLS, 0}, {0.6f, 0.1f}, {0.98f, 0}, thick, "ffffff");
		for (int i = 0; i < 5; ++i) {
			// Divided by high because draw_line() multiplies by it again. Three quarters of the
			// local height keeps the ribs inside the outline even though their ends lie 0.05
			// further back, where the body is thinner.
			const float t = GILLS + 0.07f + 0.13f * float(i), high = 0.74f * fish.half(t) / fish.high;
			draw_line(kit, fish, {t + 0.05f, high}, {t - 0.04f, 0}, {t + 0.05f, -high}, thick, "ffffff");
		}
	}
	if (how.plates)
		for (int i = 0; i < 6; ++i) {
			const float t = 0.2f + 0.12f * float(i), h = fish.half(t);
			const Colour bone = fish.c2.mixed("ffffff", 0.3f);
			kit.cone({fish.x(t), 0.92f * h, 0}, 0.022f, 0.05f, bone, 4);
			kit.sphere(fish.side(t, 0.05f * h).at, {0.022f, 0.022f, 0.012f}, bone, 5, 3);
		}
}

static void fish(MeshKit& kit, const Look& look) {
	Body it = {.how = look_of(look), .c = look.c, .c2 = look.c2, .c3 = look.c3};
	// With k held to 0.5 to 1.5 the length runs from 0.52 to 0.84; k = 1 gives 0.68, the length
	// the eye and the marks are scaled against.
	it.length = 0.36f + 0.32f * glm::clamp(look.k, 0.5f, 1.5f);
	it.high = 0.5f * it.how.depth * it.length;
	it.snout = -it.length / 2;
	// The tail fin is up to a quarter of the length and starts at 0.8, so the whole fish comes out
	// slightly longer than length.
	it.trunk = 0.8f * it.length;
	const Pose pose(kit, leaned() * rolled(0.16f));
	// Set before body() and fins(), which both read kit.kind. It goes back to plain for face() and
	// marks(), which ask how.kind where the finish still matters.
	kit.kind = it.how.kind;
	body(kit, it);
	fins(kit, it);
	kit.kind = KIND_PLAIN;
	face(kit, it);
	marks(kit, it);
}

static void eel(MeshKit& kit, const Look& look) {
	constexpr int count = 16;
	const bool lava =
		look.id.find("lava") != std::string_view::npos || look.form.find("lava") != std::string_view::npos;
	const Pose pose(kit, leaned() * rolled(0.12f));
	Loft body = {.back = look.c.darkened(0.15f), .flank = look.c, .belly = look.c2, .ring = 14};
	for (int i = 0; i < count; ++i) {
		// 15 is count - 1, so that f ends at exactly 1; change the two together.
		const float f = float(i) / 15;
		// The head swells from 0.032 to 0.058 over the first tenth, the thickness holds to f =
		// 0.55, then thins to 0.008 at the tail. At f = 0.775 it is halfway, 0.033.
		const float h = f < 0.1f ? glm::mix(0.032f, 0.058f, f / 0.1f)
								 : glm::mix(0.058f, 0.008f, glm::clamp((f - 0.55f) / 0.45f, 0.f, 1.f));
		body.path.push_back({-0.4f + 0.82f * f, 0.075f * std::sin(2 * PI * 1.15f * f + 0.4f), 0});
		body.heights.push_back(h);
		body.widths.push_back(0.8f * h);
	}
	kit.kind = lava ? KIND_GLOW : KIND_METAL;
	if (!lava)
		for (int i = 0; i < count; ++i) body.opacities.push_back(i < 3 ? BARE_SKIN : SCALES);
	loft(kit, body);
	// Square to the path within the picture plane, so the fins follow the bends. At either end the
	// missing neighbour is replaced by the point itself.
	const auto up = [&](int i) {
		const vec3 way = body.path[size_t(std::min(i + 1, count - 1))] - body.path[size_t(std::max(i - 1, 0))];
		return glm::normalize(glm::cross(vec3(0, 0, 1), way));
	};
	// The upper fin starts at point 4, the lower at 8, and both run to the tail.
	for (const float side: {1.f, -1.f})
		for (int i = side > 0 ? 4 : 8; i + 1 < count; ++i) {
			const auto edge = [&](int at, float out) {
				const size_t k = size_t(at);
				// The foot lies at 0.8 of the half-height, inside the body. The fin narrows from
				// about 0.031 at point 4 to 0.019 at the last. Neighbouring pieces share an edge,
				// so the strip has no gaps.
				return body.path[k] + up(at) * (side * (0.8f * body.heights[k] + out * 0.035f * (1 - float(at) / 32)));
			};
			poly(kit, {edge(i, 0), edge(i + 1, 0), edge(i + 1, 1), edge(i, 1)},
				lava ? look.c3 : look.c3.faded(BARE_SKIN));
		}
	kit.kind = KIND_PLAIN;
	// The body is about 0.039 wide to this side at point 1, so a centre at 0.035 leaves roughly
	// half the eye outside.
	wet_eye(kit, body.path[1] + vec3(-0.005f, 0.02f, 0.035f), {-0.2f, 0.2f, 1}, 0.02f);
	kit.box(body.path[0] + vec3(0, -0.012f, 0.018f), {0.035f, 0.008f, 0.02f}, "3a2a2a");
	const vec3 root = body.path[2] + vec3(0, -0.02f, 0.036f);
	fin(kit, {root, root + vec3(0.05f, 0.01f, 0.01f), root + vec3(0.045f, -0.03f, 0.015f), root}, look.c3);
}

static void flatfish(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned() * rolled(0.12f));
	kit.kind = KIND_METAL;
	// This thin oval reaches 0.04 beyond the body all around and shows as its fringe of fins.
	slab(kit, {}, oval(36, 0.31f, 0.2f, 0.06f, 3), 0.02f, look.c3.faded(BARE_SKIN));
	kit.sphere({}, {0.27f, 0.16f, 0.05f}, look.c.faded(SCALES), 24, 14);
	// Copied before the tail is added, so the eyes, mouth and dots below are set on the body
	// itself.
	const MeshKit bare = kit;
	fin(kit, {{0.24f, 0.03f, 0}, {0.4f, 0.12f, 0}, {0.34f, 0, 0}, {0.4f, -0.12f, 0}, {0.24f, -0.03f, 0}},
		look.c3.faded(BARE_SKIN));
	kit.kind = KIND_PLAIN;
	const vec3 front(0, 0, 1);
	wet_eye(kit, skin(bare, {-0.17f, 0.05f, 0}, front).at, {0, 0.3f, 1}, 0.026f);
	wet_eye(kit, skin(bare, {-0.12f, 0.09f, 0}, front).at, {0, 0.3f, 1}, 0.024f);
	kit.box(skin(bare, {-0.24f, -0.02f, 0}, front).at, {0.04f, 0.01f, 0.01f}, "3a2a2a", rolled(0.4f));
	for (int i = 0; i < 9; ++i) {
		// With rnd between 0 and 1, the furthest corner is (0.2, 0.1). There (0.2 / 0.27)² + (0.1
		// / 0.16)² is about 0.94, still under 1, so each dot finds the body beneath it. Widening
		// the ranges could push some past its edge.
		const vec3 at(-0.1f + 0.3f * rnd(i, 3), -0.1f + 0.2f * rnd(i, 5), 0);
		dot(kit, skin(bare, at, front).at, front, 0.02f, look.c.darkened(0.25f).mixed(look.c2, i % 2 ? 0.2f : 0), 0.3f);
	}
}

static constexpr Recipe rows[] = {
	{"fish", fish, {"6a8aa8", "dde4ea", "5a7a98"}, Size::own},
	{"eel", eel, {"5a5a3a", "c8b890", "3a3a2a"}, Size::own},
	{"flatfish", flatfish, {"8a6a4a", "e8dcc8", "6a5038"}},
};
// constinit makes the compiler insist that this is built from constants, so it is ready before any
// code that runs at start-up. The rows must therefore stay constexpr.
constinit const Family ItemModels::FISH = rows;
