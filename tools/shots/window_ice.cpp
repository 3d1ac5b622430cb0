// A clear morning in winter, on the mountain lake.
#include "window_poses.h"
#include "window_sky.h"
#include "window_sledge.h"

#include "angler.h"
#include "engine/mesh_kit.h"
#include "world/creatures/motion.h"
#include "world/fishing_line.h"
#include "world/kit_material.h"
#include "world/model_cache.h"
#include "world/models/sheets.h"
#include "world/terrain.h"

namespace {
constexpr float ICE = Terrain::WATER, SWEPT = 251 / 255.f;  // no snow lies on colours of this opacity

Shape& put(Object& scene, const char* name, void (*draw)(MeshKit&), vec2 at, float yaw = 0, float size = 1) {
	Shape& thing =
		scene.add<Shape>(name, std::make_shared<Model>(Model(draw).data(Detail::full)), KitMaterial::shared());
	thing.position = {at.x, ICE, at.y}, thing.rotation.y = yaw, thing.scale = vec3(size);
	return thing;
}

float hash(vec2 at) {
	const float far = 43758.5f * std::sin(glm::dot(at, vec2(12.99f, 78.23f)));
	return far - std::floor(far);
}
float noise(vec2 at) {
	const vec2 cell = glm::floor(at), part = glm::smoothstep(vec2(0), vec2(1), at - cell);
	return glm::mix(glm::mix(hash(cell), hash(cell + vec2(1, 0)), part.x),
		glm::mix(hash(cell + vec2(0, 1)), hash(cell + vec2(1, 1)), part.x), part.y);
}

// The lake's own ice is made for eyes high above it and takes no clear shadows. This lies over all of it: the banks are
// higher. Blue, with cracks, and snow that the wind has left in long drifts.
void draw_ice(MeshKit& kit) {
	constexpr vec2 FROM(20.5f, 12), TO(39.5f, 24.5f);
	constexpr Colour DEEP = "6ea2ee", MILKY = "92bcf6", SNOW = "dce8ff";
	kit.kind = KIND_PLAIN;
	sheet(kit, {300, 200}, [&](float u, float v) {
		const vec2 at = glm::mix(FROM, TO, vec2(u, v)), wind(0.92f * at.x + 0.38f * at.y, 0.92f * at.y - 0.38f * at.x);
		const float cloudy = 0.7f * noise(0.9f * at) + 0.3f * noise(2.6f * at);
		const float blown = 0.65f * noise(wind * vec2(0.4f, 1.7f)) + 0.35f * noise(wind * vec2(1.3f, 5.2f));
		return SheetPoint{{at.x, 0.006f, at.y}, DEEP.mixed(MILKY, glm::smoothstep(0.25f, 0.75f, cloudy))
													.mixed(SNOW, 0.8f * glm::smoothstep(0.6f, 0.8f, blown))
													.faded(SWEPT)};
	});
	Rng rng(8);
	for (int i = 0; i < 44; ++i) {
		vec2 at(rng.real(FROM.x, TO.x), rng.real(FROM.y + 2, TO.y));
		auto way = float(rng.real(-0.5, 0.5));
		const int parts = int(rng.real(6, 16));
		for (int k = 0; k < parts; ++k) {
			way += float(rng.real(-0.45, 0.45));
			const vec2 next = at + 0.28f * vec2(std::cos(way), std::sin(way));
			const float thick = 0.008f * (1 - float(k) / float(parts)) + 0.002f;
			kit.quad({at.x, 0.009f, at.y + thick}, {next.x, 0.009f, next.y + thick}, {next.x, 0.009f, next.y - thick},
				{at.x, 0.009f, at.y - thick}, Colour("b8d4f8").faded(SWEPT));
			at = next;
		}
	}
}

// Beyond the woods, with sharp ridges and rock where they are steep. The eye is at the origin.
void draw_peaks(MeshKit& kit) {
	const auto ridge = [](vec2 at) {
		const float off = 1 - std::abs(2 * noise(at) - 1);
		return off * off;
	};
	kit.kind = KIND_PLAIN;
	sheet(kit, {420, 90}, [&](float u, float v) {
		const float across = 320 * (u - 0.5f), down = std::clamp(v, 0.f, 1.f);
		const float crest = 12 + 20 * ridge({across / 46 + 3, 0.5f}) + 8 * ridge({across / 17, 4.5f});
		const float gullies = ridge({across / 13 + 2 * down, 2.6f * down + 9}) + 0.4f * ridge({across / 5, 7 * down});
		const float rocky = noise({across / 7, 9 * down}) * 0.6f + noise({across / 2.4f, 22 * down}) * 0.4f;
		const float high = crest * std::pow(1 - down, 1.25f) + 7 * gullies * (0.25f + down) * (1 - down);
		return SheetPoint{{across, high - 2, -225 + 60 * down},
			Colour("f4f7ff").mixed("8592b4", glm::smoothstep(0.58f, 0.7f, rocky)).faded(SWEPT)};
	});
}

// Tin, with a hoop around it and water to a hand below its rim.
void draw_bucket(MeshKit& kit) {
	constexpr float FOOT = 0.125f, RIM = 0.17f, HIGH = 0.29f;
	constexpr vec2 PROFILE[] = {{FOOT, 0}, {RIM, HIGH}, {RIM - 0.014f, HIGH}, {RIM - 0.03f, HIGH - 0.1f}};
	const Colour tin = Colour("4f8fb8").faded(SWEPT), shade = Colour("35617f").faded(SWEPT);
	kit.kind = KIND_METAL;
	sheet(kit, {36, 18}, [&](float u, float v) {
		const float part = std::clamp(3 * (1 - v), 0.f, 2.999f);
		const vec2 at = glm::mix(PROFILE[int(part)], PROFILE[int(part) + 1], part - std::floor(part));
		return SheetPoint{{at.x * std::sin(2 * PI * u), at.y, at.x * std::cos(2 * PI * u)}, part > 1 ? shade : tin};
	});
	kit.torus({0, HIGH, 0}, RIM - 0.006f, 0.011f, Colour("d4dce0").faded(SWEPT), 36, 7);
	kit.torus({0, 0.09f, 0}, FOOT + 0.015f, 0.008f, shade, 36, 6);
	kit.kind = KIND_PLAIN;
	kit.disc({0, HIGH - 0.06f, 0}, RIM - 0.018f, Colour("2c5f7c").faded(SWEPT), 36);
}

// A rolled blanket, and the box that his tackle is in.
void draw_load(MeshKit& kit) {
	draw_sledge(kit);
	kit.kind = KIND_WOOD;
	const Colour box = Colour("c8803c").faded(SWEPT), iron = Colour("5c4630").faded(SWEPT);
	kit.box({0, 0.35f, -0.22f}, {0.36f, 0.26f, 0.4f}, box);
	for (const float z: {-0.35f, -0.09f}) kit.box({0, 0.35f, z}, {0.375f, 0.275f, 0.035f}, iron);
	kit.kind = KIND_CLOTH;
	const Colour red = Colour("c8382f").faded(SWEPT), cream = Colour("f6e8cc").faded(SWEPT);
	kit.rod({-0.27f, 0.33f, 0.16f}, {0.27f, 0.33f, 0.16f}, 0.115f, 0.115f, red, 24);
	for (const float x: {-0.16f, 0.16f}) kit.torus({x, 0.33f, 0.16f}, 0.115f, 0.014f, cream, 24, 6, rolled(PI / 2));
}

// What a fish throws up on its way out: drop after drop on bows away from the hole, and spray too fine to be seen singly.
void throw_drops(Object& scene, vec3 hole) {
	constexpr int BOWS = 22, DROPS = 9;
	const auto water = std::make_shared<Model>([](MeshKit& kit) {
		Rng rng(21);
		kit.kind = KIND_GLAZE;
		for (int i = 0; i < BOWS; ++i) {
			const float turn = 2 * PI * (float(i) + 0.6f * float(rng.real())) / BOWS;
			const auto far = float(rng.real(0.35, 0.95)), high = float(rng.real(0.55, 1.35)),
					   size = float(rng.real(0.7, 1.2));
			for (int k = 0; k < DROPS; ++k) {
				const float way = 0.2f + 0.55f * (float(k) + 0.7f * float(rng.real())) / DROPS, out = 0.15f + far * way;
				const float round = size * (0.011f + 0.017f * float(rng.real()) * way);
				kit.sphere({out * std::cos(turn), 4 * high * way * (1 - way), 0.8f * out * std::sin(turn)},
					{round, 1.3f * round, round}, Colour("bcdfff").faded(SWEPT), 12, 9);
			}
		}
	});
	Shape& drops =
		scene.add<Shape>("fountain", std::make_shared<Model>(water->data(Detail::full)), KitMaterial::shared(), false);
	drops.position = hole, drops.own = {1.35f, 1.4f, 1.45f, 0};
	for (int i = 0; i < 14; ++i)
		add_shine(scene, hole + vec3(0.5f * std::sin(2.4f * float(i)), 0.15f + 0.05f * float(i), 0.1f), 0.5f,
			{0.85f, 0.93f, 1, 0.28f});
	for (int i = 0; i < 16; ++i)
		add_shine(scene, hole + vec3(0.75f * std::sin(4.1f * float(i)), 0.35f + 0.055f * float(i), 0.3f), 0.09f,
			{1.3f, 1.25f, 1.1f, 0.9f});
}

// By its lip on the line, and its tail just out of the water. Returns where its lip is.
vec3 let_leap(Object& scene, const char* kind, vec3 at, vec3 turned, float size, vec4 tint = {1, 1, 1, 0}) {
	Object& leaping = scene.add<Object>("leaping");
	leaping.position = at, leaping.rotation = turned, leaping.scale = vec3(size);
	MeshData drawn = ModelCache::item(kind)->data(Detail::full);
	for (Vertex& vertex: drawn.vertices)
		if (vertex.a == 255) vertex.paint(vertex.colour().faded(SWEPT));
	Shape& fish = leaping.add<Shape>("fish", std::make_shared<Model>(std::move(drawn)), KitMaterial::shared());
	fish.rotation.x = 0.6f, fish.own = tint;  // items lean back
	vec3 lip(1);
	for (const Vertex& vertex: fish.model->data(Detail::full).vertices)
		if (vertex.position.x < lip.x) lip = vertex.position;
	return fish.to_world(lip);
}

// Clear water would be lost before ice: this is as blue as the lake is below it, and paler the higher it is thrown.
void paint_blue(Shape& crown) {
	constexpr float HIGH = 0.34f;
	MeshData drawn = crown.model->data(Detail::full);
	for (Vertex& vertex: drawn.vertices) {
		const float up = glm::clamp(vertex.position.y / HIGH, 0.f, 1.f);
		if (vertex.kind == uint8_t(KIND_PLAIN))
			vertex.position = {0, -0.1f, 0};  // foam, which would hide the dark hole
		vertex.kind = uint8_t(KIND_GLAZE);
		vertex.paint(Colour("2f86dc").mixed("b0ceff", std::pow(up, 0.8f)).faded(SWEPT));
	}
	crown.model = std::make_shared<Model>(std::move(drawn)), crown.material = KitMaterial::shared();
	crown.own = {1.2f, 1.25f, 1.3f, 0};
}

// His rod bends, and the line leads down to the fish.
void hook(CharacterRig& he, Object& scene, vec3 hole) {
	for (const char* part: {"bobber", "line", "hole", "splash"})
		if (Object* const found = scene.find(part)) found->remove();
	const vec3 lip =
		let_leap(scene, "shad", hole + vec3(0.05f, 0.95f, 0), {0, 0.25f, -1.15f}, 2.4f, {0.4f, 0.51f, 0.82f, 0});
	static std::optional<FishingLine> line;
	line.emplace(scene), line->cut_hole(hole), line->show(he, lip - vec3(0, 0.21f, 0), 0, 9, 1);
	scene.find("bobber")->visible = false;
	if (auto* const thread = dynamic_cast<Copies*>(scene.find("line")))  // a white one is not seen before snow
		thread->model = std::make_shared<Model>([](MeshKit& kit) {
			kit.rod({0, 0, 0}, {0, 0, 1}, 0.5f, 0.5f, Colour("24304c").faded(SWEPT), 6);
		});
	const auto enlarge = [&](const char* name, vec3 size) {
		auto* const shape = dynamic_cast<Shape*>(scene.find(name));
		if (!shape) return;
		shape->model = std::make_shared<Model>(shape->model->data(Detail::full)), shape->scale = size;
		shape->position = hole;
	};
	enlarge("hole", {1.4f, 1, 1.4f}), enlarge("splash", {1.6f, 1.75f, 1.6f});
	if (auto* const crown = dynamic_cast<Shape*>(scene.find("splash"))) paint_blue(*crown);
	throw_drops(scene, hole);
}

// What he has brought along.
void camp(Object& scene) {
	const vec2 bucket(27.75f, 20.9f);
	put(scene, "bucket", draw_bucket, bucket, 0, 1.25f);
	let_leap(scene, "perch", {bucket.x + 0.02f, ICE + 0.36f, bucket.y}, {0, 0.3f, 1.75f}, 0.7f);
	const Shape& sledge = put(scene, "sledge", draw_load, {27.1f, 18.9f}, 1.15f, 1.35f);
	Shape& lantern = hang_into(scene, Carried::lantern);
	lantern.model = std::make_shared<Model>(lantern.model->data(Detail::full));
	lantern.position = sledge.to_world({0, 0.48f, -0.22f}) + vec3(0, 0.5f, 0), lantern.scale = vec3(1.2f);
	Shape& tent = scene.add<Shape>(
		"his tent", std::make_shared<Model>(ModelCache::building("tent")->data(Detail::full)), KitMaterial::shared());
	tent.position = {24.6f, 0, 10.8f}, tent.rotation.y = 0.3f;
}

void clear_view(Object& scene) {
	put_away(scene, {"snow", "gusts", "breaths", "motes", "moored_boat", "tent"});
	clear_way(scene, {23.5f, 16}, 3);
	clear_way(scene, {36, 24}, 9), clear_way(scene, {44, 19}, 12.5f);  // the low sun shines between these
	for (const char* kind: {"goat", "rabbit", "duck", "squirrel"})
		for (Creature* const each: all_of(scene, kind)) each->visible = false;
}

// A low sun from the right: all shadows are long, and blue from the sky.
void open_morning(Studio<Angler>& one) {
	constexpr SkyColours MORNING{"fbe6d4", "a4d0f4", "4488dc", "000000", "fff4ea", true, 1.45f};
	open_country(one, MORNING, 0.15f, Colour("a8c4f0"));
	View& view = one.game->view;
	view.scene
		.add<Shape>(
			"peaks", std::make_shared<Model>(Model(draw_peaks).data(Detail::full)), KitMaterial::shared(), false)
		.position = {one.eye->position.x, 0, one.eye->position.z};
	int woods = 0;  // leaves would be dark balls: firs alone stand on the hills
	for (const auto& thing: view.scene.find("horizon")->children())
		if (thing->name == "far wood") thing->visible = ++woods == 3;
	view.sun.direction = glm::normalize(vec3(-0.75f, -0.46f, -0.5f)), view.sun.colour = "ffdcb0";
	view.ambient = view.ambient.mixed("7ca4ff", 0.5f);
	view.ambient_energy *= 0.42f, view.fill.energy *= 0.6f;
}
}

// He has sawn a hole into the ice, and something large has taken the bait.
Picture Moments::frozen_lake(const Wanted& wanted) {
	Studio<Angler> one(Hands::keys, wanted.size, uint64_t(1));
	one.set({Season::winter, 9, 1000});
	one.dress(warm(one.state().profile.look));
	one.enter("mountain", {24, 19}, {1, 0});
	one.take_rod({.bait = 5});
	one.cast(0.6), one.wait_for_bite(), one.hook();
	one.play.seconds(1);
	one.aim({28, 18}, 9);
	pick_all(one);
	gaze(one, wanted, {29.6f, 2.1f, 27.5f}, {29.6f, 1.08f, 16}, 28);
	Creature& cat = one.game->entities->add<Creature>("cat", ModelParams{.color = "orange"});
	CreatureMotion& moves = cat.add<CreatureMotion>(cat);
	one.finish = [&] {
		Object& scene = one.game->view.scene;
		CharacterRig& he = one.game->player.character();
		const vec3 hole(30.2f, ICE, 20.4f);
		place(one, {28.5f, 20}, 0.85f, Face::amazed);
		one.game->player.position.y = ICE;
		step(he, {-34, 20, 6}, {6, 24, 6}), lean(he, -15, 0, 3);
		put_hand(he, false, {-0.12f, 0.1f, 0.38f});
		put(scene, "ice", draw_ice, {0, 0});
		hook(he, scene, hole), camp(scene), clear_view(scene);
		he.show(Face::amazed), glance(he, hole + vec3(0, 0.95f, 0), 0.6f);
		cat.position = {31.5f, ICE, 20.75f}, cat.rotation.y = -0.75f, cat.scale = vec3(1.15f);
		moves.advance(0.1f);
		if (Object* const head = cat.joint(Limb::head))
			head->rotation = {-0.4f, -0.2f, 0};  // will there be some for it?
		open_morning(one), light_up(one, he, 0.5f);
	};
	return one.see(0.3);
}
