#pragma once
// Rod, bait and what bites: all of fishing but the fight itself, which is in reel.h.
//
//   if (const auto at = Angling::landing(*here.def, x, z, facing, charge)) {
//       const Angling::Bite bite = Angling::bite(here, *at, golden, rng);
//       const Reel reel = fight(bite.hooked(), Angling::gear(state, rod, bite, rng), seed, hands);
//       const Angling::Catch got = Angling::land(state, bite, reel.perfect, rng);     // booked; the goods are yours
//   }
#include "rules/fishing/reel.h"
#include "state/ctx.h"

namespace Angling {
// ---- the cast
bool has_fish(const MapDef&, Tile);  // water, and the glow in the depths of the mines
// The first such tile from where the bobber comes down back to the angler, who stands at x, z. charge: 0 to 1.
std::optional<Tile> landing(const MapDef&, double x, double z, Tile facing, double charge);
double energy(int64_t level);
double wait(int64_t level, bool baited, Rng&);  // seconds until the bite

// ---- the bite
struct Bite {
	std::string_view item;
	const Fish* fish = nullptr;  // none: it comes up without a fight
	bool golden = false;

	Hooked hooked() const;
};
constexpr double BITE = 1.05, GOLDEN_BITE = 1.25;  // seconds in which it can be hooked
bool is_golden(const GameState&, Rng&);
Bite bite(const Ctx&, Tile bobber, bool golden, Rng&);
Gear gear(const GameState&, const Stack& rod, const Bite&, Rng&);

// ---- the catch
struct Catch {
	Stack item;
	int64_t size = 0, xp = 0;
	bool first = false;  // of its kind
};
Catch land(GameState&, const Bite&, bool perfect, Rng&);
std::vector<Stack> treasure(Rng&);

// ---- what hangs on the rod. Slots are the bag's
bool has_bait(const Stack* rod);
void use_bait(GameState&, size_t slot, std::string_view rod);  // if that rod still lies there
// The dearest rod in the bag that takes this bait or tackle. Nothing: there is none, or it is neither.
std::optional<size_t> rod_for(const GameState&, std::string_view id);
// It takes bait itself. Once it has some, another press must not send the rest of the stack to the rod.
bool is_crab_pot(const Ctx&, Tile);
// Puts on what lies in a slot: all of the bait, or a piece of tackle, in whose place the old one comes back.
void fit(GameState&, size_t from, size_t rod);
}
