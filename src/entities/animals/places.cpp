// Where an animal likes to be, and where there is room for it.
#include "base/ground.h"
#include "entities/animals/flock.h"
#include "rules/animals/herd.h"

#include <algorithm>

vec2 Flock::place_now(const One& one) const {
	const Animal& animal = record(one);
	if (outside() && animal.ox && animal.oy) {
		const vec2 left(float(*animal.ox), float(*animal.oy));
		return Paddock(*game.here).open(left) ? left : room_near(left, one);
	}
	if (hungry(one)) return before_trough(one);
	return room_near(sleeps(one) ? bed(one) : haunt(one), one);
}

vec2 Flock::haunt(const One& one) const {
	const vec2 liked = one.temper.haunt;
	if (const One* const friendly = one.temper.follows < 0 ? nullptr : find(one.building, size_t(one.temper.follows)))
		return haunt(*friendly) + one.temper.aside * (0.6f + one.beast.shown().radius);
	if (outside()) {
		const vec2 front = door_of(one.building).value_or(Door{}).front;
		return front + vec2(11 * (liked.x - 0.5f), 1 + 5.5f * liked.y);
	}
	const MapDef& room = *game.here->def;
	const vec2 low(1.8f, 2.8f), high(float(room.width) - 2, float(room.height) - 2.2f);
	return low + liked * (high - low);
}

// All of them like to lie beside a heater.
vec2 Flock::bed(const One& one) const {
	const std::vector<vec2> warm = things("heater");
	if (warm.empty()) return haunt(one);
	return warm[one.place % warm.size()] + vec2(0, 1);
}

std::optional<Tile> Flock::trough(const One& one) const {
	std::vector<Tile> all_troughs;
	for (const Spot& spot: game.here->def->spots)
		if (spot.kind == SpotKind::trough) all_troughs.push_back(spot.tile);
	if (all_troughs.empty()) return {};
	return all_troughs[one.place % all_troughs.size()];
}

vec2 Flock::before_trough(const One& one) const {
	return middle_on_map(*trough(one)) + vec2(0, 0.6f + 0.6f * one.beast.shown().radius);
}

std::vector<vec2> Flock::things(std::string_view item) const {
	std::vector<vec2> found;
	for (const Prop& prop: game.here->def->props)
		if (prop.id == item) found.push_back(middle_on_map(prop.tile));
	for (const auto& [tile, object]: game.here->map.objects)
		if (const Placed* placed = std::get_if<Placed>(&object); placed && placed->id == item)
			found.push_back(middle_on_map(tile));
	return found;
}

bool Flock::may_be(vec2 point, const One& one) const {
	if (!Paddock(*game.here).open(point)) return false;
	if (outside()) return glm::distance(point, door_of(one.building).value_or(Door{}).front) <= float(Herd::REACH);
	const MapDef& room = *game.here->def;
	if (point.x < 1.5f || point.y < 2.2f || point.x > float(room.width) - 1.5f || point.y > float(room.height) - 1.8f)
		return false;
	if (one.beast.shown().kind.family != CreatureFamily::bird) return true;
	const std::vector<vec2> claws = things("auto_grabber");  // hens walk round them
	return std::none_of(claws.begin(), claws.end(), [=](vec2 claw) { return glm::distance(claw, point) < 2; });
}

bool Flock::fits(vec2 point, const One& one) const {
	return Paddock(*game.here).has_room(point, 0.9f * one.beast.shown().radius);
}

// In rings around the place that it would like. In a narrow pen it makes do with less room.
vec2 Flock::room_near(vec2 wanted, const One& one) const {
	bool narrow = false;
	const auto free = [&](vec2 point) {
		return may_be(point, one) && (narrow || fits(point, one)) &&
			   std::none_of(all.begin(), all.end(), [&](const auto& other) {
				   const float room = 1.1f * (one.beast.shown().radius + other->beast.shown().radius);
				   return other.get() != &one && glm::distance(other->beast.goal(), point) < room;
			   });
	};
	for (const float within: {3, 9}) {
		if (free(wanted)) return wanted;
		for (float far = 0.5f; far < within; far += 0.5f)
			for (int i = 0; i < 12; ++i) {
				const float turn = 2 * PI * float(i) / 12 + far;
				const vec2 point = wanted + far * vec2(std::cos(turn), std::sin(turn));
				if (free(point)) return point;
			}
		narrow = true;
	}
	return one.beast.at();
}

// Who walks gives way to who stands; two who stand too close move apart. Those who eat or sleep stay where they are.
void Flock::keep_apart(float seconds) {
	for (const auto& one: all) {
		if (one->way != One::lives || one->to_bed || hungry(*one)) continue;
		for (const auto& other: all) {
			if (one == other || !other->beast.shown().visible) continue;
			const vec2 from = one->beast.at() - other->beast.at();
			const float room = 0.9f * (one->beast.shown().radius + other->beast.shown().radius);
			const float far = glm::length(from);
			if (far >= room || far <= 0.001f) continue;
			const vec2 aside = from / far * std::min(room - far, 0.8f * seconds);
			if (fits(one->beast.at() + aside, *one) || !fits(one->beast.at(), *one)) one->beast.push(aside);
		}
	}
}
