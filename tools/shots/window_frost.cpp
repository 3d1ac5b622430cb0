// The first snowman of the year, before the farmhouse.
#include "window_acting.h"
#include "window_land.h"
#include "window_sky.h"
#include "window_sledge.h"
#include "window_snowman.h"

#include "world/scenery/scatter_kit.h"

namespace {
constexpr vec2 SNOWMAN(32.05f, 23.9f);
constexpr vec2 ROLLED[] = {{35.9f, 21.6f}, {35.4f, 24.6f}, {32.6f, 24.3f}};  // from where his balls came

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

Shape& add(Object& scene, const char* name, void (*draw)(MeshKit&), vec3 at, float yaw, float size = 1) {
	Shape& made =
		scene.add<Shape>(name, std::make_shared<Model>(Model(draw).data(Detail::full)), KitMaterial::shared());
	made.position = at;
	made.rotation.y = yaw;
	made.scale = vec3(size);
	return made;
}

// Boots on their way, one beside the other.
struct Print {
	vec2 at, way;
};
void walk(std::vector<Print>& prints, vec2 from, vec2 bent, vec2 to) {
	constexpr float PACE = 0.34f;
	float gone = 0;
	vec2 last = from;
	for (float t = 0; t < 1; t += 0.01f) {
		const vec2 at = glm::mix(glm::mix(from, bent, t), glm::mix(bent, to, t), t);
		gone += glm::distance(at, last);
		if (gone < PACE) {
			last = at;
			continue;
		}
		const vec2 way = glm::normalize(at - last + vec2(1e-5f, 0));
		prints.push_back({at + (prints.size() % 2 ? 0.1f : -0.1f) * vec2(-way.y, way.x), way});
		gone = 0;
		last = at;
	}
}

// Where the land has heights of its own, and how far inside a place is.
constexpr vec2 LOW(25.5f, 20.6f), HIGH(37, 28.6f);
float within(vec2 at) {
	const vec2 in = glm::min(at - LOW, HIGH - at);
	return std::min(in.x, in.y);
}

// Who stands there has trodden the snow down to so much.
struct Stand {
	vec2 at;
	float high;
};
// How the snow lies around them: heaped up, rolled up, and trodden down.
float worked_snow(vec2 at, const std::vector<Print>& prints, const std::vector<Stand>& stand) {
	const float border = glm::smoothstep(0.f, 1.3f, within(at));
	if (border <= 0) return 0;
	float high = 0.06f + 0.17f * drift(at, 2.7f, 5) * drift(at, 4.1f, 8) + 0.02f * drift(at, 0.5f, 6);
	const float near =
		glm::smoothstep(2.4f, 0.9f, glm::distance(at, SNOWMAN));  // here they have been at work all morning
	high = glm::mix(high, 0.05f + 0.07f * drift(at, 0.34f, 7) * drift(at, 0.9f, 9), near);
	// They have left a lane, with what fell off them along its sides.
	const float beside = beside_way(ROLLED[0], ROLLED[1], ROLLED[2], at) / 0.34f, lumps = drift(at, 0.32f, 11);
	high = glm::mix(high, 0.012f + 0.02f * lumps, glm::smoothstep(1.f, 0.72f, beside));
	high += 0.12f * lumps * glm::smoothstep(0.75f, 1.02f, beside) * glm::smoothstep(1.6f, 1.1f, beside);
	high += 0.12f * glm::smoothstep(0.85f, 0.45f, glm::distance(at, SNOWMAN)) * (0.7f + 0.5f * drift(at, 0.45f, 12));
	for (const Print& print: prints) {
		const vec2 off = at - print.at;
		if (std::abs(off.x) > 0.25f || std::abs(off.y) > 0.25f) continue;
		const float far = glm::length(
			vec2(off.x * print.way.y - off.y * print.way.x, glm::dot(off, print.way)) / vec2(0.078f, 0.145f));
		high = glm::mix(high, std::min(high, 0.004f), glm::smoothstep(1.15f, 0.8f, far));
		high += 0.022f * glm::smoothstep(0.95f, 1.2f, far) * glm::smoothstep(1.75f, 1.25f, far);
	}
	for (const Stand& one: stand)
		high = glm::mix(one.high, high, glm::smoothstep(0.24f, 0.46f, glm::distance(at, one.at)));
	return border * std::max(high, 0.002f);
}

void tread(Object& scene, const std::vector<Stand>& stand) {
	std::vector<Print> prints;
	walk(prints, {28.6f, 20.8f}, {29, 23}, {30, 24.3f});
	walk(prints, {35.6f, 22.4f}, {34.6f, 23.4f}, {33.4f, 24.3f});
	walk(prints, {29.6f, 26.8f}, {30.2f, 25.6f}, {31.2f, 25.3f});
	walk(prints, {33.6f, 26.9f}, {33.5f, 25.8f}, {32.7f, 25.2f});
	raise_land(scene, LOW, HIGH, [&](vec2 at) { return worked_snow(at, prints, stand); });
}

// It lies across her palm, which holds it by its tip; the thick end goes into the snow.
vec3 hold_carrot(Object& scene, CharacterRig& child, vec3 face, vec3 way) {
	constexpr float HELD = 0.1f, THICK = 0.03f, PALM = 0.024f;  // from its tip; half of it there; half a palm
	const vec3 end = face - 0.05f * way, across = glm::normalize(glm::cross(way, UP));
	const Object &torso = child.joint(Joint::torso), &palm = child.joint(Joint::right_palm);
	const auto seen = [&](vec3 world) { return torso.from_world(torso.world_position() + world); };
	reach_to(child, true, end - (Snowman::CARROT - HELD) * way - (THICK + PALM) * UP);
	shape_hand(child, true, Fingers::flat);
	shape_hand(child, true, Fingers::take, 0.7f);
	lay_palm(child, true, seen(UP), 1, seen(across));
	const vec3 middle = palm.world_position(), up = glm::normalize(palm.to_world({-1, 0, 0}) - middle);
	const float size = glm::distance(palm.to_world({1, 0, 0}), middle);
	const vec3 held = middle + (THICK + size * PALM) * up, to = glm::normalize(end - held);
	Shape& carrot =
		add(scene, "carrot", Snowman::draw_carrot, held + (Snowman::CARROT - HELD) * to, std::atan2(-to.x, -to.z));
	carrot.rotation.x = std::asin(to.y);
	return held;
}

// Drifts that are only painted would be white and blue stripes there.
void level_drifts(Values& world) {
	constexpr float LEVEL[] = {127.5f, 127.5f, 158, 255};  // as world/land/snow_relief.h has it
	const auto *const lies = world.get("snow_lies"), *const area = world.get("floor_area");
	if (!lies || !area) return;
	Picture made = std::get<TextureRef>(*lies)->picture();
	const auto land = std::get<vec4>(*area);
	for (int y = 0; y < made.size.y; ++y)
		for (int x = 0; x < made.size.x; ++x) {
			const vec2 part = (vec2(x, y) + 0.5f) / vec2(made.size), at = vec2(land) + part / vec2(land.z, land.w);
			const float level = glm::smoothstep(0.f, 1.3f, within(at));
			for (int i = 0; i < 4; ++i)
				made.at(x, y)[i] = uint8_t(std::lround(glm::mix(float(made.at(x, y)[i]), LEVEL[i], level)));
		}
	world.set("snow_lies", std::make_shared<const Texture>(std::move(made)));
}

// He holds the little one, who knows where the nose belongs.
void set_nose(Object& scene, CharacterRig& he, CharacterRig& child, const Shape& head, vec3 eye) {
	const vec3 face = head.to_world({0, -0.005f, Snowman::HEAD}),
			   out = head.to_world({0, 0, 1}) - head.world_position();
	step(child, {-5, 8, 8}, {-5, 8, 8});
	lean(child, 12, -8);
	const vec3 hand = hold_carrot(scene, child, face, glm::normalize(vec3(0.8f, 0.04f, 0) - out));
	put_hand(child, false, {0.36f, 0.16f, 0.06f}, true);
	regard(child, face, eye, 0.06f, 0.95f);
	child.show(Face::laugh);

	step(he, {-34, 46, 9}, {12, 22, 8, 14});
	lean(he, 5);
	for (const bool right: {false, true}) {
		reach_to(he, right, child.joint(Joint::torso).to_world({right ? 0.2f : -0.2f, -0.02f, 0.0f}));
		shape_hand(he, right, Fingers::flat);
		lay_palm(he, right, vec3(-1, 0, 0.1f) * vec3(right ? 1 : -1, 1, 1));
	}
	regard(he, hand, eye, 0.1f, 0.7f);
	he.show(Face::glad);
}

// She has found him a hat.
void bring_pail(Object& scene, CharacterRig& who, vec3 looks_at, vec3 eye) {
	plant_right(who, {-10, 11, 7}, {5, 6, 7});
	lean(who, 2, 0, 3);
	shade_feet(scene, who, 0.01f);
	for (const bool right: {false, true}) {
		put_hand(who, right, {0.19f, 0.2f, 0.36f});
		shape_hand(who, right, Fingers::flat);
		lay_palm(who, right, vec3(-1, 0, 0) * vec3(right ? 1 : -1, 1, 1));
	}
	Shape& pail =
		add(scene, "pail", Snowman::draw_pail, who.joint(Joint::torso).to_world({0, 0.07f, 0.43f}), who.rotation.y);
	pail.rotation.x = 0.12f;
	regard(who, looks_at, eye, -0.1f, 0.6f);
	who.show(Face::laugh);
}

// The last that he lacks is a nose.
void build_snowman(Studio<>& one, const Wanted& wanted) {
	Object& scene = one.game->view.scene;
	const vec3 eye = one.eye->position, ground(SNOWMAN.x, -0.02f, SNOWMAN.y);
	const vec2 block = SNOWMAN + vec2(wanted.number("bx", -0.91f), wanted.number("bz", 0.2f));
	place(one, block + vec2(wanted.number("hx", -0.66f), wanted.number("hz", 0.02f)), wanted.number("hy", 1.25f));
	CharacterRig &he = one.game->player.character(), &child = *one.people().body("kongi");
	add(scene, "body", Snowman::draw_body, ground, -0.35f);
	const Shape& head = add(scene, "head", Snowman::draw_head, ground + vec3(0, 1.6f, 0), wanted.number("sy", -0.88f));
	add(scene, "block", Snowman::draw_block, {block.x, 0, block.y}, 0.4f);
	child.position = {block.x, Snowman::BLOCK, block.y};
	child.rotation.y = wanted.number("cy", 0.85f);
	set_nose(scene, he, child, head, eye);
	bring_pail(scene, *one.people().body("soi"), head.world_position(), eye);
	const vec2 dog(wanted.number("dx", 32.56f), wanted.number("dz", 24.75f));  // it would know what to do with a carrot
	const vec3 above = child.joint(Joint::right_hand).world_position() + vec3(0, 0.3f, 0.5f);
	put_away(sit_dog(scene, dog, wanted.number("dy", -0.95f), above), {"Shadow"});  // the sun casts one
	const vec3 she = one.people().body("soi")->position;
	tread(scene, {{{he.position.x, he.position.z}, 0.03f}, {block, 0.002f}, {dog, 0.02f}, {{she.x, she.z}, 0.035f}});
	light_up(one, he, 0.3f);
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
	view.values.set("cloud_shadow", 0.f);
	level_drifts(view.values);
	view.sun.direction = glm::normalize(vec3(0.62f, -0.56f, -0.62f));
	view.sun.colour = "ffead4";
	view.ambient = view.ambient.mixed("7ca4ff", 0.4f);
	view.ambient_energy *= 0.62f;
	view.sun.energy *= 0.82f;
	view.tone.exposure *= 0.86f;
}
}

// All work waits for the first snowman of the year.
Picture Moments::winter_morning(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, snowed_in(), {Season::winter, 12, int64_t(wanted.number("time", 830))});
	one.enter("farm", {31, 20}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	arrange(one, {{"kongi", {31, 24.2f}, 1.05f, {}, Manner::rest},
					 {"soi", {wanted.number("fx", 33.6f), wanted.number("fz", 24)}, -0.95f, {}, Manner::rest}});
	one.aim({27, 14}, 26);
	pick_all(one);
	gaze(one, wanted, {31.4f, 1.6f, 33}, {31.4f, 1.24f, 15}, 24.5f);
	one.finish = [&, placed = one.finish] {
		placed();
		View& view = one.game->view;
		put_away(view.scene, {"snow", "gusts", "motes", "signpost"});
		build_snowman(one, wanted);
		for (Creature* const rabbit: all_of(view.scene, "rabbit")) rabbit->visible = false;
		leave_tracks(view.scene, {16, 19}, {20, 22}, {27, 20.9f}, "8fa9d0", "b4c8e6");
		add(view.scene, "sledge", draw_logs, {27.75f, 0, 20.9f}, 1.2f, 1.3f);
		open_morning(one);
	};
	return one.see(0.3);
}
