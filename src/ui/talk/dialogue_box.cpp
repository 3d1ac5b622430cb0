#include "ui/talk/dialogue_box.h"

#include "base/text.h"
#include "ui/kit/kit.h"

using namespace UI;

constexpr float LETTERS_A_SECOND = 48;
constexpr int GO_ON = -2, STOPPED = -1;
constexpr vec2 TEXT_ROOM{520, 112};
constexpr double DOUBLE_CLICK = 0.6;  // seconds from one press to the next
constexpr float SAME_PLACE = 6;

// As high as its buttons, unless the window is too low for them: then they scroll.
class DialogueBox::Answers : public Scroll {
public:
	float most = 300;
	float height_needed() override { return std::min(children()[0]->needed.y, most); }
};

// Makes room for them little by little.
class DialogueBox::Unrolling : public Layer {
public:
	float open = 0;  // 0 to 1
	float height_needed() override { return children()[0]->needed.y * open; }
};

DialogueBox::DialogueBox() {
	visible = false;
	pointer = Pointer::stop;  // a shop behind it sells nothing meanwhile
	veil = &Kit::veil(*this, 0.4f);
	veil->pointer = Pointer::ignore;
	BoxStyle window = Kit::window(22);
	window.radius = 24;
	card = &add<Panel>(window).standing(Stand::centre, Stand::end);
	card->name = "Card";
	card->pointer = Pointer::pass;
	auto& row = card->add<Row>(22);
	frame_of_portrait = &row.add<Panel>(Kit::box("f1e4c9", NONE, 0, 16, 0, 0)).standing(Stand::fill, Stand::start);
	frame_of_portrait->pointer = Pointer::ignore;
	portrait = &frame_of_portrait->add<Portrait>();

	auto& column = row.add<Column>(8).growing();
	name_plate = &column.add<Label>(Wording(), bold(18, Kit::GOLD_DARK)).shrinking(12);
	text =
		&column.add<Label>(Wording(), Lettering{22, Kit::INK}).wrapping().growing().at_least(TEXT_ROOM.x, TEXT_ROOM.y);
	text->down = 0;
	text->name = "Words";
	unrolling = &column.add<Unrolling>();
	unrolling->clip = true;
	unrolling->clip_reach = 5;
	answers = &unrolling->add<Answers>();
	answers->y = Stand::start;
	answer_list = &answers->add<Grid>(1, vec2(6));
	arrow = &column.add<Layer>().at_least(18, 12).standing(Stand::end, Stand::fill);
	arrow->calls().draw = [](Canvas& canvas) {
		const vec2 corners[] = {{1, 1}, {17, 1}, {9, 11}};
		canvas.polygon(corners, Kit::GOLD);
	};
	hints = &column.add<InputHintRow>();
	hints->standing(Stand::end, Stand::fill).hidden();
}

// ---- a talk
struct DialogueBox::Open {  // whoever waits may end before the talk does: the card goes with him
	Ref<DialogueBox> box;
	~Open() {
		if (!box) return;
		box->answer_list->remove_children();
		box->visible = false;
	}
};

Task<int> DialogueBox::run(Talk talk) {
	const Open open{*this};
	begin(talk.speaker);
	if (talk.at_once) {
		std::string whole;
		for (const std::string& page: talk.pages) whole += (whole.empty() ? "" : "\n") + page;
		talk.pages.clear();
		start_page(std::move(whole));
		letters_shown = float(letters);
	}
	for (size_t i = 0; i < talk.pages.size(); ++i) {
		start_page(talk.pages[i]);
		const std::optional<int> went = co_await pressed.next();
		if (went.value_or(STOPPED) == STOPPED) co_return -1;
	}
	if (talk.answers.empty()) co_return -1;
	offer(talk);
	const std::optional<int> chosen = co_await pressed.next();
	co_return chosen.value_or(-1);
}

void DialogueBox::stop() {
	if (visible) pressed.emit(STOPPED);
}

void DialogueBox::begin(const Speaker& speaker) {
	visible = true;
	way_out = false;
	answer_list->remove_children();
	name_plate->text = speaker.name;
	name_plate->visible = !speaker.name.empty();
	frame_of_portrait->visible = speaker.look.has_value();
	portrait->set_look(speaker.look);
	portrait->set_mood(0);
	if (Interface* in = root()) in->set_focus(nullptr);  // Space reads on, and presses nothing behind the card
	opacity = 0;
	rises = 16;
	animation().run(0.14, Ease::cubic_out, [this](float part) {
		opacity = part;
		rises = 16 * (1 - part);
	});
}

// ---- pages
static char take_mood(std::string& page) {
	if (page.size() < 2 || page[0] != '$' || std::string_view("hsula").find(page[1]) == std::string::npos) return 0;
	const char mood = page[1];
	page = std::string(Text::trim(std::string_view(page).substr(2)));
	return mood;
}

void DialogueBox::start_page(std::string page) {
	page = std::string(Text::trim(page));
	portrait->set_mood(take_mood(page));
	if (Interface* in = root()) in->lay_out();
	const vec2 room{std::max(text->size.x, TEXT_ROOM.x), std::max(text->size.y, 130.f)};
	// The largest letters that leave the card as it is.
	for (float size = 22; size >= 15; --size) {
		text->lettering.size = size;
		text->lettering.line_height = Fonts::LINE + 7 / size;
		const TextBlock block(page, style_of(text->lettering, room.x));
		letters = block.letter_count();
		if (float(block.line_count()) * (size * Fonts::LINE + 6) <= room.y + 4) break;
	}
	text->text = std::move(page);
	text->visible_letters = 0;
	letters_shown = 0;
}

void DialogueBox::frame(double seconds) {
	since_read += seconds;
	card->offset.y = rises - below;
	if (typing()) {
		const int before = int(letters_shown);
		letters_shown = std::min(letters_shown + float(seconds) * LETTERS_A_SECOND, float(letters));
		if (int(letters_shown) / 3 != before / 3) blip.emit();
	}
	// What a short question leaves free goes to its answers.
	text->min_size.y = choosing() ? glm::mix(TEXT_ROOM.y, 40.f, unrolling->open) : TEXT_ROOM.y;
	text->visible_letters = typing() ? int(letters_shown) : 1 << 30;
	arrow->visible = !choosing();
	arrow_time = typing() ? 0 : arrow_time + seconds;
	arrow->opacity = typing() ? 0 : 0.6f + 0.4f * float(std::sin(4 * arrow_time));
}

void DialogueBox::resize() {
	card->min_size.x = std::min(size.x - 40, 980.f);
	// What the window leaves beside the text and the edges of the card.
	answers->most = std::max(96.f, size.y - 260);
}

// ---- answers
// Many short ones, as the floors of a lift, stand side by side.
static int columns_for(const std::vector<std::string>& texts) {
	float widest = 0;
	for (const std::string& text: texts) widest = std::max(widest, TextBlock::width_of(text, 17, {Weight::bold}));
	return texts.size() > 8 && widest < 150 ? 4 : 1;
}

void DialogueBox::offer(const Talk& talk) {
	const std::vector<std::string>& texts = talk.answers;
	answer_list->columns = columns_for(texts);
	way_out = talk.way_out;
	read_before = !talk.at_once;
	for (size_t i = 0; i < texts.size(); ++i) {
		const UI::ButtonStyle look = talk.at_once && i == talk.offered ? Kit::accent() : theme().button;
		auto& button = answer_list->add<Button>(
			texts[i], [this, i] { answer(int(i)); }, look);
		button.aligned(0).wrapping().named("Choice" + std::to_string(i)).at_least(0, 40).growing();
		button.resting();
		button.calls().event = [this, &button](const Event& event) {
			return event.kind == Event::mouse_down && is_double_click(button.to_root(event.at));
		};
	}
	answers->scrolled = vec2(0);
	unrolling->animation().change(unrolling->open = 0, 1, 0.14, Ease::cubic_out);
	if (Interface* in = root(); in && !answer_list->children().empty())
		in->set_focus(answer_list->children()[talk.offered].get());
}

void DialogueBox::answer(int which) { pressed.emit(which); }

void DialogueBox::read_on() {
	if (!visible || choosing()) return;
	if (typing()) letters_shown = float(letters);
	else pressed.emit(GO_ON);
}

void DialogueBox::step_back() {
	if (!has_way_out()) return read_on();
	auto& last = static_cast<Button&>(*answer_list->children().back());
	// Nobody was reading on when a confirmation came: Escape is meant for it.
	if (!read_before || !last.too_soon()) last.press();
}

bool DialogueBox::event(const Event& event) {
	if (event.kind == Event::mouse_down && event.button != MouseButton::middle) {
		if (!choosing()) {
			read_at = to_root(event.at);
			since_read = 0;
		}
		read_on();
	}
	return event.kind == Event::mouse_down;
}

// Its first half has read on, and an answer has come to lie under its second.
bool DialogueBox::is_double_click(vec2 place) const {
	return since_read < DOUBLE_CLICK && glm::distance(place, read_at) < SAME_PLACE;
}

bool DialogueBox::key(const Event& event) {
	if (!visible || choosing() || event.kind != Event::key_down || event.repeat) return false;
	constexpr Key keys[] = {Key::e, Key::space, Key::enter, Key::x, Key::c, Key::escape};
	if (std::find(std::begin(keys), std::end(keys), event.key) == std::end(keys)) return false;
	read_on();
	return true;
}
