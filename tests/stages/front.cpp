#include "stages/front.h"

#include "data/l10n.h"
#include "game/words.h"
#include "stages/widgets.h"
#include "ui/kit/kit.h"

using namespace UI;

namespace {
// A page with what screens are made of.
class SampleScreen : public Screen {
public:
	explicit SampleScreen(UiRoot& root) : Screen(root) {
		Kit::veil(*this);
		auto& page = add<Panel>().centred().add<Column>(14).at_least(640);
		auto& head = page.add<Row>(12);
		head.add<Label>("@{shops.store.name}", Kit::TITLE).growing();
		Kit::money(head, 12450);
		page.add<Separator>();
		auto& grid = page.add<Grid>(4, vec2(10));
		for (const char* id: {"parsnip", "rusty_sword", "watering_can", "wine", "egg", "salad", "wood", "stone"}) {
			auto& button = grid.add<Button>(std::string("@{items.") + id + ".name}", nullptr, UI::theme().button);
			button.named(id).at_least(150, 48).growing();
			const auto tell = [&button, &root, id](bool on) {
				if (on) root.tooltip->show_slot(button, {id, 1, 2});
			};
			button.calls().hover = button.calls().focus = tell;
		}
		page.add<TextField>("@{chat.placeholder}", 24).named("Search");
		page.add<Slider>(0.f, 10.f, 1.f, 4.f, nullptr).named("Volume");
		Kit::language_row(page);
		auto& foot = page.add<Row>(12);
		foot.packed = Stand::end;
		foot.add<Button>(
				"@{pad.back}", [this] { ui.close_screen(); }, Kit::quiet())
			.at_least(120, 44);
		foot.add<Button>(
				"@{pad.confirm}", [this] { ui.close_screen(); }, Kit::accent())
			.named("Close")
			.at_least(160, 44);
	}
	std::string tab() const override { return opened; }
	void open(const Opening& how) override { opened = how.tab; }
	std::string opened;
};

template <int> std::unique_ptr<Screen> make(UiRoot& root) { return std::make_unique<SampleScreen>(root); }
}

Screens Front::samples() {
	Screens all = all_screens();
	for (ScreenRow& row: all)
		if (!row.keys.empty() || row.name == "skills") row.make = row.name == "journal" ? make<1> : make<0>;
	return all;
}

Front::Front(Device device, Screens screens) : ui(game, tasks, device, std::move(screens)) {
	auto& meadow = ui.widgets.page.add<Layer>();
	meadow.order = -1;
	add_meadow(meadow);
}

void Front::play() {
	game.state = GameState::new_game({.name = "Mina", .farm = "Stonebrook"}, 7);
	ui.enter_game();
}

bool Front::event(Stage stage, const Event& event) {
	if (stage == Stage::gamepad) return pad.event(event);
	if (ui.event(stage, event)) return true;
	if (stage != Stage::rest || ui.blocks_world()) return false;
	if (event.kind == Event::mouse_down) ++presses;
	if (event.kind == Event::key_up) game.asked.emplace_back("release");
	if (event.kind == Event::key_down || event.kind == Event::key_up)
		keys.emplace_back(event.key, event.kind == Event::key_down);
	if (event.kind != Event::key_down || event.repeat || !game.state) return false;
	if (event.key == Key::t) {
		ui.open_chat();
		return true;
	}
	return ui.open_with(event.key);
}

App::Make Front::made(Front*& where, Device device, std::string language, Screens screens) {
	return [&where, device, language, screens] {
		connect_words();
		L::set_lang(language, false);
		auto front = std::make_unique<Front>(device, screens);
		where = front.get();
		return front;
	};
}

void Front::frame(double seconds) {
	tasks.frame(seconds);
	pad.frame(seconds);
	ui.frame(seconds);
	tasks.go_on();
}

// ---- talks
Task<> Front::tell(std::string text, Speaker speaker) {
	co_await ui.say(text, speaker);
	answers.push_back(-9);
}
Task<> Front::question(Task<int> asked) {
	const int answer = co_await std::move(asked);
	answers.push_back(answer);
}
void Front::say(std::string text, Speaker speaker) { scope.start(tell(std::move(text), std::move(speaker))); }
void Front::ask(std::string text, std::vector<std::string> all, bool confirm) {
	scope.start(
		question(confirm ? ui.confirm(std::move(text), std::move(all)) : ui.ask(std::move(text), std::move(all))));
}
void Front::offer(std::string text, std::vector<std::string> all) {
	scope.start(question(ui.offer(std::move(text), std::move(all))));
}
