#include "world/map_view.h"

#include "data/coverings.h"
#include "engine/drawing/graphics.h"
#include "engine/drawing/mesh_kit.h"
#include "models/item_models.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "models/prop_models.h"
#include "world/effects/flames.h"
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
		if (group.far || !info.foot_shade) continue;
		for (const mat4& at: group.places)
			if (const auto shade = FootShade::around(*model, at)) shades.push_back(*shade);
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
			stand(*ModelCache::prop(one), placed(ModelCache::foot_of(one), float(one.yaw), float(one.s)));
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

void MapView::add_props() {
	std::vector<std::pair<ModelRef, std::vector<Copies::Copy>>> groups;
	for (const Prop& prop: def->props) {
		const ModelRef model = ModelCache::prop(prop);
		auto group =
			std::find_if(groups.begin(), groups.end(), [&](const auto& known) { return known.first == model; });
		if (group == groups.end()) group = groups.insert(group, {model, {}});
		group->second.push_back({placed(ModelCache::foot_of(prop), float(prop.yaw), float(prop.s))});
	}
	for (auto& [model, copies]: groups) add<Copies>("props", model, KitMaterial::shared()).set(std::move(copies));
}
