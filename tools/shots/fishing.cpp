// Fishing as it is played, by real input.
#include "film.h"

#include "angler.h"
#include "base/files.h"
#include "data/l10n.h"
#include "engine/graphics.h"
#include "game/words.h"

#include <filesystem>

namespace {
constexpr const char* PLACE =
	"hands=keys|pad|fingers language=ko|en|zh|ja|es map=forest|beach|mountain|farm time=1000 season=spring "
	"weather=sun|rain|snow seed=1 level=4 luck=0 (10: golden, with a chest)";

std::unique_ptr<Angler> at_the_water(const Wanted& wanted) {
	const std::string saved = Graphics::folder() + "/fishing";
	std::filesystem::remove_all(saved);
	Files::use_data_folder(saved);
	connect_words();
	L::set_lang(wanted.text("language", "en"), false);
	App::close();
	const std::string with = wanted.text("hands", "keys");
	const Hands hands = with == "pad" ? Hands::pad : with == "fingers" ? Hands::fingers : Hands::keys;
	auto one = std::make_unique<Angler>(hands, wanted.size, uint64_t(wanted.number("seed", 1)));
	GameState& state = one->state();
	state.season = from_text<Season>(wanted.text("season")).value_or(Season::spring);
	state.weather = from_text<Weather>(wanted.text("weather")).value_or(Weather::sun);
	state.time = int64_t(wanted.number("time", 1000));
	state.levels[Skill::fishing] = int64_t(wanted.number("level", 4));
	state.luck = double(wanted.number("luck", 0));
	state.add_stat("fish", wanted.number("first", 0) > 0 ? 0 : 1);
	one->go_to(wanted.text("map", "forest"));
	one->take_rod({.bait = 5});
	return one;
}

// Until so much of a fight has passed, and what is asked for is to be seen.
Picture mid_fight(const Wanted& wanted) {
	const auto one = at_the_water(wanted);
	const double after = double(wanted.number("after", 2.5f));
	for (int casts = 0; casts < 6; ++casts) {
		one->cast(0.5);
		if (!one->wait_for_bite()) continue;
		one->hook();
		if (!one->fishing->now()) continue;
		Picture seen;
		one->meanwhile = [&] {
			const Fight* const fight = one->fishing->now();
			if (fight && seen.empty() && double(fight->clock) >= after)
				one->play.look(), one->play.frames(), seen = one->play.look();
		};
		one->fight();
		if (!seen.empty()) return seen;
	}
	return one->play.look();
}
}

static const Shot reel("reel",
	"after=2.5 (seconds of a fight) near=0|1 (the panel alone) hands=keys|pad|fingers language=ko|en|zh|ja|es "
	"map=forest|beach|mountain|farm time=1000 season=spring weather=sun|rain|snow seed=1 level=4 luck=0 (10: golden)",
	[](const Wanted& wanted) {
		const Picture whole = mid_fight(wanted);
		if (wanted.number("near", 0) == 0) return whole;
		const vec2 size(whole.size);
		return whole.cut(ivec2(size * vec2(0.5f, 0.12f)), ivec2(size * vec2(0.19f, 0.76f)));
	});
static const Shot fishing("fishing", PLACE, [](const Wanted& wanted) {
	Film film(wanted, 24, 0.5);
	const auto one = at_the_water(wanted);
	double passed = film.every;
	one->play.watch = [&] {
		if ((passed += 1 / 60.) < film.every || film.full()) return;
		passed -= film.every;
		film.take(one->play.look());
	};
	while (!film.full()) one->catch_one();
	one->play.watch = nullptr;
	return film.strip();
});
