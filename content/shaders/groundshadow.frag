// Laid over the ground where figures may stand in the sun's way. It darkens towards what the sky alone gives.
#pragma blend
in vec3 p;
in vec3 n;
in vec2 t;
in vec4 c;
out vec4 colour;
uniform vec4 _Opening;
uniform float _RoofHeight;
uniform float blur; // share of the shadow map
#include "light.glsl"
#include "roof.glsl"

void main() {
    vec3 s = (toLight * vec4(p, 1.0)).xyz * 0.5 + 0.5;
    float k = blur;
    float lit = 0.25 * (texture(shadowMap, s + vec3(-k, -k * 0.4, 0.0)) + texture(shadowMap, s + vec3(k * 0.4, -k, 0.0)) + texture(shadowMap, s + vec3(k, k * 0.4, 0.0)) + texture(shadowMap, s + vec3(-k * 0.4, k, 0.0)));
    float dark = (1.0 - lit) * shadowStrength * openToSun(p, _Opening, _RoofHeight);
    float left = sqrt(dot(skyColour, vec3(0.75)) / dot(sunColour * sun.y + skyColour, vec3(1.0)));
    colour = vec4(0.0, 0.0, 0.0, dark * (1.0 - left));
}
