// Painted things without a picture.
#pragma order 30
in vec3 p;
in vec3 n;
in vec2 t;
in vec4 c; // alpha: how much of the light reaches it
out vec4 colour;
uniform vec4 mainColour;
uniform vec4 _Opening;
#include "light.glsl"
#include "roof.glsl"

void main() {
    vec3 own = c.rgb * mainColour.rgb, m = normalize(n);
    colour = seen(own * own * ((sunColour * max(dot(m, sun), 0.0) + ambient(m)) * (c.a * floodlit(p, _Opening)) + lamplight(p, m)), p);
}
