// People in rows, and what they do as strips of film.
#include "shot.h"

#include "stages/people.h"
#include "world/people/hand_tools.h"
#include "world/people/manners.h"

static Outfit outfit(const Wanted& wanted) {
	const std::string what = wanted.text("wear");
	return {.wool = what == "wool" || what == "muffs",
		.muffs = what == "muffs",
		.wreath = what == "wreath" || what == "finery",
		.finery = what == "finery"};
}

static constexpr const char* OPTIONS =
	"yaw=0 pitch=12 (degrees) tiles=2.6 (from top to bottom) y=0.9 columns=6 box=240 close=1 (as in a "
	"portrait) wear=wool|muffs|wreath|finery";

struct Stand {
	Look look;
	float yaw = 0;
	std::string_view held;
	std::optional<HumanAction> action;
	HumanLoop loop = HumanLoop::none;
	float speed = 0, seconds = 1;
};

// One picture of each, in boxes of the same size, as they are after so many seconds.
static Picture draw(const Wanted& wanted, const std::vector<Stand>& people, ivec2 box, int columns) {
	std::vector<Picture> pictures;
	for (const Stand& one: people) {
		View view;
		view.size = box;
		view.finest = wanted.number("close", 0) > 0 ? Detail::full : Detail::near;
		Sample::light(view, Sample::Hour::noon);
		view.scene.add<Shape>("ground", Sample::ground(8, 8), Sample::solid(), false).position = {-4, 0, -4};
		HumanMotion& motion = Sample::add_person(view.scene, one.look, {0, 0, 0}, one.yaw, one.held);
		dynamic_cast<CharacterRig&>(*motion.parent()).wear(outfit(wanted));
		motion.set_locomotion(one.speed);
		motion.set_loop(one.loop);
		for (int i = 0; i < 30; ++i) motion.advance(0.02f);
		if (one.action) motion.play_action(*one.action);
		if (one.loop != HumanLoop::none) motion.set_loop(one.loop);
		for (int i = 0; i < 40; ++i) motion.advance(one.seconds / 40);
		const float tiles = wanted.number("tiles", 2.6f), pitch = glm::radians(wanted.number("pitch", 12));
		view.camera.target = {0, wanted.number("y", 0.9f), 0};
		view.camera.position = view.camera.target + vec3(0, std::sin(pitch), std::cos(pitch)) * 20.f;
		view.camera.height = tiles;
		view.camera.fov = 30;
		view.draw();
		pictures.push_back(view.read());
	}
	return sheet(pictures, columns);
}

static Picture looks(const Wanted& wanted, const std::vector<Look>& all) {
	std::vector<Stand> people;
	for (const Look& look: all) people.push_back({look, glm::radians(wanted.number("yaw", 0))});
	const float size = wanted.number("box", 240);
	return draw(wanted, people, ivec2(int(size * 0.8f), int(size)), int(wanted.number("columns", 6)));
}

static const Shot hair("hair", OPTIONS, [](const Wanted& wanted) { return looks(wanted, Sample::hair_styles()); });
static const Shot hats("hats", OPTIONS, [](const Wanted& wanted) { return looks(wanted, Sample::hats()); });
static const Shot clothes("clothes", OPTIONS, [](const Wanted& wanted) { return looks(wanted, Sample::clothes()); });
static const Shot villagers(
	"villagers", OPTIONS, [](const Wanted& wanted) { return looks(wanted, Sample::villagers()); });

// From right before it: "up" is its middle.
static Picture head_of(const CharacterRig& rig, View& view, float up, float tiles, const Wanted& wanted) {
	const float pitch = glm::radians(wanted.number("pitch", 4));
	view.camera.target = rig.joint(Joint::head).to_world({0, up, 0});
	view.camera.position = view.camera.target + vec3(0, std::sin(pitch), std::cos(pitch)) * 20.f;
	view.camera.height = wanted.number("tiles", tiles);
	view.camera.fov = 30;
	view.draw();
	return view.read();
}

// Each Face, as one sees it in a portrait.
static const Shot faces(
	"faces", "villager=0..18 (0: the farmer) yaw=0 box=240 tiles=0.95 pitch=4 columns=7", [](const Wanted& wanted) {
		const std::vector<Look> all = Sample::villagers();
		const auto who = size_t(wanted.number("villager", 0));
		const int box = int(wanted.number("box", 240));
		std::vector<Picture> pictures;
		for (size_t i = 0; i < std::size(Names<Face>::all); ++i) {
			View view;
			view.size = ivec2(box);
			view.finest = Detail::full;
			Sample::light(view, Sample::Hour::noon);
			HumanMotion& motion = Sample::add_person(view.scene, who ? all[std::min(who, all.size()) - 1] : Look{},
				{0, 0, 0}, glm::radians(wanted.number("yaw", 0)), "");
			motion.advance(0.5f);
			auto& rig = dynamic_cast<CharacterRig&>(*motion.parent());
			rig.show(Face(i));
			rig.joint(Joint::eyes).scale.y = 1;
			pictures.push_back(head_of(rig, view, 0.15f, 0.95f, wanted));
		}
		return sheet(pictures, int(wanted.number("columns", 7)));
	});

// Whether one knows them by their heads alone: without hair, hat, glasses and beard.
static const Shot heads("heads",
	"bare=0 wear=wool|muffs|wreath|finery yaw=0 pitch=4 tiles=1.1 box=240 columns=6 close=1", [](const Wanted& wanted) {
		std::vector<Picture> pictures;
		for (Look look: Sample::villagers()) {
			if (wanted.number("bare", 0) > 0) {
				look.hair_style = HairStyle::bald;
				look.hat = Hat::none;
				look.glasses = false;
				look.beard = Beard::none;
			}
			View view;
			view.size = ivec2(int(wanted.number("box", 240)));
			view.finest = wanted.number("close", 1) > 0 ? Detail::full : Detail::near;
			Sample::light(view, Sample::Hour::noon);
			HumanMotion& motion =
				Sample::add_person(view.scene, look, {0, 0, 0}, glm::radians(wanted.number("yaw", 0)), "");
			auto& rig = dynamic_cast<CharacterRig&>(*motion.parent());
			rig.wear(outfit(wanted));
			motion.advance(0.5f);
			rig.show(Face::calm);
			rig.joint(Joint::eyes).scale.y = 1;
			pictures.push_back(head_of(rig, view, 0.18f, 1.1f, wanted));
		}
		return sheet(pictures, int(wanted.number("columns", 6)));
	});

static std::string_view tool_for(std::string_view doing) {
	if (doing == "hoe" || doing == "axe" || doing == "scythe") return doing;
	if (doing == "water") return "watering_can";
	if (doing == "pick") return "pickaxe";
	if (doing == "sword") return "rusty_sword";
	if (doing == "cast" || doing == "fish" || doing == "reel" || doing == "wait_bite") return "rod_bamboo";
	return "";
}

// One row for each level.
static const Shot hand_tools("hand_tools", "yaw=-60 pitch=30 tiles=1.2", [](const Wanted& wanted) {
	constexpr std::string_view tools[] = {
		"hoe", "axe", "pickaxe", "scythe", "watering_can", "rod_bamboo", "milk_pail", "shears", ""};
	std::vector<Picture> pictures;
	for (int level = 0; level < 5; ++level)
		for (const std::string_view tool: tools) {
			View view;
			view.size = {160, 160};
			view.finest = Detail::full;
			Sample::light(view, Sample::Hour::noon);
			Shape& shape = view.scene.add<Shape>("tool", HandTools::mesh(tool, level), Sample::solid());
			shape.rotation.y = glm::radians(wanted.number("yaw", -60));
			const vec3 middle = shape.to_world(shape.model->bounds().centre());
			const float pitch = glm::radians(wanted.number("pitch", 30));
			view.camera = {
				middle + vec3(0, std::sin(pitch), std::cos(pitch)) * 10.f, middle, 30, wanted.number("tiles", 1.2f)};
			view.draw();
			pictures.push_back(view.read());
		}
	return sheet(pictures, int(std::size(tools)));
});

// From the front, from the right and from behind; pitch=44 is how the game looks at them.
static const Shot motion("motion",
	"do=hoe|...|dance|...|walk|run held=hoe frames=12 from=0 to=1 (seconds) tiles=2.6 box=200 villager=1..18",
	[](const Wanted& wanted) {
		const std::string doing = wanted.text("do", "hoe");
		const std::string held = wanted.text("held", std::string(tool_for(doing)));
		const std::optional<HumanAction> action = from_text<HumanAction>(doing);
		const HumanLoop loop = from_text<HumanLoop>(doing).value_or(HumanLoop::none);
		const float speed = doing == "walk" ? 0.5f : doing == "run" ? 1.f : 0;
		const int frames = int(wanted.number("frames", 12)), box = int(wanted.number("box", 200));
		const float from = wanted.number("from", 0);
		const float to = wanted.number("to", action      ? HumanPoses::duration(*action) - 0.01f
											 : speed > 0 ? 0.5f / speed
														 : 2);
		const size_t villager = size_t(wanted.number("villager", 0));
		const Look look = villager > 0 ? Sample::villagers().at(villager - 1) : Look();
		std::vector<Stand> people;
		for (const float yaw: {0.f, -PI / 2, PI})
			for (int i = 0; i < frames; ++i) {
				const float seconds = from + (to - from) * float(i) / float(std::max(frames - 1, 1));
				people.push_back({look, yaw, held, action, loop, speed, seconds});
			}
		return draw(wanted, people, {int(0.8f * float(box)), box}, frames);
	});

// What people do while they stand about: from the front, from the right and from behind.
static const Shot manners("manners",
	"only=\"sip wave ...\" villager=1..18 carry=cup|basket|... wear=wool|muffs|wreath|finery tiles=2.6 box=240 "
	"pitch=44",
	[](const Wanted& wanted) {
		const Look look = Sample::villagers().at(size_t(wanted.number("villager", 7)) - 1);
		const float pitch = glm::radians(wanted.number("pitch", 44));
		const std::string only = " " + wanted.text("only") + " ";
		std::vector<Picture> pictures;
		for (const float yaw: {0.f, -PI / 2, PI})
			for (size_t i = 0; i < std::size(Names<Manner>::all); ++i) {
				if (only.size() > 2 && only.find(fmt::format(" {} ", Names<Manner>::all[i])) == only.npos) continue;
				View view;
				view.size = ivec2(int(wanted.number("box", 240)));
				Sample::light(view, Sample::Hour::noon);
				view.scene.add<Shape>("ground", Sample::ground(8, 8), Sample::solid(), false).position = {-4, 0, -4};
				HumanMotion& motion = Sample::add_person(view.scene, look, {0, 0, 0}, yaw);
				auto& rig = dynamic_cast<CharacterRig&>(*motion.parent());
				rig.wear(outfit(wanted));
				motion.set_tool(Grip::empty);
				Manners& own = rig.add<Manners>(rig);
				own.carry(from_text<Carried>(wanted.text("carry")).value_or(Carried::nothing));
				const vec3 face = rig.position + yawed(yaw) * vec3(0.6f, 1.3f, 2);
				for (int frame = 0; frame < 90; ++frame) {
					motion.advance(0.02f);
					own.advance(0.02f, {.looks_at = face, .does = Manner(i)});
				}
				view.camera.target = {0, 0.85f, 0};
				view.camera.position = view.camera.target + vec3(0, std::sin(pitch), std::cos(pitch)) * 20.f;
				view.camera.height = wanted.number("tiles", 2.6f);
				view.camera.fov = 30;
				view.draw();
				pictures.push_back(view.read());
			}
		return sheet(pictures, int(pictures.size()) / 3);
	});
