/*
 * Puts a model's mesh into buffers on the graphics chip when it is first asked for, separately for
 * each detail. A version counts as uploaded while its generation is the current one; after a
 * change of generation the next call uploads it again. The destructor deletes buffers of the
 * current generation alone.
 */
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"
#include "engine/drawing/uploaded.h"

Model::Uploaded::~Uploaded() {
	if (!made_in || made_in != Graphics::generation()) return;
	glDeleteBuffers(1, &vertices);
	glDeleteBuffers(1, &indices);
}

static unsigned filled_buffer(GLenum target, const void* data, size_t size) {
	unsigned name = 0;
	glGenBuffers(1, &name);
	glBindBuffer(target, name);
	glBufferData(target, GLsizeiptr(size), data, GL_STATIC_DRAW);
	return name;
}

Model::Uploaded& Model::uploaded(Detail detail) const {
	Version& made = version(detail);
	if (made.uploaded && made.uploaded->made_in == Graphics::generation()) return *made.uploaded;
	made.uploaded = std::make_unique<Uploaded>();
	Uploaded& up = *made.uploaded;
	const MeshData& mesh = data(detail);
	static uint64_t serial = 0;
	up.serial = ++serial;
	up.made_in = Graphics::generation();
	up.count = int(mesh.indices.size());
	up.two_sided = mesh.two_sided;
	up.bounds = mesh.bounds();
	// The index buffer binding belongs to the bound vertex array, so binding one here would
	// otherwise change somebody else's array.
	glBindVertexArray(0);
	up.vertices = filled_buffer(GL_ARRAY_BUFFER, mesh.vertices.data(), mesh.vertices.size() * sizeof(Vertex));
	up.indices = filled_buffer(GL_ELEMENT_ARRAY_BUFFER, mesh.indices.data(), mesh.indices.size() * 4);
	// Has to come last: `mesh` refers to this data.
	if (told()) made.data.reset();  // it can be made again
	return up;
}

bool Model::ready(Detail detail) const {
	const Version& made = version(detail);
	return made.uploaded && made.uploaded->made_in == Graphics::generation();
}
