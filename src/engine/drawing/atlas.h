#pragma once
// Glyphs, icons and small pictures share a few large textures, the sheets, so that a whole screen is drawn in few calls.
#include "engine/drawing/picture.h"

// A rectangle of a sheet, in its pixels. An empty one shows nothing.
struct Cut {
	int sheet = 0;
	ivec2 from{0}, size{0};
};

// What a 2D drawer needs to show a cut: two corners in pixels of the screen, two on the sheet (0 to 1), and a colour
// that is multiplied in. Sheets hold colours with their opacity multiplied in; this colour doesn't.
struct Sprite {
	int sheet = 0;
	vec2 from{0}, to{0};
	vec2 cut_from{0}, cut_to{0};
	Colour colour;
};

class Atlas {
public:
	static constexpr int SIDE = 1024;
	static constexpr int LARGEST = 512;  // wider or higher pictures deserve a texture of their own

	explicit Atlas(Texture::Use use = {true, false, false}, int most_sheets = 12);
	~Atlas();
	static Atlas& shared();  // of the interface

	// One channel is coverage and becomes white. Around each cut stays a gap, so that it can be drawn stretched.
	Cut place(const Picture&);
	Sprite sprite(const Cut&, vec2 at, Colour = {}) const;  // in its own size
	void paint(
		Picture& onto, const std::vector<Sprite>&) const;  // without the graphics chip; sprites in their own size
	TextureRef texture(int sheet) const;
	int count() const { return int(sheets.size()); }

	// A corner of every sheet is white: boxes can be drawn together with any of them.
	static constexpr vec2 WHITE{1.5f / SIDE, 1.5f / SIDE};

	// Call between frames. When there are too many sheets, all are emptied and the generation counts up: whoever keeps
	// cuts or sprites must ask for them again.
	void new_frame();
	void clear();
	unsigned generation() const { return clearings; }

private:
	struct Sheet;
	std::vector<std::unique_ptr<Sheet>> sheets;
	Texture::Use use;
	int most, gap;
	unsigned clearings = 1;
};
