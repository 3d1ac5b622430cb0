#pragma once
// Plays the cut-scenes: the best that may begin as the player comes to a map, the wedding on its morning.
#include "api/scenes.h"
#include "entities/scenes/troupe.h"
#include "rules/story/scenes.h"

class ScenesModule : public Module, public CutScenes {
public:
	using Module::Module;

	bool running() const override { return now; }
	bool time_frozen() const override { return now; }
	void before_day_start(bool first) override;
	void on_day_started(bool first) override;
	void on_map_entered(const std::string& map_id) override;
	void frame(float seconds) override;

	Task<> play(const Scene&);
	Signal<const SceneStep*> stepped;  // before each: for pictures and tests
	Troupe* stage() const;             // null: nothing plays

private:
	struct Playing;
	Task<> part(Playing&, float dark);  // fades, and what stands there when the light comes
	void keep(const Playing&);
	Task<> act(Playing&, const SceneStep&);
	Task<> ask(Playing&, const SceneStep&);
	Tile place_of(const Playing&, const SceneStep&) const;
	std::shared_ptr<Sight> view_of(Tile) const;
	Task<> look(Playing&, Tile, double for_seconds);
	Task<> say(std::string who, std::string text);
	static Speaker speaker(const std::string& who);
	std::string person(const std::string& who) const;
	std::string words(const std::string& key) const;

	struct Dawn {  // from the night's bill to the ceremony nothing is seen, and nobody walks away
		explicit Dawn(Game& game) : dark(game.ui->stays_dark.hold("wedding")), still(game.holds.hold("wedding")) {}
		const Hold dark, still;
	};
	Task<> go_to_the_wedding();
	void give_missed_seeds();

	Playing* now = nullptr;
	std::optional<Dawn> dawn;
};
