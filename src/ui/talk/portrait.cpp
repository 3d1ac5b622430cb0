/*
 * Shows one character in a view of its own and moves face and body to fit a mood. set_look builds
 * the rig and its motion, while set_mood only stores the letter and sets its clock, felt, back to
 * zero. The visible work is done in frame: the motion writes a pose first, then the mood is laid
 * over it. Without a look there is no rig, and frame does nothing.
 */
#include "ui/talk/portrait.h"

#include "engine/drawing/view.h"
#include "ui/kit/kit.h"
#include "world/people/motion.h"

Portrait::Portrait() : Fluent(vec2(150)) {
	View& shown = view();
	shown.camera = {.position = {0, 1.62f, 2.5f}, .target = {0, 1.4f, 0}, .fov = 26};
	Kit::studio(shown, 0.66f);
}

void Portrait::set_look(const std::optional<Look>& wanted) {
	if (wanted == look && (person || !wanted)) return;
	look = wanted;
	if (person) person->remove();
	if (!look) return;
	Look framed = *look;
	framed.height = 1;  // everybody fills the frame alike
	auto& rig = view().scene.add<CharacterRig>(framed);
	rig.contact_shadow.visible = false;
	person = rig;
	motion = rig.add<HumanMotion>(rig);
}

void Portrait::set_mood(char wanted) {
	mood = wanted;
	felt = 0;
}

void Portrait::frame(double seconds) {
	if (!person || !motion) return;
	person->joint(Joint::eyes).scale = vec3(1);  // a blink is written only while it lasts
	motion->advance(float(seconds));
	felt += float(seconds);
	show_mood();
}

// Laid over the pose that the motion has just written: so nothing of an earlier mood stays.
void Portrait::show_mood() {
	Object &head = person->joint(Joint::head), &eyes = person->joint(Joint::eyes);
	// With 'h' the blush shows for the first half second of every three: at felt 3.2 int(6.4) % 6
	// is 0, at 3.5 it is 1.
	person->joint(Joint::blush).visible = mood == 'l' || (mood == 'h' && int(felt * 2) % 6 == 0);
	person->position = vec3(0);
	person->rotation.y = std::sin(felt * 0.6f) * 0.08f;
	switch (mood) {
	case 'h':
		person->show(felt < 1.6f ? Face::laugh : Face::glad);
		person->position.y = std::abs(std::sin(felt * 7)) * 0.03f * std::max(0.f, 1 - felt);
		head.rotation.x -= 0.1f;
		head.rotation.z += std::sin(felt * 2.5f) * 0.06f;
		break;
	case 's':
		person->show(Face::worried);
		head.rotation.x += 0.25f;
		break;
	case 'u':
		person->show(Face::amazed);
		person->position.y = std::max(0.f, 0.06f - felt * 0.2f);
		eyes.scale.x = 1.25f;
		// Multiplied, where x is set outright, so that a blink just written by the motion still
		// narrows the widened eyes.
		eyes.scale.y *= 1.35f;
		break;
	case 'a':
		person->show(Face::cross);
		person->position.x = std::sin(felt * 40) * 0.01f * std::max(0.f, 0.6f - felt);
		head.rotation.x += 0.12f;  // and goes on frowning
		break;
	case 'l':
		person->show(Face::soft);
		head.rotation.z += 0.12f;
		break;
	default: break;
	}
}
