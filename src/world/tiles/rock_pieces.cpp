// The rock of caves, the walls of ruins, and what glows, drips and lies on the floor of the mines.
#include "base/rng.h"
#include "models/outdoors/rocks.h"
#include "world/land/terrain.h"
#include "world/tiles/cave_sights.h"
#include "world/tiles/piece_list.h"
#include "world/tiles/ruin_walls.h"

#include <cmath>

namespace {
constexpr int FAR = 7;                       // tiles: how far rock goes on around a floor
constexpr float POOL = Terrain::BED + 0.3f;  // the surface of lava and the like, above its sunk ground

// The state shared while the pieces of one map are gathered. The methods put their finds into
// list, and masonry also into walls, until TilePieces::rocks takes them out.
struct Rocks {
	// Comes first because the members below are initialised from it, in this order. The zone is a
	// view into its text, so the map must outlive this object.
	const MapDef& def;
	const Terrain land{def};
	const bool in_mine = def.kind == MapKind::mine;
	const std::string_view zone = in_mine ? std::string_view(def.mine_theme) : "";
	std::vector<Colour> palette, glow;
	double glow_chance = 0.08;
	Colour liquid = "ff6a1a";
	// Seeded by the map's id, so a map looks the same at each visit. All share this one stream: a
	// draw added or left out anywhere shifts everything that is drawn after it.
	Rng rng{text_hash(def.id)};
	float lost = 0, buried = 0;  // in the dark, 0 to 1: what is drawn now, beyond the floor or within the rock
	PieceList list;
	std::vector<vec2> sights;  // where something catches the eye
	RuinWalls walls{{def.width, def.height}, FAR};

	explicit Rocks(const MapDef& map);
	bool is_rock(int col, int row) const {
		// In a mine, a place beyond the floor counts as the nearest tile of its edge: (3, -5) asks
		// for (3, 0). Rock at the edge thus goes on outward, and so does a gap in it.
		if (in_mine) {
			col = std::clamp(col, 0, def.width - 1);
			row = std::clamp(row, 0, def.height - 1);
		}
		const char tile = land.at(col, row);
		return tile == '#' || (in_mine && tile == 'W');
	}
	bool is(char wanted, int col, int row) const { return Maps::tile(def, {col, row}) == wanted; }
	float draw(double low, double high) { return float(rng.real(low, high)); }
	// The stronger darkness counts, not the sum: lost 0.5 and buried 0.82 give 0.82.
	Colour seen(Colour colour) const { return colour.mixed("040302", std::max(lost, buried)); }
	float depth(int col, int row) const;
	// The list must not be empty, for the last index would be -1. Takes one draw from the shared
	// stream.
	Colour pick(const std::vector<Colour>& colours) {
		return colours[size_t(rng.whole(0, int64_t(colours.size()) - 1))];
	}
	void glowing(const char* name, Colour colour, void (*shape)(MeshKit&, Colour), const mat4& at, float reach = 1.7f) {
		// The colour is part of the key because it is built into the mesh and the shine is kept by
		// key. Otherwise the second colour would get the first one's model.
		const std::string key = fmt::format("{} {:.3f} {:.3f} {:.3f}", name, colour.r, colour.g, colour.b);
		list.add(
			key,
			[=](MeshKit& kit) {
				kit.kind = KIND_GLOW;
				shape(kit, colour);
			},
			at);
		// Only after add, since shine looks up a name that must be there already. For one key the
		// last reach given holds for all its copies.
		list.shine(key, colour, reach);
	}

	void rock(int col, int row);
	void ruin_wall(int col, int row, float top, Colour colour);
	struct Crag {
		int form;
		mat4 at;
	};
	vec3 surface(const Crag& crag, vec3 wanted, bool open) const;
	void wall_detail(int col, int row, const Crag& crag);
	void sight(int col, int row, vec3 foot, float lean = 0);
	void abyss_pool(int col, int row);
	void lava_pool(int col, int row);
	void foot_of_wall(int col, int row);
	void floor_detail(int col, int row);
	void go_on_in_the_dark();
};

Rocks::Rocks(const MapDef& map) : def(map) {
	const auto colours = [](const auto& all) { return std::vector<Colour>(std::begin(all), std::end(all)); };
	constexpr const char *indoors[] = {"8c8474", "a39a86", "6e685c"}, *earth[] = {"6e5a48", "8a735c", "4e4034"},
						 *frost[] = {"7f93a8", "a9bfd1", "5f7288"}, *lava[] = {"4a2e2a", "6b3a2e", "2e1e1c"},
						 *dark[] = {"3e3a36", "544c44", "2a2724"}, *lights[] = {"9ad0ff", "d59aff", "9affc8"};
	palette = colours(!in_mine          ? indoors
					  : zone == "frost" ? frost
					  : zone == "lava"  ? lava
					  : zone == "dark"  ? dark
										: earth);
	glow = colours(lights);
	if (!def.mine) return;
	const MineFloor& floor = *def.mine;
	// Fewer than three colours are passed over, because rocks and rubble pick theirs by an index
	// from 0 to 2.
	if (floor.rock_colors.size() >= 3) palette = colours(floor.rock_colors);
	if (!floor.glow_colors.empty()) glow = colours(floor.glow_colors);
	glow_chance = floor.glow_chance;
	if (!floor.liquid_color.empty()) liquid = Colour(floor.liquid_color);
}

mat4 stretched(vec3 at, vec3 size, float yaw = 0) {
	// The columns of the turn are scaled, so size applies along the piece's own axes, before it is
	// turned. As the turn is about y, the second column stays upright with the height in it, which
	// wall_detail reads back.
	const mat3 turn = yawed(yaw);
	return placed(at, mat3(turn[0] * size.x, turn[1] * size.y, turn[2] * size.z));
}

// Drawn white and of unit size: the tint and the size come with each place, so one model does for
// stones by the wall and for crust on lava.
void side_stone(MeshKit& kit) {
	kit.kind = KIND_STONE;
	kit.blob({}, vec3(1), {}, 0.18f, 7, 4);
}

// What has come off the wall, and blocks nobody.
void rubble(MeshKit& kit) {
	kit.kind = KIND_STONE;
	// The middle number is a stone's size, not its height. Its centre is raised by only a fifth of
	// that, 0.022 for the first, so that the stones sit in the ground.
	constexpr vec3 stones[] = {
		{0, 0.11f, 0}, {0.22f, 0.07f, 0.1f}, {-0.17f, 0.06f, 0.14f}, {0.05f, 0.045f, 0.27f}, {-0.3f, 0.05f, -0.02f}};
	for (const vec3& one: stones)
		kit.blob({one.x, 0.2f * one.y, one.z}, {one.y, 0.75f * one.y, 0.85f * one.y}, {}, 0.2f, 6, 3);
}

void thorn(MeshKit& kit, Colour colour) { kit.cone({}, 0.1f, 0.5f, colour, 5); }

void crystals(MeshKit& kit, Colour colour) {
	// The crystals begin a little below zero, so that their feet are hidden in the rock.
	kit.cone({0, -0.04f, 0}, 0.08f, 0.34f, colour, 5);
	kit.cone({0.09f, -0.04f, 0.02f}, 0.055f, 0.22f, colour.lightened(0.15f), 5, rolled(-0.4f));
	kit.cone({-0.08f, -0.04f, 0.03f}, 0.05f, 0.18f, colour.darkened(0.1f), 5, rolled(0.5f));
}

// Light doesn't reach far into the rock: the masses between the ways sink into the dark.
float Rocks::depth(int col, int row) const {
	// Looks at square rings one, two and three tiles away, and the first that holds anything but
	// rock decides. A rock that touches the floor, if only at a corner, gets 0; one with no
	// opening within three tiles gets 0.82.
	for (int away = 1; away <= 3; ++away)
		for (int i = -away; i <= away; ++i)
			for (const ivec2 at: {ivec2(i, -away), ivec2(i, away), ivec2(-away, i), ivec2(away, i)})
				if (!is_rock(col + at.x, row + at.y)) return away == 1 ? 0 : away == 2 ? 0.4f : 0.66f;
	return 0.82f;
}

void Rocks::rock(int col, int row) {
	if (in_mine && zone != "ruins") buried = depth(col, row);  // on those lies earth, which is dark enough
	const float x = float(col), z = float(row);
	const bool inner = is_rock(col + 1, row) && is_rock(col - 1, row) && is_rock(col, row + 1) && is_rock(col, row - 1);
	const float height = draw(1.8, 2.8) + (inner ? 0.5f : 0.f);
	const int64_t shade = rng.whole(0, 2);
	// Ruins leave here, after the same two draws as other rock. Heights of 1.8 to 3.3 become walls
	// of 0.9 to 1.35.
	if (zone == "ruins") return ruin_wall(col, row, 0.9f + (height - 1.8f) * 0.3f, seen(palette[size_t(shade)]));
	// Taken from the tile and not from rng, so form and turn don't depend on what was drawn
	// before. The number, 0 to 96, serves as the angle in radians too.
	const int chance = int(text_hash(to_key({col, row})) % 97), form = chance % PropModels::CRAGS;
	const mat4 at = stretched({x + 0.5f, -0.05f, z + 0.5f}, {0.82f, height, 0.82f}, float(chance));
	const auto crag = [=](MeshKit& kit) { PropModels::crag(kit, form); };
	// There is one model for each form; the colour comes as a tint. The shade is drawn a third of
	// the way to the first colour, so that neighbours don't differ too much.
	list.add(fmt::format("crag {}", form), crag, at, seen(palette[size_t(shade)].mixed(palette[0], 0.35f)));
	if (rng.chance(0.5)) {
		const float along = draw(0.2, 0.8);
		const int64_t other = rng.whole(0, 2);
		list.add("side stone", side_stone, stretched({x + along, 0.2f * height, z + 0.85f}, {0.45f, 0.35f, 0.35f}),
			seen(palette[size_t(other + 1) % 3]));
	}
	// Details belong to rocks on the map itself; those in the dark around it go without.
	if (in_mine && lost == 0) wall_detail(col, row, {form, at});
}

// Old masonry, with joints on the face that is seen.
void Rocks::ruin_wall(int col, int row, float top, Colour colour) {
	const vec3 foot(float(col) + 0.5f, 0, float(row) + 0.5f);
	const auto stone = [](MeshKit& kit) {
		kit.kind = KIND_STONE;
		kit.box({}, vec3(1), {});
	};
	walls.add({col, row}, top, colour);
	// With rock to the south the face is hidden, so it needs neither joints nor a sight before it.
	if (is_rock(col, row + 1)) return;
	sight(col, row, foot + vec3(0, 0, 0.5f));
	// Only whole courses get joints: a top of 0.9 or 1.2 has two, and 1.35 has three.
	for (int course = 0; course < int(top / 0.42f); ++course) {
		// The upright joint changes sides with each course and each column, so that none stands
		// right above another. Columns below zero work too, since a remainder of -1 also counts as
		// true.
		const float height = 0.42f * float(course + 1), joint = (course + col) % 2 ? 0.25f : -0.25f;
		// The face is at 0.5; at 0.505 and 0.02 thick, a joint stands out of it by 0.015 and isn't
		// swallowed by the wall.
		list.add(
			"masonry", stone, stretched(foot + vec3(0, height, 0.505f), {1, 0.035f, 0.02f}), colour.darkened(0.3f));
		list.add("masonry", stone, stretched(foot + vec3(joint, height - 0.21f, 0.505f), {0.035f, 0.38f, 0.02f}),
			colour.darkened(0.3f));
	}
}

// Where the viewer sees it: on the face toward him, or on top when other rocks stand before it.
vec3 Rocks::surface(const Crag& crag, vec3 wanted, bool open) const {
	// Looks back at the crag from four units off. From the front, x and height are kept and the
	// depth is found; from above, x and z are kept and the height is found.
	const vec3 away = open ? vec3(0, 0, 4) : vec3(0, 4, 0);
	return PropModels::crag_surface(crag.form, crag.at, wanted + away, -glm::normalize(away));
}

// Some steps apart, so that each has the dark around it.
void Rocks::sight(int col, int row, vec3 foot, float lean) {
	constexpr float APART = 4.2f;
	// A sight needs light in this mine, a place that isn't in the dark, and open ground to the
	// south that isn't liquid.
	if (lost > 0 || glow_chance <= 0 || is_rock(col, row + 1) || land.at(col, row + 1) == 'l') return;
	const vec2 here(col, row);
	for (const vec2 each: sights)
		if (glm::distance(each, here) < APART) return;
	Rng chance(text_hash(to_key({col, row})) + 11);  // of its own: the rocks stand as they stood
	// A place that fails here isn't remembered, so another close by may still have its turn.
	if (!chance.chance(0.55)) return;
	sights.push_back(here);
	const Colour light = glow[size_t(chance.whole(0, int64_t(glow.size()) - 1))];
	add_cave_sight(list, {zone, foot, light, palette[0], lean}, chance);
}

void Rocks::wall_detail(int col, int row, const Crag& crag) {
	const float x = float(col), z = float(row), height = crag.at[1].y;
	const bool open = !is_rock(col, row + 1);
	if (open) {
		// Two points on the face, one unit of height apart: the difference in z is how far the
		// wall leans. The lower one, brought down to the floor, is where the sight stands.
		const vec3 low = surface(crag, {x + 0.5f, 0.15f, z}, true), high = surface(crag, {x + 0.5f, 1.15f, z}, true);
		sight(col, row, low * vec3(1, 0, 1), high.z - low.z);
	}
	if (zone == "fungal") {
		// A closed rock stops before the chance is drawn, so it takes nothing from the shared
		// stream. The same goes for lava below.
		if (!open || !rng.chance(glow_chance * 2.2)) return;
		const float along = draw(0.25, 0.75), up = draw(0.2, 0.9);
		const mat4 at = placed(surface(crag, {x + along, up, z}, true));
		list.add(
			"mushroom stem",
			[](MeshKit& kit) {  // out of the wall, and then up
				kit.rod({0, -0.05f, -0.08f}, {0, 0.02f, 0.1f}, 0.045f, 0.038f, "e8e0c8", 6);
				kit.rod({0, 0.01f, 0.09f}, {0, 0.15f, 0.14f}, 0.038f, 0.03f, "e8e0c8", 6);
			},
			at);
		glowing(
			"mushroom", pick(glow),
			[](MeshKit& kit, Colour colour) {
				kit.sphere({0, 0.16f, 0.14f}, {0.14f, 0.07f, 0.13f}, colour, 10, 5);
			},
			at);
	} else if (zone == "lava") {
		if (!open || !rng.chance(glow_chance * 1.5)) return;
		const float from = draw(0.2, 0.8), to = draw(0.2, 0.8), top = draw(0.6, 1.4);
		const vec3 foot = surface(crag, {x + from, 0.05f, z}, true), way = surface(crag, {x + to, top, z}, true) - foot;
		// The middle column is the whole way from foot to top, so the cylinder of height 1 is
		// slanted to run exactly between the two points, while its ends stay level.
		glowing(
			"vein", "ff7a2a", [](MeshKit& kit, Colour colour) { kit.cylinder({}, 0.04f, 0.02f, 1, colour, 4); },
			placed(foot, mat3(vec3(1, 0, 0), way, vec3(0, 0, 1))));
	} else if (rng.chance(glow_chance)) {
		const bool abyss = zone == "abyss";
		// On a closed rock the height given here doesn't matter: surface then looks from above and
		// finds the top.
		const vec3 at = surface(crag, {x + 0.5f, (abyss ? 0.7f : 0.6f) * height, z + 0.6f}, open);
		glowing(
			abyss ? "thorn" : "crystal", pick(glow), abyss ? thorn : crystals, placed(at, pitched(open ? 0.6f : 0.2f)));
		// Icicles come only along with a crystal, on the same roll, and hang because the cone is
		// turned over by half a turn.
		if (zone == "frost" && open)
			glowing(
				"icicle", "e0f4ff",
				[](MeshKit& kit, Colour colour) { kit.cone({}, 0.06f, 0.4f, colour, 5, pitched(PI)); },
				placed(surface(crag, {x + 0.3f, 0.75f * height, z}, true)));
	}
}

void Rocks::abyss_pool(int col, int row) {
	const float x = float(col), z = float(row);
	// The radius is larger than the 0.707 from a tile's middle to its corner, so neighbouring
	// discs overlap and leave no holes.
	list.add(
		"abyss", [](MeshKit& kit) { kit.disc({}, 0.78f, "06030c", 12); }, placed({x + 0.5f, POOL, z + 0.5f}));
	// Motes float only along the shore, where at least one of the four sides isn't liquid.
	const bool edge =
		!is('l', col + 1, row) || !is('l', col - 1, row) || !is('l', col, row + 1) || !is('l', col, row - 1);
	if (!edge || !rng.chance(0.7)) return;
	const float dx = draw(0.15, 0.85), dz = draw(0.15, 0.85);
	glowing(
		"mote", liquid.lightened(0.25f),
		[](MeshKit& kit, Colour colour) {
			kit.sphere({}, {0.05f, 0.03f, 0.05f}, colour, 6, 3);
		},
		placed({x + dx, POOL + 0.06f, z + dz}), 2.8f);
}

void Rocks::lava_pool(int col, int row) {
	const float x = float(col), z = float(row);
	// Of radius 1, so that the pool and the bright patch on it differ only in size and colour.
	const auto disc = [](MeshKit& kit, Colour colour) { kit.disc({}, 1, colour, 12); };
	glowing("pool", liquid.darkened(0.3f), disc, placed({x + 0.5f, POOL, z + 0.5f}, 0, 0.78f), 2.8f);
	if (rng.chance(0.45)) {
		const float dx = draw(0.3, 0.7), dz = draw(0.3, 0.7), size = draw(0.14, 0.3);
		// Raised by 0.012, so that it doesn't lie in one plane with the pool and flicker. Its
		// colour gives it a key of its own, so the reach of 0 leaves the pool's 2.8 alone.
		glowing("pool", liquid.lightened(0.2f), disc, placed({x + dx, POOL + 0.012f, z + dz}, 0, size), 0);
	}
	if (!rng.chance(0.35)) return;
	const float dx = draw(0.2, 0.8), dz = draw(0.2, 0.8);
	list.add("side stone", side_stone, stretched({x + dx, POOL + 0.03f, z + dz}, {0.22f, 0.05f, 0.18f}), "2a1612");
}

void Rocks::foot_of_wall(int col, int row) {
	Rng chance(text_hash(to_key({col, row})) + 5);  // of its own: the rocks stand as they stood
	// Points toward the rock, with -1, 0 or 1 on each axis. Rock on both sides cancels out: in a
	// passage one tile wide nothing is laid against the walls.
	const vec2 wall =
		vec2(is_rock(col + 1, row) - is_rock(col - 1, row), is_rock(col, row + 1) - is_rock(col, row - 1));
	if (wall == vec2(0) || !chance.chance(0.6)) return;
	const float along = float(chance.real(-0.3, 0.3)), yaw = float(chance.real(0, 6.28)),
				size = float(chance.real(0.7, 1.25));
	// From the middle of the tile 0.3 toward the wall, then along it. Swapping x and y gives that
	// direction: a wall at (0, -1) is followed along (-1, 0). In a corner the shift runs on the
	// diagonal instead.
	const vec2 at = vec2(col, row) + 0.5f + 0.3f * wall + along * vec2(wall.y, wall.x);
	const Colour colour = palette[size_t(chance.whole(0, 2))].lightened(0.06f);
	const CaveWall wall_here{zone, {at.x, 0, at.y}, {}, colour};
	if (chance.chance(0.3)) add_cave_litter(list, wall_here, yaw, chance);
	else list.add("rubble", rubble, placed({at.x, 0, at.y}, yaw, size), colour);
}

void Rocks::floor_detail(int col, int row) {
	const char tile = Maps::tile(def, {col, row});
	const vec3 here(float(col) + 0.5f, 0, float(row) + 0.5f);
	if ((tile == 'm' || tile == 'x') && zone != "ruins") foot_of_wall(col, row);
	// Liquid ends here. Everywhere but in the abyss it is drawn as lava, in the floor's own colour
	// if it has one.
	if (tile == 'l') return zone == "abyss" ? abyss_pool(col, row) : lava_pool(col, row);
	if (tile == 'i') {
		const auto ice = [](MeshKit& kit) {
			kit.kind = KIND_GLASS;
			kit.disc({}, 0.74f, "d4ecf8", 12);
		};
		// Just above the ground, with the cracks higher still at 0.03, so that the layers don't
		// share a plane.
		list.add("ice", ice, placed(here + vec3(0, 0.014f, 0)));
		if (!rng.chance(0.14)) return;
		const float dx = draw(-0.3, 0.3), dz = draw(-0.3, 0.3), yaw = draw(0, PI);
		const auto crack = [](MeshKit& kit) {
			kit.kind = KIND_GLASS;
			kit.box({}, {0.5f, 0.004f, 0.03f}, "ffffff");
		};
		list.add("crack", crack, placed(here + vec3(dx, 0.03f, dz), yaw));
	} else if (zone == "ruins" && (tile == 'm' || tile == 'x')) {
		const Colour slab = (col + row) % 2 ? "7e796b" : "8c8676";
		// Half its thickness up, so that it rests on the ground; 0.94 wide leaves a joint of 0.06
		// between slabs.
		list.add(
			"slab",
			[](MeshKit& kit) {
				kit.kind = KIND_STONE;
				kit.box({}, {0.94f, 0.024f, 0.94f}, {});
			},
			placed(here + vec3(0, 0.012f, 0)), slab.darkened(0.05f * float((5 * col + 3 * row) % 3)));
	}
}

// No floor hangs in nothing: around it is more rock, and less and less light.
void Rocks::go_on_in_the_dark() {
	for (int row = -FAR; row < def.height + FAR; ++row)
		for (int col = -FAR; col < def.width + FAR; ++col) {
			// How many tiles outside the map, and 0 within it: column -3 gives 3, and the second
			// column past the right edge gives 2.
			const int beside = std::max({-col, col - def.width + 1, 0}),
					  behind = std::max({-row, row - def.height + 1, 0});
			lost = std::min(1.f, std::hypot(float(beside), float(behind)) / FAR);
			// Places on the map have 0 and were done before; from 1 on it would be wholly dark, so
			// nothing is drawn. Three tiles beside and four behind make 5/7, about 0.71.
			if (lost > 0 && lost < 1 && is_rock(col, row)) rock(col, row);
		}
	// Back to the light, or whatever is drawn later would come out dark and without details.
	lost = 0;
}
}

TilePieces::Pieces TilePieces::rocks(const MapDef& def) {
	if (def.kind == MapKind::outdoor) return {};
	Rocks rocks(def);
	// Rocks, then floor, then the dark around: all three draw from the same random numbers, so
	// another order would change the look of every mine.
	rocks.land.each([&](int col, int row) {
		if (rocks.is_rock(col, row)) rocks.rock(col, row);
	});
	if (rocks.in_mine)
		for (int row = 0; row < def.height; ++row)
			for (int col = 0; col < def.width; ++col) rocks.floor_detail(col, row);
	if (rocks.in_mine) rocks.go_on_in_the_dark();
	if (rocks.zone != "ruins") return rocks.list.take();
	// Only now are all walls known, those in the dark included. The edges go into the list, so
	// this must come before take, which moves the pieces out and leaves the list spent.
	rocks.walls.add_edges(rocks.list);
	TilePieces::Pieces all = rocks.list.take();
	// The body of the walls is one piece made for this map, and is added by hand because it
	// doesn't go through the list.
	all.push_back(rocks.walls.body());
	return all;
}
