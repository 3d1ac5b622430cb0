/*
 * Packs small pictures into square textures. place() tries the newest pages, opens another when
 * they are full and uploads the picture with its opacity multiplied in. It may exceed the limit on
 * pages, which new_frame() enforces.
 */
#include "engine/pages.h"

#include "base/log.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

// The packer keeps pointers into itself and into "nodes", so a page must not move in memory. That
// is why the list holds pointers.
struct Pages::Page {
	std::shared_ptr<Texture> texture;
	stbrp_context places;
	std::vector<stbrp_node> nodes = std::vector<stbrp_node>(SIDE);
};

// Smaller versions blend neighbours: 8 pixels are still one after three halvings.
Pages::Pages(Texture::Use how, int most_pages) : use(how), most(most_pages), gap(how.smaller_versions ? 8 : 1) {}
Pages::~Pages() = default;

Pages& Pages::shared() {
	static Pages pages;
	return pages;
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
		// Adding 127 rounds to the nearest: 201 at opacity 128 gives 101, not 100.
		for (int c = 0; c < 3; ++c) pixel[c] = uint8_t((source[c] * source[3] + 127) / 255);
		pixel[3] = source[3];
	}
	return to;
}

Cut Pages::place(const Picture& picture) {
	if (picture.empty()) return {};
	if (picture.size.x > LARGEST || picture.size.y > LARGEST) {
		Log::warn("A picture of {} x {} is too large for the shared pages.", picture.size.x, picture.size.y);
		return {};
	}
	stbrp_rect place{};
	place.w = picture.size.x + gap, place.h = picture.size.y + gap;
	// The last two pages only: older ones are full but for scraps.
	for (size_t i = pages.size() > 2 ? pages.size() - 2 : 0;; ++i) {
		if (i == pages.size()) {
			Page& page = *pages.emplace_back(std::make_unique<Page>());
			stbrp_init_target(&page.places, SIDE - gap, SIDE - gap, page.nodes.data(), SIDE - gap);
			stbrp_rect corner{};
			// Keeps cuts off the white corner. 3 x 3 pixels are painted, so that the middle one,
			// where WHITE points, has only white neighbours.
			corner.w = corner.h = 4;
			stbrp_pack_rects(&page.places, &corner, 1);
			Picture empty({SIDE, SIDE});
			for (int y = 0; y < 3; ++y) std::fill_n(empty.at(0, y), 3 * 4, 255);
			page.texture = std::make_shared<Texture>(std::move(empty), use);
		}
		Page& page = *pages[i];
		stbrp_pack_rects(&page.places, &place, 1);
		if (!place.was_packed) continue;
		// The packed place includes a gap on the left and top, which the cut skips. The reduced
		// width and height given to the packer keep one on the far sides.
		const Cut cut{int(i), ivec2(place.x, place.y) + gap, picture.size};
		page.texture->update(cut.from, multiplied(picture));
		return cut;
	}
}

PageQuad Pages::quad(const Cut& cut, vec2 at, Colour colour) const {
	return {cut.page, at, at + vec2(cut.size), vec2(cut.from) / float(SIDE), vec2(cut.from + cut.size) / float(SIDE),
		colour};
}

TextureRef Pages::texture(int page) const { return pages[size_t(page)]->texture; }

void Pages::new_frame() {
	if (int(pages.size()) > most) clear();
}

void Pages::clear() {
	pages.clear();
	++clearings;
}
