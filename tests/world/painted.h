#pragma once
#include "engine/app.h"
#include "state/map_def.h"

#include <doctest/doctest.h>

// A map of these rows of letters, with nothing else to it.
inline MapDef painted(std::vector<std::string> rows, MapKind kind = MapKind::outdoor) {
	MapDef def;
	def.id = "test";
	def.kind = kind;
	def.rows = std::move(rows);
	def.width = int(def.rows[0].size());
	def.height = int(def.rows.size());
	return def;
}

// A small one to draw it in, until App::close().
inline void open_window() {
	struct Nothing : Program {
		void frame(double) override {}
		void draw() override {}
	};
	CHECK(App::open({"test", {64, 64}}, [] { return std::make_unique<Nothing>(); }));
}
