// Grass with its mown bands and the white lines of a field 117 x 76 m, worked out for every pixel: sharp near, calm far away.
#pragma order 20
in vec3 p;
in vec3 n;
in vec2 t;
in vec4 c;
out vec4 colour;
uniform sampler2D mainTexture; // grey noise, repeating
uniform vec4 _Opening; // of the roof: middle and half its size
uniform float _RoofHeight;
#include "light.glsl"
#include "roof.glsl"

const vec2 middle = vec2(58.5, 38.0);

// The share of a pixel w metres wide that a 12 cm line covers, its middle d away.
float bar(float d, float w) { return clamp((min(d + w * 0.5, 0.06) - max(d - w * 0.5, -0.06)) / w, 0.0, 1.0); }

float lines(vec2 q, vec2 w) { // q: from the goal line, from the long axis
    if (q.x < -0.2 || q.y > 38.2) return 0.0;
    float line = max(max(bar(q.x, w.x), bar(q.y - 38.0, w.y)), bar(q.x - 58.5, w.x));
    line = max(line, max(bar(q.x - 16.5, w.x) * step(q.y, 20.22), bar(q.y - 20.16, w.y) * step(q.x, 16.56)));
    line = max(line, max(bar(q.x - 5.5, w.x) * step(q.y, 9.22), bar(q.y - 9.16, w.y) * step(q.x, 5.56)));
    float centre = length(vec2(q.x - 58.5, q.y)), spot = length(vec2(q.x - 11.0, q.y)), corner = length(vec2(q.x, q.y - 38.0));
    line = max(line, max(bar(centre - 9.15, fwidth(centre)), bar(spot - 9.15, fwidth(spot)) * step(16.5, q.x)));
    return max(line, max(bar(corner - 1.0, fwidth(corner)), max(step(spot, 0.13), step(centre, 0.15))));
}

float band(float along, float pixel) { return clamp((abs(fract(along * 0.5) - 0.5) - 0.25) / max(pixel, 0.004), -1.0, 1.0); }

void main() {
    vec2 q = vec2(middle.x - abs(p.x - middle.x), abs(p.z - middle.y));
    vec2 w = max(fwidth(p.xz), vec2(0.001));
    vec3 v = normalize(eye - p);

    // Blades lean away from the mower: a band is bright where it leans away from the eye.
    float lean = band(p.x * (18.0 / 117.0), w.x * 0.077), cross = band(p.z * (10.0 / 76.0), w.y * 0.066);
    float mown = lean * (0.07 - 0.13 * v.z) + cross * (0.025 + 0.05 * abs(v.x));
    float fine = texture(mainTexture, p.xz * 0.31).r - 0.5, broad = texture(mainTexture, p.zx * 0.021).r - 0.5;
    float worn = smoothstep(7.0, 0.5, length(vec2(q.x - 1.5, q.y * 0.7))) * (0.5 + broad); // the keepers' ground
    vec3 grass = mix(vec3(0.070, 0.172, 0.026), vec3(0.150, 0.185, 0.055), clamp(worn * 0.55 + broad * 0.16, 0.0, 1.0));
    grass *= 1.0 + mown + 0.46 * fine + 0.24 * broad;

    vec3 own = mix(grass, vec3(0.78, 0.82, 0.76), lines(q, w) * (0.90 + 0.4 * fine));

    // Figures cast their shadows in a step of their own.
    float open = openToSun(p, _Opening, _RoofHeight);
    colour = seen(own * (sunColour * sun.y * open + skyColour + lamplight(p, vec3(0.0, 1.0, 0.0))), p);
}
