#pragma once
// Moves a person: walking, actions with the moment in which they take effect, endless poses; and on top of them breath,
// blinks, feet on the ground, and a hat that lags behind the head.
//
//   motion.set_tool(HandTools::pose_for(id));
//   listeners.push_back(motion.contact.listen([this](HumanAction) { till(); }));
//   motion.play_action(HumanAction::hoe, 0, 1.9f);
//   motion.advance(seconds);                                // once a frame, by its owner
#include "base/signal.h"
#include "world/people/breath.h"
#include "world/people/poses.h"

#include <optional>

class HumanMotion : public Object {
public:
	explicit HumanMotion(CharacterRig&);

	// Sent at the end of advance(): a listener may cancel, begin the next action or remove the figure.
	Signal<HumanAction> contact;          // once in an action: it takes effect
	Signal<HumanAction> action_finished;  // after contact, also in the same frame; not for what was cancelled
	Signal<int> footstep;                 // 0 or 1, the side

	void set_tool(Grip);
	void set_locomotion(float speed, float turn = 0);  // 0 stands, 1 is a full walk (4.6 tiles a second), at most 1.3
	// Begins anew each time: compare with loop_pose() first. A rider stands where the seat is: on a horse's "Saddle".
	void set_loop(HumanLoop);
	HumanLoop loop_pose() const { return loop; }

	// False, and nothing changes, while another action plays. Ends a loop, but leaves a rider in the saddle.
	bool play_action(HumanAction, float seek_seconds = 0, float speed = 1);
	void cancel_action();  // without a signal
	bool is_acting() const { return action.has_value(); }
	std::optional<HumanAction> current_action() const { return action; }

	Face face = Face::calm;                         // as long as nothing else moves him
	void look_at(vec3 point) { looks_at = point; }  // in the world; asked for anew in each frame
	std::optional<vec3> udder;                      // where the hands go in HumanAction::milk, in the world
	void advance(float seconds);

private:
	Pose next_pose(float seconds);
	void apply(const Pose&);
	void milk() const;
	void strike() const;
	void cheer() const;
	void lay_hands() const;
	void close_hands() const;
	void hold_with_both() const;
	bool needs_both() const;
	float lowest_sole() const;
	void look(float seconds);
	float squint() const;
	void move_hat(float seconds);
	void breathe();
	Face shown_face() const;
	void tell();

	Ref<CharacterRig> rig;
	Grip held = Grip::swing;
	Gait gait;
	float wanted_speed = 0, wanted_turn = 0;
	int last_step = 0;

	std::optional<HumanAction> action;
	float action_time = 0, action_speed = 1;
	bool contact_sent = false;
	unsigned plays = 0;  // tells an action from the same one begun again
	Passage<Pose> passage;
	Pose last;

	HumanLoop loop = HumanLoop::none;
	float loop_time = 0;
	float thrown = 0;   // 0 to 1: how far the arms are up for a cheer
	float both = 0;     // how far the left hand is at what the right one holds
	float bends = 1;    // by so much of their way fingers move in this frame
	float settled = 0;  // and how far the hands lie where one who sits on the ground has them

	vec3 hat_rest{0}, hat_offset{0}, hat_velocity{0}, head_angle{0};
	std::optional<vec3> looks_at;
	vec2 regard{0};  // of the head: to the side, and up
	vec2 eyes{0};
	Blink blink{0};
	float lids = 0;  // how far they are closed
	Ref<Breath> cloud;
};
