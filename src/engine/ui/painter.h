#pragma once
// Gathers what the interface draws, in pixels of the window, and hands it to the graphics chip in few calls.
// Only the canvas and the root use this.
#include "engine/drawing/atlas.h"
#include "engine/ui/style.h"

#include <span>
#include <string>

namespace UI {
class Painter {
public:
	// A rectangle with linear values between its corners: everything but lines and polygons.
	struct Quad {
		vec2 corners[4];  // upper left, upper right, lower left, lower right
		vec2 inner_from{0}, inner_to{0};
		Colour above, below;
	};
	struct Shape {  // of a box, in pixels; its inner values count from the middle
		vec2 half{0};
		float radius = 0, width = 0;  // width: of a ring
		float blur = 0;
	};
	struct Corner {
		vec2 at;
		Colour colour;
	};

	void box(const Quad&, const Shape&, const Area& cut);
	void texture(const Quad&, const TextureRef&, unsigned name, const Area& cut);  // a texture, or the name of one
	void ramp(const Quad&, const Cut& colours, bool round, const Area& cut);       // colours of the shared atlas
	void sprites(std::span<const Sprite>, vec2 at, vec2 stretch, float opacity, const Area& cut);
	void triangles(std::span<const Corner>, std::span<const uint32_t> indices, const Area& cut);
	void backdrop(const std::string& shader, const Area&, float time, float opacity);

	void finish(ivec2 window);  // draws all of it
	void clear();

private:
	static constexpr int SOURCES = 8;  // textures of one call
	enum Kind : uint8_t { coloured, textured, boxed, ramped, ramped_round };
	struct Vertex {
		vec2 at, inner;
		uint8_t colour[4];
		uint16_t half[2];  // this and the next three in eighths of a pixel
		uint16_t radius, blur, width;
		uint8_t source, kind;
	};
	struct Source {
		TextureRef texture;
		unsigned name = 0;
		bool operator==(const Source& other) const { return texture == other.texture && name == other.name; }
	};
	struct Call {
		size_t first = 0, count = 0;  // indices
		std::vector<Source> sources;
		bool cut = false;
		Area area;
		std::string backdrop;
		float time = 0, opacity = 1;
	};

	Call& call(bool cut, const Area&);
	uint8_t source(Source, bool cut, const Area&);
	void quad(const Quad&, Vertex, const Area& cut, const Source* = nullptr);
	void upload();

	std::vector<Vertex> vertices;
	std::vector<uint32_t> indices;
	std::vector<Call> calls;
	std::vector<uint8_t> sheet_sources;  // of the shared atlas in this call
	unsigned made_in = 0, array = 0, vertex_buffer = 0, index_buffer = 0;
};
}
