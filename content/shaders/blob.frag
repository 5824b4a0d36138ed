// The soft dark spot under something that stands or rolls on the grass.
#pragma order 10
#pragma blend
in vec2 t;
in vec4 c;
out vec4 colour;
uniform float _Power = 1.0; // fades as it leaves the ground
uniform float _ConstantPower = 1.0; // stronger where the sun draws no shadows

void main() {
    float near = max(1.0 - length(t * 2.0 - 1.0), 0.0);
    colour = vec4(0.0, 0.0, 0.0, near * near * (3.0 - 2.0 * near) * 0.62 * clamp(_Power * 1.7, 0.0, 1.0) * _ConstantPower);
}
