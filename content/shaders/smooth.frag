// Blurs along edges of brightness: five looks, and four more that count only where there is an edge.
in vec2 t;
out vec4 colour;
uniform sampler2D mainTexture;
uniform vec2 pixel;

vec3 look(vec2 aside) { return textureLod(mainTexture, t + aside * pixel, 0.0).rgb; }
float bright(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

void main() {
    vec3 middle = look(vec2(0.0));
    float a = bright(look(vec2(-0.5, -0.5))), b = bright(look(vec2(0.5, -0.5))), c = bright(look(vec2(-0.5, 0.5))), d = bright(look(vec2(0.5, 0.5))), e = bright(middle);
    float low = min(e, min(min(a, b), min(c, d))), high = max(e, max(max(a, b), max(c, d)));
    vec2 along = vec2(c + d - a - b, a + c - b - d);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.03), -6.0, 6.0);
    vec3 near = 0.5 * (look(along / -6.0) + look(along / 6.0)), far = 0.5 * near + 0.25 * (look(along * -0.5) + look(along * 0.5));
    float k = bright(far);
    vec3 smoothed = k < low || k > high ? near : far;
    colour = vec4(high - low < max(0.04, high * 0.10) ? middle : smoothed, 1.0);
}
