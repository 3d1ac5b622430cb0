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
	void dress(Look look) {
		this->state().profile.look = look;
		this->game->player.setup(look);
	}
	Picture see(double after = 0.3) {  // without the interface
		this->play.seconds(after);
		const Hold still = this->game->holds.hold("picture");  // nothing is aimed at
		View& view = this->game->view;
		this->play.frames();
		for (int i = 0; i < 4; ++i) view.size = Window::size(), view.draw();  // new models come a few at a time
		return view.read();
	}

	std::shared_ptr<Sight> sight;
};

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
	begin(one, lived_on(Season::spring), {Season::spring, 18, 920});
	graze(one.state(), {{24.2f, 13.6f}, {26.6f, 20.6f}, {27.5f, 19.2f}, {22.4f, 13.4f}, {27.2f, 14.2f}, {20.2f, 17.4f}},
		{{33.4f, 14.8f}, {34.2f, 18.6f}, {33.9f, 20.9f}});
	one.enter("farm", {25, 19}, {-1, 0});
	one.stand("narae", {29, 13}, {0, 1});
	one.aim({27, 17}, 10.5f);
	one.play.seconds(0.7);
	one.state().inventory[0] = Stack{"watering_can"};
	one.take("watering_can"), one.play.tap(Key::space);
	return one.see(0.7);
}

Picture fall_farm(const Wanted& wanted) {
	Stage one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::fall), {Season::fall, 20, 1640});
	graze(one.state(), {{31.4f, 20.4f}, {30.2f, 20.8f}, {32.4f, 21.4f}},
		{{36.4f, 20.6f}, {38.4f, 21.6f}, {40.6f, 20.8f}, {37.2f, 23.4f}, {40, 23.8f}});
	one.enter("farm", {33, 20}, {0, 1});
	const Hold hands = one.game->empty_hands.hold("picture");
	one.stand("soi", {34, 19}, {-1, 0}), one.stand("sunrye", {27, 20}, {1, 0});
	one.aim({33, 19}, 10.5f);
	one.play.seconds(2);
	one.game->player.show_item("pumpkin", 5);
	return one.see(0.8);
}

Picture barn(const Wanted& wanted) {
	Stage one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::winter), {Season::winter, 5, 640, Weather::snow});
	for (Animal& each: one.state().buildings[1].animals) each.ready = true;
	one.enter("building_1", {7, 4}, {1, 0});
	one.play.seconds(2);
	let_out(one, {{8.85f, 4.9f}, {11, 3.2f}, {5.2f, 3}, {11.2f, 5.4f}, {5.6f, 5.4f}, {13.8f, 7.4f}, {2.4f, 7.4f},
					 {12.4f, 7.6f}, {2.4f, 5}});
	auto& animals = dynamic_cast<AnimalsModule&>(one.game->ask<Animals>());
	const auto& herd = animals.herd();
	for (const auto& each: herd) each->thinks = 99, each->beast.rest(CreatureLoop::idle);
	one.aim({8, 3}, 5.2f);
	one.play.seconds(1);
	one.state().inventory[0] = Stack{"milk_pail"};
	one.take("milk_pail"), animals.interact_at({8, 4});
	one.play.seconds(0.2);
	for (size_t i = 0; i < herd.size(); ++i) herd[i]->beast.shown().rotation.y = i % 2 ? -0.7f : 0.8f;
	herd[0]->beast.shown().rotation.y = 0.2f;  // its side toward him
	one.game->player.rotation.y = 1;
	return one.see(0.01);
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
};
Picture feast(const Wanted& wanted, const Feast& what) {
	Stage<FeastGuest> one(wanted, false);
	for (const Festival& each: Calendar::FESTIVALS)
		if (each.id == what.id && !one.go_to(each, what.time)) return {};
	one.state().seed = 3;  // who gives to whom
	one.wait(), one.play.seconds(1);
	const Hold hands = one.game->empty_hands.hold("picture");
	if (one.state().season == Season::winter) one.dress(warm(one.state().profile.look));
	if (what.after > 0) one.meet_mayor();
	for (double passed = 0; passed < what.after; passed += 0.1) {
		one.play.seconds(0.1);
		const DialogueBox& card = *one.game->root.dialogue;
		if (card.is_open() && !card.typing()) one.go_on();
	}
	if (what.guest) one.game->player.position = middle(*what.guest), one.game->player.face(what.facing);
	const vec3 focus = one.game->eye.focus();
	one.aim({int(focus.x + what.off.x), int(focus.z + what.off.y)}, what.tiles);
	return one.see();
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
	one.game->fx.burst(Burst::heart, one.game->player.position + vec3(0.5f, 3, 0), 14);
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
	one.stand("gichun", {20, 23}, {-1, 0}), one.stand("kongi", {28, 21}, {0, 1}, HumanLoop::cheer);
	one.aim({24, 22}, 9.5f);
	one.cast(0.5);
	return one.see(1.5);
}

// A slime, where fungi light the rock: he stands below a wall, and the ground before him is free.
Picture mine_fight(const Wanted& wanted) {
	Stage<Digger> one(Hands::keys, wanted.size);
	one.game->continue_game(Digger::outfit());
	one.wait(), one.play.seconds(1);
	one.enter("mine_27", {12, 8});
	const MapDef& def = *one.game->here->def;
	// Open ground, and a wall behind him.
	const auto room = [&](Tile at) {
		int free = 0;
		for (int row = -1; row <= 5; ++row)
			for (int col = -3; col <= 4; ++col) {
				const Tile tile = at + Tile{col, row};
				if (row < 2 && col >= -2 && col < 2 && !one.game->walkable(tile)) return 0;
				free += Maps::base_solid(def, tile) ? 0 : 1;
			}
		return free + 4 * (Maps::base_solid(def, at + Tile{0, -3}) + Maps::base_solid(def, at + Tile{1, -2}));
	};
	Tile at = one.game->player.tile();
	for (int row = 3; row < def.height - 3; ++row)
		for (int col = 3; col < def.width - 3; ++col)
			if (room({col, row}) > room(at)) at = {col, row};
	one.game->player.position = middle(at), one.game->player.face({-1, 0});
	for (Module* each: one.game->modules)
		if (auto* found = dynamic_cast<MinesModule*>(each))
			found->now()->spawn("slime", at + Tile{-1, 0})->awake = true;
	one.state().inventory[1] = Stack{"lava_katana"};
	one.take("lava_katana");
	one.aim(at, 5);
	one.play.frames(2);
	one.game->ask<Mines>().swing({"lava_katana"});
	one.game->player.rotation.y = -0.9f;  // his face toward us
	return one.see(0.09);
}

// A Friday: Gyeoul is at her drums.
Picture tavern(const Wanted& wanted) {
	Stage one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::fall), {Season::fall, 5, 2100});
	one.set({Season::fall, 5, 2100});
	one.enter("tavern", {9, 4}, {1, 0});
	const Hold hands = one.game->empty_hands.hold("picture");
	const struct {
		const char* who;
		Tile at, facing;
		HumanLoop loop;
		Carried has;
		std::optional<Manner> does;
	} guests[] = {{"dusik", {5, 3}, {0, 1}, HumanLoop::none, Carried::nothing, {}},
		{"gichun", {4, 5}, {1, 0}, HumanLoop::none, Carried::mug, {}},
		{"manseok", {6, 5}, {-1, 0}, HumanLoop::none, Carried::mug, {}},
		{"taeo", {11, 3}, {1, 0}, HumanLoop::dance, Carried::nothing, {}},
		{"sea", {13, 3}, {-1, 0}, HumanLoop::dance, Carried::nothing, {}},
		{"soi", {10, 6}, {1, 0}, HumanLoop::sit, Carried::cup, {}},
		{"jihoo", {12, 6}, {-1, 0}, HumanLoop::sit, Carried::mug, {}},
		{"narae", {15, 6}, {-1, 0}, HumanLoop::sit, Carried::cup, {}},
		{"dasom", {8, 6}, {1, 0}, HumanLoop::none, Carried::nothing, Manner::clap},
		{"cheolmin", {2, 6}, {1, 0}, HumanLoop::none, Carried::mug, {}}};
	for (const auto& each: guests)
		one.stand(each.who, each.at, each.facing, each.loop), one.people().equip(each.who, each.has, each.does);
	for (const char* who: {"dubong", "kongi", "sunrye", "gangsan", "mir", "yurang"}) one.stand(who, {8, 11}, {0, 1});
	one.aim({10, 3}, 8);
	one.game->player.position = middle(Tile{9, 4}), one.game->player.face({0, 1});
	one.play.seconds(3);
	one.game->player.motion().set_loop(HumanLoop::dance);
	return one.see(0.5);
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
		one.stand(each.who, each.at, {0, 1}), one.people().equip(each.who, each.has, Manner::tell);
	one.stand("dubong", {13, 33}, {1, 0}), one.people().equip("dubong", Carried::nothing, Manner::clap);
	one.aim({17, 30}, 8.2f);
	one.play.seconds(3);
	return one.see(0.6);
}

struct Shown {
	const char* name;
	Picture (*draw)(const Wanted&);
};
constexpr Shown ALL[] = {{"a morning in spring", spring_farm},
	{"the blossom dance",
		[](const Wanted& wanted) {
			return feast(wanted, {"flower_dance", 11.2, {0, -2}, 8.8f, {}, {}, 1130});
		}},
	{"a wedding", wedding}, {"the sea at evening", evening_sea},
	{"the night of the jellyfish",
		[](const Wanted& wanted) {
			return feast(wanted, {"jelly_night", 16, {0, -1}, 10.5f, Tile{21, 28}, {0, 1}});
		}},
	{"a fight in the mines", mine_fight}, {"a farm in fall", fall_farm},
	{"the harvest fair",
		[](const Wanted& wanted) {
			return feast(wanted, {"harvest_fair", 8, {5, -1}, 7.4f, Tile{28, 26}, {0, 1}, 1440});
		}},
	{"the tavern at night", tavern}, {"a street in the snow", snowy_street}, {"the barn in the morning", barn},
	{"the feast of the winter star", [](const Wanted& wanted) {
		 return feast(wanted, {"star_feast", 11.4, {0, -1}, 9.8f});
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
