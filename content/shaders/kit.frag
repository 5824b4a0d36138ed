// Cloth or a badge in a club's colours. The user interface colours the same mask the same way, without light.
#pragma order 30
in vec3 p;
in vec3 n;
in vec2 t;
out vec4 colour;
uniform sampler2D _MaskTexture; // red: first colour, green: second, blue: white trim
uniform vec4 _FirstColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SecondColor = vec4(0.2, 0.2, 0.2, 1.0);
#include "light.glsl"

void main() {
    vec4 mask = texture(_MaskTexture, t);
    if (mask.a < 0.5) discard;
    vec3 own = min((_FirstColor.rgb * mask.r + _SecondColor.rgb * mask.g + mask.b) / mask.a, 1.0), m = normalize(n);
    colour = seen(own * own * (sunColour * max(dot(m, sun), 0.0) + ambient(m) + lamplight(p, m)), p);
}
