// How monsters attack, as strips of film on the ground of their own zone: calm, the mark appears, half full, the blow,
// after. Each attack that a monster has is shown once. The player stands where he is.
#include "film.h"

#include "stages/fight_stage.h"

namespace {
constexpr float STEP = 1 / 60.f;

struct Attack {
	FoeState state;
	float from, lasts;
};

struct Scene {
	explicit Scene(const Wanted& wanted)
		: id(wanted.text("id", "slime")),
		  sword(wanted.text("sword")),
		  stage(int(wanted.number("floor", float(FightStage::home_of(id)))), uint64_t(wanted.number("seed", 3))),
		  foe(stage.call(id, {8, 6}, wanted.text("elite"))),
		  size(wanted.size),
		  tiles(wanted.number("tiles", foe->row->boss ? 9 : 5.5f)) {
		if (wanted.number("phase", 1) > 1) {
			foe->hp = foe->max_hp / 3;
			foe->phase = 2;
		}
	}

	// What it does, without a picture: when it lays each mark, and how long that fills. Swarms have none: they crouch.
	std::vector<Attack> attacks(float seconds) {
		std::vector<Attack> found;
		std::vector<std::shared_ptr<Strike>> known;
		for (float t = 0; t < seconds; t += STEP) {
			stage.fight->step(STEP, {stage.player.ground()});
			stage.fight->take_news();
			if (foe->row->ai == MonsterAi::swarm && foe->state == FoeState::wind && found.empty())
				found.push_back({foe->state, t, 0.42f});
			for (const auto& mark: stage.fight->strikes) {
				if (mark->by != foe || std::find(known.begin(), known.end(), mark) != known.end()) continue;
				known.push_back(mark);
				const auto same = [&](const Attack& one) { return one.state == foe->state; };
				if (std::none_of(found.begin(), found.end(), same)) found.push_back({foe->state, t, mark->lasts});
			}
		}
		return found;
	}

	Picture look(float at) {
		while (stage.time < at - 0.0001f) {
			if (!sword.empty() && !foe->dead) stage.bodies->swing({sword});
			stage.pass(STEP);
		}
		stage.view.size = size;
		stage.aim((vec3(foe->at.x, 0, foe->at.y) + stage.player.position) * 0.5f, tiles);
		stage.view.draw();
		return stage.view.read();
	}

	const std::string id, sword;
	FightStage stage;
	FoeRef foe;
	ivec2 size;
	float tiles;
};
}

static const Shot fights("fights",
	"id=slime elite=swift sword=ID (which the player swings) from=0 (seconds, in place of the first mark) phase=2 "
	"floor=N seed=3 seconds=40 (that it is watched) only=NUMBER (of the attack) tiles=7 size=360x270 (of a picture) "
	"frames=N every=0.1 (frame by frame, from the first mark on)" STRIP,
	[](const Wanted& wanted) {
		Film film(wanted);
		const auto attacks = Scene(wanted).attacks(wanted.number("seconds", 40));
		const int only = int(wanted.number("only", -1));
		for (size_t i = 0; i < attacks.size(); ++i) {
			if (only >= 0 && only != int(i)) continue;
			Attack one = attacks[i];
			one.from = wanted.number("from", one.from);
			Scene scene(wanted);
			scene.stage.heard = [&](std::string_view sound) { film.heard(sound); };
			scene.stage.dress();
			const auto take = [&](float at, const std::string& name) {
				const Picture picture = scene.look(at);
				film.take(picture, fmt::format("{} {:.2f} s", name, at - one.from));
			};
			if (film.frames > 0) {
				for (int frame = 0; frame < film.frames; ++frame)
					take(one.from + float(film.every) * float(frame), scene.id);
				continue;
			}
			take(std::max(0.f, one.from - 0.2f), scene.id);
			take(one.from + 0.1f, "mark");
			take(one.from + 0.55f * one.lasts, "half");
			take(one.from + one.lasts + 2 * STEP, "blow");
			take(one.from + one.lasts + 0.35f, "after");
		}
		return film.strip();
	});
