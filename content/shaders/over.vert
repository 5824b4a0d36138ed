// A rectangle of the finished picture.
layout(location = 0) in vec3 place;
out vec2 t;
void main() {
    t = place.xy * 0.5 + 0.5;
    gl_Position = vec4(place, 1.0);
}
