#include "engine/object.h"

#include <algorithm>
#include <cassert>
#include <utility>

static std::vector<std::unique_ptr<Object>>& removed() {
	static std::vector<std::unique_ptr<Object>> list;
	return list;
}

static uint64_t next_number = 0;

Object::Object(std::string named) : name(std::move(named)), own_number(++next_number) {}

Object::~Object() {
	for (const auto& child: below) child->end();  // while they are still whole
}

void Object::end() {
	end_refs();
	for (const auto& child: below) child->end();
}

Object& Object::adopt(std::unique_ptr<Object> child) {
	assert(child && !child->above);
	child->above = this;
	below.push_back(std::move(child));
	return *below.back();
}

void Object::remove() {
	if (!above) return;
	auto& all = std::exchange(above, nullptr)->below;
	const auto self = std::find_if(all.begin(), all.end(), [this](const auto& each) { return each.get() == this; });
	removed().push_back(std::move(*self));
	all.erase(self);
	end();
}

void Object::end_frame() {
	// What is freed may remove more.
	while (!removed().empty()) std::exchange(removed(), {}).clear();
}

Object* Object::find(std::string_view wanted) const {
	for (const auto& child: below) {
		if (child->name == wanted) return child.get();
		if (Object* found = child->find(wanted)) return found;
	}
	return nullptr;
}

Object* Object::at(std::string_view path) const {
	const Object* place = this;
	while (!path.empty()) {
		const size_t slash = std::min(path.find('/'), path.size());
		const std::string_view step = path.substr(0, slash);
		path.remove_prefix(std::min(slash + 1, path.size()));
		const auto& list = place->below;
		const auto next =
			std::find_if(list.begin(), list.end(), [&](const auto& child) { return child->name == step; });
		if (next == list.end()) return nullptr;
		place = next->get();
	}
	return const_cast<Object*>(place);
}

bool Object::shown() const {
	for (const Object* object = this; object; object = object->above)
		if (!object->visible) return false;
	return true;
}

mat4 Object::transform() const {
	mat3 turn(1);
	if (rotation.y != 0) turn = yawed(rotation.y);
	if (rotation.x != 0) turn = turn * pitched(rotation.x);
	if (rotation.z != 0) turn = turn * rolled(rotation.z);
	return placed(position, mat3(turn[0] * scale.x, turn[1] * scale.y, turn[2] * scale.z));
}

mat4 Object::world_transform() const {
	mat4 whole = transform();
	for (const Object* object = above; object; object = object->above) whole = object->transform() * whole;
	return whole;
}

vec3 Object::from_world(vec3 point) const {
	// Frame by frame, so that an axis of scale 0 leaves a finite answer.
	if (above) point = above->from_world(point);
	point -= position;
	mat3 turn = yawed(rotation.y) * pitched(rotation.x) * rolled(rotation.z);
	const vec3 turned_back = glm::transpose(turn) * point;
	const auto divide = [](float value, float by) { return by == 0 ? 0 : value / by; };
	return {divide(turned_back.x, scale.x), divide(turned_back.y, scale.y), divide(turned_back.z, scale.z)};
}
