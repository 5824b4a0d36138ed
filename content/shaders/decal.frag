// A mark on the grass.
#pragma order 10
#pragma blend
in vec3 p;
in vec2 t;
in vec4 c;
out vec4 colour;
uniform sampler2D mainTexture;
uniform vec4 mainColour;
#include "light.glsl"

void main() {
    vec4 mark = texture(mainTexture, t) * c;
    mark *= vec4(mainColour.rgb * mainColour.a, mainColour.a);
    colour = vec4(sqrt(exposed(mark.rgb * mark.rgb * (sunColour * sun.y + skyColour))), mark.a);
}
