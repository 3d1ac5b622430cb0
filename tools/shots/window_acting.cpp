#include "window_acting.h"

#include "base/rng.h"
#include "engine/mesh_kit.h"

// The palm looks there: to the body's middle from its side (less than 0), up and ahead.
static void lay_flat(CharacterRig& who, bool right, vec3 toward) {
	shape_hand(who, right, Fingers::flat), lay_palm(who, right, toward * vec3(right ? 1 : -1, 1, 1));
}

// This large it was! One holds his belly, one believes no word, and the third has the rest of it on his stick.
void Acting::tell_of_a_fish(const ByTheFire& all, vec3 eye) {
	CharacterRig &teller = all.teller, &he = all.he, &doubts = all.doubts, &laughs = all.laughs;
	step(teller, {-30, 26, 9}, {10, 8, 9, 10}), lean(teller, -10, 0, 4);
	for (const bool right: {false, true})
		put_hand(teller, right, {0.68f, right ? 0.46f : 0.34f, 0.24f}, true), lay_flat(teller, right, {-1, 0, 0.3f});
	regard(teller, face_of(he), eye, 0.1f, 0.6f), teller.show(Face::laugh);

	lean(he, 4, 0, -4), hang_legs(he, {-78, 50, 12}, {-94, 98, 12});
	put_hand(he, true, {0.27f, 0.1f, 0.27f}), put_hand(he, false, {0.21f, -0.03f, 0.3f}),
		lay_flat(he, false, {0, -1, 0});
	regard(he, face_of(teller), eye, -0.08f, 0.6f), he.show(Face::glad);

	lean(doubts, -7, 0, 5), hang_legs(doubts, {-76, 42, 3}, {-80, 56, -7});
	put_hand(doubts, true, {-0.06f, 0.14f, 0.29f}, true), put_hand(doubts, false, {-0.03f, 0.08f, 0.31f}, true);
	regard(doubts, face_of(teller), eye, 0.14f, 0.62f), doubts.show(Face::doubt);

	lean(laughs, 17, 0, 9), hang_legs(laughs, {-84, 66, 14}, {-112, 76, 12, 24});
	put_hand(laughs, false, {0.03f, 0.01f, 0.27f}, true), put_hand(laughs, true, {0.24f, 0.0f, 0.36f});
	lay_flat(laughs, false, {0, 0, -1}), lay_flat(laughs, true, {0, -1, 0});
	regard(laughs, face_of(he), eye, 0.18f, 0.35f), laughs.joint(Joint::head).rotation.x = -0.3f;
	laughs.show(Face::laugh), laughs.joint(Joint::tears).visible = true;
}

// From one hand they fly over the two.
static void throw_petals(Object& scene, vec3 from, vec3 to) {
	constexpr Colour COLOURS[] = {"ffc9d8", "fff2ee", "f58fac", "f9b3c4"};
	Rng rng(5);
	const auto petals = std::make_shared<Model>([&](MeshKit& kit) {
		kit.kind = KIND_PICKED;
		for (int i = 0; i < 64; ++i) {
			const auto way = float(rng.real(0.04, 1)), wide = 0.08f + 0.5f * way, turn = float(rng.real(0, 2 * PI)),
					   tip = float(rng.real(-1.2, 1.2));
			const auto aside = float(rng.real(-1, 1)), up = float(rng.real(-1, 1)), deep = float(rng.real(-1, 1));
			const vec3 at =
				glm::mix(from, to, way) + vec3(0.3f * aside, up, 0.5f * deep) * wide + UP * (1.5f * way * (1 - way));
			kit.card(at, 0.058f, 0.08f, 0.014f, COLOURS[i % 4], COLOURS[i % 4].darkened(0.08f), 7,
				yawed(turn) * pitched(tip));
		}
	});
	scene.add<Shape>("thrown", std::make_shared<Model>(petals->data(Detail::full)), KitMaterial::shared());
}

void Acting::wed(Object& scene, const Wedding& all, vec3 cake, vec3 eye) {
	regard(all.he, face_of(all.she), eye, -0.07f, 0.62f), all.he.show(Face::glad);
	regard(all.she, face_of(all.he), eye, 0.09f, 0.62f), all.she.show(Face::moved);
	const vec3 two = (face_of(all.he) + face_of(all.she)) / 2.f;
	if (CharacterRig* const who = all.throws) {
		step(*who, {-18, 16, 5}, {14, 8, 6, 18}), lean(*who, 6, 0, -7);
		put_hand(*who, true, {0.42f, 0.6f, 0.24f}, true), lay_flat(*who, true, {0, 0.4f, 1}),
			put_hand(*who, false, {0.24f, 0.1f, 0.3f});
		throw_petals(scene, who->joint(Joint::right_hand).to_world({0, -0.05f, 0.05f}), two + UP * 0.62f);
		regard(*who, two + UP * 0.3f, eye, -0.08f), who->show(Face::laugh);
	}
	if (CharacterRig* const who = all.weeps) {
		poise(*who, -1), regard(*who, two, eye, 0.16f), who->show(Face::moved);
		for (const bool right: {false, true}) put_hand(*who, right, {right ? 0.16f : -0.04f, 0.2f, 0.3f});
	}
	if (CharacterRig* const who = all.toasts) {
		poise(*who, 1), lean(*who, -6, 0, 5), regard(*who, two, eye, 0.06f), who->show(Face::laugh);
		put_hand(*who, true, {0.4f, 0.42f, 0.24f}), put_hand(*who, false, {0.2f, 0.05f, 0.14f}, true);
		hold_upright(*who, true, {0, 0, 0.12f}), hold_carried(*who, true, Carried::cup);
	}
	if (CharacterRig* const who = all.sees) {
		poise(*who, 1), put_hand(*who, true, {0.2f, 0.055f, 0.13f}, true),
			put_hand(*who, false, {0.2f, 0.055f, 0.13f}, true);
	}
	if (CharacterRig* const who = all.nibbles) {  // nobody looks, she thinks
		step(*who, {-10, 20, 3, 30}, {8, 6, 3, 34}), lean(*who, 8, 0, -6);
		put_hand(*who, false, {0.17f, 0.33f, 0.42f}), shape_hand(*who, false, Fingers::point);
		reach_to(*who, true, cake);
		regard(*who, eye, eye, 0.1f, 0.5f), who->show(Face::wink);
		const auto cream = std::make_shared<Model>([](MeshKit& kit) {
			for (const vec3 at: {vec3(0.068f, 0.083f, 0.236f), vec3(0.082f, 0.072f, 0.233f)})
				kit.sphere(at, {0.017f, 0.014f, 0.009f}, "fffaf2", 12, 8);
		});
		who->joint(Joint::head).add<Shape>("cream", cream, KitMaterial::shared());
		if (all.sees) regard(*all.sees, face_of(*who), eye, -0.12f, 0.6f), all.sees->show(Face::amazed);
	}
}
