// Season, weather and time of day: set once for the whole view, read by every shader. What nobody sets is 0.
layout(std140) uniform World {
	vec4 foliage_color, grass_color, grass_alt, rim_color, haze_color;
	vec2 haze_range;  // from where to where, in depth
	float haze_amount;
	float foliage_mix;
	float snow, moss, wet;
	float wind, night;
	float lamp_glow, cloud_shadow;
	float kindled;    // how many people have lit their lamps already, before the night asks for it
	float moonlight;  // how far it is the moon that lights the land: its shade is deep blue
	float ice;        // a festival on frozen water
	float lamps_out;  // 1: a night on which nothing but fires gives light
	vec4 floor_area;  // where the picture of the floor's light lies: its corner, and 1 / its size
	vec4 reveal_at, reveal_target;
	vec4 window_light;           // what comes in through the panes of rooms: colour and strength, 0 outside
	vec4 vein;                   // in the mines: what runs through the rock, and how much water lies on the floor
	vec3 grade_low, grade_high;  // what the hour adds to dark places and to bright ones: 0.1 is a tenth more
	float mist;                  // over the land, thickest near water
	float long_shade;            // how much of the sun is kept off by what stands far before it
	float spring, summer;        // 1 in that season, on land
	float indoors;               // 1 in rooms, 2 in the mines
	float dew;                   // on the grass of early mornings
	vec4
		outlook;  // what lies before the panes of rooms: the colour of the land; the season, 0 to 3, and a half more while it rains or snows
	float full_day;  // 1: open ground gets all the light there is; 0: it lies darker than what stands on it
};
