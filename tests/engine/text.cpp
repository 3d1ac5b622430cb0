#include "base/text.h"
#include "base/log.h"
#include "engine/text/text_block.h"
#include "engine/text/wording.h"

#include <doctest/doctest.h>
#include <fmt/ranges.h>

// The lines of a laid out text, told from where the caret stands.
static std::vector<std::string> lines_of(std::string_view text, const TextStyle& style) {
	const TextBlock block(text, style);
	std::vector<std::string> lines(size_t(block.line_count()));
	for (size_t i = 0; i < text.size(); ++i)
		lines[size_t(std::lround(block.caret(i).y / (style.size * style.line_height)))] += text[i];
	return lines;
}

TEST_CASE("lines break where readers of each language expect it") {
	const struct {
		std::string text;
		Script script;
		float width;  // in letters
		const char* lines;
	} cases[] = {
		{"每天浇水，防风草", Script::chinese, 4, "每天浇|水，防风|草"},
		{"他说：“好吧”", Script::chinese, 4, "他说：|“好吧”"},
		{"他说：“好”", Script::chinese, 5.5f, "他说：“好”"},  // the two marks share their empty halves
		{"カブを「たべる」", Script::japanese, 4, "カブを|「たべ|る」"},
		{"コーヒーちょっと", Script::japanese, 5, "コーヒー|ちょっと"},  // a small letter takes the one before it along
		{"作物が水を待っています。毎日、水をやりましょう。", Script::japanese, 23.75f,
			"作物が水を待っています。毎日、水を|やりましょう。"},  // rather an early end than a broken word
		{"ドアを右クリックして、外へ出ましょう。", Script::japanese, 12, "ドアを右クリックして、|外へ出ましょう。"},
		{"순무를 심어요", Script::korean, 4, "순무를 |심어요"},
		{"water the seeds", Script::korean, 3.6f, "water |the |seeds"},
		{"a run-down farm", Script::korean, 3, "a run-|down |farm"},
		{"for 1,000 G.", Script::korean, 5, "for |1,000 G."},
		{"상금은 300 G예요", Script::korean, 6, "상금은 |300 G예요"},
		{"Year 2 At last", Script::korean, 3.6f, "Year 2 |At last"},
		{"순무순무순무", Script::korean, 4, "순무순무|순무"},
		{"Watered today, and it grows while you sleep.", Script::korean, 20,
			"Watered today, and it grows |while you sleep."},
		{"每天浇水的防风草长得快", Script::chinese, 10, "每天浇水的防风草|长得快"},
		{"one\n\ntwo\n", Script::korean, 0, "one\n|\n|two\n|"},
		{"", Script::korean, 4, ""},
	};
	for (const auto& one: cases) {
		CAPTURE(one.text);
		const TextStyle style{.size = 10, .font = {Weight::regular, one.script}, .width = one.width * 10};
		CHECK(fmt::format("{}", fmt::join(lines_of(one.text, style), "|")) == one.lines);
	}
}

TEST_CASE("a text fits into the width that was measured for it, and no shorter one") {
	for (const char* text: {"순무 +12", "Sweet parsnips", "甜防风草", "甘いカブ", "¡Qué señal!"})
		for (const Weight weight: {Weight::regular, Weight::bold})
			for (const float size: {13.f, 17.f, 44.f}) {
				const float width = TextBlock::width_of(text, size, {weight});
				TextStyle style{.size = size, .font = {weight}, .width = width, .most_lines = 1};
				CHECK_FALSE(TextBlock(text, style).shortened());
				style.width = width - 1;
				const TextBlock block(text, style);
				CHECK(block.shortened());
				CHECK(block.size().x <= style.width + 0.01f);
				CHECK(block.size().y == doctest::Approx(size * 1.2f));
			}
}

TEST_CASE("the caret goes on letter by letter, and down where a line ends") {
	const std::string text = "Añil 海\nPlant the seeds 순무";
	const TextBlock block(text, {.width = 90, .across = 0.5f});
	CHECK(block.line_count() > 2);
	vec2 before(-1, 0);
	for (size_t i = 0; i <= text.size(); i = i < text.size() ? Text::next(text, i) : i + 1) {
		CAPTURE(i);
		const vec2 caret = block.caret(i);
		CHECK((caret.y > before.y || (caret.y == before.y && caret.x > before.x)));
		before = caret;
	}
}

TEST_CASE("glyphs stand on whole pixels, and only as many letters as are to be seen") {
	const TextBlock block("Plant 순무", {});
	std::vector<Sprite> sprites;
	block.draw(sprites, {10.3f, 20.7f}, 1.25f, {});
	CHECK(sprites.size() == 7);
	for (const Sprite& sprite: sprites) {
		CHECK(sprite.from == glm::round(sprite.from));
		CHECK((sprite.cut_to - sprite.cut_from) * float(Atlas::SIDE) == sprite.to - sprite.from);
	}
	sprites.clear();
	block.draw(sprites, {0, 0}, 1, {.outline_reach = 2}, 3);
	CHECK(sprites.size() == 6);
}

TEST_CASE("each language has its own shape of a letter, and lends the others what they lack") {
	const auto drawn = [](char32_t letter, Script script) {
		const Cut cut = Fonts::glyph(letter, {Weight::regular, script}, 40).cut;
		return Atlas::shared().texture(cut.sheet)->picture().cut(cut.from, cut.size).pixels;
	};
	CHECK(drawn(U'海', Script::chinese) != drawn(U'海', Script::japanese));
	CHECK(drawn(U'海', Script::korean) == drawn(U'海', Script::chinese));
	for (const Script script: {Script::korean, Script::chinese, Script::japanese})
		for (const char32_t letter: U"한a文か★→") {
			if (!letter) continue;
			CHECK_FALSE(drawn(letter, script).empty());
		}
	CHECK(Fonts::advance(U'Ş', {}) == Fonts::advance(U'S', {}));  // without its accent, not as an empty box
	CHECK(Fonts::advance(U'\u200B', {}) == 0);
	CHECK(Fonts::advance(U'𓀀', {}) == Fonts::advance(U'□', {}));
}

TEST_CASE("without its fonts the game goes on, and the log names them") {
	Log::take_lines();
	Fonts::set_folder("nowhere");
	std::vector<Sprite> sprites;
	TextBlock("순무 海", {.width = 20, .most_lines = 1}).draw(sprites, {}, 1, {});
	CHECK(sprites.empty());
	CHECK(Log::take_lines().front().find("nowhere/korean-thin.woff") != std::string::npos);
	Fonts::set_folder({});
	CHECK(Fonts::advance(U'무', {}) > 0);
}

TEST_CASE("cuts never overlap, and sheets are emptied only between frames") {
	Atlas atlas({}, 1);
	std::vector<bool> taken(Atlas::SIDE * Atlas::SIDE);
	bool doubled = false;
	Picture white({97, 61}, 1);
	std::fill(white.pixels.begin(), white.pixels.end(), 255);
	for (int i = 0; i < 1000; ++i) {
		const Cut cut = atlas.place(white);
		if (cut.sheet > 0) break;
		CHECK(cut.from.x + cut.size.x < Atlas::SIDE);
		CHECK(cut.from.y + cut.size.y < Atlas::SIDE);
		for (int y = 0; y < cut.size.y; ++y)
			for (int x = 0; x < cut.size.x; ++x) {
				std::vector<bool>::reference pixel = taken[size_t((cut.from.y + y) * Atlas::SIDE + cut.from.x + x)];
				doubled |= pixel;
				pixel = true;
			}
	}
	CHECK_FALSE(doubled);
	CHECK(std::count(taken.begin(), taken.end(), true) > 900000);  // hardly anything is wasted
	const unsigned generation = atlas.generation();
	atlas.new_frame();
	CHECK(atlas.generation() != generation);
	CHECK(atlas.count() == 0);
	CHECK(atlas.place(Picture({600, 10}, 1)).size == ivec2(0));
}

TEST_CASE("words are looked up again when the language changes") {
	int language = 0;
	Wording::set_source(
		[&](const std::string& text) { return (language ? "en:" : "ko:") + text; }, [&] { return language; });
	const Wording key("@{crops.kale.name}"), plain("Kale");
	CHECK(key.shown() == "ko:@{crops.kale.name}");
	CHECK(plain.shown() == "Kale");
	language = 1;
	CHECK(key.shown() == "en:@{crops.kale.name}");
	Wording::set_source({}, {});
	CHECK(key.shown() == "@{crops.kale.name}");
}

TEST_CASE("sums of money are read in threes") {
	const std::pair<int64_t, const char*> cases[] = {{0, "0"}, {999, "999"}, {1000, "1,000"}, {1234567, "1,234,567"},
		{-1, "-1"}, {-100, "-100"}, {-1500, "-1,500"}, {INT64_MIN, "-9,223,372,036,854,775,808"}};
	for (const auto& [value, text]: cases) CHECK(Text::money_text(value) == text);
}

TEST_CASE("a search finds a word however it is written") {
	const std::pair<const char*, const char*> cases[] = {
		{"Jam ÑANDÚ", "jam ñandú"}, {"2 × ÉL", "2 × él"}, {"순무 カブ", "순무 カブ"}};
	for (const auto& [written, plain]: cases) CHECK(Text::lower(written) == plain);
}
