// What can be gathered, while it still grows: small and many like all that is wild, but of the colours that tell it apart.
// In a hand or a slot each has a model of its own (item_*.cpp).
#include "data/items.h"
#include "models/buildings/building_kit.h"
#include "models/model_cache.h"
#include "models/plants/plants.h"
#include "models/snow_quilt.h"

#include <algorithm>
#include <cmath>

using namespace PropModels;

namespace {
struct Wild {
	std::string_view id;
	Colour first, second;  // of its item: of a flower petals and heart, of the others themselves and their leaves
};

// Splits 0xRRGGBB into parts from 0 to 1: 0xff8000 gives 1, 0.502 and 0. A negative code gives the
// default colour.
Colour told(int code) {
	return code < 0 ? Colour()
					: Colour(float(code >> 16 & 255) / 255, float(code >> 8 & 255) / 255, float(code & 255) / 255);
}

// An open flower that looks there. "cup": 0 lies flat, 1 is as good as closed.
void bloom(MeshKit& kit, vec3 at, vec3 looks, float radius, int petals, float cup, Colour colour, Colour heart) {
	const mat3 basis = basis_up(glm::normalize(looks));
	mat(kit, KIND_PLAIN);
	for (int i = 0; i < petals; ++i) {
		const float a = 2 * PI * (float(i) + 0.2f) / float(petals);
		const vec3 out = basis * vec3(std::cos(a), 0, std::sin(a)), aside = basis * vec3(-std::sin(a), 0, std::cos(a));
		// A petal bends at its middle. Cupping draws the tip inward and lifts it: at 0 it ends a
		// full radius out and 0.1 up, at 0.6 it ends 0.67 out and a full radius up.
		const vec3 middle = at + radius * (0.6f * out + 0.7f * cup * basis[1]),
				   tip = at + radius * ((1 - 0.55f * cup) * out + (0.1f + 1.5f * cup) * basis[1]);
		// Half a petal's width shrinks with their number, but never exceeds 0.42 of the radius: 11
		// petals get 0.19, 4 get 0.42 instead of 0.53.
		const vec3 half = aside * radius * std::min(2.1f / float(petals), 0.42f);
		const Colour shade = colour.darkened(i % 2 ? 0.07f : 0);
		// The inside comes first; the outside is added from a cup of 0.3 on, which of the flowers
		// here only the crocus with 0.6 reaches.
		for (const float face: {1.f, -1.f}) {
			if (face < 0 && cup < 0.3f) continue;  // nobody sees it from below
			const vec3 want = face * (basis[1] - cup * out);
			tri_facing(kit, at, middle - half, middle + half, shade.darkened(0.08f), want);
			tri_facing(kit, middle - half, middle + half, tip, shade, want);
		}
	}
	kit.sphere(at + 0.08f * radius * basis[1], vec3(0.32f, 0.22f, 0.32f) * radius, heart, 6, 3, basis);
}

void blades(MeshKit& kit, int count, float tall, float width, float spread, Colour colour) {
	mat(kit, KIND_PICKED, 0.2f);
	for (int i = 0; i < count; ++i) {
		// Lengths run through 0, 5, 3, 1, 6, 4, 2 sixths of the last quarter, so neighbours differ
		// and the shortest has 0.75 of `tall`.
		const float turn = 2.4f * float(i), part = 0.75f + 0.25f * float(i * 5 % 7) / 6;
		blade(kit, 0.035f * out_at(turn), turn, tall * part, width, spread * part,
			colour.lightened(0.03f * float(i % 4)));
	}
}

// Leaves that lie around the foot like a star.
void rosette(MeshKit& kit, int count, float length, float width, float lift, Colour colour) {
	mat(kit, KIND_PICKED, 0.1f);
	for (int i = 0; i < count; ++i)
		leaf_out(kit, {0, 0.015f, 0}, 2.4f * float(i), length * (0.75f + 0.25f * float(i % 3) / 2), width, lift,
			0.6f * lift, colour.darkened(0.05f * float(i % 3)));
}

struct Head {
	vec3 at;
	float size = 1;
};

// Draws a stem and then its head, for each head in turn. The material is set anew every time,
// since bloom() leaves KIND_PLAIN behind. Stems start at a fifth of the head's distance and so
// lean outward; heads look outward, up and towards +z. That direction isn't of unit length:
// whoever needs it so must normalize it.
void on_stems(MeshKit& kit, std::initializer_list<Head> heads, const auto& draw_head) {
	for (const Head& one: heads) {
		mat(kit, KIND_PICKED);
		kit.rod({0.2f * one.at.x, 0, 0.2f * one.at.z}, one.at, 0.012f, 0.009f, "5f9a4a", 4);
		draw_head(one, vec3(1.2f * one.at.x, 0.55f, 1.2f * one.at.z + 0.32f));
	}
}

void daffodil(MeshKit& kit, const Wild& look) {
	blades(kit, 13, 0.33f, 0.045f, 0.14f, "5a8f4c");
	on_stems(kit,
		{{{-0.1f, 0.4f, 0.03f}}, {{0.09f, 0.34f, 0.09f}, 0.9f}, {{0.04f, 0.43f, -0.09f}, 0.95f},
			{{-0.03f, 0.25f, 0.15f}, 0.8f}},
		[&](const Head& one, vec3 looks) {
			const float size = 0.088f * one.size;
			bloom(kit, one.at, looks, size, 6, 0.08f, look.first, look.second);
			kit.cylinder(
				one.at, 0.25f * size, 0.42f * size, 0.5f * size, look.second, 7, true, basis_up(glm::normalize(looks)));
		});
}

void dandelion(MeshKit& kit, const Wild& look) {
	rosette(kit, 11, 0.25f, 0.034f, 0.05f, "5c8f3c");
	on_stems(kit,
		{{{-0.09f, 0.19f, 0.05f}}, {{0.1f, 0.14f, 0.09f}, 0.9f}, {{0.05f, 0.22f, -0.07f}, 0.95f},
			{{-0.02f, 0.12f, 0.15f}, 0.8f}},
		[&](const Head& one, vec3 looks) {
			bloom(kit, one.at, looks, 0.07f * one.size, 11, 0.05f, look.first, look.second);
			bloom(kit, one.at + 0.012f * looks, looks, 0.045f * one.size, 9, 0.25f, look.first.lightened(0.1f),
				look.second);
		});
}

void crocus(MeshKit& kit, const Wild& look) {
	blades(kit, 12, 0.15f, 0.02f, 0.09f, "5a8a55");
	on_stems(kit,
		{{{-0.1f, 0.08f, 0.02f}}, {{0.08f, 0.07f, 0.09f}, 0.85f}, {{0.06f, 0.1f, -0.08f}},
			{{-0.04f, 0.06f, 0.14f}, 0.7f}},
		[&](const Head& one, vec3 looks) {
			// One more upward makes it look almost straight to the sky: y grows from 0.55 to 1.55.
			bloom(kit, one.at, looks + vec3(0, 1, 0), 0.08f * one.size, 6, 0.6f, look.first, look.second);
		});
}

void sweet_pea(MeshKit& kit, const Wild& look) {
	rosette(kit, 9, 0.2f, 0.045f, 0.12f, "6a9a55");
	on_stems(kit,
		{{{-0.13f, 0.36f, 0.02f}}, {{0.12f, 0.3f, 0.06f}}, {{0.03f, 0.43f, -0.08f}}, {{-0.02f, 0.24f, 0.15f}}},
		[&](const Head& one, vec3 looks) {
			for (int i = 0; i < 3; ++i) {
				const float down = 0.06f * float(i), aside = i % 2 ? 0.035f : -0.03f;
				bloom(kit, one.at * vec3(1 - down, 1, 1 - down) + vec3(aside, -down, 0.012f), looks, 0.055f, 4, 0.2f,
					look.first.lightened(0.08f * float(i)), look.second);
			}
		});
}

// Of a root one sees the shoulders, in earth that it has broken open, and its leaves.
void root(MeshKit& kit, const Wild& look) {
	mat(kit, KIND_PLAIN);
	// snow_in() knows this earth by its being low and dark: red 0x7d is 0.49, just under the limit
	// of 0.5. A paler brown would stay brown in snow.
	kit.sphere({}, {0.17f, 0.018f, 0.14f}, "7d5c41", 11, 3, mat3(1), 0.3f);
	kit.sphere({0, 0.035f, 0}, {0.085f, 0.085f, 0.085f}, look.first, 9, 5);
	kit.cylinder({0, 0.095f, 0}, 0.055f, 0.035f, 0.045f, look.first.darkened(0.12f), 7);
	mat(kit, KIND_PICKED, 0.25f);
	for (int i = 0; i < 8; ++i)
		leaf_out(kit, {0, 0.13f, 0}, 2.4f * float(i), 0.24f + 0.02f * float(i % 3), 0.05f, 0.2f - 0.02f * float(i),
			0.05f, look.second.darkened(0.16f + 0.06f * float(i % 3)));
}

void leek(MeshKit& kit, const Wild& look) {
	const bool onion = look.id == "spring_onion";
	// Spring onions stand six together, thin, with two leaves each; everything else drawn here is
	// two thick shafts with seven.
	for (int i = 0; i < (onion ? 6 : 2); ++i) {
		const vec3 foot = (onion ? 0.07f : 0.085f) * out_at(2.4f * float(i) + 0.6f);
		const float thick = onion ? 0.02f : 0.04f, tall = onion ? 0.11f : 0.15f;
		mat(kit, KIND_PLAIN);
		kit.sphere(foot, {1.9f * thick + 0.02f, 0.02f, 1.9f * thick + 0.02f}, "6b4c35", 7, 3);
		kit.cylinder(foot, 1.1f * thick, thick, tall, look.first, 7);
		mat(kit, KIND_PICKED, 0.2f);
		// Leaves begin at 0.8 of the shaft's height, inside it, so that no gap shows.
		for (int k = 0; k < (onion ? 2 : 7); ++k)
			blade(kit, foot + vec3(0, 0.8f * tall, 0), 0.9f * float(k) + float(i),
				onion ? 0.26f : 0.3f - 0.02f * float(k), onion ? 0.034f : 0.06f, onion ? 0.05f : 0.17f,
				look.second.darkened(0.05f * float(k % 3)));
	}
}

// Canes that bow under what they bear.
void berries(MeshKit& kit, const Wild& look) {
	for (int i = 0; i < 7; ++i) {
		// Each cane rises to `top`, then droops outward to `tip`: the first from 0.34 to 0.23, the
		// seventh from 0.22 to 0.14.
		const vec3 out = out_at(2.4f * float(i)), top = out * 0.13f + vec3(0, 0.34f - 0.02f * float(i), 0),
				   tip = out * 0.27f + vec3(0, 0.23f - 0.015f * float(i), 0);
		mat(kit, KIND_PICKED, 0.1f);
		kit.rod({}, top, 0.013f, 0.01f, "6d5638", 4);
		kit.rod(top, tip, 0.01f, 0.006f, "6d5638", 4);
		for (int k = 0; k < 5; ++k)
			leaf_out(kit, glm::mix(top, tip, 0.25f * float(k)), 2.4f * float(i) + 1.3f * float(k) - 2.6f, 0.13f, 0.046f,
				0.025f, 0.035f, look.second.darkened(0.06f * float(k % 3)));
		mat(kit, KIND_PLAIN);
		for (int k = 0; k < 3; ++k)
			kit.sphere(glm::mix(top, tip, 0.3f + 0.33f * float(k)) + vec3(0.03f * float(k - 1), 0.028f, 0.022f),
				vec3(0.034f), look.first.lightened(0.06f * float(k)), 6, 4);
	}
}

void fiddlehead(MeshKit& kit, const Wild& look) {
	rosette(kit, 9, 0.3f, 0.05f, 0.12f, look.second);
	kit.append_model(*ModelCache::item(look.id), placed({0, 0, 0.02f}, 0.3f, 0.62f));
}

// Mushrooms come in families, and nuts don't fall alone.
void family(MeshKit& kit, const Wild& look) {
	// The item's own model is put down three times, at 0.55, 0.4 and 0.28 of its size, each turned
	// another way. It is found by id, so one function serves several rows of GROWING.
	const ModelRef one = ModelCache::item(look.id);
	kit.append_model(*one, placed({-0.07f, 0, -0.02f}, 0.2f, 0.55f));
	kit.append_model(*one, placed({0.14f, 0, 0.06f}, 1.4f, 0.4f));
	kit.append_model(*one, placed({-0.02f, 0, 0.17f}, -0.9f, 0.28f));
}

// Searched from the top by wild_plant(): the first row that fits by id or by family wins. Recipes
// keep a reference to their row, so the table must stay static.
constexpr struct {
	std::string_view name;  // of an item, or of its family of models
	void (*draw)(MeshKit&, const Wild&);
	float size = 1;
} GROWING[] = {{"daffodil", daffodil, 1.2f}, {"dandelion", dandelion, 1.4f}, {"crocus", crocus, 1.4f},
	{"sweet_pea", sweet_pea, 1.1f}, {"root", root}, {"leek", leek, 1.2f}, {"berries", berries}, {"bunch", berries},
	{"fiddlehead_fern", fiddlehead}, {"mushroom", family}, {"morel", family}, {"acorn", family}, {"wild_plum", family}};
}

// What braves the snow has broken through it: no earth is seen, frost lies on its leaves, and crumbs around it.
static void snow_in(MeshKit& kit, size_t first) {
	const Colour white = Colour("ffffff").faded(PropModels::QUILT);
	for (size_t i = first; i < kit.corners.size(); ++i) {
		MeshKit::Corner& one = kit.corners[i];
		// Height is measured after scaling: the earth around a leek reaches 0.02 * 1.2 = 0.024 and
		// still counts.
		const bool earth = one.kind == KIND_PLAIN && one.position.y < 0.035f && one.colour.r < 0.5f;
		if (earth) one.colour = white;
		// Frost grows with height, from 0.16 at 0.05 and below to 0.66 at 0.4 and above; halfway,
		// at 0.225, it is 0.41.
		if (one.kind == KIND_PICKED)
			one.colour = one.colour.mixed("a9c4bd", 0.16f + 0.5f * glm::smoothstep(0.05f, 0.4f, one.position.y));
	}
	// The crumbs are made after the plant's scale is popped, so they are the same size around all
	// plants.
	mat(kit, KIND_PLAIN);
	for (int i = 0; i < 7; ++i) {
		const float size = 0.024f + 0.007f * float(i * 3 % 4);
		kit.sphere(out_at(2.4f * float(i)) * (0.1f + 0.016f * float(i)), {1.3f * size, 0.7f * size, size}, white, 7, 4);
	}
}

Model::Recipe PropModels::wild_plant(std::string_view item_id, bool in_snow) {
	const Item* item = ITEMS.find(item_id);
	// Only items tagged "forage" grow wild; any other gives an empty recipe, as does one without a
	// row in GROWING.
	if (!item || std::find(item->tags.begin(), item->tags.end(), "forage") == item->tags.end()) return {};
	for (const auto& one: GROWING)
		if (one.name == item->id || one.name == item->model.family)
			return [&one, item, in_snow](MeshKit& kit) {
				const size_t first = kit.corners.size();
				// Drawing changes kind and sway; both are put back at the end, so that what the
				// caller draws next isn't affected.
				const uint8_t kind = kit.kind;
				const float sway = kit.sway;
				kit.push_at({}, 0, one.size);
				one.draw(kit, {item->id, told(item->model.c), told(item->model.c2)});
				kit.pop();
				// Must run before snow_in(), whose white is faded to QUILT: run later, this loop
				// would write over that alpha.
				for (size_t i = first; i < kit.corners.size(); ++i)  // snow never hides what one looks for
					if (kit.corners[i].kind == KIND_PLAIN) kit.corners[i].colour.a = BuildingModels::SMOOTH;
				if (in_snow) snow_in(kit, first);
				kit.kind = kind;
				kit.sway = sway;
			};
	return {};
}
