// What a frame of the heaviest scenes costs the processor. The graphics functions are counted, not carried out: without
// a graphics chip they would run on our own thread and tell nothing about a player's machine.
#include "engine/app.h"
#include "engine/gl.h"
#include "engine/graphics.h"
#include "scene/sample.h"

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

// All that a frame calls once everything is made.
void silence(bool on) {
	set_silent<&glActiveTexture, &glBindBuffer, &glBindBufferBase, &glBindFramebuffer, &glBindTexture,
		&glBindVertexArray, &glBlendFunc, &glBlendFuncSeparate, &glBlitFramebuffer, &glBufferData, &glClear,
		&glClearColor, &glDepthFunc, &glDepthMask, &glDisable, &glDrawArrays, &glDrawElementsInstanced, &glEnable,
		&glFrontFace, &glPolygonOffset, &glTexSubImage2D, &glUniform1f, &glUniform1fv, &glUniform1i, &glUniform2f,
		&glUniform2fv, &glUniform3fv, &glUniform4f, &glUniform4fv, &glUniformMatrix4fv, &glUseProgram, &glViewport>(on);
}

struct Nothing : Program {
	void frame(double) override {}
	void draw() override {}
};

struct Result {
	double milliseconds = 0, calls = 0, triangles = 0;
};

// The camera walks, as it does behind the player, and the people move their arms.
Result measure(void (*build)(View&), float tiles, ivec2 size) {
	if (!App::open({"bench", {64, 64}}, [] { return std::make_unique<Nothing>(); })) return {NAN, NAN, NAN};
	Result result;
	{
		View view;
		view.size = size;
		Sample::light(view, Sample::Hour::evening);
		build(view);
		const auto frame = [&](int number) {
			Sample::aim(view.camera, {32 + 0.06f * float(number), 0, 27}, tiles);
			for (const auto& thing: view.scene.children())
				if (Object* arm = thing->find("LeftArm")) arm->rotation.x = std::sin(float(number) * 0.1f);
			Graphics::new_frame();
			view.draw();
		};
		for (int i = 0; i < 3; ++i) frame(i);
		result.calls = Graphics::counts().calls, result.triangles = double(Graphics::counts().triangles);
		silence(true);
		result.milliseconds = milliseconds(5, [&] {
			for (int i = 0; i < 60; ++i) frame(i);
		}) / 60;
		silence(false);
	}
	App::close();
	return result;
}

const Result& forest(bool far) {
	static const Result near_by = measure(Sample::forest, 10, {1920, 1080});
	static const Result from_far = measure(Sample::forest, 22, {1920, 1080});
	return far ? from_far : near_by;
}

void kale(View& view) { Sample::field(view, 1200); }

const Result& field(bool far) {
	static const Result near_by = measure(kale, 10, {1920, 1080});
	static const Result from_far = measure(kale, 22, {1920, 1080});
	return far ? from_far : near_by;
}
}

FIGURE("drawing, forest, nearest: processor", 4, "ms") { return forest(false).milliseconds; }
FIGURE("drawing, forest, farthest: processor", 4, "ms") { return forest(true).milliseconds; }
FIGURE("drawing, forest, farthest: calls", 250, "") { return forest(true).calls; }
FIGURE("drawing, forest, nearest: triangles", 600, "thousand") { return forest(false).triangles / 1000; }
FIGURE("drawing, forest, farthest: triangles", 600, "thousand") { return forest(true).triangles / 1000; }
FIGURE("drawing, field of kale, nearest: processor", 4, "ms") { return field(false).milliseconds; }
FIGURE("drawing, field of kale, farthest: processor", 4, "ms") { return field(true).milliseconds; }
FIGURE("drawing, field of kale, nearest: triangles", 1500, "thousand") { return field(false).triangles / 1000; }
FIGURE("drawing, field of kale, farthest: triangles", 1500, "thousand") { return field(true).triangles / 1000; }
FIGURE("drawing, field of kale, on a phone: triangles", 800, "thousand") {
	return measure(kale, 11.5f, {1280, 720}).triangles / 1000;
}
