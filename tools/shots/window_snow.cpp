// The village in the snow, seen from the heights beyond the river.
#include "window_acting.h"
#include "window_sky.h"
#include "window_sledge.h"

#include "models/model_cache.h"
#include "world/creatures/motion.h"

namespace {
// The load is a fir for the room.
void draw_fir_on_sledge(MeshKit& kit) {
	draw_sledge(kit);
	kit.rod({0, 0.34f, 0.35f}, {0, 0.34f, 0.62f}, 0.04f, 0.04f, "6b4a32", 8);
	Rng rng(3);
	kit.kind = KIND_CLOTH;
	// Each bough is turned 2.4 radians, about the golden angle, from the last, so they don't line
	// up in rows. The thick end lies in front at z = 0.4 and the top behind near -0.75, while the
	// reach shrinks from 0.26 to 0.06.
	for (int i = 0; i < 420; ++i) {  // boughs, tied together
		const float way = float(i) / 420, turn = 2.4f * float(i), wide = 0.06f + 0.2f * (1 - way);
		const vec3 foot(0.3f * wide * std::cos(turn), 0.36f + 0.3f * wide * std::sin(turn), 0.4f - 1.15f * way);
		const vec3 tip = foot + vec3(wide * std::cos(turn), wide * std::sin(turn), -0.16f - 0.06f * float(rng.real()));
		kit.rod(foot, tip, 0.02f, 0.006f, i % 3 ? "2f6b43" : "3f8050", 4);
	}
	for (const float z: {0.12f, -0.3f})
		kit.torus({0, 0.36f, z}, z > 0 ? 0.24f : 0.18f, 0.014f, "d8493c", 20, 5, pitched(PI / 2));
}

// On a still evening it stands high over the roofs.
void let_smoke_rise(Object& scene) {
	// The chimneys are gathered first and the shines added afterwards, so that the scene's
	// children don't change while they are being walked through.
	std::vector<vec3> mouths;
	const std::function<void(const Object&)> find = [&](const Object& among) {
		for (const auto& thing: among.children())
			if (thing->name == "smoke") mouths.push_back(thing->world_position());
			else find(*thing);
	};
	find(scene);
	for (const vec3 mouth: mouths)
		for (int i = 0; i < 20; ++i) {
			// `up` runs from 0 to 0.95. Halfway, a puff is 1.95 above the mouth, has drifted 0.375
			// aside before its sway, and has lost half its strength. The mouth's x shifts the
			// waves, so chimneys at different x don't smoke in step.
			const float up = float(i) / 20, own = mouth.x + 1.9f * float(i);
			const vec3 at(1.5f * up * up + 0.5f * up * std::sin(own), 0.25f + 3.4f * up, 0);
			add_shine(scene, mouth + at, 0.5f + 1.3f * up + 0.25f * std::sin(2.3f * own),
				{0.74f, 0.76f, 0.88f, 0.5f * (1 - up) * (0.7f + 0.3f * std::sin(1.7f * own))});
		}
}

// His lantern lights the way, the fir follows him. He looks round to his dog, which can't wait to get home.
void walk_home(Studio<>& one, vec2 at, float yaw, Creature& dog, CreatureMotion& runs) {
	Object& scene = one.game->view.scene;
	place(one, at, yaw, Face::laugh);
	CharacterRig& he = one.game->player.character();
	// A place on the ground as seen from him: `far` along his way, `aside` to his right. With yaw
	// 0 he looks to +z and his right is -x.
	const auto ahead = [&](float far, float aside) {
		return vec3(
			at.x + far * std::sin(yaw) - aside * std::cos(yaw), 0, at.y + far * std::cos(yaw) + aside * std::sin(yaw));
	};
	step(he, {-30, 16, 2}, {24, 22, 2, 24});
	lean(he, 8);
	put_hand(he, true, {0.16f, -0.02f, -0.22f});
	put_hand(he, false, {0.3f, 0.42f, 0.5f});
	shape_hand(he, false, Fingers::fist);
	lay_palm(he, false, {0, -1, 0});
	shape_hand(he, true, Fingers::fist);
	// The lantern hangs in the scene and not in his hand, so it stays upright however the wrist is
	// turned. For that its place is read from the palm once, after the arm has its pose; posing
	// the arm later would leave the lantern behind.
	const Object& fist = he.joint(Joint::left_palm);
	Shape& lantern = hang_into(scene, Carried::lantern);
	lantern.model = std::make_shared<Model>(lantern.model->data(Detail::full));
	lantern.position = fist.world_position();
	lantern.scale = vec3(1.25f);
	lantern.rotation.y = yaw;
	// Taken after place, scale and turn are set, as to_world uses them: at scale 1.25 the flame is
	// 0.3 below the fist.
	const vec3 light = lantern.to_world({0, -0.24f, 0.02f});
	add_shine(scene, light, 2, {1, 0.62f, 0.26f, 0.9f});
	// The lamp is moved from the flame towards the camera of way_home, so that it lights the side
	// of him that the picture shows.
	one.game->view.lamp = {.position = light + vec3(0.7f, 0.5f, 0.5f), .colour = "ffbe78", .energy = 2.2f, .range = 5};

	Shape& sledge = scene.add<Shape>(
		"sledge", std::make_shared<Model>(Model(draw_fir_on_sledge).data(Detail::full)), KitMaterial::shared());
	sledge.position = ahead(-1.85f, 0);
	sledge.rotation.y = yaw;
	sledge.scale = vec3(1.3f);
	// Both ends of the rope are world points baked into its mesh, so the arm must be posed and the
	// sledge placed, turned and scaled before this. The bow is the front bar from draw_sledge.
	const vec3 hand = he.joint(Joint::right_hand).world_position(), bow = sledge.to_world({0, 0.25f, 0.62f});
	const auto rope = std::make_shared<Model>([=](MeshKit& kit) {
		kit.kind = KIND_CLOTH;
		kit.rod(hand, bow, 0.014f, 0.014f, "d8c49a", 5);
	});
	scene.add<Shape>("rope", rope, KitMaterial::shared());

	dog.position = ahead(1.5f, 0.35f);
	dog.rotation.y = yaw + 0.25f;
	// The speed is 2.4 along his way, whatever the yaw. Thirteen steps of 0.05 then carry the
	// motion 0.65 seconds on, so the dog is caught in its run and not at its start.
	runs.set_velocity({2.4f * std::sin(yaw), 2.4f * std::cos(yaw)});
	for (int i = 0; i < 13; ++i) runs.advance(0.05f);
	show_closely(dog, he.to_world({0, 0.9f, 0}));  // is he coming?
	regard(he, dog.world_position() + vec3(0, 0.5f, 0), one.eye->position, -0.1f, 0.62f);
	he.show(Face::laugh);
}

// Half a barrel, filled with earth, and a box of what will hang in the tree.
void draw_tub(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 14; ++i) {
		const float turn = 2 * PI * float(i) / 14;
		// The staves lean outwards, from 0.26 at the ground to 0.33 at the rim, so the upper hoop
		// below has to be the wider one. At height 0.1 their middle is at 0.277, and with a
		// thickness of 0.07 the hoop of 0.345 lies just at their outer face.
		kit.rod({0.26f * std::sin(turn), 0, 0.26f * std::cos(turn)},
			{0.33f * std::sin(turn), 0.42f, 0.33f * std::cos(turn)}, 0.07f, 0.075f, i % 3 ? "9a6238" : "87532f", 6);
	}
	kit.cylinder({0, 0.3f, 0}, 0.3f, 0.3f, 0.06f, "3e2c20", 16);
	kit.box({0.62f, 0.14f, 0.2f}, {0.5f, 0.28f, 0.36f}, "b9824c", yawed(0.4f));
	kit.kind = KIND_METAL;
	for (const vec2 hoop: {vec2(0.1f, 0.345f), vec2(0.34f, 0.385f)})
		kit.torus({0, hoop.x, 0}, hoop.y, 0.014f, "4d5058", 20, 5);
	kit.kind = KIND_GLAZE;
	constexpr Colour BALLS[] = {"d8402a", "e8b43a", "3f7fc0", "f2e6d4"};
	// Three rows of three with four colours: each row starts one colour further back, so columns
	// don't repeat. The balls' centres are 0.03 above the box's top, which hides their lower
	// parts.
	for (int i = 0; i < 9; ++i)
		kit.sphere({0.48f + 0.13f * float(i % 3) - 0.05f * float(i / 3), 0.31f, 0.08f + 0.11f * float(i / 3)}, 0.066f,
			BALLS[i % 4], 12, 8);
}

// Who can't wait comes over the bridge: the child runs ahead, with her arms out, and the cook waves.
void come_to_meet(CharacterRig& child, CharacterRig& cook) {
	constexpr float BOARDS = 0.095f;  // their height
	child.position.y = cook.position.y = BOARDS;
	step(child, {44, 52, 3, 96}, {-50, 24, 3, -18});
	lean(child, 15);
	for (const bool right: {false, true}) {
		put_hand(child, right, {0.56f, right ? 0.4f : 0.34f, 0.14f}, true);
		shape_hand(child, right, Fingers::flat);
	}
	step(cook, {-24, 14, 2}, {18, 20, 2, 20});
	lean(cook, 4);
	put_hand(cook, true, {0.56f, 0.72f, 0.18f}, true);
	shape_hand(cook, true, Fingers::flat);
	lay_palm(cook, true, {0, 0.1f, 1}, 1, {0.3f, 1, 0});
}

// All but the tree is there: the smith holds the tub for it.
void hold_tub(Object& scene, CharacterRig& smith) {
	Shape& tub =
		scene.add<Shape>("tub", std::make_shared<Model>(Model(draw_tub).data(Detail::full)), KitMaterial::shared());
	// The tub and the hands are both measured from the smith, so he can be moved without losing
	// his hold. At scale 1.3 the rim is 0.55 high and 0.43 from the tub's middle; his hands go to
	// 0.58 and 0.44. They reach only after he leans, since leaning would carry them off.
	tub.position = smith.to_world({0, 0, 0.72f});
	tub.rotation.y = 0.5f;
	tub.scale = vec3(1.3f);
	step(smith, {-34, 52, 10}, {-34, 52, 10});
	lean(smith, 22);
	for (const bool right: {false, true}) {
		reach_to(smith, right, smith.to_world({right ? 0.33f : -0.33f, 0.58f, 0.43f}));
		shape_hand(smith, right, Fingers::take);
	}
	put_away(smith, {"Breath"});  // it would hang in his beard
}

// Needs walk_home to have run, because the three on the bridge look at where the player stands
// now. The five names are dereferenced unchecked, so whoever is renamed or left out of the
// arrangement in way_home must be changed here too.
void wait_for_him(Studio<>& one) {
	const vec3 his = one.game->player.position + vec3(0, 1, 0), eye = one.eye->position;
	const auto body = [&](const char* who) -> CharacterRig& { return *one.people().body(who); };
	CharacterRig &child = body("kongi"), &cook = body("sunrye"), &smith = body("cheolmin");
	come_to_meet(child, cook);
	hold_tub(one.game->view.scene, smith);
	for (CharacterRig* const each: {&child, &cook, &smith}) {
		regard(*each, his, eye, 0, 0.7f);
		each->show(Face::laugh);
	}

	CharacterRig &tells = body("gangsan"), &listens = body("sea");  // below the lamp
	put_hand(tells, true, {0.36f, 0.16f, 0.34f});
	shape_hand(tells, true, Fingers::flat);
	lay_palm(tells, true, {0, 1, 0.2f});
	regard(tells, face_of(listens), eye, 0.06f);
	tells.show(Face::laugh);
	regard(listens, face_of(tells), eye, 0.1f);
	listens.show(Face::glad);
}

// From here his forge is but a block of bricks: it is away, with the hood and the flue above it.
void take_forge(Object& scene) {
	auto* const smithy = dynamic_cast<Shape*>(scene.find("smithy"));
	if (!smithy) return;
	const Box forge{{2.45f, -0.1f, 1.54f}, {3.55f, 2.48f, 2.32f}};  // below the roof of its shed
	// Works on a copy of the mesh and gives the smithy a new model, so others that share the old
	// one keep their forge.
	MeshData left = smithy->model->data(Detail::full);
	std::vector<uint32_t> kept;
	// Triangles go or stay whole, judged by their middle: one that crosses the box's side stays if
	// its middle is outside or just on it. The vertices are left in place, so the indices that are
	// kept still fit.
	for (size_t i = 0; i + 2 < left.indices.size(); i += 3) {
		vec3 middle(0);
		for (size_t k = 0; k < 3; ++k) middle += left.vertices[left.indices[i + k]].position / 3.f;
		const bool within =
			glm::all(glm::greaterThan(middle, forge.low)) && glm::all(glm::lessThan(middle, forge.high));
		if (!within) kept.insert(kept.end(), left.indices.begin() + long(i), left.indices.begin() + long(i) + 3);
	}
	left.indices = std::move(kept);
	smithy->model = std::make_shared<Model>(std::move(left));
}

void open_dusk(Studio<>& one) {
	constexpr SkyColours DUSK{"f4ac98", "5a5cb4", "2c3c8c", "000000", "b08cb8"};
	open_country(one, DUSK, 0.13f, Colour("6878b4"));
	Object& around = *one.game->view.scene.find("horizon");
	auto* const above = dynamic_cast<Shape*>(around.find("sky"));
	if (!above) return;
	// A copy, so that the sky's shared material is not changed for others. As in open_sea, the
	// disc is a direction and a half width: y = -0.4 puts the sun below the horizon.
	const auto painted = std::make_shared<Material>(*above->material);
	painted->set("disc", vec4(0, -0.4f, 0.9f, 0.03f));
	above->material = painted;  // the sun has set behind us
}
}

// He comes home over the bridge with a fir on his sledge, and all windows are lit.
Picture Moments::way_home(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::winter), {Season::winter, 23, int64_t(wanted.number("time", 1920)), Weather::snow});
	one.enter("town", {56, 20}, {-1, 0});
	// Both last only as long as these variables live, so they must stay here, though nothing reads
	// them, until the picture is taken.
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	arrange(
		one, {{"kongi", {58.35f, 20.95f}, 1.4f, {}, Manner::rest}, {"sunrye", {55.7f, 21.3f}, 1.1f, {}, Manner::rest},
				 {"cheolmin", {51.2f, 21.7f}, 1.35f, {}, Manner::rest},
				 {"sea", {47.85f, 23.32f}, 2.04f, {}, Manner::rest, Carried::lantern},
				 {"gangsan", {48.45f, 22.22f}, 0.14f, {}, Manner::rest}});
	one.aim({50, 20}, 30);
	one.play.seconds(2);
	gaze(one, wanted, {70.3f, 4.7f, 28.4f}, {49.6f, 1.3f, 17.5f}, 37);
	Object& scene = one.game->view.scene;
	pick_all(one);  // nothing blooms in the snow
	put_away(scene, {"swing_set", "trash_can"});
	clear_way(scene, {62, 16}, 4);
	// The camera stands 3.3 from the middle of this circle, so what is tall right before it goes
	// as well. The smaller circle above clears the ground behind the walker.
	clear_way(scene, {67, 28}, 8.8f);
	clear_near(scene, "way_lantern", {62, 20}, 4);
	clear_near(scene, "way_lantern", {53.4f, 19.8f}, 1);
	for (Creature* const squirrel: all_of(scene, "squirrel")) squirrel->visible = false;
	Creature& dog = one.game->entities->add<Creature>("dog");
	CreatureMotion& runs = dog.add<CreatureMotion>(dog);
	// The earlier `finish` is captured as a copy, since a reference would make the new one call
	// itself without end. The rest is held by reference, which works because `one.see` is called
	// before these locals go. The earlier one runs first, so the poses below are not overwritten
	// by it.
	one.finish = [&, placed = one.finish] {
		placed();
		const vec2 at(wanted.number("hx", 62.2f), wanted.number("hz", 20.3f));
		walk_home(one, at, wanted.number("hy", -0.5f), dog, runs);
		// Only those at z = 14 or beyond are hidden; `&=` keeps hidden what was hidden already.
		for (const char* kind: {"duck", "rabbit", "goat", "sheep"})  // pale in the pale reeds
			for (Creature* const hidden: all_of(scene, kind)) hidden->visible &= hidden->position.z < 14;
		wait_for_him(one);
		take_forge(scene);
		// Ends where the sledge stands: by default at (63.2, 18.4), with the sledge's middle near
		// (63.1, 18.7). The offset is fixed, so another `hy` needs another one here.
		leave_tracks(scene, {70, 3}, {66.4f, 15}, {at.x + 1, at.y - 1.9f});
		let_smoke_rise(scene);
		open_dusk(one);
		Shape& snowman = scene.add<Shape>("snowman",
			std::make_shared<Model>(ModelCache::placed("snowman")->data(Detail::full)), KitMaterial::shared());
		snowman.position = {wanted.number("sx", 61.1f), -0.3f, wanted.number("sz", 24.3f)};
		snowman.rotation.y = 1.1f;
		snowman.scale = vec3(1.45f);  // deep in the snow
	};
	return one.see(0.3);
}
