/*
 * Sends the copies of one model to the chip and draws them in one instanced call. Batch::fill
 * passes its sorted list to upload, and draw then sends as many of it as count gives, through one
 * vertex array for the picture and another for the shadow. Gathering::bind_joints puts the
 * figures' joints into a float texture. Each GL name counts for the context whose generation is
 * noted beside it, so upload has to run in a new context before draw.
 */
#include "engine/drawing/gathering.h"
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"
#include "engine/drawing/shader.h"
#include "engine/drawing/uploaded.h"

#include <cstddef>

Batch::~Batch() {
	// A lost context took its names along, and the new one may have given the same numbers to
	// other things. After Graphics::stop() the generation is 0, so nothing is deleted then either.
	if (!made_in || made_in != Graphics::generation()) return;
	glDeleteBuffers(1, &buffer);
	for (const Arrays& array: arrays)
		if (array.name) glDeleteVertexArrays(1, &array.name);
}

void Batch::upload(const std::vector<Instance>& list) {
	if (made_in != Graphics::generation()) {
		made_in = Graphics::generation();
		// Forgotten, not deleted, for the same reason; draw makes them again when it needs them.
		for (Arrays& array: arrays) array = {};
		glGenBuffers(1, &buffer);
	}
	if (list.empty()) return;
	glBindBuffer(GL_ARRAY_BUFFER, buffer);
	// The store is replaced but the name stays, so vertex arrays that point to this buffer remain
	// right.
	glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.size() * sizeof(Instance)), list.data(), GL_DYNAMIC_DRAW);
}

static const void* offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

static void describe_arrays(const Model::Uploaded& mesh, unsigned instances) {
	// The vertex array keeps this binding itself, so it must already be bound. The array buffer is
	// instead noted by each glVertexAttribPointer, which is why it can change halfway.
	glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.indices);
	glBindBuffer(GL_ARRAY_BUFFER, mesh.vertices);
	constexpr GLsizei stride = sizeof(Vertex);
	glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, stride, offset(0));
	glVertexAttribPointer(1, 4, GL_INT_2_10_10_10_REV, GL_TRUE, stride, offset(offsetof(Vertex, normal)));
	glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, stride, offset(offsetof(Vertex, r)));
	glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_FALSE, stride, offset(offsetof(Vertex, kind)));
	glBindBuffer(GL_ARRAY_BUFFER, instances);
	for (GLuint i = 0; i < 8; ++i) {
		glEnableVertexAttribArray(i);
		// 0 to 3 advance with each vertex, 4 to 7 with each copy: they are the four vec4 of an
		// Instance, so 7 reads its own numbers from byte 48.
		if (i < 4) continue;
		glVertexAttribPointer(i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), offset((i - 4) * sizeof(vec4)));
		glVertexAttribDivisor(i, 1);
	}
}

int Batch::count(bool into_shadow) const {
	const int copies_there = into_shadow ? all : seen;
	return copies_there > 0 && model->uploaded(into_shadow ? Detail::shadow : detail).count > 0 ? copies_there : 0;
}

void Batch::draw(bool into_shadow, bool first_triangle) {
	const Model::Uploaded& mesh = model->uploaded(into_shadow ? Detail::shadow : detail);
	if (count(into_shadow) == 0) return;
	Arrays& array = arrays[into_shadow];
	if (!array.name) glGenVertexArrays(1, &array.name);
	glBindVertexArray(array.name);
	// The serial changes with the mesh's buffers, as after a change of detail; the old pointers
	// would show the former mesh.
	if (array.mesh != mesh.serial) {
		describe_arrays(mesh, buffer);
		array.mesh = mesh.serial;
	}
	if (mesh.two_sided || material->both_sides || jointed) {  // skirts, bells and crowns are open shells
		glDisable(GL_CULL_FACE);
	} else {
		glEnable(GL_CULL_FACE);
	}
	const int corners = first_triangle ? 3 : mesh.count, times = first_triangle ? 1 : count(into_shadow);
	glDrawElementsInstanced(GL_TRIANGLES, corners, GL_UNSIGNED_INT, nullptr, times);
	++Graphics::counts().calls;
	Graphics::counts().triangles += int64_t(corners / 3) * times;
}

// Joints lie in rows of 64, three texels each: a texture, since a block holds too few for a crowd.
void Gathering::bind_joints() {
	if (joint_rows.empty()) return;
	constexpr int width = 192;
	// Rounded up to full rows, as the upload reads whole ones: 200 texels need 2 rows, and the
	// list is filled up to 384.
	const int height = int(joint_rows.size() + width - 1) / width;
	joint_rows.resize(size_t(width) * size_t(height));
	glActiveTexture(GL_TEXTURE0 + Shaders::JOINTS_UNIT);
	if (joints_made_in != Graphics::generation()) {
		joints_made_in = Graphics::generation();
		joint_height = 0;
		glGenTextures(1, &joint_texture);
		glBindTexture(GL_TEXTURE_2D, joint_texture);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
	}
	glBindTexture(GL_TEXTURE_2D, joint_texture);
	if (height > joint_height) {
		// Twice the height, so that a growing crowd doesn't need a new texture in every frame.
		joint_height = height * 2;
		glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, width, joint_height, 0, GL_RGBA, GL_FLOAT, nullptr);
	}
	glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, height, GL_RGBA, GL_FLOAT, joint_rows.data());
}
