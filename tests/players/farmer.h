#pragma once
// Plays the game as somebody does who sees where things are: with keys and mouse, with a gamepad, with fingers, or by
// keys alone.
//
//   Farmer one(Hands::pad);
//   one.press("Start"), one.press("StartButton"), one.go_on();
//   MUST(one.wait() && one.leave_by("farm"));
//   one.use("hoe", one.field());
#include "game/farm_game.h"
#include "play.h"

enum class Hands { keys, pad, fingers, board };
Hands all_hands();  // runs the rest of the test with each of the first three

struct Farmer {
	explicit Farmer(Hands = Hands::keys, ivec2 window = {1280, 720});

	FarmGame* game = nullptr;
	const Hands hands;
	Play play;

	GameState& state() { return *game->state; }
	const std::string& map() const { return game->here->map_id; }
	bool ready() const { return game->here && !game->blocked(); }
	int pad_number() const { return pad; }
	bool wait();   // until the world takes input
	void begin();  // a new game, for somebody whom the mayor has welcomed: his seeds are in the bag

	// ---- screens and talks
	void press(const char* button);
	vec2 reach(const char* button);  // without pressing it; answers its pixel
	void write(const char* field, const char* text);
	void go_on();  // reads on, or takes what is offered first
	bool watch();  // does so until a scene is over
	bool talking() const { return game->root.dialogue->is_open(); }
	bool listen();            // to all that is said. False: nobody spoke, or it has no end
	void choose(int answer);  // reads on to the question first

	// ---- the world. False: something was in the way
	bool go(const char* map, Tile to = {-1, -1});  // at once, by no way
	bool walk_to(Tile);
	bool leave_by(const std::string& map);
	bool enter(const std::string& house);
	std::optional<Tile> door_to(std::string_view house) const;
	void face(Tile step);
	void take(std::string_view item);  // from the hotbar into the hand
	void use(double held = 0);         // what is in the hand, on the tile ahead; seconds of a charge
	void use(std::string_view item, Tile);
	void talk();                             // by the button for it, to the tile ahead
	bool join(const std::string& villager);  // wherever he is on this map. A click beside him may already greet him
	bool offer(const std::string& villager, std::string_view item);  // from the hotbar, to whom he has greeted today
	void clear(Tile);                                                // of weeds, twigs and stones
	void touch(Tile);                                                // which is beside: picks up, opens, harvests
	bool in_sight() const;                                           // and under no thumb
	std::optional<Tile> place_of(SpotKind) const;
	Tile beside(Tile) const;
	bool go_to_bed();        // until the question
	bool sleep();            // until the next morning
	bool wake(int64_t day);  // goes on until then

	// The first of some tiles side by side, near the player, that can be cleared, tilled and reached from above. So many
	// of them have to be cleared.
	Tile field(int length = 1, int things = 0) const;

private:
	UI::Widget* shown(const char* name) const;
	void roll_to(const UI::Widget&);
	vec2 pixel_of(Tile) const;
	vec2 click_ahead(const std::vector<vec2>& way);
	void steer(vec2 way);
	void hold_keys(vec2 way);
	void step_to(vec2 way);  // the next widget that way

	int pad = -1;
	bool thumb_down = false;
	std::vector<Key> walking;  // the keys that are down for it
};
