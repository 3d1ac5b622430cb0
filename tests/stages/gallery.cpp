#include "data/l10n.h"
#include "stages/sample.h"
#include "stages/widgets.h"
#include "ui/kit/icons.h"

using namespace UI;

float sample_scale(ivec2 window) {
	const vec2 size(window);
	return std::min({std::max(1.f, size.y / 1100), size.y / 560, size.x / 1000});
}

namespace {
ButtonStyle showing(const ButtonStyle& look, BoxStyle Faces::*face, Colour Faces::*text) {
	Faces shown = *look;
	shown.normal = shown.*face;
	shown.text = shown.*text;
	return std::make_shared<const Faces>(shown);
}

void buttons(Widget& into) {
	auto& grid = into.add<Grid>(4, vec2(10, 9));
	const auto add = [&](auto&&... words) -> Button& { return grid.add<Button>(words...).growing(); };
	struct {
		ButtonStyle look;
		const char* text;
	} const kinds[] = {{theme().button, "@{items.parsnip.name}"}, {theme().accent, "@{items.cauliflower.name}"},
		{theme().quiet, "@{items.potato.name}"}};
	for (const auto& [look, text]: kinds) {
		add(text, nullptr, look);
		add(text, nullptr, showing(look, &Faces::hovered, &Faces::text_hovered));
		add(text, nullptr, showing(look, &Faces::pressed, &Faces::text_pressed));
		add(text, nullptr, look).disabled = true;
	}
	add("@{items.category_names.seeds}").with_icon(icon("leaf"));
	add("@{items.category_names.fish}").with_icon(icon("star")).named("focused").tipped("@{items.grape_starter.desc}");
	add("@{items.category_names.fruit}").grouped(1, true);
	add("@{items.category_names.flower}").grouped(1, false);
}

void card(Widget& into, const char* name, const char* text, const char* drawing, const char* price, bool possible) {
	auto& button = into.add<Button>();
	button.disabled = !possible;
	auto& row = button.add<Row>(12);
	row.add<Image>(Art(icon(drawing), "5d8a4a"), vec2(34));
	auto& words = row.add<Column>(1).growing();
	words.add<Label>(name, bold(16)).lines(1);
	words.add<Label>(text, plain(13, "8d765c")).lines(1);
	row.add<Label>(price, bold(17, "a8721c"));
}

void list(Widget& into) {
	auto& scroll = into.add<Scroll>().growing().at_least(0, 150);
	auto& column = scroll.add<Column>(8);
	card(column, "@{items.parsnip_seeds.name}", "@{items.parsnip_seeds.desc}", "leaf", "20", true);
	card(column, "@{items.potato_seeds.name}", "@{items.potato_seeds.desc}", "flower", "50", true);
	card(column, "@{items.melon_seeds.name}", "@{items.melon_seeds.desc}", "sun", "80", false);
	card(column, "@{items.wheat_seeds.name}", "@{items.wheat_seeds.desc}", "wind", "10", true);
	card(column, "@{items.grape_starter.name}", "@{items.grape_starter.desc}", "heart", "60", true);
}

void fields(Widget& into) {
	into.add<TextField>("@{items.category_names.seeds}");
	into.add<TextField>("", 12, "Mina 민아 美奈").named("typed");
	auto& row = into.add<Row>(10);
	row.add<DropDown>(std::vector<std::string>(std::begin(L::NATIVE), std::end(L::NATIVE)), 1, nullptr)
		.named("drop")
		.growing();
	auto& off = row.add<DropDown>(std::vector<std::string>{"@{items.category_names.fish}"}, 0, nullptr).growing();
	off.disabled = true;
	into.add<Slider>(0.f, 1.f, 0.05f, 0.6f, nullptr);
	into.add<ProgressBar>(0.35f);
	into.add<ProgressBar>(0.8f).colour = "d2553f";
}

// What the canvas can do beside boxes and letters.
void shapes(Widget& into) {
	into.add<Layer>().at_least(150, 120).calls().draw = [](Canvas& canvas) {
		const vec2 size = canvas.size;
		canvas.gradient({vec2(0), size}, {{{0, "8fc4e8"}, {0.6f, "f6e2b8"}, {1, "f2b56b"}}});
		canvas.gradient({vec2(0), size},
			{{{0, Colour(1, 0.95f, 0.7f, 0.9f)}, {1, Colour(1, 0.95f, 0.7f, 0)}}, {0.75f, 0.4f}, {0.75f, 0.95f}, true});
		canvas.disc({size.x * 0.75f, size.y * 0.4f}, 12, "fff6d0");
		std::vector<vec2> hill = {{0, size.y}, {0, size.y * 0.75f}};
		for (int i = 0; i <= 12; ++i)
			hill.emplace_back(size.x * float(i) / 12, size.y * (0.72f - 0.12f * std::sin(float(i) * 0.5f)));
		hill.emplace_back(size);
		canvas.polygon(hill, "7fae62");
		std::vector<vec2> star;
		for (int i = 0; i < 10; ++i) {
			const float angle = PI * float(i) / 5 - PI / 2, radius = i % 2 ? 8.f : 18.f;
			star.push_back(vec2(32, 34) + radius * vec2(std::cos(angle), std::sin(angle)));
		}
		canvas.polygon(star, "e8b04b");
		canvas.line(star, 1.5f, "a8721c", true);
		const vec2 way[] = {{14, 96}, {44, 78}, {62, 100}, {84, 82}, {120, 104}};
		canvas.line(way, 9, Colour(0.3f, 0.2f, 0.1f, 0.35f));
		canvas.text("×12", {size.x - 8, size.y - 8}, {18, "fffaf0", Weight::bold, "3a2a1a", 2}, 1);
		const auto kept = canvas.keep();
		canvas.move({64, 30});
		canvas.turn(-0.3f);
		canvas.box({{-16, -10}, {32, 20}}, theme().button->normal);
		canvas.text("Abc", {0, 4}, bold(13), 0.5f);
	};
}
}

void add_meadow(Widget& page) {
	page.add<Backdrop>("vec4 shade(vec2 at) {\n	float glow = smoothstep(1.1, 0.1, distance(at, vec2(0.7, 0.2)));\n"
					   "	return vec4(mix(vec3(0.36, 0.5, 0.32), vec3(0.86, 0.83, 0.6), glow), 1.0);\n}\n");
	Drift petals{.count = 26, .life = 14, .source = {{0, -40}, {1200, 500}}, .heading = {1, 0.35f}, .spread = 25};
	petals.speed = {18, 42};
	petals.scale = {0.25f, 0.6f};
	petals.colours = {
		{0, Colour(1, 0.86f, 0.9f, 0)}, {0.15f, Colour(1, 0.9f, 0.92f, 0.75f)}, {1, Colour(1, 0.95f, 0.85f, 0)}};
	page.add<Flurry>(petals, 14);
}

Gallery::Gallery() {
	Wording::set_source(L::x, L::revision);
	build();
}

void Gallery::build() {
	add_meadow(ui.page);
	auto& frame = ui.page.add<Panel>().at_least(960, 520).centred();
	frame.pad = {24, 18};
	auto& page = frame.add<Column>(12);
	auto& head = page.add<Row>(12);
	head.add<Image>(Art(icon("bag"), "5d8a4a"), vec2(30));
	head.add<Label>("@{shops.store.name}", bold(26)).growing();
	head.add<Label>("1,250 G", bold(20, "a8721c"));
	page.add<Separator>();
	auto& columns = page.add<Row>(24).growing();
	auto& left = columns.add<Column>(12).growing(1.4f);
	buttons(left);
	list(left);
	auto& right = columns.add<Column>(9).growing();
	fields(right);
	right.add<Label>("@{shops.store.greeting}", plain(15, "8d765c")).wrapping();
	right.add<Label>("@{items.melon_seeds.desc}").wrapping().lines(2);
	auto& pictures = right.add<Row>(10).growing();
	shapes(pictures);
	auto& view = pictures.add<ViewImage>(vec2(110, 120)).growing();
	Sample::light(view.view(), Sample::Hour::noon);
	Sample::person(view.view().scene, vec3(0), 0.4f);
	view.view().camera = {.position = {0, 1.5f, 6}, .target = {0, 0.9f, 0}, .fov = 24};
}

bool Gallery::event(Stage stage, const Event& event) { return ui.event(stage, event); }
void Gallery::frame(double seconds) {
	tasks.frame(seconds);
	tasks.go_on();
	ui.scale = sample_scale(Window::size());
	ui.frame(seconds);
}
void Gallery::draw() { ui.draw(); }
