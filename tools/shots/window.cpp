// The twelve pictures that show the game to somebody who has never seen it: three a season. Each is a moment of the real
// game, seen by its own camera, with the interface away.
#include "window.h"

#include "base/rng.h"
#include "film.h"

static constexpr struct {
	const char* name;
	Picture (*draw)(const Wanted&);
} ALL[] = {{"a summer's day", Moments::summer_farm}, {"a morning in spring", Moments::spring_morning},
	{"a wedding", Moments::wedding}, {"the sea at evening", Moments::evening_sea},
	{"the night of the jellyfish", Moments::jellyfish}, {"a fight in the mines", Moments::mine_fight},
	{"a farm in fall", Moments::fall_farm}, {"a fish in the mountain lake", Moments::lake},
	{"the tavern at night", Moments::tavern}, {"the way home", Moments::way_home},
	{"a morning in winter", Moments::winter_morning}, {"the feast of the winter star", Moments::winter_star}};

static const Shot window(
	"window", "only=1..12 folder=FOR-LARGE-PICTURES columns=4 language=en chance=1", [](const Wanted& wanted) {
		Wanted large = wanted;
		if (wanted.size == ivec2(1280, 720)) large.size = {1920, 1080};
		const int only = int(wanted.number("only", 0));
		Film film(large);
		for (size_t i = 0; i < std::size(ALL); ++i) {
			if (only > 0 && only != int(i) + 1) continue;
			begin_anew("window");
			repeat_chance(uint64_t(wanted.number("chance", 1)));  // the same trees each time
			const Picture picture = ALL[i].draw(large);
			if (only > 0) return picture;
			if (!wanted.text("folder").empty()) picture.save(fmt::format("{}/{:02}.png", wanted.text("folder"), i + 1));
			film.take(picture, ALL[i].name);
		}
		return film.strip();
	});
