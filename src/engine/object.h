#pragma once
// The scene is a tree of objects. Each owns its children and is placed relative to its parent. Whoever keeps an object
// that it does not own keeps a Ref<T>.
#include "base/ref.h"
#include "engine/maths.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Gathering;

class Object : public Referable {
public:
	explicit Object(std::string name = {});
	virtual ~Object();
	Object(const Object&) = delete;
	Object& operator=(const Object&) = delete;

	std::string name;
	vec3 position{0};
	vec3 rotation{0};     // pitch about x, yaw about y, roll about z: turned by Ry * Rx * Rz
	vec3 scale{1};        // a scale of 0 hides
	bool visible = true;  // with all below it

	uint64_t number() const { return own_number; }  // never used again, not even after this object is gone

	// The tree
	template <class T = Object, class... Args> T& add(Args&&... args) {
		return static_cast<T&>(adopt(std::make_unique<T>(std::forward<Args>(args)...)));
	}
	Object& adopt(std::unique_ptr<Object> child);
	// Leaves the tree at once: references to it and to all below it become nothing. Its memory goes at the end of the frame.
	void remove();
	Object* parent() const { return above; }
	const std::vector<std::unique_ptr<Object>>& children() const { return below; }
	Object* find(std::string_view wanted) const;  // the first of that name anywhere below
	Object* at(std::string_view path) const;      // "Body/Hips/Torso/Head"
	bool shown() const;                           // visible, as are all above it

	// Frames
	mat4 transform() const;  // to the parent's frame
	mat4 world_transform() const;
	vec3 world_position() const { return vec3(world_transform()[3]); }
	vec3 to_world(vec3 point) const { return apply(world_transform(), point); }
	vec3 from_world(vec3 point) const;
	vec3 convert(vec3 point, const Object& to) const { return to.from_world(to_world(point)); }

	static void end_frame();  // frees what was removed

	// Hands over what is to be drawn of this object alone; "at" is its world transform.
	virtual void gather(Gathering&, const mat4& at) const { (void)at; }

private:
	void end();
	Object* above = nullptr;
	uint64_t own_number;
	std::vector<std::unique_ptr<Object>> below;
};
