/*
 * Shows texts and emblems in the scene as flat squares, each with a picture from the shared atlas.
 * gather() chooses a sharpness to suit the size on screen, has the picture made again only when
 * something it depends on has changed, and hands over the square with its numbers packed. The
 * kinds of sign differ in how they make the picture and, for texts, in how they fit a board.
 * Materials and the square are shared by all signs.
 */
#include "engine/sign.h"

#include "engine/gathering.h"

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
			vertex.r = uint8_t(corner.x * 255), vertex.g = uint8_t(corner.y * 255);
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
	// The materials hold sheets of the old generation, whose numbers may now mean others.
	if (generation != Atlas::shared().generation()) made.clear();
	generation = Atlas::shared().generation();
	// Only what the material itself holds is in the key. Tint and cut travel with each square, so
	// they need no material of their own.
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
	// Rounds up, so that the picture is at least as sharp as needed unless LARGEST limits it: a
	// ratio of 5 becomes 1.2^9, about 5.16.
	const float wanted = std::pow(STEP, std::ceil(std::log(scale / gathering.pixel) / std::log(STEP)));
	const Atlas& atlas = Atlas::shared();
	if (made_for != wanted || made_version != version() || made_in != atlas.generation()) {
		Picture fresh = picture(wanted);
		const float largest = float(std::max(fresh.size.x, fresh.size.y));
		// If a density of 8 gives 960 pixels, 4 is used instead.
		made_density = largest > LARGEST ? wanted * LARGEST / largest : wanted;
		if (made_density != wanted) fresh = picture(made_density);
		cut = Atlas::shared().place(fresh);
		// Remembers the density wanted, not the reduced one, or a large sign would be made again
		// every frame.
		made_for = wanted, made_version = version(), made_in = atlas.generation();
	}
	if (cut.size.x == 0) return;

	mat4 square_at = at;
	// Dividing by the density used keeps the sign's size the same at every sharpness.
	const vec2 size = vec2(cut.size) / made_density * unit_here;
	for (int i = 0; i < 2; ++i) {
		// Facing the camera replaces the object's rotation but keeps its place and largest scale.
		const vec3 axis = faces_camera ? gathering.facing[i] * largest_scale(at) : vec3(at[i]);
		square_at[i] = vec4(axis * size[i], 0);
	}
	if (faces_camera) square_at[2] = vec4(gathering.facing[2], 0);

	// The shader unpacks these: whole numbers below 2^24 are exact.
	const auto packed = [](float low, float high, float step) { return std::round(low) + std::round(high) * step; };
	const vec3 colour = glm::clamp(vec3(tint.r, tint.g, tint.b), 0.f, 1.f) * 255.f;
	static Shape& shape = *new Shape({}, square(), {}, false);  // only to hand the numbers over
	shape.material = material(cut.sheet, *this);
	// Three colours of 8 bits just fit: white is 16777215, which is 2^24 - 1.
	shape.own = {packed(float(cut.from.x), float(cut.from.y), Atlas::SIDE),
		packed(float(cut.size.x), float(cut.size.y), Atlas::SIDE),
		packed(packed(colour.r, colour.g, 256), colour.b, 65536), tint.a};
	gathering.one(shape, square_at);
}

TextSign::TextSign(std::string named, Wording text, TextStyle how, Ink drawn_with)
	: Sign(std::move(named)),
	  words(std::move(text)),
	  style(how),
	  ink(drawn_with) {}

void TextSign::set_text(Wording text) {
	// Compared before the move below. Setting the same text again costs no new picture; a fitting
	// of 0 means not yet measured.
	if (!(text == words)) changed(), fitting = 0;
	words = std::move(text);
}

Picture TextSign::picture(float density) const { return TextBlock(words.shown(), style).picture(density, ink); }

float TextSign::fitting_unit() const {
	if (board.x <= 0) return unit;
	if (fitting == 0 || fitting_version != version()) {
		// At least 1, so that an empty text doesn't divide by zero. On a board of 2 x 1, a text of
		// 40 x 10 gets min(0.94 * 0.05, 0.1) = 0.047, which leaves 6% of the width free.
		const vec2 size = TextBlock(words.shown(), style).size(), room = board / glm::max(size, 1.f);
		fitting = std::min(0.94f * room.x, room.y), fitting_version = version();
	}
	return fitting;
}

// Keeps only the drawing's address, so the drawing must outlive the emblem.
Emblem::Emblem(std::string named, const Drawing& drawn, Colour asked)
	: Sign(std::move(named)),
	  drawing(&drawn),
	  colour(asked) {}

Picture Emblem::picture(float density) const {
	return drawing->picture(int(std::lround(drawing->side * density)), colour);
}
