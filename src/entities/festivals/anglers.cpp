#include "entities/festivals/anglers.h"

#include "engine/drawing/mesh_kit.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/land/terrain.h"
#include "world/people/hand_tools.h"

constexpr float REACH = 1.15f, FAR = 1.8f;  // from the stool to the hole, in tiles; far: or his back would hide it
constexpr float FLOATS = Terrain::WATER;    // height of the bobber
constexpr float PULLS = 0.9f;               // seconds that a fish pulls before it comes up
constexpr float FIRST = 3, SELDOM = 22;     // seconds between two bites
constexpr std::string_view FISH[] = {"perch", "pike", "lingcod"};

// As high as people's knees bend when they sit.
static void draw_stool(MeshKit& kit) {
	constexpr float SEAT = 0.29f;
	kit.kind = KIND_WOOD;
	for (const float side: {-1.f, 1.f})
		for (const float end: {-1.f, 1.f})
			kit.rod({0.17f * side, 0, 0.15f * end}, {-0.15f * side, SEAT - 0.03f, 0.15f * end}, 0.018f, 0.018f,
				"8a6240", 5);
	kit.kind = KIND_CLOTH;
	kit.box({0, SEAT - 0.02f, 0}, {0.4f, 0.03f, 0.36f}, "c9503f");
}

HumanMotion* motion_of(const CharacterRig& villager) {
	for (const auto& part: villager.children())
		if (auto* const motion = dynamic_cast<HumanMotion*>(part.get())) return motion;
	return nullptr;
}

void IceAnglers::seat(CharacterRig& who, Tile water) {
	const vec3 place(who.position.x, 0, who.position.z), ahead(float(water.col) + 0.5f, 0, float(water.row) + 0.5f);
	game.entities->add<Shape>("stool", ModelCache::get("feast:stool", draw_stool), KitMaterial::shared()).position =
		place;
	if (HumanMotion* const motion = motion_of(who)) motion->set_tool(Grip::rod);
	who.tool_socket().add<Shape>("held", HandTools::mesh("rod_bamboo"), KitMaterial::shared(), false);
	const vec3 way = glm::normalize(ahead - place);
	Angler one{who, place + (way.z < 0 ? FAR : REACH) * way + vec3(0, Terrain::WATER, 0),
		std::make_unique<FishingLine>(*game.entities), float(chance.real(FIRST, SELDOM))};
	one.line->cut_hole(one.hole);
	all.push_back(std::move(one));
}

void IceAnglers::frame(float seconds) {
	time += seconds;
	for (Angler& one: all) {
		if (!one.who) continue;
		one.until_bite -= seconds;
		const float phase = one.hole.x + one.hole.z;
		const bool pulls = one.until_bite < 0;
		const float dip = pulls ? -0.07f + 0.04f * std::sin(30 * time) : 0.015f * std::sin(2.2f * time + phase);
		one.line->show(*one.who, {one.hole.x, FLOATS + dip, one.hole.z}, pulls ? 0.03f : 0.12f, game.pixel());
		if (one.until_bite > -PULLS) continue;
		one.until_bite = float(chance.real(FIRST, SELDOM));
		game.fx.burst(Burst::water, one.hole, 8, 0.7f);
		game.fx.hop(
			FISH[size_t(chance.whole(0, int64_t(std::size(FISH)) - 1))], one.hole, one.who->position + vec3(0, 1, 0));
		game.fx.emote(*one.who, Emote::happy);
	}
}
