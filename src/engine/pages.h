#pragma once
// Glyphs, icons and small pictures share large textures, the pages, so that a whole screen is drawn in a few calls.
#include "engine/picture.h"

// A rectangle of a page, in its pixels. An empty one shows nothing.
struct Cut {
	int page = 0;
	ivec2 from{0}, size{0};
};

// What a 2D drawer needs to show a cut: two corners in pixels of the screen, two on the page (0 to 1), and a colour
// that is multiplied in. Pages hold colours with their opacity multiplied in; this colour doesn't.
struct PageQuad {
	int page = 0;
	vec2 from{0}, to{0};
	vec2 page_from{0}, page_to{0};
	Colour colour;
};

class Pages {
public:
	static constexpr int SIDE = 1024;
	static constexpr int LARGEST = 512;  // wider or higher pictures deserve a texture of their own

	explicit Pages(Texture::Use use = {true, false, false}, int most_pages = 12);
	~Pages();
	static Pages& shared();              // of the interface

	// One channel is coverage and becomes white. Around each cut stays a gap, so that it can be drawn stretched.
	Cut place(const Picture&);
	PageQuad quad(const Cut&, vec2 at, Colour = {}) const;  // in its own size
	TextureRef texture(int page) const;
	int count() const { return int(pages.size()); }

	// A corner of every page is white: boxes can be drawn together with any of them.
	static constexpr vec2 WHITE{1.5f / SIDE, 1.5f / SIDE};

	// Call between frames. When there are too many pages, all are emptied and the generation counts up: whoever keeps
	// cuts or quads must ask for them again.
	void new_frame();
	void clear();
	unsigned generation() const { return clearings; }

private:
	struct Page;
	std::vector<std::unique_ptr<Page>> pages;
	Texture::Use use;
	int most, gap;
	unsigned clearings = 1;
};
