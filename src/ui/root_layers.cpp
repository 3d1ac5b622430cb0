// What lies above the open screen, or above the HUD: a module's own layer, or a screen that takes no other's place.
#include "ui/root.h"

using namespace UI;

class UiRoot::ModuleLayer : public Screen {
public:
	ModuleLayer(UiRoot& root, LayerWish wanted, bool over_screen) : Screen(root), wish(std::move(wanted)) {
		wish.blocks |= over_screen;
		if (wish.blocks) pointer = Pointer::stop;
	}
	bool blocks() const override { return wish.blocks; }
	vec2 room_needed(bool) const override { return glm::max(wish.room, vec2(1)); }
	std::vector<Hint> hints() const override { return wish.hints ? wish.hints() : std::vector<Hint>(); }
	bool unclaimed(const Event& event) override {
		const bool key = event.kind == Event::key_down || event.kind == Event::key_up;
		return key && wish.key && wish.key(event);
	}
	bool has_back() const override { return bool(wish.back); }
	bool back() override {
		const auto call = wish.back;  // which may remove this
		if (call) call();
		return true;
	}

private:
	LayerWish wish;
};

Screen* UiRoot::front() const {
	for (size_t i = above.size(); i-- > 0;) {
		Screen* const layer = above[i].layer.get();
		if (layer && layer->visible && layer->blocks() && (layer->order > 0 || !open_screen)) return layer;
	}
	return open_screen.get();
}

Ref<Widget> UiRoot::add_layer(LayerWish wish) {
	auto layer = std::make_unique<ModuleLayer>(*this, std::move(wish), current() != nullptr);
	auto& added = static_cast<Screen&>(screens->adopt(std::move(layer)));
	lay_above(added);
	return added;
}

void UiRoot::lay_above(Screen& layer) {
	std::erase_if(above, [&](const Above& each) { return each.layer.get() == &layer; });  // shown again at once
	layer.order = current() ? 1 + int(above.size()) : -1;
	above.push_back({layer, widgets.focus()});
	if (layer.blocks()) widgets.set_focus(nullptr);
	hints_due = 0;
}

// They go with the screen. Who waits for one of them goes on.
void UiRoot::end_above() {
	for (const Above& each: std::vector(above)) {
		if (!each.layer || each.layer->order < 0) continue;
		each.layer->visible = false;
		if (dynamic_cast<ModuleLayer*>(each.layer.get())) each.layer->remove();
		else each.layer->done.emit("");
	}
}

// The focus comes to what is new, and goes back when it has gone.
void UiRoot::tidy_layers() {
	for (size_t i = above.size(); i-- > 0;) {
		Above& each = above[i];
		Screen* const layer = each.layer.get();
		if (layer && layer->visible) {
			if (std::exchange(each.fresh, false) && front() == layer && !widgets.focus()) focus_first();
			continue;
		}
		if (dynamic_cast<ModuleLayer*>(layer)) continue;  // hidden for a while
		const Ref<Widget> before = each.focus_before;
		above.erase(above.begin() + ptrdiff_t(i));
		if (!widgets.focus()) focus_again(before);
		hints_due = 0;
	}
}
