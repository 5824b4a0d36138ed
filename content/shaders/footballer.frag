// One draw call dresses a man: the corner's colour says what a place is made of, the kit's sheet and the material colour it.
#pragma order 10
in vec3 p;
in vec3 n;
in vec2 t;
in vec4 c; // stuff, how densely hair covers, -, share of open sky
out vec4 colour;
uniform sampler2D mainTexture; // grey noise, repeating
uniform sampler2D _MaskTexture; // red: first colour, green: second, blue: trim
uniform sampler2D _FaceTexture;
uniform sampler2D _PlayerNumberRenderTexture;
uniform sampler2D _PlayerNameRenderTexture;
uniform vec4 _FirstColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SecondColor = vec4(0.2, 0.2, 0.2, 1.0);
uniform vec4 _TrimColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SkinColor = vec4(0.84, 0.62, 0.48, 1.0);
uniform vec4 _BootColor = vec4(0.1, 0.1, 0.1, 1.0);
uniform vec4 _SockAccessoriesColor;
uniform vec4 _GKGlovesColor; // alpha shows gloves
uniform vec4 _HairColor = vec4(0.16, 0.10, 0.06, 1.0);
uniform float _FakeClothPower = 1.0;
uniform float _HasBackPrint;
#include "light.glsl"

const int Skin = 0, Shirt = 1, Shorts = 2, Socks = 3, Boots = 4, Hair = 5, Gloves = 6, Face = 7;

// A print in a box of the sheet, left, top, width and height in shares.
vec3 printed(vec3 own, sampler2D picture, vec4 box, vec2 part) {
    vec2 q = (vec2(t.x, 1.0 - t.y) - box.xy) / box.zw;
    if (q.x < 0.0 || q.x > 1.0 || q.y < 0.0 || q.y > 1.0) return own;
    vec4 ink = texture(picture, vec2(q.x, 0.5 + (0.5 - q.y) * part.y));
    return own * (1.0 - ink.a) + ink.rgb * ink.rgb;
}

vec3 cloth(int stuff) {
    vec4 mask = texture(_MaskTexture, t, -0.7);
    vec3 own = _FirstColor.rgb * _FirstColor.rgb * mask.r + _SecondColor.rgb * _SecondColor.rgb * mask.g + _TrimColor.rgb * _TrimColor.rgb * mask.b;
    if (stuff == Shirt && _HasBackPrint > 0.0) {
        own = printed(own, _PlayerNumberRenderTexture, vec4(0.655, 0.150, 0.190, 0.210), vec2(1.0, 1.0));
        own = printed(own, _PlayerNameRenderTexture, vec4(0.632, 0.088, 0.236, 0.060), vec2(1.0, 0.26));
    }
    if (stuff == Socks && _SockAccessoriesColor.a > 0.0 && abs(t.y - 0.105) < 0.008) own = _SockAccessoriesColor.rgb * _SockAccessoriesColor.rgb;
    return own;
}

// Folds: tilts the normal by the slope of a height over the surface.
vec3 folded(vec3 normal, float height) {
    vec3 px = dFdx(p), py = dFdy(p);
    vec3 rx = cross(py, normal), ry = cross(normal, px);
    float d = dot(px, rx);
    vec3 slope = sign(d) * (dFdx(height) * rx + dFdy(height) * ry);
    return normalize(max(abs(d), 1e-7) * normal - slope);
}

void main() {
    int stuff = int(c.r * 255.0 + 0.5);
    vec3 m = normalize(n), v = normalize(eye - p), own;
    vec3 skin = _SkinColor.rgb * _SkinColor.rgb;
    float gloss = 0.0, wrap = 0.0, open = c.a;

    if (stuff == Shirt || stuff == Shorts || stuff == Socks) {
        own = cloth(stuff);
        float fold = texture(mainTexture, t * vec2(2.3, 0.8)).r - 0.5;
        own *= 1.0 + 0.10 * fold;
        if (stuff != Socks) m = folded(m, fold * 0.014 * _FakeClothPower);
        gloss = 0.035;
    } else if (stuff == Boots) {
        float sole = step(0.60, t.x) * step(t.x, 0.90), flash = step(abs(t.y - 0.48 - abs(t.x - 0.25) * 0.5), 0.05);
        own = mix(_BootColor.rgb * _BootColor.rgb, vec3(0.85), max(sole, flash));
        gloss = 0.28;
    } else if (stuff == Hair) {
        float strands = texture(mainTexture, t * vec2(5.0, 0.7)).r - 0.5;
        own = mix(skin, _HairColor.rgb * _HairColor.rgb * (1.0 + 1.1 * strands), c.g);
        gloss = 0.05;
    } else if (stuff == Gloves && _GKGlovesColor.a > 0.5) {
        own = _GKGlovesColor.rgb * _GKGlovesColor.rgb;
    } else {
        own = skin;
        wrap = 0.22;
        gloss = 0.05;
        if (stuff == Face) {
            vec4 paint = texture(_FaceTexture, t);
            own = own * (1.0 - paint.a) + paint.rgb * paint.rgb;
        }
    }

    float direct = max((dot(m, sun) + wrap) / (1.0 + wrap), 0.0);
    if (direct > 0.0) direct *= sunlight(p + normalize(n) * 0.03);
    vec3 light = sunColour * direct * mix(0.55, 1.0, open) + ambient(m) * open + lamplight(p, m);
    if (wrap > 0.0) light *= mix(vec3(1.0), vec3(1.10, 0.96, 0.90), 0.6 * (1.0 - direct)); // blood under the skin
    float shine = pow(max(dot(m, normalize(sun + v)), 0.0), 24.0) * gloss, rim = pow(1.0 - max(dot(m, v), 0.0), 4.0) * 0.14;
    colour = seen(own * light + (sunColour * shine * step(0.01, direct) + skyColour * rim) * open, p);
}
