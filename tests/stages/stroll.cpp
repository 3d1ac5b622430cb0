#include "stages/stroll.h"

#include "engine/drawing/graphics.h"
#include "engine/page.h"
#include "engine/window.h"
#include "stages/sample.h"

#include "base/text.h"
#include "state/calendar.h"

#include <fmt/format.h>

Stroll::Stroll() {
	music.play("spring");
	speech =
		&yard.player.add<TextSign>("Speech", "@{maps.names.town}", TextStyle{.size = 40}, Ink{"fff6de", "3b2a1a", 3});
	speech->position = {0, 2.3f, 0};
	speech->faces_camera = speech->over_all = true;
}

Window::Field Stroll::over_walker() const {
	const vec2 window(Window::size());
	const vec2 middle = view.camera.screen_at(yard.player.position + vec3(0, 0.8f, 0), window).value_or(vec2(0));
	const vec2 extent = vec2(1.2f, 1.8f) * (window.y / height);
	return {middle - extent / 2.f, extent};
}

std::optional<vec2> Stroll::ground_under(vec2 pixel) const {
	const std::optional<vec3> hit = view.camera.ground_at(pixel, vec2(Window::size()));
	return hit ? std::optional<vec2>({hit->x, hit->z}) : std::nullopt;
}

void Stroll::zoom(float by) { height = std::clamp(height * by, 5.f, 30.f); }

// Two fingers zoom. True when they did.
bool Stroll::drag_finger(const Event& event) {
	const vec2 before = std::exchange(fingers[event.finger], event.at);
	if (fingers.size() != 2) return false;
	const auto& [first, first_at] = *fingers.begin();
	const vec2 other = first == event.finger ? fingers.rbegin()->second : first_at;
	zoom(std::max(glm::distance(before, other), 1.f) / std::max(glm::distance(event.at, other), 1.f));
	goal.reset();
	return true;
}

bool Stroll::speak(const Event& event) {
	const Window::Field area = over_walker();
	const vec2 inside = event.at - area.from;
	const bool pressed = event.kind == Event::mouse_down && inside.x >= 0 && inside.y >= 0 && inside.x < area.size.x &&
						 inside.y < area.size.y;
	const bool stopped = speaking && event.kind == Event::back;
	if (pressed || stopped || (event.kind == Event::key_down && event.key == Key::enter)) {
		speaking = !speaking;
		yard.sfx(speaking ? "menu_open" : "menu_close");
		if (speaking) {
			said.clear();
			Window::type(area);
		} else Window::stop_typing();
	} else if (!speaking) {
		return false;
	} else if (event.kind == Event::text) {
		said += event.words;
	} else if (event.kind == Event::key_down && event.key == Key::backspace) {
		said.resize(Text::previous(said, said.size()));
	}
	speech->set_text(said + (event.kind == Event::composition ? event.words : ""));
	return event.kind != Event::key_up;
}

bool Stroll::event(Stage stage, const Event& event) {
	if (stage == Stage::widgets) return speak(event);
	if (stage != Stage::rest) return false;
	switch (event.kind) {
	case Event::pad_move:
		if (event.axis == PadAxis::left_x) stick.x = event.value;
		if (event.axis == PadAxis::left_y) stick.y = event.value;
		break;
	case Event::pad_down:
		if (event.pad_button == PadButton::left_shoulder) zoom(1.1f);
		if (event.pad_button == PadButton::right_shoulder) zoom(1 / 1.1f);
		break;
	case Event::key_down: return !event.repeat && work(event.key);
	case Event::wheel: zoom(std::pow(0.9f, event.scroll.y)); break;
	case Event::mouse_down: goal = ground_under(event.at); break;
	case Event::mouse_move:
		if (Input::down(MouseButton::left)) goal = ground_under(event.at);
		break;
	case Event::touch_down: fingers[event.finger] = event.at; return fingers.size() > 1;
	case Event::touch_move: return drag_finger(event);
	case Event::touch_up: fingers.erase(event.finger); return false;
	case Event::focus_lost: stick = vec2(0); return false;
	default: return false;
	}
	return true;
}

vec2 Stroll::wish() const {
	const auto held = [](Key one, Key other) { return float(Input::down(one) || Input::down(other)); };
	vec2 way{held(Key::d, Key::right) - held(Key::a, Key::left), held(Key::s, Key::down) - held(Key::w, Key::up)};
	if (glm::length(stick) > 0.23f) way += stick;
	return glm::length(way) > 1 ? glm::normalize(way) : way;
}

bool Stroll::work(Key key) {
	if (key >= Key::n1 && key <= Key::n9) yard.choose(int(key) - int(Key::n1));
	else if (key == Key::space || key == Key::c) yard.use();
	else if (key == Key::x) yard.touch();
	else if (key == Key::shift && yard.player.roll(wish())) {
		yard.fx.burst(Burst::dirt, yard.player.position, 6, 0.6f);
		yard.sfx("roll", -4);
	} else return false;
	return true;
}

void Stroll::pass_time(float seconds) {
	minutes += 10 * seconds;
	if (minutes >= 1200) {
		constexpr Weather weathers[] = {Weather::sun, Weather::rain, Weather::wind};
		minutes = 0;
		++day;
		const Season season = Season(day % 4);
		yard.farm.sky.enter(*yard.farm.def, season == Season::winter ? Weather::snow : weathers[day % 3], season);
	}
	yard.farm.sky.apply(Calendar::add_minutes(600, int64_t(minutes)));
	yard.farm.sky.step(seconds);
	view.time += seconds;
}

void Stroll::frame(double seconds) {
	vec2 way = speaking ? vec2(0) : wish();
	if (way != vec2(0)) goal.reset();
	if (goal) {
		const vec2 left = *goal - place();
		if (glm::length(left) < 0.1f) goal.reset();
		else way = glm::normalize(left) * std::min(1.f, 3 * glm::length(left));
	}
	yard.step(way, seconds);

	pass_time(float(seconds));
	Sample::aim(view.camera, yard.player.position, height);
	yard.farm.sky.follow(yard.player.position, yard.player.position);
	view.values.set("reveal_at", vec4(yard.player.position + vec3(0, 0.85f, 0), 1));
	Window::text_fields({over_walker()});
	Page::publish("walker", fmt::format("[{:.3f},{:.3f},{:.3f}]", place().x, place().y, height));
	Page::publish("said", said);
}

void Stroll::draw() {
	const bool weak = Graphics::by_processor();
	view.size = weak ? Window::size() / 2 : Window::size();
	view.samples = weak ? 1 : 4;
	view.draw_on_window(Window::size());
}
