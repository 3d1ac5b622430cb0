#include "ui/trade/shop_goods.h"

#include "base/text.h"
#include "data/db.h"
#include "data/l10n.h"
#include "rules/trade/shop.h"

using namespace UI;

constexpr float PICTURE = 46;

namespace {
struct ServiceFace {
	Service service;
	const char *picture, *title;
} constexpr SERVICES[] = {
	{Service::geode, "star", "shop_menu.row.4"},
	{Service::tool_upgrade, "hammer", "shop_menu.row.5"},
	{Service::build, "hammer", "shop_menu.row.6"},
	{Service::house_upgrade, "hammer", "shop_menu.row.7"},
	{Service::animals, "heart", "shop_menu.row.8"},
	{Service::backpack24, "", "shop_menu.row.2"},
	{Service::backpack36, "", "shop_menu.row.3"},
};

const ServiceFace* face_of(const StockRow& row) {
	for (const ServiceFace& each: SERVICES)
		if (each.service == row.special) return &each;
	return nullptr;
}

// Comes with a small leap as soon as it has been drawn.
class Ware : public Fluent<Ware> {
public:
	Ware(GameUI& of, std::string item) : ui(of), id(std::move(item)) { min_size = vec2(PICTURE); }
	const char* kind() const override { return "item"; }
	void draw(Canvas& canvas) override {
		const Art art = ui.icon(id);
		if (!art) return;
		const Area whole{vec2(0), size};
		canvas.picture(art, {whole.at + vec2(0, 2), whole.size}, Colour(0, 0, 0, 0.16f));
		canvas.picture(art, whole);
	}

private:
	GameUI& ui;
	std::string id;
};
}

std::string GoodsRow::key(const StockRow& row) {
	return (row.recipe ? "Learn_" : "Buy_") + std::string(shops::once_key(row));
}

GoodsRow::GoodsRow(UiRoot& root, StockRow sold, std::function<void(const StockRow&, int64_t)> buys)
	: row(sold),
	  ui(root),
	  wanted(std::move(buys)) {
	name = key(row);
	pressed_action = [this] { buy(std::exchange(shift, false) && comes_in_fives() ? 5 : 1); };
	read = [this](Card&) { tell(); };
	pad = {10, 7, 12, 7};
	face = &add<Row>(12);
	show_picture(*face);
	auto& words = face->add<Column>(0).growing();
	words.y = Stand::centre;
	words.add<Label>(title(), bold(17)).shrinking(12);
	const bool service = row.special != Service::none && face_of(row)->picture[0];
	if (!service) words.add<Label>(DB::item_desc(row.id), Kit::SMALL).wrapping().lines(3);
	price = &face->add<Label>("", bold(17, Kit::GOLD_DARK));
	known = &face->add<Image>(Art(::icon("check"), Kit::GREEN), vec2(22));
	if (comes_in_fives()) {
		five = &face->add<Button>("×5", [this] { buy(5); });
		five->at_least(46, 44).named(name + "_5");
		five->takes_focus = Focus::never;
	}
	renew();
}

void GoodsRow::show_picture(Widget& into) {
	auto& plate = into.add<Panel>(Kit::box(Kit::SLOT, NONE, 0, 6, 0, 3)).pointed(Pointer::ignore);
	plate.y = Stand::centre;
	const ServiceFace* service = face_of(row);
	if (service && service->picture[0]) {
		auto& room = plate.add<Layer>().at_least(PICTURE, PICTURE);
		room.add<Image>(Art(::icon(service->picture), Kit::INK), vec2(32)).centred();
		return;
	}
	plate.add<Ware>(ui, std::string(row.id));
	if (!row.recipe) return;
	plate.add<Image>(Art(::icon("book"), Kit::INK_SOFT), vec2(18)).standing(Stand::end, Stand::end);
}

std::string GoodsRow::title() const {
	if (const ServiceFace* service = face_of(row)) return L::t(service->title);
	const std::string item = DB::item_name(row.id);
	return row.recipe ? L::f("shop_menu.recipe_of", item) : item;
}

std::string GoodsRow::price_text() const {
	const std::string number = Text::money_text(row.price);
	return row.currency.empty() ? number + " G" : L::f("shop_menu.row.9", number);
}

void GoodsRow::renew() {
	if (!ui.game.state) return;
	const Trade::Outcome state = Trade::can_buy(*ui.game.state, row);
	const bool has = state == Trade::Outcome::known;
	price->text = price_text();
	price->visible = row.price > 0 && !has;
	known->visible = has;
	faded = Trade::purse(*ui.game.state, row) < row.price && !has;
	if (five) five->visible = ui.input_mode() == InputMode::touch;
}

// ---- input
bool GoodsRow::event(const Event& event) {
	if (event.kind == Event::mouse_up || event.kind == Event::key_up) shift = event.shift;
	return Fluent::event(event);
}

void GoodsRow::tell() {
	const ServiceFace* service = face_of(row);
	const std::string_view word = to_text(row.special);
	if (service && service->picture[0])
		ui.tooltip->show_text(*this, title(), L::t(fmt::format("shop_menu.about.{}", word)));
	else if (service) ui.tooltip->show_text(*this, title(), DB::item_desc(row.id));
	else
		ui.tooltip->show_slot(*this, Stack{std::string(row.id)}, "@{shop_menu.row.10}", row.price,
			row.currency.empty() ? "" : price_text());
	ui.tooltip->stand_beside();
}
