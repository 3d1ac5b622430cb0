// Buildings beside each other, on grass, as the game sees them or from any side.
#include "shot.h"

#include "models/kit_material.h"
#include "models/model_cache.h"
#include "stages/sample.h"

#include <cmath>

static std::vector<std::string> words_of(const std::string& text) {
	std::vector<std::string> words;
	for (size_t from = 0; from <= text.size();) {
		const size_t to = std::min(text.find(',', from), text.size());
		words.push_back(text.substr(from, to - from));
		from = to + 1;
	}
	return words;
}

static Picture draw(const Wanted& wanted, const std::string& id, const ModelParams& params) {
	const Tile size = footprint(id, params).size();
	View view;
	view.size = wanted.size;
	const std::string hour = wanted.text("hour");
	Sample::light(view, hour == "evening" ? Sample::Hour::evening
						: hour == "night" ? Sample::Hour::night
										  : Sample::Hour::noon);
	view.values.set("snow", wanted.number("snow", 0));
	view.scene.add<Shape>("ground", Sample::ground(24, 24), Sample::solid(), false).position = {-12, 0, -12};
	view.scene.add<Shape>("building", ModelCache::building(id, params), KitMaterial::walls());
	const float yaw = glm::radians(wanted.number("yaw", 0)), pitch = glm::radians(wanted.number("pitch", 44));
	const float tiles = wanted.number("tiles", 1.05f * float(std::max(size.col, size.row)) + 1);
	view.camera.target = {wanted.number("x", 0), wanted.number("y", float(size.row) * 0.2f), wanted.number("z", 0)};
	view.camera.position =
		view.camera.target + vec3(std::sin(yaw) * std::cos(pitch), std::sin(pitch), std::cos(yaw) * std::cos(pitch)) *
								 (tiles / (2 * std::tan(glm::radians(15.f))));
	view.camera.fov = 30;
	view.camera.height = 0;
	view.draw();
	return view.read();
}

static const Shot building("building",
	"id=farmhouse_0,... yaw=0 pitch=44 (degrees) tiles=10 x=0 y=1 z=0 hour=noon|evening|night snow=0..1 w=3 d=3 lid=1 "
	"full=1 wall=e9dcc0 roof=4f6f8f columns=3 (size is that of one picture)",
	[](const Wanted& wanted) {
		ModelParams params;
		if (wanted.options.count("w")) params.w = int(wanted.number("w", 3));
		if (wanted.options.count("d")) params.d = int(wanted.number("d", 3));
		params.lid = wanted.number("lid", 0) > 0;
		params.full = wanted.number("full", 0) > 0;
		params.wall = wanted.text("wall");
		params.roof = wanted.text("roof");
		std::vector<Picture> pictures;
		for (const std::string& id: words_of(wanted.text("id", "farmhouse_0,farmhouse_1,farmhouse_2")))
			pictures.push_back(draw(wanted, id, params));
		return sheet(pictures, std::min(int(wanted.number("columns", 3)), int(pictures.size())));
	});
