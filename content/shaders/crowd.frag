// Rows of people cut out of their picture. They sing in four poses, and jump in four others after a goal.
#pragma order 40
in vec3 p;
in vec3 n;
in vec2 t;
in vec4 c;
out vec4 colour;
uniform sampler2D mainTexture;
uniform vec4 _Opening;
uniform float _NetsFactor; // above 0 a goal is still being cheered
#include "light.glsl"
#include "roof.glsl"

void main() {
    bool jumps = _NetsFactor > 0.04;
    float pose = mod(floor(_UnscaledTime * (jumps ? 6.0 : 2.6) + floor(p.x * 0.09 + p.z * 0.13)), 4.0) + (jumps ? 4.0 : 0.0);
    vec4 person = texture(mainTexture, vec2(t.x, t.y + pose * 0.125));
    if (person.a < 0.5) discard;
    vec3 own = person.rgb / person.a;
    own *= own;
    vec3 light = sunColour * (0.30 + 0.45 * max(dot(normalize(n), sun), 0.0)) + ambient(vec3(0.0, 0.6, 0.0)) + lamplight(p, vec3(0.0, 1.0, 0.0)) * 0.5;
    colour = seen(own * light * (c.a * floodlit(p, _Opening)), p);
}
