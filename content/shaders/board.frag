// Boards that shine by themselves and move on now and then.
#pragma order 30
in vec3 p;
in vec3 n;
in vec2 t;
in vec4 c;
out vec4 colour;
uniform sampler2D mainTexture;
#include "light.glsl"

void main() {
    float turn = floor(_UnscaledTime / 12.0) + smoothstep(0.0, 1.0, fract(_UnscaledTime / 12.0) * 14.0); // one board on every 12 s
    vec3 own = texture(mainTexture, vec2(t.x + turn * 0.2, t.y)).rgb;
    colour = seen(own * own * (vec3(0.85) + 0.35 * sunColour * max(dot(normalize(n), sun), 0.0)), p);
}
