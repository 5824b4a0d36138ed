// A screen made of lamps: it keeps its colours by day and night.
#pragma order 30
in vec3 p;
in vec2 t;
out vec4 colour;
uniform sampler2D mainTexture;
#include "light.glsl"

void main() {
    vec3 own = texture(mainTexture, t).rgb;
    colour = seen(own * own * 1.35, p);
}
