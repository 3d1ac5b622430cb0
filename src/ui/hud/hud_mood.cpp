#include "ui/hud/hud_mood.h"

#include "ui/kit/kit.h"

using namespace UI;

// ---- shades
void Shades::frame(double seconds) {
	time += seconds;
	hurt = std::max(0.f, hurt - 1.8f * float(seconds));
	beat = std::max(0.f, beat - 1.6f * float(seconds));
}

float Shades::vignette() const { return std::max(hurt, in_danger ? 0.25f + 0.15f * float(std::sin(6 * time)) : 0.f); }

void Shades::draw(Canvas& canvas) {
	const auto shade = [&](Colour colour, std::initializer_list<std::pair<float, float>> opacities, float end,
						   float shown) {
		if (shown <= 0) return;
		Gradient gradient{.from = vec2(0.5f), .to = vec2(end), .round = true};
		for (const auto& stop: opacities) gradient.stops.push_back({stop.first, colour.faded(stop.second)});
		const auto kept = canvas.keep();
		canvas.fade(shown);
		canvas.gradient({vec2(0), size}, gradient);
	};
	shade({0.75f, 0.08f, 0.05f}, {{0, 0}, {0.6f, 0}, {1, 0.75f}}, 1.05f, vignette());
	shade({0.02f, 0.01f, 0.03f}, {{0, 0}, {0.5f, 0}, {1, 0.85f}}, 1.02f, tension());
	shade({0.08f, 0.06f, 0.04f}, {{0, 0}, {0.55f, 0.04f}, {1, 0.32f}}, 1.08f, 1);
}

// ---- bosses
void BossBar::frame(double seconds) {
	if (trail <= frac) {
		trail = frac;
		hold = 0;
		return;
	}
	hold += float(seconds);
	if (hold > 0.45f) trail = std::max(frac, trail - 0.6f * float(seconds));
}

void BossBar::draw(Canvas& canvas) {
	const Area whole{vec2(0), size}, inner = whole.grown(-4);
	canvas.box(whole, Kit::box({0.1f, 0.06f, 0.04f, 0.88f}, "2a1a10", 3, 8));
	const auto part = [&](float width, float height) {
		return Area{inner.at, {inner.size.x * width, inner.size.y * height}};
	};
	canvas.fill(part(trail, 1), "f2c14e", 4);
	canvas.fill(part(frac, 1), "d8483a", 4);
	canvas.fill(part(frac, 0.35f), {1, 1, 1, 0.18f}, 4);
	for (const float quarter: {0.25f, 0.5f, 0.75f})
		canvas.fill({inner.at + vec2(inner.size.x * quarter - 1, 0), {2, inner.size.y}}, {0, 0, 0, 0.35f});
}

BossBox::BossBox() : Fluent(2) {
	visible = false;
	auto& line = add<Row>(10);
	line.packed = Stand::centre;
	name_label = &line.add<Label>("", Kit::outlined(24, "fff6de", "2a1a10", 8));
	title_label = &line.add<Label>("", Kit::outlined(16, "f2c14e", "2a1a10", 6));
	title_label->down = 0.85f;  // both stand on one line
	health_bar = &add<BossBar>();
}

void BossBox::set_boss(std::string boss, std::string title, float health) {
	if (!std::exchange(visible, true)) health_bar->restart();
	if (name_label->text.unread() != boss || title_label->text.unread() != title) {
		name_label->text = std::move(boss);
		title_label->text = std::move(title);
		resize();
	}
	health_bar->frac = std::clamp(health, 0.f, 1.f);
}

// Long names get smaller letters.
void BossBox::resize() {
	constexpr float large = 24, small = 16, gap = 10;
	const float need = TextBlock::width_of(name_label->text.shown(), large, {Weight::bold}) +
					   TextBlock::width_of(title_label->text.shown(), small, {Weight::bold}) + gap;
	const float part = size.x > 0 ? std::min(1.f, (size.x - gap) / need) : 1;
	name_label->lettering.size = std::floor(large * part);
	title_label->lettering.size = std::floor(small * part);
}
