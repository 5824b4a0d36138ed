// Grass with its mown bands and the white lines of a field 117 x 76 m, worked out for every pixel: sharp near, calm far away.
// It fills most of the screen, so every operation counts.
#pragma order 20
in vec3 p;
in vec3 n;
in vec2 t;
in vec4 c;
out vec4 colour;
uniform sampler2D mainTexture; // grey noise, repeating
uniform vec4 _Opening; // of the roof: middle and half its size
uniform float _RoofHeight;
uniform float _SHADER_LAYER_COUNT = 6.0; // how deep the grass looks: 2 is smooth, 6 has tufts, 10 single blades
#include "light.glsl"
#include "roof.glsl"

const float lineHalf = 0.06; // m

// The share of a pixel that a line covers, its middle that far away; perMetre is how many pixels a metre has.
float line(float distance, float perMetre) { return clamp((lineHalf - abs(distance)) * perMetre + 0.5, 0.0, min(1.0, 2.0 * lineHalf * perMetre)); }

float lines(vec2 q, vec2 w) { // q: from the goal line, from the long axis; w: a pixel's size
    vec2 per = 1.0 / w;
    float across = max(max(line(q.x, per.x), line(q.x - 58.5, per.x)), max(line(q.x - 16.5, per.x) * step(q.y, 20.22), line(q.x - 5.5, per.x) * step(q.y, 9.22)));
    float along = max(line(q.y - 38.0, per.y), max(line(q.y - 20.16, per.y) * step(q.x, 16.56), line(q.y - 9.16, per.y) * step(q.x, 5.56)));

    // Only one round line can be near: at the corner, before the box, or in the middle.
    bool isCorner = q.y > 30.0, isBox = q.x < 35.0;
    vec2 way = q - (isCorner ? vec2(0.0, 38.0) : isBox ? vec2(11.0, 0.0) : vec2(58.5, 0.0));
    float far = length(way);
    float round_ = line(far - (isCorner ? 1.0 : 9.15), 1.0 / max(fwidth(far), 0.001));
    if (isBox && !isCorner) round_ *= step(16.5, q.x);
    return max(max(across, along), max(round_, isCorner ? 0.0 : step(far, 0.14))) * smoothstep(-lineHalf - w.x, -lineHalf - 0.5 * w.x, q.x) * smoothstep(-lineHalf - w.y, -lineHalf - 0.5 * w.y, 38.0 - q.y);
}

float band(float along, float perPixel) { return clamp((abs(fract(along) - 0.5) - 0.25) * perPixel, -1.0, 1.0); }

void main() {
    vec2 q = vec2(58.5 - abs(p.x - 58.5), abs(p.z - 38.0));
    vec2 w = max(fwidth(p.xz), vec2(0.001));
    vec3 way = eye - p;
    float far = inversesqrt(dot(way, way));

    // Blades lean away from the mower: a band is bright where it leans away from the eye.
    float lean = band(p.x * (9.0 / 117.0), min(13.0 / w.x, 250.0)), cross_ = band(p.z * (5.0 / 76.0), min(15.0 / w.y, 250.0));
    float mown = lean * (0.07 - 0.13 * way.z * far) + cross_ * 0.035;
    float fine = 0.0, broad = texture(mainTexture, p.zx * 0.021).r - 0.5;
    if (_SHADER_LAYER_COUNT > 4.0) fine = texture(mainTexture, p.xz * 0.31).r - 0.5;
    if (_SHADER_LAYER_COUNT > 8.0) fine += 0.9 * (texture(mainTexture, p.zx * vec2(0.7, 1.3)).r - 0.5);
    float worn = max(1.0 - (q.x * q.x + q.y * q.y * 0.5) * 0.025, 0.0); // the keepers' ground
    vec3 grass = mix(vec3(0.070, 0.172, 0.026), vec3(0.150, 0.185, 0.055), clamp(worn * (0.3 + 0.5 * broad) + broad * 0.16, 0.0, 1.0));
    grass *= 1.0 + mown + 0.46 * fine + 0.24 * broad;

    vec3 own = mix(grass, vec3(0.78, 0.82, 0.76), lines(q, w) * (0.90 + 0.4 * fine));
    float open = openToSun(p, _Opening, _RoofHeight); // figures cast their shadows in a step of their own
    colour = seen(own * (sunColour * (sun.y * open) + skyColour + lamplight(p, vec3(0.0, 1.0, 0.0))), p);
}
