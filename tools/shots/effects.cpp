// What lasts a moment, as strips of film, and the player.
#include "film.h"

#include "stages/sample.h"
#include "stages/yard.h"

#include "models/model_cache.h"

static void begin(std::string_view what, Effects& fx, Player& player, float count) {
	const vec3 at{1.2f, 0, 0};
	const auto burst = what == "hearts" ? Burst::heart : from_text<Burst>(what);
	const auto emote = from_text<Emote>(what);
	if (what == "drops") {
		int i = 0;
		for (const char* id: {"wood", "parsnip", "stone", "sap", "hardwood"})
			fx.drop_item({id}, at, 0.05f * float(i++));
	} else if (what == "words") {
		fx.text(at, "×10", "ffe08a", 52);
		fx.text(at + vec3(-2.4f, 0.4f, 0), "놓쳤다!");
		fx.text(at + vec3(1, -1, 0), "-12", "ff9a8a", 36);
	} else if (what == "tree") {
		fx.tree_fall(ModelCache::prop("tree_oak_4"), at, PI / 2);
	} else if (what == "star") {
		for (int q = 1; q <= 3; ++q) fx.quality_star(at + vec3(float(q - 2), 0, 0), q);
	} else if (what == "arc") {
		fx.water_arc(player.position + vec3(0.5f, 1.1f, 0), at);
	} else if (what == "hop") {
		for (int i = 0; i < 4; ++i)
			fx.hop("parsnip", player.position + vec3(0, 0.6f, 0), at + vec3(1, 0.6f, 0), 0.08f * float(i));
	} else if (what == "roll") {
		player.set_held("parsnip");
		player.roll({1, 0});
	} else if (what == "carry" || what == "found") {
		player.set_held("parsnip");
		player.face({0, 1});
		if (what == "found") player.show_item("pumpkin", 0.7f);
	} else if (what == "hurt") {
		player.hurt(at);
	} else if (emote) {
		fx.emote(player, *emote);
	} else {
		fx.burst(burst.value_or(Burst::dirt), at, int(count));
	}
}

static const Shot effects("effects",
	"do=dirt|...|snow|drops|words|tree|star|arc|hop|roll|carry|found|hurt|hearts|heart|...|dots frames=10 every=0.1 "
	"(seconds) tiles=4 box=240 count=10 hour=noon|evening|night" STRIP,
	[](const Wanted& wanted) {
		const std::string hour = wanted.text("hour"), what = wanted.text("do", "dirt");
		const int box = int(wanted.number("box", 240));
		View view;
		view.size = {int(1.2f * float(box)), box};
		Sample::light(view, hour == "evening" ? Sample::Hour::evening
							: hour == "night" ? Sample::Hour::night
											  : Sample::Hour::noon);
		view.scene.add<Shape>("ground", Sample::ground(12, 12), Sample::solid(), false).position = {-6, 0, -6};
		Effects& fx = view.scene.add<Effects>();
		Player& player = view.scene.add<Player>();
		fx.player = player;
		player.position = {-1, 0, 0};
		player.face({1, 0});
		Sample::aim(view.camera, {0, 0.8f, 0}, wanted.number("tiles", 4));
		begin(what, fx, player, wanted.number("count", 10));
		Film film(wanted, 10);
		const auto pass = [&](double seconds) {
			player.move({}, float(seconds));
			player.advance(float(seconds));
			fx.advance(float(seconds));
		};
		return film.roll(pass, [&] {
			view.draw();
			return view.read();
		});
	});

// On the farm, with the real rules. The last blows are shown.
static const Shot work("work",
	"held=hoe|watering_can|axe|pickaxe|scythe|rusty_sword on=tree|stone|boulder|twig|weeds swings=1 frames=8 every=0.1 "
	"(seconds) tiles=13.5 time=1000 size=480x270" STRIP,
	[](const Wanted& wanted) {
		Yard yard;
		const std::string held = wanted.text("held", "axe"), on = wanted.text("on");
		yard.farm.set(Weather::sun, Season::spring, int64_t(wanted.number("time", 1000)));
		yard.view.size = wanted.size;
		yard.step({}, 0.01);
		const Tile tile = yard.target;
		MapState& map = yard.here->map;
		map.objects.erase(tile);
		if (on == "tree") map.objects.set(tile, Tree{});
		else if (const auto debris = from_text<DebrisKind>(on)) map.objects.set(tile, Debris{.k = *debris});
		yard.farm.things->refresh_tiles({tile});
		for (size_t i = 0; i < yard.farm.state.inventory.size(); ++i)
			if (const Slot& slot = yard.farm.state.inventory[i]; slot && slot->id == held) yard.choose(int(i));

		const auto run = [&](double seconds) {
			for (; seconds > 0.0001; seconds -= 1 / 60.) {
				yard.step({}, 1 / 60.);
				yard.view.time += 1 / 60.f;
			}
		};
		for (int i = 1; i < int(wanted.number("swings", 1)); ++i) {
			yard.use();
			run(1);
		}
		Film film(wanted, 8);
		yard.use();
		return film.roll(run, [&] {
			Sample::aim(yard.view.camera, yard.player.position, wanted.number("tiles", 13.5f));
			yard.farm.sky.follow(yard.player.position, yard.player.position);
			yard.view.draw();
			return yard.view.read();
		});
	});
