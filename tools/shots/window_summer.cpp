// Ripe tomatoes by the pond, and somebody else who likes them.
#include "window_poses.h"
#include "window_sky.h"

#include "world/creatures/creature.h"
#include "world/model_cache.h"

namespace {
constexpr int FIRST_ROW = 14, LAST_ROW = 23;
constexpr int BEDS[] = {42, 43, 48, 49};
constexpr vec2 BASKET(45.6f, 20.95f), GOAT(45.1f, 20.25f);

// Two long beds that lead to the water, and a meadow between them.
GameState with_long_beds() {
	GameState state = lived_on(Season::summer);
	state.buildings.clear();
	MapState& farm = state.map_state("farm");
	for (int row = 13; row < 32; ++row)
		for (int col = 33; col <= 50; ++col) farm.objects.erase({col, row});
	for (const int col: BEDS)
		for (int row = FIRST_ROW; row <= LAST_ROW; ++row) farm.soil[{col, row}] = {.wet = true};
	return state;
}

ModelRef whole(const ModelRef& model) { return std::make_shared<Model>(model->data(Detail::full)); }

// One leaflet: two halves that rise from its middle, and a tip that hangs.
void leaflet(MeshKit& kit, vec3 root, vec3 way, float size, Colour colour) {
	constexpr vec2 EDGE[] = {
		{0, 0}, {0.16f, 0.24f}, {0.3f, 0.27f}, {0.42f, 0.36f}, {0.6f, 0.25f}, {0.74f, 0.22f}, {1, 0}};
	const vec3 side = glm::normalize(glm::cross(way, UP)), up = glm::cross(side, way);
	for (const float s: {-1.f, 1.f}) {
		const auto at = [&](vec2 on) {
			return root + size * (on.x * way + s * on.y * side + (0.3f * on.y - 0.25f * on.x * on.x) * up);
		};
		const vec3 normal = glm::normalize(up - 0.35f * s * side + 0.2f * way);
		const Colour half = s < 0 ? colour : colour.darkened(0.08f);
		for (size_t i = 1; i + 1 < std::size(EDGE); ++i) {
			const vec3 a = at({0.9f * EDGE[i].x, 0}), b = at(EDGE[i]), c = at(EDGE[i + 1]),
					   d = at({0.9f * EDGE[i + 1].x, 0});
			for (const float face: {1.f, -1.f}) {
				const vec3 n = face * normal;
				const Colour shade = face > 0 ? half : half.lightened(0.06f);
				kit.tri_smooth(a, b, c, n, n, n, shade), kit.tri_smooth(a, c, d, n, n, n, shade);
			}
		}
	}
}

// Seven leaflets on a stalk that bends over.
void vine_leaf(MeshKit& kit, vec3 root, float turn, float length, Colour colour) {
	const vec3 out(std::sin(turn), 0, std::cos(turn));
	const auto stalk = [&](float t) { return root + length * (t * out + (0.42f * t - 0.6f * t * t) * UP); };
	kit.rod(stalk(0), stalk(0.4f), 0.011f, 0.008f, colour.darkened(0.05f), 6);
	kit.rod(stalk(0.4f), stalk(0.8f), 0.008f, 0.005f, colour.darkened(0.05f), 6);
	for (int i = 0; i < 7; ++i) {
		const float t = i == 6 ? 0.78f : 0.3f + 0.17f * float(i / 2), aside = i == 6 ? 0 : i % 2 ? 1.1f : -1.1f;
		const vec3 way(std::sin(turn + aside), -0.35f, std::cos(turn + aside));
		leaflet(kit, stalk(t), glm::normalize(way), length * (i == 6 ? 0.52f : 0.44f), colour);
	}
}

// Ripe below, green on top.
void truss(MeshKit& kit, vec3 root, float turn, float ripe) {
	constexpr Colour RIPENS[] = {"a8bc4e", "e89a3c", "e2502c", "d8321f"};
	const vec3 out(std::sin(turn), 0, std::cos(turn)), side(out.z, 0, -out.x);
	for (int i = 0; i < 4; ++i) {
		const float size = (0.068f + 0.01f * float(i % 2)) * (0.7f + 0.3f * ripe);
		const vec3 at = root + (0.17f + 0.03f * float(i % 2)) * out + (i % 2 ? 0.07f : -0.06f) * side -
						(0.05f + 0.085f * float(i)) * UP;
		kit.kind = KIND_PICKED;
		kit.rod(root, at + UP * size, 0.008f, 0.006f, "5f8a3c", 5);
		kit.kind = KIND_GLAZE;
		kit.sphere(at, size * vec3(1, 0.88f, 1), RIPENS[std::clamp(int(4 * ripe - 0.35f * float(i)), 0, 3)], 20, 12);
		kit.kind = KIND_PICKED;
		for (int k = 0; k < 5; ++k) {
			const float star = 2 * PI * float(k) / 5;
			leaflet(kit, at + UP * 0.86f * size, glm::normalize(vec3(std::sin(star), 0.1f, std::cos(star))),
				0.8f * size, "4f7f34");
		}
	}
}

// Those of the game are seen from above. This one is looked at from beside it, and as high as a farmer.
void draw_vine(MeshKit& kit) {
	constexpr float HIGH = 1.5f, TURN = 2.4f;
	constexpr Colour GREENS[] = {"4c8136", "5a9140", "437531"};
	kit.kind = KIND_WOOD;
	kit.rod({-0.05f, 0, -0.03f}, {-0.03f, HIGH + 0.16f, -0.03f}, 0.024f, 0.02f, "a67c4e", 9);
	kit.kind = KIND_PICKED;
	kit.rod({}, {0.01f, HIGH - 0.05f, 0}, 0.028f, 0.012f, "5d8a3e", 9);
	for (int i = 0; i < 17; ++i) {
		const float up = float(i) / 17;
		vine_leaf(kit, {0, 0.2f + (HIGH - 0.25f) * up, 0}, TURN * float(i), 0.46f - 0.2f * up * up, GREENS[i % 3]);
	}
	for (int i = 0; i < 6; ++i)
		truss(kit, {0, 0.5f + 0.16f * float(i), 0}, TURN * float(i) + 0.9f, 1 - 0.17f * float(i));
}

// From so low one would see trunks end below their crowns: firs stand in the first row instead.
void plant_firs(Object& scene) {
	for (const vec3 at: {vec3{42.8f, 0.95f, 4.4f}, {46.6f, 1.05f, 4.2f}, {48.3f, 0.85f, 4.9f}}) {
		clear_way(scene, {at.x, at.z}, 1.5f);
		Shape& fir = scene.add<Shape>("fir", ModelCache::prop("tree_pine_4"), KitMaterial::trees());
		fir.position = {at.x, 0, at.z}, fir.rotation.y = at.x, fir.scale = vec3(at.y);
	}
}

void grow_tomatoes(Object& scene) {
	Rng rng(12);
	std::vector<Copies::Copy> all;
	for (const int col: BEDS)
		for (int row = FIRST_ROW; row <= LAST_ROW; ++row) {
			const auto aside = float(rng.real(-0.08, 0.08)), turn = float(rng.real(0, 2 * PI)),
					   size = float(rng.real(0.9, 1.08));
			all.push_back({placed({float(col) + 0.5f + aside, 0, float(row) + 0.5f}, turn, size)});
		}
	scene.add<Copies>("tomatoes", whole(std::make_shared<Model>(draw_vine)), KitMaterial::shared()).set(std::move(all));
}

// Of split willow, as wide as two heads.
void draw_basket(MeshKit& kit) {
	constexpr int ROUNDS = 7, RIBS = 18;
	constexpr float FOOT = 0.27f, RIM = 0.36f, HIGH = 0.33f;
	const auto wide = [](float up) { return glm::mix(FOOT, RIM, std::sqrt(up)); };
	kit.kind = KIND_WOOD;
	kit.cylinder({0, 0, 0}, FOOT - 0.03f, RIM - 0.035f, HIGH - 0.03f, "6e4a26", 24);
	for (int i = 0; i < ROUNDS; ++i) {
		const float up = (float(i) + 0.5f) / ROUNDS;
		for (int k = 0; k < RIBS; ++k) {  // over one rib, behind the next
			const float from = 2 * PI * float(k) / RIBS, to = from + 2 * PI / RIBS,
						out = (i + k) % 2 ? 0.014f : -0.012f;
			const auto at = [&](float turn) {
				return vec3(std::sin(turn), 0, std::cos(turn)) * wide(up) + UP * up * HIGH;
			};
			const vec3 bulge = (at(from) + at(to)) * 0.5f * vec3(1 + 3 * out, 1, 1 + 3 * out);
			kit.rod(at(from), bulge, 0.021f, 0.025f, i % 3 == 1 ? "b98a4e" : "d2a565", 7);
			kit.rod(bulge, at(to), 0.025f, 0.021f, i % 3 == 1 ? "b98a4e" : "d2a565", 7);
		}
	}
	kit.torus({0, HIGH, 0}, RIM, 0.03f, "a87840", 30, 8);
	kit.torus({0, HIGH, 0}, RIM - 0.01f, 0.022f, "a87840", 30, 7, pitched(PI / 2));
}

Shape& lay_tomato(Object& in, vec3 at, float size, float turn) {
	static const ModelRef tomato = whole(ModelCache::item("tomato"));
	Shape& one = in.add<Shape>("tomato", tomato, KitMaterial::shared());
	const Box box = tomato->bounds();
	const float scale = size / box.size().x;
	one.rotation = {0.35f * std::sin(3 * turn), turn, 0.35f * std::cos(5 * turn)}, one.scale = vec3(scale);
	one.position = at;
	one.position += at - one.to_world(box.centre());
	return one;
}
}

// He picks, and behind his back the goat picks too.
Picture Moments::summer_farm(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, with_long_beds(), {Season::summer, 12, int64_t(wanted.number("time", 1000))});
	one.enter("farm", {46, 20}, {1, 0});
	const Hold hands = one.game->empty_hands.hold("picture");
	one.aim({46, 17}, 9);
	gaze(one, wanted, {45.5f, 1.75f, 28}, {46.55f, 1.3f, 20.5f}, 27);
	one.finish = [&one, hills = wanted.number("hills", 0.55f), drift = wanted.number("drift", 0.3f)] {
		Object& scene = one.game->view.scene;
		grow_tomatoes(scene), plant_firs(scene);
		CharacterRig& he = one.game->player.character();
		place(one, {47.3f, 20.7f}, 0.5f);
		step(he, {-6, 8, 4}, {8, 10, 4, 12}), lean(he, 5, 8);
		const vec3 fruit(48.02f, 1.16f, 21.1f);
		put_hand(he, true, he.joint(Joint::torso).from_world(fruit)), put_hand(he, false, {0.1f, 0.08f, 0.33f});
		lay_into(lay_tomato(scene, vec3(0), 0.21f, 0.8f), he, true, {-0.35f, 1, 0.35f});
		Shape& picked = lay_tomato(scene, vec3(0), 0.24f, 0);  // its green toward us
		picked.rotation = {0.75f, 0.3f, -0.2f};
		lay_into(picked, he, false, {-0.25f, 1, 0.2f});
		glance(he, fruit, 0.35f), he.show(Face::glad);
		Shape& basket = scene.add<Shape>("basket", whole(std::make_shared<Model>(draw_basket)), KitMaterial::shared());
		basket.position = {BASKET.x, 0, BASKET.y}, basket.rotation.y = 0.5f;
		for (int i = 0; i < 17; ++i) {
			const float turn = 2.4f * float(i), far = 0.068f * std::sqrt(float(i));
			lay_tomato(scene,
				{BASKET.x + far * std::cos(turn), 0.46f - 0.6f * far * far, BASKET.y + far * std::sin(turn)}, 0.2f,
				turn);
		}
		for (const vec3 rolled_off: {vec3(46.3f, 0.09f, 21.45f), vec3(45.45f, 0.09f, 21.6f)})
			lay_tomato(scene, rolled_off, 0.2f, rolled_off.x);
		Creature& goat = scene.add<Creature>("sheep");
		goat.position = {GOAT.x, 0, GOAT.y}, goat.rotation.y = 0.65f;
		const vec3 mouth = goat.joint(Limb::head)->to_world({0, 0.02f, 0.36f});
		lay_tomato(scene, mouth, 0.2f, 0.4f);
		constexpr vec2 SWIM[] = {{46.6f, 9.6f}, {47.4f, 8.9f}};  // between the goat and him
		size_t swims = 0;
		for (Creature* const duck: all_of(scene, "duck")) {
			duck->visible = swims < std::size(SWIM);
			if (!duck->visible) continue;
			duck->position = {SWIM[swims].x, duck->position.y, SWIM[swims].y}, duck->rotation.y = swims ? -1.2f : 1.1f;
			++swims;
		}
		put_away(scene, {"signpost", "butterfly", "way_lantern"}), clear_cut(one, scene);
		light_up(one, he);
		for (const char* opens: {"reveal_at", "reveal_target"})
			one.game->view.values.set(opens, vec4(0));  // crowns stay whole
		SkyColours sky = Skies::SUMMER;
		sky.drift = drift;
		open_country(one, sky, hills);
	};
	return one.see(wanted.number("after", 0.5f));
}
