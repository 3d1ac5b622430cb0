#include "engine/drawing/atlas.h"

#include "base/log.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

struct Atlas::Sheet {
	std::shared_ptr<Texture> texture;
	stbrp_context places;
	std::vector<stbrp_node> nodes = std::vector<stbrp_node>(SIDE);
};

Atlas::Atlas(Texture::Use how, int most_sheets) : use(how), most(most_sheets), gap(how.smaller_versions ? 8 : 1) {}
Atlas::~Atlas() = default;

Atlas& Atlas::shared() {
	static Atlas& atlas = *new Atlas;  // never freed: at the end of the program the graphics are gone before it
	return atlas;
}

static Picture multiplied(const Picture& from) {
	Picture to(from.size);
	const size_t count = size_t(from.size.x) * size_t(from.size.y);
	for (size_t i = 0; i < count; ++i) {
		uint8_t* pixel = &to.pixels[i * 4];
		if (from.channels == 1) {
			std::fill_n(pixel, 4, from.pixels[i]);
			continue;
		}
		const uint8_t* source = &from.pixels[i * 4];
		for (int c = 0; c < 3; ++c) pixel[c] = uint8_t((source[c] * source[3] + 127) / 255);
		pixel[3] = source[3];
	}
	return to;
}

Cut Atlas::place(const Picture& picture) {
	if (picture.empty()) return {};
	if (picture.size.x > LARGEST || picture.size.y > LARGEST) {
		Log::warn("A picture of {} x {} is too large for the shared sheets.", picture.size.x, picture.size.y);
		return {};
	}
	stbrp_rect place{};
	place.w = picture.size.x + gap;
	place.h = picture.size.y + gap;
	// The last two sheets only: older ones are full but for scraps.
	for (size_t i = sheets.size() > 2 ? sheets.size() - 2 : 0;; ++i) {
		if (i == sheets.size()) {
			Sheet& sheet = *sheets.emplace_back(std::make_unique<Sheet>());
			stbrp_init_target(&sheet.places, SIDE - gap, SIDE - gap, sheet.nodes.data(), SIDE - gap);
			stbrp_rect corner{};
			corner.w = corner.h = 4;
			stbrp_pack_rects(&sheet.places, &corner, 1);
			Picture empty({SIDE, SIDE});
			for (int y = 0; y < 3; ++y) std::fill_n(empty.at(0, y), 3 * 4, 255);
			sheet.texture = std::make_shared<Texture>(std::move(empty), use);
		}
		Sheet& sheet = *sheets[i];
		stbrp_pack_rects(&sheet.places, &place, 1);
		if (!place.was_packed) continue;
		const Cut cut{int(i), ivec2(place.x, place.y) + gap, picture.size};
		sheet.texture->update(cut.from, multiplied(picture));
		return cut;
	}
}

Sprite Atlas::sprite(const Cut& cut, vec2 at, Colour colour) const {
	return {cut.sheet, at, at + vec2(cut.size), vec2(cut.from) / float(SIDE), vec2(cut.from + cut.size) / float(SIDE),
		colour};
}

void Atlas::paint(Picture& onto, const std::vector<Sprite>& sprites) const {
	for (const Sprite& sprite: sprites) {
		const Picture& sheet = sheets[size_t(sprite.sheet)]->texture->picture();
		const ivec2 corner = glm::round(sprite.from),
					source = ivec2(glm::round(sprite.cut_from * float(SIDE))) - corner;
		const ivec2 from = glm::max(corner, ivec2(0)), to = glm::min(ivec2(glm::round(sprite.to)), onto.size);
		const Colour& colour = sprite.colour;
		const float channels[] = {colour.r, colour.g, colour.b};
		for (int y = from.y; y < to.y; ++y)
			for (int x = from.x; x < to.x; ++x) {
				const uint8_t* ink = sheet.at(source.x + x, source.y + y);
				uint8_t* pixel = onto.at(x, y);
				const float over = colour.a * float(ink[3]) / 255, below = float(pixel[3]) / 255 * (1 - over);
				if (over <= 0) continue;
				for (int c = 0; c < 3; ++c) {
					const float sum = float(ink[c]) * channels[c] * colour.a + float(pixel[c]) * below;
					pixel[c] = uint8_t(std::lround(std::min(sum / (over + below), 255.f)));
				}
				pixel[3] = uint8_t(std::lround((over + below) * 255));
			}
	}
}

TextureRef Atlas::texture(int sheet) const { return sheets[size_t(sheet)]->texture; }

void Atlas::new_frame() {
	if (int(sheets.size()) > most) clear();
}

void Atlas::clear() {
	sheets.clear();
	++clearings;
}
