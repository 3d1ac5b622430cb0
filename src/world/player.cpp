#include "world/player.h"

#include "data/db.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/people/hand_tools.h"
#include "world/people/life.h"
#include "world/people/prize.h"

#include <cmath>

constexpr float LONGEST_STEP = 0.25f;  // nothing is thinner, so nobody is pushed through a wall
constexpr float FLASH = 0.25f;         // seconds

static vec2 as_way(Tile step) { return vec2(step.col, step.row); }

static vec2 toward(vec2 from, vec2 to, float most) {
	const vec2 way = to - from;
	const float length = glm::length(way);
	return length <= most ? to : from + way * (most / length);
}

static std::array<vec2, 4> feet(vec2 at) {
	constexpr float WIDE = Player::RADIUS, DEEP = 0.6f * Player::RADIUS;
	return {at + vec2(-WIDE, -DEEP), at + vec2(WIDE, -DEEP), at + vec2(-WIDE, DEEP), at + vec2(WIDE, DEEP)};
}

// Where a thing can rest on somebody's hat or hair. The tip of a tall hat may stick into it.
static float top_of_head(const CharacterRig& rig) {
	float top = 0;
	const mat4 to_rig = glm::inverse(rig.world_transform());
	const auto look_at = [&](Joint joint) {
		const mat4 at = to_rig * rig.joint(joint).world_transform();
		for (const Vertex& vertex: rig.avatar.model->data(Detail::near).vertices)
			if (vertex.joint == int(joint)) top = std::max(top, apply(at, vertex.position).y);
	};
	look_at(Joint::head);
	look_at(Joint::hat);
	return std::min(top, 2.3f);
}

Player::Player() : Object("Player") { setup({}); }

void Player::setup(const Look& look) {
	velocity = knockback = vec2(0);
	rolling = roll_cooldown = invincible = hold_timer = 0;
	locked = false;
	doing.reset();
	deed = {};

	listeners.clear();
	if (body) body->remove();
	body = &add<CharacterRig>(look);
	body->wear(outfit);
	mover = &body->add<HumanMotion>(*body);
	listeners.push_back(mover->contact.listen([this](HumanAction action) { contact.emit({action, deed}); }));
	listeners.push_back(mover->action_finished.listen([this](HumanAction action) {
		doing.reset();
		finished.emit({action, std::exchange(deed, {})});
	}));
	listeners.push_back(mover->footstep.listen([this] { stepped.emit(); }));

	const auto holder = [](Object& on, const char* called, float scale, bool shadow) {
		Shape& made = on.add<Shape>(called, nullptr, KitMaterial::shared(), shadow);
		made.scale = vec3(scale);
		return &made;
	};
	hand = holder(body->tool_socket(), "Hand", 1, false);
	carried = holder(*body, "Carried", 0.75f, true);
	carried->position.z = 0.05f;
	shown = &body->add<Prize>(*body);
	held.clear();
	head_top = top_of_head(*body);
}

void Player::wear(Outfit what) { body->wear(outfit = what); }

void Player::change_hat(const Look& look) {
	const ModelRef before = body->avatar.model;
	body->change_hat(look);
	if (body->avatar.model != before) head_top = top_of_head(*body);
}

// ---- where

vec2 Player::look_dir() const { return {std::sin(rotation.y), std::cos(rotation.y)}; }

void Player::face(Tile step) {
	facing = step;
	rotation.y = yaw_of(step);
}

void Player::face_towards(vec3 point) {
	const vec2 way = vec2(point.x, point.z) - ground();
	if (glm::length(way) <= 0.05f) return;
	facing = dir4(way);
	rotation.y = yaw_of(way);
}

Tile Player::dir4(vec2 way) {
	if (std::abs(way.x) > std::abs(way.y)) return {way.x > 0 ? 1 : -1, 0};
	return {0, way.y > 0 ? 1 : -1};
}

// ---- doing

bool Player::act(HumanAction action, Deed wanted, float speed) {
	if (mover->is_acting()) return false;
	vec2 way = as_way(facing);
	if (wanted.target) {
		const vec2 to_target = as_way(*wanted.target) + 0.5f - ground();
		if (glm::length(to_target) > 0.2f) {
			way = to_target;
			facing = dir4(way);
		}
	}
	rotation.y = yaw_of(way);
	velocity = vec2(0);
	doing = action;
	deed = std::move(wanted);
	return mover->play_action(action, 0, speed);
}

void Player::cancel_action() {
	if (rolling > 0) tumble(0, 0);
	rolling = 0;
	mover->cancel_action();
	doing.reset();
	deed = {};
}

bool Player::roll(vec2 input) {
	if (rolling > 0 || roll_cooldown > 0 || locked || riding) return false;
	if (mover->is_acting()) {
		if (doing != HumanAction::sword) return false;
		cancel_action();
	}
	roll_dir = glm::length(input) > 0.2f ? glm::normalize(input) : look_dir();
	rolling = ROLL_TIME;
	roll_cooldown = ROLL_TIME + (nimble ? ROLL_REST / 2 : ROLL_REST);
	invincible = std::max(invincible, ROLL_TIME + 0.04f);
	facing = dir4(roll_dir);
	rotation.y = yaw_of(roll_dir);
	knockback = vec2(0);
	return true;
}

void Player::hurt(vec3 from, float knock) {
	flash_time = FLASH;
	invincible = 1;
	const vec2 way = ground() - vec2(from.x, from.z);
	if (glm::length(way) > 0.01f) knockback = glm::normalize(way) * 6.f * knock;
}

// ---- moving

bool Player::is_free(vec2 point) const {
	if (!walkable) return true;
	for (const vec2 corner: feet(point))
		if (!walkable(corner)) return false;
	return true;
}

// How far the feet reach into a tile.
static float overlap(vec2 at, Tile tile) {
	const vec2 reach = vec2(Player::RADIUS, 0.6f * Player::RADIUS) + 0.5f;
	const vec2 room = reach - glm::abs(at - as_way(tile) - 0.5f);
	return std::min(room.x, room.y);
}

// Whoever got into a wall can walk out of it: what is under his feet already does not count. But where something has only
// come down beside him, on his toes, he gets no deeper into it.
bool Player::can_step(vec2 from, vec2 to) const {
	if (!walkable) return true;
	const bool inside = !walkable(from);
	const auto was_under = [&, before = feet(from)](vec2 corner) {
		const Tile tile = tile_at(corner);
		const auto same = [=](vec2 old) { return tile_at(old) == tile; };
		return std::any_of(before.begin(), before.end(), same) &&
			   (inside || overlap(to, tile) <= overlap(from, tile) + 1e-5f);
	};
	for (const vec2 corner: feet(to))
		if (!walkable(corner) && !was_under(corner)) return false;
	return true;
}

// One axis after the other, so the player slides along what is in the way.
void Player::step(vec2 way) {
	const int parts = std::max(1, int(std::ceil(glm::length(way) / LONGEST_STEP)));
	for (int i = 0; i < parts; ++i) {
		const vec2 part = way / float(parts);
		if (can_step(ground(), ground() + vec2(part.x, 0))) position.x += part.x;
		if (can_step(ground(), ground() + vec2(0, part.y))) position.z += part.y;
	}
}

void Player::move(vec2 input, float seconds) {
	if (guided) return;
	roll_cooldown = std::max(0.f, roll_cooldown - seconds);
	if (rolling > 0) return roll_on(seconds);
	if (is_busy()) {
		velocity = vec2(0);
		mover->set_locomotion(0);
		return;
	}
	const bool wants = input != vec2(0);
	const float grip = slippery ? (wants ? 4 : 1.4f) : (wants ? 30 : 40);
	velocity = toward(velocity, input * top_speed(), grip * seconds);

	const vec2 before = ground();
	if (glm::length(velocity) > 0.01f) step(velocity * seconds);
	const float walked = glm::distance(before, ground());
	push(seconds);

	if (glm::length(input) > 0.1f) {
		facing = dir4(input);
		const float way = std::remainder(yaw_of(input) - rotation.y, 2 * PI);
		rotation.y += way * std::min(1.f, 14 * seconds);
	}
	mover->set_locomotion(std::min(walked / std::max(seconds, 0.0001f) / BASE_SPEED, 1.3f));
}

// A push slows down by 30 tiles a second each second. It goes as far at any frame rate.
void Player::push(float seconds) {
	const float before = glm::length(knockback);
	if (before <= 0.01f) return;
	const float after = std::max(0.f, before - 30 * seconds);
	const vec2 way = knockback / before;
	step(way * ((before * before - after * after) / 60));
	knockback = way * after;
}

void Player::roll_on(float seconds) {
	rolling = std::max(0.f, rolling - seconds);
	const float done = 1 - rolling / ROLL_TIME;
	velocity = roll_dir * ROLL_SPEED * (1 - 0.55f * done * done);
	step(velocity * seconds);
	if (rolling > 0) tumble(2 * PI * smoothstep(0, 1, done), 0.18f * std::sin(done * PI));
	else tumble(0, 0);
	if (rolling == 0 && slippery) velocity = roll_dir * BASE_SPEED;
	mover->set_locomotion(0);
}

// Head over heels about the hips. The shade stays on the ground.
void Player::tumble(float angle, float lift) {
	const vec3 hips{0, 0.55f, 0}, way = hips - pitched(angle) * hips + vec3(0, lift, 0);
	body->rotation.x = angle;
	body->position = way + vec3(0, up, 0);
	Object& shade = body->contact_shadow;
	shade.rotation.x = -angle;
	shade.position = pitched(-angle) * (vec3(0, 0.014f, 0) - way / body->avatar.scale.y);
}

// Onto what lies there, and down again. Scenes have a ground of their own.
void Player::climb(float seconds) {
	constexpr float QUICK = 16;  // for a step of exponential easing
	if (guided || !footing) up = 0;
	else follow(up, footing(ground()), QUICK, seconds);
	if (!riding && rolling <= 0) body->position.y = up;
}

// ---- showing

// He turns to whoever looks on, which is down on the screen.
static void show_prize(CharacterRig& body, Prize& prize, float yaw, float seconds) {
	prize.advance(seconds);
	body.rotation.y = -std::remainder(yaw, 2 * PI) * prize.raised();
}

void Player::set_held(std::string_view item_id, int level) {
	held = item_id;
	const Category category = DB::category(item_id);
	mover->set_tool(HandTools::pose_for(item_id, category));
	const bool in_hand = category == Category::weapon || category == Category::tool;
	hand->model = in_hand ? HandTools::mesh(item_id, level) : nullptr;
	carried->model = in_hand || item_id.empty() ? nullptr : ModelCache::item(item_id);
	show_held(0);
}

void Player::show_item(std::string_view item_id, float seconds) {
	static_cast<Prize&>(*shown).show(ModelCache::item(item_id), seconds);
	hold_timer = seconds;
	found_at_work = mover->is_acting();
	mover->play_action(HumanAction::hold);  // unless something else plays
	show_held(0);
}

void Player::advance(float seconds) {
	time += seconds;
	show_held(seconds);
	if (flash_time > 0) {
		flash_time -= seconds;
		body->set_flash(std::clamp(flash_time / FLASH, 0.f, 1.f));
	}
	if (invincible > 0) {
		invincible -= seconds;
		body->visible = invincible <= 0 || rolling > 0 || flash_time > 0 || int(invincible * 12) % 2 == 0;
	}
	climb(seconds);
	const Ref<HumanMotion> moved = mover;
	mover->advance(seconds);
	if (moved) {
		auto& prize = static_cast<Prize&>(*shown);
		const bool at_work = mover->is_acting() && mover->current_action() != HumanAction::hold;
		found_at_work &= at_work;
		if ((at_work && !found_at_work) || rolling > 0 || glm::length(velocity) > 0.5f) {
			prize.put_away();
			hold_timer = 0;
		}
		show_prize(*body, prize, rotation.y, seconds);
	}
	if (moved && rolling > 0) curl(smoothstep(0, 0.25f, std::min(1 - rolling / ROLL_TIME, rolling / ROLL_TIME)));
}

// Over the pose that the motion has given: knees to the chest, chin down, arms around the shins.
void Player::curl(float amount) {
	const auto turn = [&](Joint left, vec3 by) {
		for (const int right: {0, 1}) body->joint(Joint(int(left) + right)).rotation += by * amount;
	};
	body->joint(Joint::torso).rotation.x += 0.5f * amount;
	body->joint(Joint::head).rotation.x += 0.5f * amount;
	turn(Joint::left_leg, {-2.1f, 0, 0});
	turn(Joint::left_shin, {2.2f, 0, 0});
	turn(Joint::left_arm, {-1.1f, 0, 0});
	turn(Joint::left_forearm, {-0.5f, 0, 0});
}

void Player::show_held(float seconds) {
	const auto raise = [](Shape& thing, float height) {
		if (thing.model) thing.position.y = height - thing.model->bounds().low.y * thing.scale.y;
	};
	hold_timer = std::max(0.f, hold_timer - seconds);
	const bool proud = static_cast<Prize&>(*shown).visible;
	hand->visible = !proud;
	carried->visible = !proud && hold_timer <= 0 && rolling <= 0 && !mover->is_acting();
	raise(*carried, head_top + 0.03f + 0.03f * std::sin(3 * time));
	carried->rotation.y = 0.25f * std::sin(1.2f * time);
}
