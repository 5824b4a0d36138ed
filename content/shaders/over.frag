in vec2 t;
out vec4 colour;
uniform sampler2D mainTexture;
void main() { colour = texture(mainTexture, t); }
