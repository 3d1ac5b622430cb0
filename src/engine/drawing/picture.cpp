/*
 * Loads, cuts and saves pictures in memory, and keeps a texture on the graphics chip in step with
 * its picture. The copy in memory is the one that counts: replace() and update() change it first,
 * and name() uploads it whole when it has changed or the graphics context is a new one. Only
 * update() can send a mere part, and only to a texture that is otherwise up to date.
 */
#include "engine/drawing/picture.h"

#include "base/log.h"
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"

#include <algorithm>
#include <cassert>
#include <cstring>

#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
// A picture wider or higher than this makes stbi_load fail, which load() reports like any
// unreadable file.
#define STBI_MAX_DIMENSIONS 8192
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>

Picture Picture::cut(ivec2 from, ivec2 extent) const {
	// What lies outside is dropped: from a picture of 10 by 10, a cut of 5 by 5 at (8, 8) gives 2
	// by 2.
	from = glm::clamp(from, ivec2(0), size);
	extent = glm::clamp(extent, ivec2(0), size - from);
	Picture part(extent, channels);
	const size_t row = size_t(extent.x) * size_t(channels);
	for (int y = 0; y < extent.y && row > 0; ++y) std::memcpy(part.at(0, y), at(from.x, from.y + y), row);
	return part;
}

Picture Picture::load(const std::string& path) {
	Picture picture;
	// The 4 asks for four channels whatever the file holds, which matches the default of
	// Picture::channels.
	uint8_t* data = stbi_load(path.c_str(), &picture.size.x, &picture.size.y, nullptr, 4);
	if (!data) {
		Log::warn("picture {} can't be read: {}", path, stbi_failure_reason());
		return {};
	}
	picture.pixels.assign(data, data + size_t(picture.size.x) * size_t(picture.size.y) * 4);
	stbi_image_free(data);
	return picture;
}

bool Picture::save(const std::string& path) const {
	return !empty() && stbi_write_png(path.c_str(), size.x, size.y, channels, pixels.data(), size.x * channels);
}

Texture::Texture(Picture picture, Use how) : image(std::move(picture)), use(how) {}

Texture::~Texture() {
	// After a change of context the same number may belong to another texture, so only a name of
	// the present context is deleted.
	if (made_in && made_in == Graphics::generation()) glDeleteTextures(1, &texture);
}

void Texture::replace(Picture picture) {
	image = std::move(picture);
	changed = true;
}

void Texture::update(ivec2 from, const Picture& part) {
	assert(part.channels == image.channels);
	// Clips at the right and the bottom only; from itself must not be negative.
	const ivec2 extent = glm::min(part.size, image.size - from);
	assert(from.x >= 0 && from.y >= 0);
	if (extent.x <= 0 || extent.y <= 0) return;
	for (int y = 0; y < extent.y; ++y)
		std::memcpy(image.at(from.x, from.y + y), part.at(0, y), size_t(extent.x) * size_t(part.channels));
	// Left to name(), which uploads the whole picture: one is due anyway, or the smaller versions
	// must be made again, or this context has no such texture yet.
	if (changed || use.smaller_versions || made_in != Graphics::generation()) {
		changed = true;
		return;
	}
	glActiveTexture(GL_TEXTURE0);
	glBindTexture(GL_TEXTURE_2D, texture);
	glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
	// Rows of the part are part.size.x long even where clipping sends fewer pixels of them. It is
	// set back to 0 below because name() counts on tightly packed rows.
	glPixelStorei(GL_UNPACK_ROW_LENGTH, part.size.x);
	glTexSubImage2D(GL_TEXTURE_2D, 0, from.x, from.y, extent.x, extent.y, image.channels == 1 ? GL_RED : GL_RGBA,
		GL_UNSIGNED_BYTE, part.pixels.data());
	glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

unsigned Texture::name() const {
	if (!changed && made_in == Graphics::generation()) return texture;
	// The old name went with its context, so it is replaced without being deleted.
	if (made_in != Graphics::generation()) {
		glGenTextures(1, &texture);
		made_in = Graphics::generation();
	}
	changed = false;
	// The unit stays as it is: whoever asks for the name is about to bind it there.
	glBindTexture(GL_TEXTURE_2D, texture);
	// Rows of a grey picture need not fill a multiple of four bytes, which is what the default
	// expects.
	glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
	const bool grey = image.channels == 1;
	glTexImage2D(GL_TEXTURE_2D, 0, grey ? GL_R8 : GL_RGBA8, image.size.x, image.size.y, 0, grey ? GL_RED : GL_RGBA,
		GL_UNSIGNED_BYTE, image.pixels.data());
	const GLint wrap = use.repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE, nearby = use.smooth ? GL_LINEAR : GL_NEAREST;
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, nearby);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, use.smaller_versions ? GL_LINEAR_MIPMAP_LINEAR : nearby);
	if (use.smaller_versions) glGenerateMipmap(GL_TEXTURE_2D);
	return texture;
}
