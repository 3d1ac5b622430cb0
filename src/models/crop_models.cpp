/*
 * Draws one crop at one stage of growth into a MeshKit. The build function looks the id up in
 * CROPS and makes seeds and sprouts from fixed shapes; later stages go to garden_crop or
 * kitchen_crop if those know the id, and otherwise to a Plant in the style of its table row. On
 * that last path a ripe plant gets its yield from produce, which appends the item model that
 * growing picks. The kit's frames, kind and sway are shared: a pushed frame must be popped on each
 * way out, and kind and sway hold until they are set again.
 */
#include "models/crop_models.h"

#include "data/crops.h"
#include "models/model_cache.h"
#include "models/prop_kit.h"

#include <cmath>

using CropModels::growing, PropModels::blade, PropModels::leaf_cover, PropModels::out_at;

namespace {
// The leaf's two greens, the height now, and the recipes of each style.
struct Plant {
	MeshKit& kit;
	Colour light, dark;
	// For plants that also grow wider this is the full height, even when young, as the kit's frame
	// already shrinks them.
	float height;

	Colour green(int i) const { return i % 2 ? dark : light; }
	void rosette(int leaves) const;
	void bushy() const;
	void vine() const;
	void stalk(bool broad) const;
	void wheat(bool ears, bool ripe) const;
	void clump(vec3 at, vec3 radii, float yaw, Colour colour) const;
	void flower() const;
	void fruiting() const;
	void ground() const;
	void berry_bush() const;
};
}

static void mound(MeshKit& kit) {
	kit.sphere({0, 0.02f, 0}, {0.16f, 0.05f, 0.13f}, "5b3f2c", 8, 4);
	for (const float a: {0.f, 2.1f, 4.2f})
		kit.sphere({std::sin(a) * 0.06f, 0.06f, std::cos(a) * 0.05f}, 0.022f, "e2cf8a", 5, 3);
}

static void sprout(MeshKit& kit, Colour leaf) {
	kit.sway = 0.1f;
	kit.rod({}, {0, 0.14f, 0}, 0.018f, 0.012f, leaf.darkened(0.15f), 5);
	kit.sway = 0.3f;
	kit.leaf({0, 0.12f, 0}, 0.14f, 0.06f, leaf.lightened(0.1f), 0.4f, 1);
	kit.leaf({0, 0.12f, 0}, 0.14f, 0.06f, leaf.lightened(0.05f), 0.4f + PI, 1);
}

static void trellis(MeshKit& kit, float height) {
	const Colour wood = "a07a50";
	kit.kind = KIND_WOOD;
	for (const float x: {-0.32f, 0.32f}) kit.box({x, height * 0.55f, -0.05f}, {0.05f, height * 1.1f, 0.05f}, wood);
	for (int i = 0; i < 3; ++i)
		kit.box({0, height * (0.35f + 0.3f * float(i)), -0.05f}, {0.7f, 0.035f, 0.035f}, wood.lightened(0.05f));
	// Back to plain, or the plant drawn next would count as wood.
	kit.kind = KIND_PLAIN;
}

// An oval that rises outward from its root.
static void round_leaf(MeshKit& kit, vec3 root, float length, float width, Colour colour, float yaw) {
	const mat3 frame = yawed(yaw) * pitched(-0.78f);
	// The centre lies 0.47 of the length out and the half-length is 0.48, so the oval begins just
	// behind the root and ends at 0.95 of the length.
	kit.sphere(root + frame * vec3(0, 0, 0.47f * length), {width, 0.034f, 0.48f * length}, colour, 10, 5, frame);
}

void Plant::rosette(int leaves) const {
	kit.sway = 0.35f;
	for (int i = 0; i < leaves; ++i) {
		const float a = 2 * PI * float(i) / float(leaves) + 0.3f;
		round_leaf(kit, out_at(a) * 0.035f + vec3(0, 0.02f, 0), height * (0.8f + 0.12f * float(i % 3)),
			0.09f + 0.13f * height, green(i), a);
	}
}

void Plant::bushy() const {
	kit.sway = 0.4f;
	for (int i = 0; i < 9; ++i) {
		// 2.4 radians is close to the golden angle, so successive leaves do not stand above one
		// another.
		const float a = 2.4f * float(i);
		kit.leaf(
			out_at(a) * 0.08f + vec3(0, 0.02f, 0), height * (0.7f + 0.15f * float(i % 3)), 0.1f, green(i), a, 0.55f);
	}
	kit.sway = 0.3f;
	const vec3 middle(0, 0.45f * height, 0), radii(0.22f, 0.35f * height, 0.22f);
	kit.blob(middle, radii, light.darkened(0.12f), 0.2f, 7, 4);
	leaf_cover(kit, {middle, radii * 1.1f, light, 26, 2});
}

void Plant::vine() const {
	for (int level = 0; level < 8; ++level)
		for (const float side: {-1.f, 1.f}) {  // outward from the stem, in front of the trellis
			// The sway grows with the level, from 0.25 to 0.6, so that the top moves more than the
			// foot. The stem therefore sets its own afterwards.
			kit.sway = 0.25f + 0.05f * float(level);
			kit.leaf({0.01f, height * (0.14f + 0.11f * float(level)), 0.02f}, level % 2 ? 0.2f : 0.25f, 0.08f,
				green(level), -side * (level % 2 ? 0.3f : 0.7f), -side * 1.1f);
		}
	kit.sway = 0.15f;
	kit.rod({}, {0.02f, 0.95f * height, 0.02f}, 0.02f, 0.012f, dark, 5);
}

// A long leaf that rises from its root and bends over, creased along the middle. `full`: where it is widest, 0 to 1.
static void arched_leaf(
	MeshKit& kit, vec3 root, float yaw, vec2 size, float lift, float droop, float full, Colour colour) {
	// size.x is half the width and size.y the reach outward. A leaf that the kit skips at its full
	// width is not drawn at all; a narrow one gets three parts instead of five.
	if (kit.skips(2 * size.x)) return;
	const int parts = kit.skips(0.2f * size.x) ? 3 : 5;
	const vec3 way = out_at(yaw), side(way.z, 0, -way.x);
	const auto middle = [&](float t) {
		// lift raises the middle and droop lowers the end. With 0.11 and 0.28, as for maize, the
		// leaf is 0.04 above its root halfway and 0.28 below it at the end. A negative droop, as
		// in flower, makes it rise all the way.
		return root + way * (size.y * t) + vec3(0, 4 * lift * t * (1 - t) - droop * t * t, 0);
	};
	const auto half = [&](float t) {
		// The exponent maps t = full to 0.5, where the sine peaks; for 0.35 it is 0.66. So full
		// must lie strictly between 0 and 1, or the logarithms break down. The second term gives
		// the root some width and fades out toward the pointed tip.
		return size.x * std::sin(PI * std::pow(t, std::log(0.5f) / std::log(full))) + 0.12f * size.x * (1 - t);
	};
	for (int i = 0; i < parts; ++i) {
		const float from = float(i) / float(parts), to = float(i + 1) / float(parts);
		for (const float s: {-1.f, 1.f}) {
			const auto edge = [&](float t) { return middle(t) + s * half(t) * side + vec3(0, 0.32f * half(t), 0); };
			const auto normal = [&](float t) {
				// middle is a polynomial and may be asked a little before 0 or beyond 1. half may
				// not: a negative t raised to a fractional power is not a number.
				const vec3 along = middle(t + 0.01f) - middle(t - 0.01f);
				return glm::normalize(glm::cross(along, s * (side * s + vec3(0, 0.32f, 0))) * s);
			};
			const auto piece = [&](vec3 a, vec3 b, vec3 c, float ta, float tb, float tc) {
				if (s > 0) {
					std::swap(b, c);
					std::swap(tb, tc);
				}
				const Colour lit = colour.lightened(0.07f * from + (s > 0 ? 0.03f : 0));
				kit.tri_smooth(a, b, c, normal(ta), normal(tb), normal(tc), lit);
				// The same triangle again with its corners in reverse order, its normals negated
				// and a darker colour, so that the leaf has two sides.
				kit.tri_smooth(a, c, b, -normal(ta), -normal(tc), -normal(tb), lit.darkened(0.12f));
			};
			piece(middle(from), middle(to), edge(to), from, to, to);
			piece(middle(from), edge(to), edge(from), from, to, from);
		}
	}
}

// Like maize, or with the broad leaves of sunflowers. They are shorter toward the top.
void Plant::stalk(bool broad) const {
	kit.sway = 0.15f;
	kit.rod({}, {0, height, 0}, 0.03f, 0.01f, dark, 6);
	for (int i = 0; i < (broad ? 6 : 7); ++i) {
		const vec3 root(0, height * (0.12f + (broad ? 0.11f : 0.1f) * float(i)), 0);
		// From a height of 1.4 on, the first factor for maize is 1. A young plant of 0.84 gets
		// 0.35 + 0.65 * 0.6 = 0.74, and its seventh leaf 0.58 of that, about 0.43.
		const float shorter = (0.35f + 0.65f * std::min(broad ? height : height / 1.4f, 1.f)) * (1 - 0.07f * float(i));
		kit.sway = 0.3f + 0.08f * float(i);
		if (broad) arched_leaf(kit, root, 2.2f * float(i), vec2(0.115f, 0.34f) * shorter, 0.06f, 0.08f, 0.4f, green(i));
		else
			arched_leaf(kit, root, 2.2f * float(i) + 0.7f, vec2(0.06f, 0.62f) * shorter, 0.11f, 0.28f, 0.35f, green(i));
	}
}

// Thin straws close together. Ripe ears are golden, and the straw is nearly so.
void Plant::wheat(bool ears, bool ripe) const {
	const Colour gold = "e0b755", straw = ripe ? light.mixed(gold, 0.6f) : light;
	for (int i = 0; i < 13; ++i) {
		const float a = 2.4f * float(i), tall = height * (0.8f + 0.07f * float(i % 4));
		// The square root spreads the straws evenly over the disc, where a plain fraction would
		// crowd them in the middle. The first stands at the centre, the last 0.26 out.
		const vec3 foot = out_at(a) * (0.27f * std::sqrt(float(i) / 13));
		kit.sway = 0.45f;
		blade(kit, foot, a, tall, 0.055f, 0.06f, i % 2 ? straw.darkened(0.12f) : straw);
		blade(kit, foot, a + 2, 0.6f * tall, 0.05f, 0.16f, straw.darkened(0.06f));
		if (ears)
			kit.sphere(foot + out_at(a) * 0.055f + vec3(0, 0.95f * tall, 0), {0.026f, 0.085f, 0.026f},
				ripe ? gold.darkened(0.05f * float(i % 3)) : light.lightened(0.15f), 6, 4);
	}
}

void Plant::flower() const {
	kit.sway = 0.3f;
	kit.rod({}, {0, 0.9f * height, 0}, 0.016f, 0.012f, dark, 5);
	// The leaves rise to their ends because their droop is negative. No bloom is drawn here: build
	// adds a bud at stage 3, and produce the yield at stage 4.
	for (int i = 0; i < 4; ++i)
		arched_leaf(kit, {0, 0.01f, 0}, 1.6f * float(i), {0.045f, 0.26f * height}, 0.06f * height, -0.34f * height,
			0.4f, green(i));
}

// A round leaf that bends down outward.
void Plant::clump(vec3 at, vec3 radii, float yaw, Colour colour) const {
	kit.sphere(at, radii, colour, 10, 4, yawed(yaw) * pitched(0.35f));
}

void Plant::fruiting() const {
	kit.sway = 0.15f;
	kit.rod({}, {0, 0.9f * height, 0}, 0.03f, 0.018f, dark, 5);
	kit.sway = 0.35f;
	for (int i = 0; i < 7; ++i)
		clump(out_at(2.3f * float(i)) * 0.16f + vec3(0, height * (0.25f + 0.18f * float(i % 4)), 0),
			{0.1f, 0.045f, 0.14f}, 2.3f * float(i), green(i));
}

void Plant::ground() const {
	kit.sway = 0.25f;
	for (int i = 0; i < 6; ++i)
		clump(out_at(2 * PI * float(i) / 6) * 0.24f + vec3(0, 0.08f + 0.03f * float(i % 2), 0), {0.14f, 0.05f, 0.18f},
			2 * PI * float(i) / 6, green(i));
	for (const float yaw: {0.6f, 2.7f, 4.8f})  // no wreath while there is no fruit
		clump(out_at(yaw) * 0.07f + vec3(0, 0.15f, 0), {0.1f, 0.04f, 0.13f}, yaw, light.lightened(0.06f));
	kit.sway = 0.1f;
	kit.rod({-0.3f, 0.03f, 0.1f}, {0.3f, 0.03f, -0.1f}, 0.015f, 0.015f, dark, 4);
}

void Plant::berry_bush() const {
	kit.sway = 0.3f;
	for (int i = 0; i < 8; ++i)
		kit.sphere(
			out_at(2 * PI * float(i) / 8) * 0.15f + vec3(0, 0.45f * height, 0), {0.13f, 0.08f, 0.13f}, green(i), 10, 4);
	kit.sway = 0.2f;
	const vec3 middle(0, 0.35f * height, 0), radii(0.2f, 0.35f * height, 0.2f);
	kit.blob(middle, radii, dark, 0.15f, 7, 4);
	leaf_cover(kit, {middle, radii * 1.1f, light, 26, 2});
}

static void draw_plant(const Plant& plant, CropStyle style, std::string_view id) {
	// There is no default, so a compiler that checks switches over enums can name a style that was
	// left out. Wheat does not come here, as build draws it first.
	switch (style) {
	case CropStyle::rosette: plant.rosette(7); break;
	case CropStyle::tuber: plant.rosette(6); break;
	case CropStyle::bushy: plant.bushy(); break;
	case CropStyle::vine: plant.vine(); break;
	case CropStyle::stalk: plant.stalk(id == "sunflower"); break;
	case CropStyle::flower: plant.flower(); break;
	case CropStyle::fruiting: plant.fruiting(); break;
	case CropStyle::ground: plant.ground(); break;
	case CropStyle::berry_bush: plant.berry_bush(); break;
	}
}

// Others only grow taller: a young bush as wide as a grown one would seem to stand still.
static bool grows_wider(CropStyle style) {
	return style == CropStyle::ground || style == CropStyle::bushy || style == CropStyle::fruiting ||
		   style == CropStyle::berry_bush;
}

ModelRef CropModels::growing(std::string_view id) {
	constexpr std::pair<std::string_view, std::string_view> others[] = {{"melon", "whole_melon"},
		{"green_bean", "hanging_beans"}, {"starfruit", "hanging_star"}, {"coffee_bean", "single_bean"}};
	for (const auto& [item, on_plant]: others)
		if (item == id) return ModelCache::item(on_plant);
	return ModelCache::item(id);
}

// What would be lost in its leaves hangs before them, as large as it is told.
static bool hang_out(MeshKit& kit, std::string_view id, const ModelRef& item) {
	const auto hang = [&](vec3 at, const mat3& turn) { kit.append_model(*item, placed(at, turn)); };
	const auto ring = [&](int count, float out, float low, float high, float tilt, float size) {
		for (int i = 0; i < count; ++i) {
			const float yaw = 2 * PI * float(i) / float(count);
			// Read from the right: the item is sized, turned about itself, tipped, and then turned
			// toward its place in the ring.
			hang(out_at(yaw) * out + vec3(0, i % 2 ? high : low, 0), yawed(yaw) * pitched(tilt) * yawed(yaw) * size);
		}
	};
	// The places and sizes below are fixed and do not follow the crop's table row; if its height
	// changes there, they must be changed by hand.
	if (id == "green_bean") {
		for (int i = 0; i < 6; ++i)
			hang({i % 2 ? 0.17f : -0.17f, 0.12f + 0.2f * float(i), 0.15f}, yawed(0.4f * float(i)));
	} else if (id == "starfruit") {
		hang({0, 0.58f, 0}, mat3(0.62f));
		ring(3, 0.22f, 0.42f, 0.42f, 0.65f, 0.72f);
	} else if (id == "coffee_bean") {
		hang({0, 0.62f, 0}, yawed(0.6f) * 0.85f);
		ring(6, 0.2f, 0.42f, 0.5f, 0.7f, 0.85f);
	} else {
		return false;
	}
	return true;
}

// Cobs grow at the stem, upright and half in their husks; above them stands the tassel.
static void ears(MeshKit& kit, float height, Colour leaf, auto&& hang) {
	for (const float side: {-1.f, 1.f}) {
		const vec3 at(0.055f * side, (side > 0 ? 0.5f : 0.38f) * height, 0.05f);
		const mat3 lean = rolled(-0.3f * side);
		hang(at, lean * rolled(0.95f));
		for (const float turn: {-0.9f, 0.9f})
			kit.sphere(at + lean * vec3(0.045f * turn, 0.07f, 0), {0.045f, 0.15f, 0.07f}, leaf.lightened(0.12f), 8, 5,
				lean * rolled(-0.2f * turn));
	}
	for (int i = 0; i < 5; ++i)
		blade(kit, {0, 0.97f * height, 0}, 1.26f * float(i), 0.24f, 0.03f, 0.1f + 0.03f * float(i % 2), "d8bd72");
}

// The ripe plant carries what it yields.
static void produce(MeshKit& kit, const CropKind& crop, std::string_view id) {
	const float h = float(crop.look.height), size = float(crop.look.produce);
	const ModelRef item = growing(crop.yields_from.size() ? *crop.yields_from.begin() : id);
	// This comes first, since these ids need neither a style's place nor the table's produce size.
	if (hang_out(kit, id, item)) return;
	const auto hang = [&](vec3 at, float scale, const mat3& turn = mat3(1)) {
		kit.append_model(*item, placed(at, turn * (scale * size)));
	};
	// hang multiplies by size again, so the item ends up at 0.42 * max(size, 0.8): a size of 0.5
	// gives 0.67 * 0.5 = 0.34. The size must be above 0, as it divides here.
	const float small = 0.42f * std::max(1.f, 0.8f / size);  // the smallest would not be seen
	switch (crop.look.style) {
	case CropStyle::rosette: return hang({0, 0.02f, 0.02f}, 0.9f);
	case CropStyle::tuber: return hang({0.08f, 0, 0.14f}, 0.6f);
	case CropStyle::bushy:  // the tallest bush would hide it from behind
		return hang({0, (h > 1 ? 0.72f : 0.5f) * h, 0.12f}, 0.7f);
	case CropStyle::flower: return hang({0, 0.72f * h, 0}, 0.75f);
	case CropStyle::ground: return hang({0, 0, 0.03f}, 0.95f);
	case CropStyle::vine:  // in front of its trellis
		hang({0.14f, 0.55f * h, 0.12f}, small);
		hang({-0.12f, 0.72f * h, 0.1f}, small, yawed(1.3f));
		return hang({0.05f, 0.35f * h, 0.16f}, small, yawed(2.6f));
	case CropStyle::fruiting:
	case CropStyle::berry_bush: {  // all around, on the leaves: it is seen from any side
		const float out = crop.look.style == CropStyle::fruiting ? 0.18f : 0.21f;
		hang(out_at(0.4f) * out + vec3(0, 0.5f * h, 0), small, yawed(0.4f));
		hang(out_at(2.5f) * (out - 0.04f) + vec3(0, 0.62f * h, 0), small, yawed(2.5f));
		return hang(out_at(4.6f) * out + vec3(0, 0.4f * h, 0), small, yawed(4.6f));
	}
	case CropStyle::stalk:
		if (id == "sunflower") {              // its neck grows out of the stalk
			const mat3 bent = pitched(0.2f);  // its face turned to us rather than to the sky
			const vec3 foot(0.026f, item->bounds().low.y, -0.112f);
			// Taking away the turned and scaled foot puts that point of the model, rather than its
			// origin, on the stalk at 0.86 of its height. The factor 1.2 * size must stay equal to
			// the one that hang applies.
			return hang(vec3(0, 0.86f * h, 0) - bent * foot * (1.2f * size), 1.2f, bent);
		}
		if (id == "wheat" || id == "amaranth") return hang({0, 0.6f * h, 0}, 0.8f);
		return ears(kit, h, crop.look.leaf, [&](vec3 at, const mat3& turn) {
			const vec3 foot(-0.22f, 0.05f, 0.06f);  // of the cob, which lies aslant
			// The cob is held by its foot in the same way, so both uses of 0.8 belong together.
			hang(at - turn * foot * (0.8f * size), 0.8f, turn);
		});
	}
}

void CropModels::build(MeshKit& kit, std::string_view id, int stage) {
	static const CropKind unknown = {.look = {CropStyle::rosette, "6f9a4a", 0.45, 0.8}};
	const CropKind* known = CROPS.find(id);
	const CropKind& crop = known ? *known : unknown;
	const Colour leaf = crop.look.leaf;
	const float height = float(crop.look.height), grown = stage == 2 ? 0.6f : 1;
	// Drawn before any frame is pushed, so the trellis has its full height from the sprout on.
	if (crop.trellis && stage >= 1) trellis(kit, height);
	if (stage == 0) return mound(kit);
	if (stage == 1) return sprout(kit, leaf);
	// These draw their own produce, so they leave before the call at the end.
	if (is_garden_crop(id)) {
		kit.push_at({}, 0, grown);
		garden_crop(kit, id, stage, leaf);
		return kit.pop();
	}
	kit.push_at({}, 0, grown);
	const bool drawn = kitchen_crop(kit, id, stage, leaf);
	// Popped before the answer is looked at, so that the frames are even on both ways out.
	kit.pop();
	if (drawn) return;
	const bool spreads = grows_wider(crop.look.style);
	kit.push_at({}, 0, spreads ? grown : 1);
	// A young plant is shrunk just once, by the frame or by its height. A spreading one of height
	// 0.8 keeps 0.8 in a frame of 0.6 and stands 0.48 high and narrower too; a stalk of 1.4 gets a
	// height of 0.84 in a frame of 1.
	const Plant plant{kit, leaf, leaf.darkened(0.18f), spreads ? height : height * grown};
	if (id == "wheat") plant.wheat(stage >= 3, stage >= 4);
	else draw_plant(plant, crop.look.style, id);
	kit.sway = 0;
	kit.pop();
	if (crop.look.style == CropStyle::flower && stage == 3) kit.sphere({0, 0.92f * height, 0}, 0.05f, "9bc27a", 6, 3);
	if (stage >= 4) produce(kit, crop, id);
}

void CropModels::dead(MeshKit& kit) {
	// Five steps of 1.3 make about one full turn. Neither kind nor sway is set here, so those that
	// the kit has on entry hold.
	for (int i = 0; i < 5; ++i) kit.leaf({}, 0.25f, 0.05f, "8a7650", 1.3f * float(i), 1.25f);
	kit.rod({}, {0.03f, 0.2f, 0}, 0.02f, 0.01f, "6e5a3e", 4);
}
