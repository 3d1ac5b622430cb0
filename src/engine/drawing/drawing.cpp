/*
 * Fills vector drawings into pictures on the processor and keeps the results in the shared atlas.
 * Drawing::sprite looks for a cut of the same drawing, size and baked colour, and has picture()
 * paint one if there is none. The opacity asked for isn't part of that key: it goes into the
 * sprite.
 */
#include "engine/drawing/drawing.h"

#include "engine/path.h"

#include <tuple>

static uint8_t byte(float channel) { return uint8_t(std::lround(std::clamp(channel, 0.f, 1.f) * 255)); }

// Lays a colour over the picture wherever the shape covers it.
static void paint(Picture& picture, const Contours& shape, Colour colour) {
	ivec2 corner{0};
	const Picture cover = shape.coverage(corner);
	// Clips the shape to the picture: with a corner at -3, the first three columns of the cover
	// are skipped.
	const ivec2 from = glm::max(ivec2(0), -corner), to = glm::min(cover.size, picture.size - corner);
	for (int y = from.y; y < to.y; ++y)
		for (int x = from.x; x < to.x; ++x) {
			uint8_t* pixel = picture.at(corner.x + x, corner.y + y);
			// The picture's colours aren't multiplied by their opacity, so they are weighted here
			// and divided by the sum below. Half covered over an empty pixel, the colour stays
			// whole and the opacity becomes a half.
			const float over = colour.a * float(*cover.at(x, y)) / 255, below = float(pixel[3]) / 255 * (1 - over);
			const float sum = over + below;
			// Also keeps an empty pixel from being divided by a sum of 0.
			if (over <= 0) continue;
			const float channels[] = {colour.r, colour.g, colour.b};
			for (int c = 0; c < 3; ++c) pixel[c] = byte((channels[c] * over + float(pixel[c]) / 255 * below) / sum);
			pixel[3] = byte(sum);
		}
}

Picture Drawing::picture(int pixels, Colour asked) const {
	Picture picture({pixels, pixels});
	const float scale = float(pixels) / side;
	for (const Drawn& part: parts) {
		const Contours shape = read_path(part.path, scale);
		if (part.fill.given || part.fill.own) paint(picture, shape, part.fill.own.value_or(asked));
		if (part.line.given || part.line.own)
			paint(picture, shape.stroked(part.width * scale), part.line.own.value_or(asked));
	}
	return picture;
}

Sprite Drawing::sprite(vec2 at, int pixels, Colour colour) const {
	// Where all is in the colour asked for, one white picture serves every colour.
	bool own_colours = false;
	for (const Drawn& part: parts) own_colours |= part.line.own || part.fill.own;
	const Colour baked = own_colours ? colour.faded(1) : Colour();

	using Key = std::tuple<const Drawing*, int, uint8_t, uint8_t, uint8_t>;
	static std::map<Key, Cut> made;
	static unsigned generation = 0;
	Atlas& atlas = Atlas::shared();
	// The atlas was emptied, so the old cuts would show whatever has taken their place.
	if (generation != atlas.generation()) made.clear();
	generation = atlas.generation();
	const auto [place, added] = made.try_emplace(Key(this, pixels, byte(baked.r), byte(baked.g), byte(baked.b)));
	if (added) place->second = atlas.place(picture(pixels, baked));
	return atlas.sprite(place->second, at, own_colours ? Colour(1, 1, 1, colour.a) : colour);
}
