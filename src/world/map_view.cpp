#include "world/map_view.h"

#include "base/ground.h"
#include "data/coverings.h"
#include "data/l10n.h"
#include "engine/drawing/graphics.h"
#include "engine/drawing/mesh_kit.h"
#include "engine/text/sign.h"
#include "models/item_models.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "models/prop_models.h"
#include "world/effects/flames.h"
#include "world/effects/smoke.h"
#include "world/effects/spray.h"
#include "world/land/cliffs.h"
#include "world/land/drifts.h"
#include "world/land/foot_shade.h"
#include "world/land/ground.h"
#include "world/land/landscape.h"
#include "world/land/ripples.h"
#include "world/land/snow_relief.h"
#include "world/land/trails.h"
#include "world/rooms/air.h"
#include "world/rooms/dressing.h"
#include "world/rooms/room_look.h"
#include "world/rooms/room_shell.h"
#include "world/scenery/greens.h"
#include "world/scenery/scatter.h"
#include "world/tiles/tile_pieces.h"

#include <cmath>

// Before the first winter. The software renderer makes each shader anew for pictures whose sides are a power of two: these
// are of the size of the black that stands in for others.
constexpr ivec2 NO_SNOW{3, 3};

struct MapView::Scenery {
	std::map<GroundLook::Kind, ModelRef> land;
	ModelRef floor, water;
	TilePieces::Pieces rocks, fences, decks;
	ModelRef walls;  // of a room
	Dressing dressing;
	ModelRef air;
	std::vector<Scatter::Group> decoration;
	std::vector<Copies::Copy> ripples;
	std::vector<mat4> lawn, turf, flowers, footprints, runners;
	TextureRef landscape;  // outdoors
	std::shared_ptr<Texture> snow = std::make_shared<Texture>(Picture(NO_SNOW));
	std::shared_ptr<const Picture> greens;
};

static std::map<std::string, std::shared_ptr<const void>>& kept() {
	static std::map<std::string, std::shared_ptr<const void>> all;
	return all;
}

void MapView::clear_cache() { kept().clear(); }

static ModelRef model_of(MeshData mesh) { return mesh.empty() ? nullptr : std::make_shared<Model>(std::move(mesh)); }

std::shared_ptr<const MapView::Scenery> MapView::scenery(const std::shared_ptr<const MapDef>& def, const Style& style) {
	std::string rows;
	for (const std::string& row: def->rows) rows += row;
	const std::string key = fmt::format("{}|{}|{}|{}", def->id, style.wallpaper, style.flooring, text_hash(rows));
	const bool keep = !Maps::mine_floor(def->id);  // each of them is seen once
	if (const auto known = kept().find(key); keep && known != kept().end())
		return std::static_pointer_cast<const Scenery>(known->second);

	const Terrain terrain(*def);
	auto parts = std::make_shared<Scenery>();
	const bool room = def->kind == MapKind::indoor;
	if (room) parts->floor = model_of(RoomShell::floor(*def, style.flooring));
	else
		for (auto& [kind, mesh]: Ground::by_kind(Ground::land(terrain, style.flooring)))
			parts->land[kind] = model_of(std::move(mesh));
	parts->rocks = TilePieces::rocks(*def);
	parts->fences = TilePieces::fences(*def);
	parts->decks = TilePieces::decks(*def);
	if (room) parts->walls = RoomShell::walls(*def, style.wallpaper);
	if (def->kind != MapKind::outdoor) parts->dressing = dressing(*def);
	if (room) parts->air = model_of(room_air(*def, parts->dressing.flames));
	const Greens greens(terrain);
	parts->decoration = Scatter::decoration(greens);
	for (auto* more: {Scatter::shores, Scatter::ways, Scatter::sights})
		for (Scatter::Group& group: more(greens)) parts->decoration.push_back(std::move(group));
	parts->water = model_of(Ground::water(terrain));
	parts->ripples = Ripples::around(terrain, parts->decoration, parts->decks);
	parts->lawn = Scatter::lawn(greens, blade_density);
	parts->turf = Scatter::turf(greens, blade_density);
	parts->flowers = Scatter::flowers(greens, blade_density);
	parts->footprints = Trails::footprints(terrain);
	parts->runners = Trails::runners(terrain);
	if (def->kind == MapKind::outdoor) {
		const Cliffs cliffs(terrain);
		for (const ModelRef& part: cliffs.models()) parts->rocks.push_back({part, {{}}});
		for (Scatter::Group& group: cliffs.plants()) parts->decoration.push_back(std::move(group));
		for (const mat4& at: cliffs.lawn(blade_density)) parts->lawn.push_back(at);
		parts->landscape = std::make_shared<Texture>(landscape(terrain));
		parts->greens = std::make_shared<Picture>(greens.picture());
	}
	if (keep) kept()[key] = parts;
	return parts;
}

static const MaterialRef& ground_material(GroundLook::Kind kind) {
	static const std::vector<MaterialRef> materials = [] {
		const auto turf = std::make_shared<Texture>(
			Picture::load(Graphics::folder() + "/assets/meadow-turf-v10.png"), Texture::Use{true, true, true});
		std::vector<MaterialRef> all;
		for (const char* shader:
			{"ground", "ground_paving", "ground_boards", "ground_sand", "ground_slabs", "ground_cave", "ground_lane"}) {
			auto made = std::make_shared<Material>(shader, Blend::none, 50);  // late, see Material::order
			made->set("turf_tex", turf);
			all.push_back(made);
		}
		return all;
	}();
	return materials[size_t(kind)];
}

// Around a fountain the stones lie in circles.
static MaterialRef ground_material(const MapDef& land, GroundLook::Kind kind) {
	constexpr float REACH = 4.7f;
	for (const Building& one: land.buildings) {
		if (one.id != "fountain" || kind != GroundLook::paving) continue;
		auto paved = std::make_shared<Material>(*ground_material(kind));
		const vec3 middle = ModelCache::foot_of(one);
		paved->set("rings", vec3(middle.x, middle.z, REACH));
		return paved;
	}
	return ground_material(kind);
}

constexpr float BOUGHT_FLOORS = 7;  // room_floor.glsl has their patterns after those of RoomLook::Floor

static MaterialRef floor_material(const MapDef& room, std::string_view flooring) {
	const RoomLook& look = room_look(room);
	const Item* const bought = Coverings::find("floor", flooring);
	const float pattern = bought ? BOUGHT_FLOORS + float(ItemModels::pattern_of(bought->id)) : float(look.floor);
	auto made = std::make_shared<Material>("room_floor");
	made->set("laid", vec4(pattern, look.straw, look.worn, 0));
	if (bought) made->set("accent", Colour(std::string_view(Coverings::accent(*bought))));
	return made;
}

static const MaterialRef& water_material() {
	static const MaterialRef material = std::make_shared<Material>("water_tiles", Blend::over, -10);
	return material;
}

static const MaterialRef& air_material() {
	static const MaterialRef material = [] {
		auto made = std::make_shared<Material>("room_air", Blend::add);
		made->both_sides = true;
		return made;
	}();
	return material;
}

static std::vector<Copies::Copy> copies_of(const std::vector<mat4>& places) {
	std::vector<Copies::Copy> list(places.size());
	for (size_t i = 0; i < places.size(); ++i) list[i].at = places[i];
	return list;
}

static vec3 middle_of(Tile tile, int w, int h) {
	return {float(tile.col) + float(w) / 2, 0, float(tile.row) + float(h) / 2};
}

static FloorLamp lamp_at(vec3 foot, const PropModels::Light& light) {
	return {foot + vec3(0, 0.03f, 0), light.radius, light.strength, light.flicker, light.colour};
}

MapView::MapView(std::shared_ptr<const MapDef> map, const Style& style)
	: Object("map"),
	  def(std::move(map)),
	  shown_style(style),
	  land(*def) {
	const std::shared_ptr<const Scenery> parts = scenery(def, style);
	const bool room = def->kind == MapKind::indoor;
	for (const auto& [kind, model]: parts->land) add<Shape>("ground", model, ground_material(*def, kind), false);
	if (parts->floor) room_floor = add<Shape>("ground", parts->floor, floor_material(*def, style.flooring), false);
	if (room) add_surroundings();
	add_water_and_prints(*parts);
	const auto show = [&](const char* kind, const TilePieces::Pieces& pieces, const MaterialRef& material,
						  bool shadow) {
		for (const TilePieces::Piece& piece: pieces) add<Copies>(kind, piece.model, material, shadow).set(piece.copies);
	};
	show("rock", parts->rocks, def->kind == MapKind::mine ? KitMaterial::reveal() : KitMaterial::shared(), true);
	show("fence", parts->fences, KitMaterial::shared(), true);
	show("deck", parts->decks, KitMaterial::shared(), true);
	if (parts->walls) room_walls = add<Shape>("walls", parts->walls, KitMaterial::shared(), false);
	add_dressing(*parts);
	if (!parts->lawn.empty()) add_lawn(*parts);
	std::vector<Copies::Copy> shades = add_decoration(*parts);
	for (const bool sandy: {false, true})
		if (const std::vector<mat4> all = Drifts::against(land, parts->decoration, sandy); !all.empty())
			add<Copies>(
				"drifts", Drifts::mound(sandy), ground_material(sandy ? GroundLook::sand : GroundLook::natural), false)
				.set(copies_of(all));
	dress(Season::spring);
	for (const Building& building: def->buildings) add_building(building);
	add_props();
	if (def->kind == MapKind::outdoor) add_foot_shades(std::move(shades));
	find_lamps();
	for (const TilePieces::Piece& piece: parts->rocks)
		if (piece.reach > 0)
			for (const Copies::Copy& copy: piece.copies)
				lights.push_back({vec3(copy.at[3]), piece.reach, 0.55f, 0, piece.shine});
	floor_picture = std::make_shared<Texture>(floor_light(land, lights));
	landscape_picture = parts->landscape;
	snow_picture = parts->snow;
	bare_greens = parts->greens;
	if (bare_greens) greens_picture = std::make_shared<Texture>(*bare_greens);
}

// The small things of rooms, with their fires and the air that they light.
void MapView::add_dressing(const Scenery& parts) {
	if (parts.dressing.model) add<Shape>("dressing", parts.dressing.model, KitMaterial::shared());
	if (!parts.dressing.fires.empty()) {
		std::vector<Copies::Copy> burning;
		for (const vec4 fire: parts.dressing.fires) burning.push_back(flames_at(vec3(fire), fire.w));
		static_cast<Copies&>(adopt(flames())).set(std::move(burning));
	}
	if (parts.air) add<Shape>("air", parts.air, air_material(), false);
	lights = parts.dressing.lamps;
}

void MapView::add_water_and_prints(const Scenery& parts) {
	if (parts.water) add<Shape>("water", parts.water, water_material(), false);
	if (!parts.ripples.empty())
		add<Copies>("ripples", Ripples::square(), Ripples::material(), false).set(parts.ripples);
	if (!parts.footprints.empty()) {
		static const MaterialRef print = std::make_shared<Material>("footprint", Blend::over, -8);
		std::vector<Copies::Copy> prints = copies_of(parts.footprints);
		for (const mat4& at: parts.runners) prints.push_back({at, vec4(0)});  // which footprint.glsl knows them by
		add<Copies>("footprints", Ripples::square(), print, false).set(std::move(prints));
	}
}

// Answers the soft shade around what stands there.
std::vector<Copies::Copy> MapView::add_decoration(const Scenery& parts) {
	std::vector<Copies::Copy> shades;
	for (const Scatter::Group& group: parts.decoration) {
		const PropModels::Info info = PropModels::info(group.prop);
		const ModelRef model = ModelCache::prop(group.prop);
		Copies& shown = add<Copies>(group.prop, model, KitMaterial::of(group.prop), !group.far && !info.flat);
		shown.set(copies_of(group.places));
		planted.push_back({&shown, model});
		if (group.far) continue;
		for (const mat4& at: group.places) {
			if (info.foot_shade)
				if (const auto shade = FootShade::around(*model, at)) shades.push_back(*shade);
			if (info.light.radius > 0) lights.push_back(lamp_at({at[3].x, 0, at[3].z}, info.light));
		}
	}
	return shades;
}

void MapView::restyle(const Style& style) {
	if (shown_style == style || !room_floor || !room_walls) return;
	shown_style = style;
	const std::shared_ptr<const Scenery> parts = scenery(def, style);
	room_floor->model = parts->floor;
	room_floor->material = floor_material(*def, style.flooring);
	room_walls->model = parts->walls;
}

// Boats, bales and benches; houses have the shade of their eaves.
void MapView::add_foot_shades(std::vector<Copies::Copy> shades) {
	constexpr float LOW = 1.3f;
	const auto stand = [&](const Model& model, const mat4& at) {
		if (model.bounds().high.y > LOW) return;
		if (const auto shade = FootShade::around(model, at)) shades.push_back(*shade);
	};
	for (const Building& one: def->buildings)
		stand(*ModelCache::building(one.id, one.params), placed(ModelCache::foot_of(one)));
	for (const Prop& one: def->props)
		if (!one.wall && one.lift == 0)
			stand(*ModelCache::prop(one), placed(middle_of(one.tile, one.w, one.h), float(one.yaw), float(one.s)));
	foot_shades = &add<Copies>("foot shades", FootShade::plane(), FootShade::material(), false);
	foot_shades->set(std::move(shades));
}

void MapView::dress(Season season, Weather weather) {
	const bool winter = season == Season::winter, wet = weather == Weather::rain || weather == Weather::storm;
	if (winter && def->kind == MapKind::outdoor && snow_picture->picture().size == NO_SNOW)
		snow_picture->replace(snow_relief(land));
	for (const auto& [shown, in_leaf]: planted) {
		shown->model = winter ? ModelCache::bare(in_leaf) : in_leaf;
		const PropModels::Info info = PropModels::info(shown->name);
		if (info.ripens && !winter && season != Season::fall)
			shown->model = ModelCache::prop(shown->name, {.kind = "green"});
		if (info.seen == PropModels::Seen::on_fair_days) shown->visible = !winter && !wet;
		if (info.seen == PropModels::Seen::in_winter) shown->visible = winter;
		if (info.seen == PropModels::Seen::until_winter) shown->visible = !winter;
	}
	underfoot.reset();
}

// A room does not hang in the dark: the house goes on around it. Beside the walls it lies above the floor, or one would
// see there the shade of people who stand close to them.
void MapView::add_surroundings() {
	constexpr float far = 60, beyond = 1 - RoomShell::THICK, above = 0.12f;
	const float right = float(def->width) - beyond, front = float(def->height) - beyond;
	const auto plane = std::make_shared<Model>([=](MeshKit& kit) {
		const auto piece = [&](vec2 from, vec2 to, float y) {
			kit.quad({from.x, y, to.y}, {to.x, y, to.y}, {to.x, y, from.y}, {from.x, y, from.y}, {});
		};
		piece({-far, front - 1}, {far, far}, -0.06f);
		piece({-far, -far}, {beyond, front}, above);
		piece({right, -far}, {far, front}, above);
		piece({beyond, -far}, {right, beyond}, above);
	});
	auto material = std::make_shared<Material>("surroundings");
	material->set("room", vec4(beyond, beyond, right, front));
	add<Shape>("surroundings", plane, material, false);
}

void MapView::add_lawn(const Scenery& parts) {
	const ivec2 size(def->width + 2 * land.skirt, def->height + 2 * land.skirt);
	Picture white(size, 1);
	std::fill(white.pixels.begin(), white.pixels.end(), MOWN);
	lawn_mask = std::make_shared<Texture>(std::move(white), Texture::Use{false, false, false});
	const auto grow = [&](const char* name, const char* shader, const ModelRef& model,
						  const std::vector<mat4>& places) {
		auto material = std::make_shared<Material>(shader);
		material->both_sides = true;
		material->set("mask", lawn_mask);
		material->set("mask_origin", vec2(float(-land.skirt)));
		material->set("mask_size", vec2(size));
		add<Copies>(name, model, material, false).set(copies_of(places));
	};
	grow("lawn", "grass_blades", Scatter::clump(), parts.lawn);
	grow("turf", "grass_blades", Scatter::tuft(), parts.turf);
	grow("flowers", "flowers", Scatter::bloom(), parts.flowers);
}

// On the board, as large as fits; without one, floating before the house.
static std::unique_ptr<Object> name_sign(
	const std::string& text, const std::optional<MeshKit::Mark>& board, int depth) {
	Ink ink{board ? board->ink : "fff4d8", "2b1a12", 1.5f};
	if (ink.colour.g < 0.45f) ink.outline = "e3bd72";  // dark letters have a golden rim
	auto sign = std::make_unique<TextSign>("sign", L::k(text), TextStyle{.size = 44, .font = {Weight::painted}}, ink);
	sign->lit = true;
	sign->by_hand = true;
	sign->position = vec3(0, 2.4f, float(depth) / 2 + 0.09f);
	if (!board) return sign;
	const vec3 along = glm::normalize(board->turn[0]), ahead = board->turn[2];
	sign->position = board->point + 0.02f * glm::normalize(ahead);
	sign->rotation = {0, std::atan2(ahead.x, ahead.z), std::asin(along.y)};
	sign->board = board->size;
	return sign;
}

// What a building tells kit_reveal.glsl, so that it makes way as a whole for whoever walks behind it: half its width, how
// far behind its middle it ends, and how high its eaves reach over the land there, as the camera sees it, which looks down
// by 44 degrees. What is small or thin hides nobody without a roof, and stays whole: its width is 0.
static vec4 hides(const BuildingModels::Info& info) {
	constexpr float STEEP = 0.966f;
	if (info.size.col * info.size.row <= 2 && info.roofs.empty()) return {0, 0, 0, 1};
	float over = 0;
	for (const MeshKit::Mark& roof: info.roofs)
		over = std::max(over, roof.point.y + STEEP * (roof.size.y / 2 - roof.point.z));
	return over > 0 ? vec4(vec2(info.size.col, info.size.row) / 2.f, over, 1) : NO_TINT;
}

void MapView::add_building(const Building& building) {
	const vec3 middle = ModelCache::foot_of(building);
	const BuildingModels::Info& info = ModelCache::building_info(building.id, building.params);
	Shape& house = add<Shape>(building.id, ModelCache::building(building.id, building.params),
		info.slim ? KitMaterial::garlands() : KitMaterial::walls());
	house.position = middle;
	if (!info.slim) house.own = hides(info);
	if (!info.slim && house.own.x > 0)
		house.add<Shape>("veil", house.model, KitMaterial::veil(), false).own = house.own;
	for (const vec3 lamp: info.lights) {
		const vec3 at = middle + lamp;
		if (lamp.y > 2.4f) lights.push_back({{at.x, 0.03f, at.z}, 3, 1});
		else
			lights.push_back({.at = {at.x, 0.03f, at.z + (info.on_deck ? 1.35f : 0.55f)},
				.radius = 1.7f,
				.strength = info.on_deck ? 0.45f : 0.6f,
				.window = true});
	}
	for (const MeshKit::Mark& mark: info.marks)
		if (mark.name == "smoke") house.adopt(chimney_smoke(mark.point));
		else if (mark.name == "spray") house.adopt(fountain_spray(mark.point));
		else if (mark.name == "fire") {
			static_cast<Copies&>(house.adopt(flames())).set({flames_at(mark.point, mark.size.x)});
			lights.push_back({{middle.x + mark.point.x, 0.03f, middle.z + mark.point.z}, 3 * mark.size.x, 1.2f, 1});
		}
	// On a signpost the two stand on an arm each.
	const auto arm = std::find_if(
		info.marks.begin(), info.marks.end(), [](const MeshKit::Mark& mark) { return mark.name == "other arm"; });
	const bool two = arm != info.marks.end() && !building.sign.empty();
	if (two) house.adopt(name_sign(building.sign, *arm, building.h));
	const std::string& text = building.sign.empty() || two ? building.params.text : building.sign;
	if (!text.empty()) house.adopt(name_sign(text, info.name_board ? info.name_board : info.sign, building.h));
}

void MapView::put_up(const Building& building) {
	add_building(building);
	make_room(building);
	later.push_back(building);
	lamps_changed = true;
}

void MapView::add_props() {
	std::vector<std::pair<ModelRef, std::vector<Copies::Copy>>> groups;
	for (const Prop& prop: def->props) {
		vec3 at = prop.wall ? vec3(float(prop.tile.col) + 0.5f, 0, 1.5f) : middle_of(prop.tile, prop.w, prop.h);
		at.y = float(prop.lift);
		const ModelRef model = ModelCache::prop(prop);
		auto group =
			std::find_if(groups.begin(), groups.end(), [&](const auto& known) { return known.first == model; });
		if (group == groups.end()) group = groups.insert(group, {model, {}});
		group->second.push_back({placed(at, float(prop.yaw), float(prop.s))});
	}
	for (auto& [model, copies]: groups) add<Copies>("props", model, KitMaterial::shared()).set(std::move(copies));
}

void MapView::find_lamps() {
	// Furniture stands at the wall and lights the floor before it; what grows or burns in the mines, all around.
	const vec3 ahead(0, 0, def->kind == MapKind::indoor ? 0.6f : 0);
	std::vector<Copies::Copy> burning;
	for (const Prop& prop: def->props) {
		PropModels::Light light = PropModels::info(prop.id).light;
		if (light.radius <= 0) continue;
		if (!prop.params.c.empty()) light.colour = Colour(prop.params.c);
		const vec3 foot = middle_of(prop.tile, prop.w, prop.h);
		if (light.fire > 0) burning.push_back(flames_at(foot + light.flame, light.fire));
		lights.push_back(lamp_at(foot + ahead, light));
	}
	if (!burning.empty()) static_cast<Copies&>(adopt(flames())).set(std::move(burning));
	if (def->kind != MapKind::indoor || def->dim || def->greenhouse) return;
	// Lamps hang from the ceiling, which is as little seen as the front wall. Each reaches nearly to the next, so
	// that no dark pits are left between them, and corners are dim.
	const vec2 size(def->width - 2, def->height - 2), count = glm::max(glm::round(size / 6.f), 1.f);
	const vec2 apart = size / count;
	const float reach = 0.78f * std::max(apart.x, apart.y), strength = 0.13f;
	for (float row = 0.5f; row < count.y; ++row)
		for (float col = 0.5f; col < count.x; ++col)
			lights.push_back({{1 + col * apart.x, 0.03f, 1 + row * apart.y}, reach / 1.25f, strength});
}

// What the player has set down shines like the furniture of rooms, and flickers unless it is a lamp.
static PropModels::Light light_of(const Item& item) {
	if (item.model.family == "campfire")
		return {.radius = 3.6f, .strength = 1.8f, .flicker = 1, .flame = {0, 0.04f, 0}, .fire = 1};
	const bool hearth = item.model.form == "fireplace";
	PropModels::Light light = PropModels::info(hearth           ? "fireplace"
											   : item.light > 1 ? "floor_lamp"
																: "table_lamp")
								  .light;
	light.flicker = item.model.form == "lamp" ? 0 : 1;
	return light;
}

void MapView::light_things(const MapState& state) {
	std::vector<FloorLamp> found;
	std::vector<Copies::Copy> burning;
	for (const auto& [tile, object]: state.objects) {
		const Placed* thing = std::get_if<Placed>(&object);
		const Item* item = thing ? ITEMS.find(thing->id) : nullptr;
		if (!item || item->light == 0) continue;
		const PropModels::Light light = light_of(*item);
		const vec3 foot = middle_of(tile, 1, 1);
		if (light.fire > 0) burning.push_back(flames_at(foot + light.flame, light.fire));
		found.push_back(lamp_at(foot + vec3(0, 0, item->model.form == "fireplace" ? 0.6f : 0), light));
	}
	if (found == things) return;
	things = std::move(found);
	if (!fires && !burning.empty()) fires = &static_cast<Copies&>(adopt(flames()));
	if (fires) fires->set(std::move(burning));
	lamps_changed = true;
}

void MapView::set_lamp(Tile tile, float radius, float strength, float flicker) {
	if (radius > 0) set_down.set(tile, {middle_of(tile, 1, 1) + vec3(0, 0.03f, 0), radius, strength, flicker});
	else {
		set_down.erase(tile);
		std::erase_if(later, [&](const Building& one) { return one.tile == tile; });
	}
	lamps_changed = true;
}

void MapView::update_lamps() {
	if (!std::exchange(lamps_changed, false)) return;
	std::vector<FloorLamp> all = lights;
	all.insert(all.end(), things.begin(), things.end());
	for (const auto& each: set_down) all.push_back(each.second);
	floor_picture->replace(floor_light(land, all, later));
}

void MapView::light(Values& world) const {
	world.set("floor_light", floor_picture);
	world.set("landscape", landscape_picture);
	world.set("woods", greens_picture);
	world.set("snow_lies", snow_picture);
	const vec2 size(def->width + 2 * land.skirt, def->height + 2 * land.skirt);
	world.set("floor_area", vec4(float(-land.skirt), float(-land.skirt), 1.f / size));
}
