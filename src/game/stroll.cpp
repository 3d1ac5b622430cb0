#include "game/stroll.h"

#include "engine/mesh_kit.h"
#include "engine/page.h"
#include "engine/window.h"

#include "base/rng.h"
#include "base/text.h"

#include <fmt/format.h>

static constexpr float MEADOW = 24;  // tiles from its middle to its edge
static constexpr float SPEED = 4;    // tiles a second

static void oak(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.rod({0, 0, 0}, {0, 1.6f, 0}, 0.22f, 0.13f, "7a5638", 8);
	kit.rod({0, 1.1f, 0}, {0.6f, 1.9f, 0.1f}, 0.09f, 0.05f, "7a5638");
	kit.kind = KIND_FOLIAGE;
	kit.sway = 0.4f;
	kit.blob({0, 2.3f, 0}, {1.15f, 0.85f, 1.1f}, "6f9a4a", 0.12f, 12, 8);
	kit.blob({0.65f, 2, 0.25f}, {0.6f, 0.5f, 0.6f}, "7fa955", 0.12f, 10, 6);
	kit.blob({-0.5f, 2.75f, 0.1f}, {0.65f, 0.5f, 0.6f}, "88b45c", 0.12f, 10, 6);
}

static void cottage(MeshKit& kit) {
	kit.kind = KIND_PLASTER;
	kit.box({0, 1, 0}, {3.6f, 2, 2.8f}, "e9dcc0");
	kit.gable_end({0, 2, 1.4f}, 3.6f, 1.3f, "e9dcc0");
	kit.gable_end({0, 2, -1.4f}, 3.6f, 1.3f, "e9dcc0");
	kit.kind = KIND_WOOD;
	kit.gable_roof({0, 2, 0}, 3.6f, 2.8f, 1.3f, "a8553c");
	kit.box({0, 0.75f, 1.42f}, {0.8f, 1.5f, 0.08f}, "6b4a2f");
	kit.kind = KIND_GLOW;
	for (const float x: {-1.15f, 1.15f}) kit.box({x, 1.15f, 1.42f}, {0.6f, 0.6f, 0.06f}, "ffd98a");
}

static void person(MeshKit& kit) {
	kit.kind = KIND_CLOTH;
	for (const float x: {-0.09f, 0.09f}) kit.rod({x, 0, 0}, {x, 0.45f, 0}, 0.07f, 0.08f, "4c5d7c", 8);
	kit.cylinder({0, 0.4f, 0}, 0.2f, 0.14f, 0.45f, "c8574a", 12);
	for (const float x: {-0.2f, 0.2f})
		kit.rod({x * 0.8f, 0.8f, 0}, {x * 1.3f, 0.45f, 0.04f}, 0.05f, 0.045f, "c8574a", 8);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 1.02f, 0}, 0.17f, "eec39a", 14, 10);
	kit.kind = KIND_CLOTH;
	kit.cylinder({0, 1.1f, 0}, 0.32f, 0.3f, 0.03f, "e0bf6a", 16);
	kit.cylinder({0, 1.12f, 0}, 0.17f, 0.13f, 0.14f, "e0bf6a", 14);
}

static ModelRef model(Model::Recipe recipe) { return std::make_shared<Model>(std::move(recipe)); }

Stroll::Stroll() {
	view.background = "dbe5e7";
	view.ambient = "a4b6c7", view.ambient_energy = 0.42f;
	view.sun.colour = "fff1dc", view.sun.energy = 1.02f, view.sun_shadows = 0.68f;
	view.sun.turn(-50, -38);
	view.fill.colour = "b8c8ff", view.fill.energy = 0.14f;
	view.fill.turn(-25, 150);
	view.tone = {true, 1.12f, 5, 1.02f, 1, 0.42f};
	view.values.set("foliage_color", Colour("799758"));
	view.values.set("rim_color", Colour("fff6e8"));
	view.values.set("haze_color", view.background);
	view.values.set("haze_amount", 0.62f);
	view.values.set("haze_range", vec2(30, 72));
	view.values.set("wind", 1.f);
	build_meadow();
}

void Stroll::build_meadow() {
	const auto solid = std::make_shared<Material>("kit");
	const auto ground = model([](MeshKit& kit) {
		kit.kind = KIND_GRASS;
		kit.box({0, -0.5f, 0}, {MEADOW * 2, 1, MEADOW * 2}, "8aa862");
	});
	view.scene.add<Shape>("Ground", ground, solid, false);
	view.scene.add<Shape>("Cottage", model(cottage), solid).position = {-3, 0, -4};
	walker = &view.scene.add<Shape>("Walker", model(person), solid);

	Rng rng(5);
	std::vector<Copies::Copy> trees;
	while (trees.size() < 110) {
		const float x = float(rng.real(-MEADOW, MEADOW)), z = float(rng.real(-MEADOW, MEADOW));
		const float yaw = float(rng.real(0, 2 * PI)), size = float(rng.real(0.8, 1.25));
		if (x * x + z * z > 40) trees.push_back({placed({x, 0, z}, yaw, size)});
	}
	view.scene.add<Copies>("Trees", model(oak), solid).set(std::move(trees));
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
	if (event.kind == Event::key_down && event.key == Key::enter) {
		speaking = !speaking;
		if (speaking) said.clear(), Window::type({{40, 40}, {400, 30}});
		else Window::stop_typing();
		return true;
	}
	if (!speaking) return false;
	if (event.kind == Event::text) said += event.words;
	if (event.kind == Event::key_down && event.key == Key::backspace) said.resize(Text::previous(said, said.size()));
	return event.kind == Event::key_down || event.kind == Event::text;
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

void Stroll::walk(vec2 way, float seconds) {
	const vec2 at = glm::clamp(place() + way * SPEED * seconds, vec2(-MEADOW), vec2(MEADOW));
	strides += glm::length(way) * seconds * 11;
	walker->rotation.y = std::atan2(way.x, way.y);
	walker->position = {at.x, 0.06f * std::abs(std::sin(strides)), at.y};
}

void Stroll::frame(double seconds) {
	vec2 way = speaking ? vec2(0) : wish();
	if (way != vec2(0)) goal.reset();
	if (goal) {
		const vec2 left = *goal - place();
		if (glm::length(left) > SPEED * float(seconds)) way = glm::normalize(left);
		else goal.reset();
	}
	if (way != vec2(0)) walk(way, float(seconds));

	view.time += float(seconds);
	view.camera.target = {place().x, 0.6f, place().y};
	const float distance = height / 2 / std::tan(glm::radians(view.camera.fov / 2));
	view.camera.position = view.camera.target + vec3(0, 0.7f, 0.72f) * distance;
	Page::publish("walker", fmt::format("[{:.3f},{:.3f},{:.3f}]", place().x, place().y, height));
	Page::publish("said", said);
}

void Stroll::draw() {
	view.size = Window::size();
	view.draw_on_window(view.size);
}
