#include "engine/text/font.h"

#include "base/log.h"
#include "engine/drawing/graphics.h"
#include "engine/text/contours.h"

#include FT_ADVANCES_H
#include FT_OUTLINE_H

namespace {
enum File : uint8_t { korean_thin, korean_regular, chinese, japanese, logo, signs, signs_japanese, FILES };
constexpr const char* FILE_NAMES[] = {
	"korean-thin", "korean-regular", "chinese", "japanese", "logo", "signs", "signs-japanese"};
static_assert(std::size(FILE_NAMES) == FILES);

// A file and by how much its letters are grown, in parts of the size. The files are thin, so that strokes end round
// and both weights come from few files.
struct Cutting {
	File file;
	float growth;
};
constexpr Cutting KOREAN[] = {{korean_thin, 0.027f}, {korean_regular, 0.022f}};
constexpr Cutting CHINESE[] = {{chinese, 0.013f}, {chinese, 0.030f}};
constexpr Cutting JAPANESE[] = {{japanese, 0.013f}, {japanese, 0.030f}};
constexpr Cutting LOGO = {logo, 0.010f}, SIGNS = {signs, 0.004f}, SIGNS_JAPANESE = {signs_japanese, 0.004f};

constexpr char32_t FIRST_WIDE = 0x2E80;  // from here on letters stand in boxes of equal width
constexpr float LARGE = 40;              // pixels; from here on letters are sharp without help
constexpr float SPREAD = 0.9f;           // grown letters of other scripts stand so much of the growth further apart

// Letters of the Latin alphabet that the files lack are shown without their accent, in the order of U+0100 to U+017F.
constexpr std::string_view PLAIN =
	"AaAaAaCcCcCcCcDdDdEeEeEeEeEeGgGgGgGgHhHhIiIiIiIiIiIiJjKkkLlLlLlLlLlNnNnNnnNnOoOoOoOoRrRrRr"
	"SsSsSsSsTtTtTtUuUuUuUuUuUuWwYyYZzZzZzs";
static_assert(PLAIN.size() == 128);

struct Face {
	FT_Face face = nullptr;
	bool tried = false;
	float stroke = 0, small = 0, large = 0;  // heights of "-", "x" and "H", in parts of the size
};

struct Letter {  // of one file
	Cutting from{};
	unsigned index = 0;  // 0: nobody has it
	float advance = 0;
};

std::string folder;
Script present = Script::korean;
Face faces[FILES];
std::unordered_map<uint32_t, Letter> letters;
std::unordered_map<uint64_t, Glyph> glyphs;
unsigned atlas_generation = 0;

// Of the alphabet and its signs. The Chinese and Japanese files have only letters as wide as the size.
bool narrow(char32_t letter, File file) {
	return letter < FIRST_WIDE && file != chinese && file != japanese && file != signs_japanese;
}

FT_Face open(File file) {
	Face& face = faces[file];
	if (face.tried) return face.face;
	face.tried = true;
	const std::string path =
		(folder.empty() ? Graphics::folder() + "/assets/fonts" : folder) + "/" + FILE_NAMES[file] + ".woff";
	if (FT_New_Face(Contours::library(), path.c_str(), 0, &face.face)) {
		Log::error("The font {} can't be read; its letters are missing.", path);
		return face.face = nullptr;
	}
	const auto measure = [&](char32_t letter) {
		FT_BBox box{};
		if (!FT_Load_Char(face.face, letter, FT_LOAD_NO_SCALE)) FT_Outline_Get_CBox(&face.face->glyph->outline, &box);
		return vec2(float(box.yMin), float(box.yMax)) / float(face.face->units_per_EM);
	};
	face.stroke = measure('-').y - measure('-').x;
	face.small = measure('x').y;
	face.large = measure('H').y;
	return face.face;
}

bool take_from(const Cutting& cutting, char32_t letter, Letter& into) {
	const FT_Face face = open(cutting.file);
	const unsigned index = face ? FT_Get_Char_Index(face, letter) : 0;
	FT_Fixed advance = 0;
	if (index == 0 || FT_Get_Advance(face, index, FT_LOAD_NO_SCALE, &advance)) return false;
	into = {cutting, index, float(advance) / float(face->units_per_EM)};
	if (narrow(letter, cutting.file)) into.advance += SPREAD * cutting.growth;
	return true;
}
}

static const Letter& find(char32_t letter, Font font) {
	const Script script = font.script == Script::present ? present : font.script;
	const uint32_t key = uint32_t(letter) << 4 | uint32_t(script) << 2 | uint32_t(font.weight);
	const auto [place, added] = letters.try_emplace(key);
	Letter& found = place->second;
	if (!added) return found;
	const size_t bold = font.weight != Weight::regular;
	if (font.weight == Weight::logo && take_from(LOGO, letter, found)) return found;
	if (font.weight == Weight::painted) {
		if (script == Script::japanese && take_from(SIGNS_JAPANESE, letter, found)) return found;
		if (take_from(SIGNS, letter, found)) return found;
	}
	Cutting order[] = {KOREAN[bold], CHINESE[bold], JAPANESE[bold]};
	if (script == Script::chinese) std::swap(order[0], order[1]);
	if (script == Script::japanese) std::rotate(order, order + 2, order + 3);
	for (const Cutting& each: order)
		if (take_from(each, letter, found)) return found;
	return found;
}

// What is shown in place of a letter that no file has: its plain form, else an empty box. Marks that only change the
// letter before them, and signs without a shape, show nothing.
static char32_t stand_in(char32_t letter) {
	if (letter >= 0x100 && letter < 0x180) return char32_t(PLAIN[letter - 0x100]);
	const bool unseen = letter < 0x20 || (letter >= 0x7F && letter < 0xA0) || (letter >= 0x300 && letter < 0x370) ||
						(letter >= 0x200B && letter < 0x2010) || (letter >= 0x2028 && letter < 0x2030) ||
						(letter >= 0x2060 && letter < 0x2070) || (letter >= 0xFE00 && letter < 0xFE10) ||
						letter == 0xFEFF;
	return unseen ? 0 : U'□';
}

static const Letter& shown(char32_t letter, Font font) {
	const Letter& found = find(letter, font);
	if (found.index) return found;
	const char32_t other = stand_in(letter);
	static const Letter nothing;
	return other ? find(other, font) : nothing;
}

void Fonts::set_folder(std::string path) {
	for (Face& face: faces) {
		if (face.face) FT_Done_Face(face.face);
		face = {};
	}
	letters.clear();
	glyphs.clear();
	folder = std::move(path);
}

void Fonts::set_script(Script script) { present = script; }
Script Fonts::script() { return present; }
float Fonts::advance(char32_t letter, Font font) { return shown(letter, font).advance; }

// The strokes on which the Latin alphabet stands: along the base line, the small letters' upper edge, the large ones'.
static std::array<Contours::Stroke, 3> alphabet_lines(const Face& face, float size) {
	const float stroke = face.stroke * size, small = face.small * size, large = face.large * size;
	return {{{0, stroke}, {small - stroke, small}, {large - stroke, large}}};
}

Glyph Fonts::glyph(char32_t letter, Font font, float size, float outline, float right) {
	const Letter& found = shown(letter, font);
	if (!found.index) return {};
	if (atlas_generation != Atlas::shared().generation()) glyphs.clear();
	atlas_generation = Atlas::shared().generation();

	// Quarters of a pixel are as fine as an eye can see.
	const auto quarters = [](float value) { return uint64_t(std::lround(value * 4)); };
	const uint64_t key = uint64_t(found.index) | uint64_t(found.from.file) << 16 | uint64_t(font.weight) << 20 |
						 (quarters(right) & 3) << 24 | (quarters(outline) & 0xFFFF) << 28 | quarters(size) << 44;
	const auto [place, added] = glyphs.try_emplace(key);
	if (!added) return place->second;

	const FT_Face face = open(found.from.file);
	if (FT_Load_Glyph(face, found.index, FT_LOAD_NO_SCALE)) return {};
	const float scale = size / float(face->units_per_EM), growth = found.from.growth * size;
	const bool in_line = narrow(letter, found.from.file);
	const float aside = in_line ? SPREAD / 2 * growth : 0;
	const mat3 to_pixels{scale, 0, 0, 0, scale, 0, std::round(right * 4) / 4 + aside, 0, 1};
	Contours shape(face->glyph->outline, to_pixels);
	if (size < LARGE && in_line) shape.fit_rows(growth, alphabet_lines(faces[found.from.file], size));
	if (size < LARGE && !in_line) shape.fit_rows(growth, {});
	shape = shape.grown(growth + outline);
	Glyph& made = place->second;
	made.cut = Atlas::shared().place(shape.coverage(made.offset));
	return made;
}

Fonts::Counts Fonts::counts() {
	Counts sum{int(glyphs.size()), 0};
	for (const Face& face: faces) sum.file_bytes += face.face ? face.face->stream->size : 0;
	return sum;
}
