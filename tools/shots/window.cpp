// The twelve pictures that show the game to somebody who has never seen it: three a season. Each is a moment of the real
// game, seen by its own camera, with the interface away.
#include "film.h"
#include "guest.h"

#include "angler.h"
#include "api/animals.h"
#include "data/buildings.h"
#include "digger.h"
#include "entities/animals/animals.h"
#include "entities/mines/mines.h"
#include "entities/scenes/scenes.h"
#include "maps/maps.h"
#include "rules/animals/herd.h"
#include "rules/farm/world_gen.h"
#include "scene/herds.h"
#include "world/creatures/creature.h"
#include "world/creatures/motion.h"

namespace {
// ---- a farm that has been lived on for years
void bed(MapState& farm, TileArea area, std::string_view crop, int64_t behind = 0) {
	for (int row = area.from.row; row <= area.to.row; ++row)
		for (int col = area.from.col; col <= area.to.col; ++col) {
			const int64_t days = 14 - (behind + (col + row) % 2) * (behind > 0);
			farm.objects.erase({col, row});
			farm.soil[{col, row}] = {.wet = true, .crop = Crop{.id = std::string(crop), .d = days, .need = 14}};
		}
}

void put(MapState& farm, std::string_view item, std::initializer_list<Tile> places) {
	for (const Tile tile: places) farm.objects.set(tile, Placed{.id = std::string(item)});
}

Look warm(Look look) {
	look.hat = Hat::beanie, look.shirt = "b8483a";
	return look;
}

// From the lane before the house: a path with two beds of each kind beside it, the coop at their left, the barn at their
// right, and a meadow below.
GameState lived_on(Season season) {
	GameState state = GameState::new_game({.name = "Mina", .farm = "Stonebrook", .pet_name = "Sausage"}, 7);
	Rng rng(5);
	state.house.level = 2, state.year = 3, state.season = season;
	for (const char* const flag: {"greenhouse", "hall_restored", "bridge_quarry"}) state.set_flag(flag);
	for (const Scene& scene: scenes()) state.set_flag("ev_" + scene.id);
	if (season == Season::winter) state.profile.look = warm(state.profile.look);
	WorldGen::populate_farm(state, rng);
	MapState& farm = state.map_state("farm");
	std::vector<Tile> wild;
	for (const auto& [tile, thing]: farm.objects)
		if (!std::get_if<Grass>(&thing) && !std::get_if<Tree>(&thing)) wild.push_back(tile);
	for (const Tile tile: wild) farm.objects.erase(tile);
	for (int row = 14; row < 27; ++row)
		for (int col = 10; col < 46; ++col) farm.objects.erase({col, row});

	constexpr const char* crops[4][8] = {
		{"strawberry", "cauliflower", "tulip", "parsnip", "kale", "blue_jazz", "potato", "rhubarb"},
		{"blueberry", "melon", "tomato", "sunflower", "hot_pepper", "poppy", "red_cabbage", "corn"},
		{"pumpkin", "corn", "cranberries", "eggplant", "sunflower", "bok_choy", "pumpkin", "yam"}, {}};
	if (season != Season::winter)
		for (int i = 0; i < 8; ++i) {
			const int left = i % 2 ? 28 : 21, top = 15 + i / 2 * 3;
			bed(farm, {{left, top}, {left + 4, top + 1}}, crops[size_t(season)][i], i == 5 ? 3 : 0);
		}
	for (int row = 14; row <= 26; ++row)
		for (const int col: {26, 27}) farm.floor[{col, row}] = "cobblestone_path";
	put(farm, "scarecrow", {{23, 17}});
	put(farm, "quality_sprinkler", {{30, 17}, {30, 23}});
	put(farm, "bee_house", {{19, 14}, {19, 15}});
	put(farm, "tub_o_flowers", {{25, 14}, {28, 14}});
	put(farm, "torch", {{25, 26}, {28, 26}});
	for (int col = 34; col <= 43; ++col) put(farm, "wood_fence", {{col, 26}});
	for (const Tile tile: {Tile{13, 22}, {16, 22}, {13, 25}, {16, 25}})
		farm.objects.set(tile, FruitTree{.k = tile.col == 13 ? "apple" : "cherry", .age = 200, .fruit = 3});

	Sample::build(state, "deluxe_coop", {12, 15});
	Sample::build(state, "deluxe_barn", {35, 15});
	for (FarmBuilding& home: state.buildings) {
		const auto& kinds = FARM_BUILDINGS[home.id].animals;
		for (size_t i = 0; i < 9; ++i) {
			Animal& one = Herd::move_in(home, kinds.begin()[i % kinds.size()], state, rng);
			one.age = i % 5 == 4 ? 1 : 60, one.friendship = 950, one.fed = true;
		}
		home.troughs.assign(size_t(FARM_BUILDINGS[home.id].capacity), true);
	}
	return state;
}

// ---- whoever takes the pictures
struct Moment {
	Season season;
	int64_t day, time;
	Weather weather = Weather::sun;
};

template <class Player = Farmer> struct Stage : Player {
	// As on a graphics chip, which this machine may not have.
	template <class... Words> explicit Stage(Words&&... words) : Player(std::forward<Words>(words)...) {
		MapView::blade_density = 2, this->game->view.samples = 4;
	}

	Villagers& people() { return this->game->template ask<Villagers>(); }
	void set(const Moment& now) {
		GameState& state = this->state();
		state.season = now.season, state.day = now.day, state.time = now.time, state.weather = now.weather;
		Hooks::before_day_start(*this->game, false);
	}
	void enter(const char* map, Tile at, Tile facing = {0, 1}) {
		this->game->start(this->game->warp_to(map, at, facing, true));
		this->play.frames(2), this->wait();
		this->game->player.position = middle(at), this->game->player.face(facing);
	}
	void stand(const std::string& who, Tile at, Tile facing, HumanLoop loop = HumanLoop::none) {
		people().freeze(who, true), people().place(who, this->map(), at, facing, loop);
	}
	void feel(const std::string& who, Emote what) {
		if (CharacterRig* const body = people().body(who)) this->game->fx.emote(*body, what);
	}
	void aim(Tile at, float tiles) {
		sight = this->game->look_at({.places = {at}, .tiles = tiles, .seconds = 0, .beyond = true});
	}
	// Lower than the game does, where a picture wants faces and depth. Angles in degrees: down to the ground, around.
	void look(vec3 at, float tiles, float down, float around = 0) {
		const vec3 back = yawed(glm::radians(around)) * pitched(glm::radians(-down)) * vec3(0, 0, 1);
		const float far = tiles / (2 * std::tan(glm::radians(15.f)));
		eye = Camera{.position = at + back * far, .target = at, .fov = 30, .near = 0.5f, .far = 160};
	}
	void dress(Look look) {
		this->state().profile.look = look;
		this->game->player.setup(look);
	}
	// Whoever would be cut by the edge of the picture steps out of it.
	void clear_edges(Object& among) {
		for (const auto& thing: among.children()) {
			auto* const body = dynamic_cast<CharacterRig*>(thing.get());
			if (!body) {
				clear_edges(*thing);
				continue;
			}
			const vec2 size = Window::size();
			const vec3 at = body->world_position() + vec3(0, 0.9f, 0);
			const auto middle = eye->screen_at(at, size), side = eye->screen_at(at + vec3(0.62f, 0, 0), size);
			if (!middle || !side) continue;
			const float half = std::abs(side->x - middle->x), off = std::abs(middle->x - size.x / 2) - size.x / 2;
			if (off > -half && off < half) body->position.x += middle->x > size.x / 2 ? 2.f : -2.f;
		}
	}
	Picture see(double after = 0.3) {  // without the interface
		this->play.seconds(after);
		const Hold still = this->game->holds.hold("picture");  // nothing is aimed at
		View& view = this->game->view;
		this->play.frames();
		if (eye) view.camera = *eye;
		finish();
		for (int i = 0; i < 4; ++i) view.size = Window::size(), view.draw();  // new models come a few at a time
		return view.read();
	}

	std::shared_ptr<Sight> sight;
	std::optional<Camera> eye;
	std::function<void()> finish = [] {};  // the last touch, when nothing moves any more
};

// People who stand where a picture needs them, between the tiles too. They do what they do until it is taken.
struct Role {
	const char* who;
	vec2 at;
	float yaw = 0;  // 0 looks at us, PI / 2 to the right
	HumanLoop loop = HumanLoop::none;
	std::optional<Manner> does = {};
	Carried has = Carried::nothing;
};
template <class Player> void arrange(Stage<Player>& one, std::vector<Role> roles) {
	for (const Role& each: roles) {
		const Tile side = std::abs(each.yaw) < 0.8f ? Tile{0, 1} : Tile{each.yaw > 0 ? 1 : -1, 0};
		one.stand(each.who, {int(each.at.x), int(each.at.y)}, side, each.loop);
		one.people().equip(each.who, each.has, each.does);
	}
	one.finish = [&one, roles = std::move(roles)] {
		for (const Role& each: roles)
			if (CharacterRig* const body = one.people().body(each.who))
				body->position = vec3(each.at.x, body->position.y, each.at.y), body->rotation.y = each.yaw;
	};
}
// The player too.
template <class Player> void place(Stage<Player>& one, vec2 at, float yaw, Face face = Face::laugh) {
	one.game->player.position = vec3(at.x, 0, at.y), one.game->player.rotation.y = yaw;
	one.game->player.motion().face = face;
}

void begin(Stage<>& one, GameState state, const Moment& now) {
	state.season = now.season, state.day = now.day, state.time = now.time, state.weather = now.weather;
	one.game->continue_game(std::move(state));
	one.wait(), one.play.seconds(9);  // until the morning's news are read
	one.state().time = now.time, one.game->light_sky(), one.people().catch_up();
}

// Inside they are put where the picture needs them.
void let_out(Stage<>& one, std::initializer_list<vec2> places) {
	const auto& herd = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>()).herd();
	auto place = places.begin();
	for (const auto& each: herd)
		if (place != places.end()) each->beast.place(*place++), each->beast.stand();
}

// Outside are as many as there are places: those of the coop, then those of the barn. Before the farm is entered.
void graze(GameState& state, std::initializer_list<vec2> coop, std::initializer_list<vec2> barn) {
	for (size_t i = 0; i < 2; ++i) {
		auto place = i == 0 ? coop.begin() : barn.begin();
		const auto end = i == 0 ? coop.end() : barn.end();
		for (Animal& one: state.buildings[i].animals) {
			if (place == end) break;
			one.outside = one.ready = true;  // in its wool
			one.ox = place->x, one.oy = place->y, ++place;
		}
	}
}

// ---- the pictures
Picture spring_farm(const Wanted& wanted) {
	Stage one(Hands::keys, wanted.size);
	GameState state = lived_on(Season::spring);
	MapState& farm = state.map_state("farm");
	farm.objects.erase({23, 17}), put(farm, "scarecrow", {{31, 20}});  // its hat is like his
	begin(one, std::move(state), {Season::spring, 18, 920});
	graze(one.state(), {{25.6f, 17.6f}, {26.7f, 18.7f}, {27.6f, 17.3f}, {22.4f, 13.4f}, {28.2f, 20.4f}, {20.2f, 17.4f}},
		{{31.3f, 13.3f}, {34.2f, 18.6f}, {33.9f, 20.9f}});
	one.enter("farm", {23, 17}, {0, 1});
	one.stand("narae", {27, 15}, {-1, 0}), one.people().equip("narae", Carried::basket, Manner::offer);
	one.stand("kongi", {28, 17}, {0, 1}, HumanLoop::cheer);
	one.aim({26, 17}, 9);
	one.play.seconds(0.7);
	one.state().inventory[0] = Stack{"watering_can"};
	one.take("watering_can"), one.play.tap(Key::space);
	one.feel("narae", Emote::heart);
	one.look({25.6f, 0.5f, 17.2f}, 6.6f, 29, -10);
	return one.see(0.7);
}

Picture fall_farm(const Wanted& wanted) {
	Stage one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::fall), {Season::fall, 20, 1640});
	graze(one.state(), {{31.4f, 20.4f}, {30.2f, 20.8f}, {32.4f, 21.4f}},
		{{36.4f, 20.6f}, {38.4f, 21.6f}, {40.6f, 20.8f}, {37.2f, 23.4f}, {40, 23.8f}});
	one.enter("farm", {33, 20}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture");
	arrange(one,
		{{"soi", {34.75f, 20.5f}, -0.7f, {}, Manner::clap}, {"kongi", {30.75f, 20.25f}, 0.35f, {}, Manner::cheer}});
	one.aim({33, 19}, 10.5f);
	one.look({34, 0.7f, 19.8f}, 8.2f, 33);
	one.play.seconds(2);
	one.game->player.show_item("pumpkin", 5);
	one.game->player.motion().face = Face::laugh;
	return one.see(0.8);
}

Picture barn(const Wanted& wanted) {
	Stage one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::winter), {Season::winter, 5, 640, Weather::snow});
	for (Animal& each: one.state().buildings[1].animals) each.ready = true;
	one.enter("building_1", {8, 4}, {1, 0});
	one.play.seconds(2);
	let_out(one, {{8.9f, 4.7f}, {11.2f, 3.6f}, {5.2f, 3}, {11.9f, 5.3f}, {10.2f, 5.9f}, {13.8f, 7.4f}, {2.4f, 7.4f},
					 {12.4f, 8.6f}, {2.4f, 9.2f}});
	Creature& cat = one.game->entities->add<Creature>("cat");  // it waits for its share
	cat.position = {7.3f, 0, 5.75f}, cat.rotation.y = 2;
	cat.add<CreatureMotion>(cat).advance(0.1f);
	auto& animals = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>());
	const auto& herd = animals.herd();
	for (const auto& each: herd) each->thinks = 99, each->beast.rest(CreatureLoop::idle);
	one.aim({8, 3}, 5.2f);
	one.look(
		{8.7f, 0.75f, 4.7f}, wanted.number("tiles", 4.3f), wanted.number("down", 24), wanted.number("around", -10));
	one.play.seconds(1);
	one.state().inventory[0] = Stack{"milk_pail"};
	one.take("milk_pail"), animals.interact_at({8, 4});
	one.play.seconds(0.3);
	one.finish = [&] {
		for (size_t i = 0; i < herd.size(); ++i) herd[i]->beast.shown().rotation.y = i % 2 ? -0.7f : 0.8f;
		herd[0]->beast.shown().rotation.y = 0.15f;  // its side toward him
		herd[4]->beast.shown().rotation.y = -1;
		place(one, {8.1f, 4.35f}, 0.9f);
	};
	return one.see(0.2);
}

// On arrival, or so many seconds after the mayor has opened what people come for. `off`: from the middle of the feast.
struct Feast {
	const char* id;
	double after;
	vec2 off;
	float tiles;
	std::optional<Tile> guest = {};
	Tile facing = {0, -1};
	int64_t time = 0;  // that he comes
	float down = 0;    // 0: as the game looks
	vec2 at = {0, 0};  // of the feast's middle, for a view of its own
	bool bareheaded = false;
};
Picture feast(const Wanted& wanted, const Feast& what, void (*touch)(Stage<FeastGuest>&) = nullptr) {
	Stage<FeastGuest> one(wanted, false);
	for (const Festival& each: Calendar::FESTIVALS)
		if (each.id == what.id && !one.go_to(each, what.time)) return {};
	one.state().seed = 3;  // who gives to whom
	one.wait(), one.play.seconds(1);
	const Hold hands = one.game->empty_hands.hold("picture");
	if (one.state().season == Season::winter) one.dress(warm(one.state().profile.look));
	if (what.bareheaded) {
		Look look = one.state().profile.look;
		look.hat = Hat::none;
		one.dress(look), one.game->player.wear({.wreath = true});
	}
	if (what.after > 0) one.meet_mayor();
	for (double passed = 0; passed < what.after; passed += 0.1) {
		one.play.seconds(0.1);
		const DialogueBox& card = *one.game->root.dialogue;
		if (card.is_open() && !card.typing()) one.go_on();
	}
	if (what.guest) one.game->player.position = middle(*what.guest), one.game->player.face(what.facing);
	const vec3 focus = one.game->eye.focus();
	one.aim({int(focus.x + what.off.x), int(focus.z + what.off.y)}, what.tiles);
	if (what.down > 0)
		one.finish = [&] {
			one.clear_edges(*one.game->entities);
			one.game->player.character().show(Face::laugh);
		};
	if (what.down > 0) one.look(focus + vec3(what.at.x, 0.7f, what.at.y), what.tiles, what.down);
	if (touch) touch(one);
	return one.see();
}

// His pumpkin is the heaviest of the year.
Picture harvest_fair(const Wanted& wanted) {
	Stage<FeastGuest> one(wanted, false);
	for (const Festival& each: Calendar::FESTIVALS)
		if (each.id == "harvest_fair" && !one.go_to(each, 1440)) return {};
	one.wait(), one.play.seconds(4);
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	arrange(
		one, {{"dubong", {27.6f, 25.9f}, 0.45f, {}, Manner::point}, {"kongi", {28.2f, 27.2f}, 0.35f, {}, Manner::cheer},
				 {"soi", {31.35f, 26.5f}, -0.8f, {}, Manner::clap}, {"taeo", {26.6f, 27}, 0.9f, {}, Manner::clap},
				 {"dasom", {25.5f, 27.9f}, 1.1f, {}, Manner::cheer}, {"sunrye", {37.5f, 29.5f}},
				 {"narae", {38.5f, 31.5f}}, {"sea", {39.5f, 31.5f}}, {"jihoo", {36.5f, 31.5f}}});
	place(one, {30.35f, 26.15f}, -0.2f);
	one.aim({29, 25}, 7);
	one.look({27.85f, 1, 26.2f}, wanted.number("tiles", 5.1f), wanted.number("down", 26), wanted.number("around", -13));
	one.game->player.motion().set_loop(HumanLoop::cheer);
	return one.see(wanted.number("after", 1.2f));
}

Picture wedding(const Wanted& wanted) {
	Stage one(Hands::keys, wanted.size);
	one.begin(), one.wait();
	one.state().spouse = "taeo";
	one.set({Season::spring, 20, 600});
	one.enter("town", {28, 29});
	Look white;
	white.hair_style = HairStyle::long_hair, white.shirt = "fbf6ee", white.dress = true, white.hat = Hat::none;
	one.dress(white);
	ScenesModule* module = nullptr;
	for (Module* each: one.game->modules)
		if (auto* found = dynamic_cast<ScenesModule*>(each)) module = found;
	bool reached = false;
	const Listener listener =
		module->stepped.listen([&](const SceneStep* step) { reached |= step && step->what == SceneStep::picture; });
	one.game->start(module->play(*find_scene("wedding")));
	for (int i = 0; i < 900 && !reached; ++i) {
		if (one.talking()) one.go_on();
		one.play.seconds(0.1);
	}
	one.aim({27, 25}, 7.2f);
	one.play.seconds(1.6);
	const vec3 bride = one.game->player.position;
	one.game->fx.burst(Burst::heart, bride + vec3(0.5f, 2.6f, 0), 14);
	one.look(bride + vec3(0.6f, 0.9f, -0.6f), 5.6f, 26);
	one.finish = [&] {
		one.game->player.rotation.y = 0.85f;  // half to us
		one.clear_edges(*one.game->entities);
	};
	return one.see(0.35);
}

// A fire on the beach, and the last light on the water.
Picture evening_sea(const Wanted& wanted) {
	Stage<Angler> one(Hands::keys, wanted.size, uint64_t(1));
	one.set({Season::summer, 16, 1940});
	put(one.state().map_state("beach"), "campfire", {{25, 20}});
	one.enter("beach", {21, 25}, {1, 0});
	one.take_rod({.bait = 5});
	one.stand("soi", {24, 19}, {1, 0}, HumanLoop::sit_low), one.stand("jihoo", {26, 19}, {-1, 0}, HumanLoop::sit_low);
	one.stand("yurang", {27, 20}, {-1, 0}, HumanLoop::sit_low), one.stand("sea", {23, 20}, {1, 0});
	one.stand("gichun", {21, 21}, {0, 1}), one.stand("kongi", {28, 21}, {0, 1}, HumanLoop::cheer);
	const std::tuple<const char*, Carried, Manner> merry[] = {{"soi", Carried::nothing, Manner::laugh},
		{"jihoo", Carried::mug, Manner::laugh}, {"sea", Carried::nothing, Manner::tell},
		{"gichun", Carried::nothing, Manner::laugh}};
	for (const auto& [who, has, does]: merry) one.people().equip(who, has, does);
	one.aim({24, 22}, 9.5f);
	one.cast(0.5);
	one.look({23.6f, 0.6f, 22.4f}, 7.4f, 27, 24);
	return one.see(1.5);
}

// ---- a fight

// Where a cavern goes on behind him, with walls on both sides.
Tile deep_place(Stage<Digger>& one) {
	const MapDef& def = *one.game->here->def;
	const auto open = [&](Tile at) { return !Maps::base_solid(def, at); };
	const auto depth = [&](Tile at) {
		int worth = 0;
		for (int col = -1; col <= 2; ++col)
			for (int row = -1; row <= 1; ++row)
				if (!one.game->walkable(at + Tile{col, row})) return 0;
		for (int row = 0; row <= 8; ++row) {
			for (int col = -2; col <= 2; ++col) worth += open(at + Tile{col, -row}) ? 2 : 0;
			for (const int side: {-5, -4, 4, 5}) worth += open(at + Tile{side, -row}) ? 0 : 1;
		}
		return worth;
	};
	Tile at = one.game->player.tile();
	for (int row = 3; row < def.height - 3; ++row)
		for (int col = 3; col < def.width - 3; ++col)
			if (depth({col, row}) > depth(at)) at = {col, row};
	return at;
}

// Nothing stands before him, and gems behind.
void dig_out(Game& game, Tile at) {
	std::vector<Tile> changed;
	for (int row = -1; row <= 4; ++row)
		for (int col = -2; col <= 3; ++col)
			game.here->extra->erase(at + Tile{col, row}), changed.push_back(at + Tile{col, row});
	const std::pair<Tile, const char*> gems[] = {{{-2, -3}, "b267e0"}, {{3, -2}, "5ad0c0"}, {{1, -3}, "e2505a"}};
	for (const auto& [off, colour]: gems) {
		Rock gem{.k = "gem_node"};
		gem.params.c = colour;
		game.here->extra->set(at + off, gem), changed.push_back(at + off);
	}
	game.refresh_tiles(changed);
}

struct Attacker {
	const char* id;
	vec2 away;
	float yaw;
	FoeRef foe = {};
};
void call(MineFight& fight, std::vector<Attacker>& all, Tile at) {
	for (const FoeRef& other: fight.foes) other->unseen = true;
	for (Attacker& one: all) {
		one.foe = fight.spawn(one.id, at + Tile{0, -2});
		one.foe->awake = true, one.foe->hurt = 9;  // and waits
		one.foe->hp = one.foe->max_hp = 900;
	}
}

// What only the game needs goes: numbers, bars, the white of a blow.
void freeze(Game& game) {
	for (Object* const sign: {game.fx.find("Text"), game.entities->find("HpBar")})
		if (sign) sign->visible = false;
	for (const auto& thing: game.entities->children())
		if (auto* const creature = dynamic_cast<Creature*>(thing.get())) creature->set_flash(0);
	CharacterRig& body = game.player.character();
	body.visible = true, body.set_flash(0);  // whoever cannot be hurt flickers
	for (const bool right: {false, true}) {  // he means it
		Object& brow = body.joint(right ? Joint::right_brow : Joint::left_brow);
		brow.rotation.z += right ? 0.35f : -0.35f, brow.position.y -= 0.018f;
	}
}

// All come at him; one of them has just been hit.
Picture mine_fight(const Wanted& wanted) {
	Stage<Digger> one(Hands::keys, wanted.size);
	one.game->continue_game(Digger::outfit());
	one.wait(), one.play.seconds(1);
	one.enter("mine_12", {12, 8});
	const Tile at = deep_place(one);
	dig_out(*one.game, at);
	one.game->player.position = middle(at), one.game->player.face({0, 1});
	const vec2 here = one.game->player.ground();
	std::vector<Attacker> all = {{"slime", {0.9f, 0.95f}, -0.6f}, {"bat", {-1.35f, -0.1f}, 0.9f},
		{"rock_crab", {1.95f, -0.9f}, -0.3f}, {"bug", {-1.1f, -2.2f}, 0.5f}};
	for (Module* each: one.game->modules)
		if (auto* found = dynamic_cast<MinesModule*>(each)) call(*found->now(), all, at);
	const auto place_all = [&] {
		for (const Attacker& each: all) each.foe->at = here + each.away, each.foe->yaw = each.yaw;
	};
	one.state().inventory[1] = Stack{"lava_katana"};
	one.take("lava_katana");
	one.aim(at, 5);
	one.game->player.invincible = 9;
	place_all(), one.play.frames(2), place_all();
	one.game->ask<Mines>().swing({"lava_katana"});
	one.look(vec3(here.x + 0.5f, 0.92f, here.y - 0.3f), 3.6f, 12, 16);
	one.eye->near = 4.85f;  // rock that stands before them
	one.finish = [&] { freeze(*one.game); };
	return one.see(0.15);
}

// A Friday: Gyeoul is at her drums.
Picture tavern(const Wanted& wanted) {
	Stage one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::fall), {Season::fall, 5, 2100});
	one.set({Season::fall, 5, 2100});
	one.enter("tavern", {9, 4}, {1, 0});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	using enum HumanLoop;
	using enum Carried;
	// Two pairs dance; the others sit around them.
	constexpr float TURN = 1.05f;
	const vec2 lead(10.6f, 3.95f), other = lead + PAIR_APART * vec2(std::sin(TURN), std::cos(TURN));
	arrange(one, {{"dusik", {5.5f, 3.5f}, 0.3f, none, Manner::laugh}, {"soi", other, TURN - PI, pair},
					 {"taeo", {13.1f, 3.4f}, 1.9f, pair}, {"sea", {13.1f + 0.87f, 3.1f}, 1.9f - PI, pair},
					 {"gichun", {5.5f, 5.5f}, 0.5f, sit, Manner::toast, mug},
					 {"manseok", {7.5f, 5.5f}, 0.9f, sit, Manner::laugh, mug},
					 {"dasom", {10.5f, 6.5f}, 1.2f, sit, Manner::toast, mug},
					 {"jihoo", {12.5f, 6.5f}, -1.2f, sit, Manner::toast, mug},
					 {"narae", {15.1f, 5}, -0.8f, none, Manner::clap}});
	for (const char* who: {"dubong", "kongi", "sunrye", "gangsan", "mir", "yurang", "cheolmin"})
		one.stand(who, {8, 11}, {0, 1});
	one.aim({10, 3}, 8);
	one.look({10.2f, 0.7f, 4.2f}, wanted.number("tiles", 6.8f), wanted.number("down", 36), wanted.number("around", 0));
	one.play.seconds(3);
	place(one, lead, TURN);
	one.finish = [&one, placed = one.finish] {
		placed();
		one.game->player.character().joint(Joint::head).rotation.y -= 0.55f;  // he beams at us
		one.people().body("soi")->joint(Joint::head).rotation.y += 0.5f;
	};
	one.game->player.motion().set_loop(pair);
	return one.see(wanted.number("after", 0.5f));
}

// They sing before the tavern.
Picture snowy_street(const Wanted& wanted) {
	Stage one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::winter), {Season::winter, 12, 2020, Weather::snow});
	one.enter("town", {20, 33}, {-1, 0});
	const Hold hands = one.game->empty_hands.hold("picture");
	const struct {
		const char* who;
		Tile at;
		Carried has;
	} choir[] = {{"sunrye", {14, 32}, Carried::mug}, {"soi", {15, 31}, Carried::lantern},
		{"narae", {16, 32}, Carried::nothing}, {"gyeoul", {18, 32}, Carried::mug},
		{"jihoo", {19, 31}, Carried::lantern}, {"kongi", {17, 33}, Carried::nothing}};
	for (const auto& each: choir)
		one.stand(each.who, each.at, {0, 1}), one.people().equip(each.who, each.has, Manner::sing);
	one.stand("dubong", {13, 33}, {1, 0}), one.people().equip("dubong", Carried::nothing, Manner::clap);
	one.aim({17, 30}, 8.2f);
	one.look({17.2f, 1.2f, 31.6f}, 7, 30);
	one.play.seconds(3);
	place(one, {20.2f, 33}, -0.5f);
	return one.see(0.6);
}

struct Shown {
	const char* name;
	Picture (*draw)(const Wanted&);
};
constexpr Shown ALL[] = {{"a morning in spring", spring_farm},
	{"the blossom dance",
		[](const Wanted& wanted) {
			return feast(wanted, {"flower_dance", 15, {0, -2}, 8.6f, {}, {}, 1130, 30, {0, -1}, true});
		}},
	{"a wedding", wedding}, {"the sea at evening", evening_sea},
	{"the night of the jellyfish",
		[](const Wanted& wanted) {
			return feast(wanted, {"jelly_night", 16, {0, -1}, 10.5f, Tile{21, 28}, {0, 1}});
		}},
	{"a fight in the mines", mine_fight}, {"a farm in fall", fall_farm}, {"the harvest fair", harvest_fair},
	{"the tavern at night", tavern}, {"a street in the snow", snowy_street}, {"the barn in the morning", barn},
	{"the feast of the winter star", [](const Wanted& wanted) {
		 return feast(wanted, {"star_feast", 11.4, {0, -1}, 9.8f}, [](Stage<FeastGuest>& one) {
			 one.look({30.8f, 0.9f, 22.85f}, 9.5f, 33);
			 one.finish = [&one] {
				 one.game->player.rotation.y = 0.4f;
				 one.game->player.character().show(Face::laugh);
			 };
		 });
	 }}};
}

static const Shot window(
	"window", "only=1..12 folder=FOR-LARGE-PICTURES columns=4 language=en", [](const Wanted& wanted) {
		Wanted large = wanted;
		if (wanted.size == ivec2(1280, 720)) large.size = {1920, 1080};
		const int only = int(wanted.number("only", 0));
		Film film(large);
		for (size_t i = 0; i < std::size(ALL); ++i) {
			if (only > 0 && only != int(i) + 1) continue;
			begin_anew("window");
			const Picture picture = ALL[i].draw(large);
			if (only > 0) return picture;
			if (!wanted.text("folder").empty()) picture.save(fmt::format("{}/{:02}.png", wanted.text("folder"), i + 1));
			film.take(picture, ALL[i].name);
		}
		return film.strip();
	});
