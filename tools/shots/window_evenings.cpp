// Evenings in the village.
#include "window.h"

// A Friday: Gyeoul is at her drums.
Picture Moments::tavern(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
	begin(one, lived_on(Season::fall), {Season::fall, 5, 2100});
	one.set({Season::fall, 5, 2100});
	one.enter("tavern", {9, 4}, {1, 0});
	const Hold hands = one.game->empty_hands.hold("picture"), still = one.game->holds.hold("picture");
	using enum HumanLoop;
	using enum Carried;
	// Two pairs dance; the others sit around them.
	constexpr float TURN = 1.05f;
	const vec2 lead(10.6f, 3.95f), other = lead + PAIR_APART * vec2(std::sin(TURN), std::cos(TURN));
	arrange(one, {{"dusik", {5.5f, 3.5f}, 0.3f, none, Manner::laugh}, {"soi", other, TURN - PI, pair},
					 {"taeo", {13.1f, 3.4f}, 1.9f, pair}, {"sea", {13.1f + 0.87f, 3.1f}, 1.9f - PI, pair},
					 {"gichun", {5.5f, 5.5f}, 0.5f, sit, Manner::toast, mug},
					 {"manseok", {7.5f, 5.5f}, 0.9f, sit, Manner::laugh, mug},
					 {"dasom", {10.5f, 6.5f}, 1.2f, sit, Manner::toast, mug},
					 {"jihoo", {12.5f, 6.5f}, -1.2f, sit, Manner::toast, mug},
					 {"narae", {15.1f, 5}, -0.8f, none, Manner::clap}});
	for (const char* who: {"dubong", "kongi", "sunrye", "gangsan", "mir", "yurang", "cheolmin"})
		one.stand(who, {8, 11}, {0, 1});
	one.aim({10, 3}, 8);
	one.look({10.2f, 0.7f, 4.2f}, wanted.number("tiles", 6.8f), wanted.number("down", 36), wanted.number("around", 0));
	one.play.seconds(3);
	place(one, lead, TURN);
	one.finish = [&one, placed = one.finish] {
		placed();
		one.game->player.character().joint(Joint::head).rotation.y -= 0.55f;  // he beams at us
		one.people().body("soi")->joint(Joint::head).rotation.y += 0.5f;
	};
	one.game->player.motion().set_loop(pair);
	return one.see(wanted.number("after", 0.5f));
}

// They sing before the tavern.
Picture Moments::snowy_street(const Wanted& wanted) {
	Studio one(Hands::keys, wanted.size);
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
		one.stand(each.who, each.at, {0, 1}), one.people().equip(each.who, each.has, Manner::sing);
	one.stand("dubong", {13, 33}, {1, 0}), one.people().equip("dubong", Carried::nothing, Manner::clap);
	one.aim({17, 30}, 8.2f);
	one.look({17.2f, 1.2f, 31.6f}, 7, 30);
	one.play.seconds(3);
	place(one, {20.2f, 33}, -0.5f);
	return one.see(0.6);
}
