/*
 * Collects what a scene shows into batches, one for each model, material and kind, and decides
 * what of them is drawn and in which order. gather() walks the scene, whose objects call back one,
 * many, figure or particle; each batch that differs from the last frame is then filled anew, which
 * sorts its copies by Region and uploads them. Last come the lists by which the view draws.
 * Region::follow holds the region still during small movements of the camera, so that most of this
 * can be spared while little changes.
 */
#include "engine/drawing/gathering.h"

#include "engine/drawing/graphics.h"
#include "engine/drawing/uploaded.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstring>

constexpr float MARGIN = 0.5f;  // tiles that the camera may move before anything is gathered anew

bool Region::follow(vec3 new_eye, vec3 new_forward, const mat4& to_screen, vec3 new_sunward, bool new_shadows) {
	mat4 new_lens = to_screen;
	new_lens[3] = vec4(0);  // what is left without the eye's place
	float change = 0;
	for (int i = 0; i < 3; ++i) change = std::max(change, glm::distance(new_lens[i], lens[i]));
	// The old values stay until something changes, so small steps add up: at 0.2 a frame, the
	// third reaches 0.6 and counts.
	if (!whole && glm::distance(eye, new_eye) < MARGIN && change < 0.001f &&
		glm::distance(sunward, new_sunward) < 0.01f && shadows == new_shadows)
		return false;
	whole = false;
	eye = new_eye;
	forward = new_forward;
	lens = new_lens;
	sunward = new_sunward;
	shadows = new_shadows;
	const mat4 rows = glm::transpose(to_screen);
	for (int i = 0; i < 6; ++i) {
		// Left, right, bottom, top, near and far: a point is within when its w plus or minus x, y
		// or z isn't negative.
		vec4 plane = i % 2 ? rows[3] - rows[i / 2] : rows[3] + rows[i / 2];
		// Scaled to length 1, a plane gives true distances, which can be compared with a radius.
		// Each is then moved outward by as much as the eye may move before the next change.
		plane /= glm::length(vec3(plane));
		plane.w += MARGIN;
		planes[i] = plane;
	}
	return true;
}

// True just the first time, so that all is filled once; the next follow() ends it.
bool Region::open() { return !std::exchange(whole, true); }

Region::Part Region::holds(vec3 centre, float radius) const {
	if (whole) return inside;
	// Its shadow ends on the ground, or a little below: water lies lower.
	vec3 end = centre;
	// Follows the light down to one below the ground: from a height of 4 with sunward.y at 0.5
	// that is 10 long and ends at -1. Under a low sun the length stops at 30, and below 0.05 the
	// shadow isn't followed.
	if (shadows && sunward.y > 0.05f) end -= sunward * std::min((std::max(centre.y, 0.f) + 1) / sunward.y, 30.f);
	Part part = inside;
	for (const vec4& plane: planes) {
		if (deepest(plane, centre) >= -radius) continue;
		// When thing and shadow's end are both beyond the same plane, so is all between them. If
		// just the thing is, its shadow may still reach into view.
		if (!shadows || deepest(plane, end) < -radius) return outside;
		part = shadow_only;
	}
	return part;
}

// The fourth row of such a transform is 0, 0, 0, 1, so it is left out; fill() puts it back.
static Instance instance_of(const mat4& at, vec4 own) {
	const mat4 rows = glm::transpose(at);
	return {{rows[0], rows[1], rows[2]}, own};
}

static vec3 place_of(const Instance& instance) { return {instance.row[0].w, instance.row[1].w, instance.row[2].w}; }

Batch& Gathering::in_turn(Batch& batch) {
	// Both lists are empty until the first copy of the frame, so this must run before anything is
	// pushed.
	if (batch.moving.empty() && batch.copies.empty()) batch.turn = turns++;
	return batch;
}

Batch& Gathering::batch(const Shape& shape, bool jointed) {
	// Gives 0 to 3; thrown_by() takes 7, so that its batches stay apart from these even with the
	// same model and material.
	const Key key{shape.model.get(), shape.material.get(), (shape.shadow ? 1 : 0) + (jointed ? 2 : 0)};
	std::unique_ptr<Batch>& slot = batches[key];
	if (!slot) {
		slot = std::make_unique<Batch>();
		slot->model = shape.model;
		slot->material = shape.material;
		slot->detail = wanted;
		slot->shadow = shape.shadow && shape.material->blend == Blend::none;
		slot->jointed = jointed;
	}
	return in_turn(*slot);
}

Batch& Gathering::thrown_by(const Figure& figure) {
	std::unique_ptr<Batch>& slot = batches[{figure.thrown.get(), figure.material.get(), 7}];
	if (!slot) {
		slot = std::make_unique<Batch>();
		slot->model = figure.thrown;
		slot->material = figure.material;
		slot->detail = Detail::shadow;
		slot->shadow = slot->jointed = slot->hidden = true;
	}
	return in_turn(*slot);
}

void Gathering::one(const Shape& shape, const mat4& at) {
	mat4 whole = at;
	if (shape.faces_camera)
		for (int i = 0; i < 3; ++i) whole[i] = vec4(facing[i] * glm::length(vec3(at[i])), 0);
	batch(shape, false).moving.push_back(instance_of(whole, shape.own));
}

void Gathering::particle(const Shape& shape, const Instance& instance) {
	batch(shape, false).moving.push_back(instance);
}

void Gathering::many(const Copies& copies, const mat4& at, uint64_t version) {
	// Noted by number, version and place instead of copy by copy, so gather() can tell cheaply
	// that a whole field is unchanged.
	if (!copies.copies().empty()) batch(copies, false).copies.push_back({copies.number(), version, &copies, at});
}

void Gathering::figure(const Figure& figure, const mat4& at, const std::vector<mat4>& joints) {
	Instance instance = instance_of(at, figure.own);
	// The joints carry the transform, so two of its numbers are free: here the first texel of the
	// figure's joints, 120 after two figures of 20 joints with three texels each. The other is a
	// radius around its place that reaches past the farthest joint. The w of each row must stay,
	// since place_of() reads it.
	instance.row[0].x = float(joint_rows.size());
	float& radius = instance.row[1].x = 0;
	for (const mat4& joint: joints) {
		radius = std::max(radius, glm::distance(vec3(joint[3]), vec3(at[3])) + largest_scale(joint));
		const mat4 rows = glm::transpose(joint);
		joint_rows.insert(joint_rows.end(), {rows[0], rows[1], rows[2]});
	}
	batch(figure, true).moving.push_back(instance);
	if (figure.thrown) thrown_by(figure).moving.push_back(instance);
}

void Gathering::walk(const Object& object, const mat4& above) {
	if (!object.visible) return;
	const mat4 at = above * object.transform();
	object.gather(*this, at);
	for (const auto& child: object.children()) walk(*child, at);
}

void Gathering::gather(const Object& scene, const Region& region, bool region_changed, vec3 eye, vec3 forward) {
	for (auto& [key, batch]: batches) {
		// Last frame's lists are kept for the comparison below, and swapping saves their memory.
		batch->moving_before.swap(batch->moving);
		batch->moving.clear();
		batch->copies_before.swap(batch->copies);
		batch->copies.clear();
	}
	joint_rows.clear();
	turns = 0;
	walk(scene, mat4(1));

	solids.clear();
	below.clear();
	bodies.clear();
	clear.clear();
	for (auto place = batches.begin(); place != batches.end();) {
		Batch& batch = *place->second;
		const bool empty = batch.moving.empty() && batch.copies.empty();
		batch.idle = empty ? batch.idle + 1 : 0;
		// The lists were emptied before, so none of them still points to a batch that goes here.
		if (batch.idle > 120) {  // it may come back soon: a blinking thing, a season's weeds
			place = batches.erase(place);
			continue;
		}
		++place;
		const auto same = [](const Instance& a, const Instance& b) { return !std::memcmp(&a, &b, sizeof a); };
		// Otherwise the buffer stays as it is, with its order and depth. A new serial means other
		// bounds, a new generation a lost buffer. Comparing bytes works because an Instance is
		// nothing but floats.
		const bool changed = region_changed || batch.measured != batch.model->uploaded(batch.detail).serial ||
							 batch.made_in != Graphics::generation() || batch.copies != batch.copies_before ||
							 !std::equal(batch.moving.begin(), batch.moving.end(), batch.moving_before.begin(),
								 batch.moving_before.end(), same);
		if (changed) batch.fill(region, eye, forward);
		if (batch.all == 0) continue;
		const bool solid = batch.material->blend == Blend::none;
		(solid ? batch.jointed ? bodies : solids : batch.material->below_figures ? below : clear).push_back(&batch);
	}
	for (std::vector<Batch*>* list: {&solids, &bodies})
		std::sort(list->begin(), list->end(), [](const Batch* a, const Batch* b) {
			// The material's order rules, then equal shaders come together to save changes of
			// program. Within a material the nearer batch is first, and the turn keeps equals from
			// swapping places between frames.
			if (a->material->order != b->material->order) return a->material->order < b->material->order;
			if (a->material != b->material)
				return a->material->shader != b->material->shader ? a->material->shader < b->material->shader
																  : a->material->version() < b->material->version();
			return std::pair(a->depth, a->turn) < std::pair(b->depth, b->turn);
		});
	for (std::vector<Batch*>* list: {&below, &clear})
		std::sort(list->begin(), list->end(), [](const Batch* a, const Batch* b) {
			// Here the farther comes first, whatever its material: blending needs what lies behind
			// to be there already.
			if (a->material->order != b->material->order) return a->material->order < b->material->order;
			return a->depth != b->depth ? a->depth > b->depth : a->turn < b->turn;
		});
}

void Batch::fill(const Region& region, vec3 eye, vec3 forward) {
	// Shared by all batches, so two must not be filled at the same time.
	static std::vector<Instance> near, far;  // kept for their memory
	near.clear();
	far.clear();
	measured = model->uploaded(detail).serial;
	const Box box = model->uploaded(detail).bounds;
	const vec3 centre = box.centre();
	// Half the diagonal: a box of 2 by 2 by 1 gives 1.5. Times the largest scale, the sphere holds
	// the box however it is turned or stretched.
	const float radius = glm::length(box.size()) / 2;
	const auto sort_in = [&](const Instance& instance, vec3 place, float size) {
		const Region::Part part = region.holds(place, size);
		if (part == Region::inside) near.push_back(instance);
		if (part == Region::shadow_only && shadow) far.push_back(instance);
	};
	for (const Source& source: copies)
		for (const Copies::Copy& copy: source.copies->copies()) {
			const mat4 at = source.at * copy.at;
			sort_in(instance_of(at, copy.own), apply(at, centre), radius * largest_scale(at));
		}
	for (const Instance& instance: moving) {
		if (jointed) {  // its rows hold other things than a transform, see figure()
			sort_in(instance, place_of(instance), instance.row[1].x);
			continue;
		}
		const mat4 at = glm::transpose(mat4(instance.row[0], instance.row[1], instance.row[2], vec4(0, 0, 0, 1)));
		sort_in(instance, apply(at, centre), radius * largest_scale(at));
	}
	const auto depth_of = [&](const Instance& instance) { return glm::dot(place_of(instance) - eye, forward); };
	constexpr size_t MANY = 3000;  // blades of grass hide little, and sorting them would take longer than drawing them
	// Sorted however many there are, since the order changes the picture here and not just the
	// speed.
	if (material->blend != Blend::none) {
		std::sort(
			near.begin(), near.end(), [&](const Instance& a, const Instance& b) { return depth_of(a) > depth_of(b); });
	} else if (!jointed && near.size() < MANY) {  // what is hidden costs nothing if what hides it is there first
		std::sort(
			near.begin(), near.end(), [&](const Instance& a, const Instance& b) { return depth_of(a) < depth_of(b); });
	}
	depth = near.empty() ? 0 : depth_of(near.front());
	seen = int(near.size());
	near.insert(near.end(), far.begin(), far.end());
	all = int(near.size());
	// Needed for an empty list too: upload() then still notes the context, without which gather()
	// would fill this batch again in every frame.
	upload(near);
}

void Gathering::choose_details() {
	// When the camera draws back, making the simpler versions takes milliseconds: a few in each frame, the others stay
	// as they are until their turn.
	const auto start = std::chrono::steady_clock::now();
	for (const std::vector<Batch*>* list: {&solids, &below, &bodies, &clear})
		for (Batch* batch: *list) {
			if (batch->detail == wanted) continue;
			const bool late = std::chrono::steady_clock::now() - start > std::chrono::milliseconds(4);
			// After 4 milliseconds just those change whose version is ready. The first that needs
			// one is made before that, so each frame gets further.
			if (late && !batch->model->ready(wanted)) continue;
			batch->model->uploaded(wanted);
			// The other serial makes the next gather() measure and fill the batch again.
			batch->detail = wanted;
		}
}
