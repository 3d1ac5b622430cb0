#pragma once
// Widgets that arrange others. A plain Widget is the free layer: each child covers it or stands where it says.
#include "engine/ui/fluent.h"

namespace UI {
class Layer : public Fluent<Layer> {
public:
	const char* kind() const override { return "layer"; }
};

// A row or column. What is to spare goes to the children that grow; without one, the children stand together.
class Line : public Widget {
public:
	Line(int along, float between) : gap(between), axis(along) {}
	float gap;
	Stand packed = Stand::start;  // where the children stand together

	float width_needed() override;
	void set_widths() override;
	float height_needed() override;
	void set_heights() override;

private:
	float needed_along(int direction) const;
	void share(int direction);
	int axis;
};

class Row : public Fluent<Row, Line> {
public:
	explicit Row(float gap = 8) : Fluent(0, gap) {}
	const char* kind() const override { return "row"; }
};
class Column : public Fluent<Column, Line> {
public:
	explicit Column(float gap = 8) : Fluent(1, gap) {}
	const char* kind() const override { return "column"; }
};

// Columns as wide and rows as high as their largest child. A column grows when a child in it does.
class Grid : public Fluent<Grid> {
public:
	explicit Grid(int column_count, vec2 between = vec2(8)) : columns(column_count), gap(between) {}
	int columns;
	vec2 gap;

	const char* kind() const override { return "grid"; }
	float width_needed() override;
	void set_widths() override;
	float height_needed() override;
	void set_heights() override;

private:
	std::vector<float> widths, heights;
};

// A row that goes on below when it is full.
class WrappingRow : public Fluent<WrappingRow> {
public:
	explicit WrappingRow(vec2 between = vec2(8)) : gap(between) {}
	vec2 gap;

	const char* kind() const override { return "wrapping row"; }
	float width_needed() override;
	void set_widths() override;
	float height_needed() override;
	void set_heights() override;

private:
	std::vector<size_t> starts;  // of each row, among the visible children
	std::vector<float> heights;
};

// A box with room inside. It stops the pointer: what lies below is covered.
class Panel : public Fluent<Panel> {
public:
	Panel() : Panel(theme().panel) {}
	explicit Panel(const BoxStyle&);
	BoxStyle style;

	const char* kind() const override { return "panel"; }
	void draw(Canvas&) override;
};

// Shows a part of what is larger, moved by wheel, finger, bar and focus. Children lie above one another as in a layer;
// usually there is one column.
class Scroll : public Fluent<Scroll> {
public:
	Scroll();
	vec2 scrolled{0};       // how far; kept within what there is
	bool sideways = false;  // in that direction too

	void reveal(const Widget&);  // anywhere below: it becomes visible
	void step(vec2 notches);     // as the wheel does
	vec2 farthest() const;

	const char* kind() const override { return "scroll"; }
	void draw_over(Canvas&) override;
	bool event(const Event&) override;
	void let_go() override;
	void frame(double seconds) override;
	float width_needed() override;
	void set_widths() override;
	float height_needed() override;
	void set_heights() override;

	bool slides(vec2 way) const;  // there is something to see that way

private:
	Area bar(int axis) const;
	float bar_room() const;
	float whole_pixels(float way) const;
	vec2 content{0};
	vec2 speed{0}, slid{0};  // of a throw; by a finger since the last frame
	vec2 rolling{0};         // what is left to go for the wheel
	float held_at = -1;      // in the bar
	int held_axis = 1;
	bool dragging = false, has_bar = false;
};
}
