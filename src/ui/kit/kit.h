#pragma once
// What all screens share: colours, letters, boxes, and the pieces that come back everywhere. The toolkit's theme is set
// from these, so a plain Panel, Button or Label already looks right.
//
//   Kit::veil(*this);                                        // the world behind darkens
//   auto& page = add<Panel>().centred().add<Column>(12);
//   page.add<Label>("@{journal.ready.1}", Kit::TITLE);
//   Kit::money(page, state.money);
//   page.add<Button>("@{journal.ready.2}", [this] { ui.close_screen(); }, Kit::accent()).named("Close").at_least(120, 42);
//
// One accent button a screen: it is what most players want to press next.
#include "engine/ui/ui.h"
#include "ui/kit/icons.h"

class View;

namespace Kit {
// ---- colours
constexpr Colour PAPER = "f5f4ec", PAPER_LIGHT = "fffef8", PAPER_DARK = "e9ecdf";  // windows; faces; pressed, tracks
constexpr Colour WOOD = "c6cdbb", WOOD_DARK = "203e33", WOOD_LIGHT = "dce0d2";     // edges
constexpr Colour INK = "203e33", INK_SOFT = "687565";
constexpr Colour GOLD = "e8bc6a", GOLD_DARK = "956c2c";              // highlights; the focus, names of speakers
constexpr Colour FOREST = "264e3c", SAGE = "dfe8d6";                 // what to press next; soft panels
constexpr Colour RED = "d2553f", GREEN = "4f9a50", BLUE = "3f7fbf";  // losses, gains, news
constexpr Colour SLOT = "e9ecdf", SLOT_EDGE = "d4dbc9";
constexpr Colour SHADOW{0.18f, 0.11f, 0.04f, 0.2f};
// Dark glass lies over the world: HUD, footer, tips.
constexpr Colour GLASS{0.075f, 0.145f, 0.115f, 0.92f}, GLASS_EDGE{0.86f, 0.94f, 0.78f, 0.18f};
constexpr Colour ON_GLASS = "fbf6ec", ON_GLASS_SOFT = "c5d1bc";
constexpr Colour QUALITY[] = {{0, 0, 0, 0}, "c8d0d8", "f2c14e", "b07ae0"};  // of the star: none, silver, gold, iridium

// ---- letters. Plain text is 17 high and needs none of these
constexpr UI::Lettering TITLE = UI::bold(24, INK), HEADING = UI::bold(18, INK);
constexpr UI::Lettering SOFT{15, INK_SOFT}, SMALL{13, INK_SOFT};
UI::Lettering outlined(float size, Colour, Colour outline = WOOD_DARK, float width = 6);  // to be read over the world

// ---- boxes
// Edges are fine lines: none at width 0, 1 up to 3, else 2. Corners are 4 rounder than the radius; 0 stays square.
UI::BoxStyle box(Colour fill, Colour edge, float width = 3, float radius = 8, float shadow = 0, float pad = 12);
UI::BoxStyle glass(float radius = 16, float pad = 10);
UI::BoxStyle window(float pad = 18);
UI::BoxStyle focus_ring();

// ---- looks of buttons, beside the theme's own
UI::ButtonStyle accent();  // green
UI::ButtonStyle chosen();  // one of several, that is on: the present language, the open page
UI::ButtonStyle quiet();   // nothing but its words until the pointer comes

// ---- pieces
std::string key_name(Key);                                                  // as it is printed on the keyboard
UI::Row& money(UI::Widget& into, int64_t amount, UI::Lettering = HEADING);  // with the coin; its label is named "Money"
UI::Widget& veil(UI::Widget& into, float darkness = 0.5f);  // also stops the pointer. Reaches behind the footer
// A button for each language, named "Lang_" and its code. Another one than the present is switched to, then `picked`.
UI::Row& language_row(UI::Widget& into, std::function<void()> picked = {}, float height = 38);

void studio(View&, float ambient = 0.62f);  // light and detail for pictures of people

void set_theme();  // once, before the first widget
}
