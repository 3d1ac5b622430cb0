#include "scene/stroll.h"

int main(int, char**) {
	return App::run({"Quenmoor"}, [] { return std::make_unique<Stroll>(); });
}
