/*
 * Draws item models into small square pictures, a sheet at a time and spread over several frames.
 * icon() answers from what is made or puts the id in line; frame() then fills a sheet, places
 * models for a few milliseconds, draws when all is prepared, waits, and cuts the cells into the
 * atlas. An id stays in requested from the queue until its picture is kept, so asking again in
 * every frame doesn't draw it twice.
 */
#include "ui/kit/icon_forge.h"

#include "engine/drawing/graphics.h"
#include "engine/drawing/shapes.h"
#include "engine/drawing/view.h"
#include "models/item_models.h"
#include "models/kit_material.h"
#include "world/sky/sky.h"

#include <chrono>

constexpr float FILLED = 0.78f, AT_LEAST = 0.82f, AT_MOST = 0.94f;  // parts of a cell
constexpr float YAW = -0.35f;
constexpr vec3 ALOFT(0, 20, 0);                              // near the ground, glass would be ice and what glows lava
constexpr auto TIME_A_FRAME = std::chrono::milliseconds(4);  // for making models

IconForge::IconForge() = default;
IconForge::~IconForge() = default;

// ---- asking
UI::Art IconForge::icon(const std::string& id) {
	const auto found = made.find(id);
	if (found != made.end()) return UI::Art(atlas, found->second);
	request(id);
	return {};
}

void IconForge::request(const std::string& id) {
	if (id.empty() || has_icon(id) || requested.count(id)) return;
	requested.insert(id);
	queue.push_back(id);
}

void IconForge::prewarm(const std::vector<std::string>& ids) {
	for (const std::string& id: ids) request(id);
}

// ---- drawing
void IconForge::frame() {
	if (!Graphics::generation() || !working()) return;
	if (batch.empty()) begin_sheet();
	if (placed < batch.size()) {
		place_models();
		if (placed < batch.size()) return;
	}
	if (frames_to_read == 0) {
		if (sheet->prepare() > 0) return;
		sheet->draw();
		drawn_with = Graphics::generation();
		// Drawn in frame n, read in frame n + 2.
		frames_to_read = 2;
	} else if (--frames_to_read == 0) {
		keep_sheet();
	}
}

void IconForge::begin_sheet() {
	while (!queue.empty() && batch.size() < size_t(BATCH)) {
		batch.push_back(std::move(queue.front()));
		queue.pop_front();
	}
	sheet = std::make_unique<View>();
	sheet->size = ivec2(CELL * GRID);
	sheet->transparent = true;
	sheet->finest = Detail::full;
	sheet->ambient = "d8dde6";
	sheet->ambient_energy = 0.62f;
	sheet->sun.turn(-48, -32);
	sheet->sun.colour = "fff3e0";
	sheet->sun.energy = 1.05f;
	sheet->fill.turn(-20, 150);
	sheet->fill.colour = "c8d8ff";
	sheet->fill.energy = 0.3f;
	sheet->tone.film = false;
	Sky::neutral(sheet->values);
	sheet->camera.target = ALOFT;
	sheet->camera.position = ALOFT + vec3(0, 90, 90);
	// Six units for six rows: one unit of the scene is one cell, and place_models() counts on that
	// for sizes and steps.
	sheet->camera.height = GRID;
	placed = 0;
}

void IconForge::place_models() {
	// The axes of the picture: the camera looks down at 45 degrees, so what is up in the picture
	// also leads away from it.
	const vec3 right(1, 0, 0), up(0, std::sqrt(0.5f), -std::sqrt(0.5f));
	const auto begin = std::chrono::steady_clock::now();
	// At least one model is placed in each call, however long it takes, so a slow one can't stall
	// the sheet.
	do {
		// A model of its own: the finest version of every item would be a lot to keep.
		const auto model = std::make_shared<Model>([id = batch[placed]](MeshKit& kit) { ItemModels::build(kit, id); });
		const Box box = model->bounds();
		const vec3 size = box.size(), centre = box.centre();
		const mat3 turn = yawed(YAW);
		float reach = 0.01f;
		for (const Vertex& vertex: model->data().vertices) {
			const vec3 seen = turn * (vertex.position - centre);
			reach = std::max({reach, std::abs(glm::dot(seen, right)), std::abs(glm::dot(seen, up))});
		}
		// Sized by the longest side, then held between limits by what is seen: a height of 2 and a
		// reach of 0.75 give 0.78 / 2.2 = 0.35, raised to 0.41 / 0.75 = 0.55. The item's own part
		// is multiplied in afterwards and may leave these limits.
		const float scale = ItemModels::part_of_picture(batch[placed]) *
							glm::clamp(FILLED / std::max({size.x, 1.1f * size.y, size.z, 0.05f}), AT_LEAST / 2 / reach,
								AT_MOST / 2 / reach);  // what stands upright is seen from above, and would be small
		const float column = float(placed % size_t(GRID)), row = float(placed / size_t(GRID));
		constexpr float MIDDLE = (GRID - 1) / 2.f;
		Shape& shape = sheet->scene.add<Shape>(batch[placed], model, KitMaterial::shared());
		shape.rotation.y = YAW;
		shape.scale = vec3(scale);
		// Index 7 is column 1, row 1: 1.5 to the left of the middle and 1.5 above it. The last
		// term puts the middle of the model's box there, wherever its origin lies.
		shape.position = ALOFT + right * (column - MIDDLE) + up * (MIDDLE - row) - turn * centre * scale;
		++placed;
	} while (placed < batch.size() && std::chrono::steady_clock::now() - begin < TIME_A_FRAME);
}

void IconForge::keep_sheet() {
	const bool lost = drawn_with != Graphics::generation();  // the page's chip was taken away meanwhile
	const Picture all = lost ? Picture() : sheet->read();
	for (size_t i = 0; i < batch.size(); ++i) {
		// Back in line, but still in requested, so that icon() can't queue them a second time
		// meanwhile.
		if (lost) {
			queue.push_back(batch[i]);
			continue;
		}
		const ivec2 cell(int(i) % GRID, int(i) / GRID);
		made[batch[i]] = atlas.place(all.cut(cell * CELL, ivec2(CELL)));
		requested.erase(batch[i]);
	}
	batch.clear();
	sheet.reset();
}
