/*
 * Covers its area in darkness and, once a wait with known progress has lasted 0.4 seconds, draws
 * that progress as a row of leaves.
 */
#include "ui/curtain.h"

#include "ui/kit/kit.h"

using namespace UI;

constexpr double UNNOTICED = 0.4;  // seconds
constexpr int LEAVES = 7;
constexpr float LEAF = 28, APART = 42;  // units

Curtain::Curtain() {
	pointer = Pointer::stop;
	visible = false;
	opacity = 0;
}

// An empty `ready` sets the count back to 0, so the next wait is unnoticed at first, too.
void Curtain::frame(double seconds) { waited = ready ? waited + seconds : 0; }

void Curtain::draw(Canvas& canvas) {
	canvas.fill(Area{vec2(0), size}.grown(2), Colour(0.05f, 0.04f, 0.03f));
	if (!ready || waited < UNNOTICED) return;
	// At 0.5 this is 3.5: leaves 0 to 2 are green, 3 is gold, the rest faint. At 1 none is gold.
	const float green = *ready * LEAVES;
	for (int i = 0; i < LEAVES; ++i) {
		// The one whose turn it is breathes: frames are long now, and each shows it anew.
		const bool next = i == int(green);
		const float grown = next ? 1 + 0.16f * float(std::sin(waited * 5)) : 1;
		const vec2 middle(size.x / 2 + (float(i) - (LEAVES - 1) / 2.f) * APART, size.y * 0.5f);
		const Colour colour = float(i) < green ? Kit::GREEN : Kit::ON_GLASS_SOFT.faded(0.35f);
		canvas.picture(Art(icon("leaf"), next ? Kit::GOLD : colour), {middle - LEAF * grown / 2, vec2(LEAF * grown)});
	}
}
