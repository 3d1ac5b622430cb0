/*
 * Draws signs as flat squares that show pictures kept on the shared atlas. gather() works out how
 * sharp a sign must be, asks the concrete sign for a new picture when the kept one no longer fits,
 * and hands over one square with its material and packed numbers. TextSign makes its picture from
 * words, plainly or as weathered paint; Emblem takes it from a drawing. The sign's version and the
 * atlas's generation tell when what is kept is out of date.
 */
#include "engine/text/sign.h"

#include "engine/drawing/gathering.h"

constexpr float STEP = 1.2f;    // from one sharpness to the next: a slow zoom must not make a picture every frame
constexpr float LARGEST = 480;  // pixels

// A square of size 1. Its corners are told by red and green.
static const ModelRef& square() {
	static const ModelRef made = [] {
		MeshData mesh;
		for (const vec2 corner: {vec2(0, 0), vec2(1, 0), vec2(1, 1), vec2(0, 1)}) {
			Vertex vertex;
			vertex.position = {corner.x - 0.5f, 0.5f - corner.y, 0};
			vertex.normal = pack_normal({0, 0, 1});
			vertex.r = uint8_t(corner.x * 255);
			vertex.g = uint8_t(corner.y * 255);
			mesh.vertices.push_back(vertex);
		}
		mesh.indices = {0, 1, 2, 0, 2, 3};
		return std::make_shared<Model>(std::move(mesh));
	}();
	return made;
}

// One for all signs of a kind on the same sheet.
static const MaterialRef& material(int sheet, const Sign& sign) {
	static auto& made = *new std::map<std::array<int, 4>, MaterialRef>;  // never freed: the graphics end first
	static unsigned generation = 0;
	// Materials hold textures of the atlas's sheets, so those of an earlier generation must go
	// before one is looked up.
	if (generation != Atlas::shared().generation()) made.clear();
	generation = Atlas::shared().generation();
	MaterialRef& found = made[{sheet, sign.over_all, sign.lit, sign.order}];
	if (found) return found;
	const auto fresh = std::make_shared<Material>("sign", Blend::over, sign.order);
	fresh->depth_test = !sign.over_all;
	fresh->set("sheet", Atlas::shared().texture(sheet));
	fresh->set("lit", sign.lit ? 1.f : 0.f);
	return found = fresh;
}

void Sign::gather(Gathering& gathering, const mat4& at) const {
	const float unit_here = fitting_unit(), scale = largest_scale(at) * unit_here;
	if (scale <= 0 || tint.a <= 0) return;
	// Rounded up to a power of 1.2, so the picture is rather too sharp than too coarse: a ratio of
	// 2 gives 1.2^4 = 2.07, as does everything from just above 1.73. The check above keeps 0 out
	// of the logarithm.
	const float wanted = std::pow(STEP, std::ceil(std::log(scale / gathering.pixel) / std::log(STEP)));
	const Atlas& atlas = Atlas::shared();
	if (made_for != wanted || made_version != version() || made_in != atlas.generation()) {
		Picture fresh = picture(wanted);
		const float largest = float(std::max(fresh.size.x, fresh.size.y));
		// A picture that is too large is made again: 960 pixels halve the density. made_for still
		// keeps the wanted one, else the sign would be made anew on each call.
		made_density = largest > LARGEST ? wanted * LARGEST / largest : wanted;
		if (made_density != wanted) fresh = picture(made_density);
		cut = Atlas::shared().place(fresh);
		made_for = wanted;
		made_version = version();
		made_in = atlas.generation();
	}
	if (cut.size.x == 0) return;

	mat4 square_at = at;
	// Pixels over density are the picture's own units: 240 pixels at density 2 with a unit of 0.01
	// make 1.2.
	const vec2 size = vec2(cut.size) / made_density * unit_here;
	for (int i = 0; i < 2; ++i) {
		const vec3 axis = faces_camera ? gathering.facing[i] * largest_scale(at) : vec3(at[i]);
		square_at[i] = vec4(axis * size[i], 0);
	}
	if (faces_camera) square_at[2] = vec4(gathering.facing[2], 0);

	// The shader unpacks these: whole numbers below 2^24 are exact.
	const auto packed = [](float low, float high, float step) { return std::round(low) + std::round(high) * step; };
	// With each channel at most 255, all three fit below 2^24: 255, 128 and 64 become 4227327.
	const vec3 colour = glm::clamp(vec3(tint.r, tint.g, tint.b), 0.f, 1.f) * 255.f;
	static Shape& shape = *new Shape({}, square(), {}, false);  // only to hand the numbers over
	shape.material = material(cut.sheet, *this);
	shape.own = {packed(float(cut.from.x), float(cut.from.y), Atlas::SIDE),
		packed(float(cut.size.x), float(cut.size.y), Atlas::SIDE),
		packed(packed(colour.r, colour.g, 256), colour.b, 65536), tint.a};
	gathering.one(shape, square_at);
}

// 0 to 1, in soft spots about as large as 1.
static float spots(vec2 at) {
	const vec2 cell = glm::floor(at), on = glm::smoothstep(vec2(0), vec2(1), at - cell);
	const auto chance = [&](float x, float y) {
		return glm::fract(43758.547f * std::sin(glm::dot(cell + vec2(x, y), vec2(12.9898f, 78.233f))));
	};
	return glm::mix(glm::mix(chance(0, 0), chance(1, 0), on.x), glm::mix(chance(0, 1), chance(1, 1), on.x), on.y);
}

// Letters that are lighter above than below, with light on the edges that look up, a rim around them and a shade that
// falls to the lower right. Here and there the weather has taken a little of them.
static Picture painted(const TextBlock& text, float density, const Ink& ink, float size) {
	// White letters on a black outline tell the two apart: alpha covers both, red is the letter's
	// share.
	const Picture mask = text.picture(density, {"ffffff", "000000", ink.outline_reach});
	// With less than one pixel the shifted look-up could round to the same pixel and find no edge.
	const float edge = std::max(1.f, 0.028f * size * density), fall = 0.055f * size * density;
	const float carved = std::min(1.f, 0.03f * size * density);  // small letters would be all edge
	// Room on all sides, though the shade falls to one: the square is centred, so the letters stay
	// in the middle.
	const int room = int(std::ceil(fall)) + 1;
	const auto rim = [&](vec2 at) {
		const ivec2 on = ivec2(glm::round(at));
		const bool inside = on.x >= 0 && on.y >= 0 && on.x < mask.size.x && on.y < mask.size.y;
		return inside ? float(mask.at(on.x, on.y)[3]) / 255 : 0;
	};
	const auto letter = [&](vec2 at) {
		const ivec2 on = ivec2(glm::round(at));
		return rim(at) > 0 ? rim(at) * float(mask.at(on.x, on.y)[0]) / 255 : 0;
	};
	Picture made(mask.size + 2 * room);
	for (int y = 0; y < made.size.y; ++y)
		for (int x = 0; x < made.size.x; ++x) {
			const vec2 at = vec2(x, y) - float(room);
			const float filled = letter(at), around = rim(at);
			float shade = 0;
			for (const float way: {0.35f, 0.7f, 1.f}) shade = std::max(shade, rim(at - way * fall));
			const float lit = filled - letter(at - edge), dim = filled - letter(at + edge);
			const float height = at.y / float(mask.size.y);
			Colour face = ink.colour.lightened(0.22f * (1 - height)).darkened(0.24f * height);
			face = face.lightened(0.5f * carved * std::max(lit, 0.f)).darkened(0.3f * carved * std::max(dim, 0.f));
			// Places are measured in parts of the letter size, so the wear stays where it is at
			// another density.
			const float worn = glm::smoothstep(0.72f, 0.86f,
				0.6f * spots(at / density / (0.2f * size)) + 0.4f * spots(at / density / (0.06f * size) + 9.f));
			const float covered = around * (1 - 0.6f * worn), dark = 0.55f * shade * (1 - covered);
			const Colour paint = ink.outline.mixed(face, around > 0 ? filled / around : 0);
			// The shade is black, so the colour is scaled by the paint's share: covered 0.5 over
			// full shade gives dark 0.275, alpha 0.775 and part 0.65.
			const float sum = covered + dark, part = sum > 0 ? covered / sum : 0;
			uint8_t* const pixel = made.at(x, y);
			const float channels[] = {paint.r * part, paint.g * part, paint.b * part, sum};
			for (int c = 0; c < 4; ++c) pixel[c] = uint8_t(std::lround(255 * std::clamp(channels[c], 0.f, 1.f)));
		}
	return made;
}

TextSign::TextSign(std::string named, Wording text, TextStyle how, Ink drawn_with)
	: Sign(std::move(named)),
	  words(std::move(text)),
	  style(how),
	  ink(drawn_with) {}

void TextSign::set_text(Wording text) {
	if (!(text == words)) {
		// Only a different text counts, so this must be compared before the move below. A fitting
		// of 0 makes fitting_unit() measure again.
		changed();
		fitting = 0;
	}
	words = std::move(text);
}

Picture TextSign::picture(float density) const {
	const TextBlock text(words.shown(), style);
	return by_hand ? painted(text, density, ink, style.size) : text.picture(density, ink);
}

float TextSign::fitting_unit() const {
	if (board.x <= 0) return unit;
	if (fitting == 0 || fitting_version != version()) {
		const vec2 size = TextBlock(words.shown(), style).size(), room = board / glm::max(size, 1.f);
		// The tighter side decides: a text of 100 by 20 on a board of 3 by 1 has room 0.03 and
		// 0.05, so 0.0282 with the margin. The max above keeps an empty text from dividing by 0.
		fitting = std::min(0.94f * room.x, (by_hand ? 1.12f : 1) * room.y);
		fitting_version = version();
	}
	return fitting;
}

// Only the address is kept, so the drawing must outlive the emblem.
Emblem::Emblem(std::string named, const Drawing& drawn, Colour asked)
	: Sign(std::move(named)),
	  drawing(&drawn),
	  colour(asked) {}

Picture Emblem::picture(float density) const {
	return drawing->picture(int(std::lround(drawing->side * density)), colour);
}
