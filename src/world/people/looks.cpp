#include "world/people/looks.h"

#include "engine/drawing/mesh_kit.h"
#include "models/sheets.h"
#include "world/people/body.h"
#include "world/people/faces.h"
#include "world/people/figure.h"
#include "world/people/gowns.h"
#include "world/people/hair.h"
#include "world/people/hands.h"
#include "world/people/heads.h"
#include "world/people/stuff.h"
#include "world/people/wardrobe.h"

#include <cmath>

static void draw_straw_hat(MeshKit& kit) {
	kit.cylinder({0, 0.005f, -0.016f}, 0.257f, 0.254f, 0.055f, "a3533f", 28);
	const int start = kit.vertex_count();
	kit.sphere({0, -0.012f, 0}, {0.35f, 0.026f, 0.325f}, "dfba72", 32, 6);
	kit.sphere({0, 0.044f, -0.016f}, {0.251f, 0.15f, 0.239f}, "edd39a", 24, 10);
	kit.torus({0, -0.012f, 0}, 0.332f, 0.009f, "cfa762", 32, 4);
	// The seams follow brim and crown, which are ovals.
	for (int i = 0; i < 4; ++i) {
		const float out = 0.267f + 0.018f * float(i), part = out / 0.3375f;
		kit.torus({0, -0.012f + 0.026f * std::sqrt(1 - part * part), 0}, out, 0.0027f, "f0d397", 32, 3,
			mat3(1.037f, 0, 0, 0, 1, 0, 0, 0, 0.963f));
	}
	for (int i = 0; i < 4; ++i) {
		const float y = 0.07f + 0.024f * float(i), up = (y - 0.044f) / 0.15f;
		kit.torus({0, y, -0.016f}, 0.239f * std::sqrt(std::max(0.f, 1 - up * up)), 0.003f, "dcc084", 28, 3,
			mat3(1.05f, 0, 0, 0, 1, 0, 0, 0, 1));
	}
	for (int i = 0; i < 7; ++i) {  // stalks that have come loose
		const float around = 2.4f * float(i), out = 0.336f + 0.004f * float(i % 3), turn = i % 2 ? 1.1f : -1.2f;
		const vec3 from(out * std::sin(around), -0.012f, 0.93f * out * std::cos(around));
		const vec3 way(std::sin(around + turn), i % 3 ? 0.25f : -0.3f, std::cos(around + turn));
		kit.rod(from, from + 0.034f * way, 0.005f, 0.003f, i % 2 ? Colour("f2dca0") : Colour("c99f58"), 4);
	}
	make_of(kit, start, Stuff::straw);
	hang_drops(kit, {0, -0.03f, 0}, {0.345f, 0.32f});
}

// The brim curls up at both sides, the crown has a crease from front to back.
static void draw_cowboy_hat(MeshKit& kit) {
	constexpr Colour felt = "8a5a34", band = "4a2e1c";
	constexpr vec2 OVAL{1.03f, 0.98f};
	const int start = kit.vertex_count();
	const auto around = [&](float u, float out, float y) {
		const float a = 2 * PI * u;
		return vec3(OVAL.x * out * std::sin(a), y, OVAL.y * out * std::cos(a) - 0.016f);
	};
	const auto brim = [&](float u, float v) {
		const float out = 0.24f + 0.175f * v, side = std::sin(2 * PI * u), ahead = std::cos(2 * PI * u);
		const float y = 0.15f * v * v * side * side - 0.035f * v * ahead * ahead - 0.012f;
		return SheetPoint{around(u, out, y), v > 0.9f ? felt.darkened(0.25f) : felt.lightened(0.05f * v)};
	};
	sheet(kit, {kit.steps(40, 0.38f), 6}, brim, 0.3f);
	const auto crown = [&](float u, float v) {
		const float top = 0.6f, rim = std::min(v / top, 1.f), down = std::max(0.f, (v - top) / (1 - top));
		const float pinch = 1 - 0.1f * (1 - down) * std::max(0.f, std::cos(2 * PI * u));
		const vec3 at = around(u, pinch * (0.222f * std::sqrt(rim) + 0.035f * down), 0);
		const float crease = 0.065f * std::exp(-at.x * at.x / 0.006f) * (1 - down);
		const float y = 0.235f - 0.035f * rim * rim * rim - crease - 0.215f * down;
		return SheetPoint{{at.x, y, at.z}, felt.lightened(0.08f * (1 - down)).darkened(2.2f * crease)};
	};
	sheet(kit, {kit.steps(40, 0.24f), 14}, crown);
	make_of(kit, start, Stuff::leather);
	const auto ribbon = [&](float u, float v) { return SheetPoint{around(u, 0.262f, 0.056f - 0.062f * v), band}; };
	sheet(kit, {kit.steps(40, 0.24f), 1}, ribbon);
	hang_drops(kit, {0, -0.03f, 0}, {0.4f, 0.38f});
}

constexpr vec3 HAT_SIZE{1.16f, 1.05f, 1.12f};

static void draw_beanie(MeshKit& kit, Colour cap, Colour rim) {
	kit.sphere({0, -0.02f, -0.02f}, {0.225f, 0.16f, 0.215f}, cap, 24, 12);
	kit.cylinder({0, -0.11f, -0.02f}, 0.225f, 0.225f, 0.06f, rim, 24);
	kit.sphere({0, 0.15f, -0.02f}, vec3(0.05f), "e0e0e0", 12, 7);
	make_of(kit, 0, Stuff::wool);
}

// In winter it takes the place of a hat for the sun, in the colour of the scarf.
static void draw_warm_cap(MeshKit& kit, const Look& look) {
	const Colour wool(std::string_view(look.shirt));
	kit.kind = KIND_CLOTH;
	kit.push(glm::scale(mat4(1), HAT_SIZE));
	draw_beanie(kit, wool, wool.darkened(0.14f));
	kit.pop();
}

// Of a cap: bent around the brow, longest in the middle.
static void draw_peak(MeshKit& kit, Colour cloth) {
	constexpr float OPEN = 1.15f;  // to either side
	const auto peak = [&](float u, float v) {
		const float around = OPEN * (2 * u - 1), out = 0.15f * v * std::sqrt(std::max(0.f, std::cos(1.3f * around)));
		return SheetPoint{{(0.206f + 0.5f * out) * std::sin(around), -0.05f - 0.62f * out - 0.035f * around * around,
							  -0.02f + 0.198f * std::cos(around) + out},
			cloth.lightened(0.1f * v)};
	};
	sheet(kit, {kit.steps(16, 0.2f), 3}, peak, 0.3f);
}

// The one that is sold has a band with a buckle.
static void draw_witch_hat(MeshKit& kit, bool sold) {
	constexpr float LEANS = -0.25f;
	kit.cylinder({0, -0.02f, 0}, 0.4f, 0.4f, 0.03f, "4a3a6a", 32);
	kit.cone({0, 0, -0.02f}, 0.2f, 0.55f, "5a4a7a", 24, pitched(LEANS));
	if (!sold) return;
	const auto on_cone = [](vec3 at) { return pitched(LEANS) * at + vec3(0, 0, -0.02f); };
	kit.cylinder(on_cone({0, 0.06f, 0}), 0.188f, 0.168f, 0.06f, "a26528", 24, true, pitched(LEANS));
	kit.kind = KIND_METAL;
	kit.box(on_cone({0, 0.06f, 0.178f}), {0.095f, 0.08f, 0.02f}, "e8a03a", pitched(LEANS - 0.35f));
	kit.box(on_cone({0, 0.06f, 0.184f}), {0.05f, 0.038f, 0.02f}, "7a4820", pitched(LEANS - 0.35f));
	kit.kind = KIND_CLOTH;
}

static void draw_hat(MeshKit& kit, const Look& look) {
	const bool sold = look.own_hat.has_value();  // it looks as it does in the bag
	kit.kind = KIND_CLOTH;
	if (look.hat == Hat::straw) return draw_straw_hat(kit);
	if (look.hat == Hat::cowboy) return draw_cowboy_hat(kit);
	kit.push(glm::scale(mat4(1), HAT_SIZE));
	switch (look.hat) {
	case Hat::none:
	case Hat::straw:
	case Hat::cowboy:
	case Hat::crown: break;  // a wreath
	case Hat::cap:
		kit.sphere({0, -0.02f, -0.02f}, {0.22f, 0.13f, 0.21f}, "c05050", 24, 12);
		draw_peak(kit, "a04040");
		break;
	case Hat::beanie:
		if (sold) draw_beanie(kit, "c8404a", "b03841");
		else draw_beanie(kit, "4f6fa0", "3f5f90");
		break;
	case Hat::witch: draw_witch_hat(kit, sold); break;
	case Hat::sailor:
		kit.cylinder({0, -0.04f, 0}, 0.23f, 0.2f, 0.1f, "f0f0ea", 24);
		kit.cylinder({0, -0.05f, 0.02f}, 0.26f, 0.26f, 0.02f, "2f3f6f", 24);
		break;
	case Hat::chef:
		kit.cylinder({0, -0.06f, 0}, 0.2f, 0.2f, 0.12f, "f4f2ec", 24);
		kit.sphere({0, 0.12f, 0}, {0.24f, 0.12f, 0.22f}, "fbfaf6", 24, 10);
		break;
	case Hat::bandana:
		kit.sphere({0, -0.05f, -0.02f}, {0.235f, 0.15f, 0.23f}, "c0463a", 24, 10);
		kit.sphere({0, -0.12f, -0.21f}, vec3(0.05f), "a0362a", 12, 7);
		break;
	case Hat::bucket:
		kit.cylinder({0, -0.08f, 0}, 0.3f, 0.3f, 0.03f, "8a9a6a", 28);
		kit.cylinder({0, -0.06f, 0}, 0.21f, 0.19f, 0.16f, "9aaa7a", 24);
		break;
	case Hat::beret: kit.sphere({0.03f, -0.02f, -0.02f}, {0.26f, 0.11f, 0.25f}, "8a2f3a", 40, 14); break;
	}
	kit.pop();
}

// The knot of the straw hat's band hangs on the ribbon, which stands at (0.224, 0.037, 0.055) of the hat.
static void draw_ribbon(MeshKit& kit, const Look& look) {
	kit.kind = KIND_CLOTH;
	if (look.hat == Hat::straw) kit.sphere({0.023f, -0.001f, -0.032f}, {0.018f, 0.034f, 0.052f}, "a3533f", 10, 5);
}

// A look with these fields alone, the others at their defaults: so people who differ elsewhere share the piece.
template <auto... fields> Look only(const Look& from) {
	Look kept;
	((kept.*fields = from.*fields), ...);
	return kept;
}

// Whoever has a cut or a face of his own is known by these.
template <auto... fields> Look own(const Look& from) {
	Look kept = only<fields...>(from);
	if (!person_of(from).id.empty()) {
		kept.skin = from.skin;
		kept.hair = from.hair;
		kept.shirt = from.shirt;
	}
	return kept;
}

// Whose own hat lies at home is the same to the one that is worn.
static Look hat_of(const Look& from) {
	Look kept = only<&Look::hat>(from);
	if (from.own_hat) kept.own_hat = Hat::none;
	return kept;
}

namespace {
using L = Look;
struct Piece {
	Joint joint;
	void (*draw)(MeshKit&, const Look&);
	Look (*uses)(const Look&);
};

// clang-format off
constexpr Piece PIECES[] = {
	{Joint::hips, Body::draw_hips, only<&L::shirt, &L::pants, &L::dress, &L::build>},
	{Joint::skirt, Body::draw_skirt, own<&L::shirt, &L::pants, &L::dress, &L::apron, &L::build>},
	{Joint::lap, Body::draw_lap, only<&L::shirt, &L::dress, &L::apron, &L::build>},
	{Joint::torso, Body::draw_torso, own<&L::skin, &L::shirt, &L::pants, &L::dress, &L::apron, &L::build, &L::beard>},
	{Joint::head, Body::draw_head, only<&L::skin, &L::hair, &L::hair_style, &L::beard, &L::hat>},
	{Joint::left_arm, Body::draw_arm<-1>, own<&L::shirt>},
	{Joint::right_arm, Body::draw_arm<1>, own<&L::shirt>},
	{Joint::left_forearm, Body::draw_forearm, own<&L::skin>},
	{Joint::right_forearm, Body::draw_forearm, own<&L::skin>},
	{Joint::left_leg, Body::draw_leg<-1>, only<&L::skin, &L::pants, &L::dress, &L::build>},
	{Joint::right_leg, Body::draw_leg<1>, only<&L::skin, &L::pants, &L::dress, &L::build>},
	{Joint::left_shin, Body::draw_shin, only<&L::skin, &L::pants, &L::dress>},
	{Joint::right_shin, Body::draw_shin, only<&L::skin, &L::pants, &L::dress>},
	{Joint::left_foot, Body::draw_foot, only<&L::shoes>},
	{Joint::right_foot, Body::draw_foot, only<&L::shoes>},
	{Joint::left_eye, Faces::draw_eye<-1>, own<>},
	{Joint::right_eye, Faces::draw_eye<1>, own<>},
	{Joint::left_iris, Faces::draw_iris<-1>, own<&L::eyes>},
	{Joint::right_iris, Faces::draw_iris<1>, own<&L::eyes>},
	{Joint::left_lid, Faces::draw_lid<-1>, own<&L::skin>},
	{Joint::right_lid, Faces::draw_lid<1>, own<&L::skin>},
	{Joint::left_smile, Faces::draw_smile<-1>, own<>},
	{Joint::right_smile, Faces::draw_smile<1>, own<>},
	{Joint::cheeks, Faces::draw_cheeks, own<&L::skin>},
	{Joint::head, Faces::draw_glasses, only<&L::glasses>},
	{Joint::laughs, Faces::draw_open_mouth, own<>},
	{Joint::gapes, Faces::draw_round_mouth, only<>},
	{Joint::tears, Faces::draw_tears, only<>},
	{Joint::mouth, Faces::draw_mouth, own<>},
	{Joint::left_brow, Faces::draw_brow<-1>, own<&L::hair>},
	{Joint::right_brow, Faces::draw_brow<1>, own<&L::hair>},
	{Joint::beard, draw_beard, own<&L::hair, &L::beard>},
	{Joint::hat, draw_hat, hat_of},
	{Joint::ribbon, draw_ribbon, only<&L::hat>},
	{Joint::blush, Faces::draw_blush, only<>},
	{Joint::left_palm, HandPieces::draw<HandPieces::Part::palm, -1>, only<&L::skin>},
	{Joint::right_palm, HandPieces::draw<HandPieces::Part::palm, 1>, only<&L::skin>},
	{Joint::left_fingers, HandPieces::draw<HandPieces::Part::fingers, -1>, only<&L::skin>},
	{Joint::right_fingers, HandPieces::draw<HandPieces::Part::fingers, 1>, only<&L::skin>},
	{Joint::left_tips, HandPieces::draw<HandPieces::Part::tips, -1>, only<&L::skin>},
	{Joint::right_tips, HandPieces::draw<HandPieces::Part::tips, 1>, only<&L::skin>},
	{Joint::left_pointer, HandPieces::draw<HandPieces::Part::pointer, -1>, only<&L::skin>},
	{Joint::right_pointer, HandPieces::draw<HandPieces::Part::pointer, 1>, only<&L::skin>},
	{Joint::left_pointer_tip, HandPieces::draw<HandPieces::Part::pointer_tip, -1>, only<&L::skin>},
	{Joint::right_pointer_tip, HandPieces::draw<HandPieces::Part::pointer_tip, 1>, only<&L::skin>},
	{Joint::left_thumb, HandPieces::draw<HandPieces::Part::thumb, -1>, only<&L::skin>},
	{Joint::right_thumb, HandPieces::draw<HandPieces::Part::thumb, 1>, only<&L::skin>},
};
// clang-format on
constexpr Piece SCARF = {Joint::torso, Outfits::draw_scarf, only<&L::shirt, &L::build>};
constexpr Piece WINTER_COAT[] = {{Joint::torso, Outfits::draw_winter_coat, only<&L::shirt, &L::build>},
	{Joint::skirt, Outfits::draw_coat_skirt, only<&L::shirt, &L::build>},
	{Joint::left_forearm, Outfits::draw_fleece_cuff, only<>}, {Joint::right_forearm, Outfits::draw_fleece_cuff, only<>},
	{Joint::left_shin, Outfits::draw_boot, only<&L::shoes>}, {Joint::right_shin, Outfits::draw_boot, only<&L::shoes>}};
constexpr Piece MITTENS[] = {
	{Joint::left_palm, HandPieces::draw<HandPieces::Part::palm, -1, true>, only<&L::skin>},
	{Joint::right_palm, HandPieces::draw<HandPieces::Part::palm, 1, true>, only<&L::skin>},
	{Joint::left_fingers, HandPieces::draw<HandPieces::Part::fingers, -1, true>, only<&L::skin>},
	{Joint::right_fingers, HandPieces::draw<HandPieces::Part::fingers, 1, true>, only<&L::skin>},
	{Joint::left_tips, HandPieces::draw<HandPieces::Part::tips, -1, true>, only<&L::skin>},
	{Joint::right_tips, HandPieces::draw<HandPieces::Part::tips, 1, true>, only<&L::skin>},
	{Joint::left_thumb, HandPieces::draw<HandPieces::Part::thumb, -1, true>, only<&L::skin>},
	{Joint::right_thumb, HandPieces::draw<HandPieces::Part::thumb, 1, true>, only<&L::skin>},
};
constexpr Piece WARM_CAP = {Joint::hat, draw_warm_cap, only<&L::shirt>};
constexpr Piece MUFFS = {Joint::head, Outfits::draw_muffs, only<&L::shirt, &L::hair_style>};
constexpr Piece FLOWER = {Joint::torso, Outfits::draw_flower, only<&L::shirt, &L::build>};
constexpr Piece COAT[] = {{Joint::torso, Outfits::draw_coat, only<&L::shirt, &L::build>},
	{Joint::left_arm, Outfits::draw_shoulder, only<&L::shirt>},
	{Joint::right_arm, Outfits::draw_shoulder, only<&L::shirt>},
	{Joint::left_forearm, Outfits::draw_sleeve, only<&L::shirt>},
	{Joint::right_forearm, Outfits::draw_sleeve, only<&L::shirt>}};
constexpr Piece GOWN[] = {{Joint::skirt, Gowns::draw_gown, only<&L::build>},
	{Joint::torso, Gowns::draw_bodice, only<&L::skin, &L::build>}, {Joint::head, Gowns::draw_veil, only<>}};
constexpr Piece WREATH = {Joint::hat, Outfits::draw_wreath, only<&L::hat, &L::hair_style>};

// Things made for somebody, found again as long as somebody has them.
template <class Key> class Shared {
public:
	ModelRef find(const Key& key) {
		std::erase_if(made, [](const auto& entry) { return entry.second.expired(); });
		for (const auto& [known, model]: made)
			if (known == key) return model.lock();
		return nullptr;
	}
	ModelRef keep(Key key, ModelRef model) {
		made.emplace_back(std::move(key), model);
		return model;
	}

private:
	std::vector<std::pair<Key, std::weak_ptr<const Model>>> made;
};
}

static ModelRef piece_of(const Piece& piece, const Look& look, const Head& whose) {
	const bool on_head = piece.joint >= Joint::head && piece.joint <= Joint::blush;
	const Head* const head = on_head ? &whose : nullptr;
	using Key = std::pair<Look, const Head*>;
	static std::map<decltype(Piece::draw), Shared<Key>> made;
	Shared<Key>& same = made[piece.draw];
	const Look worn = piece.uses(look);
	if (ModelRef known = same.find({worn, head})) return known;
	const auto draw = [worn, head, drawn = piece.draw, joint = piece.joint](MeshKit& kit) {
		drawn(kit, worn);
		shade_hollows(kit, joint);
		if (head) Heads::shape(kit, joint, *head);
	};
	// People are drawn 1.18 times as large as told, their heads 1.42 times that, and they are looked at most of all.
	const bool thin = piece.joint >= Joint::left_eye && piece.joint <= Joint::right_lid;  // layers
	const float shown_at = thin ? 7 : on_head ? 2.7f : 1.7f;
	return same.keep({worn, head}, std::make_shared<Model>(draw, shown_at));
}

bool Looks::is_capped(const Look& look, Outfit outfit) {
	return (outfit.wool && !look.own_hat && (look.hat == Hat::straw || look.hat == Hat::bucket)) ||
		   (outfit.muffs && look.hat == Hat::sailor);
}

ModelRef Looks::model(const Look& look, Outfit outfit) {
	Look worn = look;
	const bool for_the_sun = is_capped(look, outfit);
	if (for_the_sun) worn.hat = Hat::beanie;  // under which the hair lies as below that one
	const bool crowned = look.hat == Hat::crown;
	if (crowned) worn.hat = Hat::none;  // flowers press nothing flat
	// What stands high on the head would come out of a hat.
	constexpr HairStyle high[] = {
		HairStyle::spiky, HairStyle::messy, HairStyle::mohawk, HairStyle::curly, HairStyle::bun};
	if (worn.hat != Hat::none && std::find(std::begin(high), std::end(high), look.hair_style) != std::end(high))
		worn.hair_style = HairStyle::short_cut;

	std::vector<Model::Part> parts;
	const Head& head = Heads::of(look);
	const auto add = [&](const Piece& piece, const Look& of) {
		parts.push_back({piece_of(piece, of, head), int(piece.joint)});
	};
	const bool sunday = outfit.flower && !outfit.finery && !person_of(look).festive.empty();
	const bool mittens = outfit.wool && !outfit.finery && !sunday, in_coat = mittens && look.dress;
	for (const Piece& piece: PIECES) {
		if (for_the_sun && (piece.joint == Joint::hat || piece.joint == Joint::ribbon)) continue;
		if (in_coat && piece.joint == Joint::skirt) continue;
		if (mittens && HandPieces::moves_with_hand(piece.joint)) continue;
		add(piece, outfit.finery ? Outfits::in_finery(worn, piece.joint)
				   : sunday      ? Outfits::in_sunday_best(worn, piece.joint)
				   : outfit.wool ? Outfits::in_wool(worn, piece.joint)
								 : worn);
	}
	if (outfit.finery) worn = Outfits::in_finery(worn, Joint::hips);
	if (sunday) worn = Outfits::in_sunday_best(worn, Joint::hips);
	if (outfit.finery || (sunday && !worn.dress))
		for (const Piece& piece: worn.dress ? std::span<const Piece>(GOWN) : std::span<const Piece>(COAT))
			add(piece, worn);
	if (in_coat)
		for (const Piece& piece: WINTER_COAT) add(piece, worn);
	if (crowned) worn.hat = look.hat;
	if (outfit.wreath || crowned) add(WREATH, worn);
	if (outfit.flower) add(FLOWER, worn);
	worn.shirt = Outfits::wool_of(look);
	if (outfit.wool) add(SCARF, worn);
	worn.skin = worn.shirt;
	if (mittens)
		for (const Piece& piece: MITTENS) add(piece, worn);
	if (for_the_sun) add(WARM_CAP, worn);
	if (outfit.muffs && look.hat == Hat::none) add(MUFFS, worn);
	static Shared<std::vector<Model::Part>> made;
	if (ModelRef known = made.find(parts)) return known;
	ModelRef model = std::make_shared<Model>(parts);
	return made.keep(std::move(parts), model);
}
