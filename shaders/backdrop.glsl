// The background where the things before it are toned at once.
#include "tone.glsl"
uniform vec3 background;
uniform vec4 tone;
uniform float film_like;
in vec2 uv;
out vec4 result;

void main() { result = vec4(toned(background, tone, film_like), 1); }
