#include "frames.h"

#include "engine/app.h"
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"
#include "game/farm_game.h"
#include "game/words.h"
#include "stages/sample.h"

#include <cmath>

#include "bench.h"

namespace {
template <auto* function> struct Silent;
template <class... Words, void (**function)(Words...)> struct Silent<function> {
	inline static void (*real)(Words...) = nullptr;
	static void nothing(Words...) {}
	static void set(bool silent) {
		if (silent) real = *function;
		*function = silent ? nothing : real;
	}
};
template <auto*... functions> void set_silent(bool silent) { (Silent<functions>::set(silent), ...); }

}

// All that a frame calls once everything is made.
void silence(bool on) {
	set_silent<&glActiveTexture, &glBindBuffer, &glBindBufferBase, &glBindFramebuffer, &glBindTexture,
		&glBindVertexArray, &glBlendFunc, &glBlendFuncSeparate, &glBlitFramebuffer, &glBufferData, &glClear,
		&glClearColor, &glDepthFunc, &glDepthMask, &glDisable, &glDrawArrays, &glDrawElements, &glDrawElementsInstanced,
		&glEnable, &glFrontFace, &glPolygonOffset, &glScissor, &glTexSubImage2D, &glUniform1f, &glUniform1fv,
		&glUniform1i, &glUniform2f, &glUniform2fv, &glUniform3fv, &glUniform4f, &glUniform4fv, &glUniformMatrix4fv,
		&glUseProgram, &glViewport>(on);
}

namespace {
struct Nothing : Program {
	void frame(double) override {}
	void draw() override {}
};
}

void with_window(const std::function<void()>& work) {
	if (!App::open({"bench", {64, 64}}, [] { return std::make_unique<Nothing>(); })) return;
	work();
	App::close();
}

FarmGame* open_game() {
	FarmGame* game = nullptr;
	connect_words();
	if (!App::open({"bench", {1920, 1080}}, [&] {
			auto made = std::make_unique<FarmGame>(Device{});
			game = made.get();
			return made;
		}))
		return nullptr;
	game->new_game({.name = "Mina"});
	game->state->set_flag("ev_intro");
	App::step(0.25, false);
	return game;
}

FrameCost frame_cost(
	const std::function<void(View&)>& build, const Outlook& outlook, const std::function<void(View&, int)>& move) {
	FrameCost cost{NAN, NAN, NAN};
	with_window([&] {
		View view;
		view.size = outlook.size;
		const auto frame = [&](int number) {
			Sample::aim(view.camera, outlook.focus + vec3(0.06f * float(number), 0, 0), outlook.tiles);
			if (move) move(view, number);
			Graphics::new_frame();
			view.draw();
		};
		build(view);
		for (int i = 0; i < 3; ++i) frame(i);
		cost.calls = Graphics::counts().calls;
		cost.triangles = double(Graphics::counts().triangles);
		silence(true);
		cost.milliseconds = milliseconds(5, [&] {
			for (int i = 0; i < 60; ++i) frame(i);
		}) / 60;
		silence(false);
	});
	return cost;
}
