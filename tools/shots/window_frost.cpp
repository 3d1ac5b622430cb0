// The farm on a clear morning after the first deep snow, from a height.
#include "window_poses.h"
#include "window_sky.h"
#include "window_sledge.h"

#include "engine/mesh_kit.h"
#include "world/creatures/motion.h"
#include "world/model_cache.h"

namespace {
// Wood for the stove.
void draw_logs(MeshKit& kit) {
	draw_sledge(kit);
	kit.kind = KIND_WOOD;
	constexpr vec2 PLACES[] = {{-0.15f, 0.3f}, {0, 0.3f}, {0.15f, 0.3f}, {-0.08f, 0.43f}, {0.08f, 0.43f}, {0, 0.56f}};
	for (const vec2 at: PLACES) {
		kit.rod({at.x, at.y, -0.42f}, {at.x, at.y, 0.34f}, 0.075f, 0.075f, "7a5236", 10);
		for (const float end: {-0.425f, 0.34f})
			kit.cylinder({at.x, at.y, end}, 0.062f, 0.062f, 0.008f, "e2b987", 10, true, pitched(PI / 2));
	}
}

void bring_wood(Studio<>& one, vec2 at, float yaw, Creature& dog, CreatureMotion& runs) {
	Object& scene = one.game->view.scene;
	place(one, at, yaw, Face::laugh);
	CharacterRig& he = one.game->player.character();
	step(he, {-30, 16, 2}, {24, 22, 2, 24}), lean(he, 8);
	put_hand(he, true, {0.16f, -0.02f, -0.22f});
	const vec3 way(std::sin(yaw), 0, std::cos(yaw));
	Shape& sledge =
		scene.add<Shape>("sledge", std::make_shared<Model>(Model(draw_logs).data(Detail::full)), KitMaterial::shared());
	sledge.position = vec3(at.x, 0, at.y) - 1.85f * way, sledge.rotation.y = yaw, sledge.scale = vec3(1.3f);
	const vec3 hand = he.joint(Joint::right_hand).world_position(), bow = sledge.to_world({0, 0.25f, 0.62f});
	const auto rope = std::make_shared<Model>(
		[=](MeshKit& kit) { kit.kind = KIND_CLOTH, kit.rod(hand, bow, 0.014f, 0.014f, "d8c49a", 5); });
	scene.add<Shape>("rope", rope, KitMaterial::shared());
	dog.position = vec3(at.x, 0, at.y) + 1.45f * way + vec3(0.1f, 0, -0.45f), dog.rotation.y = yaw + 0.25f;
	runs.set_velocity({2.4f * way.x, 2.4f * way.z});
	for (int i = 0; i < 13; ++i) runs.advance(0.05f);
}

// Nothing is left of the beds but their scarecrow.
GameState snowed_in() {
	GameState state = lived_on(Season::winter);
	MapState& farm = state.map_state("farm");
	farm.floor.clear();
	for (int col = 34; col <= 43; ++col) farm.objects.erase({col, 26});
	for (const Tile tile: {Tile{25, 14}, {28, 14}, {25, 26}, {28, 26}, {30, 17}, {30, 23}}) farm.objects.erase(tile);
	return state;
}

// A low sun from the left: long blue shadows, and gold on all that faces it.
void open_morning(Studio<>& one) {
	constexpr SkyColours MORNING{"e6ecfa", "9cc8f2", "3f80d8", "000000", "fff4ee", true, 1.6f};
	open_country(one, MORNING, 0.4f, Colour("b8ccf4"));
	View& view = one.game->view;
	view.values.set("haze_amount", 0.85f);
	view.sun.direction = glm::normalize(vec3(0.62f, -0.56f, -0.62f)), view.sun.colour = "ffd6a4";
	view.ambient = view.ambient.mixed("7ca4ff", 0.4f), view.ambient_energy *= 0.5f;
	view.tone.exposure *= 0.86f, view.tone.contrast *= 1.08f;
	int woods = 0;  // leaves would be dark balls: firs alone stand on the hills
	for (const auto& thing: one.game->view.scene.find("horizon")->children())
		if (thing->name == "far wood") thing->visible = ++woods == 3;
}
}

// He brings wood home, the dog runs ahead, and in the glasshouse it is still summer.
Picture Moments::winter_morning(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, snowed_in(), {Season::winter, 12, int64_t(wanted.number("time", 830))});
	one.enter("farm", {31, 20}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	arrange(one,
		{{"kongi", {30.7f, 24.1f}, -0.75f, {}, Manner::cheer}, {"narae", {33.7f, 23.3f}, -0.8f, {}, Manner::laugh}});
	one.aim({27, 14}, 26);
	pick_all(one);
	gaze(one, wanted, {30.2f, 3.7f, 33.4f}, {30.2f, 1.5f, 15}, 34);
	Creature& dog = one.game->entities->add<Creature>("dog");
	CreatureMotion& runs = dog.add<CreatureMotion>(dog);
	one.finish = [&, placed = one.finish] {
		placed();
		View& view = one.game->view;
		put_away(view.scene, {"snow", "gusts", "motes", "signpost"});
		bring_wood(
			one, {wanted.number("hx", 28.1f), wanted.number("hz", 23.7f)}, wanted.number("hy", 0.95f), dog, runs);
		for (Creature* const rabbit: all_of(view.scene, "rabbit")) rabbit->visible = false;
		leave_tracks(view.scene, {16, 19}, {20, 22}, {26.4f, 22.6f}, "8fa9d0", "b4c8e6");
		Shape& snowman = view.scene.add<Shape>("snowman",
			std::make_shared<Model>(ModelCache::placed("snowman")->data(Detail::full)), KitMaterial::shared());
		snowman.position = {32.1f, -0.1f, 22.9f}, snowman.rotation.y = -0.25f, snowman.scale = vec3(1.9f);
		open_morning(one);
	};
	return one.see(0.3);
}
