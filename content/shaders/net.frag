#pragma order 50
#pragma blend
#pragma twosided
#pragma keepdepth
in vec3 p;
in vec2 t;
out vec4 colour;
uniform sampler2D mainTexture;
#include "light.glsl"

void main() {
    float cord = texture(mainTexture, t).a * 0.85;
    colour = vec4(seen((sunColour * 0.5 + skyColour) * 0.8, p).rgb * cord, cord);
}
