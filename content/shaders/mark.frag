// Rings on the grass: whom the user steers, where he taps, where a pass goes.
#pragma order 12
#pragma blend
in vec2 t;
in vec4 c;
out vec4 colour;
uniform vec4 mainColour;
uniform vec4 _Shape = vec4(0.8, 0.0, 0.0, 0.0); // inner radius, radius of the spot in the middle, gaps

void main() {
    vec2 q = t * 2.0 - 1.0;
    float r = length(q), soft = max(fwidth(r), 0.001);
    float ring = smoothstep(_Shape.x - soft, _Shape.x + soft, r) * (1.0 - smoothstep(1.0 - 2.0 * soft, 1.0, r));
    if (_Shape.z > 0.0) ring *= step(0.35, fract(atan(q.y, q.x) / 6.28319 * _Shape.z));
    float spot = _Shape.y > 0.0 ? 1.0 - smoothstep(_Shape.y - soft, _Shape.y + soft, r) : 0.0;
    float alpha = max(ring, spot) * c.a * mainColour.a;
    colour = vec4(c.rgb * mainColour.rgb * alpha, alpha);
}
