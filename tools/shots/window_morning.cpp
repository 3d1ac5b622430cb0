// The whole farm on a morning in spring, from a height: what somebody sees who wonders whether to live here.
#include "window_acting.h"
#include "window_sky.h"
#include "window_valley.h"

#include "base/rng.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "scene/herds.h"
#include "world/effects/smoke.h"

namespace {
void add_blossom(Object& scene) {
	// Which trees are in blossom depends on their places.
	for (const vec3 at:
		{vec3{17.5f, 1, 27.3f}, {40.3f, 1.1f, 28.7f}, {43.7f, 0.95f, 27.5f}, {36.3f, 1, 13.3f}, {20.5f, 1, 12.3f}}) {
		Shape& tree = scene.add<Shape>("tree", ModelCache::prop("tree_oak_4"), KitMaterial::trees());
		tree.position = {at.x, 0, at.z};
		tree.rotation.y = 2 * at.x;
		tree.scale = vec3(at.y);
	}
	scene.adopt(chimney_smoke({31.9f, 3.6f, 6.6f})).scale = vec3(2);
}

// Along the path, as somebody has planted them years ago, and what one needs for a long day outdoors.
void furnish(Object& scene) {
	Rng rng(14);
	for (const char* const flower: {"tulip", "blue_jazz"}) {
		std::vector<Copies::Copy> all;
		for (const vec2 clump:
			{vec2(25.3f, 27.9f), {24.9f, 33.2f}, {21.3f, 32.6f}, {37.9f, 30.6f}, {18.6f, 26.4f}, {38, 27.6f}})
			for (int i = 0; i < 5; ++i) {
				const auto x = float(rng.real(-0.4, 0.4)), z = float(rng.real(-0.8, 0.8)),
						   size = float(rng.real(0.6, 0.85));
				all.push_back({placed({clump.x + x, 0, clump.y + z}, 0.3f * x, size)});
			}
		scene.add<Copies>("border", ModelCache::crop(flower, 4), KitMaterial::shared()).set(std::move(all));
	}
	const auto stand = [&](const char* prop, vec2 at, float yaw) {
		Shape& thing = scene.add<Shape>(prop, ModelCache::prop(prop), KitMaterial::of(prop));
		thing.position = {at.x, 0, at.y};
		thing.rotation.y = yaw;
	};
	Shape& can = scene.add<Shape>("can", ModelCache::item("watering_can"), KitMaterial::shared());
	can.position = {28.35f, 0, 31.2f};
	can.rotation = {0.6f, 0.5f, 0};
	can.scale = vec3(1.3f);
	Object& basket = scene.add("basket");
	basket.position = {28.3f, 0.32f, 30.2f};
	basket.scale = vec3(1.5f);
	hang_into(basket, Carried::basket);
	constexpr vec2 PICNIC(24.1f, 30.2f);
	mow(scene, [&](vec2 at) { return glm::distance(at, PICNIC) < 1.05f; });
	stand("picnic", PICNIC, 0.4f);
	stand("flower_barrow", {29.3f, 27.3f}, 0.5f);
}

// Below the beds lies a new field: its far rows have come up, and in the others he is at work.
GameState with_new_field() {
	GameState state = lived_on(Season::spring);
	MapState& farm = state.map_state("farm");
	for (int row = 27; row < 42; ++row)
		for (int col = 12; col < 48; ++col) farm.objects.erase({col, row});
	for (int row = 20; row <= 26; ++row)  // a paddock before the barn
		for (const int col: {33, 44}) {
			set_out(farm, "wood_fence", {{col, row}});
			set_out(farm, "wood_fence", {{col, 26}});
		}
	for (const int row: {21, 22}) farm.objects.erase({33, row});  // its gate is open
	Sample::build(state, "well", {18, 16});
	for (int row = 27; row < 42; ++row)  // nobody has mown here for a while
		for (int col = 14; col < 48; ++col) {
			const float high =
				std::sin(0.9f * float(col) + 0.4f * float(row)) + std::sin(0.7f * float(row) - 0.5f * float(col));
			const bool used = (col > 19 && col < 38 && row < 35) || col == 26 || col == 27;
			if (high > 0.5f && !used) farm.objects.set({col, row}, Grass{.n = high > 1.1f ? 4 : 2});
		}
	for (int row = 27; row < 40; ++row)
		for (const int col: {26, 27}) farm.floor[{col, row}] = "cobblestone_path";
	for (int row = 29; row <= 33; ++row)
		for (int col = 29; col <= (row < 32 ? 36 : row < 33 ? 35 : 32); ++col) {  // so far he has come
			farm.soil[{col, row}] = {.wet = row < 31};
			if (row < 31)
				farm.soil[{col, row}].crop =
					Crop{.id = "parsnip", .grown = (row < 30 ? 9 : 3) + (col + row) % 3, .need = 14};
		}
	return state;
}
}

// One hand rests on the hoe, the other one waves to whoever comes up the lane.
static void greet(CharacterRig& he, vec3 eye) {
	step(he, {-5, 6, 5}, {9, 14, 7, 14});
	lean(he, -5, 0, -4);
	put_hand(he, true, {0.4f, 0.08f, 0.2f}, true);
	point_along(he, glm::normalize(vec3(0.16f, -1, 0.2f)), 1);
	put_hand(he, false, {0.55f, 0.42f, 0.14f}, true);
	shape_hand(he, false, Fingers::flat);
	lay_palm(he, false, {0, 0.1f, 1}, 1, {-0.3f, 1, 0});
	regard(he, eye, eye, 0.08f);
	he.show(Face::laugh);
}

Picture Moments::spring_morning(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, with_new_field(), {Season::spring, 9, int64_t(wanted.number("time", 800))});
	graze(one.state(), {{24, 28}, {25, 29}, {23.5f, 28.5f}}, {{36, 21}, {38, 22}, {41, 21.5f}, {39, 24}, {42, 24}});
	one.enter("farm", {31, 31}, {0, 1});
	one.state().inventory[0] = Stack{"hoe"};
	one.take("hoe");
	one.aim({30, 24}, 24);
	gaze(one, wanted, {25, 6, 43.5f}, {35, 1.2f, 16}, 42);
	one.finish = [&one] {
		CharacterRig& he = one.game->player.character();
		place(one, {30.4f, 33.1f}, -0.25f);
		greet(he, one.eye->position);
		he.avatar.own = {0.84f, 0.81f, 0.78f, 0};  // or the sun would burn out his face
		View& view = one.game->view;
		constexpr std::pair<const char*, vec3> PLACES[] = {
			{"duck", {27.4f, 30.3f, 1.2f}}, {"chicken", {26.4f, 27.8f, 1.3f}}, {"rabbit", {25.4f, 30.9f, -0.8f}}};
		for (const auto& [kind, at]: PLACES)
			if (const auto all = all_of(view.scene, kind); !all.empty()) {
				all[0]->position = {at.x, all[0]->position.y, at.y};
				all[0]->rotation.y = at.z;
			}
		sit_dog(view.scene, {28.65f, 33}, 0.9f, face_of(he));
		view.sun.energy *= 1.16f;
		view.ambient_energy *= 0.8f;
		view.tone.contrast *= 1.06f;
		view.values.set("mist", 0.1f);  // from a height one looks through all of it
		SkyColours sky = Skies::SPRING;
		sky.drift = 0;
		open_country(one, sky, FarValley::HILLS, {}, FarValley::opening());
		FarValley::add_to(view.scene, one.eye->position);
		add_blossom(view.scene);
		furnish(view.scene);
		if (Object* const sign = view.scene.find("signpost"))  // or it would stand before a window of the house
		{
			sign->position.x = 33.9f;
			sign->position.z = 15.9f;
		}
		refine_near(view.scene);
		view.values.set("haze_range", vec2(60, 360));
		view.values.set("haze_amount", 0.5f);                                                     // of the morning
		for (const char* opens: {"reveal_at", "reveal_target"}) view.values.set(opens, vec4(0));  // crowns stay whole
	};
	return one.see(wanted.number("after", 0.4f));
}
