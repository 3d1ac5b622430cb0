#pragma once
// The villagers as one meets them: bodies for those on the player's map, doors of their homes, and who stands where.
// Their day itself is a rule (rules/village/village_day.h); what they say is in talk.h.
//
//   Neighbour& baker = *village.find("dusik");
//   const Hold talk = baker.talking.hold("talk");            // stands still and turns to the player, as long as it lasts
//   if (baker.body) game.fx.emote(*baker.body, Emote::heart);
#include "api/villagers.h"
#include "entities/village/neighbours.h"
#include "entities/village/talk.h"

class VillagersModule : public Module, public Villagers {
public:
	explicit VillagersModule(Game&);
	static constexpr float AT_HAND = 1.3f;  // tiles from the one that is pressed, to talk to

	Neighbour* find(std::string_view villager);  // null: nobody of that name, or no day has begun

	// ---- Module
	void before_day_start(bool first) override;
	void on_day_started(bool first) override;
	void before_day_end(bool passed_out) override;
	void enter_map(Ctx&) override;
	void frame(float seconds) override;
	void tick(int64_t time) override;
	bool press(const Press&) override;
	bool interact_at(Tile) override;
	std::string hint_at(Tile) const override;
	bool takes_at(Tile) const override;
	std::optional<bool> may_enter(const std::string& map_id) override;

	// ---- Villagers
	std::string near(Tile) const override;
	std::string witness(Tile, float within) override;
	CharacterRig* body(const std::string& villager) override;
	std::optional<Tile> answers_at(const Object& body) const override;
	bool serves(const std::string& shop) override;
	void freeze(const std::string& villager, bool) override;
	void place(const std::string& villager, const std::string& map, Tile, Tile facing, HumanLoop) override;
	void equip(const std::string& villager, Carried, std::optional<Manner>) override;
	void catch_up() override;
	Task<> say(std::string villager, std::string text) override;
	void react(const std::string& villager, Emote, std::string line) override;

private:
	std::string nearest(Tile, double within, const std::function<bool(const Walker&)>& counts) const;
	const Neighbour& neighbour(const Walker&) const;
	double away(const Walker&, vec2 from) const;
	bool in_reach(const Walker&) const;
	std::string meant(Tile, bool tap) const;

	std::optional<Around> around() const;
	void settle(Neighbour&);
	void stand_together(const Around&);
	void greet_with_eyes() const;

	std::optional<VillageDay> day;
	std::deque<Neighbour> people;  // in the order of VILLAGERS
	Talk talk{*this, game};
	double since = 0;      // seconds, for whose turn it is to speak
	bool arrived = false;  // just now: nobody has yet made room for the others
	bool tap = false;      // the last press was one on the ground
};
