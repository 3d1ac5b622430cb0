/*
 * Puts a person together: a tree of joints from the hips outward, and one Figure whose model is
 * bent by them. Each joint is entered in avatar.joints under its Joint number, and that is how the
 * poses, the faces and the shadow model find it. The Look is cleaned first, since colours, sizes,
 * head and smile are all read from it. wear and change_hat later swap the model and the shadow
 * model together and leave the joints as they are.
 */
#include "world/people/figure.h"

#include "base/rng.h"
#include "engine/drawing/mesh_kit.h"
#include "models/kit_material.h"
#include "world/people/hands.h"
#include "world/people/heads.h"
#include "world/people/looks.h"
#include "world/people/wardrobe.h"

#include <cmath>

// The soft spot under the feet. It is a child of the avatar and so grows with the person, and it
// is lifted by 0.014 to stay clear of the ground.
static Shape& add_contact_shadow(Object& avatar) {
	static const ModelRef plane = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-0.475f, 0, 0.4f}, {0.475f, 0, 0.4f}, {0.475f, 0, -0.4f}, {-0.475f, 0, -0.4f}, {});
	});
	static const MaterialRef material = [] {
		auto made = std::make_shared<Material>("blob_shadow", Blend::over);
		made->set("opacity", 0.32f);
		made->below_figures = true;
		return made;
	}();
	Shape& shadow = avatar.add<Shape>("ContactShadow", plane, material, false);
	shadow.position.y = 0.014f;
	return shadow;
}

// What all people throw into the shadow map, with a wide hat and without: it is never seen itself.
static const ModelRef& thrown_by(const Look& look, Outfit outfit) {
	// Rough spheres stand in for the detailed figure. Each is placed in the space of the joint it
	// names, so the shadow moves with the pose without a model for every look.
	const auto made = [](bool brim) {
		return std::make_shared<Model>(
			[brim](MeshKit& kit) {
				const auto round = [&](Joint joint, vec3 middle, vec3 radii) {
					kit.joint = uint8_t(joint);
					kit.sphere(middle, radii, {}, 8, 5);
				};
				round(Joint::head, {0, 0.18f, -0.01f}, {0.27f, 0.26f, 0.26f});
				round(Joint::torso, {0, 0.12f, 0}, {0.23f, 0.27f, 0.19f});
				round(Joint::skirt, {0, -0.14f, 0}, {0.2f, 0.16f, 0.17f});
				for (const int right: {0, 1}) {
					const auto side = [&](Joint left) { return Joint(int(left) + right); };
					round(side(Joint::left_arm), {0, -0.08f, 0}, {0.09f, 0.13f, 0.09f});
					round(side(Joint::left_forearm), {0, -0.1f, 0}, {0.07f, 0.14f, 0.07f});
					round(side(Joint::left_leg), {0, -0.12f, 0}, {0.1f, 0.17f, 0.1f});
					round(side(Joint::left_shin), {0, -0.08f, 0}, {0.1f, 0.16f, 0.12f});
				}
				if (!brim) return;
				round(Joint::hat, {0, 0.05f, -0.015f}, {0.25f, 0.15f, 0.24f});
				round(Joint::hat, {0, -0.012f, 0}, {0.37f, 0.04f, 0.35f});
			},
			4);  // one sees its outline: round as from near
	};
	static const ModelRef bare = made(false), brim = made(true);
	// A wide hat counts only if the outfit doesn't put a cap in its place; that is why both wear
	// and change_hat have to ask again.
	return (look.hat == Hat::straw || look.hat == Hat::witch || look.hat == Hat::cowboy) &&
				   !Looks::is_capped(look, outfit)
			   ? brim
			   : bare;
}

// The smile comes from a hash of the look, so a person always has the same: a remainder of 0 gives
// 0.86, 7 gives 1.14. Members are set up in the order in which the class declares them, so `look`
// must be declared ahead of those that read it.
CharacterRig::CharacterRig(const Look& wanted)
	: Object("Character"),
	  look(normalized(wanted)),
	  head(Heads::of(look)),
	  smile(0.86f + 0.28f * float(text_hash(look.skin + look.hair + look.shirt) % 8) / 7),
	  own_side(leading_side(look)),
	  avatar(add<Figure>("Scaled", Looks::model(look), KitMaterial::shared(), false)),
	  contact_shadow(add_contact_shadow(avatar)),
	  body(avatar.add("Body")) {
	avatar.scale = vec3(1.18f * float(look.height));
	// Before the first add_joint, which writes into this table by number and doesn't let it grow.
	avatar.joints.resize(JOINTS);
	avatar.thrown = thrown_by(look, {});
	const float b = float(look.build);
	const auto add_joint = [this](Object& to, const char* called, Joint joint, vec3 at) -> Object& {
		Object& object = to.add(called);
		object.position = at;
		avatar.joints[size_t(joint)] = &object;
		return object;
	};
	Object& hips = add_joint(body, "Hips", Joint::hips, HIPS_AT_REST);
	add_joint(hips, "Skirt", Joint::skirt, SKIRT_AT);
	add_joint(hips, "Lap", Joint::lap, {0, 0, 0}).visible = false;
	Object& torso = add_joint(hips, "Torso", Joint::torso, {0, 0.06f, 0});
	Object& skull = add_joint(torso, "Head", Joint::head, {0, 0.35f, 0});
	// Everything hung below is in the head's own units: an offset of 0.1 there is 0.142 in those
	// of the torso.
	skull.scale = vec3(1.42f);
	for (const int right: {0, 1}) {  // each right joint follows its left one
		const float s = right ? 1 : -1;
		// Works only as long as Joint lists each right part directly after its left one.
		const auto side = [&](Joint left) { return Joint(int(left) + right); };
		Object& arm = add_joint(torso, right ? "RightArm" : "LeftArm", side(Joint::left_arm), shoulder(right));
		Object& forearm = add_joint(arm, "Forearm", side(Joint::left_forearm), {0.022f * s, -0.165f, 0});
		Object& hand = add_joint(forearm, "Hand", side(Joint::left_hand), {0, -0.16f, 0.014f});
		HandPieces::add_joints(*this, hand, right);
		if (right) hand.add("ToolSocket").position = {0, -0.014f, 0.025f};
		Object& leg =
			add_joint(hips, right ? "RightLeg" : "LeftLeg", side(Joint::left_leg), {0.103f * s * b, -0.025f, 0});
		Object& shin = add_joint(leg, "Shin", side(Joint::left_shin), {0, -0.215f, 0});
		add_joint(shin, "Foot", side(Joint::left_foot), {0, -0.15f, 0});
	}
	const auto at = [this](Joint joint) { return Heads::place(head, joint); };
	// Irises and lids hang from the eyes and move with them, but the laughing arcs hang from the
	// skull at the same place, as they replace the open eyes.
	Object& eyes = add_joint(skull, "Eyes", Joint::eyes, at(Joint::eyes));
	for (const int right: {0, 1}) {
		const auto side = [&](Joint left) { return Joint(int(left) + right); };
		const vec3 mirror(right ? 1 : -1, 1, 1);
		add_joint(eyes, right ? "RightEye" : "LeftEye", side(Joint::left_eye), vec3(0));
		add_joint(eyes, right ? "RightIris" : "LeftIris", side(Joint::left_iris), vec3(0));
		add_joint(eyes, right ? "RightLid" : "LeftLid", side(Joint::left_lid), LID_AT * mirror);
		add_joint(skull, right ? "RightSmile" : "LeftSmile", side(Joint::left_smile), at(Joint::eyes));
		add_joint(skull, right ? "RightBrow" : "LeftBrow", side(Joint::left_brow), at(side(Joint::left_brow)));
	}
	add_joint(skull, "Cheeks", Joint::cheeks, vec3(0));
	add_joint(skull, "Tears", Joint::tears, vec3(0));
	// Three mouths at one spot, of which show leaves a single one visible.
	add_joint(skull, "Mouth", Joint::mouth, at(Joint::mouth));
	add_joint(skull, "OpenMouth", Joint::laughs, at(Joint::mouth));
	add_joint(skull, "RoundMouth", Joint::gapes, at(Joint::mouth));
	add_joint(skull, "Beard", Joint::beard, vec3(0));
	// Needs the eyes, brows, cheeks, tears and mouths, so it can't come earlier. Without it, all
	// the variants would be seen at once.
	show(Face::calm);
	Object& hat = add_joint(skull, "Hat", Joint::hat, HAT_AT);
	hat.rotation.x = HAT_LEANS;
	add_joint(hat, "Ribbon", Joint::ribbon, RIBBON_AT);
	add_joint(skull, "Blush", Joint::blush, {0, 0, 0}).visible = false;
}

// A broader build moves the arms outward: 0.235 becomes 0.282 at 1.2.
vec3 CharacterRig::shoulder(bool right) const { return {0.235f * (right ? 1.f : -1.f) * float(look.build), 0.28f, 0}; }

void CharacterRig::wear(Outfit outfit) {
	// Stores the new outfit and compares the old one in the same step; if they are equal, no model
	// is looked up.
	if (std::exchange(worn, outfit) == outfit) return;
	avatar.model = Looks::model(look, outfit);
	avatar.thrown = thrown_by(look, outfit);
}

// Takes over the two hat fields and nothing else of `from`, and keeps the outfit that is worn.
void CharacterRig::change_hat(const Look& from) {
	if (look.hat == from.hat && look.own_hat == from.own_hat) return;
	look.hat = from.hat;
	look.own_hat = from.own_hat;
	avatar.model = Looks::model(look, worn);
	avatar.thrown = thrown_by(look, worn);
}

// Only the right hand is given this socket, in the constructor.
Object& CharacterRig::tool_socket() const { return *joint(Joint::right_hand).at("ToolSocket"); }

// Works on a copy and replaces each colour that can't be parsed, and each size that is NaN or
// infinite, by that of a default Look. A NaN height would otherwise spread through the avatar's
// scale to the whole figure. Finite sizes pass unchanged.
Look CharacterRig::normalized(Look look) {
	const Look plain;
	for (std::string Look::*const field:
		{&Look::skin, &Look::hair, &Look::shirt, &Look::pants, &Look::shoes, &Look::eyes})
		if (!Colour::parse(look.*field)) look.*field = plain.*field;
	if (!Colour::parse(look.apron)) look.apron = plain.apron;
	for (double Look::*const field: {&Look::height, &Look::build})
		if (!std::isfinite(look.*field)) look.*field = plain.*field;
	return look;
}
