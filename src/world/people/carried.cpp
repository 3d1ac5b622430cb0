/*
 * Builds the things people hold as small models around the fist, and sets the hand to fit them.
 * Each draw function fills a MeshKit, and model_of wraps them in Models that are made once and
 * shared by everybody. hang_into picks the model and hangs it into the hand as a Shape, with a
 * glow added for the lantern. hold_carried only poses the rig and creates nothing, so a caller
 * needs both.
 */
#include "world/people/carried.h"

#include "engine/drawing/mesh_kit.h"
#include "models/kit_material.h"
#include "world/people/hands.h"

#include <cmath>

namespace {
// The fist is at the handle, the cup beside it toward the other hand.
constexpr vec3 CUP_AT{-0.118f, 0.004f, -0.004f};

void draw_cup(MeshKit& kit) {
	kit.push_at(CUP_AT);
	kit.kind = KIND_GLAZE;
	// The wall ends at -0.045 + 0.105 = 0.06, so the drink, a disc at 0.0605, lies just over the
	// rim. If the height changes, the disc has to move too.
	kit.cylinder({0, -0.045f, 0}, 0.046f, 0.058f, 0.105f, "f6ecd8", 12);
	kit.cylinder({0, -0.01f, 0}, 0.0555f, 0.0575f, 0.03f, "4f8fb0", 12);
	kit.torus({0.075f, 0.002f, 0}, 0.041f, 0.011f, "f6ecd8", 12, 5, pitched(PI / 2));
	kit.kind = KIND_PLAIN;
	kit.disc({0, 0.0605f, 0}, 0.05f, "8a5230", 10);
	kit.pop();
}

void draw_mug(MeshKit& kit) {
	kit.push_at(CUP_AT);
	kit.kind = KIND_GLAZE;
	kit.cylinder({0, -0.075f, 0}, 0.064f, 0.068f, 0.15f, "f0a232", 12);
	kit.torus({0, -0.07f, 0}, 0.062f, 0.011f, "fbe3ac", 12, 4);
	kit.torus({0.076f, 0, 0}, 0.048f, 0.013f, "fbe3ac", 12, 5, pitched(PI / 2));
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.078f, 0}, {0.077f, 0.03f, 0.077f}, "fffaf0", 12, 6);
	kit.sphere({0.045f, 0.055f, 0.05f}, {0.026f, 0.035f, 0.026f}, "fffaf0", 8, 5);
	kit.pop();
}

void draw_basket(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.cylinder({0, -0.27f, 0.04f}, 0.11f, 0.15f, 0.14f, "c08a4c", 12);
	kit.torus({0, -0.13f, 0.04f}, 0.15f, 0.018f, "a06c38", 14, 5);
	// Stood upright, a hoop of radius 0.14 around -0.13 reaches up to 0.01, which is where the
	// fist closes.
	kit.torus({0, -0.13f, 0.04f}, 0.14f, 0.013f, "a06c38", 14, 4, pitched(PI / 2));
	kit.kind = KIND_PLAIN;
	constexpr Colour GOODS[] = {"d9533f", "f0c24a", "7faa4a", "e8935a", "f4ecd8"};
	for (int i = 0; i < 5; ++i) {
		const float a = 2 * PI * float(i) / 5;
		kit.sphere({0.075f * std::sin(a), -0.12f, 0.04f + 0.075f * std::cos(a)}, 0.052f, GOODS[i], 8, 5);
	}
}

void draw_flowers(MeshKit& kit) {
	kit.kind = KIND_CLOTH;
	kit.cone({0, 0.1f, 0.05f}, 0.075f, -0.2f, "fbf3e6", 8);
	constexpr Colour PETALS[] = {"f7a8b8", "fff4ee", "e88aa0", "fbd36a", "fff4ee", "f7a8b8", "c9b0ec"};
	for (int i = 0; i < 7; ++i) {
		// Six heads stand 60 degrees apart; the seventh, i == 6, has no distance from the middle
		// and sits 0.03 higher.
		const float a = 2 * PI * float(i) / 6, out = i == 6 ? 0 : 0.075f;
		kit.kind = KIND_PLAIN;
		kit.sphere(
			{out * std::sin(a), 0.13f + (i == 6 ? 0.03f : 0), 0.05f + out * std::cos(a)}, 0.05f, PETALS[i], 8, 5);
	}
}

// On a ring that the fist closes around.
void draw_lantern(MeshKit& kit) {
	constexpr Colour IRON = "4a4038";
	kit.kind = KIND_METAL;
	kit.torus({0, -0.075f, 0.02f}, 0.068f, 0.009f, IRON, 12, 4, pitched(PI / 2));
	kit.cone({0, -0.165f, 0.02f}, 0.1f, 0.06f, IRON, 10);
	kit.cylinder({0, -0.345f, 0.02f}, 0.088f, 0.08f, 0.026f, IRON, 10);
	for (int i = 0; i < 4; ++i) {
		const float a = PI * (0.25f + 0.5f * float(i)), x = 0.085f * std::sin(a), z = 0.02f + 0.085f * std::cos(a);
		kit.rod({x, -0.33f, z}, {x, -0.16f, z}, 0.007f, 0.007f, IRON, 4);
	}
	kit.kind = KIND_GLOW;
	kit.sphere({0, -0.243f, 0.02f}, {0.076f, 0.084f, 0.076f}, "ffc455", 12, 8);
}

void draw_plate(MeshKit& kit) {
	kit.kind = KIND_GLAZE;
	kit.cylinder({0, 0.035f, 0.09f}, 0.08f, 0.125f, 0.025f, "fbf8f0", 14);
	kit.kind = KIND_PLAIN;
	kit.wedge({0, 0.09f, 0.09f}, {0.1f, 0.06f, 0.1f}, 0.02f, "e9b872");
	kit.sphere({0.02f, 0.13f, 0.08f}, 0.026f, "d9433f", 7, 4);
}

const ModelRef& model_of(Carried what) {
	// Indexed by the enumerator, so the order must be that of Carried: the assertion below catches
	// a wrong count, not a wrong order. For nothing the model is null.
	static const ModelRef models[] = {nullptr, std::make_shared<Model>(draw_cup), std::make_shared<Model>(draw_mug),
		std::make_shared<Model>(draw_basket), std::make_shared<Model>(draw_flowers),
		std::make_shared<Model>(draw_lantern), std::make_shared<Model>(draw_plate)};
	static_assert(std::size(models) == count_of<Carried>());
	return models[size_t(what)];
}

// What a light casts around itself, toward the camera. r, g, b and how strong.
void add_shine(Object& to, vec3 at, float size, vec4 colour) {
	// One unit wide around its own middle, so that the scale below is the size itself. Square and
	// material are shared; the colour belongs to each Shape.
	static const ModelRef square = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}, {});
	});
	static const MaterialRef light = [] {
		auto made = std::make_shared<Material>("sprite", Blend::add);
		made->both_sides = true;
		made->set("round_fade", 1.f);
		return made;
	}();
	Shape& shine = to.add<Shape>("Shine", square, light, false);
	shine.position = at;
	shine.scale = vec3(size);
	shine.faces_camera = true;
	shine.own = colour;
}
}

Shape& hang_into(Object& hand, Carried what) {
	Shape& thing = hand.add<Shape>("Carried", model_of(what), KitMaterial::shared(), false);
	// The same place as the glowing sphere in draw_lantern. As a child of the lantern the shine
	// goes wherever the lantern goes.
	if (what == Carried::lantern) add_shine(thing, {0, -0.243f, 0.02f}, 0.9f, {1, 0.6f, 0.24f, 0.26f});
	return thing;
}

void hold_carried(CharacterRig& rig, bool right, Carried what) {
	const vec3 inward(right ? -1 : 1, 0, 0);
	if (what == Carried::plate) {
		shape_hand(rig, right, Fingers::flat);
		return turn_palm(rig, right, -inward);
	}
	const bool hangs = what == Carried::basket || what == Carried::lantern;
	// Hoop and ring run sideways where the fist meets them, so it closes around a level axis; for
	// the rest the axis is upright.
	grip(rig, right, hangs ? inward : vec3(0, 1, 0));
}
