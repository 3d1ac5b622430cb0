#include "ui/hud/market_card.h"

#include "base/text.h"
#include "data/l10n.h"
#include "ui/kit/kit.h"

using namespace UI;

constexpr Colour NIGHT = "2f3a52", BROWN = "4a3518", SHINE = "f6c445", PALE = "f2c14e", MISSED = "b4bccb";
constexpr double AWAY = 0.14, BACK = 0.2;  // seconds of the two halves of a turn

MarketCard::MarketCard(const MarketBonus& market) {
	min_size = {560, 64};
	back = &side(Kit::box(NIGHT, PALE, 2, 8));
	auto& question = back->add<Row>(10).centred();
	question.add<Image>(Art(icon("coin"), PALE), vec2(26));
	question.add<Label>("@{day_summary.market.back}", bold(17, Kit::ON_GLASS));

	const bool won = market.bonus > 0;
	front = &side(won ? Kit::box(BROWN, SHINE, 4, 8) : Kit::box(NIGHT, PALE, 2, 8));
	front->opacity = 0;
	auto& answer = front->add<Row>(10);
	answer.add<Image>(Art(icon(market.mult >= 2 ? "trophy" : "coin"), PALE), vec2(26));
	const std::string group = L::t("day_cycle.group." + std::string(to_text(market.group)));
	const std::string title = L::f("day_summary.market.front", group, multiplier(market.mult));
	answer.add<Label>(title, bold(17, Kit::ON_GLASS)).shrinking(12).growing();
	if (won) answer.add<Label>(L::f("day_summary.market.bonus", Text::money_text(market.bonus)), bold(19, PALE));
	else answer.add<Label>("@{day_summary.market.missed}", plain(15, MISSED));
}

Panel& MarketCard::side(const BoxStyle& style) {
	auto& panel = add<Panel>(style);
	panel.pad = {18, 12};
	return panel;
}

void MarketCard::flip() {
	animation().run(AWAY + BACK, Ease::linear, [this](float part) {
		const double passed = part * (AWAY + BACK);
		const bool turned = passed >= AWAY;
		back->opacity = turned ? 0 : 1;
		front->opacity = turned ? 1 : 0;
		scale.x = float(turned ? eased(Ease::back_out, std::min(1.0, (passed - AWAY) / BACK))
							   : 1 - eased(Ease::sine_in, passed / AWAY));
	});
}

std::string MarketCard::multiplier(double value) {
	std::string text = fmt::format("{:.2f}", value);
	if (text.back() == '0') text.pop_back();
	if (text.ends_with(".0")) text.resize(text.size() - 2);
	return text;
}
