// What is ordered from the carpenter and bought at the ranch.
#include "api/story.h"
#include "base/text.h"
#include "data/animals.h"
#include "data/buildings.h"
#include "data/l10n.h"
#include "data/villagers.h"
#include "entities/animals/animals.h"
#include "rules/animals/herd.h"

// ---- buildings
Task<bool> AnimalsModule::start_placement(std::string building) {
	const FarmBuildingKind& plan = FARM_BUILDINGS[building];
	if (const std::string no = Carpentry::refusal(*game.state, building); !no.empty()) {
		game.ui->toast(no, 2.4f);
		co_return false;
	}
	const std::string begun = L::f("animals.start_placement.4", buildings::name(building), plan.days);
	if (!plan.upgrade_from.empty()) {
		Carpentry::order_upgrade(*game.state, building);
		game.refresh_hud();
		game.sfx("coin");
		game.ui->toast(begun);
		co_return true;
	}
	co_await game.warp_to("farm", {27, 20}, {0, 1});
	if (!game.here || game.here->map_id != "farm") co_return false;
	placement.begin(building);
	game.ui->toast(L::t("animals.start_placement.6"), 4);
	if (!(co_await placement.ended.next()).value_or(false)) co_return false;
	game.sfx("coin");
	game.ui->toast(begun);
	if (game.here && game.here->map_id == "farm") put_up_site();
	co_return true;
}

void AnimalsModule::finish_building(const Construction& built) {
	Carpentry::finish(*game.state, built);
	game.ui->notify_text(L::f("animals.finish_building.2", buildings::name(built.building)), "5f9e3f");
	game.ask<Story>().on_event(Goal::build, built.building);
}

// ---- animals
static Speaker rancher() { return {L::t("animals.open_animal_shop.3"), VILLAGERS["sunrye"].look.whole()}; }

static bool keeps(const GameState& state, std::string_view kind) {
	for (const FarmBuilding& home: state.buildings)
		for (const Animal& one: home.animals)
			if (one.kind == kind) return true;
	return false;
}

Task<> AnimalsModule::open_animal_shop() {
	std::vector<std::string> offers;
	for (const AnimalKind& kind: ANIMALS)
		offers.push_back(fmt::format("{}  {} G  ({})", L::t(fmt::format("buildings.animals.{}.name", kind.id)),
			Text::money_text(kind.price), buildings::name(kind.building)));
	offers.push_back(L::t("animals.open_animal_shop.1"));
	const int chosen = co_await game.ui->offer(L::t("animals.open_animal_shop.2"), offers, rancher());
	if (chosen < 0 || size_t(chosen) >= ANIMALS.size() || !game.state) co_return;

	GameState& state = *game.state;
	const AnimalKind& kind = ANIMALS.begin()[chosen];
	if (state.money < kind.price) co_return game.ui->toast(L::t("animals.open_animal_shop.4"));
	FarmBuilding* const home = Herd::room_for(state, kind.id);
	if (!home) {
		co_await game.ui->say(L::f("animals.open_animal_shop.5", buildings::name(kind.building)), rancher());
		co_return;
	}
	const bool is_new = !keeps(state, kind.id);
	state.money -= kind.price;
	const std::string name = Herd::move_in(*home, kind.id, state, game.rng).name;
	game.refresh_hud();
	game.ask<Story>().on_event(Goal::buy_animal, std::string(kind.id));
	std::string words = L::f("animals.open_animal_shop.7", name);
	if (is_new) words += "|" + L::t(fmt::format("buildings.animals.{}.desc", kind.id));
	co_await game.ui->say(std::move(words), rancher());
}
