#include "world/people/bedding.h"

#include "engine/drawing/mesh_kit.h"
#include "models/kit_material.h"
#include "world/people/life.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float BLANKET = 0.52f;                // how high a made bed's blanket lies
constexpr float PILLOW = 0.56f;                 // and its pillow, under a head
constexpr float FOLD_END = 0.45f;               // behind the middle of the pillow; there the white fold ends
constexpr float STRIPE = 0.64f, APART = 0.28f;  // the first stripe of the blanket, and from one to the next
constexpr float HEAD = 1.02f, SKULL = 0.13f;    // its size, and where its middle is above the neck
constexpr float LOOKS_UP = 0.9f;                // radians from looking to the foot of the bed
constexpr float HIDDEN = 0.001f;                // so small is the rest of the body, inside of the head

struct Step {
	float along, height, half;
};
// From the chin to behind the feet, for a person as long as the bed.
constexpr Step BODY[] = {{0.2f, -0.03f, 0.3f}, {0.215f, 0.1f, 0.33f}, {0.26f, 0.17f, 0.37f}, {0.36f, 0.2f, 0.39f},
	{0.6f, 0.19f, 0.38f}, {0.85f, 0.15f, 0.34f}, {1.1f, 0.13f, 0.31f}, {1.24f, 0.18f, 0.28f}, {1.32f, 0.17f, 0.27f},
	{1.4f, 0.06f, 0.26f}, {1.45f, -0.01f, 0.26f}};

Step body_at(float along) {
	size_t next = 1;
	while (next + 1 < std::size(BODY) && BODY[next].along < along) ++next;
	const Step &from = BODY[next - 1], &to = BODY[next];
	const float way = smoothstep(from.along, to.along, along);
	return {along, glm::mix(from.height, to.height, way), glm::mix(from.half, to.half, way)};
}

struct Cloth {
	Colour colour;
	float tall, wide;  // of who lies below it

	vec3 at(float across, float z) const {  // across: -1 to 1
		const float first = BODY[0].along;
		const Step body = body_at(first + (z - first) / tall);
		const float rise = std::pow(std::max(0.f, 1 - across * across), 0.8f);
		return {across * body.half * wide, body.height * rise * std::min(1.f, 0.5f + tall / 2), z};
	}
	vec3 normal(float across, float z) const {
		constexpr float E = 0.02f;
		return glm::normalize(glm::cross(at(across, z + E) - at(across, z - E), at(across + E, z) - at(across - E, z)));
	}
	Colour dyed(float z) const {
		if (z < FOLD_END) return "f1eadb";
		const float from_stripe = std::remainder(z - STRIPE, APART);
		const bool striped = z > STRIPE - APART / 2 && z < STRIPE + 2.5f * APART && std::abs(from_stripe) < 0.025f;
		return striped ? colour.lightened(0.18f) : colour;
	}
	void draw(MeshKit& kit) const {
		kit.kind = KIND_CLOTH;
		std::vector<float> rows;
		const float first = BODY[0].along, last = first + (std::end(BODY)[-1].along - first) * tall;
		for (const Step& step: BODY) rows.push_back(first + (step.along - first) * tall);
		for (float z = first; z < last; z += 0.06f) rows.push_back(z);
		for (int i = 0; i < 3; ++i)
			for (const float side: {-0.025f, 0.025f}) rows.push_back(STRIPE + float(i) * APART + side);
		rows.push_back(FOLD_END);
		std::sort(rows.begin(), rows.end());
		constexpr int COLUMNS = 14;
		for (size_t row = 1; row < rows.size() && rows[row] <= last + 0.001f; ++row)
			for (int column = 0; column < COLUMNS; ++column) {
				const float z0 = rows[row - 1], z1 = rows[row];
				if (z1 - z0 < 0.001f) continue;
				const float a = -1 + 2 * float(column) / COLUMNS, b = -1 + 2 * float(column + 1) / COLUMNS;
				const Colour dye = dyed((z0 + z1) / 2);
				kit.tri_smooth(at(a, z0), at(a, z1), at(b, z1), normal(a, z0), normal(a, z1), normal(b, z1), dye);
				kit.tri_smooth(at(a, z0), at(b, z1), at(b, z0), normal(a, z0), normal(b, z1), normal(b, z0), dye);
			}
	}
};

ModelRef cover(const Look& look, Colour colour) {
	const Cloth cloth{colour, std::min(1.f, 0.5f + float(look.height) / 2), std::clamp(float(look.build), 0.8f, 1.1f)};
	return std::make_shared<Model>([cloth](MeshKit& kit) { cloth.draw(kit); });
}
}

Bedding::Bedding(CharacterRig& sleeper, Colour colour)
	: Object("Bedding"),
	  rig(sleeper),
	  blanket(add<Shape>("Blanket", cover(sleeper.look, colour), KitMaterial::shared())),
	  head_size(sleeper.joint(Joint::head).scale),
	  time(float(sleeper.number() % 97)) {  // nobody breathes in step
	blanket.position.y = BLANKET;
	rig.contact_shadow.visible = false;
	rig.joint(Joint::hat).visible = false;
	advance(0);
}

void Bedding::advance(float seconds) {
	time += seconds;
	const float breath = std::sin(1.5f * time), whole = rig.avatar.scale.x;
	const float size = HEAD * std::min(1.f, 0.6f + 0.4f * float(rig.look.height));
	const mat3 lies = pitched(-LOOKS_UP);
	const vec3 middle{0, PILLOW + 0.2f * size + 0.004f * breath, 0.07f};
	Object& hips = rig.joint(Joint::hips);
	rig.body.position = vec3(0);
	hips.position = (middle - lies * vec3(0, SKULL * size, 0)) / whole;
	hips.rotation = {-LOOKS_UP, 0, 0};
	hips.scale = vec3(HIDDEN);
	rig.joint(Joint::torso).rotation = vec3(0);
	Object& head = rig.joint(Joint::head);
	head.rotation = {0, 0, 0.12f * std::sin(float(rig.number()))};  // each a little to a side of their own
	head.scale = vec3(size / (whole * HIDDEN));
	blanket.scale.y = 1 + 0.07f * breath;
}

void Bedding::get_up() {
	rig.joint(Joint::hips).scale = vec3(1);
	rig.joint(Joint::head).scale = head_size;
	rig.joint(Joint::hat).visible = true;
	rig.contact_shadow.visible = true;
	remove();
}
