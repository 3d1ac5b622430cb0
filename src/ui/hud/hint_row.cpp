#include "ui/hud/hint_row.h"

#include "ui/kit/kit.h"

using namespace UI;

namespace {
constexpr float HEIGHT = 28;

class Badge : public Fluent<Badge> {
public:
	Badge(std::string which, L::Pad of, Colour colour) : button(std::move(which)), family(of), ink(colour) {
		y = Stand::centre;
		const float text = TextBlock::width_of(InputHintRow::printed(button, family), 11, {Weight::bold});
		min_size = {faces() ? 44.f : std::max(34.f, std::ceil(text) + 14), HEIGHT};
	}
	const char* kind() const override { return "badge"; }
	void draw(Canvas& canvas) override {
		if (faces()) draw_face(canvas);
		else if (button == "ls") draw_stick(canvas);
		else draw_key(canvas);
	}

private:
	bool faces() const { return button.size() == 1 && std::string_view("abxy").find(button[0]) != std::string::npos; }
	Colour muted() const { return ink.faded(0.3f); }

	void write(Canvas& canvas, std::string_view text, vec2 centre, float letters) const {
		canvas.text(text, {centre.x, centre.y + letters * 0.36f}, bold(letters, ink), 0.5f);
	}

	// The four buttons small, with this one dark; beside them the button itself.
	void draw_face(Canvas& canvas) const {
		constexpr std::pair<char, vec2> cluster[] = {{'a', {6, 21}}, {'b', {12, 14}}, {'x', {0, 14}}, {'y', {6, 7}}};
		for (const auto& place: cluster)
			canvas.disc(place.second + vec2(2, 0), 2.2f, place.first == button[0] ? ink : muted());
		const vec2 middle{size.x - 14, 14};
		canvas.disc(middle, 12, ink.faded(0.1f));
		canvas.ring(middle, 12, 1.3f, ink);
		if (family == L::Pad::playstation) return draw_shape(canvas, middle);
		write(canvas, letter(), middle, 15);
	}

	std::string_view letter() const {
		const size_t which = std::string_view("abxy").find(button[0]);
		constexpr std::string_view places[] = {"↓", "→", "←", "↑"}, letters[] = {"A", "B", "X", "Y"},
								   swapped[] = {"B", "A", "Y", "X"};
		return family == L::Pad::xbox ? letters[which] : family == L::Pad::nintendo ? swapped[which] : places[which];
	}

	void draw_shape(Canvas& canvas, vec2 at) const {
		const auto lines = [&](std::initializer_list<vec2> points, float width, bool closed) {
			std::vector<vec2> placed;
			for (const vec2 point: points) placed.push_back(at + point);
			canvas.line(placed, width, ink, closed);
		};
		switch (button[0]) {
		case 'a':
			lines({{-4, -4}, {4, 4}}, 2, false);
			lines({{-4, 4}, {4, -4}}, 2, false);
			break;
		case 'b': canvas.ring(at, 5, 1.7f, ink); break;
		case 'x': lines({{-5, -5}, {5, -5}, {5, 5}, {-5, 5}}, 1.7f, true); break;
		default: lines({{0, -6}, {6, 5}, {-6, 5}}, 1.7f, true); break;
		}
	}

	void draw_stick(Canvas& canvas) const {
		const vec2 middle = size * 0.5f, knob = middle - vec2(0, 2);
		canvas.ring(middle, 11, 1.4f, muted());
		canvas.line(middle + vec2(0, 4), middle + vec2(0, 9), 2, ink);
		canvas.disc(knob, 6, ink.faded(0.16f));
		canvas.ring(knob, 6, 1.6f, ink);
	}

	void draw_key(Canvas& canvas) const {
		canvas.box({{1, 2}, size - vec2(2, 4)}, Kit::box(ink.faded(0.08f), muted(), 1, 7, 0, 0));
		if (button == "enter") return draw_return(canvas, size * 0.5f);
		write(canvas, InputHintRow::printed(button, family), size * 0.5f, 11);
	}
	void draw_return(Canvas& canvas, vec2 at) const {  // no font here has this arrow
		const vec2 way[] = {at + vec2(6, -5), at + vec2(6, 2), at + vec2(-6, 2)};
		const vec2 tip[] = {at + vec2(-2.5f, -1.5f), at + vec2(-6, 2), at + vec2(-2.5f, 5.5f)};
		canvas.line(way, 1.6f, ink);
		canvas.line(tip, 1.6f, ink);
	}

	std::string button;
	L::Pad family;
	Colour ink;
};
}

std::string InputHintRow::name_of(PadButton button) {
	constexpr const char* names[] = {"a", "b", "x", "y", "back", "guide", "start", "l3", "r3", "lb", "rb"};
	return size_t(button) < std::size(names) ? names[size_t(button)] : "";
}

std::string InputHintRow::printed(std::string_view button, L::Pad family) {
	const bool playstation = family == L::Pad::playstation;
	if (button.size() == 1 && std::string_view("abxy").find(button) != std::string::npos) return L::pad_symbol(button);
	if (button == "lb_rb") return playstation ? "L1 / R1" : "LB/RB";
	if (button == "back")
		return family == L::Pad::xbox ? "View" : playstation ? "Share" : family == L::Pad::nintendo ? "−" : "Back";
	std::string text(button);
	if (text.size() > 6) return text;  // words: no key has so much on it
	for (char& letter: text)
		if (letter >= 'a' && letter <= 'z') letter = char(letter - 'a' + 'A');
	return text;
}

void InputHintRow::present(std::vector<Hint> wanted, L::Pad family, bool paper) {
	if (wanted == hints && family == shown_family && paper == on_paper) return;
	hints = std::move(wanted);
	shown_family = family;
	on_paper = paper;
	remove_children();
	const Colour ink = paper ? Kit::INK : Kit::ON_GLASS;
	for (const Hint& hint: hints) {
		auto& pair = add<Row>(6);
		pair.add<Badge>(hint.button, family, ink);
		pair.add<Label>(hint.text, bold(14, ink));
	}
}
