// A fading picture of a running man: only his edges glow.
#pragma order 55
#pragma blend
#pragma keepdepth
in vec3 p;
in vec3 n;
out vec4 colour;
uniform vec4 _color_fresnel_emission = vec4(1.0);
uniform float _alpha = 1.0;
#include "light.glsl"

void main() {
    float edge = 1.0 - abs(dot(normalize(n), normalize(eye - p)));
    float alpha = _alpha * (0.15 + 0.85 * edge * edge);
    colour = vec4(_color_fresnel_emission.rgb * alpha, alpha * 0.5);
}
