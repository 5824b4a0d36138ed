// What a fast man leaves behind: his shape, bright at its edges, fading away.
#pragma order 60
#pragma blend
#pragma keepdepth
in vec3 p;
in vec3 n;
in vec2 t;
out vec4 colour;
uniform sampler2D _main_texture;
uniform vec4 _color_fresnel_emission = vec4(0.6, 0.85, 1.0, 1.0);
uniform float _alpha = 1.0;
uniform vec3 eye;

void main() {
    float rim = 1.0 - abs(dot(normalize(n), normalize(eye - p)));
    vec3 own = texture(_main_texture, t).rgb * 0.25;
    float alpha = clamp(_alpha, 0.0, 1.0);
    colour = vec4((own * 0.5 + _color_fresnel_emission.rgb * rim * rim) * alpha, alpha * 0.25);
}
