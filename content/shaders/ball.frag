// Twelve patches on the corners of an icosahedron, with seams between the panels.
#pragma order 5
in vec3 p;
in vec3 n;
in vec3 own;
out vec4 colour;
uniform vec4 mainColour;
uniform vec4 _PatchColor = vec4(0.07, 0.07, 0.08, 1.0);
uniform vec4 _RingColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _PatchSize = 0.945; // cosine of its half angle
#include "light.glsl"

void main() {
    vec3 a = abs(normalize(own));
    const float g = 0.5257, h = 0.8507;
    float d0 = dot(a, vec3(0.0, g, h)), d1 = dot(a, vec3(g, h, 0.0)), d2 = dot(a, vec3(h, 0.0, g));
    float first = max(max(d0, d1), d2), second = d0 + d1 + d2 - first - min(min(d0, d1), d2);
    float soft = fwidth(first) * 0.7 + 0.002;
    vec3 cloth = mix(mainColour.rgb, _RingColor.rgb, smoothstep(_PatchSize - 0.020 - soft, _PatchSize - 0.020 + soft, first));
    cloth = mix(cloth, _PatchColor.rgb, smoothstep(_PatchSize - soft, _PatchSize + soft, first));
    float small = smoothstep(0.10, 0.28, length(fwidth(own)) * 8.7); // a few pixels wide, its patches and its dark side would make it grey
    cloth = mix(cloth, mainColour.rgb, 0.85 * small);
    float seam = smoothstep(0.010 + soft, 0.004, first - second) * step(first, _PatchSize);
    vec3 m = normalize(n), v = normalize(eye - p);
    vec3 light = sunColour * max(dot(m, sun), 0.0) * sunlight(p + m * 0.03) + ambient(m) + lamplight(p, m);
    light = mix(light, vec3(1.5), 0.6 * small);
    float shine = pow(max(dot(m, normalize(sun + v)), 0.0), 40.0) * 0.25;
    colour = seen(cloth * cloth * (1.0 - 0.35 * seam * (1.0 - small)) * light + sunColour * shine, p);
}
