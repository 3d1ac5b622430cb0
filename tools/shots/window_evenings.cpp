// Evenings in the village.
#include "window.h"

#include "engine/mesh_kit.h"
#include "world/kit_material.h"
#include "world/people/aim.h"

// A Friday in fall: Gyeoul is at her drums.
Picture Moments::tavern(const Wanted& wanted) {
	using enum HumanLoop;
	using enum Carried;
	Studio one(Hands::keys, wanted.size);
	GameState state = lived_on(Season::fall);
	MapState& room = state.map_state("tavern");
	set_out(room, "pumpkin_decor", {{10, 2}, {7, 6}});
	begin(one, std::move(state), {Season::fall, 5, 2100});
	one.set({Season::fall, 5, 2100});
	one.enter("tavern", {9, 4}, {1, 0});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	// One pair dances; the others sit and stand around them.
	constexpr float TURN = 1.7f;
	const vec2 lead(9.2f, 6.95f), other = lead + PAIR_APART * vec2(std::sin(TURN), std::cos(TURN));
	arrange(
		one, {{"dusik", {6.9f, 3.4f}, 0.5f, none, Manner::clap}, {"soi", other, TURN - PI, pair},
				 {"narae", {9.3f, 3.7f}, 0.1f, none, Manner::clap}, {"taeo", {13.1f, 3.5f}, -0.5f, none, Manner::clap},
				 {"dasom", {10.9f, 4.3f}, -0.3f, none, Manner::toast, mug},
				 {"jihoo", {12.5f, 6.5f}, -1.1f, sit, Manner::toast, mug},
				 {"kongi", {13.9f, 4.9f}, -0.6f, none, Manner::cheer}});
	for (const char* who: {"gichun", "dubong", "sunrye", "gangsan", "mir", "yurang", "cheolmin", "sea", "manseok"})
		one.stand(who, {8, 11}, {0, 1});
	one.aim({10, 3}, 8);
	one.look({wanted.number("x", 10.6f), wanted.number("y", 0.85f), 4.6f}, wanted.number("tiles", 6.2f),
		wanted.number("down", 36), wanted.number("around", 0));
	one.play.seconds(3);
	place(one, lead, TURN);
	one.finish = [&one, placed = one.finish] {
		placed();
		CharacterRig &he = one.game->player.character(), &she = *one.people().body("soi");
		for (CharacterRig* const who: {&he, &she})  // they meet the lower, the lower they are
			for (const float side: {-1.f, 1.f}) reach_for(*who, side > 0, {0.3f * side, -0.4f, 0.1f}, {side, 0, -1}, 1);
		join_hands(he, she);
		reach_for(he, true, {0.3f, -0.08f, 0.05f}, {1, -0.3f, -0.3f}, 1);  // the others would hide a face
		reach_for(she, false, {-0.3f, -0.08f, 0.05f}, {-1, -0.3f, -0.3f}, 1);
		he.joint(Joint::head).rotation = {-0.3f, -0.95f, 0};  // they beam at us
		she.joint(Joint::head).rotation = {-0.25f, 0.75f, 0};
	};
	one.game->player.motion().set_loop(pair);
	return one.see(wanted.number("after", 0.5f));
}

// ---- a street in the snow

static void add_ball(Object& to, vec3 at, float size) {
	static const ModelRef snow = std::make_shared<Model>([](MeshKit& kit) {
		kit.sphere({0, 0, 0}, vec3(1), "f4f8ff", 18, 12, mat3(1), 0.04f);
	});
	Shape& ball = to.add<Shape>("Snowball", snow, KitMaterial::shared());
	ball.position = at, ball.scale = vec3(size);
}

// The door stands open: light falls out onto the snow.
static void open_door(Game& game, vec3 foot) {
	static const ModelRef light = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_GLOW;
		kit.box({0, 0.875f, 0}, {1.2f, 1.75f, 0.04f}, "ffbe62");
		kit.cylinder({0, 1.75f, -0.02f}, 0.6f, 0.6f, 0.04f, "ffbe62", 24, true, pitched(PI / 2));
		kit.box({0, 1.62f, 0.03f}, {1.1f, 0.05f, 0.03f}, "8a4a26");  // a shelf with bottles
		for (int i = 0; i < 6; ++i)
			kit.box({0.17f * (float(i) - 2.5f), 1.74f, 0.03f}, {0.08f, 0.2f, 0.03f}, i % 2 ? "a8482e" : "7a8a3a");
		kit.kind = KIND_WOOD;
		for (const float s: {-1.f, 1.f})
			kit.box({0.75f * s, 0.98f, 0.3f}, {0.07f, 1.95f, 0.62f}, "7a4630", yawed(0.5f * s));
	});
	game.entities->add<Shape>("OpenDoor", light, KitMaterial::shared(), false).position = foot;
	game.set_lamp({int(foot.x), int(foot.z) + 1}, 3.2f, 1);
}

// Two come home from the tavern, others build a snowman, and he has found somebody to throw at.
Picture Moments::snowy_street(const Wanted& wanted) {
	using enum HumanLoop;
	using enum Carried;
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::winter), {Season::winter, 12, 2020, Weather::snow});
	one.enter("town", {20, 33}, {-1, 0});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	arrange(one,
		{{"gichun", {17.5f, 31}, 0.1f, none, Manner::laugh}, {"kongi", {13.1f, 33.8f}, 0.7f, none, Manner::offer},
			{"soi", {12.9f, 32.3f}, 0.9f, none, Manner::offer}, {"narae", {16.95f, 33.45f}, 0.85f, none, Manner::gasp},
			{"jihoo", {19.7f, 31.4f}, -0.4f, none, Manner::laugh, lantern},
			{"gyeoul", {14.9f, 31.3f}, 0.4f, none, Manner::sip, cup}});
	one.aim({17, 30}, 8.2f);
	one.look({wanted.number("x", 17.1f), wanted.number("y", 1.35f), 31.9f}, wanted.number("tiles", 7.3f),
		wanted.number("down", 22));
	one.play.seconds(3);
	const vec2 at(20.5f, 33);
	place(one, at, -0.75f);
	open_door(*one.game, {17.45f, 0, 30.4f});
	Object& scene = *one.game->entities;
	add_ball(scene, {14, 0.38f, 32.8f}, 0.52f), add_ball(scene, {14, 1.1f, 32.8f}, 0.38f);
	add_ball(scene, {13.75f, 0.27f, 34.5f}, 0.33f);  // she rolls its head
	add_ball(scene, {18.25f, 2.1f, 33.1f}, 0.13f);   // on its way
	one.finish = [&one, at, placed = one.finish] {
		placed(), place(one, at, -0.75f);
		// Frozen tufts as near as these would look like torn paper.
		for (const char* tufts: {"lawn", "flowers"})
			if (Object* const found = one.game->view.scene.find(tufts)) found->visible = false;
		CharacterRig& he = one.game->player.character();
		const vec3 back(0.5f, 0.5f, 0.1f), ahead(-0.25f, 0.3f, 0.3f);
		lend_shoulder(he, true, back, 1), reach_for(he, true, back, {1, -0.4f, -0.4f}, 1);
		reach_for(he, false, ahead, {-0.6f, -1, 0}, 1);
		he.joint(Joint::torso).rotation += vec3(-0.1f, 0.25f, 0);
		add_ball(he.tool_socket(), {0, 0.06f, 0.05f}, 0.12f);
		he.joint(Joint::head).rotation.y -= 0.5f;  // at her
		he.show(Face::glad);
	};
	return one.see(0.6);
}
