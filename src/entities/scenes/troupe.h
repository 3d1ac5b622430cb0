#pragma once
// People on a map who do as they are told: for scenes and feasts. The player is one of them, "player"; a villager is
// called by his id, and gets a body of his own here while the one of his day is out of sight.
//
//   Troupe stage(game);                                      // hands empty, HUD away, the village stands still
//   stage.put("player", {30, 20}, {0, -1}), stage.put("dusik", {31, 18}, {0, 1});
//   stage.settle();                                          // still in the dark
//   co_await stage.walk({"player", "dusik"}, {34, 20});      // the others keep their distance to the first
//   stage.act("dusik", "cheer"), stage.lay("pumpkin_soup", {35, 20});
//
// Its end takes all away again; let it end in the dark. Call frame() in each frame of the world.
#include "api/villagers.h"

#include <map>
#include <set>

class Troupe {
public:
	explicit Troupe(Game&);
	~Troupe();
	Troupe(const Troupe&) = delete;
	void frame(float seconds);

	// ---- people. Who is named for the first time appears beside the player
	void put(const std::string& who, Tile, Tile side);
	Task<> walk(std::vector<std::string> who, Tile to);
	void face(const std::string& who, Tile side);
	// An action or an endless pose by its name in world/people/poses.h, "lie", on the belly with the head ahead, or "nod",
	// "shake", "spin". Waits for these three.
	Task<> act(std::string who, std::string motion);
	void emote(const std::string& who, Emote);
	void speaks(const std::string& who);  // nothing hides him, and the others look at him
	void falls_silent() { talks = false; }
	std::optional<Tile> place(const std::string& who) const;  // where he stands or goes to; nothing: not on stage
	std::map<std::string, Tile> places() const;               // of all but those who look on
	bool walking() const;
	Object* body(const std::string& who) const;
	CharacterRig& rig(const std::string& who) { return rig(actor(who)); }

	// One who only looks on: the picture is not made for him. He hurries when he is told to walk.
	void invite(const std::string& who, Tile from);
	void behave(const std::string& who, Manner);
	void equip(const std::string& who, Carried);  // as long as nothing else is in his hand
	bool feast = false;                           // everybody is merry
	bool roomy = false;                           // who stands beside somebody steps a little aside
	std::string stays;                            // who steps aside for nobody: he holds somebody's hands
	// All who are here or will come: a wreath, or if some are named, the others a flower at their coat.
	void wear_flowers(std::set<std::string> wreaths = {}, std::set<std::string> finery = {});

	// ---- things. One that is in somebody's hand is laid down from there
	void lay(const std::string& item, Tile);
	void hand(const std::string& item, const std::string& who);
	// The same as it is seen: who takes it or puts it down bends for it, who hands it on holds it out. With nobody it
	// goes to the tile.
	Task<> pass(std::string item, std::string who, Tile);
	// Through the air, from where it is; out of the height if it was nowhere.
	Task<> fly(std::string item, std::string who, Tile);
	void take_away(const std::string& item);  // whichever lies or is held there
	void turn_over(const std::string& item);  // upside down, and back
	// A burst by its name in world/effects/effects.h, over somebody or on a tile. Snow and leaves come down from above.
	Task<> burst(std::string what, std::string who, Tile);

	// ---- in the dark
	void keep_clear(const std::set<Tile>& ground, Tile aside = {});  // who else is within two tiles is out of sight
	void settle();                                                   // all stand as if they always had
	void jump();                                                     // the camera is there with the next frame,
	void glide();                                                    // and from now on takes its time
	void frame_at(float tiles, float below) { framed = {tiles, below}; }  // see Sight

private:
	struct Actor {
		std::string id;
		Ref<Object> node;
		Ref<HumanMotion> own;   // none: the player, who has his
		Tile at;                // where he is, or is going
		std::vector<Tile> way;  // corners still to pass
		float yaw = 0;          // to which he turns
		float aside = 0;        // from the middle of his tile, so that nobody's head hides another
		Ref<Manners> manners;   // none: the player
		std::optional<Manner> does;
		bool guest = false;
	};
	struct Thing {
		std::string item, holder;  // none: it lies on its tile
		Tile at;
		bool upside_down = false;
		std::vector<Ref<Object>> shown;
	};
	Actor& actor(const std::string& who);  // makes him
	const Actor* find(const std::string& who) const;
	HumanMotion& motion(const Actor&) const;
	CharacterRig& rig(const Actor&) const;
	static Task<> gesture(Ref<Object>, std::string what);
	void step(Actor&, float seconds);
	float wanted_aside(const Actor&) const;
	void live(Actor&, float seconds);
	void stand(Actor&);
	bool free(Tile, const std::vector<std::string>& but) const;
	void hide_bystanders();
	void frame_picture();
	void show(Thing&);
	void carry(Thing&);
	void light() const;
	Thing* in_hand(const std::string& who);
	void drop(Thing&);
	Thing* nearest(const std::string& item, Tile);
	bool reach(const std::string& who, Tile, HumanAction);
	vec3 place_for(const std::string& who, Tile) const;
	void glint(vec3);
	float top_of(Tile) const;

	Game& game;
	const Hold hands, hud, village;
	const bool rode;
	const Outfit outfit;  // the player's own
	void adorn(const std::string& who, Outfit&) const;
	std::optional<std::set<std::string>> wreaths;  // who wears one; nobody named: all
	std::set<std::string> finery;                  // who is wed
	std::vector<std::unique_ptr<Actor>> actors;
	std::vector<Thing> things;
	std::optional<vec2> framed;
	bool lit = false;    // the light has come: what happens now is seen
	bool talks = false;  // sight->speaker does
	std::set<Tile> ground;
	std::vector<Ref<Object>> hidden;
	std::shared_ptr<Sight> sight;
};
