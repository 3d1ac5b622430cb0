/*
 * Draws a view's world into a picture or onto the window. draw_scene() fills the frame block,
 * gathers the objects, draws the shadow map and then the scene; draw_glow() and finish() turn the
 * result into the toned picture, and enlarge() stretches it where needed. The Work struct keeps
 * targets, gathered things and shadow extents from one frame to the next. prepare() takes the same
 * path through draw_scene() to get shaders ready, and counts what is still missing. GL state is
 * shared by all passes, so their order matters.
 */
#include "engine/drawing/view.h"

#include "engine/drawing/gathering.h"
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"
#include "engine/drawing/making.h"
#include "engine/drawing/shader.h"
#include "engine/drawing/targets.h"

#include <algorithm>
#include <cmath>

constexpr int GLOWS = 4;  // each half as large as the one before

struct View::Work {
	Gathering things;
	Region region;
	ShadowMap shadows;
	Target scene, coarse, finished;
	Target glow[GLOWS];
	FrameBlock frame;
	vec2 shadow_extent{0};
	std::optional<Part> preparing;      // nothing is drawn but a triangle of what is new
	int missing = 0;                    // things without a shader
	const Material* blended = nullptr;  // whose blending is set

	void light(const View&);
	void fit_shadows(const View&, float aspect);
	void draw_batches(const View&, const std::vector<Batch*>&, bool into_shadow);
	const Shaders::Program* program_for(const View&, const std::string& shader, int variant, size_t way);
	void miss();
	void draw_batch(const View&, Batch&, int variant);
	void draw_in_way(Batch&, const Shaders::Program&, size_t way, bool into_shadow);
	void draw_scene(const View&, float aspect);
	void draw_backdrop();
	void draw_glow();
	void finish(const View&, bool upside_down);
	void enlarge();
};

View::View() : work(std::make_unique<Work>()) {}
View::~View() = default;

// As bright as its colour says, but softer: painted with a pure orange sun, every trunk would be red.
static vec4 energy(Colour colour, float strength) {
	// The softer colour gives the hue and is scaled to the luminance of the pure one. The lower
	// bound keeps black from dividing by zero.
	const vec3 pure = Shaders::light_of(colour), soft = glm::pow(vec3(colour.r, colour.g, colour.b), vec3(1.4f));
	const auto luminance = [](vec3 light) { return glm::dot(light, vec3(0.2126f, 0.7152f, 0.0722f)); };
	return vec4(soft * (luminance(pure) / std::max(luminance(soft), 0.0001f)) * strength, 0);
}

void View::Work::light(const View& view) {
	// The fourth number is the strength of the shadows. A sun without energy sets it to 0, and
	// draw_scene() then leaves out the whole shadow pass.
	frame.to_sun_shadows = vec4(-glm::normalize(view.sun.direction), view.sun.energy > 0 ? view.sun_shadows : 0);
	frame.sun = energy(view.sun.colour, view.sun.energy);
	frame.to_fill = vec4(-glm::normalize(view.fill.direction), 0);
	frame.fill = energy(view.fill.colour, view.fill.energy);
	frame.lamp_range = vec4(view.lamp.position, view.lamp.range);
	frame.lamp = energy(view.lamp.colour, view.lamp.energy);
	frame.ambient = energy(view.ambient, view.ambient_energy);
	frame.background = view.transparent ? vec4(0) : vec4(Shaders::light_of(view.background), 1);
	frame.tone = {view.tone.exposure, view.tone.white, view.tone.contrast, view.tone.saturation};
	frame.film = vec4(view.tone.film ? 1 : 0, 0, 0, 0);
}

// The sun's map covers what the camera sees of the ground and of the lowest few tiles above it, no more. Its grid
// stays fixed in the world, so that edges don't crawl while the camera moves.
void View::Work::fit_shadows(const View& view, float aspect) {
	const mat4 back = glm::inverse(view.camera.projection(aspect) * view.camera.view());
	const float reach = 2.5f * glm::distance(view.camera.position, view.camera.target);
	const vec3 sunward(frame.to_sun_shadows);
	// The map's sides run along the camera's right, so its box fits the picture closely. Turning
	// the camera turns the grid, but shifting it without a turn does not.
	const vec3 right = glm::normalize(glm::vec3(glm::inverse(view.camera.view())[0]));
	const vec3 up = glm::normalize(glm::cross(sunward, right)), side = glm::cross(up, sunward);
	// The three axes are at right angles and of length 1, so transposing gives the inverse: from
	// world to light space, with z growing toward the sun.
	const mat3 to_light = glm::transpose(mat3(side, up, sunward));
	Box box;
	for (int corner = 0; corner < 4; ++corner) {
		const vec2 place(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1);
		const vec4 from = back * vec4(place, -1, 1), to = back * vec4(place, 1, 1);
		const vec3 a = vec3(from) / from.w, way = glm::normalize(vec3(to) / to.w - a);
		for (const float level: {-1.f, 4.f}) {
			// How far along the corner's ray the level lies. From a height of 10 with way.y at
			// -0.5, level 4 is 12 away and level -1 is 22. A ray that does not go down takes the
			// full reach; a level above the camera gives a negative distance, which is clamped to
			// 0.
			const float distance = way.y < 0 ? (level - a.y) / way.y : reach;
			vec3 seen = a + way * std::clamp(distance, 0.f, reach);
			if (distance >= reach) seen.y = level;  // toward the horizon the ground goes on below
			box.add(to_light * seen);
		}
	}
	// About as fine as the screen; wide and low, like what is seen of the ground.
	const auto points = [&](int pixels) { return std::clamp((pixels + 511) / 512 * 512, 512, 4096); };
	// Rounding up to whole 512s spares a new map for small changes of size: 1920 by 1080 gives
	// 2048 by 1536.
	const ivec2 grid(points(view.size.x), points(view.size.y));
	shadows.fit(grid);
	// A little too large is kept: another size would be another grid.
	const vec2 needed = vec2(box.size()) + 0.2f;
	// A need of 20.2 sets the extent to 20.7, which is then kept while the need stays between 19.7
	// and 20.7.
	for (int i = 0; i < 2; ++i)
		if (needed[i] > shadow_extent[i] || needed[i] < shadow_extent[i] - 1) shadow_extent[i] = needed[i] + 0.5f;
	const vec2 extent = shadow_extent;
	const vec2 texel = extent / vec2(grid);
	// Snapping to whole texels in light space is what holds the grid still. It shifts the map by
	// less than one texel, and the 0.2 added above makes up for that as long as a texel is
	// smaller.
	const vec2 low = glm::floor(vec2(box.low) / texel) * texel;
	const vec2 high = low + extent;
	mat4 lens(1);
	// The 12 extra units toward the sun let things above the seen box still cast into it; whatever
	// is farther up is cut off. The matrix takes nearest to -1 and farthest to 1.
	const float nearest = box.high.z + 12, farthest = box.low.z - 1;  // along the way to the sun
	lens[0][0] = 2 / extent.x;
	lens[1][1] = 2 / extent.y;
	lens[2][2] = -2 / (nearest - farthest);
	lens[3] = vec4(
		-(low.x + high.x) / extent.x, -(low.y + high.y) / extent.y, (nearest + farthest) / (nearest - farthest), 1);
	frame.to_shadow = lens * mat4(to_light);
	// One texel as a share of the map, then the longer side of a texel in world units.
	frame.shadow_texel = vec4(1.f / vec2(grid), std::max(texel.x, texel.y), 0);
}

static void set_blend(const Material& material) {
	if (material.blend == Blend::none) {
		glDisable(GL_BLEND);
	} else {
		glEnable(GL_BLEND);
		const bool over = material.blend == Blend::over;
		// Alpha has factors of its own. With `over` it builds up as coverage, so a transparent
		// view ends with opacity multiplied into its colours; the adding blend leaves the alpha
		// that is there.
		glBlendFuncSeparate(GL_SRC_ALPHA, over ? GL_ONE_MINUS_SRC_ALPHA : GL_ONE, over ? GL_ONE : GL_ZERO,
			over ? GL_ONE_MINUS_SRC_ALPHA : GL_ONE);
	}
	// Blended things test depth but don't write it, so they don't hide what is drawn after them.
	glDepthMask(material.blend == Blend::none);
	if (material.depth_test) {
		glEnable(GL_DEPTH_TEST);
	} else {
		glDisable(GL_DEPTH_TEST);
	}
}

// Null: it has to wait.
const Shaders::Program* View::Work::program_for(const View& view, const std::string& shader, int variant, size_t way) {
	// Outside of Making the program is made on the spot, so null can come back only while it runs.
	if (!Making::running()) return &Shaders::program(shader, variant);
	const Shaders::Program* program = nullptr;
	if (!preparing) {
		program = Shaders::program_now(shader, variant, way);
		// What is only quicker is worth no delay: the other will be needed in any case.
		variant = Shaders::lasting(variant);
		// A view that doesn't wait gets its program now, at the cost of a delay. One that waits,
		// or is preparing, goes on to program_soon().
		if (!program && !view.waits) program = &Shaders::program(shader, variant);
	}
	if (!program) program = Shaders::program_soon(shader, variant, way);
	if (program) return program;
	miss();
	// When the weather turns under the player's eyes, land stays land meanwhile.
	const int dry = (variant & ~LEFT_OUT) | DRY;
	return preparing || (variant & LEFT_OUT) != SNOWLESS ? nullptr : Shaders::program_now(shader, dry, way);
}

void View::Work::miss() {
	++missing;
	Making::missed();
}

void View::Work::draw_batch(const View& view, Batch& batch, int variant) {
	const bool into_shadow = variant & SHADOW;
	const Material& material = *batch.material;
	// The shadow map has one sample whatever the view uses, and the way has to fit the target
	// being drawn into.
	const size_t way = Shaders::way_of(material, into_shadow ? 1 : view.samples);
	const Shaders::Program* const program = program_for(view, material.shader, variant, way);
	if (!program || !program->name || (preparing && program->ways.count(way))) return;
	Shaders::use(*program, material);
	// Blending is set again only when the material changes. In the shadow pass the state set by
	// draw_scene() holds for all batches.
	if (!into_shadow && std::exchange(blended, &material) != &material) set_blend(material);
	// The first pass writes depth without colour. The second then passes the depth test on the
	// nearest surface alone, so a see-through body doesn't show its own far side.
	if (material.nearest && !into_shadow) {  // first only how near it is
		glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
		glDepthMask(GL_TRUE);
		draw_in_way(batch, *program, way | Shaders::DEPTH_ALONE, false);
		glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
		glDepthMask(GL_FALSE);
		// Time may run out between the two passes. The miss keeps the count above zero, and the
		// next round skips the depth pass, already noted in `ways`, and goes on with the second.
		if (preparing && !Making::has_time()) return miss();
	}
	draw_in_way(batch, *program, way, into_shadow);
}

void View::Work::draw_in_way(Batch& batch, const Shaders::Program& program, size_t way, bool into_shadow) {
	std::optional<Making::Step> first;
	// `ways` remembers how a program has been drawn with. The first draw in a new way is covered
	// by a Step that lives until the end of this method; while preparing, a known way is not drawn
	// again.
	if (program.ways.insert(way).second) first.emplace();
	else if (preparing) return;
	batch.draw(into_shadow, preparing.has_value());
	if (first && Graphics::by_processor()) first->all_of_it();
}

void View::Work::draw_batches(const View& view, const std::vector<Batch*>& list, bool into_shadow) {
	const int ending = into_shadow ? SHADOW : Graphics::bright_targets() ? 0 : AT_ONCE;
	int left_out = Graphics::by_processor() && !into_shadow ? Shaders::left_out(view.values) : 0;
	if (preparing) left_out = Shaders::lasting(left_out);
	if (preparing == Part::quicker) {
		// This part deals with the step from DRY to FAIR and nothing else; with other values there
		// is nothing to prepare.
		if (left_out != DRY) return;
		left_out = FAIR;
	}
	// Other passes have changed the GL state since the last list, so the first material must set
	// it anew.
	blended = nullptr;
	for (Batch* batch: list) {
		// The two flags are independent: a hidden batch can still cast a shadow.
		if (into_shadow ? !batch->shadow : batch->hidden) continue;
		if (batch->count(into_shadow) == 0) continue;
		draw_batch(view, *batch, ending | left_out | (batch->jointed ? JOINTED : 0));
	}
}

void View::Work::draw_backdrop() {
	const Shaders::Program& backdrop = Shaders::screen_program("backdrop");
	glUniform3fv(Shaders::place(backdrop, "background"), 1, &frame.background[0]);
	glUniform4fv(Shaders::place(backdrop, "tone"), 1, &frame.tone[0]);
	glUniform1f(Shaders::place(backdrop, "film_like"), frame.film.x);
	glDisable(GL_BLEND);
	// With the test off GL writes no depth either, so the backdrop hides nothing that is drawn
	// later.
	glDisable(GL_DEPTH_TEST);
	glDisable(GL_CULL_FACE);
	Shaders::cover_screen();
}

void View::Work::draw_scene(const View& view, float aspect) {
	missing = 0;
	const vec3 eye = view.camera.position, forward = glm::normalize(view.camera.target - eye);
	frame.to_screen = view.camera.projection(aspect) * view.camera.view();
	// Wrapped every hour, because a float loses its fine steps as it grows.
	frame.eye_time = vec4(eye, std::fmod(view.time, 3600.f));
	const float distance = glm::distance(eye, view.camera.target);
	frame.forward = vec4(forward, distance);
	// Must come before `shaded` and fit_shadows(), which read the sun's direction and shadow
	// strength from the frame.
	light(view);
	const bool shaded = frame.to_sun_shadows.w > 0;
	if (shaded) fit_shadows(view, aspect);

	const float across =
		view.camera.height > 0 ? view.camera.height : 2 * distance * std::tan(glm::radians(view.camera.fov) / 2);
	// World units per pixel at the target's distance. The default camera sees about 7.58 units
	// from bottom to top: 1080 rows give 0.007 and keep `finest`, 300 rows give 0.025 and choose
	// far.
	const float pixel = across / float(std::max(view.size.y, 1));
	// An error of about one pixel is not seen.
	things.wanted = pixel > 0.0195f ? Detail::far : view.finest;
	things.pixel = pixel;
	// The camera's rotation turned round, which Particles::gather() uses for those that face the
	// camera. So it has to be set before gather() below.
	things.facing = glm::transpose(mat3(view.camera.view()));
	const bool moved = preparing && preparing != Part::in_sight
						   ? region.open()
						   : region.follow(eye, forward, frame.to_screen, vec3(frame.to_sun_shadows), shaded);
	things.gather(view.scene, region, moved, eye, forward);
	things.choose_details();
	things.bind_joints();
	Shaders::set_world(view.values);
	Shaders::set_frame(frame);

	glFrontFace(GL_CW);
	// Equal depth must pass, or the second pass of a `nearest` material would draw nothing over
	// its own depth.
	glDepthFunc(GL_LEQUAL);
	// glClear heeds the depth mask, so it has to be open before the maps are cleared.
	glDepthMask(GL_TRUE);
	if (shaded) {
		shadows.begin();
		glDisable(GL_BLEND);
		glEnable(GL_DEPTH_TEST);
		glClear(GL_DEPTH_BUFFER_BIT);
		// Pushes the stored depth slightly away from the sun, so that lit surfaces don't shadow
		// themselves.
		glEnable(GL_POLYGON_OFFSET_FILL);
		glPolygonOffset(1.5f, 2);
		draw_batches(view, things.solid(), true);
		draw_batches(view, things.figures(), true);
		glDisable(GL_POLYGON_OFFSET_FILL);
	} else {
		shadows.fit(glm::max(shadows.size(), ivec2(1)));  // a page draws nothing without one
	}
	shadows.bind(Shaders::SHADOW_UNIT);
	scene.begin();
	const vec4 back = frame.background;
	glClearColor(back.r, back.g, back.b, back.a);
	glDepthMask(GL_TRUE);
	glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
	if (!Graphics::bright_targets() && !view.transparent) draw_backdrop();
	// Solid things come first and fill the depth; see-through ones come last, as they blend with
	// what is already there.
	for (const auto* list: {&things.solid(), &things.shades(), &things.figures(), &things.see_through()})
		draw_batches(view, *list, false);
	glDisable(GL_BLEND);
	glDisable(GL_DEPTH_TEST);
	glDisable(GL_CULL_FACE);
	glDepthMask(GL_TRUE);
	scene.resolve();
}

// What is brighter than white is made smaller and smaller, then laid over itself again: a soft shine around it.
void View::Work::draw_glow() {
	// A scene of 1920 by 1080 gives 960 by 540, 480 by 270, 240 by 135 and 120 by 67.
	for (int i = 0; i < GLOWS; ++i) glow[i].fit(scene.size() / (2 << i), {true, 1, false});
	const Shaders::Program& smaller = Shaders::screen_program("glow_smaller");
	for (int i = 0; i < GLOWS; ++i) {
		const Target& from = i ? glow[i - 1] : scene;
		glow[i].begin();
		Shaders::read_from(smaller, "source", from.texture());
		glUniform2f(Shaders::place(smaller, "texel"), 1.f / float(from.size().x), 1.f / float(from.size().y));
		// The threshold applies to the first step alone; the later ones pass on what is left.
		glUniform1f(Shaders::place(smaller, "threshold"), i ? 0.f : 0.95f);
		Shaders::cover_screen();
	}
	const Shaders::Program& larger = Shaders::screen_program("glow_larger");
	glEnable(GL_BLEND);
	glBlendFunc(GL_ONE, GL_ONE);
	// From the smallest up, each level is added onto the next larger one, so glow[0] ends up
	// holding them all. That is the one finish() reads.
	for (int i = GLOWS - 1; i > 0; --i) {
		glow[i - 1].begin();
		Shaders::read_from(larger, "source", glow[i].texture());
		glUniform2f(Shaders::place(larger, "texel"), 1.f / float(glow[i].size().x), 1.f / float(glow[i].size().y));
		Shaders::cover_screen();
	}
	glDisable(GL_BLEND);
}

void View::Work::finish(const View& view, bool upside_down) {
	const bool bright = Graphics::bright_targets(), shine = bright && view.tone.glow > 0 && !view.transparent;
	const Shaders::Program& last = Shaders::screen_program("finish");
	Shaders::read_from(last, "picture", scene.texture());
	// Without shine the sampler still gets a valid texture, and its strength in `options` is 0.
	Shaders::read_from(last, "shine", shine ? glow[0].texture() : scene.texture());
	glUniform4fv(Shaders::place(last, "tone"), 1, &frame.tone[0]);
	glUniform1f(Shaders::place(last, "opaque"), view.transparent ? 0 : 1);
	glUniform1f(Shaders::place(last, "corners"), view.tone.corners);
	glUniform4f(
		Shaders::place(last, "options"), frame.film.x, shine ? view.tone.glow : 0, bright ? 1 : 0, upside_down ? 1 : 0);
	Shaders::cover_screen();
}

int View::prepare(Part part) {
	// So 0 means either that nothing is missing or that nothing could be prepared.
	if (!Making::running() || !Graphics::generation() || size.x <= 0 || size.y <= 0) return 0;
	work->preparing = part;
	work->scene.fit(size, {Graphics::bright_targets(), samples, true});
	work->draw_scene(*this, float(size.x) / float(size.y));
	// Reset before returning, or the next draw() would put out single triangles.
	work->preparing.reset();
	return work->missing;
}

// Without samples an edge is a stair, and each step of it is seen where the picture is stretched.
void View::Work::enlarge() {
	const Shaders::Program& smooth = Shaders::screen_program("enlarge");
	Shaders::read_from(smooth, "picture", coarse.texture());
	const vec2 pixels(coarse.size());
	glUniform2f(Shaders::place(smooth, "texel"), 1 / pixels.x, 1 / pixels.y);
	Shaders::cover_screen();
}

void View::draw() {
	if (size.x <= 0 || size.y <= 0) return;
	work->scene.fit(size, {Graphics::bright_targets(), samples, true});
	work->draw_scene(*this, float(size.x) / float(size.y));
	if (Graphics::bright_targets() && tone.glow > 0 && !transparent) work->draw_glow();
	// At 640 by 360 stretched to 1280 by 720, the toned picture goes into `coarse` first and is
	// enlarged into `finished`. Otherwise it goes into `finished` directly.
	const bool larger = stretched.x > size.x;
	Target& toned = larger ? work->coarse : work->finished;
	toned.fit(size, {false, 1, false});
	toned.begin();
	work->finish(*this, true);
	if (!larger) return;
	work->finished.fit(stretched, {false, 1, false});
	work->finished.begin();
	work->enlarge();
}

void View::draw_on_window(ivec2 window) {
	if (size.x <= 0 || size.y <= 0) return;
	work->scene.fit(size, {Graphics::bright_targets(), samples, true});
	// The window's shape counts here, not that of `size`: the picture is stretched over the window
	// and would be distorted otherwise.
	work->draw_scene(*this, float(window.x) / float(window.y));
	if (Graphics::bright_targets() && tone.glow > 0) work->draw_glow();
	const bool stairs = samples == 1;
	// A picture without samples takes the way over `coarse`, so that enlarge() can smooth its
	// edges. Neither way touches `finished`, so texture() and read() still show the last draw().
	if (stairs) {
		work->coarse.fit(size, {false, 1, false});
		work->coarse.begin();
		work->finish(*this, false);
	}
	glBindFramebuffer(GL_FRAMEBUFFER, 0);
	glViewport(0, 0, window.x, window.y);
	if (stairs) work->enlarge();
	else work->finish(*this, false);
}

unsigned View::texture() const { return work->finished.texture(); }

Picture View::read() const {
	Picture picture(work->finished.size());
	glBindFramebuffer(GL_FRAMEBUFFER, work->finished.readable_frame());
	glPixelStorei(GL_PACK_ALIGNMENT, 1);
	glReadPixels(0, 0, picture.size.x, picture.size.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
	for (size_t i = 0; i < picture.pixels.size(); i += 4) {
		const int opacity = picture.pixels[i + 3];
		// Divides the opacity out again: 64 at an opacity of 128 becomes 127. Zero can't be
		// divided by and 255 would change nothing, so both are skipped.
		for (size_t j = 0; opacity > 0 && opacity < 255 && j < 3; ++j)
			picture.pixels[i + j] = uint8_t(std::min(picture.pixels[i + j] * 255 / opacity, 255));
	}
	return picture;
}
