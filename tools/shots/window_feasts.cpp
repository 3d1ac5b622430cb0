// What the village celebrates.
#include "window_acting.h"
#include "window_daisies.h"
#include "window_sky.h"
#include "window_starlight.h"

#include "base/rng.h"
#include "data/villagers.h"
#include "entities/scenes/scenes.h"
#include "guest.h"
#include "models/outdoors/star_tree.h"
#include "world/people/aim.h"
#include "world/people/manners.h"
#include "world/people/motion.h"

#include <algorithm>

namespace {
// On arrival, or so many seconds after the mayor has opened what people come for. `off`: from the middle of the feast.
struct Feast {
	// Compared with the ids in the calendar. If none matches, feast() goes to no festival and
	// carries on from where the studio began.
	const char* id;
	// Counted in steps of 0.1 from the meeting with the mayor. With 0 feast() skips that loop, and
	// the picture shows the arrival.
	double after;
	// Added to x and z of the camera's focus. The sums are then cut to whole tiles, so a z of 25.6
	// with -1 gives 24.
	vec2 off;
	float tiles;
	int64_t time = 0;  // that he comes
};
// By the straw hat one knows the farmer: nobody else wears one in these pictures.
void keep_his_hat(Object& among, const CharacterRig& farmer) {
	// Goes down through whatever is no body itself and stops at each body. Just the hat's joint
	// shrinks to nothing: the look stays as it was, because on_stage() still has to know people by
	// it.
	for (const auto& thing: among.children()) {
		auto* const body = dynamic_cast<CharacterRig*>(thing.get());
		if (!body) keep_his_hat(*thing, farmer);
		else if (body != &farmer && body->look.hat == Hat::straw) body->joint(Joint::hat).scale = vec3(0);
	}
}

// Whoever plays a part in a scene has a body of his own for it: he is known by his hair.
CharacterRig* on_stage(Object& among, std::string_view who) {
	// Looks at the direct children alone and takes the first body that is shown and has this
	// villager's hair. Hidden doubles with the same hair are passed over.
	for (const auto& thing: among.children())
		if (auto* const body = dynamic_cast<CharacterRig*>(thing.get()))
			if (body->shown() && body->look.hair == VILLAGERS[who].look.hair) return body;
	// Null means that nobody on stage has this hair, so test the result before using it.
	return nullptr;
}

// At the last moment: what somebody does, and where he looks.
void act(CharacterRig& body, Manner does, vec3 looks_at, std::optional<Face> face = {}, HumanLoop loop = {}) {
	// The motion is a child of the body. Without one act() leaves at once, and neither the manner
	// nor the face is applied.
	HumanMotion* motion = nullptr;
	for (const auto& part: body.children())
		if (auto* const found = dynamic_cast<HumanMotion*>(part.get())) motion = found;
	if (!motion) return;
	motion->cancel_action();
	motion->set_loop(loop);
	// 0.8 seconds in small steps, so that the body comes out of its cancelled action and into the
	// loop before a manner is laid over it.
	for (int i = 0; i < 8; ++i) motion->advance(0.1f);
	Manners& manners = body.add<Manners>(body);
	// Only somebody without a loop counts as standing.
	const Manners::Now now{.looks_at = looks_at, .stands = loop == HumanLoop::none, .does = does};
	manners.advance(0.01f, now);
	motion->advance(0.01f);
	// On which leg he rests by himself depends on what was drawn before: here poise() tells.
	constexpr Joint BELOW[] = {Joint::hips, Joint::left_leg, Joint::right_leg, Joint::left_shin, Joint::right_shin,
		Joint::left_foot, Joint::right_foot};
	// The hips and legs as they are after the first short moment, in the order of BELOW. The long
	// step below may shift his weight, and these values undo that.
	std::vector<std::pair<vec3, vec3>> stood;
	for (const Joint each: BELOW) stood.emplace_back(body.joint(each).position, body.joint(each).rotation);
	// Three seconds at once give the gesture time to unfold. What this does to the hips and legs
	// is put back right after, while the arms and head keep their new pose.
	manners.advance(3, now);
	for (size_t i = 0; i < stood.size(); ++i) {
		body.joint(BELOW[i]).position = stood[i].first;
		body.joint(BELOW[i]).rotation = stood[i].second;
	}
	// The face comes after the manner has run, so that this one is what stays. Without a face
	// given, he keeps the one he has.
	if (face) body.show(*face);
	body.joint(Joint::eyes).scale.y = 1;  // nobody blinks
}

struct Part {
	// Must be spelled like the id in VILLAGERS. A part for somebody who is not on stage does
	// nothing.
	const char* who;
	// x and z, counted from the place that cast() is given. The wedding counts from between the
	// couple, while the winter feast passes zero and gives places in the world.
	vec2 at;
	float yaw;
	Manner does;
	std::optional<Face> face = {};
	HumanLoop loop = {};
};
// Whoever has no part steps aside.
void cast(Object& scene, vec3 from, std::initializer_list<Part> parts, vec3 looks_at) {
	for (const Villager& each: VILLAGERS) {
		CharacterRig* const body = on_stage(scene, each.id);
		if (!body) continue;
		const Part* const part =
			std::find_if(parts.begin(), parts.end(), [&](const Part& known) { return known.who == each.id; });
		// Must be set before the part is read: without a part the pointer stands at the end of the
		// list and points to nothing.
		body->visible = part != parts.end();
		if (!body->visible) continue;
		// The height is left alone, so a body caught in a leap stays in the air until the caller
		// brings it down. At the wedding's usual place, 61.2 and 27.3, an offset of 1.8 and -0.95
		// gives 63 and 26.35.
		body->position = {from.x + part->at.x, body->position.y, from.z + part->at.y};
		body->rotation.y = part->yaw;
		act(*body, part->does, looks_at, part->face, part->loop);
	}
}

// Goes to the festival, meets the mayor, lets time pass and then aims. After that `touch` may
// change the view and leave work in `finish`, and see() takes the picture. If the festival can't
// be reached, an empty picture comes back.
Picture feast(const Wanted& wanted, const Feast& what, const std::function<void(Studio<FeastGuest>&)>& touch) {
	Studio<FeastGuest> one(wanted, false);
	for (const Festival& each: Calendar::FESTIVALS)
		if (each.id == what.id && !one.go_to(each, what.time)) return {};
	one.state().seed = 3;  // who gives to whom
	one.wait();
	one.play.seconds(1);
	// Held in a variable of its own so that it lasts until see() is done.
	const Hold hands = one.game->empty_hands.hold("picture");
	// The season is known only after go_to(), so he changes his clothes here and not at the start.
	if (one.state().season == Season::winter) one.dress(warm(one.state().profile.look));
	one.meet_mayor();
	// Time passes in tenths, so that talk can be moved on in between. 11.4 seconds make about 114
	// rounds.
	for (double passed = 0; passed < what.after; passed += 0.1) {
		one.play.seconds(0.1);
		// A card is moved on only when its text has been written out. Otherwise the talk would
		// wait for a key and hold up the feast.
		const DialogueBox& card = *one.game->root.dialogue;
		if (card.is_open() && !card.typing()) one.go_on();
	}
	// Read after the time has passed, since the camera may have moved with the scene.
	const vec3 focus = one.game->eye.focus();
	one.aim({int(focus.x + what.off.x), int(focus.z + what.off.y)}, what.tiles);
	touch(one);
	return one.see();
}

// A hand goes to a place in the world, or as near as it gets.
void reach_up(CharacterRig& dancer, bool right, vec3 where) {
	// The place is turned into the torso's own measure, so the body must already stand, lean and
	// kneel as it will in the picture. Leaning later would carry the hand away from its place.
	const vec3 place = dancer.joint(Joint::torso).from_world(where);
	// The shoulder gives way first, and the arm then reaches from there.
	lend_shoulder(dancer, right, place, 1);
	reach_for(dancer, right, place, {right ? 0.8f : -0.8f, -0.6f, 0}, 1);
}
}

// Hot punch in this hand.
void give_mug(CharacterRig& who, bool right, vec3 where) {
	// The hand is finished first, because the mug is put where the palm is then. The mug hangs in
	// the parent of the body and not in the hand: if he moves afterwards, it stays behind in the
	// air.
	put_hand(who, right, where);
	shape_hand(who, right, Fingers::fist);
	lay_palm(who, right, {right ? -1 : 1, 0, 0});
	const vec3 at = who.joint(right ? Joint::right_palm : Joint::left_palm).world_position();
	Shape& mug = hang_into(*who.parent(), Carried::mug);
	// Gives this mug a model of its own, built from the data at full detail.
	mug.model = std::make_shared<Model>(mug.model->data(Detail::full));
	mug.position = at;
	// Half a turn more in the left hand, so that the mug sits mirrored to one in the right.
	mug.rotation.y = who.rotation.y + (right ? 0 : PI);
	mug.scale = vec3(1.3f);
	// Four puffs of steam, each higher, wider and fainter than the one before: from 0.13 to 0.43
	// above the palm, from 0.16 to 0.37 in size, and from 0.3 down to 0.12 in strength.
	for (int i = 0; i < 4; ++i)
		add_shine(*who.parent(), at + vec3(0.03f * std::sin(2.f * float(i)), 0.13f + 0.1f * float(i), 0),
			0.16f + 0.07f * float(i), {0.9f, 0.92f, 1, 0.3f - 0.06f * float(i)});
}

// All eyes are on the last bauble.
static void watch(Object& scene, vec3 bauble, vec3 eye) {
	constexpr struct {
		const char* who;
		Face face;
		float tilt;
	} ALL[] = {{"dasom", Face::amazed, -0.1f}, {"dusik", Face::laugh, 0.12f}, {"gangsan", Face::glad, 0.1f},
		{"dubong", Face::moved, -0.08f}, {"soi", Face::glad, -0.1f}, {"sea", Face::smirk, -0.14f},
		{"jihoo", Face::smirk, 0.12f}, {"narae", Face::glad, -0.12f}};
	for (const auto& each: ALL)
		if (CharacterRig* const body = on_stage(scene, each.who)) {
			// Replaces the look that cast() gave them, which went to the middle of the tree.
			// Whoever is not on stage is passed over.
			regard(*body, bauble, eye, each.tilt, 1);
			body->show(each.face);
			if (each.face == Face::glad) Acting::lift_brows(*body);
		}
}

// The tree is alight. He holds the little one on her stool: she hangs up the last bauble.
Picture Moments::winter_star(const Wanted& wanted) {
	return feast(wanted, {"star_feast", 11.4, {0, -1}, 9.8f}, [&](Studio<FeastGuest>& one) {
		const float around = wanted.number("around", 33);
		// Directions that turn with the view: `right` runs across the picture and `ahead` into it.
		// Whatever is placed by them keeps its spot in the picture when `around` changes. The
		// wreath and garland don't follow, for they hang on a wall.
		const vec3 tree(31, 0, 25), right = yawed(glm::radians(around)) * vec3(1, 0, 0),
									ahead = yawed(glm::radians(around)) * vec3(0, 0, -1);
		const float aside = wanted.number("aside", -2.2f);
		// The middle of the picture lies 2.2 to the left of the tree, since most of the people
		// stand on that side.
		one.look(tree + aside * right + UP * wanted.number("y", 2.3f), wanted.number("tiles", 5.85f),
			wanted.number("down", 9), around);
		pick_all(one);
		one.game->set_lamp({30, 24}, 4, 0.95f, 1);
		for (const char* part: {"fountain", "water"})  // a corner of it
			if (Object* const found = one.game->view.scene.find(part)) found->visible = false;
		// Runs after the lambda around it has returned. Its locals are therefore copied, and just
		// the studio, which lives on in feast(), is taken by reference.
		one.finish = [=, &one] {
			Object& scene = *one.game->entities;
			CharacterRig& he = one.game->player.character();
			keep_his_hat(scene, he);
			// Across from the tree, and toward us from it. A side of -4.5 with 0.75 nearer is 4.5
			// to its left and 0.75 closer to us than the trunk; a negative `nearer` lies behind
			// it.
			const auto at = [=](float side, float nearer) {
				const vec3 place = tree + side * right - nearer * ahead;
				return vec2(place.x, place.z);
			};
			const float turn = glm::radians(around);
			// The places from at() are already in the world, hence the zero to count from.
			cast(scene, vec3(0),
				{{"jihoo", at(-4.5f, 0.75f), turn + 0.6f, Manner::rest},
					{"sea", at(-5.8f, 1.05f), turn + 0.85f, Manner::rest},
					{"narae", at(-3.5f, 1.35f), turn + 0.5f, Manner::rest},
					{"gangsan", at(-2.75f, -1.0f), turn + 0.55f, Manner::rest},
					{"dusik", at(-4.28f, -3.3f), turn + 0.5f, Manner::cheer},
					{"kongi", at(-1.36f, 0.98f), turn + 0.7f, Manner::rest},
					{"dasom", at(1.75f, -0.1f), turn - 0.45f, Manner::clap},
					{"dubong", at(1.95f, 1.2f), turn - 0.5f, Manner::rest},
					{"soi", at(-6.4f, -4.6f), turn + 0.5f, Manner::wave}},  // she is late
				tree + UP * 2.2f);
			// cast() keeps heights, so the jump has to be taken out here. The empty step
			// straightens the legs and must come before the poises and steps below, or it would
			// wipe them out.
			for (const auto& thing: scene.children())  // whoever has leapt for joy stands again
				if (auto* const body = dynamic_cast<CharacterRig*>(thing.get()); body && body->visible && body != &he) {
					body->position.y = 0;
					step(*body, {}, {});
				}
			const vec3 eye = one.eye->position;
			constexpr std::pair<const char*, float> LEANS_ON[] = {
				{"dasom", 1.f}, {"gangsan", -1.f}, {"dubong", 1.f}, {"soi", 1.f}, {"sea", -1.f}};
			for (const auto& [who, side]: LEANS_ON)
				if (CharacterRig* const body = on_stage(scene, who)) poise(*body, side);
			for (const auto& thing: scene.children()) {
				// Empties the hands for the picture. The mugs below still show, since they don't
				// hang in this socket.
				if (auto* const body = dynamic_cast<CharacterRig*>(thing.get())) body->tool_socket().visible = false;
				if (thing->name == "light" && thing->rotation.x < -1)
					thing->visible = false;  // on the ground, below the snow
			}
			put_away(one.game->view.scene, {"festival_table", "flower_box", "planter", "Breath"});
			CharacterRig *const friends = on_stage(scene, "jihoo"), *const she = on_stage(scene, "narae"),
								*const elder = on_stage(scene, "dubong"), *const whispers = on_stage(scene, "sea"),
								*const careful = on_stage(scene, "gangsan");
			// This group is posed together or not at all: if one of the five is missing, the
			// others keep what they have from cast() and the poises above.
			if (friends && she && elder && whispers && careful) {
				poise(*friends, -1);
				lean(*friends, 2, 0, 7);
				poise(*she, -1);
				lean(*she, -4, 0, -5);
				// After he has leant, because the mug stays where the palm is now.
				give_mug(*friends, true, {0.2f, 0.07f, 0.4f});
				give_mug(*elder, true, {0.16f, 0.14f, 0.36f});
				lean(*whispers, 7, 0, -9);
				put_hand(*whispers, true, {0.22f, 0.36f, 0.32f});
				put_hand(*whispers, false, {0.2f, 0.06f, 0.24f});  // a word into his ear
				for (const bool side: {false, true}) put_hand(*she, side, {0.15f, 0.32f, 0.3f});
				step(*careful, {-24, 26, 8}, {12, 8, 8, 14});
				lean(*careful, 12);  // should she fall
				for (const bool side: {false, true}) put_hand(*careful, side, {0.24f, 0.26f, 0.4f});
			}
			place(one, at(-2.12f, 1.28f), turn + 1.05f);
			// Without her there is no stool and no bauble, and the others keep looking at the
			// tree.
			if (CharacterRig* const little = on_stage(scene, "kongi")) {
				const auto made = [&](void (*draw)(MeshKit&)) {
					return std::make_shared<Model>(Model(draw).data(Detail::full));
				};
				Shape& stool = scene.add<Shape>("stool", made(draw_stool), KitMaterial::shared());
				stool.position = {little->position.x, 0, little->position.z};
				stool.rotation.y = turn + 0.3f;
				stool.scale = {1, 1.35f, 1};
				// The seat is 0.575 high in the model and the stool is stretched by 1.35, so her
				// feet stand at 0.776. Change this factor together with the stool's scale.
				little->position.y = 1.35f * 0.575f;
				step(*little, {4, 4, 2, 34}, {-3, 4, 2, 38});
				lean(*little, 8, 0, -6);  // on her toes
				reach_up(*little, true, tree - 0.9f * right - 0.72f * ahead + UP * 1.85f);
				shape_hand(*little, true, Fingers::pinch);
				put_hand(*little, false, {0.34f, 0.12f, 0.05f}, true);
				// Taken from her palm once arm and fingers are done, a little below it, so that
				// the bauble hangs from her fingertips.
				const vec3 bauble = little->joint(Joint::right_palm).world_position() - UP * 0.03f;
				scene.add<Shape>("last bauble", made(draw_last_bauble), KitMaterial::shared()).position = bauble;
				step(he, {4, 104, 6, 148}, {-76, 76, 10});
				lean(he, 13);  // on one knee: her stool stands firm
				for (const bool side: {false, true}) {
					// Measured on the stool, so its place, turn and scale must be set before. The
					// height of 0.44 becomes 0.594 through the stretching, and his hands hold it
					// on two opposite sides.
					reach_up(he, side, stool.to_world({-0.23f, 0.44f, side ? -0.2f : 0.2f}));
					shape_hand(he, side, Fingers::fist);
				}
				regard(*little, bauble, eye, 0.1f);
				little->show(Face::glad);
				regard(he, bauble, eye, -0.08f, 0.95f);
				watch(scene, bauble - UP * 0.12f, eye);
			}
			he.show(Face::glad);
			heap_snow(scene, tree, right, ahead);
			const auto green = [&](void (*draw)(MeshKit&), vec3 where, float size) {  // on the wall of the clinic
				Shape& hung = scene.add<Shape>(
					"greens", std::make_shared<Model>(Model(draw).data(Detail::full)), KitMaterial::shared());
				hung.position = where;
				hung.scale = vec3(size);
			};
			green(BuildingModels::fir_wreath, {32.2f, 3.86f, 19.1f}, 1.5f);
			green(BuildingModels::fir_garland, {31.7f, 2.3f, 19.1f}, 1.5f);
			light_tavern(one.game->view.scene, {wanted.number("wx", 21.62f), 0, wanted.number("wz", 26.1f)});
			if (auto* const fir = dynamic_cast<Shape*>(one.game->view.scene.find("star_tree")))
				take_off_far_baubles(*fir);
			// Stands to the left of the tree and nearer to us, so that it lights the sides of the
			// people that we see.
			one.game->view.lamp = {.position = tree + UP * 1.9f - 2.1f * ahead - 1.4f * right,
				.colour = "ffc888",
				.energy = 0.95f,
				.range = 4.5f};
			open_country(one, Skies::NIGHT, 0.3f);
		};
	});
}

static void draw_hearts(MeshKit& kit) {
	// For each heart its x, its y, its size and how far it is tilted.
	constexpr vec4 PLACES[] = {{0, 0, 0.115f, 0.12f}, {-0.2f, 0.22f, 0.062f, -0.25f}, {0.19f, 0.27f, 0.075f, 0.3f}};
	kit.kind = KIND_GLOW;
	for (const vec4& each: PLACES) {
		// Until the pop, everything is drawn for a heart of size 1.
		kit.push(placed({each.x, each.y, 0}, rolled(each.w) * each.z));
		for (const float side: {-0.45f, 0.45f})
			kit.sphere({side, 0.35f, 0}, vec3(0.62f, 0.6f, 0.45f), "f0506e", 18, 12);
		// The matrix turns the cone by half a turn, so that its point is below, and flattens it to
		// 0.42. Both x and y are negated: with only one of them the faces would be turned inside
		// out.
		kit.cone({0, 0.2f, 0}, 1, 1.25f, "f0506e", 24, mat3(vec3(-1, 0, 0), vec3(0, -1, 0), vec3(0, 0, 0.42f)));
		kit.pop();
	}
}

// They hold hands under the arch, and the others stand in two wings, where we see them.
static void wed(Studio<>& one, vec3 between, float drift) {
	constexpr float APART = 0.68f;  // from the middle: his wreath and hers don't touch
	Object& scene = *one.game->entities;
	if (Object* const petals = scene.find("petals")) petals->position = between + vec3(0, 5.5f, 0);
	if (Object* const arch = scene.find("arch")) {
		arch->position = between - vec3(0, 0, 1.1f);
		if (auto* const whole = dynamic_cast<Shape*>(arch))  // the right one of its vases would hide the mayor
			Acting::leave_out(
				*whole, [](const Vertex&, vec3 at) { return at.x > 1.4f && at.y < 1.1f && at.z > 0.55f; });
	}
	// If she is not on stage, nothing beyond the petals and the arch is arranged, and the sky
	// stays as it is too.
	CharacterRig &he = one.game->player.character(), *const she = on_stage(scene, "soi");
	if (!she) return;
	if (const Object* const cloth = scene.find("feast")) {  // the table, with all that is on it
		const vec2 salad(between.x + 3.65f, between.z - 0.6f);
		// Worked out before anything moves: the cloth is itself one of the things shifted below,
		// and its old place is needed for them all.
		const vec3 table = cloth->position, aside = between + vec3(3.5f, 0, -0.3f) - table;
		for (const auto& thing: scene.children())
			if (auto* const laid = dynamic_cast<Copies*>(thing.get()); laid && laid->name == "on stage") {
				std::vector<Copies::Copy> moved = laid->copies();
				// The fourth column holds the place. The 0 leaves its last component untouched.
				for (Copies::Copy& each: moved) each.at[3] += vec4(aside, 0);
				std::erase_if(moved, [&](const Copies::Copy& each) {  // the salad, or it would hide a chin
					// Compared after the shift, so `salad` is a spot at the table's new place. The
					// height spares whatever lies lower than 0.5 there.
					return each.at[3].y > 0.5f && glm::distance(vec2(each.at[3].x, each.at[3].z), salad) < 0.4f;
				});
				laid->set(std::move(moved));
			} else if (auto* const shown = dynamic_cast<Shape*>(thing.get()); shown && thing->name == "feast") {
				thing->position += aside;
				if (shown->position.y < 0.1f || shown->model->bounds().high.y < 0.5f)
					continue;  // the cake is the tallest
				shown->position.x -= 0.03f;
				shown->scale = vec3(1);
				Acting::cut_cake(*shown);
			}
	}
	const vec3 faces = between + vec3(0, 1.05f, 0);
	cast(scene, between,
		{{"soi", {APART, 0}, -0.48f, Manner::rest}, {"dubong", {1.8f, -0.95f}, -0.5f, Manner::rest},
			{"kongi", {2.3f, 0.3f}, 0.15f, Manner::rest}, {"jihoo", {-2.2f, 0.1f}, 0.7f, Manner::rest},
			{"sea", {-2.9f, 0.42f}, 0.6f, Manner::rest}, {"narae", {3.73f, -1.15f}, -0.5f, Manner::rest}},
		faces);
	if (CharacterRig* const mayor = on_stage(scene, "dubong")) hang_into(mayor->tool_socket(), Carried::cup);
	place(one, {between.x - APART, between.z}, 0.48f, Face::content);
	// He stands on the left and she on the right, so the signs mirror each other, and both heads
	// turn a little further toward the other.
	for (CharacterRig* const each: {&he, she}) {
		const float side = each == &he ? 1 : -1;
		lean(*each, 3);
		each->joint(Joint::head).rotation = {0.02f, 0.1f * side, -0.05f * side};
	}
	step(he, {-3, 4, 4}, {3, 4, 4});
	Acting::wed(scene,
		{he, *she, on_stage(scene, "jihoo"), on_stage(scene, "sea"), on_stage(scene, "dubong"),
			on_stage(scene, "kongi"), on_stage(scene, "narae")},
		one.eye->position);
	// Comes after both have been placed and posed, since the hands meet at a fixed point in the
	// world.
	take_hand(he, true, *she, false, between + vec3(0, 0.68f, 0.1f));
	for (const char* green: {"lawn", "turf", "grass_tuft", "meadow_patch", "flowers", "fern"})
		for (const vec2 mown: {vec2(0, 0.6f), vec2(-2.2f, 1.8f)})
			clear_near(one.game->view.scene, green, vec2(between.x, between.z) + mown, 2.4f);
	clear_near(one.game->view.scene, "reeds", {between.x - 2.85f, between.z + 0.5f}, 0.95f);
	sow_daisies(one.game->view.scene, {between.x, between.z});
	for (Creature* const behind: all_of(one.game->view.scene, "squirrel")) behind->visible = false;  // at his mouth
	// The cats that live here go first. Seated earlier, the guest below would be hidden along with
	// them.
	for (Creature* const cat: all_of(one.game->view.scene, "cat")) cat->visible = false;
	Creature& guest = sit_pet(one.game->view.scene, "cat", {}, {between.x + 1.3f, between.z + 1.5f}, -0.6f, false);
	show_closely(guest, between + vec3(-0.7f, 1.1f, 3.4f));
	const auto hearts = std::make_shared<Model>(Model(draw_hearts).data(Detail::full));
	scene.add<Shape>("hearts", hearts, KitMaterial::shared(), false).position = between + vec3(0, 1.95f, 0.1f);
	put_away(one.game->view.scene, {"swing_set", "chalk_games", "butterfly", "way_lantern"});
	one.clear_edges(scene);
	clear_cut(one, one.game->view.scene);
	light_up(one, *she, 0.5f);
	SkyColours sky = Skies::SPRING;
	sky.drift = drift;
	open_country(one, sky);
}

// Plays the real scene in town until it reaches its picture, then moves the view to the meadow.
// wed() brings the people there at the last moment.
Picture Moments::wedding(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	one.begin();
	one.wait();
	one.state().spouse = "soi";
	Look bare = one.state().profile.look;  // no straw to a suit
	bare.hat = Hat::none;
	one.dress(bare);
	one.set({Season::spring, 20, 600});
	one.enter("town", {28, 29});
	ScenesModule* module = nullptr;
	for (Module* each: one.game->modules)
		if (auto* found = dynamic_cast<ScenesModule*>(each)) module = found;
	bool reached = false;
	// Must be kept as long as the scene plays. The step may be null, and once the picture has been
	// reached the flag stays set.
	const Listener listener =
		module->stepped.listen([&](const SceneStep* step) { reached |= step && step->what == SceneStep::picture; });
	one.game->start(module->play(*find_scene("wedding")));
	// At most 90 seconds. If the picture never comes, it goes on with whatever is on stage by
	// then.
	for (int i = 0; i < 900 && !reached; ++i) {
		if (one.talking()) one.go_on();
		one.play.seconds(0.1);
	}
	one.aim({27, 25}, 7.2f);
	one.play.seconds(1.6);
	// On the meadow beyond the river: behind them lies the village.
	const vec3 between(wanted.number("bx", 61.2f), 0, wanted.number("bz", 27.3f));
	one.aim({int(between.x), int(between.z)}, 7.2f);
	one.play.seconds(0.3);
	gaze(one, wanted, between + vec3(wanted.number("ax", 1.3f), 1.9f, 9.8f), between + vec3(0.05f, 1.72f, 0), 27.2f);
	Object& land = one.game->view.scene;
	// The first two clearings lie between us and the couple, and the third behind them.
	clear_way(land, {between.x + 1.5f, between.z + 6.2f}, 5);
	clear_way(land, {between.x + 2.6f, between.z + 1.6f}, 3.6f);
	clear_way(land, {between.x + 1.8f, between.z - 5}, 3.4f, 2);
	if (Object* const board =
			one.game->view.scene.find("bulletin_board"))  // nothing in the arch, and nothing before them
		for (const auto& thing: board->parent()->children())
			if (thing->name == board->name || thing->name == "trash_can" || thing->name == "flower_box" ||
				thing->name == "bench" || thing->name == "lamp_post")
				thing->visible = false;
	// References are enough here, unlike at the winter feast: see() is called from this same
	// function, so all of them are still alive.
	one.finish = [&] { wed(one, between, wanted.number("drift", 0.9f)); };
	return one.see(0.35);
}
