#include "engine/ui/style.h"

namespace UI {
Area Area::shared_with(const Area& other) const {
	const vec2 from = glm::max(at, other.at), to = glm::min(end(), other.end());
	return {from, glm::max(to - from, vec2(0))};
}

// Paper in warm light on dark wood. Edges are darker below, where no light falls.
static Theme storybook() {
	constexpr Colour ink = "4b3826", soft = "8d765c", paper = "fdf6e6", cream = "fffbf1", straw = "f1e3c6",
					 bark = "c8ab7d", honey = "e8a93f", moss = "5d8a4a", leaf = "7fae62", dark = "3a2a1a";
	const Shadow low{dark.faded(0.22f), 3, {0, 2}}, none{};
	const auto face = [](Colour above, Colour below, Colour edge, Shadow shadow, Colour light) {
		return BoxStyle{above, below, edge, 1.5f, 11, shadow, light, 0, {14, 9}};
	};
	const auto look = [](Faces faces) { return std::make_shared<const Faces>(faces); };

	Theme theme;
	theme.text = {17, ink};
	theme.button = look({
		face(cream, "f6e9cf", bark, low, Colour(1, 1, 1, 0.9f)),
		face("fffefa", "fdf0d4", honey, {dark.faded(0.26f), 5, {0, 3}}, Colour(1, 1, 1, 1)),
		face("ecdcbb", "f3e6ca", "b3935f", none, NONE),
		face(straw.faded(0.55f), straw.faded(0.55f), bark.faded(0.4f), none, NONE),
		ink,
		ink,
		ink,
		ink.faded(0.42f),
	});
	theme.accent = look({
		face("78a95b", "548343", "40682f", low, Colour(1, 1, 1, 0.35f)),
		face("88ba69", "5f9150", "40682f", {dark.faded(0.3f), 5, {0, 3}}, Colour(1, 1, 1, 0.45f)),
		face("4b763b", "568445", "3a5c2b", none, NONE),
		face("a9bd98", "a9bd98", "93a883", none, NONE),
		cream,
		cream,
		cream,
		cream.faded(0.75f),
	});
	BoxStyle bare{.radius = 11, .pad = {14, 9}}, lit = bare, held = bare;
	lit.fill = straw.faded(0.75f);
	held.fill = "e6d3ab";
	theme.quiet = look({bare, lit, held, bare, ink, ink, ink, ink.faded(0.42f)});
	BoxStyle row{.radius = 7, .pad = {12, 7}}, row_lit = row, row_held = row;
	row_lit.fill = "f4e2ba";
	row_held.fill = "ead19b";
	theme.choice = look({row, row_lit, row_held, row, ink, ink, ink, ink.faded(0.42f)});

	theme.panel = {paper, "f7ebd3", "b9976a", 2, 20, {dark.faded(0.42f), 26, {0, 12}}, Colour(1, 1, 1, 0.95f), 0, 20};
	theme.focus = {.edge = "c9781c", .edge_width = 2.5f, .radius = 14, .beyond = 3};
	theme.field = {"fffdf7", "fffdf7", bark, 1.5f, 10, {}, NONE, 0, {12, 9}};
	theme.field_focused = {
		"ffffff", "ffffff", "c9781c", 2, 10, {Colour(honey).faded(0.45f), 6, {0, 0}}, NONE, 0, {12, 9}};
	theme.placeholder = soft.faded(0.8f);
	theme.caret = ink;
	theme.selection = honey.faded(0.4f);
	theme.list = {cream, cream, bark, 1.5f, 12, {dark.faded(0.35f), 16, {0, 7}}, NONE, 0, 6};
	theme.tip = {dark.faded(0.97f), dark.faded(0.97f), honey.faded(0.35f), 1, 10, {dark.faded(0.3f), 10, {0, 4}}, NONE,
		0, {12, 8}};
	theme.tip_text = "fbf3e2";
	theme.track = {"dcc8a0", "e9d9b6", "c2a677", 1, 6, {}, NONE, 0, {}};
	theme.filled = {leaf, moss, "4c7a3a", 1, 6, {}, Colour(1, 1, 1, 0.35f), 0, {}};
	theme.knob = {cream, "f2e2c0", "b08d58", 1.5f, 20, {dark.faded(0.35f), 4, {0, 2}}, Colour(1, 1, 1, 1), 0, {}};
	theme.knob_hovered = {"ffffff", "fdeccb", honey, 2, 20, {dark.faded(0.4f), 6, {0, 3}}, Colour(1, 1, 1, 1), 0, {}};
	theme.bar = ink.faded(0.2f);
	theme.bar_hovered = ink.faded(0.34f);
	theme.bar_held = ink.faded(0.5f);
	theme.separator = bark.faded(0.55f);
	return theme;
}

Theme& theme() {
	static Theme& present = *new Theme(storybook());
	return present;
}
}
