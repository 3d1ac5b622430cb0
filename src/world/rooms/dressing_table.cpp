// Walls are 2.6 high, and a picture hangs at 1.7. Keep clear of windows (their column and the half beside it), of doors,
// and of where the room's own pictures hang. Scenes set down things in the middle of a tile: on counters of the tavern, the
// store and the ranch, and on the tavern's first two tables, that place stays free.
#include "world/rooms/dressing.h"

// clang-format off
static const Dressing::Row rows[] = {
	// ---- the tavern: Dusik cooks by his mother's ladle, and moves the tables a finger closer every year
	{"tavern", "table_round", 1, {{"tea_light", 0, -0.34f}, {"beer", -0.26f, 0.04f, 0.4f, 0.8f}, {"beer", 0.25f, 0.08f, 2.2f, 0.8f}}},
	{"tavern", "table_round", 2, {{"tea_light", 0, -0.34f}, {"pale_ale", -0.27f, 0.04f, 0, 0.8f}, {"pale_ale", 0.27f, 0.06f, 0, 0.8f}}},
	{"tavern", "table_round", 3, {{"tea_light", 0, -0.3f}, {"farmers_lunch", -0.21f, 0.05f, 0, 0.9f}, {"chowder", 0.21f, 0.07f, 0, 0.95f}}},
	{"tavern", "bar_counter", 0, {{"beer", -2.5f, 0.1f, 0.5f, 0.9f}, {"wine", -1.5f, -0.2f, 0, 0.9f}, {"pale_ale", -0.5f, 0.1f, 0, 0.9f}, {"candle_stick", 0.5f, -0.15f}, {"beer", 1.5f, 0.12f, -0.4f, 0.9f}, {"wine", 2.42f, -0.2f, 0, 0.9f}}},
	{"tavern", "back", 0, {{"shelf_plates", 2.85f, 1.78f, 0, 0.9f}, {"lantern", 1.4f, 1.85f}, {"shelf_wine", 5.05f, 1.75f}, {"pans", 6.7f, 2.2f}, {"menu", 8.2f, 1.65f}, {"hearth", 11, 0, 0, 0.8333f}, {"lantern", 13.55f, 1.62f}, {"fairy_lights", 14.9f, 2.3f}, {"posters", 14.6f, 1.5f}}},
	{"tavern", "left", 0, {{"photos", 3.2f, 1.7f}, {"lantern", 5.3f, 1.8f}, {"hops", 7.3f, 2.25f}, {"coats", 7.3f, 1.75f}, {"mirror", 9.2f, 1.65f}, {"painted", 11, 1.7f}}},
	{"tavern", "right", 0, {{"net", 3, 2.1f}, {"map", 5.2f, 1.75f}, {"darts", 7, 1.7f}, {"painted", 10.7f, 1.75f}, {"lantern", 8.3f, 1.85f}}},
	{"tavern", "floor", 0, {{"doormat", 8.5f, 11.6f}, {"red_runner", 8.5f, 8.7f, 1.5708f}, {"braided_rug", 4.6f, 8.7f}}},

	// ---- the store: Manseok writes everything down, Narae paints
	{"store", "counter", 0, {{"bell", -2}, {"ledger", 0.6f, 0.02f, 0, 0.85f}, {"scales", 1.33f, -0.05f, 0, 0.75f}, {"jars", 2.04f, -0.1f, 0, 0.95f}}},
	{"store", "shop_shelf", 1, {{"eggs", -0.5f, -0.2f}, {"bread_basket", 0.45f, -0.2f}}},
	{"store", "shop_shelf", 2, {{"fruit", -0.4f, -0.2f}, {"wheat_flour", 0.25f, -0.2f}, {"sugar", 0.6f, -0.2f}}},
	{"store", "shop_shelf", 3, {{"hay", -0.4f, -0.2f}, {"daisies", 0.5f, -0.2f}}},
	{"store", "back", 0, {{"broom", 1.35f, 1.3f}, {"calendar", 4.5f, 1.7f}, {"garlic_string", 7.5f, 2.2f}, {"painted", 14.45f, 1.75f}}},
	{"store", "left", 0, {{"shelf_jars", 3.2f, 1.6f}, {"map", 5.4f, 1.7f}, {"apron", 7.2f, 1.9f}}},
	{"store", "right", 11, {{"notes", 2.6f, 1.7f}, {"lantern", 4.3f, 1.8f}, {"peppers", 5.7f, 2.1f}}},
	{"store", "left", 12, {{"painted", 2.2f, 1.75f}, {"painted", 3.3f, 1.6f}, {"mirror", 5, 1.7f}}},
	{"store", "right", 0, {{"painted", 2.2f, 1.8f}, {"lantern", 5.8f, 1.8f}, {"photos", 8, 1.7f}}},
	{"store", "floor", 0, {{"doormat", 5.5f, 9.6f}, {"green_runner", 5.5f, 7.35f, 1.5708f, 0.8f}, {"leaflets", 13.2f, 2.8f}}},
	{"store", "left", 0, {{"hat_hook", 9.4f, 1.85f, 0, 1.5f}}},  // the farmer's grandmother hung her hat there

	// ---- the clinic: Jihoo, who would like to be asked for something else
	{"clinic", "counter", 0, {{"bell", -1.5f, 0.05f}, {"ledger", -0.6f}, {"papers", 0.35f, 0.05f}, {"daisies", 1.5f, -0.05f}}},
	{"clinic", "bookshelf", 0, {{"skull", -0.45f, -0.26f}, {"books", 0.4f, -0.26f}}},
	{"clinic", "back", 0, {{"first_aid", 7.45f, 1.65f}, {"chart", 10.1f, 1.65f}, {"shelf_medicine", 11.6f, 1.75f}}},
	{"clinic", "left", 0, {{"mirror", 3.4f, 1.7f}, {"notes", 7, 1.75f}}},
	{"clinic", "right", 0, {{"lantern", 3.8f, 1.8f}, {"shelf_books", 6.7f, 1.7f}, {"coats", 5.2f, 1.75f, 0, 0.8f}}},
	{"clinic", "floor", 0, {{"doormat", 6.5f, 8.6f}, {"green_runner", 5, 5.7f, 0, 0.9f}}},

	// ---- the smithy
	{"smithy", "counter", 0, {{"iron_bar", -1.5f, 0, 0.4f}, {"copper_bar", -0.9f, 0.05f, -0.3f}, {"ledger", 0.1f}, {"scales", 1.2f}}},
	{"smithy", "back", 0, {{"tongs", 4.4f, 2}, {"horseshoes", 6.2f, 1.7f}, {"lantern", 9.4f, 1.8f}, {"swords", 12.1f, 1.7f}}},
	{"smithy", "left", 0, {{"apron", 3.7f, 1.9f}, {"rope", 5, 1.9f}, {"lantern", 6.6f, 1.8f}}},
	{"smithy", "right", 0, {{"photos", 4.3f, 1.7f}, {"shelf_stones", 6.9f, 1.6f}}},

	// ---- the museum: Seah looks after everybody's past
	{"museum", "counter", 0, {{"ledger", -0.6f}, {"vase", 0.3f, -0.1f}, {"bell", 1.1f}}},
	{"museum", "table_wood", 0, {{"open_book", -0.35f, 0.05f}, {"table_lamp", 0.1f, -0.2f, 0, 0.6f}, {"books", 0.62f, 0.1f}}},
	{"museum", "bookshelf", 1, {{"ship", 0, -0.26f}}},
	{"museum", "bookshelf", 2, {{"chipped_amphora", -0.4f, -0.26f}, {"books", 0.4f, -0.26f}}},
	{"museum", "bookshelf", 3, {{"skull", 0, -0.26f}}},
	{"museum", "back", 0, {{"lantern", 1.6f, 1.8f}, {"map", 3.3f, 1.75f}, {"photos", 8.5f, 1.75f}, {"lantern", 9.95f, 1.85f}, {"sea_chart", 14.5f, 1.75f}, {"star_chart", 16.4f, 1.75f}}},
	{"museum", "left", 0, {{"portrait", 3, 1.75f}, {"shelf_finds", 5.2f, 1.6f}, {"lantern", 7.2f, 1.8f}}},
	{"museum", "floor", 0, {{"doormat", 9.5f, 10.6f}, {"red_runner", 11.5f, 4.05f, 0, 1.3f}, {"red_runner", 9.5f, 7.9f, 1.5708f, 0.9f}}},

	// ---- her own room, full of the lighthouse
	{"sea_house", "table_wood", 0, {{"open_book", -0.45f, 0.05f}, {"candle_stick", 0.05f, -0.15f}, {"papers", 0.5f, 0.08f}}},
	{"sea_house", "bookshelf", 0, {{"ship", -0.35f, -0.26f}, {"nautilus_shell", 0.45f, -0.26f}}},
	{"sea_house", "back", 0, {{"lantern", 1.5f, 1.8f}, {"sea_chart", 8.2f, 1.8f}, {"life_ring", 10.4f, 1.75f}}},
	{"sea_house", "left", 0, {{"shelf_shells", 3.4f, 1.6f}, {"coats", 5.8f, 1.75f}}},
	{"sea_house", "right", 0, {{"shelf_books", 3.9f, 1.6f}, {"lantern", 5.6f, 1.8f}}},
	{"sea_house", "floor", 0, {{"doormat", 3.5f, 7.6f}}},

	// ---- the hall, when people have come back to it
	{"hall", "piano", 0, {{"candle_stick", -0.55f, -0.26f}, {"vase", 0.5f, -0.26f}}},
	{"hall", "back", 0, {{"lantern", 1.7f, 1.85f}, {"pennants", 5.5f, 2.3f}, {"photos", 5.4f, 1.6f}, {"lantern", 9.3f, 1.85f}, {"pennants", 11, 2.3f}, {"lantern", 12.7f, 1.85f}, {"pennants", 16.5f, 2.3f}, {"notes", 16.4f, 1.6f}, {"lantern", 20.3f, 1.85f}}},
	{"hall", "left", 0, {{"lantern", 4.6f, 1.8f}, {"coats", 5.8f, 1.75f}}},
	{"hall", "right", 0, {{"lantern", 4.6f, 1.8f}, {"map", 5.8f, 1.7f}}},
	{"hall", "floor", 0, {{"doormat", 11, 11.6f, 0, 1.6f}}},
	{"hall_ruin", "back", 0, {{"cobweb", 1.05f, 2.42f}, {"ivy", 5.2f, 2.5f}, {"cracks", 8.4f, 2.1f}, {"photos", 11, 1.6f, 0.2f}, {"cracks", 13.6f, 2.1f}, {"ivy", 16.2f, 2.5f}, {"ivy", 20.4f, 2.5f}}},
	{"hall_ruin", "left", 0, {{"ivy", 4.8f, 2.4f}, {"cracks", 6, 2.1f}}},
	{"hall_ruin", "right", 0, {{"ivy", 3.2f, 2.5f}, {"coats", 9.8f, 1.75f, 0.1f}}},
	{"hall_ruin", "floor", 0, {{"leaflets", 9.4f, 4.5f}, {"leaflets", 14.5f, 9.4f, 1}, {"leaflets", 4.2f, 10.3f, 2}, {"fallen_laths", 11.5f, 6.4f}, {"fallen_leaves", 11.3f, 6.5f}, {"fallen_leaves", 2.4f, 2.3f, 1, 0.6f}, {"fallen_leaves", 19.6f, 10.7f, 2, 0.7f}}},

	// ---- the mayor's: the office has cold feet, and Kongi runs the house
	{"mayor_house", "table_wood", 0, {{"ledger", -0.35f, 0.02f}, {"tea", 0.45f, -0.05f}}},
	{"mayor_house", "bookshelf", 0, {{"vase", -0.5f, -0.26f}, {"books", 0.4f, -0.26f}}},
	{"mayor_house", "back", 0, {{"notes", 2.5f, 1.75f}, {"portrait", 10.3f, 1.7f}, {"lantern", 11.5f, 1.8f}}},
	{"mayor_house", "left", 0, {{"pans", 6.3f, 2.1f}, {"calendar", 4.2f, 1.7f}}},
	{"mayor_house", "right", 0, {{"pennants", 6.6f, 2.2f, 0, 0.8f}, {"map", 4.4f, 1.7f}, {"coats", 8, 1.5f, 0, 0.7f}}},
	{"mayor_house", "floor", 0, {{"doormat", 7.5f, 8.6f}, {"leaflets", 12.2f, 8.2f}}},

	// ---- Gangsan, who goes back next season
	{"gangsan_house", "back", 0, {{"posters", 4.6f, 1.7f}, {"shelf_cups", 6.8f, 1.7f}, {"pennants", 2.1f, 2.3f, 0, 0.8f}, {"calendar", 8.4f, 1.7f}}},
	{"gangsan_house", "left", 0, {{"photos", 3.4f, 1.7f}, {"lantern", 5.5f, 1.8f}}},
	{"gangsan_house", "right", 0, {{"coats", 4.2f, 1.75f}, {"shelf_cups", 6.2f, 1.6f}}},
	{"gangsan_house", "floor", 0, {{"doormat", 4.5f, 7.6f}, {"green_runner", 6.6f, 4, 0, 0.8f}}},

	// ---- the trailer: Gyeoul overslept once, and stayed
	{"trailer", "back", 0, {{"fairy_lights", 3, 2.4f}, {"posters", 5.2f, 1.7f}, {"posters", 8.9f, 1.75f, 0.1f}}},
	{"trailer", "left", 0, {{"coats", 2.6f, 1.75f}}},
	{"trailer", "right", 0, {{"shelf_plants", 4.3f, 1.5f}}},
	{"trailer", "floor", 0, {{"leaflets", 5.2f, 4}, {"doormat", 8.5f, 5.6f}}},

	// ---- bait and tackle
	{"fishshop", "counter", 0, {{"scales", -1.4f}, {"bait", -0.6f, 0.05f}, {"ledger", 0.3f}, {"crab", 1.4f, 0.05f, -0.4f}}},
	{"fishshop", "back", 0, {{"oars", 3.2f, 1.9f}, {"lantern", 1.5f, 1.8f}, {"trophy_fish", 7.7f, 1.85f, 0, 0.9f}, {"net", 12.1f, 2.1f, 0, 0.9f}}},
	{"fishshop", "left", 0, {{"net", 2.7f, 2.1f, 0, 0.9f}, {"rope", 7.2f, 1.9f}}},
	{"fishshop", "right", 0, {{"life_ring", 3.8f, 1.7f}, {"sea_chart", 5.4f, 1.7f}, {"coats", 7, 1.7f, 0, 0.8f}}},
	{"fishshop", "floor", 0, {{"doormat", 6.5f, 7.6f}}},

	// ---- the ranch: Sunrye reads aloud to the cows, Soi bandages whoever holds still
	{"ranch", "counter", 0, {{"eggs", -1.5f}, {"cheese", -0.8f, 0, 0.6f}, {"ledger", -0.12f, 0, 0, 0.9f}, {"daisies", 1, -0.08f}}},
	{"ranch", "back", 0, {{"harness", 3, 2.1f}, {"cowbells", 4.7f, 2.1f}, {"shelf_cheese", 6.8f, 1.65f}, {"horseshoe", 10.1f, 1.8f}, {"lantern", 8.3f, 1.85f}, {"photos", 14.2f, 1.75f, 0, 0.9f}}},
	{"ranch", "left", 0, {{"rope", 3.2f, 1.9f}, {"broom", 5.7f, 1.3f}, {"pans", 7.5f, 2.1f}}},
	{"ranch", "right", 0, {{"notes", 4.4f, 1.7f}, {"shelf_books", 6.7f, 1.6f}}},
	{"ranch", "floor", 0, {{"doormat", 5.5f, 8.6f}}},

	// ---- the tower: Mir, who was here before the path
	{"tower", "bookshelf", 1, {{"skull", -0.4f, -0.26f}, {"candle_stick", 0.35f, -0.26f}}},
	{"tower", "bookshelf", 2, {{"books", -0.4f, -0.26f}, {"life_elixir", 0.4f, -0.26f}}},
	{"tower", "back", 0, {{"shelf_potions", 6.1f, 1.65f}, {"moons", 8.5f, 2.3f}}},
	{"tower", "left", 0, {{"star_chart", 3.7f, 1.75f}, {"herbs", 6, 2.2f}, {"lantern", 8.3f, 1.8f}}},
	{"tower", "right", 0, {{"herbs", 4.3f, 2.2f}, {"shelf_potions", 6.3f, 1.5f}, {"lantern", 8.3f, 1.8f}}},
	{"tower", "floor", 0, {{"leaflets", 3.4f, 5}}},

	// ---- the carpenter's: Dasom measures, Taeo listens
	{"carpenter", "counter", 0, {{"papers", -1.3f}, {"ledger", -0.2f}, {"tea", 1.2f, -0.05f}}},
	{"carpenter", "back", 0, {{"lantern", 1.5f, 1.8f}, {"saws", 3.4f, 2}, {"plans", 5.5f, 1.75f}, {"notes", 7.9f, 1.8f}, {"photos", 13, 1.75f}}},
	{"carpenter", "left", 0, {{"rope", 3, 1.9f}, {"plans", 5.3f, 1.7f}, {"apron", 6.7f, 1.9f}}},
	{"carpenter", "right", 11, {{"coats", 7, 1.75f}, {"lantern", 8.8f, 1.8f}}},
	{"carpenter", "left", 12, {{"posters", 8.4f, 1.7f}}},
	{"carpenter", "right", 0, {{"mirror", 3.8f, 1.7f}, {"posters", 6, 1.7f}, {"shelf_books", 7.9f, 1.6f}}},
	{"carpenter", "floor", 0, {{"shavings", 8.4f, 2.6f}, {"shavings", 10.4f, 4.3f}, {"shavings", 3.2f, 8.6f, 1, 0.8f}, {"doormat", 5.5f, 9.6f}}},

	// ---- the guild: one lamp for each who is below
	{"guild", "counter", 0, {{"ledger", -0.9f}, {"candle_stick", 0.1f, -0.1f}, {"skull", 1.3f}}},
	{"guild", "back", 0, {{"swords", 3.6f, 1.75f}, {"lamps", 5.5f, 2}, {"swords", 7.4f, 1.75f}}},
	{"guild", "left", 0, {{"banner", 3, 2.4f}, {"map", 4.8f, 1.7f}}},
	{"guild", "right", 0, {{"banner", 3, 2.4f}, {"notes", 4.8f, 1.7f}}},
	{"guild", "floor", 0, {{"doormat", 5.5f, 6.6f}, {"blue_runner", 5, 4.9f, 0, 0.9f}}},

	// ---- a week in a tent, several winters long
	{"tent", "back", 0, {{"coats", 2.8f, 1.8f}, {"lantern", 4.4f, 1.8f}}},
	{"tent", "floor", 0, {{"leaflets", 3.2f, 3.1f}}},

	// ---- before the mines
	{"mine_entrance", "floor", 0, {{"rails", 4.5f, 7.1f}, {"rails", 4.5f, 3.1f}, {"leaflets", 9.1f, 3.6f}, {"shavings", 2.6f, 6.5f}}},

	// ---- on the farm
	{"greenhouse", "back", 0, {{"shelf_plants", 5.5f, 1.45f}, {"shelf_plants", 7.5f, 1.45f}, {"shelf_plants", 9.5f, 1.45f}}},
	{"barn", "back", 0, {{"lantern", 2.5f, 1.9f}, {"pitchfork", 4.1f, 1.95f}, {"shovel", 4.7f, 1.95f}, {"lantern", 6.5f, 1.9f}, {"hay_hatch", 9, 1.85f}, {"lantern", 11.5f, 1.9f}, {"cowbells", 12.8f, 2}, {"harness", 14.1f, 2.1f}, {"rope", 15.6f, 2}}},
	{"barn", "left", 0, {{"barn_door", 5.6f, 0.98f, 0, 0.8f}, {"rake", 8, 1.9f}, {"lantern", 3.4f, 1.8f}}},
	{"barn", "right", 0, {{"harness", 3.4f, 2}, {"lantern", 5, 1.8f}, {"broom", 6.4f, 1.35f}, {"pitchfork", 7.4f, 1.9f}}},
	{"coop", "back", 0, {{"lantern", 2.4f, 1.9f}, {"nest_boxes", 4.7f, 1.5f}, {"hay_hatch", 7.5f, 1.8f, 0, 0.85f}, {"nest_boxes", 10.4f, 1.5f}, {"lantern", 12.4f, 1.9f}}},
	{"coop", "left", 0, {{"broom", 3.4f, 1.35f}, {"lantern", 5, 1.8f}}},
	{"coop", "right", 0, {{"rake", 3.4f, 1.85f}, {"lantern", 4.6f, 1.8f}}},
};
// clang-format on
constinit const std::span<const Dressing::Row> Dressing::TABLE = rows;
