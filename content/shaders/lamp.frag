// Lamps and lit windows: bright at night, pale by day.
#pragma order 30
in vec3 p;
in vec3 n;
in vec2 t;
in vec4 c; // alpha: strength
out vec4 colour;
#include "light.glsl"

void main() {
    vec2 q = fract(t);
    float pane = step(0.08, q.x) * step(q.x, 0.92) * step(0.08, q.y) * step(q.y, 0.92);
    float night = 1.2 - 0.95 * daylight();
    colour = seen(c.rgb * c.rgb * mix(0.04, 2.6 * night * c.a, pane), p);
}
