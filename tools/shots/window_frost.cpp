// The first snowman of the year, before the farmhouse.
#include "window_acting.h"
#include "window_sky.h"
#include "window_sledge.h"

#include "engine/mesh_kit.h"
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

void draw_ball(MeshKit& kit, vec3 at, float wide) {
	kit.kind = KIND_PLAIN;
	kit.sphere(at, {wide, 0.95f * wide, wide}, "dfeafc", 28, 16);
}
void draw_body(MeshKit& kit) {
	draw_ball(kit, {0, 0.42f, 0}, 0.54f), draw_ball(kit, {0, 1.12f, 0}, 0.38f);
	for (const float high: {0.98f, 1.12f, 1.26f}) kit.sphere({0.04f, high, 0.37f}, vec3(0.032f), "2e2a2a", 10, 6);
	kit.kind = KIND_WOOD;
	for (const float side: {-1.f, 1.f}) {
		const vec3 elbow(0.62f * side, 1.3f, 0.05f), tip(0.86f * side, 1.56f, 0.1f);
		kit.rod({0.3f * side, 1.14f, 0}, elbow, 0.026f, 0.02f, "6e5039", 7),
			kit.rod(elbow, tip, 0.02f, 0.01f, "6e5039", 7);
		kit.rod(elbow, elbow + vec3(0.2f * side, 0.04f, 0), 0.015f, 0.008f, "6e5039", 6);
	}
	kit.kind = KIND_CLOTH;
	kit.torus({0, 1.44f, 0}, 0.22f, 0.06f, "d8493c", 24, 10);
	kit.box({0.16f, 1.26f, 0.31f}, {0.11f, 0.32f, 0.045f}, "d8493c", rolled(0.15f) * pitched(-0.2f));
}
void draw_head(MeshKit& kit) {
	draw_ball(kit, {}, 0.29f);
	for (const float side: {-0.1f, 0.1f}) kit.sphere({side, 0.07f, 0.262f}, vec3(0.034f), "2e2a2a", 10, 6);
	for (int i = -2; i <= 2; ++i)
		kit.sphere({0.055f * float(i), -0.1f + 0.012f * float(i * i), 0.262f}, vec3(0.016f), "2e2a2a", 8, 5);
	kit.cylinder({0, 0, 0.27f}, 0.045f, 0.006f, 0.24f, "f08a24", 12, true, pitched(PI / 2));
}

Shape& add(Object& scene, const char* name, void (*draw)(MeshKit&), vec3 at, float yaw, float size = 1) {
	Shape& made =
		scene.add<Shape>(name, std::make_shared<Model>(Model(draw).data(Detail::full)), KitMaterial::shared());
	made.position = at, made.rotation.y = yaw, made.scale = vec3(size);
	return made;
}

// The last that it lacks is a nose.
void build_snowman(Studio<>& one, vec2 at, float yaw, vec3 body) {
	Object& scene = one.game->view.scene;
	place(one, at, yaw, Face::laugh);
	CharacterRig& he = one.game->player.character();
	Shape& head = add(scene, "head", draw_head, body + vec3(0, 1.49f, 0), -0.72f);
	add(scene, "body", draw_body, body, 0.1f, 0.86f);
	Acting::set_nose(scene, {he, *one.people().body("kongi"), *one.people().body("narae"), head}, one.eye->position);
	const vec2 beside(at.x - 1.1f, at.y + 0.5f);  // it would know what to do with a carrot
	sit_dog(scene, beside, 0.95f, {beside.x + 1.5f, 1.3f, beside.y + 0.6f}).scale = vec3(1.05f);
	light_up(one, he, 0.5f);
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
	view.sun.direction = glm::normalize(vec3(0.62f, -0.56f, -0.62f)), view.sun.colour = "ffead4";
	view.ambient = view.ambient.mixed("7ca4ff", 0.4f), view.ambient_energy *= 0.62f;
	view.sun.energy *= 0.86f, view.tone.exposure *= 0.86f;
}
}

// All work waits for the first snowman of the year.
Picture Moments::winter_morning(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, snowed_in(), {Season::winter, 12, int64_t(wanted.number("time", 830))});
	one.enter("farm", {31, 20}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	arrange(
		one, {{"kongi", {30.3f, 24.2f}, 1.05f, {}, Manner::rest}, {"narae", {32.25f, 24.1f}, -0.8f, {}, Manner::rest}});
	one.aim({27, 14}, 26);
	pick_all(one);
	gaze(one, wanted, {30.7f, 2.3f, 33}, {30.7f, 1.5f, 15}, 27.5f);
	one.finish = [&, placed = one.finish] {
		placed();
		View& view = one.game->view;
		put_away(view.scene, {"snow", "gusts", "motes", "signpost"});
		build_snowman(one, {wanted.number("hx", 29.58f), wanted.number("hz", 23.8f)}, wanted.number("hy", 1.3f),
			{30.95f, -0.05f, 24});
		for (Creature* const rabbit: all_of(view.scene, "rabbit")) rabbit->visible = false;
		leave_tracks(view.scene, {16, 19}, {20, 22}, {26.2f, 21.4f}, "8fa9d0", "b4c8e6");
		add(view.scene, "sledge", draw_logs, {26.9f, 0, 21.6f}, 1.2f, 1.3f);
		open_morning(one);
	};
	return one.see(0.3);
}
