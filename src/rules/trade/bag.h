#pragma once
// What the player's hand does with stacks: in the bag, at the rings, between bag and chest. `hand` is what it holds, which
// lies in no slot; its owner puts it back before the bag is closed or the game saved.
//
//   Slot hand;
//   Bag::press(state, hand, 3, false);                       // takes the stack, or puts down what is in the hand
//   if (const Slot rest = Bag::put_back(state, hand)) drop(*rest);
//
// A bool answers whether anything moved.
#include "state/game_state.h"

namespace Bag {
constexpr size_t ROW = 12;  // the first row has the number keys

bool press(GameState&, Slot& hand, size_t slot, bool half);  // half: takes the smaller half of a stack
bool quick_move(GameState&, size_t slot);                    // between the first row and the rest
bool press_ring(GameState&, Slot& hand, size_t ring);
Slot put_back(GameState&, Slot& hand);  // what found no room in the bag

bool may_discard(const Stack&);  // not what the player could never get again

// ---- chests
bool is_kept(const Stack&);  // the five tools of every day never go into a chest by a press on them
bool take_out(GameState&, Slots& chest, size_t slot);
bool put_in(GameState&, Slots& chest, size_t slot);
enum class Deposit { done, nothing, full };
Deposit put_all(GameState&, Slots& chest);  // all but the first row
}
