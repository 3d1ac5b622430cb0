#pragma once
// The scenery of one map: land, water, rocks and walls, lawn and trees, buildings, furniture, and the light of its lamps.
// Only the lawn changes during play, where the soil is tilled. Season, weather and hour come from the sky.
#include "engine/drawing/shapes.h"
#include "engine/drawing/view.h"
#include "state/map_state.h"
#include "world/land/floor_light.h"
#include "world/scenery/footing.h"

class MapView : public Object {
public:
	struct Style {  // of the farmhouse; colours, empty: as built
		std::string wallpaper, flooring;
		friend bool operator==(const Style&, const Style&) = default;
	};
	static inline int blade_density = 2;  // clumps of grass a tile; 1 for phones. Set it before the first map
	static void clear_cache();            // everything is made anew: for measuring

	explicit MapView(std::shared_ptr<const MapDef> map, const Style& style = {});

	void restyle(const Style& style);  // while one looks on

	const MapDef& map() const { return *def; }
	const std::vector<FloorLamp>& lamps() const { return lights; }
	void dress(Season, Weather = Weather::sun);  // trees are bare in winter, and nobody picnics in the rain
	void update_lawn(const MapState& state);     // no grass on soil, floors and rugs
	void light(Values& world) const;             // gives a view the light of the floor; call it when the map is entered
	// One that is set down, beside those that belong to the map; a radius of 0 takes it away. Seen after update_lamps.
	void set_lamp(Tile, float radius, float strength, float flicker);
	void light_things(const MapState& state);  // what the player has set down and gives light
	void update_lamps();                       // each frame
	float footing(vec2 point, bool night);     // see Game::footing; at night people have taken home what they brought
	// A building with its sign, its lamps, and walls that let the player be seen behind them. It goes with the map. What
	// the map itself names stands there already; what lies about where it is put up has been put away.
	void put_up(const Building&);

private:
	struct Scenery;  // what is kept for the next visit
	static std::shared_ptr<const Scenery> scenery(const std::shared_ptr<const MapDef>& def, const Style& style);
	void add_surroundings();
	// Of the lawn's mask: 0 where nothing grows, and from here up to 255 the taller the grass.
	static constexpr uint8_t MOWN = 128;
	void add_dressing(const Scenery& parts);
	void add_water_and_prints(const Scenery& parts);
	std::vector<Copies::Copy> add_decoration(const Scenery& parts);
	void add_lawn(const Scenery& parts);
	void update_litter(const MapState& state);
	void add_building(const Building&);
	void make_room(const Building&);
	void add_props();
	void add_foot_shades(std::vector<Copies::Copy> of_plants_and_stones);
	void find_lamps();

	std::shared_ptr<const MapDef> def;  // the maps may be built anew meanwhile
	Style shown_style;
	Ref<Shape> room_floor, room_walls;
	Terrain land;
	std::vector<std::pair<Copies*, ModelRef>> planted;  // and what it looks like in leaf
	std::optional<Footing> underfoot;                   // made when it is asked for, anew when things appear or go
	bool underfoot_at_night = false;
	Copies* foot_shades = nullptr;
	std::vector<FloorLamp> lights;
	std::vector<FloorLamp> things;
	Copies* fires = nullptr;      // of what is set down
	std::vector<Building> later;  // put up since the map was entered, and lit
	OrderedMap<Tile, FloorLamp> set_down;
	bool lamps_changed = false;
	std::shared_ptr<Texture> lawn_mask, floor_picture, greens_picture, snow_picture;
	TextureRef landscape_picture;
	std::shared_ptr<const Picture> bare_greens;  // without what falls from trees that can be felled
	std::vector<Tile> leafy_trees;
};
