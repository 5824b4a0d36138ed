// From the haze at the horizon up to the depth of the sky, with drifting clouds.
in vec3 way;
out vec4 colour;
uniform sampler2D _Clouds; // grey, repeating
uniform float _CloudShare = 0.5;
#include "light.glsl"

void main() {
    vec3 v = normalize(way);
    float height = max(v.y, 0.0);
    float day = daylight();
    vec3 deep = skyColour * skyColour * mix(vec3(0.05, 0.08, 0.15), vec3(0.20, 0.42, 0.95), day);
    vec3 light = mix(fogColour, deep, 1.0 - exp(-height * 3.4));
    float near = max(dot(v, sun), 0.0);
    light += day * sunColour * (pow(near, 6.0) * 0.06 + pow(near, 600.0) * 6.0);
    if (_CloudShare > 0.0 && height > 0.02) {
        vec2 at = v.xz / (v.y + 0.12) * 0.11 + vec2(_UnscaledTime * 0.0006, 0.0);
        float cloud = texture(_Clouds, at).r * 0.65 + texture(_Clouds, at * 3.1).r * 0.35;
        cloud = smoothstep(1.0 - _CloudShare, 1.0 - _CloudShare + 0.28, cloud) * smoothstep(0.02, 0.25, height);
        light = mix(light, mix(fogColour * 1.7, sunColour * 0.42 + skyColour * 0.72, day), cloud * 0.8);
    }
    colour = vec4(sqrt(exposed(light)), 1.0);
}
