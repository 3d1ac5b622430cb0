/*
 * Builds the panel in which a player makes a farmer, with a turning figure beside two pages of
 * controls. Pet and looks are written straight into the Newcomer that the caller owns, so they
 * outlast the panel; the names stay in their text fields until profile() gathers everything. A
 * change of looks ends in dress(), which replaces the rig on the stage, and frame() then turns and
 * moves it. The controls hold references into the Newcomer, which must therefore live longer than
 * the panel.
 */
#include "ui/title/creator.h"

#include "base/text.h"
#include "data/l10n.h"
#include "engine/drawing/view.h"
#include "world/people/motion.h"

using namespace UI;

namespace {
using Palette = std::string_view;
constexpr Palette SKINS[] = {"f3d2b3", "e9b991", "d49a6a", "b87a4e", "8a5a3a", "5e3d28"};
// A look stores its colour as this text, and swatches compares texts to find the chosen one. A
// default must be spelled as it is here: the Newcomer's hair "4a3326" is the second entry.
constexpr Palette HAIRS[] = {
	"2b2320", "4a3326", "6c5141", "a0703c", "d8a860", "e8d8b0", "b8443a", "5a4a8a", "3f6f5a", "d890a8"};
constexpr Palette CLOTHES[] = {
	"dc9a65", "e8b04b", "c8553d", "d890a8", "8a6ac0", "4f7fb3", "3f8f8a", "5f9e3f", "f4f0e6", "3b3a40"};
constexpr Palette PANTS[] = {"34576d", "416879", "3b4a6a", "5a4a3a", "3f5f3f", "7a3f3f", "c8b89a", "2e2e34", "8a6ac0"};
constexpr HairStyle STYLES[] = {HairStyle::short_cut, HairStyle::bob, HairStyle::long_hair, HairStyle::ponytail,
	HairStyle::bun, HairStyle::spiky, HairStyle::curly, HairStyle::braid, HairStyle::twintail, HairStyle::messy,
	HairStyle::mohawk, HairStyle::bald};
constexpr Hat HATS[] = {Hat::none, Hat::straw, Hat::cap, Hat::beanie, Hat::bucket, Hat::beret, Hat::bandana};

// The panel's own texts, by their numbers. What has a hint or a second word is followed by it.
namespace Says {
// clang-format off
enum : int {
	// The numbers are the last part of the text keys, so an entry put in between shifts all later
	// ones. Name is 2 and its hint 3; overalls is 14 and dress 15, which toggle reaches by adding
	// a bool.
	heading = 1, name, name_hint, farm, farm_hint, favourite, favourite_hint, skin, hair_style, hair_colour, shirt, pants,
	outfit, overalls, dress, no_glasses, glasses, hat, pet, cat, dog, pet_hint, back, start
};
// clang-format on
}
// Each label that is given to row() belongs here, or the common label width is measured without
// it.
constexpr int LABELS[] = {Says::name, Says::farm, Says::favourite, Says::skin, Says::hair_style, Says::hair_colour,
	Says::shirt, Says::pants, Says::outfit, Says::hat, Says::pet};

// Doubled braces come out of fmt as single ones: word(2) gives "@{title_screen.build_creator.2}".
std::string word(int number) { return fmt::format("@{{title_screen.build_creator.{}}}", number); }

UI::ButtonStyle look_of(BoxStyle normal, BoxStyle hovered, BoxStyle pressed) {
	return std::make_shared<const Faces>(
		Faces{normal, hovered, pressed, normal, Kit::INK, Kit::INK, Kit::INK, Kit::INK_SOFT});
}
UI::ButtonStyle one_look(const BoxStyle& box) { return look_of(box, box, box); }

}

// ---- the panel
Creator::Creator(Newcomer& whom, bool low) : Fluent(Kit::window(28)), who(whom), compact(low) {
	named("Creator").at_least(980, compact ? 0 : 610);
	// Measured before any row is made, because row() reads label_width. The widths are those of
	// the current language, and the initial 96 is the least.
	for (const int label: LABELS)
		label_width = std::max(label_width, std::ceil(TextBlock::width_of(L::x(word(label)), 16, {Weight::bold}) + 10));
	auto& halves = add<Row>(28);
	stage(halves);

	auto& page = halves.add<Column>(compact ? 8.f : 14.f).growing();
	page.add<Label>(word(Says::heading), bold(28, Kit::INK)).shrinking(18);
	auto& heads = page.add<Row>(8);
	tabs[basics] = &heads.add<Button>("@{ui.creator_basics}", [this] { select(basics); }).named("CreatorBasics");
	tabs[looks] = &heads.add<Button>("@{ui.creator_look}", [this] { select(looks); }).named("CreatorLook");
	for (Button* tab: tabs) tab->at_least(160, 44);
	auto& area = page.add<Scroll>().at_least(590, compact ? 242.f : 340.f).growing();
	add_basics(*(sections[basics] = &area.add<Column>(18)));
	add_looks(*(sections[looks] = &area.add<Column>(12)));

	auto& foot = page.add<Row>(12);
	foot.add<Button>(word(Says::back), [this] { back(); })
		.named("Back")
		.at_least(140, 50)
		.standing(Stand::fill, Stand::centre);
	foot.add<Layer>().growing();
	auto& go = foot.add<Button>(
					   word(Says::start), [this] { start(); }, Kit::accent())
				   .named("StartButton")
				   .at_least(240, 54);
	go.lettering = bold(19);
	// Comes after both tabs and both sections are set, since select goes through all four
	// pointers.
	select(basics);
}

void Creator::stage(Widget& into) {
	auto& left = into.add<Column>(8);
	left.add<Label>("@{ui.your_farmer}", bold(13, Kit::INK_SOFT));
	BoxStyle floor = Kit::box(Kit::SAGE, NONE, 0, 16, 0, 0);
	preview = &left.add<Panel>(floor).add<ViewImage>(compact ? vec2(220, 300) : vec2(280, 440));
	View& view = preview->view();
	Kit::studio(view);
	view.camera = {.position = {0, 1.35f, 4.4f}, .target = {0, 0.97f, 0}, .fov = 30};
}

Row& Creator::row(Widget& into, int label, float gap) {
	auto& made = into.add<Row>(gap);
	// The gap is taken off again, so that controls begin label_width + 10 from the left in each
	// row: a gap of 6 gives a label of label_width + 4, a gap of 10 one of just label_width.
	made.add<Label>(word(label), bold(16, Kit::INK_SOFT))
		.at_least(label_width + 10 - gap);  // what follows stands in line
	return made;
}

void Creator::select(Section chosen) {
	for (const Section each: {basics, looks}) {
		const bool on = each == chosen;
		// The other section is only hidden. Its fields keep their text, and profile() can read
		// them from either page.
		sections[each]->visible = on;
		BoxStyle box = Kit::box(on ? Kit::SAGE : Kit::PAPER_LIGHT, on ? Kit::FOREST : Kit::WOOD_LIGHT, 1, 8, 0, 12);
		tabs[each]->look = one_look(box);
	}
}

// ---- names and pet
TextField& Creator::field(Widget& into, int hint, int most) {
	auto& made = into.add<TextField>(word(hint), most).growing();
	made.refused = "|${}";  // they would mean something in the texts that names are filled into
	return made;
}

void Creator::add_basics(Widget& into) {
	const auto line = [&](int label, const char* name) {
		auto& made = field(row(into, label, 8), label + 1, 12);
		made.named(name).at_least(160, 48);
		return &made;
	};
	name_field = line(Says::name, "NameEdit");
	farm_field = line(Says::farm, "FarmEdit");
	favourite_field = line(Says::favourite, "FavouriteEdit");

	auto& pet = row(into, Says::pet, 8);
	pets[0] = &pet.add<Button>(word(Says::cat), [this] { choose_pet(PetKind::cat); }).named("Cat");
	pets[1] = &pet.add<Button>(word(Says::dog), [this] { choose_pet(PetKind::dog); }).named("Dog");
	for (Button* each: pets) each->at_least(90, 38);
	pet_field = &field(pet, Says::pet_hint, 10).named("PetEdit").at_least(140, 38);
	// Marks the pet kept from an earlier panel; both buttons must exist by now.
	choose_pet(who.pet);
}

void Creator::choose_pet(PetKind kind) {
	who.pet = kind;
	const BoxStyle gold = Kit::box(Kit::GOLD, Kit::GOLD_DARK, 3, 8, 0, 10);
	// The index is compared with the enum's number, so the buttons must stand in the order of
	// PetKind.
	for (int i = 0; i < 2; ++i) pets[i]->look = i == int(kind) ? one_look(gold) : theme().button;
}

// ---- looks
void Creator::swatches(Widget& into, int label, std::span<const Palette> colours, std::string& value) {
	auto& all = row(into, label, 6);
	for (size_t i = 0; i < colours.size(); ++i) {
		const Colour colour(colours[i]);
		BoxStyle normal = Kit::box(colour, colour.darkened(0.3f), 2, 11), hovered = normal, chosen = normal;
		hovered.fill = colour.lightened(0.15f);
		hovered.edge = Kit::GOLD;
		hovered.edge_width = 3;
		chosen.edge = Kit::FOREST;
		chosen.edge_width = 3;
		chosen.beyond = 2;
		chosen.radius += 2;
		chosen.light = Colour(1, 1, 1, 0.9f);
		// The action writes through a reference into who.look, but keeps its own copy of the
		// colour's text.
		auto& swatch = all.add<Button>(
			"",
			[this, &value, wanted = std::string(colours[i])] {
				value = wanted;
				dress();
			},
			look_of(normal, hovered, chosen));
		swatch.grouped(1, value == colours[i]).at_least(36, 36);
		swatch.pad = 0;
		swatch.cursor = Window::Cursor::hand;
		swatch.tipped(word(label) + fmt::format(" {}", i + 1));
	}
}

template <class Choice> void Creator::cycle(Widget& into, int label, std::span<const Choice> order,
	std::string_view words, Choice& value, std::function<void()> then) {
	const auto text = [words](Choice choice) {
		const std::string_view name = to_text(choice);
		return fmt::format("@{{title_screen.{}.{}}}", words, name.empty() ? "k" : name);
	};
	// Takes the widest of all choices, so that the arrows stay in place while the text between
	// them changes.
	float widest = 110;
	for (const Choice each: order) widest = std::max(widest, TextBlock::width_of(L::x(text(each)), 17, {Weight::bold}));
	auto& line = row(into, label, 10);
	auto& before = line.add<Button>("◀").at_least(42, 36);
	auto& shown = line.add<Button>(text(value), nullptr, Kit::quiet()).at_least(std::ceil(widest) + 10, 36);
	shown.lettering = bold(17), shown.pad = 0;
	auto& after = line.add<Button>("▶").at_least(42, 36);
	// Runs long after cycle has returned: order and words are views, so what they look at must
	// last as long as the button. The arrays and literals given by add_looks do.
	const auto step = [this, order, &value, &shown, text, then](size_t way) {
		const size_t at = size_t(std::find(order.begin(), order.end(), value) - order.begin());
		value = order[(at + way) % order.size()];
		shown.text = text(value);
		// Goes before dress(), which reads the hat_off that this may set.
		if (then) then();
		dress();
	};
	// One step back is size - 1 steps forward, which keeps the unsigned sum from falling below
	// zero. With seven hats, 3 goes to (3 + 6) % 7 = 2, and 0 to 6.
	before.pressed_action = [step, all = order.size()] { step(all - 1); };
	after.pressed_action = shown.pressed_action = [step] { step(1); };
	before.named(fmt::format("Before{}", label));
	after.named(fmt::format("After{}", label));
	shown.named(fmt::format("Value{}", label));
}

void Creator::toggle(Widget& into, bool& value, int words, float width) {
	auto& button = into.add<Button>(word(words + value)).named(fmt::format("Toggle{}", words)).at_least(width, 38);
	// The bool counts as 0 or 1 and picks the first or the second word.
	button.pressed_action = [this, &button, &value, words] {
		value = !value;
		button.text = word(words + value);
		dress();
	};
}

void Creator::add_looks(Widget& into) {
	Look& look = who.look;
	swatches(into, Says::skin, SKINS, look.skin);
	// Takes the hat off for two seconds, so that the new hair can be seen; each further step
	// starts the two seconds again.
	cycle<HairStyle>(into, Says::hair_style, STYLES, "hair_names", look.hair_style, [this] { hat_off = 2; });
	swatches(into, Says::hair_colour, HAIRS, look.hair);
	swatches(into, Says::shirt, CLOTHES, look.shirt);
	swatches(into, Says::pants, PANTS, look.pants);
	auto& outfit = row(into, Says::outfit, 10);
	toggle(outfit, look.dress, Says::overalls, 110);
	toggle(outfit, look.glasses, Says::no_glasses, 120);
	// Zero ends such a pause at once, or the hat just chosen would not be seen.
	cycle<Hat>(into, Says::hat, HATS, "hat_names", look.hat, [this] { hat_off = 0; });
}

// ---- the stage
void Creator::dress() {
	if (person) person->remove();
	// A copy: the hat is left out on the stage only, and the Newcomer keeps it.
	Look shown = who.look;
	if (hat_off > 0) shown.hat = Hat::none;
	auto& rig = preview->view().scene.add<CharacterRig>(shown);
	// The same formula as in frame(), so a new rig takes over the angle of the old one. It swings
	// 0.6 radians to either side, once in about 12.6 seconds.
	rig.rotation.y = std::sin(who.turned * 0.5f) * 0.6f;
	person = rig;
	motion = rig.add<HumanMotion>(rig);
	motion->set_tool(Grip::empty);
}

void Creator::frame(double seconds) {
	if (!person || !motion) return;
	// Dresses once, in the frame where the time runs out: 0.01 less a frame of 0.016 is below
	// zero, and the first test then fails from there on. The lines below already move the new rig.
	if (hat_off > 0 && (hat_off -= float(seconds)) <= 0) dress();
	who.turned += float(seconds);
	person->rotation.y = std::sin(who.turned * 0.5f) * 0.6f;
	motion->advance(float(seconds));
}

void Creator::present(bool type) {
	visible = true;
	dress();
	if (Interface* in = root()) in->set_focus(type ? name_field : nullptr);
}

// ---- what comes of it
void Creator::ask_for_name() {
	// The name field may be on the hidden page, so that page is brought up before the field gets
	// the focus.
	select(basics);
	name_field->placeholder = "@{title_screen.start_new.1}";
	if (Interface* in = root()) in->set_focus(name_field);
}

Profile Creator::profile() const {
	// Trimmed before the tests for empty below, so a field of nothing but spaces counts as empty.
	// An empty farmer's name is left to the caller.
	const auto written = [](const TextField* field) { return std::string(Text::trim(field->text())); };
	Profile made{.name = written(name_field), .farm = written(farm_field), .fav = written(favourite_field)};
	made.look = who.look;
	made.pet = who.pet;
	made.pet_name = written(pet_field);
	if (made.farm.empty()) made.farm = L::t("title_screen.start_new.2");
	if (made.pet_name.empty())
		made.pet_name = L::t(made.pet == PetKind::cat ? "title_screen.start_new.3" : "title_screen.start_new.4");
	return made;
}
