// Anything with a colour or a picture in the light of the day.
#pragma order 30
in vec3 p;
in vec3 n;
in vec2 t;
in vec4 c; // alpha: how much of the light reaches it
out vec4 colour;
uniform sampler2D mainTexture;
uniform vec4 mainColour;
uniform float _Glow;
#include "light.glsl"

void main() {
    vec4 picture = texture(mainTexture, t);
    vec3 own = picture.rgb * c.rgb * mainColour.rgb;
    own *= own;
    vec3 m = normalize(n);
    vec3 light = (sunColour * max(dot(m, sun), 0.0) + ambient(m)) * c.a + lamplight(p, m);
    colour = seen(own * mix(light, vec3(1.3), _Glow), p);
}
