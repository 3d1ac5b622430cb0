#pragma once
// Who lives in the saved game: the player's profile, villagers, the pet, the horse, the farm's animals.
#include "data/look.h"
#include "data/words.h"
#include "state/memory.h"

struct Profile {                  // made by the character creator
	std::string name, farm, fav;  // fav: the favourite thing
	Look look;
	PetKind pet = PetKind::cat;
	std::string pet_name;
	Extra extra = {};
	void fields(auto& io) {
		io("name", name), io("farm", farm), io("fav", fav), io("look", look), io("pet", pet), io("pet_name", pet_name);
		io.rest(extra);
	}
};

enum class Relation { friends, dating, engaged, married };
template <> struct Names<Relation> { static constexpr std::string_view all[] = {"", "dating", "engaged", "married"}; };

struct Friendship {  // of the player and one villager
	static constexpr int64_t HEART = 250;
	int64_t pts = 0;
	bool talked = false, gifted = false;  // today
	int64_t week = 0;                     // gifts this week
	bool met = false;
	Relation status = Relation::friends;
	std::vector<std::string> events;  // cut-scenes seen
	bool birthday_gift = false;
	Extra extra = {};
	void fields(auto& io) {
		io("pts", pts), io("talked", talked), io("gifted", gifted), io("week", week), io("met", met);
		io("status", status), io("events", events), io("birthday_gift", birthday_gift), io.rest(extra);
	}
};

struct Pet {
	PetKind kind = PetKind::cat;
	std::string name;
	int64_t friendship = 0;             // 0 to 1000
	bool bowl = false, petted = false;  // filled, petted today
	bool arrived = false;
	Extra extra = {};
	void fields(auto& io) {
		io("kind", kind), io("name", name), io("friend", friendship), io("bowl", bowl), io("petted", petted);
		io("arrived", arrived), io.rest(extra);
	}
};

struct Horse {
	std::string name;
	bool riding = false;
	std::optional<Location> waits;  // where it was left, away from home
	Extra extra = {};
	void fields(auto& io) {
		bool has = true;  // the file says so beside the name
		io("has", has), io("name", name), io("riding", riding), io("waits", waits), io.rest(extra);
	}
};

struct Animal {
	std::string kind, name;  // kind: row of the animals' table
	int64_t age = 0;         // nights
	int64_t friendship = 0;  // 0 to 1000
	bool petted = false;     // today
	bool ready = false;      // waits to be milked or shorn, or is about to lay
	int64_t days_since = 0;  // fed adult nights since it was last ready
	bool fed = false;        // ate last night
	bool grazed = false;     // today
	bool outside = false;
	std::optional<double> ox, oy;  // where it stands outside, in tiles along the columns and the rows
	Extra extra = {};
	void fields(auto& io) {
		io("kind", kind), io("name", name), io("age", age), io("friend", friendship), io("petted", petted);
		io("ready", ready), io("days_since", days_since), io("fed", fed, false), io("grazed", grazed, false);
		io("outside", outside, false), io("ox", ox), io("oy", oy), io.rest(extra);
	}
};

// Its place in the list is its identity: the rooms of building 2 are the map "building_2". None is ever removed.
struct FarmBuilding {
	std::string id;                      // row of the buildings' table
	int64_t x = 0, y = 0, w = 1, h = 1;  // tiles of the farm it covers
	int64_t door = -1;                   // its column from the left, in the bottom row; -1: no door
	std::vector<Animal> animals;
	std::vector<bool> troughs;  // filled
	Extra extra = {};
	void fields(auto& io) {
		io("id", id), io("x", x), io("y", y), io("w", w), io("h", h), io("door", door), io("animals", animals);
		io("troughs", troughs), io.rest(extra);
	}
};
