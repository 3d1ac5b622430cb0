// The rooms behind the doors: walls, floors, and what makes them lived in.
#include "maps/maps.h"
#include "models/model_cache.h"
#include "world/rooms/dressing.h"
#include "world/rooms/room_shell.h"
#include "world/rooms/things.h"

#include <doctest/doctest.h>

#include <fmt/format.h>

#include <set>

namespace {
// Every room of the village, and one of each building of the farm.
std::vector<std::shared_ptr<const MapDef>> rooms() {
	std::vector<std::shared_ptr<const MapDef>> all;
	MapContext context;
	context.house = 2;
	context.building_types = {"deluxe_barn", "deluxe_coop", "shed"};
	for (const std::string_view id: Maps::IDS)
		if (const auto def = Maps::get_def(id, context); def->kind != MapKind::outdoor) all.push_back(def);
	for (const char* const id: {"building_0", "building_1", "building_2"}) all.push_back(Maps::get_def(id, context));
	context.hall = true;
	all.push_back(Maps::get_def("hall", context));
	return all;
}

struct Seen {
	std::string name;
	Box box;
	bool hangs;
};

Box moved(const Box& box, const mat4& at) {
	Box made;
	for (int i = 0; i < 8; ++i)
		made.add(apply(
			at, {i & 1 ? box.low.x : box.high.x, i & 2 ? box.low.y : box.high.y, i & 4 ? box.low.z : box.high.z}));
	return made;
}

// How far two things stand in each other, in tiles. What hangs is hidden, too, by what stands close before it.
float shared(const Box& a, const Box& b, std::string_view wall) {
	vec3 common = glm::min(a.high, b.high) - glm::max(a.low, b.low);
	float& depth = wall == "back" ? common.z : common.x;
	if ((wall == "back" || wall == "left" || wall == "right") && depth > -0.4f) depth = 1;
	return std::min({common.x, common.y, common.z});
}
}

TEST_CASE("what lies and hangs in a room keeps clear of windows, furniture and each other") {
	for (const auto& room: rooms()) {
		CAPTURE(room->id);
		std::vector<Seen> all;
		for (const Prop& prop: room->props) {
			const vec3 at = prop.wall ? vec3(float(prop.tile.col) + 0.5f, 0, 1.5f)
									  : vec3(float(prop.tile.col) + float(prop.w) / 2, float(prop.lift),
											float(prop.tile.row) + float(prop.h) / 2);
			all.push_back({prop.id, moved(ModelCache::prop(prop)->bounds(), placed(at, float(prop.yaw), float(prop.s))),
				prop.wall});
		}
		for (const Dressing::Placed& one: dressing(*room).things) {
			const std::string name = fmt::format("{} on {}", one.thing->what, one.on);
			MeshKit kit;
			Rng rng(1);
			if (!Things::draw(kit, one.thing->what, rng)) {
				FAIL_CHECK("nobody knows " << name);
				continue;
			}
			const Box box = moved(kit.bounds(), one.at);
			if (one.on == "floor") CHECK_MESSAGE(box.high.y < 0.05f, name);
			else
				for (const Seen& other: all)
					CHECK_MESSAGE(shared(box, other.box, one.on) < 0.07f, name << " stands in " << other.name);
			if (one.on != "floor") all.push_back({name, box, true});
		}
	}
}

TEST_CASE("each row of the table is seen in its room, and each thing is used") {
	std::set<const Dressing::Thing*> seen;
	std::set<std::string_view> used;
	for (const auto& room: rooms())
		for (const Dressing::Placed& one: dressing(*room).things) {
			seen.insert(one.thing);
			used.insert(one.thing->what);
		}
	for (const Dressing::Row& row: Dressing::TABLE)
		CHECK_MESSAGE(seen.count(row.things.begin()) == 1, row.room << ": " << row.on << " " << row.which);
	for (const Things::Family& family: {Things::ON_TABLES, Things::ON_WALLS, Things::TOOLS})
		for (const Things::Recipe& recipe: family) CHECK_MESSAGE(used.count(recipe.id) == 1, recipe.id);
}

TEST_CASE("a room has a floor under every step, and its front wall is too low to hide anybody") {
	for (const auto& room: rooms()) {
		if (room->kind != MapKind::indoor) continue;
		CAPTURE(room->id);
		const MeshData floor = RoomShell::floor(*room, {});
		float area = 0;
		for (size_t i = 0; i < floor.indices.size(); i += 3) {
			const vec3 a = floor.vertices[floor.indices[i]].position, b = floor.vertices[floor.indices[i + 1]].position,
					   c = floor.vertices[floor.indices[i + 2]].position;
			area += glm::length(glm::cross(b - a, c - a)) / 2;
		}
		size_t walls = 0;
		for (const std::string& row: room->rows) walls += size_t(std::count(row.begin(), row.end(), 'W'));
		CHECK(area == doctest::Approx(size_t(room->width) * size_t(room->height) - walls));

		float front = 0;
		const ModelRef shell = RoomShell::walls(*room, {});
		for (const Vertex& vertex: shell->data().vertices)
			if (vertex.position.z > float(room->height) - 0.95f) front = std::max(front, vertex.position.y);
		CHECK(front > 0);
		CHECK(front < 0.5f);
	}
}
