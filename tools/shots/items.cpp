// Items as the interface shows them: one in each cell, on the ground of a slot.
#include "shot.h"

#include "data/items.h"
#include "engine/drawing/shapes.h"
#include "engine/drawing/view.h"
#include "engine/text/sign.h"
#include "models/item_models.h"
#include "models/kit_material.h"
#include "models/model_cache.h"

#include <cmath>

static bool wanted_item(const Item& item, const std::string& words) {
	for (size_t from = 0; from <= words.size();) {
		const size_t to = std::min(words.find(',', from), words.size());
		const std::string_view word = std::string_view(words).substr(from, to - from);
		if (word == item.id || word == item.model.family) return true;
		from = to + 1;
	}
	return false;
}

static Picture cell(const Item& item, int side, float yaw, bool name) {
	View view;
	view.size = {side, side};
	view.background = "e9d3a6";
	view.ambient = "d8dde6";
	view.ambient_energy = 0.62f;
	view.sun.turn(-48, -32);
	view.sun.energy = 1.05f;
	view.sun.colour = "fff3e0";
	view.fill.turn(-20, 150);
	view.fill.energy = 0.3f;
	view.fill.colour = "c8d8ff";
	view.tone.film = false;
	view.finest = Detail::full;
	const vec3 aloft(0, 20, 0);  // near the ground, glass would be ice and what glows lava
	view.camera.height = 1;
	view.camera.target = aloft;
	view.camera.position = aloft + vec3(0, 12, 12);
	const ModelRef model = ModelCache::item(item.id);
	const Box box = model->bounds();
	const vec3 size = box.size();
	const float scale = ItemModels::part_of_picture(item.id) * 0.78f / std::max({size.x, 1.1f * size.y, size.z, 0.05f});
	Shape& shape = view.scene.add<Shape>("item", model, KitMaterial::shared());
	shape.rotation.y = yaw - 0.35f;
	shape.scale = vec3(scale);
	shape.position = aloft - (yawed(yaw - 0.35f) * box.centre()) * scale;
	if (name) {
		TextSign& label =
			view.scene.add<TextSign>("name", std::string(item.id), TextStyle{.size = 15}, Ink{"4a3222", "fff4d8", 2});
		label.position = aloft + vec3(0, -0.3f, 0.38f);
		label.faces_camera = true;
	}
	view.draw();
	return view.read();
}

static const Shot icons("items",
	"id=parsnip,... or families: root,... (otherwise all, from= on, count=80) columns=10 cell=96 (pixels) yaw=0 "
	"names=0",
	[](const Wanted& wanted) {
		const std::string words = wanted.text("id");
		const size_t from = size_t(wanted.number("from", 0)), count = size_t(wanted.number("count", 80));
		std::vector<Picture> cells;
		size_t i = 0;
		for (const Item& item: ITEMS) {
			if (!words.empty() && !wanted_item(item, words)) continue;
			if (i++ < from || cells.size() >= count) continue;
			cells.push_back(cell(item, int(wanted.number("cell", 96)), glm::radians(wanted.number("yaw", 0)),
				wanted.number("names", 0) > 0));
		}
		return sheet(cells, int(wanted.number("columns", 10)));
	});
