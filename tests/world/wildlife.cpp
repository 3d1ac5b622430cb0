// The small animals of the maps.
#include "world/creatures/wildlife.h"

#include "base/ground.h"
#include "maps/maps.h"
#include "world/people/figure.h"

#include <doctest/doctest.h>

#include <set>

namespace {
// The members are built in the order in which they are declared: wild takes both the scene and the
// map definition, so it has to stay last. Its predicate captures this, so a copied or moved Land
// would go on asking the old one.
struct Land {
	explicit Land(
		std::string_view id, Season season = Season::summer, int64_t time = 1200, Weather weather = Weather::sun)
		: def(Maps::get_def(id)),
		  wild(scene, {*def, season, weather, time, [this](Tile tile) { return !Maps::base_solid(*def, tile); }}) {}
	std::shared_ptr<const MapDef> def;
	Object scene;
	Wildlife wild;

	// Takes the first child of the scene as the parent of the animals. Whatever a test adds to the
	// scene, such as the visitor, must therefore come after wild is built.
	const std::vector<std::unique_ptr<Object>>& all() const { return scene.children()[0]->children(); }
	std::set<std::string> kinds() const {
		std::set<std::string> found;
		// The cast to a reference throws if a child is not a Creature, so a stray object fails the
		// test instead of being passed over.
		for (const auto& each: all()) found.insert(std::string(dynamic_cast<Creature&>(*each).kind.id));
		return found;
	}
};
}

TEST_CASE("each outdoor map has small animals, which stay on their ground or in their water") {
	for (const std::string_view id: Maps::IDS) {
		if (!Maps::is_outdoor(id)) continue;
		CAPTURE(id);
		Land land(id);
		if (id != "secret_woods") CHECK(land.all().size() > 10);
		for (int frame = 0; frame < 600; ++frame) land.wild.advance(0.1f, {float(land.def->width) / 2, 20});
		for (const auto& each: land.all()) {
			const auto& body = dynamic_cast<Creature&>(*each);
			if (body.kind.id == "butterfly" || body.position.y > 0.1f) continue;  // in the air, or on a bench
			const Tile tile = tile_at(body.position);
			CAPTURE(body.kind.id);
			CAPTURE(tile.col);
			CAPTURE(tile.row);
			// The check after this works both ways: a body below -0.05 must be over water, and one
			// above it must not be.
			const bool swims = body.position.y < -0.05f;
			CHECK(Maps::is_water(*land.def, tile) == swims);
			if (body.kind.id == "duck") CHECK(swims);
			if (!swims) CHECK_FALSE(Maps::base_solid(*land.def, tile));
		}
	}
}

TEST_CASE("no animal stands in another, nor in whoever comes along") {
	for (const std::string_view id: {"town", "forest", "mountain", "beach", "farm"}) {
		CAPTURE(id);
		Land land(id);
		CharacterRig& visitor = land.scene.add<CharacterRig>();
		for (int frame = 0; frame < 600; ++frame) {
			land.wild.advance(0.1f, middle_on_map({land.def->width / 2, 20}));
			// Pairs are compared at frames 0, 50 and so on up to 550, twelve times a map. With j
			// below i each pair is looked at once.
			if (frame % 50 == 0)
				for (size_t i = 0; i < land.all().size(); ++i)
					for (size_t j = 0; j < i; ++j) {
						const auto &one = dynamic_cast<Creature&>(*land.all()[i]),
								   &other = dynamic_cast<Creature&>(*land.all()[j]);
						if (std::max(one.position.y, other.position.y) > 0.1f) continue;  // on a bench, or flown up
						if (one.kind.id == "butterfly" || other.kind.id == "butterfly") continue;
						CAPTURE(one.kind.id);
						CAPTURE(other.kind.id);
						// Bodies may overlap a little: with radii of 0.3 and 0.2 the centres must
						// be more than 0.35 apart.
						CHECK(glm::distance(one.position, other.position) > 0.7f * (one.radius + other.radius));
					}
		}
		std::vector<const Creature*> flock;  // others come and go meanwhile
		for (const auto& each: land.all())
			if (const auto& one = dynamic_cast<Creature&>(*each); one.kind.id == "sheep") flock.push_back(&one);
		for (const Creature* sheep: flock) {
			const Creature& body = *sheep;
			// Puts the visitor right into the sheep, then gives them 40 steps of 0.1 to come
			// apart.
			visitor.position = body.position;
			for (int frame = 0; frame < 40; ++frame) land.wild.advance(0.1f, {body.position.x + 6, body.position.z});
			CHECK(glm::distance(visitor.position, body.position) > 0.3f);
		}
	}
}

TEST_CASE("winter, rain and night keep some of them at home") {
	CHECK(Land("forest").kinds().count("butterfly"));
	CHECK_FALSE(Land("forest", Season::winter).kinds().count("frog"));
	CHECK_FALSE(Land("mountain", Season::winter).kinds().count("duck"));  // the lake is frozen, the river is not
	CHECK(Land("town", Season::winter).kinds().count("duck"));
	CHECK_FALSE(Land("forest", Season::summer, 1200, Weather::rain).kinds().count("butterfly"));
	CHECK(Land("forest", Season::summer, 1200, Weather::rain).kinds().count("frog"));
	CHECK_FALSE(Land("town", Season::summer, 2300).kinds().count("seagull"));
}

TEST_CASE("pigeons fly up before whoever comes near, and return when he has gone") {
	Land land("town");
	const vec2 square(35.5f, 25.5f), far(5, 45);
	// Counts the birds within 2 of the square that are on the ground; one in the air above it does
	// not count.
	const auto near = [&] {
		int all = 0;
		for (const auto& each: land.all())
			all += glm::distance(vec2(each->position.x, each->position.z), square) < 2 && each->position.y < 0.1f &&
				   dynamic_cast<Creature&>(*each).kind.id == "seagull";
		return all;
	};
	const int before = near();
	// Without birds at the start, the later check for none would prove nothing.
	CHECK(before >= 3);
	int startled = 0;
	for (int frame = 0; frame < 60; ++frame) {
		startled += land.wild.advance(0.1f, square);
		Object::end_frame();
	}
	CHECK(startled > 0);
	CHECK(near() == 0);
	for (int frame = 0; frame < 600; ++frame) {
		land.wild.advance(0.1f, far);
		Object::end_frame();
	}
	CHECK(near() >= 3);
}
