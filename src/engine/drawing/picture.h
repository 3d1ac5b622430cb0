#pragma once
// Pictures in memory and on the graphics chip.
#include "engine/colour.h"
#include "engine/maths.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

struct Picture {
	ivec2 size{0};
	int channels = 4;             // 4: red, green, blue, opacity; 1: grey or coverage
	std::vector<uint8_t> pixels;  // row by row, the top row first

	Picture() = default;
	Picture(ivec2 wanted, int channel_count = 4)
		: size(wanted),
		  channels(channel_count),
		  pixels(size_t(wanted.x) * size_t(wanted.y) * size_t(channel_count)) {}
	uint8_t* at(int x, int y) { return &pixels[(size_t(y) * size_t(size.x) + size_t(x)) * size_t(channels)]; }
	const uint8_t* at(int x, int y) const { return const_cast<Picture*>(this)->at(x, y); }
	bool empty() const { return pixels.empty(); }
	Picture cut(ivec2 from, ivec2 extent) const;

	static Picture load(const std::string& path);  // PNG; empty, with a line in the log, when it can't be read
	bool save(const std::string& path) const;      // PNG
};

class Texture {
public:
	struct Use {
		bool smooth = true;  // blends between pixels
		bool repeat = false;
		bool smaller_versions = false;  // for pictures that are drawn small or far away
	};
	explicit Texture(Picture, Use = {true, false, false});
	~Texture();
	Texture(const Texture&) = delete;
	Texture& operator=(const Texture&) = delete;

	const Picture& picture() const { return image; }
	void replace(Picture);                         // of any size
	void update(ivec2 from, const Picture& part);  // a rectangle of it
	unsigned name() const;                         // for the graphics functions; uploads when needed

private:
	Picture image;
	Use use;
	mutable unsigned texture = 0, made_in = 0;
	mutable bool changed = true;
};

using TextureRef = std::shared_ptr<const Texture>;
