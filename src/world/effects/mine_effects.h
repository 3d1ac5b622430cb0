#pragma once
// What is seen of fights and dangers in the mines: warnings on the floor, shots, clouds, patches, traps, and what makes a
// boss or an elite monster.
//
//   Mark& mark = floor.add<Mark>(2.f);                       // a blow all around, two tiles far
//   mark.position = monster.position;                        // on the ground
//   mark.fill(elapsed / warning);                            // in each frame; the blow lands when it is full
//   Shape& shot = floor.add<Shape>("shot", MineEffects::shot(Missile::bone), KitMaterial::shared(), false);
//   boss.hang(MineEffects::crown(), Limb::head, {0, 0.8f, 0.05f});
#include "data/mines.h"
#include "engine/drawing/shapes.h"
#include "models/kit_material.h"

#include <algorithm>

// Where an attack will land. All marks of one colour are one drawing call. It lies 0.05 over its place.
class Mark : public Shape {
public:
	static constexpr Colour DANGER{1, 0.36f, 0.22f, 0.85f}, POISON{0.55f, 0.95f, 0.35f, 0.8f},
		FROST{0.6f, 0.85f, 1, 0.8f};

	// A circle; or a sector, which opens by this angle to both sides of its direction (x and z, of the ground).
	explicit Mark(float radius, Colour = DANGER, float half_angle = PI, vec2 direction = {0, 1});
	// A strip along the ground from one point to another, both in the parent's frame. It fills in that direction.
	Mark(vec2 from, vec2 to, float width, Colour = DANGER);

	void fill(float progress) { own.x = std::clamp(progress, 0.f, 1.f); }
	void point(vec2 direction);                 // turns it
	void lay(vec2 from, vec2 to, float width);  // a strip that follows its aim
};

// Models are shared and drawn with KitMaterial::shared(); none but the falling rock casts a shadow.
namespace MineEffects {
ModelRef shot(Missile);  // flies toward +z; bones, rocks and runes tumble
ModelRef falling_rock();
Copies& add_cloud(Object& to, float radius, Colour = {0.62f, 0.95f, 0.38f, 0.2f});  // scale and spin the whole

// Of radius 1: scaled by (radius, 1, radius).
ModelRef lava_patch(), ice_patch();
ModelRef aura(Colour);   // around an elite monster, on the ground: add it to the Creature itself
ModelRef fire_column();  // 2.6 high, half a tile wide at its foot
ModelRef shadow_pool();  // over whoever lurks below

ModelRef crown();
ModelRef knight_helm(), knight_sword();  // as the skeleton wears them: hung at {0, 0, 0} on head and right arm

ModelRef trap_plate(), trap_spikes();  // the spikes stand on the plate; 0.45 lower they are hidden
ModelRef spore_vent(), lava_vent();
}
