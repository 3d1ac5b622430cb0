#include "game/words.h"
#include "scene/stroll.h"

int main(int, char**) {
	connect_words();
	return App::run({"Quenmoor"}, [] { return std::make_unique<Stroll>(); });
}
