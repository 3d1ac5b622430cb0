#pragma once
// What the pictures of "window" share: a farm that has been lived on for years, and whoever takes the pictures.
//
//   Studio one(Hands::keys, wanted.size);
//   begin(one, lived_on(Season::fall), {Season::fall, 5, 2100});
//   one.enter("tavern", {9, 4});
//   arrange(one, {{"soi", {10.6f, 4}, 0.3f, HumanLoop::none, Manner::laugh}});
//   one.look({10, 0.7f, 4}, 7, 30);
//   return one.see();
#include "shot.h"

#include "players/farmer.h"

#include "api/villagers.h"

struct When {
	Season season;
	int64_t day, time;
	Weather weather = Weather::sun;
};

// People and what they hold, creatures too, are nearer here than the game ever shows them.
inline void refine(Object& among, bool held = false) {
	for (const auto& thing: among.children()) {
		auto* const shape = dynamic_cast<Shape*>(thing.get());
		const bool lives = held || dynamic_cast<Figure*>(thing.get());
		if (lives && shape && shape->model && !dynamic_cast<Copies*>(shape))
			shape->model = std::make_shared<Model>(shape->model->data(Detail::full));
		if (thing->visible) refine(*thing, lives);
	}
}

template <class Player = Farmer> struct Studio : Player {
	// As on a graphics chip, which this machine may not have.
	template <class... Words> explicit Studio(Words&&... words) : Player(std::forward<Words>(words)...) {
		MapView::blade_density = 2, this->game->view.samples = 4;
	}

	Villagers& people() { return this->game->template ask<Villagers>(); }
	void set(const When& now) {
		GameState& state = this->state();
		state.season = now.season;
		state.day = now.day;
		state.time = now.time;
		state.weather = now.weather;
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
		refine(view.scene);
		for (int i = 0; i < 4; ++i) {  // new models come a few at a time
			view.size = Window::size();
			view.draw();
		}
		if (fine == 1) return view.read();
		view.size = fine * Window::size();
		view.draw();
		return made_smaller(view.read(), fine);
	}
	static Picture made_smaller(const Picture& from, int by) {
		Picture made(from.size / by, from.channels);
		for (int y = 0; y < made.size.y; ++y)
			for (int x = 0; x < made.size.x; ++x)
				for (int channel = 0; channel < from.channels; ++channel) {
					int sum = by * by / 2;
					for (int i = 0; i < by * by; ++i) sum += from.at(by * x + i % by, by * y + i / by)[channel];
					made.at(x, y)[channel] = uint8_t(sum / (by * by));
				}
		return made;
	}

	std::shared_ptr<Sight> sight;
	std::optional<Camera> eye;
	int fine = 1;  // how many times as wide it is drawn: grain of rock and water needs more than a point for each point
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
template <class Player> void arrange(Studio<Player>& one, std::vector<Role> roles) {
	for (const Role& each: roles) {
		const Tile side = std::abs(each.yaw) < 0.8f ? Tile{0, 1} : Tile{each.yaw > 0 ? 1 : -1, 0};
		one.stand(each.who, {int(each.at.x), int(each.at.y)}, side, each.loop);
		one.people().equip(each.who, each.has, each.does);
	}
	one.finish = [&one, roles = std::move(roles)] {
		for (const Role& each: roles)
			if (CharacterRig* const body = one.people().body(each.who)) {
				body->position = vec3(each.at.x, body->position.y, each.at.y);
				body->rotation.y = each.yaw;
			}
	};
}
// The player too.
template <class Player> void place(Studio<Player>& one, vec2 at, float yaw, Face face = Face::laugh) {
	one.game->player.position = vec3(at.x, 0, at.y), one.game->player.rotation.y = yaw;
	one.game->player.motion().face = face;
}

// ---- the farm
GameState lived_on(Season);
void set_out(MapState& farm, std::string_view item, std::initializer_list<Tile> places);
Look warm(Look);  // for the winter
void begin(Studio<>&, GameState, const When&);
// Outside are as many as there are places: those of the coop, then those of the barn. Before the farm is entered.
void graze(GameState&, std::initializer_list<vec2> coop, std::initializer_list<vec2> barn);

// ---- the pictures, each in the file of its subject
namespace Moments {
Picture summer_farm(const Wanted&), fall_farm(const Wanted&), evening_sea(const Wanted&);
Picture spring_morning(const Wanted&);
Picture jellyfish(const Wanted&), winter_star(const Wanted&);
Picture lake(const Wanted&), wedding(const Wanted&);
Picture mine_fight(const Wanted&), winter_morning(const Wanted&);
Picture tavern(const Wanted&), way_home(const Wanted&);
}
