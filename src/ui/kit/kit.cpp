/*
 * Turns the colours of the header into finished looks: box() is the common base of most boxes,
 * face() builds on it for buttons, and same_text() packs four faces into one shared look.
 * set_theme() writes these into the toolkit's theme, so a widget that names no look gets them too.
 * The pieces further down (money, veil, language_row) add themselves to the widget they are given,
 * which then holds them, and return a reference for further settings. studio() stands apart and
 * only sets up the light of a View.
 */
#include "ui/kit/kit.h"

#include "base/text.h"
#include "data/l10n.h"
#include "engine/drawing/view.h"
#include "world/sky/sky.h"

using namespace UI;

namespace Kit {
// The reach counts one side of the stroke only, so the default width of 6 gives 3.
Lettering outlined(float size, Colour colour, Colour outline, float width) {
	Lettering letters = bold(size, colour);
	letters.outline = outline;
	letters.outline_reach = width / 2;
	return letters;
}

// ---- boxes
BoxStyle box(Colour fill, Colour edge, float width, float radius, float shadow, float pad) {
	// A radius of 8 becomes 12, while 0 skips the addition and stays square.
	BoxStyle style{.fill = fill, .edge = edge, .radius = radius > 0 ? radius + 4 : 0, .pad = pad};
	style.edge_width = width <= 0 ? 0 : width < 4 ? 1 : 2;
	// Both values grow with the one number: a shadow of 8 gives floor(12.8) = 12 and an offset of
	// 3.6. The offset never falls under 2.
	if (shadow > 0) style.shadow = {SHADOW, std::floor(shadow * 1.6f), {0, std::max(2.f, shadow * 0.45f)}};
	return style;
}

BoxStyle glass(float radius, float pad) {
	// Radius 0 goes in and the real one is set afterwards, so glass keeps exactly the radius asked
	// for, without the 4 that box() adds.
	BoxStyle style = box(GLASS, GLASS_EDGE, 1, 0, 0, pad);
	style.radius = radius;
	style.shadow = {Colour(0, 0, 0, 0.18f), 12, {0, 4}};
	return style;
}

BoxStyle window(float pad) {
	BoxStyle style = box(PAPER, WOOD_LIGHT, 1, 16, 0, pad);
	style.shadow = {Colour(0.1f, 0.06f, 0.02f, 0.28f), 30, {0, 12}};
	style.fill_below = "f1eddc";  // warmer where less light falls
	style.light = Colour(1, 1, 1, 0.9f);
	return style;
}

// 15 is the 12 of a box made with radius 8, plus the 3 of `beyond`.
BoxStyle focus_ring() { return {.edge = GOLD_DARK, .edge_width = 2, .radius = 15, .beyond = 3, .pad = 12}; }

// ---- buttons
static BoxStyle face(Colour fill, Colour edge) {
	BoxStyle style = box(fill, edge, 1, 8, 0, 12);
	style.fill_below = fill.mixed(Colour("8a6a3a").faded(fill.a), 0.06f);
	style.light = Colour(1, 1, 1, fill == FOREST ? 0.16f : 0.9f * fill.a);
	style.pad = {12, 8};
	style.shadow = {SHADOW.faded(0.1f), 3, {0, 2}};
	return style;
}
// The faces come in the order normal, hovered, pressed, disabled. The words keep one colour and
// fade only when disabled. The result is shared and constant, so one look can serve any number of
// buttons.
static ButtonStyle same_text(BoxStyle normal, BoxStyle hovered, BoxStyle pressed, BoxStyle disabled, Colour text) {
	return std::make_shared<const Faces>(
		Faces{normal, hovered, pressed, disabled, text, text, text, text.faded(0.45f)});
}

ButtonStyle accent() {
	// Built at the first call and shared from then on. It needs only the constant colours, so it
	// may be called before set_theme().
	static const ButtonStyle look = same_text(face(FOREST, FOREST), face(FOREST.lightened(0.12f), FOREST),
		face(FOREST.darkened(0.1f), FOREST), face(FOREST.mixed(PAPER, 0.55f), NONE), PAPER_LIGHT);
	return look;
}

ButtonStyle chosen() {
	// Pressed equals normal here: pressing the one that is already on changes nothing to see.
	static const ButtonStyle look = same_text(face(SAGE, FOREST), face(SAGE.lightened(0.3f), FOREST),
		face(SAGE, FOREST), face(SAGE.faded(0.6f), FOREST.faded(0.4f)), INK);
	return look;
}

ButtonStyle quiet() {
	const auto bare = [](Colour fill) { return box(fill, NONE, 0, 8, 0, 10); };
	static const ButtonStyle look = same_text(bare(NONE), bare(SAGE), bare(PAPER_DARK), bare(NONE), INK);
	return look;
}

// ---- pieces
std::string key_name(Key key) {
	// Counts from the first key of each run, so the enumerators must stay in unbroken order:
	// Key::f3 gives 1 + 2, "F3". Other keys give an empty string, which callers must expect.
	if (key >= Key::a && key <= Key::z) return std::string(1, char('A' + int(key) - int(Key::a)));
	if (key >= Key::f1 && key <= Key::f12) return fmt::format("F{}", 1 + int(key) - int(Key::f1));
	return {};
}

Row& money(Widget& into, int64_t amount, Lettering letters) {
	auto& row = into.add<Row>(6);
	// The coin grows with the letters: at HEADING's 18 it is 20.7 wide.
	row.add<Image>(Art(icon("coin"), GOLD_DARK), vec2(letters.size * 1.15f));
	row.add<Label>(Text::money_text(amount) + " G", letters).named("Money");
	return row;
}

Widget& veil(Widget& into, float darkness) {
	auto& veil = into.add<Layer>().pointed(Pointer::stop);
	// The darkness is captured by value, as the drawing happens after this call has returned.
	veil.calls().draw = [darkness](Canvas& canvas) {
		// The screen may end above the footer, and is scaled with its window: the night behind it goes on.
		canvas.fill(Area{vec2(0), canvas.size}.grown(canvas.size.y), Colour(0.05f, 0.07f, 0.05f, darkness));
	};
	return veil;
}

Row& language_row(Widget& into, std::function<void()> picked, float height) {
	auto& row = into.add<Row>(6);
	// LANGS and NATIVE are read with the same index and must keep the same order.
	for (size_t i = 0; i < std::size(L::LANGS); ++i) {
		const std::string code(L::LANGS[i]);
		const auto choose = [code, picked] {
			// Picking the present language ends here, so `picked` runs only after a real switch.
			if (code == L::current()) return;
			L::set_lang(code);
			if (picked) picked();
		};
		auto& button =
			row.add<Button>(std::string(L::NATIVE[i]), choose, code == L::current() ? chosen() : theme().button);
		button.named("Lang_" + code).at_least(0, height).growing();
		button.lettering = bold(15);
	}
	return row;
}

// Replaces the ambient light, colours, energies and tone whatever they were, so a caller's own
// adjustments belong after this call.
void studio(View& view, float ambient) {
	view.finest = Detail::full;
	Sky::neutral(view.values);
	view.ambient = "c9d2ea";
	view.ambient_energy = ambient;
	view.sun.turn(-32, -32);
	view.sun.colour = "fff1de";
	view.sun.energy = 1.15f;
	view.fill.turn(-20, 160);
	view.fill.colour = "cfe0ff";
	view.fill.energy = 0.45f;
	view.tone = {.exposure = 1.3f, .saturation = 1.15f};
}

// ---- the theme
void set_theme() {
	Theme& theme = UI::theme();
	theme.text = {17, INK};
	theme.button = same_text(face(PAPER_LIGHT, WOOD_LIGHT), face("ffffff", GOLD), face(PAPER_DARK, WOOD),
		face(PAPER_DARK.faded(0.6f), WOOD_LIGHT.faded(0.6f)), INK);
	theme.accent = accent();
	theme.quiet = quiet();
	// All three start as one row and differ only in fill, so an entry keeps its measures when
	// hovered or held.
	BoxStyle row = box(NONE, NONE, 0, 4, 0, 0), lit = row, held = row;
	row.pad = lit.pad = held.pad = {12, 7};
	lit.fill = SAGE;
	held.fill = PAPER_DARK;
	theme.choice = same_text(row, lit, held, row, INK);

	theme.panel = window();
	theme.focus = focus_ring();
	theme.field = box(PAPER_LIGHT, WOOD, 2, 8, 0, 12);
	// Written out, not made by box(), yet its corner of 12 equals the field's 8 + 4. The edge goes
	// from 1 to 2, and the shared padding below gives the words the same room in both states.
	theme.field_focused = {.fill = "ffffff", .edge = GOLD_DARK, .edge_width = 2, .radius = 12, .pad = 12};
	theme.field.pad = theme.field_focused.pad = {12, 9};
	theme.placeholder = INK_SOFT;
	theme.caret = WOOD_DARK;
	theme.selection = GOLD.faded(0.5f);
	theme.list = box(PAPER_LIGHT, WOOD_LIGHT, 1, 8, 8, 6);
	theme.tip = glass(12, 10);
	theme.tip_text = ON_GLASS;
	theme.track = box(PAPER_DARK, WOOD_LIGHT, 1, 2, 0, 0);
	theme.filled = box(FOREST, NONE, 0, 2, 0, 0);
	theme.filled.fill_below = FOREST;  // also the dot of the knob
	theme.knob = {.fill = PAPER_LIGHT, .edge = FOREST, .edge_width = 2, .radius = 20, .shadow = {SHADOW, 4, {0, 2}}};
	// Copied after the knob is complete, so that only the edge differs.
	theme.knob_hovered = theme.knob;
	theme.knob_hovered.edge = FOREST.lightened(0.2f);
	theme.bar = INK.faded(0.22f);
	theme.bar_hovered = INK.faded(0.38f);
	theme.bar_held = INK.faded(0.5f);
	theme.separator = WOOD_LIGHT;
}
}
