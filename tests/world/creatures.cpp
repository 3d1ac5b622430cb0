#include "world/creatures/creature.h"

#include "base/log.h"
#include "model_checks.h"

// The whole body as it stands there now, at its size.
static MeshKit body_of(const Creature& creature, Detail detail = Detail::full) {
	const std::vector<mat4> at = creature.avatar.places(creature.avatar.world_transform());
	const MeshData& mesh = creature.avatar.model->data(detail);
	MeshKit kit;
	for (const uint32_t index: mesh.indices) {
		const Vertex& vertex = mesh.vertices[index];
		kit.corners.push_back({apply(at.at(vertex.joint), vertex.position), unpack_normal(vertex.normal),
			vertex.colour(), vertex.kind, vertex.joint, 0});
	}
	return kit;
}

TEST_CASE("every creature, in every look, stands on the ground as high and as wide as told") {
	const ModelParams looks[] = {{}, {.baby = true}, {.color = "black", .scale = 2.5}, {.c = "purple", .kind = "lava"},
		{.c = "a8ffd8", .color = "brown", .kind = "queen", .wool = false}, {.color = "spotted", .kind = "frost"}};
	for (const CreatureKind& kind: CREATURES)
		for (const ModelParams& look: looks) {
			INFO(kind.id, look.key());
			const Creature creature(kind.id, look);
			MeshKit body = body_of(creature);
			const Box box = body.bounds();
			const float size = float(look.scale) * (look.baby ? 0.56f : 1);
			const float drawn = kind.id == "big_slime" ? 3.2f * 0.7f / 2.2f : kind.id == "wisp" ? 1.3f : 1;
			CHECK(finite(body));
			CHECK(creature.height == doctest::Approx(kind.height * size));
			CHECK(box.high.y < (look.baby ? 1.3f : 1.2f) * creature.height * std::max(drawn, 1.f));  // a large head
			CHECK(box.high.y > 0.8f * creature.height);
			if (kind.hover > 0) CHECK(box.low.y > 0.1f * size);
			else CHECK(std::abs(box.low.y) < 0.055f * creature.avatar.scale.x);
			CHECK(std::max(box.high.x, -box.low.x) < 2.2f * kind.radius * size * std::max(drawn, 1.f) + 0.02f);
			CHECK(std::abs(box.high.x + box.low.x) < 0.12f * creature.height);  // even, but for a curl or a flame
			CHECK(same(body, body_of(Creature(kind.id, look))));

			const MeshData &near = creature.avatar.model->data(Detail::near),
						   &far = creature.avatar.model->data(Detail::far);
			CHECK(near.triangles() <= creature.avatar.model->data().triangles());
			CHECK(far.triangles() <= near.triangles());
			CHECK(near.triangles() < 2500);
		}
}

TEST_CASE("no piece of a creature is loose") {
	for (const CreatureKind& kind: CREATURES) {
		if (kind.hover > 0) continue;
		INFO(kind.id);
		CHECK(hovering(body_of(Creature(kind.id))) == "");
		CHECK(hovering(body_of(Creature(kind.id, {.kind = "lava", .baby = true, .wool = false}))) == "");
	}
}

TEST_CASE("joints are found by what they do and by their names") {
	const struct {
		const char *id, *name;
		Limb limb;
		vec3 pivot;
	} cases[] = {
		{"cow", "Head", Limb::head, {0, 0.94f, 0.48f}},
		{"cow", "LegBR", Limb::leg4, {0.24f, 0.56f, -0.44f}},
		{"chicken", "WingL", Limb::left_wing, {-0.165f, 0.38f, 0.03f}},
		{"rabbit", "LegsB", Limb::leg2, {0, 0.15f, -0.1f}},
		{"fire_imp", "Flame", Limb::ears, {0, 1.16f, 0}},
		{"moon_jelly", "Tentacles", Limb::tail, {0, 0.42f, 0}},
		{"rock_crab", "Shell", Limb::cap, {0, 0.25f, -0.03f}},
		{"rock_crab", "ClawR", Limb::right_arm, {0.2f, 0.17f, 0.12f}},
		{"big_slime", "Crown", Limb::cap, {0, 0.62f, -0.02f}},
		{"duggy", "Mound", Limb::mound, {0, 0, 0}},
	};
	for (const auto& one: cases) {
		INFO(one.id, " ", one.name);
		const Creature creature(one.id, {.scale = 2});
		const Object* joint = creature.joint(one.limb);
		CHECK(joint == creature.find(one.name));
		if (!joint) continue;
		CHECK(creature.pivot(one.limb) == one.pivot);
		CHECK(glm::distance(joint->world_position(), one.pivot * creature.avatar.scale.x) < 0.001f);
	}
	CHECK(Creature("slime").joint(Limb::cap) == nullptr);
	CHECK(Creature("frog").joint(Limb::head) == nullptr);
	const Creature mole("duggy");
	CHECK(mole.joint(Limb::mound)->parent() == mole.joint(Limb::body)->parent());  // it stays while he dives
	const Creature horse("horse", {.scale = 1.5});
	const Object* saddle = horse.find("Saddle");
	CHECK(saddle);
	if (saddle) CHECK(glm::distance(saddle->world_position(), vec3(0, 1.58f, -0.06f) * 1.5f) < 0.001f);
}

TEST_CASE("a young one has a larger head for its size; it grows up and is shorn without losing what it carries") {
	Creature sheep("sheep", {.baby = true});
	Shape& bell = sheep.hang(nullptr, Limb::head, {0, 0.9f, 0.6f});
	CHECK(sheep.joint(Limb::head)->scale == vec3(1.34f));
	CHECK(sheep.avatar.scale == vec3(0.56f));
	const ModelRef woolly = sheep.avatar.model;
	sheep.set_look({.wool = false});
	CHECK_FALSE(sheep.baby);
	CHECK(sheep.joint(Limb::head)->scale == vec3(1));
	CHECK(sheep.avatar.model != woolly);
	CHECK(Creature("sheep").avatar.model == woolly);  // one mesh for young and old
	CHECK(glm::distance(bell.world_position(), vec3(0, 0.9f, 0.6f)) < 0.001f);
}

TEST_CASE("calves have neither udder nor horns, foals no saddle, until they have grown up") {
	const struct { const char *id, *part; } cases[] = {{"cow", "Udder"}, {"cow", "Horns"}, {"horse", "Tack"}};
	for (const auto& one: cases) {
		INFO(one.id, " ", one.part);
		Creature young(one.id, {.baby = true});
		const Object* part = young.find(one.part);
		CHECK(part);
		if (!part) continue;
		CHECK(part->scale == vec3(0));
		young.set_look({});
		CHECK(part->scale == vec3(1));
	}
}

TEST_CASE("what hangs on a boss sits where it should, whatever the boss was doing") {
	Creature king("duggy", {.scale = 2.3});
	king.joint(Limb::body)->rotation.x = 0.7f;
	king.joint(Limb::head)->position.y += 0.4f;
	Shape& crown = king.hang(nullptr, Limb::head, {0, 0.8f, 0.05f});
	king.rest();
	CHECK(glm::distance(crown.world_position(), vec3(0, 0.8f, 0.05f) * 2.3f) < 0.001f);
	king.set_flash(0.5f);
	CHECK(crown.own.a == 0.5f);
	crown.remove();
	king.set_flash(1);
	CHECK(king.avatar.own.a == 1);
	Object::end_frame();
}

TEST_CASE("a leaping body leaves its shade on the ground") {
	Creature slime("slime");
	const vec4 before = slime.shade.own;
	slime.raise(9);
	CHECK(slime.joint(Limb::body)->world_position().y == 9);
	CHECK(slime.shade.world_position().y < 0.1f);
	CHECK(slime.shade.own.x == doctest::Approx(before.x + 9));
	CHECK(slime.shade.own.z == before.z);
}

TEST_CASE("a creature that nobody knows is a slime, and is told of") {
	Log::take_lines();
	const Creature stranger("unicorn", {.c = "blue"});
	CHECK(stranger.kind.id == "slime");
	CHECK(stranger.monster);
	CHECK(stranger.avatar.model == Creature("slime", {.c = "blue"}).avatar.model);
	const std::vector<std::string> lines = Log::take_lines();
	CHECK(lines.size() == 1);
	CHECK((!lines.empty() && lines[0].find("unknown creature 'unicorn'") != std::string::npos));
}
