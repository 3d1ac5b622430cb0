#pragma once
// A row of a shop's list: a thing, a recipe, a backpack or a service, with its price. It only shows; what a press does is
// the screen's business.
#include "data/shops.h"
#include "ui/kit/card.h"
#include "ui/root.h"

class GoodsRow : public UI::Fluent<GoodsRow, Card> {
public:
	// `buy` is called with how many are wanted: 5 with Shift, or at the "×5" of a touch screen.
	GoodsRow(UiRoot&, StockRow, std::function<void(const StockRow&, int64_t)> buy);
	const StockRow row;

	static std::string key(const StockRow&);  // its name: two rows may sell the same id, once as a recipe
	bool comes_in_fives() const { return row.special == Service::none && !row.recipe && !row.once; }
	void renew();  // from the state: what it costs, and whether the purse allows it
	void buy(int64_t n) { wanted(row, n); }

	const char* kind() const override { return "goods"; }
	bool event(const Event&) override;

private:
	std::string title() const;
	std::string price_text() const;
	void show_picture(UI::Widget& into);
	void tell();

	UiRoot& ui;
	std::function<void(const StockRow&, int64_t)> wanted;
	UI::Label* price = nullptr;
	UI::Image* known = nullptr;
	UI::Button* five = nullptr;
	UI::Row* face = nullptr;
	bool shift = false;
};
