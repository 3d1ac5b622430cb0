#pragma once
// The player's hand: it aims, charges and uses what it holds, and reaches for what a tile offers. Whichever device a press
// comes from, it ends here, and goes to the modules first.
//
//   hand.use();  ...  hand.release();       // a better tool charges in between
//   hand.talk();                            // to what it aims at
//   if (!hand.talk_at(clicked)) go_to(clicked);
#include "api/module.h"
#include "game/seen_thing.h"

class FarmGame;

class Hand {
public:
	explicit Hand(FarmGame&);

	// ---- presses, while the world takes input
	void use(bool tap = false);  // tap: a finger on the ground, which reaches for what it hits before it uses a tool
	void release(bool tap = false);
	void talk();
	// tap: by the right button, which may also just point. False: nobody has taken it, as when it is out of reach.
	bool talk_at(Tile, bool tap = true);
	bool beside(Tile) const;  // or on it: in reach
	bool escape();            // true: a module took it
	void stop();              // no charge, and nothing is used
	bool charging() const { return charges; }

	bool touch(Tile);  // reaches for it without asking who has the hand; false: there is no answer
	void reach_for(const SeenThing&, bool tap = true);  // from afar it leads there, and so it does into a door
	bool talk_to(const SeenThing&, bool tap = true);    // like talk_at, and nobody beside it is meant
	void arrive_at(const SeenThing&);                   // does what takes nothing from the player

	// ---- aiming
	void frame(float seconds);
	void watch_pointer();       // before all that aims in a frame
	void point_at(vec2 pixel);  // a press on the ground
	void aim_ahead();           // until the pointer moves again
	void aim_at(SeenThing);     // until then, or until the player walks on
	// A press that means the same thing as the last, though the mouse has strayed. False: it does not.
	bool point_again(vec2 pixel);
	std::optional<SeenThing> seen() const;               // the thing that presses mean now; nothing: the ground
	const SeenThing& hinted() const { return on_hint; }  // what the hint on the screen is about
	std::optional<Pointed> pointed() const;

	void show();  // what the slot holds now, unless the hands are to be empty; and which hat is worn
	void take_effect(const Player::Done&);

	static Shape& mark(View&, const char* name, std::shared_ptr<Material>, vec4 tint);  // a square over one tile

private:
	// hand.cpp
	void begin(bool tap);
	void begin_next();
	bool leads_there();
	bool in_vain(bool tap = false) const;
	void show_hat();
	bool offered(const Press&);
	void aim();
	void show_hint(const std::optional<SeenThing>&);
	float strays() const;
	bool points_away() const;
	bool aims_at_tile() const;  // what it holds is used on one
	void show_cursor();
	void grow(float seconds);
	int charge_levels() const;

	// hand_use.cpp
	void use_held(int charge_level = 0);
	void excuse();  // why there was no answer; or it puts a hat on, or asks whether to eat
	void hold_back();
	void begin_tool(const std::string& id, int charge_level);
	void begin_quick(Deed::Kind);
	std::vector<Tile> charge_tiles(Tile centre, int level) const;
	bool harvest(Tile);
	void swing_lands(const Deed&);
	bool harvest_with_scythe(std::vector<Tile>& tiles);

	FarmGame& game;
	std::shared_ptr<Material> frame_colour;
	Ref<Shape> cursor;

	vec2 watched{-1}, pointer{-1};  // where the mouse was last, and where it last pointed at the world
	double pointed_when = -10;      // in the world's seconds
	std::optional<SeenThing> meant;
	SeenThing on_hint;

	enum : uint8_t { up, own, of_module } press = up;  // whose press is being held
	struct Early {
		double when;  // in the world's seconds
		Tile at;
		bool tap;
	};
	std::optional<Early> next;  // a press during a swing. In its last moments it begins the next one
	float finger = 0;           // seconds that a tap still waits for a second finger, which would make it a pinch
	bool charges = false;
	float charge = 0;     // in levels
	std::string refusal;  // why the last tile had no answer

	struct Used {
		Tile tile;
		std::string item;
	};
	std::optional<Used> used;  // what just worked is no mistake now: its tile stays calm until aim or hand changes
	int shown_level = 0;
};
