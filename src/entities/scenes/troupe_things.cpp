// What the people of a scene have with them: things that lie there, are carried, handed on and thrown.
#include "data/db.h"
#include "entities/scenes/heights.h"
#include "entities/scenes/troupe.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/people/hand_tools.h"
#include "world/tiles/tile_things.h"

constexpr int64_t DUSK = 1900;                      // clock time; an hour later it is night
constexpr float IN_HAND = 1.05f, OVERHEAD = 0.85f;  // the size of what is held, to that of its model
constexpr float SMALL_THING = 1.6f;                 // so much larger lies on the ground what would not be seen
constexpr float TABLE = 0.4f;                       // from this height on nobody has to bend
constexpr int REACH = 2;                            // tiles
constexpr float FLIGHT = 0.5f, HEIGHT = 4;          // seconds of Effects::hop; tiles from which things fall
constexpr float ON_HEAD = 1.75f;                    // so high rests what is carried there, hat and all

float Troupe::top_of(Tile tile) const {
	float top = game.here ? Heights::at(*game.here->def, tile) : 0;
	for (const Thing& thing: things)
		if (thing.holder.empty() && thing.at == tile)
			for (const Ref<Object>& shown: thing.shown)
				if (shown) top = std::max(top, Heights::at(static_cast<const Copies&>(*shown), middle(tile)));
	return top;
}

Troupe::Thing* Troupe::in_hand(const std::string& who) {
	for (Thing& thing: things)
		if (thing.holder == who) return &thing;
	return nullptr;
}

void Troupe::lay(const std::string& item, Tile at) {
	const auto held = [&](const Thing& thing) { return !thing.holder.empty() && thing.item == item; };
	auto thing = std::find_if(things.begin(), things.end(), held);
	if (thing == things.end()) thing = things.insert(things.end(), Thing{item});
	const std::string holder = std::exchange(thing->holder, "");
	thing->at = at;
	show(*thing);
	if (!holder.empty()) motion(actor(holder)).set_tool(Grip::empty);
}

Troupe::Thing* Troupe::nearest(const std::string& item, Tile to) {
	Thing* found = nullptr;
	const auto far = [&](const Thing& thing) {
		const Tile way = (thing.holder.empty() ? thing.at : actor(thing.holder).at) - to;
		return way.col * way.col + way.row * way.row;
	};
	for (Thing& thing: things)
		if (thing.item == item && (!found || far(thing) < far(*found))) found = &thing;
	return found;
}

// From the ground nearby, from somebody else, or out of his pocket. What he held before is put away.
void Troupe::hand(const std::string& item, const std::string& who) {
	Actor& one = actor(who);
	if (Thing* const before = in_hand(who)) {
		for (const Ref<Object>& shown: before->shown)
			if (shown) shown->remove();
		things.erase(things.begin() + (before - things.data()));
	}
	Thing* taken = nearest(item, one.at);
	if (!taken) taken = &things.emplace_back(Thing{item});
	if (!taken->holder.empty()) motion(actor(taken->holder)).set_tool(Grip::empty);
	taken->holder = who;
	show(*taken);
}

// Tools and small things in the right hand, what is large with both arms over the head.
void Troupe::carry(Thing& thing) {
	Actor& holder = actor(thing.holder);
	if (!holder.node) return;
	const Item& item = ITEMS[thing.item];
	const bool tool = item.tool != Tool::none, large = item.place != Place::nowhere && item.light == 0;
	const ModelRef model = tool ? HandTools::mesh(thing.item) : ModelCache::item(thing.item);
	Object& where = large ? static_cast<Object&>(rig(holder)) : rig(holder).tool_socket();
	auto& held = where.add<Shape>("held", model, KitMaterial::shared(), large);
	if (!tool) held.scale = vec3(large ? OVERHEAD : IN_HAND);
	if (large) held.position.y = ON_HEAD * rig(holder).avatar.scale.y - model->bounds().low.y * OVERHEAD;
	motion(holder).set_tool(tool ? HandTools::pose_for(thing.item, item.cat) : large ? Grip::overhead : Grip::small);
	thing.shown.emplace_back(held);
	light();
}

void Troupe::show(Thing& thing) {
	for (const Ref<Object>& shown: std::exchange(thing.shown, {}))
		if (shown) shown->remove();
	if (!thing.holder.empty()) return carry(thing);
	const bool stands = ITEMS[thing.item].place != Place::nowhere;
	const float below = stands ? Heights::at(*game.here->def, thing.at) : top_of(thing.at);
	const MapObject as = stands ? MapObject(Placed{.id = thing.item}) : MapObject(Forage{.id = thing.item});
	if (const int light = ITEMS[thing.item].light) game.set_lamp(thing.at, light > 1 ? 2.8f : 1.6f, 0.8f, light > 1);
	for (const TileThing& part: things_of(thing.at, as, game.here->map)) {
		auto& made = game.entities->add<Copies>("on stage", part.model, KitMaterial::shared());
		mat4 at = placed(middle(thing.at, below), 0, stands ? 1 : SMALL_THING) * part.at;
		if (thing.upside_down) at = at * placed({0, part.model->bounds().high.y, 0}, turned(PI, {0, 0, 1}));
		made.set({{at}});
		thing.shown.emplace_back(made);
	}
}

// ---- as it is seen
vec3 Troupe::place_for(const std::string& who, Tile tile) const {
	const Object* const one = body(who);
	return one ? one->position + vec3(0, 0.9f, 0) : middle(tile, top_of(tile));
}

// What lies there is noticed.
void Troupe::glint(vec3 at) {
	if (lit) game.fx.burst(Burst::sparkle, at, 9, 0.7f);
}

// False: he is busy, sits, or it is too far away.
bool Troupe::reach(const std::string& who, Tile to, HumanAction how) {
	Actor& one = actor(who);
	const Tile way = to - one.at;
	HumanMotion& moves = motion(one);
	if (!one.node || moves.is_acting() || moves.loop_pose() != HumanLoop::none) return false;
	if (std::max(std::abs(way.col), std::abs(way.row)) > REACH) return false;
	if (way != Tile()) one.yaw = yaw_of(way);
	return moves.play_action(top_of(to) > TABLE ? HumanAction::give : how);
}

Task<> Troupe::pass(std::string item, std::string who, Tile to) {
	const Tile goal = who.empty() ? to : actor(who).at;
	const auto held = [&](const Thing& thing) { return !thing.holder.empty() && thing.item == item; };
	const auto in_somebodys = std::find_if(things.begin(), things.end(), held);
	const Thing* const from = !who.empty()                   ? nearest(item, goal)
							  : in_somebodys == things.end() ? nullptr
															 : &*in_somebodys;
	if (lit && from && from->holder != who) {
		const bool taken = from->holder.empty();
		const std::string doer = taken ? who : from->holder;
		const HumanAction how = taken ? HumanAction::harvest : who.empty() ? HumanAction::plant : HumanAction::give;
		const float before = actor(doer).yaw;
		if (reach(doer, taken ? from->at : goal, how)) {
			co_await seconds(HumanPoses::contact_time(how));
			if (taken) actor(doer).yaw = before;
		}
	}
	if (who.empty()) lay(item, to);
	else hand(item, who);
	glint(place_for(who, to));
}

void Troupe::drop(Thing& thing) {
	for (const Ref<Object>& shown: thing.shown)
		if (shown) shown->remove();
	if (!thing.holder.empty()) motion(actor(thing.holder)).set_tool(Grip::empty);
	things.erase(things.begin() + (&thing - things.data()));
}

void Troupe::take_away(const std::string& item) {
	if (Thing* const thing = nearest(item, game.player.tile())) drop(*thing);
}

void Troupe::turn_over(const std::string& item) {
	Thing* const thing = nearest(item, game.player.tile());
	if (!thing) return;
	thing->upside_down = !thing->upside_down;
	show(*thing);
	glint(place_for(thing->holder, thing->at));
}

Task<> Troupe::fly(std::string item, std::string who, Tile to) {
	const vec3 goal = place_for(who, to);
	vec3 from = goal + vec3(0, HEIGHT, 0);
	if (Thing* const thing = nearest(item, who.empty() ? to : actor(who).at)) {
		from = place_for(thing->holder, thing->at);
		drop(*thing);
	}
	game.fx.hop(item, from, goal);
	co_await seconds(FLIGHT);
	if (who.empty()) lay(item, to);
	else hand(item, who);
	glint(goal);
}

Task<> Troupe::burst(std::string what, std::string who, Tile to) {
	constexpr int WAVES = 6, PIECES = 26;
	const Burst kind = from_text<Burst>(what).value_or(Burst::sparkle);
	const bool falls = kind == Burst::snow || kind == Burst::leaves;
	const vec3 at = place_for(who, to);
	for (int wave = 0; wave < WAVES; ++wave) {
		game.fx.burst(kind, at + vec3(0, falls ? HEIGHT * float(WAVES - 1 - wave) / WAVES : 0, 0), PIECES, 1.2f);
		co_await seconds(0.08);
	}
}

// Who plays outdoors at night is seen: by the moon, or by what burns there.
void Troupe::light() const {
	if (!game.here || game.here->def->kind != MapKind::outdoor) return;
	const auto burns = [](const Thing& thing) { return ITEMS[thing.item].light > 0 && !thing.holder.empty(); };
	const float night = std::clamp(float(game.state->time - DUSK) / 100, 0.f, 1.f);
	const bool fire = std::any_of(things.begin(), things.end(), burns);
	game.view.lamp.colour = fire ? Colour("ffd9a0") : Colour("b8c8f0");
	game.view.lamp.energy = night * (fire ? 2.4f : 1.1f);
	game.view.lamp.range = fire ? 6 : 8;
}
