/*
 * Places and paints the fishing reel beside the spot where the player stood when the panel was
 * made. The constructor stores that spot as a share of the window, and at each draw scale() and
 * corner() turn it and the present size into a transform, so the other methods can paint in the
 * panel's own units. What they show comes from the Fight, which is only read here, and from
 * ReelEffects, which holds the eased and short-lived values and is moved on by advance(). Painting
 * goes from back to front, and a method that moves, stretches or fades the canvas takes a keep()
 * first, so that the change ends with it.
 */
#include "entities/fishing/reel_panel.h"

#include "data/db.h"
#include "data/l10n.h"
#include "entities/fishing/reel_look.h"

#include <cmath>

using namespace UI;

// ---- places, in the panel's own units. x runs across the water, y is the depth: see ReelEffects
constexpr Area FRAME{{-25, -27}, {125, 622}}, METER{{58, -5}, {18, 578}}, BOUNDS{{-52, -66}, {172, 752}};
// On the frame's left edge, at x -25, so half of the wheel stands out over it.
constexpr vec2 CRANK{-25, 500};
constexpr float TAB = -46, HINT = 655;               // the name's middle line; where the hint begins
constexpr float SHARE = 0.62f, PHONE_SHARE = 0.78f;  // of the window's height, for the frame
constexpr float LOW = 600;                           // units: a window of a phone
constexpr float GAP = 64, MARGIN = 8;                // to the player, in the panel's units; to the window's edges
constexpr float FADE = 0.2f, BANNER = 0.3f;          // seconds
constexpr float MIDDLE = ReelEffects::MIDDLE;

constexpr Colour LIGHT = "fbf1d6", DARK = "5c3a1e", INK = "3b2a1a", GOLD = "e8b04b", GREEN = "6fae4a", RED = "d9534f";

// Runs from 0 at part 0 to 1 at part 1, with a peak of about 1.1 near part 0.58. Past 1 it grows
// fast (part 2 gives 5.4), so a clock that runs on has to be clamped first, as draw_banner() does.
static float back_out(float part) {  // a little too far, and back
	constexpr float MORE = 1.70158f;
	const float left = part - 1;
	return 1 + (MORE + 1) * left * left * left + MORE * left * left;
}

ReelPanel::ReelPanel(Game& whole, const Fight& of, const Hooked& fish)
	: game(whole),
	  fight(of),
	  item(fish.id),
	  legendary(fish.legendary),
	  effects(of, random_seed()) {
	named("Reel").pointed(Pointer::pass);
	const vec2 window(Window::size());
	// Taken once, so the panel does not follow the camera. A share of the window, not a point in
	// it, still fits after the window changes its size. Without an answer from screen_at() the
	// default anchor stays.
	if (const auto at = game.view.camera.screen_at(game.player.position + UP, window)) anchor = *at / window;
}

// Left buttons and fingers pull the line, wherever they are. All else goes on to the world.
bool ReelPanel::event(const Event& event) {
	// Releases are claimed as well as presses, so that one pull is not split between the reel and
	// the world. Nothing is pulled here: the answer only says whose the event is.
	const bool left =
		(event.kind == Event::mouse_down || event.kind == Event::mouse_up) && event.button == MouseButton::left;
	return left || event.kind == Event::touch_down || event.kind == Event::touch_up || event.kind == Event::touch_move;
}

// ---- where
float ReelPanel::scale() const {
	// A window 1080 high gives 0.62 * 1080 / 622, about 1.08. One that is 400 high counts as a
	// phone's and gives 0.78 * 400 / 622, about 0.5.
	const float wanted = (size.y < LOW ? PHONE_SHARE : SHARE) * size.y / FRAME.size.y;
	// A narrow window is held by its width instead. The floor of 0.2 also keeps the scale from 0,
	// by which write(), draw_name() and draw_hint() would divide.
	return std::max(std::min({wanted, 0.96f * size.y / BOUNDS.size.y, 0.9f * size.x / BOUNDS.size.x}), 0.2f);
}

// Works with the upper left corner of BOUNDS and turns it into the place of 0, 0 at the end. With
// a window of 1920 x 1080, the default anchor and scale 1.0765, that corner falls at about (1029,
// 142) and 0, 0 at about (1085, 213), which puts the frame's middle at the player's height, 518.
vec2 ReelPanel::corner(float scale) const {
	const vec2 player = anchor * size, extent = BOUNDS.size * scale;
	vec2 at(player.x + GAP * scale, player.y + (BOUNDS.at.y - FRAME.centre().y) * scale);
	// No room at the right: the panel goes to the player's left, with the same gap.
	if (at.x + extent.x > size.x - MARGIN) at.x = player.x - GAP * scale - extent.x;
	// The lower limit comes last, so if the panel is larger than the window, its upper left part
	// is what stays in view.
	at = glm::max(glm::min(at, size - MARGIN - extent), vec2(MARGIN));
	return at - BOUNDS.at * scale;
}

float ReelPanel::pop() const {
	// Grows from 0.55 to 1 and overshoots to about 1.045 on the way.
	if (fight.state == Fight::intro) return 0.55f + 0.45f * back_out(fight.since / Fight::INTRO);
	const float left = fight.outro_length() - fight.since;
	// Shrinks to 0.9 in the last 0.2 s: with 0.1 s left it is 0.95. The max holds it there if the
	// clock runs past the end.
	return fight.state == Fight::outro && left < FADE ? 0.9f + 0.1f * std::max(left, 0.f) / FADE : 1;
}

float ReelPanel::opacity_now() const {
	// Opaque after 60% of the intro, while pop() is still growing. In the outro both use FADE and
	// so end together.
	if (fight.state == Fight::intro) return std::min(fight.since / (0.6f * Fight::INTRO), 1.f);
	return fight.state == Fight::outro ? std::clamp((fight.outro_length() - fight.since) / FADE, 0.f, 1.f) : 1;
}

void ReelPanel::draw(Canvas& canvas) {
	if (fight.state == Fight::over) return;
	const auto kept = canvas.keep();
	const float own = scale(), grown = pop();
	// The shake is in panel units, but this move comes before the stretch, so it has to be scaled
	// by hand.
	canvas.move(corner(own) + effects.shake * own);
	canvas.stretch(vec2(own));
	// Moving to the centre and back around the stretch makes the panel grow from the frame's
	// middle. Without it, it would grow from 0, 0, near the top.
	canvas.move(FRAME.centre());
	canvas.stretch(vec2(grown));
	canvas.move(-FRAME.centre());
	canvas.fade(opacity_now());
	canvas.backdrop(ReelLook::SHADER, fight.clock, ReelLook::AREA);
	draw_bar(canvas);
	draw_chest(canvas);
	draw_meter(canvas);
	draw_crank(canvas);
	// Drawn after the bar, chest, meter and crank and before the words and the fish, so those stay
	// clear through the flash.
	if (effects.panel_flash > 0) canvas.fill(FRAME, {1, 0.97f, 0.82f, 0.6f * effects.panel_flash}, 16);
	// A banner time below 0 means that there is none. Name and banner share the place above the
	// frame, so only one of them is drawn.
	if (effects.banner < 0) draw_name(canvas);
	else draw_banner(canvas);
	draw_fish(canvas);
	draw_particles(canvas);
	draw_hint(canvas);
}

// Letters are made for the size that they have at rest, and so stay sharp.
float ReelPanel::write(Canvas& canvas, const std::string& text, vec2 centre, Lettering type) const {
	const auto kept = canvas.keep();
	const float own = scale(), sized = std::max(1.f, std::round(type.size * own));
	// The centre is still in panel units here. The next stretch undoes scale(), but not pop(), so
	// from there on sizes are the window's: that is why the outline is multiplied by own, and the
	// width divided by it on return. Size 16 at scale 1.08 is set as 17.
	canvas.move(centre + vec2(0, 0.36f * type.size));
	canvas.stretch(vec2(1 / own));
	type.size = sized;
	type.outline_reach *= own;
	canvas.text(text, vec2(0), type, 0.5f);
	return TextBlock::width_of(text, sized, {type.weight}) / own;
}

// ---- the bar
void ReelPanel::draw_bar(Canvas& canvas) const {
	const auto kept = canvas.keep();
	// The top comes from the effects, the height from the fight itself.
	const Area bar{vec2(2, effects.bar_top) + effects.bar_jitter, {42, float(fight.reel.bar_h)}};
	if (const float flash = effects.bar_flash; flash > 0)
		canvas.fill(bar.grown(2 + 4 * flash), {0.88f, 1, 0.7f, 0.5f * flash}, 9 + 4 * flash);
	// While the fish is out of the bar, the bar's opacity swings between 0.5 and 0.78. The fade
	// stands after the flash, which therefore keeps its full strength.
	if (fight.state == Fight::play && !fight.reel.in_bar)
		canvas.fade(0.5f + 0.28f * (0.5f + 0.5f * std::sin(12 * fight.clock)));
	canvas.box(bar, {.fill = "93cf63",
						.fill_below = "5f9f3e",
						.edge = "33662a",
						.edge_width = 2,
						.radius = 7,
						.shadow = {{0.02f, 0.1f, 0.14f, 0.35f}, 5, {0, 2}}});
	for (const float y: {bar.at.y + 2, bar.end().y - 11})
		canvas.box({{bar.at.x + 2, y}, {38, 9}}, {.fill = "66a645", .fill_below = "4a8733", .radius = 5});
	// The two streaks keep 15 units from each end, so a bar of 30 or less would give them no
	// height or a negative one.
	if (bar.size.y <= 30) return;
	canvas.fill({bar.at + vec2(6, 15), {4, bar.size.y - 30}}, {1, 1, 0.9f, 0.38f}, 2);
	canvas.fill({bar.at + vec2(34, 15), {3, bar.size.y - 30}}, {0.1f, 0.3f, 0.1f, 0.16f}, 1.5f);
}

// ---- the chest
static void draw_wooden_chest(Canvas& canvas) {
	// Everything lies around 0, 0, which the caller has moved, stretched and faded. Lid and body
	// overlap by two units, and the dark seam drawn later covers the lid's lower edge.
	canvas.box({{-15, -2}, {30, 14}},
		{.fill = "b9783c", .fill_below = "7d4a22", .edge = DARK, .edge_width = 1.6f, .radius = 3});
	canvas.box({{-15, -13}, {30, 13}},
		{.fill = "d89650", .fill_below = "a3652f", .edge = DARK, .edge_width = 1.6f, .radius = 6});
	for (const float x: {-11.f, 7.f})
		canvas.box({{x, -12.4f}, {4, 23.8f}}, {.fill = "ffdf8a", .fill_below = "c98f34", .radius = 1});
	canvas.fill({{-14, -1.4f}, {28, 1.6f}}, DARK);
	canvas.box(
		{{-3.5f, -4}, {7, 8}}, {.fill = "ffe9a8", .fill_below = GOLD, .edge = DARK, .edge_width = 1, .radius = 2});
	canvas.fill({{-0.8f, -1}, {1.6f, 3}}, DARK, 0.8f);
}

void ReelPanel::draw_chest(Canvas& canvas) const {
	const Reel& reel = fight.reel;
	if (!reel.treasure_shown) return;
	vec2 at = vec2(MIDDLE, reel.treasure_center()) + effects.chest_jitter;
	float grown = back_out(float(reel.treasure_scale)), shown = 1;
	if (effects.chest_flight >= 0) {  // to the meter's upper end
		// The flight takes 0.6 s. Halfway, eased is 0.5: the chest is midway to the meter, lifted
		// by 40 units, 1.45 times as large and at 0.75 opacity.
		const float part = effects.chest_flight / 0.6f, eased = part * part * (3 - 2 * part);
		// Once it has arrived, nothing is drawn, even if the fight still calls the chest shown.
		if (part >= 1) return;
		at = glm::mix(effects.chest_from, vec2(93, -20), eased) - vec2(0, 40 * std::sin(PI * part));
		grown = 1 + 0.45f * std::sin(PI * part);
		shown = 1 - part * part;
	}
	if (grown <= 0.02f) return;
	const auto kept = canvas.keep();
	canvas.move(at);
	canvas.stretch(vec2(grown));
	canvas.fade(shown);
	const float pulse = 0.5f + 0.5f * std::sin(5 * fight.clock);
	// The pulse is rounded to quarters, so the glow takes only five strengths, from 0.55 to 0.8.
	canvas.gradient({vec2(-28), vec2(56)},
		{.stops = {{0, {1, 0.85f, 0.4f, 0.55f + 0.25f * std::round(pulse * 4) / 4}}, {1, {1, 0.8f, 0.3f, 0}}},
			.from = vec2(0.5f),
			.to = {1, 0.5f},
			.round = true});
	draw_wooden_chest(canvas);
	// The small bar shows the chest's own progress: it is 32 wide at level 1, and is left out at 0
	// and after the catch.
	if (reel.treasure_caught || reel.treasure_level <= 0) return;
	canvas.fill({{-17, -28}, {34, 6}}, {0.16f, 0.1f, 0.06f, 0.9f}, 3);
	canvas.fill({{-16, -27}, {32 * float(reel.treasure_level), 4}}, "f0a23a", 2);
}

// ---- how much of the catch is won
void ReelPanel::draw_meter(Canvas& canvas) const {
	const float won = effects.meter, flash = effects.meter_flash;
	if (flash > 0) canvas.fill(METER.grown(5), {1, 0.96f, 0.75f, 0.65f * flash}, 13);
	// The sign of the flash picks its colour: above 0 pale, below 0 red. The minus makes the
	// opacity positive again.
	if (flash < 0) canvas.fill(METER.grown(5), RED.faded(-0.6f * flash), 13);
	// Below 22% during play the edge swings between dark and red as a warning.
	const bool close = fight.state == Fight::play && won < 0.22f;
	const Colour edge = DARK.mixed(RED, close ? 0.5f + 0.5f * std::sin(14 * fight.clock) : 0);
	canvas.box(METER, {.fill = "2f1d0e", .fill_below = "4a2e17", .edge = edge, .edge_width = 2.4f, .radius = 8});
	const Area inner = METER.grown(-3);
	const float height = inner.size.y * won;
	if (height > 2) {
		// Both halves meet in gold at 0.5, so the colour never jumps. At 0.25 it is midway from
		// red to gold, at 0.75 midway from gold to green.
		const Colour colour = won < 0.5f ? RED.mixed(GOLD, 2 * won) : GOLD.mixed(GREEN, 2 * won - 1);
		// y grows downward, so the fill is hung from the bottom: half of the inner 572 units is
		// 286, and its top lies at 570 - 286 = 284.
		const Area fill{{inner.at.x, inner.end().y - height}, {inner.size.x, height}};
		canvas.box(fill, {.fill = colour.lightened(0.22f), .fill_below = colour.darkened(0.1f), .radius = 5});
		canvas.fill({fill.at + vec2(2, 3), {2.4f, std::max(height - 6, 0.f)}}, {1, 1, 1, 0.3f}, 1.2f);
	}
	// The marks are measured on the same inner height as the fill, so it reaches each one exactly
	// at that share.
	for (const float part: {0.25f, 0.5f, 0.75f})
		canvas.fill(
			{{METER.end().x - 7, inner.end().y - inner.size.y * part - 0.8f}, {5, 1.6f}}, Colour("f4e4bc").faded(0.8f));
}

void ReelPanel::draw_crank(Canvas& canvas) const {
	const auto knob = [](float angle) { return CRANK + 16.f * vec2(std::cos(angle), std::sin(angle)); };
	canvas.disc(CRANK + vec2(1, 3), 20.5f, {0.1f, 0.05f, 0.02f, 0.35f});
	canvas.box({CRANK - 19.5f, vec2(39)},
		{.fill = "f0cd86", .fill_below = "a87434", .edge = DARK, .edge_width = 1.8f, .radius = 19.5f});
	canvas.ring(CRANK, 14, 1.2f, {0.45f, 0.28f, 0.1f, 0.7f});
	for (int i = 0; i < 6; ++i) {  // holes, that show it turn
		// Six holes, a sixth of a turn apart. The added 0.5 is about half of that step, so the arm
		// lies between two holes.
		const float angle = effects.crank + float(i) * PI / 3 + 0.5f;
		canvas.disc(CRANK + 10.f * vec2(std::cos(angle), std::sin(angle)), 2, {0.35f, 0.2f, 0.08f, 0.75f});
	}
	if (std::abs(effects.crank_speed) > 6)
		for (int i = 3; i > 0; --i) {
			const float behind = effects.crank - std::copysign(0.4f * float(i), effects.crank_speed);
			canvas.disc(knob(behind), 5, Colour("8b5a2b").faded(0.42f - 0.11f * float(i)));
		}
	canvas.line(CRANK, knob(effects.crank), 4.5f, "7a5022");
	canvas.box({CRANK - 5.5f, vec2(11)},
		{.fill = "a87040", .fill_below = "6e4420", .edge = DARK, .edge_width = 1, .radius = 5.5f});
	canvas.box({knob(effects.crank) - 5.5f, vec2(11)},
		{.fill = "c98a52", .fill_below = "7d4d25", .edge = DARK, .edge_width = 1.2f, .radius = 5.5f});
}

// ---- words
void ReelPanel::draw_name(Canvas& canvas) const {
	std::string name = DB::item_name(item);
	if (name.empty()) return;
	if (legendary) name = "★ " + name + " ★";
	// Measured at the size on the screen and divided back into panel units. The extra 30 is the
	// two round ends of 15.
	const float width = TextBlock::width_of(name, 16 * scale(), {Weight::bold}) / scale() + 30;
	const vec2 middle(FRAME.centre().x, TAB);
	canvas.box({middle - vec2(width, 30) * 0.5f, {width, 30}}, {.fill = legendary ? Colour("f8d27a") : LIGHT,
																   .fill_below = legendary ? GOLD : Colour("ecdcb2"),
																   .edge = DARK,
																   .edge_width = 2,
																   .radius = 15,
																   .shadow = {{0.1f, 0.05f, 0.02f, 0.35f}, 6, {0, 3}}});
	write(canvas, name, middle, bold(16, INK));
}

static void draw_star(Canvas& canvas, vec2 at, float radius, float turn, Colour colour) {
	vec2 corners[8];
	for (int i = 0; i < 8; ++i) {
		// Every second corner is pulled in to about a third of the radius, which makes a star of
		// four points, the first of them toward turn.
		const float angle = turn + float(i) * PI / 4, reach = i % 2 ? 0.34f * radius : radius;
		corners[i] = at + reach * vec2(std::cos(angle), std::sin(angle));
	}
	canvas.polygon(corners, colour);
}

void ReelPanel::draw_banner(Canvas& canvas) const {
	const auto kept = canvas.keep();
	// Clamped, because the banner's time runs on after the 0.3 s of growing and also drives the
	// sway and the stars.
	const float time = effects.banner, grown = back_out(std::min(time / BANNER, 1.f));
	canvas.move({FRAME.centre().x, TAB + 4});
	canvas.stretch(vec2(grown * (1 + 0.015f * std::sin(5 * time))));
	for (const float side: {-1.f, 1.f}) {  // the tails hang behind
		const vec2 tail[] = {{84 * side, -12}, {116 * side, -10}, {106 * side, 5}, {116 * side, 21}, {84 * side, 21}};
		canvas.polygon(tail, "a8752a");
	}
	canvas.box({{-94, -23}, {188, 46}}, {.fill = "ffdc82",
											.fill_below = "d99a34",
											.edge = DARK,
											.edge_width = 2.2f,
											.radius = 9,
											.shadow = {{0.1f, 0.05f, 0.02f, 0.4f}, 8, {0, 4}}});
	canvas.fill({{-88, -19}, {176, 2}}, {1, 1, 0.9f, 0.6f}, 1);
	Lettering type = bold(26, LIGHT);
	type.outline = DARK;
	type.outline_reach = 3.5f;
	const std::string text = L::t("fishing_game.perfect_text");
	const float wide = TextBlock::width_of(text, 26, {Weight::bold});
	// A long translation is shrunk to fit: a text 210 wide goes from size 26 to 26 * 168 / 210 =
	// 20.8. A short one is not enlarged.
	type.size *= std::min(1.f, 168 / wide);
	write(canvas, text, vec2(0), type);
	for (int i = 0; i < 4; ++i) {
		// Bit 0 of i picks the side and bit 1 the height, so 2 is the lower left corner.
		const vec2 corner((i & 1 ? 1 : -1) * 96, (i & 2 ? 1 : -1) * 22);
		draw_star(canvas, corner, 6 + 3 * std::sin(6 * time + float(i) * 1.7f), 0.3f * time, LIGHT);
	}
}

// In a low window the panel is small, but the words have to be read: they are as large as the HUD's hint.
void ReelPanel::draw_hint(Canvas& canvas) const {
	if (effects.hint <= 0.01f) return;
	const auto kept = canvas.keep();
	canvas.fade(effects.hint);
	const std::string text = L::t("fishing_game.hint_text");
	// Dividing by own cancels the panel's scale: at 0.5 the letters are 32 units, which is 16 on
	// the screen.
	const float own = scale(), letters = 16 / own, high = 1.75f * letters;
	const float width = TextBlock::width_of(text, 16, {Weight::bold}) / own + 2 * letters;
	const float left = (MARGIN - corner(own).x) / own, room = (size.x - 2 * MARGIN) / own;
	// Centred under the frame, but pushed inward to stay between the window's margins. The inner
	// max keeps the upper limit from falling below the lower one, which std::clamp does not allow;
	// a text that is too wide then starts at the left margin.
	const vec2 middle(std::clamp(FRAME.centre().x, left + width / 2, left + std::max(width / 2, room - width / 2)),
		HINT + high / 2 + 2 * std::sin(4 * fight.clock));
	canvas.box({middle - vec2(width, high) * 0.5f, {width, high}},
		{.fill = INK.faded(0.92f), .edge = GOLD, .edge_width = 1.5f, .radius = high / 2});
	write(canvas, text, middle, bold(letters, LIGHT));
}

// ---- the fish
void ReelPanel::draw_halo(Canvas& canvas) const {
	// The names are bound by the order of the fields in Pose, so a change of that order would mix
	// them up here.
	const auto& [at, grown, turn, shown] = effects.fish;
	// From the widest and faintest to the smallest and strongest: they overlap, and the glow grows
	// toward the middle.
	constexpr float RADII[] = {36, 29, 22}, STRENGTHS[] = {0.12f, 0.19f, 0.26f};
	for (int i = 0; i < 3; ++i) {
		const float pulse = 1.5f + 1.5f * std::sin(4 * fight.clock + float(i));
		canvas.disc(at, (RADII[i] + pulse) * grown, Colour("f2c14e").faded(STRENGTHS[i] * shown));
	}
	for (int i = 0; i < 4; ++i) {
		const float angle = 2.2f * fight.clock + float(i) * PI / 2;
		draw_star(canvas, at + 27 * grown * vec2(std::cos(angle), std::sin(angle)), 4.5f, angle, LIGHT.faded(shown));
	}
}

static void draw_plain_fish(Canvas& canvas, Colour colour, float wag) {  // until its picture is there; facing left
	// The wag moves the tail's tips fully and its notch by 0.6, so the fin seems to bend.
	const vec2 tail[] = {{7, 0}, {16, -8 + wag}, {13.5f, wag * 0.6f}, {16, 8 + wag}},
			   fin[] = {{-3, -6}, {5, -11}, {6, -4}};
	canvas.polygon(tail, colour.darkened(0.15f));
	canvas.polygon(fin, colour.darkened(0.2f));
	canvas.box({{-13, -7}, {23, 14}}, {.fill = colour.lightened(0.15f),
										  .fill_below = colour.lightened(0.5f),
										  .edge = DARK,
										  .edge_width = 1,
										  .radius = 7});
	canvas.disc({-7, -1.5f}, 2.3f, "ffffff");
	canvas.disc({-7.5f, -1.5f}, 1.2f, INK);
}

void ReelPanel::draw_fish(Canvas& canvas) const {
	const ReelEffects::Pose& pose = effects.fish;
	if (pose.opacity <= 0.01f) return;
	// Before the canvas is moved, because the halo adds the fish's place itself.
	if (legendary) draw_halo(canvas);
	const auto kept = canvas.keep();
	canvas.move(pose.at);
	canvas.turn(pose.turn);
	canvas.stretch(vec2(1.3f * pose.scale));
	canvas.fade(pose.opacity);
	if (const Art picture = game.ui->icon(item)) {
		canvas.disc(vec2(0), 16, {1, 1, 1, 0.22f});
		return canvas.picture(picture, {vec2(-22), vec2(44)});
	}
	// A faster fish wags faster. Outside play the speed counts as 2, which gives 9 + 3 = 12
	// radians a second.
	const float speed = fight.state == Fight::play ? std::abs(float(fight.reel.fish_speed)) : 2;
	draw_plain_fish(canvas, legendary ? "f2c14e" : "f0845a", 3 * std::sin((9 + 1.5f * speed) * fight.clock));
}

void ReelPanel::draw_particles(Canvas& canvas) const {
	for (const ReelEffects::Particle& one: effects.particles) {
		// Runs from 0 to 1 over the particle's life, which must be above 0.
		const float part = one.age / one.life;
		switch (one.kind) {
		case ReelEffects::Particle::drop:
			canvas.disc(one.at, one.radius * (1 - part / 2), one.colour.faded(1 - part * part));
			break;
		case ReelEffects::Particle::bubble: {
			// Comes up within the first sixth of its life and then fades until the end.
			const float shown = std::min(1.f, 6 * part) * (1 - part);
			canvas.ring(one.at, one.radius, 1.1f, {1, 1, 1, 0.55f * shown});
			canvas.disc(one.at - one.radius / 3, 0.3f * one.radius, {1, 1, 1, 0.7f * shown});
			break;
		}
		case ReelEffects::Particle::spark:
			// The sine makes the spark grow from nothing and shrink back to it.
			draw_star(canvas, one.at, one.radius * std::sin(PI * part), one.phase + 2 * part,
				one.colour.faded(1 - part * part));
			break;
		case ReelEffects::Particle::ring: {
			// Fast at first, then slower: at half its life the ring has gone three quarters of the
			// way.
			const float radius = glm::mix(one.radius, one.grown, 1 - (1 - part) * (1 - part));
			canvas.ring(one.at, radius, 2.5f * (1 - part) + 0.6f, one.colour.faded(one.colour.a * (1 - part)));
		}
		}
	}
	for (const ReelEffects::Word& word: effects.words) {
		// A word lasts 0.9 s. It has to be gone from the list by then, since its opacity would
		// fall below 0 after that.
		const float part = word.age / 0.9f, shown = 1 - part * part;
		Lettering type = bold(13, GOLD.faded(shown));
		type.outline = DARK.faded(shown);
		type.outline_reach = 2;
		write(canvas, L::t("fishing_game.treasure_text"), word.at - vec2(0, 34 * (1 - (1 - part) * (1 - part))), type);
	}
}
