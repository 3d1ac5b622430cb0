#pragma once
// Pictures of items, drawn from their models when they are first asked for: up to 36 on one sheet, then cut apart and
// kept for the whole run, on a few textures of their own.
//
//   if (const UI::Art art = icons.icon("parsnip")) canvas.picture(art, place);  // none until it is drawn: ask again
#include "engine/ui/controls.h"

#include <deque>
#include <set>

class View;

class IconForge {
public:
	static constexpr int CELL = 96, GRID = 6, BATCH = GRID * GRID;  // pixels of a side; cells of a side; of a sheet

	IconForge();
	~IconForge();

	UI::Art icon(const std::string& item_id);
	bool has_icon(const std::string& item_id) const { return made.count(item_id) > 0; }
	void prewarm(const std::vector<std::string>& item_ids);
	int pending() const { return int(queue.size()); }
	bool working() const { return !batch.empty() || !queue.empty(); }

	void frame();  // once a frame; with nothing to do it costs nothing

private:
	void request(const std::string& item_id);
	void begin_sheet();
	void place_models();
	void keep_sheet();

	Atlas atlas{{true, false, true}};  // its sheets stay good when drawn small
	std::map<std::string, Cut> made;
	std::set<std::string> requested;  // waiting or being drawn
	std::deque<std::string> queue;

	std::vector<std::string> batch;  // what is on the sheet, cell by cell
	std::unique_ptr<View> sheet;     // only while there is something to draw
	size_t placed = 0;
	int frames_to_read = 0;   // until the graphics chip has surely finished: reading earlier would stand still
	unsigned drawn_with = 0;  // see Graphics::generation
};
