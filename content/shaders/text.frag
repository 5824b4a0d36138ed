// Words in the world keep their colour by day and night.
#pragma order 70
#pragma blend
#pragma keepdepth
#pragma twosided
in vec2 t;
in vec4 c;
out vec4 colour;
uniform sampler2D mainTexture;

void main() { colour = texture(mainTexture, t) * c.a; }
