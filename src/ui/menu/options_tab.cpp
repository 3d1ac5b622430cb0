// Language, sound, sizes, and what the buttons do. Each control acts at once.
#include "api/online.h"
#include "data/l10n.h"
#include "engine/sound/sound.h"
#include "engine/text/text_block.h"
#include "ui/hud/hint_row.h"
#include "ui/menu/game_menu.h"

using namespace UI;

constexpr double SIZE_WAITS = 0.4;  // seconds: the buttons would run away from under the pointer

namespace {
class OptionsTab : public MenuTab {
public:
	explicit OptionsTab(GameMenu&);
	void put_back() override;
	void update_hints() override;
	void frame(double) override;
	Widget* first_focus() override;

private:
	Row& row(Widget& into, const char* label);
	void add_volume(Widget& into, const char* label, const char* name, Mixer::Bus);
	void add_steps(Widget& into, const char* label, const char* name, std::function<void(int)> step);
	void add_help(Widget& into);
	void add_commands(Widget& into);
	void change_size(int step);
	void show_code();
	static Task<> save(Ref<OptionsTab>);
	static Task<> reveal_code(Ref<OptionsTab>);

	float label_width = 120;
	float size = 1;
	double size_due = 0;  // seconds until it is applied; 0: nothing waits
	Label* size_told = nullptr;
	Label* code = nullptr;
	Column* help = nullptr;
};
}

OptionsTab::OptionsTab(GameMenu& of) : MenuTab(of), size(of.ui.scale_preference()) {
	for (const char* key: {"game_menu.language", "game_menu.build_options.2", "game_menu.build_options.3",
			 "game_menu.build_options.4", "game_menu.build_options.5", "game_menu.build_options.6"})
		label_width = std::max(label_width, std::ceil(TextBlock::width_of(L::t(key), 17, {Weight::bold}) + 10));
	auto& page = add<Scroll>().at_least(0, low ? 300 : 430).growing().add<Column>(12);
	Kit::language_row(row(page, "@{game_menu.language}"), {}, 40).named("Languages").growing();
	add_volume(page, "@{game_menu.build_options.2}", "Master", Mixer::master);
	add_volume(page, "@{game_menu.build_options.3}", "Music", Mixer::music);
	add_volume(page, "@{game_menu.build_options.4}", "SFX", Mixer::effects);
	add_steps(page, "@{game_menu.build_options.5}", "Size", [this](int step) { change_size(step); });
	add_steps(page, "@{game_menu.build_options.6}", "Zoom", [this](int step) { game.zoom(-1.5f * float(step)); });
	page.add<Separator>();
	help = &page.add<Column>(10);
	add_help(*help);
	add_commands(page);
}

Row& OptionsTab::row(Widget& into, const char* label) {
	auto& made = into.add<Row>(12);
	made.add<Label>(label, bold(17)).at_least(label_width);
	return made;
}

void OptionsTab::add_volume(Widget& into, const char* label, const char* name, Mixer::Bus bus) {
	const auto change = [this, bus](float level) { ui.set_volume(bus, level); };
	auto& slider = row(into, label).add<Slider>(0.f, 1.f, 0.05f, Sound::mixer().volume(bus), change);
	slider.named(std::string("Volume_") + name).at_least(300, 30);
}

void OptionsTab::add_steps(Widget& into, const char* label, const char* name, std::function<void(int)> step) {
	auto& line = row(into, label);
	line.add<Button>("−", [step] { step(-1); }).named(std::string(name) + "Less").at_least(50, 40);
	if (name == std::string_view("Size")) {
		size_told = &line.add<Label>("", bold(16)).at_least(64).aligned(0.5f);
		size_told->text = fmt::format("{:.0f}%", size * 100);
	}
	line.add<Button>("+", [step] { step(1); }).named(std::string(name) + "More").at_least(50, 40);
}

// ---- what the buttons do
void OptionsTab::add_help(Widget& into) {
	const bool pad = ui.input_mode() == InputMode::pad;
	const auto controls = [&] {
		into.add<Label>(ui.touch ? "@{game_menu.controls_touch}" : "@{game_menu.controls_keys}", Lettering{15})
			.wrapping(900);
	};
	if (!pad) controls();
	into.add<Label>("@{pad.legend}", bold(17)).named("PadLegend");
	const std::vector<Hint> rows[] = {
		{{"ls", L::t("pad.move")}, {"a", L::t("ui.action.use")}, {"x", L::t("pad.interact")}},
		{{"b", L::t("pad.roll")}, {"y", L::t("ui.bag")}, {"back", L::t("ui.map")}},
		{{"lb_rb", L::t("pad.tools")}, {"l3", L::t("pad.row")}, {"r3", L::t("ui.journal")}},
	};
	for (const auto& hints: rows) into.add<InputHintRow>().present(hints, ui.input_family(), true);
	into.add<Label>("@{pad.menu_actions}", plain(14, Kit::INK_SOFT)).wrapping(900);
	if (pad) controls();
}

void OptionsTab::update_hints() {
	help->refill([this] { add_help(*help); });
}

// ---- commands
void OptionsTab::add_commands(Widget& into) {
	auto& row = into.add<Row>(12);
	row.add<Button>("@{game_menu.build_options.10}", [this] { start(save(*this)); }).named("Save").at_least(200, 46);
	row.add<Button>("@{game_menu.build_options.12}", [this] { show_code(); }).named("FarmCode").at_least(240, 46);
	code = &into.add<Label>("", plain(15, Kit::INK_SOFT)).named("Code").wrapping(900);
}

Task<> OptionsTab::save(Ref<OptionsTab> tab) {
	UiRoot& ui = tab->ui;
	const bool saved = co_await tab->game.save_game();
	ui.toast(saved ? "@{game_menu.build_options.11}" : "@{game.exit_save_failed}");
}

Task<> OptionsTab::reveal_code(Ref<OptionsTab> tab) {
	co_await next_frame();  // it has its height by then
	tab->ui.widgets.reveal(*tab->code);
}

void OptionsTab::show_code() {
	const std::string farm = game.ask<Online>().farm_code();
	code->text = farm.empty() ? L::t("game_menu.build_options.14") : L::f("game_menu.build_options.13", farm);
	start(reveal_code(*this));
}

void OptionsTab::change_size(int step) {
	size = std::clamp(std::round((size + 0.1f * float(step)) * 20) / 20, 0.7f, 1.4f);
	size_told->text = fmt::format("{:.0f}%", size * 100);
	size_due = SIZE_WAITS;
}

void OptionsTab::frame(double seconds) {
	if (size_due > 0 && (size_due -= seconds) <= 0) put_back();
}

void OptionsTab::put_back() {
	size_due = 0;
	if (size != ui.scale_preference()) ui.set_scale_preference(size);
}

Widget* OptionsTab::first_focus() { return find("Lang_" + L::current()); }

std::unique_ptr<MenuTab> make_options_tab(GameMenu& menu) { return std::make_unique<OptionsTab>(menu); }
