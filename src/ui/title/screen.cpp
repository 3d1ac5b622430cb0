/*
 * Runs the title screen: a first page on a strip of paper beside the picture, and the creator,
 * which takes the paper's place. The constructor makes the layers that stay, while build() makes
 * all that has words and can be repeated for another language or window shape. show_title and
 * show_creator switch pages through creating, which place() reads to lay out the layers. Once a
 * farm is being opened, beginning blocks the other ways out of the page. A new farm passes from
 * the creator through begin() to the game.
 */
#include "ui/title/screen.h"

#include "data/l10n.h"
#include "ui/root.h"

using namespace UI;

TitleScreen::TitleScreen(UiRoot& root) : Screen(root) {
	pointer = Pointer::stop;
	scene = &add<TitleScene>();
	veil = &add<Layer>();
	veil->calls().draw = [](Canvas& canvas) {
		Gradient shade;
		for (int i = 0; i <= 4; ++i) {
			const float part = float(i) / 4;
			// The shade starts at 0.55 of the gradient and grows smoothly to an opacity of 0.26 at
			// its end; halfway, at 0.775, it is 0.26 * 0.25 * 2 = 0.13.
			shade.stops.push_back({0.55f + 0.45f * part, {0.05f, 0.14f, 0.09f, 0.26f * part * part * (3 - 2 * part)}});
		}
		canvas.gradient({vec2(0), canvas.size}, shade);
	};
	Drift drift{.count = 26, .life = 14, .source = {vec2(0), {800, 500}}, .heading = {1, 0.35f}, .spread = 25};
	drift.speed = {18, 42};
	drift.pull = {4, 9};
	drift.spin = {-40, 40};
	drift.scale = {0.25f, 0.6f};
	drift.colours = {{0, Colour(1, 0.86f, 0.9f, 0)}, {0.15f, Colour(1, 0.9f, 0.92f, 0.75f)},
		{0.8f, Colour(1, 0.95f, 0.85f, 0.6f)}, {1, Colour(1, 0.95f, 0.85f, 0)}};
	petals = &add<Flurry>(drift, 14);
	paper = &add<Layer>().pointed(Pointer::stop);
	paper->calls().draw = [](Canvas& canvas) { canvas.fill({vec2(0), canvas.size}, Kit::PAPER); };
	// These four get position and size from place().
	for (Widget* each: std::initializer_list<Widget*>{scene, veil, petals, paper}) each->x = each->y = Stand::free;
	build();
}

// ---- all that has words
void TitleScreen::build() {
	// Remembers the shape that was built for; frame() compares it and builds anew when it changes.
	low = ui.compact();
	build_column();
	build_around();
	creator = &add<Creator>(newcomer, ui.compact()).centred().hidden();
	creator->back = [this] { show_title(); };
	creator->start = [this] {
		Profile profile = creator->profile();
		// With a gamepad an empty name gets the common one, so that nobody has to type; otherwise
		// the creator asks for it.
		if (profile.name.empty() && ui.input_mode() == InputMode::pad) profile.name = L::t("common.farmer");
		if (profile.name.empty()) creator->ask_for_name();
		else if (!beginning) Widget::start(begin(std::move(profile)));
	};
}

// As large as the paper allows.
static Lettering wordmark(bool compact, float width) {
	const bool wide = L::current() == "ko" || L::current() == "zh" || L::current() == "ja";
	// The largest size to try. It goes down by 2 until the name fits the width, and stops at 40
	// even if it does not.
	float size = wide ? compact ? 76.f : 122.f : compact ? 58.f : 86.f;
	while (size > 40 && TextBlock::width_of(L::t("title.name"), size, {Weight::logo}) > width) size -= 2;
	return {.size = size, .colour = Kit::FOREST, .weight = Weight::logo, .line_height = 1.1f};
}

void TitleScreen::build_column() {
	const bool compact = ui.compact();
	auto& frame = paper->add<Column>(0).standing(Stand::centre, Stand::fill);
	frame.add<Layer>().growing(0.46f);
	// The empty layers above and below grow by 0.46 and 0.54, which puts the column a little above
	// the middle.
	column = &frame.add<Column>(compact ? 12.f : 22.f).at_least(WIDTH);
	frame.add<Layer>().growing(0.54f);

	auto& head = column->add<Row>(8);
	head.add<Image>(Art(icon("leaf"), Kit::FOREST), vec2(22));
	head.add<Label>("@{title.subtitle}", bold(14, Kit::FOREST));
	column->add<Label>("@{title.name}", wordmark(compact, WIDTH)).named("Wordmark");
	Lettering intro{compact ? 16.f : 19.f, Kit::INK_SOFT};
	// Adds the same 5 units between lines at either size: 5 / 16 of 16, or 5 / 19 of 19.
	intro.line_height = Fonts::LINE + 5 / intro.size;
	column->add<Label>("@{ui.title_intro}", intro).wrapping(WIDTH);
	start_button = &column->add<Button>(
		"@{title_screen.build_title.4}   →", [this] { show_creator(); }, Kit::accent());
	start_button->named("Start").at_least(WIDTH, compact ? 52 : 62).lettering = bold(18);
	column
		->add<Button>(
			"@{ui.load_farm}", [this] { ask_for_code(); }, Kit::quiet())
		.named("LoadFarm")
		.at_least(WIDTH, compact ? 36 : 42)
		.lettering = plain(15, Kit::INK);
	// On a rebuild the old button has gone with the paper's children, and show_farms must not
	// write to it.
	continue_button = nullptr;
	status = &column->add<Label>("@{ui.save_note}", Kit::SMALL).wrapping(WIDTH).aligned(0.5f);
	status->named("Status");
}

void TitleScreen::build_around() {
	around = &add<Layer>();
	if (!ui.compact())
		around->add<Label>("VESKO  /  @{ui.slow_life}", plain(12, Kit::INK_SOFT))
			.named("Footer")
			.standing(Stand::start, Stand::end);

	auto& caption = around->add<Panel>(Kit::glass(18, 18)).named("Caption").standing(Stand::start, Stand::end);
	caption.pointer = Pointer::ignore;
	auto& row = caption.add<Row>(14);
	row.add<Image>(Art(icon("sun"), Kit::GOLD), vec2(32));
	auto& lines = row.add<Column>(2);
	lines.add<Label>("@{ui.first_spring}", bold(18, Kit::ON_GLASS));
	lines.add<Label>("@{ui.your_pace}", plain(13, Kit::ON_GLASS_SOFT));

	auto& bar =
		around->add<Panel>(Kit::window(6)).named("LanguageBar").standing(Stand::end, Stand::start).moved(-28, 20);
	const auto* const present = std::find(std::begin(L::LANGS), std::end(L::LANGS), L::current());
	// The chosen index is used for both lists, so NATIVE and LANGS must have the same order.
	bar.add<DropDown>(std::vector<std::string>(std::begin(L::NATIVE), std::end(L::NATIVE)), int(present - L::LANGS),
		   [](int chosen) { L::set_lang(L::LANGS[chosen]); })
		.named("LanguagePicker")
		.at_least(130, 36);
}

bool TitleScreen::relocalize() {
	// Only the paper's contents go; the paper itself and the picture stay. The newcomer is not
	// part of the creator, so pet and looks survive, and show_title puts the farms back on the new
	// page.
	paper->remove_children();
	around->remove();
	creator->remove();
	build();
	show_title();
	return true;
}

// The picture, its veil and the paper go on behind the footer, which the screen itself leaves free.
void TitleScreen::place() {
	const vec2 whole = ui.widgets.size() / scale;
	// The paper's right edge: 40 percent of the width, but never less than the column and 72 more.
	// In the creator it is 0, and the picture fills the window.
	const float edge = creating ? 0 : std::max(WIDTH + 72, std::round(0.4f * size.x));
	scene->position = veil->position = {edge, 0};
	scene->min_size = veil->min_size = {whole.x - edge, whole.y};
	petals->min_size = whole;
	// Half the size of the area where petals start, centred at 45 and 30 percent of the window.
	// For 1600 by 900 it is 880 by 315, so the area begins at -160, -45.
	const vec2 reach = glm::max(whole, vec2(800, 500)) * vec2(0.55f, 0.35f);
	petals->drift.source = {whole * vec2(0.45f, 0.3f) - reach, reach * 2.f};
	paper->min_size = {edge, whole.y};
	// The paper reaches down behind the footer; the last value keeps its contents above it.
	paper->pad = {0, 18, 0, whole.y - size.y};
	const float margin = (edge - WIDTH) / 2;
	if (Widget* caption = around->find("Caption")) caption->offset = {edge + 28, -28};
	// Looked up by name, since a compact window has no footer text.
	if (Widget* footer = around->find("Footer")) footer->offset = {margin, -23};
}

void TitleScreen::frame(double) {
	// Waits while another screen is the current one; low keeps the old value until then.
	if (low != ui.compact() && ui.current() == this) relocalize();
	// With a gamepad one sees what A would press, also after the buttons were made anew.
	if (ui.input_mode() == InputMode::pad && ui.front() == this && !ui.widgets.focus()) ui.focus_gamepad();
}

std::vector<Hint> TitleScreen::hints() const {
	if (ui.input_mode() == InputMode::pad) return {};
	return {{"pad", L::t("pad.discover")}};
}

// ---- the first page
void TitleScreen::show_title() {
	creating = false;
	paper->visible = around->visible = true;
	creator->visible = false;
	here = SaveSystem::load_local();
	show_farms();
	// This runs again after each rebuild and each return from the creator, but the server is asked
	// only once.
	if (!std::exchange(asked, true)) Widget::start(ask_elsewhere());
	place();
}

// ---- a new farm
void TitleScreen::show_creator() {
	if (beginning) return;
	creating = true;
	search.stop();
	paper->visible = around->visible = false;
	place();
	// On a touch device no field takes the focus.
	creator->present(!ui.device.touch);
}

bool TitleScreen::back() {
	// On the first page this is false, so the step back is not used up here. In the creator, while
	// a farm is beginning, it is true and nothing happens.
	if (!creating || beginning) return creating;
	show_title();
	return true;
}

Task<> TitleScreen::begin(Profile profile) {
	beginning = true;
	const bool replaces_stored = elsewhere.beside == StoredFarm::Beside::further;
	if (here.state || replaces_stored) {
		// The question names the farm on this device if there is one, else the further one on the
		// server.
		const GameState& old = here.state ? *here.state : *elsewhere.state;
		const int answer = co_await ui.confirm(L::f("title_screen.start_new.replace", old.profile.farm),
			{"@{title_screen.start_new.anew}", "@{title_screen.start_new.keep}"}, 1);
		// Anything but the first answer keeps the old farm and returns to the creator as it was.
		beginning = answer == 0;
		if (!beginning) co_return;
		// Only after the player has agreed, so that keeping the old farm leaves the stored one as
		// it was.
		if (replaces_stored) game.ask<Online>().pass_over(elsewhere);
	}
	creator->visible = false;
	Letter letter{.from = "@{title_screen.intro.1}", .title = L::f("title_screen.intro.2", profile.name)};
	letter.text = L::fill(L::t("title_screen.intro.3"), {{"name", profile.name}, {"farm", profile.farm}});
	co_await ui.show("letter", {.with = letter});
	co_await ui.fade_out(LEAVING);
	visible = false;
	// Moved last, because the letter above still reads the names.
	game.new_game(std::move(profile));
}

std::unique_ptr<Screen> make_title(UiRoot& root) { return std::make_unique<TitleScreen>(root); }
