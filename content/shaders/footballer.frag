// One draw call dresses a man: the corner's colour says what a place is made of, the kit's sheet and the material colour it.
#pragma order 10
in vec3 p;
in vec3 n;
in vec2 t;
in vec4 c; // stuff, how densely hair covers, -, share of open sky
out vec4 colour;
uniform sampler2D mainTexture; // grey noise, repeating
uniform sampler2D _MaskTexture; // red: first colour, green: second, blue: trim
uniform sampler2D _Prints; // face and crest on the left; shirt number and name on the right
uniform sampler2D _PlayerNumberRenderTexture; // the figure joins these three into the prints: one read is cheaper than four
uniform sampler2D _PlayerNameRenderTexture;
uniform sampler2D _CrestTexture;
uniform vec4 _FirstColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SecondColor = vec4(0.2, 0.2, 0.2, 1.0);
uniform vec4 _TrimColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SkinColor = vec4(0.84, 0.62, 0.48, 1.0);
uniform vec4 _Skin_Tint; // of the head; it holds for the whole man, or his neck would show a seam
uniform vec4 _BootColor = vec4(0.1, 0.1, 0.1, 1.0);
uniform vec4 _SockAccessoriesColor;
uniform vec4 _GKGlovesColor; // alpha shows gloves
uniform vec4 _TracksuitColor; // alpha covers arms and legs
uniform vec4 _HairColor = vec4(0.16, 0.10, 0.06, 1.0);
uniform float _FakeClothPower = 1.0;
#include "light.glsl"

const int Skin = 0, Shirt = 1, Shorts = 2, Socks = 3, Boots = 4, Hair = 5, Gloves = 6, Face = 7;

// Software renderers run both ways of every "if", so each texture is read once, at a place that depends on the stuff.
vec2 printPlace(int stuff) {
    if (stuff == Face) return vec2(t.x * 0.6667, t.y);
    if (stuff != Shirt) return vec2(0.668, 0.001);
    vec2 crest = (t - vec2(0.284, 0.790)) / vec2(0.048, 0.054); // over the heart
    if (crest.x > 0.0 && crest.x < 1.0 && crest.y > 0.0 && crest.y < 1.0) return vec2(0.0208 + crest.x * 0.0651, 0.8672 + crest.y * 0.1172);
    vec2 q = (t - vec2(0.632, 0.640)) / vec2(0.236, 0.272); // the back
    return q.x > 0.0 && q.x < 1.0 && q.y > 0.0 && q.y < 1.0 ? vec2(0.6667 + q.x * 0.3333, q.y) : vec2(0.668, 0.001);
}

// Tilts the normal by the slope of a height over the surface.
vec3 folded(vec3 normal, float height) {
    vec3 px = dFdx(p), py = dFdy(p), rx = cross(py, normal), ry = cross(normal, px);
    float d = dot(px, rx);
    return normalize(max(abs(d), 1e-7) * normal - sign(d) * (dFdx(height) * rx + dFdy(height) * ry));
}

void main() {
    int stuff = int(c.r * 255.0 + 0.5);
    bool isCloth = stuff == Shirt || stuff == Shorts || stuff == Socks;
    vec3 m = normalize(n), v = normalize(eye - p), own;
    vec3 skin = _Skin_Tint.a > 0.0 ? _Skin_Tint.rgb : _SkinColor.rgb;
    skin *= skin * 0.78; // the tones are meant as seen in daylight
    float gloss = 0.0, wrap = 0.0, open = c.a;

    vec4 mask = texture(_MaskTexture, t, -0.7);
    vec4 print_ = texture(_Prints, printPlace(stuff));
#ifdef SMALL
    float grain = 0.0;
#else
    float grain = texture(mainTexture, stuff == Hair ? t * vec2(5.0, 0.7) : t * vec2(1.7, 0.55)).r - 0.5;
#endif

    if (isCloth) {
        own = _FirstColor.rgb * _FirstColor.rgb * mask.r + _SecondColor.rgb * _SecondColor.rgb * mask.g + _TrimColor.rgb * _TrimColor.rgb * mask.b;
        if (stuff == Socks && abs(t.y - 0.105) < 0.008) own = mix(own, _SockAccessoriesColor.rgb * _SockAccessoriesColor.rgb, _SockAccessoriesColor.a);
        own *= 1.0 + 0.12 * grain;
        gloss = 0.03;
    } else if (stuff == Boots) {
        vec3 boot = _BootColor.rgb * _BootColor.rgb, other = dot(boot, vec3(0.33)) > 0.35 ? vec3(0.05) : vec3(0.82);
        float sole = step(0.60, t.x) * step(t.x, 0.90), flash = step(abs(t.y - 0.50 - abs(t.x - 0.25) * 0.9), 0.035) * step(0.07, abs(t.x - 0.25));
        float laces = step(abs(t.x - 0.25), 0.045) * step(abs(t.y - 0.56), 0.12) * step(0.5, fract(t.y * 34.0)); // t.y runs from toe to heel
        own = mix(boot, other, max(max(sole, flash), laces));
        gloss = 0.28;
    } else if (stuff == Hair) {
        own = mix(skin, _HairColor.rgb * _HairColor.rgb * (1.0 + 1.1 * grain), c.g);
        gloss = 0.05;
    } else if (stuff == Skin && t.x > 1.5 && _TracksuitColor.a > 0.5) {
        own = _TracksuitColor.rgb * _TracksuitColor.rgb;
        gloss = 0.03;
    } else if (stuff == Gloves && _GKGlovesColor.a > 0.5) {
        own = _GKGlovesColor.rgb * _GKGlovesColor.rgb;
    } else {
        own = skin;
        wrap = 0.22;
        gloss = 0.05;
    }
    own = own * (1.0 - print_.a) + print_.rgb * print_.rgb;

    float direct = 1.0;
#ifndef SMALL
    if (stuff == Shirt || stuff == Shorts) m = folded(m, grain * 0.016 * _FakeClothPower);
    direct = sunlight(p + normalize(n) * 0.03);
#endif
    direct *= max((dot(m, sun) + wrap) / (1.0 + wrap), 0.0);
    vec3 light = sunColour * direct * mix(0.55, 1.0, open) + ambient(m) * open + lamplight(p, m);
    if (wrap > 0.0) light *= mix(vec3(1.0), vec3(1.10, 0.96, 0.90), 0.6 * (1.0 - direct)); // blood under the skin
    float shine = pow(max(dot(m, normalize(sun + v)), 0.0), 24.0) * gloss, rim = pow(1.0 - max(dot(m, v), 0.0), 4.0) * 0.14;
    colour = seen(own * light + (sunColour * shine * step(0.01, direct) + skyColour * rim) * open, p);
}
