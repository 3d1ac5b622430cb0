#include "rules/farm/overgrowth.h"

#include "maps/maps.h"
#include "rules/farm/farm_rules.h"

#include <algorithm>
#include <cmath>

namespace {
enum Company { stones, twigs, weeds };

Company company_of(const Debris& debris) {
	return debris.k == DebrisKind::weeds ? weeds : debris.k == DebrisKind::stone ? stones : twigs;
}

struct Heart {
	Tile at;
	double reach;  // of what gathers there, in tiles
};

// Frost and ploughs bring up stones around boulders; twigs fall from trees and from dead wood.
std::optional<Company> draws(const MapObject& object) {
	if (std::holds_alternative<Tree>(object)) return twigs;
	const Debris* debris = std::get_if<Debris>(&object);
	if (!debris || debris->size < 2) return {};
	return debris->k == DebrisKind::boulder ? stones : twigs;
}

std::vector<Heart> hearts(const Ctx& ctx, const std::vector<Tile>& ground, Company company) {
	constexpr size_t TILES_EACH = 90;  // of open ground, for every patch of weeds
	std::vector<Heart> all;
	for (const auto& [tile, object]: ctx.map.objects)
		if (draws(object) == company) all.push_back({tile, ctx.rng.real(1, 4.5)});
	for (size_t i = 0; i < ground.size(); i += TILES_EACH) {
		const Tile tile = ctx.rng.pick(ground);
		const double reach = ctx.rng.real(1.5, 5);
		if (company == weeds || i == 0) all.push_back({tile, reach});
	}
	return all;
}

// Above 0 within reach of a heart. No scythe gets to the edge of the land, and weeds hold out there.
double liking(const Ctx& ctx, const std::vector<Heart>& hearts, Tile tile, Company company) {
	double most = -9;
	for (const Heart& heart: hearts) {
		const double right = tile.col - heart.at.col, down = tile.row - heart.at.row;
		most = std::max(most, heart.reach - std::sqrt(right * right + down * down));
	}
	if (company != weeds) return most;
	for (const Tile side: {Tile{1, 0}, Tile{-1, 0}, Tile{0, 1}, Tile{0, -1}})
		if (Maps::base_solid(*ctx.def, tile + side)) most = std::max(most, 1.0);
	return most;
}
}

void Overgrowth::settle(const Ctx& ctx) const {
	constexpr double LOOSE = 3;  // how far some stray, in tiles: without it each group would be a full disc
	std::vector<Tile> open;
	for (const Tile tile: ground)
		if (!FarmRules::occupied(ctx, tile)) open.push_back(tile);
	for (const Company company: {stones, twigs, weeds}) {
		if (open.empty()) return;
		const std::vector<Heart> near = hearts(ctx, open, company);
		std::vector<std::pair<double, Tile>> places;
		for (const Tile tile: open) {
			const double stray = ctx.rng.real(0, LOOSE);
			places.emplace_back(liking(ctx, near, tile, company) - stray, tile);
		}
		std::stable_sort(places.begin(), places.end(), [](const auto& a, const auto& b) { return a.first > b.first; });
		size_t next = 0;
		for (const Debris& thing: things)
			if (company_of(thing) == company && next < places.size())
				FarmRules::put_obj(ctx, places[next++].second, thing);
		open.clear();
		for (; next < places.size(); ++next) open.push_back(places[next].second);
	}
}
