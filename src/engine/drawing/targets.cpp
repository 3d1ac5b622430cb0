/*
 * Makes and frees the framebuffers that drawing goes into: pictures with optional multisampling
 * and depth, and a depth map for shadows. The order is fit(), begin(), drawing, then resolve() for
 * a picture, after which its texture can be read. fit() builds anew when size, kind or graphics
 * generation differ. Names from an older generation are forgotten without deleting them, since the
 * same numbers may mean other objects by then.
 */
#include "engine/drawing/targets.h"

#include "base/log.h"
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"

// Leaves the texture bound to unit 0, which ShadowMap::fit() relies on for its further parameters.
// There are no smaller levels, so the filter must be one that needs none.
static unsigned plain_texture(GLenum format, ivec2 size, GLenum layout, GLenum type, GLint filter) {
	unsigned name = 0;
	glGenTextures(1, &name);
	glActiveTexture(GL_TEXTURE0);
	glBindTexture(GL_TEXTURE_2D, name);
	glTexImage2D(GL_TEXTURE_2D, 0, GLint(format), size.x, size.y, 0, layout, type, nullptr);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
	return name;
}

static unsigned buffer_for(GLenum format, ivec2 size, int samples) {
	unsigned name = 0;
	glGenRenderbuffers(1, &name);
	glBindRenderbuffer(GL_RENDERBUFFER, name);
	if (samples > 1) {
		glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
	} else {
		glRenderbufferStorage(GL_RENDERBUFFER, format, size.x, size.y);
	}
	return name;
}

void Target::clear() {
	if (made_in && made_in == Graphics::generation()) {
		for (const unsigned* frame: {&plain_frame, &samples_frame})
			if (*frame) glDeleteFramebuffers(1, frame);
		for (const unsigned* buffer: {&depth, &samples_colour})
			if (*buffer) glDeleteRenderbuffers(1, buffer);
		if (colour) glDeleteTextures(1, &colour);
	}
	plain_frame = samples_frame = depth = samples_colour = colour = 0;
	// Zero marks the target as empty, so the next fit() builds it even for the same size and kind.
	made_in = 0;
}

void Target::fit(ivec2 size, Kind wanted) {
	// A side of zero would give an incomplete framebuffer; halved glow sizes can come to that.
	size = glm::max(size, ivec2(1));
	if (made_in && made_in == Graphics::generation() && size == extent && wanted.bright == kind.bright &&
		wanted.samples == kind.samples && wanted.depth == kind.depth)
		return;
	clear();
	made_in = Graphics::generation();
	extent = size;
	kind = wanted;
	const GLenum format = kind.bright ? GL_RGBA16F : GL_RGBA8;
	colour = plain_texture(format, size, GL_RGBA, kind.bright ? GL_HALF_FLOAT : GL_UNSIGNED_BYTE, GL_LINEAR);
	glGenFramebuffers(1, &plain_frame);
	glBindFramebuffer(GL_FRAMEBUFFER, plain_frame);
	glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, colour, 0);
	if (kind.samples > 1) {
		// The same size and format, or a page refuses to resolve it.
		samples_colour = buffer_for(format, size, kind.samples);
		glGenFramebuffers(1, &samples_frame);
		glBindFramebuffer(GL_FRAMEBUFFER, samples_frame);
		glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, samples_colour);
	}
	if (kind.depth) {
		// Attached to whichever frame was bound last: the multisampled one if there is one, else
		// the plain one. Its sample count has to match the colour buffer's, or the frame is
		// incomplete.
		depth = buffer_for(GL_DEPTH_COMPONENT24, size, kind.samples);
		glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
	}
	if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
		if (!kind.bright) return Log::error("no picture of {} x {} can be drawn", size.x, size.y);
		Log::warn("no bright targets: the picture does without glow");
		Graphics::set_bright_targets(false);
		// Runs at most once more, since the second attempt is not bright and ends in the error
		// above if it fails.
		fit(size, {false, wanted.samples, wanted.depth});
	}
}

void Target::begin() const {
	glBindFramebuffer(GL_FRAMEBUFFER, frame());
	glViewport(0, 0, extent.x, extent.y);
}

void Target::resolve() const {
	// Without samples the drawing went straight into the plain frame, so its texture is already up
	// to date.
	if (!samples_frame) return;
	// Both bindings are changed here, so whoever draws next has to call begin() or bind a frame
	// first.
	glBindFramebuffer(GL_READ_FRAMEBUFFER, samples_frame);
	glBindFramebuffer(GL_DRAW_FRAMEBUFFER, plain_frame);
	glBlitFramebuffer(0, 0, extent.x, extent.y, 0, 0, extent.x, extent.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
#ifdef __EMSCRIPTEN__  // else a phone writes every sample and its depth into memory, where nobody reads them
	constexpr GLenum used_up[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
	glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, kind.depth ? 2 : 1, used_up);
#endif
}

void ShadowMap::clear() {
	if (made_in && made_in == Graphics::generation()) {
		glDeleteFramebuffers(1, &frame);
		glDeleteTextures(1, &depth);
	}
	// The old names stay in their fields, but with zero here they are not deleted a second time.
	made_in = 0;
}

void ShadowMap::fit(ivec2 size) {
	// Unlike Target::fit() this does not raise the size, so callers must pass at least 1 by 1.
	if (made_in && made_in == Graphics::generation() && size == extent) return;
	clear();
	made_in = Graphics::generation();
	extent = size;
	depth = plain_texture(GL_DEPTH_COMPONENT24, size, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, GL_LINEAR);
	// Reading the map now gives the result of a comparison with a reference depth instead of the
	// depth itself. The shader has to use a shadow sampler for it.
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
	glGenFramebuffers(1, &frame);
	glBindFramebuffer(GL_FRAMEBUFFER, frame);
	glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depth, 0);
	const GLenum none = GL_NONE;
	// The frame has no colour attachment, so colour output and reading are switched off.
	glDrawBuffers(1, &none);
	glReadBuffer(GL_NONE);
}

void ShadowMap::begin() const {
	glBindFramebuffer(GL_FRAMEBUFFER, frame);
	glViewport(0, 0, extent.x, extent.y);
}

void ShadowMap::bind(int unit) const {
	glActiveTexture(GLenum(GL_TEXTURE0 + unit));
	glBindTexture(GL_TEXTURE_2D, depth);
}
