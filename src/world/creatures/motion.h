#pragma once
// Moves a creature: gait, loops and gestures, and what goes on by itself: breath, blinks, glances, feet that grip the
// ground.
//
//   CreatureMotion& motion = cow.add<CreatureMotion>(cow);
//   motion.set_velocity({0, 1.2f});               // whenever it changes
//   motion.set_loop(CreatureLoop::graze);
//   motion.play(Gesture::happy);                  // with a heart
//   motion.play(Gesture::attack, mark_seconds);   // leans back, and strikes when the mark is full
//   motion.advance(seconds);                      // once a frame, by its owner
#include "base/rng.h"
#include "base/signal.h"
#include "world/creatures/poses.h"
#include "world/creatures/steps.h"
#include "world/people/life.h"

#include <optional>

class CreatureMotion : public Object {
public:
	explicit CreatureMotion(Creature&);

	// Sent at the end of advance(), also for a death. A listener may do anything, even remove the creature. What another
	// gesture replaces ends without it.
	Signal<Gesture> finished;

	// Over the ground, in tiles a second along x and z of the world, as it really goes by: gait, stride and the direction
	// of the steps follow. Ends sleep, grazing and dancing, but not of a burrower: that one may move about below.
	void set_velocity(vec2);
	void set_loop(CreatureLoop);
	CreatureLoop loop() const { return base; }

	// Replaces another gesture. But a hit comes on top of whatever goes on: it flashes at once and ends no attack. After a
	// death nothing plays any more.
	void play(Gesture, float seconds_until_the_blow_lands = 0.4f);
	std::optional<Gesture> gesture() const { return playing; }  // no hit
	bool is_dead() const { return dead; }

	void advance(float seconds);  // does nothing while it is hidden

private:
	void move_on(float seconds);
	void live(CreaturePose&, float seconds);
	void apply(const CreaturePose&);
	void stand(const CreaturePose&);
	void keep_above(Limb, float ground, float mouth = 0);
	float lowest_of(Limb, const mat4& parent) const;
	float ground_of(const CreaturePose&) const;
	mat4 above(const Object& joint) const;
	void show_shade(const CreaturePose::Part& body);
	void show_flash();
	void show_heart();
	void show_smoke();
	void end_gesture();

	Ref<Creature> creature;
	ModelRef measured;
	std::shared_ptr<const Outline> outline;  // of that look
	CreatureMoment now;
	Steps steps;
	Rng chance;
	float tempo;  // nobody is in step with another

	CreatureLoop base = CreatureLoop::idle;
	vec2 velocity{0};
	std::optional<Gesture> playing;
	float played = 0, blow = 0.4f, hurt = -1;  // hurt: seconds since the last hit, or -1
	bool dead = false;
	Passage<CreaturePose> passage;
	CreaturePose last;

	Blink blink;
	float breathed = 0;  // how far it is in a breath, as an angle
	vec2 look{0}, look_goal{0};
	float look_left = 0, flick = -1;
	double next_flick = 0;
	Ref<Shape> heart, smoke;
};
