#pragma once
// Pictures of anything in the game, drawn without a display: tools/shot NAME [OPTION=VALUE...] FILE.png
// Whoever makes something that can be looked at adds a line to a file in this folder:
//
//   static const Shot oak("oak", "season=spring|summer|fall|winter", [](const Wanted& wanted) {
//       View view;
//       view.size = wanted.size;
//       ...
//       view.draw();
//       return view.read();
//   });
//
// A screen needs the running program: App::open() it, App::step() until it stands, and return App::picture().
#include "engine/drawing/picture.h"

#include <map>

struct Wanted {
	ivec2 size{1280, 720};  // size=800x600
	std::map<std::string, std::string, std::less<>> options;

	std::string text(std::string_view option, std::string otherwise = {}) const;
	float number(std::string_view option, float otherwise) const;
};

struct Shot {
	using Draw = Picture (*)(const Wanted&);
	Shot(const char* name, const char* options, Draw);
};

// Many pictures of the same size as one, row by row.
Picture sheet(const std::vector<Picture>&, int columns);
