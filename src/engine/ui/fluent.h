#pragma once
// Lets a widget be described where it is added: add<Button>(…).named("Close").at_least(88, 44)
// A class of widgets derives from Fluent<itself>, and from another widget through Fluent<itself, Other>.
#include "engine/ui/widget.h"

namespace UI {
template <class Self, class Base = Widget> class Fluent : public Base {
public:
	using Base::Base;
	Self& named(std::string given) { return this->name = std::move(given), self(); }
	Self& at_least(float width, float height = 0) { return this->min_size = {width, height}, self(); }
	Self& padded(Margins margins) { return this->pad = margins, self(); }
	Self& growing(float share = 1) { return this->grow = share, self(); }
	Self& standing(Stand across, Stand down) { return this->x = across, this->y = down, self(); }
	Self& centred() { return standing(Stand::centre, Stand::centre); }
	Self& moved(float right, float down) { return this->offset = {right, down}, self(); }
	Self& hidden() { return this->visible = false, self(); }
	Self& tipped(Wording text) { return this->tip = std::move(text), self(); }
	Self& pointed(Pointer how) { return this->pointer = how, self(); }

private:
	Self& self() { return static_cast<Self&>(*this); }
};
}
