/*
 * Puts a creature together from a recipe that is run for two ends: once for joints and markers,
 * which creatures of the same kind and colour share, and once for the mesh, which the model cache
 * keeps. The constructor builds the tree of joints from the skeleton, then set_look() picks model
 * and size, and raise() and rest() bring shadow and joints in line with them. Joints are told in
 * the body's frame and turned into offsets from their parents here.
 */
#include "world/creatures/creature.h"

#include "base/log.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/creatures/bodies.h"
#include "world/land/foot_shade.h"

// Joints and markers, the same for all of a kind and colour: does are goats with longer necks.
static const Skeleton& skeleton_of(const CreatureKind& kind, const std::string& colour) {
	// A std::map leaves its entries in place when it grows, so creatures can hold on to the
	// reference. The key only views the id, which has to outlive it.
	static std::map<std::pair<std::string_view, std::string>, Skeleton> known;
	const auto [place, is_new] = known.try_emplace({kind.id, colour});
	if (is_new) {
		MeshKit kit = MeshKit::marks_only();
		// Set before the recipe runs, so that a recipe with a shade of its own can replace it.
		place->second.shade = vec2(kind.radius);
		ModelParams plain;
		plain.color = colour;
		Rig rig(kit, plain, place->second);
		draw_creature(kind.id, rig);
	}
	return place->second;
}

static ModelRef model_of(const CreatureKind& kind, const ModelParams& params) {
	// Scale and baby are left out, so young and grown ones share a model under the same key. A
	// field that a recipe begins to read has to be copied here.
	ModelParams look;  // what the recipes read
	look.c = params.c;
	look.color = params.color;
	look.kind = params.kind;
	look.wool = params.wool;
	const auto draw = [&kind, look](MeshKit& kit) {
		// The recipe needs a skeleton to draw, but here only its number of bones is used, to
		// recount the joint of each corner.
		Skeleton bones;
		const size_t first = kit.corners.size();
		Rig rig(kit, look, bones);
		draw_creature(kind.id, rig);
		for (size_t i = first; i < kit.corners.size(); ++i)
			kit.corners[i].joint = uint8_t(SkinnedFigure::counted(kit.corners[i].joint, bones.bones.size()));
	};
	return ModelCache::get(fmt::format("creature {} {}", kind.id, look.key()), draw, 3);  // faces are small
}

static const CreatureKind& kind_of(std::string_view id) {
	if (const CreatureKind* kind = CREATURES.find(id)) return *kind;
	Log::warn("creature_models: unknown creature '{}'", id);
	// Relies on the table having a slime, for this result is not tested.
	return *CREATURES.find("slime");
}

static const MaterialRef& skin_of(const CreatureKind& kind) {
	static const MaterialRef clear = [] {
		auto made = std::make_shared<Material>("jelly", Blend::over, 4);  // after the light that it throws on the water
		made->nearest = true;
		return made;
	}();
	return kind.family == CreatureFamily::jelly ? clear : KitMaterial::shared();
}

// With its shade, which is the first child.
static SkinnedFigure& add_figure(Object& creature, const CreatureKind& kind) {
	creature.add<Shape>("Shadow", FootShade::plane(), FootShade::material(), false).position.y = 0.014f;
	return creature.add<SkinnedFigure>("Scaled", nullptr, skin_of(kind), false);
}

// The shade is taken from the children that add_figure() makes, and members are set up in the
// order of their declaration, so avatar has to be declared before shade. The name given to Object
// is that of a known kind, which lets the second search succeed.
Creature::Creature(std::string_view id, const ModelParams& params)
	: Object(std::string(kind_of(id).id)),
	  kind(*CREATURES.find(name)),
	  monster(kind.group == CreatureGroup::monster),
	  avatar(add_figure(*this, kind)),
	  shade(static_cast<Shape&>(*children().front())),
	  bones(skeleton_of(kind, params.color)) {
	// A parent must come before its children in the list, as its joint is looked up while the
	// child is made.
	for (const Skeleton::Bone& bone: bones.bones) {
		Object& above = bone.parent < 0 ? avatar : *avatar.joints[size_t(bone.parent)];
		avatar.joints.push_back(&above.add(std::string(bone.name)));
		limbs[size_t(bone.limb)] = avatar.joints.back();
		avatar.bones.push_back({bone.parent, bone.pivot});
	}
	avatar.bends = bones.bends;
	for (const Skeleton::Marker& marker: bones.markers)
		avatar.joints[size_t(marker.bone)]->add(std::string(marker.name)).position =
			marker.at - bones.bones[size_t(marker.bone)].pivot;
	// Last, since it ends in rest(), which goes through the joints made above.
	set_look(params);
}

void Creature::prepare(std::string_view id, const ModelParams& look) {
	// Builds the near mesh ahead, under the same key that set_look() asks for later.
	model_of(kind_of(id), look)->data(Detail::near);
}

void Creature::set_look(const ModelParams& params) {
	baby = params.baby;
	const float size = float(params.scale) * (baby ? 0.56f : 1);
	height = kind.height * size;
	radius = kind.radius * size;
	hover = kind.hover * size;
	// Some kinds are drawn bigger than their recipe, while height, radius and hover keep to the
	// plain size.
	const float drawn = size * (kind.id == "big_slime" ? 3.2f : kind.id == "wisp" ? 1.3f : 1);
	avatar.model = model_of(kind, params);
	avatar.model->data(Detail::near);  // now, and not when it comes into view
	avatar.scale = vec3(drawn);
	// After scale, height and hover, because the shadow is reckoned from them.
	raise(raised);
	rest();
}

vec3 Creature::pivot(Limb limb) const {
	for (const Skeleton::Bone& bone: bones.bones)
		if (bone.limb == limb) return bone.pivot;
	return vec3(0);
}

void Creature::rest() {
	for (size_t i = 0; i < bones.bones.size(); ++i) {
		const Skeleton::Bone& bone = bones.bones[i];
		Object& joint = *avatar.joints[i];
		// The offset from the parent: the skeleton's jaw at (0, 1.07, 0) below a head at (0, 1.02,
		// -0.01) gives (0, 0.05, 0.01).
		joint.position = bone.pivot - (bone.parent < 0 ? vec3(0) : bones.bones[size_t(bone.parent)].pivot);
		joint.rotation = vec3(0);
		// In a baby, parts of grown-ups shrink to nothing, and those marked as grown come to 0.56
		// * 1.34 = 0.75 of their full size, which makes them big for the body.
		joint.scale = vec3(!baby ? 1 : bone.limb == Limb::grown_up ? 0 : bone.grown ? 1.34f : 1);
	}
}

Shape& Creature::hang(ModelRef model, Limb limb, vec3 at) {
	Object* joint = limbs[size_t(limb)];
	Shape& shape = (joint ? *joint : avatar).add<Shape>("hung", std::move(model), KitMaterial::shared(), false);
	// The place is told in the body's frame. For a kind without that limb pivot() gives 0 and the
	// shape hangs on the figure itself, so the same place still holds.
	shape.position = at - pivot(limb);
	hung.push_back(&shape);
	return shape;
}

// The sun throws what is high farther away.
void Creature::raise(float tiles) {
	raised = tiles;
	avatar.position.y = tiles;
	// The stretch of height that throws the shadow. At height 1 without hover it goes from 0.25 to
	// 0.92, so below its middle is 0.585 and its half 0.335.
	const float low = hover > 0 ? hover : 0.25f * height, high = 0.92f * height;
	// The shade is a sibling of the avatar and not its child, so it gets the scale by hand.
	shade.scale = {bones.shade.x * avatar.scale.x, 1, bones.shade.y * avatar.scale.z};
	shade.own = vec4(raised + (low + high) / 2, (high - low) / 2, hover > 0 ? 0.18f : 0.3f, 0);
}

void Creature::float_on_water(bool floats) { shade.material = FootShade::material(floats); }

void Creature::set_flash(float amount) {
	avatar.own.a = amount;
	// Hung shapes have a value of their own, so each is set as well. An entry whose shape is gone
	// is passed over.
	for (const Ref<Shape>& shape: hung)
		if (shape) shape->own.a = amount;
}
