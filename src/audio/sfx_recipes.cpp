#include "audio/sfx_kit.h"

using Synth::hz;

// Notes that follow each other as chimes, and chimes of random pitch that glitter behind them.
static void chimes(
	SfxKit& o, std::initializer_list<int> notes, double at, double every, double lasts, double gain, double decay) {
	for (const int note: notes) {
		o.chime(hz(note), at, lasts, gain, decay);
		at += every;
	}
}
static void sparks(SfxKit& o, int count, double lowest, double range, double at, double every, double lasts,
	double gain, double decay) {
	for (int i = 0; i < count; ++i) o.chime(lowest + range * o.draw(), at + every * i, lasts, gain, decay);
}

const std::array<SfxRecipe, 85> SFX_RECIPES = {{
	{"hoe", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.18, 0.8, 20, {.lp = 0.22});
			o.tone(SIN, 150, 60, 0, 0.12, 0.7, 25);
			o.noise(0.03, 0.15, 0.3, 18, {.attack = 0.01, .hp = 0.05, .crackle = 0.5});
		}},
	{"water", 0.55, 0.55f, true,
		[](SfxKit& o) {
			o.noise(0, 0.52, 0.35, 4, {.attack = 0.03, .hp = 0.1});
			for (int i = 0; i < 7; ++i) {
				const double f = 900 + 900 * o.draw(), late = 0.02 * o.draw();
				o.tone(SIN, f, 2 * f, 0.04 + 0.065 * i + late, 0.04, 0.22, 60);
			}
		}},
	{"plant", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.08, 0.6, 35, {.lp = 0.2});
			o.noise(0.09, 0.08, 0.5, 35, {.lp = 0.2});
			o.tone(SIN, 500, 900, 0.15, 0.07, 0.35, 40);
		}},
	{"harvest", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.15, 0.4, 18, {.attack = 0.005, .lp = 0.7, .hp = 0.3});
			o.tone(SIN, 400, 1100, 0.05, 0.07, 0.5, 30);
			o.chime(1319, 0.1, 0.3, 0.25, 8);
			o.chime(1976, 0.16, 0.25, 0.2, 8);
		}},
	{"pickup", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.tone(SIN, 700, 1400, 0, 0.09, 0.7, 30);
			o.tone(TRI, 1400, 2100, 0.03, 0.06, 0.25, 45);
		}},
	{"coin", 0.5, 0.7f, false,
		[](SfxKit& o) {
			o.tone(SQR, 988, 988, 0, 0.075, 0.35, 5, {.attack = 0.001, .lp = 0.35});
			o.tone(SIN, 988, 988, 0, 0.075, 0.35, 5, {.attack = 0.001});
			o.tone(SQR, 1319, 1319, 0.07, 0.42, 0.35, 7, {.attack = 0.001, .lp = 0.35});
			o.tone(SIN, 1319, 1319, 0.07, 0.42, 0.35, 7, {.attack = 0.001});
		}},
	{"ship", 0.5, 0.7f, false,
		[](SfxKit& o) {
			o.tone(SIN, 110, 70, 0, 0.15, 0.7, 20);
			o.noise(0, 0.1, 0.4, 30, {.lp = 0.3});
			o.chime(1568, 0.12, 0.3, 0.25, 7);
			o.chime(2093, 0.2, 0.28, 0.25, 7);
		}},
	{"axe_chop", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.tone(SIN, 240, 140, 0, 0.1, 0.8, 30);
			o.noise(0, 0.05, 0.6, 70, {.attack = 0.001, .lp = 0.6, .hp = 0.25});
			o.tone(TRI, 620, 500, 0, 0.06, 0.2, 50);
		}},
	{"tree_fall", 1.1, 0.7f, false,
		[](SfxKit& o) {
			o.tone(SAW, 170, 125, 0, 0.45, 0.35, 3, {.attack = 0.05, .vib = 0.03, .vib_rate = 9, .lp = 0.15});
			o.noise(0.45, 0.6, 0.8, 6, {.attack = 0.005, .lp = 0.35, .lp_end = 0.08});
			o.tone(SIN, 70, 40, 0.45, 0.55, 0.8, 7);
			o.noise(0.5, 0.5, 0.3, 6, {.attack = 0.02, .lp = 0.8, .hp = 0.4});
		}},
	{"pick_hit", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.tone(SIN, 2100, 2100, 0, 0.2, 0.4, 25, {.attack = 0.001});
			o.tone(SIN, 3400, 3400, 0, 0.15, 0.3, 35, {.attack = 0.001});
			o.tone(SIN, 5200, 5200, 0, 0.1, 0.18, 45, {.attack = 0.001});
			o.noise(0, 0.02, 0.5, 150, {.attack = 0.0005, .lp = 0.9, .hp = 0.5});
			o.tone(SIN, 300, 200, 0, 0.05, 0.4, 60);
		}},
	{"rock_break", 0.4, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.38, 0.9, 9, {.lp = 0.8, .lp_end = 0.12, .crackle = 0.8});
			o.tone(SIN, 140, 60, 0, 0.15, 0.7, 20);
		}},
	{"scythe", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.22, 0.6, 10, {.attack = 0.05, .lp = 0.2, .lp_end = 0.8, .hp = 0.1});
			o.noise(0.08, 0.12, 0.25, 25, {.attack = 0.005, .lp = 0.9, .hp = 0.5});
		}},
	{"sword", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.2, 0.6, 12, {.attack = 0.04, .lp = 0.15, .lp_end = 0.7, .hp = 0.05});
			o.tone(SIN, 2600, 2500, 0.05, 0.2, 0.12, 20);
		}},
	{"hit", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.tone(SQR, 420, 180, 0, 0.15, 0.35, 12, {.attack = 0.002, .lp = 0.4});
			o.tone(SIN, 150, 70, 0, 0.12, 0.7, 25);
			o.noise(0, 0.05, 0.4, 60, {.attack = 0.001, .lp = 0.4});
		}},
	{"monster_hit", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.08, 0.6, 40, {.attack = 0.001});
			o.tone(SIN, 320, 120, 0, 0.12, 0.6, 25);
			o.tone(TRI, 500, 250, 0, 0.08, 0.25, 30);
		}},
	{"monster_die", 0.6, 0.7f, false,
		[](SfxKit& o) {
			o.noise(0, 0.45, 0.45, 6, {.attack = 0.02, .lp = 0.5, .lp_end = 0.08});
			o.arp(TRI, {81, 76, 69, 64}, 0, 0.07, 0.2, 0.3, 15);
			o.chime(2637, 0.35, 0.25, 0.15, 10);
			o.chime(3136, 0.42, 0.18, 0.12, 10);
		}},
	{"slime", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.tone(SIN, 180, 520, 0, 0.08, 0.6, 5);
			o.tone(SIN, 520, 240, 0.08, 0.18, 0.5, 12, {.vib = 0.05, .vib_rate = 30});
			o.noise(0, 0.1, 0.2, 30, {.lp = 0.3});
		}},
	{"bat", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.tone(SIN, 3200, 4200, 0, 0.035, 0.35, 40);
			o.tone(SIN, 3300, 4300, 0.08, 0.035, 0.3, 40);
			for (const double t: {0.02, 0.12, 0.22}) o.noise(t, 0.05, 0.35, 40, {.attack = 0.005, .lp = 0.25});
		}},
	{"step_grass", 0.3, 0.3f, true,
		[](SfxKit& o) { o.noise(0, 0.07, 0.45, 45, {.attack = 0.01, .lp = 0.7, .hp = 0.35}); }},
	{"step_stone", 0.3, 0.32f, true,
		[](SfxKit& o) {
			o.noise(0, 0.03, 0.5, 120, {.attack = 0.001, .lp = 0.6, .hp = 0.3});
			o.tone(SIN, 190, 150, 0, 0.03, 0.35, 90);
		}},
	{"step_wood", 0.3, 0.34f, true,
		[](SfxKit& o) {
			o.tone(SIN, 170, 140, 0, 0.06, 0.6, 55);
			o.tone(SIN, 340, 330, 0, 0.04, 0.2, 70);
			o.noise(0, 0.02, 0.3, 150, {.attack = 0.001, .lp = 0.4});
		}},
	{"door", 0.45, 0.7f, true,
		[](SfxKit& o) {
			o.tone(SAW, 220, 180, 0, 0.28, 0.3, 6, {.attack = 0.03, .vib = 0.04, .vib_rate = 11, .lp = 0.2});
			o.tone(SIN, 120, 80, 0.3, 0.12, 0.7, 30);
			o.noise(0.3, 0.06, 0.4, 50, {.attack = 0.001, .lp = 0.3});
		}},
	{"bed", 1, 0.7f, false,
		[](SfxKit& o) {
			o.chime(1319, 0, 0.5, 0.35, 4);
			o.chime(1047, 0.22, 0.5, 0.35, 4);
			o.chime(784, 0.44, 0.55, 0.35, 3.5);
			o.tone(SIN, 523, 523, 0.1, 0.9, 0.12, 2, {.attack = 0.2});
			o.tone(SIN, 659, 659, 0.1, 0.9, 0.1, 2, {.attack = 0.2});
		}},
	{"level_up", 1, 0.7f, false,
		[](SfxKit& o) {
			o.arp(SQR, {72, 76, 79, 84}, 0, 0.08, 0.25, 0.3, 8);
			o.arp(SIN, {72, 76, 79, 84}, 0, 0.08, 0.25, 0.25, 8);
			for (const int note: {84, 88, 91}) o.chime(hz(note), 0.32, 0.65, 0.22, 4);
		}},
	{"menu_open", 0.3, 0.5f, false,
		[](SfxKit& o) {
			o.tone(SIN, 784, 784, 0, 0.1, 0.5, 25, {.attack = 0.002});
			o.tone(SIN, 1175, 1175, 0.05, 0.12, 0.5, 25, {.attack = 0.002});
			o.tone(SIN, 4700, 4700, 0.05, 0.03, 0.06, 80, {.attack = 0.001});
		}},
	{"menu_close", 0.3, 0.45f, false,
		[](SfxKit& o) {
			o.tone(SIN, 1175, 1175, 0, 0.1, 0.5, 25, {.attack = 0.002});
			o.tone(SIN, 784, 784, 0.05, 0.12, 0.5, 25, {.attack = 0.002});
		}},
	{"click", 0.3, 0.4f, false,
		[](SfxKit& o) {
			o.tone(SIN, 1800, 1600, 0, 0.02, 0.5, 150, {.attack = 0.0005});
			o.noise(0, 0.01, 0.3, 300, {.attack = 0.0005, .lp = 0.9, .hp = 0.5});
		}},
	{"select", 0.3, 0.45f, false,
		[](SfxKit& o) {
			o.tone(SIN, 1320, 1480, 0, 0.07, 0.5, 30);
			o.tone(TRI, 2640, 2960, 0, 0.05, 0.15, 50);
		}},
	{"error", 0.3, 0.7f, false,
		[](SfxKit& o) {
			o.tone(SQR, 220, 220, 0, 0.09, 0.35, 10, {.lp = 0.3});
			o.tone(SQR, 175, 175, 0.11, 0.13, 0.35, 10, {.lp = 0.3});
		}},
	{"cast", 0.3, 0.7f, false,
		[](SfxKit& o) {
			o.noise(0, 0.3, 0.45, 6, {.attack = 0.1, .lp = 0.1, .lp_end = 0.6, .hp = 0.02});
			o.tone(SIN, 900, 2400, 0.05, 0.25, 0.12, 8, {.attack = 0.02});
		}},
	{"bobber", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.tone(SIN, 700, 250, 0, 0.08, 0.6, 30);
			o.noise(0.01, 0.12, 0.3, 25, {.attack = 0.003, .lp = 0.4, .hp = 0.15});
			o.tone(SIN, 400, 900, 0.08, 0.05, 0.25, 40);
		}},
	{"bite", 0.3, 0.7f, false,
		[](SfxKit& o) {
			o.tone(SIN, 800, 1700, 0, 0.06, 0.5, 20);
			o.tone(SIN, 1200, 2600, 0.07, 0.08, 0.45, 25);
			o.tone(SIN, 500, 1100, 0.16, 0.04, 0.2, 40);
		}},
	{"reel", 0.26, 0.45f, true,
		[](SfxKit& o) {
			for (int i = 0; i < 8; ++i) {
				o.noise(0.03 * i, 0.006, 0.5, 400, {.attack = 0.0005, .lp = 0.9, .hp = 0.4});
				o.tone(SIN, 2500, 2500, 0.03 * i, 0.008, 0.2, 300, {.attack = 0.0005});
			}
		}},
	{"catch", 0.75, 0.7f, false,
		[](SfxKit& o) {
			o.noise(0, 0.25, 0.5, 10, {.attack = 0.003, .lp = 0.6, .lp_end = 0.2, .hp = 0.05});
			o.arp(SIN, {79, 83, 86, 91}, 0.08, 0.07, 0.35, 0.3, 8);
			o.arp(TRI, {79, 83, 86, 91}, 0.08, 0.07, 0.35, 0.12, 8);
		}},
	{"fish_escape", 0.55, 0.7f, false,
		[](SfxKit& o) {
			o.tone(TRI, 660, 330, 0, 0.45, 0.35, 4, {.attack = 0.01, .vib = 0.02, .vib_rate = 7});
			o.noise(0, 0.15, 0.3, 20, {.attack = 0.003, .hp = 0.1});
		}},
	{"treasure", 1, 0.7f, false,
		[](SfxKit& o) {
			o.arp(SIN, {81, 85, 88, 93, 97}, 0, 0.06, 0.5, 0.25, 7);
			chimes(o, {81, 85, 88, 93, 97}, 0, 0.06, 0.5, 0.2, 6);
			for (const int note: {81, 85, 88})
				o.tone(SIN, hz(note), hz(note), 0.35, 0.6, 0.12, 3, {.attack = 0.05, .vib = 0.004, .vib_rate = 5});
		}},
	{"eat", 0.4, 0.7f, true,
		[](SfxKit& o) {
			for (const double t: {0., 0.14, 0.28}) {
				o.noise(t, 0.07, 0.6, 40, {.hp = 0.1, .crackle = 0.6});
				o.tone(SIN, 200, 120, t, 0.05, 0.3, 50);
			}
		}},
	{"drink", 0.4, 0.7f, true,
		[](SfxKit& o) {
			for (const double t: {0., 0.2}) {
				o.tone(SIN, 280, 190, t, 0.12, 0.5, 15, {.attack = 0.01});
				o.tone(TRI, 560, 380, t, 0.1, 0.15, 20, {.attack = 0.01});
			}
		}},
	{"craft", 0.55, 0.7f, false,
		[](SfxKit& o) {
			for (const double t: {0., 0.12}) {
				o.tone(SIN, 900, 820, t, 0.05, 0.4, 60, {.attack = 0.001});
				o.noise(t, 0.02, 0.3, 100, {.attack = 0.0005, .lp = 0.7, .hp = 0.3});
			}
			o.chime(2093, 0.26, 0.3, 0.3, 6);
		}},
	{"cook", 0.8, 0.7f, false,
		[](SfxKit& o) {
			o.noise(0, 0.55, 0.3, 4, {.attack = 0.02, .lp = 0.9, .hp = 0.4, .crackle = 0.7});
			o.chime(1568, 0.4, 0.4, 0.3, 5);
		}},
	{"machine_done", 0.6, 0.7f, false,
		[](SfxKit& o) {
			o.chime(1047, 0, 0.45, 0.4, 5);
			o.chime(1568, 0.15, 0.45, 0.4, 5);
		}},
	{"bubble", 0.3, 0.5f, true,
		[](SfxKit& o) {
			o.tone(SIN, 300, 900, 0, 0.07, 0.6, 30);
			o.tone(SIN, 150, 450, 0, 0.05, 0.2, 40);
		}},
	{"gift", 0.5, 0.7f, false,
		[](SfxKit& o) {
			o.noise(0, 0.12, 0.3, 20, {.attack = 0.005, .lp = 0.6, .hp = 0.3});
			o.chime(1319, 0.05, 0.35, 0.35, 7);
			o.chime(1760, 0.14, 0.35, 0.35, 7);
		}},
	{"heart", 0.65, 0.7f, false,
		[](SfxKit& o) {
			o.tone(SIN, 90, 60, 0, 0.08, 0.5, 25);
			o.tone(SIN, 90, 60, 0.14, 0.08, 0.4, 25);
			o.chime(1047, 0.25, 0.35, 0.3, 5);
			o.chime(1319, 0.35, 0.3, 0.3, 5);
		}},
	{"dialogue_blip", 0.3, 0.35f, false,
		[](SfxKit& o) {
			o.tone(SQR, 520, 540, 0, 0.045, 0.3, 30, {.attack = 0.002, .lp = 0.4});
			o.tone(SIN, 520, 540, 0, 0.045, 0.3, 30, {.attack = 0.002});
		}},
	{"cash", 0.5, 0.7f, false,
		[](SfxKit& o) {
			o.noise(0, 0.06, 0.6, 50, {.attack = 0.001, .lp = 0.3});
			o.tone(SIN, 180, 120, 0, 0.06, 0.4, 40);
			o.chime(2093, 0.05, 0.4, 0.4, 5);
			o.chime(2637, 0.12, 0.35, 0.35, 5);
		}},
	{"chest_open", 0.5, 0.7f, false,
		[](SfxKit& o) {
			o.tone(SAW, 200, 260, 0, 0.2, 0.2, 6, {.attack = 0.02, .vib = 0.03, .vib_rate = 10, .lp = 0.2});
			chimes(o, {88, 92, 95}, 0.15, 0.05, 0.3, 0.25, 7);
		}},
	{"bomb", 0.6, 0.5f, false,
		[](SfxKit& o) { o.noise(0, 0.6, 0.3, 1.5, {.attack = 0.02, .lp = 0.9, .hp = 0.5, .crackle = 0.8}); }},
	{"explosion", 1, 0.9f, false,
		[](SfxKit& o) {
			o.noise(0, 1, 1, 4, {.attack = 0.004, .lp = 0.3, .lp_end = 0.04});
			o.tone(SIN, 90, 30, 0, 0.8, 0.9, 5);
			o.noise(0, 0.3, 0.3, 10, {.lp = 0.8, .hp = 0.4, .crackle = 0.6});
		}},
	{"ladder", 0.4, 0.7f, true,
		[](SfxKit& o) {
			double at = 0;
			for (const double f: {300, 240, 190}) {
				o.tone(SIN, f, 0.9 * f, at, 0.06, 0.45, 45);
				at += 0.1;
			}
			o.noise(0, 0.35, 0.2, 6, {.attack = 0.05, .lp = 0.2});
		}},
	{"splash", 0.5, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.45, 0.7, 7, {.attack = 0.004, .lp = 0.7, .lp_end = 0.2, .hp = 0.05});
			for (int i = 0; i < 4; ++i) {
				const double f = 500 + 500 * o.draw();
				o.tone(SIN, f, 2.2 * f, 0.08 + 0.07 * i, 0.05, 0.2, 40);
			}
		}},
	{"bell", 1.4, 0.7f, false,
		[](SfxKit& o) {
			constexpr struct {
				double ratio, gain, decay;
			} partials[] = {
				{0.5, 0.35, 1.2}, {1, 0.6, 1.6}, {1.19, 0.4, 2.2}, {1.5, 0.25, 2.8}, {2, 0.3, 3.2}, {2.67, 0.12, 4.5}};
			for (const auto& p: partials)
				o.tone(SIN, 440 * p.ratio, 440 * p.ratio, 0, 1.4, p.gain, p.decay, {.attack = 0.002});
		}},
	{"rooster", 1.05, 0.7f, false,
		[](SfxKit& o) {
			o.voice(520, 560, 0, 0.1, 0.5, {1200, 1300, 0.3}, 6, {.attack = 0.01});
			o.voice(600, 640, 0.12, 0.08, 0.5, {1300, 1400, 0.3}, 6, {.attack = 0.01});
			o.voice(700, 770, 0.22, 0.2, 0.55, {1400, 1600, 0.3}, 3, {.attack = 0.01, .vib = 0.02, .vib_rate = 9});
			o.voice(820, 600, 0.44, 0.55, 0.55, {1500, 1100, 0.3}, 2, {.vib = 0.03, .vib_rate = 8});
		}},
	{"moo", 0.9, 0.7f, true,
		[](SfxKit& o) {
			o.voice(120, 100, 0, 0.85, 0.8, {400, 750, 0.4}, 1.5,
				{.attack = 0.1, .vib = 0.01, .vib_rate = 4, .breath = 0.05});
		}},
	{"cluck", 0.35, 0.7f, true,
		[](SfxKit& o) {
			for (const double t: {0., 0.12, 0.26})
				o.voice(480, 380, t, 0.07, 0.55, {900, 1100, 0.35}, 20, {.attack = 0.004});
		}},
	{"quack", 0.4, 0.7f, true,
		[](SfxKit& o) {
			o.voice(380, 330, 0, 0.16, 0.6, {1400, 1100, 0.18}, 6, {.attack = 0.005, .breath = 0.15});
			o.voice(360, 320, 0.22, 0.12, 0.45, {1300, 1050, 0.18}, 8, {.attack = 0.005, .breath = 0.15});
		}},
	{"baa", 0.6, 0.7f, true,
		[](SfxKit& o) {
			o.voice(330, 300, 0, 0.55, 0.5, {900, 1300, 0.3}, 2.5, {.attack = 0.03, .vib = 0.06, .vib_rate = 7.5});
		}},
	{"oink", 0.5, 0.7f, true,
		[](SfxKit& o) {
			o.voice(170, 150, 0, 0.22, 0.6, {500, 450, 0.4}, 6,
				{.attack = 0.01, .vib = 0.08, .vib_rate = 18, .breath = 0.3});
			o.voice(180, 140, 0.25, 0.2, 0.5, {520, 440, 0.4}, 7,
				{.attack = 0.01, .vib = 0.08, .vib_rate = 18, .breath = 0.3});
		}},
	{"meow", 0.5, 0.7f, true,
		[](SfxKit& o) {
			o.voice(700, 500, 0, 0.45, 0.5, {2300, 800, 0.3}, 2, {.attack = 0.04, .vib = 0.02, .vib_rate = 6});
		}},
	{"woof", 0.38, 0.7f, true,
		[](SfxKit& o) {
			o.voice(260, 170, 0, 0.13, 0.7, {700, 500, 0.4}, 10, {.attack = 0.005, .breath = 0.25});
			o.voice(250, 165, 0.2, 0.12, 0.5, {680, 480, 0.4}, 10, {.attack = 0.005, .breath = 0.25});
		}},
	{"neigh", 0.95, 0.7f, true,
		[](SfxKit& o) {
			o.voice(900, 420, 0, 0.8, 0.45, {1100, 900, 0.3}, 1.8, {.attack = 0.03, .vib = 0.06, .vib_rate = 11});
			o.noise(0.78, 0.15, 0.25, 15, {.attack = 0.01, .lp = 0.3, .hp = 0.05});
		}},
	{"crow_caw", 0.55, 0.7f, true,
		[](SfxKit& o) {
			for (const double t: {0., 0.28})
				o.voice(640, 520, t, 0.2, 0.55, {1500, 1300, 0.25}, 4, {.attack = 0.01, .breath = 0.35});
		}},
	{"thunder", 1.5, 0.85f, false,
		[](SfxKit& o) {
			o.noise(0, 0.15, 0.5, 15, {.attack = 0.001, .lp = 0.8, .hp = 0.3});
			o.noise(0.02, 1.45, 1, 1.8, {.attack = 0.05, .lp = 0.04});
			o.noise(0.35, 0.8, 0.6, 3, {.attack = 0.15, .lp = 0.03});
		}},
	{"sparkle", 0.6, 0.5f, false, [](SfxKit& o) { sparks(o, 7, 2000, 3000, 0, 0.07, 0.2, 0.2, 12); }},
	{"achievement", 1.2, 0.7f, false,
		[](SfxKit& o) {
			o.arp(SQR, {79, 84}, 0, 0.12, 0.14, 0.3, 6);
			o.arp(SIN, {79, 84}, 0, 0.12, 0.14, 0.25, 6);
			for (const int note: {88, 91, 96}) {
				o.tone(SQR, hz(note), hz(note), 0.26, 0.9, 0.16, 3,
					{.attack = 0.004, .vib = 0.004, .vib_rate = 6, .lp = 0.3});
				o.tone(SIN, hz(note), hz(note), 0.26, 0.9, 0.16, 3, {.attack = 0.004});
			}
			sparks(o, 5, 2400, 2400, 0.3, 0.1, 0.2, 0.1, 12);
		}},
	{"tool_charge", 0.6, 0.5f, false,
		[](SfxKit& o) {
			o.tone(TRI, 300, 900, 0, 0.6, 0.35, 1, {.attack = 0.05, .vib = 0.01, .vib_rate = 12});
			o.tone(SIN, 600, 1800, 0, 0.6, 0.12, 1, {.attack = 0.05});
		}},
	{"tool_upgrade", 0.95, 0.7f, false,
		[](SfxKit& o) {
			o.tone(SIN, 1800, 1800, 0, 0.8, 0.4, 6, {.attack = 0.001});
			o.tone(SIN, 2900, 2900, 0, 0.6, 0.3, 8, {.attack = 0.001});
			o.tone(SIN, 4300, 4300, 0, 0.4, 0.2, 10, {.attack = 0.001});
			o.noise(0, 0.02, 0.4, 150, {.attack = 0.0005, .lp = 0.9, .hp = 0.4});
			o.arp(SIN, {81, 85, 88, 93}, 0.15, 0.07, 0.3, 0.2, 10);
		}},
	{"dig", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.25, 0.7, 12, {.attack = 0.004, .lp = 0.3, .crackle = 0.4});
			o.tone(SIN, 120, 55, 0, 0.15, 0.6, 18);
			o.noise(0.08, 0.15, 0.25, 20, {.attack = 0.01, .lp = 0.6, .hp = 0.2});
		}},
	{"tool_swing", 0.3, 0.7f, true,
		[](SfxKit& o) { o.noise(0, 0.26, 0.5, 8, {.attack = 0.08, .lp = 0.1, .lp_end = 0.5, .hp = 0.03}); }},
	{"trash", 0.35, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.15, 0.4, 15, {.attack = 0.005, .hp = 0.2});
			o.tone(SIN, 700, 700, 0.08, 0.2, 0.25, 20, {.attack = 0.001});
			o.tone(SIN, 1900, 1900, 0.08, 0.15, 0.15, 25, {.attack = 0.001});
		}},
	{"milk", 0.35, 0.7f, true,
		[](SfxKit& o) {
			for (const double t: {0., 0.17}) {
				o.noise(t, 0.12, 0.4, 18, {.attack = 0.005, .lp = 0.6, .hp = 0.3});
				o.tone(SIN, 900, 700, t, 0.06, 0.12, 30);
			}
		}},
	{"mail", 0.45, 0.7f, false,
		[](SfxKit& o) {
			o.noise(0, 0.15, 0.3, 12, {.attack = 0.02, .lp = 0.7, .hp = 0.4});
			o.chime(1760, 0.1, 0.35, 0.35, 6);
		}},
	{"fish_hit", 0.3, 0.7f, true,
		[](SfxKit& o) {
			o.noise(0, 0.08, 0.4, 35, {.hp = 0.2});
			o.tone(SIN, 1000, 1500, 0, 0.05, 0.4, 40);
		}},
	{"perfect", 0.75, 0.7f, false,
		[](SfxKit& o) {
			chimes(o, {84, 88, 91, 96, 100}, 0, 0.05, 0.45, 0.25, 8);
			sparks(o, 4, 3000, 2000, 0.25, 0.08, 0.2, 0.08, 14);
		}},
	{"roll", 0.3, 0.7f, false,
		[](SfxKit& o) {
			o.noise(0, 0.24, 0.45, 9, {.attack = 0.04, .lp = 0.12, .lp_end = 0.6, .hp = 0.04});
			o.tone(SIN, 170, 80, 0.17, 0.1, 0.45, 25);
			o.noise(0.18, 0.08, 0.25, 40, {.hp = 0.2});
		}},
	{"thud", 0.25, 0.6f, true,
		[](SfxKit& o) {
			o.tone(SIN, 120, 68, 0, 0.14, 0.85, 28);
			o.tone(TRI, 240, 150, 0, 0.06, 0.2, 45);
			o.noise(0, 0.07, 0.45, 40, {.attack = 0.001, .lp = 0.12});
		}},
	{"heartbeat", 0.5, 0.85f, false,
		[](SfxKit& o) {
			o.tone(SIN, 66, 44, 0, 0.14, 1, 16, {.attack = 0.004});
			o.noise(0, 0.06, 0.25, 40, {.lp = 0.05});
			o.tone(SIN, 60, 42, 0.21, 0.13, 0.7, 18, {.attack = 0.004});
			o.noise(0.21, 0.05, 0.18, 40, {.lp = 0.05});
		}},
	{"combo", 0.6, 0.7f, false,
		[](SfxKit& o) {
			chimes(o, {84, 88, 91}, 0, 0.045, 0.4, 0.3, 7);
			sparks(o, 3, 3200, 1800, 0.12, 0.06, 0.18, 0.1, 14);
		}},
	{"jackpot", 1.3, 0.7f, false,
		[](SfxKit& o) {
			o.tone(SIN, 110, 48, 0, 0.5, 0.9, 6);
			o.noise(0, 0.2, 0.4, 12, {.lp = 0.6, .hp = 0.2});
			o.arp(SQR, {72, 76, 79, 84, 88, 91, 96}, 0.04, 0.045, 0.22, 0.24, 9);
			o.arp(SIN, {72, 76, 79, 84, 88, 91, 96}, 0.04, 0.045, 0.22, 0.22, 9);
			for (const int note: {84, 88, 91, 96}) o.chime(hz(note), 0.36, 0.9, 0.22, 3);
			sparks(o, 8, 2600, 2600, 0.4, 0.08, 0.2, 0.08, 12);
		}},
	{"tick", 0.08, 0.4f, false,
		[](SfxKit& o) {
			o.tone(SIN, 1900, 1750, 0, 0.03, 0.55, 110, {.attack = 0.0005});
			o.noise(0, 0.012, 0.25, 300, {.attack = 0.0005, .lp = 0.9, .hp = 0.5});
		}},
	{"card_flip", 0.3, 0.7f, false,
		[](SfxKit& o) {
			o.noise(0, 0.14, 0.45, 16, {.attack = 0.03, .lp = 0.35, .lp_end = 0.8, .hp = 0.05});
			o.tone(SIN, 700, 1250, 0.1, 0.05, 0.35, 50);
			o.noise(0.13, 0.02, 0.35, 200, {.attack = 0.0005, .lp = 0.9, .hp = 0.4});
		}},
	{"fuse", 0.55, 0.7f, false,
		[](SfxKit& o) {
			o.noise(0, 0.52, 0.32, 1.2, {.attack = 0.03, .lp = 0.85, .hp = 0.3, .crackle = 0.75});
			o.tone(SIN, 1400, 2600, 0, 0.5, 0.06, 1, {.attack = 0.05, .vib = 0.02, .vib_rate = 23});
		}},
	{"rattle", 0.42, 0.7f, true,
		[](SfxKit& o) {
			for (int i = 0; i < 5; ++i) {
				const double t = 0.07 * i + 0.015 * o.draw();
				o.noise(t, 0.035, 0.5, 80, {.attack = 0.0008, .hp = 0.12});
				o.tone(SIN, 310 - 8 * i, 250, t, 0.04, 0.35, 60);
			}
		}},
	{"secret", 1.4, 0.7f, false,
		[](SfxKit& o) {
			o.tone(SIN, 196, 196, 0, 1.35, 0.18, 1.6, {.attack = 0.25});
			o.tone(SIN, 294, 294, 0, 1.35, 0.12, 1.6, {.attack = 0.3});
			chimes(o, {76, 79, 83, 88}, 0.18, 0.16, 0.9, 0.26, 2.6);
		}},
	{"flap", 0.32, 0.45f, true,
		[](SfxKit& o) {
			for (int i = 0; i < 5; ++i)
				o.noise(0.055 * i, 0.045, 0.45 - 0.05 * i, 35, {.attack = 0.006, .lp = 0.3, .hp = 0.06});
		}},
}};
