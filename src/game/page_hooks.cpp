#include "game/page_hooks.h"

#include "api/online.h"
#include "api/villagers.h"
#include "base/json.h"
#include "base/text.h"
#include "engine/drawing/graphics.h"
#include "game/farm_game.h"
#include "state/calendar.h"

static std::optional<double> number(const Value::List& arguments, size_t place) {
	if (place >= arguments.size()) return std::nullopt;
	if (const auto* whole = arguments[place].as<int64_t>()) return double(*whole);
	const auto* real = arguments[place].as<double>();
	return real && std::isfinite(*real) ? std::optional(*real) : std::nullopt;
}
// Whole ones, as far as a map may reach. The game takes care of those that nobody can stand on.
static std::optional<Tile> tile(const Value::List& arguments, size_t place) {
	const auto column = number(arguments, place), row = number(arguments, place + 1);
	if (!column || !row || std::abs(*column) > 1000 || std::abs(*row) > 1000) return std::nullopt;
	return Tile{int(*column), int(*row)};
}
static const std::string* word(const Value::List& arguments) {
	return arguments.empty() ? nullptr : arguments[0].as<std::string>();
}
static Task<> save(Game& game) { co_await game.save_game(); }
static void publish(const char* name, const Value& value) { Page::publish(name, write_json(value)); }

PageHooks::PageHooks(FarmGame& whole) : game(whole) {
	if (Platform::build() != Platform::Build::web) return;
	offer("newGame", [this](const Arguments&) { later([this] { new_game(); }); });
	offer("state", [this](const Arguments&) { Page::publish("farmTestState", state()); });
	offer("warp", [this](const Arguments& where) { later([this, where] { warp(where); }); });
	offer("setTime", [this](const Arguments& time) { later([this, time] { set_time(time); }); });
	offer("save", [this](const Arguments&) { later([this] { game.start(save(game)); }); });
	offer("groundPoint", [this](const Arguments& point) { ground_point(point); });
	offer("find", [this](const Arguments& wanted) { find(wanted); });
	offer("texts", [this](const Arguments&) { texts(); });
}

void PageHooks::offer(const char* name, Page::Offered function) {
	offers.push_back(Page::offer("farmTest", name, std::move(function)));
}

void PageHooks::frame(double real_seconds) {
	if (offers.empty() || (passed += real_seconds) <= 0.25) return;
	passed = 0;
	Page::publish("farmTestState", state());
}

// The page calls whenever it likes.
void PageHooks::later(std::function<void()> act) { game.scope.start(when_free(std::move(act))); }
Task<> PageHooks::when_free(std::function<void()> act) {
	while (game.holds) co_await next_frame();
	act();
}

// ---- doing
void PageHooks::new_game() {
	Look look;
	look.hair_style = HairStyle::bob;
	look.shirt = "e8b04b";
	look.hat = Hat::straw;
	game.new_game({.name = L::t("common.farmer"),
		.farm = L::t("title_screen.start_new.2"),
		.look = look,
		.pet = PetKind::cat,
		.pet_name = L::t("title_screen.start_new.3")});
	game.state->set_flag("ev_intro");  // the page's tests have no time for it, but need its seeds
	game.give("parsnip_seeds", 15, 0, {}, false);
}

void PageHooks::warp(const Arguments& where) {
	const std::string* map = word(where);
	const std::optional<Tile> to = tile(where, 1);
	if (game.state && map && to) game.start(game.warp_to(*map, *to));
}

void PageHooks::set_time(const Arguments& arguments) {
	const auto time = number(arguments, 0);
	if (!game.state || !time || *time < double(Calendar::DAY_START) || *time > double(Calendar::DAY_END)) return;
	game.state->time = int64_t(*time);
	game.ask<Villagers>().catch_up();
	game.light_sky();
	game.refresh_hud();
}

// ---- telling. Points are the page's own pixels
std::string PageHooks::state() const {
	const GameState* played = game.state ? &*game.state : nullptr;
	const UiRoot& ui = game.root;
	const auto buttons = [](const std::vector<Hint>& hints) {
		Value::List all;
		for (const Hint& hint: hints) all.push_back(Value::List{hint.button, hint.text});
		return all;
	};
	const auto action = game.player.current_action();
	constexpr const char* modes[] = {"mouse", "touch", "pad"};
	constexpr const char* families[] = {"none", "playstation", "nintendo", "xbox", "generic"};
	return write_json(Value::Object{{"in_game", played != nullptr}, {"map", game.here ? game.here->map_id : ""},
		{"time", played ? played->time : 0}, {"day", played ? played->day : 0}, {"money", played ? played->money : 0},
		{"energy", played ? played->energy : 0}, {"fps", App::frames_per_second()},
		{"x", double(game.player.position.x)}, {"z", double(game.player.position.z)}, {"busy", bool(game.holds)},
		{"click_moving", game.route.going()}, {"hotbar", played ? played->hotbar : 0},
		{"charging", game.hand.charging()}, {"action", action ? std::string(to_text(*action)) : ""},
		{"screen", ui.current_name()}, {"dialogue", ui.dialogue->is_open()}, {"touch", ui.touch && ui.touch->visible},
		{"input_mode", modes[size_t(ui.input_mode())]}, {"input_family", families[size_t(ui.input_family())]},
		{"input_footer", buttons(ui.hints())}, {"pad_world", buttons(ui.hud->actions())},
		{"pad_tools", buttons(ui.hud->tools())}, {"dialogue_hints", buttons(ui.dialogue->pad_hint().actions())},
		{"hint", ui.hud->hint()}, {"ui_scale", double(ui.widgets.scale)},
		{"logical", Value::List{double(ui.widgets.size().x), double(ui.widgets.size().y)}},
		{"online", game.ask<Online>().online()}, {"others", game.ask<Online>().others()},
		{"draw_calls", Graphics::last_frame().calls}});
}

void PageHooks::ground_point(const Arguments& point) const {
	const auto column = number(point, 0), row = number(point, 1);
	if (!column || !row) return;
	const vec3 ground(float(*column), 0, float(*row));
	const std::optional<vec2> seen = game.view.camera.screen_at(ground, vec2(Window::size()));
	if (!seen) return publish("farmTestGround", Value::Object());  // behind the camera
	const vec2 place = *seen / Platform::density();
	publish("farmTestGround", Value::Object{{"x", double(place.x)}, {"y", double(place.y)}});
}

void PageHooks::find(const Arguments& wanted) const {
	const std::string* name = word(wanted);
	Value::Object found;
	if (name)
		for (const auto& seen: game.root.widgets.seen()) {
			const bool button = dynamic_cast<const UI::Button*>(seen.widget);
			if (seen.widget->name != *name && !(button && Text::trim(seen.words.text) == *name)) continue;
			const vec2 middle = seen.area.centre() / Platform::density();
			found = {{"x", double(middle.x)}, {"y", double(middle.y)}};
			if (const auto* scroll = dynamic_cast<const UI::Scroll*>(seen.widget))
				found.emplace_back("scroll", double(scroll->scrolled.y));
			break;
		}
	publish("farmTestFound", found);
}

void PageHooks::texts() const {
	Value::List all;
	for (const auto& seen: game.root.widgets.seen()) {
		if (Text::trim(seen.words.text).empty()) continue;
		const UI::Area area = seen.widget->area();  // in units, as `logical` and the two widths are
		all.push_back(
			Value::Object{{"name", seen.widget->name}, {"text", seen.words.text}, {"clipped", seen.clipped || seen.off},
				{"need", int(seen.words.need)}, {"have", int(seen.words.have)}, {"off", seen.off},
				{"rect", Value::List{int(area.at.x), int(area.at.y), int(area.size.x), int(area.size.y)}}});
	}
	publish("farmTestTexts", all);
}
