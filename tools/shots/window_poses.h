#pragma once
// How people stand in the pictures of "window": with their weight on a foot, and with light on their faces. For the last
// touch, when nothing moves any more.
//
//   step(he, {-50, 55}, {28, 10, 0, 40});   // a lunge on the left leg; the heel of the right one is up
//   light_up(one, he);
#include "window_company.h"

#include "world/creatures/motion.h"
#include "world/land/foot_shade.h"

// Degrees: a thigh of -90 points ahead, the knee bends back; `aside` is away from the other leg.
struct Leg {
	float thigh = 0, knee = 0, aside = 0, heel = 0;
};
// Soles lie flat, but for heels that are up. The hips go down until one foot stands.
inline void step(CharacterRig& who, Leg left, Leg right) {
	constexpr vec3 SOLE[] = {{0, -0.105f, -0.105f}, {0, -0.105f, 0.231f}};
	float low = 1e9f;
	for (const int other: {0, 1}) {
		const Leg& leg = other ? right : left;
		const auto joint = [&](Joint of_left) -> Object& { return who.joint(Joint(int(of_left) + other)); };
		joint(Joint::left_leg).rotation = glm::radians(vec3(leg.thigh, 0, other ? leg.aside : -leg.aside));
		joint(Joint::left_shin).rotation = {glm::radians(leg.knee), 0, 0};
		joint(Joint::left_foot).rotation = {glm::radians(leg.heel - leg.thigh - leg.knee), 0, 0};
		for (const vec3 corner: SOLE) low = std::min(low, joint(Joint::left_foot).to_world(corner).y);
	}
	who.body.position.y -= (low - who.world_position().y) / who.avatar.scale.y;
}
// The right foot comes down too, where that leg alone would leave it in the air.
inline void plant_right(CharacterRig& who, Leg left, Leg right) {
	const auto high = [&](Joint foot) {
		const Object& sole = who.joint(foot);
		return std::min(sole.to_world({0, -0.105f, -0.105f}).y, sole.to_world({0, -0.105f, 0.231f}).y);
	};
	step(who, left, right);
	for (int i = 0; i < 60 && high(Joint::right_foot) > high(Joint::left_foot) + 0.004f; ++i) {
		right.knee -= 0.5f;
		right.thigh += 0.4f;
		step(who, left, right);
	}
}
inline void lean(CharacterRig& who, float ahead, float around = 0, float aside = 0) {  // degrees
	who.joint(Joint::torso).rotation = glm::radians(vec3(ahead, around, aside));
}

// Bodies whose outline shows their corners from so near: each triangle becomes four, which bulge as its normals tell.
inline ModelRef rounder(const Model& model, int times = 2) {
	MeshData all = model.data(Detail::full);
	for (; times > 0; --times) {
		MeshData made;
		made.two_sided = all.two_sided;
		const auto between = [](const Vertex& a, const Vertex& b) {
			const vec3 na = unpack_normal(a.normal), nb = unpack_normal(b.normal),
					   flat = (a.position + b.position) / 2.f;
			const vec3 off = na * glm::dot(flat - a.position, na) + nb * glm::dot(flat - b.position, nb);
			Vertex middle = a;
			middle.position = flat - 0.5f * off;
			middle.normal = pack_normal(glm::normalize(na + nb), back_of(a.normal));
			return middle;
		};
		for (size_t i = 0; i < all.indices.size(); i += 3) {
			const Vertex &a = all.vertices[all.indices[i]], &b = all.vertices[all.indices[i + 1]],
						 &c = all.vertices[all.indices[i + 2]];
			const Vertex ab = between(a, b), bc = between(b, c), ca = between(c, a);
			for (const Vertex& each: {a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca}) {
				made.indices.push_back(uint32_t(made.vertices.size()));
				made.vertices.push_back(each);
			}
		}
		all = std::move(made);
	}
	return std::make_shared<Model>(std::move(all));
}

// As exact as told, with a shadow of its own, and with open eyes, which look there.
inline void show_closely(Creature& pet, vec3 looks_at) {
	pet.avatar.model = std::make_shared<Model>(pet.avatar.model->data(Detail::full));
	pet.avatar.shadow = true;
	if (Object* const eyes = pet.joint(Limb::eyes)) eyes->scale = vec3(1);
	Object& head = *pet.joint(Limb::head);
	const vec3 way = pet.from_world(looks_at) - pet.from_world(head.world_position());
	const float up = std::atan2(way.y, glm::length(vec2(way.x, way.z))), aside = std::atan2(way.x, way.z);
	head.rotation = {
		-pet.joint(Limb::body)->rotation.x - std::clamp(up, -0.6f, 0.7f), std::clamp(aside, -0.9f, 0.9f), 0.1f};
}

// A pet that sits there, with or without a paw up.
inline Creature& sit_pet(Object& scene, const char* kind, const ModelParams& look, vec2 at, float yaw, bool paw_up) {
	Creature& pet = scene.add<Creature>(kind, look);
	pet.position = {at.x, 0, at.y};
	pet.rotation.y = yaw;
	CreatureMotion& moves = pet.add<CreatureMotion>(pet);
	moves.set_loop(CreatureLoop::sit);
	const auto paw = [&] { return pet.joint(Limb::foot2)->world_position().y; };
	for (int i = 0; i < 600 && (i < 40 || (paw_up ? paw() < 0.2f : paw() > 0.07f)); ++i) moves.advance(0.05f);
	for (int i = 0; paw_up && i < 4; ++i) moves.advance(0.05f);
	return pet;
}
inline Creature& sit_dog(Object& scene, vec2 at, float yaw, vec3 looks_at, bool paw_up = false) {
	Creature& dog = sit_pet(scene, "dog", {.color = "gold"}, at, yaw, paw_up);
	show_closely(dog, looks_at);
	return dog;
}

// Soft shade where something touches the ground or hovers over it, darkest right below: in layers. `size`: half of it.
inline void shade_below(Object& scene, vec3 at, vec2 size, float dark) {
	for (const float part: {1.f, 0.7f, 0.42f}) {
		Shape& layer = scene.add<Shape>("shade", FootShade::plane(), FootShade::material(), false);
		layer.position = at + vec3(0, 0.03f, 0);
		layer.scale = {part * size.x, 1, part * size.y};
		layer.own = {0.05f, 0, dark, 1};
	}
}
inline void shade_feet(Object& scene, CharacterRig& who, float ground, float dark = 0.32f) {
	for (const Joint foot: {Joint::left_foot, Joint::right_foot}) {
		const vec3 sole = who.joint(foot).to_world({0, -0.1f, 0.06f});
		shade_below(scene, {sole.x, ground, sole.z}, {0.3f, 0.2f}, dark);
	}
}

// The soft light that a photographer holds up beside him: on faces below their hats, and on little else.
template <class Player> void light_up(Studio<Player>& one, const CharacterRig& who, float strength = 1) {
	const vec3 face = who.joint(Joint::eyes).world_position();
	const vec3 way = glm::normalize(one.eye->position - face);
	one.game->view.lamp = {.position = face + 2.4f * way, .colour = "ffe4c4", .energy = strength, .range = 5};
}

// What stands in the way of a picture.
inline void put_away(Object& among, std::initializer_list<std::string_view> names) {
	for (const auto& thing: among.children()) {
		put_away(*thing, names);
		if (std::find(names.begin(), names.end(), thing->name) != names.end()) thing->visible = false;
	}
}

// No grass and no flowers grow where that is true of a place (x and z).
template <class Where> void mow(Object& among, const Where& there) {
	for (const auto& thing: among.children()) {
		mow(*thing, there);
		auto* const grass = dynamic_cast<Copies*>(thing.get());
		if (!grass || (grass->material->shader != "grass_blades" && grass->material->shader != "flowers")) continue;
		std::vector<Copies::Copy> all = grass->copies();
		std::erase_if(all, [&](const Copies::Copy& each) { return there(vec2(each.at[3].x, each.at[3].z)); });
		grass->set(std::move(all));
	}
}

// What stands there by the dozen, crops above all, is nearer than the game shows it, too. Lawns and woods stay as they are.
inline void refine_near(Object& among) {
	for (const auto& thing: among.children()) {
		refine_near(*thing);
		auto* const few = dynamic_cast<Copies*>(thing.get());
		if (few && few->model && few->copies().size() < 40 && few->material == KitMaterial::shared())
			few->model = std::make_shared<Model>(few->model->data(Detail::full));
	}
}

// Creatures that the edge of the picture would cut.
template <class Player> void clear_cut(Studio<Player>& one, Object& among) {
	const vec2 size = Window::size();
	for (const auto& thing: among.children()) {
		auto* const creature = dynamic_cast<Creature*>(thing.get());
		if (!creature) {
			clear_cut(one, *thing);
			continue;
		}
		const vec3 at = creature->world_position() + vec3(0, 0.5f * creature->height, 0);
		const auto middle = one.eye->screen_at(at, size), side = one.eye->screen_at(at + vec3(0.7f, 0, 0), size);
		if (!middle || !side) continue;
		const float half = std::abs(side->x - middle->x) * std::max(1.f, creature->height),
					off = std::min(middle->x, size.x - middle->x);
		if (off > -half && off < half) creature->visible = false;
	}
}
