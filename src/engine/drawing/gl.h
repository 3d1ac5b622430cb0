#pragma once
// The graphics functions: OpenGL 3.3 core on the desktop, OpenGL ES 3.0 (WebGL 2) elsewhere.
// Only src/engine includes this.
#ifdef __EMSCRIPTEN__
#include <GLES3/gl3.h>
#else
#include <epoxy/gl.h>
#endif
