#include "engine/app.h"
#include "engine/gl.h"

namespace {
struct Meadow : Program {
	void frame(double) override {}
	void draw() override {
		glClearColor(0.42f, 0.62f, 0.36f, 1);
		glClear(GL_COLOR_BUFFER_BIT);
	}
};
}

int main(int, char**) {
	return App::run({.title = "Quenmoor"}, [] { return std::make_unique<Meadow>(); });
}
