#include "entities/animals/temper.h"

#include "base/rng.h"
#include "rules/animals/herd.h"

// Of each kind's coats; hens stay white, as their eggs do. Those without a choice differ in size alone.
static std::string_view coat(std::string_view kind, Rng& chance) {
	using Coats = std::vector<std::string_view>;
	static const Coats cows = {"white", "brown"}, ducks = {"", "mallard"},
					   rabbits = {"white", "brown", "grey", "black"};
	const double drawn = chance.real();
	const auto pick = [=](const Coats& all) { return all[size_t(drawn * double(all.size()))]; };
	return kind == "cow" ? pick(cows) : kind == "duck" ? pick(ducks) : kind == "rabbit" ? pick(rabbits) : "";
}

Temper temper_of(const GameState& state, size_t building, size_t place) {
	const Animal& animal = state.buildings[building].animals[place];
	Rng chance(uint64_t(state.seed) * 31 + text_hash(fmt::format("{} {} {}", animal.kind, building, place)));
	Temper made;
	made.look.color = coat(animal.kind, chance);
	made.look.scale = chance.real(0.92, 1.08);
	made.look.baby = Herd::is_young(animal);
	made.look.wool = animal.kind != "sheep" || animal.ready || made.look.baby;
	made.pace = float(chance.real(0.75, 1.25));
	const bool joins = chance.chance(0.7);
	const int64_t friendly = chance.whole(0, int64_t(place) - 1);
	if (place > 0 && joins) made.follows = int(friendly);
	const float across = float(chance.real()), down = float(chance.real());
	made.haunt = {across, down};
	const float turn = float(chance.real(0, FULL_TURN)), far = float(chance.real(0.9, 1.4));
	made.aside = far * vec2(std::cos(turn), std::sin(turn));
	made.wakes = float(chance.real(0, 30));
	return made;
}
