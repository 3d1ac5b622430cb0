#include "window_lake.h"

#include "engine/mesh_kit.h"
#include "maps/painter.h"
#include "world/blade_light.h"
#include "world/cliffs.h"
#include "world/kit_material.h"
#include "world/model_cache.h"
#include "world/models/boats.h"
#include "world/models/rocks.h"
#include "world/people/carried.h"
#include "world/scatter_kit.h"
#include "world/terrain.h"

#include <cmath>

namespace {
// ---- far mountains
constexpr float NEAR = 175, FAR = 330;

float ridge(vec2 at, float wide, int number) { return 1 - std::abs(2 * drift(at, wide, number) - 1); }

float peak_height(vec2 at) {  // from the eye, in tiles
	const float far = glm::length(at), aside = std::atan2(at.x, -at.y);
	const float chain = glm::smoothstep(NEAR, 250.f, far) * (1 - 0.5f * glm::smoothstep(260.f, FAR, far));
	const float stands = 0.62f + 0.5f * std::exp(-std::pow((aside + 0.02f) / 0.13f, 2.f)) +
						 0.25f * std::exp(-std::pow((aside - 0.3f) / 0.1f, 2.f));
	const float rock = 0.5f * ridge(at, 62, 301) + 0.28f * ridge(at, 27, 302) + 0.14f * ridge(at, 12, 303) +
					   0.08f * ridge(at, 5.5f, 304);
	return 52 * chain * stands * (0.25f + 0.85f * rock * rock);
}

void draw_peaks(MeshKit& kit) {
	constexpr int ACROSS = 170, DEEP = 84;
	constexpr float WIDE = 0.62f;
	const vec3 TO_LIGHT = glm::normalize(vec3(-1, 0.7f, 0.5f));
	kit.kind = KIND_PLAIN;
	const auto point = [](int i, int j) {
		Rng own(uint64_t(i * 1000 + j));
		const auto ahead = float(own.real(-0.35, 0.35)), sideways = float(own.real(-0.35, 0.35));
		const float far = glm::mix(NEAR, FAR, (float(i) + ahead) / DEEP),
					aside = WIDE * (2 * (float(j) + sideways) / ACROSS - 1);
		const vec2 at = far * vec2(std::sin(aside), -std::cos(aside));
		return vec3(at.x, peak_height(at), at.y);
	};
	for (int i = 0; i < DEEP; ++i)
		for (int j = 0; j < ACROSS; ++j) {
			const vec3 corners[] = {point(i, j), point(i, j + 1), point(i + 1, j + 1), point(i + 1, j)};
			for (const int second: {1, 2}) {
				const vec3 a = corners[0], b = corners[second], c = corners[second + 1], middle = (a + b + c) / 3.f;
				const vec2 on(middle.x, middle.z);
				vec3 up = glm::normalize(glm::cross(b - a, c - a));
				if (up.y < 0) up = -up;
				// Snow lies on what is high and not too steep, and in the gullies below.
				const float lies =
					glm::smoothstep(21.f, 24.f, middle.y + 26 * (up.y - 0.72f) + 12 * (drift(on, 8, 311) - 0.5f));
				const Colour bare = Colour("66718a").mixed("8d8f9c", drift(on, 14, 312));
				const Colour low = bare.mixed("4f6a5c", 0.7f * glm::smoothstep(14.f, 7.f, middle.y));
				const float lit = glm::smoothstep(-0.1f, 0.75f, glm::dot(up, TO_LIGHT));
				const Colour colour = low.mixed("fbfaf4", lies), shade = low.mixed("93a9d2", lies).darkened(0.12f);
				if (glm::cross(b - a, c - a).y < 0) kit.tri(a, c, b, shade.mixed(colour, lit));
				else kit.tri(a, b, c, shade.mixed(colour, lit));
			}
		}
}

ModelRef whole(void (*draw)(MeshKit&)) { return std::make_shared<Model>(Model(draw).data(Detail::full)); }

// ---- at the foot of the cliffs
// A larch that lightning has struck.
void draw_snag(MeshKit& kit) {
	constexpr Colour GREY = "b3a998", DARK = "7d7264";
	Rng rng(14);
	kit.kind = KIND_WOOD;
	const auto trunk = [](float t) {
		return vec3(0.28f * t * t + 0.04f * std::sin(9 * t), 3.3f * t, 0.05f * std::sin(7 * t));
	};
	for (int i = 0; i < 12; ++i) {
		const float from = float(i) / 12, to = float(i + 1) / 12;
		kit.rod(trunk(from), trunk(to), 0.17f - 0.12f * from, 0.17f - 0.12f * to, DARK.mixed(GREY, to), 9);
	}
	for (int i = 0; i < 3; ++i)  // where it broke
		kit.cone(trunk(1) + vec3(0.02f * float(i - 1), -0.02f, 0.015f * float(i % 2)), 0.025f,
			0.22f + 0.12f * float(i % 2), GREY, 5, rolled(0.15f * float(1 - i)));
	for (int i = 0; i < 13; ++i) {
		const float up = 0.24f + 0.055f * float(i), around = 2.4f * float(i),
					length = float(rng.real(0.5, 1.15)) * (1.25f - up);
		const vec3 out(std::cos(around), -0.12f, 0.6f * std::sin(around)), from = trunk(up),
																		   elbow = from + 0.6f * length * out;
		kit.rod(from, elbow, 0.05f, 0.034f, GREY, 6);
		kit.rod(elbow, elbow + 0.5f * length * (out + vec3(0, 0.5f, 0)), 0.034f, 0.01f, GREY, 6);
	}
}

void draw_scree(MeshKit& kit) {
	constexpr Colour STONES[] = {"8c8474", "a39a86", "857c6b"};
	Rng rng(6);
	kit.kind = KIND_STONE;
	for (int i = 0; i < 64; ++i) {
		const bool heap = i % 3;  // most have come down in two places
		const auto chance = float(rng.real()), off = float(rng.real(-1, 1)), turn = float(rng.real(0, 6));
		const float x = heap ? (i % 2 ? 29.3f : 36.4f) + 1.7f * off : 20 + 19 * chance;
		const float size = (i % 9 ? 0.07f : 0.24f) + 0.26f * chance * chance,
					z = 5.75f + 1.5f * float(rng.real()) * (heap ? 1 : 0.6f);
		PropModels::worn_stone(
			kit, {x, -0.1f * size, z}, {size, 0.85f * size, 0.8f * size}, STONES[i % 3], rng, turn, 0.25f);
	}
}

// ---- a brook that comes down from them
constexpr float FALL = 31.5f;  // its x

// How far out the rock stands, for each height from the top down. What has fallen clear of it stays so.
std::vector<vec3> way_down(const Cliffs& cliffs, float x) {
	constexpr float TOP = 5, PACE = 0.1f, OFF = 0.05f;
	std::vector<float> out(size_t(TOP / PACE), -9.f);
	for (const ModelRef& part: cliffs.models()) {
		const MeshData& mesh = part->data(Detail::full);
		for (size_t i = 0; i < mesh.indices.size(); i += 3) {
			vec3 corner[3];
			for (size_t k = 0; k < 3; ++k) corner[k] = mesh.vertices[mesh.indices[i + k]].position;
			const vec2 a(corner[0]), b(corner[1]), c(corner[2]);
			const auto area = [](vec2 p, vec2 q, vec2 r) {
				return (q.x - p.x) * (r.y - p.y) - (q.y - p.y) * (r.x - p.x);
			};
			const float whole_area = area(a, b, c);
			if (std::abs(whole_area) < 1e-6f || std::min({a.x, b.x, c.x}) > x || std::max({a.x, b.x, c.x}) < x)
				continue;
			for (size_t row = 0; row < out.size(); ++row) {
				const vec2 at(x, TOP - PACE * float(row));
				const vec3 part_of = vec3(area(b, c, at), area(c, a, at), area(a, b, at)) / whole_area;
				if (std::min({part_of.x, part_of.y, part_of.z}) < 0) continue;
				out[row] =
					std::max(out[row], part_of.x * corner[0].z + part_of.y * corner[1].z + part_of.z * corner[2].z);
			}
		}
	}
	std::vector<vec3> way;
	float z = -9;
	for (size_t row = 0; row < out.size(); ++row) {
		if (way.empty() && out[row] < 1.5f) continue;  // above its lip there is only land further back
		z = std::max(z + 0.012f, out[row] + OFF);
		way.push_back({x, TOP - PACE * float(row), z});
	}
	return way;
}

// A thin veil in threads, and torn at its sides.
void draw_fall(MeshKit& kit, const std::vector<vec3>& way) {
	constexpr int THREADS = 22;
	const auto corner = [&](size_t row, int thread) {
		const float off = 2 * float(thread) / THREADS - 1, wide = 0.13f + 0.0035f * float(row);
		const vec3 at = way[row] + vec3(off * wide + 0.02f * std::sin(0.35f * float(row)), 0, 0.03f * (1 - off * off));
		const float fine = drift({0.21f * float(thread), 0.022f * float(row)}, 0.2f, 601),
					broad = drift({0.08f * float(thread), 0.05f * float(row)}, 0.3f, 602);
		const float edge = glm::smoothstep(1.f, 0.55f, std::abs(off) + 0.5f * (broad - 0.5f));
		return std::pair(at, Colour().faded(edge * glm::smoothstep(0.2f, 0.62f, 0.65f * fine + 0.35f * broad + 0.1f)));
	};
	for (size_t row = 0; row + 1 < way.size(); ++row)
		for (int thread = 0; thread < THREADS; ++thread)
			BladeLight::piece(kit,
				{corner(row, thread), corner(row, thread + 1), corner(row + 1, thread + 1), corner(row + 1, thread)});
}

// ---- the shoulder of rock
constexpr vec3 SHOULDER(10, 0, -24);
constexpr float SIZE = 2.1f;
constexpr vec4 FAR_OFF{0.74f, 0.9f, 1.12f, 0};  // the air before it is blue

MapDef shoulder() {
	Painter map(22, 12, '.');
	constexpr int LOW[] = {6, 7, 8, 8, 8, 7, 7, 6, 6, 5, 5, 6, 6, 7, 7, 6, 5, 5, 4, 4, 3, 3};
	for (int col = 0; col < 22; ++col) map.rect('#', {col, 0}, 1, LOW[col]);
	map.def.id = "shoulder", map.def.kind = MapKind::outdoor;
	return map.def;
}
}

void add_peaks(Object& scene, vec3 eye) {
	scene.add<Shape>("peaks", whole(draw_peaks), KitMaterial::shared(), false).position = {eye.x, -1, eye.z};
}

void moor_boat(Object& scene, vec2 at, float yaw, vec3 post) {
	Shape& boat = scene.add<Shape>("boat", whole(PropModels::rowing_boat), KitMaterial::shared());
	boat.position = {at.x, Terrain::WATER - 0.08f, at.y}, boat.rotation = {0.03f, yaw, 0.02f};
	const vec3 bow = boat.to_world({1.4f, 0.72f, 0});
	const auto rope = std::make_shared<Model>([=](MeshKit& kit) {
		kit.kind = KIND_CLOTH;
		constexpr int PARTS = 12;
		const auto hangs = [&](int i) {
			const float t = float(i) / PARTS;
			return glm::mix(post, bow, t) - vec3(0, 1.1f * t * (1 - t), 0);
		};
		for (int i = 0; i < PARTS; ++i) kit.rod(hangs(i), hangs(i + 1), 0.018f, 0.018f, "d8c49a", 6);
		for (int i = 0; i < 3; ++i)
			kit.torus(post + vec3(0, 0.035f * float(i - 1), 0), 0.105f, 0.018f, "d8c49a", 16, 6);
	});
	scene.add<Shape>("rope", rope, KitMaterial::shared());
}

void add_foot(Object& scene) {
	scene.add<Shape>("scree", whole(draw_scree), KitMaterial::shared());
	Shape& snag = scene.add<Shape>("snag", whole(draw_snag), KitMaterial::shared());
	snag.position = {32.3f, -0.05f, 6.7f}, snag.rotation = {0, 0.3f, -0.09f};
	constexpr struct {
		vec2 at;
		float size, lean;
	} FIRS[] = {{{30.4f, 6.3f}, 0.5f, 0.04f}, {{24.1f, 6.6f}, 0.62f, 0.16f}, {{36.7f, 7}, 0.78f, -0.05f}};
	for (const auto& one: FIRS) {
		Shape& fir = scene.add<Shape>("fir", ModelCache::prop("thicket_fir"), KitMaterial::trees());
		fir.position = {one.at.x, 0, one.at.y}, fir.rotation = {0, one.at.x, one.lean}, fir.scale = vec3(one.size);
	}
}

void add_fall(Object& scene) {
	const auto def = Maps::get_def("mountain", {});
	const std::vector<vec3> way = way_down(Cliffs(Terrain(*def)), FALL);
	const Model drawn([&](MeshKit& kit) { draw_fall(kit, way); });
	const auto water = std::make_shared<Material>("sprite", Blend::over);
	water->both_sides = true;
	scene.add<Shape>("fall", std::make_shared<Model>(drawn.data(Detail::full)), water, false).own = {
		0.9f, 0.95f, 1, 0.9f};
	for (size_t row = 1; row < way.size(); ++row)  // it sprays where it meets a ledge
		if (way[row].z - way[row - 1].z > 0.1f || row + 1 == way.size())
			for (const float aside: {-0.12f, 0.1f})
				add_shine(scene, way[row] + vec3(aside, 0.06f, 0.12f), 0.5f, {0.8f, 0.9f, 1, 0.4f});
}

void add_shoulder(Object& scene) {
	const MapDef def = shoulder();
	const Terrain land(def);
	const Cliffs cliffs(land);
	Object& all = scene.add<Object>("shoulder");
	all.position = SHOULDER, all.scale = vec3(SIZE);
	for (const ModelRef& part: cliffs.models())
		all.add<Shape>("rock", std::make_shared<Model>(part->data(Detail::full)), KitMaterial::shared(), false).own =
			FAR_OFF;
	for (const Scatter::Group& group: cliffs.plants()) {
		std::vector<Copies::Copy> copies;
		for (const mat4& at: group.places) copies.push_back({at * glm::scale(mat4(1), vec3(0.46f)), FAR_OFF});
		all.add<Copies>(group.prop, ModelCache::prop(group.prop), KitMaterial::of(group.prop), false)
			.set(std::move(copies));
	}
}

static void hide_for_mirror(Object& among, std::vector<Object*>& hidden) {
	for (const auto& thing: among.children()) {
		const auto* const shape = dynamic_cast<Shape*>(thing.get());
		const bool flat = shape && shape->material &&
						  (shape->material->shader == "water_tiles" || shape->material->shader == "ripples");
		if (thing->visible && (flat || thing->name == "land" || thing->name == "lily_pad")) {
			thing->visible = false;
			hidden.push_back(thing.get());
		}
		hide_for_mirror(*thing, hidden);
	}
}

static Shape* water_of(Object& among) {
	for (const auto& thing: among.children()) {
		auto* const shape = dynamic_cast<Shape*>(thing.get());
		if (shape && shape->material && shape->material->shader == "water_tiles") return shape;
		if (Shape* const found = water_of(*thing)) return found;
	}
	return nullptr;
}

void mirror_land(View& view, ivec2 size) {
	Shape* const water = water_of(view.scene);
	if (!water) return;
	const Camera above = view.camera;
	const Tone tone = view.tone;
	const int samples = view.samples;
	std::vector<Object*> hidden;
	hide_for_mirror(view.scene, hidden);
	for (vec3* const at: {&view.camera.position, &view.camera.target}) at->y = 2 * Terrain::WATER - at->y;
	view.tone = {.film = false, .exposure = 0.5f};
	view.size = size, view.samples = 1;
	for (int i = 0; i < 3; ++i) view.draw();  // new models come a few at a time
	const auto still = std::make_shared<Material>("still_water", Blend::over, -10);
	still->set("image", std::make_shared<Texture>(view.read()));
	water->material = still;
	view.camera = above, view.tone = tone, view.samples = samples;
	for (Object* const thing: hidden) thing->visible = true;
}
