// The village in the snow, seen from the heights beyond the river.
#include "window_poses.h"
#include "window_sky.h"

#include "world/creatures/motion.h"
#include "world/ripples.h"

namespace {
// Its runners lie along z, the load is a fir for the room.
void draw_sledge(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	for (const float s: {-0.2f, 0.2f}) {
		kit.rod({s, 0.035f, -0.5f}, {s, 0.035f, 0.42f}, 0.03f, 0.03f, "7a4a2c", 8);
		kit.rod({s, 0.035f, 0.42f}, {s, 0.13f, 0.6f}, 0.03f, 0.028f, "7a4a2c", 8);
		kit.rod({s, 0.13f, 0.6f}, {s, 0.25f, 0.61f}, 0.028f, 0.024f, "7a4a2c", 8);
		for (const float z: {-0.35f, 0.3f}) kit.rod({s, 0.04f, z}, {s, 0.19f, z}, 0.022f, 0.022f, "7a4a2c", 6);
	}
	for (int i = -2; i <= 2; ++i) kit.box({0.1f * float(i), 0.205f, -0.02f}, {0.085f, 0.03f, 0.92f}, "b9824c");
	kit.rod({-0.2f, 0.25f, 0.61f}, {0.2f, 0.25f, 0.61f}, 0.022f, 0.022f, "7a4a2c", 7);
	kit.rod({0, 0.34f, 0.35f}, {0, 0.34f, 0.62f}, 0.04f, 0.04f, "6b4a32", 8);
	Rng rng(3);
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < 420; ++i) {  // boughs, tied together
		const float way = float(i) / 420, turn = 2.4f * float(i), wide = 0.06f + 0.2f * (1 - way);
		const vec3 foot(0.3f * wide * std::cos(turn), 0.36f + 0.3f * wide * std::sin(turn), 0.4f - 1.15f * way);
		const vec3 tip = foot + vec3(wide * std::cos(turn), wide * std::sin(turn), -0.16f - 0.06f * float(rng.real()));
		kit.rod(foot, tip, 0.02f, 0.006f, i % 3 ? "2f6b43" : "3f8050", 4);
	}
	for (const float z: {0.12f, -0.3f})
		kit.torus({0, 0.36f, z}, z > 0 ? 0.24f : 0.18f, 0.014f, "d8493c", 20, 5, pitched(PI / 2));
}

// Where he has come from: his boots, and the runners behind him.
void leave_tracks(Object& scene, vec2 from, vec2 to) {
	constexpr float STEP = 0.42f, APART = 0.08f, HIGH = 0.02f;
	const vec2 way = glm::normalize(to - from), aside(-way.y, way.x);
	const float yaw = std::atan2(way.x, way.y);
	std::vector<Copies::Copy> all;
	const auto press = [&](vec2 at, vec2 size) {
		all.push_back({placed({at.x, HIGH, at.y}, yaw) * glm::scale(mat4(1), vec3(size.x, 1, size.y))});
	};
	const float length = glm::distance(from, to);
	for (int i = 0; float(i) * STEP < length; ++i)
		press(from + way * (float(i) * STEP) + aside * (i % 2 ? APART : -APART), {0.075f, 0.13f});
	for (const float side: {-0.2f, 0.2f})
		for (float far = 0; far < length; far += 0.8f) press(from + way * far + aside * side, {0.03f, 0.75f});
	scene.add<Copies>("tracks", Ripples::square(), std::make_shared<Material>("footprint", Blend::over, -7), false)
		.set(std::move(all));
}

// On a still evening it stands high over the roofs.
void let_smoke_rise(Object& scene) {
	std::vector<vec3> mouths;
	const std::function<void(const Object&)> find = [&](const Object& among) {
		for (const auto& thing: among.children())
			if (thing->name == "smoke") mouths.push_back(thing->world_position());
			else find(*thing);
	};
	find(scene);
	for (const vec3 mouth: mouths)
		for (int i = 0; i < 15; ++i)
			add_shine(scene, mouth + vec3(0.012f * float(i * i), 0.25f + 0.26f * float(i), 0), 0.5f + 0.11f * float(i),
				{0.62f, 0.66f, 0.9f, 0.34f * (1 - float(i) / 15)});
}
}

// He comes home over the bridge with a fir on his sledge, and all windows are lit.
Picture Moments::way_home(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::winter), {Season::winter, 23, int64_t(wanted.number("time", 1920)), Weather::snow});
	one.enter("town", {56, 20}, {-1, 0});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	one.aim({50, 20}, 30);
	one.play.seconds(2);
	gaze(one, wanted, {70.5f, 7.4f, 36}, {49, 2.6f, 18}, 30);
	put_away(one.game->view.scene, {"swing_set", "trash_can"});
	for (const char* bush: {"bush_small", "bush_large"})  // one sees his tracks
		clear_near(one.game->view.scene, bush, {61, 23.5f}, 3.6f);
	clear_near(one.game->view.scene, "way_lantern", {60.5f, 23}, 3);
	for (Creature* const squirrel: all_of(one.game->view.scene, "squirrel")) squirrel->visible = false;
	Creature& dog = one.game->entities->add<Creature>("dog");
	CreatureMotion& runs = dog.add<CreatureMotion>(dog);
	one.finish = [&] {
		Object& scene = one.game->view.scene;
		const vec2 at(wanted.number("hx", 56.3f), wanted.number("hz", 20.9f));
		constexpr float WEST = -PI / 2;
		place(one, at, WEST, Face::glad);
		CharacterRig& he = one.game->player.character();
		step(he, {-30, 16, 2}, {24, 22, 2, 24}), lean(he, 9);
		put_hand(he, false, {0.44f, 0.4f, 0.24f}), hold_upright(he, false, {0, 0, 0});
		Shape& lantern = hang_into(he.joint(Joint::left_hand), Carried::lantern);
		put_hand(he, true, {0.2f, -0.02f, -0.2f});
		const float deck = he.world_position().y;
		Shape& sledge = scene.add<Shape>(
			"sledge", std::make_shared<Model>(Model(draw_sledge).data(Detail::full)), KitMaterial::shared());
		sledge.position = {at.x + 1.75f, deck, at.y}, sledge.rotation.y = WEST, sledge.scale = vec3(1.25f);
		const vec3 hand = he.joint(Joint::right_hand).world_position(), bow = sledge.to_world({0, 0.25f, 0.62f});
		const auto rope = std::make_shared<Model>(
			[=](MeshKit& kit) { kit.kind = KIND_CLOTH, kit.rod(hand, bow, 0.014f, 0.014f, "d8c49a", 5); });
		scene.add<Shape>("rope", rope, KitMaterial::shared());
		dog.position = {at.x - 1.5f, deck, at.y + 0.35f}, dog.rotation.y = WEST + 0.2f;
		runs.set_velocity({-2.4f, 0.3f});
		for (int i = 0; i < 13; ++i) runs.advance(0.05f);
		leave_tracks(scene, {at.x + 9, at.y - 0.1f}, {at.x + 2.2f, at.y});
		let_smoke_rise(scene);
		const vec3 light = lantern.to_world({0, -0.24f, 0.02f});
		add_shine(scene, light, 1.5f, {1, 0.62f, 0.26f, 0.6f});
		View& view = one.game->view;
		view.lamp = {.position = light + vec3(0.1f, 0.3f, 0.5f), .colour = "ffb060", .energy = 1.3f, .range = 4.5f};
		constexpr SkyColours DUSK{"f6b088", "9a86c0", "33468f", "000000", "b08cb8"};
		open_country(one, DUSK, wanted.number("hills", 0.2f), Colour("6878b4"));
		auto* const above = dynamic_cast<Shape*>(scene.find("horizon")->find("sky"));
		const auto painted = std::make_shared<Material>(*above->material);
		painted->set("disc", vec4(0, -0.4f, 0.9f, 0.03f)), above->material = painted;  // the sun has set behind us
		int woods = 0;  // leaves would be dark balls: firs alone stand on the hills
		for (const auto& thing: scene.find("horizon")->children())
			if (thing->name == "far wood") thing->visible = ++woods == 3;
	};
	return one.see(0.3);
}
