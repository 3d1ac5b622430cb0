// A crowd in the town, while somebody floods it with words and signs.
#include "engine/app.h"
#include "game/farm_game.h"
#include "game/words.h"
#include "meeting_place.h"
#include "scene/people.h"

#include "bench.h"

namespace {
// The dearest frame of five seconds, looks and meshes of whoever comes included. Of three tries the best: other programs
// of the machine do not count.
double dearest_frame(bool crowded) {
	double best = 1e9;
	for (int run = 0; run < 3; ++run) {
		connect_words();
		FarmGame* game = nullptr;
		App::open({"bench", {1280, 720}}, [&] {
			auto made = std::make_unique<FarmGame>(Device{});
			game = made.get();
			return made;
		});
		game->new_game({.name = "Mina"});
		game->state->set_flag("ev_intro");
		while (game->holds) App::step(0.1, false);
		MeetingPlace place;
		Member me(*game);
		game->start(game->warp_to("town", {26, 22}, {0, 1}, true));
		for (int i = 0; i < 30; ++i) App::step(0.1, false);
		me.join(place, "me");

		std::vector<Look> looks = Sample::villagers();
		for (const Look& look: Sample::hats()) looks.push_back(look);
		double dearest = 0;
		for (int frame = 0; frame < 300; ++frame) {
			std::string all;
			for (int i = 0; crowded && frame % 12 == 0 && i < 100; ++i) {
				looks[size_t(i) % looks.size()].shirt = fmt::format("{:06x}", (run * 100 + i) * 997 + 0x304050);
				all += fmt::format(R"({}{{"id":"{}","name":"Somebody {}","m":"town","x":{},"z":{},"r":1,"look":{}}})",
					i ? "," : "", i, i, 20 + i % 20, 20 + i / 20 + frame / 60,
					write_record(looks[size_t(i) % looks.size()]));
			}
			if (frame % 12 == 0) place.meeting.pass_on(10, R"({"players":[)" + all + "]}");
			for (int i = 0; crowded && i < 7; ++i) {
				place.meeting.pass_on(13, fmt::format(R"({{"name":"Ann","text":"{:0120}"}})", frame * 7 + i));
				place.meeting.pass_on(15, fmt::format(R"({{"id":"{}","e":"happy"}})", i));
			}
			const auto start = std::chrono::steady_clock::now();
			App::step(1 / 60., false);
			for (const auto& one: game->entities->children())
				if (one->name == "Others" && !one->children().empty())
					static_cast<CharacterRig*>(one->children().back().get())->avatar.model->data(Detail::near);
			const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
			dearest = std::max(dearest, took.count());
		}
		best = std::min(best, dearest);
		App::close();
	}
	return best;
}
}

FIGURE("online, what a crowd and a flood add to the dearest frame", 10, "ms") {
	return dearest_frame(true) - dearest_frame(false);
}
