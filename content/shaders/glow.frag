// Light that surrounds a man while a skill works.
#pragma order 60
#pragma blend
#pragma keepdepth
in vec3 p;
in vec3 n;
out vec4 colour;
uniform vec4 mainColour;
uniform vec3 eye;
uniform float _UnscaledTime;

void main() {
    float rim = 1.0 - abs(dot(normalize(n), normalize(eye - p)));
    float beat = 0.8 + 0.2 * sin(_UnscaledTime * 9.0 + p.y * 6.0);
    colour = vec4(mainColour.rgb * rim * rim * beat * mainColour.a, 0.0); // only adds light
}
