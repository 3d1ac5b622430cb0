/*
 * Animates one creature: the wanted velocity, loop and gestures are noted by the setters, and
 * advance() turns them into joint transforms. It eases the weights of the loops, lays idle life
 * and the current gesture over the loop's pose, smooths sudden changes and writes the result to
 * the joints, counted from rest. Body and limbs are then lifted clear of the ground and the feet
 * planted. The end of a gesture is announced last, because a listener may delete this object.
 */
#include "world/creatures/motion.h"

#include "engine/drawing/mesh_kit.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "world/creatures/posing.h"

constexpr float GRASS = 0.03f;  // how high mouths are when they eat, in tiles

// Chance is seeded with the creature's number, so a creature repeats its own habits while others
// differ. chance must be declared before tempo, which draws from it.
CreatureMotion::CreatureMotion(Creature& moved)
	: Object("CreatureMotion"),
	  creature(moved),
	  steps(moved),
	  chance(moved.number()),
	  tempo(float(chance.real(0.93, 1.07))),
	  blink(0) {
	now.family = moved.kind.family;
	now.id = moved.kind.id;
	// A random start keeps a herd from moving in step.
	now.time = chance.real(0, 20);
	now.phase = float(chance.real());
	breathed = float(now.time);
	blink = Blink(now.time + chance.real(0.5, 3.5));
	next_flick = now.time + chance.real(1, 4);
	look_left = float(chance.real(0, 2));
	// Gives a creature that is already shown its first pose at once.
	advance(0);
}

void CreatureMotion::set_velocity(vec2 wanted) {
	velocity = wanted;
	const bool rests = base == CreatureLoop::sleep || base == CreatureLoop::graze || base == CreatureLoop::dance ||
					   base == CreatureLoop::sit;
	// Walking ends a resting loop, except for burrowers, which keep theirs. Flying and swimming go
	// on while it moves.
	if (rests && glm::length(velocity) > 0.05f && now.family != CreatureFamily::burrower) base = CreatureLoop::idle;
}

void CreatureMotion::set_loop(CreatureLoop wanted) {
	base = wanted;
	if (creature) creature->float_on_water(wanted == CreatureLoop::swim);
}

void CreatureMotion::play(Gesture wanted, float seconds_until_the_blow_lands) {
	// Death can't be interrupted, not even by a hit.
	if (dead || playing == Gesture::die) return;
	// A hit has its own clock and is laid over whatever is playing, so it doesn't break off that
	// gesture; a second hit starts the clock again.
	if (wanted == Gesture::hit) {
		hurt = 0;
		return;
	}
	if (heart) heart->visible = false;
	// The new gesture sets out from the pose last shown, so that nothing jumps.
	passage.begin(last);
	playing = wanted;
	played = 0;
	blow = std::max(seconds_until_the_blow_lands, 0.02f);
}

void CreatureMotion::advance(float seconds) {
	if (!creature || dead || !creature->shown()) return;
	// The mines squeeze bodies to nothing: then there is no ground to stand on.
	const vec3 squeezed = glm::abs(creature->scale * creature->avatar.scale);
	// The time still runs while it is squeezed, but the joints are left alone, because standing on
	// the ground divides by the scale.
	const bool seen = std::min({squeezed.x, squeezed.y, squeezed.z}) > 0.001f;
	seconds = std::clamp(seconds, 0.f, 0.1f);  // after a hitch the motion is late, but skips nothing
	now.time += seconds;
	const float size = std::max(creature->avatar.scale.x, 0.001f);
	// Poses are worked out in the avatar's own units: a height of 1.2 at scale 2 counts as 0.6.
	now.height = creature->height / size;
	now.hover = creature->hover / size;
	now.leg = creature->joint(Limb::leg1) ? creature->pivot(Limb::leg1).y : 0.3f * now.height;
	move_on(seconds);

	CreaturePose pose = CreaturePoses::loops(now);
	live(pose, seconds);
	if (playing) {
		played += seconds;
		CreaturePoses::add(pose, now, *playing, played, blow);
	}
	// Kept before the hit is added, so a later passage doesn't start from a flinch.
	pose = last = passage.step(pose, seconds);
	if (hurt >= 0) {
		hurt += seconds;
		CreaturePoses::add(pose, now, Gesture::hit, hurt, 0);
	}
	if (seen) apply(pose);
	show_flash();
	if (playing == Gesture::happy) show_heart();
	if (playing == Gesture::die) show_smoke();

	// Goes null if a listener deletes this object, and then no member may be touched any more.
	const Ref<CreatureMotion> alive = this;
	if (hurt >= CreaturePoses::duration(Gesture::hit)) {
		// Cleared before the signal, so a listener can start another hit.
		hurt = -1;
		finished.emit(Gesture::hit);
		if (!alive) return;
	}
	if (playing && played >= CreaturePoses::duration(*playing, blow)) end_gesture();
}

void CreatureMotion::end_gesture() {
	// Copied and cleared before the signal, so a listener may call play() at once. That would be
	// lost if the reset came afterwards.
	const Gesture done = *playing;
	playing.reset();
	passage.begin(last);
	if (heart) heart->visible = false;
	if (done == Gesture::die) {
		// advance() returns early from now on, so the body stays shrunk to nothing.
		dead = true;
		for (const Limb limb: {Limb::body, Limb::mound})
			if (Object* joint = creature->joint(limb)) joint->scale = vec3(0);
		creature->shade.visible = false;
		creature->set_flash(0);
		if (smoke) smoke->visible = false;
	}
	finished.emit(done);
}

// ---- what goes on by itself

void CreatureMotion::move_on(float seconds) {
	const bool still = playing == Gesture::eat || playing == Gesture::peck || playing == Gesture::die;
	// The wanted velocity is kept, and the creature walks on when the gesture is over.
	const vec2 goes = still ? vec2(0) : velocity;
	const vec3 ahead =
		yawed(-creature->rotation.y) * vec3(goes.x, 0, goes.y) / std::max(creature->avatar.scale.x, 0.001f);
	follow(now.way, {ahead.x, ahead.z}, 8, seconds);
	steps.move_on(*creature, goes, tempo, seconds, now);
	// The chosen loop moves towards 1 and the others towards 0, so two loops blend while they
	// change.
	const auto turn_to = [&](float& weight, CreatureLoop loop, float rate) {
		follow(weight, base == loop ? 1.f : 0.f, rate, seconds);
	};
	turn_to(now.sleep, CreatureLoop::sleep, now.family == CreatureFamily::burrower ? 14 : 4);  // gone in a moment
	turn_to(now.graze, CreatureLoop::graze, 4);
	turn_to(now.dance, CreatureLoop::dance, 4);
	turn_to(now.fly, CreatureLoop::fly, 4);
	turn_to(now.swim, CreatureLoop::swim, 4);
	turn_to(now.sit, CreatureLoop::sit, 5);
}

// Looks about, breathes, flicks ears and tail, blinks.
void CreatureMotion::live(CreaturePose& pose, float seconds) {
	const float calm = (1 - now.walk) * (1 - now.sleep), h = now.height;
	if (look_left -= seconds; look_left <= 0) {
		look_left = float(chance.real(1, 4.2));
		const bool ahead = chance.chance(0.3);
		const float aside = float(chance.real(-0.55, 0.55)), down = float(chance.real(-0.22, 0.18));
		look_goal = ahead ? vec2(0) : vec2(aside, down);
	}
	// Birds turn their heads in quick jerks, the others slowly.
	follow(look, look_goal, now.family == CreatureFamily::bird ? 18 : 3.5f, seconds);
	// Without a head joint the eyes slide over the body instead. Walking and sleeping both calm
	// this down.
	if (creature->joint(Limb::head)) pose[Limb::head].turn += vec3(look.y, look.x, -0.12f * look.x) * calm;
	else pose[Limb::eyes].move += vec3(0.05f * look.x, -0.03f * look.y, 0) * h * calm;

	breathed += seconds * (creature->height < 0.7f ? 2.1f : 1.5f) * (1 - 0.45f * now.sleep);  // slow and deep in sleep
	// Wrapped to one turn, so the float keeps its precision over a long game.
	breathed = std::fmod(breathed, 2 * PI);
	const float breath = std::sin(breathed) * (1 + 1.5f * now.sleep);
	pose[Limb::body].scale *= vec3(1 + 0.008f * breath, 1 + 0.014f * breath, 1 + 0.008f * breath);

	if (now.time >= next_flick) {
		flick = 0;
		next_flick = now.time + chance.real(1.2, 5.2);
	}
	// Runs from 0 to 1 in 0.4 seconds; -1 means no flick.
	if (flick >= 0) flick += seconds / 0.4f;
	if (flick >= 1) flick = -1;
	// One full swing that dies away: 0.75 after a quarter of the time, 0 at the end.
	const float jerk = flick < 0 ? 0 : std::sin(2 * PI * flick) * (1 - flick) * (1 - now.sleep);
	const float sway = 0.1f * float(std::sin(1.4 * now.time)), swing = 0.1f * float(std::sin(1.05 * now.time));
	pose[Limb::tail].turn += vec3(0, 0.4f * jerk + sway, 0.55f * jerk + swing) * (1 - 0.8f * now.sleep);
	// The tip follows the tail 1.2 radians late, about 0.86 seconds in the slower-looking sway, so
	// the tail bends like a whip.
	const float late = float(std::sin(1.4 * now.time - 1.2)), later = float(std::sin(1.05 * now.time - 1.2));
	pose[Limb::tip].turn += vec3(0.1f * late, 0.25f * late + 0.6f * jerk, 0.25f * later) * (1 - 0.8f * now.sleep);
	pose[Limb::ears].turn += vec3(0.3f, 0, 0.18f) * jerk;

	// The larger of blink and sleep wins, so a sleeper's eyes stay shut. Fully closed eyes keep 12
	// percent of their height if there are no lids.
	const float closed = std::max(blink.step(now.time, seconds, float(chance.real(1.8, 5.4))), now.sleep);
	// Where lids are drawn below the eyes, these go altogether.
	if (creature->avatar.bends && closed > 0.8f) pose[Limb::eyes].scale = vec3(0.001f);
	else pose[Limb::eyes].scale.y *= 1 - 0.88f * closed;
}

// ---- the body

void CreatureMotion::apply(const CreaturePose& pose) {
	// The pose is added to the joints, so without going back to rest first it would pile up frame
	// after frame.
	creature->rest();
	for (int i = 0; i < LIMBS; ++i) {
		Object* joint = creature->joint(Limb(i));
		if (!joint) continue;
		const CreaturePose::Part& part = pose[Limb(i)];
		joint->position += part.move;
		joint->rotation += part.turn;
		joint->scale *= part.scale;
	}
	show_shade(pose[Limb::body]);
	// The outline is measured again only when the model changes.
	if (measured != creature->avatar.model) {
		measured = creature->avatar.model;
		outline = outline_of(*creature);
	}
	// The body must be at its final height before the feet are planted below it.
	stand(pose);
	steps.plant(*creature, *outline, pose);
	if (!steps.none() && pose.loose > 0.001f)
		for (const Limb leg: {Limb::leg1, Limb::leg2, Limb::leg3, Limb::leg4}) keep_above(leg, ground_of(pose));
}

float CreatureMotion::lowest_of(Limb limb, const mat4& parent) const {
	const Object* joint = creature->joint(limb);
	if (!joint) return 1e30f;
	// parent leads from the joint's parent to the avatar. A missing joint gave 1e30 above, which
	// no minimum picks.
	const mat4 at = parent * joint->transform();
	float low = lowest(at, (*outline)[size_t(limb)]);
	const auto below = [&](Limb first, Limb next) {
		// Pairs the limbs by number: leg2 goes on to knee2 and then foot2, or straight to foot2 if
		// there are no knees.
		const int which = int(limb) - int(first);
		if (which >= 0 && which < 4) low = std::min(low, lowest_of(Limb(int(next) + which), at));
	};
	below(Limb::leg1, creature->joint(Limb::knee1) ? Limb::knee1 : Limb::foot1);
	below(Limb::knee1, Limb::foot1);
	return low;
}

// It goes along with the body, grows and shrinks with it, and knows how high that is.
void CreatureMotion::show_shade(const CreaturePose::Part& body) {
	const vec3 moved = body.move * creature->avatar.scale;
	creature->raise(creature->avatar.position.y);
	Shape& shade = creature->shade;
	shade.position = {moved.x, shade.position.y, moved.z};
	shade.scale *= vec3(body.scale.x, 1, body.scale.z);
	const float about = creature->avatar.position.y + creature->pivot(Limb::body).y * creature->avatar.scale.y;
	// Squashes the height about the body's pivot: with the pivot at 0.5, a top of 1 and a scale of
	// 0.5 it becomes 0.75.
	shade.own.x = std::max(glm::mix(about, shade.own.x, body.scale.y) + moved.y, 0.f);
	shade.own.y *= body.scale.y;
	shade.own.z /= 1 + std::max(moved.y, 0.f) / std::max(0.5f * creature->height, 0.1f);
}

static void raise(Object& joint, const mat4& parent, float by) {
	// "by" is in the avatar's frame and the position in the parent's, so the parent's turn and
	// scale are undone. Its shift plays no part in a distance.
	joint.position += glm::inverse(mat3(parent)) * vec3(0, by, 0);
}

// In the avatar's frame. Pools of water and moles' holes go deeper, and the mines throw monsters into the air.
float CreatureMotion::ground_of(const CreaturePose& pose) const {
	// An avatar raised by 0.2 at scale 2 has the ground at -0.1.
	return -creature->avatar.position.y / creature->avatar.scale.y - pose.below;
}

mat4 CreatureMotion::above(const Object& joint) const {
	const Object* parent = joint.parent();
	// The avatar's own transform is left out. The joint has to hang somewhere below the avatar, or
	// the climb finds no end.
	return parent == &creature->avatar ? mat4(1) : above(*parent) * parent->transform();
}

void CreatureMotion::keep_above(Limb limb, float ground, float mouth) {
	Object* joint = creature->joint(limb);
	if (!joint) return;
	const mat4 parent = above(*joint);
	const float low = lowest_of(limb, parent), least = std::max(low, ground);
	// With mouth at 0 the limb is only raised if it is too low. At 1 its lowest point goes to the
	// grass, down as well as up.
	const float wanted = glm::mix(least, GRASS / creature->avatar.scale.y, mouth);
	if (wanted != low && low < 1e20f) raise(*joint, parent, wanted - low);
}

// Mouths meet the grass, and nothing is below the ground: the body is raised as a whole, what hangs on it by itself.
void CreatureMotion::stand(const CreaturePose& pose) {
	const float ground = ground_of(pose);
	Object& body = *creature->joint(Limb::body);
	const mat4 trunk = body.transform();
	float low = lowest(trunk, (*outline)[size_t(Limb::body)]);
	// Without steps the legs count as part of the body, which is then raised as a whole.
	if (steps.none())
		low = std::min({low, lowest_of(Limb::leg1, trunk), lowest_of(Limb::leg2, trunk)});  // a part of it
	if (low < ground) body.position.y += ground - low;
	// Depends on the order of Limb: these are the numbers from 1 up to the first leg.
	for (int i = 1; i < int(Limb::leg1); ++i) keep_above(Limb(i), ground, Limb(i) == Limb::head ? pose.mouth : 0);
	keep_above(Limb::grown_up, ground);
	keep_above(Limb::tip, ground);
}

// ---- signs

void CreatureMotion::show_flash() {
	float flash = hurt >= 0 ? std::clamp(1 - hurt / 0.3f, 0.f, 1.f) : 0;
	// Dying flashes twice, fading over a quarter of a second and then pulsing between 0.24 and
	// 0.44.
	if (playing == Gesture::die) flash = std::max({flash, 1 - played / 0.25f, arc(played, 0.24f, 0.44f)});
	if (creature->avatar.own.a != flash) creature->set_flash(flash);
}

static void draw_heart(MeshKit& kit) {
	kit.kind = KIND_GLOW;
	for (const float side: {-0.055f, 0.055f}) kit.sphere({side, 0.04f, 0}, {0.068f, 0.068f, 0.05f}, "f25f7a", 10, 6);
	// Half a turn puts the cone's tip down, and the depth shrinks to 0.45. Two negative axes keep
	// the triangles facing out.
	kit.cone({0, 0.03f, 0}, 0.11f, 0.14f, "f25f7a", 10, mat3(vec3(-1, 0, 0), vec3(0, -1, 0), vec3(0, 0, 0.45f)));
	kit.sphere({-0.07f, 0.07f, 0.035f}, {0.022f, 0.018f, 0.012f}, "ffd0da", 6, 4);
}

void CreatureMotion::show_heart() {
	// Built when first needed, then only hidden and shown again.
	if (!heart) {
		const ModelRef model = ModelCache::get("creature's heart", draw_heart, 3);
		heart = &creature->add<Shape>("Emote", model, KitMaterial::shared(), false);
	}
	const float t = played, pop = smoothstep(0, 0.18f, t) * (1 - smoothstep(0.9f, 1.15f, t)), h = creature->height;
	heart->visible = pop > 0.01f;
	heart->position = {0, h + 0.12f + 0.25f * t + creature->avatar.position.y, 0};
	// Undoes the creature's own turn, so the heart faces the same way however it stands.
	heart->rotation = {0, -creature->rotation.y, 0.15f * std::sin(7 * t)};
	heart->scale = vec3(std::clamp(0.9f * h, 0.7f, 1.6f) * std::max(pop, 0.001f) * (1 + 0.35f * arc(t, 0.1f, 0.3f)));
}

static void draw_smoke(MeshKit& kit) {
	constexpr Colour smoke("efe7d8");
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < 8; ++i) {
		const float a = 2 * PI * float(i) / 8;
		kit.sphere({0.22f * std::cos(a), 0.05f + 0.05f * float(i % 2), 0.22f * std::sin(a)},
			0.1f + 0.02f * float(i % 3), smoke.darkened(0.06f * float(i % 2)), 8, 5);
	}
	kit.sphere({0, 0.16f, 0}, {0.15f, 0.13f, 0.15f}, smoke.lightened(0.04f), 9, 6);
	kit.sphere({0.08f, 0.28f, 0.04f}, 0.09f, smoke, 7, 5);
}

void CreatureMotion::show_smoke() {
	if (!smoke) {
		const ModelRef model = ModelCache::get("creature's smoke", draw_smoke);
		smoke = &creature->add<Shape>("Poof", model, KitMaterial::shared(), false);
	}
	// It fades by shrinking, not by growing clearer: size is multiplied by fade, which falls from
	// 0.62 to 1.05 seconds.
	const float t = played, grow = smoothstep(0.2f, 0.42f, t), fade = 1 - smoothstep(0.62f, 1.05f, t);
	smoke->visible = t > 0.2f && fade > 0.01f;
	const float size = std::max(1.6f * creature->radius, 0.32f) * (0.3f + 0.9f * grow) * std::max(fade, 0.001f);
	smoke->scale = size * vec3(1, 0.8f + 0.4f * grow, 1);
	smoke->position = {0, 0.1f * grow + creature->avatar.position.y, 0};
	smoke->rotation.y = 2 * t;
}
