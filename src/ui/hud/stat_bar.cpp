#include "ui/hud/stat_bar.h"

#include "data/l10n.h"
#include "state/calendar.h"
#include "ui/kit/kit.h"

using namespace UI;

// ---- energy and health
static Row& line_of(Widget& bar) {
	auto& line = bar.add<Row>(8);
	line.y = Stand::start;
	return line;
}

StatBar::StatBar(Kind kind)
	: Fluent(Kit::glass(16, 0)),
	  what(kind),
	  mark(line_of(*this).add<Image>(Art(), vec2(18))),
	  word(mark.parent()->add<Label>(kind == energy ? "@{ui.energy}" : "@{ui.health}", bold(13, Kit::ON_GLASS))),
	  figures(mark.parent()->add<Label>("", plain(12, Kit::ON_GLASS_SOFT))) {
	min_size.y = 58;
	pad = {12, 10, 14, 0};
	pointer = Pointer::stop;  // for its tip; a press on it is not meant for the world
	word.shrinking(9).growing();
}

Colour StatBar::colour() const {
	if (part() >= 0.2f) return what == energy ? "bcd58f" : "ef9c85";
	return Colour("f19b7c").mixed({1, 1, 1}, (std::sin(phase) * 0.5f + 0.5f) * 0.15f);
}

void StatBar::frame(double seconds) {
	if (what == energy && value / std::max(1.0, max_value) < 0.15) phase += 6 * float(seconds);
	word.visible = !narrow;
	figures.grow = narrow;
	figures.across = 1;
	mark.art = Art(icon(what == energy ? "energy" : "heart"), colour());
	figures.text = fmt::format("{} / {}", int64_t(value), int64_t(max_value));
	if (hovered())
		tip = L::f(what == energy ? "stat_bar.energy" : "stat_bar.health", int64_t(value), int64_t(max_value));
}

void StatBar::draw(Canvas& canvas) {
	Panel::draw(canvas);
	const Area track{{14, 38}, {size.x - 28, 6}};
	canvas.fill(track, {1, 1, 1, 0.12f}, 3);
	if (part() > 0) canvas.fill({track.at, {std::max(6.f, track.size.x * part()), 6}}, colour(), 3);
}

// ---- the sun's way
void DayDial::draw(Canvas& canvas) {
	const vec2 centre{size.x / 2, size.y - 2};
	const float reach = std::min(size.x / 2, size.y) - 3;
	const float day = std::clamp(float(Calendar::to_minutes(time_value) - 360) / 1200, 0.f, 1.f);
	const bool night = day > 0.62f;
	const float dusk = glm::smoothstep(0.45f, 0.62f, day) * (1 - glm::smoothstep(0.62f, 0.75f, day));
	std::array<vec2, 17> arc;
	for (size_t i = 0; i < arc.size(); ++i) {
		const float angle = PI + PI * float(i) / 16;
		arc[i] = centre + vec2(std::cos(angle), std::sin(angle)) * reach;
	}
	canvas.polygon(arc, Colour(night ? "33406b" : "8fc4e8").mixed("f2b56b", dusk));
	canvas.line(arc, 1.5f, {1, 1, 1, 0.35f}, true);
	const float angle = PI + PI * day;
	const vec2 body = centre + vec2(std::cos(angle), std::sin(angle)) * (reach - 6);
	canvas.disc(body, 6, night ? "e8ecff" : "fff3b0");
	canvas.ring(body, 6, 1, {0, 0, 0, 0.35f});
}

// ---- the rows of the bag
void RowDots::draw(Canvas& canvas) {
	for (int64_t i = 0; i < count; ++i) {
		const vec2 middle(radius * float(3 * i + 1), size.y / 2);
		if (i == open) canvas.disc(middle, radius, Kit::GOLD);
		else canvas.ring(middle, radius - 0.5f, 1.2f, Kit::ON_GLASS_SOFT);
	}
}
