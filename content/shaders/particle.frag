// One grain of dust, grass or light.
#pragma order 65
#pragma blend
#pragma keepdepth
#pragma twosided
in vec2 t;
in vec4 c;
out vec4 colour;
uniform float _Glows;

void main() {
    float near = max(1.0 - length(t * 2.0 - 1.0), 0.0), alpha = c.a * near * (2.0 - near);
    colour = vec4(c.rgb * alpha, alpha * (1.0 - _Glows)); // what glows only adds light
}
