#pragma once
// The rocks of a map outdoors, each run of tiles one mass: steps of stone with ledges between them, higher toward the
// middle, with turf and firs on top. Their foot follows the tiles, so that one walks up to them and never into them.
//
//   const Cliffs cliffs(terrain);
//   for (const ModelRef& part: cliffs.models()) ...
#include "models/cues.h"
#include "world/land/contour.h"
#include "world/land/outline.h"
#include "world/scenery/scatter.h"

class MeshKit;

class Cliffs {
public:
	explicit Cliffs(const Terrain& terrain);

	std::vector<ModelRef> models() const;  // in large pieces, so that only what is in view is drawn
	std::vector<Scatter::Group> plants() const;
	std::vector<mat4> lawn(int density) const;    // clumps a tile, as Scatter::lawn
	static float chance_of(vec2 at, int number);  // 0 to 1

private:
	// The rock of mountains, and an edge over which snow hangs.
	static constexpr float CLIFF = Cue::opacity(Cue::CLIFF), OVERHANG = Cue::opacity(Cue::OVERHANG);
	// How its stone is made.
	struct Make {
		std::vector<float> rises;  // of the steps, in tiles
		vec2 ledge;                // the narrowest and the widest
		float block;               // how far one block stands back behind the next
		float error;               // of the outline: the larger, the larger the faces
		std::vector<Colour> beds;
		Colour top, foot;  // the foot is stained by the ground
	};
	static const Make make;
	int steps() const { return int(make.rises.size()); }
	// What is known of each step at each point, a quarter of a tile apart.
	struct Survey {
		std::vector<float> inside, top;
	};
	// Frost has split the rock into blocks, some tiles wide each.
	struct Block {
		vec2 heart;
		float cleft;      // how far it is to the next, in tiles
		float own, turn;  // 0 to 1
	};
	static Block block_at(vec2 at);
	static Block split(vec2 at, float apart, int pattern);
	static std::vector<vec2> straighten(std::vector<vec2>& line);
	void survey();
	void note(vec2 at, size_t point);
	float read(const std::vector<float>& values, vec2 at) const;
	// In tiles; below 0 outside.
	float inside(int step, vec2 at) const { return read(surveys[size_t(step)].inside, at); }
	float top(int step, vec2 at) const { return step < 0 ? 0 : read(surveys[size_t(step)].top, at); }
	int step_at(vec2 at) const;           // the highest there; -1 beside the rocks
	float room(vec2 at) const;            // 0 in a narrow wall, 1 in a mountain
	bool of_the_mountain(vec2 at) const;  // it goes on beyond the upper edge of the map
	float kept_low(vec2 at) const;
	float kept_clear(vec2 at, int step) const;
	float turf(int step, vec2 at) const;  // above 0 where it grows
	bool grassy(int step, vec2 at) const;
	Contour over(float apart, const std::function<float(vec2)>& height) const;

	void draw(MeshKit& kit) const;
	struct Cut {
		static constexpr size_t ROWS = 11, LEDGE = 3, RIM = 7;
		vec3 at[ROWS];
		Colour colour[ROWS];
	};
	Cut cut(int step, vec2 at, vec2 out) const;
	void face(MeshKit& kit, int step, const Contour::Loop& loop) const;
	bool beyond(vec2 at) const;  // where no more land is drawn
	void slide(MeshKit& kit) const;
	void cover(MeshKit& kit, int step, const std::vector<Contour::Loop>& splinters) const;
	void rubble(MeshKit& kit, int step, const Contour::Loop& loop) const;

	const Terrain& land;
	const bool by_the_sea;  // there lie slabs in the sand (world/land/outcrops.h)
	bool any = false;
	Outline outline;
	std::vector<vec2> paths;   // right behind it
	std::vector<vec2> slides;  // where rocks have come down on a way that goes on behind them
	std::vector<float> rooms;  // of each tile
	std::vector<int> feet;     // of each column: how many rows of rock from the upper edge down
	ivec2 extent{0};           // in points
	std::vector<Survey> surveys;
};
