#include "stages/people.h"

#include "data/db.h"
#include "world/people/hand_tools.h"

static constexpr const char* HAIRS[] = {"2b2320", "6c5141", "a0703c", "d8a860", "b8443a", "5a4a8a"};
static constexpr const char* SKINS[] = {"f3d2b3", "e9b991", "d49a6a", "b87a4e", "8a5a3a", "5e3d28"};
static constexpr const char* SHIRTS[] = {"dc9a65", "e8b04b", "c8553d", "d890a8", "4f7fb3", "5f9e3f"};
static constexpr const char* PANTS[] = {"34576d", "5a4a3a", "3f5f3f", "7a3f3f", "c8b89a", "2e2e34"};

static Look look_of(size_t number) {
	Look look;
	look.skin = SKINS[number % 6];
	look.hair = HAIRS[(number * 5 + 1) % 6];
	look.shirt = SHIRTS[(number + 4) % 6];
	look.pants = PANTS[number % 6];
	return look;
}

std::vector<Look> Sample::hair_styles() {
	std::vector<Look> looks;
	for (size_t i = 0; i < std::size(Names<HairStyle>::all); ++i) {
		looks.push_back(look_of(i));
		looks.back().hat = Hat::none;
		looks.back().hair_style = HairStyle(i);
	}
	return looks;
}

std::vector<Look> Sample::hats() {
	std::vector<Look> looks;
	constexpr HairStyle styles[] = {HairStyle::short_cut, HairStyle::long_hair, HairStyle::twintail, HairStyle::bob};
	for (size_t i = 0; i < 10; ++i) {
		looks.push_back(look_of(i + 2));
		looks.back().hat = Hat(i);
		looks.back().hair_style = styles[i % 4];
	}
	size_t sold = 0;  // these come from the bag
	for (const Hat hat:
		{Hat::straw, Hat::witch, Hat::beanie, Hat::cowboy, Hat::cowboy, Hat::crown, Hat::crown, Hat::crown}) {
		constexpr HairStyle under[] = {HairStyle::bun, HairStyle::messy, HairStyle::braid, HairStyle::short_cut,
			HairStyle::long_hair, HairStyle::bun, HairStyle::curly, HairStyle::bald};
		looks.push_back(look_of(sold + 4));
		looks.back().hat = hat;
		looks.back().own_hat = Hat::cap;
		looks.back().hair_style = under[sold++];
	}
	return looks;
}

std::vector<Look> Sample::clothes() {
	std::vector<Look> looks;
	for (size_t i = 0; i < 10; ++i) {
		Look look = look_of(i + 1);
		look.hat = Hat::none;
		look.dress = i == 1 || i == 3 || i == 8;
		look.glasses = i == 2 || i == 3;
		if (i == 3 || i == 4) look.apron = i == 3 ? "e8dcc0" : "3f6b4a";
		look.beard = Beard(i == 5 ? 1 : i == 6 ? 2 : i == 7 ? 3 : 0);
		look.build = i == 5 ? 1.35 : i == 8 ? 0.88 : 1;
		look.height = i == 8 ? 0.62 : i == 5 ? 1.1 : 1;
		look.hair_style = look.dress ? HairStyle::braid : HairStyle::short_cut;
		looks.push_back(look);
	}
	return looks;
}

// As they live in the village.
std::vector<Look> Sample::villagers() {
	using enum HairStyle;
	constexpr Beard full = Beard::full, stubble = Beard::stubble, mustache = Beard::mustache, no = Beard::none;
	return {
		{"e8c3a0", "dcd6cc", bald, "7a4e3a", "5a5048", false, Hat::none, true, mustache, "", 0.95, 1.2},
		{"f2cdb0", "3a2a22", twintail, "f2c94c", "6aa0c8", true, Hat::bucket, false, no, "", 0.62, 0.9},
		{"e6b893", "2e2a26", short_cut, "e8e2d0", "4a4a52", false, Hat::none, false, no, "3f6b4a", 0.98, 1.1},
		{"f1c9a5", "6b3f2a", bob, "e3927f", "4a5a7a", false, Hat::beret, false, no, "", 0.97, 0.95},
		{"c98e66", "1e1a18", short_cut, "8a8f96", "3a3430", false, Hat::none, false, full, "5a3a28", 1.1, 1.3},
		{"e0a47c", "a0522d", ponytail, "d9622b", "3e5f7a", false, Hat::bandana, false, no, "", 1.02, 1.1},
		{"eac0a0", "2a2622", messy, "6f8f4e", "2f3136", false, Hat::none, true, no, "", 1.0, 0.88},
		{"c28a62", "e8e4dc", short_cut, "2f4a6e", "4a4038", false, Hat::sailor, false, full, "", 1.0, 1.15},
		{"e8b48c", "3a3028", short_cut, "f3eee2", "4a3f3a", false, Hat::chef, false, no, "c65b4a", 1.0, 1.35},
		{"f3d6c2", "8fc4e0", spiky, "2a2a32", "3a2f45", false, Hat::none, false, no, "", 0.96, 0.95},
		{"d9a078", "6a5a4e", bun, "b5533c", "5a6a4a", false, Hat::straw, false, no, "e8dcc0", 0.98, 1.15},
		{"f5d5bb", "4a3526", braid, "a8c8a0", "7a6a5a", true, Hat::none, false, no, "", 0.93, 0.92},
		{"efc8a8", "2b2320", short_cut, "f4f6f4", "5a6a7a", false, Hat::none, false, no, "", 1.05, 0.95},
		{"f0cfb2", "1f1e2e", long_hair, "4a5a8a", "2e3040", false, Hat::none, true, no, "", 1.0, 0.92},
		{"d6a07a", "3b2a20", short_cut, "3f8fd0", "2f3a4a", false, Hat::cap, false, no, "", 1.08, 1.15},
		{"dcae8a", "5a4030", long_hair, "c9a46a", "5a4a3a", false, Hat::none, false, stubble, "", 1.04, 0.95},
		{"ecd9d0", "b9a8d8", long_hair, "4b3a6e", "3a2f4a", true, Hat::witch, false, no, "", 1.03, 0.9},
		{"cf9a70", "8f8a84", short_cut, "6a5a3a", "3a3a36", false, Hat::none, false, stubble, "", 1.08, 1.2},
	};
}

Object& Sample::person(Object& parent, vec3 position, float yaw) {
	static const std::vector<Look> looks = villagers();
	static size_t next = 0;
	return *add_person(parent, looks[next++ % looks.size()], position, yaw).parent();
}

HumanMotion& Sample::add_person(Object& parent, const Look& look, vec3 position, float yaw, std::string_view held) {
	CharacterRig& rig = parent.add<CharacterRig>(look);
	rig.position = position;
	rig.rotation.y = yaw;
	HumanMotion& motion = rig.add<HumanMotion>(rig);
	const Category category = DB::category(held);
	motion.set_tool(HandTools::pose_for(held, category));
	if (category == Category::tool || category == Category::weapon)
		rig.tool_socket().add<Shape>(
			"held", HandTools::mesh(category == Category::tool ? held : ""), rig.avatar.material, false);
	return motion;
}
