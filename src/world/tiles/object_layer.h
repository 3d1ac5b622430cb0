#pragma once
// Shows what lies and stands on a map's tiles by its saved state: soil, crops, paths, debris, trees, machines, fences.
// It changes nothing there. Whoever changes a tile names it here, and the picture follows in the same frame.
#include "engine/drawing/shapes.h"
#include "maps/maps.h"
#include "state/map_state.h"

#include <unordered_map>
#include <unordered_set>

class ObjectLayer : public Object {
public:
	// Both are read again at every change, and must outlive this object. "passing" holds what is never saved, such as
	// the rocks of the mines; where both have something on a tile, the saved one shows. The plan tells where walls are:
	// without it, pictures stand on the floor. Outdoors it is told the season, for fruit trees.
	explicit ObjectLayer(const MapState& map, const MapObjects* passing = nullptr,
		std::shared_ptr<const MapDef> plan = nullptr, std::optional<Season> outdoors = {});

	void rebuild();
	void refresh_tiles(const std::vector<Tile>& tiles);  // and their neighbours: soil and fences join
	void dress(Season season);                           // outdoors: in winter trees are bare and weeds dry
	void update();                                       // once a frame, before drawing

private:
	struct Visual {
		Copies* group;
		Copies::Copy copy;
	};
	void show_tile(Tile tile);
	Copies::Copy soil(Tile tile, const Soil& record) const;

	const MapState& map;
	const MapObjects* passing;
	std::shared_ptr<const MapDef> plan;
	std::optional<Season> season;
	std::unordered_map<Tile, std::vector<Visual>> visuals;
	std::unordered_map<ModelRef, Copies*> groups;  // by the model as it is in leaf
	std::unordered_set<const Copies*> changed;
};
