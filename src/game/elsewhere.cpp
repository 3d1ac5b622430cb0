#include "game/elsewhere.h"

#include "base/files.h"
#include "ui/root.h"

using namespace UI;

constexpr double PAUSE = 0.5;  // seconds from one question to the next

Elsewhere::Elsewhere() {
	Kit::set_theme();
	ui.page.calls().draw = [](Canvas& canvas) { canvas.fill({vec2(0), canvas.size}, Kit::FOREST); };
	auto& column = ui.page.add<Panel>().centred().add<Column>(10);
	column.add<Label>("@{title.name}", Kit::TITLE).aligned(0.5f);
	column.add<Label>("@{game.elsewhere}").wrapping(420).aligned(0.5f).named("Elsewhere");
}

void Elsewhere::frame(double seconds) {
	tasks.frame(seconds);
	tasks.go_on();
	ui.scale = UiRoot::scale_for(vec2(Window::size()), Device::present(), 1);
	ui.frame(seconds);
	if ((since_asked += seconds) < PAUSE) return;
	since_asked = 0;
	if (Files::claim_folder()) App::restart();
}
