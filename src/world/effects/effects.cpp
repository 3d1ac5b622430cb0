/*
 * Shows what lasts for a moment: bits that fly about, dropped items, words, signs and falling
 * trees. Particles are plain records, drawn as copies of a few models that move_particles fills
 * anew each frame. The others are shared records, in one list per kind, that refer to an object on
 * show. advance moves the particles first and then sends each list through go_on, which asks the
 * matching move whether a record goes on and otherwise takes its object away. Callbacks for
 * collecting and for sounds run in the middle of this and may change the lists, so go_on walks
 * over a copy.
 */
#include "world/effects/effects.h"

#include "engine/drawing/mesh_kit.h"
#include "engine/drawing/shader.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/effects/effects_signs.h"
#include "world/people/figure.h"
#include "world/people/poses.h"

#include <cmath>

constexpr size_t MOST_PARTICLES = 280;  // a burst adds none beyond them
constexpr float DROP_SCALE = 0.55f, DROP_REST = 0.18f;

constexpr struct {
	const char *one, *other;
} PALETTES[] = {
	{"7a5236", "9a6a46"},  // dirt
	{"a8dbe8", "d2f0f4"},  // water
	{"6f9e46", "9cc25a"},  // leaves
	{"a57b4f", "7a5a3a"},  // wood
	{"9a968a", "c0bcae"},  // rock
	{"fff2a8", "ffffff"},  // sparkle
	{"7fae4a", "a8c85a"},  // grass
	{"e8e4d8", "cfc8b8"},  // smoke
	{"7ad04a", "a8f070"},  // slime
	{"ff7a8a", "ffb0b8"},  // heart
	{"f2c14e", "fff0a0"},  // gold
	{"ffffff", "dfe8f0"},  // snow
};
// This checks the number of rows, not their order: a new kind needs its colours in the row that
// matches its place in Burst.
static_assert(std::size(PALETTES) == count_of<Burst>());

static vec4 tint(Burst kind, int index) {
	const auto& [one, other] = PALETTES[size_t(kind)];
	return vec4(Shaders::light_of(index % 2 ? other : one), 0);
}

// A flat one stands upright before the camera, which always looks down at the same angle.
static const mat3 UPRIGHT = pitched(glm::radians(-44.f));

static void draw_spark(MeshKit& kit) {
	kit.kind = KIND_GLOW;
	for (const vec3 tip: {vec3(1, 0, 0), vec3(-1, 0, 0), vec3(0, 1.5f, 0), vec3(0, -1.5f, 0)})
		kit.rod({}, UPRIGHT * tip, 0.42f, 0, {}, 4);
}

static void draw_heart(MeshKit& kit) {
	kit.push(mat4(UPRIGHT));
	for (const float side: {-0.45f, 0.45f}) kit.sphere({side, 0.35f, 0}, vec3(0.62f, 0.6f, 0.45f), {}, 10, 6);
	// The cone is turned over by flipping two axes, x and y. Flipping y alone would mirror it and
	// turn its faces inside out.
	kit.cone({0, 0.15f, 0}, 1, 1.2f, {}, 10, mat3(vec3(-1, 0, 0), vec3(0, -1, 0), vec3(0, 0, 0.42f)));
	kit.pop();
}

Effects::Effects() : Object("Effects") {
	const auto add_pieces = [this](Piece piece, float shown_at, Model::Recipe recipe) {
		const auto model = std::make_shared<Model>(std::move(recipe), shown_at);
		// The copies belong to this object as children; pieces keeps plain pointers to them, so
		// they must not be removed before it.
		pieces[piece] = &add<Copies>("Pieces", model, KitMaterial::shared(), false);
	};
	add_pieces(bead, 0.15f, [](MeshKit& kit) { kit.sphere({}, 1, {}, 8, 4); });
	add_pieces(clod, 0.15f, [](MeshKit& kit) { kit.sphere({}, vec3(1, 0.7f, 1), {}, 5, 2); });
	add_pieces(leaf, 0.5f, [](MeshKit& kit) { kit.card({}, 1.1f, 2.1f, 0.3f, {}, {}, 6); });
	add_pieces(puff, 0.5f, [](MeshKit& kit) { kit.sphere({}, vec3(1, 0.9f, 1), {}, 14, 8); });
	add_pieces(spark, 0.5f, draw_spark);
	add_pieces(heart, 0.5f, draw_heart);
}

// ---- little pieces

void Effects::burst(Burst kind, vec3 at, int count, float power) {
	const auto is = [kind](auto... any) { return ((kind == any) || ...); };
	const bool smoke = is(Burst::smoke), light = is(Burst::sparkle, Burst::heart);
	// Near the limit a burst is cut short; older particles are not pushed out for it.
	for (int i = 0; i < count && particles.size() <= MOST_PARTICLES; ++i) {
		Particle one{};
		one.piece = smoke                                       ? puff
					: is(Burst::dirt, Burst::rock, Burst::wood) ? clod
					: is(Burst::leaves, Burst::grass)           ? leaf
					: is(Burst::sparkle, Burst::gold)           ? spark
					: is(Burst::heart)                          ? heart
																: bead;
		one.tint = tint(kind, i);
		one.size = between(0.045f, 0.105f) * (smoke ? 1.7f : 1);
		const float aside = between(-0.2f, 0.2f), ahead = between(-0.2f, 0.2f);
		one.at = at + vec3(aside, 0.15f, ahead);
		const float heading = between(0, 2 * PI), speed = between(0.6f, 1.8f) * power;
		const float up = between(1.6f, 3.2f) * power * (smoke || light ? 0.5f : 1);
		one.velocity = {std::cos(heading) * speed, up, std::sin(heading) * speed};
		// From 0 to a full turn and so never negative, which keeps it apart from DRAWN_OUT.
		one.tumble = heading;
		// Below zero for smoke, which therefore rises faster and faster instead of falling.
		one.gravity = light ? 1 : smoke ? -0.6f : 7;
		one.life = between(0.5f, 0.9f) * (smoke ? 1.8f : 1);
		particles.push_back(one);
	}
}

constexpr float DRAWN_OUT = -1;  // in place of a bead's tumbling: it is a thread along its way

// Fine threads from each hole of the rose, one drop after the other.
void Effects::water_arc(vec3 from, vec3 to, Object* pours) {
	can = pours;
	rose_seen = from;
	// Kept in the can's own space, so that move_particles can tell where the rose is after the can
	// has moved or turned.
	if (pours) rose = pours->from_world(from);
	constexpr int THREADS = 7, DROPS = 9;
	for (int i = 0; i < THREADS; ++i) {
		const float turn = 2 * PI * float(i) / THREADS, wide = i % 2 ? 0.32f : 0.17f;
		const vec3 out(std::cos(turn), 0, std::sin(turn));
		for (int j = 0; j < DROPS; ++j) {
			// Gravity takes gravity * flight² / 2 off the height on the way, and the added upward
			// speed gives just that back, so the drop comes down about where it is aimed. A flight
			// of 0.36 seconds starts with 4 * 0.36 / 2 = 0.72 upward. The age begins below zero
			// and staggers the drops: the last one of the last thread waits 0.35 seconds.
			const float flight = 0.36f + between(0, 0.03f), gravity = 4;
			const vec3 start = from + 0.035f * out, way = to + wide * out + vec3(0, 0.05f, 0) - start;
			particles.push_back({bead, tint(Burst::water, j), start, way / flight + UP * (gravity * flight / 2),
				-0.04f * float(j) - 0.005f * float(i), flight + 0.05f, 0.014f, gravity, DRAWN_OUT});
		}
	}
}

void Effects::move_particles(float seconds) {
	std::vector<Copies::Copy> shown[PIECES];
	const vec3 leaves_at = can ? can->to_world(rose) : rose_seen, moved = leaves_at - rose_seen;
	rose_seen = leaves_at;
	for (Particle& one: particles) {
		// Drops that still wait go along with the can; those on their way keep to their path.
		if (one.tumble == DRAWN_OUT && one.age < 0) one.at += moved;
		one.age += seconds;
		if (one.age >= 0) {
			one.velocity.y -= one.gravity * seconds;
			one.at += one.velocity * seconds;
		}
		float size = one.size * std::clamp((one.life - one.age) / 0.2f, 0.f, 1.f);
		// The root puts the largest size at a quarter of its life: it swells quickly and thins out
		// slowly.
		if (one.piece == puff) size = one.size * std::sin(PI * std::sqrt(std::clamp(one.age / one.life, 0.f, 1.f)));
		mat3 turn(size);
		if (one.piece == bead && one.tumble == DRAWN_OUT) {
			if (one.age < 0) continue;  // still in the can
			const vec3 along = glm::normalize(one.velocity), aside = glm::normalize(glm::cross(along, vec3(0, 0, 1)));
			// The model's y axis is laid along the flight and stretched to 4.5 times the width,
			// which makes a thread of the bead.
			turn = mat3(size * aside, 4.5f * size * along, size * glm::cross(aside, along));
		}
		if (one.piece == leaf) turn = yawed(one.tumble + 5 * one.age) * pitched(one.tumble + 9 * one.age) * size;
		shown[one.piece].push_back({placed(one.at, turn), one.tint});
	}
	std::erase_if(particles, [](const Particle& one) { return one.age >= one.life || one.at.y < -0.05f; });
	for (int i = 0; i < PIECES; ++i)
		if (!shown[i].empty() || !pieces[i]->copies().empty()) pieces[i]->set(std::move(shown[i]));
}

// ---- things

Shape& Effects::add_item(std::string_view id, vec3 at, float scale) {
	Shape& shape = add<Shape>("Item", ModelCache::item(id), KitMaterial::shared());
	shape.position = at;
	shape.scale = vec3(scale);
	return shape;
}

void Effects::drop_item(Stack stack, vec3 at, float delay, bool homing) {
	const float heading = between(0, 2 * PI), speed = between(0.4f, 1.1f), up = between(3, 4);
	// The stack is moved into the record further down, so its id has to be read before.
	Shape& shape = add_item(stack.id, at + vec3(0, 0.3f, 0), DROP_SCALE);
	const vec3 velocity{std::cos(heading) * speed, up, std::sin(heading) * speed};
	// A delay is an age below zero: until it reaches zero, move leaves the item hanging where it
	// was put.
	drops.push_back(std::make_shared<Drop>(Drop{shape, std::move(stack), velocity, -delay, homing}));
}

std::vector<Effects::Loose> Effects::loose_drops() const {
	std::vector<Loose> all;
	for (const auto& drop: drops)
		if (drop->shown) all.push_back({drop->stack, drop->shown->position});
	return all;
}

std::vector<Effects::Loose> Effects::take_drops() {
	std::vector<Loose> taken = loose_drops();
	// The list is emptied before the shapes go. Speed and age are not handed over, just the stack
	// and its position.
	for (const auto& drop: std::exchange(drops, {}))
		if (drop->shown) drop->shown->remove();
	return taken;
}

bool Effects::move(Drop& drop, float seconds) {
	drop.age += seconds;
	if (drop.age < 0) return true;
	Shape& shape = *drop.shown;
	shape.rotation.y += 2.5f * seconds;
	// Without a player the way is so long that no magnet reaches.
	const vec3 way = player ? player->position + vec3(0, 0.6f, 0) - shape.position : vec3(1e9f);
	if (!drop.grounded) {
		drop.velocity.y -= 14 * seconds;
		shape.position += drop.velocity * seconds;
		if (shape.position.y > DROP_REST || drop.velocity.y >= 0) return true;
		shape.position.y = DROP_REST;
		// A fast landing bounces with 0.4 of its speed: 5 down becomes 2 up. It then comes back
		// too slow for the 2.5 asked here, and lies still.
		if (drop.velocity.y < -2.5f) drop.velocity *= vec3(0.6f, -0.4f, 0.6f);
		else drop.grounded = true;
		return true;
	}
	const float distance = glm::length(way);
	// Once it flies it keeps following, even if the player runs out of reach. A homing one sets
	// off from any distance, but later, so that one sees it lie first.
	if (drop.age > 0.35f && (distance < magnet || (drop.homing && drop.age > 0.6f))) drop.flying = true;
	if (!drop.flying || !player) {
		shape.position.y = DROP_REST + 0.04f * std::sin(3 * drop.age);
		return true;
	}
	// A share of the way that is left, so it slows down as it gets near. At 60 frames a second
	// this is a fifth each frame; the limit of 1 keeps a long frame from overshooting.
	shape.position += way * std::min(1.f, 12 * seconds);
	shape.scale = vec3(DROP_SCALE + (0.3f - DROP_SCALE) * std::clamp(1 - distance, 0.f, 1.f));
	return distance >= 0.35f || arrive(drop);
}

// Whoever collects may warp and take all drops along: this one is not among them meanwhile, or it would be there twice.
bool Effects::arrive(Drop& drop) {
	const auto place =
		std::find_if(drops.begin(), drops.end(), [&](const auto& other) { return other.get() == &drop; });
	// This holds on to the record, as erasing it from the list would otherwise give up a share
	// that is needed below.
	const std::shared_ptr<Drop> kept = *place;
	drops.erase(place);
	// It is gone if nobody collects, if collect says so or if nothing is left of the stack.
	// Otherwise the rest is put down beside the player.
	if (!collect || collect(drop.stack) || drop.stack.n <= 0) return false;
	drop.flying = drop.homing = false;
	// For two seconds move does nothing with it, and the magnet waits another 0.35. Without this
	// pause it would fly straight back to someone who has no room.
	drop.age = -2;
	drop.shown->scale = vec3(DROP_SCALE);  // it shrank on its way to him
	if (player) drop.shown->position = player->position + vec3(0.8f, DROP_REST, 0.4f);
	drops.push_back(kept);
	return true;
}

void Effects::hop(std::string_view item_id, vec3 from, vec3 to, float delay) {
	Shape& shape = add_item(item_id, from, 0.75f);
	shape.visible = delay <= 0;
	hops.push_back(std::make_shared<Hop>(Hop{shape, from, to, -delay}));
}

bool Effects::move(Hop& hop, float seconds) {
	hop.age += seconds;
	if (hop.age < 0) return true;
	const float way = std::min(hop.age / 0.5f, 1.f);
	hop.shown->visible = true;
	hop.shown->position = glm::mix(hop.from, hop.to, way) + vec3(0, 1.1f * std::sin(way * PI), 0);
	hop.shown->rotation.y += 8 * seconds;
	if (way < 1) return true;
	burst(Burst::sparkle, hop.to, 3, 0.4f);
	return false;
}

// ---- words and signs

void Effects::text(vec3 at, Wording words, Colour colour, float size) {
	const bool large = size >= 44;
	TextSign& label = add<TextSign>("Text", std::move(words),
		TextStyle{.size = size, .font = {large ? Weight::bold : Weight::regular}, .across = 0.5f},
		Ink{colour, "3b2a1a", large ? 4.f : 2.5f});
	label.position = at + vec3(0, 1.6f, 0);
	label.unit = 0.009f;
	label.faces_camera = label.over_all = true;
	texts.push_back(std::make_shared<Text>(Text{label}));
}

bool Effects::move(Text& text, float seconds) {
	constexpr float LIFE = 1.1f;
	text.age += seconds;
	text.shown->position.y += 0.8f * seconds;
	// It stays clear for the first 0.66 seconds and fades during the remaining 0.44.
	text.shown->tint.a = 1 - smoothstep(0.6f, 1, text.age / LIFE);
	return text.age < LIFE;
}

static Emblem& add_sign(Object& to, const Drawing& drawing, float unit, vec3 at) {
	Emblem& sign = to.add<Emblem>("Sign", drawing, Colour());
	sign.position = at;
	sign.unit = unit;
	sign.faces_camera = sign.over_all = true;
	return sign;
}

static Face face_of(Emote kind) {
	switch (kind) {
	case Emote::heart: return Face::soft;
	case Emote::happy:
	case Emote::music: return Face::laugh;
	case Emote::exclaim: return Face::amazed;
	case Emote::question: return Face::doubt;
	case Emote::sweat: return Face::worried;
	case Emote::angry: return Face::cross;
	case Emote::sleep:
	case Emote::dots: break;
	}
	return Face::calm;
}

static void show_feeling(Object& who, Emote kind) {
	constexpr float LONG = 2.2f;  // seconds
	if (auto* const person = dynamic_cast<CharacterRig*>(&who)) return person->feel(face_of(kind), LONG);
	// The one who feels may be a plain object around the figure, so its direct children are looked
	// through too.
	for (const auto& part: who.children())
		if (auto* const person = dynamic_cast<CharacterRig*>(part.get())) person->feel(face_of(kind), LONG);
}

void Effects::emote(Object& over, Emote kind, float height) {
	show_feeling(over, kind);
	for (const auto& old: bubbles)
		if (old->shown && old->shown->parent() == &over) old->shown->remove();
	// The sign is a child of the one below it and so goes where that one goes. The record of a
	// bubble removed above is dropped by go_on.
	Emblem& sign = add_sign(over, emote_drawing(kind), 0.012f, {0, height, 0});
	sign.scale = vec3(0);
	bubbles.push_back(std::make_shared<Bubble>(Bubble{sign, height}));
}

bool Effects::move(Bubble& bubble, float seconds) {
	bubble.age += seconds;
	// It grows from nothing within a sixth of a second, and swells to 1.25 and back in the first
	// 0.39.
	const float pop = 1 + 0.25f * std::sin(std::min(8 * bubble.age, PI));
	bubble.shown->scale = vec3(pop * std::min(1.f, 6 * bubble.age));
	bubble.shown->position.y = bubble.base + 0.05f * std::sin(3 * bubble.age);
	return bubble.age < 1.6f;
}

constexpr const char* STAR_COLOURS[] = {"d8dee6", "f6c445", "b77cf0"};  // silver, gold, violet

// Silver, gold, violet, silver, ... ever slower, until the one that it is.
void Effects::quality_star(vec3 at, int64_t quality, bool loud) {
	const int q = int(std::clamp<int64_t>(quality, 1, 3));
	// The colours repeat every three, so the count is raised until the last one fits. For gold it
	// starts at 6 and ends at 8, whose last index, 7, leaves 1 when divided by 3.
	int count = 2 + 2 * q;
	while ((count - 1) % 3 + 1 != q) ++count;
	std::vector<float> switches = {0};
	// Entry i is the time at which colour i begins. With four colours the gaps are 0.045, 0.05 and
	// 0.065 seconds.
	for (int i = 0; i + 1 < count; ++i)
		switches.push_back(switches.back() + 0.045f + 0.02f * float(i * i) / float(count));
	// Before violet it holds its breath a little longer.
	if (q == 3) switches.back() += 0.22f;
	Emblem& sign = add_sign(*this, star_drawing(), 0.011f, at + vec3(0, 1.15f, 0));
	sign.tint = STAR_COLOURS[0];
	sign.scale = vec3(0);
	stars.push_back(std::make_shared<Star>(Star{sign, q, loud, sign.position, std::move(switches)}));
}

void Effects::flicker(Star& star) {
	const int last = int(star.switches.size()) - 1;
	// Searched from the end for the latest colour that has begun. The first begins at 0, so the
	// search ends there at the latest. A long frame may skip colours and then gives a single
	// sound.
	int colour = last;
	while (star.switches[size_t(colour)] > star.age) --colour;
	if (colour == star.colour) return;
	star.colour = colour;
	star.shown->tint = STAR_COLOURS[colour % 3];
	if (colour == last) star.pop = 0;
	if (!star.loud || !sound) return;
	constexpr const char* CHIMES[] = {"pickup", "sparkle", "perfect"};
	if (colour == last) sound(CHIMES[star.quality - 1], float(-8 + 2 * star.quality), 1);
	else sound("tick", -14, 1 + 0.06 * colour);
}

void Effects::show_star(Star& star, float size, float height, float opacity) {
	star.shown->scale = vec3(std::min(size, 6 * (star.age + 0.05f)));
	star.shown->position.y = star.base.y + height;
	star.shown->tint.a = opacity;
}

bool Effects::move(Star& star, float seconds) {
	star.age += seconds;
	flicker(star);
	// flicker has called out for a sound, so the sign is looked for again before it is used.
	if (!star.shown) return false;
	if (star.pop < 0) {
		const float rise = 0.25f * std::min(star.age, star.switches.back());
		show_star(star, 0.62f + 0.08f * std::sin(30 * star.age), rise, 1);
		return true;
	}
	// pop is exactly zero in the frame that brings the last colour, and moves on right after, so
	// this happens once: 14 pieces for gold, 18 for violet, none for silver.
	if (star.pop == 0 && star.quality > 1)
		burst(star.quality == 2 ? Burst::gold : Burst::sparkle, star.shown->position, 6 + 4 * star.quality, 0.6f);
	star.pop += seconds;
	const float swell = 0.45f * std::max(0.f, 1 - 5 * star.pop) * (1 + 0.3f * float(star.quality));
	show_star(star, 0.7f + swell, 0.5f * star.pop, 1 - smoothstep(0.55f, 1, star.pop));
	return star.pop <= 1;
}

// ---- a felled tree

// The same crown as before the last blow: its leaves are drawn as those of standing trees, and it doesn't turn.
void Effects::tree_fall(ModelRef mesh, vec3 at, float direction, const mat4& stance) {
	Object& tree = add<Object>("Tree");
	tree.position = at;
	tree.rotation.y = direction;
	// The object is turned to where the tree falls, and the copy inside is turned back by as much.
	// So the crown looks as it did, and just the axis it tips over has changed.
	tree.add<Copies>("Wood and leaves", std::move(mesh), KitMaterial::trees())
		.set({{placed({}, -direction, 1) * stance}});
	trees.push_back(std::make_shared<Tree>(Tree{tree, at}));
}

bool Effects::move(Tree& tree, float seconds) {
	constexpr float FALL = 0.9f, LIFE = 1.3f;
	tree.age += seconds;
	Object& shown = *tree.shown;
	const float way = std::min(tree.age / FALL, 1.f);
	// The square lets it start slowly and come down fast, nearly flat after 0.9 seconds. It then
	// shrinks until 1.3.
	shown.rotation.x = 1.45f * way * way;
	const float left = std::clamp(1 - (tree.age - FALL) / (LIFE - FALL), 0.f, 1.f);
	shown.scale = vec3(left);
	shown.position = tree.at + yawed(shown.rotation.y) * vec3(0, 0, 1.5f * (1 - left));  // into a heap of leaves
	if (tree.age < LIFE) return true;
	burst(Burst::leaves, shown.position + vec3(0, 0.5f, 0), 16);
	burst(Burst::smoke, shown.position + vec3(0, 0.2f, 0), 8);
	return false;
}

// ---- all of them

template <class One> void Effects::go_on(List<One>& list, float seconds, bool (Effects::*step)(One&, float)) {
	// The copy also keeps each record alive while its step runs, even if arrive takes it out of
	// the list or puts it back at the end.
	for (const auto& one: List<One>(list)) {
		if (one->shown && (this->*step)(*one, seconds)) continue;
		if (one->shown) one->shown->remove();
		// By value, not by place, as the list may have changed meanwhile. If arrive has already
		// taken the record out, nothing happens.
		std::erase(list, one);
	}
}

template <class One> void Effects::clear(List<One>& list) {
	for (const auto& one: std::exchange(list, {}))
		if (one->shown) one->shown->remove();
}

void Effects::advance(float seconds) {
	// Particles go first, so what the steps below throw out is moved and drawn from the next frame
	// on.
	move_particles(seconds);
	go_on(drops, seconds, &Effects::move);
	go_on(texts, seconds, &Effects::move);
	go_on(bubbles, seconds, &Effects::move);
	go_on(stars, seconds, &Effects::move);
	go_on(hops, seconds, &Effects::move);
	go_on(trees, seconds, &Effects::move);
}

void Effects::clear_world() {
	particles.clear();
	// Emptied at once rather than by the next move_particles, so no particle is seen in the new
	// place. Drops are left alone here: take_drops removes those and hands them over.
	for (Copies* piece: pieces) piece->set({});
	clear(texts);
	clear(bubbles);
	clear(stars);
	clear(hops);
	clear(trees);
}
