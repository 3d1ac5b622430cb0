/*
 * Turns boxes, pictures, gradients and text, given in a widget's units, into quads in window
 * pixels and hands them to the Painter with the current cut. Matrix, opacity and cut stay in the
 * state, so move, turn, stretch, fade and clip act on what is drawn after them until a Kept puts
 * the state back. Boxes, discs and rings meet in shape, pictures in textured, letters in block. At
 * rest, edges are rounded to whole pixels; in motion they go where the matrix leads.
 */
#include "engine/ui/canvas.h"

#include "engine/ui/painter.h"

namespace UI {
// ---- what is shown
vec2 Art::size() const {
	if (texture) return texture->picture().size;
	return atlas ? vec2(cut.size) : vec2(0);
}

Art Art::made_of(const Picture& pixels) {
	Picture multiplied = pixels;
	// The index i | 3 is the opacity byte of the pixel that i lies in, and adding 127 rounds: 200
	// at opacity 128 becomes 100. Pictures without four channels are copied as they are.
	for (size_t i = 0; pixels.channels == 4 && i < pixels.pixels.size(); ++i)
		if (i % 4 < 3) multiplied.pixels[i] = uint8_t((pixels.pixels[i] * pixels.pixels[i | 3] + 127) / 255);
	return TextureRef(std::make_shared<Texture>(std::move(multiplied), Texture::Use{true, false, true}));
}

TextStyle style_of(const Lettering& type, float width, int most_lines, float across) {
	const float size = type.size > 0 ? type.size : theme().text.size;
	return {size, {type.weight}, width, most_lines, across, type.line_height};
}

Ink ink_of(const Lettering& type, Colour without) {
	if (without.a <= 0) without = theme().text.colour;
	return {type.colour.a > 0 ? type.colour : without, type.outline, type.outline.a > 0 ? type.outline_reach : 0};
}

// ---- frames
float Canvas::density() const { return std::sqrt(std::abs(glm::determinant(glm::mat2(state.to_pixels)))); }
// A level widget stretched to 1.1 times its size isn't at rest: rounding its edges in every frame
// would make it grow in jerks.
bool Canvas::at_rest() const { return level() && std::abs(state.to_pixels[0].x - state.rest) < 1e-4f; }
// The step goes through the whole matrix, so it is measured in units already turned and stretched:
// from pixel 10 at scale 2, a move by 5 leads to 20.
void Canvas::move(vec2 by) { state.to_pixels[2] = vec3(pixel(by), 1); }
void Canvas::stretch(vec2 by) {
	state.to_pixels[0] *= by.x;
	state.to_pixels[1] *= by.y;
}
void Canvas::fade(float opacity) { state.opacity *= opacity; }
void Canvas::clip(Area area) { state.cut = state.cut.shared_with(snapped(area)); }
void Canvas::turn(float angle) {
	// Both columns are copied first, since each new one is mixed from both old ones.
	const vec3 right = state.to_pixels[0], down = state.to_pixels[1];
	state.to_pixels[0] = right * std::cos(angle) + down * std::sin(angle);
	state.to_pixels[1] = down * std::cos(angle) - right * std::sin(angle);
}

// In pixels; what is at rest has its edges between them.
Area Canvas::snapped(Area area) const {
	vec2 from = pixel(area.at), to = pixel(area.end());
	if (at_rest()) {
		from = glm::round(from);
		to = glm::round(to);
	}
	return {from, to - from};
}

// ---- boxes
void Canvas::shape(Area area, Colour above, Colour below, float radius, float width, float blur) {
	if (std::max(above.a, below.a) * state.opacity <= 0) return;
	const float scale = density();
	const bool straight = level();
	const Area shown = snapped(area);
	const vec2 extent = straight ? glm::abs(shown.size)
								 : area.size * vec2(glm::length(state.to_pixels[0]), glm::length(state.to_pixels[1]));
	Painter::Shape form{extent * 0.5f, 0, width * scale, blur * scale};
	// At most half the shorter side: a box of 100 by 20 pixels with radius 30 gets 10, and so half
	// circles as ends.
	form.radius = std::min({radius * scale, form.half.x, form.half.y});
	if (width > 0 && at_rest()) form.width = std::max(1.f, std::round(form.width));
	// Soft edges reach outside; sharp ones that lie between pixels don't.
	const float more = blur > 0 ? form.blur : at_rest() ? 0 : 1;
	// Inner coordinates count pixels from the middle of the box. They and the quad grow by the
	// same margin, so the form keeps its size and gains room for the soft edge.
	const vec2 inner = form.half + more;
	Painter::Quad quad{{}, -inner, inner, above.faded(above.a * state.opacity), below.faded(below.a * state.opacity)};
	const vec2 middle = straight ? shown.centre() : pixel(area.centre());
	const vec2 right = straight ? vec2(inner.x, 0) : glm::normalize(vec2(state.to_pixels[0])) * inner.x;
	const vec2 down = straight ? vec2(0, inner.y) : glm::normalize(vec2(state.to_pixels[1])) * inner.y;
	quad.corners[0] = middle - right - down;
	quad.corners[1] = middle + right - down;
	quad.corners[2] = middle - right + down;
	quad.corners[3] = middle + right + down;
	painter.box(quad, form, state.cut);
}

void Canvas::box(Area area, const BoxStyle& style) {
	area = area.grown(style.beyond);
	if (area.size.x <= 0 || area.size.y <= 0) return;
	const Shadow& shadow = style.shadow;
	if (shadow.colour.a > 0)
		shape({area.at + shadow.offset, area.size}, shadow.colour, shadow.colour, style.radius, 0,
			std::max(shadow.blur, 0.5f));
	const float edge = style.edge.a > 0 ? style.edge_width : 0;
	// An opaque edge hides where the two meet; below a see-through one the fill goes on.
	const float under = style.edge.a >= 1 ? edge / 2 : 0;
	const Colour below = style.fill_below.a > 0 ? style.fill_below : style.fill;
	// The radius shrinks with the area, which keeps the corners parallel: an opaque edge of 2 on
	// radius 8 leaves a fill of radius 7, one unit in from each side.
	shape(area.grown(-under), style.fill, below, std::max(style.radius - under, 0.f), 0, 0);
	if (style.light.a > 0)
		shape(area.grown(-edge), style.light, style.light.faded(0), std::max(style.radius - edge, 0.f), 1, 0);
	if (edge > 0) shape(area, style.edge, style.edge, style.radius, edge, 0);
}

void Canvas::fill(Area area, Colour colour, float radius) { shape(area, colour, colour, radius, 0, 0); }
void Canvas::disc(vec2 centre, float radius, Colour colour) {
	shape({centre - radius, vec2(2 * radius)}, colour, colour, radius, 0, 0);
}
void Canvas::ring(vec2 centre, float radius, float width, Colour colour) {
	// The radius leads to the middle of the line: 10 with a width of 4 reaches out to 12.
	const float outer = radius + width / 2;
	shape({centre - outer, vec2(2 * outer)}, colour, colour, outer, width, 0);
}

// ---- pictures
void Canvas::textured(Area area, const TextureRef& texture, unsigned name, vec2 from, vec2 to, Colour colour) {
	colour.a *= state.opacity;
	if (colour.a <= 0) return;
	Painter::Quad quad{{}, from, to, colour, colour};
	const Area shown = snapped(area);
	for (int i = 0; i < 4; ++i) {
		const vec2 part(i & 1, i >> 1);
		quad.corners[i] = level() ? shown.at + shown.size * part : pixel(area.at + area.size * part);
	}
	painter.texture(quad, texture, name, state.cut);
}

void Canvas::picture(const Art& art, Area area, Colour tint) {
	if (art.drawing) {
		const float side = std::min(area.size.x, area.size.y);
		// Made for the density at rest, so that a growing widget stretches one size instead of
		// asking for another in each frame. In 40 by 20 units at rest 1.5 the side is 20, which
		// makes 30 pixels.
		const int pixels = std::clamp(int(std::lround(side * state.rest)), 1, Atlas::LARGEST);
		const Colour ink = art.ink.a > 0 ? art.ink : theme().text.colour;
		const Sprite made = art.drawing->sprite(vec2(0), pixels, ink * tint);
		const Area inside{area.at + (area.size - side) * 0.5f, vec2(side)};
		textured(inside, Atlas::shared().texture(made.sheet), 0, made.cut_from, made.cut_to, made.colour);
	} else if (art.atlas && art.cut.size.x > 0) {
		const Sprite made = art.atlas->sprite(art.cut, vec2(0), tint);
		textured(area, art.atlas->texture(made.sheet), 0, made.cut_from, made.cut_to, tint);
	} else if (art.texture) {
		textured(area, art.texture, 0, vec2(0), vec2(1), tint);
	}
}

void Canvas::picture(unsigned texture, Area area, Colour tint) {
	if (texture) textured(area, nullptr, texture, vec2(0), vec2(1), tint);
}

void Canvas::backdrop(const std::string& shader, float time) {
	painter.backdrop(shader, {vec2(0), state.cut.size}, time, state.opacity);
}
void Canvas::backdrop(const std::string& shader, float time, Area area) {
	const vec2 from = pixel(area.at);
	painter.backdrop(shader, {from, pixel(area.end()) - from}, time, state.opacity);
}

// A row of 256 colours for each gradient that was ever shown.
static Cut colours_of(const std::vector<Gradient::Stop>& stops) {
	static std::map<std::vector<float>, Cut> made;
	static unsigned generation = 0;
	Atlas& atlas = Atlas::shared();
	// Places in the atlas hold for one generation; after it changes, the rows have to be placed
	// again.
	if (std::exchange(generation, atlas.generation()) != atlas.generation()) made.clear();
	std::vector<float> key;
	for (const auto& [at, c]: stops) key.insert(key.end(), {at, c.r, c.g, c.b, c.a});
	const auto [place, added] = made.try_emplace(std::move(key));
	if (!added) return place->second;
	Picture row({256, 1});
	for (int x = 0; x < 256; ++x) {
		const float at = float(x) / 255;
		// Stops must rise. Before the first and after the last, both ends are the same stop, and
		// its colour goes on. With stops at 0 and 0.5, column 51 is at 0.2 and takes 0.4 of the
		// second.
		size_t next = 0;
		while (next < stops.size() && stops[next].at < at) ++next;
		const Gradient::Stop &to = stops[std::min(next, stops.size() - 1)], &from = stops[next > 0 ? next - 1 : 0];
		const float way = to.at > from.at ? std::clamp((at - from.at) / (to.at - from.at), 0.f, 1.f) : 1;
		const Colour mixed = from.colour.mixed(to.colour, way);
		const float channels[] = {mixed.r, mixed.g, mixed.b, mixed.a};
		for (int c = 0; c < 4; ++c) row.at(x, 0)[c] = uint8_t(std::clamp(channels[c], 0.f, 1.f) * 255 + 0.5f);
	}
	return place->second = atlas.place(row);
}

void Canvas::gradient(Area area, const Gradient& gradient) {
	// colours_of reads a first stop without asking whether there is one.
	if (gradient.stops.empty() || state.opacity <= 0) return;
	const Cut colours = colours_of(gradient.stops);
	const vec2 way = gradient.to - gradient.from;
	const float length = std::max(glm::length(way), 1e-6f);
	const Colour white(1, 1, 1, state.opacity);
	const Area shown = snapped(area);
	Painter::Quad quad{
		{shown.at, {shown.end().x, shown.at.y}, {shown.at.x, shown.end().y}, shown.end()}, {}, {}, white, white};
	if (gradient.round) {
		// Divided by the length of the way, the middle is at 0 and the end at distance 1: from
		// 0.5, 0.5 to 1, 0.5 the area runs from -1 to 1.
		quad.inner_from = -gradient.from / length;
		quad.inner_to = (vec2(1) - gradient.from) / length;
		painter.ramp(quad, colours, true, state.cut);
		return;
	}
	// The shader adds up how far each of the two directions leads.
	const vec2 rate = way / (length * length), start = -gradient.from * rate;
	// From 0, 0 to 1, 1 the rate is 0.5 in both directions: the corner at 1, 0 gets 0.5, the last
	// one 0.5 + 0.5 = 1.
	quad.inner_from = start;
	quad.inner_to = start + rate;
	painter.ramp(quad, colours, false, state.cut);
}

// ---- text
void Canvas::block(const TextBlock& block, vec2 at, const Ink& ink, int visible, Letters* kept) {
	if (state.opacity <= 0) return;
	static Letters once;
	Letters& letters = kept ? *kept : once;
	const unsigned generation = Atlas::shared().generation();
	// The text isn't compared, so whoever keeps Letters must reset them when the block changes.
	// Opacity isn't either, as it is applied while painting: a fade needs no new letters.
	const bool same = kept && letters.generation == generation && letters.density == state.rest &&
					  letters.visible == visible && letters.ink.colour == ink.colour &&
					  letters.ink.outline == ink.outline && letters.ink.outline_reach == ink.outline_reach;
	if (!same) {
		letters.sprites.clear();
		block.draw(letters.sprites, vec2(0), state.rest, ink, visible);
		letters.ink = ink;
		letters.density = state.rest;
		letters.visible = visible;
		letters.generation = generation;
	}
	const vec2 from = pixel(at);
	if (level()) {
		// What the matrix does beyond the rest density: made for 1.5 and shown at 1.65, letters
		// are stretched by 1.1.
		const vec2 stretch(state.to_pixels[0].x / state.rest, state.to_pixels[1].y / state.rest);
		painter.sprites(letters.sprites, at_rest() ? glm::round(from) : from, at_rest() ? vec2(1) : stretch,
			state.opacity, state.cut);
		return;
	}
	const vec2 right = vec2(state.to_pixels[0]) / state.rest, down = vec2(state.to_pixels[1]) / state.rest;
	// The call above takes an offset and a stretch but no angle, so turned letters go one by one
	// as quads.
	for (const Sprite& sprite: letters.sprites) {
		const Colour colour = sprite.colour.faded(sprite.colour.a * state.opacity);
		Painter::Quad quad{{}, sprite.cut_from, sprite.cut_to, colour, colour};
		for (int i = 0; i < 4; ++i) {
			const vec2 corner(i & 1 ? sprite.to.x : sprite.from.x, i & 2 ? sprite.to.y : sprite.from.y);
			quad.corners[i] = from + right * corner.x + down * corner.y;
		}
		painter.texture(quad, Atlas::shared().texture(sprite.sheet), 0, state.cut);
	}
}

void Canvas::text(std::string_view text, vec2 base, const Lettering& type, float across) {
	const TextStyle style = style_of(type);
	const TextBlock line(text, style);
	// Half of what line_height has beyond LINE lies above the letters; from there BASE leads down
	// to the base line.
	const float above = ((style.line_height - Fonts::LINE) / 2 + Fonts::BASE) * style.size;
	block(line, base - vec2(line.size().x * across, above), ink_of(type));
}
}
