#include "ui/title_scene.h"

#include "base/rng.h"
#include "engine/graphics.h"
#include "engine/view.h"
#include "world/ground.h"
#include "world/kit_material.h"
#include "world/model_cache.h"
#include "world/object_layer.h"
#include "world/scatter.h"
#include "world/sky.h"

#include <cmath>

namespace {
// The eye is above the origin and looks along -z. All is flat as far as the farm goes; then the hills begin.
constexpr vec3 EYE{0, 2.3f, 0}, HOUSE{-6.2f, 0, -28};
constexpr float HOUSE_YAW = 0.28f;
constexpr Tile FIELD_FROM{1, -27}, FIELD_TO{12, -17};
constexpr vec2 PATH[] = {
	{2.2f, 3}, {1.1f, -2}, {1.5f, -6}, {1.1f, -10.5f}, {-1.1f, -15}, {-3.8f, -19.5f}, {-5.2f, -23}, {-5.4f, -26}};

float ridge(float across, float seed) {
	return std::sin(across * 2.3f + seed) * 0.5f + std::sin(across * 5.1f + seed * 2.7f) * 0.3f +
		   std::sin(across * 11.3f + seed * 1.3f) * 0.12f;
}

// Three rows of hills, each higher than the one before it.
float height(vec2 at) {
	const float far = glm::length(at), around = std::atan2(at.x, -at.y);
	const auto hill = [&](float from, float top, float to, float high, float seed) {
		const float wander = 1 + 0.12f * ridge(around, seed + 3);
		const float there =
			glm::smoothstep(from, top, far * wander) * (1 - 0.6f * glm::smoothstep(top, to, far * wander));
		return there * high * (0.75f + 0.42f * ridge(around, seed));
	};
	return hill(42, 84, 112, 9, 0.6f) + hill(100, 150, 190, 21, 2.9f) + hill(170, 245, 320, 42, 5.2f);
}

float to_path(vec2 at) {  // how far away it is
	float nearest = 1e9f;
	for (size_t i = 0; i + 1 < std::size(PATH); ++i) {
		const vec2 from = PATH[i], way = PATH[i + 1] - from;
		const float part = glm::clamp(glm::dot(at - from, way) / glm::dot(way, way), 0.f, 1.f);
		nearest = std::min(nearest, glm::distance(at, from + way * part));
	}
	return nearest;
}

bool in_field(vec2 at, float margin) {
	return at.x > float(FIELD_FROM.col) - margin && at.x < float(FIELD_TO.col) + margin &&
		   at.y > float(FIELD_FROM.row) - margin && at.y < float(FIELD_TO.row) + margin;
}

bool under_house(vec2 at) {
	const vec3 inside = yawed(-HOUSE_YAW) * (vec3(at.x, 0, at.y) - HOUSE);
	return std::abs(inside.x) < 5.4f && std::abs(inside.z) < 3.4f;
}

// ---- the land: a fan from below the eye to the last hill
MeshData land() {
	constexpr int ACROSS = 190, DEEP = 170;
	constexpr float WIDE = 1.5f, NEAR = 0.7f, FAR = 300;  // radians to either side; tiles
	const Colour lane = "c7a884", earth = "8a6a45";
	MeshData mesh;
	for (int i = 0; i <= DEEP; ++i)
		for (int j = 0; j <= ACROSS; ++j) {
			const float far = NEAR * std::pow(FAR / NEAR, float(i) / DEEP), angle = WIDE * (2 * float(j) / ACROSS - 1);
			const vec2 at = vec2(std::sin(angle), -std::cos(angle)) * far;
			constexpr float step = 0.5f;
			const float lean_x = height(at - vec2(step, 0)) - height(at + vec2(step, 0));
			const float lean_z = height(at - vec2(0, step)) - height(at + vec2(0, step));
			const float worn = 1 - glm::smoothstep(0.45f, 1.15f, to_path(at));
			Vertex vertex;
			vertex.position = {at.x, height(at), at.y};
			vertex.normal = pack_normal(glm::normalize(vec3(lean_x, 2 * step, lean_z)));
			vertex.paint(earth.mixed(lane, glm::smoothstep(0.1f, 0.5f, worn))
							 .faded(far < 38 ? 1 - worn : 0.7f));  // no flowers on the hills
			vertex.kind = GroundLook::lane;                        // where no grass grows
			vertex.sway = uint8_t(255 * worn);
			mesh.vertices.push_back(vertex);
			if (i == DEEP || j == ACROSS) continue;
			const uint32_t a = uint32_t(mesh.vertices.size()) - 1, b = a + 1, c = b + ACROSS + 1, d = a + ACROSS + 1;
			mesh.indices.insert(mesh.indices.end(), {a, c, b, a, d, c});
		}
	return mesh;
}

void add_land(Object& scene) {
	auto ground = std::make_shared<Material>("ground");
	ground->both_sides = true;
	ground->set("turf_tex", std::make_shared<Texture>(Picture::load(Graphics::folder() + "/assets/meadow-turf-v10.png"),
								Texture::Use{true, true, true}));
	scene.add<Shape>("land", std::make_shared<Model>(land()), ground, false);
}

void add_sky(Object& scene) {
	MeshData wall;
	constexpr int PARTS = 24;
	for (int i = 0; i <= PARTS; ++i)
		for (const float y: {-30.f, 420.f}) {
			const float angle = PI * (2 * float(i) / PARTS - 1);
			wall.vertices.push_back({.position = {380 * std::sin(angle), y, -380 * std::cos(angle)}});
			if (i == PARTS || y > 0) continue;
			const uint32_t a = uint32_t(wall.vertices.size()) - 1;
			wall.indices.insert(wall.indices.end(), {a, a + 1, a + 2, a + 2, a + 1, a + 3});
		}
	auto evening = std::make_shared<Material>("evening_sky", Blend::none, 100);
	evening->both_sides = true;
	evening->set("low", Colour("ffc07a")), evening->set("middle", Colour("e79a9c")),
		evening->set("high", Colour("6f83c4"));
	evening->set("glow", Colour("ffb060")), evening->set("cloud", Colour("f3c6bd"));
	scene.add<Shape>("sky", std::make_shared<Model>(std::move(wall)), evening, false);
}

// ---- what grows
class Planting {
public:
	explicit Planting(Object& into) : scene(into) {}
	void put(const std::string& prop, vec2 at, float size, float yaw = 0) {
		groups[prop].push_back({placed({at.x, height(at), at.y}, yaw, size)});
	}
	void strew(const std::string& prop, int count, vec2 from, vec2 to, vec2 sizes, float off_path) {
		for (int i = 0; i < count; ++i) {
			const vec2 at{random(from.x, to.x), random(from.y, to.y)};
			const float yaw = random(0, 2 * PI), size = random(sizes.x, sizes.y);
			if (to_path(at) > off_path && !in_field(at, 0.4f) && !under_house(at)) put(prop, at, size, yaw);
		}
	}
	float random(float low, float high) { return float(rng.real(low, high)); }
	~Planting() {
		for (auto& [prop, copies]: groups)
			scene.add<Copies>(prop, ModelCache::prop(prop), KitMaterial::shared()).set(std::move(copies));
	}

private:
	Object& scene;
	Rng rng{11};
	std::map<std::string, std::vector<Copies::Copy>> groups;
};

void add_plants(Object& scene) {
	Planting plants(scene);
	plants.strew("meadow_patch", 60, {-12, -24}, {14, -3}, {0.8f, 1.3f}, 0.9f);
	plants.strew("grass_tuft", 90, {-14, -30}, {18, -3}, {0.7f, 1.3f}, 0.8f);
	for (const vec2 at: {vec2(-14.5f, -33), vec2(-8.5f, -36), vec2(-0.5f, -35), vec2(-19, -30)})
		plants.put("tree_pine_4", at, plants.random(1, 1.3f), plants.random(0, 6));
	for (const vec2 at: {vec2(2.2f, -33), vec2(-11.5f, -37), vec2(-23, -34), vec2(18, -30), vec2(22, -25)})
		plants.put("tree_oak_4", at, plants.random(0.9f, 1.25f), plants.random(0, 6));
	// Hedges between the meadows, woods on the slopes; at the sides, too, for the widest of windows.
	const char* kinds[] = {"tree_oak_4", "tree_maple_4", "tree_pine_4"};
	for (int i = 0; i < 150; ++i) {
		const float angle = plants.random(-1.45f, 1.45f), far = plants.random(32, 72);
		const vec2 at = vec2(std::sin(angle), -std::cos(angle)) * far;
		const float wood = std::sin(angle * 7 + far * 0.09f) + 0.4f * std::sin(angle * 17);
		const float size = plants.random(0.8f, 1.25f), yaw = plants.random(0, 6);
		if (wood > 0.15f || std::abs(angle) > 0.7f) plants.put(kinds[i % 3], at, size, yaw);
	}
}

// Little more than shapes: nobody comes near them.
void add_far_woods(Object& scene) {
	Rng rng(23);
	for (const char* prop: {"tree_oak_4", "tree_maple_4", "tree_pine_4"}) {
		const auto shape = std::make_shared<Model>(ModelCache::prop(prop)->data(Detail::shadow));
		std::vector<Copies::Copy> copies;
		for (int i = 0; i < 400; ++i) {
			const float angle = float(rng.real(-1.45, 1.45)), far = float(rng.real(72, 175));
			const float yaw = float(rng.real(0, 6)), size = float(rng.real(0.9, 1.5));
			const vec2 at = vec2(std::sin(angle), -std::cos(angle)) * far;
			const bool hedge = std::abs(std::sin(far * 0.11f + angle * 3)) < 0.06f;
			if (hedge || std::sin(angle * 9 + far * 0.05f) + std::sin(angle * 23 - far * 0.13f) > 1.15f)
				copies.push_back({placed({at.x, height(at) - 0.3f, at.y}, yaw, size)});
		}
		scene.add<Copies>("far wood", shape, KitMaterial::shared(), false).set(std::move(copies));
	}
}

void add_lawn(Object& scene) {
	Picture white({1, 1}, 1);
	white.pixels = {255};
	auto blades = std::make_shared<Material>("grass_blades");
	blades->both_sides = true;
	blades->set("mask", std::make_shared<Texture>(std::move(white)));
	blades->set("mask_origin", vec2(0)), blades->set("mask_size", vec2(1));
	Rng rng(5);
	std::vector<Copies::Copy> clumps;
	for (int i = 0; i < 7000; ++i) {  // as many in each row of the picture, as far as they can be told apart
		const float far = 1.2f * std::pow(22.f, float(rng.real())), angle = float(rng.real(-0.9, 0.9));
		const float yaw = float(rng.real(0, 6.28)), size = float(rng.real(0.7, 1.2));
		const vec2 at = vec2(std::sin(angle), -std::cos(angle)) * far;
		if (to_path(at) > 0.85f && !in_field(at, 0) && !under_house(at))
			clumps.push_back({placed({at.x, height(at), at.y}, yaw, size)});
	}
	scene.add<Copies>("lawn", Scatter::clump(), blades, false).set(std::move(clumps));
}

// ---- what people made
void add_field(Object& scene, MapState& farm) {
	constexpr const char* rows[] = {"cauliflower", "kale", "parsnip", "tulip", "potato"};
	for (int col = FIELD_FROM.col; col < FIELD_TO.col; ++col)
		for (int row = FIELD_FROM.row; row < FIELD_TO.row; ++row) {
			const int bed = col - FIELD_FROM.col;
			if (bed % 2 == 0)
				farm.soil.set({col, row}, {.wet = true, .crop = Crop{.id = rows[bed / 2 % 5], .d = 9, .need = 8}});
		}
	for (int row = FIELD_FROM.row - 1; row < FIELD_TO.row; ++row)
		farm.objects.set({FIELD_TO.col, row}, Placed{.id = "wood_fence"});
	for (int col = FIELD_FROM.col - 1; col < FIELD_TO.col; ++col)
		farm.objects.set({col, FIELD_FROM.row - 1}, Placed{.id = "wood_fence"});
	scene.add<ObjectLayer>(farm).update();
}

// The paper of its windows is white by day. Now there is a fire behind it.
ModelRef lit_house() {
	MeshData mesh = ModelCache::building("farmhouse_1")->data(Detail::near);
	for (Vertex& vertex: mesh.vertices)
		if (vertex.kind == KIND_GLOW) vertex.paint("ffa53c");
	return std::make_shared<Model>(std::move(mesh));
}

Particles& chimney_smoke(Object& above) {
	MeshKit kit;
	kit.quad({-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}, {});
	auto soft = std::make_shared<Material>("sprite", Blend::over);
	soft->set("round_fade", 1.f);
	Particles& made = above.add<Particles>("smoke", std::make_shared<Model>(kit.commit()), soft, false);
	made.faces_camera = true, made.emitting = true;
	made.way = {.count = 26, .life = 9, .box = vec3(0.05f), .direction = {0.5f, 1, 0}, .spread = 10};
	made.way.speed = {0.35f, 0.5f}, made.way.size = {0.5f, 1.1f}, made.way.gravity = {0.06f, 0, 0};
	const Colour grey(0.86f, 0.74f, 0.78f);
	made.way.colours = {{0, grey.faded(0)}, {0.12f, grey.faded(0.3f)}, {1, grey.faded(0)}};
	return made;
}

void light(View& view) {
	view.transparent = false, view.background = "c8a0b8";  // or nothing would shine over its edges
	Sky::neutral(view.values);
	view.values.set("wind", 1.f), view.values.set("moss", 0.75f);
	view.tone = {.exposure = 0.85f, .contrast = 1.1f, .saturation = 1.2f, .glow = 0.42f};
	view.fill.turn(-25, 150), view.fill.colour = "b8c8ff", view.fill.energy = 0.14f;
	const vec3 to_sun = glm::normalize(vec3(0.8f, 0.33f, -0.5f));
	view.sun.direction = -to_sun, view.sun.colour = "ffa050", view.sun.energy = 2.4f;
	view.ambient = "9c9cd6", view.ambient_energy = 0.42f;
	view.sun_shadows = 0.8f;
	view.values.set("haze_color", Colour("b79cc4"));
	view.values.set("haze_range", vec2(16, 230)), view.values.set("haze_amount", 0.86f);
	view.values.set("lamp_glow", 0.3f);
	view.lamp = {.position = HOUSE + vec3(1.6f, 1.5f, 5), .colour = "ffb45e", .energy = 2.2f, .range = 8};
}
}

TitleScene::TitleScene() {
	View& shown = view();
	if (Graphics::by_processor()) fineness = 0.5f, shown.samples = 1;  // as the game's own picture
	Object& scene = shown.scene;
	light(shown);
	add_land(scene), add_sky(scene), add_plants(scene), add_far_woods(scene), add_lawn(scene), add_field(scene, farm);
	Shape& house = scene.add<Shape>("house", lit_house(), KitMaterial::shared());
	house.position = HOUSE, house.rotation.y = HOUSE_YAW;
	// So close that single leaves are seen.
	const auto near_tree = std::make_shared<Model>(ModelCache::prop("tree_maple_4")->data(Detail::full));
	left_tree = &scene.add<Shape>("tree", near_tree, KitMaterial::shared());
	right_tree = &scene.add<Shape>("tree", ModelCache::prop("tree_oak_4"), KitMaterial::shared());
	for (Object*& tree: shade) tree = &scene.add<Shape>("tree", ModelCache::prop("tree_oak_4"), KitMaterial::shared());
	smoke = &chimney_smoke(house);
	smoke->position = {3.2f, 4.4f, -0.6f};
	for (int i = 0; i < 90; ++i) smoke->step(0.1f);
}

void TitleScene::frame(double seconds) {
	// Where there is no graphics chip, a still picture is better than a menu that stutters.
	slow_frames = seconds > 0.12 ? slow_frames + 1 : 0;
	if (slow_frames > 5) moving = false;
	view().time += float(seconds);
	smoke->step(float(seconds));
}

// The lens is chosen so that the house is always there, and the trees stand where the picture ends.
void TitleScene::compose(float aspect) {
	Camera& camera = view().camera;
	const float high = std::max(std::tan(glm::radians(19.5f)), 0.27f / aspect), wide = high * aspect;
	const float house = std::atan2(HOUSE.x, -HOUSE.z), turn = house + std::atan(0.4f * wide);
	camera.fov = 2 * glm::degrees(std::atan(high));
	camera.near = 0.4f, camera.far = 500;
	camera.position = EYE;
	camera.target = EYE + vec3(std::sin(turn), std::tan(glm::radians(3.f)), -std::cos(turn)) * 18.f;
	const auto at_edge = [&](float side, float inside, float far) {
		const vec2 ahead(std::sin(turn), -std::cos(turn)), right(-ahead.y, ahead.x);
		const vec2 at = ahead * far + right * (side * (wide * far - inside));
		return vec3(at.x, 0, at.y);
	};
	left_tree->position = at_edge(-1, -0.05f, 10), left_tree->scale = vec3(1.15f, 1.75f, 1.15f);
	// Out of sight, but their long shadows lie across the path.
	shade[0]->position = at_edge(1, -2.5f, 10), shade[1]->position = at_edge(1, -1.5f, 17);
	right_tree->position = at_edge(1, 0.6f, 29), right_tree->scale = vec3(1.2f);
}

void TitleScene::draw(UI::Canvas& canvas) {
	compose(size.x / std::max(size.y, 1.f));
	ViewImage::draw(canvas);
}
