/*
 * Makes what is seen of fights in the mines. A Mark is a flat square whose material draws the
 * warning; its size, opening and progress travel in the four numbers of its own. The other shapes
 * are built by small functions handed to ModelCache under a key, so whatever changes a shape must
 * also be in its key, as with shots and auras. A cloud is different: many copies of one ball,
 * added straight to a parent.
 */
#include "world/effects/mine_effects.h"

#include "engine/drawing/mesh_kit.h"
#include "models/cues.h"
#include "models/model_cache.h"

#include <fmt/format.h>

#include <cmath>

// ---- warnings

constexpr float MARGIN = 0.1f;  // for the dark line around it, see shaders/telegraph.glsl

static ModelRef square() {
	// It reaches from -1 to 1, so a Mark's scale is its half extent. Marks leave the scale in
	// height at 1, which keeps the lift of 0.05 the same for each size.
	return ModelCache::get("mines:mark", [](MeshKit& kit) {
		kit.quad({-1, 0.05f, 1}, {1, 0.05f, 1}, {1, 0.05f, -1}, {-1, 0.05f, -1}, {});
	});
}

// Gives equal colours the same material. Colours are compared exactly and nothing is ever taken
// off the list, so use a few fixed colours; one that changes from frame to frame would add a
// material each time.
static MaterialRef paint(Colour colour) {
	static std::vector<std::pair<Colour, MaterialRef>> known;
	for (const auto& [of, material]: known)
		if (of == colour) return material;
	auto made = std::make_shared<Material>("telegraph", Blend::over);
	made->set("color", colour);
	return known.emplace_back(colour, made).second;
}

Mark::Mark(float radius, Colour colour, float half_angle, vec2 direction)
	: Shape("Mark", square(), paint(colour), false) {
	scale = {radius + MARGIN, 1, radius + MARGIN};
	// In order: progress, half the opening angle, half width, half length. These leave out the
	// margin that the scale has: a radius of 2 is scaled by 2.1 but stands here as 2.
	own = {0, half_angle, radius, radius};
	point(direction);
}

Mark::Mark(vec2 from, vec2 to, float width, Colour colour) : Shape("Mark", square(), paint(colour), false) {
	lay(from, to, width);
}

// Both signs are turned because the square's -z side is its front. A direction of (1, 0) gives a
// yaw of minus a quarter turn, which brings -z round to +x.
void Mark::point(vec2 direction) { rotation.y = std::atan2(-direction.x, -direction.y); }

void Mark::lay(vec2 from, vec2 to, float width) {
	// From (0, 0) to (0, 4) with width 1, the middle is (0, 2) and the halves are 0.5 and 2. The
	// length never goes below 0.1, so a strip without length still has an area.
	const vec2 middle = (from + to) * 0.5f, half(width / 2, std::max(0.1f, glm::distance(from, to)) / 2);
	position = {middle.x, position.y, middle.y};
	scale = {half.x + MARGIN, 1, half.y + MARGIN};
	// Progress is kept, so a strip can follow its aim while it fills. The 0 stands where a circle
	// or sector has its half angle.
	own = {own.x, 0, half.x, half.y};
	// Two equal points give no direction; the strip then keeps the one it had.
	if (from != to) point(to - from);
}

// ---- pieces

static float turn(int i, int of) { return 2 * PI * float(i) / float(of); }

static void draw_shot(MeshKit& kit, Missile missile) {
	// Cones grow along +y. These lay them along the flight, which is +z: the ice points forward,
	// the flame's tail trails back.
	const mat3 ahead = pitched(PI / 2), behind = pitched(-PI / 2);
	// The kind holds for all that is added after it, so the shots that should not glow set their
	// own first.
	kit.kind = KIND_GLOW;
	switch (missile) {
	case Missile::bone:
		kit.kind = KIND_PLAIN;
		kit.rod({-0.22f, 0, 0}, {0.22f, 0, 0}, 0.04f, 0.04f, "ece2cb", 6);
		for (const float s: {-0.24f, 0.24f})
			for (const float y: {0.03f, -0.03f}) kit.sphere({s, y, 0}, 0.06f, "f4ecd8", 7, 4);
		break;
	case Missile::rune:
		kit.sphere({}, vec3(0.11f, 0.2f, 0.11f), "8ef0ff", 4, 2);
		kit.torus({}, 0.2f, 0.025f, "d8fbff", 12, 4);
		break;
	case Missile::fire:
		kit.sphere({}, 0.2f, "ff7a2a", 10, 6);
		kit.sphere({0, 0.02f, 0.04f}, 0.12f, "ffe08a", 8, 5);
		kit.cone({0, 0, -0.12f}, 0.15f, 0.32f, "ff5a1a", 8, behind);
		break;
	case Missile::wisp:
		kit.sphere({}, 0.17f, "c8d8ff", 10, 6);
		kit.sphere({}, 0.09f, "ffffff", 8, 5);
		break;
	case Missile::spore:
		kit.sphere({}, vec3(0.18f), "9be85a", 9, 6, mat3(1), 0.12f);
		for (int i = 0; i < 5; ++i) {
			const float a = turn(i, 5);
			kit.sphere({0.14f * std::cos(a), 0.06f * std::sin(2 * a), 0.14f * std::sin(a)}, 0.06f, "d8ff8a", 6, 4);
		}
		break;
	case Missile::ice:
		kit.kind = KIND_GLASS;
		kit.cone({0, 0, -0.18f}, 0.09f, 0.42f, "d8f4ff", 6, ahead);
		kit.cone({0.04f, 0.02f, -0.1f}, 0.05f, 0.22f, "a9dcf5", 5, ahead);
		break;
	case Missile::rock:
		kit.kind = KIND_STONE;
		kit.blob({}, {0.22f, 0.18f, 0.2f}, "8a7a68", 0.18f, 8, 5);
		break;
	case Missile::slime:
		kit.kind = KIND_GLASS;
		kit.sphere({}, {0.2f, 0.17f, 0.2f}, "b46ae6", 10, 6);
		kit.sphere({-0.06f, 0.07f, 0.1f}, 0.04f, "f0dcff", 6, 4);
		break;
	}
}

ModelRef MineEffects::shot(Missile missile) {
	return ModelCache::get(
		fmt::format("mines:shot:{}", to_text(missile)), [missile](MeshKit& kit) { draw_shot(kit, missile); });
}

ModelRef MineEffects::falling_rock() {
	return ModelCache::get("mines:rock", [](MeshKit& kit) {
		kit.kind = KIND_STONE;
		kit.blob({}, {0.42f, 0.36f, 0.4f}, "8b7c6d", 0.2f, 9, 6);
		kit.blob({0.18f, 0.2f, 0.1f}, {0.2f, 0.16f, 0.18f}, "9a8a78", 0.2f, 7, 4);
	});
}

Copies& MineEffects::add_cloud(Object& to, float radius, Colour tint) {
	static const MaterialRef material = [] {
		auto made = std::make_shared<Material>("sprite", Blend::over);
		made->both_sides = true;
		return made;
	}();
	const ModelRef ball = ModelCache::get("mines:puff", [](MeshKit& kit) { kit.sphere({}, 1, {}, 12, 6); });
	std::vector<Copies::Copy> puffs;
	for (int i = 0; i < 9; ++i) {
		// The first puff sits in the middle, the others alternate between 0.65 and 0.45 of the
		// radius. With their own size the outermost reach a little past it: puff 5 comes to 0.65 +
		// 1.15 * 0.42, about 1.13 radii.
		const float a = turn(i, 8) + 0.4f * float(i), far = radius * (i == 0 ? 0 : i % 2 ? 0.65f : 0.45f);
		const vec3 at(far * std::cos(a), 0.2f + 0.12f * float(i % 3), far * std::sin(a));
		vec4 colour = vec4(tint.r, tint.g, tint.b, tint.a) * (i % 3 ? vec4(1) : vec4(0.8f, 1, 0.7f, 1.3f));
		// Halved because three shells lie in one another and their opacities add up toward the
		// middle. A tint of 0.2 gives 0.1 a shell, and 0.13 in each third puff.
		colour.a /= 2;
		for (const float shell: {1.15f, 0.95f, 0.7f}) {  // thinner toward its rim
			const float size = shell * radius * (i == 0 ? 0.5f : 0.3f + 0.06f * float(i % 3));
			puffs.push_back({placed(at, mat3(vec3(size, 0, 0), vec3(0, 0.55f * size, 0), vec3(0, 0, size))), colour});
		}
	}
	Copies& cloud = to.add<Copies>("Cloud", ball, material, false);
	cloud.set(std::move(puffs));
	return cloud;
}

// Patches look like the lava and the ice of the floors.
ModelRef MineEffects::lava_patch() {
	return ModelCache::get("mines:lava", [](MeshKit& kit) {
		constexpr Colour lava("ff6a1a");
		constexpr float FLOWS = Cue::opacity(Cue::FLOWS);
		kit.kind = KIND_GLOW;
		kit.disc({0, 0.03f, 0}, 1, lava.darkened(0.3f).faded(FLOWS), 18);
		// Laid 0.005 above the larger disc; at the same height the two would flicker through each
		// other.
		kit.disc({0.1f, 0.035f, -0.05f}, 0.62f, lava.lightened(0.2f).faded(FLOWS), 14);
		kit.kind = KIND_STONE;
		for (int i = 0; i < 6; ++i) {
			const float a = turn(i, 6) + 0.3f;
			kit.blob({0.95f * std::cos(a), 0.03f, 0.95f * std::sin(a)}, {0.22f, 0.06f, 0.18f}, "3a2420", 0.2f, 6, 3);
		}
	});
}

ModelRef MineEffects::ice_patch() {
	return ModelCache::get("mines:ice", [](MeshKit& kit) {
		kit.kind = KIND_GLASS;
		kit.disc({0, 0.025f, 0}, 1, "d4ecf8", 18);
		kit.disc({-0.25f, 0.03f, -0.2f}, 0.35f, "f4fbff", 10);
	});
}

ModelRef MineEffects::aura(Colour colour) {
	// Colours are told apart to three decimals of red, green and blue: 0.5001 and 0.5004 both
	// become 0.500 and share a model. Opacity is not part of the key.
	const std::string key = fmt::format("mines:aura:{:.3f}:{:.3f}:{:.3f}", colour.r, colour.g, colour.b);
	return ModelCache::get(key, [colour](MeshKit& kit) {
		kit.kind = KIND_GLOW;
		kit.torus({0, 0.05f, 0}, 1, 0.07f, colour, 24, 4);
		for (int i = 0; i < 6; ++i)
			kit.cone({std::cos(turn(i, 6)), 0.05f, std::sin(turn(i, 6))}, 0.07f, 0.22f, colour.lightened(0.3f), 4);
	});
}

ModelRef MineEffects::fire_column() {
	return ModelCache::get("mines:fire", [](MeshKit& kit) {
		kit.kind = KIND_GLOW;
		kit.cone({}, 0.36f, 2.6f, "ffb040", 10);
		for (int i = 0; i < 7; ++i) {  // tongues around it
			// The remainder runs 0, 3, 2, 1, 0, 3, 2, so the heights are 0.8, 1.7, 1.4, 1.1 and so
			// on, and no two neighbours are equally high.
			const float a = turn(i, 7), high = 0.8f + 0.45f * float(i * 3 % 4) / 1.5f;
			// The yaw turns the tongue's own x outward first, so the same small roll leans each
			// one alike as seen from the middle.
			const mat3 lean = yawed(-a) * rolled(0.05f);
			kit.cone({0.36f * std::cos(a), 0, 0.36f * std::sin(a)}, 0.15f, high, i % 2 ? "ff5a1a" : "ff7a2a", 7, lean);
		}
	});
}

ModelRef MineEffects::shadow_pool() {
	return ModelCache::get("mines:pool", [](MeshKit& kit) {
		kit.disc({0, 0.03f, 0}, 0.7f, "120c1c", 16);
		kit.kind = KIND_GLOW;
		kit.torus({0, 0.035f, 0}, 0.6f, 0.03f, "8a5aff", 18, 4);
	});
}

ModelRef MineEffects::crown() {
	return ModelCache::get("mines:crown", [](MeshKit& kit) {
		constexpr Colour gold("e9bf45");
		kit.kind = KIND_METAL;
		kit.cylinder({}, 0.16f, 0.18f, 0.08f, gold, 14, false);
		for (int i = 0; i < 6; ++i)
			kit.cone({0.16f * std::cos(turn(i, 6)), 0.07f, 0.16f * std::sin(turn(i, 6))}, 0.045f, 0.12f, gold, 5);
		kit.kind = KIND_GLASS;
		kit.sphere({0, 0.05f, 0.17f}, 0.035f, "e2505a", 7, 4);
		kit.sphere({0.15f, 0.05f, 0.08f}, 0.025f, "5ad0e2", 6, 4);
		kit.sphere({-0.15f, 0.05f, 0.08f}, 0.025f, "5ae27a", 6, 4);
	});
}

ModelRef MineEffects::knight_helm() {
	return ModelCache::get("mines:helm", [](MeshKit& kit) {
		kit.kind = KIND_METAL;
		// The height of the head is already in these numbers, since the helm is hung without an
		// offset; move all its parts together.
		kit.sphere({0, 1.22f, 0}, {0.21f, 0.2f, 0.2f}, "8a96a4", 12, 8);
		kit.box({0, 1.16f, 0.18f}, {0.3f, 0.04f, 0.05f}, "2a2a32");
		kit.box({0, 1.32f, 0.02f}, {0.04f, 0.16f, 0.36f}, "c8a040");
		kit.kind = KIND_CLOTH;
		for (int i = 0; i < 4; ++i) {
			// Runs from 0 to 1 over the four tufts, which takes the plume from 0.02 to 0.24 behind
			// the middle and makes it lighter on the way.
			const float f = float(i) / 3;
			kit.sphere({0, 1.44f + 0.06f * std::sin(2 * f), -0.02f - 0.22f * f}, {0.05f, 0.07f, 0.08f},
				Colour("b8302e").lightened(0.1f * f), 7, 5);
		}
	});
}

ModelRef MineEffects::knight_sword() {
	return ModelCache::get("mines:sword", [](MeshKit& kit) {
		kit.kind = KIND_METAL;
		kit.box({0.24f, 0.55f, 0.28f}, {0.05f, 0.03f, 0.62f}, "dfe6ee", pitched(-0.25f));
		kit.box({0.24f, 0.53f, 0}, {0.2f, 0.05f, 0.05f}, "c8a040");
		kit.rod({0.24f, 0.52f, -0.02f}, {0.24f, 0.5f, -0.16f}, 0.025f, 0.025f, "5a3a2a", 5);
	});
}

// Numbers nine places row by row, 0.28 apart around the middle: 5 is the last of the second row,
// at (0.28, 0, 0). Plate and spikes both use it, so each spike comes out of its hole.
static vec3 hole(int i) { return {-0.28f + 0.28f * float(i % 3), 0, -0.28f + 0.28f * float(i / 3)}; }

ModelRef MineEffects::trap_plate() {
	return ModelCache::get("mines:plate", [](MeshKit& kit) {
		kit.kind = KIND_STONE;
		kit.box({0, 0.02f, 0}, {0.9f, 0.04f, 0.9f}, "5c574e");
		kit.kind = KIND_PLAIN;
		for (int i = 0; i < 9; ++i) kit.disc(hole(i) + vec3(0, 0.045f, 0), 0.06f, "1e1c1a", 6);
	});
}

ModelRef MineEffects::trap_spikes() {
	return ModelCache::get("mines:spikes", [](MeshKit& kit) {
		kit.kind = KIND_METAL;
		// The tips stand at 0.42, so lowering the model by 0.45 brings them to -0.03, under the
		// plate.
		for (int i = 0; i < 9; ++i) kit.cone(hole(i), 0.06f, 0.42f, "c8ccd4", 5);
	});
}

ModelRef MineEffects::spore_vent() {
	return ModelCache::get("mines:spore vent", [](MeshKit& kit) {
		kit.sphere({0, 0.22f, 0}, {0.36f, 0.28f, 0.36f}, "8a6ab0", 12, 7);
		kit.kind = KIND_GLOW;
		for (int i = 0; i < 9; ++i) {
			// Steps of 2.4 radians, close to the golden angle, scatter the nine spots around the
			// cap without lining them up.
			const float a = 2.4f * float(i);
			kit.sphere({0.3f * std::cos(a), 0.2f + 0.1f * float(i % 3), 0.3f * std::sin(a)}, 0.05f, "c8ff7a", 6, 4);
		}
		kit.sphere({0, 0.5f, 0}, {0.08f, 0.05f, 0.08f}, "e8ff9a", 7, 4);
	});
}

ModelRef MineEffects::lava_vent() {
	return ModelCache::get("mines:lava vent", [](MeshKit& kit) {
		kit.kind = KIND_STONE;
		for (int i = 0; i < 7; ++i) {
			const float a = turn(i, 7);
			kit.blob({0.38f * std::cos(a), 0.06f, 0.38f * std::sin(a)}, {0.18f, 0.12f, 0.16f}, "3a2622", 0.2f, 6, 4);
		}
		kit.kind = KIND_GLOW;
		kit.disc({0, 0.04f, 0}, 0.3f, "ff7a2a", 12);
		kit.disc({0, 0.05f, 0}, 0.16f, "ffd060", 10);
	});
}
