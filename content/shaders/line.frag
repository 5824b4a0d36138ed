// Ribbons drawn over the pitch: pass lines, paths, aims.
#pragma order 60
#pragma blend
#pragma keepdepth
#pragma twosided
in vec2 t;
in vec4 c;
out vec4 colour;
uniform sampler2D mainTexture;
uniform vec4 mainColour;

void main() {
    float edge = min(t.x, 1.0 - t.x), soft = fwidth(t.x) * 1.2;
    vec4 ink = texture(mainTexture, t) * mainColour;
    float alpha = ink.a * c.a * smoothstep(0.0, soft, edge);
    colour = vec4(ink.rgb * c.rgb * alpha, alpha);
}
